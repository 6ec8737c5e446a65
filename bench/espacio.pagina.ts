/*
 * Measures how long a surface takes to follow a changed value of the sheet. The plot is added to a
 * sheet that defines a, and the rounds start once its canvas exists; each one rewrites a,
 * recomputes and waits for a frame. Both times run from the same start, so the painted one
 * includes the computed one.
 */
import type { TORV as Modulos } from '../src/torv';
import { abre, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;

/** A surface follows a value of the sheet: computed, and handed to the package that paints it. */
const espacio: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abre(page, servidor);
  const { calcula, todo } = await page.evaluate(async () => {
    const app = TORV.App!;
    app.cambiaHoja({
      formato: 'torv-1',
      title: '',
      meta: {},
      regions: [{ type: 'math', id: 'a', latex: 'a\\coloneq 1' }],
    });
    const traces = [{ tipo: 'sup', expr: 'a*sin(x)*cos(y)', nu: 50, nv: 50 }];
    const r = await app.nuevaRegion('plot3d', { y: 80, traces } as never);
    while (!r!.el!.querySelector('.torv-p3-host canvas')) await new Promise((listo) => setTimeout(listo, 50));
    const { doc } = app.sheet;
    const tiempos: Record<'calcula' | 'todo', number[]> = { calcula: [], todo: [] };
    for (let k = 0; k < 30; k++) {
      const desde = performance.now();
      doc.update('a', { latex: `a\\coloneq ${1 + k / 20}` });
      doc.recompute();
      tiempos.calcula.push(performance.now() - desde);
      // A timeout set inside a frame callback runs after that callback, which leaves the browser
      // room to render the frame first.
      await new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));
      tiempos.todo.push(performance.now() - desde);
    }
    // Drops the 10 warm-up rounds before sorting; of the 20 left, index 10 is the upper middle.
    const medio = (t: number[]): number => t.slice(10).sort((a, b) => a - b)[10]!;
    return { calcula: medio(tiempos.calcula), todo: medio(tiempos.todo) };
  });
  return [
    { nombre: 'una superficie de 50×50 sigue un valor, calculada', ms: calcula, limite: 16.7 },
    // without a graphics card the processor paints: what that takes is no fault of ours
    { nombre: 'la misma, calculada y pintada', ms: todo },
  ];
};

export default espacio;
