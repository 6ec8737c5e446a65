import type { Page } from 'playwright';
import type { TORV as Modulos } from '../src/torv';
import { abre as abrePrograma, carga, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;

const VECES = carga(9, 1);

/** A program of sixty blocks with all that a class uses. */
const CODIGO = Array.from({ length: 12 }, (_, i) =>
  [
    `S_${i} := ${i}`,
    `para k desde 1 hasta 5`,
    `  si k mod 2 = 0`,
    `    S_${i} := S_${i} + k^2/3`,
    `  mostrar "van {S_${i}}"`,
  ].join('\n'),
).join('\n');

/** From the record until the region is laid out; then a block more, with which all cards are made anew. */
const mide = (page: Page): Promise<[abre: number, anade: number]> =>
  page.evaluate(
    async ([codigo, veces]) => {
      const app = TORV.App!;
      await app.nuevaRegion('programa');
      const prog = TORV.Programa!.programaDe({ codigo: codigo as string });
      const tiempos: [number, number][] = [];
      for (let i = 0; i < Number(veces); i++) {
        app.doc.load({ formato: 'torv-1', title: 'Medida', meta: {}, regions: [] });
        await new Promise(requestAnimationFrame);
        const desde = performance.now();
        const r = app.doc.add({ type: 'programa', x: 40, y: 40, prog: structuredClone(prog) });
        r.el!.getBoundingClientRect();
        const abierta = performance.now();
        r.el!.querySelector<HTMLButtonElement>('.torv-pr-bloque')!.click();
        r.el!.getBoundingClientRect();
        tiempos.push([abierta - desde, performance.now() - abierta]);
      }
      const mediana = (k: 0 | 1): number => tiempos.map((t) => t[k]).sort((a, b) => a - b)[tiempos.length >> 1]!;
      return [mediana(0), mediana(1)];
    },
    [CODIGO, VECES] as const,
  );

const programa: MedidaDePagina = async (page, casas) => {
  await abrePrograma(page, casas.servidor);
  const [abre, anade] = await mide(page);
  return [
    { nombre: 'abrir un programa de 60 bloques', ms: abre, limite: 100 },
    { nombre: 'y añadirle uno', ms: anade, limite: 100 },
  ];
};

export default programa;
