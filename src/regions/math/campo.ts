import { type Campo, campoPerezoso } from '../../kits/campo';

/** What the field tells the region that holds it. */
interface Duena {
  latex: string;
  _onInput(): void;
  alEntrar(): void;
  alSalir(): void;
  alIntro(): void;
  alEscape(): void;
  abreMenu(x: number, y: number): void;
}

const TECLAS: Record<string, (d: Duena) => void> = { Enter: (d) => d.alIntro(), Escape: (d) => d.alEscape() };

function atiende(mf: Campo, d: Duena): void {
  mf.addEventListener('input', () => d._onInput());
  mf.addEventListener('focusin', () => d.alEntrar());
  mf.addEventListener('focusout', () => d.alSalir());
  mf.addEventListener('contextmenu', (ev) => {
    ev.preventDefault();
    ev.stopPropagation();
    d.abreMenu(ev.clientX, ev.clientY);
  });
  mf.addEventListener(
    'keydown',
    (ev) => {
      if (ev.shiftKey || ev.isComposing || !Object.hasOwn(TECLAS, ev.key)) return;
      ev.preventDefault();
      ev.stopPropagation();
      TECLAS[ev.key]!(d);
    },
    { capture: true },
  );
}

/** The field of one formula: typeset until somebody writes in it. */
export function creaCampo(d: Duena) {
  const campo = campoPerezoso(d.latex, { alCrear: (mf) => atiende(mf, d) });
  return {
    el: campo.el,
    get mf(): Campo {
      return campo.mf;
    },
    pon: campo.pon,
    enfoca: (): void => campo.enfoca(),
    alFinal(): void {
      campo.mf.position = campo.mf.lastOffset;
    },
  };
}
