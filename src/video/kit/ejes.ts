import { coma } from '../../core/comun/texto';
import type { Caja, Lienzo, Punto } from '../tipos';
import { F } from './escenario';
import { cabeza, circulo, flecha, linea, type OpcionesLinea, trazo } from './formas';
import { formula } from './formula';
import { A, C } from './paletas';
import { con, pluma, type Trazado } from './pincel';
import { txt } from './texto';
import { clamp, seg } from './tiempo';
import type { Dominio, MapaEjes, Pieza } from './tipos';

export interface OpcionesEjes {
  p?: number;
  a?: number;
  /** The look inside a drawn window, on paper. */
  claro?: boolean;
  rejilla?: boolean;
  sinNumeros?: boolean;
  pasoX?: number;
  pasoY?: number;
  rotX?: string | null;
  rotY?: string | null;
  tam?: number;
  color?: string;
  grosor?: number;
}

/** A step of 1, 2 or 5 times a power of ten, for about so many intervals. */
function pasoDe(rango: number, intervalos: number): number {
  const b = 10 ** Math.floor(Math.log10(rango / intervalos));
  const k = rango / intervalos / b;
  return b * (k < 1.5 ? 1 : k < 3.5 ? 2 : k < 7.5 ? 5 : 10);
}

function marcas([de, a]: readonly [number, number], paso: number): number[] {
  const primera = Math.ceil(de / paso - 1e-9);
  const ultima = Math.floor(a / paso + 1e-9);
  return Array.from({ length: Math.max(0, ultima - primera + 1) }, (_, i) => (primera + i) * paso);
}

/** A number as people here write it. */
export const cifra = (n: number): string =>
  Math.abs(n) < 1e-9 ? '0' : coma(String(Number(n.toFixed(6))).replace('-', '−'));

export function ejes(c: Lienzo, r: Caja, dom: Dominio, o: OpcionesEjes = {}): MapaEjes {
  const [x, y, w, h] = r;
  const [[x0, x1], [y0, y1]] = [dom.x, dom.y];
  const X = (v: number): number => x + ((v - x0) / (x1 - x0)) * w;
  const Y = (v: number): number => y + h - ((v - y0) / (y1 - y0)) * h;
  const p = clamp(o.p ?? 1, 0, 1);
  con(c, o.a, () => {
    const color = o.color ?? (o.claro ? A.optEje : C.eje);
    const numeros = o.claro ? A.ink3 : C.mut;
    const tam = o.tam ?? (o.claro ? 11 : 14);
    const enX = marcas(dom.x, o.pasoX ?? pasoDe(x1 - x0, 6));
    const enY = marcas(dom.y, o.pasoY ?? pasoDe(y1 - y0, 5));
    const ejeX = Y(clamp(0, y0, y1));
    const ejeY = X(clamp(0, x0, x1));

    if (o.rejilla !== false) {
      const raya: OpcionesLinea = { color: o.claro ? A.grid : 'rgba(120,160,220,.16)', w: 1, cap: 'butt' };
      for (const v of enX) linea(c, X(v), y, X(v), y + h, raya);
      for (const v of enY) linea(c, x, Y(v), x + w, Y(v), raya);
    }

    const eje: OpcionesLinea = { color, w: o.grosor ?? (o.claro ? 1.4 : 2), cap: 'butt', p };
    linea(c, x, ejeX, x + w, ejeX, eje);
    linea(c, ejeY, y + h, ejeY, y, eje);
    if (p === 1) {
      c.fillStyle = color;
      cabeza(c, x + w + 7, ejeX, 0, Math.hypot(10, 4.5), Math.atan2(4.5, 10));
      cabeza(c, ejeY, y - 7, -Math.PI / 2, Math.hypot(10, 4.5), Math.atan2(4.5, 10));
    }

    if (!o.sinNumeros) {
      con(c, seg(p, 0.6, 1), () => {
        const marca: OpcionesLinea = { color, w: 1.2, cap: 'butt' };
        const letra = { size: tam, w: 400, font: F.mono, color: numeros };
        for (const v of enX) {
          linea(c, X(v), ejeX - 3, X(v), ejeX + 3, marca);
          if (Math.abs(v) > 1e-9 || x0 >= 0) txt(c, cifra(v), X(v), ejeX + tam + 2, { ...letra, align: 'center' });
        }
        for (const v of enY) {
          linea(c, ejeY - 3, Y(v), ejeY + 3, Y(v), marca);
          if (Math.abs(v) > 1e-9) txt(c, cifra(v), ejeY - 7, Y(v), { ...letra, align: 'right' });
        }
      });
    }

    con(c, seg(p, 0.7, 1), () => {
      const letra = { size: tam + 2, w: 500, color: o.claro ? A.ink2 : C.mut };
      if (o.rotX) txt(c, o.rotX, x + w, ejeX - tam - 2, { ...letra, align: 'right' });
      if (o.rotY) txt(c, o.rotY, ejeY + 10, y + 4, letra);
    });
  });
  return { X, Y, r, dom };
}

export interface OpcionesCurva extends Trazado {
  /** How many intervals it is made of. */
  n?: number;
  /** Colour of the area down to y = 0. */
  relleno?: string;
}

/** Draws only where the axes are, two units more on each side. */
function enEjes(c: Lienzo, [x, y, w, h]: Caja, a: number | undefined, pinta: () => void): void {
  con(c, a, () => {
    c.beginPath();
    c.rect(x - 2, y - 2, w + 4, h + 4);
    c.clip();
    pinta();
  });
}

const valor = (f: (x: number) => number, x: number): number => {
  try {
    return f(x);
  } catch {
    return Number.NaN;
  }
};

/** The curve of a function, as far as it is drawn; answers its points. */
export function curva(
  c: Lienzo,
  E: MapaEjes,
  f: (x: number) => number,
  x0: number,
  x1: number,
  p = 1,
  o: OpcionesCurva = {},
): Punto[] {
  const puntos: Punto[] = [];
  if (!(p > 0) || !((o.a ?? 1) > 0)) return puntos;
  const n = o.n ?? 320;
  const hasta = Math.floor(n * clamp(p, 0, 1) + 1e-9);
  const salto = 0.9 * E.r[3];
  // undefined where the line breaks
  const camino: (Punto | undefined)[] = [];
  for (let i = 0; i <= hasta; i++) {
    const x = x0 + ((x1 - x0) * i) / n;
    const y = valor(f, x);
    if (!Number.isFinite(y)) {
      camino.push(undefined);
      continue;
    }
    const punto: Punto = [E.X(x), E.Y(y)];
    const previo = camino.at(-1);
    if (previo && Math.abs(previo[1] - punto[1]) > salto) camino.push(undefined);
    camino.push(punto);
    puntos.push(punto);
  }
  enEjes(c, E.r, o.a, () => {
    const color = o.color ?? C.acento;
    if (o.relleno && puntos.length > 1) {
      c.beginPath();
      c.moveTo(puntos[0]![0], E.Y(0));
      for (const [x, y] of puntos) c.lineTo(x, y);
      c.lineTo(puntos.at(-1)![0], E.Y(0));
      c.fillStyle = o.relleno;
      c.fill();
    }
    pluma(c, { ...o, color, w: o.w ?? 3 });
    c.beginPath();
    let sigue = false;
    for (const punto of camino) {
      if (punto) c[sigue ? 'lineTo' : 'moveTo'](...punto);
      sigue = punto !== undefined;
    }
    c.stroke();
  });
  return puntos;
}

/** A curve given by a parameter; answers all its points, also those still to come. */
export function curvaParam(
  c: Lienzo,
  E: MapaEjes,
  fx: (t: number) => number,
  fy: (t: number) => number,
  t0: number,
  t1: number,
  p = 1,
  o: OpcionesCurva = {},
): Punto[] {
  const n = o.n ?? 360;
  const puntos = Array.from({ length: n + 1 }, (_, i): Punto => {
    const t = t0 + ((t1 - t0) * i) / n;
    return [E.X(fx(t)), E.Y(fy(t))];
  }).filter(([x, y]) => Number.isFinite(x) && Number.isFinite(y));
  enEjes(c, E.r, o.a, () => trazo(c, puntos, p, { ...o, a: 1, color: o.color ?? C.acento, w: o.w ?? 3 }));
  return puntos;
}

/** A label: pieces as they are, a text as the kind of piece that it stands for. */
type Rotulo = string | readonly Pieza[] | null | undefined;
const piezas = (rotulo: Rotulo, como: (s: string) => Pieza): readonly Pieza[] =>
  typeof rotulo === 'string' ? [como(rotulo)] : (rotulo ?? []);

export interface OpcionesVector extends Trazado {
  p?: number;
  punta?: number;
  /** Its components, dashed. */
  comp?: boolean;
  /** A small arrow at its middle. */
  medio?: boolean;
  lado?: Punto;
  tam?: number;
}

export function vector(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  rotulo?: Rotulo,
  o: OpcionesVector = {},
): void {
  const p = clamp(o.p ?? 1, 0, 1);
  if (!(p > 0)) return;
  con(c, o.a, () => {
    const color = o.color ?? C.acento;
    const [tx, ty] = [x1 + (x2 - x1) * p, y1 + (y2 - y1) * p];
    if (o.comp && p === 1) {
      const raya = { color, w: 1.6, dash: [5, 5], a: 0.7 };
      linea(c, x1, y1, x2, y1, raya);
      linea(c, x2, y1, x2, y2, raya);
    }
    flecha(c, x1, y1, tx, ty, { color, w: o.w ?? 3, punta: o.punta ?? 13, dash: o.dash });
    if (o.medio && p === 1) {
      const angulo = Math.atan2(y2 - y1, x2 - x1);
      const [mx, my] = [(x1 + x2) / 2, (y1 + y2) / 2];
      for (const lado of [-0.6, 0.6]) {
        linea(c, mx, my, mx - 7 * Math.cos(angulo + lado), my - 7 * Math.sin(angulo + lado), { color, w: 2 });
      }
    }
    const [dx, dy] = o.lado ?? [10, -12];
    const letrero = piezas(rotulo, (vec) => ({ vec }));
    if (letrero.length) formula(c, letrero, tx + dx, ty + dy, { tam: o.tam ?? 24, color, a: seg(p, 0.7, 1) });
  });
}

export interface OpcionesPunto {
  color?: string;
  a?: number;
  r?: number;
  /** A hollow point, and what fills it. */
  abierto?: boolean;
  fondo?: string;
  /** Dashed lines to the axes: the vertical one's x, the horizontal one's y. */
  hasta?: Punto;
  lado?: Punto;
  tam?: number;
  colorTxt?: string;
  font?: string;
}

export function punto(c: Lienzo, x: number, y: number, rotulo?: Rotulo, o: OpcionesPunto = {}): void {
  con(c, o.a, () => {
    const color = o.color ?? C.cobre;
    if (o.hasta) {
      const raya = { color, w: 1.6, dash: [5, 5], a: 0.8 };
      linea(c, x, y, x, o.hasta[1], raya);
      linea(c, x, y, o.hasta[0], y, raya);
    }
    circulo(c, x, y, o.r ?? 6, o.abierto ? { fill: o.fondo ?? C.bg, stroke: color, lw: 2.5 } : { fill: color });
    const [dx, dy] = o.lado ?? [10, -14];
    const letra = { color: o.colorTxt ?? color };
    if (typeof rotulo === 'string') {
      txt(c, rotulo, x + dx, y + dy, { size: o.tam ?? 17, w: 600, font: o.font, ...letra });
    } else if (rotulo) formula(c, rotulo, x + dx, y + dy, { tam: o.tam ?? 20, ...letra });
  });
}

export interface OpcionesAngulo extends Trazado {
  p?: number;
  sep?: number;
  tam?: number;
}

/** An arc from one angle to another, in radians against the clock. */
export function angulo(
  c: Lienzo,
  cx: number,
  cy: number,
  a0: number,
  a1: number,
  r: number,
  rotulo?: Rotulo,
  o: OpcionesAngulo = {},
): void {
  const p = clamp(o.p ?? 1, 0, 1);
  if (!(p > 0 && r > 0)) return;
  con(c, o.a, () => {
    const color = o.color ?? C.cobre;
    pluma(c, { ...o, color, w: o.w ?? 2 });
    c.beginPath();
    c.arc(cx, cy, r, -a0, -(a0 + (a1 - a0) * p), a1 > a0);
    c.stroke();
    const letrero = piezas(rotulo, (griega) => ({ griega }));
    if (p < 1 || !letrero.length) return;
    const medio = (a0 + a1) / 2;
    const d = r + (o.sep ?? 16);
    const tam = o.tam ?? 20;
    formula(c, letrero, cx + d * Math.cos(medio), cy - d * Math.sin(medio) + 7, { tam, color, align: 'center' });
  });
}

/** A measure beside a segment: below one that is drawn from left to right. */
export function cota(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  rotulo?: Rotulo,
  o: { color?: string; a?: number; sep?: number; tam?: number } = {},
): void {
  con(c, o.a, () => {
    const color = o.color ?? C.mut;
    const s = o.sep ?? 14;
    const ang = Math.atan2(y2 - y1, x2 - x1);
    const [dx, dy] = [-Math.sin(ang) * s, Math.cos(ang) * s];
    const [mx, my] = [(x1 + x2) / 2, (y1 + y2) / 2];
    for (const [x, y] of [
      [x1, y1],
      [x2, y2],
    ] as const) {
      linea(c, x, y, x + 1.3 * dx, y + 1.3 * dy, { color, w: 1.2 });
      flecha(c, mx + dx, my + dy, x + dx, y + dy, { color, w: 1.6, punta: 9 });
    }
    const letrero = piezas(rotulo, (t) => ({ t }));
    const tam = o.tam ?? 18;
    if (letrero.length) formula(c, letrero, mx + 2.2 * dx, my + 2.2 * dy + 6, { tam, color, align: 'center' });
  });
}
