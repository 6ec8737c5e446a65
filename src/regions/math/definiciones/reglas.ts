import { isFn, isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { toText } from '../../../core/lenguaje/imprime';
import { freeNames } from '../../../core/lenguaje/nombres';
import { textoLlano } from '../a-texto';
import { lecturaEn } from '../lecturas/lectura';
import { enCorto, FUNCION, ORDEN } from './forma';
import { NUMEROS, nombresDe, sinMedidas } from './incognitas';
import {
  ambitoAqui,
  dadaConIgual,
  dondeSeDa,
  ecuacion,
  esFuncionAqui,
  formulaDe,
  type Sitio,
  ultimoAntes,
  valorAqui,
  valorCon,
} from './sitio';

/**
 * aₙ = 3n − 1 as a(n) = 3n − 1, where n has no value, or `pedida`: a term that hangs on the ones before it is no formula of n.
 */
export function deSucesion(latex: string, sitio: Sitio, pedida = false): string {
  const [cabeza, a, corto, largo] = /^([a-zS])_(?:([nkm])|\{([nkm])\})\s*=(?!=)/.exec(latex) ?? [];
  const n = corto ?? largo;
  const seSabe = (l: string): boolean => valorAqui(l, sitio) !== undefined || !!dadaConIgual(l, sitio);
  // S may be an area as well, until somebody asks for S₁₅
  if (!cabeza || !n || (!pedida && (a === 'S' || [n, a!].some(seSabe)))) return latex;
  const cuerpo = latex.slice(cabeza.length);
  // aₙ = a₁ + (n − 1)·d says what every progression does, until its a₁ and d are given
  const { right } = ecuacion(sitio._st) ?? {};
  const letras = right ? nombresDe(sinMedidas(right, sitio), sitio) : [];
  // m_n = 1,675·10⁻²⁷ kg is the mass of a neutron
  if (right && !letras.includes(n)) return latex;
  if (!letras.every((l) => l === n || NUMEROS.has(l) || seSabe(l))) return latex;
  // aₙ = aₙ₋₁ + 4 is no rule in n, nor is aₙ = aₙ − 1 + 4
  return new RegExp(`${a}_(?:\\{(?:\\\\left\\()?)?${n}`).test(cuerpo) || cuerpo.includes('=')
    ? latex
    : `${a}\\left(${n}\\right)=${cuerpo}`;
}

interface Regla {
  cabeza: string;
  /** As the sheet calls it: x_A. */
  f: string;
  /** What stands in its parentheses, as it is written and as its names. */
  x: string;
  letras: readonly string[];
  cuerpo: string;
}

const sinLlaves = (nombre: string): string => nombre.replace(/[{}]/g, '');

/** What «f(x) = 2x + 1» says that a function is; null for f(x) = 0 and every other equation. */
function reglaEscrita(latex: string): Regla | null {
  const [escrito, cabeza, f, x] = FUNCION.exec(latex) ?? [];
  if (!escrito) return null;
  const cuerpo = latex.slice(escrito.length);
  const usa = (l: string): boolean =>
    new RegExp(l.startsWith('\\') ? `\\${l}(?![a-zA-Z])` : `(?<!\\\\[a-zA-Z]*)${l}(?![a-zA-Z]*\\{)`).test(cuerpo);
  const escritas = x!.split(/,\s*/);
  if (!escritas.some(usa) || cuerpo.includes('=')) return null;
  return { cabeza: cabeza!, f: sinLlaves(f!), x: x!, letras: escritas.map(textoLlano), cuerpo };
}

/**
 * Where do f(x) = x² − 4 and g(x) = 2x cut? «f(x) = g(x)» below them gives f no other rule. «B(x) = I(x) − C(x)», written again
 * for the next exercise, is what it was in the first one.
 */
function igualaFunciones(regla: Regla, sitio: Sitio): boolean {
  const { f, x, cuerpo } = regla;
  const otras = cuerpo.split(`\\left(${x}\\right)`).slice(0, -1);
  const escrita = (g: string) => ultimoAntes(sitio, ({ id }) => reglaEscrita(formulaDe(id, sitio) ?? '')?.f === g);
  const conRegla = (g: string): boolean => esFuncionAqui(g, sitio) || !!escrita(g);
  if (!otras.some((antes) => conRegla(sinLlaves(/[a-zA-Z](?:_(?:\w|\{\w+\}))?$/.exec(antes)?.[0] ?? '')))) return false;
  const { id } = escrita(f) ?? {};
  return id !== undefined && formulaDe(id, sitio) === formulaDe(sitio.id, sitio)
    ? igualaFunciones(regla, { id, doc: sitio.doc })
    : conRegla(f);
}

/** The a, b and c of f(x) = ax² + bx + c: with letters that are still to be found nobody asks where two rules agree. */
function conLetrasPorHallar({ letras }: Regla, sitio: Sitio): boolean {
  const { right } = ecuacion(sitio._st) ?? {};
  const vale = (l: string): boolean => letras.includes(l) || valorAqui(l, sitio) !== undefined;
  const nombres = right ? nombresDe(sinMedidas(right, sitio), sitio, undefined, vale) : [];
  return nombres.some((n) => !vale(n) && !NUMEROS.has(n));
}

/** «P(x) = (x − 1)(x − 2) = x² − 3x + 2» says the same rule twice; «f(x) = 2x + 1 = 5x» asks for an x. */
function sinRepetir(latex: string, sitio: Sitio): string {
  const [cabeza = '', una = '', otra = '', mas] = latex.split('=');
  if (!otra.trim() || mas !== undefined || !FUNCION.test(latex)) return latex;
  const sola = `${cabeza}=${una}`;
  const x = reglaEscrita(sola)?.letras[0];
  const lados = x && ecuacion(lecturaEn(sitio)(`${una}=${otra}`));
  if (!lados) return latex;
  const iguales = [1.37, -2.6, 3.9].every((n) => {
    const ambito = conLocales(ambitoAqui(sitio), { [x]: valorCon({ type: 'num', value: n }, ambitoAqui(sitio))! });
    const [a, b] = [lados.left, lados.right].map((lado) => valorCon(lado, ambito));
    return isQuantity(a) && isQuantity(b) && Math.abs(a.si - b.si) <= 1e-9 * (1 + Math.abs(a.si));
  });
  return iguales ? sola : latex;
}

/** «f(x)» when somebody defines it with «=» alone; «f(x) = g(x)» with a known f is an equation. */
export function funcionAsignada(latex: string, sitio: Sitio): string | null {
  const regla = reglaEscrita(sinRepetir(latex, sitio));
  if (!regla || igualaFunciones(regla, sitio)) return null;
  return !esFuncionAqui(regla.f, sitio) || conLetrasPorHallar(regla, sitio) ? textoLlano(regla.cabeza) : null;
}

/**
 * The f of «f(x) = 3x − 2» where it has another rule: an equation, and the next exercise's function too. So is B(x) = I(x) − C(x)
 * where that is its rule, and the sheet has another I since.
 */
export function funcionDeNuevo(latex: string, sitio: Sitio): string | null {
  const { f } = ORDEN.test(latex) ? {} : (reglaEscrita(latex) ?? {});
  const { right } = ecuacion(sitio._st) ?? {};
  const suya = f === undefined ? undefined : valorAqui(f, sitio);
  if (!suya || !isFn(suya) || !right) return null;
  const llama = [...freeNames(right).funcs].filter((g) => esFuncionAqui(g, sitio));
  const esLaMisma = suya.body && toText(suya.body) === toText(right);
  const esOtra = esLaMisma ? llama.some((g) => suya.scope && suya.scope.get(g) !== valorAqui(g, sitio)) : !llama[0];
  return esOtra ? f! : null;
}

/** The rule of a function, as the sheet has it above: x² + 1. */
export function reglaDe(f: string, sitio: Sitio): string {
  const regla = /\\coloneqq?(?![a-z])\s*(.+)$/s.exec(dondeSeDa(f, sitio)?.escrita ?? '')?.[1];
  return regla ? enCorto(regla) : '';
}
