export type ParamValue = string | number | boolean | null | undefined;
export type ApiParams = Record<string, ParamValue | readonly ParamValue[]>;

/** Half an emoji, as a field cut to its length leaves it, could not be written at all. */
function encode(value: unknown): string {
  return encodeURIComponent(String(value).replace(/\p{Surrogate}/gu, '\ufffd'));
}

/**
 * Writes parameters as the server reads them. The HTTP client's own encoder leaves some characters bare. A list gives
 * one pair for each element; what has no value is left out.
 */
export function encodeParams(params: ApiParams): string {
  return Object.entries(params)
    .flatMap(([key, value]) => (Array.isArray(value) ? value : [value]).map((element) => [key, element]))
    .filter(([, element]) => element !== null && element !== undefined)
    .map(([key, element]) => `${encode(key)}=${encode(element)}`)
    .join('&');
}
