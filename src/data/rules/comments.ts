import type { Comment } from '@/data/model/server';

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

/** A task is described by the comment that is marked so. */
export const getDescription = (comments: readonly Comment[]) =>
  plainText(comments.find(({ isDescription }) => isDescription)?.text ?? '');
