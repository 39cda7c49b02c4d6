// A browser fetches the others when it first draws them.
export const provideFonts = async (files: Record<string, string | number>, first: string[]) => {
  const faces = new Map(
    Object.entries(files).map(([family, url]) => [family, new FontFace(family, `url(${url})`)]),
  );
  for (const face of faces.values()) document.fonts.add(face);
  await Promise.all(first.map((family) => faces.get(family)?.load()));
};
