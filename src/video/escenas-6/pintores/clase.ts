/*
 * Draws two pill-shaped control bars centred on a given x, and holds the colours for the laser and
 * the marker. Both bars first measure their text and add up the widths, then lay the items out
 * from left to right, so a longer text widens the bar evenly on both sides. Only barraClase
 * answers with boxes, which a scene can use as click targets.
 */
import { F } from '../../kit/escenario';
import { box, circulo, linea } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo } from '../../tipos';

export interface EstadoClase {
  paso: number;
  total: number;
  foco?: boolean;
  crono?: string;
  corre?: boolean;
}

/**
 * Items with b are icons and those with t are text; the two plain strings have to be tested first,
 * because the in operator throws on a string.
 */
type Articulo = { b: string; on?: boolean; id?: string } | { t: string; color: string; id?: string } | 's' | 'salir';

/** The bar of a class; answers where its focus, what starts its clock and its way out stand. */
export function barraClase(
  c: Lienzo,
  cx: number,
  y: number,
  st: EstadoClase,
  a: number,
): Record<'foco' | 'crono' | 'salir', Caja> {
  const lista: Articulo[] = [
    { b: 'chevron-left' },
    { t: `${st.paso} de ${st.total}`, color: A.ink3 },
    { b: 'chevron-right' },
    's',
    { b: 'bullseye', on: st.foco, id: 'foco' },
    { b: 'hand-pointer' },
    { b: 'wand-magic-sparkles' },
    { b: 'highlighter' },
    's',
    { t: st.crono || '00:00', color: st.corre ? A.accent : A.ink },
    { b: st.corre ? 'pause' : 'play', on: st.corre, id: 'crono' },
    { b: 'arrow-rotate-left' },
    's',
    'salir',
  ];
  const anchos = lista.map((una) => {
    if (una === 'salir') return 64;
    if (una === 's') return 12;
    return 'b' in una ? 28 : ancho(c, una.t, 12, 600, F.mono) + 14;
  });
  // The starting 16 is the 8 kept free at each end.
  const total = anchos.reduce((suma, n) => suma + n, 16);
  let x = cx - total / 2 + 8;
  // The callback moves x along as a side effect, so the boxes must be made in list order and just
  // once.
  const sitios = anchos.map((w): Caja => {
    x += w;
    return [x - w, y - 13, w, 26];
  });
  con(c, a, () => {
    const fondo = { fill: A.chassis, stroke: A.line, lw: 1, sombra: 18, sombraColor: 'rgba(11,17,24,.35)' };
    box(c, cx - total / 2, y - 19, total, 38, { r: 19, ...fondo });
    for (const [i, una] of lista.entries()) {
      const [sx, , sw] = sitios[i]!;
      if (una === 's') linea(c, sx + 5, y - 9, sx + 5, y + 9, { color: A.line, w: 1, cap: 'butt' });
      else if (una === 'salir') {
        icono(c, 'fa-solid fa-xmark', sx + 14, y, 12, A.ink2);
        txt(c, 'Salir', sx + 26, y + 0.5, { size: 11.5, w: 600, color: A.ink });
      } else if ('b' in una) {
        if (una.on) box(c, sx + 1, y - 13, sw - 2, 26, { r: 13, fill: A.accent });
        icono(c, `fa-solid fa-${una.b}`, sx + sw / 2, y, 12, una.on ? A.surface : A.ink2);
      } else {
        const letra = { size: 12, w: 600, font: F.mono, align: 'center' } as const;
        txt(c, una.t, sx + sw / 2, y + 0.5, { ...letra, color: una.color });
      }
    }
  });
  // Positions in lista, counted from 0 with separators included; an item added or removed before
  // one of them shifts it.
  return { foco: sitios[4]!, crono: sitios[10]!, salir: sitios[13]! };
}

export const LASER = { color: '#ff2a2a', brillo: 'rgba(255,40,40,.9)' } as const;
/**
 * A mark and the dot ringed for it share an index here, and barraPuntero reserves room for exactly
 * five dots.
 */
export const TINTAS = ['#ffe135', '#4fe36a', '#ff6ec7', '#4cc9f0', '#ff9f1c'] as const;

/** The pointer's pill; colours and thickness are there while something is marked. */
export function barraPuntero(c: Lienzo, cx: number, y: number, modo: 'laser' | 'res', color: number, a: number): void {
  con(c, a, () => {
    const botones = [
      ['Láser', 'wand-magic-sparkles', modo === 'laser'],
      ['Resaltador', 'highlighter', modo === 'res'],
      ['Apagar', 'xmark', false],
    ] as const;
    const anchos = botones.map(([s]) => ancho(c, s, 10.5, 500) + 34);
    // 133 in all when marking: 6, five dots of 19 each, 26 for the thickness sample and 6 more.
    const medio = modo === 'res' ? 6 + 5 * 19 + 26 + 6 : 0;
    const total = anchos.reduce((suma, n) => suma + n, 14 + medio);
    const fondo = { fill: A.chassis, stroke: A.line, lw: 1, sombra: 14, sombraColor: 'rgba(11,17,24,.3)' };
    box(c, cx - total / 2, y - 15, total, 30, { r: 15, ...fondo });
    let x = cx - total / 2 + 4;
    for (const [i, [s, ic, puesto]] of botones.entries()) {
      // The extra section stands before the third button; for the laser medio is 0, which skips
      // it.
      if (i === 2 && medio) {
        const raya = { color: A.line, w: 1, cap: 'butt' } as const;
        linea(c, x + 2, y - 9, x + 2, y + 9, raya);
        for (const [j, tinta] of TINTAS.entries()) {
          const tx = x + 15 + 19 * j;
          circulo(c, tx, y, 7, { fill: tinta });
          if (j === color) circulo(c, tx, y, 9.5, { stroke: A.ink, lw: 1.6 });
        }
        box(c, x + 107, y - 3, 16, 6, { r: 3, fill: A.ink2 });
        linea(c, x + 129, y - 9, x + 129, y + 9, raya);
        x += medio;
      }
      const tono = puesto ? A.surface : i === 2 ? A.bad : A.ink;
      if (puesto) box(c, x, y - 11, anchos[i]!, 22, { r: 11, fill: A.accent });
      icono(c, `fa-solid fa-${ic}`, x + 15, y, 10.5, tono);
      txt(c, s, x + 26, y + 0.5, { size: 10.5, w: 500, color: tono });
      x += anchos[i]! + 3;
    }
  });
}
