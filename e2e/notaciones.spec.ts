import { dibujadas, porTeclear } from '../tools/notaciones.mjs';
import { dibuja } from '../tools/tecleo.mjs';
import { expect, test } from './programa';

/** So many lines are typed before another page may take over. */
const TANDA = 60;

const dibujada = dibujadas();

interface Tanda {
  lugar: string;
  puestas: string[];
  lineas: string[];
  sueltas: string[];
}
const tandas: Tanda[][] = [];
let cuantas = TANDA;
for (const hoja of porTeclear() as Tanda[]) {
  if (cuantas >= TANDA) {
    tandas.push([]);
    cuantas = 0;
  }
  tandas.at(-1)!.push(hoja);
  cuantas += hoja.lineas.length + hoja.sueltas.length;
}

// What these lines come to is judged without a page, in `src/regions/math/notaciones`. Here their keys draw them.
for (const [i, hojas] of tandas.entries()) {
  test(`keys draw the notations of schoolbooks, part ${i + 1} of ${tandas.length}`, async ({ hoja: page }) => {
    const aqui = { page, cdp: await page.context().newCDPSession(page) };
    const otras: string[] = [];
    for (const hoja of hojas) {
      for (const { teclas, lugar, ...dada } of await dibuja(aqui, hoja, (linea: string) => dibujada(linea, ''))) {
        const fijada = dibujada(teclas, lugar);
        if (JSON.stringify(dada) !== JSON.stringify(fijada))
          otras.push(`${teclas}: ${dada.latex}, was ${fijada?.latex}`);
      }
    }
    expect(otras, 'meant so? «node tools/teclea.mjs» writes anew what keys draw').toEqual([]);
    await aqui.cdp.detach();
  });
}
