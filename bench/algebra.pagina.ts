/*
 * Times exact integrals by the page's SymPy module, with the bare Python runtime as a floor to
 * read them against. The floor is taken first, on the served page; then, for each address in
 * casas, every repetition opens the page anew and runs two integrals in a row. The first of the
 * pair carries the start of the engine and the second does not, so they are reported apart, each
 * as a median with its own limit.
 */
import type { Page } from 'playwright';
import { abre, conModulo } from '../tools/abre';
import { carga, type MedidaDePagina, type Tiempo } from './medida';

const VECES = carga(3, 1);

/**
 * Sorts the caller's array in place and takes the middle: 9, 4, 6 becomes 4, 6, 9 and gives 6.
 * With an even count it is the upper of the two middle values.
 */
const mediana = (tiempos: number[]): number => tiempos.sort((a, b) => a - b)[tiempos.length >> 1]!;

/** The runtime of the program's own folder with nothing on it: what no engine built on it can beat. */
const interpreteSolo = (page: Page): Promise<number> =>
  page.evaluate(async () => {
    const carpeta = document.querySelector<HTMLMetaElement>('meta[name="torv-python"]')!.content;
    // A worker made from a blob has no folder to resolve relative paths against, so the address is
    // made absolute here. JSON.stringify turns it into a quoted literal that can be pasted into
    // the worker's source.
    const indexURL = JSON.stringify(new URL(carpeta, document.baseURI).href);
    const texto = `importScripts(${indexURL} + 'pyodide.js'); loadPyodide({ indexURL: ${indexURL} }).then(() => postMessage(0))`;
    const desde = performance.now();
    const trabajador = new Worker(URL.createObjectURL(new Blob([texto])));
    await new Promise((listo) => trabajador.addEventListener('message', listo));
    trabajador.terminate();
    return performance.now() - desde;
  });

/** An integral on the engine that starts for it, and another one right after. */
const integrales = (page: Page): Promise<number[]> =>
  page.evaluate(async () => {
    const { SymPy } = (globalThis as unknown as { TORV: { SymPy: { calcula(t: object): Promise<{ ok: boolean }> } } })
      .TORV;
    const tiempos: number[] = [];
    for (const expresion of ['x*sin(x)', 'x**2 + cos(x)']) {
      const desde = performance.now();
      const r = await SymPy.calcula({ operacion: 'integral', expresion, variable: 'x', a: '', b: '', nombres: ['x'] });
      if (!r.ok) throw new Error(JSON.stringify(r));
      tiempos.push(performance.now() - desde);
    }
    return tiempos;
  });

const algebra: MedidaDePagina = async (page, casas) => {
  await abre(page, casas.servidor);
  const solo: number[] = [];
  for (let vez = 0; vez < VECES; vez++) solo.push(await interpreteSolo(page));
  const tiempos: Tiempo[] = [{ nombre: 'el intérprete solo, servidor', ms: mediana(solo) }];
  for (const [casa, direccion] of Object.entries(casas)) {
    const medidas: number[][] = [];
    for (let vez = 0; vez < VECES; vez++) {
      // A page of its own each time: the engine lives as long as its page.
      await abre(page, direccion);
      await conModulo(page, 'SymPy');
      medidas.push(await integrales(page));
    }
    // Each visit left a pair, so k picks a column: [900, 40], [700, 50], [800, 45] give 800 and
    // 45.
    const [primera, siguiente] = [0, 1].map((k) => mediana(medidas.map((m) => m[k]!)));
    tiempos.push({ nombre: `primera integral exacta, ${casa}`, ms: primera!, limite: 5000 });
    tiempos.push({ nombre: `la siguiente, ${casa}`, ms: siguiente!, limite: 300 });
  }
  return tiempos;
};

export default algebra;
