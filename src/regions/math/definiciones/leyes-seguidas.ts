import { significaAlgo } from '../../../core/evaluador/nombres';
import type { Valor } from '../../../core/evaluador/valores';
import { nombreConTodoDado } from './asigna';
import { comoDefinicion } from './como-definicion';
import { NUMEROS, nombresDe, sinMedidas } from './incognitas';
import { comoSiContara } from './lo-dado';
import { datoDe, hayPreguntaEntre } from './pregunta';
import { dadaConIgual, ecuacion, formulaDe, type NodoHoja, resultadoAqui, type Sitio, valorAqui } from './sitio';

/** A formula as it is read at a place of the sheet, below the definitions that its letters need there. */
interface Seguida {
  encima: readonly string[];
  /** What they give their values. */
  nombres: readonly string[];
  sitio: Sitio;
}

/** What «n = m/M» gives the n, where it counts. */
interface Dada {
  valor: Valor;
  id: string;
}

/** What a formula counts with: the m and the M of n = m/M. Solved for a letter, it needs all others. */
function letrasDe({ _st: s, ...sitio }: Sitio, pedida: string | undefined, vale: (n: string) => boolean): string[] {
  const { left, right } = ecuacion(s) ?? {};
  const calculo = right ?? (s?.type === 'eval' || s?.type === 'define' ? s.expr : null);
  const lados = [...(pedida !== undefined && left ? [left] : []), ...(calculo ? [calculo] : [])];
  const letras = lados.flatMap((lado) => nombresDe(sinMedidas(lado, { ...sitio, _st: s }, vale), sitio, pedida, vale));
  return letras.filter((n) => n !== pedida);
}

/**
 * c = n/V below n = m/M and the data of both: n := m/M has to stand above it, and above that the laws of its own letters. Null
 * where one of them gives no value yet: until then its letter is no unit either. `de`: where the formula stands. `pedida`: the
 * letter for which it is solved.
 */
export function conSusLeyes(escrita: string, de: string, aqui: Sitio, pedida?: string): Seguida | null {
  const dadas = new Map<string, Dada>();
  const encima: string[] = [];
  const leida = (formula: string): Sitio => {
    const nombres = [...dadas].map(([n, d]) => [n, { ...d, esMatriz: false, esRespuesta: false, lee: [] }] as const);
    const { doc, lee } = comoSiContara({ nombres: new Map(nombres) }, aqui);
    return { id: aqui.id, doc, _st: lee(formula) };
  };
  /** `enCurso`: the lines that wait for it. */
  const sigue = (formula: string, enCurso: readonly string[]): Sitio | null => {
    const sitio = leida(formula);
    const suLey = (n: string): NodoHoja | undefined => {
      const ley = NUMEROS.has(n) || valorAqui(n, sitio) !== undefined ? undefined : dadaConIgual(n, aqui);
      // the h of a cone in the exercise before is not that of E = h·f
      return ley && significaAlgo(n) && hayPreguntaEntre(ley.id, enCurso.at(-1)!, aqui) ? undefined : ley;
    };
    const vale = (n: string): boolean => valorAqui(n, sitio) !== undefined || !!suLey(n);
    for (const n of letrasDe(sitio, enCurso.length === 1 ? pedida : undefined, vale)) {
      const ley = dadas.has(n) ? undefined : suLey(n);
      if (!ley) continue;
      const suya = enCurso.includes(ley.id) || datoDe(ley.statement) !== null ? null : formulaDe(ley.id, aqui);
      const alli = suya && sigue(suya, [...enCurso, ley.id]);
      if (!alli || !nombreConTodoDado(alli)) return null;
      const definida = comoDefinicion(suya, alli, true);
      const { value } = resultadoAqui(leida(definida)._st, alli);
      if (!value) return null;
      encima.push(definida);
      dadas.set(n, { valor: value, id: ley.id });
    }
    return leida(formula);
  };
  const sitio = sigue(escrita, [de]);
  return sitio && { encima, nombres: [...dadas.keys()], sitio };
}
