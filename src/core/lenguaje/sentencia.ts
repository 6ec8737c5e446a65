import { esDeParticula } from '../unidades/lee';
import { Lector } from './analiza';
import { letrasAnteParentesis } from './escalon';
import { ALIAS, CONTRARIA, TAPABLES } from './funciones';
import { toText } from './imprime';
import { conLetraE } from './letra-e';
import { freeNames } from './nombres';
import type { Nodo, OpcionesLectura, Sentencia, SentenciaDefine } from './tipos';

/** Reads one line of plain formula text. Throws an ErrorLectura with a Spanish message. */
export function parse(texto: string | null | undefined, opciones: OpcionesLectura = {}): Sentencia {
  // In composed form the ohm, kelvin and ångström signs are the letters that people type.
  const escrito = String(texto ?? '').normalize('NFC');
  const leida = sentencia(escrito, opciones);
  const letras = letrasAnteParentesis(leida);
  const esVariable = (n: string): boolean => letras.has(n) || opciones?.esVariable?.(n) === true;
  const suyas = letras.size > 0 ? { ...opciones, esVariable } : opciones;
  const s = letras.size > 0 ? sentencia(escrito, suyas) : leida;
  const conLetra = /\d[eE][+\-−]/.test(escrito) ? conLetraE(escrito, s, (n) => opciones?.liga?.(n) === true) : null;
  return conLetra === null ? s : sentencia(conLetra, suyas);
}

function sentencia(escrito: string, opciones: OpcionesLectura): Sentencia {
  const lector = new Lector(escrito, opciones ?? {});
  if (lector.acabo()) return { type: 'empty' };
  if (esDefinicion(lector)) return definicion(lector);
  const expr = lector.expresion();
  if (lector.toma('->')) return { type: 'symbolic', expr, tail: lector.resto() };
  if (lector.toma('=')) return igualdad(lector, expr, opciones?.isUnit);
  lector.alFinal();
  return { type: 'eval', expr, unit: null, bare: true };
}

function esDefinicion(lector: Lector): boolean {
  if (lector.actual.type !== 'id') return false;
  return lector.es(':=', lector.mira(1)) || (lector.es('(', lector.mira(1)) && esCabeceraDeFuncion(lector));
}

/** After the first name: "(", names separated by commas, ")" and ":=". */
function esCabeceraDeFuncion(lector: Lector): boolean {
  let k = 2;
  if (!lector.es(')', lector.mira(k))) {
    while (lector.mira(k).type === 'id' && lector.es(',', lector.mira(k + 1))) k += 2;
    if (lector.mira(k++).type !== 'id') return false;
  }
  return lector.es(')', lector.mira(k)) && lector.es(':=', lector.mira(k + 1));
}

function definicion(lector: Lector): SentenciaDefine {
  const name = lector.avanza().value;
  if (name === 'overline') {
    lector.falla(
      'Un nombre no lleva raya encima: es el conjugado de un número complejo. Llama a la media x_m, por ejemplo.',
    );
  }
  const params = lector.toma('(') ? parametros(lector) : null;
  lector.espera(':=');
  if (lector.acabo())
    return conIncognita({ type: 'define', name, params, expr: null, show: false, unit: null, incomplete: true });
  const expr = lector.expresion();
  const show = lector.toma('=');
  const unit = show && !lector.acabo() ? lector.expresion() : null;
  const symbolic = !show && lector.toma('->');
  lector.alFinal();
  return conIncognita({ type: 'define', name, params, expr, show: show || symbolic, unit, symbolic });
}

const DIEZ: Nodo = { type: 'num', value: 10, text: '10' };

/** What undoes a function, applied to a value; null for those of the sheet. */
function deshace(funcion: string, valor: Nodo): Nodo | null {
  const contraria = CONTRARIA.get(funcion);
  if (contraria) return { type: 'call', name: contraria, args: [valor], rawName: contraria };
  return funcion === 'log' ? { type: 'pow', base: DIEZ, exp: { type: 'group', arg: valor } } : null;
}

/** cos φ := 0,8 is a datum of φ, as power factors are given: no cosine is 0,8 from here on. */
function conIncognita(s: SentenciaDefine): SentenciaDefine {
  const [letra, otra] = s.params ?? [];
  if (!letra || otra || freeNames(s.expr).vars.has(letra)) return s;
  const expr = deshace(ALIAS.get(s.name) ?? TAPABLES.get(s.name) ?? s.name, s.expr ?? DIEZ);
  return expr ? { ...s, name: letra, params: null, expr: s.expr && expr, deFuncion: true } : s;
}

function parametros(lector: Lector): string[] {
  const nombres: string[] = [];
  while (!lector.toma(')')) {
    nombres.push(lector.avanza().value);
    lector.toma(',');
  }
  return nombres;
}

/** What stands after "expression =": nothing, a target unit or the other side of an equation. */
function igualdad(lector: Lector, left: Nodo, esUnidad: OpcionesLectura['isUnit']): Sentencia {
  if (lector.acabo()) return { type: 'eval', expr: left, unit: null };
  const right = lector.expresion();
  if (lector.toma('->')) return { type: 'equation', left, right, symbolic: true, tail: lector.resto() };
  lector.alFinal();
  if (!(esExpresionDeUnidad(right, esUnidad) || esUnidadDeParticula(right)) || !tieneNombre(right))
    return { type: 'equation', left, right };
  return { type: 'eval', expr: left, unit: right, alt: { type: 'equation', left, right } };
}

function esExpresionDeUnidad(nodo: Nodo, esUnidad: OpcionesLectura['isUnit']): boolean {
  let n = nodo;
  for (;;) {
    if (n.type === 'num') return true;
    if (n.type === 'id') return !esUnidad || esUnidad(n.name);
    if (n.type === 'group') n = n.arg;
    else if (n.type === 'pow') return esExponente(n.exp) && esExpresionDeUnidad(n.base, esUnidad);
    else if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/') || !esExpresionDeUnidad(n.right, esUnidad))
      return false;
    else n = n.left;
  }
}

/** The c of MeV/c² is no unit by itself. */
const esUnidadDeParticula = (n: Nodo): boolean =>
  n.type === 'group' ? esUnidadDeParticula(n.arg) : n.type === 'bin' && n.op === '/' && esDeParticula(toText(n));

const esExponente = (n: Nodo): boolean =>
  n.type === 'num' || n.type === 'group' || (n.type === 'neg' && n.arg.type === 'num');

function tieneNombre(nodo: Nodo): boolean {
  let n = nodo;
  for (;;) {
    if (n.type === 'id') return true;
    if (n.type === 'group' || n.type === 'neg') n = n.arg;
    else if (n.type === 'pow') n = n.base;
    else if (n.type !== 'bin' || tieneNombre(n.right)) return n.type === 'bin';
    else n = n.left;
  }
}
