import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import { enCorto } from '../../definiciones/forma';
import { esSoloMedida } from '../../definiciones/incognitas';
import {
  ambitoAqui,
  antes,
  dadaConIgual,
  deDonde,
  ecuacion,
  formulaDe,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { estropeaDebajo } from '../debajo';
import type { Duda } from '../lecturas';

/** The names that stand right before a number in parentheses, read as products, each with that number: the y of «y(4)». */
function conArgumento({ _st: s }: EstadoFormula): Map<string, Nodo> {
  const nombres = new Map<string, Nodo>();
  if (s && 'expr' in s && s.expr)
    recorre(s.expr, (n) => {
      if (n.type !== 'bin' || !n.implicit) return;
      const grupo = n.right.type === 'pow' ? n.right.base : n.right;
      const delante = n.left.type === 'bin' && n.left.op === '*' ? n.left.right : n.left;
      if (delante.type === 'id' && grupo.type === 'group' && esSoloMedida(grupo.arg))
        nombres.set(delante.name, grupo.arg);
    });
  return nombres;
}

/** The letter of a rule, where it has no other. */
function letraDe(regla: Nodo, esLibre: (nombre: string) => boolean): string | null {
  const [x, otra] = [...freeNames(regla).vars].filter(esLibre);
  return x?.length === 1 && !otra ? x : null;
}

/**
 * «y = 2x + 3» stands below an older y = 3: y(4) is no product where the rule comes to such a value as y has. In the F(3 m) of a
 * work, below F = m·a, it does not.
 */
function letraDeNueva(vale: Valor, argumento: Nodo | undefined, regla: Nodo, e: EstadoFormula): string | null {
  // what an equation has found is no datum of the rule
  const x = letraDe(regla, (n) => deDonde(n, e).every(({ hallazgo }) => hallazgo?.nombres.includes(n)));
  // y′ has no argument, and no other reading
  if (!argumento) return isQuantity(vale) ? x : null;
  const ambito = ambitoAqui(e);
  const en = valorCon(argumento, ambito);
  const daria = valorCon(regla, { ...ambito, get: (n) => (n === x ? en : ambito.get(n)) });
  // h = 20t − 5t² is a rule of numbers, also below h = 5 m
  return isQuantity(vale) && isQuantity(daria) && (dimEq(vale.dim, daria.dim) || daria.isDimensionless()) ? x : null;
}

/** «y = x³ − 3x» above, and y(2) or y′ here: a press makes it the function that the formula takes it for. */
export function reglaEscrita(f: string | null, e: EstadoFormula, argumento?: Nodo): Duda | null {
  const dada = f === null ? undefined : dadaConIgual(f, e);
  const regla = ecuacion(dada?.statement)?.right;
  if (f === null || !dada || !regla) return null;
  const vale = valorAqui(f, e);
  const esNueva = deDonde(f, e).every(({ order }) => antes(order, dada.order));
  if (vale && !esNueva) return null;
  const x = vale ? letraDeNueva(vale, argumento, regla, e) : letraDe(regla, (n) => valorAqui(n, e) === undefined);
  const [cabeza, cuerpo, ...mas] = formulaDe(dada.id, e)?.split('=') ?? [];
  if (!x || !cuerpo?.trim() || mas.length > 0) return null;
  const latex = `${cabeza!.trim()}\\left(${x}\\right)\\coloneq ${cuerpo.trim()}`;
  const otra = { boton: enCorto(latex), ayuda: 'Define la función donde está escrita', latex, en: dada.id };
  const aviso = `«${f}» está escrita con «=», y no como una función.`;
  // «2y =» counts with the older value, and would lose it
  if (vale && estropeaDebajo(otra, e)) return { aviso: `${aviso} Se define así: ${otra.boton}.`, aLaVista: true };
  return { aviso, pide: true, aLaVista: true, otra };
}

/** The same where an older value of the name has made a product of it. */
export function reglaTrasValor(e: EstadoFormula): Duda | null {
  for (const [f, argumento] of e.lastResult?.value ? conArgumento(e) : []) {
    const duda = reglaEscrita(f, e, argumento);
    if (duda) return duda;
  }
  return null;
}
