import { type ChipLab, LabRegion } from '../../regions/lab';

interface OpcionesCotejo {
  /** What the two ways are, for the tooltip. */
  titulo?: string;
  /** They agree, but both may be wrong. */
  dudoso?: boolean;
  /** A difference is no fault. */
  suave?: boolean;
  /** The largest value compared: small ones are judged by their own size. */
  talla?: number;
}

const DUDOSO = ' · los dos caminos coinciden, pero los dos cruzaron la singularidad: mira el aviso de arriba';
/** Below it, differences are measured in units of the largest value. */
const PEQUENA = 1e-3;

/** A chip that says whether two ways to one value agree: their difference `dif` beside their size `escala`. */
export function coteja(
  rot: string,
  tex: string,
  dif: number,
  escala = 0,
  tol = 1e-6,
  { titulo, dudoso = false, suave = false, talla = 1 }: OpcionesCotejo = {},
): ChipLab {
  const unidad = talla > 0 && talla < PEQUENA ? talla : 1;
  const bien = Math.abs(dif / unidad) <= tol * Math.max(1, Math.abs(escala / unidad));
  const cuanto = Number.isFinite(dif) ? LabRegion.cif(Math.abs(dif), 3) : 'indefinida';
  return {
    rot,
    tex,
    pide: false,
    clase: bien ? (dudoso ? 'warn' : 'ok') : suave ? 'warn' : 'bad',
    title: `${titulo ? `${titulo} · ` : ''}diferencia ${cuanto}${bien && dudoso ? DUDOSO : ''}`,
  };
}
