import { provided } from '@/data/manager/provided';

export interface GlobalMessageOptions {
  message?: string;
  /** Pressing it closes the message, then runs the action. */
  button?: { label: string; action: () => void };
  /** Shows a reload button in place of the close button; it draws everything below the provider anew. */
  reloadBtn?: boolean;
  onClose?: () => void;
  /** In milliseconds. Without it the message stays until it is closed. */
  autoCloseDelay?: number;
  backgroundColor?: string;
  /** Tells that something was not done, in a colour that can't be missed. */
  isFailure?: boolean;
  /** Belongs to the screen, and stays under the windows that open over it. */
  isStanding?: boolean;
}

/** The one banner for short notices. It keeps its identity for the life of its provider. */
export interface GlobalMessage {
  display(options: GlobalMessageOptions): void;
  /** Displays a notice that closes itself. */
  say(message: string, options?: GlobalMessageOptions): void;
  close(): void;
  /** For a screen that goes: what it could not save must still be told. */
  closeUnlessFailure(): void;
}

export const [GlobalMessageContext, useGlobalMessage] = provided<GlobalMessage>('GlobalMessageContext');
