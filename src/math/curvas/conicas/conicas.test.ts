/*
 * Holds the conic routines to exact texts in tables and to plain geometry in random loops. Most
 * data passes through the coefficients of Ax² + Bxy + Cy² + Dx + Ey + F = 0: functions, elements
 * or five points give them, and the analysis, tangents, drawings and written equations start from
 * them. The random loops build a conic from known elements and compare what comes back with those
 * elements, using bounds that do not depend on its size. Their seeds are fixed, so a failing case
 * repeats on the next run.
 */
import { describe, expect, it } from 'vitest';
import { mulberry32 } from '../../../core/numerico/azar';
import type { P2 } from '../../../kits/plano/tipos';
import { Conicas } from '.';
import type { Coeficientes, Elementos, TipoPropia } from './tipos';

const { analiza, coefDe, desdeElementos, ecuacionTex, porCincoPuntos, rectaTex, tangentes } = Conicas;

const de = (A: number, B: number, C: number, D: number, E: number, F: number): Coeficientes => ({ A, B, C, D, E, F });
const UNIDAD = de(1, 0, 1, 0, 0, -1);
const TIPOS: TipoPropia[] = ['circunferencia', 'elipse', 'hiperbola', 'parabola'];

describe('equations', () => {
  // The texts also fix scale and sign: the first row is multiplied by 36 to clear its fractions
  // and -xy + 1 turns into xy - 1, yet the line y - 2x keeps its negative first coefficient.
  it.each<[(x: number, y: number) => number, string]>([
    [(x, y) => (x - 2) ** 2 / 4 + (y + 1) ** 2 / 9 - 1, '9x^2 + 4y^2 - 36x + 8y + 4 = 0'],
    [(x, y) => x * x + y * y - Math.PI, 'x^2 + y^2 - 3.14159 = 0'],
    [() => 0, '0 = 0'],
    [(x, y) => y - 2 * x, '-2x + y = 0'],
    [(x, y) => -x * y + 1, 'xy - 1 = 0'],
    // Large ones, which near the origin are all rounding.
    [(x, y) => (x * x) / 400 ** 2 + (y * y) / 300 ** 2 - 1, '9x^2 + 16y^2 - 1440000 = 0'],
    [(x, y) => (x * x) / 149.6e6 ** 2 + (y * y) / 149.58e6 ** 2 - 1, '0.999733x^2 + y^2 - 22374200000000000 = 0'],
  ])('%s is read as it stands', (f, tex) => expect(ecuacionTex(coefDe(f))).toBe(tex));

  // For the turned ellipse, (x + y)²/50 + (y - x)²/18 = 1 times 225 gives 17x² - 16xy + 17y² =
  // 225. The two small circles lie on either side of the 1e-12 below which ecuacionTex drops a
  // term: 1e-10 can stay as the constant, but 1e-14 would vanish, so that equation must come
  // multiplied by 1e14.
  it.each<[Elementos, string]>([
    [{ tipo: 'circunferencia', h: 1, k: 2, a: 3 }, 'x^2 + y^2 - 2x - 4y - 4 = 0'],
    [{ tipo: 'parabola', p: 1, eje: 'y' }, 'x^2 - 4y = 0'],
    [{ tipo: 'elipse', a: 5, b: 3, giro: 45 }, '17x^2 - 16xy + 17y^2 - 225 = 0'],
    [{ tipo: 'circunferencia', a: 1e-5 }, 'x^2 + y^2 - 10^{-10} = 0'],
    [{ tipo: 'circunferencia', a: 1e-7 }, '100000000000000x^2 + 100000000000000y^2 - 1 = 0'],
  ])('%o gives its equation', (o, tex) => expect(ecuacionTex(desdeElementos(o))).toBe(tex));

  // The cubic scaled by 1e-10 must still be refused, so the test for second degree has to be
  // relative to the size of the function's values.
  it.each([
    [() => coefDe((x, y) => x ** 3 + y), 'no es de segundo grado'],
    [() => coefDe((x, y) => 1e-10 * (x ** 3 + y * y)), 'no es de segundo grado'],
    [() => coefDe((x) => 1 / (x + 1)), 'no da un número en (-1, 0).'],
    [() => desdeElementos({ tipo: 'parabola' }), 'El parámetro p no puede ser 0'],
    [() => desdeElementos({ tipo: 'elipse', a: 2, b: 0 }), 'Los semiejes a y b tienen que ser positivos.'],
  ])('refuses what is none: %s', (f, mensaje) => expect(f).toThrow(mensaje));
});

// The square of the first value is 32 = 4²·2, hence 4√2; 2.5 = 5/2 gives √10/2 once the root
// leaves the denominator. The two tiny values are within tolerance of the fraction 0, which
// `fraccion` rejects, so they fall through to decimals.
it.each<[number, string]>([
  [-5.656854249492381, '-4\\sqrt{2}'],
  [Math.sqrt(2.5), '\\tfrac{\\sqrt{10}}{2}'],
  [-0.75, '-\\tfrac{3}{4}'],
  [1 / 160000, '0.00000625'],
  [1.5e-7, '1.5 \\cdot 10^{-7}'],
  [Number.NaN, '\\text{—}'],
])('%d is written %s', (x, tex) => expect(Conicas.numTex(x)).toBe(tex));

describe('five points', () => {
  const CIRCULO: P2[] = [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
    [0.6, 0.8],
  ];

  it('finds the same conic far from the origin', () => {
    expect(porCincoPuntos(CIRCULO)).toEqual(UNIDAD);
    // Expanding (x - 10⁴)² + (y - 10⁴)² - 1 gives F = 2·10⁸ - 1 = 199999999. The comparison has no
    // tolerance, so losing that single unit fails.
    expect(porCincoPuntos(CIRCULO.map(([x, y]) => [x + 1e4, y + 1e4]))).toEqual(de(1, 0, 1, -2e4, -2e4, 199999999));
  });

  // In the last row four points lie on y = x, and that line together with any line through (9, 0)
  // is a conic through all five.
  it.each<[P2[], string]>([
    [CIRCULO.slice(1), 'exactamente cinco'],
    [[...CIRCULO.slice(1), [Number.NaN, 0]], 'no tiene coordenadas'],
    [[...CIRCULO.slice(1), [0, -1]], 'Los puntos 3 y 5 coinciden'],
    [[1, 2, 3, 4, 9].map((x) => [x, x === 9 ? 0 : x]), 'INFINITAS'],
  ])('refuses %j', (pts, mensaje) => expect(() => porCincoPuntos(pts)).toThrow(mensaje));
});

describe('analysis', () => {
  it('gives back the elements of any conic, of any size, place and turn', () => {
    const azar = mulberry32(45);
    for (let i = 0; i < 2000; i++) {
      const tipo = TIPOS[i % 4]!;
      // Sizes run from 1e-4 to 1e8. Below, b stays under 0.9a, which keeps an ellipse away from a
      // circle and `a` as its longer semiaxis.
      const a = 10 ** (azar() * 12 - 4);
      const o = {
        tipo,
        a,
        b: a * (0.1 + 0.8 * azar()),
        p: azar() < 0.5 ? a : -a,
        h: 100 * a * (azar() - 0.5),
        k: 100 * a * (azar() - 0.5),
        giro: Math.floor(azar() * 12) * 15,
      };
      const R = analiza(desdeElementos(o));
      // Signed distance from the centre, or from the vertex of a parabola, to one focus along the
      // turned axis; a negative p puts the focus on the other side.
      const c = {
        circunferencia: 0,
        elipse: Math.sqrt(a * a - o.b * o.b),
        hiperbola: Math.hypot(a, o.b),
        parabola: o.p,
      }[tipo];
      const g = (o.giro * Math.PI) / 180;
      const foco = [o.h + c * Math.cos(g), o.k + c * Math.sin(g)] as const;
      const cerca = (p: P2 | null | undefined, [x, y]: readonly [number, number]) =>
        Math.hypot(p![0] - x, p![1] - y) < 1e-6 * a;
      expect(R.tipo, JSON.stringify(o)).toBe(tipo);
      expect(cerca(R.centro ?? R.vertice, [o.h, o.k]), JSON.stringify(o)).toBe(true);
      // A circle comes back with an empty list of foci. For the others any match will do, since
      // the order of the two foci depends on the angle the analysis chose.
      if (tipo !== 'circunferencia')
        expect(
          R.focos.some((f) => cerca(f, foco)),
          JSON.stringify(o),
        ).toBe(true);
      if (tipo === 'elipse') expect(R.b! / o.b).toBeCloseTo(1, 6);
    }
  });

  it.each<[Coeficientes, string, string[]]>([
    [de(1, 0, -1, 0, 0, 0), 'secantes', ['y = x', 'y = -x']],
    [de(1, 0, 0, 0, 0, -4), 'paralelas', ['x = -2', 'x = 2']],
    [de(1, 2, 1, 0, 0, 0), 'doble', ['y = -x']],
    [de(1, 0, 1, -2, 0, 1), 'punto', []],
    [de(1, 0, 1, 0, 0, 1), 'vacia', []],
    [de(1, 0, 0, 0, 0, 4), 'vacia', []],
    [de(0, 0, 0, 1, 2, 3), 'noConica', ['y = -\\tfrac{1}{2}x - \\tfrac{3}{2}']],
  ])('%o is of the type %s', (c, tipo, rectas) => {
    const R = analiza(c);
    expect([R.tipo, (R.rectas ?? []).map(rectaTex)]).toEqual([tipo, rectas]);
  });

  // Dividing by 36 leaves Y²/4 - X²/9 = 1, so c = √13 and the directrices are at ±4/√13. Index 1
  // is the positive one, because the negative side is listed first.
  it('writes asymptotes, directrices and the equation in its own axes', () => {
    const R = analiza(de(4, 0, -9, 0, 0, 36));
    expect(R.asintotas.map(rectaTex)).toEqual(['y = \\tfrac{2}{3}x', 'y = -\\tfrac{2}{3}x']);
    expect(R.directrices.map(rectaTex)[1]).toBe('y = \\tfrac{4\\sqrt{13}}{13}');
    expect(R.canonicaTex).toBe('\\dfrac{Y^2}{4} - \\dfrac{X^2}{9} = 1');
  });
});

describe('tangents', () => {
  it.each<[Coeficientes, P2, string, string[]]>([
    [
      UNIDAD,
      [2, 0],
      'fuera',
      ['y = -\\tfrac{\\sqrt{3}}{3}x + \\tfrac{2\\sqrt{3}}{3}', 'y = \\tfrac{\\sqrt{3}}{3}x - \\tfrac{2\\sqrt{3}}{3}'],
    ],
    [UNIDAD, [1, 0], 'sobre', ['x = 1']],
    [UNIDAD, [0, 0], 'centro', []],
    [UNIDAD, [0.5, 0], 'dentro', []],
    [de(1, 0, 0, 0, -1, 0), [0, 0], 'sobre', ['y = 0']],
    // On an asymptote: one tangent, and the asymptote itself.
    [de(0, 1, 0, 0, 0, -1), [2, 0], 'fuera', ['y = -x + 2']],
    [de(1, 0, -1, 0, 0, 0), [0, 0], 'singular', []],
    [de(1, 0, -1, 0, 0, 0), [3, 3], 'sobre', ['y = x']],
    [de(1, 0, -1, 0, 0, 0), [3, 1], 'dentro', []],
  ])('%o from %j: %s', (c, P, posicion, rectas) => {
    const t = tangentes(c, P);
    expect([t.posicion, t.rectas.map(rectaTex)]).toEqual([posicion, rectas]);
    // A result without lines must carry a note. B is 1 only in the row of xy = 1, where the single
    // tangent needs one too.
    expect(!!t.nota).toBe(rectas.length === 0 || (c.B === 1 && P[1] === 0));
  });

  it('touches the conic wherever it lies, and tells inside from outside', () => {
    const azar = mulberry32(7);
    for (let i = 0; i < 4000; i++) {
      const tipo = TIPOS[i % 4]!;
      const a = 10 ** (azar() * 6 - 2);
      const b = tipo === 'circunferencia' ? a : a * (0.2 + 0.8 * azar());
      const [h, k, giro] = [(azar() - 0.5) * 1e4 * a, (azar() - 0.5) * 1e4 * a, azar() * 180];
      const [u, v] = [azar() * 6 - 3, azar() * 6 - 3];
      // Here u and v are the point's own coordinates in units of the semiaxes, or of p for both in
      // a parabola. Each expression is 0 on the curve and positive outside, so its sign gives the
      // expected position.
      const fuera = {
        circunferencia: u * u + v * v - 1,
        elipse: u * u + v * v - 1,
        hiperbola: 1 - u * u + v * v,
        parabola: v * v - 4 * u,
      }[tipo];
      // With centres up to 5000a from the origin, rounding could change the verdict for a point
      // almost on the curve, so that band is skipped.
      if (Math.abs(fuera) < 0.01) continue;
      const c = desdeElementos({ tipo, a, b, p: a, h, k, giro });
      const [co, si] = [Math.cos((giro * Math.PI) / 180), Math.sin((giro * Math.PI) / 180)];
      const [X, Y] = [a * u, (tipo === 'parabola' ? a : b) * v];
      const t = tangentes(c, [h + X * co - Y * si, k + X * si + Y * co]);
      expect(t.posicion, JSON.stringify({ tipo, a, b, h, k, giro, u, v })).toBe(fuera > 0 ? 'fuera' : 'dentro');
      for (const r of t.rectas) {
        // The gradient at the point of contact is the line's normal.
        const [x, y] = r.toca;
        const [gx, gy] = [2 * c.A * x + c.B * y + c.D, c.B * x + 2 * c.C * y + c.E];
        // The cross product over both lengths is the sine of the angle between the normals, so one
        // bound serves all sizes.
        const seno = (r.a * gy - r.b * gx) / (Math.hypot(r.a, r.b) * Math.hypot(gx, gy));
        expect(Math.abs(seno)).toBeLessThan(1e-3);
      }
    }
  });
});

describe('drawings', () => {
  it('keep to the curve where the window shows little of it', () => {
    // The points nearly fit y = 0.1x², and the conic through them is so large that the window
    // holds only a small arc of it.
    const pts: P2[] = [
      [1, 0.1],
      [0, 0],
      [-1, 0.1001],
      [2, 0.4],
      [3, 0.899],
    ];
    const c = porCincoPuntos(pts);
    const R = analiza(c);
    expect(R.a).toBeGreaterThan(100);
    const linea = Conicas.muestras(R, { x0: -2, x1: 4, y0: -2, y1: 3 }).flat();
    for (const [x, y] of pts) {
      // Finds the segment whose ends lie on both sides of x; the limit on y rejects a crossing on
      // a distant part of the curve. The height is then interpolated along that segment.
      const i = linea.findIndex((p, j) => j > 0 && (p[0] - x) * (linea[j - 1]![0] - x) <= 0 && Math.abs(p[1] - y) < 1);
      const [p, q] = [linea[i - 1]!, linea[i]!];
      expect(Math.abs(p[1] + ((q[1] - p[1]) * (x - p[0])) / (q[0] - p[0]) - y)).toBeLessThan(0.005);
    }
  });

  it('leave the window on both branches of a hyperbola, without joining them', () => {
    const ramas = Conicas.muestras(analiza(de(1, 0, -1, 0, 0, -1)), { x0: -5, x1: 5, y0: -5, y1: 5 });
    expect(ramas.map((r) => r.length)).toEqual([241, 241]);
    expect(ramas.map((r) => r.every(([x]) => x > 0))).toEqual([true, false]);
    // The smaller |y| of the two ends exceeds 5, so each branch leaves the window at both ends.
    for (const r of ramas) expect(Math.min(Math.abs(r[0]![1]), Math.abs(r.at(-1)![1]))).toBeGreaterThan(5);
  });
});

it('an eccentricity gives its radius and its name', () => {
  expect([0, 0.5, 1, 2].map(Conicas.polarTipo)).toEqual(['circunferencia', 'elipse', 'parabola', 'hiperbola']);
  expect(Conicas.polar(0.5, 2, 0)).toBe(2);
});
