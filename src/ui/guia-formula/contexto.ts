import { ALIAS, BUILTIN_FUNCTIONS, SIN_PARENTESIS } from '../../core/lenguaje/funciones';

export type TipoTramo =
  'frac' | 'sqrt' | 'int' | 'sum' | 'prod' | 'lim' | 'abs' | 'paren' | 'fn' | 'sup' | 'sub' | 'matriz';

/** A structure that is open around the caret. */
export interface Tramo {
  tipo: TipoTramo;
  /** The part that the caret is in, from 0. */
  arg: number;
  /** Of a function. */
  nombre?: string;
  /** Of a matrix: row and column, from 0. */
  celda?: [fila: number, columna: number];
}

/** What closes a structure: its last argument, a delimiter, a brace, `\end`; an operator's body, whatever closes around. */
type Clase = 'argumentos' | 'cerco' | 'grupo' | 'matriz' | 'operador';

interface Abierto {
  clase: Clase;
  tramo: Tramo | null;
  /** Arguments still to come, the open one included. */
  quedan: number;
  /** Inside the braces of an argument or of a limit. */
  abierto: boolean;
  /** An operator right behind which its limits may stand. */
  conLimites: boolean;
}

/** The last part of a big operator is what it works on. */
const CUERPO: Partial<Record<TipoTramo, number>> = { int: 2, sum: 2, prod: 2, lim: 1 };
const GRANDE: Record<string, TipoTramo> = {
  '\\int': 'int',
  '\\iint': 'int',
  '\\iiint': 'int',
  '\\oint': 'int',
  '\\sum': 'sum',
  '\\prod': 'prod',
  '\\lim': 'lim',
};
const CON_ARGUMENTOS: Record<string, [tipo: TipoTramo, cuantos: number]> = {
  '\\frac': ['frac', 2],
  '\\dfrac': ['frac', 2],
  '\\tfrac': ['frac', 2],
  '\\cfrac': ['frac', 2],
  '\\sqrt': ['sqrt', 1],
  '^': ['sup', 1],
  _: ['sub', 1],
};
/** The index of a root, before what stands under it. */
const INDICE = 1;

const SIGNO = /\\(?:begin|end)\s*\{[^{}]*\}|\\(?:left|right)\s*(?:\\[A-Za-z]+|\\?\S)|\\[A-Za-z]+|\\?\S/g;
const RELACION = /^(?:[=<>:]|\\(?:coloneqq?|ne|neq|le|leq|ge|geq|lt|gt|approx))$/;
const BARRA = /(?:\||vert)$/i;
const ABRE = /^(?:\\left\s*)?([([]|\\left.*)$/s;
const CIERRA = /^(?:[)\]]|\\right.*)$/s;

const NOMBRE =
  /(?:\\operatorname\s*\{(?:\\\w+\{)?([A-Za-z]\w*)\}*|(\\?)([A-Za-z]+))\s*(?:[_^](?:\{[^{}]*\}|\\?\w))*\s*$/;

/** The function written right before an opening parenthesis, with or without a power or a base. */
function nombreFuncion(antes: string, esFuncion: (n: string) => boolean): string {
  const [, envuelto, , suelto = ''] = NOMBRE.exec(antes) ?? [];
  if (envuelto) return envuelto;
  const esSuya = BUILTIN_FUNCTIONS.has(suelto) || ALIAS.has(suelto) || SIN_PARENTESIS.has(suelto);
  return esSuya || esFuncion(suelto) ? suelto : '';
}

class Lectura {
  private readonly pila: Abierto[] = [];

  constructor(
    private readonly texto: string,
    private readonly esFuncion: (n: string) => boolean,
  ) {}

  lee(): Tramo[] {
    for (const { 0: signo, index } of this.texto.matchAll(SIGNO)) this.signo(signo, index);
    return this.pila.flatMap(({ tramo }, k) => (tramo && tramo.arg >= 0 && !this.enLimite(k) ? [tramo] : []));
  }

  /** Whether the caret is in a limit of this operator, which is a step of its own. */
  private enLimite(k: number): boolean {
    const [a, b] = [this.pila[k]!, this.pila[k + 1]];
    return a.clase === 'operador' && b?.clase === 'argumentos' && b.tramo!.tipo === a.tramo!.tipo;
  }

  private get ultimo(): Abierto | undefined {
    return this.pila.at(-1);
  }

  private abre(clase: Clase, tramo: Tramo | null, mas: Partial<Abierto> = {}): void {
    this.pila.push({ clase, tramo, quedan: 1, abierto: false, conLimites: false, ...mas });
  }

  /** Leaves all that was opened after the innermost structure of these kinds; the answer is that one. */
  private vuelveA(...clases: Clase[]): Abierto | undefined {
    const i = this.pila.findLastIndex((a) => clases.includes(a.clase));
    if (i >= 0) this.pila.length = i + 1;
    return this.pila[i];
  }

  private signo(s: string, i: number): void {
    const { ultimo } = this;
    if (ultimo?.clase === 'argumentos' && !ultimo.abierto) this.argumento(ultimo, s);
    else if (ultimo?.conLimites && !ultimo.abierto && (s === '_' || s === '^')) this.limite(ultimo, s);
    else {
      if (ultimo && !ultimo.abierto) ultimo.conLimites = false;
      this.estructura(s, i);
    }
  }

  /** An argument is a group in braces or a single sign: \frac12. */
  private argumento(a: Abierto, s: string): void {
    const { tramo } = a;
    if (s === '[' && tramo!.tipo === 'sqrt') {
      tramo!.arg = INDICE;
      a.abierto = true;
      a.quedan = 2;
      return;
    }
    tramo!.arg = tramo!.tipo === 'sqrt' ? 0 : tramo!.arg + 1;
    a.abierto = s === '{';
    if (!a.abierto) this.terminaArgumento(a);
  }

  private terminaArgumento(a: Abierto): void {
    a.abierto = false;
    if (--a.quedan === 0) this.pila.splice(this.pila.indexOf(a));
  }

  private limite(a: Abierto, s: string): void {
    const arg = s === '_' ? 0 : 1;
    // read as an argument of its own, which gives way to the operator's body when it ends
    this.abre('argumentos', { tipo: a.tramo!.tipo, arg: arg - 1 });
  }

  private estructura(s: string, i: number): void {
    const conArgumentos = CON_ARGUMENTOS[s];
    const grande = GRANDE[s];
    if (conArgumentos) this.abre('argumentos', { tipo: conArgumentos[0], arg: -1 }, { quedan: conArgumentos[1] });
    else if (grande) this.abre('operador', { tipo: grande, arg: CUERPO[grande]! }, { conLimites: true });
    else if (s.startsWith('\\begin')) this.abre('matriz', { tipo: 'matriz', arg: 0, celda: [0, 0] });
    else if (s.startsWith('\\end')) this.sale('matriz');
    else if (s === '{') this.abre('grupo', null);
    else if (s === '}') this.cierraLlave();
    else if (ABRE.test(s)) this.cerco(s, i);
    else if (CIERRA.test(s)) this.cierraCerco(s);
    else this.separa(s);
  }

  private sale(clase: Clase): void {
    if (this.vuelveA(clase)) this.pila.pop();
  }

  private cierraLlave(): void {
    const a = this.vuelveA('grupo', 'argumentos');
    if (a?.clase === 'grupo') this.pila.pop();
    else if (a) this.terminaArgumento(a);
  }

  private cerco(s: string, i: number): void {
    const nombre = s.endsWith('(') ? nombreFuncion(this.texto.slice(0, i), this.esFuncion) : '';
    if (nombre) this.abre('cerco', { tipo: 'fn', arg: 0, nombre });
    // parentheses that begin a root, a fraction or an exponent are seldom drawn
    else if (s.endsWith('(') && this.texto[i - 1] === '{') this.abre('cerco', null);
    else this.abre('cerco', { tipo: BARRA.test(s) ? 'abs' : 'paren', arg: 0 });
  }

  private cierraCerco(s: string): void {
    const a = this.vuelveA('cerco', 'argumentos');
    if (a?.clase === 'cerco') this.pila.pop();
    // the index of a root ends, and what stands under it is to come
    else if (a && s === ']') this.terminaArgumento(a);
  }

  private separa(s: string): void {
    const celda = (s === '&' || s === '\\\\') && this.vuelveA('matriz')?.tramo?.celda;
    if (celda) {
      if (s === '&') celda[1]++;
      else celda.splice(0, 2, celda[0] + 1, 0);
    } else if (s === ',' || RELACION.test(s)) {
      // what an operator works on does not go beyond
      while (this.ultimo?.clase === 'operador') this.pila.pop();
      const tramo = this.ultimo?.tramo;
      if (s === ',' && tramo?.tipo === 'fn') tramo.arg++;
    }
  }
}

/** The structures around the caret, outermost first, from the LaTeX before it with its groups left open. */
export const contexto = (prefijo: string, esFuncion: (nombre: string) => boolean = () => false): Tramo[] =>
  new Lectura(prefijo, esFuncion).lee();
