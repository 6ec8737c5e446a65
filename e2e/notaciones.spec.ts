import { readFileSync } from 'node:fs';
import { grupos, lecciones } from '../tools/notaciones.mjs';
import { daLeccion, escribeArriba, prueba } from '../tools/tecleo.mjs';
import { expect, test } from './programa';

/** So many lines are typed below the same sheet before another page may take over. */
const TANDA = 30;

// a full sheet is seen whole: what lies far below is painted later
test.beforeEach(({ hoja }) => hoja.setViewportSize({ width: 1440, height: 1700 }));
test.afterEach(({ hoja }) => hoja.setViewportSize({ width: 1280, height: 720 }));

// Notations of schoolbooks, each with what it must come to: `tools/tecleo.mjs` says what the columns are.
for (const tabla of ['numbers', 'letters']) {
  for (const [i, { arriba, filas }] of grupos(readFileSync(`e2e/notaciones/${tabla}.tsv`, 'utf8')).entries()) {
    for (let desde = 0; desde < filas.length; desde += TANDA) {
      const estas = filas.slice(desde, desde + TANDA);
      test(`${tabla}, sheet ${i + 1}: ${estas[0]!.teclas} and what else is typed below it`, async ({ hoja: page }) => {
        const aqui = { page, cdp: await page.context().newCDPSession(page) };
        const hoja = await escribeArriba(aqui, arriba);
        const mal: string[] = [];
        for (const fila of estas) {
          const { es, visto } = await prueba(aqui, hoja, fila);
          // where a reader could doubt, words in sight with a button for the other reading will do
          if (es !== 'right' && !(es === 'in sight' && !fila.leido)) mal.push(`${fila.teclas} (${es}): ${visto}`);
        }
        expect(mal, arriba.join(' | ')).toEqual([]);
        await aqui.cdp.detach();
      });
    }
  }
}

// Whole lessons, a formula below the other as a class writes them.
for (const leccion of lecciones(readFileSync('e2e/notaciones/lessons.txt', 'utf8'))) {
  test(`lesson: ${leccion.titulo}`, async ({ hoja: page }) => {
    const cdp = await page.context().newCDPSession(page);
    expect(await daLeccion({ page, cdp }, leccion)).toEqual([]);
    await cdp.detach();
  });
}
