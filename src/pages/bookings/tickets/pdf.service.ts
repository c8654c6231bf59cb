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
}

export type PdfBlock = (PdfText | { columns: PdfText[] } | { qr: string } | { ruleColor: string }) & {
  marginTop?: number;
  marginBottom?: number;
  pageBreak?: 'after';
};

const [WIDTH, HEIGHT] = [595, 842];
const MARGIN = 40;
const CONTENT_WIDTH = WIDTH - 2 * MARGIN;
const COLUMN_GAP = 12;
const QR_SIZE = 130;
const RULE_HEIGHT = 10;
const LINE_HEIGHT = 1.2;
/** Pixels for each point. */
const SCALE = 3;

@Service()
export class PdfService {
  private readonly downloadService = inject(DownloadService);
  private readonly toasterService = inject(ToasterService);

  async createPdfAndDownloadIt(fileName: string, { content }: { content: readonly PdfBlock[] }): Promise<void> {
    try {
      const [{ jsPDF }, pages] = await Promise.all([import('jspdf'), drawPages(content)]);
      const pdf = new jsPDF({ unit: 'pt', format: 'a4' });
      pages.forEach((page, index) => {
        if (index > 0) pdf.addPage();
        pdf.addImage(page, 'JPEG', 0, 0, WIDTH, HEIGHT);
      });
      this.downloadService.downloadFileByBlob(pdf.output('blob'), fileName, '.pdf');
    } catch {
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
    top += block.marginTop ?? 0;
    if ('text' in block) {
      top += write(pen, block, MARGIN, top, CONTENT_WIDTH);
    } else if ('columns' in block) {
      const width = CONTENT_WIDTH / block.columns.length;
      const heights = block.columns.map((column, index) => write(pen, column, MARGIN + index * width, top, width - COLUMN_GAP));
      top += Math.max(...heights);
    } else if ('qr' in block) {
      const picture = (await createQrImage(block.qr, QR_SIZE * SCALE).getRawData('png')) as Blob;
      pen.drawImage(await createImageBitmap(picture), (WIDTH - QR_SIZE) / 2, top, QR_SIZE, QR_SIZE);
      top += QR_SIZE;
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
      pens.push(openPage());
      top = MARGIN;
    }
  }
  return pens.map(({ canvas }) => canvas);
}

function openPage(): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [WIDTH * SCALE, HEIGHT * SCALE];
  const pen = canvas.getContext('2d')!;
  pen.scale(SCALE, SCALE);
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  pen.lineWidth = 2;
  pen.setLineDash([5, 3]);
  return pen;
}

/** Gives the height that the text takes. */
function write(pen: CanvasRenderingContext2D, { text, ...look }: PdfText, left: number, top: number, width: number): number {
  pen.font = `${look.bold ? 700 : 400} ${look.fontSize}px ${getComputedStyle(document.body).fontFamily}`;
  pen.fillStyle = look.color;
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && pen.measureText(longer).width <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  const lineHeight = look.fontSize * LINE_HEIGHT;
  lines.forEach((line, index) => pen.fillText(line, left, top + look.fontSize + index * lineHeight, width));
  return lines.length * lineHeight;
}
