import type { Caja, Region } from '../../core/documento/tipos';
import { muestra, RENGLON } from './cruz';
import { solapan } from './gestos/comun';
import type { Sheet } from './sheet';

function vistaDe(hoja: Sheet): Caja {
  const { left, top, right, bottom } = hoja.els.canvas.getBoundingClientRect();
  const { x, y } = hoja.paperPoint({ clientX: left, clientY: top });
  return { x, y, w: (right - left) / hoja.zoom, h: (bottom - top) / hoja.zoom };
}

/** Goes to the first of these regions when none of them can be seen, also to where one was that is gone. */
export function muestraAlguna(hoja: Sheet, regiones: readonly Region[]): void {
  const [primera] = regiones;
  if (!primera) return;
  const cajaDe = (r: Region): Caja =>
    hoja.doc.regions.get(r.id)?.bounds() ?? { x: r.x, y: r.y, w: RENGLON, h: RENGLON };
  const vista = vistaDe(hoja);
  if (regiones.some((r) => solapan(cajaDe(r), vista))) return;
  // the paper may still have to grow
  hoja.alDia();
  // all of them where they fit
  for (const r of [regiones.at(-1)!, primera]) muestra(hoja, cajaDe(r));
}

/** Shows what a step has changed out of sight when it is taken back or made again: who saw nothing would press once more. */
export function muestraPasos(hoja: Sheet): void {
  const { doc } = hoja;
  const { history } = doc;
  let cambiadas: Region[] = [];
  let movidas: Region[] = [];
  for (const ev of ['add', 'remove', 'update', 'resize'] as const)
    doc.on(ev, (r) => {
      if (r && history.recorriendo) cambiadas.push(r);
    });
  // what only made room comes before what was moved
  doc.on('move', (r) => {
    if (r && history.recorriendo) movidas.unshift(r);
  });
  history.onChange(() => {
    const pasos = cambiadas.length > 0 ? cambiadas : movidas;
    [cambiadas, movidas] = [[], []];
    muestraAlguna(hoja, pasos);
  });
}
