import type { Ambito } from '../../../../core/evaluador/contexto';
import { conMolares } from '../../../../core/evaluador/molar';
import { cadenaNumerica } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia, SentenciaDefine } from '../../../../core/lenguaje/tipos';

/** «c = 0,5 M, V = 2 L»: among data each concentration is one as if it stood alone, and nobody looks for an M. */
export function conDatosMolares(s: Sentencia, ambito: Ambito): Sentencia {
  const { expr } = s.type === 'eval' ? s : {};
  if (expr?.type !== 'call' || expr.name !== 'resolver') return s;
  const args: Nodo[] = [];
  for (const n of expr.args) {
    if (n.type !== 'cmp' || n.op !== '=' || n.left.type !== 'id' || !cadenaNumerica(n.right)) return s;
    const dato = { type: 'define', name: n.left.name, params: null, expr: n.right, show: false, unit: null } as const;
    const molares = conMolares(dato, ambito);
    const { expr: right } = molares?.siFalla === null ? (molares.leida as SentenciaDefine) : {};
    args.push(right ? { ...n, right } : n);
  }
  return { ...s, expr: { ...expr, args } } as Sentencia;
}
