import { punto } from '../../core/comun/texto';
import type { GrafoHoja } from '../../core/documento/tipos';
import type { Ambito } from '../../core/evaluador/contexto';
import { evaluate } from '../../core/evaluador/despacho';
import { isComplex, isQuantity, type Valor } from '../../core/evaluador/valores';
import { masAbajo } from '../../core/evaluador/variables';
import { nombreUnico } from '../../core/grafo/nombres';
import { recorre } from '../../core/lenguaje/arbol';
import type { Nodo } from '../../core/lenguaje/tipos';
import { D, dimEq } from '../../core/unidades/dimension';
import { esHercio } from '../../core/unidades/hercio';
import { motivoDe } from '../../kits/comun';
import type { ModeloCircuito } from '../../math/circuito/comun/tipos';
import { ValorCircuito } from '../../math/circuito/valor';
import { expresion } from './lectura';

export const AVISO_W =
  'Falta la frecuencia angular: escríbala en la casilla «ω =» de la barra del circuito (por ejemplo «1000 rad/s» o «2·π·60 Hz»).';

const NOMBRES: ReadonlySet<string> = new Set(['ω', 'omega']);

/** The field gives no frequency: it is empty, or holds the bare symbol and the sheet defines none. */
export function faltaW({ analisis }: Pick<ModeloCircuito, 'analisis'>, hoja: Pick<GrafoHoja, 'definitions'>): boolean {
  const w = analisis.w.trim();
  return !w || (NOMBRES.has(w) && !hoja.definitions().some((d) => NOMBRES.has(d.name)));
}

/** «50 Hz» is typed for what a wall socket has: so many turns, and each of them is 2π. */
export const comoAngular = (w: string): string => w.replace(/^\s*(\d+(?:[.,]\d+)?)\s*([kMG]?Hz)\s*$/, '2·π·$1 $2');

const conAlterna = (m: ModeloCircuito): boolean => m.piezas.some((p) => p.tipo === 'sV');

/** An edit brings the first alternating source into a circuit of direct current. */
export const traeAlterna = (nuevo: ModeloCircuito, antes: ModeloCircuito): boolean =>
  nuevo.analisis.modo === 'cc' && conAlterna(nuevo) && !conAlterna(antes);

/** The scope, in which ω has a value also where the sheet gives it none. */
export function conOmega(ambito: Ambito, w: Valor | null): Ambito {
  if (!w) return ambito;
  const get = (n: string): Valor | undefined => {
    if (!NOMBRES.has(n)) return ambito.get(n);
    try {
      return ambito.get(n) ?? w;
    } catch (e) {
      if (masAbajo(e)) return w;
      throw e;
    }
  };
  return { get, isLocal: (n) => ambito.isLocal?.(n) ?? false, hint: (n) => ambito.hint?.(n) };
}

/** Whether π stands in an expression, or in the formulas that define its names. */
function conPi(expr: Nodo, hoja: Pick<GrafoHoja, 'definitions' | 'nodes'>, vistos = new Set<string>()): boolean {
  const nombres: string[] = [];
  recorre(expr, (n) => void (n.type === 'id' && nombres.push(n.name)));
  if (nombres.some((n) => n === 'pi' || n === 'π')) return true;
  const nuevos = nombres.map(nombreUnico).filter((n) => !vistos.has(n));
  for (const n of nuevos) vistos.add(n);
  return hoja.definitions().some(({ name, id }) => {
    const s = nuevos.includes(nombreUnico(name)) ? hoja.nodes.get(id)?.statement : null;
    return s?.type === 'define' && s.expr !== null && conPi(s.expr, hoja, vistos);
  });
}

export interface LecturaOmega {
  /** In rad/s. */
  w: number | null;
  valor: Valor | null;
  error: string | null;
}

const numeroDe = (v: Valor): number => (isQuantity(v) ? v.si : isComplex(v) && v.im === 0 ? v.re : Number.NaN);

/** A frequency in hertz is as many turns; a formula with π has counted them already. */
function esFrecuencia(v: Valor, expr: Nodo, hoja: GrafoHoja): boolean {
  return isQuantity(v) && esHercio(v.unit) && !conPi(expr, hoja);
}

function lee(w: string, ambito: Ambito, hoja: GrafoHoja): LecturaOmega {
  const falla = (error: string): LecturaOmega => ({ w: null, valor: null, error });
  const { texto } = ValorCircuito.normaliza(w);
  const expr = expresion(texto, hoja);
  const valor = evaluate(expr, ambito, {});
  const n = numeroDe(valor);
  const esAngular = (isQuantity(valor) || isComplex(valor)) && dimEq(valor.dim, D.frec, true);
  if (!esAngular || !Number.isFinite(n)) {
    return falla(
      `La frecuencia angular «${w}» tiene que ser un número en rad/s (por ejemplo «1000 rad/s» o «2·π·60 Hz»).`,
    );
  }
  if (!esFrecuencia(valor, expr, hoja)) return { w: n, valor, error: null };
  const buena = ValorCircuito.cifras(2 * Math.PI * n, 5);
  return falla(
    `La casilla «ω =» dice «${w}», que es una frecuencia f en hercios, no la frecuencia angular: ω = 2·π·f = ${buena} rad/s. Escriba «2·π·${w.trim()}» (o «${punto(buena)} rad/s»).`,
  );
}

/** The angular frequency that the field gives, or why it gives none. */
export function leeOmega(m: ModeloCircuito, ambito: Ambito, hoja: GrafoHoja): LecturaOmega {
  const falla = (error: string): LecturaOmega => ({ w: null, valor: null, error });
  try {
    const leida = lee(m.analisis.w, ambito, hoja);
    return leida.error && faltaW(m, hoja) ? falla(AVISO_W) : leida;
  } catch (e) {
    if (faltaW(m, hoja)) return falla(AVISO_W);
    return falla(`Frecuencia angular: ${ValorCircuito.limpiaMensaje(motivoDe(e))}`);
  }
}
