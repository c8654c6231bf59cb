/**
 * Server replies come as they come: members may be missing, null, or numbers written as texts.
 * Builders read them through these types and the readers in `read.ts`.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Reply = Record<string, any>;
