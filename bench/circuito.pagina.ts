/*
 * Measures how a solved lattice of resistors keeps up with the user in a real page. One sheet with
 * a slider k and the circuit is loaded, and nothing is timed until the circuit shows its ok
 * message. The slider run comes first and takes the time from frame to frame; the drag run then
 * takes the work of a single pointer step. Both send their events from inside the page, so no
 * round trip to the test process is counted.
 */
import { abre, carga, type MedidaDePagina } from './medida';

const VECES = carga(40, 3);
const CALIENTA = carga(10, 1);

/** A frame of an ordinary screen, with what its clock wanders. */
const FOTOGRAMA = 18;

/** A lattice of 200 resistors with its wires, solved; one of its parts is dragged round, another obeys a slider. */
const circuito: MedidaDePagina = async (page, { servidor }) => {
  await abre(page, servidor);
  await page.evaluate(() => {
    const N = 10;
    const todos = Array.from({ length: N * N }, (_, k) => [k % N, Math.floor(k / N)] as const);
    // The ids join column and row without a separator, so they are unique only while both have one
    // digit, that is, with N up to 10. The drag below finds its part by such an id, h55.
    const R = (id: string, a: number[], b: number[]) => ({ id, tipo: 'R', a, b, valor: '1 kΩ', rotulo: id });
    const piezas = todos.flatMap(([i, j]) => [
      R(`h${i}${j}`, [8 * i + 2, 8 * j], [8 * i + 6, 8 * j]),
      R(`v${i}${j}`, [8 * i, 8 * j + 2], [8 * i, 8 * j + 6]),
    ]);
    // flatMap puts the two parts of a node side by side, so index 0 is h00 and index 3 is v10. The
    // first becomes the source and the other takes its value from the slider.
    piezas[0] = { ...piezas[0]!, tipo: 'V', valor: '10 V' };
    piezas[3] = { ...piezas[3]!, valor: 'k' };
    // Nodes are 8 apart and a part covers only 2 to 6, so wires fill 0 to 2 and 6 to 8. The last
    // column and row have no next node and go without the second wire.
    const cables = todos.flatMap(([i, j]) => {
      const [x, y] = [8 * i, 8 * j];
      const hilos = [
        [
          [x, y],
          [x + 2, y],
        ],
        [
          [x, y],
          [x, y + 2],
        ],
        ...(i < N - 1
          ? [
              [
                [x + 6, y],
                [x + 8, y],
              ],
            ]
          : []),
        ...(j < N - 1
          ? [
              [
                [x, y + 6],
                [x, y + 8],
              ],
            ]
          : []),
      ];
      return hilos.map((pts) => ({ pts }));
    });
    const { TORV } = globalThis as unknown as { TORV: { App: { doc: { load(hoja: object): void } } } };
    const region = {
      type: 'circuito',
      id: 'c',
      x: 20,
      y: 80,
      w: 760,
      h: 900,
      piezas,
      cables,
      tierras: [{ p: [0, 0] }],
    };
    const k = { type: 'slider', x: 20, y: 10, name: 'k', min: 1, max: 9, step: 0.01, value: 2, unit: 'kΩ' };
    TORV.App.doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [k, region] });
  });
  await page.locator('.torv-cir-msg.is-ok').first().waitFor();
  const desliza = await page.evaluate(async (veces) => {
    const pista = document.querySelector<HTMLInputElement>('.torv-slider input[type=range]')!;
    const fotograma = () => new Promise<number>((listo) => requestAnimationFrame(listo));
    const tiempos: number[] = [];
    let antes = await fotograma();
    for (let k = 0; k < 3 * veces; k++) {
      // With 40 repeats, 120 steps go from 1 to 6.95, inside the slider's range of 1 to 9, and
      // each one is a new value.
      pista.value = String(1 + k / 20);
      pista.dispatchEvent(new Event('input', { bubbles: true }));
      const ahora = await fotograma();
      tiempos.push(ahora - antes);
      antes = ahora;
    }
    return tiempos.sort((a, b) => a - b)[tiempos.length >> 1]!;
  }, VECES);
  const ms = await page.evaluate(
    async ({ veces, calienta }) => {
      const nodo = document.querySelector('[data-id="h55"] .torv-cir-toque')!;
      const { left, top, width } = nodo.getBoundingClientRect();
      const en = (tipo: string, dx: number, dy: number) =>
        new PointerEvent(tipo, {
          ...{ bubbles: true, cancelable: true, pointerId: 1, pointerType: 'mouse', isPrimary: true },
          ...{ clientX: left + width / 2 + dx, clientY: top + dy },
        });
      const fotograma = () => new Promise<number>((listo) => requestAnimationFrame(() => listo(performance.now())));
      nodo.dispatchEvent(en('pointerdown', 0, 0));
      const tiempos: number[] = [];
      for (let k = 0; k < veces + calienta; k++) {
        // Frame callbacks run in the order they were asked for. This one is queued before the move
        // and the other after it, so whatever the move queues for that frame runs between the two.
        // Reading the box then forces the layout, which is counted as well.
        const antes = fotograma();
        window.dispatchEvent(en('pointermove', 30 * Math.cos(k), 30 * Math.sin(k)));
        const despues = fotograma().then((t) => {
          document.body.getBoundingClientRect();
          return Math.max(t, performance.now());
        });
        tiempos.push((await despues) - (await antes));
      }
      window.dispatchEvent(en('pointercancel', 0, 0));
      // The warm-up steps are cut off before sorting; afterwards the cut would take the quickest
      // ones instead. With 40 and 10, index 20 of the remaining 40 is read.
      return tiempos.slice(calienta).sort((a, b) => a - b)[veces >> 1]!;
    },
    { veces: VECES, calienta: CALIENTA },
  );
  return [
    { nombre: 'un paso al arrastrar una de 200 piezas, con sus cables', ms, limite: 16 },
    { nombre: 'un fotograma al mover un deslizador que lee una de 200 piezas', ms: desliza, limite: FOTOGRAMA },
  ];
};

export default circuito;
