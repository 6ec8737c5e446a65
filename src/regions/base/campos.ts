import { sentidoHistoria } from '../../kits/dom';

export type CampoCorto = HTMLInputElement | HTMLTextAreaElement;

/** How a small field and its region's record tell each other what they hold. */
export interface Enlace {
  /** The text for what the record holds now. */
  texto(): string;
  /** What a text changes in the record; null when it cannot be taken, or not yet. */
  toma(texto: string): Record<string, unknown> | null;
  /** Called when the field is left, with the text that could not be taken, or with nothing. */
  alDejar?(rechazado: string): void;
}

/** The region as its fields see it. */
interface Duena {
  readonly doc: { history: Record<'undo' | 'redo', () => boolean> & { readonly pila: readonly unknown[] } };
  escribe(parche: Record<string, unknown>): void;
  _commitNow(): void;
}

const enlaces = new WeakMap<EventTarget, Enlace>();

/**
 * A field of a region: what is typed in it shows its result after a pause and is saved by itself, and it shows what the
 * record holds whenever that changes from elsewhere.
 */
export function enlaza<C extends CampoCorto>(r: Duena, campo: C, enlace: Enlace): C {
  enlaces.set(campo, enlace);
  campo.value = enlace.texto();
  campo.addEventListener('input', () => {
    const parche = enlace.toma(campo.value);
    if (parche) r.escribe(parche);
  });
  campo.addEventListener('change', () => {
    const escrito = campo.value;
    r._commitNow();
    enlace.alDejar?.(enlace.toma(escrito) ? '' : escrito);
    campo.value = enlace.texto();
  });
  return campo;
}

/**
 * To call before a record changes; what it answers, after: the linked fields then show what the record holds. The one
 * that is being typed in is left alone unless that changed.
 */
export function alDiaTrasCambio(dentro: readonly Element[]): () => void {
  const foco = document.activeElement;
  const antes = foco && enlaces.get(foco)?.texto();
  return () => {
    for (const campo of dentro.flatMap((d) => [...d.querySelectorAll<CampoCorto>('input, textarea')])) {
      const texto = enlaces.get(campo)?.texto();
      if (texto === undefined || campo.value === texto || (campo === foco && texto === antes)) continue;
      campo.value = texto;
    }
  };
}

/**
 * Ctrl+Z in the small fields inside an element. A linked field has one history with the sheet. Any other takes back what
 * was typed in it since it was entered, while that is no step yet; then the keys go on with the sheet's history.
 */
export function sigueHistoria(r: Duena, dentro: HTMLElement): void {
  let alEntrar = '';
  let escrito = false;
  let cima: unknown;
  dentro.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLInputElement) alEntrar = target.value;
    escrito = false;
    cima = r.doc.history.pila.at(-1);
  });
  dentro.addEventListener('input', () => {
    escrito = true;
  });
  dentro.addEventListener('keydown', (ev) => {
    const sentido = sentidoHistoria(ev);
    const campo = ev.target;
    if (!sentido || ev.defaultPrevented || !(campo instanceof HTMLInputElement)) return;
    const enlace = enlaces.get(campo);
    const propio = enlace
      ? enlace.toma(campo.value) === null && campo.value !== enlace.texto()
      : (campo.type === 'range' || r.doc.history.pila.at(-1) === cima) &&
        (sentido === 'undo' ? campo.value !== alEntrar : escrito);
    if (propio) return;
    ev.preventDefault();
    ev.stopPropagation();
    // One that the record does not write in would keep its old text.
    if (!enlace) campo.blur();
    r.doc.history[sentido]();
  });
}
