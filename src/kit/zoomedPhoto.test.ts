import {cropPlan} from './cropToJpeg';
import {cropLayout, framedPart, playOf} from './zoomedPhoto';

const photo = {width: 4000, height: 3000};

test('a frame is 32 narrower than the window and at most 448 wide', () => {
  expect(cropLayout(photo, 1.25, 390).frame).toEqual({width: 358, height: 286});
  expect(cropLayout(photo, 1.25, 1200).frame.width).toBe(448);
});

test.each([
  [1, 0, 59.75, {originX: 0, originY: 668, width: 4000, height: 1665}, {width: 1200, height: 500}],
  [2, 179, 194, {originX: 1000, originY: 1084, width: 2000, height: 832}, {width: 1200, height: 499}],
])('zoomed %i times, an untouched photo gives its middle', (zoom, x, y, crop, size) => {
  const layout = cropLayout(photo, 2.4, 390);
  expect(playOf(layout.laid.width, layout.frame.width, zoom)).toBeCloseTo(x);
  expect(playOf(layout.laid.height, layout.frame.height, zoom)).toBeCloseTo(y);
  expect(cropPlan(photo, framedPart(layout, zoom, {x: 0, y: 0}), 1200)).toEqual({crop, size});
});

test('a photo moved to the right shows what lies further left', () => {
  const part = framedPart(cropLayout(photo, 2.4, 390), 2, {x: 179, y: -194});
  expect(part.x).toBeCloseTo(0);
  expect(part.y + part.height).toBeCloseTo(3000);
});
