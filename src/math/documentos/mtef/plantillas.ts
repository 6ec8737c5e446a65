/*
 * Writes the templates of an equation, such as fences, fractions, operators and accents, as LaTeX.
 * `plantilla` looks the number up in three tables and hands over to the function found, which asks
 * `Ranuras` for the content of each place by its index. That content is written through the
 * callback, so nested templates come back here. Along the way the shared `Escrito` carries the
 * role of the place being written, and so each glyph is noted with where it stands.
 */
import { signoLatex } from '../../formulas/signos-latex';
import { type Caracter, type Casilla, esCasilla, type Plantilla } from './arbol';
import { anota, type Escrito, type GlifoEcuacion } from './escrito';
import { GRANDES, OPERADORES, SIGNOS_VALLA, VALLAS } from './tablas';

/** Writes what fills a place. */
type EscribeCasilla = (n: Casilla | undefined, e: Escrito) => string;

type Papel = Partial<Pick<GlifoEcuacion, 'rol' | 'indice'>>;

/** A template with its lugares at hand. */
class Ranuras {
  /**
   * Only what can be filled counts, so that size records and loose signs do not shift the numbers
   * of the places.
   */
  private readonly lugares: Casilla[];
  /**
   * The signs that the template brings itself, such as its brackets or its «∑».
   */
  readonly letras: Caracter[];

  constructor(
    readonly n: Plantilla,
    readonly e: Escrito,
    private readonly casilla: EscribeCasilla,
  ) {
    this.lugares = n.ranuras.filter(esCasilla);
    this.letras = n.ranuras.filter((r) => r.t === 'car');
  }

  get cuantas(): number {
    return this.lugares.length;
  }

  /**
   * A null line counts as absent, an empty one does not: the latter may yield «^{}», which is
   * removed at the end.
   */
  hay(k: number): boolean {
    const lugar = this.lugares[k];
    return lugar !== undefined && !(lugar.t === 'renglon' && lugar.nulo);
  }

  /** What stands in a place, whose characters have this role. */
  s(k: number, papel: Papel = {}): string {
    // Changes the shared role and puts it back afterwards, so that what follows does not inherit
    // it. What `papel` omits stays: a numerator inside a superscript is both «num» and «arriba».
    // Writing also notes glyphs and problems, so call this once per place.
    const { rol, indice } = this.e;
    Object.assign(this.e, papel);
    const texto = this.casilla(this.lugares[k], this.e);
    Object.assign(this.e, { rol, indice });
    return texto;
  }

  /** The same behind a mark, when there is something. */
  guion(marca: '_' | '^', k: number, papel: Papel = { indice: marca === '_' ? 'abajo' : 'arriba' }): string {
    return this.hay(k) ? `${marca}{${this.s(k, papel)}}` : '';
  }
}

const signo = (n: Caracter): string => String.fromCodePoint(n.codigo);

/**
 * Signs are noted without a role, even when the whole fence stands in a fraction or script. An
 * unknown sign becomes «.», which LaTeX draws as nothing; the default serves only when the sign is
 * missing.
 */
function valla(r: Ranuras, defecto: readonly [string, string]): string {
  const { letras, e, n } = r;
  for (const letra of letras) anota(e, signo(letra), letra, { valla: true, rol: '', indice: '' });
  const [izq, der] = n.lados;
  const suyas = letras.map((letra) => SIGNOS_VALLA.get(signo(letra)) ?? '.');
  // a lone character belongs to the side that there is
  const [abre, cierra] = izq ? [suyas[0], suyas[1]] : [undefined, suyas.at(-1)];
  return `\\left${izq ? (abre ?? defecto[0]) : '.'} ${r.s(0)} \\right${der ? (cierra ?? defecto[1]) : '.'}`;
}

/**
 * The sign that came along decides, if it is a known large operator; otherwise the one of the
 * table stands.
 */
function operador(r: Ranuras, propio: string): string {
  const [letra] = r.letras;
  const suyo = letra && signoLatex(signo(letra))?.trim();
  if (letra) anota(r.e, signo(letra), letra, { grande: true, rol: '', indice: '' });
  // These two kinds have no body in place 0, or carry their operator in a place of its own.
  const suelto = r.n.sel === 42 || r.n.sel === 43;
  if (suelto && r.cuantas > 3) {
    // here the operator is what somebody wrote in the last place
    const escrito = r.s(3).trim();
    // \limits is allowed only behind an operator, hence \mathop around anything that is not one
    // already.
    return `${GRANDES.has(escrito) ? escrito : `\\mathop{${escrito}}`}\\limits${r.guion('_', 1)}${r.guion('^', 2)} ${r.s(0)}`;
  }
  // Places of the lower and the upper limit; where there is a body, it takes place 0 and moves
  // them on by one.
  const [abajo, arriba] = suelto ? [0, 1] : [1, 2];
  const orden = suyo && GRANDES.has(suyo) ? suyo : propio;
  return `${orden}${r.guion('_', abajo)}${r.guion('^', arriba)} ${suelto ? '' : r.s(0)}`;
}

/**
 * Indexed by the number of dots; the brace left open is closed by `limite`.
 */
const PUNTOS = ['', '\\dot{', '\\ddot{', '\\dddot{'];
const CON_LIMITES = /^\\(?:lim|max|min|sup|inf|liminf|limsup) *$|^\\operatorname\{/;

/**
 * One template serves for limits, dots above a letter and plain stacking, so the content decides.
 * Each place is written once and kept, because it is examined before it is used.
 */
function limite(r: Ranuras): string {
  const base = r.s(0);
  const abajo = r.hay(1) ? r.s(1, { indice: 'abajo' }) : '';
  const arriba = r.hay(2) ? r.s(2, { indice: 'arriba' }) : '';
  const puntos = arriba.match(/\\bullet|\\cdot|\./g)?.length ?? 0;
  // True if nothing but dots stands above: «\cdot \cdot» over «x» counts 2 and gives «\ddot{x}».
  const soloPuntos = puntos > 0 && arriba.replace(/\\bullet|\\cdot|\.|\s/g, '') === '';
  // Dots go only over a single letter, digit or command with nothing below; anything else is
  // stacked.
  if (soloPuntos && puntos < PUNTOS.length && !abajo && /^(?:\\[a-z]+ ?|[a-z\d])$/i.test(base)) {
    return `${PUNTOS[puntos]}${base.trim()}}`;
  }
  if (CON_LIMITES.test(base)) {
    return `${base.trim()}\\limits${abajo && `_{${abajo}}`}${arriba && `^{${arriba}}`} `;
  }
  const conAbajo = abajo ? `\\underset{${abajo}}{${base}}` : base;
  return arriba ? `\\overset{${arriba}}{${conAbajo}}` : conAbajo;
}

const raya = (r: Ranuras, orden: string): string =>
  r.n.variante === 1 ? `${orden}{${orden}{${r.s(0)}}}` : `${orden}{${r.s(0)}}`;

const flecha = (r: Ranuras, orden: string): string => {
  // Written first although LaTeX wants the optional lower text in front, so the glyphs above are
  // noted before those below.
  const arriba = r.s(0, { indice: 'arriba' });
  return `${orden}${r.hay(1) ? `[${r.s(1, { indice: 'abajo' })}]` : ''}{${arriba}}`;
};

/** The brace says by itself on which side it lies. */
function llave(r: Ranuras, porDefecto: 'arriba' | 'abajo'): string {
  const suya = r.letras.map((n) => n.codigo).find((codigo) => codigo === 0xfe37 || codigo === 0xfe38);
  for (const letra of r.letras) anota(r.e, signo(letra), letra, { valla: true, rol: '', indice: '' });
  const lado = suya === 0xfe37 ? 'arriba' : suya === 0xfe38 ? 'abajo' : porDefecto;
  const [orden, marca] = lado === 'arriba' ? (['\\overbrace', '^'] as const) : (['\\underbrace', '_'] as const);
  // The text goes on the same side as the brace, whichever place the template's number suggested.
  return `${orden}{${r.s(0)}}${r.guion(marca, 1)}`;
}

function braket(r: Ranuras): string {
  for (const letra of r.letras) anota(r.e, signo(letra), letra, { valla: true, rol: '', indice: '' });
  const [izq, der] = r.n.lados;
  if (izq && der) return `\\left\\langle ${r.s(0)} \\middle| ${r.s(1)} \\right\\rangle `;
  // With a right side only, the content is in place 1, or in place 0 if that one is absent.
  return izq ? `\\left\\langle ${r.s(0)} \\right|` : `\\left| ${r.s(r.hay(1) ? 1 : 0)} \\right\\rangle `;
}

/**
 * Of these only 15 looks at `antes`: with nothing before it, its scripts get the empty base «{}»,
 * as in «{}^{2}». Number 44 writes that base in any case, since its scripts belong to what
 * follows.
 */
const FIJAS: ReadonlyMap<number, (r: Ranuras, antes: string) => string> = new Map<
  number,
  (r: Ranuras, antes: string) => string
>([
  [
    13,
    (r) => {
      // The degree is written before the radicand, as LaTeX orders them; without one the brackets
      // are left out too.
      const grado = r.hay(1) ? `[${r.s(1, { indice: 'arriba' })}]` : '';
      return `\\sqrt${grado}{${r.s(0)}}`;
    },
  ],
  [14, (r) => `\\frac{${r.s(0, { rol: 'num' })}}{${r.s(1, { rol: 'den' })}}`],
  [41, (r) => `{${r.s(0)}}/{${r.s(1)}}`],
  [15, (r, antes) => `${antes.trim() ? '' : '{}'}${r.guion('_', 0)}${r.guion('^', 1)}`],
  [44, (r) => `{}${r.guion('_', 0)}${r.guion('^', 1)}`],
  [16, (r) => raya(r, '\\underline')],
  [17, (r) => raya(r, '\\overline')],
  [18, (r) => flecha(r, '\\xleftarrow')],
  [19, (r) => flecha(r, '\\xrightarrow')],
  [20, (r) => flecha(r, '\\xleftrightarrow')],
  [27, (r) => llave(r, 'abajo')],
  [28, (r) => llave(r, 'arriba')],
  [39, limite],
  [45, braket],
  [137, (r) => `\\boxed{${r.s(0)}}`],
]);

/** A template as LaTeX; `antes` is what its line holds so far. */
export function plantilla(n: Plantilla, e: Escrito, antes: string, casilla: EscribeCasilla): string {
  const r = new Ranuras(n, e, casilla);
  // The tables are tried in this order, so a number found in two of them follows the first. One
  // found in none gives «?» and a problem, and its content is neither written nor noted.
  const [defecto, fija, orden] = [VALLAS.get(n.sel), FIJAS.get(n.sel), OPERADORES.get(n.sel)];
  if (defecto) return valla(r, defecto);
  if (fija) return fija(r, antes);
  if (orden) return operador(r, orden);
  e.problemas.push(`una plantilla de MathType que aún no se lee (número ${n.sel})`);
  return '?';
}
