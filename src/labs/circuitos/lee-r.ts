import { motivoDeError } from '../../core/comun/errores';
import { motivoDe } from '../../kits/comun';
import { Resistencias } from '../../math/circuito/resistencias';
import type { ClaveLab } from '../../regions/lab';
import type { CircuitosLab } from '.';
import type { meta } from './meta';

type Clave = ClaveLab<typeof meta>;

/**
 * The resistance of a field, written as on a schematic (4k7, 2M2) or as an expression of the sheet. What may be read in two
 * ways stays refused, whatever the sheet would make of it.
 */
export function leeR(lab: CircuitosLab, k: Clave, nombre: string): number {
  const escrito = lab.val(k).trim();
  if (!escrito) throw new Error(`Falta ${nombre}.`);
  let mala: Error;
  try {
    return Resistencias.leeResistencia(escrito);
  } catch (error) {
    mala = new Error(`${nombre}: ${motivoDe(error)}`);
    if (motivoDeError(error)?.clase === 'ambiguo') throw mala;
  }
  let R: number;
  try {
    R = lab.numeroEn(k, 'ohm');
  } catch {
    throw mala;
  }
  if (R > 0) return R;
  throw new Error(`${nombre}: una resistencia tiene que ser mayor que 0.`);
}

const CON_NOMBRE = /^R\d+$/i;

/** «R2» is 0,2 Ω, also on a sheet that has an R2. */
export function avisoNombre(lab: CircuitosLab, textos: readonly string[], esNombre: (t: string) => boolean): string[] {
  const dudosos = textos.map((t) => t.trim()).filter((t) => CON_NOMBRE.test(t) && esNombre(t));
  return [...new Set(dudosos)].map(
    (t) =>
      `«${t}» se ha leído como ${Resistencias.numTxt(Resistencias.leeResistencia(t))} Ω (la R hace de coma)${lab.doc.graph.esVariable(t) ? `. Para usar la ${t} de la hoja, escribe «(${t})».` : '.'}`,
  );
}
