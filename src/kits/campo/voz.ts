import { enPalabras } from '../hablada';
import { sinParentesisOciosos } from '../parentesis';
import { type Atomo, type Campo, nucleo, sumidero } from './nucleo';

/** What the field tells of itself: the command and what it was done to. */
interface Anuncio {
  command: string;
  atoms?: Atomo[];
}

/** A formula's name for screen readers: what it is, and how it is read. */
export function nombreHablado(etiqueta: string, latex: string): string {
  const dicho = enPalabras(sinParentesisOciosos(latex), { tecleada: true });
  return dicho ? `${etiqueta}: ${dicho}` : etiqueta;
}

/** What the caret stands before, as text editors say it. */
function trasElCursor(mf: Campo): string {
  const modelo = nucleo(mf)!.model;
  const [[desde, hasta] = [0, 0]] = mf.selection.ranges;
  if (desde !== hasta) return `${enPalabras(mf.getValue(desde, hasta, 'latex'), { tecleada: true })}, seleccionado`;
  const atomo = modelo.at(mf.position);
  const siguiente = atomo.rightSibling;
  if (!siguiente) return 'final';
  return enPalabras(mf.getValue(modelo.offsetOf(atomo), modelo.offsetOf(siguiente), 'latex'));
}

const ESTRUCTURAS: Readonly<Record<string, string>> = {
  genfrac: 'fracción',
  surd: 'raíz',
  leftright: 'paréntesis',
  array: 'matriz',
  subsup: 'exponente',
};

const borrado = ({ atoms = [] }: Anuncio): string =>
  ['borrado', ...atoms.map((a) => ESTRUCTURAS[a.type] ?? enPalabras(a.value ?? a.command ?? ''))].join(' ');

/** Gives the field the name of what is written in it now. */
export function nombraCampo(mf: Campo): void {
  sumidero(mf)?.setAttribute('aria-label', nombreHablado(mf.getAttribute('aria-label') ?? 'Fórmula', mf.value));
}

/** After the last key: a name that changed with each would be read out with each. */
const PAUSA_NOMBRE = 800;

/** The field would speak English. */
export function hablaEspanol(mf: Campo): void {
  for (const cuando of ['mount', 'focusin', 'focusout']) mf.addEventListener(cuando, () => nombraCampo(mf));
  let reloj: ReturnType<typeof setTimeout> | undefined;
  mf.addEventListener('input', () => {
    clearTimeout(reloj);
    reloj = setTimeout(() => mf.isConnected && nombraCampo(mf), PAUSA_NOMBRE);
  });
  mf.addEventListener('announce', (ev) => {
    const n = nucleo(mf);
    const { detail } = ev as CustomEvent<Anuncio>;
    // a key that does nothing ends a word there
    if (!n || detail.command === 'plonk') return;
    ev.preventDefault();
    if (detail.command === 'line') {
      nombraCampo(mf);
      return;
    }
    const dicho = detail.command === 'delete' ? borrado(detail) : trasElCursor(mf);
    const voz = n.ariaLiveText;
    // the same sign twice is told twice
    if (voz) voz.textContent = voz.textContent === dicho ? `${dicho}\u00a0` : dicho;
  });
}
