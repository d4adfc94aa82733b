export type Listener<Value> = (value: Value) => void;

/** Who wants to hear of something. They are told in the order in which they came. */
export class Listeners<Value> {
  private readonly all = new Set<Listener<Value>>();

  /** Returns the function that ends it. */
  add(listener: Listener<Value>): () => void {
    this.all.add(listener);
    return () => {
      this.all.delete(listener);
    };
  }

  tell(value: Value) {
    // Who joins while it is told hears of the next one only.
    for (const listener of [...this.all]) listener(value);
  }

  /** Runs a load and hands `merge` what came in meanwhile, which the load's answer may lack. */
  async during<Answer, Result>(load: () => PromiseLike<Answer>, merge: (answer: Answer, heard: Value[]) => Result) {
    const heard: Value[] = [];
    const stop = this.add(value => heard.push(value));
    try {
      return merge(await load(), heard);
    } finally {
      stop();
    }
  }
}
