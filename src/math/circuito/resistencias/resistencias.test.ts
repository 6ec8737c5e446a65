import { describe, expect, test } from 'vitest';
import { SERIES_E } from '../../../datos/resistencias';
import { maqueta, type Rama } from '../solucion/maqueta.prueba';
import { resuelve } from '../solucion/resuelve';
import { Resistencias as R, type Red } from '.';

const dice = (que: () => unknown): string => {
  try {
    return `nada: ${JSON.stringify(que())}`;
  } catch (error) {
    return (error as Error).message;
  }
};

describe('values', () => {
  test.each<[string, number]>([
    ['4k7', 4700],
    ['2M2', 2_200_000],
    ['470R', 470],
    ['R47', 0.47],
    ['4m7', 0.0047],
    ['4 700', 4700],
    ['4,7 kΩ', 4700],
    ['4.7k', 4700],
    ['1,5 kohm', 1500],
    ['2 M\u2126', 2e6],
    ['.5', 0.5],
    ['1,500e0', 1.5],
    ['0,500', 0.5],
    ['4,8750', 4.875],
    ['−3,3 \u03bcOhmios', -3.3e-6],
  ])('%s', (texto, valor) => expect(R.lee(texto)).toBe(valor));

  test.each([
    ['', 'Falta el valor.'],
    [' Ω', '«Ω»: falta el número.'],
    ['1,500', '«1,500» es ambiguo: ¿1,5 o 1500? Escribe 1,5 o 1500 (sin separador de miles).'],
    ['1.000', '«1.000» es ambiguo: ¿1,0 o 1000? Escribe 1,0 o 1000 (sin separador de miles).'],
    ['4,875 k', '«4,875 k» es ambiguo: ¿4,875 o 4875? Escribe 4,8750 o 4875 (sin separador de miles).'],
    ['4,7R', '«4,7R»: la R hace de coma (4R7 = 4,7 Ω); no va después de un decimal.'],
    ['4,7 g', '«4,7 g»: «g» no es un prefijo (¿quisiste decir «G»?). Usa p, n, µ, m (mili), k, M (mega) o G.'],
    ['4,7 N', '«4,7 N»: «N» no es un prefijo (¿quisiste decir «n»?). Usa p, n, µ, m (mili), k, M (mega) o G.'],
    ['1,5.2', '«1,5.2»: tiene dos separadores decimales. Escribe un solo número (para varios, sepáralos con «;»).'],
    ['k5', '«k5»: no lo entiendo. Ejemplos: 470, 4,7k, 4k7, 2M2, 470R, 1,5 kΩ.'],
    ['1e999', '«1e999»: el número no es finito.'],
  ])('%s is refused', (texto, mensaje) => expect(dice(() => R.lee(texto))).toBe(mensaje));

  test('a resistance is above 0; lists say which one fails', () => {
    expect(dice(() => R.leeResistencia('0'))).toContain('mayor que 0');
    expect(R.leeLista('2,2k, 1k;; 4k7\n100')).toEqual([2200, 1000, 4700, 100]);
    expect(dice(() => R.leeLista('; 5; 100,220,330'))).toBe(
      'La 2.ª de la lista: «100,220,330» no es un número. Para separar resistencias usa «;» o coma y espacio («100, 220»): la coma pegada a una cifra es la coma decimal.',
    );
  });

  test.each<[string, number[], string?]>([
    ['47 100', [47, 100]],
    ['100 220 330', [100, 220, 330]],
    ['47 100 10 000', [47, 100, 10_000]],
    ['1 000 2 200', [1000, 2200]],
    ['1 000 000; 4 700', [1e6, 4700]],
    ['47 k 1,5 kΩ 100 Ω', [47_000, 1500, 100]],
    ['22 - 33-47 – 1e-3', [22, 33, 47, 0.001]],
    ['4k7, 100 y R47', [4700, 100, 0.47]],
    ['4 700', [4700], '«4 700»'],
    ['1 100 220', [1100, 220], '«1 100»'],
    ['10 200; 100', [10_200, 100], '«10 200»'],
    ['10,20', [10.2], '«10,20»'],
  ])('a list: %s', (texto, valores, duda) => {
    expect(R.leeLista(texto)).toEqual(valores);
    expect(R.avisoLista(texto)?.split(' se ha')[0]).toBe(duda);
  });

  test('written for reading', () => {
    const casos: [number, number | undefined, string, string][] = [
      [4700, 4, '4700', '4700'],
      [12500, 4, '12\u2009500', '12\\,500'],
      [999_999.5, 4, '1\u2009000\u2009000', '1\\,000\\,000'],
      [4_700_000, 0, '4,7×10⁶', '4{,}7\\times 10^{6}'],
      [0.0005, undefined, '5×10⁻⁴', '5\\times 10^{-4}'],
      [-3.3, 4, '−3,3', '-3{,}3'],
      [1 / 3, 4, '0,3333', '0{,}3333'],
      [9_999_999, 4, '1×10⁷', '1\\times 10^{7}'],
      [-0, 4, '0', '0'],
      [Number.NaN, 4, '—', '\\text{—}'],
      [Number.NEGATIVE_INFINITY, 4, '−∞', '-\\infty'],
    ];
    for (const [v, cifras, txt, tex] of casos) expect([R.numTxt(v, cifras), R.numTex(v, cifras)]).toEqual([txt, tex]);
    expect([R.partes(999_600, 3), R.partes(999_960, 4), R.partes(0.0047)]).toEqual([
      [1, 'M'],
      [1, 'M'],
      [4.7, 'm'],
    ]);
  });
});

describe('colour code', () => {
  test('every standard value is written with colours that say it again', () => {
    const cada = [...SERIES_E.E24.map((x) => [x, 4] as const), ...SERIES_E.E96.map((x) => [x, 5] as const)];
    for (const [x, n] of cada) {
      for (let e = -1; e <= 9; e++) {
        const valor = Number((x * 10 ** e).toPrecision(3));
        const c = R.codifica(valor, n);
        expect(c.exacto, String(valor)).toBe(true);
        expect(R.decodifica(c.bandas).R).toBe(valor);
      }
    }
  });

  test('rounding, the pink band and the missing one', () => {
    expect(R.nombresDe(R.codifica(10, 4).bandas)).toBe('marrón-negro-negro-oro');
    const redondo = R.codifica(999.6, 4);
    expect(redondo).toMatchObject({ R: 1000, cifras: '10', exacto: false });
    expect(redondo.avisos).toEqual(['Con 2 cifras, 999,6 Ω se redondea a 1 kΩ (error +0,04 %).']);
    const rosa = R.codifica(0.01, 4);
    expect(R.nombresDe(rosa.alternativa!)).toBe('negro-marrón-plata-oro');
    expect(R.decodifica(rosa.alternativa!).R).toBe(0.01);
    expect(R.nombresDe(R.codifica(0.1, 6).alternativa!)).toBe('negro-marrón-negro-plata-marrón-marrón');
    expect(R.codifica(4700, 4, 20).bandasDibujadas).toEqual(['amarillo', 'violeta', 'rojo']);
    expect(R.decodifica(['amarillo', 'violeta', 'rojo', 'ninguna'])).toMatchObject({ tol: 20, min: 3760, max: 5640 });
    expect(R.decodifica(['negro', 'negro', 'rojo', 'dorado']).avisos).toHaveLength(2);
    expect(R.opcionesPara('tol', 4)).toContain('ninguna');
    expect(R.opcionesPara('tol', 5)).not.toContain('ninguna');
  });

  test.each<[() => unknown, string]>([
    [
      () => R.codifica(1e12, 4),
      'Demasiado grande para 4 bandas: lo más que se escribe es 99 GΩ (blanco-blanco × 10⁹, blanco).',
    ],
    [
      () => R.codifica(0.001, 5),
      'Demasiado pequeño para 5 bandas: lo menos es 100 mΩ (marrón-negro-negro × 0,001, rosa).',
    ],
    [
      () => R.codifica(100, 5, 20),
      '±20 % es la resistencia SIN banda de tolerancia (3 bandas): no se hace de 5 bandas.',
    ],
    [
      () => R.codifica(100, 4, 3),
      '±3 % no tiene color en la norma. Las tolerancias con color: ±0,01 %, ±0,02 %, ±0,05 %, ±0,1 %, ±0,25 %, ±0,5 %, ±1 %, ±2 %, ±5 %, ±10 %.',
    ],
    [
      () => R.codifica(100, 6, 1, 30),
      '30 ppm/K no tiene color. Los que tienen: 1, 5, 10, 15, 20, 25, 50, 100, 250 ppm/K.',
    ],
    [
      () => R.decodifica(['dorado', 'rojo', 'rojo', 'rojo']),
      'La banda 1 es la primera cifra, y el oro no sirve para eso (es multiplicador o tolerancia).',
    ],
    [
      () => R.decodifica(['rojo', 'rojo', 'rojo', 'constructor']),
      'La banda 4 tiene un color desconocido («constructor»).',
    ],
    [
      () => R.decodifica(['rojo', 'rojo', 'rojo', 'rojo', 'ninguna']),
      'Solo la resistencia de 4 bandas puede quedarse sin banda de tolerancia (y entonces tiene 3 y ±20 %).',
    ],
    [() => R.papeles(7), 'El código de colores tiene 4, 5 o 6 bandas, no 7.'],
  ])('refused: %#', (que, mensaje) => expect(dice(que)).toBe(mensaje));

  test('the nearest standard value', () => {
    expect(R.normalizado(5000, 'E12')).toMatchObject({ valor: 4700, exacto: false });
    expect(R.normalizado(990, 'E12')!.valor).toBe(1000);
    expect(R.normalizado(Math.sqrt(10 * 15), 'E6')!.valor).toBe(10);
    expect([R.normalizado(0, 'E12'), R.normalizado(5, 'constructor')]).toEqual([null, null]);
    expect([R.seriesDe(4700), R.seriesDe(4.64e-2), R.seriesDe(5e3)]).toEqual([
      ['E6', 'E12', 'E24'],
      ['E48', 'E96'],
      [],
    ]);
  });
});

describe('networks', () => {
  const leida = (texto: string, lista: number[] = [100, 220, 330, 470]): string =>
    R.escribeRed(R.analizaRed(texto, lista));

  test('parallel binds tighter, and groups of one kind are one', () => {
    expect(leida('r1 + [R02 ∥ R3) // R4')).toBe('R1 + R2 ∥ R3 ∥ R4');
    expect(leida('(R1 + R2) || (R3 | R4)')).toBe('(R1 + R2) ∥ R3 ∥ R4');
    expect((R.analizaRed('(R1 + R2) + R3', [1, 2, 3]) as { hijos: Red[] }).hijos).toHaveLength(3);
    expect(leida('100 Ω + 4k7 // 2,2 kΩ')).toBe('100 Ω + 4k7 ∥ 2,2 kΩ');
    expect(R.hojasDe(R.analizaRed('100 + 4,7 k')).map((h) => h.valor)).toEqual([100, 4700]);
  });

  test.each([
    [' ', 'Escribe la red: por ejemplo R1 + (R2 ∥ R3), o 100 + 220 // 330.'],
    ['R1 R2', 'Falta un + o un ∥ entre dos resistencias (antes de «R2»).'],
    ['100 R2', 'Falta un + o un ∥ entre dos resistencias (antes de «R2»).'],
    ['(R1 R2)', 'Falta un + o un ∥ entre dos resistencias (antes de «R2)»).'],
    ['R1 +', 'La red termina en «+»: falta una resistencia después.'],
    ['R1 //', 'La red termina en «∥»: falta una resistencia después.'],
    ['(R1', 'Falta cerrar un paréntesis.'],
    ['R1)', 'Sobra un paréntesis de cierre.'],
    ['|| R1', 'Sobra «∥»: antes hace falta una resistencia.'],
    ['R4', 'R4 no está en la lista (hay 2: de R1 a R2).'],
    [
      'R1 * R2',
      'No entiendo «* R2…» en la red. Usa + para serie, ∥ o // para paralelo, paréntesis, R1…R2 o valores como 4,7k.',
    ],
    ['('.repeat(20_000), 'La red tiene más de 100 paréntesis unos dentro de otros.'],
  ])('%.10s is refused', (texto, mensaje) => expect(dice(() => R.analizaRed(texto, [1, 2]))).toBe(mensaje));

  test('one step for each group, in the order of reducing', () => {
    const s = R.resuelveRed(R.analizaRed('R1 + (R2 ∥ R3)', [100, 220, 330]), 10);
    expect(s.pasos.map((p) => [p.nombre, p.tipo, R.numTxt(p.valor)])).toEqual([
      ['R_A', 'paralelo', '132'],
      ['R_eq', 'serie', '232'],
    ]);
    expect(s.pasos[0]!.tex).toBe(
      'R_{A} = R_{2} \\parallel R_{3} = \\frac{R_{2}\\,R_{3}}{R_{2} + R_{3}} = \\frac{220\\cdot 330}{220 + 330}\\ \\Omega = 132\\,\\Omega',
    );
    expect(s.I).toBeCloseTo(0.0431, 4);
    expect(s.kirchhoff!.tipo).toBe('tensiones');
    expect(R.resuelveRed(R.analizaRed('5'), 1)).toMatchObject({ pasos: [], kirchhoff: null, I: 0.2 });
    expect(R.resuelveRed(R.redDeLista([10, 20, 30], 'paralelo'), 1).pasos[0]!.tex).toContain(
      '\\frac{1}{10} + \\frac{1}{20} + \\frac{1}{30}\\ \\Omega^{-1}',
    );
    expect(dice(() => R.resuelveRed(R.analizaRed('5'), Number.NaN))).toBe('Falta la tensión de la fuente.');
  });

  /** The network as branches of a circuit between two nodes. */
  function ramas(red: Red, a: number, b: number, lista: Rama[], nodo: () => number): void {
    if (red.tipo === 'R') {
      lista[red.k + 1] = ['R', a, b, red.valor];
    } else if (red.tipo === 'paralelo') {
      for (const h of red.hijos) ramas(h, a, b, lista, nodo);
    } else {
      let desde = a;
      for (const [i, h] of red.hijos.entries()) {
        const hasta = i === red.hijos.length - 1 ? b : nodo();
        ramas(h, desde, hasta, lista, nodo);
        desde = hasta;
      }
    }
  }

  const porNudos = (lista: Rama[]) => {
    const { m, valores } = maqueta(lista);
    const r = resuelve(m, valores, { modo: 'cc', w: null, convenio: 'pico' });
    if (!r.ok) throw new Error(r.error);
    return r;
  };

  test('random networks agree with the solver of drawn circuits', () => {
    let semilla = 7;
    const azar = (): number => (semilla = (semilla * 48271) % 2147483647) / 2147483647;
    const red = (hondo: number): string => {
      if (hondo === 0 || azar() < 0.3) return `${Math.ceil(10 ** (4 * azar()))}`;
      const partes = Array.from({ length: 2 + Math.floor(2 * azar()) }, () => red(hondo - 1));
      return `(${partes.join(azar() < 0.5 ? ' + ' : ' // ')})`;
    };
    for (let k = 0; k < 60; k++) {
      const texto = red(3);
      const arbol = R.analizaRed(texto);
      const s = R.resuelveRed(arbol, 12);
      let nodos = 1;
      const lista: Rama[] = [['V', 0, 1, 12]];
      ramas(arbol, 1, 0, lista, () => ++nodos);
      const otra = porNudos(lista);
      for (const f of s.filas) {
        expect(Math.abs(f.I / otra.I[`p${f.k + 2}`]!.re - 1), `${texto} ${f.k}`).toBeLessThan(1e-8);
      }
      expect(Math.abs(s.sumaP / s.P - 1)).toBeLessThan(1e-12);
      expect(R.resuelveRed(R.analizaRed(R.escribeRed(arbol)), 12).Req).toBe(s.Req);
    }
  });

  test('delta and star measure the same from outside', () => {
    const delta = { ab: 20, bc: 30, ca: 50 };
    const estrella = R.deltaAEstrella(delta);
    expect(estrella).toEqual({ a: 10, b: 6, c: 15, suma: 100 });
    expect(R.paresEstrella(estrella)).toEqual(R.paresDelta(delta));
    expect(R.estrellaADelta(estrella)).toMatchObject(delta);
    expect([R.equilibrada(3, 3, 3), R.equilibrada(3, 3, 3.0001)]).toEqual([true, false]);
    expect(R.pasosKennelly(delta, estrella, true)[1]!.tex).toBe(
      'R_a = \\frac{R_{ab}\\,R_{ca}}{\\Sigma} = \\frac{20\\cdot 50}{100}\\ \\Omega = 10\\,\\Omega',
    );
    expect(R.pasosKennelly(delta, estrella, false)[3]!.tex).toBe(
      'R_{ca} = \\frac{P}{R_b} = \\frac{300}{6}\\ \\Omega = 50\\,\\Omega',
    );
  });

  test('the bridge agrees with the solver of drawn circuits', () => {
    const casos = R.EJEMPLOS_PUENTE.map(([nombre, textos]) => {
      const r = Object.fromEntries(Object.entries(textos).map(([k, t]) => [k, R.leeResistencia(t)]));
      return [nombre, r as Parameters<typeof R.puente>[0]] as const;
    });
    for (const [nombre, r] of casos) {
      const p = R.puente(r, 9);
      const otra = porNudos([
        ['V', 0, 1, 9],
        ['R', 1, 2, r.R1],
        ['R', 1, 3, r.R2],
        ['R', 2, 0, r.R3],
        ['R', 3, 0, r.R4],
        ['R', 2, 3, r.R5],
      ]);
      for (const [k, I] of [p.I1, p.I2, p.I3, p.I4, p.I5].entries()) {
        expect(Math.abs(I - otra.I[`p${k + 2}`]!.re), `${nombre} I${k + 1}`).toBeLessThan(1e-12);
      }
      expect(p.pasos).toHaveLength(p.equilibrado ? 6 : 5);
    }
    const [[, recta], [, torcida]] = casos as [(typeof casos)[0], (typeof casos)[0]];
    expect(R.puente(recta, 9).I5).toBe(0);
    expect(R.puente(torcida, 9).I5).toBeGreaterThan(0);
    expect(R.puente(torcida, 9).pasos.at(-1)!.nota).toContain('de C a D');
    expect(dice(() => R.puente({ ...recta, R3: 0 }, 9))).toBe('R₃ tiene que ser una resistencia mayor que 0.');
  });

  test('the examples can be read, and are told apart by their texts', () => {
    for (const [, textos] of [...R.EJEMPLOS_KENNELLY.d2y, ...R.EJEMPLOS_KENNELLY.y2d, ...R.EJEMPLOS_PUENTE]) {
      for (const t of Object.values(textos)) {
        expect(R.leeResistencia(t)).toBeGreaterThan(0);
        expect(t).not.toMatch(/\s/);
      }
    }
  });
});
