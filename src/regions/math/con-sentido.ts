import { Evaluator } from '../../core/evaluador';
import { isQuantity } from '../../core/evaluador/valores';
import { Units } from '../../core/unidades';
import type { Quantity } from '../../core/unidades/tipos';
import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { mideComo } from '../../math/formulas/unidad-de-variable';
import { valorAqui } from './asigna';
import type { Duda, Lee } from './lecturas';
import type { EstadoFormula } from './vista';

const LETRA = `([${[...UNIDADES_DE_LETRA].join('')}])`;
const POTENCIA = String.raw`(\^\{?[23]\}?)?`;
const ACABA = String.raw`(?=\s*(?:$|[=+\-)}]|\\right))`;
/** «s/2 s», where the blank ended the fraction. */
const TRAS_FRACCION = new RegExp(
  String.raw`(\\frac\{[^{}]*\}\{(?:\d|\{,\}|\.)+)\}(?:\\,)*${LETRA}${POTENCIA}${ACABA}`,
  'g',
);
/** «2m²», «20N + 5N». */
const PEGADA = new RegExp(
  String.raw`(?<=(?:^|[^\p{L}_\d.}]|\\[a-z]+)(?:\d|\{,\}|\.)+)(?:\\,)*${LETRA}${POTENCIA}${ACABA}`,
  'gu',
);

/** «v²/2 g», where the blank ended the fraction, and people mean v²/(2g). */
const FACTOR_DETRAS = new RegExp(
  String.raw`(\\frac\{(?!(?:\d|\{,\}|\.)+\})(?:[^{}]|\{[^{}]*\})*\}\{(?:\d|\{,\}|\.)+)\}(?:\\,)*([a-zA-Z](?:_(?:\w|\{\w+\}))?)${ACABA}`,
  'g',
);
const enDenominador = (latex: string): string => latex.replace(FACTOR_DETRAS, '$1$2}');

const comoUnidades = (latex: string): string =>
  latex
    .replace(TRAS_FRACCION, (_, antes: string, u: string, n = '') => `${antes}\\,\\mathrm{${u}}${n}}`)
    .replace(PEGADA, (_, u: string, n = '') => `\\,\\mathrm{${u}}${n}`);

/** Whether a value is what its name is used for, or at least something that has a name itself. */
function tieneSentido(q: Quantity, nombre: string | undefined): boolean {
  const suyo = nombre === undefined ? null : mideComo(nombre, q);
  return suyo ?? (q.isDimensionless() || Units.magnitudDe(q.dim) !== '');
}

/**
 * «v := s/2 s» in square metres, «A := 2m²» in square kilograms: the letters were read as the sheet's variables, and only
 * as units do they give something that makes sense.
 */
export function comoUnidadesConSentido(e: EstadoFormula, lee: Lee): Duda[] | null {
  const { latex, lastResult, id, doc } = e;
  const valor = lastResult?.value;
  if (!isQuantity(valor) || id === undefined || !doc) return null;
  const nombre = typeof lastResult?.writes === 'string' ? lastResult.writes : undefined;
  const [enUnidades, abajo] = [comoUnidades(latex), enDenominador(latex)];
  if ((enUnidades === latex && abajo === latex) || tieneSentido(valor, nombre)) return null;
  const tapadas = [...enUnidades.matchAll(/\\mathrm\{(.)\}/g)].map((m) => m[1]!);
  const letra = tapadas.find((l) => valorAqui(l, e) !== undefined);
  const detras = FACTOR_DETRAS.exec(latex)?.[2];
  FACTOR_DETRAS.lastIndex = 0;
  const lecturas = [
    { otro: abajo, aviso: detras && `«${detras}» se leyó fuera de la fracción.` },
    { otro: enUnidades, aviso: letra && `«${letra}» se leyó como tu variable, no como la unidad.` },
  ];
  for (const { otro, aviso } of lecturas) {
    const leida = aviso && otro !== latex ? lee(otro) : null;
    const { value } = leida ? Evaluator.runStatement(leida, doc.graph.scopeFor(id)) : {};
    if (!isQuantity(value) || !tieneSentido(value, nombre)) continue;
    const boton = `Son ${comaEnTexto(Units.format(value, { sig: 4 }).texto)}`;
    return [{ aviso: aviso!, aLaVista: true, otra: { boton, latex: otro, ayuda: 'Lee así la fórmula' } }];
  }
  return null;
}
