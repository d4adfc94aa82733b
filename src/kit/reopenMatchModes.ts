type Reopen = (slot: number) => void;

let reopen: Reopen | null = null;

/** The launcher puts its own way of opening here while it is mounted, and null when it goes. */
export function setModesReopenHandler(handler: Reopen | null): void {
  reopen = handler;
}

/** Opens the launcher again at the mode's tile. Mode screens call it from their back control, before they go back. */
export function reopenMatchModes(slot: number): void {
  reopen?.(slot);
}
