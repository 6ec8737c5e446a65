/** LaTeX as a person reads it aloud in Spanish, for screen readers: they would spell the typeset formula sign by sign. */

const SIGNOS: Readonly<Record<string, string>> = {
  '=': 'igual a',
  '+': 'más',
  '-': 'menos',
  '−': 'menos',
  '*': 'por',
  '/': 'entre',
  '<': 'menor que',
  '>': 'mayor que',
  '!': 'factorial',
  '(': 'abre paréntesis',
  ')': 'cierra paréntesis',
  '[': 'abre corchete',
  ']': 'cierra corchete',
  '|': 'barra',
  "'": 'prima',
  '’': 'prima',
  '±': 'más menos',
  '·': 'por',
  '×': 'por',
  '÷': 'entre',
  '≤': 'menor o igual que',
  '≥': 'mayor o igual que',
  '≠': 'distinto de',
  '≈': 'aproximadamente',
  '→': 'flecha',
  '√': 'raíz',
  '∞': 'infinito',
};

const ORDENES: Readonly<Record<string, string>> = {
  cdot: 'por',
  times: 'por',
  ast: 'por',
  div: 'entre',
  pm: 'más menos',
  mp: 'menos más',
  coloneq: 'se define como',
  coloneqq: 'se define como',
  assign: 'se define como',
  to: 'flecha',
  rightarrow: 'flecha',
  Rightarrow: 'implica',
  Leftrightarrow: 'si y solo si',
  le: 'menor o igual que',
  leq: 'menor o igual que',
  ge: 'mayor o igual que',
  geq: 'mayor o igual que',
  lt: 'menor que',
  gt: 'mayor que',
  ne: 'distinto de',
  neq: 'distinto de',
  approx: 'aproximadamente',
  equiv: 'equivale a',
  infty: 'infinito',
  partial: 'derivada parcial',
  nabla: 'nabla',
  in: 'pertenece a',
  notin: 'no pertenece a',
  cup: 'unión',
  cap: 'intersección',
  subset: 'contenido en',
  subseteq: 'contenido o igual a',
  setminus: 'menos',
  emptyset: 'conjunto vacío',
  varnothing: 'conjunto vacío',
  forall: 'para todo',
  exists: 'existe',
  neg: 'no',
  land: 'y',
  wedge: 'y',
  lor: 'o',
  vee: 'o',
  int: 'integral',
  oint: 'integral cerrada',
  sum: 'suma',
  prod: 'producto',
  lim: 'límite',
  lfloor: 'suelo de',
  rfloor: 'fin del suelo',
  lceil: 'techo de',
  rceil: 'fin del techo',
  langle: 'abre ángulo',
  rangle: 'cierra ángulo',
  sinh: 'seno hiperbólico de',
  cosh: 'coseno hiperbólico de',
  tanh: 'tangente hiperbólica de',
  cot: 'cotangente de',
  sec: 'secante de',
  csc: 'cosecante de',
  max: 'máximo de',
  min: 'mínimo de',
  parallel: 'paralelo a',
  gcd: 'máximo común divisor de',
  sin: 'seno de',
  sen: 'seno de',
  cos: 'coseno de',
  tan: 'tangente de',
  arcsin: 'arcoseno de',
  arccos: 'arcocoseno de',
  arctan: 'arcotangente de',
  ln: 'logaritmo neperiano de',
  log: 'logaritmo de',
  exp: 'exponencial de',
  det: 'determinante de',
  degree: 'grados',
  circ: 'grados',
  prime: 'prima',
  doubleprime: 'segunda',
  ldots: 'puntos suspensivos',
  cdots: 'puntos suspensivos',
  dots: 'puntos suspensivos',
  placeholder: 'hueco',
  hbar: 'hache barra',
  ell: 'ele',
  ohm: 'ohmios',
  differentialD: 'de',
  exponentialE: 'e',
  imaginaryI: 'i',
  imaginaryJ: 'j',
  lbrace: 'abre llave',
  rbrace: 'cierra llave',
  lbrack: 'abre corchete',
  rbrack: 'cierra corchete',
  vert: 'barra',
  '%': 'por ciento',
  '{': 'abre llave',
  '}': 'cierra llave',
  '|': 'barra doble',
};

const GRIEGAS: Readonly<Record<string, string>> = Object.fromEntries(
  (
    'alpha alfa|beta beta|gamma gamma|delta delta|epsilon épsilon|zeta zeta|eta eta|theta theta|iota iota|kappa kappa|' +
    'lambda lambda|mu mu|nu nu|xi xi|pi pi|rho ro|sigma sigma|tau tau|upsilon ípsilon|phi fi|chi ji|psi psi|omega omega'
  )
    .split('|')
    .map((par) => par.split(' ')),
);

/** Over its letter. */
const ACENTOS: Readonly<Record<string, string>> = {
  vec: 'vector',
  overrightarrow: 'vector',
  bar: 'con barra',
  overline: 'con barra',
  hat: 'con sombrero',
  dot: 'con punto',
  ddot: 'con dos puntos encima',
  tilde: 'con tilde',
};

const RAICES: Readonly<Record<string, string>> = { '': 'raíz cuadrada de', '3': 'raíz cúbica de' };
const POTENCIAS: Readonly<Record<string, string>> = { '2': 'al cuadrado', '3': 'al cubo' };
const YA_DICHO = new Set(['grados', 'prima', 'segunda']);
/** Only their group is read. */
const TEXTO = /^(?:text|mathrm|mathbf|mathit|mathsf|mathbb|mbox|boldsymbol|bm)$/;
/** How a formula looks is not read: spaces, sizes and styles. */
const MUDAS =
  /^(?:[,;:!> ]|q?quad|limits|nolimits|(?:display|text|script|scriptscript)style|[bB]igg?[lrm]?|middle|mathstrut|nobreak(?:space)?|hline|enspace|thinspace|phantom)$/;
/** What runs from one bound to another. */
const CON_LIMITES = /^(?:o?i{1,3}nt|sum|prod|coprod|big(?:cup|cap|oplus|otimes|vee|wedge))$/;
const FRACCION = /^[dtc]?frac$/;

const PIEZA = /\\(?:[a-zA-Z]+\*?|.)|\d+(?:(?:\.|\{,\})\d+)*|\s+|[\s\S]/gy;
/** Where letters side by side are one name, as the sheet reads what is typed. */
const PIEZA_TECLEADA = new RegExp(`\\p{L}{2,}|${PIEZA.source}`, 'guy');

const nombres = new Map<string, string>();

/** Whoever has a catalogue of symbols tells here how their commands are called. */
export function ensenaNombres(nuevos: Iterable<readonly [orden: string, nombre: string]>): void {
  for (const [orden, nombre] of nuevos) nombres.set(orden, nombre);
}

/**
 * Results and messages as they are read aloud in Spanish, where 1.125 would be a thousand and the minus sign is left out.
 * Only for what is heard: what is seen keeps its point.
 */
export const cifrasHabladas = (texto: string): string =>
  texto
    .replace(/(?<![\d.])(\d+)\.(?=\d+(?![\d.]))/g, '$1,')
    .replace(/⁻([⁰¹²³⁴-⁹]+)/g, (_, n: string) => ` a la menos ${n.normalize('NFKC')}`)
    .replace(/−\s*|(?<![\p{L}\d)\]])-(?=[\d.])/gu, ' menos ')
    .replace(/ {2,}/g, ' ')
    .trim();

/** One word or number needs no sign of where it ends. */
const corto = (t: string): boolean => !t.includes(' ');
const hasta = (t: string, fin: string): string => (corto(t) ? t : `${t}, ${fin},`);

function griega(orden: string): string | undefined {
  const nombre = orden.replace(/^var/, '').toLowerCase();
  if (!Object.hasOwn(GRIEGAS, nombre)) return undefined;
  return /^[A-Z]/.test(orden) ? `${GRIEGAS[nombre]} mayúscula` : GRIEGAS[nombre];
}

class Lector {
  private i = 0;

  constructor(private readonly piezas: string[]) {}

  private salta(): void {
    while (/^\s+$/.test(this.piezas[this.i] ?? '')) this.i++;
  }

  /** The words up to a piece that ends the group, which is taken too. */
  hastaCierre(cierra: (pieza: string) => boolean = () => false): string {
    const dicho: string[] = [];
    while (this.i < this.piezas.length) {
      const pieza = this.piezas[this.i++]!;
      if (cierra(pieza)) break;
      const palabra = this.palabra(pieza);
      if (palabra) dicho.push(palabra);
    }
    return dicho.join(' ');
  }

  private argumento(): string {
    this.salta();
    const pieza = this.piezas[this.i++];
    if (pieza === undefined) return '';
    if (!/^[\d\p{L}]./u.test(pieza)) return this.palabra(pieza);
    // without a group around them, only the first digit or letter belongs to it
    this.piezas[--this.i] = pieza.slice(1);
    return pieza[0]!;
  }

  /** A group as it is written, without reading its signs. */
  private literal(): string {
    this.salta();
    if (this.piezas[this.i] !== '{') return this.argumento();
    const desde = ++this.i;
    while (this.i < this.piezas.length && this.piezas[this.i] !== '}') this.i++;
    const texto = this.piezas.slice(desde, this.i++).join('');
    return texto.includes('\\') ? new Lector(this.piezas.slice(desde, this.i - 1)).hastaCierre() : texto.trim();
  }

  private palabra(pieza: string): string {
    if (pieza === '{') return this.hastaCierre((p) => p === '}');
    if (pieza === '^') return this.exponente();
    if (pieza === '_') return `sub ${hasta(this.argumento(), 'fin del subíndice')}`;
    if (pieza === ':' && this.piezas[this.i] === '=') {
      this.i++;
      return 'se define como';
    }
    if (pieza.startsWith('\\')) return this.orden(pieza.slice(1));
    if (/^[\s&~}]*$/.test(pieza)) return '';
    if (/^\d/.test(pieza)) return pieza.replace(/^(\d+)(?:\.|\{,\})(\d+)$/, '$1,$2');
    return SIGNOS[pieza] ?? pieza;
  }

  private exponente(): string {
    const e = this.argumento();
    if (YA_DICHO.has(e)) return e;
    return POTENCIAS[e] ?? `elevado a ${hasta(e, 'fin del exponente')}`;
  }

  private orden(nombre: string): string {
    if (FRACCION.test(nombre)) {
      const [arriba, abajo] = [this.argumento(), this.argumento()];
      if (corto(arriba) && corto(abajo)) return `${arriba} entre ${abajo}`;
      return `fracción, ${arriba}, entre, ${abajo}, fin de la fracción,`;
    }
    if (nombre === 'sqrt') return this.raiz();
    if (nombre === 'begin') return this.matriz();
    if (nombre === 'left' || nombre === 'right') return this.delimitador();
    if (nombre === 'operatorname') return this.funcion(this.literal());
    if (TEXTO.test(nombre)) return this.literal();
    if (nombre === 'placeholder') {
      this.argumento();
      return 'hueco';
    }
    const acento = Object.hasOwn(ACENTOS, nombre) ? ACENTOS[nombre]! : null;
    if (acento) return acento === 'vector' ? `vector ${this.argumento()}` : `${this.argumento()} ${acento}`;
    if (MUDAS.test(nombre)) return '';
    const dicho = (Object.hasOwn(ORDENES, nombre) ? ORDENES[nombre] : griega(nombre)) ?? nombres.get(nombre) ?? nombre;
    return CON_LIMITES.test(nombre) ? [dicho, ...this.limites()].join(' ') : this.funcion(nombre, dicho);
  }

  /** «coseno al cuadrado de», «logaritmo en base 10 de». */
  private funcion(nombre: string, dicho = Object.hasOwn(ORDENES, nombre) ? ORDENES[nombre]! : nombre): string {
    if (!dicho.endsWith(' de')) return dicho;
    this.salta();
    const pieza = this.piezas[this.i];
    if (pieza !== '^' && !(pieza === '_' && nombre === 'log')) return dicho;
    this.i++;
    return `${dicho.slice(0, -3)} ${pieza === '^' ? this.exponente() : `en base ${this.argumento()}`} de`;
  }

  /** «desde 0 hasta 2», in whichever order they are written; a lone lower one names where it runs. */
  private limites(): string[] {
    const de: Record<string, string> = {};
    for (;;) {
      this.salta();
      const pieza = this.piezas[this.i] ?? '';
      if (/^\\(?:no)?limits$/.test(pieza)) {
        this.i++;
        continue;
      }
      if ((pieza !== '_' && pieza !== '^') || de[pieza] !== undefined) break;
      this.i++;
      de[pieza] = this.argumento();
    }
    const { _: abajo, '^': arriba } = de;
    return [
      ...(abajo ? [`${arriba ? 'desde' : 'en'} ${abajo}`] : []),
      ...(arriba ? [`hasta ${arriba}`] : []),
      ...(abajo || arriba ? ['de'] : []),
    ];
  }

  /** The point stands for a side without a sign. */
  private delimitador(): string {
    const signo = this.argumento();
    return signo === '.' ? '' : signo;
  }

  private raiz(): string {
    this.salta();
    let indice = '';
    if (this.piezas[this.i] === '[') {
      this.i++;
      indice = this.hastaCierre((p) => p === ']');
    }
    return `${RAICES[indice] ?? `raíz ${indice} de`} ${hasta(this.argumento(), 'fin de la raíz')}`;
  }

  private matriz(): string {
    this.literal();
    const filas: string[][] = [[]];
    let acaba = '';
    while (this.i < this.piezas.length && acaba !== '\\end') {
      const celda = this.hastaCierre((p) => {
        acaba = /^(?:&|\\\\|\\end)$/.test(p) ? p : '';
        return acaba !== '';
      });
      filas.at(-1)!.push(celda || 'vacío');
      if (acaba === '\\\\') filas.push([]);
    }
    this.literal();
    return `${filas.map((f, i) => `fila ${i + 1}: ${f.join(', ')}`).join('; ')};`;
  }
}

/** The letters set apart behind a number are its unit: «5\,\mathrm{k}\Omega», «2\ \mathrm{\mu F}». */
const OHMIOS = /(?<=[\d}]\\[ ,;]\s*(?:\\mathrm\{[a-zA-Zµ]?\}?)?)\\Omega(?![a-zA-Z])/g;
const MICRO = /(?<=[\d}]\\[ ,;]\s*\\(?:mathrm|text)\{)\\mu\s*/g;
const MILLARES = /(?<=\d)\\,(?=\d{3}(?!\d))/g;

const prepara = (latex: string): string =>
  latex.replace(MILLARES, '').replace(OHMIOS, '\\ohm').replace(MICRO, 'µ').replaceAll('\\text{−}', '−');

/** Nobody listens longer, and groups inside groups have an end. */
const LARGO = 2000;

/** «\frac{m}{2}v^2» is «m entre 2 v al cuadrado». `tecleada`: somebody typed it, and «max» is a name, no product. */
export function enPalabras(latex: string, { tecleada = false } = {}): string {
  const piezas = prepara(latex.slice(0, LARGO)).match(tecleada ? PIEZA_TECLEADA : PIEZA) ?? [];
  return new Lector(piezas)
    .hastaCierre()
    .replace(/\s+/g, ' ')
    .replace(/ ,/g, ',')
    .replace(/[,;]+$/, '')
    .trim();
}
