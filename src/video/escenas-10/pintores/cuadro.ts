import { Cuadros, type EstiloCuadro, type Resuelto } from '../../../math/textos/cuadros';
import { F } from '../../kit/escenario';
import { box, linea } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { brilla, con } from '../../kit/pincel';
import { sombra } from '../../kit/sombra';
import { ancho, txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import { poli } from '../../pintores/poli';
import type { Caja, Lienzo } from '../../tipos';

/** The ink of what is written in a coloured box. */
export const TINTA = '#1b2330';

const estilos = new Map<string, Resuelto>();

/** The program's own colours and measures of a box; an unknown style is a definition. */
function estiloDe(id: string): Resuelto {
  const conocido = Cuadros.ESTILOS.some((e: EstiloCuadro) => e.id === id) ? id : 'definicion';
  let uno = estilos.get(conocido);
  if (!uno) {
    uno = Cuadros.resuelve({ estilo: conocido });
    estilos.set(conocido, uno);
  }
  return uno;
}

export interface OpcionesCuadro {
  a?: number;
  /** How much larger than on the sheet's own scale. */
  s?: number;
  /** Its number, when its type counts. */
  n?: number;
  /** Instead of the type's name and number. */
  rot?: string;
  titulo?: string;
  /** How much of the title is typed: its label grows with it. */
  pt?: number;
  /** What stands there before there is a title. */
  ph?: string;
  sinIcono?: boolean;
  sinTitulo?: boolean;
  /** Two rules stand for its text. */
  mini?: boolean;
  cuerpo?(c: Lienzo, r: Caja, E: Resuelto): void;
}

export interface CajasCuadro {
  caja: Caja;
  tit: Caja;
  cuerpo: Caja;
}

/** A rounded rectangle with a radius for each corner, from the top left onwards. */
function rrc(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  r: readonly [number, number, number, number],
): void {
  const tope = Math.max(0, Math.min(w, h) / 2);
  c.beginPath();
  c.roundRect(
    x,
    y,
    Math.max(0, w),
    Math.max(0, h),
    r.map((uno) => Math.min(tope, Math.max(0, uno))),
  );
}

/** The line of a title; answers its width, also when nothing is drawn. */
function lineaTitulo(
  c: Lienzo,
  E: Resuelto,
  o: OpcionesCuadro,
  x: number,
  y: number,
  ts: number,
  color: string,
  pinta: boolean,
): number {
  const { tipo } = E;
  const letra = { size: ts, w: 600, color };
  let dx = 0;
  if (tipo.icono && !o.sinIcono) {
    if (pinta) icono(c, tipo.icono, x + 0.5 * ts, y, 1.05 * ts, color);
    dx += 1.4 * ts;
  }
  const rot = o.rot ?? `${tipo.nombre ?? ''}${tipo.numera ? ` ${o.n ?? 1}` : ''}`;
  if (rot) {
    if (pinta) txt(c, rot, x + dx, y + 0.5, letra);
    dx += ancho(c, rot, ts, 600);
  }
  if (o.titulo) {
    const entero = rot ? `. ${o.titulo}` : o.titulo;
    const dice = entero.slice(0, Math.round(entero.length * clamp(o.pt ?? 1, 0, 1)));
    if (pinta) txt(c, dice, x + dx, y + 0.5, letra);
    dx += ancho(c, dice, ts, 600);
  } else if (o.ph) {
    const dice = rot ? `  ${o.ph}` : o.ph;
    if (pinta) txt(c, dice, x + dx, y + 0.5, { ...letra, w: 400, style: 'italic', a: 0.72 });
    dx += ancho(c, dice, ts, 400, undefined, 'italic');
  }
  return dx;
}

interface Medidas {
  /** The body's outline, without a tab above it. */
  r: Caja;
  esquinas: readonly [number, number, number, number];
  /** Height of a title's band, room around the text, thickness of the frame. */
  hb: number;
  pad: number;
  g: number;
  s: number;
}

/** Shadow and ground. */
function fondo(c: Lienzo, E: Resuelto, { r, esquinas, s }: Medidas): void {
  const [x, y, w, h] = r;
  if (E.nivelSombra > 0 || E.glow) {
    const color = E.glow ? E.marco : `rgba(20,30,45,${0.1 + 0.06 * E.nivelSombra})`;
    sombra(c, x, y, w, h, Math.max(...esquinas), E.glow ? 14 * s : 5 * E.nivelSombra * s, color);
  }
  c.fillStyle = E.fondo;
  if (E.fondo2) {
    const grad = c.createLinearGradient(x, 0, x + w, 0);
    grad.addColorStop(0, E.fondo);
    grad.addColorStop(1, E.fondo2);
    c.fillStyle = grad;
  }
  rrc(c, x, y, w, h, esquinas);
  c.fill();
}

/** What each shape has on its ground; nothing of it leaves the outline. */
function dentro(c: Lienzo, E: Resuelto, { r: [x, y, w, h], esquinas, hb, g, s }: Medidas): void {
  rrc(c, x, y, w, h, esquinas);
  c.clip();
  const barra = Math.max(1, g);
  if (E.forma.id === 'cuaderno') {
    const raya = { color: E.deco, w: Math.max(0.6, 0.7 * s), cap: 'butt' } as const;
    for (let ry = y + hb + 9 * s; ry < y + h; ry += 9 * s) linea(c, x, ry, x + w, ry, raya);
    linea(c, x + 24 * s, y, x + 24 * s, y + h, { color: '#e57373', w: Math.max(0.8, 1.2 * s), cap: 'butt' });
  }
  if (E.forma.id === 'cita') {
    txt(c, '“', x + 5 * s, y + 15 * s, { size: 32 * s, w: 700, font: 'Georgia, serif', color: E.marco, a: 0.3 });
  }
  c.fillStyle = E.marco;
  if (E.lado === 'izq') c.fillRect(x, y, barra, h);
  if (E.lado === 'arriba') c.fillRect(x, y, w, barra);
  if (E.modo === 'banda') {
    c.fillStyle = E.banda;
    c.fillRect(x, y, w, hb);
  }
  if (E.forma.id === 'cinta') {
    poli(
      c,
      [
        [x + w - 24 * s, y],
        [x + w, y],
        [x + w, y + 24 * s],
      ],
      { fill: E.marco },
    );
    icono(c, E.tipo.icono || 'fa-solid fa-star', x + w - 7 * s, y + 7 * s, 7 * s, '#ffffff');
  }
}

function marco(c: Lienzo, E: Resuelto, { r: [x, y, w, h], esquinas, g, s }: Medidas): void {
  c.strokeStyle = E.marco;
  c.fillStyle = E.marco;
  if (E.lado === 'todo' && g > 0) {
    const doble = E.linea === 'double';
    c.lineWidth = Math.max(0.8, doble ? g / 3 : g);
    if (E.linea === 'dashed') c.setLineDash([5 * s, 3 * s]);
    if (E.glow) brilla(c, E.marco, 8 * s);
    rrc(c, x, y, w, h, esquinas);
    c.stroke();
    if (doble) {
      const d = 0.72 * g;
      const [a, b, e, f] = esquinas;
      rrc(c, x + d, y + d, w - 2 * d, h - 2 * d, [a - d, b - d, e - d, f - d]);
      c.stroke();
    }
  } else if (E.lado === 'arriba-abajo') {
    const barra = Math.max(1, g);
    c.fillRect(x, y, w, barra);
    c.fillRect(x, y + h - barra, w, barra);
  }
  if (E.forma.id === 'esquinas') {
    c.lineWidth = Math.max(1, 1.8 * s);
    const brazo = 16 * s;
    c.beginPath();
    c.moveTo(x, y + brazo);
    c.lineTo(x, y);
    c.lineTo(x + brazo, y);
    c.moveTo(x + w, y + h - brazo);
    c.lineTo(x + w, y + h);
    c.lineTo(x + w - brazo, y + h);
    c.stroke();
  }
  if (E.forma.id === 'postit') {
    const [dx, dy] = [x + w, y + h];
    const doblez = 12 * s;
    poli(
      c,
      [
        [dx, dy - doblez],
        [dx, dy],
        [dx - doblez, dy],
      ],
      { fill: 'rgba(0,0,0,.07)' },
    );
  }
}

/** Where the line of a title begins: past a bar, a margin or a quotation mark. */
const sangria = (E: Resuelto, { pad, g, s }: Medidas): number =>
  ({ cuaderno: 30 * s, cita: 22 * s })[E.forma.id] ?? pad + (E.lado === 'izq' ? g : 0);

/** A coloured box, as the sheet shows it. Its places are answered also while nothing is seen of it. */
export function cuadro(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  id: string,
  o: OpcionesCuadro = {},
): CajasCuadro {
  const E = estiloDe(id);
  const s = o.s ?? 1;
  const hb = 19 * s;
  const ts = 10.5 * s;
  const pad = 8 * s;
  const R = 0.8 * E.radio * s;
  const sube = { pestana: hb, etiqueta: hb / 2, banda: 0, linea: 0 }[E.modo];
  const [by, bh] = [y + sube, h - sube];
  const recortada = E.forma.id === 'recortada';
  const m: Medidas = {
    r: [x, by, w, bh],
    esquinas: E.modo === 'pestana' ? [0, R, R, R] : recortada ? [0, R, 0, R] : [R, R, R, R],
    hb,
    pad,
    g: 0.8 * E.grosor * s,
    s,
  };
  const tx = x + sangria(E, m);
  const largo = lineaTitulo(c, E, o, 0, 0, ts, E.tinta, false);
  const tit: Caja = {
    banda: [x, by, Math.min(w, largo + 2 * pad), hb],
    pestana: [x, y, largo + 2 * pad, hb + 0.5],
    etiqueta: [x + 12 * s, y, largo + 2 * pad, hb],
    linea: [tx, by + 0.4 * pad, largo, 1.4 * ts],
  }[E.modo] as unknown as Caja;
  const cy = by + (o.sinTitulo ? 0 : { banda: hb, linea: pad + 1.25 * ts, etiqueta: 0.55 * hb, pestana: 0 }[E.modo]);
  const cuerpo: Caja = [tx, cy + 0.6 * pad, x + w - pad - tx, by + bh - cy - 1.2 * pad];
  con(c, o.a, () => {
    con(c, 1, () => fondo(c, E, m));
    con(c, 1, () => dentro(c, E, m));
    con(c, 1, () => marco(c, E, m));
    if (!o.sinTitulo) {
      const enBanda = E.modo !== 'linea';
      if (E.modo === 'pestana' || E.modo === 'etiqueta') {
        c.fillStyle = E.banda;
        const alto = 0.8 * R;
        rrc(c, ...tit, E.modo === 'pestana' ? [alto, alto, 0, 0] : [3 * s, 3 * s, 3 * s, 3 * s]);
        c.fill();
      }
      const x0 = E.modo === 'linea' || E.modo === 'banda' ? tx : tit[0] + pad;
      const y0 = enBanda ? tit[1] + hb / 2 : by + pad + 0.55 * ts;
      lineaTitulo(c, E, o, x0, y0, ts, enBanda ? E.letraBanda : E.letraTitulo, true);
    }
    if (o.mini) {
      for (const [i, parte] of [0.9, 0.58].entries()) {
        const ry = cuerpo[1] + (2 + 6.5 * i) * s;
        box(c, cuerpo[0], ry, cuerpo[2] * parte, 2.6 * s, { r: 1.3 * s, fill: E.tinta, a: 0.3 });
      }
    }
    o.cuerpo?.(c, cuerpo, E);
    if (E.fin) {
      const letra = { size: ts, w: 600, color: E.marco, align: 'right', font: F.sans } as const;
      txt(c, E.fin, x + w - pad, by + bh - 0.9 * pad, letra);
    }
  });
  return { caja: [x, y, w, h], tit, cuerpo };
}
