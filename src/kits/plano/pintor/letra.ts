import { vigilaAspecto } from '../../dom';
import { type TrozoTexto, trozosSub } from '../../indices';

export const LETRA = '"IBM Plex Sans", system-ui, sans-serif';
/** Subscripts and superscripts: how large, and how far below or above the line, as shares of the letter. */
const MENGUA = 0.72;
const BAJADA = 0.24;
const SUBIDA = 0.36;
export const TAM = 11;
export const ANCHO_HALO = 3.2;

export const peso = (bold?: boolean): number => (bold ? 600 : 500);

/** The runs of a text with letters below or above its line; null for one that is written as it stands. */
export const conSubindices = (t: string, sub = false): TrozoTexto[] | null =>
  (sub && t.includes('_')) || t.includes('^') ? trozosSub(t, sub) : null;

/** How large a run of a text is written, and how far below its line. */
export const enLinea = ({ sub, sup }: TrozoTexto, tam: number): { tam: number; baja: number } => ({
  tam: sub || sup ? tam * MENGUA : tam,
  baja: sub ? tam * BAJADA : sup ? -tam * SUBIDA : 0,
});

/** Dash lengths as they are painted: they stretch with thick lines and never shrink. */
export const guiones = (trazo: readonly number[] | null | undefined, ancho: number): number[] =>
  (trazo ?? []).map((d) => d * Math.max(1, 0.55 * ancho));

type Medidor = Pick<CanvasRenderingContext2D, 'font' | 'measureText'>;

/** Axes and labels ask for the same texts with every paint. */
const anchos = new Map<string, number>();
const MAX_ANCHOS = 3000;
let vigilados = false;

/** The width in pixels of a text of the plane. */
export function anchoDeTexto(ctx: Medidor, t: string, tam = TAM, bold = false, sub = false): number {
  if (!vigilados) vigilaAspecto(({ cambio }) => void (cambio === 'letras' && anchos.clear()));
  vigilados = true;
  const clave = `${tam}${bold}${sub}${t}`;
  let ancho = anchos.get(clave);
  if (ancho === undefined) {
    if (anchos.size >= MAX_ANCHOS) anchos.clear();
    anchos.set(clave, (ancho = mide(ctx, t, tam, bold, sub)));
  }
  return ancho;
}

function mide(ctx: Medidor, t: string, tam: number, bold: boolean, sub: boolean): number {
  let ancho = 0;
  for (const trozo of conSubindices(t, sub) ?? [{ t, sub: false }]) {
    ctx.font = `${peso(bold)} ${enLinea(trozo, tam).tam}px ${LETRA}`;
    ancho += ctx.measureText(trozo.t).width;
  }
  return ancho;
}
