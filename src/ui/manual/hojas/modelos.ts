import { vector, ventana } from '../../../datos/ejemplos-comentados/vectores';
import type { ModeloCircuito, P2, Pieza } from '../../../math/circuito/comun/tipos';
import { VectoresFisica } from '../../../math/fisica/fuerzas';
import type { Modelo } from '../../../math/vectores/base/modelo';
import { textoPolar } from '../../../math/vectores/tarjeta/textos';
import { COLOR } from '../../../regions/vectores/fisica/colores';
import { sanea } from '../../../regions/vectores/modelo/sanea';

type PiezaSerie = [id: string, tipo: Pieza['tipo'], a: P2, b: P2, valor: string, rotulo: string];

/** A loop of alternating current at 1000 rad/s. */
function lazo(piezas: readonly PiezaSerie[], cable: P2[]): ModeloCircuito {
  return {
    piezas: piezas.map(([id, tipo, a, b, valor, rotulo]) => ({ id, tipo, a, b, valor, rotulo, lado: 1 })),
    cables: [{ id: 'c1', pts: cable }],
    tierras: [{ id: 't1', p: [5, 10] }],
    rotulos: [],
    corrientes: [],
    lazos: [],
    textos: [],
    tensiones: [],
    analisis: { modo: 'ca', w: '1000 rad/s', convenio: 'pico' },
    vista: { paso: 24, resultados: true },
  };
}

export const modeloRCZ = (): ModeloCircuito =>
  lazo(
    [
      ['pE', 'sV', [0, 10], [0, 0], '10 V∠0°', 'E_1'],
      ['pR', 'R', [0, 0], [10, 0], '1 kΩ', 'R_1'],
      ['pC', 'C', [10, 0], [20, 0], '1 µF', 'C_1'],
      ['pZ', 'Z', [20, 0], [20, 10], '100 Ω', 'Z_1'],
    ],
    [
      [0, 10],
      [20, 10],
    ],
  );

/** Each value is written in another way. */
export const modeloValores = (): ModeloCircuito =>
  lazo(
    [
      ['pE', 'sV', [0, 10], [0, 0], '10∠30° V', 'E_1'],
      ['pR', 'R', [0, 0], [10, 0], '4k7', 'R_1'],
      ['pC', 'C', [10, 0], [20, 0], '1 μF', 'C_1'],
      ['pL', 'L', [20, 0], [20, 10], '2 H', 'L_1'],
      ['pZ', 'Z', [20, 10], [10, 10], '(1 + j0,5) kΩ', 'Z_1'],
    ],
    [
      [0, 10],
      [10, 10],
    ],
  );

/** Name, text and colour of each vector; all begin at the origin. */
export const vectoresDe = (...lista: [nombre: string, valor: string, color: string][]) =>
  lista.map((uno, i) => vector(`v${i + 1}`, ...uno));

const PESO = -122;

/** What each cable pulls so that the weight hangs at rest, by its direction in degrees. */
function tensiones(...angulos: number[]): string[] {
  const cables = angulos.map((dir) => ({ nombre: `T${dir}`, incognita: 'modulo' as const, dir }));
  const r = VectoresFisica.equilibrio([...cables, { nombre: 'w', comps: [0, PESO] }]);
  return angulos.map((dir, i) => textoPolar(r.ok ? (r.incognitas[i]?.valor ?? 0) : 0, dir, 'N', 6));
}

/** A traffic light that hangs from two cables. */
export function modeloSemaforo(): Modelo {
  const [izquierda = '', derecha = ''] = tensiones(143, 53);
  return sanea({
    vectores: vectoresDe(['w_2', `[0, ${PESO}] N`, COLOR.w], ['T_1', izquierda, COLOR.T], ['T_2', derecha, COLOR.T2]),
    fisica: { plantilla: 'semaforo', vista: 'escena', incognitas: ['v2', 'v3'], iman: true },
    vista: ventana(-185, 185, -140, 95, 'N'),
  });
}

export const modeloPlano = (): Modelo =>
  sanea({
    vectores: vectoresDe(['w_1', '[0, -245] N', COLOR.w]),
    fisica: { plantilla: 'plano', vista: 'escena', theta: 20, ejes: true, mu: { s: 0.45, k: 0.3 }, g: 9.8, iman: true },
    vista: ventana(-400, 400, -270, 240, 'N'),
  });
