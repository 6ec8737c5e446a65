import type { Page } from 'playwright';
import type { TORV as Modulos } from '../src/torv';
import { abre as abrePrograma, carga, type MedidaDePagina, type Tiempo } from './medida';

declare const TORV: typeof Modulos;

const FORMULAS = carga(300, 9);
/** A key waits up to one frame for the next one to begin, which then has to be ready before it is over. */
const FOTOGRAMAS = 2000 / 60;
/** The pause after which the sheet calculates what is being written. */
const PAUSA = 150;

/** Definitions and what is worked out from them: a third of the sheet hangs on the first formula. */
const abre = (page: Page): Promise<number> =>
  page.evaluate(async (n) => {
    const formula = [
      (i: number) => `v_{${i}}\\coloneq${i + 1}\\,\\mathrm{m/s}`,
      (i: number) => `\\frac{v_{${i - 1}}^2}{2g}+\\sqrt{${i}}\\,\\mathrm{m}=`,
      (i: number) => `${i}\\,\\mathrm{kg}\\cdot v_{${i - 2}}=`,
    ];
    const regions = Array.from({ length: n }, (_, i) => ({
      type: 'math',
      latex: i ? formula[i % 3]!(i) : 'g\\coloneq9.8\\,\\mathrm{m}/\\mathrm{s}^2',
      x: 48 + (i % 2) * 380,
      y: 40 + (i >> 1) * 60,
    }));
    const inicio = performance.now();
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Medida', meta: {}, regions });
    await new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));
    return performance.now() - inicio;
  }, FORMULAS);

const mediana = (tiempos: number[]): number => tiempos.sort((a, b) => a - b)[tiempos.length >> 1]!;

/** Types in a formula: how long each key takes to be seen, and the result after the last one. */
async function escribe(page: Page, cual: number, texto: string): Promise<{ tecla: number; resultado: number }> {
  const region = page.locator('.torv-region').nth(cual);
  await region.locator('.torv-mf-fallback, math-field').last().click();
  await page.keyboard.press('End');
  await page.waitForTimeout(1000);
  const medida = await region.evaluateHandle((el) => {
    const teclas: number[] = [];
    let ultima = 0;
    let resultado = Number.NaN;
    const trasPintar = (fn: () => void): void => void requestAnimationFrame(() => setTimeout(fn));
    window.addEventListener(
      'keydown',
      () => {
        const inicio = (ultima = performance.now());
        resultado = Number.NaN;
        trasPintar(() => teclas.push(performance.now() - inicio));
      },
      { capture: true },
    );
    const mira = (): void => trasPintar(() => (resultado ||= performance.now() - ultima));
    const pildora = el.querySelector('.torv-result')!;
    new MutationObserver(mira).observe(pildora, { childList: true, attributes: true });
    return () => ({ teclas, resultado });
  });
  // ten keys a second: as fast as good typists are
  await page.keyboard.type(texto, { delay: 100 });
  await page.waitForTimeout(600);
  const { teclas, resultado } = await page.evaluate((lee) => lee(), medida);
  return { tecla: mediana(teclas), resultado: resultado - PAUSA };
}

const formula: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abrePrograma(page, servidor);
  await page.waitForTimeout(1000);
  const tiempos: Tiempo[] = [{ nombre: `abrir ${FORMULAS} fórmulas`, ms: await abre(page), limite: 2000 }];
  const sitios = [
    ['la primera, de la que cuelgan cien', 0, '+1 m/s^2+2 m/s^2'],
    ['una cualquiera', 6, '+12 m/s+3 m/s'],
  ] as const;
  for (const [nombre, cual, texto] of sitios) {
    const { tecla, resultado } = await escribe(page, cual, texto);
    tiempos.push({ nombre: `una tecla en ${nombre}`, ms: tecla, limite: FOTOGRAMAS });
    tiempos.push({ nombre: `el resultado tras la pausa en ${nombre}`, ms: resultado, limite: 50 });
  }
  return tiempos;
};

export default formula;
