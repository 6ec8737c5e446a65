import { constantesDe } from '../../../../core/evaluador/constante-o-letra';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { comoEnLeyes, queMiden } from '../../../../core/evaluador/miden';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import type { NodoCmp } from '../../../../core/lenguaje/tipos';
import { dimEq } from '../../../../core/unidades/dimension';
import type { Dim, Quantity } from '../../../../core/unidades/tipos';
import { incognitas } from '../../definiciones/incognitas';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
import { leyCon, leyPara } from '../../definiciones/por-su-ley';
import { sinPegar } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  type Igualdad,
  igualdadDe,
  type Sitio,
  ultimoAntes,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';

/** The sheet above a formula as it would be if what «=» gives counted. */
function conLoDado(e: Sitio): Sitio {
  const dado = loDado(e);
  return { id: e.id, doc: dado ? comoSiContara(dado, e).doc : e.doc };
}

const igualados = ({ left, right }: Igualdad, sitio: Sitio): NodoCmp => ({
  type: 'cmp',
  op: '=',
  left: sinPegar(left, sitio),
  right: sinPegar(right, sitio),
});

/** What a name measures by a law above whose other letters all have their values, or would have them: g = G·M/R². */
export function mideEnSuLey(nombre: string, e: Sitio): Dim | null {
  const sitio = conLoDado(e);
  const nodo = leyCon(nombre, sitio, (n) => valorAqui(n, sitio) !== undefined);
  const ley = nodo && leyPara(nombre, nodo, sitio);
  return (ley && queMiden([igualados(ley, sitio)], [nombre], ambitoAqui(sitio))?.get(nombre)?.dim) ?? null;
}

/** As measured or rounded in class. */
const esEsa = (v: Valor, fisica: Quantity): boolean =>
  isQuantity(v) && dimEq(v.dim, fisica.dim, true) && Math.abs(v.si / fisica.si - 1) < 0.03;

/**
 * What a name without value that a constant of physics has too stands for in the last law above that holds it: the R of
 * P·V = n·R·T is the constant, and that of V = I·R a letter. Null where no law tells. What «=» gives counts.
 */
export function enSuLey(nombre: string, e: Sitio): 'constante' | 'letra' | null {
  const fisica = constanteFisica(nombre);
  if (!fisica) return null;
  const sitio = conLoDado(e);
  const ambito = ambitoAqui(sitio);
  const letrasDe = (lados: Igualdad): string[] => incognitas(lados, sitio, nombre);
  const nodo = ultimoAntes(e, (n) => {
    const lados = leyPara(nombre, n, e, igualdadDe);
    const letras = lados ? letrasDe(lados) : [];
    return letras.length > 1 && letras.includes(nombre);
  });
  const ley = nodo && leyPara(nombre, nodo, e, igualdadDe);
  if (!ley) return null;
  const cmp = igualados(ley, sitio);
  const { left, right } = cmp;
  // c = λ·f, of light or of sound
  const suyo = left.type === 'id' && left.name === nombre ? valorCon(right, ambito) : undefined;
  if (suyo !== undefined) return esEsa(suyo, fisica) ? 'constante' : 'letra';
  const abiertas = letrasDe(ley).filter(
    (n) => n !== nombre && valorAqui(n, sitio) === undefined && !constanteFisica(n),
  );
  const miden = comoEnLeyes(abiertas, ambito).flatMap((caso) => queMiden([cmp], [nombre], caso)?.get(nombre) ?? []);
  if (miden.length === 0) return constantesDe(cmp, ambito).includes(nombre) ? 'constante' : null;
  return miden.some(({ dim }) => dimEq(dim, fisica.dim, true)) ? 'constante' : 'letra';
}
