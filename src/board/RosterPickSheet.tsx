interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null;
  onClose: () => void;
}

/** The owner of a listing chooses who plays on which side, or lets chance choose. */
export function RosterPickSheet(_props: Props) {
  return null;
}
