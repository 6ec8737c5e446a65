/*
 * Measures the time between frames while a panel changes values that many formulas read. The same
 * page gets a sheet with 50 formulas and then one with the number that carga gives. On each sheet
 * the slider is moved from script first and the clock is run afterwards, and both go through the
 * same loop, which counts a frame only if the value on show has changed.
 */
import type { Page } from 'playwright';
import type { TORV as Modulos } from '../src/torv';
import { abre as abrePrograma, carga, type MedidaDePagina, type Tiempo } from './medida';

declare const TORV: typeof Modulos;

/** A frame of an ordinary screen, with what its clock wanders. */
const FOTOGRAMA = 18;

/** A panel that moves m and t, and so many formulas that read both. */
async function abre(page: Page, formulas: number): Promise<void> {
  await page.evaluate(async (n) => {
    const items = [
      { clase: 'deslizador', name: 'm', valor: 1, max: 20 },
      { clase: 'tiempo', name: 't', max: 60 },
    ];
    // Three columns of formulas, each with a factor of its own, so no two have the same text.
    const lee = Array.from({ length: n }, (_, i) => ({
      type: 'math',
      latex: `\\sqrt{m}\\cdot ${i + 1}+m\\cdot t/\\mathrm{s}=`,
      x: 40 + (i % 3) * 250,
      y: 260 + Math.floor(i / 3) * 60,
    }));
    await TORV.Document!.asegura(['controles']);
    const regions = [{ type: 'controles', x: 40, y: 20, items }, ...lee];
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Medida', meta: {}, regions });
  }, formulas);
  await page.waitForTimeout(2500);
}

/** Median time between two frames in which the row has moved. */
const mediana = (page: Page, gesto: 'arrastre' | 'tiempo'): Promise<number> =>
  page.evaluate(async (que) => {
    const pista = document.querySelector<HTMLInputElement>('.torv-ct-rng')!;
    const play = document.querySelector<HTMLElement>('.torv-ct-play')!;
    const lectura = document.querySelector('.torv-ct-lect')!;
    if (que === 'tiempo') play.click();
    const tiempos: number[] = [];
    // The timeline's clock has the same origin as the times handed to frame callbacks, so the
    // first difference is already a valid one.
    let antes = document.timeline.currentTime as number;
    let vista = '';
    for (let i = 0; i < 150; i++) {
      if (que === 'arrastre') {
        // 150 steps go from 1 to 15.9, below the slider's maximum of 20.
        pista.value = String(1 + i * 0.1);
        pista.dispatchEvent(new Event('input'));
      }
      const fotograma = await new Promise<number>(requestAnimationFrame);
      const ahora = que === 'arrastre' ? pista.value : lectura.textContent;
      // A skipped frame leaves antes alone, so the next interval counted spans it: changes seen at
      // 0 and 33 ms count as 33, even with a frame in between.
      if (ahora === vista) continue;
      vista = ahora;
      tiempos.push(fotograma - antes);
      antes = fotograma;
    }
    // Undoes the first click, so that the clock is not left running after the measure.
    if (que === 'tiempo') play.click();
    return tiempos.sort((a, b) => a - b)[tiempos.length >> 1]!;
  }, gesto);

const controles: MedidaDePagina = async (page, { servidor }) => {
  await page.setViewportSize({ width: 1440, height: 900 });
  await abrePrograma(page, servidor);
  const tiempos: Tiempo[] = [];
  for (const n of [50, carga(500, 60)]) {
    await abre(page, n);
    tiempos.push(
      {
        nombre: `un fotograma al arrastrar un valor que leen ${n} fórmulas`,
        ms: await mediana(page, 'arrastre'),
        limite: FOTOGRAMA,
      },
      {
        nombre: `un fotograma al correr el tiempo con ${n} fórmulas`,
        ms: await mediana(page, 'tiempo'),
        limite: FOTOGRAMA,
      },
    );
  }
  return tiempos;
};

export default controles;
