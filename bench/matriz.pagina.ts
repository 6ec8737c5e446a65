import type { TORV as Modulos } from '../src/torv';
import { abre, carga, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;

const N = carga(20, 3);

/** A cell of the largest matrix changes: it is read, computed and shown, with the formulas that use it. */
const matriz: MedidaDePagina = async (page, { servidor }) => {
  await abre(page, servidor);
  const ms = await page.evaluate(async (n) => {
    const app = TORV.App!;
    const cells = Array.from({ length: n }, (_, i) =>
      Array.from({ length: n }, (__, j) => String(((i * j) % 7) + (i === j ? 5 : 0))),
    );
    app.cambiaHoja({
      formato: 'torv-1',
      title: '',
      meta: {},
      regions: [{ type: 'math', id: 'd', y: 900, latex: '\\det(A)=' }],
    });
    const m = await app.nuevaRegion('matrix', { name: 'A', rows: n, cols: n, cells } as never);
    const { doc } = app.sheet;
    const tiempos: number[] = [];
    for (let k = 0; k < 40; k++) {
      const desde = performance.now();
      doc.update(m!.id, { cells: cells.with(0, cells[0]!.with(0, String(k + 5))) });
      doc.recompute();
      document.body.getBoundingClientRect();
      tiempos.push(performance.now() - desde);
      await new Promise((listo) => requestAnimationFrame(listo));
    }
    return tiempos.slice(10).sort((a, b) => a - b)[15]!;
  }, N);
  return [{ nombre: `una celda de una matriz de ${N}×${N} cambia, con su determinante debajo`, ms, limite: 50 }];
};

export default matriz;
