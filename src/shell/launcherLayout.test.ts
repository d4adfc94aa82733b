import {tileRects} from './launcherLayout';

test('the tiles fill the window between its insets', () => {
  const rects = tileRects({width: 390, height: 844}, {top: 47, bottom: 34});
  expect(Object.values(rects)).toEqual([
    {left: 14, top: 131, width: 362, height: 282},
    {left: 14, top: 423, width: 362, height: 180},
    {left: 14, top: 613, width: 362, height: 180},
  ]);
});
