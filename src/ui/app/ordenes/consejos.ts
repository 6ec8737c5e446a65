/*
 * Shows a button's tooltip to a finger or pen that rests on it, through capturing listeners on the
 * document that are installed once, on load. A press starts a timer, which moving too far, lifting
 * or a cancelled pointer stops. If it runs out, the tooltip appears and the button is remembered,
 * so that the click that follows can be swallowed.
 */
import { atajo, el, segunManos } from '../../../kits/dom';

const ZONAS = '#torv-topbar, #torv-ribbon, #torv-ctxbar, .torv-side-head, .torv-kbd, .torv-side-fin, .torv-clase-barra';
const ESPERA = 500;
const VISIBLE = 2600;
const TEMBLOR = 10;

/** What a finger reads of a button: the first line of its tooltip, else its name, and its shortcut. */
function textoDeConsejo(boton: HTMLElement | null): string {
  const entero = boton?.dataset.tip || boton?.title || boton?.getAttribute('aria-label') || '';
  const texto = segunManos(entero.split('\n')[0]!.trim());
  const tecla = atajo(boton?.dataset.key ?? '');
  // A shortcut already named in the text is not added again.
  return texto && tecla && !texto.includes(tecla) ? `${texto} · ${tecla}` : texto;
}

function coloca(tip: HTMLElement, boton: HTMLElement): void {
  const caja = boton.getBoundingClientRect();
  // The centre stays 90 px from either side: a button centred at 20 has its tooltip centred at 90.
  const centro = Math.max(90, Math.min(innerWidth - 90, caja.left + caja.width / 2));
  const alto = tip.offsetHeight || 30;
  const debajo = caja.bottom + 8;
  tip.style.left = `${centro}px`;
  // In a window 800 px high, a button from 740 to 780 would have a tooltip of 30 px end at 818, so
  // it goes above, at 702.
  tip.style.top = `${debajo + alto > innerHeight ? Math.max(4, caja.top - 8 - alto) : debajo}px`;
}

/** A finger that rests on a button reads its tooltip; lifting it then does not press the button. */
function consejosConDedo(): void {
  let tip: HTMLElement | null = null;
  let espera: ReturnType<typeof setTimeout> | undefined;
  let oculta: ReturnType<typeof setTimeout> | undefined;
  // The button whose next click is to be swallowed, set only once its tooltip has been shown.
  let tragado: HTMLElement | null = null;
  let [x, y] = [0, 0];
  const cancela = (): void => {
    clearTimeout(espera);
    espera = undefined;
  };
  const esconde = (): void => tip?.classList.remove('is-on');
  const muestra = (boton: HTMLElement, texto: string): void => {
    espera = undefined;
    if (!tip) {
      tip = el('div', { class: 'torv-tip is-dedo', role: 'tooltip' });
      document.body.append(tip);
    }
    tip.textContent = texto;
    tip.classList.add('is-on');
    // Placed after the text is set and the class added, because the height measured depends on
    // them.
    coloca(tip, boton);
    tragado = boton;
    clearTimeout(oculta);
    oculta = setTimeout(esconde, VISIBLE);
  };
  const en = <K extends keyof DocumentEventMap>(tipo: K, fn: (ev: DocumentEventMap[K]) => void): void =>
    document.addEventListener(tipo, fn, { capture: true });

  en('pointerdown', (ev) => {
    // Where a long press ends without a click, the next one is a new press.
    tragado = null;
    if (ev.pointerType === 'mouse') return;
    cancela();
    esconde();
    const boton = ev.target instanceof Element ? ev.target.closest<HTMLElement>('button, [role="tab"]') : null;
    if (!boton?.closest(ZONAS) || boton.closest('.torv-side-tab')) return;
    const texto = textoDeConsejo(boton);
    if (!texto) return;
    [x, y] = [ev.clientX, ev.clientY];
    espera = setTimeout(() => muestra(boton, texto), ESPERA);
  });
  en('pointermove', (ev) => {
    if (espera !== undefined && Math.hypot(ev.clientX - x, ev.clientY - y) > TEMBLOR) cancela();
  });
  en('pointerup', cancela);
  en('pointercancel', () => {
    cancela();
    esconde();
  });
  en('click', (ev) => {
    // Forgotten before the test, so one long press swallows one click at most, and a click outside
    // that button goes through.
    const boton = tragado;
    tragado = null;
    if (!boton?.contains(ev.target as Node)) return;
    ev.preventDefault();
    ev.stopPropagation();
  });
}

consejosConDedo();
