import { expect, test } from 'vitest';
import { mulberry32 } from '../../core/numerico/azar';
import '../estadistica';
import '../financiera';
import '../fisica';
import '../incertidumbre';
import '../ondas';
import '../regresion';
import { cuentasMalas } from '../comun/igualdades.prueba';
import { resultado } from '../comun/revisa.prueba';

const azar = mulberry32(11);
const entre = (a: number, b: number, decimales = 0): number => Number((a + (b - a) * azar()).toFixed(decimales));
const uno = <T>(...cosas: T[]): T => cosas[Math.floor(azar() * cosas.length)]!;
const serie = (): number[] => Array.from({ length: entre(5, 14) }, () => entre(1, 60, uno(0, 1)));
const pares = (): string =>
  serie()
    .map((y, i) => `${i + 1}, ${(3 * i + y / 9).toFixed(2)}`)
    .join('\n');
const medida = (n: string): string => `${n} = ${entre(1, 9, 2)} ± ${entre(0.01, 0.2, 3)}`;

/** A pupil's numbers for each tab, new ones with each call. */
const CAMPOS: Record<string, () => Record<string, string | number>> = {
  'financiera/simple': () => ({
    sC: entre(500, 9000),
    si: entre(2, 20, 1),
    st: entre(1, 20),
    sund: uno('anos', 'meses'),
  }),
  'financiera/compuesto': () => ({
    cC: entre(500, 9000),
    cM: entre(9100, 20000),
    [uno('ci', 'ct')]: '',
    cm: uno('1', '4', '12'),
  }),
  'financiera/tasas': () => ({
    tv: entre(2, 40, 1),
    tt: uno('nominal', 'efectiva', 'periodica', 'anticipada', 'continua'),
  }),
  'financiera/ahorro': () => ({
    aS: entre(9000, 40000),
    a0: uno(0, 700),
    acu: uno('ini', 'fin'),
    [uno('aR', 'at')]: '',
  }),
  'financiera/prestamo': () => ({
    pC: entre(5000, 90000),
    pn: entre(3, 90),
    psis: uno('frances', 'aleman', 'americano'),
  }),
  'financiera/comparar': () => ({ mC: entre(500, 9000), mi: entre(2, 20, 1), mt: entre(1, 30) }),
  'incertidumbre/propaga': () => ({
    vars: `${medida('L')}\n${medida('T')}`,
    f: uno('L*T', 'L/T^2', 'L + 3*T'),
    k: uno(1, 2, 3),
  }),
  'incertidumbre/serie': () => ({ datos: serie().join(' '), nivel: uno('t', '1', '2') }),
  'incertidumbre/ab': () => ({ datosB: serie().join(' '), res: entre(0.1, 1, 1), dist: uno('rect', 'tri', 'norm') }),
  'incertidumbre/ajuste': () => ({ pares: pares() }),
  'estadistica/descriptiva': () => ({ datos: serie().join(' '), cmet: uno('inc', 'pos', 'tukey') }),
  'estadistica/agrupada': () => ({ clases: [0, 5, 10, 15].map((a) => `${a} ${a + 5} ${entre(1, 20)}`).join('\n') }),
  'estadistica/probabilidad': () => ({
    ...uno(
      { dist: 'binomial', p1: entre(5, 12), p2: entre(0.1, 0.9, 1) },
      { dist: 'normal', p1: 3, p2: entre(1, 3, 1) },
    ),
    ...{ kx: entre(1, 4), ka: 1, kb: 4 },
  }),
  'estadistica/regresion': () => ({ pares: pares(), xp: entre(1, 30) }),
  'estadistica/combinatoria': () => ({ n: entre(3, 12), r: entre(0, 6) }),
  'estadistica/muestreo': () => ({
    mdist: 'normal',
    m1: 10,
    m2: entre(1, 5, 1),
    mn: entre(4, 50),
    ma: entre(7, 9, 1),
    mb: 11,
  }),
  'regresion/ajuste': () => ({ pares: pares(), modelo: uno('lineal', 'logaritmica', 'hiperbolica', 'exponencial') }),
  'regresion/correlacion': () => ({ cr: entre(-0.9, 0.9, 2), csem: entre(1, 99) }),
  'ondas/cubeta': () => ({
    lam: entre(0.5, 8, 2),
    a: entre(1, 22, 2),
    dfase: uno(0, 90),
    sx: entre(8, 35, 1),
    sy: entre(1, 12, 2),
  }),
  'fisica/inclinado': () => ({
    piTh: entre(0, 89, 1),
    piV0: uno(0, entre(1, 9, 1)),
    piS0: entre(0, 4, 1),
    piF: uno('si', 'no'),
    piPol: uno('si', 'no'),
  }),
  'fisica/vertical': () => ({ vY0: entre(1, 90, 1), vV0: entre(-20, 30, 1), vAire: uno('si', 'no') }),
  'regresion/juego': () => ({ jsem: entre(1, 99), jver: 1 }),
};

test.each(Object.keys(CAMPOS))('the numbers in the steps of %s follow from each other', (donde) => {
  const [lab, pestana] = donde.split('/');
  for (let i = 0; i < 8; i++) {
    const campos = CAMPOS[donde]!();
    const r = resultado(`lab-${lab}`, pestana, campos);
    expect([r.error, ...cuentasMalas(r)], JSON.stringify(campos)).toEqual([undefined]);
  }
});

test('a sum that does not come out is seen', () => {
  const pasos = ['x = 2 \\cdot 3 = 6', '\\frac{1}{4} = 0{,}25', 's = \\sqrt{16} = 5', 'x^2 = 4\\ \\text{m}'].map(
    (tex) => ({ tex }),
  );
  expect(cuentasMalas({ pasos })).toEqual(['s = \\sqrt{16} = 5']);
});
