import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { evaluate } from '../../../../core/evaluador/despacho';
import { FIJOS } from '../../../../core/evaluador/factores';
import { isQuantity } from '../../../../core/evaluador/valores';
import { letrasDe as letrasDeProducto } from '../../../../core/lenguaje/letras';
import { nombresSueltos } from '../../../../core/lenguaje/medidas';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { dimEq } from '../../../../core/unidades/dimension';
import { quantity } from '../../../../core/unidades/magnitud';
import { ambitoAqui, ecuacion, type Igualdad, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';
import { conG, gravedadEncima } from './falta-gravedad';

/** What the letters of a law may measure, taken together. */
const MAX_CASOS = 200;

/** The letters of an equation, mv as m and v. What stands apart behind its number is a unit; the h of 2h/g may be one too. */
function letrasDe(igualdad: Igualdad, e: EstadoFormula): string[] {
  const letras = nombresSueltos({ type: 'equation', ...igualdad }, { aparte: true }).flatMap(
    ({ name }) => (valorAqui(name, e) === undefined && letrasDeProducto(name)) || [name],
  );
  return [...new Set(letras)].filter((n) => !FIJOS.has(n));
}

function midenLoMismo(a: Nodo, b: Nodo, ambito: Ambito): boolean {
  try {
    const [x, y] = [evaluate(a, ambito, {}), evaluate(b, ambito, {})];
    return isQuantity(x) && isQuantity(y) && dimEq(x.dim, y.dim, true);
  } catch {
    return false;
  }
}

/** Whether both sides measure the same with the g of the Earth, and what laws call by the letters that have no value. */
function cuadraConG({ left, right }: Igualdad, abiertas: readonly string[], ambito: Ambito): boolean {
  let casos: Ambito[] = [conG(ambito)];
  for (const letra of abiertas) {
    const mide = letraDeLey(letra)?.mide ?? [];
    casos = casos.flatMap((c) => mide.map((unidad) => capa(c, letra, quantity(1.7, unidad))));
    if (casos.length > MAX_CASOS) return false;
  }
  return casos.some((c) => midenLoMismo(left, right, c));
}

/** m·g·h = ½·m·v² and t = √(2h/g) without a g above: whoever asks for a height or a time may have forgotten it. */
export function gravedadEnEcuacion(e: EstadoFormula): Duda[] | null {
  const { _st, lastResult, latex, _symbolic: s } = e;
  const igualdad = lastResult?.needsSymbolic ? ecuacion(_st) : undefined;
  if (!igualdad || !s || s.pending) return null;
  const letras = letrasDe(igualdad, e);
  if (!letras.includes('g') || valorAqui('g', e) !== undefined) return null;
  const otras = letras.filter((l) => l !== 'g');
  const abiertas = otras.filter((l) => valorAqui(l, e) === undefined);
  // a law in letters that was solved for another one lacks nothing
  if (s.ok && s.variable !== 'g' && abiertas.length === otras.length) return null;
  if (!cuadraConG(igualdad, abiertas, ambitoAqui(e))) return null;
  // it was what somebody looked for
  if (s.ok && s.variable === 'g' && /= ?9[.,][78]/.test(s.dicho ?? '')) return null;
  return [{ aviso: '«g» no tiene valor más arriba.', aLaVista: true, otra: gravedadEncima(latex) }];
}
