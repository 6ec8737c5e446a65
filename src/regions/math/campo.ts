import { ajustaCampo, type Campo, cargaCampo, enfocaCampo, muestra, ponValor } from '../../kits/campo';
import { el } from '../../kits/dom';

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

/** The field of one formula. */
export function creaCampo(d: Duena) {
  void cargaCampo();
  const mf = el('math-field', { class: 'torv-mf', 'aria-label': 'Fórmula' }) as Campo;
  mf.textContent = d.latex;
  /** A formula that arrived while the field was out of the page. */
  let pendiente: string | null = null;
  mf.addEventListener('mount', () => {
    ajustaCampo(mf);
    if (pendiente !== null && !muestra(mf, pendiente)) ponValor(mf, pendiente);
    pendiente = null;
  });
  atiende(mf, d);
  return {
    el: mf as HTMLElement,
    mf,
    pon(latex: string): void {
      if (!mf.isConnected) pendiente = latex;
      else if (!muestra(mf, latex)) ponValor(mf, latex);
    },
    enfoca: (): void => enfocaCampo(mf),
    alFinal(): void {
      mf.position = mf.lastOffset;
    },
  };
}
