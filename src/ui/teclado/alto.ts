import { diceValor, el, prefs } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';

const CLAVE = 'torv-kbd-h';
const MENOR = 48;
/** Of the side bar's height, what is left to the panels. */
const RESTO = 180;
const BARRA = 700;
const PASO = 12;
const PASO_LARGO = 40;

/** The height that a keyboard may take in a side bar. */
export const acotaAlto = (h: number, barra: number): number =>
  Math.min(Math.max(MENOR, Math.round(h)), Math.max(80, (barra || BARRA) - RESTO));

export interface Alto {
  asa: HTMLElement;
  /** Null is the natural height. */
  pon(h: number | null, silencioso?: boolean): void;
}

/** The grip that gives more room to the panels or to the keyboard. */
export function creaAlto(barra: HTMLElement, cuerpo: HTMLElement): Alto {
  const pon = (h: number | null, silencioso = false): void => {
    const px = h === null ? null : acotaAlto(h, barra.clientHeight);
    if (px === null) cuerpo.style.removeProperty('max-height');
    else cuerpo.style.maxHeight = `${px}px`;
    if (silencioso) return;
    if (px === null) prefs.borra(CLAVE);
    else prefs.guarda(CLAVE, String(px));
  };
  const actual = (): number => cuerpo.getBoundingClientRect().height;
  let inicio = 0;
  const asa = el('div', {
    class: 'torv-kbd-asa',
    role: 'separator',
    tabindex: 0,
    'aria-orientation': 'horizontal',
    'aria-label': 'Alto del teclado: arrastra, o usa las flechas',
    dataset: { tip: 'Arrastra para dar más sitio a los paneles o al teclado (doble clic: alto natural)' },
    ondblclick: () => pon(null),
    onkeydown: (ev) => {
      const paso = ev.shiftKey ? PASO_LARGO : PASO;
      const destino: Record<string, () => number | null> = {
        ArrowUp: () => actual() + paso,
        ArrowDown: () => actual() - paso,
        Home: () => null,
      };
      if (!Object.hasOwn(destino, ev.key)) return;
      ev.preventDefault();
      ev.stopPropagation();
      pon(destino[ev.key]!());
    },
  });
  arrastra(asa, {
    empieza: () => {
      inicio = actual();
    },
    mueve: ({ dy }) => pon(inicio - dy, true),
    acaba: ({ movido, cancelado }) => {
      if (cancelado) pon(inicio, true);
      else if (movido && actual() !== inicio) pon(actual());
    },
  });
  diceValor(asa, actual);
  const guardado = Number.parseInt(prefs.lee(CLAVE) ?? '', 10);
  // the side bar has no height yet when it is being made
  if (guardado) requestAnimationFrame(() => pon(guardado, true));
  return { asa, pon };
}
