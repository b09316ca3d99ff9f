/** The size of letters that the participant has chosen for the whole device. */
export abstract class TextZoomService {
  /** Gives it to every page now, and again whenever it may have changed. */
  abstract followDevice(): void;
}
