import {nearestTab, tabCenters} from './dockLayout';

test('tabs stand evenly on both sides of the ball', () => {
  expect(tabCenters(366)).toEqual([41.25, 111.75, 254.25, 324.75]);
});

test.each([
  [-50, 0],
  [76.5, 0], // halfway: the left one
  [77, 1],
  [183, 1],
  [184, 2],
  [900, 3],
])('at %d the nearest tab is %d', (x, tab) => expect(nearestTab(366, x)).toBe(tab));
