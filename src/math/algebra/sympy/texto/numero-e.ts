import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conHijos } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';

/** 3e^(2x) below a charge or a thickness e: as where the sheet calculates it, nothing else has such a power than the number e. */
export function conNumeroE(nodo: Nodo, e: Valor | undefined): Nodo {
  if (!e || !isQuantity(e) || e.isDimensionless()) return nodo;
  const va = (n: Nodo): Nodo => {
    const esSuya = n.type === 'pow' && n.base.type === 'id' && n.base.name === 'e' && sinGrupo(n.exp).type !== 'num';
    return esSuya ? { type: 'call', name: 'exp', args: [va(n.exp)] } : conHijos(n, va);
  };
  return va(nodo);
}
