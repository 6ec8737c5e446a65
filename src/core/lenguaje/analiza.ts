import { recorre } from './arbol';
import { bajoUnidad } from './bajo-unidad';
import { Cantidades, esNumero } from './cantidades';
import { casillasDesde, juntaDecimales } from './decimales';
import {
  ALIAS,
  BUILTIN_FUNCTIONS,
  COMANDO_CON_ECUACION,
  DE_LIBRO,
  INVERSA,
  SIN_PARENTESIS,
  TAPABLES,
} from './funciones';
import type { Ficha } from './lexico';
import { Nombre, Numeral, Pegado, Potencia } from './nodos';
import { LOGICA, OPERADORES, RELACION, une, vaEntreDos } from './operadores';
import type { Nodo, NodoMatrix } from './tipos';

/** Deeper than this nothing can be evaluated, and the reader's own calls would fill the stack. */
const MAX_ANIDADO = 250;

const ANGULO = new Set(['deg', '°', 'rad', 'grad', 'arcmin', 'arcsec']);
const DE_CIRCUITO = /^[munpµkMG]?(?:V|A|Ω|ohm|Ohm|W|VA|S)$/;

const llevaPi = (n: Nodo): boolean => {
  if (n.type === 'id') return n.name === 'pi' || n.name === 'π';
  return n.type === 'neg' || n.type === 'group'
    ? llevaPi(n.arg)
    : n.type === 'bin' && (llevaPi(n.left) || llevaPi(n.right));
};

const RAICES = new Set(['sqrt', 'cbrt', 'raiz4']);
const ABREN = new Set(['(', '[', '{', '|', '∅']);
const INDEXABLES = new Set<Nodo['type']>(['id', 'index', 'call', 'matrix']);

/** How the functions are written that textbooks give a letter, for who gave them too much or too little. */
const SIN_LETRA = new Map([
  ['C', 'Las combinaciones se escriben comb(n, k).'],
  ['V', 'Las variaciones se escriben perm(n, k).'],
  ['P', 'Las permutaciones de n en k se escriben perm(n, k).'],
]);

const esCifra = (n: Nodo): boolean => (n.type === 'group' || n.type === 'neg' ? esCifra(n.arg) : n.type === 'num');

/** «suma(i^2, i, 1, 10)» runs over its second argument, as Σ does; other sums add their arguments. */
function conIndice(funcion: string, [cuerpo, indice, , hasta, ...mas]: Nodo[]): string {
  const acumula = { sum: 'Sum', prod: 'Product' }[funcion];
  if (!acumula || !hasta || mas.length > 0 || indice?.type !== 'id') return funcion;
  let corre = false;
  recorre(cuerpo!, (n) => void (corre ||= n !== indice && n.type === 'id' && n.name === indice.name));
  return corre ? acumula : funcion;
}

const enGrupo = (n: Nodo): Nodo => (n.type === 'bin' ? { type: 'group', arg: n } : n);

const esMenosUno = (n: Nodo): boolean =>
  n.type === 'group' ? esMenosUno(n.arg) : n.type === 'neg' && n.arg.type === 'num' && n.arg.value === 1;

/** Reads expressions from a text, piece by piece. Each level of the grammar is a method that reads the next one. */
export class Lector extends Cantidades {
  private fondo = 0;
  /** Open absolute values: while there are any, a bar closes and does not open. */
  private barras = 0;

  /** A whole expression, or from a level of binding on. */
  expresion(desde = LOGICA): Nodo {
    let izquierda = desde <= RELACION && this.es('¬') ? this.negacion() : this.implicito(false);
    for (;;) {
      const op = this.actual.type === 'op' || this.esModulo() ? this.actual.value : '';
      const operador = OPERADORES.get(op);
      if (!operador || operador.nivel < desde) return izquierda;
      const { clase, nivel } = operador;
      this.i++;
      // An implication whose consequence is another one reads to the right.
      const derecha = op === '⇒' ? this.anidada(nivel) : this.expresion(nivel + 1);
      izquierda = une(clase, op, izquierda, op === '/' ? bajoUnidad(izquierda, derecha) : derecha);
    }
  }

  /** Counts one more level of nesting; the caller counts it down when it has read. */
  private entra(): void {
    if (++this.fondo <= MAX_ANIDADO) return;
    this.falla(
      `La fórmula tiene más de ${MAX_ANIDADO} paréntesis o signos uno dentro de otro: pártela en varias definiciones.`,
    );
  }

  private anidada(desde: number): Nodo {
    this.entra();
    const leida = this.expresion(desde);
    this.fondo--;
    return leida;
  }

  private negacion(): Nodo {
    this.i++;
    return { type: 'not', arg: this.anidada(RELACION) };
  }

  /** Factors side by side. In the argument of a function without parentheses, another function ends it. */
  private implicito(enArgumento: boolean): Nodo {
    let producto = this.unario();
    let ultimo = producto;
    while (this.empiezaOperando(enArgumento) || this.tomaPorUnidad(ultimo, producto)) {
      if (this.actual.type === 'num') {
        if (esNumero(ultimo)) this.falla(`Dos números seguidos: falta un operador${this.deMiles(ultimo)}`);
        if (this.sigue(producto, ultimo)) {
          [producto, ultimo] = this.medida(producto, ultimo);
          continue;
        }
      }
      const aparte = this.actual.aparte || undefined;
      ultimo = this.unario();
      producto = new Pegado(producto, ultimo, aparte);
    }
    return this.toma('∠') ? this.fasor(producto, enArgumento) : producto;
  }

  /** 10∠30° V and 10 V∠π/4: modulus and phase, and the unit of the whole behind them. */
  private fasor(modulo: Nodo, enArgumento: boolean): Nodo {
    let fase = this.unario();
    while (this.empiezaOperando(enArgumento) && !this.esUnidadDeFasor(fase)) fase = new Pegado(fase, this.unario());
    // 10∠30°/5 is a quotient of the whole
    if (llevaPi(fase) && this.es('/') && this.mira(1).type === 'num' && !this.es('∠', this.mira(2))) {
      this.i++;
      fase = { type: 'bin', op: '/', left: fase, right: this.primario() };
    }
    let fasor: Nodo = { type: 'call', name: 'fasor', args: [modulo, fase] };
    while (this.empiezaOperando(enArgumento)) {
      const unidad = this.unario();
      if (unidad.type === 'id') unidad.unitHint = true;
      fasor = new Pegado(fasor, unidad);
    }
    return fasor;
  }

  /** Behind an angle with its unit any other unit is the phasor's; behind a bare one those of circuits. */
  private esUnidadDeFasor(fase: Nodo): boolean {
    const { type, value, hint } = this.actual;
    if (type !== 'id' || ANGULO.has(value)) return false;
    const conUnidad = fase instanceof Pegado && fase.right.type === 'id' && ANGULO.has(fase.right.name);
    return (conUnidad && (hint || !!this.opciones.isUnit?.(value))) || DE_CIRCUITO.test(value);
  }

  /** The measure with one part more, as a sum in parentheses, and the unit of that part. */
  private medida(antes: Nodo, unidad: Nodo): [Nodo, Nodo] {
    const left = this.primario();
    const { aparte } = this.actual;
    const right = this.potencia();
    // below a value of h or s, 3 h 20 min and 2 min 20 s are measures all the same
    for (const u of [unidad, right]) if (u.type === 'id') u.unitHint = true;
    const parte: Nodo = { type: 'bin', op: '*', left, right, implicit: true, ...(aparte && { aparte }) };
    const previa = antes.type === 'group' ? antes.arg : antes;
    const negativa = previa.type === 'bin' && (previa.op === '-' || previa.left.type === 'neg');
    return [{ type: 'group', arg: { type: 'bin', op: negativa ? '-' : '+', left: previa, right: parte } }, right];
  }

  private empiezaOperando(enArgumento = false): boolean {
    const { type, value } = this.actual;
    if (type === 'id') return !this.esModulo() && !(enArgumento && this.vieneOtraFuncion());
    if (type !== 'op') return type === 'num';
    return value === '|' ? this.barras === 0 : ABREN.has(value) || RAICES.has(value);
  }

  private vieneOtraFuncion(): boolean {
    const { value, hint } = this.actual;
    return !hint && (SIN_PARENTESIS.has(value) || (this.es('(', this.mira(1)) && !!this.funcion(value)));
  }

  /** The word "mod" between two operands, as in 17 mod 5; mod(17, 5) is a call. */
  private esModulo(): boolean {
    if (this.actual.value !== 'mod' || this.actual.type !== 'id' || this.i === 0) return false;
    if (!this.es('(', this.mira(1))) return true;
    let hondo = 0;
    for (let k = this.i + 1; k < this.fichas.length; k++) {
      const { type, value } = this.fichas[k]!;
      if (type !== 'op') continue;
      if (value === ',' && hondo === 1) return false;
      if (value === '(' || value === '[' || value === '{') hondo++;
      else if ((value === ')' || value === ']' || value === '}') && --hondo === 0) return true;
    }
    return true;
  }

  private unario(): Nodo {
    this.entra();
    const leido = this.actual.type === 'op' ? this.signo() : this.potencia();
    this.fondo--;
    return leido;
  }

  private signo(): Nodo {
    const { value } = this.actual;
    if (this.toma('-')) return { type: 'neg', arg: this.unario() };
    if (this.toma('+')) return this.unario();
    if (value === '+-' || value === '-+') {
      this.i++;
      return { type: 'bin', op: value, left: { type: 'num', value: 0 }, right: this.unario() };
    }
    if (!RAICES.has(value)) return this.potencia();
    this.i++;
    return this.raiz(value, this.unario());
  }

  private raiz(signo: string, arg: Nodo): Nodo {
    if (signo !== 'raiz4') return { type: 'call', name: signo, args: [arg] };
    return { type: 'call', name: 'raizn', args: [arg, { type: 'num', value: 4, text: '4' }] };
  }

  private potencia(): Nodo {
    const base = this.sufijos(this.primario());
    // The exponent is read at the level of signs, so that 2^-1 and 2^3^2 = 2^(3^2) hold.
    return this.toma('^') ? new Potencia(base, this.unario()) : base;
  }

  private sufijos(primario: Nodo): Nodo {
    let n = primario;
    for (let vueltas = 0; this.actual.type === 'op'; vueltas++) {
      if (vueltas > MAX_ANIDADO) this.falla('Hay demasiados signos seguidos detrás de una misma expresión.');
      if (this.es('!')) n = this.factorial(n);
      else if (this.es("'")) n = this.primas(n);
      else if (this.es('[') && INDEXABLES.has(n.type)) {
        this.i++;
        n = { type: 'index', base: n, index: this.listaHasta(']') };
      } else break;
    }
    return n;
  }

  private factorial(arg: Nodo): Nodo {
    const { pos } = this.avanza();
    // Only two signs together are the double factorial: "5! !" is not.
    if (!this.es('!') || this.actual.pos !== pos + 1) return { type: 'call', name: 'factorial', args: [arg] };
    this.i++;
    return { type: 'call', name: 'factorial2', args: [arg], dosSignos: true };
  }

  private primas(arg: Nodo): Nodo {
    let orden = 0;
    while (this.toma("'")) orden++;
    return { type: 'prime', arg, orden, args: this.toma('(') ? this.listaHasta(')') : null };
  }

  private primario(): Nodo {
    const { type, value, num } = this.actual;
    if (type === 'end') this.falla('La expresión está incompleta');
    if (type === 'op' && !ABREN.has(value)) this.falla(this.operandoFalta(value));
    const ficha = this.avanza();
    if (type === 'num') return this.cientifica(value) ?? new Numeral(num, value);
    if (type === 'id') return this.nombre(ficha);
    if (value === '(') return this.compuesta() ?? this.aplicada(this.grupo());
    if (value === '|') return this.absoluto();
    if (value === '[') return this.matriz();
    return value === '{' ? this.conjunto() : { type: 'set', elems: [] };
  }

  /** Why a sign cannot begin an operand. */
  private operandoFalta(signo: string): string {
    if (signo === '}') return 'Sobra una «}»: falta la «{» que abre el conjunto';
    if (signo === '=' || signo === '->') return `Falta algo delante de «${signo === '=' ? signo : '→'}»`;
    return vaEntreDos(signo) ?? `No esperaba «${this.escrita()}» aquí`;
  }

  /** The name that a call of this written name carries, when it is a function here. */
  private funcion(escrito: string): string | undefined {
    const { isFunction, esVariable } = this.opciones;
    if (BUILTIN_FUNCTIONS.has(escrito) || isFunction?.(escrito)) return escrito;
    return ALIAS.get(escrito) ?? (esVariable?.(escrito) ? undefined : (TAPABLES.get(escrito) ?? this.deLibro(escrito)));
  }

  /** C(5, 2) counts; C(5) and C·(T + 1) do not. */
  private deLibro(letra: string): string | undefined {
    const funcion = DE_LIBRO.get(letra);
    if (!funcion || !this.es('(')) return undefined;
    return casillasDesde(this.fichas, this.i + 1).casillas.length === 2 ? funcion : undefined;
  }

  private nombre({ value: name, hint }: Ficha): Nodo {
    if (hint) return { type: 'id', name, unitHint: true };
    const abre = this.es('(');
    if (abre || SIN_PARENTESIS.has(name)) {
      const funcion = this.funcion(name);
      if (funcion && abre) {
        const args = this.argumentos(name);
        const nombre = conIndice(funcion, args);
        // the commas say where the term ends
        const [termino, ...resto] = args;
        const suyos = nombre === funcion ? args : [enGrupo(termino!), ...resto];
        return { type: 'call', name: nombre, args: suyos, rawName: name };
      }
      if (funcion && this.empiezaOperando()) {
        return { type: 'call', name: funcion, args: [this.implicito(true)], rawName: name, sinParentesis: true };
      }
      if (funcion && this.es('^')) return this.potenciaDelante(name, funcion);
    }
    if (name.startsWith('log_')) return this.logaritmo(name);
    return new Nombre(name);
  }

  /** log₃(x), log_b x */
  private logaritmo(rawName: string): Nodo {
    const escrita = rawName.slice('log_'.length);
    const valor = Number(escrita);
    const base: Nodo = valor ? { type: 'num', value: valor, text: escrita } : { type: 'id', name: escrita };
    if (!escrita || !this.empiezaOperando()) return { type: 'id', name: rawName };
    const args = this.es('(') ? this.argumentos(rawName) : [this.implicito(true)];
    return { type: 'call', name: 'log', args: [...args, base], rawName };
  }

  /** sen²x is (sen x)², and sen⁻¹x the inverse function. */
  private potenciaDelante(rawName: string, funcion: string): Nodo {
    this.i++;
    const exp = this.unario();
    const inversa = esMenosUno(exp) ? INVERSA.get(funcion) : undefined;
    // ln⁻¹ has no settled meaning: it stays a name without a value.
    if (!this.empiezaOperando() || (esMenosUno(exp) && !inversa)) {
      return { type: 'pow', base: { type: 'id', name: rawName }, exp };
    }
    const args = this.es('(') ? this.argumentos(rawName) : [this.implicito(true)];
    if (inversa) return { type: 'call', name: inversa, args, rawName: inversa };
    return { type: 'pow', base: { type: 'call', name: funcion, args, rawName }, exp };
  }

  /** Reads what stands between brackets, where bars count afresh. */
  private encierra<T>(lee: () => T): T {
    const barras = this.barras;
    this.barras = 0;
    const leido = lee();
    this.barras = barras;
    return leido;
  }

  /** Expressions, or the arguments of a function when its name is given. Here and in groups a closure would cost. */
  private listaHasta(cierre: string, funcion?: string): Nodo[] {
    const barras = this.barras;
    this.barras = 0;
    const elementos: Nodo[] = [];
    do elementos.push(funcion === undefined ? this.expresion() : this.argumento(funcion));
    while (this.toma(','));
    this.espera(cierre);
    this.barras = barras;
    return elementos;
  }

  private argumentos(escrito: string): Nodo[] {
    this.i++;
    juntaDecimales(this.fichas, this.i, ALIAS.get(escrito) ?? escrito);
    return this.toma(')') ? [] : this.listaHasta(')', escrito);
  }

  private argumento(escrito: string): Nodo {
    const n = this.expresion();
    if (!this.es('=')) return n;
    if (COMANDO_CON_ECUACION.has(escrito)) return this.igualdad(n);
    if (n.type !== 'id') return n;
    this.i++;
    return { type: 'nombrado', name: n.name, value: this.expresion() };
  }

  private igualdad(left: Nodo): Nodo {
    this.espera('=');
    return { type: 'cmp', op: '=', left, right: this.expresion() };
  }

  /** potencia(2, 3): a name before a list that no group may hold was meant as a function. */
  private exigeFuncion(delante: Ficha | undefined): void {
    if (delante?.type !== 'id' || delante.hint) return;
    const pista = SIN_LETRA.get(delante.value);
    const mensaje = `No conozco la función «${delante.value}».${pista ? ` ${pista}` : ''}`;
    this.falla(mensaje, { clase: 'sin-funcion', nombre: delante.value });
  }

  private grupo(): Nodo {
    const inicio = this.i;
    if (this.es(')')) this.exigeFuncion(this.fichas[inicio - 2]);
    const barras = this.barras;
    this.barras = 0;
    const n = this.expresion();
    if (this.es(',')) this.exigeFuncion(this.fichas[inicio - 2]);
    const arg = this.es('=') && !this.es(')', this.mira(1)) ? this.igualdad(n) : n;
    this.espera(')');
    this.barras = barras;
    return { type: 'group', arg };
  }

  /** (f ∘ g)(x) is f(g(x)). */
  private compuesta(): Nodo | null {
    if (!this.es('∘', this.mira(1))) return null;
    const nombres = [this.actual.value];
    let k = 1;
    for (; this.es('∘', this.mira(k)); k += 2) nombres.push(this.mira(k + 1).value);
    if (!this.es(')', this.mira(k)) || !this.es('(', this.mira(k + 1))) return null;
    this.i += k + 1;
    const args = this.argumentos('');
    return nombres.reduceRight<Nodo[]>((a, name) => [{ type: 'call', name, args: a, rawName: name }], args)[0]!;
  }

  /** (f + g)(2) is f(2) + g(2), and (f/g)(x) likewise. */
  private aplicada(grupo: Nodo): Nodo {
    if (!this.es('(') || !this.deFunciones(grupo)) return grupo;
    const args = this.argumentos('');
    const aplica = (n: Nodo): Nodo => {
      if (n.type === 'id') return { type: 'call', name: n.name, args, rawName: n.name };
      if (n.type === 'group' || n.type === 'neg') return { ...n, arg: aplica(n.arg) };
      if (n.type === 'pow') return new Potencia(aplica(n.base), n.exp);
      return n.type === 'bin' ? { ...n, left: aplica(n.left), right: aplica(n.right) } : n;
    };
    return aplica(grupo);
  }

  /** Whether a calculation holds functions of the sheet and, at most, numbers beside them. */
  private deFunciones(n: Nodo): boolean {
    if (n.type === 'id') return !!this.opciones.isFunction?.(n.name);
    if (n.type === 'group' || n.type === 'neg') return this.deFunciones(n.arg);
    if (n.type === 'pow') return n.exp.type === 'num' && !esMenosUno(n.exp) && this.deFunciones(n.base);
    if (n.type !== 'bin') return false;
    const lados = [n.left, n.right].filter((l) => !esCifra(l));
    return lados.length > 0 && lados.every((l) => this.deFunciones(l));
  }

  private absoluto(): Nodo {
    this.barras++;
    const arg = this.expresion();
    this.espera('|');
    this.barras--;
    return { type: 'call', name: 'abs', args: [arg] };
  }

  private matriz(): Nodo {
    if (this.toma(']')) return { type: 'matrix', rows: [[]] };
    const rows = this.encierra(() => {
      const filas: Nodo[][] = [[this.expresion()]];
      for (;;) {
        if (this.toma(',')) filas.at(-1)!.push(this.expresion());
        else if (this.toma(';')) filas.push([this.expresion()]);
        else break;
      }
      this.espera(']');
      return filas;
    });
    // [[1, 2], [3, 4]]: a list of rows
    const anidada = rows.length === 1 && rows[0]!.every((c): c is NodoMatrix => c.type === 'matrix');
    return { type: 'matrix', rows: anidada ? (rows[0] as NodoMatrix[]).flatMap((c) => c.rows) : rows };
  }

  private conjunto(): Nodo {
    if (this.toma('}')) return { type: 'set', elems: [] };
    return this.encierra(() => {
      const elems = [this.expresion()];
      const separador = this.actual.value;
      while (this.es(',') || this.es(';')) {
        if (!this.es(separador)) {
          this.falla(
            'En este conjunto hay «,» y «;» a la vez. Los elementos se separan con uno de los dos; y en la hoja el decimal va con PUNTO: {0.5; 1} o {0.5, 1}.',
          );
        }
        this.i++;
        elems.push(this.expresion());
      }
      if (!this.toma('}')) {
        const visto = this.actual.type === 'end' ? '' : ` y encontré «${this.escrita()}»`;
        this.falla(`Esperaba «}» para cerrar el conjunto${visto}. Los elementos se separan con comas: {1, 3, 5}.`);
      }
      return { type: 'set', elems };
    });
  }
}
