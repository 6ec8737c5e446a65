import { sentidoHistoria } from '../../kits/dom';
import type { RegionTabla } from './tipos';

/** A field takes back what was typed in it since it was entered; then the keys go on with the sheet's history. */
export function sigueHistoria({ body, doc }: RegionTabla): void {
  let alEntrar = '';
  let escrito = false;
  body!.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLInputElement) alEntrar = target.value;
    escrito = false;
  });
  body!.addEventListener('input', () => {
    escrito = true;
  });
  body!.addEventListener('keydown', (ev) => {
    const sentido = sentidoHistoria(ev);
    const campo = ev.target;
    if (!sentido || !(campo instanceof HTMLInputElement)) return;
    if (sentido === 'undo' ? campo.value !== alEntrar : escrito) return;
    ev.preventDefault();
    ev.stopPropagation();
    // a field that has the focus would keep its old text
    campo.blur();
    doc.history[sentido]();
  });
}
