import { ejes, type OpcionesEjes } from '../kit/ejes';
import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Dominio, MapaEjes } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

/** A plot on the sheet; what is drawn in it takes its axes. */
export function grafica(
  c: Lienzo,
  [x, y, w, h]: Caja,
  dom: Dominio,
  o: OpcionesEjes & { sel?: boolean; entrada?: string } = {},
): { E: MapaEjes; plano: Caja; caja: Caja } {
  const plano: Caja = [x + 8, y + 30, w - 16, h - 50];
  const r: Caja = [plano[0] + 34, plano[1] + 30, plano[2] - 48, plano[3] - 52];
  con(c, o.a, () => {
    box(c, x, y, w, h, {
      r: 6,
      fill: A.surface,
      stroke: o.sel ? A.accent : A.line,
      lw: o.sel ? 1.5 : 1,
      sombra: 8,
      sombraColor: 'rgba(20,30,45,.14)',
    });
    icono(c, 'grafica', x + 16, y + 15, 12, A.accent);
    const letra = { size: 8.5, w: 400, font: F.mono };
    txt(c, o.entrada ?? 'f(x), y = …, x² + y² = 4', x + 28, y + 15.5, {
      ...letra,
      color: o.entrada ? A.ink : A.ink3,
      max: w - 40,
    });
    box(c, ...plano, { r: 4, fill: A.paper, stroke: A.lineSoft, lw: 1 });
    for (const [i, ic] of ['fa-solid fa-expand', 'fa-solid fa-arrows-to-circle'].entries()) {
      box(c, plano[0] + 5 + 19 * i, plano[1] + 5, 16, 16, { r: 3, fill: A.surface, stroke: A.line, lw: 1 });
      icono(c, ic, plano[0] + 13 + 19 * i, plano[1] + 13, 8, A.ink2);
    }
    box(c, plano[0] + plano[2] - 67, plano[1] + 5, 62, 16, { r: 3, fill: A.surface, stroke: A.line, lw: 1 });
    txt(c, 'VISTA', plano[0] + plano[2] - 60, plano[1] + 13.5, { size: 7.5, w: 600, color: A.ink3 });
    txt(c, 'arrastra: mover · rueda: zoom · dos dedos…', x + 10, y + h - 9, { ...letra, color: A.ink3, max: w - 20 });
  });
  const E = ejes(c, r, dom, { claro: true, tam: 10, ...o });
  return { E, plano, caja: [x, y, w, h] };
}
