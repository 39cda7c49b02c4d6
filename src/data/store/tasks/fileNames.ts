/** Whoever uploads a file chooses its name: as a path it could lead anywhere. Nothing when no name is left. */
export function getSafeFileName(given: string) {
  const name = given
    .split(/[/\\]/)
    .at(-1)!
    .replace(/\p{Cc}/gu, '');
  // Systems that take the name as an address drop blanks around it and read escaped dots as dots.
  return /^\s*(\.|%2e){0,2}\s*$/i.test(name) ? undefined : name;
}
