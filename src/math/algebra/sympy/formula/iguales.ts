import { Evaluator } from '../../../../core/evaluador';
import { isBool, isMatrix } from '../../../../core/evaluador/valores';
import { contiene, recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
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
  // a list x may be data, and 3x + 1 = 22 and |x| = 3 below it speak of another x
  const sonListas = matrices.every((m) => m.rows === 1 || m.cols === 1);
  const sonDatos = letras.every((l) => /^[xyz]$/.test(l));
  let conLista = false;
  recorre(ecuacion, (n) => {
    conLista ||= n.type === 'call' && !(sonDatos && n.name === 'abs') && n.args.some((a) => pela(a).type === 'id');
    return undefined;
  });
  if (sonListas && (sonDatos || letras.length === 1) && !conLista) return null;
  // u × v = 0 says that they are parallel
  const { left, right } = ecuacion;
  const esCruz = contiene(left, (n) => n.type === 'bin' && n.op === '×') && right.type === 'num' && right.value === 0;
  const derecha: Nodo = esCruz ? { type: 'bin', op: '*', left: right, right: { type: 'group', arg: left } } : right;
  try {
    const [a, b] = [left, derecha].map((lado) => Evaluator.evaluate(lado, { get: valorDe }, {}));
    // sen x = 0.5 below such a list
    if (isMatrix(a!) !== isMatrix(b!)) return null;
    return { error: Evaluator.mismoElemento(a!, b!) ? 'verdadero' : 'falso', motivo: { clase: 'comprobada' } };
  } catch {
    return null;
  }
}

/** x₁ + x₂ = −b/a below the value of each letter, where it holds, asks for none of them. */
export function compruebaIgualdad(ecuacion: NodoCmp, sitio: Sitio): Decision | null {
  if (!sitio?.sinFlecha) return null;
  try {
    const es = Evaluator.evaluate(ecuacion, { get: miraHoja(sitio) }, {});
    return isBool(es) && es.bool ? { error: 'verdadero', motivo: { clase: 'comprobada' } } : null;
  } catch {
    return null;
  }
}
