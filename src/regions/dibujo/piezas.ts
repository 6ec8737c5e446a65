import { coma } from '../../core/comun/texto';
import { el, icono, sinFoco } from '../../kits/dom';
import { alSoltar } from '../../kits/gestos';
import { COLORES } from '../../math/dibujo/trazos';

/** A button that says by itself whether it is on. The focus stays on the paper, whose keys go on working. */
export const boton = (clase: string, titulo: string, run: (ev: MouseEvent) => void, extra = ''): HTMLButtonElement =>
  sinFoco(
    el(
      'button',
      { type: 'button', class: `torv-ibtn torv-dib-bt ${extra}`, title: titulo, 'aria-label': titulo, onclick: run },
      icono(clase),
    ),
  );

export const marca = (b: HTMLElement, on: boolean): void => {
  b.setAttribute('aria-pressed', String(on));
};

export interface Muestras {
  el: HTMLElement;
  marca(color: string | null | undefined): void;
}

/** The palette. `ninguno`: the name of the sample that takes the colour away. */
export function muestras(que: string, elige: (color: string | null) => void, ninguno?: string): Muestras {
  const una = (id: string | null, titulo: string, css: string): HTMLElement =>
    sinFoco(
      el('button', {
        type: 'button',
        class: ['torv-dib-sw', id === null && 'is-ninguno'],
        style: { '--color': css },
        title: titulo,
        aria: { label: titulo, pressed: false },
        onclick: () => elige(id),
      }),
    );
  const botones = new Map<string | null, HTMLElement>();
  if (ninguno) botones.set(null, una(null, ninguno, 'transparent'));
  for (const { id, t, v } of COLORES) botones.set(id, una(id, `${que} ${t.toLowerCase()}`, v));
  return {
    el: el('span', { class: 'torv-dib-sws' }, [...botones.values()]),
    marca(color) {
      for (const [id, b] of botones) marca(b, id === color);
    },
  };
}

export interface Rango {
  el: HTMLElement;
  campo: HTMLInputElement;
  pon(v: number): void;
}

/** A slider with its value. `fn` hears every value on the way with true, and the last one with false. */
export function rango(
  rotulo: string,
  [min, max, step]: readonly [number, number, number],
  fn: (v: number, envivo: boolean) => void,
  unidad = '',
  titulo = rotulo,
): Rango {
  const dicho = el('output');
  const dice = (v: number): void => {
    dicho.value = `${coma(String(v))}${unidad}`;
  };
  const campo = el('input', {
    ...{ type: 'range', class: 'torv-dib-rng', min, max, step, 'aria-label': titulo, title: titulo },
    oninput() {
      dice(Number(campo.value));
      fn(Number(campo.value), true);
    },
  });
  alSoltar(campo, () => fn(Number(campo.value), false));
  return {
    el: el('label', { class: 'torv-dib-rgo' }, rotulo && el('span', null, rotulo), campo, dicho),
    campo,
    pon(v) {
      campo.value = String(v);
      dice(v);
    },
  };
}

/** A whole number with its two steps. */
export function numero(rotulo: string, min: number, max: number, fn: (v: number) => void): Rango {
  const da = (v: number): void => {
    const n = Math.min(max, Math.max(min, Math.trunc(v) || 0));
    campo.value = String(n);
    fn(n);
  };
  const campo = el('input', {
    ...{ type: 'number', class: 'torv-dib-numi', min, max, step: 1, 'aria-label': rotulo },
    onchange: () => da(Number(campo.value)),
    onkeydown: (ev) => ev.key !== 'Escape' && ev.stopPropagation(),
  });
  const paso = (signo: string, titulo: string, n: number): HTMLElement =>
    sinFoco(
      el(
        'button',
        { type: 'button', class: 'torv-ibtn is-sm', title: titulo, onclick: () => da(Number(campo.value) + n) },
        signo,
      ),
    );
  return {
    el: el('span', { class: 'torv-dib-paso' }, el('span', null, rotulo), paso('−', 'Uno menos', -1), campo, [
      paso('+', 'Uno más', 1),
    ]),
    campo,
    pon: (v) => {
      campo.value = String(v);
    },
  };
}
