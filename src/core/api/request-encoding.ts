export type ParamValue = string | number | boolean | null | undefined;
export type ApiParams = Record<string, ParamValue | readonly ParamValue[]>;

/** `encodeURIComponent` throws on half a surrogate pair, which a field with a maximum length can leave. */
function encode(value: unknown): string {
  return encodeURIComponent(String(value).replace(/\p{Surrogate}/gu, '\ufffd'));
}

/**
 * Form-encodes parameters. Angular's own encoder leaves some characters unescaped. A list gives one pair for each element; null
 * and undefined are left out.
 */
export function encodeParams(params: ApiParams): string {
  return Object.entries(params)
    .flatMap(([key, value]) => (Array.isArray(value) ? value : [value]).map((element) => [key, element]))
    .filter(([, element]) => element !== null && element !== undefined)
    .map(([key, element]) => `${encode(key)}=${encode(element)}`)
    .join('&');
}
