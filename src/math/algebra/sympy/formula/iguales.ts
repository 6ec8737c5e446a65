import { Evaluator } from '../../../../core/evaluador';
import { isMatrix } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from '../tareas/derivadas';
import { miraHoja } from '../texto/prepara';
import type { Decision } from '../tipos';
import type { Sitio } from './ecuaciones';

/** AB = BA, |A| = −2 and u·v = 0 below matrices and vectors of numbers ask for no letter, but whether it is so. */
export function matricesIguales(ecuacion: NodoCmp, sitio: Sitio): Decision | null {
  const valorDe = miraHoja(sitio);
  const letras = [...nombresLibres(ecuacion).letras];
  const matrices = letras.map(valorDe).filter((v) => v !== undefined && isMatrix(v));
  if (!sitio?.sinFlecha || letras.length === 0 || matrices.length < letras.length) return null;
  // a list of data x is no vector: 3x + 1 = 22 below it speaks of another x
  let conNorma = false;
  recorre(ecuacion, (n) => {
    conNorma ||= n.type === 'call' && /^(?:abs|norm|det)$/.test(n.name) && pela(n.args[0]!).type === 'id';
    return undefined;
  });
  if (letras.length === 1 && !conNorma && matrices.every((m) => m.rows === 1 || m.cols === 1)) return null;
  try {
    const [a, b] = [ecuacion.left, ecuacion.right].map((lado) => Evaluator.evaluate(lado, { get: valorDe }, {}));
    // x + y = 10 below two lists of data
    if (isMatrix(a!) !== isMatrix(b!)) return null;
    return { error: Evaluator.mismoElemento(a!, b!) ? 'verdadero' : 'falso', motivo: { clase: 'comprobada' } };
  } catch {
    return null;
  }
}
