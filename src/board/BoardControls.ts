import {createContext, useContext} from 'react';
import type {BoardTicket} from '@/board/rows/BoardTicket';
import type {MatchPhoto} from '@/board/rows/boardRows';

/** What a ticket can open over the board. */
export type SheetName =
  | 'score'
  | 'notPlayed'
  | 'noShow'
  | 'objectNoShow'
  | 'objectResult'
  | 'share'
  | 'rate'
  | 'invite'
  | 'owner'
  | 'edit'
  | 'pick'
  | 'manager'
  | 'operator';

interface Controls {
  /** Opens the ticket, which closes the one that was open, or closes it. */
  toggle(card: BoardTicket): void;
  openSheet(name: SheetName, card: BoardTicket): void;
  openPhoto(photo: MatchPhoto): void;
}

const nothing = () => {};

/** How the tickets reach the board that they stand on. */
export const BoardControls = createContext<Controls>({toggle: nothing, openSheet: nothing, openPhoto: nothing});
export const useBoardControls = () => useContext(BoardControls);
