import {Refusal} from './errors.ts';

/** Reads one part of a query from left to right. Every pattern must be sticky. */
export class Scanner {
  private at = 0;
  private depth = 0;

  /** `kind` names the part in the refusal of a malformed one: "filter", "order". */
  constructor(
    private readonly kind: string,
    private readonly text: string,
  ) {}

  /** The next character, empty at the end. */
  get next(): string {
    return this.text.charAt(this.at);
  }

  /** The next piece when it has this form: what the pattern's group holds, else the whole match. */
  take(pattern: RegExp): string | undefined {
    pattern.lastIndex = this.at;
    const match = pattern.exec(this.text);
    if (!match) return undefined;
    this.at = pattern.lastIndex;
    return match[1] ?? match[0];
  }

  need(pattern: RegExp, expected: string): string {
    return this.take(pattern) ?? this.fail(expected);
  }

  /** What stands in brackets. A text nested deeper than anyone writes is refused before it exhausts the stack. */
  bracketed<Result>(read: () => Result): Result {
    this.need(/\(\s*/y, '"("');
    this.depth += 1;
    if (this.depth > 100) this.fail('fewer brackets');
    const result = read();
    this.depth -= 1;
    this.need(/\s*\)/y, '"," or ")"');
    return result;
  }

  fail(expected: string): never {
    const found = this.next ? JSON.stringify(this.next) : 'end of input';
    throw new Refusal(
      400,
      'PGRST100',
      `"failed to parse ${this.kind} (${this.text})" (line 1, column ${this.at + 1})`,
      `unexpected ${found} expecting ${expected}`,
    );
  }

  end() {
    if (this.at < this.text.length) this.fail('end of input');
  }
}
