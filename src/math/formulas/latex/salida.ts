/** What the text written so far ends in; `nada` when an operand is due. */
export type Clase = 'nada' | 'numero' | 'nombre' | 'prima' | 'unidad' | 'cierre' | 'potencia';

/** What is written next. */
export type Operando = 'numero' | 'nombre' | 'llamada' | 'unidad' | 'grupo' | 'matriz';

const CLASE_TRAS: Record<Operando, Clase> = {
  numero: 'numero',
  nombre: 'nombre',
  llamada: 'cierre',
  unidad: 'unidad',
  grupo: 'cierre',
  matriz: 'cierre',
};

/** A thin space of the source, which says that the letter behind a number was written apart from it. */
export const HUECO_FINO = '\u2009';

interface Abierto {
  /** What the closing sign writes when the opening one is a bar; null for a bracket of the text itself. */
  barra: string | null;
  signo: string;
  atomo: number;
  termino: number;
}

/**
 * The plain text that a translation writes. It knows where the last operand and the last term begin, and puts the sign
 * that keeps two operands apart: x·(1/2) must not become the call x(1/2), nor 2·e − 3 the number 2e-3.
 */
export class Salida {
  clase: Clase = 'nada';
  private readonly partes: string[] = [];
  private readonly abiertos: Abierto[] = [];
  private atomo = 0;
  private termino = 0;
  private blanco: '' | ' ' | typeof HUECO_FINO = '';
  /** How many of the open signs are not bars. */
  private corchetes = 0;

  /** A blank of the source: it parts names and is otherwise kept as it is. */
  aire(blanco: ' ' | typeof HUECO_FINO = ' '): void {
    if (this.partes.length > 0) this.blanco = blanco;
  }

  /** `pegado`: the source wrote it right behind what stands before, as in 2e-3. */
  operando(texto: string, tipo: Operando, pegado = false): void {
    this.separa(pegado ? '' : this.signoEntre(tipo, texto));
    this.atomo = this.partes.push(texto) - 1;
    this.clase = CLASE_TRAS[tipo];
  }

  signo(texto: string): void {
    // nothing stands between 2··4: as «**» it would be a power
    this.separa(texto === '*' && this.ultimoSigno === '*' ? ' ' : '');
    this.partes.push(texto);
    this.clase = 'nada';
    if (!'*/× % '.includes(texto)) this.termino = this.partes.length;
  }

  /** The last written sign, when an operand is due. */
  get ultimoSigno(): string {
    return this.clase === 'nada' ? (this.partes.at(-1) ?? '') : '';
  }

  /** A parenthesis or bracket of the source; after a name it is a call or an index. */
  abre(signo: string): void {
    const trasNombre = this.clase === 'nombre' || this.clase === 'prima';
    const indice = signo === '[' && this.clase === 'cierre';
    this.separa(this.clase === 'unidad' ? '*' : '');
    if (!trasNombre && !indice) this.atomo = this.partes.length;
    this.apila(signo, null);
  }

  /** Whether a bar is open here. */
  get hayBarra(): boolean {
    return Boolean(this.abiertos.at(-1)?.barra);
  }

  /** A bar opens where an operand is due and closes behind one. */
  barra(funcion: 'Abs(' | 'norm('): void {
    if (this.clase !== 'nada' && this.abiertos.at(-1)?.barra === funcion) this.saca(')');
    else this.abreFuncion(funcion, funcion);
  }

  abreFuncion(texto: string, barra: string | null = null): void {
    this.separa(this.signoEntre('llamada', texto));
    this.atomo = this.partes.length;
    this.apila(texto, barra);
  }

  cierra(signo: string): void {
    // |x inside a parenthesis: the bar ends with it
    while (this.corchetes > 0 && this.abiertos.at(-1)?.barra) this.saca(')');
    this.saca(signo);
  }

  /** Whether a bracket of this kind is the innermost one that is open. */
  dentroDe(signo: string): boolean {
    return this.abiertos.at(-1)?.signo === signo;
  }

  potencia(exponente: string): void {
    if (this.clase === 'potencia') this.envuelve('(', ')');
    this.partes.push(`**(${exponente})`);
    this.clase = 'potencia';
  }

  /** A mark written behind the operand: "!", "′". */
  postfijo(signo: string, clase: Clase = 'cierre'): void {
    if (this.clase === 'potencia') this.envuelve('(', ')');
    this.partes.push(signo);
    this.clase = clase;
  }

  /** Adds the subscript to the name before it; false when there is no name there. */
  subindice(nombre: string): boolean {
    if (this.clase !== 'nombre') return false;
    this.partes.push(`_${nombre}`);
    return true;
  }

  /** Puts the last operand between two texts. */
  envuelve(antes: string, despues: string): void {
    this.partes[this.atomo] = antes + (this.partes[this.atomo] ?? '');
    this.partes.push(despues);
    this.clase = 'cierre';
  }

  /**
   * Puts the whole last term, products included, between two texts; but for one that begins so already: 3∠45°·2∠15° are two
   * phasors.
   */
  envuelveTermino(antes: string, despues: string): void {
    if (!this.partes.slice(this.termino).some((parte) => parte.includes(antes))) this.atomo = this.termino;
    this.envuelve(antes, despues);
  }

  /** Whether the last operand can be a matrix: a bracket, a call, or a name that begins with a capital. */
  get puedeSerMatriz(): boolean {
    return this.clase === 'cierre' || (this.clase === 'nombre' && /^[A-Z]/.test(this.partes[this.atomo] ?? ''));
  }

  /** The last operand is a whole number as written. */
  get entero(): boolean {
    return this.clase === 'numero' && /^\d+$/.test(this.partes[this.atomo]!);
  }

  /** A number in any form stands before: 2.5, or, with a blank behind it, 10^-7, ½ and (3 + 2). */
  get trasNumero(): boolean {
    if (this.clase === 'numero') return true;
    const aparte = this.clase !== 'nada' && this.blanco === HUECO_FINO;
    return aparte && /^(?:sqrt|[\d.\s()*/+−-])+$/.test(this.partes.slice(this.atomo).join(''));
  }

  /** The last operand counts the minutes or seconds of an angle: 30°15. */
  get trasGrados(): boolean {
    return this.clase === 'numero' && /[°′]\s*$/.test(this.partes.slice(-3, -1).join(''));
  }

  /** One operand and nothing else. */
  get esAtomo(): boolean {
    return this.clase !== 'nada' && this.clase !== 'potencia' && this.atomo === 0 && this.termino === 0;
  }

  /** A bar that never closed closes at the end. */
  get texto(): string {
    return this.partes.join('') + this.abiertos.map((a) => (a.barra ? ')' : '')).join('');
  }

  private apila(signo: string, barra: string | null): void {
    this.abiertos.push({ signo, barra, atomo: this.atomo, termino: this.termino });
    if (!barra) this.corchetes++;
    this.partes.push(signo);
    this.clase = 'nada';
    this.termino = this.partes.length;
  }

  private saca(signo: string): void {
    const abierto = this.abiertos.pop();
    this.separa('');
    this.partes.push(signo);
    this.clase = 'cierre';
    if (!abierto) return;
    if (!abierto.barra) this.corchetes--;
    ({ atomo: this.atomo, termino: this.termino } = abierto);
  }

  private separa(signo: string): void {
    const texto = signo.trim() ? signo : this.blanco || signo;
    if (texto) this.partes.push(texto);
    this.blanco = '';
  }

  private signoEntre(tipo: Operando, texto: string): string {
    if (this.clase === 'nada') return '';
    if (tipo === 'unidad' || tipo === 'matriz' || this.clase === 'unidad') return '*';
    if (this.clase === 'nombre' || this.clase === 'prima') return tipo === 'grupo' ? '*' : ' ';
    if (this.clase === 'numero') return tipo === 'numero' || /^e/i.test(texto) ? ' ' : '';
    return '';
  }
}
