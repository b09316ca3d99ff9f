import { TestBed } from '@angular/core/testing';
import { IconComponent } from './icon.component';

const picture = (mark: string) => new Response(`<svg xmlns="http://www.w3.org/2000/svg" class="${mark}"/>`);

describe('an icon', () => {
  const fetchFile = vi.fn<(file: string) => Promise<Response>>();

  beforeEach(() => vi.stubGlobal('fetch', fetchFile.mockReset()));
  afterEach(() => vi.unstubAllGlobals());

  function show(name: string) {
    const fixture = TestBed.createComponent(IconComponent);
    const rename = (next: string) => {
      fixture.componentRef.setInput('name', next);
      fixture.detectChanges();
    };
    const drawn = () => {
      fixture.detectChanges();
      return [...(fixture.nativeElement as HTMLElement).children].map((child) => child.getAttribute('class'));
    };
    rename(name);
    return { rename, drawn };
  }

  it('is there at once when it came with the app', () => {
    expect([show('chevron-forward').drawn(), show('chevron-forward').drawn()]).toEqual([['ionicon'], ['ionicon']]);
    expect(fetchFile).not.toHaveBeenCalled();
  });

  it.each([
    ['telescope', 'svg/telescope.svg'],
    ['telescope-icon', 'assets/icons/telescope-icon.svg'],
    ['assets/flags/telescope.svg', 'assets/flags/telescope.svg'],
  ])('named %s is fetched once from %s', async (name, file) => {
    fetchFile.mockResolvedValue(picture('fetched'));
    const icons = [show(name), show(name)];
    await expect.poll(() => icons.map(({ drawn }) => drawn())).toEqual([['fetched'], ['fetched']]);
    expect(fetchFile.mock.calls).toEqual([[file]]);
  });

  it.each(['', 'https://elsewhere.test/a.svg', '//elsewhere.test/a.svg', 'assets/../upload/a.svg', 'menu-a?b'])(
    'named "%s" stays empty and asks for nothing',
    (name) => {
      expect(show(name).drawn()).toEqual([]);
      expect(fetchFile).not.toHaveBeenCalled();
    },
  );

  it('keeps the picture of its new name when that of the old one arrives late', async () => {
    let answer!: (response: Response) => void;
    fetchFile.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const [renamed, other] = [show('hourglass-sharp'), show('hourglass-sharp')];
    renamed.rename('close');
    answer(picture('late'));
    await expect.poll(other.drawn).toEqual(['late']);
    expect(renamed.drawn()).toEqual(['ionicon']);
  });

  it.each([
    ['arrives', () => picture('next'), ['next']],
    ['is-missing', () => new Response('', { status: 404 }), []],
    ['is-no-picture', () => new Response('<html></html>'), []],
    ['is-lost', () => Promise.reject(new TypeError('offline')), []],
  ])('leaves no gap while the picture of its new name is on its way, and no longer: %s', async (name, result, last) => {
    fetchFile.mockImplementation(async () => result());
    const icon = show('close');
    icon.rename(name);
    expect(icon.drawn()).toEqual(['ionicon']);
    await expect.poll(icon.drawn).toEqual(last);
  });

  it.each([
    ['no-connection', () => Promise.reject(new TypeError('offline'))],
    ['refused', () => Promise.resolve(new Response('', { status: 503 }))],
  ])('is asked for again after a failure: %s', async (name, fail) => {
    fetchFile.mockImplementationOnce(fail).mockResolvedValue(picture('second'));
    expect(show(name).drawn()).toEqual([]);
    await expect.poll(() => show(name).drawn()).toEqual(['second']);
    expect(fetchFile).toHaveBeenCalledTimes(2);
  });
});
