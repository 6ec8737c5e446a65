import { isFn } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { enCorto } from '../../definiciones/forma';
import { NUMEROS } from '../../definiciones/incognitas';
import { formulaDe, ultimoAntes, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Otra } from '../lecturas';

const esNumero = (n: Nodo): boolean =>
  n.type === 'num' || ((n.type === 'neg' || n.type === 'group') && esNumero(n.arg));

/** The y of «y(40)» and «y′» in a formula. */
function llamadas(s: Sentencia): Set<string> {
  const nombres = new Set<string>();
  // y′ = 2y below y = x² asks for another y
  if (s.type === 'equation' || ('expr' in s && s.expr?.type === 'cmp')) return nombres;
  const apunta = (n: Nodo): void => void (n.type === 'id' && !n.unitHint && nombres.add(n.name));
  for (const nodo of nodosDe(s)) {
    recorre(nodo, (n) => {
      if (n.type === 'prime') apunta(n.arg);
      if (n.type === 'bin' && n.implicit && n.right.type === 'group' && esNumero(n.right)) {
        const { left } = n;
        apunta(left.type === 'bin' && left.implicit ? left.right : left);
      }
      return undefined;
    });
  }
  return nombres;
}

/** What a line above says that a name is, where that hangs on one letter: the x of «y := 0,75x + 12». */
function dicho(s: Sentencia | null, nombre: string): string | null {
  const expr = s?.type === 'define' && s.name === nombre && !s.params ? s.expr : null;
  const [letra, ...mas] = expr ? [...freeNames(expr).vars].filter((l) => !NUMEROS.has(l)) : [];
  return letra && mas.length === 0 && /^[a-z]$/.test(letra) && letra !== nombre ? letra : null;
}

interface ComoRegla {
  f: string;
  x: string;
  otra: Otra;
}

/**
 * «y(40) =» and «y′ =» below y := 0,75x + 12: who writes so has a function in mind, which one press
 * makes of that line. Not where another formula counts with the number that y is.
 */
export function comoRegla(e: EstadoFormula): ComoRegla | null {
  const { _st: s, doc, id } = e;
  if (!s) return null;
  for (const f of llamadas(s)) {
    const valor = valorAqui(f, e);
    const linea = valor && isFn(valor) ? undefined : ultimoAntes(e, ({ statement }) => dicho(statement, f) !== null);
    const x = linea && dicho(linea.statement, f);
    const escrita = linea && formulaDe(linea.id, e);
    const usada = [...doc.graph.nodes.values()].some(
      (n) => n.id !== id && n.id !== linea?.id && n.reads.has(f) && !(n.statement && llamadas(n.statement).has(f)),
    );
    if (!linea || !x || !escrita || usada) continue;
    const [, cabeza, regla] = /^([^=]*?)\s*\\coloneqq?(?![a-z])\s*([^=]+)$/s.exec(escrita) ?? [];
    if (!cabeza || !regla) continue;
    const latex = `${cabeza}\\left(${x}\\right)\\coloneq ${regla}`;
    const ayuda = 'Define la función donde está escrita';
    return { f, x, otra: { boton: enCorto(latex), latex, en: linea.id, ayuda } };
  }
  return null;
}
