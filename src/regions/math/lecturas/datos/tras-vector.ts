import { conArticulo } from '../../../../core/evaluador/unidad';
import { isMatrix, isNumber, isQuantity } from '../../../../core/evaluador/valores';
import { dimEq, dimPow } from '../../../../core/unidades/dimension';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { resultadoAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Lee } from '../lecturas';
import { enRedonda } from '../limpieza';

const UNIDAD = String.raw`[a-zA-Z]+(?:\^\d)?`;
const TRAS_VECTOR = new RegExp(
  String.raw`(\\right(?:\\rbrack|[\])]))(?:\\,|\s)*(${UNIDAD}|\\frac\{${UNIDAD}\}\{${UNIDAD}\})(?=\s*(?:$|=))`,
);

/** F = a m is a law. */
const TRAS_LETRA = /(?<=[bdhlrBDLR}])\\,(m(?:\^([23]))?)(?=\s*(?:$|=))/;

/** «b·h m²» below plain numbers b and h, and any m. */
function metrosTrasLetra(e: EstadoFormula): Duda | null {
  const [m, valor] = [valorAqui('m', e), e.lastResult?.value];
  const [escrito, , veces = 1] = TRAS_LETRA.exec(e.latex) ?? [];
  if (!escrito || !isQuantity(m) || !isQuantity(valor) || !dimEq(valor.dim, dimPow(m.dim, +veces))) return null;
  const latex = e.latex.replace(TRAS_LETRA, (_, u: string) => `\\,${enRedonda(u)}`);
  const otra = { boton: 'Son metros', latex, ayuda: 'Lee la letra como la unidad' };
  return { aviso: '«m» se leyó como tu variable, no como el metro.', otra };
}

/** «[x; 4] m» below a mass m and a plain x: five kilograms times the vector, or its metres. */
export function letraTrasVector(e: EstadoFormula, lee: Lee): Duda | null {
  const { latex, lastResult, id, doc } = e;
  const metros = metrosTrasLetra(e);
  if (metros) return metros;
  const [, , unidad = ''] = TRAS_VECTOR.exec(latex) ?? [];
  const letra = /[a-zA-Z]+/.exec(unidad.replace('\\frac', ''))?.[0] ?? '';
  if (
    !UNIDADES_DE_LETRA.has(letra) ||
    lastResult?.unidades?.includes(letra) ||
    !isMatrix(lastResult?.value) ||
    id === undefined ||
    !doc
  )
    return null;
  const suya = valorAqui(letra, e);
  const solo = lee(latex.replace(TRAS_VECTOR, '$1'));
  const vector = solo && resultadoAqui(solo, e).value;
  const deNumeros = isMatrix(vector) && vector.data.flat().every(isNumber);
  if (!isQuantity(suya) || !deNumeros) return null;
  const otra = latex.replace(TRAS_VECTOR, (_, antes: string) => `${antes}\\,${enRedonda(unidad)}`);
  if (resultadoAqui(lee(otra), e).error) return null;
  return {
    aviso: `«${letra}» se leyó como tu variable, no como ${conArticulo(letra)}.`,
    aLaVista: true,
    calla: [`variable:${letra}`],
    otra: { boton: 'Es la unidad', latex: otra, ayuda: 'Lee la letra como la unidad del vector' },
  };
}
