/*
 * Draws small likenesses of pages on a canvas: a sheet, a file, a PDF page and the header of a
 * page being edited. `paginaPDF` is the base for `grafica` and `recorta`, which draw that page and
 * clip it to the box `conGrafica` gives, so the place of the graph must agree between them. Sizes
 * inside a page are mostly fractions of its width and height, while `franja` works with fixed
 * distances.
 */
import { curva, ejes } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { cuadricula } from '../../kit/fondo';
import { box, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { regionMat } from '../../kit/region';
import { ancho, txt } from '../../kit/texto';
import { logo } from '../../kit/ventana';
import { DEFINICIONES } from '../../pintores/hoja-ejemplo';
import { mezcla } from '../../pintores/momentos';
import type { Caja, Lienzo } from '../../tipos';
import { tabla } from './texto';

/** The sheet so small that it is only recognised. */
export function miniHoja(
  c: Lienzo,
  r: Caja,
  a = 1,
  { P = A, cabecera = true }: { P?: Paleta; cabecera?: boolean } = {},
): void {
  const [x, y, w, h] = r;
  con(c, a, () =>
    recorte(c, r, () => {
      c.fillStyle = P.paper;
      c.fillRect(...r);
      // The grid step is a 22nd of the width but at least 5: a sheet 220 wide gets 10, one 66 wide
      // gets 5 instead of 3.
      cuadricula(c, r, P, Math.max(5, w / 22));
      if (cabecera) {
        c.fillStyle = P.chassis;
        c.fillRect(x, y, w, 0.1 * h);
        logo(c, x + 0.06 * w, y + 0.05 * h, 0.07 * h, P);
      }
      c.translate(x + 0.08 * w, y + 0.22 * h);
      // Both axes scale by the width alone, as the parts are laid out for 260 units: on a sheet
      // 130 wide, rows 32 apart end up 16 apart. From here on the sheet's own coordinates no
      // longer apply in this callback.
      c.scale(w / 260, w / 260);
      for (const [i, parte] of DEFINICIONES.entries()) regionMat(c, 0, 20 + 32 * i, parte, { P });
    }),
  );
}

/** A file: a page with a folded corner. */
export function archivo(
  c: Lienzo,
  cx: number,
  cy: number,
  w: number,
  h: number,
  o: {
    a?: number;
    P?: Paleta;
    color?: string;
    rot?: number;
    esc?: number;
    logo?: boolean;
    icono?: string;
    ext?: string;
  } = {},
): void {
  con(c, o.a, () => {
    const P = o.P ?? A;
    const color = o.color ?? P.accent;
    const doblez = 0.26 * w;
    // The order matters: origin to the centre, turn and scale there, then step back half the size.
    // The page pivots on its centre while the code below draws from a corner at 0, 0.
    c.translate(cx, cy);
    c.rotate(o.rot ?? 0);
    c.scale(o.esc ?? 1, o.esc ?? 1);
    c.translate(-w / 2, -h / 2);
    const contorno = (): void => {
      c.beginPath();
      for (const [x, y] of [
        [0, 0],
        [w - doblez, 0],
        [w, doblez],
        [w, h],
        [0, h],
      ] as const) {
        c.lineTo(x, y);
      }
      c.closePath();
    };
    // This box is here for its shadow. It begins below the fold, because a full rectangle would
    // show behind the cut corner; the outline's fill then covers it.
    box(c, 0, doblez, w, h - doblez, { r: 2, fill: P.surface, sombra: 18, sombraColor: 'rgba(0,0,0,.42)' });
    contorno();
    c.fillStyle = P.surface;
    c.fill();
    c.strokeStyle = P.lineStrong;
    c.lineWidth = 1.5;
    c.stroke();
    c.beginPath();
    c.moveTo(w - doblez, 0);
    c.lineTo(w - doblez, doblez);
    c.lineTo(w, doblez);
    c.closePath();
    c.fillStyle = P.sunk;
    c.fill();
    c.stroke();
    if (o.logo) logo(c, w / 2, 0.4 * h, 0.42 * w, P);
    else icono(c, o.icono, w / 2, 0.4 * h, 0.44 * w, color);
    if (o.ext) {
      box(c, 0.12 * w, 0.68 * h, 0.76 * w, 0.19 * h, { r: 3, fill: color });
      const letra = { size: Math.max(10, 0.11 * h), w: 700, font: F.mono };
      txt(c, o.ext, w / 2, 0.775 * h, { ...letra, color: P.surface, align: 'center' });
    }
  });
}

/** A page of a PDF, small; the second has a graph and the third a table. */
export function paginaPDF(c: Lienzo, r: Caja, n: number, a = 1, P: Paleta = A): void {
  const [x, y, w, h] = r;
  con(c, a, () => {
    box(c, ...r, { r: 2, fill: P.surface, stroke: P.line, lw: 1, sombra: 8, sombraColor: 'rgba(0,0,0,.25)' });
    const raya = (f: number, largo: number, alto = 0.018, color = P.lineStrong): void => {
      c.fillStyle = color;
      c.fillRect(x + 0.1 * w, y + f * h, largo * w, alto * h);
    };
    raya(0.07, 0.6, 0.035, P.ink2);
    for (let i = 0; i < 4; i++) raya(0.15 + 0.045 * i, i === 3 ? 0.5 : 0.8);
    if (n === 1) {
      const g: Caja = [x + 0.12 * w, y + 0.42 * h, 0.76 * w, 0.36 * h];
      box(c, ...g, { r: 2, fill: P.paper, stroke: P.lineSoft, lw: 1 });
      const [gx, gy, gw, gh] = g;
      // These insets are fixed, not fractions, so the page must be wider than about 27 and taller
      // than 50 for the axes to keep a positive size.
      const marco: Caja = [gx + 8, gy + 10, gw - 20, gh - 18];
      const E = ejes(c, marco, { x: [0, 4], y: [0, 22] }, { claro: true, rejilla: false, sinNumeros: true });
      // The curve peaks at 400 / 19.6, about 20.4, which fits under the axis limit of 22, and is
      // back at zero near 4.08.
      curva(c, E, (t) => 20 * t - 4.9 * t * t, 0, 4.08, 1, { color: P.accent, w: 2 });
    } else if (n === 2) {
      const vacia = Array.from({ length: 3 }, () => ['', '', '']);
      tabla(c, x + 0.1 * w, y + 0.42 * h, vacia, [0.27 * w, 0.27 * w, 0.26 * w], P, 1, { fh: 0.08 * h });
    } else {
      for (let i = 0; i < 6; i++) raya(0.42 + 0.045 * i, i % 3 === 2 ? 0.55 : 0.8);
    }
    for (let i = 0; i < 3; i++) raya(0.84 + 0.045 * i, 0.8);
  });
}

/** Where the graph stands on its page, with a margin. */
const conGrafica = ([x, y, w, h]: Caja): Caja => [x + 0.08 * w, y + 0.38 * h, 0.84 * w, 0.44 * h];

/** The graph alone, as it stands on the sheet: so wide, with its corner at a point. */
export function grafica(c: Lienzo, x: number, y: number, w: number, a = 1): void {
  // This undoes `conGrafica`: it finds the page whose graph box starts at `x`, `y` and is `w`
  // wide. For a `w` of 84 the page is 100 by 130 and starts 8 to the left and 49.4 above, and the
  // visible piece is 57.2 tall.
  const ancha = w / 0.84;
  const pagina: Caja = [x - 0.08 * ancha, y - 0.38 * 1.3 * ancha, ancha, 1.3 * ancha];
  con(c, a, () => recorte(c, conGrafica(pagina), () => paginaPDF(c, pagina, 1)));
}

/** The page with the graph while it is cut down to it: `p` closes the frame, `q` takes away what lies outside. */
export function recorta(c: Lienzo, r: Caja, p: number, q: number, a = 1, P: Paleta = A): Caja {
  const corte = mezcla(r, conGrafica(r), p);
  const [cx, cy, cw, ch] = corte;
  con(c, a, () => {
    // The whole page weakens as `q` grows, then is drawn again at full strength inside the frame,
    // so the part being kept does not fade with the rest.
    paginaPDF(c, r, 1, 1 - q, P);
    if (q > 0) recorte(c, corte, () => paginaPDF(c, r, 1, 1, P));
    con(c, 0.35 * (1 - q), () => {
      c.beginPath();
      c.rect(...r);
      // Under the even-odd rule the area inside both rectangles counts twice and stays unpainted,
      // so only what lies between page and frame darkens.
      c.rect(...corte);
      c.fillStyle = P.ink;
      c.fill('evenodd');
    });
    box(c, ...corte, { r: 0, stroke: P.accent, lw: 2, dash: [5, 4] });
    for (const px of [cx, cx + cw]) {
      for (const py of [cy, cy + ch])
        box(c, px - 4, py - 4, 8, 8, { r: 1, fill: P.surface, stroke: P.accent, lw: 1.5 });
    }
    icono(c, 'fa-solid fa-crop-simple', cx + cw - 12, cy - 14, 13, P.accent, { a: 1 - q });
  });
  return corte;
}

/** A page's header, and its words while somebody changes them. */
export function franja(c: Lienzo, [x, y, w]: Caja, P: Paleta, aT: number, ed: number, neg: number): void {
  con(c, aT, () => {
    linea(c, x, y + 36, x + w, y + 36, { color: P.accent, a: 0.4, w: 1, dash: [4, 3], cap: 'butt' });
    const puesta = neg > 0.5;
    txt(c, 'Guía 7 · ', x + 58, y + 18, { size: 11, w: 500, color: P.ink });
    // The second piece starts where the first ends, so the size and weight measured here must
    // match those the first is drawn with.
    txt(c, 'Energía y ondas', x + 58 + ancho(c, 'Guía 7 · ', 11, 500), y + 18, {
      size: 11,
      w: puesta ? 700 : 500,
      color: puesta ? '#0E7490' : P.ink,
    });
    txt(c, 'Guía de estudio', x + w - 58, y + 18, { size: 10, w: 400, style: 'italic', color: P.ink3, align: 'right' });
    con(c, ed, () => {
      box(c, x + 2, y + 2, w - 4, 34, { r: 2, stroke: P.accent, lw: 1.6, dash: [5, 3] });
      const bx = x + w - 380;
      box(c, bx, y + 42, 360, 24, { r: 6, fill: P.surface, stroke: P.line, lw: 1, sombra: 10 });
      txt(c, 'Encabezado · igual en todas las páginas', bx + 10, y + 54, { size: 8.5, w: 500, color: P.ink2 });
      for (const [i, s] of ['B', 'I', 'U', 'A'].entries()) {
        const puesto = puesta && (s === 'B' || s === 'A');
        const lx = x + w - 160 + 24 * i;
        const lados = puesto ? { fill: P.accentSoft, stroke: P.accent } : { stroke: P.line };
        box(c, lx, y + 46, 20, 16, { r: 3, lw: 1, ...lados });
        txt(c, s, lx + 10, y + 54.5, {
          size: 9,
          w: s === 'B' ? 700 : 500,
          style: s === 'I' ? 'italic' : undefined,
          color: puesto ? P.accent : P.ink,
          align: 'center',
        });
      }
    });
  });
}
