/** The epsilon lifts amounts that double precision stores just below the half cent; adding 0 takes the sign off a zero. */
export function roundToCents(amount: number): number {
  return Math.round((amount + Number.EPSILON) * 100) / 100 + 0;
}
