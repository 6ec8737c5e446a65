import type { MedidaDePagina } from './medida';

const VECES = 7;

const arranque: MedidaDePagina = async (page, casas) => {
  const tiempos = [];
  for (const [casa, direccion] of Object.entries(casas)) {
    const veces: number[] = [];
    for (let vez = 0; vez <= VECES; vez++) {
      await page.goto(direccion);
      await page.locator('html[data-listo]').waitFor({ state: 'attached' });
      veces.push(await page.evaluate(() => performance.now()));
    }
    // The first visit fills the browser's caches.
    const [fria = 0, ...tibias] = veces;
    tibias.sort((a, b) => a - b);
    tiempos.push({ nombre: `primera visita, ${casa}`, ms: fria });
    tiempos.push({ nombre: `siguientes, ${casa}`, ms: tibias[VECES >> 1] ?? 0, limite: 1000 });
  }
  return tiempos;
};

export default arranque;
