import type { Atomo, Campo } from './nucleo';
import { nucleo } from './nucleo';

type Atomos = Atomo & { isFunction?: boolean };

/** What may stand in a numerator without parentheses; the group is a decimal comma. */
const FACTOR = /^(?:mord|surd|subsup|leftright|mop|group)$/;

/** «cos(x)»: the function holds on to its parentheses; in «sin 2x» it takes all that follows. */
function conParentesis(funcion: Atomo): boolean {
  const tras = funcion.rightSibling;
  return (tras?.type === 'subsup' ? tras.rightSibling : tras)?.type === 'leftright';
}

/**
 * Where the numerator of «2cos(x)^2/3» and «ln(2)t/3» begins. The field would leave the function outside and draw
 * 2cos((x)²/3). In «10∠π/4» it is the phase. Nothing when neither stands there, since the field then does it right.
 */
export function inicioConFuncion(mf: Campo): number | undefined {
  const modelo = nucleo(mf)?.model;
  let atomo: Atomos | undefined = modelo?.at(mf.position);
  let hayFuncion = false;
  let hayPi = false;
  while (atomo && atomo.type !== 'first' && (atomo.isFunction ? conParentesis(atomo) : FACTOR.test(atomo.type))) {
    if (hayPi && atomo.command === '\\angle') return modelo!.offsetOf(atomo);
    hayFuncion ||= atomo.isFunction === true;
    hayPi ||= atomo.command === '\\pi';
    atomo = atomo.leftSibling;
  }
  return hayFuncion ? modelo!.offsetOf(atomo!) : undefined;
}
