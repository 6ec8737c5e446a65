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

interface EnIndices {
  size: number;
  align: CanvasTextAlign;
  halo: boolean;
  /** The font of a run, by its size. */
  fuente(tam: number): string;
}

const HACIA_ATRAS: Partial<Record<CanvasTextAlign, number>> = { center: 0.5, right: 1 };

/** How wide the runs of a text are together. */
export function anchoDeTrozos(
  ctx: Medidor,
  trozos: readonly TrozoTexto[],
  { size, fuente }: Omit<EnIndices, 'halo' | 'align'>,
): number {
  return trozos.reduce((suma, trozo) => {
    ctx.font = fuente(enLinea(trozo, size).tam);
    return suma + ctx.measureText(trozo.t).width;
  }, 0);
}

/** Writes the runs of a text on a canvas whose colours and pen are set. */
export function escribeTrozos(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  trozos: readonly TrozoTexto[],
  { size, align, halo, fuente }: EnIndices,
): void {
  const inicio = x - anchoDeTrozos(ctx, trozos, { size, fuente }) * (HACIA_ATRAS[align] ?? 0);
  ctx.textAlign = 'left';
  // All halos first: that of one run would cover the letters before it.
  for (const pasada of halo ? (['strokeText', 'fillText'] as const) : (['fillText'] as const)) {
    let donde = inicio;
    for (const trozo of trozos) {
      const { tam, baja } = enLinea(trozo, size);
      ctx.font = fuente(tam);
      ctx[pasada](trozo.t, donde, y + baja);
      donde += ctx.measureText(trozo.t).width;
    }
  }
}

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
  const trozos = conSubindices(t, sub) ?? [{ t, sub: false }];
  return anchoDeTrozos(ctx, trozos, { size: tam, fuente: (px) => `${peso(bold)} ${px}px ${LETRA}` });
}
