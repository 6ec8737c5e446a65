/*
 * Checks the conics laboratory mostly from outside: a tab and its field values go in, and the
 * chips, steps, messages and drawn objects that come out are compared. Written formulas are not
 * only matched as text but also read back and evaluated, so a step has to be true as mathematics.
 * The cone's section and the field definitions are tested directly, through `corte` and `meta`.
 * The bare import of the laboratory is there for its side effects and has to stay although no name
 * is taken from it.
 */
import { describe, expect, test } from 'vitest';
import { compilaReal } from '../../core/evaluador/real';
import type { P2 } from '../../kits/plano/tipos';
import { Curvas } from '../../math/curvas/clasicas';
import { BRVLATEX } from '../../math/formulas/latex';
import { lee } from '../../math/formulas/lectura-llana';
import type { ResultadoLab } from '../../regions/lab';
import { objetosEn } from '../../regions/lab/anim';
import { resultado } from '../comun/revisa.prueba';
import '.';
import { corte } from './corte';
import { meta } from './meta';

type Campos = Record<string, string | number>;

const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-conicas', pestana, campos);
/**
 * Plain text wins over a formula, and a label without a chip gives undefined, so a missing chip
 * fails a `toBe` instead of throwing.
 */
const ficha = (res: ResultadoLab, rot: string): unknown => {
  const chip = res.resultados?.find((c) => c.rot === rot);
  return chip?.txt ?? chip?.tex;
};

/** A side of a written formula as a function of its letters. */
function lado(tex: string, letras: readonly string[]): (...v: number[]) => number {
  const s = lee(BRVLATEX.aPlano(tex.replaceAll('\\text{−}', '-')), { esVariable: (n) => letras.includes(n) });
  // A text that reads as a whole equation has no `expr`, so it ends in the error below rather than
  // in a meaningless function.
  const f = 'expr' in s && s.expr && compilaReal(s.expr, letras, new Map(), {});
  if (!f) throw new Error(`No se lee ${tex}`);
  return f;
}

describe('an equation as it is typed', () => {
  // The expected form has whole coefficients. In the first case multiplying by 36 gives 9(x − 2)²
  // + 4(y + 1)² − 36, whose constant is 36 + 4 − 36 = 4. In the third, 2xy − 0,5xy leaves 1,5xy,
  // and doubling clears the fraction. The last shows that an expression without «=» is taken as
  // equal to 0.
  test.each<[string, string]>([
    ['(x − 2)²/4 + (y + 1)²/9 = 1', '9x^2 + 4y^2 - 36x + 8y + 4 = 0'],
    ['xy = 1', 'xy - 1 = 0'],
    ['x^2 + 2x y + y² = 0,5·y x', '2x^2 + 3xy + 2y^2 = 0'],
    ['x^2 + y^2 − 4', 'x^2 + y^2 - 4 = 0'],
  ])('%s is %s', (ec, tex) => expect(ficha(da('general', { ec }), 'ecuación general')).toBe(tex));

  test.each<[string, string]>([
    ['', 'Escribe una ecuación'],
    ['x = y = 1', 'más de un «=»'],
    ['xyz = 1', 'no sé qué vale «xyz»'],
    ['x³ + y = 0', 'no es de segundo grado'],
    ['y = sen(x)', 'no es de segundo grado'],
  ])('«%s» is refused', (ec, mensaje) => expect(da('general', { ec }).error).toContain(mensaje));
});

test('every written step holds on the conic, and only there', () => {
  // Repeatable coefficients from −6 to 6, so a failure comes back on each run: i = 0 gives A, C,
  // D, E, F = −5, −4, −3, −2, −1. There is no xy term, so these conics are not turned.
  const entero = (i: number, k: number): number => ((i * 7919 + k * 104729) % 13) - 6;
  for (let i = 0; i < 200; i++) {
    const [A, C, D, E, F] = [1, 2, 3, 4, 5].map((k) => entero(i, k)) as [number, number, number, number, number];
    if (!A && !C) continue;
    const ec = `${A}x² + (${C})y² + (${D})x + (${E})y + (${F}) = 0`;
    const valor = ([x, y]: P2): number => A * x * x + C * y * y + D * x + E * y + F;
    // The first step is left out, and so are those that chain several statements or have no x or y
    // before an «=», as they cannot be compared as one equation in x and y.
    const pasos = da('general', { ec })
      .pasos!.slice(1)
      .filter(({ tex = '' }) => /[xy].*=/.test(tex) && !/Rightarrow|quad/.test(tex));
    // Points to try the steps at. They must lie off the conic, because the value of the equation
    // there is the divisor below.
    const en: P2[] = [
      [1.3, -0.7],
      [-2.1, 3.2],
      [0.4, 5],
    ];
    for (const { tex = '' } of pasos) {
      const lados = tex.split('=').map((t) => lado(t, ['x', 'y']));
      // both sides differ by a multiple of the equation
      const razones = en.map((p) => (lados[0]!(...p) - lados.at(-1)!(...p)) / valor(p));
      // A step equivalent to the equation differs from it by a constant factor, so the ratio is
      // the same at each point. For x² + y² − 4 = 0, the step x²/4 + y²/4 = 1 gives 1/4
      // everywhere; a wrong term would make the ratio vary from point to point.
      for (const r of razones) expect(r / razones[0]!, `${ec}: ${tex}`).toBeCloseTo(1, 4);
      // In a chain a = b = c the last two sides must be the same expression, not just equal on the
      // conic, so they are compared at a point off it.
      if (lados.length > 2) expect(lados[1]!(...en[0]!), `${ec}: ${tex}`).toBeCloseTo(lados[2]!(...en[0]!), 4);
    }
  }
});

test('a small circle far out keeps its radius while the squares are completed', () => {
  // Expanded, the constant is 10¹² + 4·10¹² − 9, and the radius squared is what remains after
  // subtracting numbers near 5·10¹². Rounding them to a few digits on the way would lose the 9.
  const { pasos = [] } = da('general', { ec: '(x - 1000000)^2 + (y - 2000000)^2 = 9' });
  expect(pasos.find((p) => p.txt?.startsWith('Se completan'))?.tex).toMatch(/ = 9$/);
});

test('the cone is cut where the plane is, as the angles say', () => {
  // With α = 30° the cases go through β above, equal to and below α, 31° being still an ellipse.
  // With d = 0 the plane passes through the vertex and the same three comparisons give the
  // degenerate cuts; β = 0° is degenerate even with d = 2.
  for (const [alfa, beta, d, nombre] of [
    [30, 90, 2, 'circunferencia'],
    [30, 60, 2, 'elipse'],
    [30, 31, 2, 'elipse'],
    [30, 30, 2, 'parábola'],
    [30, 10, -2, 'hipérbola'],
    [30, 50, 0, 'un punto (el vértice)'],
    [30, 30, 0, 'una recta doble (una generatriz)'],
    [30, 10, 0, 'dos rectas que se cortan en el vértice'],
    [30, 0, 2, 'dos rectas que se cortan en el vértice'],
  ] as const) {
    const c = corte(alfa, beta, d);
    expect(c.nombre).toBe(nombre);
    // A null in the line is a break between pieces, not a point.
    const pts = c.linea.filter((p) => p !== null);
    expect(pts.length).toBeGreaterThan(0);
    for (const [x, y, z] of pts) {
      expect(Math.hypot(x, y)).toBeCloseTo(Math.abs(z) * Math.tan(c.a), 9);
      // Zero exactly on the plane: its points are (v·sin β, y, d + v·cos β), and putting them in
      // cancels v.
      const lejos = x * Math.cos(c.b) - (z - d) * Math.sin(c.b);
      expect(lejos).toBeCloseTo(0, 9);
    }
  }
});

test('with a point upon another, the error leaves the points to be dragged apart', () => {
  const res = da('cinco', { pts: '1, 0\n1, 0\n-1, 0\n0, -1\n2, 2' });
  expect(res.error).toContain('coinciden');
  expect(res.objetos?.some((o) => o.tipo === 'puntos' && o.drag)).toBe(true);
});

test.each(Curvas.CURVAS.map((c) => c.id))('%s: the numbers agree with the formulas of the books', (curva) => {
  const res = da('curvas', { curva });
  const c = Curvas.porId(curva)!;
  const p = Curvas.parametros(c);
  // Closed formulas are optional in the catalogue. A curve without one, without the chip or with
  // an infinite value is passed over by the condition below.
  for (const [rot, formula] of [
    ['longitud', c.exacto?.L],
    ['área encerrada', c.exacto?.A],
  ] as const) {
    const tex = ficha(res, rot);
    if (formula && tex !== undefined && formula(p) !== Infinity) expect(tex).toContain('\\checkmark');
  }
  // the trace ends where the moving point is
  const objetos = objetosEn(res.anim!, 0.37);
  const P = objetos.find((o) => o.id === 'P');
  const traza = objetos.findLast((o) => o.id?.startsWith('traza'));
  if (P?.tipo === 'puntos' && traza?.tipo === 'linea') expect(traza.pts.at(-1)).toEqual(P.pts[0]);
});

test('measurements that one equation cannot hold are refused, and no other figure is told', () => {
  // It is the disparity that is refused, not the size: 1e8 with 5e7 is among the accepted cases,
  // while 1e5 beside the default values is not.
  const grandes: Campos[] = [{ ea: '1e9' }, { ea: 1e5 }, { eh: '1e9' }];
  for (const campos of grandes) {
    expect(da('elementos', campos).error, JSON.stringify(campos)).toContain('demasiado distintas');
  }
  const buenas: Campos[] = [
    { ea: '1e8', eb: '5e7' },
    { ea: 3, eb: 3 },
    { etipo: 'parabola', ep: -0.001 },
    { egiro: 123 },
  ];
  for (const campos of buenas) {
    expect(da('elementos', campos).error, JSON.stringify(campos)).toBeUndefined();
  }
});

test('a turned parabola is measured from its vertex, and an eccentricity out of reach is told', () => {
  const girada = (etipo: string) => da('elementos', { etipo, egiro: 30 }).pasos?.[0]?.txt;
  expect([girada('parabola'), girada('elipse')]).toEqual([
    expect.stringContaining('desde el vértice'),
    expect.stringContaining('desde el centro'),
  ]);
  const avisoDe = (xemax: string) => da('excentricidad', { xemax }).aviso;
  // A value beyond the limit is replaced by 4 and the warning says so; one within the range leaves
  // an empty string, not undefined.
  expect([avisoDe('5'), avisoDe('3')]).toEqual(['«e hasta» va aquí de 0,1 a 4: se toma 4.', '']);
});

test('another construction puts the foci on its own side, also with decimals', () => {
  const lque = meta.pestanas.flatMap((p) => [...p.campos]).find((c) => c.k === 'lque')!;
  const campos: Campos = { lque: 'dif', la: '4,5', lc: '2,5' };
  const lab = { campos, pon: (k: string, v: string) => Object.assign(campos, { [k]: v }) };
  // The handler is called directly, with the new choice already in `lque` and only `campos` and
  // `pon` to work with. The two lengths must change places with their decimal commas intact.
  (lque as { alCambiar(l: unknown): void }).alCambiar(lab);
  expect(campos).toEqual({ lque: 'dif', la: '2,5', lc: '4,5' });
});
