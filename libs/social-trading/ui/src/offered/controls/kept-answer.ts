/**
 * The answer of a form that chooses from a list. Lists come late and change: an answer that isn't among the options gives way to
 * another one, and returns once they have it, unless the client has chosen anew.
 */
export class KeptAnswer {
  private wanted: unknown;
  private given: unknown;

  /** What to choose from these options, for a form that has this answer. */
  among(options: readonly unknown[], answer: unknown, otherwise: unknown): unknown {
    if (answer !== this.given) this.wanted = answer;
    this.given = options.includes(this.wanted) ? this.wanted : otherwise;
    return this.given;
  }
}
