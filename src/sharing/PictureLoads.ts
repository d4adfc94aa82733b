import {createContext} from 'react';

/** What a card still waits for: it can be made a picture of once all its photos are on it. */
export class PictureLoads {
  private count = 0;
  private waiting: (() => void)[] = [];

  /** A picture begins to load. The returned function says that it is there, or never comes. */
  begin(): () => void {
    let ended = false;
    this.count++;
    return () => {
      if (ended) return;
      ended = true;
      this.count--;
      if (!this.count) for (const goOn of this.waiting.splice(0)) goOn();
    };
  }

  settled(): Promise<void> {
    return this.count ? new Promise(goOn => this.waiting.push(goOn)) : Promise.resolve();
  }
}

export const CardPictureLoads = createContext<PictureLoads | null>(null);
