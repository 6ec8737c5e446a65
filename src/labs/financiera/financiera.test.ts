import { expect, test } from 'vitest';
import '.';
import { numeroEscrito } from '../../core/comun/bloque';
import { mulberry32 } from '../../core/numerico/azar';
import type { ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';

const de = (pestana: string, campos: Record<string, string | number> = {}): ResultadoLab =>
  resultado('lab-financiera', pestana, campos);
const ficha = (r: ResultadoLab, rot: string): string =>
  String(r.resultados?.find((c) => c.rot === rot)?.txt ?? r.error);
const numero = (texto: string): number => numeroEscrito(texto.replace(/[^\d,−]/g, ''));

test.each([
  [{}, 'montante M', '1150,00'],
  [{ st: '', sM: 1500 }, 'tiempo t', '10 años'],
  [{ si: '', sM: 1150 }, 'tasa anual i', '5 %'],
  [{ sC: '', sM: 1150 }, 'capital C', '1000,00'],
  [{ si: '5,5 %', st: 6, sund: 'meses' }, 'tiempo t', '6 meses (= 0,5 años)'],
  [
    { sC: '', sM: '' },
    'capital C',
    'Deja en blanco SOLO el dato que quieres despejar: ahora hay 2 en blanco (el capital C, el montante M).',
  ],
  [{ si: 0.001, st: '', sM: 2000 }, 'tiempo t', expect.stringContaining('Salen 100000 años')],
  [{ si: '%' }, 'tiempo t', expect.stringContaining('solo tiene el signo %')],
])('simple interest of %o', (campos, rot, escrito) => expect(ficha(de('simple', campos), rot)).toEqual(escrito));

test('four values that do not agree are told', () => {
  expect(de('simple', { sM: 1151 }).aviso).toContain('NO cuadran: con C, i y t el montante sería 1150,00, no 1151,00');
  expect(de('simple', { sM: 1150 }).aviso).toContain('solo se ha comprobado que cuadran');
});

test('a table ends at the time itself', () => {
  const tiempos = (st: number): unknown => de('simple', { st }).tabla?.filas.map((f) => f[0]);
  expect(tiempos(2.5)).toEqual(['0', '1', '2', '2,5']);
  expect(tiempos(11)).toEqual(['0', '2', '4', '6', '8', '10', '11']);
});

test('a nominal rate of 24 % in every other dress, and back', () => {
  const r = de('tasas');
  const [E, delta, anticipada] = ['efectiva anual (TAE)', 'continua δ', 'nominal anticipada anual'].map((k) =>
    ficha(r, k),
  );
  expect([E, delta, anticipada]).toEqual(['26,8242 %', '23,7632 %', '23,5294 %']);
  for (const [tt, tv] of [
    ['efectiva', E],
    ['continua', delta],
    ['anticipada', anticipada],
  ] as const) {
    expect(numero(ficha(de('tasas', { tt, tv: tv! }), 'nominal anual j (m = 12)'))).toBeCloseTo(24, 3);
  }
  expect(de('tasas', { tt: 'anticipada', tv: 1200 }).error).toContain('se cobraría por adelantado');
});

test('what is solved for is what a plain account, period after period, comes to', () => {
  const azar = mulberry32(7);
  for (let caso = 0; caso < 40; caso++) {
    const [R, a0, ai, at] = [
      10 + Math.floor(azar() * 500),
      Math.floor(azar() * 2000),
      1 + Math.floor(azar() * 20),
      1 + Math.floor(azar() * 30),
    ];
    const acu = azar() < 0.5 ? 'ini' : 'fin';
    let saldo = a0;
    for (let k = 0; k < 12 * at; k++) {
      saldo = acu === 'ini' ? (saldo + R) * (1 + ai / 1200) : saldo * (1 + ai / 1200) + R;
    }
    const campos = { a0, ai, acu, aR: R, at, aS: saldo };
    expect(numero(ficha(de('ahorro', { ...campos, aS: '' }), 'al final'))).toBeCloseTo(saldo, 1);
    expect(numero(ficha(de('ahorro', { ...campos, aR: '' }), 'cuota'))).toBeCloseTo(R, 2);
    expect(ficha(de('ahorro', { ...campos, at: '' }), 'tiempo')).toContain(`(${12 * at} cuotas)`);
  }
});

test.each(['frances', 'aleman', 'americano'])('a loan in the system «%s» ends at zero', (psis) => {
  const r = de('prestamo', { psis, pC: 200_000, pi: 3.5, pn: 240, pver: 'cuotas' });
  const ultima = r.tabla?.filas.at(-2);
  expect([ultima?.[0], ultima?.[4]]).toEqual([240, '0,00']);
  const devuelto = r.tabla!.filas.slice(0, -1).reduce((s, f) => s + numero(String(f[3])), 0);
  expect(devuelto).toBeCloseTo(200_000, 2);
});

test('a project with two rates of return is not judged by them', () => {
  const r = de('proyecto', { vf: '-100; 230; -132' });
  expect([ficha(r, 'TIR'), ficha(r, 'VAN')]).toEqual(['10 % y 20 %', '0,00']);
  expect(r.aviso).toContain('NO decide nada');
});

test('simple against compound', () => {
  const r = de('comparar', { mt: 10 });
  expect(['veces más', 'años en duplicarse (exacto)', 'regla del 72'].map((k) => ficha(r, k))).toEqual([
    '1,2969',
    '7,2725',
    '7,2',
  ]);
  expect(de('comparar', { mi: 300, mt: 500 }).error).toContain('demasiado grande');
  expect(de('comparar', { mt: 501 }).error).toBe('Hasta 500 años.');
  expect(ficha(de('comparar', { mi: -5 }), 'regla del 72')).toBe('undefined');
});

test.each<[vf: string, vi: number, dice: string]>([
  ['-1000; 1100', 10, '1 periodo'],
  ['-320; 121; 133,1; 133,1', 10, '3 periodos'],
  ['-1000; 500', 10, 'no se recupera'],
  ['1000; 100', 10, 'no hay nada que recuperar'],
])('%s at %s %% comes back as far as its value says', (vf, vi, dice) =>
  expect(ficha(de('proyecto', { vf, vi }), 'se recupera en')).toBe(dice),
);

test.each([
  ['simple', { st: '', sM: 900 }, 'aviso', 'El tiempo sale negativo'],
  ['compuesto', { ct: '', cM: 900 }, 'aviso', 'El tiempo sale negativo'],
  ['comparar', {}, 'nota', 'antes la compuesta va algo por debajo'],
  ['comparar', { mi: 0 }, 'nota', 'la misma recta'],
  ['ahorro', { am: 1, at: '2,5' }, 'aviso', 'los años pueden ser 2 o 3'],
  ['ahorro', { at: '2,3' }, 'aviso', 'los años pueden ser 27/12 o 28/12'],
  ['ahorro', { at: '28/12' }, 'aviso', undefined],
  ['ahorro', { aR: -100, a0: 50000 }, 'aviso', 'La cuota es negativa: cada periodo se saca dinero'],
  ['ahorro', { ai: 0 }, 'nota', 'Sin intereses'],
  ['ahorro', { ai: -2 }, 'nota', 'mengua'],
] as const)('%s with %o says what is so', (pestana, campos, donde, dice) => {
  const texto = de(pestana, campos)[donde];
  if (dice) expect(texto).toContain(dice);
  else expect(texto).toBeUndefined();
});

test('a loan is judged by what it costs, and a rate that is just yielded is no bad one', () => {
  const tir = (vf: string, vi: number) => {
    const r = de('proyecto', { vf, vi });
    return [r.resultados?.[1]?.clase, ficha(r, 'se recupera en'), r.pasos?.[1]?.nota];
  };
  const prestamo = '1000; -600; -600';
  expect(tir(prestamo, 5)).toEqual(['bad', 'no hay nada que recuperar', expect.stringContaining('vale menos que')]);
  expect(tir(prestamo, 20)).toEqual(['ok', 'no hay nada que recuperar', expect.stringContaining('vale más que')]);
  expect(tir('-1000; 1100', 10)).toEqual(['ok', '1 periodo', expect.stringContaining('justo la tasa')]);
});

test.each([
  ['simple', { st: '6 meses' }, 'tiempo t', '0,5 años'],
  ['simple', { st: '2 años', sund: 'meses' }, 'tiempo t', '24 meses (= 2 años)'],
  ['simple', { st: '9 meses', sund: 'trimestres' }, 'tiempo t', '3 trimestres (= 0,75 años)'],
  ['simple', { st: 3, sund: 'trimestres' }, 'tiempo t', '3 trimestres (= 0,75 años)'],
  ['simple', { st: '90 días', sund: 'dias360' }, 'interés I', '12,50'],
  ['compuesto', { ct: '18 meses' }, 'tiempo t', '1,5 años (18 periodos)'],
  ['ahorro', { at: '18 meses' }, 'tiempo', '1,5 años (18 cuotas)'],
] as const)('a time with its unit: %s with %o', (pestana, campos, rot, escrito) =>
  expect(ficha(de(pestana, campos), rot)).toBe(escrito),
);

test('between two rates of return the value is seen up to its top', () => {
  const { vista } = de('proyecto', { vf: '-1000; 2500; -1540', vi: 10 });
  // −1000 + 2500v − 1540v², with v = 1/(1 + i), is highest at v = 2500/3080
  expect(vista!.y1).toBeGreaterThan(2500 ** 2 / (4 * 1540) - 1000);
  expect(vista!.y1).toBeLessThan(60);
});
