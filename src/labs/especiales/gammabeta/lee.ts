import type { FuncionReal } from '../../../core/evaluador/real';
import { freeNames } from '../../../core/lenguaje/nombres';
import { infinitoDe } from '../../../math/calculo/eulerianas/limite';
import { lee } from '../../../math/formulas/lectura-llana';
import { LabRegion } from '../../../regions/lab';
import type { EspecialesLab } from '..';

export type Constantes = Readonly<Record<string, number>>;

const SABIDOS = new Set(['pi', 'π', 'e', 'tau', 'phi', 'oo', 'inf', 'infinito']);

/** The variable that was given, else the only free name of the integrand; empty where there is none or more than one. */
export function variableDe(texto: string, dada: string, consts: Constantes = {}): string {
  if (dada.trim()) return dada.trim();
  try {
    const s = lee(texto, { esVariable: () => true });
    const nodo = s.type === 'equation' ? s.left : 'expr' in s ? s.expr : null;
    if (!nodo) return '';
    const libres = [...freeNames(nodo).vars].filter((n) => !SABIDOS.has(n) && !Object.hasOwn(consts, n));
    return libres.length === 1 ? libres[0]! : '';
  } catch {
    return '';
  }
}

/** A limit of the integral: a number of the sheet, a constant of the statement, or a form of infinity. */
export function limiteNum(lab: EspecialesLab, k: 'gua' | 'gub', consts: Constantes): number {
  const escrito = lab.val(k).trim();
  const infinito = infinitoDe(escrito);
  if (infinito !== null) return infinito;
  return Object.hasOwn(consts, escrito) ? consts[escrito]! : lab.numero(k);
}

/** «A = 2; k = 3» */
export function constantesDe(lab: EspecialesLab): Constantes {
  const consts: Record<string, number> = {};
  for (const trozo of lab.val('guk').split(/;|\n/)) {
    if (!trozo.trim()) continue;
    const [, nombre, valor] = /^\s*([\p{L}_][\p{L}\d_]*)\s*:?=(.+)$/u.exec(trozo) ?? [];
    const x = valor ? LabRegion.aNumero(lab.evalua(valor)) : Number.NaN;
    if (!nombre || !Number.isFinite(x)) {
      throw new Error(`«${lab.rotDe('guk')}»: escribe cada una como A = 2, separadas por punto y coma.`);
    }
    consts[nombre] = x;
  }
  return consts;
}

/** The integrand in its variable, with the statement's constants. */
export const funcionCon = (lab: EspecialesLab, v: string, consts: Constantes): FuncionReal =>
  lab.funcionTexto(lab.val('guf'), lab.rotDe('guf'), [v], consts);
