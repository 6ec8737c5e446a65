import { el, emerge, type Hijo } from '../../kits/dom';

const SIN_ANCLA = { left: 40, top: 114, bottom: 120 };

let cierraAbierta: (() => void) | undefined;

/** Closes the open window of the drawing's tools, if there is one. */
export const cierraDesplegable = (): void => cierraAbierta?.();

/** Puts a window of the drawing's tools under a button. One is open at a time. Answers what closes it. */
export function despliega(ancla: Element | null, clase: string, titulo: string, ...dentro: Hijo[]): () => void {
  cierraDesplegable();
  const caja = el(
    'div',
    { class: `torv-popover torv-dib-menu ${clase}`, role: 'dialog', aria: { label: titulo } },
    dentro,
  );
  caja.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  cierraAbierta = emerge(caja, { ancla, ...(!ancla && { lugar: SIN_ANCLA }) });
  return cierraAbierta;
}
