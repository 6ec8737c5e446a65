/*
 * Turns a program typed as indented text into its tree of blocks. `renglones` cuts the source into
 * lines, and a `Lector` walks them with one cursor that moves forward only. Each line is tried
 * against `FORMAS`; the first form that fits builds the node, and a form with a body calls back
 * into the reader, which takes the deeper lines. Lines that close or continue a block are no
 * forms: `si`, `segun` and `repetir` ask for them once the body before them is read. A line that
 * fits nowhere ends the reading with an error that names it.
 */
import { nuevoId, plantilla } from '../arbol';
import { parteArriba } from '../lee/comillas';
import { NOMBRE } from '../nombre';
import { completaTex } from '../tex';
import type { ArbolPrograma, Bloque, NodoPrograma, OpcionesCompila, RamaPrograma, TextoCampo } from '../tipos';
import { error, type Renglon, renglones } from './renglones';

/**
 * The group is lazy so that a final colon stays out of the condition: «si no, si x > 2:» gives «x
 * > 2».
 */
const SINO_SI = /^si\s+no\s*,?\s+si\s+(.+?)\s*:?$/i;
const SINO = /^si\s+no\s*:?$/i;
const CASO = /^caso\s+(.+?)\s*:?$/i;
const OTRO = /^en\s+otro\s+caso\s*:?$/i;
const HASTA = /^hasta\s+que\s+(.+)$/i;
const CIERRES = [SINO_SI, SINO, CASO, OTRO, HASTA];

/**
 * Must be asked before the forms are tried: «si no» also fits the form of «si», with «no» as its
 * condition, and the rest would pass as plain lines.
 */
const esCierre = (txt: string): boolean => CIERRES.some((re) => re.test(txt));

/** Where a line that closes or continues a block belongs. */
export function dondeVaCierre(t: string): string {
  if (HASTA.test(t)) return '«hasta que …» va a la misma altura (sangría) que su «repetir».';
  if (CASO.test(t) || OTRO.test(t)) {
    return '«caso …» y «en otro caso» van dentro de un «según», todos a la misma altura (sangría).';
  }
  // Reached by whatever the tests above did not take, so `t` has to be a closing line already.
  return '«si no» y «si no, si …» van a la misma altura (sangría) que su «si».';
}

/**
 * Holds no LaTeX yet; `programaDe` hands the finished tree to `completaTex`.
 */
const campo = (txt: string): TextoCampo => ({ txt });

/**
 * `partes` are the groups of the match without the whole of it, undefined for an optional one such
 * as the step of «para». The cursor already stands on the line after `renglon`, so a form can read
 * its body at once.
 */
type Lee = (partes: (string | undefined)[], renglon: Renglon, l: Lector) => NodoPrograma;

/** The forms of a line, in the order in which they are tried. */
const FORMAS: readonly [RegExp, Lee][] = [
  [/^si\s+(.+)$/i, ([cond], r, l) => l.si(cond!, r)],
  [/^seg[uú]n\s+(.+)$/i, ([sujeto], r, l) => l.segun(sujeto!, r)],
  [
    /^para cada\s+(\S+)\s+en\s+(.+)$/i,
    ([v, en], r, l) => ({ id: nuevoId(), t: 'paracada', var: v!, en: campo(en!), cuerpo: l.cuerpo(r) }),
  ],
  [
    /^para\s+(\S+)\s+desde\s+(.+?)\s+hasta\s+(.+?)(?:\s+paso\s+(.+))?$/i,
    ([v, desde, hasta, paso], r, l) => ({
      id: nuevoId(),
      t: 'para',
      var: v!,
      desde: campo(desde!),
      hasta: campo(hasta!),
      paso: paso ? campo(paso) : null,
      cuerpo: l.cuerpo(r),
    }),
  ],
  [/^mientras\s+(.+)$/i, ([txt], r, l) => ({ id: nuevoId(), t: 'mientras', txt: txt!, cuerpo: l.cuerpo(r) })],
  [/^repetir\s+(.+?)\s+veces$/i, ([txt], r, l) => ({ id: nuevoId(), t: 'veces', txt: txt!, cuerpo: l.cuerpo(r) })],
  [/^repetir$/i, (_, r, l) => l.repetir(r)],
  [
    new RegExp(`^funci[oó]n\\s+(${NOMBRE})\\s*\\((.*)\\)$`, 'i'),
    ([nombre, params], r, l) => ({
      id: nuevoId(),
      t: 'funcion',
      nombre: nombre!,
      params: parteArriba(params!, ',')
        .map((p) => p.trim())
        .filter(Boolean),
      doc: '',
      cuerpo: l.cuerpo(r),
    }),
  ],
  [/^devolver\s+(.+)$/i, ([txt]) => ({ id: nuevoId(), t: 'devolver', txt: txt! })],
  [/^mostrar\s+(.+)$/i, ([txt]) => ({ id: nuevoId(), t: 'mostrar', txt: txt! })],
  [/^romper$/i, () => plantilla('romper')],
  [/^continuar$/i, () => plantilla('continuar')],
  [/^(?:#|\/\/)\s*(.*)$/, ([texto]) => ({ id: nuevoId(), t: 'nota', texto: texto! })],
  [/^(.+)$/, ([txt]) => ({ id: nuevoId(), t: 'linea', txt: txt! })],
];

/** Reads a program line after line; what stands deeper belongs to the block above it. */
class Lector {
  /**
   * Index of the next unread line. Only `toma` and `tomaForma` move it.
   */
  private i = 0;
  constructor(private readonly lista: readonly Renglon[]) {}

  get siguiente(): Renglon | undefined {
    return this.lista[this.i];
  }

  /**
   * The caller has to know that a line is left.
   */
  private toma(): Renglon {
    return this.lista[this.i++]!;
  }

  /** The next line when it has that indentation and that form. */
  private tomaForma(sangria: number, re: RegExp): RegExpExecArray | null {
    // When the form does not fit, the cursor stays, and the line is left for whoever called.
    const r = this.siguiente;
    const forma = r?.sangria === sangria ? re.exec(r.txt) : null;
    if (forma) this.i++;
    return forma;
  }

  private bloque(): NodoPrograma {
    const r = this.toma();
    for (const [re, lee] of FORMAS) {
      const [todo, ...partes] = re.exec(r.txt) ?? [];
      if (todo !== undefined) return lee(partes, r, this);
    }
    throw error(r, 'no se entiende aquí.');
  }

  bloques(sangria: number): NodoPrograma[] {
    const lista: NodoPrograma[] = [];
    // Stops before a line of another indentation, or one that closes a block, and leaves it unread
    // for the caller to judge.
    while (this.siguiente?.sangria === sangria && !esCierre(this.siguiente.txt)) lista.push(this.bloque());
    return lista;
  }

  cuerpo({ sangria }: Renglon): NodoPrograma[] {
    const lista: NodoPrograma[] = [];
    // Goes on while lines are deeper than the head, even when their indentation changes: under a
    // head at 0, lines at 4 and then at 2 land in the same list. With none deeper the body is
    // empty.
    for (let r = this.siguiente; r && r.sangria > sangria; r = this.siguiente) {
      const leidos = this.bloques(r.sangria);
      // Nothing was read, so `r` is a closing line in the wrong place. Without this the loop would
      // meet the same line for ever.
      if (!leidos.length) throw error(r, `no se entiende aquí: ${dondeVaCierre(r.txt)} Revisa la sangría.`);
      lista.push(...leidos);
    }
    return lista;
  }

  private rama(txt: string, cabeza: Renglon): RamaPrograma {
    return { id: nuevoId(), txt, cuerpo: this.cuerpo(cabeza) };
  }

  si(cond: string, cabeza: Renglon): Bloque<'si'> {
    const id = nuevoId();
    const ramas = [this.rama(cond, cabeza)];
    // Each body ends at a line no deeper than the head, so the next continuation can be asked for
    // right there. «si a», «si no, si b», «si no» give two branches and a `sino`; a «si no» with
    // nothing under it gives an empty list, not null.
    for (let forma = this.tomaForma(cabeza.sangria, SINO_SI); forma; forma = this.tomaForma(cabeza.sangria, SINO_SI)) {
      ramas.push(this.rama(forma[1]!, cabeza));
    }
    return { id, t: 'si', ramas, sino: this.tomaForma(cabeza.sangria, SINO) ? this.cuerpo(cabeza) : null };
  }

  segun(txt: string, cabeza: Renglon): Bloque<'segun'> {
    const segun: Bloque<'segun'> = { id: nuevoId(), t: 'segun', txt, casos: [], otro: null };
    // Each case takes what is deeper than its own line, not merely deeper than the «según».
    while (this.siguiente && this.siguiente.sangria > cabeza.sangria) {
      const r = this.toma();
      const valores = CASO.exec(r.txt)?.[1];
      if (OTRO.test(r.txt)) segun.otro = this.cuerpo(r);
      else if (valores) segun.casos.push(this.rama(valores, r));
      else throw error(r, 'dentro de «según» solo van «caso …» y «en otro caso».');
    }
    if (!segun.casos.length) throw error(cabeza, '«según» necesita al menos un «caso».');
    return segun;
  }

  /**
   * The condition comes after the body, which ends at «hasta que» because that line is no deeper
   * than the head.
   */
  repetir(cabeza: Renglon): Bloque<'repetir'> {
    const cuerpo = this.cuerpo(cabeza);
    const txt = this.tomaForma(cabeza.sangria, HASTA)?.[1];
    if (!txt) throw error(cabeza, '«repetir» termina con un renglón «hasta que …» a su misma altura.');
    return { id: nuevoId(), t: 'repetir', txt, cuerpo };
  }
}

/** The blocks of a program written as text, one a line, with what is inside a block indented. */
export function deTexto(src: string): NodoPrograma[] {
  const lector = new Lector(renglones(src));
  // The first line sets the outer indentation, so a program pasted with a margin still reads.
  // Empty text gives no blocks.
  const bloques = lector.bloques(lector.siguiente?.sangria ?? 0);
  // A line left over would otherwise be dropped without a word.
  if (lector.siguiente) {
    throw error(lector.siguiente, 'no se entiende aquí (¿la sangría?, ¿un «si no» sin su «si»?).');
  }
  return bloques;
}

export interface ProgramaEscrito {
  nombre?: string;
  params?: string[];
  codigo: string;
  funcion?: boolean;
  doc?: string;
}

/** A program out of its text form, with the formulas of its cards. */
export function programaDe(
  { nombre = '', params = [], codigo, funcion, doc }: ProgramaEscrito,
  o?: OpcionesCompila,
): ArbolPrograma {
  // Keys without a value are left out altogether, not set to undefined.
  const opcionales = { ...(funcion ? { funcion } : {}), ...(doc ? { doc } : {}) };
  return completaTex({ nombre, params: [...params], ...opcionales, cuerpo: deTexto(codigo) }, o);
}
