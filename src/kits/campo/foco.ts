import { focoHondo } from '../dom';
import { BRVMF } from './arreglos';
import { cargaCampo } from './carga';
import { type Campo, sumidero } from './nucleo';
import { retieneTeclas, tecleaEnFoco } from './retiene';
import { teclea } from './teclas';

const enfoca = (mf: Campo): void => sumidero(mf)?.focus({ preventScroll: true });

/** Keeps what is typed, in one line or in several, until the field stands in the page, then focuses it and types it there. */
function esperaCampo(mf: Campo, inicio: string): void {
  const acaba = retieneTeclas(inicio, { renglones: true, para: mf });
  const entrega = (): void => {
    const { texto, sigue } = acaba();
    const [linea, ...siguientes] = texto.split('\n');
    // who pressed elsewhere meanwhile writes elsewhere
    const foco = sigue ? null : focoHondo();
    if (sigue || siguientes.length > 0) enfocaCampo(mf, linea);
    else teclea(mf, linea!);
    for (const otra of siguientes) tecleaEnFoco(`\n${otra}`);
    if (foco instanceof HTMLElement && siguientes.length > 0) foco.focus({ preventScroll: true });
  };
  mf.addEventListener('mount', entrega, { once: true });
  // what was typed for a field that is not coming stays in sight, and goes into it when it comes with a later one
  cargaCampo().catch(() => {});
}

/** The field that was asked for last: an earlier one does not take the focus back from it. */
let pedido: Campo | null = null;

/** It has got a key, and stands in its place: who leaves it from now on means to. */
const alRecibir = ({ currentTarget }: Event): void => {
  if (pedido === currentTarget) pedido = null;
};

/**
 * Gives a field the focus at once, so that the very next key is written in it, and types `texto` first. The field's
 * own `focus()` takes 60 ms, in which keys are lost. A field that is not ready yet gets all that was typed meanwhile.
 */
export function enfocaCampo(mf: Campo, texto = ''): void {
  if (!sumidero(mf)) {
    esperaCampo(mf, texto);
    return;
  }
  pedido = mf;
  BRVMF.despierta(mf);
  enfoca(mf);
  if (focoHondo() !== sumidero(mf)) enfoca(mf);
  teclea(mf, texto);
  mf.addEventListener('keydown', alRecibir, { once: true, capture: true });
  // a region that is still being put in its place can lose the focus to the page
  setTimeout(() => {
    if (pedido === mf && mf.isConnected && document.activeElement === document.body) enfoca(mf);
  });
}
