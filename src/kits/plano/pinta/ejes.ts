import { multiplos, pasoBonito } from '../../proyeccion3d/marcas';
import { numeroEje, numeroLog } from '../numeros';
import { recorta } from '../recorta';
import type { Alinea, BaseTexto, P2, Pts, Recuadro } from '../tipos';
import { type Cuadro, estaLibre, solapan } from './cuadro';
import { cajaDeTexto } from './objetos';

export interface MarcaEje {
  v: number;
  /** Its pixel on the axis. */
  px: number;
  mayor: boolean;
  texto: string;
}

const TAM = 10.5;
const TAM_NOMBRE = 12;
const TAM_TITULO = 13.5;
/** Between two numbers that stand side by side. */
const HUECO = 16;
const SEPARA = { x: 62, y: 40 };
const MAX_MARCAS = 600;
/** From the axis to its numbers. */
const LEJOS = 9;

/** What the marks of a paint are; the grid, the axes and the rulers share them. */
export interface Escalas {
  x: MarcaEje[];
  y: MarcaEje[];
}

function lineales(a: number, b: number, px: number, separa: number, aPx: (v: number) => number): MarcaEje[] {
  const { paso, sub } = pasoBonito(b - a, px, separa);
  const [desde, hasta] = multiplos(a, b, paso / sub);
  return Array.from({ length: Math.max(0, Math.min(MAX_MARCAS, hasta - desde + 1)) }, (_, i) => {
    const v = ((desde + i) * paso) / sub || 0;
    const mayor = (desde + i) % sub === 0;
    return { v, px: aPx(v), mayor, texto: mayor ? numeroEje(v, paso) : '' };
  });
}

/** Decades with their nine parts; numbers at the decades and, when few are seen, at 2 and 5 too. */
function logaritmicas(a: number, b: number, aPx: (v: number) => number): MarcaEje[] {
  const marcas: MarcaEje[] = [];
  const desde = Math.floor(a);
  const hasta = Math.min(Math.ceil(b), desde + 60);
  const pocas = b - a <= 2.5;
  for (let k = desde; k <= hasta; k++) {
    for (let m = 1; m <= 9; m++) {
      const v = k + Math.log10(m);
      if (v < a - 1e-9 || v > b + 1e-9) continue;
      const escrito = m === 1 || (pocas && (m === 2 || m === 5));
      marcas.push({ v, px: aPx(v), mayor: m === 1, texto: escrito ? numeroLog(v) : '' });
    }
  }
  return marcas;
}

export function escalas(c: Cuadro): Escalas {
  const { v, caja, op } = c;
  const ancho = caja.x1 - caja.x0;
  const y = lineales(v.y0, v.y1, caja.y1 - caja.y0, SEPARA.y, c.Y);
  if (op.logX) return { x: logaritmicas(v.x0, v.x1, c.X), y };
  const x = lineales(v.x0, v.x1, ancho, SEPARA.x, c.X);
  const masAncho = Math.max(
    0,
    ...[x.find((m) => m.texto), x.findLast((m) => m.texto)].map((m) => c.mide(m?.texto ?? '', TAM)),
  );
  // Long numbers ask for a wider step, or they would run into each other.
  return { x: masAncho + HUECO > SEPARA.x ? lineales(v.x0, v.x1, ancho, masAncho + HUECO, c.X) : x, y };
}

export function pintaRejilla({ p, caja, op, tema }: Cuadro, { x, y }: Escalas): void {
  if (op.rejilla === false) return;
  for (const mayor of op.menor === false ? [true] : [false, true]) {
    const pts: Pts = [];
    const raya = (a: P2, b: P2): void => void pts.push(a, b, null);
    // On whole pixels a thin line stays thin.
    const nitido = (px: number): number => Math.round(px) + 0.5;
    for (const m of x) if (m.mayor === mayor) raya([nitido(m.px), caja.y0], [nitido(m.px), caja.y1]);
    for (const m of y) if (m.mayor === mayor) raya([caja.x0, nitido(m.px)], [caja.x1, nitido(m.px)]);
    if (pts.length) p.line(pts, { color: mayor ? tema.mayor : tema.menor, width: 1, cap: 'butt' });
  }
}

/** Where the axes run: on 0, or 1 px inside the nearer edge. */
interface Cruce {
  ex: number;
  ey: number;
  /** The horizontal axis itself is in view, or it is out above or below. */
  ejeX: 'dentro' | 'encima' | 'debajo';
}

const sobre = (px: number, lo: number, hi: number): number => (px < lo ? lo + 1 : px > hi ? hi - 1 : px);

export function cruce({ X, Y, caja, op }: Pick<Cuadro, 'X' | 'Y' | 'caja' | 'op'>): Cruce {
  const y = Y(0);
  return {
    ex: op.ejeY === 'borde' ? caja.x0 : sobre(X(0), caja.x0, caja.x1),
    ey: sobre(y, caja.y0, caja.y1),
    ejeX: y < caja.y0 ? 'encima' : y > caja.y1 ? 'debajo' : 'dentro',
  };
}

/** Half the length of a mark. */
const medida = (m: MarcaEje): number => (m.mayor ? 5 : m.texto ? 4 : 2.5);

export function pintaEjes(c: Cuadro, { x, y }: Escalas): void {
  if (c.op.ejes === false) return;
  const { caja, tema, p } = c;
  const { ex, ey } = cruce(c);
  const rayas = { color: tema.eje, width: 1.3, cap: 'butt' } as const;
  p.line([[caja.x0, ey], [caja.x1, ey], null, [ex, caja.y0], [ex, caja.y1]], rayas);
  const marcas: Pts = [];
  for (const m of x) if (Math.abs(m.px - ex) > 1) marcas.push([m.px, ey - medida(m)], [m.px, ey + medida(m)], null);
  for (const m of y) if (Math.abs(m.px - ey) > 1) marcas.push([ex - medida(m), m.px], [ex + medida(m), m.px], null);
  if (marcas.length) p.line(marcas, { ...rayas, width: 1.1 });
}

/** Whether a main line crosses a number, on a plane where numbers give way to them. */
const estaTachado = (c: Cuadro, { x0, y0, x1, y1 }: Recuadro): boolean =>
  !!c.op.numerosCeden &&
  c.principales().some(({ a, b }) => recorta(a[0], a[1], b[0], b[1], x0, y0 + 1, x1, y1 - 1) !== null);

interface Numero {
  t: string;
  x: number;
  y: number;
  align: Alinea;
  base: BaseTexto;
}

function numerosX(c: Cuadro, marcas: MarcaEje[], cedido: Recuadro | null): Numero[] {
  const { caja, op } = c;
  const { ey, ejeX } = cruce(c);
  const arriba = ejeX === 'debajo' || ey + LEJOS + 12.5 > caja.y1;
  return marcas.flatMap(({ v, px, texto }): Numero[] => {
    if (!texto || (!op.logX && texto === '0') || v < c.v.x0) return [];
    if (op.ejeY === 'borde' && px < caja.x0 + 30) return [];
    const medio = c.mide(texto, TAM) / 2 + 1;
    const x = Math.min(Math.max(px, caja.x0 + medio), caja.x1 - medio);
    const n: Numero = {
      t: texto,
      x,
      y: arriba ? ey - LEJOS : ey + LEJOS,
      align: 'center',
      base: arriba ? 'bottom' : 'top',
    };
    return cedido && solapan(cajaDe(c, n), cedido) ? [] : [n];
  });
}

function numerosY(c: Cuadro, marcas: MarcaEje[]): Numero[] {
  const { caja, op } = c;
  const { ex, ejeX } = cruce(c);
  const ancho = Math.max(0, ...marcas.map((m) => (m.texto ? c.mide(m.texto, TAM) : 0)));
  // All on one side: the left, unless the widest would not fit there.
  const derecha = ex - LEJOS - ancho < caja.x0 + 1;
  const borde = op.ejeY === 'borde';
  return marcas.flatMap(({ px, texto }): Numero[] => {
    const cero = texto === '0';
    if (!texto || (cero && ejeX === 'dentro' && !borde) || px < caja.y0 + 5 || px > caja.y1 - 5) return [];
    const x = derecha ? ex + LEJOS : ex - LEJOS;
    return [
      { t: texto, x, y: cero && ejeX === 'dentro' ? px - 8 : px, align: derecha ? 'left' : 'right', base: 'middle' },
    ];
  });
}

const cajaDe = (c: Cuadro, { t, x, y, align, base }: Numero): Recuadro => cajaDeTexto(c, t, x, y, align, base, TAM);

/** The numbers of the axes. One that would lie on another text, or on a line where the plane says so, is not written. */
export function pintaNumeros(c: Cuadro, { x, y }: Escalas, nombreX: Recuadro | null): void {
  if (c.op.ejes === false || c.op.reglas) return;
  for (const n of [...numerosX(c, x, nombreX), ...numerosY(c, y)]) {
    const caja = cajaDe(c, n);
    if (!estaLibre(c, caja) || estaTachado(c, caja)) continue;
    c.p.text(n.x, n.y, n.t, { size: TAM, color: c.tema.texto, align: n.align, base: n.base, halo: c.tema.halo });
    c.ocupado.push(caja);
  }
}

/** Title and names of the axes; the box of the x name comes back, for the numbers beside it. */
export function pintaNombresDeEjes(c: Cuadro): Recuadro | null {
  const { caja, op, tema, p } = c;
  if (op.titulo) {
    const x = (caja.x0 + caja.x1) / 2;
    p.text(x, caja.y0 + 4, op.titulo, {
      size: TAM_TITULO,
      bold: true,
      align: 'center',
      base: 'top',
      color: tema.texto,
      halo: tema.halo,
    });
    const medio = c.mide(op.titulo, TAM_TITULO, true) / 2 + 3;
    c.ocupado.push({ x0: x - medio, y0: caja.y0 + 2, x1: x + medio, y1: caja.y0 + 20 });
  }
  if (op.ejes === false) return null;
  const { ex, ey } = cruce(c);
  const escribe = (t: string, x: number, y: number, align: Alinea, base: BaseTexto): Recuadro => {
    const q = cajaDeTexto(c, t, x, y, align, base, TAM_NOMBRE, true);
    p.text(x, y, t, { size: TAM_NOMBRE, italic: true, align, base, sub: true, color: tema.texto, halo: tema.halo });
    c.ocupado.push(q);
    return q;
  };
  if (op.ylab) {
    const aLaDerecha = ex + LEJOS + c.mide(op.ylab, TAM_NOMBRE, false, true) < caja.x1;
    escribe(op.ylab, aLaDerecha ? ex + LEJOS : ex - LEJOS, caja.y0 + 3, aLaDerecha ? 'left' : 'right', 'top');
  }
  if (!op.xlab) return null;
  const encima = ey - 22 > caja.y0;
  return escribe(op.xlab, caja.x1 - 3, encima ? ey - 7 : ey + 7, 'right', encima ? 'bottom' : 'top');
}

/** The strips at the left and at the bottom, with the numbers of the axes. */
export function pintaReglas(c: Cuadro, { x, y }: Escalas): void {
  if (!c.op.reglas) return;
  const { W, H, caja, tema, p } = c;
  p.rect(0, 0, caja.x0, H, { fill: tema.regla });
  p.rect(caja.x0, caja.y1, W - caja.x0, H - caja.y1, { fill: tema.regla });
  const rayas: Pts = [[caja.x0, 0], [caja.x0, caja.y1], [W, caja.y1], null];
  for (const m of x) rayas.push([m.px, caja.y1], [m.px, caja.y1 + (m.texto ? 6 : 3)], null);
  for (const m of y) rayas.push([caja.x0 - (m.texto ? 6 : 3), m.px], [caja.x0, m.px], null);
  p.line(rayas, { color: tema.reglaTxt, width: 1, alpha: 0.55, cap: 'butt' });
  const letra = { size: TAM, color: tema.reglaTxt } as const;
  for (const { px, texto } of x) {
    const medio = c.mide(texto, TAM) / 2 + 1;
    if (texto) p.text(Math.min(px, W - medio), caja.y1 + 9, texto, { ...letra, align: 'center', base: 'top' });
  }
  for (const { px, texto } of y) {
    if (texto && px < caja.y1 - 4) p.text(caja.x0 - 9, px, texto, { ...letra, align: 'right' });
  }
}
