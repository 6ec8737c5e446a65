export interface OpcionesBusqueda {
  /** Capitals count. */
  mayus?: boolean;
  /** «fisica» finds «Física». */
  sinTildes?: boolean;
  palabra?: boolean;
}

const LETRA = /\p{L}/u;
const MARCAS = /[\u0300-\u036f]/g;
/** Typed blanks find those that keep a number by its unit. */
const BLANCOS = /[\u00a0\u202f]/;

/** A form of another length would move every position after it. */
const siCabe = (forma: string, c: string): string => (forma.length === 1 ? forma : c);

function pliegaLetra(c: string, { mayus, sinTildes }: OpcionesBusqueda): string {
  if (BLANCOS.test(c)) return ' ';
  // only letters have accents: without its stroke «≠» would be «=»
  const base = sinTildes && LETRA.test(c) ? siCabe(c.normalize('NFD').replace(MARCAS, ''), c) : c;
  return mayus ? base : siCabe(base.toLowerCase(), base);
}

/** By options: what each letter met so far becomes. */
const vistas = new Map<number, Map<string, string>>();

function letras(opciones: OpcionesBusqueda): Map<string, string> {
  const clave = (opciones.mayus ? 1 : 0) + (opciones.sinTildes ? 2 : 0);
  const mapa = vistas.get(clave) ?? new Map<string, string>();
  vistas.set(clave, mapa);
  return mapa;
}

/** The text as it is compared: letter for letter, so that positions stay. */
export function pliega(texto = '', opciones: OpcionesBusqueda = {}): string {
  const mapa = letras(opciones);
  let plegado = '';
  for (let i = 0; i < texto.length; i++) {
    const c = texto[i]!;
    let forma = mapa.get(c);
    if (forma === undefined) {
      forma = pliegaLetra(c, opciones);
      mapa.set(c, forma);
    }
    plegado += forma;
  }
  return plegado;
}
