export type ParamValue = string | number | boolean | null | undefined;
export type ApiParams = Record<string, ParamValue | readonly ParamValue[]>;

/**
 * Writes parameters as the server reads them. The HTTP client's own encoder leaves some characters bare. A list gives
 * one pair for each element; what has no value is left out.
 */
export function encodeParams(params: ApiParams): string {
  return Object.entries(params)
    .flatMap(([key, value]) => (Array.isArray(value) ? value : [value]).map((element) => [key, element]))
    .filter(([, element]) => element !== null && element !== undefined)
    .map(([key, element]) => `${encodeURIComponent(String(key))}=${encodeURIComponent(String(element))}`)
    .join('&');
}
