/*
 * Measures opening a sheet full of formulas, and then the time between frames while a region is
 * dragged and the sheet is scrolled and zoomed. The gestures come from Playwright's mouse, outside
 * the page, while a counter inside it notes every frame. They run strictly one after another on
 * the same sheet, so each starts from what the one before has left.
 */
import type { Page } from 'playwright';
import type { TORV as Modulos } from '../src/torv';
import { abre as abrePrograma, carga, type MedidaDePagina, type Tiempo } from './medida';

declare const TORV: typeof Modulos;

const REGIONES = carga(500, 9);
/** A frame of an ordinary screen, with what its clock wanders. */
const FOTOGRAMA = 18;

/** Opens a sheet with this many formulas; the time until it is seen. */
const abre = (page: Page): Promise<number> =>
  page.evaluate(async (n) => {
    // One formula in three asks for a result and the others define a name each: with 500, that is
    // 167 results and 333 definitions.
    const regions = Array.from({ length: n }, (_, i) => ({
      id: `math-${i}`,
      type: 'math',
      latex: i % 3 ? `v_{${i}}\\coloneq${i}\\,\\mathrm{m/s}` : `\\frac{${i}}{7}+\\sqrt{${i}}=`,
      x: 48 + (i % 3) * 250,
      y: 40 + Math.floor(i / 3) * 60,
    }));
    const inicio = performance.now();
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Medida', meta: {}, regions });
    await new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));
    return performance.now() - inicio;
  }, REGIONES);

/** Median time between frames while something goes on. */
async function fotogramas(page: Page, nombre: string, gesto: () => Promise<unknown>): Promise<Tiempo> {
  // The function returned stays in the page, where its list and its pending request live; only a
  // handle to it comes out. Calling it through that handle stops the loop and brings back the
  // median.
  const corte = await page.evaluateHandle(() => {
    const tiempos: number[] = [];
    let antes = performance.now();
    let pedido = requestAnimationFrame(function mide() {
      const ahora = performance.now();
      tiempos.push(ahora - antes);
      antes = ahora;
      // Keeps the latest request, since cancelling an earlier one would not stop the loop.
      pedido = requestAnimationFrame(mide);
    });
    return () => {
      cancelAnimationFrame(pedido);
      return tiempos.sort((a, b) => a - b)[tiempos.length >> 1]!;
    };
  });
  await gesto();
  const ms = await page.evaluate((fin) => fin(), corte);
  return { nombre: `un fotograma al ${nombre}`, ms, limite: FOTOGRAMA };
}

const hoja: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abrePrograma(page, servidor);
  // The formula typesetter is fetched after the page is up.
  await page.waitForTimeout(1000);
  const ms = await abre(page);
  await page.waitForTimeout(500);
  const caja = (await page.locator('.torv-region').nth(4).boundingBox())!;
  // One pixel inside the corner of the fifth region.
  const [x, y] = [caja.x + 1, caja.y + 1];

  const arrastra = async (): Promise<void> => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x + 300, y + 250, { steps: 120 });
    await page.mouse.up();
  };
  const rueda = (veces: number, dy: number) => async (): Promise<void> => {
    await page.mouse.move(700, 500);
    for (let i = 0; i < veces; i++) {
      // The first half of the turns goes one way and the second half comes back: 40 down and 40 up
      // when there are 80.
      await page.mouse.wheel(0, i < veces / 2 ? dy : -dy);
      await page.waitForTimeout(16);
    }
  };
  const tiempos = [
    { nombre: `abrir ${REGIONES} fórmulas`, ms, limite: 1000 },
    await fotogramas(page, 'arrastrar', arrastra),
    await fotogramas(page, 'desplazar', rueda(80, 120)),
  ];
  // Held during the whole measure, since the wheel is meant to zoom here and not to scroll;
  // released before returning.
  await page.keyboard.down('Control');
  tiempos.push(await fotogramas(page, 'acercar', rueda(40, -10)));
  await page.keyboard.up('Control');
  return tiempos;
};

export default hoja;
