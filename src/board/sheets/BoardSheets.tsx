import {type ReactElement, useState} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import type {SheetName} from '@/board/BoardControls';
import {RosterPickSheet} from '@/board/lineup/RosterPickSheet';
import {askToDeleteListing} from '@/board/matchActions';
import {type BoardTicket, opponentsOf, playersOf, type TicketPlayer} from '@/board/rows/BoardTicket';
import {noteRated} from '@/board/ticket/matchRating';
import {Sheet} from '@/kit/Sheet';
import {timeRange} from '@/kit/timeRange';
import {usePlayers} from '@/matches/PlayersProvider';
import {RateSheet} from '@/matches/RateSheet';
import {ShareCardSheet} from '@/sharing/ShareCardSheet';
import type {ShareCardData} from '@/sharing/shareCardData';
import {InviteFriends} from '@/social/InviteFriends';
import {AdminRosterSheet} from './AdminRosterSheet';
import {NoShowSheet, NotPlayedSheet, ObjectNoShowSheet, ObjectResultSheet} from './matchReasons';
import {rewardPostOf, shareCardOf} from './matchShare';
import {OwnerMenu} from './OwnerMenu';
import {PostEditSheet} from './PostEditSheet';
import {ScoreSheet} from './ScoreSheet';
import {ShareSheet} from './ShareSheet';

/** What a ticket has opened. Each opening is an object of its own. */
export interface OpenedSheet {
  name: SheetName;
  card: BoardTicket;
}

interface Props {
  opened: OpenedSheet | null;
  /** All of the board: a sheet shows its ticket as it is now. */
  tickets: BoardTicket[];
  onOpen: (name: SheetName, card: BoardTicket) => void;
  /** Closes this opening and no later one. */
  onClose: (opened: OpenedSheet) => void;
}

/** The sheets that tickets open over the board, one at a time. */
export function BoardSheets({opened, tickets, onOpen, onClose}: Props) {
  const me = useMemberId();
  const {profile} = useAuth();
  const players = usePlayers(state => state.players);
  // What was open stays in sight while its sheet goes away.
  const [shown, setShown] = useState({opened, times: 0});
  if (opened && opened !== shown.opened) setShown({opened, times: shown.times + 1});
  const [picture, setPicture] = useState<{data: ShareCardData; rewardPostId?: string} | null>(null);
  if (!shown.opened) return null;

  const last = shown.opened;
  const card = tickets.find(({key}) => key === last.card.key) ?? last.card;
  const close = () => onClose(last);
  function showPicture() {
    close();
    setPicture({data: shareCardOf(card, profile?.full_name ?? null, players), rewardPostId: rewardPostOf(card)});
  }
  const isOpen = (...names: SheetName[]) => opened !== null && names.includes(opened.name);

  const bodies: Partial<Record<SheetName, () => ReactElement>> = {
    score: () => <ScoreSheet card={card} onClose={close} />,
    share: () => <ShareSheet card={card} onPicture={showPicture} onClose={close} />,
    notPlayed: () => <NotPlayedSheet card={card} onClose={close} />,
    noShow: () => <NoShowSheet card={card} onClose={close} />,
    objectNoShow: () => <ObjectNoShowSheet card={card} onClose={close} />,
    objectResult: () => <ObjectResultSheet card={card} onClose={close} />,
    owner: () => (
      <OwnerMenu
        title={`${card.date} · ${timeRange(card.time)}`}
        onEdit={() => onOpen('edit', card)}
        onDelete={() => askToDeleteListing(me, card, close)}
      />
    ),
    edit: () => <PostEditSheet postId={card.postId} onClose={close} />,
  };
  const rosterOf = (team: TicketPlayer[]) => team.map(({person: {id, name, avatar}}) => ({id, name, avatar}));
  return (
    <>
      <Sheet visible={opened !== null && opened.name in bodies} maxHeight="92%" onClose={close}>
        {/* Every opening begins anew. */}
        <Body key={shown.times} draw={bodies[last.name]} />
      </Sheet>
      <RateSheet
        source="match"
        refId={isOpen('rate') ? card.postId : null}
        targets={opponentsOf(card).map(({person: {id, name}}) => ({id, name}))}
        unranked={playersOf(card).some(({person, unranked}) => person.me && unranked)}
        onClose={close}
        onSaved={noteRated}
      />
      <ShareCardSheet
        data={picture?.data ?? null}
        rewardPostId={picture?.rewardPostId}
        onClose={() => setPicture(null)}
      />
      {isOpen('invite') && <InviteFriends postId={card.postId} onClose={close} />}
      <RosterPickSheet postId={isOpen('pick') ? card.postId : null} onClose={close} />
      <AdminRosterSheet
        postId={isOpen('manager', 'operator') ? card.postId : null}
        ownerId={card.ownerId ?? card.teamA[0]?.person.id ?? null}
        teamA={rosterOf(card.teamA)}
        teamB={rosterOf(card.teamB)}
        sizePerSide={card.format === 'Tekler' ? 1 : 2}
        mode={last.name === 'manager' ? 'manager' : 'admin'}
        myId={me}
        settledFor={card.stage === 'upcoming' ? card.matchAt : null}
        onClose={close}
      />
    </>
  );
}

const Body = ({draw}: {draw?: () => ReactElement}) => draw?.() ?? null;
