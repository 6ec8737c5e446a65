/*
 * Writes a «según» as a Python match: it fixes what is looked at, turns each case into a pattern
 * or a guard, and hands the bodies back to the caller to write. Whether values are compared as
 * texts is decided once, in the Sujeto, for all cases. The heads are gathered before the match is
 * written, so that the list can be cut behind the first one that takes everything.
 */
import { motivoDe } from '../../../kits/comun';
import { normalizaTexto } from '../bloques/corre/compara';
import { leeCaso, type Prueba } from '../bloques/lee/caso';
import { literal } from '../bloques/lee/comillas';
import type { Bloque, NodoPrograma, RamaPrograma } from '../bloques/tipos';
import type { Escritor } from './escritor';
import type { Estado } from './estado';
import { comparable, esTexto, formula } from './formula';

const SIGNOS: Readonly<Record<string, string>> = { '=': '==', '≠': '!=', '≤': '<=', '≥': '>=' };
/**
 * Only these may stand as a pattern. A bare name behind case would capture the value and match
 * anything, so a k goes into a guard instead: case _ if x == k:.
 */
const PATRON = /^(?:-?\d+(?:\.\d+)?|"(?:[^"\\{}]|\\.)*")$/;

/** What a «según» looks at: its Python, and whether it is compared as a text. */
interface Sujeto {
  py: string;
  conTextos: boolean;
}

interface Escrita {
  patron?: string;
  guarda?: string;
}

function valor(txt: string, { conTextos }: Sujeto, e: Estado): string {
  const lit = literal(txt);
  if (!conTextos) return formula(txt, e);
  return lit !== null && !/[{}]/.test(lit) ? JSON.stringify(normalizaTexto(lit)) : comparable(txt, e);
}

function prueba(p: Exclude<Prueba, { tipo: 'otro' }>, sujeto: Sujeto, e: Estado): Escrita {
  if (p.tipo === 'rango') return { guarda: `${formula(p.a, e)} <= ${sujeto.py} <= ${formula(p.b, e)}` };
  const v = valor(p.txt, sujeto, e);
  if (p.tipo === 'igual' || p.op === '=') return PATRON.test(v) ? { patron: v } : { guarda: `${sujeto.py} == ${v}` };
  return { guarda: `${sujeto.py} ${SIGNOS[p.op] ?? p.op} ${v}` };
}

/** The head of a case; null when it does not read. */
function cabeza(caso: RamaPrograma, sujeto: Sujeto, e: Estado): string {
  const pruebas = leeCaso(caso.txt);
  const escritas = pruebas.flatMap((p) => (p.tipo === 'otro' ? [] : prueba(p, sujeto, e)));
  if (escritas.length < pruebas.length) return 'case _:';
  if (escritas.every((p) => p.patron)) return `case ${escritas.map((p) => p.patron).join(' | ')}:`;
  // Ranges have no pattern, so one of them turns the whole case into a guard: for x, the tests 1
  // and 5 to 7 give case _ if x == 1 or 5 <= x <= 7:.
  const guardas = escritas.map((p) => p.guarda ?? `${sujeto.py} == ${p.patron}`);
  return `case _ if ${guardas.join(' or ')}:`;
}

const conTextos = (n: Bloque<'segun'>, e: Estado): boolean =>
  esTexto(n.txt, e) || n.casos.some((c) => /^\s*["“«]/.test(c.txt));

function mira(n: Bloque<'segun'>, nivel: number, e: Estado, w: Escritor): Sujeto {
  if (conTextos(n, e)) {
    w.linea(nivel, `_valor = ${comparable(n.txt, e)}`);
    return { py: '_valor', conTextos: true };
  }
  const py = formula(n.txt, e);
  // A plain name can be read again in each guard; anything else is computed once into _valor,
  // ahead of the match.
  if (/^[\p{L}_][\p{L}\p{N}_]*$/u.test(py)) return { py, conTextos: false };
  w.linea(nivel, `_valor = ${py}`);
  return { py: '_valor', conTextos: false };
}

/** A «según» as a match. Behind a case that takes everything Python allows no other, and none would be reached. */
export function segun(
  n: Bloque<'segun'>,
  nivel: number,
  e: Estado,
  w: Escritor,
  cuerpo: (lista: NodoPrograma[], nivel: number) => void,
): void {
  const sujeto = mira(n, nivel, e, w);
  const casos: [cabeza: string, cuerpo: NodoPrograma[]][] = [];
  for (const caso of n.casos) {
    // A case that throws is left out with its reason as a comment, and the others are still
    // written.
    try {
      casos.push([cabeza(caso, sujeto, e), caso.cuerpo]);
    } catch (error) {
      w.comentario(nivel, motivoDe(error));
    }
  }
  if (n.otro) casos.push(['case _:', n.otro]);
  // A match with no case is a syntax error in Python.
  if (!casos.length) {
    w.linea(nivel, 'pass');
    return;
  }
  const ultimo = casos.findIndex(([py]) => py === 'case _:');
  w.linea(nivel, `match ${sujeto.py}:`);
  for (const [py, lista] of ultimo < 0 ? casos : casos.slice(0, ultimo + 1)) {
    w.linea(nivel + 1, py);
    cuerpo(lista, nivel + 2);
  }
}
