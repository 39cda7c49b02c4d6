/** What a comment says, whether it was written plain or with formatting. */
export const plainText = (text: string): string => {
  if (!text.startsWith('{')) return text;
  try {
    const { blocks } = JSON.parse(text) as { blocks?: { text?: unknown }[] };
    return Array.isArray(blocks) ? blocks.map((block) => String(block.text ?? '')).join('\n') : text;
  } catch {
    return text;
  }
};
