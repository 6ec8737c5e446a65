import { isBool, isNumber } from '../../../../core/evaluador/valores';
import type { Nodo, NodoSetrel } from '../../../../core/lenguaje/tipos';
import type { Cuenta, Decision } from '../compila/codigo';
import { iguales } from './compara';
import { Alto } from './cuenta';
import { corto } from './escribe';
import type { Marco } from './marco';
import type { Proceso } from './proceso';

const sinGrupo = (n: Nodo): Nodo => (n.type === 'group' ? sinGrupo(n.arg) : n);

function pertenencia(cuenta: Cuenta): NodoSetrel | null {
  const nodo = cuenta.c === 'formula' ? sinGrupo(cuenta.expr) : null;
  return nodo?.type === 'setrel' && (nodo.op === '∈' || nodo.op === '∉') ? nodo : null;
}

/** Keeps what «x ∈ A» asked, for its drawing. What fails is told by the condition itself. */
function anotaPregunta(cuenta: Cuenta, marco: Marco, p: Proceso, quien: string): void {
  const nodo = p.dudas && pertenencia(cuenta);
  if (!nodo) return;
  try {
    const [x, A] = [nodo.left, nodo.right].map((expr) => p.valor({ c: 'formula', expr }, marco));
    const pregunta = { op: nodo.op as '∈' | '∉', x: x!, A: A! };
    p.dudas!.set(quien, [...(p.dudas!.get(quien) ?? []), pregunta]);
  } catch {
    // the condition says it
  }
}

function hoja(cuenta: Cuenta, marco: Marco, p: Proceso, que: string, quien: string): boolean {
  anotaPregunta(cuenta, marco, p, quien);
  const v = p.valor(cuenta, marco);
  if (isBool(v)) return v.bool;
  if (isNumber(v)) return v.si !== 0;
  throw new Alto(
    `La condición de «${que}» da ${corto(v)}, que no es verdadero ni falso. Compara con <, >, ≤, ≥, = o ≠.`,
  );
}

function vale(d: Decision, marco: Marco, p: Proceso, que: string, quien: string): boolean {
  switch (d.d) {
    case 'o':
      return d.args.some((a) => vale(a, marco, p, que, quien));
    case 'y':
      return d.args.every((a) => vale(a, marco, p, que, quien));
    case 'no':
      return !vale(d.arg, marco, p, que, quien);
    case 'iguales':
      return iguales(p.valor(d.izq, marco), p.valor(d.der, marco)) !== d.distintos;
    case 'valor':
      return hoja(d.valor, marco, p, que, quien);
  }
}

/** Whether a condition holds. `quien` is the id of the block, branch or case that owns it. */
export function seCumple(d: Decision, marco: Marco, p: Proceso, que: string, quien: string): boolean {
  p.decide = 'condicion';
  const cumple = vale(d, marco, p, que, quien);
  p.decide = null;
  return cumple;
}
