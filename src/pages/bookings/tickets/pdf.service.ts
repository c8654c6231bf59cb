/*
 * Turns a list of blocks into an A4 PDF and downloads it, and reduces HTML to plain text. The
 * blocks are drawn from top to bottom on canvases, one per page, and each canvas goes into the PDF
 * as a picture that fills its page. A running `top` in points carries the position from block to
 * block, and every block adds its own height and margins to it. Measuring and drawing share the
 * same wrapping, so the heights agree with what is drawn.
 */
import { inject, Service } from '@angular/core';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { DownloadService } from '@app/core/files/download.service';
import { createQrImage } from './create-qr-image';

/** All sizes are points. */
export interface PdfText {
  text: string;
  fontSize: number;
  color: string;
  bold?: boolean;
  isCentered?: boolean;
}

/** One column of cells on a coloured ground. */
interface PdfTable {
  table: PdfText[];
  ground: string;
}

/**
 * The kinds are told apart by the key they carry, and whatever has none of the first four is drawn
 * as a rule. A new kind therefore needs its own branch in `drawPages`.
 */
export type PdfBlock = (PdfText | { columns: PdfText[] } | { qr: string } | { ruleColor: string } | PdfTable) & {
  marginTop?: number;
  marginBottom?: number;
  pageBreak?: 'after';
};

/**
 * An A4 page in points; without the two margins, 595 - 80 = 515 points are left for content.
 */
const [WIDTH, HEIGHT] = [595, 842];
const MARGIN = 40;
const CONTENT_WIDTH = WIDTH - 2 * MARGIN;
const COLUMN_GAP = 12;
const QR_SIZE = 130;
const RULE_HEIGHT = 10;
const LINE_HEIGHT = 1.2;
const CELL_PADDING = 16;
/** Pixels for each point. */
const SCALE = 3;

@Service()
export class PdfService {
  private readonly downloadService = inject(DownloadService);
  private readonly toasterService = inject(ToasterService);

  /** Its paragraphs and list entries stand on lines of their own. Nothing of the markup runs. */
  convertHtmlToPlainText(html: string): string {
    const page = new DOMParser().parseFromString(html, 'text/html');
    // The parsed document never runs its scripts, but `textContent` would still include their
    // source, and that of styles.
    for (const element of page.querySelectorAll('script, style')) element.remove();
    for (const element of page.querySelectorAll('br, p, li, div, h1, h2, h3, h4')) element.append('\n');
    // Nested elements and source formatting leave runs of blanks and breaks; each run shrinks to
    // one break, so no empty lines remain.
    return page.body.textContent.replace(/\s*\n\s*/g, '\n').trim();
  }

  async createPdfAndDownloadIt(fileName: string, { content }: { content: readonly PdfBlock[] }): Promise<void> {
    try {
      // The PDF library is fetched only when a document is wanted, while the pages are being
      // drawn.
      const [{ jsPDF }, pages] = await Promise.all([import('jspdf'), drawPages(content)]);
      const pdf = new jsPDF({ unit: 'pt', format: 'a4' });
      pages.forEach((page, index) => {
        // A new document already has its first page, so one is added only from the second on.
        if (index > 0) pdf.addPage();
        pdf.addImage(page, 'JPEG', 0, 0, WIDTH, HEIGHT);
      });
      this.downloadService.downloadFileByBlob(pdf.output('blob'), fileName, '.pdf');
    } catch {
      // Failures of loading, drawing and saving all end here as a message; the promise still
      // resolves, so callers don't learn of them.
      this.toasterService.showErrorMessage();
    }
  }
}

/** Drawn by the browser, which has letters for every name; the fonts of a PDF have only those of western Europe. */
async function drawPages(content: readonly PdfBlock[]): Promise<HTMLCanvasElement[]> {
  const pens = [openPage()];
  let top = MARGIN;
  for (const block of content) {
    const pen = pens.at(-1)!;
    // Only tables are checked against the foot of the page. Other blocks are drawn wherever `top`
    // stands, so their author must set `pageBreak` in time.
    top += block.marginTop ?? 0;
    if ('text' in block) {
      top += write(pen, block, MARGIN, top, CONTENT_WIDTH);
    } else if ('columns' in block) {
      // Three columns get about 171.7 points each, of which 12 stay free as a gap. The tallest
      // column moves `top`; the list must not be empty, as the maximum of nothing is minus
      // infinity.
      const width = CONTENT_WIDTH / block.columns.length;
      const heights = block.columns.map((column, index) => write(pen, column, MARGIN + index * width, top, width - COLUMN_GAP));
      top += Math.max(...heights);
    } else if ('qr' in block) {
      // Made at 390 pixels for 130 points, so at the page's scale the code is drawn pixel for
      // pixel and its edges stay crisp.
      const picture = (await createQrImage(block.qr, QR_SIZE * SCALE).getRawData('png')) as Blob;
      pen.drawImage(await createImageBitmap(picture), (WIDTH - QR_SIZE) / 2, top, QR_SIZE, QR_SIZE);
      top += QR_SIZE;
    } else if ('table' in block) {
      for (const line of cellLines(pen, block)) {
        // Long notes go on on the next page.
        if (top + line.height > HEIGHT - MARGIN) {
          pens.push(openPage());
          top = MARGIN;
        }
        // Read again for each line, because the check above may just have opened a new page.
        const page = pens.at(-1)!;
        page.fillStyle = block.ground;
        // The extra half point lets neighbouring strips overlap, so that no thin seam shows
        // through the ground.
        page.fillRect(MARGIN, top, CONTENT_WIDTH, line.height + 0.5);
        // The line was already wrapped to this same width in `cellLines`, so it stays one line
        // here and its height holds.
        if (line.text) write(page, line.text, MARGIN + CELL_PADDING, top, CONTENT_WIDTH - 2 * CELL_PADDING);
        top += line.height;
      }
    } else {
      pen.strokeStyle = block.ruleColor;
      pen.beginPath();
      pen.moveTo(MARGIN, top + RULE_HEIGHT / 2);
      pen.lineTo(MARGIN + CONTENT_WIDTH, top + RULE_HEIGHT / 2);
      pen.stroke();
      top += RULE_HEIGHT;
    }
    top += block.marginBottom ?? 0;
    if (block.pageBreak) {
      // Happens after the block and its margin; on the very last block it would leave a blank
      // page.
      pens.push(openPage());
      top = MARGIN;
    }
  }
  return pens.map(({ canvas }) => canvas);
}

function openPage(): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas');
  // Setting the size resets a canvas's drawing state, so it must come before the scale, the
  // colours and the dashes.
  [canvas.width, canvas.height] = [WIDTH * SCALE, HEIGHT * SCALE];
  const pen = canvas.getContext('2d')!;
  pen.scale(SCALE, SCALE);
  // JPEG knows no transparency: without this ground the bare parts of the page would turn black.
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  pen.lineWidth = 2;
  pen.setLineDash([5, 3]);
  return pen;
}

/** The lines of a table from its top to its bottom, with the empty ones around its cells. */
function cellLines(pen: CanvasRenderingContext2D, { table }: PdfTable): { height: number; text?: PdfText }[] {
  const padding = { height: CELL_PADDING };
  const cells = table.map((cell) =>
    wrap(pen, cell, CONTENT_WIDTH - 2 * CELL_PADDING).map((text) => ({
      height: cell.fontSize * LINE_HEIGHT,
      text: { ...cell, text },
    })),
  );
  // Two cells give padding, lines, padding, lines, padding, so the gap between cells is 16 points
  // and not double that.
  return [padding, ...cells.flatMap((lines) => [...lines, padding])];
}

/**
 * A pixel in the font size counts as a point, because the pen is scaled.
 */
function choosePen(pen: CanvasRenderingContext2D, { bold, fontSize, color }: PdfText): void {
  pen.font = `${bold ? 700 : 400} ${fontSize}px ${getComputedStyle(document.body).fontFamily}`;
  pen.fillStyle = color;
}

/** The text in lines that fit; a word that is too long for one stays whole. */
function wrap(pen: CanvasRenderingContext2D, text: PdfText, width: number): string[] {
  // The font must be set before measuring, or the widths would be those of the text drawn last.
  choosePen(pen, text);
  return text.text.split('\n').flatMap((paragraph) => {
    const lines: string[] = [];
    for (const word of paragraph.split(' ')) {
      // For the first word there is no line yet and this string is meaningless; the length check
      // keeps it from being used. An empty paragraph still gives one empty line, which keeps its
      // height.
      const longer = `${lines.at(-1)} ${word}`;
      if (lines.length > 0 && pen.measureText(longer).width <= width) lines[lines.length - 1] = longer;
      else lines.push(word);
    }
    return lines;
  });
}

/** Gives the height that the text takes. */
function write(pen: CanvasRenderingContext2D, text: PdfText, left: number, top: number, width: number): number {
  const lines = wrap(pen, text, width);
  const lineHeight = text.fontSize * LINE_HEIGHT;
  pen.textAlign = text.isCentered ? 'center' : 'left';
  const start = text.isCentered ? left + width / 2 : left;
  // The last argument makes the browser squeeze a line that is too wide, which happens with a
  // single overlong word.
  lines.forEach((line, index) => pen.fillText(line, start, top + text.fontSize + index * lineHeight, width));
  return lines.length * lineHeight;
}
