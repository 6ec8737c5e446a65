import '../../core/evaluador';
import { expect, test } from 'vitest';
import { scalar } from '../../core/unidades/magnitud';
import type { Lugar } from '../plot/tipos';
import { acercada, girada, INICIAL, orbitada, saneaCamara, VISTAS } from './camara';
import { errorDeTodas, leeTernas, muestrea } from './muestrea';
import { conEjemplos, normaliza, saneaTrazo, trazoNuevo } from './registro';
import { Ejes } from './sostiene';
import type { Datos3D, Trazo3D } from './tipos';
import { construyeDisposicion, type Tema3D, trazasMotor3D } from './traduce';
import { lineasDeVolumen } from './volumen';

const ambito = { get: (n: string) => (n === 'a' ? scalar(2) : undefined) };
const lugar: Lugar = { ambito, ctx: {}, hoja: {} };
const trazo = (datos: Partial<Trazo3D>): Trazo3D => saneaTrazo({ ...datos });
const una = (datos: Partial<Trazo3D>) => muestrea([trazo(datos)], lugar)[0]!;
const p3 = (x: number, y: number, z: number) => ({ x, y, z });

test('traces from anywhere', () => {
  const casos: [object, object][] = [
    [{ tipo: 'curva', nu: 10_000 }, { nu: 4000 }],
    [
      { nu: 10_000, nv: 0, opacidad: 0, grosor: -2, color: 'red;background:url(x)', u: '2x' },
      { nu: 200, nv: 50, opacidad: 1, grosor: 3, color: null, u: 'x' },
    ],
    [
      { nu: 1, u0: null, u1: 'infinito', expr: 5 },
      { nu: 2, u0: -4, u1: 4, expr: '5' },
    ],
    [{ tipo: 'revolucion', eje: 'z' }, { eje: 'x' }],
    [{ tipo: 'corte', eje: 'z' }, { eje: 'z' }],
  ];
  for (const [crudo, sano] of casos) expect(saneaTrazo(crudo as never)).toMatchObject(sano);
  expect(normaliza({ type: 'plot3d', traces: [null] }).traces).toEqual([trazoNuevo()]);
  // another kind brings its example, and leaves alone what the user wrote
  const escrito = { expr: 'sin(x)*cos(y)', expr2: 't^2', ejemplos: ['expr', 'expr2'] } satisfies Partial<Trazo3D>;
  expect(conEjemplos(trazo({ tipo: 'curva', ...escrito }))).toMatchObject({
    expr: 'cos(t)',
    expr2: 't^2',
    expr3: 't/4',
    ejemplos: ['expr', 'expr3'],
  });
  expect(conEjemplos(trazo({ tipo: 'curva', ...escrito, ejemplos: [] })).expr).toBe('sin(x)*cos(y)');
});

test('views', () => {
  expect(saneaCamara({ eye: p3(0, 0, 0) })).toBeNull();
  expect(saneaCamara({ eye: p3(0, 0, 2), up: p3(0, 0, 1), projection: {} })).toEqual({
    eye: p3(0, 0, 2),
    up: p3(0, 1, 0),
    center: p3(0, 0, 0),
  });
  expect([acercada(INICIAL, 100), acercada(INICIAL, 0.01)]).toEqual([null, null]);
  expect(girada(INICIAL, Math.PI).eye.x).toBeCloseTo(-1.4);
});

test('each kind gives its numbers', () => {
  const sup = una({ expr: 'a*x + y', nu: 3, nv: 2 }).datos as Datos3D & { clase: 'superficie' };
  expect([sup.x, sup.y, sup.z]).toEqual([
    [-4, 0, 4],
    [-4, 4],
    [
      [-12, -4, 4],
      [-4, 4, 12],
    ],
  ]);
  for (const tipo of ['param', 'curva', 'campo', 'puntos', 'revolucion']) {
    expect(muestrea([trazoNuevo(tipo)], lugar)[0], tipo).toMatchObject({
      error: null,
      datos: { clase: expect.any(String) },
    });
  }
  const casos: [Partial<Trazo3D>, string | null, string | null][] = [
    // the edge of a dome is no error
    [{ expr: 'sqrt(9 - x^2 - y^2)' }, null, 'En parte de la malla no se pudo calcular'],
    [{ expr: '[x; y]' }, 'La expresión no da un número sino una matriz', null],
    [{ expr: 'g(x)*y' }, '«g» no es una función de la hoja', null],
    [{ expr: 'z := x' }, 'Escribe solo la expresión', null],
    [{ tipo: 'puntos', datos: '1,2; 3' }, 'No reconocí ternas', null],
    [{ tipo: 'corte', expr: '1' }, 'necesita una superficie', null],
    [{ tipo: 'param', expr: 'x*y', expr2: 'u', expr3: 'v', u: 'u', v: 'v' }, '«x» todavía no tiene', null],
    [{ tipo: 'nubes' }, 'Esta versión no dibuja', null],
  ];
  for (const [datos, error, aviso] of casos) {
    const s = una(datos);
    for (const [dice, texto] of [
      [error, s.error],
      [aviso, s.aviso],
    ]) {
      if (dice) expect(texto, JSON.stringify(datos)).toContain(dice);
      else expect(texto, JSON.stringify(datos)).toBeNull();
    }
    expect(errorDeTodas([s])).toBe(s.error);
  }
  expect(leeTernas('1 2 3 4 5 6 7', lugar)).toEqual([
    [1, 2, 3],
    [4, 5, 6],
  ]);
});

test('a plane cuts the surface where it stands', () => {
  const cortes = (['x', 'y', 'z'] as const).map((eje) => trazo({ tipo: 'corte', eje, expr: 'a' }));
  const [, ...series] = muestrea([trazo({ expr: 'x^2 + y^2' }), ...cortes], lugar);
  for (const { datos } of series) {
    const { curva } = datos as Datos3D & { clase: 'plano' };
    const lejos = curva!.x
      .map((x, i) => Math.abs(x ** 2 + curva!.y[i]! ** 2 - curva!.z[i]!))
      .filter((d) => !Number.isNaN(d));
    expect(lejos.length).toBeGreaterThan(50);
    expect(Math.max(...lejos)).toBeLessThan(1e-2);
  }
});

test('volumes of solids of revolution', () => {
  const casos: [Partial<Trazo3D>, number | undefined][] = [
    [{ expr: 'sqrt(x)', u0: 0, u1: 4 }, 8 * Math.PI],
    [{ expr: '1', u0: 0, u1: 1, eje: 'y' }, Math.PI],
    [{ expr: '-1', u0: -1, u1: 0, eje: 'y' }, Math.PI],
    [{ expr: '1', u0: -1, u1: 1, eje: 'y' }, undefined],
  ];
  for (const [datos, V] of casos) {
    const t = trazo({ tipo: 'revolucion', ...datos });
    const s = una(t);
    if (V === undefined) expect([s.volumen, s.aviso]).toEqual([undefined, expect.stringContaining('eje de giro')]);
    else expect(s.volumen).toBeCloseTo(V, 6);
    expect(lineasDeVolumen([t], [s]).length).toBe(V === undefined ? 0 : 1);
  }
});

test('what the package is given', () => {
  const tema = { color: (c: string) => c } as Tema3D;
  const traces = [trazoNuevo('curva'), trazo({ expr: 'x', label: 'x<a y b>c' }), trazo({ expr: 'x + 100' })];
  const datos = normaliza({
    type: 'plot3d',
    traces,
    opts: { mismaEscala: true, xlab: '<a href="#">x</a>', zlab: 'v_0' },
  });
  const piezas = trazasMotor3D(datos, muestrea(traces, lugar), tema);
  expect(piezas.map((p) => [p.showlegend, p.showscale, p.cmin, p.cmax])).toEqual([
    [true, undefined, undefined, undefined],
    [false, true, -4, 104],
    [false, false, -4, 104],
  ]);
  expect(piezas[1]!.name).toBe('x&lt;a y b&gt;c');
  const marco = JSON.stringify(construyeDisposicion(datos.opts, null, tema));
  expect(marco).toContain('<\u200ba');
  expect(marco).toContain('"v<sub>0</sub>"');
});

test('a viewer who walks around from above starts where he stood, and never goes over the top', () => {
  // seen from above, y is up in the picture: the viewer comes down in front of it
  const baja = orbitada(VISTAS.xy[1], 0, -Math.PI / 4);
  expect([baja.eye.x, baja.eye.y, baja.eye.z]).toEqual([
    expect.closeTo(0),
    expect.closeTo(-2.2 * Math.SQRT1_2),
    expect.closeTo(2.2 * Math.SQRT1_2),
  ]);
  const { eye, up } = orbitada(INICIAL, 1, 9);
  expect([up.z, Math.hypot(eye.x, eye.y) > 0, Math.hypot(eye.x, eye.y, eye.z)]).toEqual([
    1,
    true,
    expect.closeTo(Math.hypot(1.4, 1.4, 1.1)),
  ]);
});

test('the axes stay while a value changes, and grow for what would be cut off', () => {
  const conA = (traces: Trazo3D[], valores: number[]) => {
    const ejes = new Ejes();
    return valores.map((a) => {
      const series = muestrea(traces, { ...lugar, ambito: { get: (n) => (n === 'a' ? scalar(a) : undefined) } });
      return ejes.para(traces, series)?.z.map((z) => Number(z.toPrecision(3)));
    });
  };
  const [, unPoco, mucho] = conA([trazo({ expr: 'a*(x^2 + y^2)' })], [1, 1.5, 4]);
  expect([unPoco, mucho]).toEqual([
    [-0.986, 33],
    [-0.986, 33],
  ]);
  expect(conA([trazo({ expr: 'a*cos(x)*cos(y)' })], [1, 2])[1]![1]).toBeGreaterThan(2.5);
  expect(conA([trazo({ expr: 'a*x' })], [0, 1, 2]).slice(1)).toEqual([
    [-12, 12],
    [-12, 12],
  ]);
});
