import type { Reply } from '@app/models/common/reply';

export interface ResultToSave<Result extends { id: number }> {
  /** Of a result that is there already. */
  id: number | undefined;
  /** What the member had before. */
  known: readonly Result[];
  isSame: (result: Result) => boolean;
  /** With an id, that result is changed. */
  send: (id: number | undefined) => Promise<Reply | null>;
  /** The member's results as they stand; null without an answer. */
  load: () => Promise<Result[] | null>;
}

/**
 * Keeps one result from being entered twice. A request without an answer may have been carried out: the server's list tells, at
 * once or before anything is sent again.
 */
export class ResultSaver<Result extends { id: number }> {
  private unanswered: Pick<ResultToSave<Result>, 'id' | 'isSame'> | null = null;

  /** Gives the reply, an empty one when the list shows the result, or null when it is not known to be saved. */
  async save({ id, known, isSame, send, load }: ResultToSave<Result>): Promise<Reply | null> {
    const findUnanswered = async (): Promise<Result | null | undefined> => {
      const results = await load();
      if (!results) return null;
      const wanted = this.unanswered!;
      this.unanswered = null;
      const isMeant = (result: Result) =>
        wanted.id === undefined ? !known.some((other) => other.id === result.id) : result.id === wanted.id;
      return results.find((result) => isMeant(result) && wanted.isSame(result));
    };

    let idToChange = id;
    if (this.unanswered) {
      const saved = await findUnanswered();
      if (saved === null) return null;
      // The member may have corrected it meanwhile.
      idToChange ??= saved?.id;
    }
    const reply = await send(idToChange);
    if (reply) return reply;
    this.unanswered = { id: idToChange, isSame };
    return (await findUnanswered()) ? {} : null;
  }
}
