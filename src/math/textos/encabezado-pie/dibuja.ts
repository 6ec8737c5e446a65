/*
 * Turns a design id and the size of a band into SVG text. `decoracion` cleans up the size, colour
 * and place, then either calls one of the classic drawing functions with a Lienzo or passes the
 * work to the gallery module. The classic functions return only the inner shapes, and `decoracion`
 * wraps them in the svg element. An empty string means that there is nothing to insert.
 */
import type { Lugar } from '../../../core/ajenos';
import { TORV } from '../../../torv';
import { esClasico } from './clasicos';
import { adorno } from './galeria';
import { RE_HEX } from './limites';

/**
 * Filled by `decoracion`: W and H are rounded and at least 10, and `color` has been checked, so
 * the drawing functions use them directly.
 */
interface Lienzo {
  enc: boolean;
  W: number;
  H: number;
  color: string;
}

const n = (v: number): string => String(Math.round(v * 100) / 100);
const puntos = (lista: readonly (readonly [number, number])[]): string =>
  lista.map(([x, y]) => `${n(x)},${n(y)}`).join(' ');

function ondas({ enc, W, H, color }: Lienzo): string {
  const y0 = enc ? H - 6 : 6;
  const onda = (alto: number): string => {
    const lista: [number, number][] = [[0, y0 + alto]];
    // One wave is 40 wide and sampled every 4, so ten segments each. The height is 3.2 either way
    // around the base line.
    for (let x = 0; x <= W; x += 4) lista.push([x, y0 + alto + 3.2 * Math.sin((2 * Math.PI * x) / 40)]);
    return puntos(lista);
  };
  return (
    `<polyline points="${onda(0)}" fill="none" stroke="${color}" stroke-width="1.6" stroke-linecap="round"/>` +
    `<polyline points="${onda(enc ? -4 : 4)}" fill="none" stroke="${color}" stroke-width="0.8" opacity="0.45"/>`
  );
}

function cinta({ enc, W, H, color }: Lienzo): string {
  const y = (enc ? 0.22 : 0.18) * H;
  const h = 0.6 * H;
  // The side margin is 6% of the width up to 60. For W = 800 it is 48, and the notches of the V
  // reach in to 66 and 734.
  const mx = Math.min(0.06 * W, 60);
  const forma = puntos([
    [mx, y],
    [W - mx, y],
    [W - mx - 18, y + h / 2],
    [W - mx, y + h],
    [mx, y + h],
    [mx + 18, y + h / 2],
  ]);
  const costura = (cy: number): string =>
    `<line x1="${n(mx + 6)}" y1="${n(cy)}" x2="${n(W - mx - 6)}" y2="${n(cy)}" stroke="#fff" stroke-opacity="0.45" stroke-width="0.8" stroke-dasharray="3 3"/>`;
  return `<polygon points="${forma}" fill="${color}"/>${costura(y + 3)}${costura(y + h - 3)}`;
}

function esquinas({ enc, W, H, color }: Lienzo): string {
  const yb = enc ? 10 : H - 10;
  // The arms point towards the page body: down in a header, up in a footer.
  const cuerpo = enc ? 1 : -1;
  const esquina = (x: number, dentro: 1 | -1): string => {
    const brazos = puntos([
      [x, yb + 26 * cuerpo],
      [x, yb],
      [x + 26 * dentro, yb],
    ]);
    return (
      `<polyline points="${brazos}" fill="none" stroke="${color}" stroke-width="2"/>` +
      `<circle cx="${n(x + 7 * dentro)}" cy="${n(yb + 7 * cuerpo)}" r="2.2" fill="${color}"/>`
    );
  };
  return esquina(10, 1) + esquina(W - 10, -1);
}

function simbolos({ W, H, color }: Lienzo): string {
  let todos = '';
  for (let i = 0, x = 14; x < W - 10; i++, x += 46) {
    const y = n((i % 2 ? 0.38 : 0.7) * H);
    // The sign repeats every ten places and the size every three, as 13, 16 and 19.
    todos += `<text x="${x}" y="${y}" font-size="${13 + 3 * (i % 3)}">${'∫πΣ√∞Δθ∂λ≈'[i % 10]}</text>`;
  }
  return `<g fill="${color}" opacity="0.16" font-family="'IBM Plex Serif',Georgia,serif">${todos}</g>`;
}

function elegante({ enc, W, H, color }: Lienzo): string {
  const y = enc ? H - 8 : 8;
  const c = W / 2;
  const filete = (a: number, b: number): string =>
    `<line x1="${n(a)}" y1="${n(y)}" x2="${n(b)}" y2="${n(y)}" stroke="${color}" stroke-width="0.9"/>`;
  const rombo = puntos([
    [c, y - 5],
    [c + 6, y],
    [c, y + 5],
    [c - 6, y],
  ]);
  // The lines stop 12 from the centre and the diamond is 6 to each side, leaving a gap of 6.
  return `${filete(0.08 * W, c - 12)}${filete(c + 12, 0.92 * W)}<polygon points="${rombo}" fill="${color}"/>`;
}

const DIBUJA = new Map<string, (lienzo: Lienzo) => string>([
  ['ondas', ondas],
  ['cinta', cinta],
  ['esquinas', esquinas],
  ['simbolos', simbolos],
  ['elegante', elegante],
]);

export interface Sangria {
  izq?: unknown;
  der?: unknown;
}

function deGaleria(id: string, lugar: Lugar, { W, H, color }: Lienzo, sangria?: Sangria): string {
  if (!adorno(id)) return '';
  // No `sangria` at all means margins of 96; one that is given but holds no usable number counts
  // as 0 on that side.
  const margenes = sangria ? { izq: Number(sangria.izq) || 0, der: Number(sangria.der) || 0 } : { izq: 96, der: 96 };
  try {
    const svg = TORV.EncabezadoAdornos?.decoracion(id, lugar, W, H, color, margenes) ?? '';
    // Only text that begins with an svg tag is passed on; a missing module, another result or an
    // error leaves the band without a drawing.
    return /^\s*<svg[\s>]/.test(svg) ? svg : '';
  } catch {
    return '';
  }
}

/**
 * NaN becomes 0 and then 10, so the viewBox never gets a zero or negative size.
 */
const entero = (v: number): number => Math.max(10, Math.round(v) || 0);

/** The drawing of a band as the text of an SVG; empty when the style sheet does it, or nothing is drawn. */
export function decoracion(
  diseno: string,
  lugar: Lugar,
  ancho: number,
  alto: number,
  tinta: string,
  sangria?: Sangria,
): string {
  const [W, H] = [entero(ancho), entero(alto)];
  // The classic drawings write the colour into attributes without escaping, so one that does not
  // match is replaced here.
  const color = RE_HEX.test(tinta) ? tinta : '#3A6096';
  const sitio = lugar === 'pie' ? 'pie' : 'enc';
  const lienzo: Lienzo = { enc: sitio === 'enc', W, H, color };
  if (!esClasico(diseno)) return deGaleria(diseno, sitio, lienzo, sangria);
  const dibuja = DIBUJA.get(diseno);
  if (!dibuja) return '';
  const caja = `width="${W}" height="${H}" viewBox="0 0 ${W} ${H}" preserveAspectRatio="none" aria-hidden="true"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${caja}>${dibuja(lienzo)}</svg>`;
}
