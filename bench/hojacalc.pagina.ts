import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { utils, write } from '@e965/xlsx';
import type { Page } from 'playwright';
import type { TORV as Modulos } from '../src/torv';
import { abre } from '../tools/abre';
import { segundos } from '../tools/calma.mjs';
import { carga, type MedidaDePagina } from './medida';

declare const TORV: typeof Modulos;

const FILAS = carga(10_000, 60);
const COLUMNAS = 50;
const FOTOGRAMA = 1000 / 60;
/** Nobody takes a page that answers this soon for a frozen one. */
const CONGELADA = 200;

/** A sheet of numbers, and a link to one of its columns. */
const conLibro = (page: Page): Promise<void> =>
  page.evaluate(
    ([filas, columnas]) => {
      const celdas = Array.from({ length: filas! }, (_, r) =>
        Array.from({ length: columnas! }, (__, c) => ['n', Math.sin(r * 50 + c) * 1000]),
      );
      const enlaces = [{ nombre: 'y', rango: 'Datos!B:B', unidad: 'm' }];
      const hoja = { type: 'hojacalc', x: 40, y: 40, libro: { hojas: [{ nombre: 'Datos', celdas }] }, enlaces };
      TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'Medida', meta: {}, regions: [hoja] });
    },
    [FILAS, COLUMNAS],
  );

/** What a step of four rows costs until it is laid out, in three of four cases: the rest is other work on the machine. */
const desplaza = (page: Page): Promise<number> =>
  page.evaluate(() => {
    const rejilla = document.querySelector('.torv-hc-rejilla')!;
    const hoja = [...TORV.App!.doc.regions.values()][0] as unknown as { pintaFilas(): void };
    const tiempos: number[] = [];
    for (let i = 0; i < 400; i++) {
      const desde = performance.now();
      rejilla.scrollTop = i * 97;
      hoja.pintaFilas();
      rejilla.getBoundingClientRect();
      tiempos.push(performance.now() - desde);
    }
    return tiempos.sort((a, b) => a - b)[300]!;
  });

/** From the key that ends a cell to its painted result. */
async function escribe(page: Page): Promise<number> {
  const tiempos: number[] = [];
  await page.locator('.torv-hc-celda[data-r="2"][data-c="1"]').click();
  for (let i = 0; i < 9; i++) {
    await page.keyboard.type(String(i));
    tiempos.push(
      await page.evaluate(async () => {
        const desde = performance.now();
        const tecla = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
        document.querySelector('.torv-hc-editor')!.dispatchEvent(tecla);
        await new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));
        return performance.now() - desde;
      }),
    );
  }
  return tiempos.sort((a, b) => a - b)[4]!;
}

/** The longest time that the page does not answer while a big file is opened, and until it is. */
async function archivo(page: Page): Promise<[bloqueo: number, total: number]> {
  const filas = Array.from({ length: FILAS }, () => Array.from({ length: COLUMNAS }, () => `medida ${Math.random()}`));
  const libro = utils.book_new(utils.aoa_to_sheet(filas), 'Datos');
  const taller = mkdtempSync(join(tmpdir(), 'hojacalc-'));
  const ruta = join(taller, 'grande.xlsx');
  writeFileSync(ruta, Buffer.from(write(libro, { type: 'array', bookType: 'xlsx', compression: true }) as ArrayBuffer));
  await page.evaluate(() => {
    TORV.App!.cambiaHoja({ formato: 'torv-1', title: 'x', meta: {}, regions: [{ type: 'hojacalc', x: 40, y: 40 }] });
  });
  const elige = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Abrir archivo…' }).click();
  await page.evaluate(() => {
    const g = globalThis as { bloqueo?: number };
    let antes = performance.now();
    g.bloqueo = 0;
    setInterval(() => {
      const ahora = performance.now();
      g.bloqueo = Math.max(g.bloqueo!, ahora - antes);
      antes = ahora;
    }, 4);
  });
  const desde = performance.now();
  await (await elige).setFiles(ruta);
  await page
    .locator('.torv-hc-celda')
    .first()
    .waitFor({ timeout: segundos(120) });
  const total = performance.now() - desde;
  rmSync(taller, { recursive: true });
  return [await page.evaluate(() => (globalThis as { bloqueo?: number }).bloqueo!), total];
}

const hojacalc: MedidaDePagina = async (page, { disco }) => {
  // Served, the first visit is busy with keeping the program for offline use.
  await abre(page, disco);
  await conLibro(page);
  await page.locator('.torv-hc-celda').first().waitFor();
  // The first pass finds the page still busy with what it has just opened.
  await desplaza(page);
  const paso = await desplaza(page);
  await page.locator('.torv-hc-rejilla').evaluate((nodo) => nodo.scrollTo(0, 0));
  const celda = await escribe(page);
  const [bloqueo, total] = await archivo(page);
  return [
    { nombre: `${FILAS} × ${COLUMNAS} celdas: un paso de desplazamiento`, ms: paso, limite: FOTOGRAMA },
    { nombre: 'de Enter a la celda pintada, con un enlace', ms: celda, limite: 100 },
    { nombre: 'abrir un archivo con tantas: lo más que no responde la página', ms: bloqueo, limite: CONGELADA },
    { nombre: 'hasta verlo', ms: total },
  ];
};

export default hojacalc;
