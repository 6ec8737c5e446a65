import type { P2 } from '../../../kits/plano/tipos';
import { modulo } from '../../vectores/base/aritmetica';
import { dimCero, mismaDim } from '../../vectores/base/dimension';
import { lee } from '../../vectores/base/lee';
import type { LecturaVector } from '../../vectores/base/tipos';
import { angulo, coma, visible } from './numeros';

export interface Rumbo {
  /** Clockwise from north, in [0, 360). */
  azimut: number;
  a: 'N' | 'S';
  b: 'E' | 'O';
  /** From the north–south line, 0 to 90. */
  grados: number;
  texto: string;
}

const vuelta = (g: number): number => ((g % 360) + 360) % 360;

/** An angle within a quarter turn, and between which points of the compass it lies. */
function cuarto(g: number, letras: readonly (readonly [string, string])[]): [grados: number, string, string] {
  const i = Math.min(3, Math.max(0, Math.ceil(g / 90) - 1));
  const [a, b] = letras[i]!;
  return [i % 2 ? 90 * (i + 1) - g : g - 90 * i, a, b];
}

/** The bearing of a direction from +x. */
export function rumboDe(desdeX: number): Rumbo {
  const azimut = vuelta(90 - desdeX);
  const [grados, a, b] = cuarto(azimut, [
    ['N', 'E'],
    ['S', 'E'],
    ['S', 'O'],
    ['N', 'O'],
  ]) as [number, Rumbo['a'], Rumbo['b']];
  const g = coma(grados);
  const texto = g === '0' ? a : g === '90' ? b : `${a} ${g}° ${b}`;
  return { azimut, a, b, grados, texto };
}

/** The same from the nearer end of the east–west line. */
export function desdeEje(desdeX: number): { grados: number; texto: string } {
  const [grados, ns, eo] = cuarto(vuelta(desdeX), [
    ['N', 'E'],
    ['N', 'O'],
    ['S', 'O'],
    ['S', 'E'],
  ]);
  return { grados, texto: `${coma(grados)}° al ${ns} del ${eo}` };
}

export interface Relativa {
  ok: true;
  /** The boat over the ground. */
  v: P2;
  rapidez: number;
  angulo: number | null;
  rumbo: Rumbo | null;
  /** Straight across: how far upstream it has to head, and how fast it crosses. */
  recta?: { posible: true; aguasArriba: number; rapidez: number } | { posible: false; porque: string };
  /** How long the crossing takes, and how far downstream it ends. */
  cruce?: { tiempo: number; arrastre: number };
}

export type ResultadoRelativa = Relativa | { ok: false; error: string };

function enRecta(bote: number, rio: number): Relativa['recta'] {
  if (!(bote > 0 && rio > 0)) return undefined;
  if (bote > rio) {
    const aguasArriba = (Math.asin(rio / bote) * 180) / Math.PI;
    return { posible: true, aguasArriba, rapidez: Math.sqrt(bote ** 2 - rio ** 2) };
  }
  const porque = `El bote (${visible(bote)}) no es más rápido que el río (${visible(rio)}): no puede cruzar en línea recta, la corriente siempre lo arrastra.`;
  return { posible: false, porque };
}

/** A boat over the ground: its velocity over the water, and that of the water over the ground. */
export function velocidadRelativa(
  vba: readonly number[],
  vat: readonly number[],
  { ancho }: { ancho?: number } = {},
): ResultadoRelativa {
  if (!Array.isArray(vba) || !Array.isArray(vat)) return { ok: false, error: 'Hacen falta las dos velocidades.' };
  const [bx = 0, by = 0] = vba as P2;
  const [ax = 0, ay = 0] = vat as P2;
  const v: P2 = [bx + ax, by + ay];
  const [bote, rio, rapidez] = [Math.hypot(bx, by), Math.hypot(ax, ay), Math.hypot(...v)];
  const hacia = rapidez > 1e-12 * Math.max(bote, rio) ? angulo(v) : null;
  const r: Relativa = { ok: true, v, rapidez, angulo: hacia, rumbo: hacia === null ? null : rumboDe(hacia) };
  const recta = enRecta(bote, rio);
  if (recta) r.recta = recta;
  if (ancho && Number.isFinite(ancho) && ancho > 0) {
    const [ux, uy] = rio > 0 ? [ax / rio, ay / rio] : [1, 0];
    const traves = Math.abs(v[1] * ux - v[0] * uy);
    // A boat along the river has only its rounding across.
    if (traves > 1e-12 * Math.max(bote, rio)) {
      const tiempo = ancho / traves;
      r.cruce = { tiempo, arrastre: (v[0] * ux + v[1] * uy) * tiempo };
    }
  }
  return r;
}

export type ResultadoRumbos =
  | { ok: false; error: string }
  | {
      ok: true;
      /** In SI units. */
      comps: P2;
      /** That of the first text; `modulo` is in it. */
      unidad: string;
      modulo: number;
      angulo: number | null;
      rumbo: Rumbo | null;
      azimut: number | null;
      respecto: ReturnType<typeof desdeEje> | null;
    };

/** Adds displacements as people write them. */
export function rumbos(textos: readonly string[]): ResultadoRumbos {
  const leidos: LecturaVector[] = [];
  for (const t of textos) {
    const l = lee(t, { n: 2 });
    if (!l.ok) return { ok: false, error: `«${t}»: ${l.error || 'no se entiende'}` };
    const [primero = l] = leidos;
    if (!mismaDim(dimCero(primero.dim) ? null : primero.dim, dimCero(l.dim) ? null : l.dim)) {
      return { ok: false, error: `«${t}» no es de la misma magnitud que los anteriores.` };
    }
    leidos.push(l);
  }
  const comps: P2 = [0, 1].map((i) => leidos.reduce((s, l) => s + l.comps[i]!, 0)) as P2;
  const nada = modulo(comps) <= 1e-12 * leidos.reduce((s, l) => s + modulo(l.comps), 0);
  const hacia = nada ? null : angulo(comps);
  const r = hacia === null ? null : rumboDe(hacia);
  return {
    ok: true,
    comps,
    unidad: leidos[0]?.unidad ?? '',
    modulo: nada ? 0 : modulo(comps) / (leidos[0]?.factor ?? 1),
    angulo: hacia,
    rumbo: r,
    azimut: r?.azimut ?? null,
    respecto: hacia === null ? null : desdeEje(hacia),
  };
}
