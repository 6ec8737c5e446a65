import { llevaOrden, NombresSimbolos, SEARCH_ALIASES } from '../../datos/simbolos';
import { pela } from '../../kits/dom';
import { TORV } from '../../torv';

/** What a card says of itself. */
export interface Ayuda {
  /** Tooltip. */
  titulo: string;
  aria: string;
  nombre: string;
  /** Name and explanation, which the search reads too. */
  texto: string;
}

const LARGO_ORDEN = 24;

/** The command, for who wants to learn it: only short ones without slots. */
const orden = (latex: string): string =>
  latex.startsWith('\\') && !latex.includes('#') && latex.length <= LARGO_ORDEN ? `\nLaTeX: ${latex}` : '';

/** What a symbol or a template is called, what it is for and how to use it. */
export function ayuda(latex: string, rotulo?: string): Ayuda {
  const simbolo = NombresSimbolos.de(latex);
  const nombre = rotulo || simbolo?.n || '';
  const { NombresPlantillas } = TORV;
  const descripcion = NombresPlantillas?.de(latex) || simbolo?.d || '';
  const receta = NombresPlantillas?.comoCalcular(latex);
  const lineas = [nombre, nombre && descripcion, nombre && receta].filter(Boolean).join('\n');
  return {
    titulo: nombre ? lineas + orden(latex) : latex,
    aria: `Insertar ${nombre || latex}`,
    nombre,
    texto: nombre && descripcion ? `${nombre} ${descripcion}` : nombre,
  };
}

/** Where a card stands: what finds the family finds its cards. */
export interface DeFamilia {
  t: string;
  kw?: string;
}

const buscados = new Map<string, string>();

/** Everything that a card is found by. Every card is asked at every key of a search. */
function buscado(fam: DeFamilia, latex: string, rotulo = ''): string {
  const clave = `${fam.t}\n${rotulo}\n${latex}`;
  let texto = buscados.get(clave);
  if (texto === undefined) {
    texto = pela([rotulo, latex, ayuda(latex, rotulo).texto, fam.t, fam.kw].join(' '));
    buscados.set(clave, texto);
  }
  return texto;
}

/** Whether a card is found by a search: by its Spanish words, by its command, or by a word that stands for one. */
export function coincide(q: string, fam: DeFamilia, latex: string, rotulo?: string): boolean {
  const palabras = pela(q).split(/\s+/).filter(Boolean);
  if (palabras.length === 0) return true;
  const alias = palabras.map((p) => (Object.hasOwn(SEARCH_ALIASES, p) ? SEARCH_ALIASES[p] : null)).find(Boolean);
  if (alias && llevaOrden(latex, alias.split(' ')[0]!)) return true;
  const texto = buscado(fam, latex, rotulo);
  return palabras.every((p) => texto.includes(p));
}
