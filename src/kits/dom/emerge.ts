import { cierraConTeclas, recuerdaFoco } from './foco';
import { junto, ventanaLibre } from './junto';
import { oyentes } from './oyentes';

interface Lugar {
  left: number;
  top: number;
  bottom: number;
}

export interface OpcionesEmergente {
  /** The control that opened it: a press on it is its own to answer. */
  ancla?: Element | null;
  /** Where it goes when not under the control. */
  lugar?: Lugar;
  hueco?: number;
  margen?: number;
  /** Once it is gone. `conEscape`: the user goes on where they were. */
  alCerrar?(conEscape: boolean): void;
}

interface Abierta {
  ventana: HTMLElement;
  readonly ancla: Element | null;
  /** One goes on where one was when it opened. */
  devuelve(ventana: HTMLElement): void;
  cierra(): void;
}

const abiertas: Abierta[] = [];

/** The control itself, or the one with its key that a card has in its place since it was made anew. */
const actual = (n: Element | null): Element | null => {
  const clave = !n?.isConnected && n?.getAttribute('data-clave');
  return clave ? document.querySelector(`[data-clave="${CSS.escape(clave)}"]`) : n;
};

/** Also in a window that was opened from this one. */
const dentro = ({ ventana }: Abierta, n: Node): boolean =>
  ventana.contains(n) || abiertas.some((a) => ventana.contains(a.ancla) && dentro(a, n));

/** A control that is pressed again closes its window. Answers whether it had one open. */
export function repliega(ancla: Element): boolean {
  const suya = abiertas.find((a) => a.ancla === ancla);
  suya?.devuelve(suya.ventana);
  suya?.cierra();
  return suya !== undefined;
}

/**
 * Shows a small window under what opened it, or above it where there is no room. It goes with Escape and with a press
 * outside, and Escape and its control give the focus back to what had it. Answers what closes it.
 */
export function emerge(ventana: HTMLElement, o: OpcionesEmergente = {}): () => void {
  const { ancla = null, lugar = ancla?.getBoundingClientRect(), alCerrar, ...distancias } = o;
  const vida = oyentes();
  const devuelve = recuerdaFoco();
  const termina = (conEscape: boolean): void => {
    if (vida.signal.aborted) return;
    vida.termina();
    abiertas.splice(abiertas.indexOf(esta), 1);
    if (conEscape) devuelve(ventana);
    alCerrar?.(conEscape);
    ventana.remove();
  };
  const esta: Abierta = {
    ventana,
    get ancla() {
      return actual(ancla);
    },
    devuelve,
    cierra: () => termina(false),
  };
  abiertas.push(esta);
  document.body.append(ventana);
  const tam = { w: ventana.offsetWidth, h: ventana.offsetHeight };
  const libre = ventanaLibre();
  const centro = { left: (libre.w - tam.w) / 2, top: 0, bottom: (libre.h - tam.h) / 2 };
  const { left, top } = junto(lugar ?? centro, tam, libre, distancias);
  Object.assign(ventana.style, { left: `${left}px`, top: `${top}px` });
  const fuera = (n: Node): boolean => !dentro(esta, n) && !esta.ancla?.contains(n);
  vida.en(document, 'pointerdown', ({ target }) => fuera(target as Node) && esta.cierra(), { capture: true });
  cierraConTeclas(vida, fuera, esta.cierra);
  vida.en(
    document,
    'keydown',
    (ev) => {
      if (ev.key !== 'Escape' || abiertas.at(-1) !== esta) return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      termina(true);
    },
    { capture: true },
  );
  return esta.cierra;
}
