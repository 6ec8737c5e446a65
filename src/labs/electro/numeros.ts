import { volado } from '../../core/comun/texto';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

const { cif, cifTex } = LabRegion;

/** Between them a number is written out, and with a power of ten elsewhere. */
const [DESDE, HASTA] = [1e-2, 1e5];

/** Rounded to `cs` digits, and its power of ten where it is written with one. What rounds up to the next one takes it. */
function partes(v: number, cs: number): { m: number; e: number | null } {
  const corto = Number(v.toPrecision(cs));
  const a = Math.abs(corto);
  if (a === 0 || (a >= DESDE && a < HASTA)) return { m: corto, e: null };
  const [m, e] = corto.toExponential().split('e').map(Number) as [number, number];
  return { m, e };
}

/** A value for reading: 2,5×10⁻⁶. */
export function sci(v: number, cs = 4): string {
  if (!Number.isFinite(v)) return '—';
  const { m, e } = partes(v, cs);
  return cif(m, cs) + (e === null ? '' : `×10${volado(e)}`);
}

export function sciTex(v: number, cs = 4): string {
  if (!Number.isFinite(v)) return '\\text{—}';
  const { m, e } = partes(v, cs);
  return cifTex(m, cs) + (e === null ? '' : `\\times 10^{${e < 0 ? TexFmt.MENOS : ''}${Math.abs(e)}}`);
}
