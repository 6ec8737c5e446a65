import { describe, expect, it } from 'vitest';
import { celdaEscrita } from '../libro/fechas';
import type { CeldaCal, HojaCal, Libro } from '../libro/tipos';
import { preparaXlsx } from './archivo';
import { noSoportadas } from './compila';
import { aEspanol, canonica, desplaza } from './escribe';
import { cambiaEstructura, quitaHoja, renombraHoja, trasEstructura } from './estructura';
import { porQue } from './porque';
import { recalcula } from './recalcula';

/** A sheet from what its user types: texts that begin with «=» are formulas. */
function hoja(nombre: string, filas: (number | string | null)[][]): HojaCal {
  const celdas = filas.map((fila) =>
    fila.map((v): CeldaCal | null => {
      if (v === null) return null;
      if (typeof v === 'number') return ['n', v];
      return v.startsWith('=') ? ['f', null, null, canonica(v)] : ['s', v];
    }),
  );
  return { nombre, nfil: celdas.length, ncol: Math.max(0, ...celdas.map((f) => f.length)), celdas };
}

const libro = (...hojas: HojaCal[]): Libro => ({ hojas });
const valores = ({ celdas }: HojaCal): unknown[][] => celdas.map((fila) => fila.map((c) => c?.[1] ?? null));
const formulas = ({ celdas }: HojaCal): (string | undefined)[] => celdas.flatMap((fila) => fila.map((c) => c?.[3]));
const da = (formula: string, ...filas: (number | string | null)[][]): unknown =>
  valores(recalcula(libro(hoja('Hoja1', [...filas, [formula]]))).hojas[0]!).at(-1)![0];

it('days typed as people write them count as days', () => {
  const h = hoja('Hoja1', [['12/02/2024', '=A1+7', '=B1-A1', '=A1-1', '=A1&""', '31/02/2024', '=F1+1']]);
  const textos = recalcula(libro(h))
    .hojas[0]!.celdas[0]!.slice(1)
    .map((c) => c![2] ?? c![1]);
  expect(textos).toEqual(['19/02/2024', 7, '11/02/2024', '12/02/2024', '31/02/2024', '#VALUE!']);
});

it('a criterion made from a cell meets that cell, whatever digits its text has lost', () => {
  const filas = [[1 / 3], [4.5e-9], [0.1 + 0.2], [7]];
  for (const k of [1, 2, 3]) expect(da(`=CONTAR.SI(A${k};"<="&A${k})+CONTAR.SI(A${k};A${k}&"")`, ...filas)).toBe(2);
});

it('a day and seven more are shown as a day, the days between two as a number', () => {
  const h = hoja('Hoja1', [[null, '=A1+7', '=B1-A1', '=(B1-1)', '=A1*2', '=MAX(A1;B1)', '=FECHA(2024;2;1)+1']]);
  const conFecha: HojaCal = { ...h, celdas: [[['d', '2024-02-05'], ...h.celdas[0]!.slice(1)]] };
  const textos = recalcula(libro(conFecha))
    .hojas[0]!.celdas[0]!.slice(1)
    .map((c) => c![2] ?? c![1]);
  expect(textos).toEqual(['2024-02-12', 7, '2024-02-11', 90654, '2024-02-12', '2024-02-02']);
});

it('hours are added up and taken away as hours, and a day keeps its time', () => {
  const formulas = ['=A1+1/24', '=A2-A1', '=SUMA(A1:A2)*2', '=SUMA(A1:A3)', '=A2*24', '=A4+A1', '=PROMEDIO(A4:A5)'];
  const datos = ['15:30', '17:45', '10:00', '12/02/2024', '14/02/2024'].map((d) => [celdaEscrita(d)]);
  const h: HojaCal = { nombre: 'x', nfil: 6, ncol: 7, celdas: [...datos, hoja('x', [formulas]).celdas[0]!] };
  const textos = recalcula(libro(h)).hojas[0]!.celdas[5]!.map((c) => c![2] ?? c![1]);
  expect(textos).toEqual(['16:30', '02:15', 2.770_833_333_333_333_5, '43:15', 17.75, '12/02/2024 15:30', '13/02/2024']);
});

describe('the formula language', () => {
  it.each([
    ['=SUMA(A1;A3)', 'SUM(A1,A3)'],
    ['=SUM(A1, A3)', 'SUM(A1,A3)'],
    ['=suma(a1:b2)', 'SUM(A1:B2)'],
    ['=1,5*2', '1.5*2'],
    ['=SUM(1,2)', 'SUM(1.2)'],
    ['=$a$1', '$A$1'],
    ['=.5', '0.5'],
    ["='Mis datos'!B2*2", "'Mis datos'!B2*2"],
    ['=SUMA(A:A)', 'SUM(A:A)'],
    ['=SUMA(A1;)', 'SUM(A1,)'],
    ['="dice ""hola"""&A1', '"dice ""hola"""&A1'],
    ['=AÑO(A1)+año(A1)', 'YEAR(A1)+YEAR(A1)'],
    ['=LOG10(A1)', 'LOG10(A1)'],
  ])('stores %s as %s, and shows what reads the same', (escrita, interna) => {
    expect(canonica(escrita)).toBe(interna);
    expect(canonica(`=${aEspanol(interna)}`)).toBe(interna);
  });

  it.each([
    ['=', 'La fórmula está vacía.'],
    ['=(1+2', 'Esperaba «)».'],
    ['=1+', 'La fórmula está incompleta.'],
    ['=1+)', 'No esperaba «)» aquí.'],
    ['=Hoja1!', 'Tras «Hoja1!» va una celda o un rango (A1, B2:B9).'],
    ['="a', 'Falta cerrar las comillas de un texto.'],
    ['=2€', 'No reconozco «€» en la fórmula.'],
    ['=SUMA(A1;;', 'La fórmula está incompleta.'],
    [`=${'('.repeat(3000)}1`, 'La fórmula tiene demasiados paréntesis unos dentro de otros.'],
  ])('refuses %s in words', (escrita, motivo) => {
    expect(() => canonica(escrita)).toThrow(motivo);
  });

  it.each([
    ['=1+2*3', 7],
    ['=2^3^2', 64],
    ['=-2^2', 4],
    ['=-50%', -0.5],
    ['="a"&1+1', 'a2'],
    ['=1<2=VERDADERO', true],
    ['=0,1+0,2=0,3', true],
    ['=1,6E-19>0', true],
    ['="a"="A"', true],
    ['=1<"a"', true],
    ['=" 1 000 "+1', 1001],
    ['="2,5"+1', 3.5],
    ['=Nada!A1', '#REF!'],
  ])('%s gives %s', (formula, espera) => {
    expect(da(formula)).toBe(espera);
  });

  it('moves what is relative, and nothing that stays', () => {
    expect(desplaza('A1+$B$2+$A1+A$1', 1, 1)).toBe('B2+$B$2+$A2+B$1');
    expect(desplaza('A1', -1, 0)).toBe('#REF!');
    expect(desplaza('SUM(A:A)', 5, 1)).toBe('SUM(B:B)');
    // Files of others reach further than a sheet does here.
    expect(aEspanol('SUM(A1:A1048576)')).toBe('SUMA(A1:A1048576)');
  });
});

describe('recalculation', () => {
  it('follows the references, wherever the formulas stand', () => {
    const { hojas } = recalcula(
      libro(hoja('Uno', [['=B1+1', '=Dos!A1*2', '=SUMA(A1:B1)']]), hoja('Dos', [['=A2'], [5]])),
    );
    expect(valores(hojas[0]!)).toEqual([[11, 10, 21]]);
  });

  it('finds circles, and calculates the rest', () => {
    const { hojas } = recalcula(libro(hoja('Hoja1', [['=B1', '=A1', '=A1+1', '=SUMA(D1:E1)', 2, '=E1*2']])));
    expect(valores(hojas[0]!)).toEqual([['#CIRC!', '#CIRC!', '#CIRC!', '#CIRC!', 2, 4]]);
  });

  it('does not go into a branch that is not taken', () => {
    expect(valores(recalcula(libro(hoja('Hoja1', [['=SI(VERDADERO;1;A1)']]))).hojas[0]!)).toEqual([[1]]);
  });

  it('goes down a chain as long as a sheet, also when it hangs upside down', () => {
    const n = 20_000;
    const cadena = Array.from({ length: n }, (_, r) => [r === n - 1 ? 1 : `=SI(VERDADERO;A${r + 2}+1)`]);
    expect(recalcula(libro(hoja('Hoja1', cadena))).hojas[0]!.celdas[0]![0]![1]).toBe(n);
  });

  it('keeps what a file stored for a formula that cannot be worked out here', () => {
    const celdas: CeldaCal[][] = [
      [
        ['n', 7, null, 'FOO(A2)'],
        ['n', 3, '3,00', 'Tabla[x]'],
        ['n', 8, null, "'[1]Notas'!A1"],
        ['n', 9, null, 'COUNTIF(A1:A2,"a*")'],
        ['f', null, null, 'A1*2'],
        ['s', 'a*'],
        ['n', 4, null, 'COUNTIF(A1:A2,F1)+1'],
        ['b', true, null, 'ISNUMBER(MATCH("a?",A1:A2,0))'],
        ['n', 6, null, 'IFERROR(VLOOKUP(F1,A1:B2,2,FALSE),0)'],
      ],
    ];
    const antes = libro({ nombre: 'Hoja1', nfil: 1, ncol: 9, celdas });
    const despues = recalcula(antes);
    expect(valores(despues.hojas[0]!)).toEqual([[7, 3, 8, 9, 14, 'a*', 4, true, 6]]);
    const tecleada = recalcula(libro(hoja('Hoja1', [['=SI.ERROR(FOO(A2);1)']])));
    expect(valores(tecleada.hojas[0]!)).toEqual([['#NAME?']]);
    expect(porQue(tecleada, 0, 0, 0)).toBe('La función FOO no se calcula aquí.');
    expect(noSoportadas('FOO(cosa)+FOO(1)')).toEqual(['FOO', 'cosa']);
  });

  it('counts the cells that hold a question, and says that there are no patterns', () => {
    const filas = [
      ['¿Sí?', '=CONTAR.SI(A1:A3;"¿Sí?")'],
      ['no', '=CONTAR.SI(A1:A3;A1)'],
      ['¿sí?', '=CONTAR.SI(A1:A3;"n*")'],
    ];
    const hecho = recalcula(libro(hoja('Hoja1', filas)));
    expect(valores(hecho.hojas[0]!).map((f) => f[1])).toEqual([2, 2, '#NAME?']);
    expect(porQue(hecho, 0, 2, 1)).toContain('no hay comodines');
    const buscada = recalcula(libro(hoja('Hoja1', [['a', '=FOO(1)', '=BUSCARV("a";A1:B1;2;FALSO)']])));
    expect(porQue(buscada, 0, 0, 2)).toContain('un nombre que no es una función');
  });

  it('adds up as many cells as it looks at, also when the second range is shorter', () => {
    const filas = [
      ['a', 1, '=SUMAR.SI(A1:A3;"a";B1)'],
      ['b', 2, '=PROMEDIO.SI(A1:A3;"a";B1:B2)'],
      ['a', 4, '=SUMAR.SI(A1:A3;"a";B1:B3)'],
    ];
    expect(valores(recalcula(libro(hoja('Hoja1', filas))).hojas[0]!).map((f) => f[2])).toEqual([5, 2.5, 5]);
  });

  it('counts no subtotal twice', () => {
    const filas = [[1], [2], ['=SUBTOTALES(9;A1:A2)'], [4], ['=SUBTOTALES(9;A1:A4)']];
    expect(valores(recalcula(libro(hoja('Hoja1', filas))).hojas[0]!).map((f) => f[0])).toEqual([1, 2, 3, 4, 7]);
  });

  it('shares every row whose results stay the same', () => {
    const antes = recalcula(
      libro(
        hoja('Hoja1', [
          [1, '=A1*2'],
          ['x', '=LARGO(A2)'],
        ]),
      ),
    );
    const celdas = antes.hojas[0]!.celdas.with(0, [['n', 5], antes.hojas[0]!.celdas[0]![1]!]);
    const despues = recalcula(libro({ ...antes.hojas[0]!, celdas }));
    expect(valores(despues.hojas[0]!)).toEqual([
      [5, 10],
      ['x', 1],
    ]);
    expect(despues.hojas[0]!.celdas[1]).toBe(antes.hojas[0]!.celdas[1]);
    expect(valores(antes.hojas[0]!)[0]).toEqual([1, 2]);
  });

  it('gives running totals, up to the first error', () => {
    const filas = [1, 2, '=1/0', 4].map((v, r) => [v, `=SUMA(A$1:A${r + 1})`, `=PROMEDIO(A$${r + 1}:A$2)`]);
    expect(valores(recalcula(libro(hoja('Hoja1', filas))).hojas[0]!).map((f) => f.slice(1))).toEqual([
      [1, 1.5],
      [3, 2],
      ['#DIV/0!', '#DIV/0!'],
      ['#DIV/0!', '#DIV/0!'],
    ]);
  });

  it.each([1, 2, 3, 4, 5, 6])('after random edits gives what a fresh calculation gives (%i)', (semilla) => {
    let azar = semilla;
    const n = (tope: number): number => {
      azar = (azar * 48_271) % 2_147_483_647;
      return azar % tope;
    };
    const ref = (): string => `${'ABCD'[n(4)]}${1 + n(12)}`;
    const formas = [
      () => `${ref()}+${ref()}`,
      () => `SUM(A$1:${ref()})`,
      () => `IF(${ref()}>3,${ref()},MAX(${ref()}:${ref()}))`,
      () => `IFERROR(${ref()}/${ref()},7)`,
      () => `COUNTIF(A1:D12,">"&${ref()})`,
    ];
    let actual = libro({
      nombre: 'H',
      nfil: 12,
      ncol: 4,
      celdas: Array.from({ length: 12 }, () => [null, null, null, null]),
    });
    for (let vez = 0; vez < 60; vez++) {
      const [r, c] = [n(12), n(4)];
      const celda: CeldaCal = n(3) === 0 ? ['n', n(9)] : ['f', null, null, formas[n(formas.length)]!()];
      const { celdas, ...resto } = actual.hojas[0]!;
      actual = recalcula(libro({ ...resto, celdas: celdas.with(r, celdas[r]!.with(c, celda)) }));
      const limpias = actual.hojas[0]!.celdas.map((fila) =>
        fila.map((x): CeldaCal | null => (x?.[3] === undefined ? x && [...x] : ['f', null, null, x[3]])),
      );
      expect(valores(actual.hojas[0]!)).toEqual(valores(recalcula(libro({ ...resto, celdas: limpias })).hojas[0]!));
    }
  });

  it('shows a day as one', () => {
    expect(recalcula(libro(hoja('Hoja1', [['=FECHA(2024;3;12)']]))).hojas[0]!.celdas[0]![0]).toEqual([
      'n',
      45_363,
      '2024-03-12',
      'DATE(2024,3,12)',
    ]);
  });
});

describe('rows, columns and sheets that change', () => {
  const fila = (formula: string, en: number, n: number): string =>
    trasEstructura(formula, 'Hoja1', 'hoja1', { eje: 'fila', en, n });

  it.each([
    ['A1+A5', 2, 2, 'A1+A7'],
    ['SUM(A1:A10)', 2, 2, 'SUM(A1:A12)'],
    ['SUM(A3:A4)', 2, 2, 'SUM(A5:A6)'],
    ['$A$5', 2, 2, '$A$7'],
    ['Otra!A5', 2, 2, 'Otra!A5'],
    ['SUM(B2:B20000)', 0, 1, 'SUM(B3:B20000)'],
    ['A3', 2, -2, '#REF!'],
    ['SUM(A1:A10)', 2, -2, 'SUM(A1:A8)'],
    ['SUM(A3:A6)', 2, -2, 'SUM(A3:A4)'],
    ['SUM(A3:A4)', 2, -2, 'SUM(#REF!)'],
    ['SUM(A:A)', 2, -2, 'SUM(A:A)'],
  ])('%s, with %i and %i, is %s', (formula, en, n, espera) => {
    expect(fila(formula, en, n)).toBe(espera);
  });

  it('shifts only the cells of a band, with what belongs to them', () => {
    const antes = {
      ...hoja('Hoja1', [
        [1, 2],
        [3, 4],
        [5, '=SUMA(B1:B2)'],
      ]),
      fmt: { '1,0': { b: 1 }, '1,1': { i: 1 } },
    };
    const { hojas } = cambiaEstructura(libro(antes as HojaCal), 0, {
      eje: 'fila',
      en: 1,
      n: 1,
      franja: { a: 1, b: 1 },
    });
    expect(valores(hojas[0]!)).toEqual([[1, 2], [3], [5, 4], [null, null]]);
    expect(formulas(hojas[0]!).at(-1)).toBe('SUM(B1:B3)');
    expect(hojas[0]!.fmt).toEqual({ '1,0': { b: 1 }, '2,1': { i: 1 } });
  });

  it('moves sizes and names with their columns', () => {
    const antes: HojaCal = {
      ...hoja('Hoja1', [[1, 2]]),
      anchos: { 0: 50 },
      nombresCol: { 0: { n: 'x' } },
      altos: { 0: 30 },
    };
    const { hojas } = cambiaEstructura(libro(antes), 0, { eje: 'col', en: 0, n: 1 });
    expect(hojas[0]).toMatchObject({ anchos: { 1: 50 }, nombresCol: { 1: { n: 'x' } }, altos: { 0: 30 }, ncol: 3 });
  });

  it('follows a sheet to its new name, and loses one that goes', () => {
    const dos = libro(hoja('Datos', [[1]]), hoja('Otra', [['=datos!A1*2', '=A1']]));
    expect(formulas(renombraHoja(dos, 0, 'Mis datos').hojas[1]!)).toEqual(["'Mis datos'!A1*2", 'A1']);
    expect(formulas(quitaHoja(dos, 0).hojas[0]!)).toEqual(['#REF!*2', 'A1']);
  });
});

it('writes formulas as files take them', () => {
  const malo = "Datos: 'uno'";
  const { hojas } = preparaXlsx(
    libro(
      { ...hoja(malo, [[1]]) },
      hoja('History', [[`='Datos: ''uno'''!A1`, '=DESVEST.M(A1:A2)&"STDEV.S("', '=#¡REF!+1']]),
      {
        ...hoja('x', [[]]),
        celdas: [
          [
            ['f', null, null, 'SUMA(A1;;'],
            ['n', 4, null, 'Tabla[x]'],
          ],
        ],
        nfil: 1,
        ncol: 2,
      },
    ),
  );
  expect(hojas.map((h) => h.nombre)).toEqual(["Datos  'uno", 'History 2', 'x']);
  expect(formulas(hojas[1]!)).toEqual(["'Datos  ''uno'!A1", '_xlfn.STDEV.S(A1:A2)&"STDEV.S("', '#REF!+1']);
  expect(hojas[2]!.celdas[0]).toEqual([
    ['s', '=SUMA(A1;;'],
    ['n', 4, null],
  ]);
});
