import { oyentes } from '../dom';
import { trasReposo } from './reposo';

const TEMBLOR = 8;

/** How long a finger rests until it means more than a touch, in ms. */
export const REPOSO = 450;

export interface AlLevantar {
  toca?(ev: PointerEvent): void;
  /** It rests instead of lifting. */
  espera?(): void;
}

/**
 * A finger that touches down may be about to scroll: only when it lifts where it was (`toca`), or rests there
 * (`espera`), is it known what it wants.
 */
export function siLevanta(ini: PointerEvent, { toca, espera }: AlLevantar): void {
  const vida = oyentes();
  const antes = { capture: true };
  if (espera) {
    const noReposa = trasReposo(() => {
      vida.termina();
      espera();
    }, REPOSO);
    vida.alAcabar(noReposa);
  }
  const sigueAhi = (ev: PointerEvent): boolean =>
    Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) <= TEMBLOR;
  vida.en(
    window,
    'pointerup',
    (ev) => {
      vida.termina();
      if (ev.pointerId === ini.pointerId && sigueAhi(ev)) toca?.(ev);
    },
    antes,
  );
  vida.en(window, 'pointercancel', vida.termina, antes);
  vida.en(window, 'pointerdown', vida.termina, antes);
  vida.en(
    window,
    'pointermove',
    (ev) => {
      if (ev.pointerId === ini.pointerId && !sigueAhi(ev)) vida.termina();
    },
    antes,
  );
}
