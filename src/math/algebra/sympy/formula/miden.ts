import { type Ambito, capa } from '../../../../core/evaluador/contexto';
import { evaluate } from '../../../../core/evaluador/despacho';
import { isQuantity } from '../../../../core/evaluador/valores';
import { funcionDeLaHoja } from '../../../../core/evaluador/variables';
import { conHijos, hijos } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import type { Nodo, NodoBin, NodoCall, NodoCmp } from '../../../../core/lenguaje/tipos';
import { div, mul, pow } from '../../../../core/unidades/aritmetica';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { scalar } from '../../../../core/unidades/magnitud';
import { Quantity, type Unit } from '../../../../core/unidades/tipos';

/** The value of an expression; null where there is no finite number. */
export function vale(nodo: Nodo, ambito: Ambito): Quantity | null {
  try {
    const v = evaluate(nodo, ambito, {});
    return isQuantity(v) && Number.isFinite(v.si) ? v : null;
  } catch {
    return null;
  }
}

const nombraFuncion = (n: Nodo, ambito: Ambito): boolean =>
  n.type === 'id'
    ? !n.unitHint && funcionDeLaHoja(n.name, ambito) !== null
    : hijos(n).some((h) => nombraFuncion(h, ambito));

/** What an expression measures: one of a unit, times powers of what the unknowns measure. Null: a bare 0, which fits everywhere. */
type Forma = { una: Quantity; letras: ReadonlyMap<string, number> } | null;

/** What each letter measures, as one of the unit that calculating it from the others gives: km/(km/h) is h. */
export type Miden = ReadonlyMap<string, Quantity>;

const NUMERO: Forma = { una: scalar(1), letras: new Map() };
/** Beside numbers it counts as one of them. */
const ANGULO: Forma = { una: new Quantity(1, D.angulo), letras: new Map() };

/** Both sides do not measure the same, or nothing says what an expression measures. */
class NoSeSabe extends Error {}

const unaDe = ({ dim, unit }: Quantity): Quantity =>
  dimIsZero(dim, true) ? new Quantity(1, dim) : new Quantity(1, dim, unit && !unit.offset ? unit : null);

function eleva(f: Forma, e: number): Forma {
  if (!f || e === 1) return f;
  // 1 by 1/año is a year again
  const una = e === -1 ? div(scalar(1), f.una) : pow(f.una, e);
  return { una: unaDe(una), letras: new Map([...f.letras].map(([l, n]) => [l, n * e])) };
}

function porOtra(a: Forma, b: Forma, op: '*' | '/' = '*'): Forma {
  if (!a || !b) return null;
  const letras = new Map(a.letras);
  for (const [l, n] of b.letras) {
    const suma = (letras.get(l) ?? 0) + (op === '*' ? n : -n);
    if (Math.abs(suma) > 1e-9) letras.set(l, suma);
    else letras.delete(l);
  }
  return { una: unaDe((op === '*' ? mul : div)(a.una, b.una)), letras };
}

/** Roots by the name of their function. */
const RAICES: Readonly<Record<string, number>> = { sqrt: 1 / 2, cbrt: 1 / 3 };
const CONSERVAN = new Set(['abs', 'max', 'min']);
const DE_NUMEROS = /^(?:a(?:sin|cos|tan)h?|(?:sin|cos|tan)h|exp|ln|log\d*)$/;
const DE_ANGULOS = /^(?:sin|cos|tan|sec|csc|cot)$/;

/** Works out what the unknowns measure: both sides of an equation, and all terms of a sum, measure the same. */
class Medidor {
  /** Unknowns that are known by now, in terms of others. */
  private readonly sabidas = new Map<string, Forma & {}>();

  constructor(
    private readonly incognitas: ReadonlySet<string>,
    private readonly ambito: Ambito,
  ) {}

  private tiene(n: Nodo): boolean {
    return n.type === 'id' ? !n.unitHint && this.incognitas.has(n.name) : hijos(n).some((h) => this.tiene(h));
  }

  private conSabidas(f: Forma): Forma {
    if (!f) return f;
    let r: Forma = { una: f.una, letras: new Map() };
    for (const [l, n] of f.letras)
      r = porOtra(r, eleva(this.sabidas.get(l) ?? { una: scalar(1), letras: new Map([[l, 1]]) }, n));
    return r;
  }

  /** Notes that two expressions measure the same; what they measure. */
  private iguala(a: Forma, b: Forma): Forma {
    if (!a || !b) return a ?? b;
    const resto = this.conSabidas(porOtra(a, b, '/'))!;
    const [[letra, n] = []] = resto.letras;
    if (!letra) {
      if (!dimIsZero(resto.una.dim, true)) throw new NoSeSabe();
      return a;
    }
    const otras = new Map(resto.letras);
    otras.delete(letra);
    this.sabidas.set(letra, eleva({ una: resto.una, letras: otras }, -1 / n!)!);
    for (const [l, f] of this.sabidas) this.sabidas.set(l, this.conSabidas(f)!);
    return a;
  }

  private conocida(n: Nodo): Forma {
    // the h of h(t) stands for its formula, and is no constant
    const v = nombraFuncion(n, this.ambito) ? null : vale(n, this.ambito);
    if (!v) throw new NoSeSabe();
    return v.si === 0 && dimIsZero(v.dim) ? null : { una: unaDe(v), letras: new Map() };
  }

  private cuenta(n: NodoBin): Forma {
    const [a, b] = [this.forma(n.left), this.forma(n.right)];
    if (n.op === '*' || n.op === '/') return porOtra(a, b, n.op);
    if (n.op === '+' || n.op === '-') return this.iguala(a, b);
    throw new NoSeSabe();
  }

  private llamada({ name, args }: NodoCall): Forma {
    const formas = args.map((a) => this.forma(a));
    if (Object.hasOwn(RAICES, name)) return eleva(formas[0]!, RAICES[name]!);
    if (CONSERVAN.has(name)) return formas.reduce((a, b) => this.iguala(a, b));
    const de = DE_ANGULOS.test(name) ? ANGULO : DE_NUMEROS.test(name) ? NUMERO : null;
    if (!de) throw new NoSeSabe();
    for (const f of formas) this.iguala(f, de);
    return NUMERO;
  }

  private forma(n: Nodo): Forma {
    if (!this.tiene(n)) return this.conocida(n);
    switch (n.type) {
      case 'id':
        return { una: scalar(1), letras: new Map([[n.name, 1]]) };
      case 'group':
      case 'neg':
        return this.forma(n.arg);
      case 'bin':
        return this.cuenta(n);
      case 'call':
        return this.llamada(n);
      case 'pow': {
        const e = this.tiene(n.exp) ? null : vale(n.exp, this.ambito);
        if (e) return eleva(this.forma(n.base), e.si);
        this.iguala(this.forma(n.exp), NUMERO);
        return this.iguala(this.forma(n.base), NUMERO);
      }
      default:
        throw new NoSeSabe();
    }
  }

  mide(ecuaciones: readonly NodoCmp[], pedidas: Iterable<string> = this.incognitas): Miden | null {
    for (const { left, right } of ecuaciones) this.iguala(this.forma(left), this.forma(right));
    const abiertas = [...pedidas].some((l) => this.sabidas.get(l)?.letras.size !== 0);
    return abiertas ? null : new Map([...pedidas].map((l) => [l, this.sabidas.get(l)!.una]));
  }
}

/**
 * What the unknowns of some equations measure, out of what all the rest in them does. Null when the sides of one do not
 * measure the same, and when the equations leave an unknown open. `pedidas`: those of them that matter.
 */
export function queMiden(
  ecuaciones: readonly NodoCmp[],
  incognitas: readonly string[],
  ambito: Ambito,
  pedidas?: readonly string[],
): Miden | null {
  try {
    return new Medidor(new Set(incognitas), ambito).mide(ecuaciones, pedidas);
  } catch {
    return null;
  }
}

const esTemperatura = ({ dim }: Quantity): boolean => dimEq(dim, D.temperatura, true);

export const esAngulo = ({ dim }: Quantity): boolean => dimEq(dim, D.angulo);

/** The units of the values in some equations that pass a test. */
function unidadesEn(ecuaciones: readonly Nodo[], ambito: Ambito, sirve: (u: Unit) => boolean): ReadonlySet<string> {
  const halladas = new Set<string>();
  const va = (n: Nodo): void => {
    const unit = vale(n, ambito)?.unit;
    if (unit && sirve(unit)) halladas.add(unit.texto);
    else for (const h of hijos(n)) va(h);
  };
  for (const e of ecuaciones) va(e);
  return halladas;
}

/** Whether angles are written in degrees there. */
export const hayGrados = (ecuaciones: readonly Nodo[], ambito: Ambito): boolean =>
  unidadesEn(ecuaciones, ambito, (u) => u.texto === 'deg').size > 0;

/** The scale of the temperatures in some equations, where all of them share one. */
function escalaDe(ecuaciones: readonly NodoCmp[], ambito: Ambito): string | null {
  const escalas = unidadesEn(ecuaciones, ambito, (u) => u.offset !== 0);
  return escalas.size === 1 ? [...escalas][0]! : null;
}

const GRADOS = 10;

/** Whether the equations hold as well when every temperature in them is some degrees higher. */
function aguantanSubir(
  ecuaciones: readonly NodoCmp[],
  valores: ReadonlyMap<string, Quantity>,
  ambito: Ambito,
): boolean {
  let incognitas = ambito;
  for (const [l, q] of valores) {
    incognitas = capa(incognitas, l, esTemperatura(q) ? new Quantity(q.si + GRADOS, q.dim) : q);
  }
  return ecuaciones.every((ecuacion) => {
    let todas = incognitas;
    const sube = (n: Nodo): Nodo => {
      const v = vale(n, ambito);
      if (!v?.unit?.offset) return conHijos(n, sube);
      const name = `temperatura_${toText(n)}`;
      todas = capa(todas, name, new Quantity(v.si + GRADOS, v.dim));
      return { type: 'id', name };
    };
    const subida = sube(ecuacion) as NodoCmp;
    const parten = ({ left, right }: NodoCmp, con: Ambito): number =>
      Math.abs((vale(left, con)?.si ?? Number.NaN) - (vale(right, con)?.si ?? Number.NaN));
    const talla = Math.max(parten(ecuacion, incognitas), Math.abs(vale(subida.left, todas)?.si ?? 0));
    return parten(subida, todas) <= 1e-6 * talla;
  });
}

/**
 * The solutions with the units that they are read in. A temperature among others in °C is in °C too, unless it is a
 * difference or stands in a law of absolute temperatures; an angle is in degrees where others are.
 */
export function conSuUnidad(
  soluciones: ReadonlyMap<string, number>,
  miden: Miden,
  ecuaciones: readonly NodoCmp[],
  ambito: Ambito,
): ReadonlyMap<string, Quantity> {
  const deFuera: Ambito = { get: (n) => (miden.has(n) ? undefined : ambito.get(n)) };
  const grados = hayGrados(ecuaciones, deFuera) ? parseUnit('deg') : null;
  const valores = new Map(
    [...soluciones].map(([l, si]) => {
      const una = miden.get(l)!;
      if (dimIsZero(una.dim, true))
        return [l, grados && esAngulo(una) ? new Quantity(si, una.dim, grados) : scalar(si)];
      return [l, new Quantity(si, una.dim, una.unit)];
    }),
  );
  const escala = [...valores.values()].some(esTemperatura) ? escalaDe(ecuaciones, deFuera) : null;
  if (!escala || !aguantanSubir(ecuaciones, valores, deFuera)) return valores;
  const unidad = parseUnit(escala);
  return new Map([...valores].map(([l, q]) => [l, esTemperatura(q) ? new Quantity(q.si, q.dim, unidad) : q]));
}
