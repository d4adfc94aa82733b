import {emitAppRefresh, onAppRefresh} from './appRefresh';

test('every reload starts at once, and neither a failure nor a removal holds up the others', async () => {
  const order: string[] = [];
  let finish = () => {};
  const stops = [
    onAppRefresh(() => {
      throw new Error('no network');
    }),
    onAppRefresh(async () => {
      order.push('slow starts');
      await new Promise<void>(resolve => (finish = resolve));
      order.push('slow ends');
    }),
    onAppRefresh(() => order.push('fast')),
  ];
  const done = emitAppRefresh().then(() => order.push('done'));
  expect(order).toEqual(['slow starts', 'fast']);
  for (const stop of stops) stop();
  finish();
  await done;
  expect(order).toEqual(['slow starts', 'fast', 'slow ends', 'done']);

  await emitAppRefresh();
  expect(order).toHaveLength(4);
});

test('a listener added twice is called once and leaves with one removal', async () => {
  const reload = jest.fn();
  onAppRefresh(reload);
  const stop = onAppRefresh(reload);
  await emitAppRefresh();
  stop();
  await emitAppRefresh();
  expect(reload).toHaveBeenCalledTimes(1);
});
