import { hijos } from '../lenguaje/arbol';
import type { Nodo, NodoBin, NodoCall, NodoCmp } from '../lenguaje/tipos';
import { div, mul, pow } from '../unidades/aritmetica';
import { letraDeLey } from '../unidades/de-ley';
import { D, dimIsZero } from '../unidades/dimension';
import { quantity, scalar } from '../unidades/magnitud';
import { Quantity } from '../unidades/tipos';
import { type Ambito, capa } from './contexto';
import { evaluate } from './despacho';
import { isQuantity } from './valores';
import { funcionDeLaHoja } from './variables';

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

/** What the letters of a law may measure, taken together. */
const MAX_CASOS = 200;

/** The scope with all that laws may call by these letters: once for each way to take them together, and never when they are too many. */
export function comoEnLeyes(letras: readonly string[], ambito: Ambito): Ambito[] {
  let casos = [ambito];
  for (const letra of letras) {
    const mide = letraDeLey(letra)?.mide ?? [];
    casos = casos.flatMap((c) => mide.map((unidad) => capa(c, letra, quantity(1.7, unidad))));
    if (casos.length > MAX_CASOS) return [];
  }
  return casos;
}
