import { abrevia } from '../../../../core/comun/texto';
import { Evaluator } from '../../../../core/evaluador';
import { comoEnLeyes, queMiden } from '../../../../core/evaluador/miden';
import { isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import type { Resultado } from '../../../../core/grafo/tipos';
import { AST } from '../../../../core/lenguaje';
import { conHijos, contiene, recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { freeNames, nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoBin, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { mcd } from '../../../../core/numerico/racional';
import { letraDeLey } from '../../../../core/unidades/de-ley';
import { dimEq } from '../../../../core/unidades/dimension';
import { scalar } from '../../../../core/unidades/magnitud';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { partePegadas } from '../../../../math/algebra/sympy/formula/pegadas';
import { sumandos } from '../../../../math/formulas/dato-llano';
import { enFrase } from '../../definiciones/forma';
import { ambitoAqui, resultadoAqui, type Sitio, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { botonDeValor } from '../con-sentido';
import { cociente } from '../grados/partes';
import { lecturaEn } from '../lectura';
import type { Duda, Lee, Otra } from '../lecturas';
import { loMide } from '../letras/letras-de-libro';
import { type Fila, filaDe, texDe } from './dibujo';
import { deLibro } from './libros';
import { type Dibujado, movidas } from './mueve';
import { acabaAhi, raicesPosibles, valor } from './raiz-tecleada';

/** One way to read a formula, and how much speaks for it. */
interface Lectura {
  latex: string;
  /** What ends elsewhere than it is drawn; none for the drawing itself. */
  dibujado?: Dibujado;
  puntos: number;
  /** What it comes to. */
  si?: number | undefined;
  /** No value of that name is so large, or negative. */
  nunca: boolean;
  /** A typed root may as well have ended so. */
  cabe?: boolean;
  /** It comes to nothing, or to something without a name: it is not offered. */
  grave: boolean;
}

const sinGrupos = (n: Nodo): Nodo => (n.type === 'group' ? sinGrupos(n.arg) : conHijos(n, sinGrupos));
/** Upright names are units, whatever the sheet calls so. */
const conMarcas = (n: Nodo): Nodo =>
  n.type === 'id' && n.unitHint ? { type: 'id', name: `°${n.name}` } : conHijos(n, conMarcas);
const nombreDe = (s: Sentencia): string | undefined =>
  s.type === 'define'
    ? s.params
      ? `${s.name}_${s.params[0]}`
      : s.name
    : s.type === 'eval'
      ? s.nombre
      : s.type === 'equation' && s.left.type === 'id'
        ? s.left.name
        : undefined;

/** The same reading, however it is written. */
export const claveDe = (s: Sentencia): string =>
  nodosDe(s)
    .map((n) => toText(conMarcas(sinGrupos(n))))
    .join(' = ');

const ultimoFactor = (n: Nodo): Nodo => (n.type === 'bin' && n.op === '*' ? ultimoFactor(n.right) : n);

/** Nobody writes x¹ or x⁻¹ above a stroke: x^1/2 was a root. In 5¹/5³ powers of a number are divided. */
function raicesPartidas(raiz: Nodo): number {
  let suma = 0;
  recorre(raiz, (n) => {
    if (n.type !== 'bin' || n.op !== '/' || (n.right.type === 'pow' && n.right.base.type === 'num')) return undefined;
    const p = ultimoFactor(n.left);
    if (p.type !== 'pow') return undefined;
    // in e⁻²·3¹/4! it is a number among others, and 4⁻¹/9 an exercise
    const e = valor(p.exp);
    suma += Number(p.base.type === 'num' ? p === n.left && e === 1 : Math.abs(e) === 1);
    return undefined;
  });
  return suma;
}

const letrasDe = (...nodos: Nodo[]): string[] =>
  [...new Set(nodos.flatMap((n) => [...freeNames(n).vars]))].filter((n) => !/^(?:e|pi|i)$/.test(n));

const factoresDe = (n: Nodo): Nodo[] =>
  n.type === 'bin' && n.op === '*' ? [...factoresDe(n.left), ...factoresDe(n.right)] : [n];

/**
 * What nobody divides in a sum: q − p/p·100, and a/1 − r before a letter or 0,2. In 1/1 + 1/2 and x²/1 + y²/4 the 1 belongs to a
 * row. `enTantos`: so with the numbers of 92 − 80/80 = %.
 */
function rayasOciosas(raiz: Nodo, enTantos: boolean): number {
  let suma = 0;
  const esRaya = (n: Nodo | undefined): n is NodoBin => n?.type === 'bin' && n.op === '/';
  const rayas = (n: Nodo): NodoBin[] =>
    factoresDe(n.type === 'bin' && '+-'.includes(n.op) ? n.right : n).filter(esRaya);
  const entreUno = (n: Nodo): boolean => {
    const ultimo = ultimoFactor(n.type === 'bin' && '+-'.includes(n.op) ? n.right : n);
    return esRaya(ultimo) && valor(ultimo.right) === 1;
  };
  const porSiMisma = (q: NodoBin): boolean =>
    (enTantos || letrasDe(q.left).length > 0) && factoresDe(q.right).some((f) => toText(f) === toText(q.left));
  recorre(raiz, (n) => {
    // c·α^(2/1)
    if (n.type === 'pow' && entreUno(n.exp)) suma++;
    if (n.type !== 'bin' || !'+-'.includes(n.op)) return undefined;
    const esParte = n.right.type === 'id' || (n.right.type === 'num' && !Number.isInteger(n.right.value));
    suma += Number([...rayas(n.left), ...rayas(n.right)].some(porSiMisma) || (esParte && entreUno(n.left)));
    return undefined;
  });
  return suma;
}

/** sen 2·α and sen 2·π·f·t: nobody multiplies the sine of two radians by a letter. In cos 60·d they are degrees. */
function senosSueltos(raiz: Nodo): number {
  let suma = 0;
  const esLetra = (n?: Nodo): boolean =>
    !!n && (n.type === 'id' ? !n.unitHint : factoresDe(n).length === 1 && n.type === 'pow' && esLetra(n.base));
  recorre(raiz, (n) => {
    const suyos = n.type === 'bin' && n.op === '*' ? factoresDe(n) : [];
    for (const [i, f] of suyos.entries()) {
      if (f.type !== 'call' || !/^(?:sin|cos|tan)$/.test(f.name) || !f.args[0]) continue;
      const [numero, ...otros] = factoresDe(f.args[0]);
      const esCorto = numero?.type === 'num' && Number.isInteger(numero.value) && numero.value > 1 && numero.value < 10;
      const conPi = otros.some((o) => o.type === 'id' && o.name === 'pi');
      const detras = suyos[i + 1];
      const sigue = esLetra(detras) || (detras?.type === 'num' && suyos[i + 2]?.type === 'id');
      if (esCorto && sigue && (otros.length === 0 || conPi)) suma++;
    }
    return suyos.length > 0 ? suyos.filter((f) => f.type !== 'id') : undefined;
  });
  return suma;
}

/** x² + 3x − 1/x + 1: nobody goes on with a number behind a quotient by the letter that came before. */
function estaDesordenada(raiz: Nodo): boolean {
  const suyos = sumandos(raiz);
  const k = suyos.findIndex((n, i) => {
    const abajo = letrasDe(...cociente(n).flatMap((f) => (f.abajo ? [f.termino] : [])));
    return abajo.length > 0 && abajo.every((l) => suyos.slice(0, i).some((antes) => letrasDe(antes).includes(l)));
  });
  return k > 0 && suyos.slice(k + 1).some((n) => letrasDe(n).length === 0);
}

/** 3 + 5 + 7 + 9/4: who divides the last of four by four means them all, and of v_1 + v_2 who calls it v_m. */
function esMedia(n: Nodo, nombre = ''): boolean {
  if (n.type !== 'bin' || n.op !== '/' || n.right.type !== 'num') return false;
  const [suyos, cuantos] = [sumandos(n.left), n.right.value];
  const iguales = new Set(suyos.map((t) => (t.type === 'id' ? t.name[0] : t.type))).size === 1;
  const seLlama = iguales && cuantos > 1 && /^(?:\w_?m|media|promedio)$/.test(nombre);
  return suyos.length === cuantos && (cuantos > 3 || seLlama);
}

/** What plain numbers of that name never are: a negative resistance, an efficiency of 799, a height of 160 typical deviations. */
const NUNCA: readonly (readonly [nombre: RegExp, desde: number, hasta: number])[] = [
  [/^(?:[CLMNRflt]|sigma)(?:_|$)/, 0, Number.POSITIVE_INFINITY],
  [/^eta(?:_|$)/, 0, 1],
  [/^z(?:_|$)/, -50, 50],
];

/** A small one and no 0: of large numbers the last digits are lost. */
const esEntero = (x: number): boolean => x > 0.5 && x < 1e5 && Math.abs(x - Math.round(x)) < 1e-9;

/** 2/3, but neither 4/2 nor the 2/6 of 8²/6. */
const esReducida = ({ op, left, right }: NodoBin): boolean =>
  op === '/' && valor(right) > 1 && mcd(valor(left), valor(right)) === 1;

/** A root of a number that comes out: 27^(2/3), √(9/4). Hardly by chance. */
function raicesExactas(raiz: Nodo): number {
  let hay = 0;
  recorre(raiz, (n) => {
    if (n.type !== 'pow') return undefined;
    const de = n.exp.type === 'neg' ? n.exp.arg : n.exp;
    const [b, e] = [valor(n.base), Math.abs(valor(de))];
    // the 2·5/3 of π·8²·5/3 is no root
    const esRaiz = de.type === 'bin' && de.left.type === 'num' && de.right.type === 'num' && esReducida(de);
    if (esRaiz && e > 0.05 && b !== 1 && esEntero((Math.abs(b) < 1 ? 1 / b : b) ** e)) hay = 1;
    return undefined;
  });
  return hay;
}

const RAICES = Array.from({ length: 41 }, (_, i) => i / 2 - 10);

/**
 * 2^x−1 = 8, whose one letter stands in an exponent, has a plain answer. Elsewhere that tells nothing: wherever the stroke
 * of x/3 − x/4 = 1 ended, some number would come.
 */
function respuestaLlana(s: Sentencia, e: Escrita): boolean {
  const q = s.type === 'eval' ? s.alt : s;
  if (q?.type !== 'equation') return false;
  const [letra, otra] = letrasDe(q.left, q.right);
  if (!letra || otra) return false;
  const resta = { type: 'eval', expr: { type: 'bin', op: '-', left: q.left, right: q.right } } as Sentencia;
  return RAICES.some((x) => {
    const { value } = Evaluator.runStatement(resta, conLocales(ambitoAqui(e), { [letra]: scalar(x) }));
    return isQuantity(value) && Math.abs(value.si) < 1e-9;
  });
}

/** Nobody asks for a limit where the value itself is at hand, nor where there is none. */
function limitesOciosos(raiz: Nodo, e: Sitio): number {
  let suma = 0;
  recorre(raiz, (n) => {
    const [expr, x, a] = n.type === 'call' && n.name === 'Limit' ? n.args : [];
    if (!expr || x?.type !== 'id' || a?.type !== 'num') return undefined;
    const [en, antes, tras] = [0, -1e-6, 1e-6].map((d) => {
      const ambito = conLocales(ambitoAqui(e), { [x.name]: scalar(a.value + d) });
      const { value } = Evaluator.runStatement({ type: 'eval', expr } as Sentencia, ambito);
      return isQuantity(value) ? value.si : Number.NaN;
    }) as [number, number, number];
    suma += Number(Number.isFinite(en) || !(Math.abs(antes - tras) < 1));
    return undefined;
  });
  return suma;
}

/** In 2^(x+1) = 8 somebody has drawn how far it goes. */
const buscaExponente = (s: Sentencia): boolean =>
  nodosDe(s).some((n) =>
    contiene(n, (x) => x.type === 'pow' && letrasDe(x.exp).length > 0 && sumandos(x.exp).length === 1),
  );

/** How the drawing itself is used in books, whatever the formula: which end of a scope needs no parentheses. */
const USOS: readonly [RegExp, number][] = [
  // 2/3x, 1/2(B+b)h, 12:2(1+2): a fraction of numbers before letters is their factor; 1/2π, 60/2π and 1/4πε are laws
  [
    /\\frac(?!\{?1\}?\{[24]\\pi|\{\d\d+\}\{2\\pi)(?:\d|\{(?:\d|\{,\})+\})\{(?:\d|\{,\})+(?!\\cdot|\\,)(?=[a-zA-Z\\])(?!\\(?:right|times|degree))/,
    -2,
  ],
  // but in 1/x + 2/3x = 5 the x stands below another stroke too
  [
    /\\frac(?:\d|\{[^{}]*\})(?:\{\d+([xyz])\}.*\\frac(?:\d|\{[^{}]*\})\{?\1|\{?([xyz]).*\\frac(?:\d|\{[^{}]*\})\{\d+\2\})/,
    2,
  ],
  [/\d(?::|\\div\s*)(?:\d|\{,\})+\\left\(/, -2],
  [/\\frac(?:[a-z]|\{[^{}]*[a-zA-Z][^{}]*\})\{(?:\d|\{,\})+\\left\(/, -2],
  // nobody writes 10^3x for 1000x, nor ((x+1)/x)^3x where x grows
  [/(?:^|[=+-]|\\left\()(?:\d+|\\left\(\\frac\d\d\\right\))\^\d[a-z](?![a-z_])/, -2],
  [/\\lim.*\\right\)\^\d[a-z](?![a-z_])/, -2],
  // who put a product above a stroke meant the stroke
  [/\\frac\{[^{}]*\\cdot[^{}]*\^[^{}]\}/, 1],
  // in the law of sines each side of the triangle divides a sine
  [/(?:sen|sin)\}*\s*\\frac\s*\{?(?:[A-Z]|\\(?:alpha|beta|gamma)|[\d.]+\\degree).*=.*(?:sen|sin)(?![a-z])/, -2],
  // a number and its power of ten are one
  [/\\(?:log|ln)(?:_\{?\d+\}?)?\s*[\d{},.]+\\(?:cdot|times)\s*10\^/, -2],
];

/** e^(−80000) is no 0, but nothing that anybody calculates. */
function seAnula(nodos: readonly Nodo[], e: Sitio): boolean {
  const esCero = (expr: Nodo): boolean => {
    const { value } = resultadoAqui({ type: 'eval', expr } as Sentencia, e);
    return isQuantity(value) && value.si === 0;
  };
  return nodos.some((n) => contiene(n, (x) => x.type === 'pow' && esCero(x) && !esCero(x.base)));
}

/** What has to be known of a formula. */
type Escrita = Pick<EstadoFormula, 'latex' | 'id' | 'doc' | '_st' | 'lastResult' | 'conRaizSuelta'>;

/** Every reading answers the same questions. */
function pesa(latex: string, s: Sentencia | null, e: Escrita): Lectura | null {
  if (!s || s.type === 'empty') return null;
  const nombre = nombreDe(s);
  // an integral may take seconds, and one that diverges has answered
  const dada: Partial<ReturnType<typeof resultadoAqui>> = latex.includes('\\int') ? {} : resultadoAqui(s, e);
  const { value, error, needsSymbolic, motivo } = dada;
  const nodos = nodosDe(partePegadas(s, e).st).map(sinGrupos);
  let puntos = 0;
  // does it come to something? Who has no values yet may mean any reading
  const falla = error
    ? !(motivo?.clase === 'sin-valor' && e.lastResult?.motivo?.clase === 'sin-valor')
    : isQuantity(value) && value.si === 0 && seAnula(nodos, e);
  if (falla) puntos -= 9;
  // does it measure what its name does, or at least something with a name?
  const comoSePide = nombre === undefined && s.type === 'eval' && !!s.unit;
  // ½·|F₁ × F₂| = N²: nothing is measured so, and it was asked for
  const suyo = isQuantity(value) && !value.isDimensionless() && !comoSePide ? loMide(nombre, value) : null;
  if (suyo !== null) puntos += suyo ? 2 : -4;
  // is something in it that nobody writes?
  const enTantos = s.type === 'eval' && /^(?:%|percent)$/.test(toText(s.unit));
  puntos -=
    3 *
    nodos.reduce(
      (n, x) => n + raicesPartidas(x) + rayasOciosas(x, enTantos) + senosSueltos(x) + limitesOciosos(x, e),
      0,
    );
  // is it what books write?
  const deLey = Math.max(0, ...nodos.map((n) => deLibro(n, nombre)));
  puntos += 0.8 * deLey;
  if (nodos.some((n) => esMedia(n, nombre))) puntos += 4;
  // can a value of that name be so large, or negative?
  const nunca =
    isQuantity(value) && NUNCA.some(([de, a, b]) => de.test(nombre ?? '') && !(value.si >= a && value.si <= b));
  for (const [uso, n] of USOS) if (uso.test(latex)) puntos += n;
  // has it a plain answer, which chance hardly gives?
  if (needsSymbolic && buscaExponente(e._st!) && respuestaLlana(s, e)) puntos += 2.5;
  puntos += 2 * Math.max(0, ...nodos.map(raicesExactas));
  if (e.conRaizSuelta) puntos += nodos.reduce((n, x) => n + raicesPosibles(x), 0);
  // a law knows better what its letters are: in v = V·(1 − e^(−t/RC)) v is a voltage
  const grave = falla || nunca || (deLey === 0 && suyo === false);
  return { latex, puntos, si: isQuantity(value) ? value.si : undefined, nunca, grave };
}

/** So many readings are looked at further, and so many weighed at all. */
const [HAZ, TOPE] = [8, 250];

/** The drawn reading and the others, each once. */
function lecturas(e: Escrita, lee: Lee): { dibujada: Lectura; otras: Lectura[] } | null {
  const fila = filaDe(e.latex);
  const dibujada = fila && e._st ? pesa(e.latex, e._st, e) : null;
  if (!dibujada) return null;
  // the law of a chain shows already how far its numbers go
  const enCadena = /\\sqrt.*=.*\\sqrt/s.test(e.latex);
  // the terms of an equation come from both of its sides
  const desordenada = !e.lastResult?.needsSymbolic && nodosDe(e._st).some(estaDesordenada);
  const [textos, vistas] = [new Set([e.latex]), new Set([claveDe(e._st!)])];
  const otras: Lectura[] = [];
  let nivel = movidas(fila!);
  for (let hondo = 1; hondo <= 2; hondo++) {
    const nuevas: { l: Lectura; fila: Fila }[] = [];
    for (const { fila: otra, dibujado } of nivel.slice(0, TOPE)) {
      if (enCadena && dibujado.que === 'raiz') continue;
      const latex = texDe(otra);
      // two ends that moved one after the other give the same, whichever was first
      if (textos.has(latex)) continue;
      textos.add(latex);
      const s = lee(latex);
      const clave = s && claveDe(s);
      const l = clave && !vistas.has(clave) ? pesa(latex, s, e) : null;
      if (!l) continue;
      vistas.add(clave!);
      const cabe = !!e.conRaizSuelta && hondo === 1 && acabaAhi(dibujado, isQuantity(e.lastResult?.value));
      const puntos = l.puntos - (cabe ? 0 : hondo) + (desordenada && dibujado.entero ? 2 : 0);
      nuevas.push({ l: { ...l, dibujado, cabe, puntos }, fila: otra });
    }
    otras.push(...nuevas.map((n) => n.l));
    // one end more or less says it mostly: 2^x−1 + 2^x+1 has two
    if (otras.some((l) => !l.grave && l.puntos > Math.max(dibujada.puntos, -0.5))) break;
    // of equal ones a stroke goes first: in a + b/c + d both of its ends are one slip
    const deRaya = ({ l }: { l: Lectura }): number => Number(l.dibujado!.que === 'numerador');
    nuevas.sort((a, b) => b.l.puntos - a.l.puntos || deRaya(b) - deRaya(a));
    // what is said is said of the formula as it is drawn
    nivel = nuevas
      .slice(0, HAZ)
      .flatMap(({ fila: una, l }) => movidas(una).map((m) => ({ ...m, dibujado: l.dibujado! })));
  }
  // R = 9 − 2/0,02 is negative. So are many right sums: a discriminant, the height at which a line begins
  const sube = (l: Lectura): number => 2 * Number(dibujada.nunca && l.dibujado!.que === 'numerador');
  return { dibujada, otras: otras.map((l) => ({ ...l, puntos: l.puntos + sube(l) })) };
}

const mismaCuenta = (a = 0, b = 0): boolean => Math.abs(a - b) <= 1e-9 * Math.abs(a);

/** So much better another reading must be than the drawn one. */
const VENTAJA = 0.5;

const QUE = {
  base: 'La base es',
  exponente: 'El exponente es',
  raiz: 'La raíz es',
  numerador: 'El numerador es',
  denominador: 'El denominador es',
  divisor: 'El divisor es',
};

const comoSeLee = (latex: string): string => enFrase(latex).replace(/\s*(?:=|->)\s*$/, '');

/** «El denominador es solo R_1.» */
function loDibujado({ que, de, corto }: Dibujado): string {
  const solo = corto ? 'solo ' : '';
  const esto = enFrase(texDe(de));
  return typeof que === 'string'
    ? `${QUE[que]} ${solo}${que === 'raiz' ? 'de ' : ''}${esto}.`
    : `«${enFrase(texDe([que])).replace('sin', 'sen')}» es ${solo}de ${esto}.`;
}

/** The reading that is better than the drawn one, and another one that is as good and comes to something else. */
function mejores(e: Escrita, lee: Lee): readonly Lectura[] {
  const { dibujada, otras = [] } = lecturas(e, lee) ?? {};
  const buenas = otras.filter((l) => !l.grave && l.puntos >= dibujada!.puntos + (l.cabe ? 0 : VENTAJA));
  const una = buenas.reduce<Lectura | null>((a, b) => (a && a.puntos >= b.puntos ? a : b), null);
  const igual = una && buenas.find((l) => l.puntos === una.puntos && !mismaCuenta(l.si, una.si));
  return [una ?? [], igual ?? []].flat();
}

/** What the answer hangs on. While a slider moves only numbers change, and nobody has to search again. */
function claveDePregunta(e: Escrita): string {
  const { latex, _st, lastResult, conRaizSuelta } = e;
  const mide = (v: Valor | null | undefined): string => (isQuantity(v) ? v.dim.join() : typeof v);
  const letras = _st ? [...AST.statementReads(_st).vars].map((n) => n + mide(valorAqui(n, e))) : [];
  return [latex, conRaizSuelta, mide(lastResult?.value), lastResult?.errorName, ...letras].join(' ');
}

/**
 * T = 2π√(r³/GM), written down before anything is known: it is right as it is drawn where its letters can stand for what
 * laws call so.
 */
function esLeyRedonda(e: Escrita): boolean {
  const { _st, lastResult } = e;
  if (!lastResult?.needsSymbolic || _st?.type !== 'equation' || _st.left.type !== 'id') return false;
  const ley: NodoCmp = { type: 'cmp', op: '=', left: _st.left, right: _st.right };
  const letras = letrasDe(ley);
  if (letras.length < 3 || letras.some((n) => valorAqui(n, e) !== undefined)) return false;
  // an angle θ is what the law makes of it
  const [deLey, abiertas] = [true, false].map((es) => letras.filter((n) => !!letraDeLey(n) === es));
  return comoEnLeyes(deLey!, ambitoAqui(e)).some((a) => queMiden([ley], abiertas!, a, []) !== null);
}

/** A letter that a blank has put behind a stroke, below which a number stands that is hardly a factor. */
const TRAS_BLANCO = /\\frac(?:\{(?:[^{}]|\{[^{}]*\})*\}|\w)\{((?:\d|\{,\}){2,})\}([a-zA-Z])(?![a-zA-Z_])/;

/** «u/230 V» below a voltage V speaks of 230 volts: as a unit the letter gives the same kind of answer, and it stood apart. */
function conUnidadAparte(latex: string, e: Escrita, lee: Lee): string {
  const [, numero, letra = ''] = TRAS_BLANCO.exec(e.latex) ?? [];
  if (!UNIDADES_DE_LETRA.has(letra) || valorAqui(letra, e) === undefined) return latex;
  const aparte = latex.replace(`${numero}${letra}`, `${numero}\\,${letra}`);
  const [como, otro] = [latex, aparte].map((l) => resultadoAqui(lee(l), e).value);
  return isQuantity(como) && isQuantity(otro) && dimEq(como.dim, otro.dim) ? aparte : latex;
}

/** x = −b/2·a beside a = 1 is the same number whatever its stroke takes: there is nothing to ask. */
function daLoMismo(a: Sentencia | null | undefined, b: Sentencia | null, e: Escrita): boolean {
  const [una, otra] = [a, b].map((s) =>
    s?.type === 'equation' && s.left.type === 'id' ? valorCon(s.right, ambitoAqui(e)) : resultadoAqui(s, e).value,
  );
  return isQuantity(una) && isQuantity(otra) && dimEq(una.dim, otra.dim) && mismaCuenta(una.si, otra.si);
}

const MAXIMO = 500;
const sabidas = new Map<string, ReturnType<typeof mejores>>();

/**
 * What a formula was probably meant as, where its drawing ends an exponent, a root, a stroke or an argument elsewhere.
 */
export function otroAlcance(e: Escrita, lee: Lee): Duda | null {
  if (!e.lastResult) return null;
  const clave = claveDePregunta(e);
  if (!sabidas.has(clave)) {
    if (sabidas.size >= MAXIMO) sabidas.clear();
    sabidas.set(clave, esLeyRedonda(e) ? [] : mejores(e, lee));
  }
  const [otra, igual] = sabidas.get(clave)!;
  if (!otra || (!igual && daLoMismo(e._st, lee(otra.latex), e))) return null;
  const comoOtra = ({ latex: junta }: Lectura): Otra => {
    const latex = conUnidadAparte(junta, e, lee);
    const { value } = resultadoAqui(lee(latex), e);
    const escrita = comoSeLee(latex);
    return {
      boton: isQuantity(value) ? botonDeValor(value) : `Es ${abrevia(escrita, 30)}`,
      latex,
      ayuda: `Escribe ${escrita}`,
    };
  };
  const aviso = `${loDibujado(otra.dibujado!)} Puede que quisieras ${comoSeLee(otra.latex)}.`;
  // the calculation says of 1/2x how it was read, in more words
  return {
    aviso,
    pide: true,
    aLaVista: true,
    calla: ['fraccion'],
    otra: { ...comoOtra(otra), ...(igual && { ademas: comoOtra(igual) }) },
  };
}

/** Whether another end makes a plain number of what nothing is called, and no letter of it stands there twice. */
export function daNumero(e: EstadoFormula, lee: Lee): boolean {
  // half a formula says nothing yet
  if (!e._st) return false;
  const repite = /([a-zA-Z]).*\1/.test(e.latex.replace(/\\[a-z]+/g, ''));
  const otra = nombreDe(e._st) === undefined && !repite ? otroAlcance(e, lee)?.otra : null;
  const value = otra && resultadoAqui(lee(otra.latex), e).value;
  return isNumber(value);
}

/** The same for an equation that is no formula of the sheet. */
export function otroAlcanceDe(latex: string, { id, doc }: Sitio): Duda | null {
  const lee = lecturaEn({ id, doc });
  const _st = lee(latex);
  const lastResult = _st && (resultadoAqui(_st, { id, doc }) as Resultado);
  return otroAlcance({ latex, id, doc, _st, lastResult }, lee);
}
