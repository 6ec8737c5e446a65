import { ColorOnda } from '../../../math/fisica/color-onda';
import type { ObjetoPlano } from '../../../regions/lab';
import type { Luz } from './fuentes';
import { intensidad, picos, type Rendijas, seno } from './intensidad';

/** The lit screen from −ymax to ymax, in strips of one width: their light, added up. */
export interface Tiras {
  n: number;
  ymax: number;
  luz: Float64Array;
  /** Its maxima are narrower than the strips, and fainter for it. */
  finas: boolean;
}

const TIRAS = 500;
/** Places in each strip at which a wide curve is looked at. */
const FINO = 4;

/** Adds a maximum. One narrower than a strip goes whole into one, or equal ones would look unequal. */
export function deposita(t: Tiras, yc: number, h: number, v: number, c: readonly number[]): void {
  const wT = (2 * t.ymax) / t.n;
  const pon = (i: number, e: number): void => {
    for (let k = 0; k < 3; k++) t.luz[3 * i + k]! += c[k]! * e;
  };
  const en = (y: number): number => Math.floor((y + t.ymax) / wT);
  if (2 * h < wT) {
    const i = en(yc);
    if (i >= 0 && i < t.n) pon(i, (v * 2 * h) / wT);
    return;
  }
  for (let i = Math.max(0, en(yc - h)); i <= Math.min(t.n - 1, en(yc + h)); i++) {
    const desde = i * wT - t.ymax;
    const o = Math.min(desde + wT, yc + h) - Math.max(desde, yc - h);
    if (o > 0) pon(i, (v * o) / wT);
  }
}

export function ilumina(r: Rendijas, luces: readonly Luz[], ymax: number): Tiras {
  const t: Tiras = { n: TIRAS, ymax, luz: new Float64Array(3 * TIRAS), finas: false };
  const wT = (2 * ymax) / TIRAS;
  for (const { nm, peso } of luces) {
    const lam = nm * 1e-9;
    const c = ColorOnda.rgbLineal(nm).map((v) => v * peso);
    const suyos = picos(r, lam, ymax);
    // where no maximum can be told from the next, each place has the mean of them all
    const visto: Rendijas = suyos ? r : { ...r, modo: 'simple' };
    if (suyos?.some((p) => p.w < 2 * wT)) {
      t.finas = true;
      for (const p of suyos) deposita(t, p.y, p.w / 2, p.I, c);
      continue;
    }
    for (let i = 0; i < TIRAS; i++) {
      let I = 0;
      for (let k = 0; k < FINO; k++) {
        I += intensidad(visto, seno(-ymax + wT * (i + (k + 0.5) / FINO), r.L), lam) / FINO;
      }
      for (let k = 0; k < 3; k++) t.luz[3 * i + k]! += c[k]! * I;
    }
  }
  return t;
}

/** A film shows what is weak beside the middle too: the more, the smaller the power. */
const [PELICULA, PELICULA_FINAS, EXPOSICION] = [0.8, 0.5, 1.5];

/** The strips as a picture one unit high. */
export function bandaDe(t: Tiras, X: number): ObjetoPlano {
  const mayor = t.luz.reduce((a, b) => Math.max(a, b), 0) || 1;
  const pelicula = t.finas ? PELICULA_FINAS : PELICULA;
  const rgba = new Uint8ClampedArray(4 * t.n);
  for (let i = 0; i < t.n; i++) {
    const c = [...t.luz.subarray(3 * i, 3 * i + 3)];
    const m = Math.max(...c) / mayor;
    rgba.set(ColorOnda.aBytes(c, (mayor * m ** (1 - pelicula)) / EXPOSICION), 4 * i);
    rgba[4 * i + 3] = 255;
  }
  // smoothed, since on a small card a thin line might fall between two pixels
  const comunes = { seleccionable: false, leyenda: false };
  return { id: 'pantalla', tipo: 'imagen', x0: -X, x1: X, y0: 0, y1: 1, rgba, ancho: t.n, alto: 1, ...comunes };
}
