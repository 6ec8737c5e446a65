/*
 * Measures a plot of 20 curves following a value of the sheet, beside math.js evaluating the same
 * expressions. math.js is read from the installed package and evaluated in the page before the
 * sheet is set up. Each round then times the sheet's whole update, the reading of the canvas
 * inside it, and math.js on its own, all with the same value of a, and medians of the three are
 * reported.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import type { TORV as Modulos } from '../src/torv';
import { abre, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;
declare const math: { compile(t: string): { evaluate(valores: Map<string, number>): number } };

const FOTOGRAMA = 16.7;
/**
 * The package is looked up from the package.json of the working directory, so the bench has to be
 * started where mathjs can be resolved. The browser build is then reached from the folder of the
 * entry file found.
 */
const MATHJS = join(
  dirname(createRequire(join(process.cwd(), 'package.json')).resolve('mathjs')),
  '../browser/math.js',
);

/** 20 curves of 500 points follow a value of the sheet: computing and painting, by turns with math.js computing alone. */
const grafica: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abre(page, servidor);
  // the page's policy takes no foreign script
  await page.evaluate(readFileSync(MATHJS, 'utf8'));
  const { todo, pintura, suyo } = await page.evaluate(async () => {
    const app = TORV.App!;
    app.cambiaHoja({
      formato: 'torv-1',
      title: '',
      meta: {},
      regions: [{ type: 'math', id: 'a', latex: 'a\\coloneq 1' }],
    });
    const formula = (k: number): string => `a*sin(${0.4 + k / 15}*x + 1)*exp(-x/${k + 5}) + ${k / 8}`;
    // short names leave the plane its height
    const traces = Array.from({ length: 20 }, (_, k) => ({
      ...{ tipo: 'fx', expr: formula(k), variable: 'x', n: 500, label: `f${k + 1}` },
    }));
    // A fixed window: the x range is the one math.js goes through below.
    const view = { x0: -10, x1: 10, y0: -6, y1: 6, auto: false };
    const g = (await app.nuevaRegion('plot', { y: 80, w: 800, h: 500, traces, view } as never)) as never as {
      plot: { redraw(): void; canvas: HTMLCanvasElement };
    };
    const { doc } = app.sheet;
    const otras = traces.map((t) => math.compile(t.expr));
    type Parte = 'todo' | 'pintura' | 'suyo';
    const tiempos: Record<Parte, number[]> = { todo: [], pintura: [], suyo: [] };
    const cronometra = (cual: Parte, hazlo: () => void): void => {
      const desde = performance.now();
      hazlo();
      tiempos[cual].push(performance.now() - desde);
    };
    for (let i = 0; i < 75; i++) {
      const a = 1 + i / 50;
      cronometra('todo', () => {
        doc.update('a', { latex: `a\\coloneq ${a}` });
        doc.recompute();
        g.plot.redraw();
        // the browser puts off what it was told to paint until somebody looks
        cronometra('pintura', () => g.plot.canvas.getContext('2d')!.getImageData(0, 0, 1, 1));
      });
      cronometra('suyo', () => {
        // The expressions were compiled before the rounds, and one map serves all the points, so
        // little but evaluation is timed. x goes from -10 to 9.96 in steps of 0.04.
        const valores = new Map([['a', a]]);
        for (const f of otras) {
          for (let k = 0; k < 500; k++) {
            valores.set('x', -10 + k / 25);
            f.evaluate(valores);
          }
        }
      });
      await new Promise((listo) => requestAnimationFrame(listo));
    }
    // The first 15 of 75 rounds are warm-up; of the 60 left, index 30 is the upper middle.
    const medio = (t: number[]): number => t.slice(15).sort((x, y) => x - y)[30]!;
    return { todo: medio(tiempos.todo), pintura: medio(tiempos.pintura), suyo: medio(tiempos.suyo) };
  });
  return [
    { nombre: '20 curvas de 500 puntos siguen un valor, calculadas y pintadas', ms: todo, limite: FOTOGRAMA },
    { nombre: '  de ellos, los puntos de la pantalla, que suele pintar la tarjeta gráfica', ms: pintura },
    { nombre: 'los mismos puntos solo calculados por mathjs', ms: suyo },
  ];
};

export default grafica;
