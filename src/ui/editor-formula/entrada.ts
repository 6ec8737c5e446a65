import { ajustaCampo, type Campo, cargaCampo, enfocaCampo, inserta, irAHueco, ponValor } from '../../kits/campo';
import { el } from '../../kits/dom';

/** Where the formula is written: the formula field or, without its package, a box for its LaTeX. */
export interface Entrada {
  el: HTMLElement;
  latex(): string;
  pon(latex: string): void;
  /** In place of what is selected. */
  inserta(latex: string): void;
  enfoca(): void;
  /** Only the formula field undoes and redoes by program. */
  orden?(cual: 'undo' | 'redo'): void;
}

const NOMBRE = 'Fórmula';

function teclas(mf: Campo): void {
  mf.addEventListener(
    'keydown',
    (ev) => {
      if (ev.isComposing || ev.key !== 'Tab' || !irAHueco(mf, ev.shiftKey ? -1 : 1)) return;
      ev.preventDefault();
      ev.stopPropagation();
    },
    { capture: true },
  );
  // the program's shortcuts do not act on what is typed here
  mf.addEventListener('keydown', (ev) => ev.stopPropagation());
}

function campo(inicial: string, alCambiar: () => void): Entrada {
  const mf = el('math-field', { class: 'torv-ef-campo', 'aria-label': NOMBRE }) as Campo;
  ajustaCampo(mf);
  teclas(mf);
  mf.addEventListener('input', alCambiar);
  // by itself the field takes the focus some keys after the press
  mf.addEventListener('pointerdown', () => enfocaCampo(mf));
  mf.addEventListener('mount', () => ponValor(mf, inicial), { once: true });
  return {
    el: mf,
    latex: () => mf.value,
    pon: (latex) => void ponValor(mf, latex),
    inserta(latex) {
      enfocaCampo(mf);
      inserta(mf, latex);
      alCambiar();
    },
    enfoca: () => enfocaCampo(mf),
    orden(cual) {
      mf.executeCommand(cual);
      enfocaCampo(mf);
      alCambiar();
    },
  };
}

function caja(inicial: string, alCambiar: () => void): Entrada {
  const area = el('textarea', {
    class: ['torv-campo', 'is-mono'],
    rows: 3,
    spellcheck: 'false',
    'aria-label': `${NOMBRE} en LaTeX`,
    value: inicial,
    oninput: alCambiar,
  });
  return {
    el: area,
    latex: () => area.value,
    pon(latex) {
      area.value = latex;
    },
    inserta(latex) {
      const { selectionStart: a, selectionEnd: b, value } = area;
      const texto = latex.replace(/#[@0]/g, () => value.slice(a, b)).replaceAll('#?', '');
      area.setRangeText(texto, a, b, 'end');
      area.focus();
      alCambiar();
    },
    enfoca: () => area.focus(),
  };
}

export async function creaEntrada(inicial: string, alCambiar: () => void): Promise<Entrada> {
  const hayCampo = await cargaCampo().then(
    () => true,
    () => false,
  );
  return (hayCampo ? campo : caja)(inicial, alCambiar);
}
