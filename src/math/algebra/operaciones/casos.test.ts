import '../../formulas/latex';
import { describe, expect, test, vi } from 'vitest';
import type { ContextoOperacion, DatosOperacion, EspecGrafica } from '../../../core/ajenos';
import type { Valor } from '../../../core/evaluador/valores';
import { scalar } from '../../../core/unidades/magnitud';
import { TORV } from '../../../torv';
import { Operaciones } from '.';
import { zonaFactible } from './figuras/region';

type Caso = [id: string, datos: DatosOperacion, espera: string | RegExp | number];

const VALORES: Record<string, Valor> = { v_0: scalar(4), beta: scalar(Math.PI / 6), gamma: scalar(0.6) };
const hoja = { scope: { get: (n: string) => VALORES[n] } };
const corre = (id: string, datos: DatosOperacion, ctx?: ContextoOperacion) => Operaciones.ejecutar(id, datos, ctx);

/** Everything that the user reads of a result. */
async function leido(id: string, datos: DatosOperacion): Promise<string> {
  const r = await corre(id, datos, hoja);
  if (!r.ok) return `✗ ${r.error}`;
  return [r.texto, r.latex, r.nota, ...r.pasos.flatMap((p) => [p.nombre, p.latex])].join('\n');
}

const comprueba = async ([id, datos, espera]: Caso): Promise<void> => {
  if (typeof espera !== 'number') expect(await leido(id, datos)).toMatch(espera);
  else {
    const r = await corre(id, datos, hoja);
    expect(r).toMatchObject({ ok: true, numero: expect.closeTo(espera, 9) });
  }
};

test('an angle of the sheet without unit is told with its other reading', async () => {
  const dudas = (angulo: string) => corre('razones_trigonometricas', { angulo, unidad: 'grados' }, hoja);
  expect(await dudas('γ')).toMatchObject({ numero: expect.closeTo(Math.sin(0.6), 9), dudas: [{ otra: 'γ°' }] });
  expect(await dudas('β')).toMatchObject({ dudas: [] });
});

test.each([
  ['1,5, 2,5', 8, ['1,5; 2,5']],
  ['1,5 2,5', 8, ['1,5; 2,5']],
  ['1,5; 2,5', 4, []],
  ['1,2,3, 4', 16, []],
  ['1,2, 3', 8, []],
  ['(1,2), (3,4)', 16, ['(1,2); (3,4)']],
])('the set %s: elements that may be decimals are told', async (a, numero, otras) => {
  const r = await corre('conjunto_partes', { a });
  expect(r).toMatchObject({ numero, dudas: otras.map((otra) => ({ otra })) });
});

describe('fields are read as people fill them in', () => {
  test.each<Caso>([
    ['regla_de_tres', { a: '2,5', b: 'v_0', c: '5', tipo: 'directa' }, 8],
    ['regla_de_tres', { a: '4', b: '10', c: '8', tipo: 'inversa' }, 5],
    ['porcentajes', { tipo: 'aumentar', a: '80', b: '25 %' }, 100],
    ['porcentajes', { tipo: 'variacion', a: '50', b: '65' }, 30],
    ['triangulo_rectangulo', { c: '2', A: '30°' }, Math.sqrt(3) / 2],
    ['triangulo', { a: '3 km', b: '4000 m', C: '90' }, 'a=3 km b=4 km c=5 km'],
    ['triangulo_rectangulo', { a: '3 cm', b: '4 cm' }, 'área} = 6\\,\\mathrm{cm}^{2}'],
    ['razones_trigonometricas', { angulo: 'pi/6', unidad: 'radianes' }, 0.5],
    ['razones_trigonometricas', { angulo: 'β', unidad: 'grados' }, 0.5],
    ['triangulo_rectangulo', { c: '2', A: 'π/6' }, Math.sqrt(3) / 2],
    ['angulos_convertir', { valor: 'π/6', desde: 'grados' }, Math.PI / 6],
    ['angulos_convertir', { valor: 'β', desde: 'gradianes' }, Math.PI / 6],
    ['razones_trigonometricas', { angulo: '90,0002', unidad: 'grados' }, /cuadrante II\}/],
    ['razones_trigonometricas', { angulo: '180', unidad: 'grados' }, /cot\\theta = \\text\{no definida\}/],
    ['estadistica_descriptiva', { datos: '1,5 2,5\n3,5' }, 2.5],
    ['estadistica_descriptiva', { datos: '7' }, /s=—/],
    ['estadistica_descriptiva', { datos: '1 2 2 3 3' }, /bimodal, 2 veces/],
    ['complejo_formas', { z: '-2j' }, /-2i = 2∠-90°/],
    ['complejo_formas', { z: '√3/2 + i/2' }, 1],
    ['complejo_formas', { z: '(3,5; 4)' }, /3\.5 \+ 4i/],
    ['complejo_formas', { z: '(2,5, -1)' }, /2\.5 - i/],
    ['fasores_suma', { fasores: '10 cos(wt + π/4)' }, '10∠45°'],
    ['fasores_suma', { fasores: '5 sen(377t - 45)' }, '5∠-135°'],
    ['fasores_suma', { fasores: '10 ∠ 30; 10 ∠ 210' }, '0∠0°'],
    ['impedancia_rlc', { R: '2 kΩ' }, 2000],
    ['impedancia_rlc', { L: '50 mH' }, /cos\\varphi = 0\\quad/],
    ['sistema_lineal_js', { A: '1e-12 0; 0 2e-12', b: '3e-12, 4e-12' }, 'x = 3, y = 2'],
    ['sistema_gj_js', { ecuaciones: 't + s = 3' }, /s = r.*t = 3 - r/s],
    ['raices_polinomio', { coeficientes: '1, -0.0006, 1.1e-7, -6e-12' }, '0.0001, 0.0002, 0.0003'],
    ['raices_polinomio', { coeficientes: '1, -6, 12, -8' }, /multiplicidad 3/],
    ['angulos_convertir', { valor: '10,35', desde: 'grados' }, /10\^\{\\circ\}\\,21'\\,0''/],
    ['newton_js', { expresion: 'x^3 = 2', x0: '1' }, Math.cbrt(2)],
    ['newton_js', { expresion: 'x^2 - 1e-20', x0: '1e-9' }, /^1\.0{8}\d*e-10/],
    ['newton_js', { expresion: 'log(x+2,5) - 1', x0: '3' }, /El 5 de «2,5» se leyó como la base/],
    ['simpson_js', { expresion: '1/2x', a: '1', b: '2' }, /«1\/2x» se leyó como 1\/\(2x\)/],
    ['biseccion_js', { expresion: 'x^2 - 2', a: '2', b: '0' }, /1\.4142136/],
    ['biseccion_js', { expresion: 'x - 1/3', a: '0', b: '1', tol: '2' }, /≈|approx/],
    ['trozos_a_escalones', { piezas: 'x^2\n4', cortes: '-2' }, /x - \(-2\).*H\\!\\left\(x \+ 2/s],
    ['trozos_a_escalones', { piezas: 'x^2\n2x\n4', cortes: '0; 2' }, /^x\^\{2\} \+ .*H.* \+ .*H\S*x - 2/m],
    ['trozos_a_escalones', { piezas: '1\n1\nx', cortes: '0; 2' }, /Un corte no aparece/],
    ['escalones_a_trozos', { expresion: '2heaviside(x - 1,5)' }, 'trozos(x < 1.5, 0, 2)'],
    ['escalones_a_trozos', { expresion: 'pulso(x, 0,5, 1,5)' }, 'trozos(x < 0.5, 0, x < 1.5, 1, 0)'],
    ['escalones_a_trozos', { expresion: '8.85e-12*heaviside(x - 1e-9)' }, /8\.85e-12/],
    ['anagramas', { palabra: 'Ána' }, '6'],
    ['anagramas', { palabra: '👨‍👩‍👧a' }, '2'],
    ['conteo', { tipo: 'combinaciones', n: '5', r: '7' }, 0],
    ['conteo', { tipo: 'combinaciones_con_repeticion', n: '0', r: '0' }, 1],
    ['conteo', { tipo: 'permutaciones_con_repeticion', n: '6', repeticiones: '3; 2 1' }, 60],
    ['conteo', { tipo: 'factorial', n: '30' }, /33 cifras/],
    ['vectores_operar', { u: '(3, 4) N', v: '2 m, 0 m', que: 'escalar' }, /6 J/],
    ['vectores_operar', { u: '3, 4', que: 'norma_u' }, 5],
    ['vectores_operar', { u: '5 N∠30°', v: '2 m, 0 m', que: 'escalar' }, 5 * Math.sqrt(3)],
    ['vectores_operar', { u: '1 km, 0 km', v: '3 m, 4 m', que: 'suma' }, Math.hypot(1.003, 0.004)],
    ['grupos_listar', { elementos: '0,5; 1,5; 2', tipo: 'combinaciones', r: '2' }, 3],
    ['conjuntos_operacion', { oper: 'union', a: '0,5; 1,5', b: '2' }, '{0,5, 1,5, 2}'],
    ['unidades_convertir', { valor: '20', desde: 'degC', hasta: 'degF' }, 68],
    ['unidades_convertir', { valor: '1', desde: 'Hz', hasta: 'rad/s' }, 2 * Math.PI],
    ['unidades_comprobar', { expresion: 'd = v*t^2', letras: 'd [m], v [m/s], t [s]' }, /^no es homogénea/],
    ['unidades_comprobar', { expresion: 'x = A sen(ωt)', letras: 'x [m], A [m], ω [rad/s], t [s]' }, /^homogénea/],
    ['unidades_magnitud', { magnitud: 'presion' }, /atm/],
    ['conjuntos_venn', { a: '1, 2', b: '3', u: '1, 2, 4' }, /B′ no se calcula: 3/],
    ['lineal_grafico', { problema: 'max 50x + 40y\n4e7 x + 6e7 y ≤ 1e9\n5e7 x + 1e7 y ≤ 1.1e9' }, /^z = 1169\.23/],
    ['lineal_grafico', { problema: 'max 2x + y\nx ≤ 700,5\nx + y ≤ 1000' }, /en \(700\.5, 299\.5\)/],
    ['lineal_grafico', { problema: 'Minimiza: C = 3x + 5y\nx + y ≥ 4' }, 12],
    ['lineal_grafico', { problema: 'máx. 3x + 5y\nx + y ≤ 4' }, 20],
  ])('%s %o', (...caso) => comprueba(caso));
});

describe('what cannot be answered ends in a sentence that says why', () => {
  test.each<Caso>([
    ['no_existe', {}, 'No conozco la operación «no_existe».'],
    ['regla_de_tres', { a: '0', b: '1', c: '2' }, 'El primer valor no puede ser cero.'],
    ['regla_de_tres', {}, 'Falta un número.'],
    ['raices_polinomio', { coeficientes: '0, 5' }, 'Eso no es un polinomio'],
    ['triangulo', { a: '1', b: '2', c: '5' }, 'no hay triángulo'],
    ['edo_euler_rk', { expresion: '-50(y - cos(x))', x0: '0', y0: '1', h: '0,1', n: '20' }, 'llega a -3.426e+19,'],
    ['triangulo', { a: '1 km', b: '2', C: '60' }, 'en todos los lados, o en ninguno'],
    ['triangulo', { a: '2 kg', b: '3 kg', C: '60' }, 'No se puede convertir 2 kg'],
    ['triangulo', { A: '60', B: '60', C: '60' }, 'da al menos un lado'],
    ['triangulo_rectangulo', { a: '5', c: '5' }, 'El cateto no puede ser mayor'],
    ['matriz_numerica', { A: '1 2; 3' }, 'La fila 2 tiene 1 número y la primera tiene 2.'],
    ['matriz_numerica', { A: '1, 2; 2, 4', que: 'inversa' }, 'no tiene inversa'],
    ['determinante_laplace', { A: '1 2; 3 4', k: '4' }, 'La fila 4 no existe: van de 1 a 2.'],
    ['sistema_lineal_js', { A: '1 2; 3 4', b: '1' }, 'Hay 2 ecuaciones y 1 término independiente'],
    ['lineal_grafico', { problema: 'max x + y; x - y <= 1' }, /NO está acotado.*0\.7071, 0\.7071/],
    ['lineal_grafico', { problema: 'max x + y; x + y <= -1' }, 'está vacía'],
    ['lineal_grafico', { problema: 'max x*y; x + y <= 1' }, 'las variables van sueltas'],
    ['lineal_grafico', { problema: 'max a + b + c; a <= 1' }, /DOS incógnitas; aquí hay 3/],
    ['extremos', { expresion: 'x^2', a: '1', b: '' }, 'escribe los dos extremos'],
    ['newton_js', { expresion: 'x^2 + 1', x0: '1' }, /se anula|NO convergió/],
    ['newton_js', { expresion: 'x^2 - 1', x0: '0' }, 'La derivada se anula en x = 0'],
    ['biseccion_js', { expresion: '1/(x - 1)', a: '0', b: '3' }, 'NO se anula'],
    ['biseccion_js', { expresion: 'tan(x)', a: '1', b: '2' }, 'NO se anula'],
    ['biseccion_js', { expresion: 'x^2 + 1', a: '-1', b: '1' }, 'el mismo signo'],
    ['simpson_js', { expresion: 'x', a: '0', b: '1', n: '201' }, 'Con más de 200 subintervalos'],
    ['edo_euler_rk', { expresion: '-50(y - cos(x))', h: '0.1', n: '20' }, 'INESTABLE'],
    ['edo_euler_rk', { expresion: 'y^2', y0: '1', h: '0.1', n: '20' }, 'se disparó'],
    ['trozos_a_escalones', { piezas: '1\n2\n3', cortes: '2; 1' }, 'de menor a mayor'],
    ['escalones_a_trozos', { expresion: 'dirac(x - 1)' }, 'La delta de Dirac no tiene forma a trozos'],
    ['escalones_a_trozos', { expresion: 'pulso(x,0,5,1,5)' }, 'escribe los decimales con punto'],
    ['escalones_a_trozos', { expresion: 'heaviside(x^2 - 1)' }, 'de la forma x − a'],
    ['impedancia_rlc', { L: '1', Cc: '1', f: '1/(2*pi)', conexion: 'paralelo' }, 'están en resonancia'],
    ['impedancia_rlc', { conexion: 'paralelo' }, 'no hay circuito'],
    ['fasores_suma', { fasores: '10 cos(wt); 5 cos(377t)' }, 'aquí hay 1 y 377.'],
    ['complejo_formas', { z: 'abc' }, 'No entiendo «abc»'],
    ['conteo', { n: '2.5', r: '1' }, 'n tiene que ser un número entero (has escrito 2.5).'],
    ['conteo', { tipo: 'permutaciones_con_repeticion', n: '6', repeticiones: '3, 2' }, 'suman 5 y n vale 6'],
    ['sucesion', { terminos: '3, 7, 11, 16', n: '5' }, /pasa de 4 a 5 en el término 4/],
    ['sucesion', { terminos: 'a1 = 3, 7', n: '5' }, 'sin mezclarlos'],
    ['relacion_propiedades', { pares: '', a: '1' }, 'No reconocí ningún par'],
    ['unidades_comprobar', { expresion: 'F = m*a', letras: 'F [N], m [kg]' }, 'falta la unidad de «a»'],
    ['unidades_convertir', { valor: '1', desde: 'm', hasta: 's' }, 'no son de la misma clase'],
    ['derivada', { expresion: 'x^2' }, 'El motor simbólico no está cargado'],
  ])('%s %o', async (id, datos, espera) => {
    const texto = await leido(id, datos);
    expect(texto).toMatch(/^✗/);
    await comprueba([id, datos, espera]);
  });
});

test('a method that fails shows what it did', async () => {
  const r = await corre('newton_js', { expresion: 'x^2 + 1', x0: '0.7', iter: '12' });
  expect(r).toMatchObject({ ok: false, pasos: [{}, { nombre: 'Iteraciones (12)' }] });
});

test('what reaches the engine: its own names, decimal points and letters apart; glued letters are told', async () => {
  const tareas: unknown[] = [];
  const calcula = async (tarea: unknown) => {
    tareas.push(tarea);
    return { ok: true, latex: '', texto: 'x', pasos: [], nota: 'Listo.', avisos: ['cuidado'] };
  };
  TORV.SymPy = { calcula } as unknown as typeof TORV.SymPy;
  try {
    const r = await corre('derivada', { expresion: '0,5xy + xe^x', variable: 'x', orden: '1', punto: '' });
    expect(r).toMatchObject({
      nota: '«xy» se ha leído como x·y. «xe» se ha leído como x·e. Listo. Ojo: cuidado.',
    });
    await corre('despejar', { expresion: 'V = I*λ', variable: 'I' });
    await corre('lagrange', { expresion: 'x*y', restricciones: 'x^2 + y^2 = 1, x - y = 0', variables: 'x y' });
    await corre('laplace', { expresion: "y'' + 3y' + 2y" });
    await corre('mat_traza', { A: '1,5 2; 3, a' });
    expect(tareas).toEqual([
      {
        operacion: 'derivada',
        expresion: expect.stringMatching(/^0\.5\*\(?x\*y\)? \+ x\*E\*\*x$/),
        variable: 'x',
        orden: '1',
        punto: '',
      },
      { operacion: 'despejar', expresion: 'V = I_*lamda', variable: 'I_' },
      { operacion: 'lagrange', expresion: 'x*y', restricciones: 'x**2 + y**2 = 1\nx - y = 0', variables: 'x y' },
      { operacion: 'laplace', expresion: expect.stringContaining('Derivative'), funciones: 'y' },
      { operacion: 'mat_traza', A: '1.5, 2; 3, a' },
    ]);
  } finally {
    delete TORV.SymPy;
  }
});

test.each<[id: string, datos: DatosOperacion, tarea: object]>([
  [
    'edo',
    { expresion: "y' = 0,5y", condiciones: 'y(0,5) = 1,5' },
    { expresion: "y' = 0.5y", condiciones: 'y(0.5) = 1.5' },
  ],
  ['edo', { expresion: "y'' + y = δ(t - 1,5)" }, { expresion: expect.stringMatching(/DiracDelta\(t - 1\.5\)/) }],
  ['edo_scipy', { y0: '1,5', funciones: 'y' }, { y0: '1.5' }],
  ['edo_scipy', { y0: '1,5; 2', funciones: 'x y' }, { y0: '1.5, 2' }],
  ['recurrencia', { expresion: 'a(n+1) = 0,5a(n)', condiciones: 'a(0) = 1,5' }, { condiciones: 'a(0) = 1.5' }],
  ['laplace', { expresion: 'u(t - 1,5)' }, { expresion: expect.stringMatching(/t - 1\.5/) }],
  ['resolver', { expresion: 'x!=120', variable: 'x' }, { expresion: expect.stringMatching(/^factorial\(x\) = 120$/) }],
  ['taylor', { expresion: 'sen(x)', centro: '0,5' }, { centro: '0.5' }],
  ['optimo_numerico', { variables: 'x y', inicial: '0,0' }, { inicial: '0, 0' }],
  ['sistema', { ecuaciones: 'x + y = 5, x - y = 1' }, { ecuaciones: 'x + y = 5\nx - y = 1' }],
  ['jacobiana', { expresion: 'r cos(t), r sen(t)', variables: 'r t' }, { expresion: 'r*cos(t), r*sin(t)' }],
  ['lhopital', { punto: '-infinito' }, { punto: '-inf' }],
  ['producto_escalar', { u: '1,5; 2; -4,5', v: '(1,5; 2; 3)' }, { u: '1.5, 2, -4.5', v: '1.5, 2, 3' }],
  ['divergencia', { expresion: '0,5x^2; 1,5y', variables: 'x y' }, { expresion: '0.5*x**2, 1.5*y' }],
  ['distribucion', { tipo: 'poisson', parametros: '2,5', x: '3' }, { lam: '2.5' }],
  ['distribucion', { tipo: 'normal', parametros: '', x: '3' }, { mu: '0', sigma: '1' }],
  ['lagrange', { restricciones: 'x + y = 0,5, x - z = 1,5' }, { restricciones: 'x + y = 0.5\nx - z = 1.5' }],
  ['lagrange', { restricciones: 'x+y=1,2x-z=0' }, { restricciones: 'x + y = 1\n2*x - z = 0' }],
  ['regresion', { datos: '1; 2,1\n2; 3,9' }, { datos: '1, 2.1\n2, 3.9' }],
  ['regresion', { datos: '(1, 2.1); (2, 3.9)' }, { datos: '1, 2.1\n2, 3.9' }],
  ['regresion', { datos: '(1,5; 2,1) (2; 3,9)' }, { datos: '1.5, 2.1\n2, 3.9' }],
  [
    'despejar_calcular',
    { expresion: 'v = u + a', variable: 'v', valores: 'u=2,5 a = 1,5' },
    { valores: 'u = 2.5, a = 1.5' },
  ],
])('%s hands the engine decimal points: %o', async (id, datos, tarea) => {
  const calcula = vi.fn(async () => ({ ok: true, latex: '', texto: '', pasos: [] }));
  TORV.SymPy = { calcula } as unknown as typeof TORV.SymPy;
  try {
    await corre(id, datos);
    expect(calcula).toHaveBeenCalledWith(expect.objectContaining(tarea), undefined);
  } finally {
    delete TORV.SymPy;
  }
});

test('an unbounded region is drawn up to the edge of the picture', () => {
  const dieta = [
    { a: [1, 1] as [number, number], signo: '>=' as const, b: 2, txt: '' },
    { a: [1, 0] as [number, number], signo: '>=' as const, b: 0, txt: '' },
  ];
  expect(zonaFactible(dieta, 4, 4)).toEqual(
    expect.arrayContaining([
      [4, 4],
      [2, 0],
      [0, 2],
    ]),
  );
});

test('a plot shows a lone critical point from some way off, and times that differ in their last digits', async () => {
  const calcula = async () => ({ ok: true, latex: '', texto: '3', pasos: [] });
  TORV.SymPy = { calcula } as unknown as typeof TORV.SymPy;
  try {
    expect(await corre('extremos', { expresion: '(x - 3)^2' })).toMatchObject({ grafica: { view: { x0: 0, x1: 6 } } });
  } finally {
    delete TORV.SymPy;
  }
  const r = await corre('edo_euler_rk', { expresion: 'y', x0: '2026,01', h: '0,001', n: '1' });
  expect(r).toMatchObject({ grafica: { traces: [{ datos: expect.stringMatching(/^2026\.01,1; 2026\.011,/) }, {}] } });
});

test('plots hold what the plot region reads', async () => {
  const r = await corre('biseccion_js', Operaciones.valoresPorDefecto('biseccion_js'));
  const { traces, view } = (r as { grafica: EspecGrafica }).grafica;
  expect(traces.map((t) => t.tipo)).toEqual(['fx', 'hline', 'vline', 'vline', 'vline']);
  expect(traces.map((t) => t.expr)).toEqual(['x^3 - x - 2', '0', '1', '2', expect.stringMatching(/^1\.52137/)]);
  expect(view).toEqual({ x0: 0.6, x1: 2.4, auto: true });
});
