/** The record, where it is of this kind. */
export function instanceOrNull<Kind>(record: unknown, kind: new () => Kind): Kind | null {
  return record instanceof kind ? record : null;
}
