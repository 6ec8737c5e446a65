import { nombreUnico } from '../../core/grafo/nombres';
import type { EspecGrafo, Respuesta } from '../../core/grafo/tipos';
import { type Hoja, lecturasDe } from '../../math/formulas/lectura-llana';
import type { Modelo } from '../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../math/vectores/tarjeta';
import { type Evaluado, evaluaTodos, type Lugar, nombresPropios, textoDe } from './lecturas';

/** The pieces of a model that the sheet has to read: of vectors, and of the factors of operations. */
function trozos({ vectores, operaciones }: Modelo): string[] {
  const ids = new Set(vectores.map((v) => v.id));
  const escalares = operaciones.flatMap((o) => [...o.args, ...(o.coef ?? []), o.constante ?? []].flat());
  return [
    ...vectores.flatMap((v) => T.trozosDeHoja(textoDe(v), v.deHoja)),
    ...escalares.filter((a): a is string => typeof a === 'string' && !ids.has(a)),
  ];
}

/** What a region reads of the sheet and gives it. */
export function especDe(m: Modelo, hoja: Hoja, evalua: EspecGrafo['evalFn']): EspecGrafo {
  const propios = [...nombresPropios(m.vectores).keys()];
  const { reads, funcs, posibles } = lecturasDe(
    trozos(m).map((t) => [t, []] as const),
    hoja,
  );
  // A vector of the sheet may carry the name of one of ours: it is the one above that it draws.
  const deHoja = m.vectores.filter((v) => v.deHoja).map((v) => T.plano(textoDe(v)));
  const suyos = new Set(propios.filter((n) => !deHoja.includes(n)).map(nombreUnico));
  const leidos = [...reads].filter((n) => !suyos.has(nombreUnico(n)));
  return { reads: leidos, funcs, posibles, writes: propios, evalFn: evalua };
}

/** The values of a region's names. What its screen needs of the readings goes along. */
export function responde(m: Modelo, lugar: Lugar): Respuesta & { extra: Evaluado } {
  const { lect, errores, valores, fallos } = evaluaTodos(m, lugar);
  const nombres = [...nombresPropios(m.vectores).keys()];
  const [unico] = nombres;
  return {
    ...(unico && nombres.length === 1 && Object.hasOwn(valores, unico) && { value: valores[unico] }),
    valores,
    errores: fallos,
    error: null,
    display: null,
    kind: 'vectores',
    extra: { lect, errores },
  };
}
