import { SISTEMAS, tecladoEspanol } from '../tools/muertas';
import { DATO, dibujadas, porTeclear } from '../tools/notaciones.mjs';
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

/** The lines that keys draw otherwise than they did. */
async function otras(aqui: object, hojas: Tanda[]): Promise<string[]> {
  const mal: string[] = [];
  for (const hoja of hojas) {
    for (const { teclas, lugar, ...dada } of await dibuja(aqui, hoja, (linea: string) => dibujada(linea, ''))) {
      const fijada = dibujada(teclas, lugar);
      if (JSON.stringify(dada) !== JSON.stringify(fijada)) mal.push(`${teclas}: ${dada.latex}, was ${fijada?.latex}`);
    }
  }
  return mal;
}

// What these lines come to is judged without a page, in `src/regions/math/notaciones`. Here their keys draw them.
for (const [i, hojas] of tandas.entries()) {
  test(`keys draw the notations of schoolbooks, part ${i + 1} of ${tandas.length}`, async ({ hoja: page }) => {
    const aqui = { page, cdp: await page.context().newCDPSession(page) };
    expect(await otras(aqui, hojas), 'meant so? «node tools/teclea.mjs» writes anew what keys draw').toEqual([]);
    await aqui.cdp.detach();
  });
}

const ACENTO = /[\^áéíóú]/;

/** Lessons with a «^» or an accent: those lines are typed, and their data only put there. */
const conAcentos = (porTeclear() as Tanda[]).flatMap(({ lugar, lineas }) => {
  const sueltas = lineas.filter((linea) => ACENTO.test(linea));
  const puestas = lineas.filter((linea) => DATO.test(linea) && !ACENTO.test(linea));
  return lugar.startsWith('#') && sueltas.length > 0 ? [{ lugar, puestas, lineas: [], sueltas }] : [];
});

for (const sistema of SISTEMAS) {
  test(`a Spanish keyboard draws the same on ${sistema}`, async ({ hoja: page }) => {
    const cdp = await page.context().newCDPSession(page);
    const { tecleaCon } = tecladoEspanol(() => cdp);
    const escribe = async (linea: string): Promise<void> => {
      for (const parte of linea.split(/(›)/)) {
        if (parte === '›') await page.keyboard.press('ArrowRight');
        else await tecleaCon(sistema, parte);
      }
    };
    expect(await otras({ page, cdp, escribe }, conAcentos)).toEqual([]);
    await cdp.detach();
  });
}
