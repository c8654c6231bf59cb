/** What browsers say of an `import()` that has failed, and Angular of a `@defer`. */
export const isMissingCode = (failure: unknown): boolean =>
  /import(ed|ing) .*module|JavaScript MIME type|NG0750/i.test(String(failure));

/** For a `load`, which says in its place that something is missing. Only a reload may bring it: `offerReload` hears of it too. */
export const hasCome = (code: Promise<unknown>): Promise<boolean> =>
  code.then(
    () => true,
    (failure: unknown) => {
      if (isMissingCode(failure)) void Promise.reject(failure);
      return false;
    },
  );
