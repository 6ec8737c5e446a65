import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { sinGrupo, soloUnidades } from '../../../../core/evaluador/corrientes';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { isFn, isQuantity } from '../../../../core/evaluador/valores';
import { variableOFallo } from '../../../../core/evaluador/variables';
import { conHijos, contiene, esDos, esNumero, recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { esMarcado, type Medida, medidasDe, type Simbolo } from '../../../../core/lenguaje/medidas';
import type { Nodo, NodoBin, Sentencia } from '../../../../core/lenguaje/tipos';
import { scalar } from '../../../../core/unidades/magnitud';
import type { Quantity } from '../../../../core/unidades/tipos';
import { partePegadas } from '../../../../math/algebra/sympy/formula/pegadas';
import { sumas } from '../../../../math/formulas/dato-llano';
import { comaEnTexto, valorEscrito } from '../../../../math/formulas/texfmt/coma';
import { nombresDe } from '../../definiciones/incognitas';
import { ambitoAqui, formulaDe, ultimoAntes, valorAqui, valorCon } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { expresion } from '../con-sentido';
import { lecturaEn } from '../lectura';

/** A plain number of a formula: written there, or what a datum above is worth. */
export interface Llano {
  /** The letter that stands in its place. */
  letra: string;
  valor: number;
  /** «340», «6,022×10²³», «T». */
  que: string;
  /** The number as it is written; a datum has its own formula. */
  nodo?: Nodo;
  /** What the number is found by, where it is more than its figures. */
  escrito?: RegExp;
  /** The 2 and the ½ of laws. */
  esFactor?: boolean;
  /** It stands in an exponent, which is a number whatever the whole measures. */
  enExponente?: boolean;
}

export interface Formula {
  latex: string;
  s: Sentencia;
  /** With a letter for each of its numbers. */
  expr: Nodo;
  llanos: readonly Llano[];
  /** The units in it, those of its data, and the one that it is asked in. */
  dadas: readonly string[];
  /** The unit that it is asked in; null for another calculation. */
  pedida: string | null;
  /** One of its letters has no value above. */
  sinValor: boolean;
  ambito: Ambito;
  /** The region in which it stands, where that is another one. */
  en?: string;
}

/** 0,5 and 2 are factors of laws, and 0,2 may be a friction; 0,082 is a constant. */
const esFactor = (n: number): boolean => (n < 1 && n === Number(n.toFixed(2))) || (n < 10 && Number.isInteger(n));

/** The exponent of a power of ten. */
function deDiez(n: Nodo): number | null {
  if (n.type !== 'pow' || n.base.type !== 'num' || n.base.value !== 10) return null;
  const exp = sinGrupo(n.exp);
  const cifra = exp.type === 'neg' ? sinGrupo(exp.arg) : exp;
  return cifra.type === 'num' ? (exp === cifra ? cifra.value : -cifra.value) : null;
}

/** R := 1,097·10⁷·1/m: one number and what it counts by, as a book gives it. */
export function esPorUnidad(expr: Nodo, e: EstadoFormula, { dim }: Quantity): boolean {
  let numeros = 0;
  recorre(expr, (n) => {
    if (deDiez(n) !== null) return [];
    if (n.type === 'num' && n.value !== 1) numeros++;
    return undefined;
  });
  return numeros === 1 && dim.every((n) => n <= 0) && nombresDe(expr, e).every((n) => valorAqui(n, e) === undefined);
}

/** k·x²/2, m·v²/2: the 2 is the law's own. */
const esMitadDeCuadrado = (n: NodoBin): boolean =>
  esDos(n.right) && contiene(n.left, (h) => h.type === 'pow' && esDos(h.exp));

/** The numbers of a formula that have no unit and are no exponents, and the formula with letters in their place. */
function conLetras(raiz: Nodo, medidas: readonly Medida[]): { expr: Nodo; numeros: Llano[] } {
  // the 2 of 2·20 m is the law's own
  const conUnidad = new Set(
    medidas.flatMap(({ producto, numero }) =>
      producto.flatMap(({ nodo }, i) => (i === numero || (i < numero && esDos(nodo)) ? [nodo] : [])),
    ),
  );
  const terminos = new Set(sumas(raiz).flat());
  const numeros: Llano[] = [];
  const letraPor = (nodo: Nodo, llano: Omit<Llano, 'letra' | 'nodo'>): Nodo => {
    const letra = `x_0${numeros.length}`;
    numeros.push({ ...llano, nodo, letra });
    return { type: 'id', name: letra };
  };
  const va = (n: Nodo, diez?: number, esDato = false): Nodo => {
    if (conUnidad.has(n)) return n;
    // the 4 of ½·m·4² is a speed, and 10⁸ a number
    if (n.type === 'pow') {
      const base = n.base.type === 'num' && !esDos(n.exp) ? n.base : va(n.base, undefined, true);
      const antes = numeros.length;
      const exp = esNumero(n.exp) ? n.exp : va(n.exp);
      for (const l of numeros.slice(antes)) Object.assign(l, { enExponente: true, esFactor: false });
      return { ...n, base, exp };
    }
    if (n.type === 'bin' && n.op === '*') {
      // 3·10⁸ is one number
      const suyo = deDiez(n.right);
      return { ...n, left: va(n.left, suyo ?? undefined), right: suyo === null ? va(n.right, diez) : n.right };
    }
    if (n.type === 'bin' && n.op === '/') {
      const left = va(n.left);
      if (esMitadDeCuadrado(n)) return { ...n, left };
      // laws divide by 2, and nobody by ½
      const abajo = sinGrupo(n.right);
      return { ...n, left, right: abajo.type === 'num' ? va(abajo, undefined, abajo.value < 1) : va(n.right) };
    }
    // the (100 − 80) of m·c·(100 − 80)
    if (n.type === 'group' && sinGrupo(n).type === 'bin' && sumas(n).length > 0 && esNumero(n))
      return letraPor(n, {
        valor: 1,
        que: comaEnTexto(toText(n)),
        escrito: /\\left\((?:\d|\{,\})+(?:[+-](?:\d|\{,\})+)+\\right\)(?!\^|\\,)/g,
      });
    if (n.type !== 'num') return conHijos(n, (h) => va(h));
    const cifras = n.text ?? `${n.value}`;
    const que = valorEscrito(diez === undefined ? cifras : `${cifras}×10^${diez}`);
    const valor = n.value * 10 ** (diez ?? 0);
    if (diez === undefined)
      return letraPor(n, { valor, que, esFactor: !esDato && esFactor(valor) && !terminos.has(n) });
    const suyas = cifras.replace('.', String.raw`(?:\{,\}|\.)`);
    const escrito = new RegExp(String.raw`(?<![\d,.}])${suyas}\\cdot\s*10\^(?:${diez}(?!\d)|\{${diez}\})`, 'g');
    return letraPor(n, { valor, que, escrito });
  };
  return { expr: va(raiz), numeros };
}

type Calculado = Pick<Formula, 'latex' | 'ambito' | 'en'> & { s: Sentencia };

/** What is calculated there: the formula, or the rule of the function that it asks for. */
function loCalculado(e: EstadoFormula, latex: string, s: Sentencia): Calculado {
  const ambito = ambitoAqui(e);
  const llamada = expresion(s);
  const f = llamada?.type === 'call' ? valorAqui(llamada.name, e) : undefined;
  const regla = f && isFn(f) ? ultimoAntes(e, ({ writes }) => writes === f.name) : undefined;
  const suya = regla && formulaDe(regla.id, e);
  if (llamada?.type !== 'call' || !f || !isFn(f) || !regla?.statement || !suya) return { latex, s, ambito };
  const conArgumentos = llamada.args.reduce((a, arg, i) => capa(a, f.params[i] ?? '', valorCon(arg, ambito)), ambito);
  return { latex: suya, s: regla.statement, ambito: conArgumentos, en: regla.id };
}

/** A formula with a letter for each of its numbers; null for what calculates nothing. */
export function formulaEn(e: EstadoFormula, latex: string): Formula | null {
  const escrita = latex === e.latex ? e._st : lecturaEn(e)(latex);
  if (!escrita || !expresion(escrita)) return null;
  const calculado = loCalculado(e, latex, escrita);
  const { st: s } = partePegadas(conMedidas(calculado.s, calculado.ambito), { id: e.id, doc: e.doc });
  if (!('expr' in s) || !s.expr) return null;
  const vale = (nombre: string) => variableOFallo(nombre, calculado.ambito, undefined);
  const esUnidad = ({ nodo, nombre }: Simbolo): boolean => esMarcado(nodo) || vale(nombre) === undefined;
  const medidas = medidasDe(s).filter(({ simbolos }) => simbolos.some(esUnidad));
  const unidades = new Set(medidas.flatMap(({ simbolos }) => simbolos.filter(esUnidad).map((x) => x.nombre)));
  const { expr, numeros } = conLetras(s.expr, medidas);
  const letras = new Set<string>();
  recorre(s.expr, (n) => void (n.type === 'id' && !n.unitHint && !unidades.has(n.name) && letras.add(n.name)));
  const datos = [...letras].flatMap((letra) => {
    const q = vale(letra);
    return isQuantity(q) ? [{ letra, que: letra, valor: q.si, q }] : [];
  });
  const pedida = 'unit' in escrita && escrita.unit ? soloUnidades(escrita.unit, []) : '';
  return {
    ...calculado,
    s,
    expr,
    llanos: [...datos.filter(({ q }) => q.isDimensionless() && !q.unit), ...numeros],
    dadas: [...datos.flatMap(({ q }) => q.unit?.texto ?? []), ...unidades, pedida ?? ''],
    pedida,
    sinValor: [...letras].some((n) => e.lastResult?.unidades?.includes(n) && vale(n) === undefined),
    ambito: numeros.reduce((a, { letra, valor }) => capa(a, letra, scalar(valor)), calculado.ambito),
  };
}
