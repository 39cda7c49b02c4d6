/** The names of a table's entries, by which callers choose one: `ThemedButton.themes.SECONDARY`. */
export const namesOf = <Name extends string>(table: Record<Name, unknown>) =>
  Object.fromEntries(Object.keys(table).map((name) => [name, name])) as { [Key in Name]: Key };
