/** Whoever uploads a file chooses its name: as a path it could lead anywhere. Nothing when no name is left. */
export function getSafeFileName(given: string) {
  const name = given
    .split(/[/\\]/)
    .at(-1)!
    .replace(/\p{Cc}/gu, '');
  // Systems that take the name as an address drop blanks around it and read escaped dots as dots.
  return /^\s*(\.|%2e){0,2}\s*$/i.test(name) ? undefined : name;
}

/** With a folder for each attachment, none takes the place of another of its name. */
export function getDestination({ attachmentId, fileName }: { attachmentId: string; fileName: string }) {
  const folder = getSafeFileName(attachmentId) ?? 'attachment';
  return { folder, name: getSafeFileName(fileName) ?? folder };
}
