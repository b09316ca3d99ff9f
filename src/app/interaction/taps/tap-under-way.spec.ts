import { afterTap, followTaps } from './tap-under-way';

describe('What waits for the end of a tap', () => {
  const touch = (...types: string[]) => types.forEach((type) => document.dispatchEvent(new Event(type)));
  const run = vi.fn();

  beforeAll(followTaps);
  beforeEach(() => {
    vi.useFakeTimers();
    run.mockClear();
  });
  afterEach(() => {
    touch('click');
    vi.useRealTimers();
  });

  it('comes although a second finger touches the screen meanwhile', async () => {
    touch('pointerdown');
    afterTap(run);
    touch('pointerdown', 'pointerup', 'pointerup');
    await vi.advanceTimersByTimeAsync(50);
    expect(run).toHaveBeenCalledOnce();
  });

  it('comes although a right click has opened a menu, which swallows its end', () => {
    document.dispatchEvent(new MouseEvent('pointerdown', { button: 2 }));
    afterTap(run);
    expect(run).toHaveBeenCalledOnce();
  });

  it('does not take the end of one touch for that of the next', async () => {
    touch('pointerdown', 'pointerup', 'pointerdown');
    await vi.advanceTimersByTimeAsync(50);
    afterTap(run);
    await vi.advanceTimersByTimeAsync(0);
    expect(run).not.toHaveBeenCalled();
    touch('click');
    await vi.advanceTimersByTimeAsync(0);
    expect(run).toHaveBeenCalledOnce();
  });
});
