const initials = (name: string, foreign: RegExp, count: number) =>
  name
    .replace(foreign, '')
    .split(/\s+/)
    .map((word) => word.charAt(0))
    .join('')
    .slice(0, count)
    .toUpperCase();

export const getPersonInitials = (name: string) => initials(name, /[^A-Za-z0-9À-ÿ\s]/g, 3);

/** Names of projects keep the signs between "Z" and "a", such as brackets. */
export const getProjectInitials = (name: string) => initials(name, /[^A-z0-9À-ÿ\s]/g, 2);
