import { queToma } from '../../../../core/evaluador/funciones/toma';
import { isConjunto } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCall } from '../../../../core/lenguaje/tipos';
import { tomaDatos } from '../../../../kits/coma-decimal';
import { ambitoAqui, formulaDe, ultimoAntes, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda, Otra } from '../lecturas';

/** What comes out the same however often a value is there. */
const SIN_CONTAR = /^(?:min|max|recorrido|gcd|lcm)$/;
const LLAVES = String.raw`(?:\\left)?\\(?:lbrace|\{)((?:(?!\\left|\\right|\\rbrace|\\\})[\s\S])*)(?:\\right)?\\(?:rbrace|\})`;

/** The same with the data as a list; empty where the braces stand elsewhere. */
function entreCorchetes(latex: string | null, tras: string): string {
  const llaves = new RegExp(`(?<=${tras}\\s*)${LLAVES}`, 'gu');
  const otra = latex?.replace(llaves, (_, dentro: string) => `\\left\\lbrack ${dentro}\\right\\rbrack`);
  return otra && otra !== latex ? otra : '';
}

const cuentaDatos = ({ name, rawName }: NodoCall, e: EstadoFormula): boolean =>
  !SIN_CONTAR.test(name) &&
  (name === 'frecuencias' || tomaDatos(queToma(name))) &&
  valorAqui(rawName ?? name, e) === undefined;

/** Whether braces written above or here hold a value more than once. */
function repite(n: Nodo | null | undefined, e: EstadoFormula, id = e.id): boolean {
  if (n?.type !== 'set') return false;
  const value = valorCon(n, ambitoAqui({ id, doc: e.doc }));
  return isConjunto(value) && value.elems.length < n.elems.length;
}

const AYUDA = 'Escribe los datos entre corchetes, como una lista';

/** The formula that gives a name its data in braces, with brackets. */
function comoLista(nombre: string, e: EstadoFormula): { latex: string; en: string } | null {
  const dada = isConjunto(valorAqui(nombre, e))
    ? ultimoAntes(e, ({ writes }) => [writes].flat().includes(nombre))
    : undefined;
  const latex = dada && entreCorchetes(formulaDe(dada.id, e), String.raw`\\coloneq`);
  return latex ? { latex, en: dada.id } : null;
}

/** «suma(x·f)» of data in braces: nothing is calculated with sets. */
export function cuentaConLlaves(e: EstadoFormula): Otra | null {
  const nombres: string[] = [];
  for (const nodo of nodosDe(e._st)) {
    recorre(nodo, (n) => {
      if (n.type === 'call' && cuentaDatos(n, e)) nombres.push(...n.args.flatMap((a) => [...freeNames(a).vars]));
      return undefined;
    });
  }
  const [otra] = nombres.flatMap((n) => comoLista(n, e) ?? []);
  return otra ? { boton: 'Ponerlos', ayuda: AYUDA, ...otra } : null;
}

/** «media({5; 5; 8})»: who writes data in braces means all of them, and a set has each value once. */
export function datosRepetidos(e: EstadoFormula): Duda | null {
  let otra: { latex: string; en?: string } | undefined;
  const mira = ({ name, rawName = name, args: [datos] }: NodoCall): void => {
    if (repite(datos, e)) otra = { latex: entreCorchetes(e.latex, String.raw`${rawName}\}?\\left\(`) };
    if (datos?.type !== 'id' || !isConjunto(valorAqui(datos.name, e))) return;
    const dada = ultimoAntes(e, ({ writes }) => [writes].flat().includes(datos.name));
    const s = dada?.statement;
    if (!dada || s?.type !== 'define' || !repite(s.expr, e, dada.id)) return;
    otra = comoLista(datos.name, e) ?? { latex: '' };
  };
  for (const nodo of nodosDe(e._st)) {
    recorre(nodo, (n) => {
      if (!otra && n.type === 'call' && cuentaDatos(n, e)) mira(n);
      return undefined;
    });
  }
  if (!otra) return null;
  const aviso = 'Entre llaves hay un conjunto, donde los datos repetidos cuentan una sola vez.';
  return { aviso, aLaVista: true, ...(otra.latex && { otra: { boton: 'Contarlos todos', ayuda: AYUDA, ...otra } }) };
}
