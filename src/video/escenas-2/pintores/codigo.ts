import { F } from '../../kit/escenario';
import { box } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, C } from '../../kit/paletas';
import { ancho, txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Lienzo, Punto } from '../../tipos';

const PALABRAS = /^(?:import|from|as|def|return|for|while|in|if|else|elif|and|or|not|print|range|True|False|None)$/;
const FICHAS = /\s+|'[^']*'?|"[^"]*"?|\d+(?:\.\d+)?|[A-Za-z_]\w*|./g;

const colorDe = (ficha: string): string => {
  if (PALABRAS.test(ficha)) return A.accent;
  if (/^\d/.test(ficha)) return A.ok;
  if (/^['"]/.test(ficha)) return A.copper;
  return /^(?:np|sqrt|linspace)$/.test(ficha) ? A.progSi : A.ink;
};

/** A program while it is typed. */
export function codigo(
  c: Lienzo,
  lineas: readonly string[],
  x: number,
  y: number,
  o: { size?: number; lh?: number; p?: number; a?: number; numeros?: boolean } = {},
): { cw: number; lh: number; fin: Punto } {
  const size = o.size ?? 11.5;
  const lh = o.lh ?? 1.55 * size;
  const cw = ancho(c, 'M', size, 400, F.mono);
  const p = clamp(o.p ?? 1, 0, 1);
  let quedan = Math.floor(lineas.reduce((n, s) => n + s.length, 0) * p);
  let fin: Punto = [x, y];
  for (const [i, linea] of lineas.entries()) {
    const ly = y + i * lh;
    if (o.numeros !== false) {
      txt(c, i + 1, x - 10, ly, { size: size - 1.5, w: 400, font: F.mono, color: A.ink4, align: 'right', a: o.a });
    }
    let en = x;
    for (const [ficha] of linea.matchAll(FICHAS)) {
      if (quedan <= 0) break;
      const dicha = ficha.slice(0, quedan);
      txt(c, dicha, en, ly, { size, w: 400, font: F.mono, color: colorDe(ficha), a: o.a });
      quedan -= dicha.length;
      en += dicha.length * cw;
      fin = [en, ly];
    }
  }
  if (p > 0 && p < 1) box(c, fin[0] + 1, fin[1] - 0.65 * size, 1.3, 1.3 * size, { r: 0, fill: A.accent, a: o.a });
  return { cw, lh, fin };
}

/** Colours of statements: strong and soft. */
const PROG = {
  si: [A.progSi, 'rgba(134,89,217,.12)'],
  para: [A.accent, A.accentSoft],
  mientras: [A.ok, A.okSoft],
  asigna: [A.ink3, A.sunk],
  devuelve: [A.bad, A.badSoft],
  define: [A.copper, A.copperSoft],
} as const;

/** A statement of a program of blocks; answers where its contents go on. */
export function tarjetaProg(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  tipo: keyof typeof PROG,
  o: { kw?: string; icono?: string; a?: number } = {},
): number {
  const [fuerte, suave] = PROG[tipo];
  const largo = o.kw ? ancho(c, o.kw, 10, 700) + 30 : 0;
  if ((o.a ?? 1) > 0) {
    c.save();
    c.globalAlpha *= o.a ?? 1;
    box(c, x, y, w, h, { r: 5, fill: A.surface });
    box(c, x, y, w, h, { r: 5, fill: suave });
    box(c, x, y, 4, h, { r: 2, fill: fuerte });
    if (o.kw) {
      box(c, x + 10, y + 7, largo, 18, { r: 9, fill: fuerte });
      icono(c, o.icono, x + 20, y + 16, 9, '#ffffff');
      txt(c, o.kw, x + 28, y + 16.5, { size: 10, w: 700, color: '#ffffff' });
    }
    c.restore();
  }
  return x + 10 + largo;
}

/** A block in the palette. */
export function fichaBloque(c: Lienzo, s: string, ic: string, color: string, x: number, y: number, a = 1): void {
  box(c, x, y - 20, 200, 40, { r: 8, fill: 'rgba(255,255,255,.06)', stroke: color, lw: 2, a });
  icono(c, ic, x + 24, y, 18, color, { a });
  txt(c, s, x + 46, y + 0.5, { size: 19, w: 600, color: C.ink, a });
}
