import {fireEvent, render, screen} from '@testing-library/react-native';
import {SectionPoll} from './SectionPoll';

const poll = {selected: null, onVote: () => {}, joinVoters: [], passVoters: [], rosterNote: '1 kişi daha seç'};

test('of two voters with one name, a press picks the one it hits', () => {
  const first = jest.fn();
  const second = jest.fn();
  const voters = [
    {id: 'a', name: 'Ahmet Y.', picked: true, onTogglePick: first},
    {id: 'b', name: 'Ahmet Y.', onTogglePick: second},
  ];
  const {rerender} = render(<SectionPoll {...poll} joinVoters={voters} />);
  expect(screen.getByText('1 kişi daha seç')).toBeTruthy();
  rerender(<SectionPoll {...poll} joinVoters={voters.toReversed()} />);
  fireEvent.press(screen.getByRole('checkbox', {checked: false}));
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
});

test('a voter shows what a win would bring: a finished line before label and number, else nothing', () => {
  const voters = [
    {id: 'a', name: 'Ayşe', projectedPoints: 42, picked: true},
    {id: 'b', name: 'Bora', projectedPoints: 30, projectionLabel: 'TAKIM OLARAK'},
    {id: 'c', name: 'Can', projectedPoints: 20, projectionText: 'PUANSIZ MAÇ'},
    {id: 'd', name: 'Deniz'},
  ];
  render(<SectionPoll {...poll} joinVoters={voters} />);
  expect(screen.getAllByText(/PUAN/).map(line => line.props.children)).toEqual([
    'GALİBİYETTE +42 PUAN',
    'TAKIM OLARAK +30 PUAN',
    'PUANSIZ MAÇ',
  ]);
  expect(screen.getByText('KADRODA')).toBeTruthy();
  expect(screen.queryByRole('checkbox')).toBeNull();
});

test('without anyone who joins, the roster has no note', () => {
  render(<SectionPoll {...poll} />);
  expect(screen.getByText('Henüz katılmak isteyen yok')).toBeTruthy();
  expect(screen.queryByText('1 kişi daha seç')).toBeNull();
});
