/** One page that is a picture from edge to edge, or as far as it goes. */
export interface PaginaFoto {
  /** A file in JPEG, with its size in pixels. */
  jpeg: Uint8Array;
  w: number;
  h: number;
  /** How much of the page's height it takes, from 0 to 1. */
  parte: number;
}

export interface OpcionesPdf {
  titulo: string;
  /** The size of every page, in millimetres. */
  ancho: number;
  alto: number;
}

const PT_MM = 72 / 25.4;
const cifra = (x: number): string => String(Number(x.toFixed(3)));

/** A text in any script, as documents hold it. */
const enUtf16 = (t: string): string =>
  `<FEFF${Array.from({ length: t.length }, (_, i) => t.charCodeAt(i).toString(16).padStart(4, '0')).join('')}>`;

const letras = new TextEncoder();

/** Writes the parts of a file and knows where each object begins. */
class Archivo {
  private readonly partes: Uint8Array<ArrayBuffer>[] = [];
  private largo = 0;
  private readonly donde: number[] = [];

  pon(parte: string | Uint8Array): void {
    const bytes = typeof parte === 'string' ? letras.encode(parte) : new Uint8Array(parte);
    this.partes.push(bytes);
    this.largo += bytes.length;
  }

  /** Object `n`, which counts from 1; with `flujo` it is a stream. */
  objeto(n: number, dicc: string, flujo?: string | Uint8Array): void {
    this.donde[n] = this.largo;
    this.pon(`${n} 0 obj\n<<${dicc}${flujo === undefined ? '' : `/Length ${flujo.length}`}>>\n`);
    if (flujo !== undefined) {
      this.pon('stream\n');
      this.pon(flujo);
      this.pon('\nendstream\n');
    }
    this.pon('endobj\n');
  }

  acaba(raiz: number, info: number): Blob {
    const inicio = this.largo;
    const n = this.donde.length;
    const lugares = this.donde.slice(1).map((d) => `${String(d).padStart(10, '0')} 00000 n \n`);
    this.pon(`xref\n0 ${n}\n0000000000 65535 f \n${lugares.join('')}`);
    this.pon(`trailer\n<</Size ${n}/Root ${raiz} 0 R/Info ${info} 0 R>>\nstartxref\n${inicio}\n%%EOF\n`);
    return new Blob(this.partes, { type: 'application/pdf' });
  }
}

const [RAIZ, PAGINAS, INFO, PRIMERA] = [1, 2, 3, 4];

/** A document of pictures, one to a page. */
export function pdfDeFotos(fotos: readonly PaginaFoto[], { titulo, ancho, alto }: OpcionesPdf): Blob {
  const [w, h] = [ancho * PT_MM, alto * PT_MM];
  const archivo = new Archivo();
  // the second line tells old programs that the file is not text
  archivo.pon('%PDF-1.4\n');
  archivo.pon(Uint8Array.of(0x25, 0xe2, 0xe3, 0xcf, 0xd3, 0x0a));
  const deFoto = (i: number): number => PRIMERA + 3 * i;
  archivo.objeto(RAIZ, `/Type/Catalog/Pages ${PAGINAS} 0 R`);
  archivo.objeto(
    PAGINAS,
    `/Type/Pages/Count ${fotos.length}/Kids[${fotos.map((_, i) => `${deFoto(i)} 0 R`).join(' ')}]/MediaBox[0 0 ${cifra(w)} ${cifra(h)}]`,
  );
  archivo.objeto(INFO, `/Title ${enUtf16(titulo)}`);
  fotos.forEach((foto, i) => {
    const n = deFoto(i);
    const suyo = h * foto.parte;
    archivo.objeto(
      n,
      `/Type/Page/Parent ${PAGINAS} 0 R/Contents ${n + 1} 0 R/Resources<</XObject<</F ${n + 2} 0 R>>>>`,
    );
    archivo.objeto(n + 1, '', `q ${cifra(w)} 0 0 ${cifra(suyo)} 0 ${cifra(h - suyo)} cm /F Do Q`);
    archivo.objeto(
      n + 2,
      `/Type/XObject/Subtype/Image/Width ${foto.w}/Height ${foto.h}/ColorSpace/DeviceRGB/BitsPerComponent 8/Filter/DCTDecode`,
      foto.jpeg,
    );
  });
  return archivo.acaba(RAIZ, INFO);
}
