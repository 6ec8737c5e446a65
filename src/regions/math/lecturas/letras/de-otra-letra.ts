import { nameToLatex } from '../../../../core/escritura';
import { toLatex } from '../../../../core/evaluador/muestra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { conHijos } from '../../../../core/lenguaje/arbol';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { freeNames } from '../../../../core/lenguaje/nombres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { comaEnTex } from '../../../../math/formulas/texfmt/coma';
import { enCorto, FUNCION, paraLetra } from '../../definiciones/forma';
import { NUMEROS } from '../../definiciones/incognitas';
import {
  ambitoAqui,
  formulaDe,
  type NodoHoja,
  nodosAntes,
  type Sitio,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import type { MathRegion } from '../../region';
import { lecturaEn } from '../lectura';
import type { Duda, Otra } from '../lecturas';

/** xy is x·y, until something is called so. */
const factores = (nombre: string, e: Sitio): readonly string[] =>
  (valorAqui(nombre, e) === undefined && letrasDe(nombre)) || [nombre];

const letras = (n: Nodo, e: Sitio): string[] =>
  [...freeNames(n).vars].filter((l) => !NUMEROS.has(l)).flatMap((l) => factores(l, e));

/** The sides of a line that says what its letters have to do with each other. */
function lados(s: Sentencia | null | undefined): readonly [Nodo, Nodo] | null {
  if (s?.type === 'define') return s.expr && !s.params ? [{ type: 'id', name: s.name }, s.expr] : null;
  const igualdad = s?.type === 'eval' ? s.alt : s?.type === 'equation' ? s : undefined;
  return igualdad ? [igualdad.left, igualdad.right] : null;
}

const deLaLetra = (letra: string, [izquierda, derecha]: readonly [Nodo, Nodo]): Nodo | undefined =>
  izquierda.type === 'id' && izquierda.name === letra ? derecha : undefined;

/** What the engine has made of «2x + y = 120»: y = 120 − 2x. */
function hallada(id: string, e: Sitio): string {
  const s = (e.doc.regions?.get(id) as MathRegion | undefined)?._symbolic;
  return s && !s.pending && s.ok ? comaEnTex(s.latex) : '';
}

function despejada(letra: string, { id }: NodoHoja, e: Sitio): Nodo | undefined {
  const suyos = lados(lecturaEn(e)(hallada(id, e)));
  return suyos ? deLaLetra(letra, suyos) : undefined;
}

interface Hecha {
  letra: string;
  /** The line that says so. */
  en: string;
  /** What the letter is there; undefined where the line is still to be solved for it. */
  de: Nodo | undefined;
}

/** How the last line above that speaks of a letter makes it of x: the y of y = 120 − 2x and of 2x + y = 120. */
function hechaDe(letra: string, x: string, e: Sitio): Hecha | null {
  const arriba = nodosAntes(e, [Number.NEGATIVE_INFINITY, 0]).filter(
    (n) => n.statement && n.statement.type !== 'empty',
  );
  const nombres = (n: NodoHoja): string[] => (lados(n.statement) ?? []).flatMap((lado) => letras(lado, e));
  const linea = arriba.findLast((n) => nombres(n).includes(letra));
  if (!linea || !nombres(linea).includes(x)) return null;
  // I(x) = 50x is a rule that waits for its «:=», and makes no I of the x
  if (FUNCION.test(formulaDe(linea.id, e) ?? '')) return null;
  const vale = valorAqui(letra, e);
  // a number that was calculated with another x may be meant, but not right below the line that says what it is
  if (vale !== undefined && !(linea === arriba.at(-1) && isQuantity(vale) && vale.isDimensionless())) return null;
  const de = deLaLetra(letra, lados(linea.statement)!) ?? despejada(letra, linea, e);
  if (de) return letras(de, e).includes(x) && !letras(de, e).includes(letra) ? { letra, en: linea.id, de } : null;
  // y = mx + n makes no m of the x: it does where all else is known
  const otras = nombres(linea).filter((l) => l !== letra && l !== x && valorAqui(l, e) === undefined);
  return otras.length === 0 && vale === undefined ? { letra, en: linea.id, de } : null;
}

const desnudo = (n: Nodo): Nodo => (n.type === 'group' ? desnudo(n.arg) : n);

/** A sum goes on in parentheses. */
function entero(de: Nodo): Nodo {
  const n = desnudo(de);
  return n.type === 'neg' || (n.type === 'bin' && /[-+]/.test(n.op)) ? { type: 'group', arg: n } : n;
}

function pon(n: Nodo, letra: string, otro: Nodo, e: Sitio): Nodo {
  if (n.type !== 'id' || n.unitHint) return conHijos(n, (hijo) => pon(hijo, letra, otro, e));
  const todas = factores(n.name, e);
  return todas.includes(letra)
    ? todas
        .map((name): Nodo => (name === letra ? otro : { type: 'id', name }))
        .reduce((left, right) => ({ type: 'bin', op: '*', left, right }))
    : n;
}

/** A fraction comes in parentheses, and its stroke says as much. */
const sinParentesisDeMas = (n: Nodo): Nodo => {
  const dentro = desnudo(n);
  return conHijos(dentro.type === 'bin' && dentro.op === '/' ? dentro : n, sinParentesisDeMas);
};

/** A tree as somebody writes it: 2πr², and no 2·π·r². */
const escribe = (n: Nodo): string =>
  comaEnTex(toLatex(sinParentesisDeMas(n)))
    .replace(/(?<=\d)(?:\\,|\\cdot )(?=(?:\\pi|[a-z])(?![a-zA-Z]))/g, '')
    .replace(/ ([-+]) /g, '$1')
    .replaceAll('\\,', '\\cdot ');

/**
 * «A(x) := x·y» below y = 120 − 2x: the y goes with the x, and whoever derives A would have it stand still. Of time nothing is
 * said: the v of x(t) = v·t is no v₀ + a·t.
 */
function quienesCambian(s: Sentencia | null, e: Sitio): Hecha[] {
  const [x, otra] = (s?.type === 'define' && s.params) || [];
  if (s?.type !== 'define' || !s.expr || !x || otra || x === 't') return [];
  return [...new Set(letras(s.expr, e))].flatMap((letra) => {
    const hecha = letra === x || letra === s.name ? null : hechaDe(letra, x, e);
    const { vars, funcs } = (hecha?.de && freeNames(hecha.de)) || {};
    return hecha && !vars?.has(s.name) && !funcs?.has(s.name) ? hecha : [];
  });
}

/** The function with what its letters are made of, or null where there are none. */
export function conLoQueCambia(latex: string, e: Sitio): string | null {
  const lee = lecturaEn(e);
  const s = lee(latex);
  const hechas = quienesCambian(s, e).flatMap(({ letra, de }) => (de ? { letra, de } : []));
  if (hechas.length === 0 || s?.type !== 'define' || !s.expr) return null;
  const expr = hechas.reduce((n, { letra, de }) => pon(n, letra, entero(de), e), s.expr);
  const escrita = `${latex.slice(0, latex.indexOf('\\coloneq'))}\\coloneq ${escribe(expr)}`;
  // what was written is read as what it was made of, whatever its letters are worth
  const leida = lee(escrita);
  const todas = [s.expr, ...hechas.map(({ de }) => de)].flatMap((n) => letras(n, e));
  const numeros = Object.fromEntries(
    [...new Set(todas)].map((l, i) => [l, valorCon({ type: 'num', value: 1.37 + i / 7 }, ambitoAqui(e))!]),
  );
  const con = (n: Nodo, mas: Record<string, Valor> = {}): Valor | undefined =>
    valorCon(n, conLocales(ambitoAqui(e), { ...numeros, ...mas }));
  const valores = Object.fromEntries(hechas.flatMap(({ letra, de }) => ((v) => (v ? [[letra, v]] : []))(con(de))));
  const [a, b] = [con(s.expr, valores), leida?.type === 'define' && leida.expr ? con(leida.expr) : undefined];
  return isQuantity(a) && isQuantity(b) && Math.abs(a.si - b.si) <= 1e-9 * Math.abs(a.si) ? escrita : null;
}

/** The same in words, with the press that writes it, or that solves the line above for that letter. */
export function letraQueCambia(e: Sitio & { latex: string }): Duda | null {
  const s = e._st;
  const hechas = s?.type === 'define' && s.params ? quienesCambian(s, e) : [];
  const [primera] = hechas;
  if (!primera) return null;
  const latex = conLoQueCambia(e.latex, e);
  const dichas = hechas.flatMap(({ letra, de }) => (de ? enCorto(`${letra}=${escribe(de)}`) : []));
  const sinDespejar = hechas.find(({ de }) => !de);
  // of y = ±√(100 − x²) somebody has to choose one
  const tieneVarias = sinDespejar && hallada(sinDespejar.en, e).startsWith(`${nameToLatex(sinDespejar.letra)} =`);
  const ecuacion = sinDespejar && !tieneVarias && formulaDe(sinDespejar.en, e);
  const otra: Otra | undefined = latex
    ? { boton: `Con ${dichas.join(', ')}`, latex, ayuda: 'Escribe en la función lo que vale esa letra' }
    : ecuacion
      ? { ...paraLetra(ecuacion, sinDespejar.letra), en: sinDespejar.en }
      : undefined;
  const aviso = `«${primera.letra}» cuenta aquí como un número fijo: más arriba depende de ${(s as { params: string[] }).params[0]}.`;
  return { aviso, aLaVista: true, ...(otra && { otra }) };
}
