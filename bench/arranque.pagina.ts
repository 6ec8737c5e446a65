/*
 * Times opening the page at each address in casas, the first visit apart from the median of the
 * later ones.
 */
import { abre } from '../tools/abre';
import { carga, type MedidaDePagina } from './medida';

const VECES = carga(7, 1);

const arranque: MedidaDePagina = async (page, casas) => {
  const tiempos = [];
  for (const [casa, direccion] of Object.entries(casas)) {
    const veces: number[] = [];
    // One visit more than VECES: the cold one and VECES warm ones, so with 7 the median is
    // tibias[3].
    for (let vez = 0; vez <= VECES; vez++) {
      await abre(page, direccion, { conTarjeta: true });
      // The page's clock starts with its own navigation.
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
