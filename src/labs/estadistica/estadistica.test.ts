import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import type { ResultadoLab } from '../../regions/lab';
import { sinResultados } from '../../regions/lab/contenido';
import { resultado } from '../comun/revisa.prueba';
import type { EstadisticaLab } from '.';
import { cuantil } from './lee';
import { paraCampo } from './siembra';

const de = (pestana: string, campos: Record<string, string | number> = {}): ResultadoLab =>
  resultado('lab-estadistica', pestana, campos);
const ficha = (r: ResultadoLab, rot: string): unknown => {
  const c = r.resultados?.find((x) => x.rot === rot);
  return c?.txt ?? c?.tex;
};

function lab(campos: Record<string, string> = {}, pestana = 'probabilidad'): EstadisticaLab {
  const doc = new Document();
  const regions = [{ type: 'lab-estadistica', id: 'r', x: 0, y: 0, pestana, campos }];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  return doc.regions.get('r') as unknown as EstadisticaLab;
}

function elige(r: EstadisticaLab, sel: 'dist' | 'mdist', ley: string): string[] {
  const antes = r.val(sel);
  r.pon(sel, ley);
  r.alCambiarCampo(sel, antes);
  const claves = sel === 'dist' ? (['p1', 'p2', 'kx', 'ka', 'kb'] as const) : (['m1', 'm2', 'ma', 'mb'] as const);
  return claves.map((k) => r.val(k));
}

const DIEZ = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
test.each([
  ['inc', 3.25],
  ['pos', 2.75],
  ['tukey', 3],
])('the first quartile of 1 to 10 by «%s»', (met, q) => expect(cuantil(DIEZ, 0.25, met).q).toBe(q));

test.each([
  ['hist', 7],
  ['ojiva', 0],
])('a handout draws the given frequencies, and not the sums to be found: «%s»', (ggraf, quedan) => {
  const { objetos = [] } = de('agrupada', { ggraf });
  expect(sinResultados(lab({ ggraf }, 'agrupada'))(objetos)).toHaveLength(quedan);
});

test('a calculated value as a field holds it', () => {
  expect([paraCampo(-2.22e-16), paraCampo(2.5, true), paraCampo(0.123456), paraCampo(Number.NaN)]).toEqual([
    '0',
    '3',
    '0.1235',
    null,
  ]);
});

test('a new law takes over the parameters that go by the same letter, and what it does not reach moves', () => {
  const r = lab();
  // p goes on, and a point inside the new support stays
  expect(elige(r, 'dist', 'geometrica').slice(0, 1)).toEqual(['0.4']);
  expect(r.val('kx')).toBe('4');
  r.pon('ka', '3');
  expect(elige(r, 'dist', 'beta')).toEqual(['2', '5', '0.2644', '0.1612', '']);
  // back to where it was, as it was left
  expect(elige(r, 'dist', 'geometrica').slice(0, 1)).toEqual(['0.4']);
  expect([r.val('kx'), r.val('ka')]).toEqual(['4', '3']);
  r.pon('dist', 'beta');
  r.pon('kx', '0.5');
  expect(elige(r, 'dist', 'poisson')[2]).toMatch(/^\d+$/);
  elige(r, 'dist', 'normal');
  r.pon('p1', '12');
  expect(elige(r, 'dist', 'laplace')[0]).toBe('12');
});

test('the interval of the mean goes where a new population is', () => {
  const r = lab();
  const [, , a, b] = elige(r, 'mdist', 'uniforme');
  expect([Number(a), Number(b)]).toEqual([0.4473, 0.5527]);
  expect(elige(r, 'mdist', 'cauchy').slice(2)).toEqual(['-1', '1']);
});

test.each([
  [{}, 'P(X ≤ 4)', '0{,}633103'],
  [{ dist: 'normal', p1: 0, p2: 1, kx: -5 }, 'P(X ≤ −5)', '2{,}86652\\times 10^{\\text{−}7}'],
  [{ dist: 'normal', p1: 0, p2: 1, kx: 9 }, 'P(X > 9)', '1{,}12859\\times 10^{\\text{−}19}'],
  [{ dist: 'normal', p1: 0, p2: 1, kx: 0, kq: '97,5 %' }, 'x con P(X ≤ x) = 0,975', '1{,}95996'],
  [{ dist: 'poisson', p1: 3, kx: 2, ka: 1, kb: 4 }, 'P(1 ≤ X ≤ 4)', '0{,}765476'],
])('probabilities of %o', (campos, rot, tex) => expect(ficha(de('probabilidad', campos), rot)).toBe(tex));

test('a line through pairs, and what a prediction beyond them is', () => {
  const r = de('regresion', { pares: '1 2\n2 4\n3 6', xp: 9 });
  expect([ficha(r, 'recta'), ficha(r, 'correlación'), ficha(r, 'ŷ(9)')]).toEqual([
    '\\hat{y} = 0 + 2\\,x',
    'muy fuerte, directa',
    '18',
  ]);
  expect(r.pasos?.at(-1)?.nota).toContain('extrapolación');
  expect(ficha(de('regresion', { pares: '1 2;2 2;3 2' }), 'r')).toBe('— (no definido)');
  expect(ficha(de('regresion', { pares: '1e-7 2;2e-7 3;3e-7 5' }), 'r')).toBe('0{,}981981');
  expect(de('regresion', { pares: '1 2;1 3;1 4' }).error).toContain('Todas las x son iguales');
  expect(ficha(de('regresion', { pares: '1,5; 3\n2,5; 5\n3,5; 7' }), 'recta')).toBe('\\hat{y} = 0 + 2\\,x');
  expect(ficha(de('regresion', { pares: '1,5 3\n2,5 5\n3,5 7' }), 'recta')).toBe('\\hat{y} = 0 + 2\\,x');
  expect(de('regresion', { pares: '1,5, 3\n2 4\n3 6\n4 8' }).aviso).toContain('hay más de dos números');
});

test('counts are exact to the last digit', () => {
  const r = de('combinatoria', { n: 170, r: 500 });
  const escrito = r.pasos?.find((p) => p.tex?.startsWith('VR'))?.txt?.replace(/\D/g, '');
  expect(escrito).toBe(String(170n ** 500n));
  expect(de('combinatoria', { n: 171, que: 'C' }).error).toContain('usa n ≤ 170');
  expect(ficha(de('combinatoria', { n: 5, r: 7 }), 'CR(n, r)')).toBe('330');
});

test('the mean of a sample, by the bell and exactly', () => {
  const r = de('muestreo', { mdist: 'bernoulli', m1: 0.4, mn: 25, ma: 0.3, mb: 0.5 });
  expect([ficha(r, 'P(0,3 ≤ X̄ ≤ 0,5)'), ficha(r, 'valor EXACTO')]).toEqual(['0{,}692566', '0{,}69268']);
  const exacta = (mn: number): unknown =>
    ficha(de('muestreo', { mdist: 'cauchy', m1: 0, m2: 1, mn, ma: -1, mb: 1 }), 'valor EXACTO');
  expect([exacta(5), exacta(500)]).toEqual(['0{,}5', '0{,}5']);
});

test('grouped data, however their classes are written', () => {
  for (const clases of [
    '0 10 5\n10 20 8\n20 30 7',
    '[0, 10): 5\n[10, 20): 8\n[20, 30]: 7',
    '0-10 5\n10-20 8\n20-30 7',
  ]) {
    const r = de('agrupada', { clases });
    expect(['media x̄', 'mediana', 'moda'].map((k) => ficha(r, k))).toEqual(['16', '16{,}25', '17{,}5']);
  }
  expect(de('agrupada', { clases: '0 10 5\n10 20 -8' }).error).toContain('la frecuencia no puede ser negativa');
  expect(de('agrupada', { clases: '0 10 5\n12 20 8' }).error).toContain('no sigue a la anterior');
});

test('a datum moved by hand leaves the others as they were written', () => {
  const r = lab({ datos: '4,5; 5; 1/2' });
  r.alArrastrar('dato', 1, 7.03);
  expect(r.val('datos')).toBe('4,5; 7.03; 1/2');
});

test('data with units keep theirs, and plain ones among them count in it', () => {
  const r = de('descriptiva', { datos: '150 cm; 160; 1,7 m' });
  expect([ficha(r, 'media x̄'), ficha(r, 'de … a …')]).toEqual(['160\\,\\mathrm{cm}', '150 a 170 cm']);
});

test.each([
  ['parted by blanks', '1 10 500\n2 12 500\n3 14 500'],
  ['parted by semicolons', '1; 10 500\n2; 12 500\n3; 14 500'],
])('thousands with a blank in pairs %s', (_, pares) => {
  expect(de('regresion', { pares }).pasos?.at(-1)?.tex ?? '').not.toBe('');
  expect(ficha(de('regresion', { pares }), 'pendiente b')).toBe('2000');
});

test.each<[clases: string, modas: string]>([
  ['0 10 2\n10 20 6\n20 30 3\n30 40 6\n40 50 1', '15{,}7143\\text{ y }33{,}75'],
  ['0 10 2\n10 20 6\n20 30 6\n30 40 1', '20'],
  ['0 10 5\n10 20 5', 'no hay: todas las clases son igual de altas'],
  ['0 10 5', '5'],
])('the modes of %s', (clases, modas) => {
  const chip = de('agrupada', { clases }).resultados?.find((c) => /^modas?$/.test(c.rot ?? ''));
  expect(chip?.tex ?? chip?.txt).toBe(modas);
});

test('sentences about a sample of one, of a normal law and of a symmetric one are true of them', () => {
  const dice = (campos: Record<string, string | number>): string => {
    const { pasos = [], nota } = de('muestreo', campos);
    return [...pasos.flatMap((p) => [p.txt, p.nota]), nota].join(' ');
  };
  expect(dice({ mn: 1 })).toContain('Con un solo dato los dos son lo mismo');
  expect(dice({ mdist: 'normal', m1: 170, m2: 10, ma: 168, mb: 172 })).toContain('aquí no se aproxima nada');
  expect(dice({ mdist: 'uniforme', m1: 0, m2: 1, mn: 12 })).not.toContain('torcida');
  expect(de('descriptiva', { datos: '1/3 2/3 1' }).pasos!.at(-1)!.nota).toContain('menos de 0 o más de');
});

test('a quantity beside plain numbers is told as what it counts, once', () => {
  const ley = { dist: 'normal', p2: 5, kx: 180 };
  expect(de('probabilidad', { ...ley, p1: '170 cm' }).aviso).toContain('«170 cm» se leyó como 1,7');
  expect(de('probabilidad', { ...ley, p1: 170, kq: '95 %' }).aviso).toBeUndefined();
  expect(de('probabilidad', { ...ley, p1: '170 cm', p2: '5 cm', kx: '180 cm' }).aviso).not.toContain('5 cm');
});

test.each(['1, 2\n2, 4\n3, 5', '(1, 2)\n(2, 4)\n(3, 5)', '(1; 2)\n(2; 4)\n(3; 5)'])('the line through %j', (pares) => {
  expect(ficha(de('regresion', { pares }), 'pendiente b')).toBe('1{,}5');
});
