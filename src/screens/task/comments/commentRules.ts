import type { TaskComment } from '@/data/model';
import { compareDates } from '@/data/time';

type Ordered = Pick<TaskComment, 'isPinned' | 'isDescription' | 'createdAt'>;

/** All but the description: the pinned one, then the newest. */
export const inReadingOrder = <Comment extends Ordered>(comments: readonly Comment[]) =>
  comments
    .filter(({ isDescription }) => !isDescription)
    .sort(
      (one, other) =>
        Number(!!other.isPinned) - Number(!!one.isPinned) || compareDates(other.createdAt, one.createdAt),
    );

interface Block {
  data: object;
  depth: number;
  inlineStyleRanges: unknown[];
  entityRanges: unknown[];
}

const isRichBlock = ({ data, inlineStyleRanges, entityRanges, depth }: Block) =>
  Object.keys(data).length > 0 || inlineStyleRanges.length > 0 || entityRanges.length > 0 || depth !== 0;

/** Whether formatting would be lost by editing the text here. What isn't made of whole blocks has none. */
export function isRichComment(text: string) {
  try {
    const { blocks }: { blocks: Block[] } = JSON.parse(text);
    return blocks.map(isRichBlock).includes(true);
  } catch {
    return false;
  }
}

export type CommentOption = 'copy' | 'modify' | 'pin' | 'pinAsDescription' | 'createAction' | 'delete';

interface Standing {
  isCurrentUserAuthor: boolean;
  /** The project belongs to the user's own account. */
  isProjectAdmin: boolean;
  isDescription: boolean;
}

export function getCommentOptions(standing: Standing): CommentOption[] {
  if (!standing.isCurrentUserAuthor) return standing.isProjectAdmin ? ['copy'] : [];
  if (standing.isDescription) return ['copy', 'modify', 'createAction', 'delete'];
  return ['copy', 'modify', 'pin', 'pinAsDescription', 'createAction', 'delete'];
}
