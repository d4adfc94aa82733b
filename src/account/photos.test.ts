import {cropPlan} from '@/kit/cropToJpeg';
import {middleOf} from './photos';
import {dataUriToBytes} from './uploadPhoto';

const photo = {width: 1200, height: 1600};

test.each([
  ['the whole photo', {x: 0, y: 0, ...photo}, [0, 0, 1200, 1600], {width: 1080, height: 1440}],
  ['past two edges', {x: 1100.4, y: 1500.5, width: 900, height: 900}, [1100, 1501, 100, 99], undefined],
  ['a corner outside', {x: -50, y: -50, width: 300, height: 300}, [0, 0, 300, 300], undefined],
  ['the middle for a story', middleOf(photo, 9 / 16), [150, 0, 900, 1600], undefined],
  ['the middle square', middleOf(photo, 1), [0, 200, 1200, 1200], {width: 1080, height: 1080}],
])('cutting %s', (_, rect, [originX, originY, width, height], size) =>
  expect(cropPlan(photo, rect, 1080)).toEqual({crop: {originX, originY, width, height}, size}),
);

test.each([
  ['data:image/jpeg;base64,/9j/4AA=', [255, 216, 255, 224, 0]],
  ['data:image/png;base64,iVBO Rw==', [137, 80, 78, 71]],
  ['data:image/jpeg;base64,/9j/\n4AA=', null],
  ['data:image/jpg;base64,/9j/4AA=', null],
  ['data:image/JPEG;base64,/9j/4AA=', null],
  ['https://pelto.example/a.jpg', null],
])('the bytes of %j', (text, bytes) => {
  const image = dataUriToBytes(text);
  expect(image && [...image.bytes]).toEqual(bytes);
});
