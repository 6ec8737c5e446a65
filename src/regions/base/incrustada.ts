import { el, oyentes } from '../../kits/dom';

/** What lies over somebody else's page until its region is chosen: the sheet gets the pointer there. */
export interface Capa {
  el: HTMLElement;
  muestra(on: boolean): void;
}

export function creaCapa(titulo: string): Capa {
  let debe = true;
  let pulsada = false;
  const capa = el('div', { class: 'torv-inc-capa torv-no-imprime', title: titulo });
  const pon = (): void => {
    capa.hidden = !debe && !pulsada;
  };
  // The press that chooses the region ends on the cover: the page below would keep its end to itself.
  capa.addEventListener('pointerdown', () => {
    const fin = oyentes();
    pulsada = true;
    const suelta = (): void => {
      fin.termina();
      pulsada = false;
      setTimeout(pon);
    };
    fin.en(window, 'pointerup', suelta, { capture: true });
    fin.en(window, 'pointercancel', suelta, { capture: true });
  });
  return {
    el: capa,
    muestra(on) {
      debe = on;
      pon();
    },
  };
}
