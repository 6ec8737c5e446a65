/*
 * Replays the records of a metafile in order and gathers the result in three forms: SVG elements,
 * pieces of text with their place, and the points of each stroke. Every record goes through sigue,
 * which looks up its handler by function number. Handlers either change the current state, such as
 * font, pen, brush and position, or draw with it, so records must arrive in file order. Strokes
 * and filled shapes all end in traza, and both text orders in escribe. What can't be shown
 * faithfully is noted in problemas for the caller.
 */
import { escapaXml } from '../../../core/comun/texto';
import { letra } from './letras';
import { type Datos, type Registro, SIN_DIBUJAR } from './registros';

export interface GlifoDibujo {
  /** What one order wrote. */
  c: string;
  x: number;
  /** Of its baseline, growing downwards. */
  y: number;
  alto: number;
  fuente: string;
  cursiva: boolean;
  negrita: boolean;
}

export type Raya = [number, number][];

/**
 * Kept in drawing units; the height has already lost its sign.
 */
interface Fuente {
  nombre: string;
  alto: number;
  cursiva: boolean;
  negrita: boolean;
  /** Its character set. */
  juego: number;
}

type Objeto =
  | { clase: 'fuente'; fuente: Fuente }
  | { clase: 'pluma'; color: string; ancho: number }
  | { clase: 'brocha'; color: string }
  | { clase: 'otro' };

/** What is in force while drawing. */
interface Estado {
  fuente: Fuente;
  pluma: { color: string; ancho: number };
  brocha: string;
  color: string;
  alineado: number;
  x: number;
  y: number;
}

const NADA = 'none';
/** Of a letter, above its baseline. */
const ASCENSO = 0.8;
/**
 * These are bits of one alignment number, and some overlap: CENTRO contains DERECHA, and BASE
 * contains ABAJO. Compare the whole mask before testing the smaller bit.
 */
const ACTUALIZA = 1;
const DERECHA = 2;
const CENTRO = 6;
const BASE = 24;
const ABAJO = 8;
const NEGRITA = 600;
/** Character set of fonts that draw signs in place of letters. */
const DE_SIGNOS = 2;

/**
 * Reads three bytes in the order red, green, blue: 255, 0, 16 gives #ff0010. A byte beyond the end
 * counts as 0.
 */
const color = (d: Datos, i: number): string =>
  `#${[0, 1, 2].map((k) => (d.b[i + k] ?? 0).toString(16).padStart(2, '0')).join('')}`;

/** Characters that would keep the drawing from loading. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is looked for
const escribe = (texto: string): string => escapaXml(texto.replace(/[\x00-\x1f\x7f-\x9f]/g, ' '));

/** Follows the orders of a metafile. */
export class Pintor {
  readonly glifos: GlifoDibujo[] = [];
  readonly rayas: Raya[] = [];
  readonly svg: string[] = [];
  readonly problemas: string[] = [];
  /**
   * Width and height stay 0 until an order sets them; convierte then falls back on the frame of
   * the file.
   */
  readonly ventana = { x: 0, y: 0, w: 0, h: 0 };
  /**
   * Later orders name an object by its index here, so places must not shift. Deleting leaves a
   * null.
   */
  private readonly objetos: (Objeto | null)[] = [];
  private readonly guardados: Estado[] = [];
  private e: Estado = {
    fuente: { nombre: '', alto: 12, cursiva: false, negrita: false, juego: 0 },
    pluma: { color: '#000000', ancho: 1 },
    brocha: NADA,
    color: '#000000',
    alineado: 0,
    x: 0,
    y: 0,
  };

  /**
   * Arguments mostly lie in reverse, y ahead of x: a move to (30, 40) stores 40 and then 30. Lists
   * of points are the exception. Saving makes a shallow copy, which is enough because fonts and
   * pens are replaced whole and not altered in place.
   */
  private readonly ordenes: ReadonlyMap<number, (d: Datos) => void> = new Map<number, (d: Datos) => void>([
    [0x020b, (d) => void Object.assign(this.ventana, { y: d.i16(0), x: d.i16(2) })],
    [0x020c, (d) => void Object.assign(this.ventana, { h: d.i16(0), w: d.i16(2) })],
    [0x02fb, (d) => this.crea({ clase: 'fuente', fuente: this.leeFuente(d) })],
    [0x02fa, (d) => this.crea({ clase: 'pluma', color: d.u16(0) === 5 ? NADA : color(d, 6), ancho: d.i16(2) })],
    [0x02fc, (d) => this.crea({ clase: 'brocha', color: d.u16(0) === 1 ? NADA : color(d, 2) })],
    // whatever is created takes a place, or the fonts behind it would be others
    ...[0x00f7, 0x01f9, 0x0142, 0x06ff].map((f): [number, () => void] => [f, () => this.crea({ clase: 'otro' })]),
    [0x012d, (d) => this.elige(this.objetos[d.u16(0)] ?? null)],
    [0x01f0, (d) => void (this.objetos[d.u16(0)] = null)],
    [0x012e, (d) => void (this.e.alineado = d.u16(0))],
    [0x0209, (d) => void (this.e.color = color(d, 0))],
    [0x001e, () => void this.guardados.push({ ...this.e })],
    [0x0127, (d) => this.repone(d.i16(0))],
    [0x0214, (d) => this.vaA(d.i16(2), d.i16(0))],
    [0x0213, (d) => this.linea(d.i16(2), d.i16(0))],
    [0x0325, (d) => this.traza('polyline', this.puntos(d))],
    [0x0324, (d) => this.traza('polygon', this.puntos(d))],
    [0x041b, (d) => this.rectangulo(d.i16(6), d.i16(4), d.i16(2), d.i16(0))],
    [0x061d, (d) => this.mancha(d)],
    [0x0521, (d) => this.texto(d)],
    [0x0a32, (d) => this.textoExtendido(d)],
  ]);

  sigue({ funcion, d }: Registro): void {
    // A kind of order that can't be drawn is reported once, however often it comes. Function
    // numbers without a handler are passed over.
    const falta = SIN_DIBUJAR.get(funcion);
    if (falta && !this.problemas.includes(falta)) this.problemas.push(falta);
    this.ordenes.get(funcion)?.(d);
  }

  // --- objects -------------------------------------------------------------------------------------------------

  private crea(objeto: Objeto): void {
    // Takes the lowest free place before growing the list: with place 1 deleted out of 0 to 2, the
    // next object becomes 1.
    const libre = this.objetos.indexOf(null);
    if (libre < 0) this.objetos.push(objeto);
    else this.objetos[libre] = objeto;
  }

  /**
   * The state holds the object itself, so a selected font or pen stays in force after its place is
   * cleared.
   */
  private elige(o: Objeto | null): void {
    if (o?.clase === 'fuente') this.e.fuente = o.fuente;
    else if (o?.clase === 'pluma') this.e.pluma = o;
    else if (o?.clase === 'brocha') this.e.brocha = o.color;
  }

  private repone(n: number): void {
    // Negative numbers count back from the latest save, positive ones from the first, starting at
    // 1. With three saved, -2 gives index 1: that state returns, it and the later one are dropped,
    // and one remains. Zero or a number out of range changes nothing.
    const i = n < 0 ? this.guardados.length + n : n - 1;
    const estado = this.guardados[i];
    if (!estado) return;
    this.e = { ...estado };
    this.guardados.length = i;
  }

  private leeFuente(d: Datos): Fuente {
    // The name fills up to 32 bytes and ends at the first zero, or takes them all when there is
    // none.
    const bytes = d.b.subarray(18, 50);
    const fin = bytes.indexOf(0);
    const nombre = String.fromCharCode(...bytes.subarray(0, fin < 0 ? bytes.length : fin));
    // another font of signs would show as letters
    if (d.b[13] === DE_SIGNOS && !/^(?:symbol|mt extra)$/i.test(nombre)) this.problemas.push(`la letra «${nombre}»`);
    const [cursiva, negrita] = [!!d.b[10], d.i16(8) >= NEGRITA];
    return { nombre, alto: Math.abs(d.i16(0)) || 12, cursiva, negrita, juego: d.b[13] ?? 0 };
  }

  // --- strokes -------------------------------------------------------------------------------------------------

  private vaA(x: number, y: number): void {
    Object.assign(this.e, { x, y });
  }

  private linea(x: number, y: number): void {
    this.traza('polyline', [
      [this.e.x, this.e.y],
      [x, y],
    ]);
    this.vaA(x, y);
  }

  private puntos(d: Datos): Raya {
    // The announced count is held to what the bytes can contain: 14 bytes have room for 3 points,
    // even if the record claims 5.
    const n = Math.min(d.u16(0), Math.floor((d.b.length - 2) / 4));
    return Array.from({ length: n }, (_, i) => [d.i16(2 + 4 * i), d.i16(4 + 4 * i)]);
  }

  private rectangulo(x0: number, y0: number, x1: number, y1: number): void {
    this.traza('polygon', [
      [x0, y0],
      [x1, y0],
      [x1, y1],
      [x0, y1],
    ]);
  }

  /** A filled rectangle, which some programs use for the bar of a fraction. */
  private mancha(d: Datos): void {
    const [alto, ancho, y, x] = [d.i16(4), d.i16(6), d.i16(8), d.i16(10)];
    const { pluma, brocha } = this.e;
    // Fills without an outline, which would thicken the bar. With no brush in force it fills in
    // black, or nothing would be seen. Pen and brush are put back afterwards.
    Object.assign(this.e, { pluma: { color: NADA, ancho: 0 }, brocha: brocha === NADA ? '#000000' : brocha });
    this.rectangulo(x, y, x + ancho, y + alto);
    Object.assign(this.e, { pluma, brocha });
  }

  private traza(etiqueta: 'polyline' | 'polygon', puntos: Raya): void {
    if (puntos.length === 0) return;
    const { pluma, brocha } = this.e;
    // Points are recorded even when the pen is invisible, so fraction bars made by mancha are
    // listed here as four corners.
    this.rayas.push(puntos);
    const relleno = etiqueta === 'polygon' ? brocha : NADA;
    // A pen of width 0 or 1 keeps a hairline on screen at any scale; a wider one scales with the
    // drawing.
    const fina = pluma.ancho <= 1 ? ' vector-effect="non-scaling-stroke"' : '';
    const trazo = `stroke="${pluma.color}" stroke-width="${Math.max(1, pluma.ancho)}"${fina}`;
    this.svg.push(`<${etiqueta} points="${puntos.map((p) => p.join()).join(' ')}" fill="${relleno}" ${trazo}/>`);
  }

  // --- letters -------------------------------------------------------------------------------------------------

  private texto(d: Datos): void {
    const n = d.u16(0);
    // An odd number of letters is followed by a filler byte: 3 letters end at 5, so y is read at 6
    // and x at 8. Without advances, escribe gives the string a single x.
    const tras = 2 + n + (n % 2);
    this.escribe(d.b.subarray(2, 2 + n), d.i16(tras + 2), d.i16(tras), []);
  }

  private textoExtendido(d: Datos): void {
    const n = d.u16(4);
    // Either of two option bits announces a rectangle of 8 bytes ahead of the letters, which is
    // skipped.
    const desde = 8 + (d.u16(6) & 6 ? 8 : 0);
    const tras = desde + n + (n % 2);
    // Advances are optional. For 3 letters without a rectangle they start at 12 and need 18 bytes
    // in all; a shorter record gives none.
    const avances = tras + 2 * n <= d.b.length ? Array.from({ length: n }, (_, i) => d.i16(tras + 2 * i)) : [];
    this.escribe(d.b.subarray(desde, desde + n), d.i16(2), d.i16(0), avances);
  }

  private alturaBase(y: number): number {
    const { alineado, fuente } = this.e;
    // BASE must be tested first because it includes the bit of ABAJO. For a height of 100 and y =
    // 200, the baseline is 200 as given, about 180 from the bottom and 280 from the top.
    if ((alineado & BASE) === BASE) return y;
    return alineado & ABAJO ? y - (1 - ASCENSO) * fuente.alto : y + ASCENSO * fuente.alto;
  }

  private escribe(bytes: Uint8Array, x0: number, y0: number, avances: number[]): void {
    if (bytes.length === 0) return;
    const { fuente, alineado } = this.e;
    const { nombre, alto, cursiva, negrita, juego } = fuente;
    // In this mode the coordinates of the order are ignored and the text begins at the current
    // position.
    const [px, py] = alineado & ACTUALIZA ? [this.e.x, this.e.y] : [x0, y0];
    const ancho = avances.reduce((a, b) => a + b, 0);
    const a = alineado & CENTRO;
    // With advances adding up to 60 and px at 100, centred text starts at 70 and right-aligned
    // text at 40.
    const x = a === CENTRO ? px - ancho / 2 : a === DERECHA ? px - ancho : px;
    const y = this.alturaBase(py);
    const c = Array.from(bytes, (byte) => letra(nombre, byte, this.problemas, juego)).join('');
    this.glifos.push({ c, x, y, alto, fuente: nombre, cursiva, negrita });
    // the font may be missing where it is seen: each letter stands where this one put it
    let sitio = x;
    // Each letter gets the sum of the advances before it: 10, 20, 30 from x = 100 give 100, 110,
    // 130.
    const sitios = avances.length > 0 ? Array.from(avances, (w) => (sitio += w) - w) : [x];
    const estilo = `${cursiva ? ' font-style="italic"' : ''}${negrita ? ' font-weight="bold"' : ''}`;
    this.svg.push(
      `<text x="${sitios.join(' ')}" y="${y}" font-size="${alto}" fill="${this.e.color}"${estilo}>${escribe(c)}</text>`,
    );
    // The next string goes on behind this one. It keeps py and not the baseline y, which
    // alturaBase would otherwise shift a second time.
    if (alineado & ACTUALIZA) this.vaA(x + ancho, py);
  }
}
