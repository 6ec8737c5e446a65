import { copiaTexto, el, ponIndices } from '../../../kits/dom';
import { cifrasHabladas, enPalabras } from '../../../kits/hablada';
import { TORV } from '../../../torv';
import type { ChipLab } from '../tipos';
import { formula, olvidaFormula } from './formula';
import { reparte } from './reparto';
import { alDia, CON_MANO } from './turnos';

/** One class for each word. */
export const clases = (palabras: string | undefined): string[] =>
  (palabras ?? '')
    .split(/\s+/)
    .filter(Boolean)
    .map((p) => `is-${p}`);

const COPIADO_MS = 1600;

/** What a press copies of each chip. */
const copias = new WeakMap<HTMLElement, string>();

async function copia(chip: HTMLElement): Promise<void> {
  const texto = copias.get(chip);
  if (texto && (await copiaTexto(texto))) TORV.App?.toast(`Copiado: ${texto}`, { tipo: 'ok', ms: COPIADO_MS });
}

function hazFicha(): HTMLElement {
  const chip = el(
    'button',
    { type: 'button', onclick: () => void copia(chip) },
    el('span', { class: 'torv-lab-chip-rot' }),
    el('span', { class: 'torv-lab-chip-val' }),
  );
  return chip;
}

/** A heading over the chips that follow it. */
const hazTitulo = (): HTMLElement => el('h4', { class: 'torv-lab-chip-titulo', 'aria-level': 3 });

const esTitulo = ({ clase }: ChipLab): boolean => clases(clase).includes('is-titulo');

/** A text in the place of a formula, or of another text. */
function ponTexto(nodo: HTMLElement, texto: string): void {
  olvidaFormula(nodo);
  if (nodo.textContent !== texto) nodo.textContent = texto;
}

const CIFRA = /^(?:\\text\{−\}|[-−])?\d+(?:\\,\d{3})*(?:\{,\}\d+)?(?:\^(?:\\circ|\{\\circ\})|°)?$/;

/** A formula that is no more than a number, as text: side by side, numbers want to look alike. */
const cifraSola = (tex: string): string | null =>
  CIFRA.test(tex)
    ? tex
        .replace(/\\text\{−\}|-/, '−')
        .replaceAll('\\,', '\u2009')
        .replace('{,}', ',')
        .replace(/\^.*/, '°')
    : null;

function ponFicha(chip: HTMLElement, c: ChipLab): void {
  if (esTitulo(c)) {
    ponIndices(chip, String(c.txt ?? c.rot ?? ''));
    return;
  }
  const [rot, val] = chip.children as unknown as [HTMLElement, HTMLElement];
  const llano = c.txt === undefined || c.txt === null ? null : String(c.txt);
  chip.className = ['torv-lab-chip', ...clases(c.clase)].join(' ');
  chip.title = c.title ?? '';
  ponIndices(rot, c.rot ?? '');
  const cifra = c.tex ? cifraSola(c.tex) : null;
  if (c.tex && cifra === null) formula(val, c.tex);
  else ponTexto(val, cifra ?? llano ?? '');
  chip.ariaLabel = [c.rot, c.tex ? enPalabras(c.tex) : llano && cifrasHabladas(llano)].filter(Boolean).join(': ');
  copias.set(chip, llano ?? c.copia ?? cifra ?? c.tex ?? '');
}

export function pintaFichas(caja: HTMLElement, lista: readonly ChipLab[], conPrisa: boolean): boolean {
  const hecho = alDia(caja, lista, (c) => (esTitulo(c) ? hazTitulo : hazFicha), ponFicha, conPrisa ? CON_MANO : null);
  // under a hand each measuring would cost a frame half of its time
  if (!conPrisa) reparte(caja);
  return hecho;
}
