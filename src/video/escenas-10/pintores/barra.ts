import { F } from '../../kit/escenario';
import { box } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { letraDe } from './letra';

const MARCAS = [
  ['neg', 'bold'],
  ['cur', 'italic'],
  ['sub', 'underline'],
  ['tach', 'strikethrough'],
  ['sup', 'superscript'],
  ['ind', 'subscript'],
  ['color', 'font'],
  ['fondo', 'highlighter'],
] as const;

const CAMPOS = ['{página}', '{páginas}', '{título}', '{fecha}', '{autor}'];

const BOTONES = [
  ['logo', 'Logo', 'image'],
  ['num', 'Número de página', 'list-ol'],
  ['diseno', 'Diseño…', 'palette'],
  ['cerrar', 'Cerrar', 'check'],
] as const;

export interface EstadoBarra {
  a?: number;
  /** What is held, by its name. */
  on?: Readonly<Record<string, boolean>>;
  colorA?: string;
  fuente?: string;
  tam?: string;
}

/** The bar for writing in a header; answers where its buttons stand. */
export function barraEnc(c: Lienzo, x: number, y: number, st: EstadoBarra = {}): Zonas {
  const zonas: Zonas = {};
  const on = st.on ?? {};
  const pon = (id: string, r: Caja): Caja => {
    zonas[id] = r;
    if (on[id]) box(c, ...r, { r: 3, fill: A.accentSoft, stroke: A.accent, lw: 1 });
    return r;
  };
  c.save();
  c.globalAlpha *= st.a ?? 1;
  box(c, x, y, 656, 52, {
    r: 6,
    fill: A.surface,
    stroke: A.line,
    lw: 1,
    sombra: 14,
    sombraColor: 'rgba(11,17,24,.25)',
  });
  txt(c, 'Encabezado', x + 10, y + 14, { size: 9.5, w: 700, color: A.ink });
  txt(c, '· igual en todas las páginas', x + 14 + ancho(c, 'Encabezado', 9.5, 700), y + 14, {
    ...{ size: 8.5, w: 500, color: A.ink2 },
  });
  let dx = x + 200;
  for (const [id, ic] of MARCAS) {
    pon(id, [dx, y + 5, 20, 18]);
    icono(c, `fa-solid fa-${ic}`, dx + 10, y + (id === 'color' ? 12 : 14), 9.5, on[id] ? A.accent : A.ink);
    if (id === 'color') box(c, dx + 5, y + 19, 10, 2, { r: 0, fill: st.colorA ?? A.ink });
    dx += 23;
  }
  dx += 4;
  const caja = { r: 4, fill: A.surface, stroke: on.fuente ? A.accent : A.line, lw: 1 };
  zonas.fuente = [dx, y + 5, 130, 18];
  box(c, ...zonas.fuente, caja);
  const letra = { size: 9.5, w: 400, font: st.fuente ? letraDe(st.fuente) : F.sans, max: 106 };
  txt(c, st.fuente ?? 'Plex Sans', dx + 8, y + 14.5, { ...letra, color: A.ink });
  icono(c, 'fa-solid fa-chevron-down', dx + 120, y + 14, 7, A.ink3);
  dx += 136;
  icono(c, 'fa-solid fa-text-height', dx + 9, y + 14, 9, A.ink2);
  txt(c, st.tam ?? '12,5', dx + 18, y + 14.5, { size: 9, w: 500, color: A.ink });
  dx += 44;
  for (const [id, ic] of [
    ['menos', 'minus'],
    ['mas', 'plus'],
    ['quitar', 'text-slash'],
  ] as const) {
    icono(c, `fa-solid fa-${ic}`, pon(id, [dx, y + 5, 20, 18])[0] + 10, y + 14, 9, A.ink2);
    dx += 23;
  }
  dx = x + 10;
  for (const campo of CAMPOS) {
    const w = ancho(c, campo, 8.5, 500, F.mono) + 12;
    box(c, dx, y + 29, w, 18, { r: 3, fill: A.accentSoft });
    txt(c, campo, dx + 6, y + 38.5, { size: 8.5, w: 500, font: F.mono, color: A.accent });
    dx += w + 5;
  }
  dx += 4;
  for (const [id, dice, ic] of BOTONES) {
    const w = ancho(c, dice, 9, 600) + 24;
    pon(id, [dx, y + 29, w, 18]);
    icono(c, `fa-solid fa-${ic}`, dx + 11, y + 38, 9, on[id] ? A.accent : A.ink2);
    txt(c, dice, dx + 19, y + 38.5, { size: 9, w: 600, color: on[id] ? A.accent : A.ink });
    dx += w + 4;
  }
  c.restore();
  return zonas;
}
