import { jsPDF } from 'jspdf';
import type { Outgoing } from '../reply.ts';

/** All in millimetres. */
const [MARGIN, WIDTH] = [20, 170];

/** One page with these texts, one below the other. */
export function pdf(texts: readonly string[]): Outgoing {
  const page = new jsPDF();
  const lines = texts.flatMap((text) => page.splitTextToSize(text, WIDTH) as string[]);
  page.text(lines, MARGIN, MARGIN, { lineHeightFactor: 1.6 });
  return { type: 'application/pdf', body: Buffer.from(page.output('arraybuffer')) };
}
