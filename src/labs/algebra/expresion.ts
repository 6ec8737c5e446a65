/*
 * Reads an expression over matrices and numbers by recursive descent and calculates while it
 * reads, without building a tree. Sums call products, products call signed factors, and these call
 * suffixes and then single operands, so the depth of the call is the priority of the operator.
 * Each level hands up a value together with its TeX, and some operations add a worked step on the
 * way. `evaluaMatrices` first brings the text to plain signs, then lets one `Lector` read it to
 * the end, and last checks that the result is finite. Whatever goes wrong is thrown as an Error
 * with a Spanish sentence.
 */
import { bajado, punto } from '../../core/comun/texto';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { Matrices } from '../../math/algebra/matrices';
import { LabRegion, type PasoLab } from '../../regions/lab';
import { exacto, par } from '../comun';
import { detDe, dims, mtex } from './escribe';
import { MAX_LADO } from './lee';

/**
 * Rows of equal length, with at least one row: the code reads m[0] without asking.
 */
type Matriz = number[][];

/** A number, or a matrix with its name as long as nothing was done to it. */
export type Valor = { s: number } | { m: Matriz; n?: string };

/** A value with how it is written. `suelta`: it can be raised or multiplied as it stands. */
interface Parte {
  v: Valor;
  /**
   * A leading hyphen here is what makes the callers put brackets round it.
   */
  tex: string;
  suelta: boolean;
}

export interface Evaluada {
  valor: Valor;
  /**
   * In order of calculation, so the steps of an inner operation come before those of the outer
   * one.
   */
  pasos: PasoLab[];
  tex: string;
}

const { cif, cifTex } = LabRegion;

const FUNCIONES = ['det', 'traza', 'tr', 'inv', 'rango', 'rank', 'rref', 'T', 'I', 'abs'] as const;
type Funcion = (typeof FUNCIONES)[number];

/**
 * Takes a comma as decimal sign, which is free for that because no function here has two
 * arguments. The y flag ties the match to lastIndex.
 */
const NUMERO = /\d+(?:[.,]\d+)?(?:[eE][+-]?\d+)?/y;
const NOMBRE = /[A-Za-z_][A-Za-z0-9_]*/y;

/** What so small a part of its terms is left of a sum is their rounding: A⁻¹·A has zeros. */
const RUIDO = 1e-13;
/**
 * The limit is relative. For terms of size 8 it is 8e-13, so a remainder of 4e-16 becomes 0; a
 * lone term of 1e-20 is far above its own limit and stays.
 */
const sinRuido = (suma: number, talla: number): number => (Math.abs(suma) <= RUIDO * talla ? 0 : suma);

/** Deeper than anybody writes. */
const HONDO = 100;

const quien = (v: { n?: string }): string => v.n ?? 'esta';

/** A name of the sheet or of the list: a letter as such, a number behind it lowered. */
export function nombreTex(nombre: string): string {
  // A1 and A_1 both give A with a lowered 1. Names such as AB or A_1_2 do not match and are set as
  // text.
  const [, letra, indice] = /^([A-Za-z])_?(\d*)$/.exec(nombre) ?? [];
  if (letra) return indice ? `${letra}_{${indice}}` : letra;
  return `\\text{${texEscapa(nombre)}}`;
}

/**
 * Serves one expression only: the position just moves forward, and nothing resets it or the steps.
 */
class Lector {
  readonly pasos: PasoLab[] = [];
  private i = 0;
  private hondura = 0;

  /**
   * `escalar` must answer an unknown name with something not finite, such as NaN; any finite
   * number is taken as its value.
   */
  constructor(
    private readonly texto: string,
    private readonly mats: ReadonlyMap<string, Matriz>,
    private readonly escalar: (nombre: string) => number,
  ) {}

  todo(): Parte {
    const todo = this.suma();
    this.blancos();
    // The grammar stops at the first sign it cannot use, so the rest has to be refused here:
    // |A||B| would otherwise give just |A|.
    if (this.i < this.texto.length) throw new Error(`Sobra «${this.texto.slice(this.i)}» al final.`);
    return todo;
  }

  // --- reading -------------------------------------------------------------------------------------------------

  private blancos(): void {
    while (/\s/.test(this.texto[this.i] ?? '')) this.i++;
  }

  /**
   * Blanks are skipped even when no sign is taken; `termino` counts on that when it looks at the
   * next character.
   */
  private toma(signos: string): string | null {
    this.blancos();
    const c = this.texto[this.i];
    if (!c || !signos.includes(c)) return null;
    this.i++;
    return c;
  }

  private casa(patron: RegExp): string | null {
    // The patterns are shared between calls and keep their lastIndex, so it is set each time. They
    // need the y flag, or they would match further on. Blanks are left to the caller.
    patron.lastIndex = this.i;
    const hallado = patron.exec(this.texto)?.[0] ?? null;
    if (hallado) this.i += hallado.length;
    return hallado;
  }

  private cierra(signo: string, falta: string): void {
    if (!this.toma(signo)) throw new Error(falta);
  }

  // --- grammar -------------------------------------------------------------------------------------------------

  private suma(): Parte {
    // Groups from the left: 5 − 2 − 1 is 3 − 1 = 2.
    let a = this.termino();
    for (let op = this.toma('+-'); op; op = this.toma('+-')) {
      const b = this.termino();
      const derecha = b.tex.startsWith('-') ? `\\left(${b.tex}\\right)` : b.tex;
      a = { v: this.masMenos(a.v, b.v, op), tex: `${a.tex} ${op} ${derecha}`, suelta: false };
    }
    return a;
  }

  private termino(): Parte {
    let a = this.unario();
    for (;;) {
      // Products, quotients and mere neighbours have the same rank, so 1/2A is (1/2)·A.
      const op = this.toma('*/');
      // A letter, digit or opening bracket begins another factor without a sign. The bar is left
      // out because it may be the closing one of |A|.
      if (!op && !/[A-Za-z_(\d]/.test(this.texto[this.i] ?? '')) return a;
      const b = this.unario();
      const derecha = b.tex.startsWith('-') ? `\\left(${b.tex}\\right)` : b.tex;
      if (op === '/') a = { v: this.entre(a.v, b.v), tex: `\\frac{${a.tex}}{${b.tex}}`, suelta: false };
      else {
        // two numbers side by side would read as one
        const junta = op || /^[\d\\]/.test(derecha) ? ' \\cdot ' : '\\,';
        a = { v: this.por(a.v, b.v), tex: a.tex + junta + derecha, suelta: false };
      }
    }
  }

  private unario(): Parte {
    // Every nested bracket and every repeated sign comes through here, so this one counter keeps
    // the recursion from exhausting the stack. An error leaves it raised, which does no harm as
    // the reader ends with it.
    if (++this.hondura > HONDO) throw new Error('La expresión tiene demasiados paréntesis o signos seguidos.');
    const signo = this.toma('+-');
    // The suffixes are read before the sign is applied, so −2^2 is −(2²) = −4.
    const a = signo ? this.unario() : this.sufijos(this.primario());
    this.hondura--;
    if (signo !== '-') return a;
    const v = 's' in a.v ? { s: -a.v.s } : { m: Matrices.escalar(a.v.m, -1) };
    return { v, tex: `-${a.tex.startsWith('-') ? `\\left(${a.tex}\\right)` : a.tex}`, suelta: false };
  }

  private sufijos(primera: Parte): Parte {
    let a = primera;
    // Uses `a` as it stands before the new assignment. A power is not `suelta`, so a second one
    // brackets the first: A^2^2 is written as (A²)².
    const alza = (v: Valor, exponente: string): Parte => ({
      v,
      tex: `${a.suelta ? a.tex : `\\left(${a.tex}\\right)`}^{${exponente}}`,
      suelta: false,
    });
    for (;;) {
      if (this.toma("'")) a = alza(this.transpuesta(a.v), 'T');
      else if (this.toma('^')) {
        this.blancos();
        // The lookahead wants the letter alone: A^t transposes even if t has a value, A^t1 raises
        // to t1, and A^(t) raises to the value of t.
        if (this.casa(/[Tt](?![A-Za-z0-9_])/y)) a = alza(this.transpuesta(a.v), 'T');
        else {
          // The sign is taken here because an exponent without brackets is a single operand and
          // cannot carry one.
          const menos = this.toma('-') !== null;
          const e = this.exponente();
          a = alza(this.potencia(a.v, e.v, menos), (menos ? '-' : '') + e.tex);
        }
      } else return a;
    }
  }

  private exponente(): Parte {
    // Without brackets only one operand is raised, so A^2B is A²·B. The brackets themselves are
    // not written, as the TeX group already holds the exponent together.
    if (!this.toma('(')) return this.primario();
    const e = this.suma();
    this.cierra(')', 'Falta un paréntesis.');
    return e;
  }

  private primario(): Parte {
    this.blancos();
    if (this.i >= this.texto.length) throw new Error('La expresión está incompleta.');
    if (this.toma('(')) {
      const { v, tex } = this.suma();
      this.cierra(')', 'Falta un paréntesis de cierre.');
      // The name survives the brackets, so that messages and steps about (A) can still say A.
      return { v: 'm' in v ? { m: v.m, ...(v.n && { n: v.n }) } : v, tex: `\\left(${tex}\\right)`, suelta: true };
    }
    if (this.toma('|')) {
      const { v, tex } = this.suma();
      this.cierra('|', 'Falta la barra de cierre de |…|.');
      // The same bars mean absolute value for a number and determinant for a matrix; only the
      // value read decides.
      const valor = 's' in v ? { s: Math.abs(v.s) } : this.det(v);
      return { v: valor, tex: `\\left|${tex}\\right|`, suelta: true };
    }
    const numero = this.casa(NUMERO);
    if (numero) return { v: { s: Number(punto(numero)) }, tex: cifTex(Number(punto(numero)), 15), suelta: true };
    const nombre = this.casa(NOMBRE);
    if (nombre) return this.nombre(nombre);
    throw new Error(`No entiendo «${this.texto.slice(this.i, this.i + 6)}».`);
  }

  private nombre(nombre: string): Parte {
    const funcion = FUNCIONES.find((f) => f === nombre);
    // If no bracket follows, nothing but blanks has been consumed and the name is looked up below
    // as any other.
    if (funcion && this.toma('(')) {
      const { v, tex } = this.suma();
      this.cierra(')', `Falta el paréntesis de ${nombre}().`);
      const rotulo = funcion === 'det' ? '\\det' : `\\operatorname{${funcion === 'rank' ? 'rango' : funcion}}`;
      return { v: this.llama(funcion, v), tex: `${rotulo}\\left(${tex}\\right)`, suelta: false };
    }
    const m = this.mats.get(nombre);
    // A matrix of the list goes before a number of the same name. Its rows are copied, so no
    // operation can alter the caller's list.
    if (m) return { v: { m: m.map((f) => [...f]), n: nombre }, tex: nombreTex(nombre), suelta: true };
    const s = this.escalar(nombre);
    if (Number.isFinite(s)) return { v: { s }, tex: nombreTex(nombre), suelta: true };
    // AB is read as one name. The hint appears only when every letter is itself a matrix of the
    // list.
    const letras = [...nombre];
    const pista =
      letras.length > 1 && letras.every((l) => this.mats.has(l))
        ? ` Para multiplicar escribe ${letras.join('*')} o ${letras.join(' ')}.`
        : '';
    throw new Error(
      `«${nombre}» no es una matriz de la lista, ni una función (det, tr, inv, rango, rref, T, I), ni un número de la hoja.${pista}`,
    );
  }

  // --- operations ----------------------------------------------------------------------------------------------

  private transpuesta(v: Valor): Valor {
    if ('s' in v) throw new Error('La transpuesta es de matrices.');
    return { m: Matrices.transpuesta(v.m) };
  }

  private potencia(base: Valor, exponente: Valor, menos: boolean): Valor {
    if (!('s' in exponente)) throw new Error('El exponente debe ser un número.');
    const e = menos ? -exponente.s : exponente.s;
    // May give NaN, as in (−8)^0.5, or infinity; the final check turns either into a message.
    if ('s' in base) return { s: base.s ** e };
    const { m } = base;
    if (m.length !== m[0]!.length) {
      throw new Error(`Solo se eleva una matriz cuadrada; ${quien(base)} es ${dims(m)}.`);
    }
    if (e < 0) {
      // A negative power is a positive one of the inverse: A^-2 is (A⁻¹)². A step is written only
      // if the inversion brings a warning.
      const X = Matrices.inversa(m);
      if (X.aviso) this.pasos.push({ tex: `${mtex(m)}^{-1} = ${mtex(X)}`, nota: X.aviso });
      return { m: e === -1 ? X : Matrices.potencia(X, -e) };
    }
    // Forgives rounding in a calculated exponent: (0.1 + 0.2)*10 is 3.0000000000000004 and counts
    // as 3.
    if (Math.abs(e - Math.round(e)) > 1e-9) throw new Error('Una matriz solo se eleva a exponentes enteros.');
    return { m: Matrices.potencia(m, Math.round(e)) };
  }

  private por(a: Valor, b: Valor): Valor {
    if ('s' in a) return 's' in b ? { s: a.s * b.s } : { m: Matrices.escalar(b.m, a.s) };
    if ('s' in b) return { m: Matrices.escalar(a.m, b.s) };
    if (a.m[0]!.length !== b.m.length) {
      throw new Error(
        `Producto imposible: ${dims(a.m)} por ${dims(b.m)} (columnas de la primera ≠ filas de la segunda).`,
      );
    }
    // Each entry is judged against the sizes of its own terms. In A⁻¹·A with rows 1 2 and 3 4,
    // entry (1, 2) is −2·2 + 1·4, so anything up to 8e-13 becomes 0.
    const m = Matrices.producto(a.m, b.m).map((f, i) =>
      f.map((x, j) =>
        sinRuido(
          x,
          a.m[i]!.reduce((s, y, k) => s + Math.abs(y * b.m[k]![j]!), 0),
        ),
      ),
    );
    // Limits the size of the result, not the number of terms, which is the count of columns of the
    // first matrix.
    if (a.m.length <= 4 && b.m[0]!.length <= 4) {
      const nombre = a.n && b.n ? nombreTex(a.n) + nombreTex(b.n) : '\\text{producto}';
      const sumandos = a.m[0]!.map((x, k) => `${par(x)} \\cdot ${par(b.m[k]![0]!)}`);
      this.pasos.push({
        tex: `(${nombre})_{11} = ${sumandos.join(' + ')} = ${exacto(m[0]![0]!)}`,
        nota: 'El elemento (1, 1) del producto: la fila 1 de la primera por la columna 1 de la segunda.',
      });
    }
    return { m };
  }

  private entre(a: Valor, b: Valor): Valor {
    if (!('s' in b)) throw new Error('No se divide entre una matriz: multiplica por su inversa, A*inv(B).');
    if (b.s === 0) throw new Error('División entre cero.');
    // The result carries no name, as it is no longer the matrix of the list.
    return 's' in a ? { s: a.s / b.s } : { m: a.m.map((f) => f.map((x) => x / b.s)) };
  }

  private masMenos(a: Valor, b: Valor, op: string): Valor {
    if ('s' in a && 's' in b) {
      const s = op === '+' ? a.s + b.s : a.s - b.s;
      // 0.1 + 0.2 − 0.3 leaves about 5.6e-17, below the limit of 3e-14, and so gives 0.
      return { s: sinRuido(s, Math.max(Math.abs(a.s), Math.abs(b.s))) };
    }
    if ('s' in a || 's' in b) throw new Error('No se suma una matriz con un número.');
    // The sizes are compared as written, 2×3 against 2×3.
    if (dims(a.m) !== dims(b.m)) throw new Error('Para sumar, las dos matrices deben tener el mismo tamaño.');
    const m = Matrices.suma(a.m, b.m, op);
    return { m: m.map((f, i) => f.map((x, j) => sinRuido(x, Math.max(Math.abs(a.m[i]![j]!), Math.abs(b.m[i]![j]!))))) };
  }

  private det(v: { m: Matriz; n?: string }): Valor {
    if (v.m.length !== v.m[0]!.length) {
      throw new Error(`El determinante es de matrices cuadradas y ${quien(v)} es ${dims(v.m)}.`);
    }
    // Goes through `detDe`, so dependent rows give 0 for the rest of the calculation too, not just
    // on the card.
    const d = detDe(v.m);
    this.pasos.push({ tex: `\\det ${mtex(v.m)} = ${d.tex}` });
    return { s: d.v };
  }

  private identidad(v: Valor): Valor {
    // Written as a negation so that NaN is refused along with what is below 1.
    if (!('s' in v) || !(v.s >= 1)) throw new Error('I(n) necesita un entero positivo: I(2), I(3)…');
    if (Math.abs(v.s - Math.round(v.s)) > 1e-9) {
      throw new Error(`I(n) necesita un entero: I(${cif(v.s, 4)}) no existe.`);
    }
    // Asked before the matrix is built, or a huge n would first fill the memory.
    if (v.s > MAX_LADO) throw new Error(`I(n) llega hasta I(${MAX_LADO}).`);
    return { m: Matrices.identidad(Math.round(v.s)) };
  }

  private llama(f: Funcion, v: Valor): Valor {
    if (f === 'I') return this.identidad(v);
    if (f === 'abs') {
      if ('s' in v) return { s: Math.abs(v.s) };
      throw new Error('abs() es para números; para el determinante usa det(A) o |A|.');
    }
    if ('s' in v) throw new Error(`${f}() necesita una matriz.`);
    switch (f) {
      case 'det':
        return this.det(v);
      case 'tr':
      case 'traza':
        return { s: Matrices.traza(v.m) };
      case 'rango':
      case 'rank':
        return { s: Matrices.rango(v.m) };
      case 'rref':
        return { m: Matrices.rref(v.m, { pasos: false }).R };
      case 'T':
        return this.transpuesta(v);
      case 'inv': {
        const X = Matrices.inversa(v.m);
        // Unlike A^-1, inv(A) shows its step even without a warning.
        this.pasos.push({ tex: `${mtex(v.m)}^{-1} = ${mtex(X)}`, nota: X.aviso });
        return { m: X };
      }
    }
  }
}

const SIGNOS: readonly [RegExp, string][] = [
  [/−/g, '-'],
  [/[·×]/g, '*'],
  [/ᵀ/g, "'"],
];

/** A² and A⁻¹, as they come from a palette or a book. */
const EN_ALTO = /[⁻⁰¹²³⁴-⁹]+/g;

/**
 * Looks at the final value alone. NaN has its own message for a number, while inside a matrix it
 * is told as too large.
 */
function compruebaFinita(v: Valor): void {
  for (const x of 's' in v ? [v.s] : v.m.flat()) {
    if (Number.isNaN(x) && 's' in v) throw new Error('El resultado no es un número real.');
    if (!Number.isFinite(x)) throw new Error('El resultado es demasiado grande: pasa de 10³⁰⁸.');
  }
}

/** An expression over matrices and numbers, with what was calculated on the way and how it is written. */
export function evaluaMatrices(
  texto: string,
  mats: ReadonlyMap<string, Matriz>,
  escalar: (nombre: string) => number,
): Evaluada {
  // A run of raised signs becomes one bracketed exponent: A⁻¹ turns into A^(-1). The brackets keep
  // the sign inside and let M⁻¹M go on as a product.
  const llano = (texto ?? '').replace(EN_ALTO, (altos) => `^(${bajado(altos)})`);
  // Comes after the raised signs, so a typographic minus within an exponent is replaced as well.
  const limpio = SIGNOS.reduce((t, [de, a]) => t.replace(de, a), llano).trim();
  if (!limpio) throw new Error('Escribe una expresión: A*B, 2A - B, A^-1, det(A), |A|…');
  const lector = new Lector(limpio, mats, escalar);
  const { v, tex } = lector.todo();
  compruebaFinita(v);
  return { valor: v, pasos: lector.pasos, tex };
}
