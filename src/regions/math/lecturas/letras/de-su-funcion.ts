import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { ecuacion, formulaDe, ultimoAntes } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';

const esRazon = (n: Nodo | undefined, angulo: string): boolean => {
  const arg = n?.type === 'call' && /^(?:sin|cos|tan)$/.test(n.name) ? n.args[0] : undefined;
  const suyo = arg && sinGrupo(arg);
  return suyo?.type === 'id' && suyo.name === angulo;
};

/** cos φ = 0,85 above a formula, as power factors are given: what gives φ a value once it is written with «:=». */
export function deSuFuncion(angulo: string, e: EstadoFormula): { escrita: string; en: string } | null {
  const dado = ultimoAntes(e, ({ statement }) => {
    const { left, right } = ecuacion(statement) ?? {};
    return esRazon(left, angulo) && right !== undefined && freeNames(right).vars.size === 0;
  });
  const escrita = dado && formulaDe(dado.id, e);
  return escrita ? { escrita, en: dado.id } : null;
}
