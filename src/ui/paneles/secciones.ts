import { llevaOrden, NombresPlantillas, NombresSimbolos, SEARCH_ALIASES } from '../../datos/simbolos';
import { el, pela } from '../../kits/dom';
import { cara } from './cara';

/** A section that folds, with its count. */
export interface Familia {
  box: HTMLElement;
  head: HTMLButtonElement;
  body: HTMLElement;
}

const tarjetas = (n: number): string => `${n} ${n === 1 ? 'tarjeta' : 'tarjetas'}`;

/** Adds a section to a panel. */
export function familia(
  host: HTMLElement,
  titulo: string,
  icono: string | null,
  n: number | null,
  abierta: boolean,
): Familia {
  const head = el(
    'button',
    {
      type: 'button',
      class: 'torv-fam-cabeza',
      'aria-expanded': String(abierta),
      dataset: { tip: `${titulo}${n === null ? '' : ` · ${tarjetas(n)}`}\nPulsa para abrir o cerrar esta familia.` },
    },
    el('i', { class: 'fa-solid fa-chevron-right', 'aria-hidden': 'true' }),
    icono && cara(icono),
    el('span', null, titulo),
    n !== null && el('small', null, n),
  );
  const body = el('div', { class: 'torv-fam-cuerpo' });
  const box = el('section', { class: ['torv-fam', abierta && 'is-abierta'] }, head, body);
  host.append(box);
  return { box, head, body };
}

/** A section whose content is painted once, when it is first opened. */
export function familiaPerezosa(
  host: HTMLElement,
  titulo: string,
  icono: string | null,
  n: number | null,
  abierta: boolean,
  pinta: (body: HTMLElement) => void,
): Familia {
  const fam = familia(host, titulo, icono, n, abierta);
  let pintada = abierta;
  fam.head.addEventListener('click', () => {
    const abre = fam.box.classList.toggle('is-abierta');
    fam.head.ariaExpanded = String(abre);
    if (abre && !pintada) pinta(fam.body);
    pintada ||= abre;
  });
  if (abierta) pinta(fam.body);
  return fam;
}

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
  const descripcion = NombresPlantillas.de(latex) || simbolo?.d || '';
  const receta = NombresPlantillas.comoCalcular(latex);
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

/** Whether a card is found by a search: by its Spanish words, by its command, or by a word that stands for one. */
export function coincide(q: string, fam: DeFamilia, latex: string, rotulo?: string): boolean {
  const palabras = pela(q).split(/\s+/).filter(Boolean);
  if (palabras.length === 0) return true;
  const alias = palabras.map((p) => (Object.hasOwn(SEARCH_ALIASES, p) ? SEARCH_ALIASES[p] : null)).find(Boolean);
  if (alias && llevaOrden(latex, alias.split(' ')[0]!)) return true;
  const buscado = pela([rotulo, latex, ayuda(latex, rotulo).texto, fam.t, fam.kw].join(' '));
  return palabras.every((p) => buscado.includes(p));
}
