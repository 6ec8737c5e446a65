import { describe, expect, test } from 'vitest';
import { colocacion, MAX_PIEZAS, nuevaPieza, sanea } from '.';

const R = (id: string, más: object = {}) => ({ id, tipo: 'R', a: [0, 0], b: [4, 0], valor: '1 Ω', ...más });

describe('a circuit from a file', () => {
  test('what cannot be read goes, with what hangs from it; the rest stays', () => {
    const m = sanea({
      x: 7,
      piezas: [
        R('p1', { b: [4, 4] }),
        R('p2', { b: [0, 0] }),
        R('p3', { b: [1e9, 0] }),
        R('p4', { tipo: 'constructor' }),
        R('p5', { ver: 'ambos', lado: 3, control: 'p5', letrero: { modo: 'libre', texto: '  ' } }),
        null,
      ],
      cables: [
        {
          pts: [
            [0, 0],
            [0, 0.5],
            [1e9, 0],
          ],
        },
        {
          pts: [
            [0, 0],
            [2, 3],
          ],
        },
      ],
      tensiones: [{ pieza: 'p1' }, { pieza: 'p5', invertida: 'sí' }],
      lazos: [0.04, 12.34, 1.26, Number.NaN].map((r) => ({ c: [0.5, 1], r })),
    });
    expect(m.x).toBe(7);
    expect(m.piezas).toEqual([{ ...R('p5'), rotulo: '', lado: 1 }]);
    expect(m.cables.map((c) => c.pts.length)).toEqual([2]);
    expect(m.tensiones).toEqual([{ id: 'u1', pieza: 'p5', texto: '', lado: 1 }]);
    expect(m.lazos.map((l) => l.r)).toEqual([0.4, 8, 1.3]);
    expect(m.analisis).toEqual({ modo: 'cc', w: 'ω', convenio: 'pico' });
    expect(m.vista).toEqual({ paso: 24, resultados: true });
  });

  test('each id is there once, and stays with the element that brought it', () => {
    const m = sanea({
      piezas: [R(''), R('p1'), R('p1'), R('constructor')],
      tierras: [{ id: 'p1', p: [0, 0] }],
      tensiones: [{ pieza: 'p1' }],
    });
    expect(m.piezas.map((p) => p.id)).toEqual(['p2', 'p1', 'p3', 'constructor']);
    expect(m.tierras[0]!.id).toBe('t1');
  });

  test('a second reading changes nothing', () => {
    const m = sanea({
      piezas: [
        { ...R('g'), tipo: 'CCCS', control: 'p9', etq: { dx: -0.3, dy: 99 }, espejo: true, ver: 'nada' },
        R('p1', { letrero: { modo: 'libre', texto: 'a mano', para: '1 Ω' } }),
      ],
      textos: [{ p: [0.5, 0], texto: ' hola\n', tono: 'rojo' }],
      analisis: { modo: 'ca', w: '', serie: true },
    });
    expect(m.piezas[0]).toMatchObject({ control: 'p9', etq: { dx: -0.25, dy: 8 } });
    expect(m.analisis.w).toBe('');
    expect(sanea(m)).toEqual(m);
  });

  test('too many parts are told', () => {
    const dicho: string[] = [];
    const m = sanea({ piezas: Array(MAX_PIEZAS + 1).fill(R('')) }, (t) => dicho.push(t));
    expect(m.piezas).toHaveLength(MAX_PIEZAS);
    expect(dicho).toEqual([`el circuito tenía ${MAX_PIEZAS + 1} piezas y se admiten ${MAX_PIEZAS}`]);
  });
});

describe('a new part', () => {
  const vacio = sanea({});

  test('is numbered after its kind, and a dependent source is driven at once', () => {
    const dos = sanea({ piezas: [R('p1', { rotulo: 'R_2' }), { ...R('p3'), tipo: 'Vm' }] });
    expect(nuevaPieza(dos, 'R', [0, 0], [4, 0])).toMatchObject({ id: 'p2', rotulo: 'R_2', valor: '1 kΩ' });
    expect(nuevaPieza(dos, 'Vm', [0, 0], [4, 0]).rotulo).toBe('U2');
    expect(nuevaPieza(dos, 'VCCS', [0, 0], [4, 0]).control).toBe('p1');
    expect(nuevaPieza(vacio, 'VCCS', [0, 0], [4, 0]).control).toBe('');
  });

  test.each([
    ['R', 0, [8, 10], [12, 10]],
    ['R', 1, [10, 8], [10, 12]],
    ['R', -1, [10, 12], [10, 8]],
    ['V', 0, [10, 12], [10, 8]],
    ['CCCS', 5, [8, 10], [12, 10]],
  ] as const)('%s turned %i times', (tipo, giro, a, b) => expect(colocacion(tipo, [10, 10], giro)).toEqual([a, b]));
});
