import type { OpcionMenu } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import { COLORES, rutaTexto } from '../../math/dibujo/trazos';
import { TORV } from '../../torv';
import { agrupa, borraElegidos, desagrupa, duplica, esGrupo, gira, ordena, refleja } from './ediciones';
import { cambiaEstilo } from './estilo';
import { hayFiguras } from './portapapeles';
import type { DibujoRegion } from './region';

/** One colour for the lines of the chosen strokes, or of all. */
function pideColor(r: DibujoRegion): void {
  const app = TORV.App;
  if (!app) return;
  const botones = COLORES.map(({ id, t, v }) =>
    el('button', {
      ...{ type: 'button', class: 'torv-dib-color', title: t, 'aria-label': `Pintar de ${t.toLowerCase()}` },
      style: { '--color': v },
      onclick() {
        cambiaEstilo(r, { c: id }, false, 'Color del dibujo');
        app._cierraModal?.(null);
      },
    }),
  );
  void app.modal({
    title: 'Color del dibujo',
    body: el('div', { class: 'torv-dib-colores' }, botones),
    buttons: [{ label: 'Cerrar', value: null }],
  });
}

/** What the menu of a paper offers before what every region has. */
export function opciones(r: DibujoRegion, pega: () => void): OpcionMenu[] {
  const n = r.elegidos().length;
  const figuras = n > 1 ? 'las figuras' : 'la figura';
  const de = (label: string, icon: string, run: () => unknown, hint?: string): OpcionMenu => ({
    label,
    icon,
    run: () => void run(),
    ...(hint ? { hint } : {}),
  });
  const elegidas: OpcionMenu[] =
    n === 0
      ? []
      : [
          de(`Cortar ${figuras}`, 'fa-solid fa-scissors', () => TORV.App?.clipboard('cut'), 'Ctrl+X'),
          de(`Copiar ${figuras}`, 'fa-regular fa-copy', () => TORV.App?.clipboard('copy'), 'Ctrl+C'),
        ];
  const pegar = hayFiguras() ? [de('Pegar figuras aquí', 'fa-regular fa-clipboard', pega)] : [];
  const demas: OpcionMenu[] =
    n === 0
      ? []
      : [
          de(`Duplicar ${figuras}`, 'fa-regular fa-clone', () => duplica(r), 'Ctrl+D'),
          ...(n > 1 ? [de('Agrupar', 'fa-regular fa-object-group', () => agrupa(r), 'Ctrl+G')] : []),
          ...(r.elegidos().some((i) => esGrupo(r.trazos[i]))
            ? [de('Desagrupar', 'fa-regular fa-object-ungroup', () => desagrupa(r), 'Ctrl+Mayús+G')]
            : []),
          ...(rutaTexto(r.trazos[r.sel])
            ? [de('Escribir la etiqueta', 'fa-solid fa-pen', () => r.editaTexto(r.sel))]
            : []),
          de('Reflejar ↔', 'fa-solid fa-left-right', () => refleja(r, 'h'), 'H'),
          de('Reflejar ↕', 'fa-solid fa-up-down', () => refleja(r, 'v'), 'V'),
          de('Girar 90°', 'fa-solid fa-rotate-right', () => gira(r, 90)),
          de('Traer al frente', 'fa-solid fa-angles-up', () => ordena(r, 1), ']'),
          de('Enviar al fondo', 'fa-solid fa-angles-down', () => ordena(r, -1), '['),
          de(
            n > 1 ? 'Borrar las figuras elegidas' : 'Borrar el trazo elegido',
            'fa-solid fa-eraser',
            () => borraElegidos(r),
            'Supr',
          ),
        ];
  return [
    ...elegidas,
    ...pegar,
    ...demas,
    de('Color de los trazos…', 'fa-solid fa-palette', () => pideColor(r)),
    { label: 'Vaciar el dibujo', icon: 'fa-solid fa-trash-can', danger: true, run: () => r.doc.remove([r.id]) },
  ];
}
