/** Puts "https://" in front of an address that names no web scheme. */
export function normalizeUrl(text: string | null | undefined): string {
  const address = (text ?? '').trim();
  return /^https?:\/\//i.test(address) ? address : `https://${address}`;
}
