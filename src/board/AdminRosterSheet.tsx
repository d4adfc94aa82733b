export interface RosterPlayer {
  id: string;
  name: string;
  avatar: string | null;
}

interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null;
  ownerId: string | null;
  /** Led by the listing's owner. */
  teamA: RosterPlayer[];
  teamB: RosterPlayer[];
  onClose: () => void;
  mode?: 'admin' | 'manager';
  /** The viewer. */
  myId?: string | null;
  sizePerSide?: number;
}

/** An operator or the listing's manager changes who plays. */
export function AdminRosterSheet(_props: Props) {
  return null;
}
