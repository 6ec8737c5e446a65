import type { Motivo } from '../comun/errores';

/** One piece of the text. `pos` is where it starts, counted in characters of the text as read. */
export interface Ficha {
  type: 'num' | 'id' | 'op' | 'end';
  /** The name, the operator in its canonical form, or the number as written. */
  value: string;
  pos: number;
  num: number;
  /** The name came marked as a unit. */
  hint: boolean;
  /** A thin space stands before it. */
  aparte?: boolean;
}

/** Made by a constructor for the reason that `nodos.ts` gives. */
class Pieza implements Ficha {
  constructor(
    readonly type: Ficha['type'],
    readonly value: string,
    readonly pos: number,
    readonly num: number,
    readonly hint: boolean,
    readonly aparte: boolean,
  ) {}
}

/** A text that does not follow the grammar. The message is the Spanish text the user reads. */
export class ErrorLectura extends Error {
  override name = 'ErrorLectura';
  constructor(
    mensaje: string,
    readonly pos: number,
    readonly motivo?: Motivo,
  ) {
    super(mensaje);
  }
}

const MARCA_UNIDAD = 'unidad_';

/** Operator → the characters that write it. Those of ASCII are read apart. */
const ESCRITURAS: Record<string, string> = {
  '*': '·⋅∙•∗',
  '×': '×✕⨯',
  '/': '÷∕⁄',
  '-': '−–',
  '+-': '±',
  '-+': '∓',
  '<=': '≤⩽',
  '>=': '≥⩾',
  '!=': '≠',
  '->': '→⟶',
  ':=': '≔',
  '⇒': '⇒⟹',
  '⇔': '⇔⟺',
  '⊻': '⊻⊕',
  '⊂': '⊂⊊',
  '⊃': '⊃⊋',
  "'": '′’',
  sqrt: '√',
  cbrt: '∛',
  raiz4: '∜',
};
const SIGNOS = new Map<string, string>([...'∘∪∩∖△∈∉∋⊆⊇⊄⊈⊅∧∨∅¬∠'].map((c) => [c, c]));
for (const [valor, escritos] of Object.entries(ESCRITURAS)) for (const c of escritos) SIGNOS.set(c, valor);

/** Characters that stand for several others. */
const EXPANSIONES = new Map([
  ['″', "''"],
  ['‴', "'''"],
  ['∞', ' inf '],
  ['‰', ' unidad_permil '],
  ['℃', '°C'],
  ['℉', '°F'],
  ['º', '°'],
]);

const tablaDe = (escritos: string, valores: string): ReadonlyMap<string, string> =>
  new Map([...escritos].map((c, i) => [c, valores[i]!]));
const SUBINDICES = tablaDe('₀₁₂₃₄₅₆₇₈₉ₐₑₒₓₕₖₗₘₙₚₛₜᵢᵣᵤᵥⱼ', '0123456789aeoxhklmnpstiruvj');
const EXPONENTES = tablaDe('⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁽⁾ⁿⁱˣᵗᵏᵐ', '0123456789+-()nixtkm');

const [OTRO, BLANCO, CIFRA, LETRA] = [0, 1, 2, 3];
const CLASE = new Uint8Array(128);
for (let c = 0; c < 128; c++) {
  const s = String.fromCharCode(c);
  CLASE[c] = /\s/.test(s) ? BLANCO : /\d/.test(s) ? CIFRA : /\w/.test(s) ? LETRA : OTRO;
}

const NUMERO = /(?:\d+\.?\d*|\.\d+)(?:[eE][+\-−]?\d+)?/y;
const AIRE = /[\s\u200b-\u200d\u2060-\u2064\ufeff]/;
const HUECO_FINO = '\u2009';
const LETRA_AMPLIA = /[A-Za-z_\u00b5\u00c0-\u00d6\u00d8-\u00f6\u00f8-\u024f\u0370-\u03ff\u2206]/;
const FRACCIONES = new Map([...'¼½¾⅐⅑⅒⅓⅔⅕⅖⅗⅘⅙⅚⅛⅜⅝⅞'].map((c) => [c, c.normalize('NFKD').split('⁄')]));
/** Minutes and seconds of arc that follow a degree sign. */
const MINUTOS = /\s*(\d+(?:\.\d+)?)\s*['′’](?!['′’])(?:\s*(\d+(?:\.\d+)?)\s*(?:['′’]{2}|[″"]))?/y;
/** After "%": what cannot begin the divisor of a remainder. */
const SIN_DIVISOR = /\s*(?:[)\]},;=*/^|<>≤≥≠·]|$|de\s)/y;
/** After a "%" glued to its number, a sign goes on with the sum: 10% + 2. */
const SIGUE_SUMA = /\s*[+\-−]/y;

/** After "de": a number or a name, or a fraction in parentheses. */
const SIGUE_NUMERO = /\s+\w|\s*\*?\(\(\d/y;

/** Δ°C, as results write a difference of temperatures */
const DIFERENCIA = /[Δ∆] ?[°º] ?([CF])(?!\w)/y;
/** A sign that says what "de" has said already. */
const POR = /\s*\*(?!\*)/y;
/** What follows the "x10" of 3x10^8. */
const ELEVADO = /\s*(?:\^|\*\*|[⁰¹²³⁴-⁹⁻])/y;

/** Cuts a text (in composed form, NFC) into pieces; the last one is "end". */
export function fichas(texto: string): Ficha[] {
  return new Lexico(texto).lee();
}

class Lexico {
  private i = 0;
  private readonly salida: Ficha[] = [];

  constructor(private readonly texto: string) {}

  lee(): Ficha[] {
    const { texto } = this;
    while (this.i < texto.length) {
      const c = texto.charCodeAt(this.i);
      const clase = c < 128 ? CLASE[c] : -1;
      if (clase === BLANCO) this.i++;
      else if (clase === LETRA) this.nombre();
      else if (clase === CIFRA) this.numero();
      else if (clase === OTRO) this.signoAscii(texto[this.i]!);
      else this.especial(texto[this.i]!);
    }
    this.pon('end', '', texto.length);
    return this.salida;
  }

  private pon(type: Ficha['type'], value: string, pos = this.i, num = 0, hint = false): void {
    this.salida.push(new Pieza(type, value, pos, num, hint, this.texto[pos - 1] === HUECO_FINO));
  }

  private op(valor: string, largo: number): void {
    this.pon('op', valor);
    this.i += largo;
  }

  private casa(patron: RegExp, desde = this.i): RegExpExecArray | null {
    patron.lastIndex = desde;
    return patron.exec(this.texto);
  }

  private numero(): void {
    const [escrito] = this.casa(NUMERO)!;
    const llano = escrito.replace('−', '-');
    this.pon('num', llano, this.i, Number(llano));
    this.i += escrito.length;
  }

  private nombre(): void {
    const { texto, i: inicio } = this;
    let i = inicio + 1;
    for (let c = texto.charCodeAt(i); c < 128 && CLASE[c]! >= CIFRA; c = texto.charCodeAt(i)) i++;
    if (texto.charCodeAt(i) >= 128) this.nombreAmplio();
    else {
      this.i = i;
      this.ponNombre(texto.slice(inicio, i), inicio);
    }
  }

  private ponNombre(nombre: string, pos: number): void {
    if (nombre === 'x10' && this.salida.at(-1)?.type === 'num' && this.casa(ELEVADO)) {
      this.pon('op', '*', pos);
      this.pon('num', '10', pos + 1, 10);
      return;
    }
    if (nombre === 'de' && (this.trasPorcentaje(pos) || this.trasFraccion(pos))) return;
    const marcado = nombre.startsWith(MARCA_UNIDAD) && nombre.length > MARCA_UNIDAD.length;
    this.pon('id', marcado ? nombre.slice(MARCA_UNIDAD.length) : nombre, pos, 0, marcado);
  }

  /** "20 % de 50" is a product. The formula field has put its sign already. */
  private trasPorcentaje(pos: number): boolean {
    const porSigno = this.salida.at(-1)?.value === '*';
    const previa = this.salida.at(porSigno ? -2 : -1);
    if (!previa?.hint || previa.value !== 'percent') return false;
    if (!porSigno) this.pon('op', '*', pos);
    // before a fraction the field has put one behind the word too
    this.i += this.casa(POR)?.[0].length ?? 0;
    return true;
  }

  /** «3/4 de 120» is a product too. */
  private trasFraccion(pos: number): boolean {
    const [barra, abajo] = this.salida.filter((f) => f.value !== '(' && f.value !== ')').slice(-2);
    if (barra?.value !== '/' || abajo?.type !== 'num' || !this.casa(SIGUE_NUMERO)) return false;
    this.pon('op', '*', pos);
    this.i += this.casa(POR)?.[0].length ?? 0;
    return true;
  }

  /** A name with letters beyond ASCII or raised-down digits: v₀ is v_0, ΔT is DeltaT, 2πr is 2·π·r. */
  private nombreAmplio(): void {
    const { texto, i: inicio } = this;
    let nombre = '';
    let bajo = false;
    for (; this.i < texto.length; this.i++) {
      const c = texto[this.i];
      const sub = SUBINDICES.get(c!);
      const sigue = texto[this.i + 1] ?? '';
      if (sub) nombre += bajo ? sub : `_${sub}`;
      else if (c === 'π' && sigue !== '_' && !SUBINDICES.has(sigue)) {
        if (!nombre) nombre = this.texto[this.i++]! && 'pi';
        break;
      } else if ((c === 'Δ' || c === '∆') && /[A-Za-z]/.test(sigue)) {
        if (nombre) break;
        nombre = 'Delta';
      } else if (LETRA_AMPLIA.test(c!) || (c! >= '0' && c! <= '9')) nombre += c === '∆' ? 'Δ' : c;
      else break;
      bajo = !!sub || c === '_';
    }
    // A lone micro sign is the letter; before a unit it is the prefix.
    this.ponNombre(nombre.replace(/^µ(?=_|$)/, 'mu'), inicio);
  }

  private signoAscii(c: string): void {
    const doble = this.texto.slice(this.i, this.i + 2);
    if (c === '.' && CLASE[this.texto.charCodeAt(this.i + 1)] === CIFRA) this.numero();
    else if (doble === '**') this.op('^', 2);
    else if (doble === '==') this.op('=', 2);
    // "n! =" written without the blank, at the end of the line
    else if (doble === '!=' && !this.texto.slice(this.i + 2).trim()) this.op('!', 1);
    else if (doble === ':=' || doble === '->' || doble === '<=' || doble === '>=' || doble === '!=') this.op(doble, 2);
    else if (this.texto.startsWith('+/-', this.i)) this.op('+-', 3);
    else if (this.texto.startsWith('-/+', this.i)) this.op('-+', 3);
    else if (c === '%') this.porcentaje();
    else if ("()[]{},;|!'=<>+-*/^".includes(c)) this.op(c, 1);
    else {
      const pista = c === ':' ? '. Para dividir escribe «/», y para definir «:=»' : '';
      throw new ErrorLectura(`No reconozco el símbolo «${c}»${pista}`, this.i);
    }
  }

  /** "%" is the remainder between two numbers and the hundredth after a lone one. */
  private porcentaje(): void {
    const pegado = this.salida.length > 0 && !AIRE.test(this.texto[this.i - 1]!);
    if (this.casa(SIN_DIVISOR, this.i + 1) || (pegado && this.casa(SIGUE_SUMA, this.i + 1))) {
      this.pon('id', 'percent', this.i, 0, true);
      this.i++;
    } else this.op('mod', 1);
  }

  private especial(c: string): void {
    const signo = SIGNOS.get(c);
    if (signo === '-' && this.texto[this.i + 1] === '>') this.op('->', 2);
    else if (signo) this.op(signo, 1);
    else if (c === '°' || c === 'º') this.grado();
    else if (EXPONENTES.has(c)) this.exponente();
    else if (FRACCIONES.has(c)) this.fraccion(c);
    else if (EXPANSIONES.has(c)) this.inserta(EXPANSIONES.get(c)!, 1);
    else if (LETRA_AMPLIA.test(c)) {
      const diferencia = this.casa(DIFERENCIA);
      if (diferencia) this.inserta(`unidad_delta${diferencia[1]}`, diferencia[0].length);
      else this.nombreAmplio();
    } else if (AIRE.test(c)) this.i++;
    else
      throw new ErrorLectura(
        `No reconozco el símbolo «${String.fromCodePoint(this.texto.codePointAt(this.i)!)}»`,
        this.i,
      );
  }

  /** Reads another text in the place of the next `largo` characters. */
  private inserta(texto: string, largo: number): void {
    for (const f of fichas(texto).slice(0, -1)) this.pon(f.type, f.value, this.i, f.num, f.hint);
    this.i += largo;
  }

  /** x², 10⁻³, aⁿ⁺¹ */
  private exponente(): void {
    let fin = this.i;
    let texto = '';
    for (; EXPONENTES.has(this.texto[fin]!); fin++) texto += EXPONENTES.get(this.texto[fin]!);
    this.inserta(/^-?(\d+|\w)$/.test(texto) ? `^${texto}` : `^(${texto})`, fin - this.i);
  }

  /** Puts "(" before the number just read, when there is one right before this place. */
  private abreAntesDelNumero(): boolean {
    const ultima = this.salida.at(-1);
    if (ultima?.type !== 'num') return false;
    this.salida.splice(-1, 0, new Pieza('op', '(', ultima.pos, 0, false, false));
    return true;
  }

  /** ½ is (1/2); 2½ is (2 + 1/2) */
  private fraccion(c: string): void {
    const mixto = CLASE[this.texto.charCodeAt(this.i - 1)] === CIFRA && this.abreAntesDelNumero();
    this.pon('op', mixto ? '+' : '(');
    const [arriba, abajo] = FRACCIONES.get(c)!;
    this.pon('num', arriba!, this.i, Number(arriba));
    this.pon('op', '/');
    this.pon('num', abajo!, this.i, Number(abajo));
    this.op(')', 1);
  }

  /** 25 °C, 30°, 30° 15′ 20″ */
  private grado(): void {
    const escala = /^[CFKRc](?!\w)/.exec(this.texto.slice(this.i + 1, this.i + 3));
    const resto = escala ? null : this.casa(MINUTOS, this.i + 1);
    if (resto && this.abreAntesDelNumero()) {
      const segundos = resto[2] ? ` + ${resto[2]} unidad_arcsec` : '';
      this.inserta(`unidad_deg + ${resto[1]} unidad_arcmin${segundos})`, 1 + resto[0].length);
    } else this.inserta(`unidad_deg${escala?.[0].toUpperCase() ?? ''}`, escala ? 2 : 1);
  }
}
