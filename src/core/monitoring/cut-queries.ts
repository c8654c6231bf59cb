/** Some mail programs write a link's "?" as "%3F". */
const ADDRESS_WITH_QUERY = /((?:[a-z][a-z\d+.-]*:\/)?\/[^\s"'<>?]*?)(?:\?|%3f)[^\s"'<>]*/gi;

/** Cuts every address in a value at its "?": queries carry tokens, signatures and the app's own password. */
export function cutQueries<T>(value: T): T {
  if (typeof value === 'string') return value.replace(ADDRESS_WITH_QUERY, '$1') as T;
  if (Array.isArray(value)) return value.map(cutQueries) as T;
  if (typeof value === 'object' && value !== null) {
    return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, cutQueries(member)])) as T;
  }
  return value;
}
