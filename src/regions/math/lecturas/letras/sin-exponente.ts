import { abrevia } from '../../../../core/comun/texto';
import { isQuantity } from '../../../../core/evaluador/valores';
import { enFrase } from '../../definiciones/forma';
import { resultadoAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor, nombreDe } from '../con-sentido';
import { conSubindices } from '../escrituras/reaccion';
import type { Duda, Lee } from '../lecturas';
import { sinConcentraciones } from './concentracion';
import { loMide } from './letras-de-libro';

/** Not the E3 of «1,25E3». */
const CON_CIFRA = /(?<!\\[a-zA-Z]*)(?!(?<=\d)e)([a-z])([23])(?![\d_{])/gi;

/** «E = mc2», «√a2+b2», «x2−4 = 0», as phones write powers. Beside an x1, x2 is another letter, as one that begins a formula is. */
export function sinExponente(e: EstadoFormula, lee: Lee): Duda | null {
  const { latex, lastResult } = e;
  const falta = lastResult?.motivo?.clase === 'sin-valor';
  const sinNombre = [...sinConcentraciones(latex).matchAll(CON_CIFRA)].filter(
    ([nombre]) => valorAqui(nombre, e) === undefined,
  );
  const [nombre, letra] = (falta || lastResult?.needsSymbolic ? sinNombre[0] : null) ?? [];
  const numeradas = [`${letra}1`, `${letra}_1`];
  if (!nombre || latex.startsWith(`${nombre}=`)) return null;
  // 2H2 + O2 = 2H2O
  if (conSubindices(latex.replace('=', '\\to ')) !== null) return null;
  if (numeradas.some((n) => latex.includes(n) || valorAqui(n, e) !== undefined)) return null;
  const otra = latex.replace(CON_CIFRA, (n, l, k) => (sinNombre.some(([suyo]) => suyo === n) ? `${l}^${k}` : n));
  const { value } = resultadoAqui(lee(otra), e);
  if (falta && !(isQuantity(value) && loMide(nombreDe(e), value) !== false)) return null;
  const boton = isQuantity(value) ? botonDeValor(value) : `Es ${abrevia(enFrase(otra), 30)}`;
  return {
    aviso: `«${nombre}» se leyó como el nombre de una letra.`,
    pide: true,
    aLaVista: true,
    otra: { boton, latex: otra, ayuda: 'Escribe la cifra como exponente' },
  };
}
