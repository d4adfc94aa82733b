import {FAQ_ITEMS} from '@/data/faq';
import {projectElo, START_POINTS} from '@/matches/projectElo';

/** What one of two equal players gains, then the least and the most that a win can bring. */
const gains = (teammates: number[], opponents: number[]) =>
  [START_POINTS, -1e6, 1e6].map(
    other =>
      projectElo(
        START_POINTS,
        teammates,
        opponents.map(() => other),
      )?.win,
  );

test('the first answer names the figures by which points are counted', () => {
  const [equal, least, most] = gains([], [0]);
  const [equalPair, leastPair, mostPair] = gains([START_POINTS], [0, 0]);
  for (const figures of [
    `herkes ${START_POINTS} puanla başlar`,
    `kazanan ${equal} puan alır, kaybeden ${equal} puan verir`,
    `yenmek en az ${least}, senden güçlü birini yenmek en fazla ${most} puan`,
    `denk takımlar ${equalPair} puana oynar; en az ${leastPair}, en fazla ${mostPair} puan`,
  ])
    expect(FAQ_ITEMS[0]?.a).toContain(figures);
});
