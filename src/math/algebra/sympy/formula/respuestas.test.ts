import { expect, test } from 'vitest';
import { llano } from '../../../../core/comun/llano';
import { hoja, leido } from '../../../../core/evaluador/hoja.prueba';
import { calcula, conMotor } from '../../../../workers/sympy/motor.prueba';
import { CatalogoComandos } from '../../../formulas/catalogo-comandos';
import { hojaCon } from '../hoja.prueba';
import type { ResultadoSimbolico } from '../motor/calculo';
import { enSI } from './conValores';
import { tareaDeSentencia } from './decide';
import { conSusUnidades, sistemaConUnidades } from './medida';
import { partePegadas } from './pegadas';

/** What a formula answers, all the way from its text. */
async function responde(linea: string, ...definiciones: string[]): Promise<ResultadoSimbolico> {
  const [escrita, sitio] = hojaCon(...definiciones)(linea);
  const decidida = tareaDeSentencia(partePegadas(escrita, sitio).st, sitio);
  return 'error' in decidida ? { ok: false, error: decidida.error } : calcula(decidida.tarea);
}

/** The number that the sheet itself gives for an expression, with its letters defined above. */
function numero(expresion: string, valores: Record<string, number> = {}): number {
  const corre = hoja();
  for (const [letra, v] of Object.entries(valores)) corre(`${letra} := ${v}`);
  return Number(leido(corre(`${expresion} =`)).replace('−', '-'));
}

test('an energy E without a value is not the number e', () => {
  const [, sitio] = hojaCon('m := 3 kg', 'h := 2 s')('E = m*g*h');
  const ambito = sitio.doc!.graph.scopeFor(sitio.id!);
  expect(enSI('E/(h*m)', ['h', 'm'], ambito, ['E_', 'm', 'g', 'h'])).toBeNull();
  expect(enSI('E/(h*m)', ['h', 'm'], ambito, ['m', 'g', 'h'])).toBeCloseTo(Math.E / 6);
});

test('the constant that a question took is no hour in its answer', () => {
  const [, sitio] = hojaCon('E := 6 J')('E = h*f');
  const ambito = sitio.doc!.graph.scopeFor(sitio.id!);
  expect(enSI('E/h', ['E', 'h'], ambito, ['E_', 'h', 'f'])! / 9.0552e33).toBeCloseTo(1, 4);
});

conMotor('formulas on the real engine', () => {
  const ordenes = CatalogoComandos.escribibles().filter((f) => f.tipo === 'comando');

  test.each(ordenes.map((f) => f.ej))('the example of the help: %s', async (ejemplo) => {
    expect(await responde(ejemplo)).toMatchObject({ ok: true });
  });

  test('every function of the language means the same to the engine, or it says that it cannot use it', async () => {
    const cifras = (t: string): string => (t.match(/\d+(?:\.\d+)?/g) ?? []).map((n) => Number(n).toPrecision(4)).join();
    const enHoja = (expresion: string): string => {
      try {
        return leido(hoja()(`${expresion} =`));
      } catch {
        return '✗';
      }
    };
    const otras: string[] = [];
    const funciones = CatalogoComandos.escribibles().filter((f) => f.tipo !== 'comando' && !/:=|= deg/.test(f.ej));
    let comparadas = 0;
    for (const { ej } of funciones) {
      const expresion = ej.replace(/\s*=\s*$/, '');
      const r = await responde(`${expresion} ->`).catch((): ResultadoSimbolico => ({ ok: false, error: '' }));
      const suya = r.ok ? enHoja(r.texto) : '✗';
      const propia = enHoja(expresion);
      // An answer that is no number, or an angle, which the engine gives in radians.
      if (suya.startsWith('✗') || propia.includes('°')) continue;
      comparadas++;
      if (cifras(suya) !== cifras(propia)) otras.push(`${expresion}: ${propia}, y el motor ${suya}`);
    }
    expect(otras).toEqual([]);
    expect(comparadas).toBeGreaterThan(100);
    // more than a hundred questions, behind those of the other files
  }, 120_000);

  test('units written in an equation say what its unknown measures', async () => {
    const medida = async (linea: string, ...definiciones: string[]): Promise<string | null> => {
      const [escrita, sitio] = hojaCon(...definiciones)(linea);
      const d = tareaDeSentencia(partePegadas(escrita, sitio).st, sitio);
      if ('error' in d || !d.ecuacion) return null;
      const r = await calcula(d.tarea);
      const ambito = sitio.doc!.graph.scopeFor(sitio.id!);
      return r.ok ? (conSusUnidades(r, d.ecuacion, ambito, d.conUnidades?.nombres)?.latex ?? null) : null;
    };
    expect(await medida('10 N = 2 kg*a')).toContain('a = 5\\,\\mathrm{m/s');
    expect(await medida('F = 2 kg*a', 'F := 10 N')).toContain('a = 5\\,\\mathrm{m/s');
    expect(await medida('12 V = 3 A*R')).toContain('R = 4\\,\\mathrm{\\Omega}');
    // what the sheet has above tells the newton from a letter
    expect(await medida('10 N = m*a', 'm := 2 kg')).toContain('a = 5\\,\\mathrm{m/s');
    expect(await medida('12 V = I*R', 'R := 3 ohm')).toContain('I = 4\\,\\mathrm{A}');
    expect(await medida('20 m = x + 2 m/s*t', 't := 3 s')).toContain('x = 14\\,\\mathrm{m}');
    expect(await medida('20 m = x + (2 m)/(s)*t', 't := 3 s')).toContain('x = 14\\,\\mathrm{m}');
    expect(await medida('20 m/s = v_0 + 9.8 m/s^2*2 s')).toContain('v_{0} = 0.4');
    // a zero alone has no unit, and ½ m is half the mass, not half a metre
    const circuito = ['V_1 := 10 V', 'R_1 := 2 ohm'];
    expect(await medida('V_1 - R_1 I - 3 ohm*I = 0', ...circuito)).toContain('I = 2\\,\\mathrm{A}');
    const caida = ['h := 5 m', 'm := 2 kg'];
    for (const ley of ['m*((9.8m)/(s^2))*h = (1/2)m v^2', '(1/2)m v^2 - m*((9.8m)/(s^2))*h = 0']) {
      expect(await medida(ley, ...caida), ley).toContain('v = 9.89949\\,\\mathrm{m/s}');
    }
    expect(await medida('(1/2)m v^2 = 3 kg*((9.8m)/(s^2))*h', ...caida)).toContain('v = 12.1244');
    // units in parentheses, and beside letters that they hold
    const calor = ['Q := 1000 J', 'g := 9.8 m/s^2'];
    expect(await medida('Q = m_a*((4.18J)/((g*K)))*20K', ...calor)).toContain('m_{a} = 11.9617\\,\\mathrm{g}');
    expect(await medida('1000 J = m*4180 J/(kg*K)*20 K')).toContain('m = 0.0119617\\,\\mathrm{kg}');
    expect(await medida('P = 101325 Pa + 1000 kg/m^3*g*h', 'P := 300000 Pa', calor[1]!)).toContain('h = 20.273');
    expect(await medida('F = 9*10^9 N*((m^2)/(C^2))*Q^2/d^2', 'Q := 2 C', 'F := 4 N')).toContain('d = 94868.3');
    // an angle beside others in degrees is in degrees, with its turns
    expect(await medida('30 unidad_deg + x = 90 unidad_deg')).toContain('x = 60\\,\\mathrm{^{\\circ}}');
    expect(await medida('sin(x) = sin(t)', 't := 30 unidad_deg')).toContain(
      'x = 30\\,\\mathrm{^{\\circ}} + 360\\,\\mathrm{^{\\circ}} \\cdot n',
    );
    // apart behind its number stands a unit, also below a mass m and a number A
    expect(await medida('c^2 = (3\u2009m)^2 + (4\u2009m)^2', 'm := 5 kg')).toContain('c = 5\\,\\mathrm{m}');
    const conMasa = ['m := 50 kg', 't := 4 s'];
    expect(await medida('20\u2009m = 2t*v', ...conMasa)).toContain('v = 2.5\\,\\mathrm{m/s}');
    expect(await medida('F*4\u2009m = (1/2)m*(10\u2009m/s)^2', ...conMasa)).toContain('F = 625\\,\\mathrm{N}');
    expect(await medida('x*4\u2009V = 8\u2009C', 'V := 12 V', 'C := 5 uF')).toContain('x = 2\\,\\mathrm{F}');
    // a function of the sheet brings the units of its formula
    expect(await medida('h(t) = 0', 'h(t) := 20 m - 4.9 m/s^2*t^2')).toContain('t = 2.02031\\,\\mathrm{s}');
    const otraVelocidad = ['v := 20 m/s', 'h(t) := v*t - 5 m/s^2*t^2', 'v := 30 m/s'];
    expect(await medida('h(t) = 0', ...otraVelocidad)).toContain('t = 4\\,\\mathrm{s}');
    expect(await medida('x(t) = y(t)', 'x(t) := 20 m/s*t', 'y(t) := 1 km - 30 m/s*t')).toContain(
      't = 20\\,\\mathrm{s}',
    );
    expect(await medida('T(x) = 30 degC', 'T(x) := 20 degC + 2 degC/m*x')).toContain('x = 5\\,\\mathrm{m}');
    expect(await medida('f(t) = 8', 'f(t) := 3t^2 - 2t')).toBeNull();
    expect(await medida('3m + 2s = x')).toBeNull();
    expect(await medida('2s = v*t', 'v := 5 m/s', 't := 2 s')).toBeNull();
    expect(await medida('5t = 20')).toBeNull();
  });

  const atwood = ['m_1 := 2 kg', 'm_2 := 3000 g', 'g := 9.8 m/s^2'];
  const calor = ['m_1 := 200 g', 'm_2 := 500 g', 'T_1 := 80 °C', 'T_2 := 20 °C', 'c := 4180 J/(kg*K)'];
  test.each<[sistema: string, definiciones: string[], respuesta: string]>([
    ['T - m_1*g = m_1*a, m_2*g - T = m_2*a', atwood, 'T = 23.52 N, a = 1.96 m/s^2'],
    ['x = v_1*t, x = d - v_2*t', ['d := 300 km', 'v_1 := 80 km/h', 'v_2 := 70 km/h'], 'x = 160 km, t = 2 h'],
    ['x = 20 m/s*t, x = 100 m - 5 m/s*t', [], 'x = 80 m, t = 4 s'],
    // a temperature is read beside the others, a difference is none
    ['Q = m_1*c*(T_1 - T), Q = m_2*c*(T - T_2)', calor, 'Q = 35828.6 J, T = 37.1429 °C'],
    ['Q = m_1*c*D, D = T_1 - T_2', calor, 'Q = 50160 J, D = 60 K'],
    ['p*b = m*v, b - u = v', ['m := 3 kg', 'v := 2 m/s', 'p := 2 kg'], 'b = 3 m/s, u = 1 m/s'],
    ['5t + 2s = 20, t - s = 1', [], ''],
  ])('the system %s between quantities', async (sistema, definiciones, respuesta) => {
    const [escrita, sitio] = hojaCon(...definiciones)(`resolver(${sistema}) =`);
    const d = tareaDeSentencia(escrita, sitio);
    if ('error' in d) throw new Error(d.error);
    const r = await calcula(d.tarea);
    if (!r.ok) throw new Error(r.error);
    const latex = d.sistema && sistemaConUnidades(r, d.sistema, sitio.doc!.graph.scopeFor(sitio.id!))?.latex;
    expect(llano(latex).replace(/ (?=,)|(?<=\^) /g, '')).toBe(respuesta);
  });

  // The exact answer and the sheet's own numbers come by different roads.
  test.each([
    ['derivada(x^3*sen(x), x) =', 'deriv(x^3*sen(x), x, 2)'],
    ['integral(x*e^(-x), x, 0, 2) =', 'integ(x*e^(-x), x, 0, 2)'],
    ['(x + 1)^3*(x - 5) ->', '(x + 1)^3*(x - 5)'],
    ['(x^3 - 8)/(x - 4)/(x + 4) ->', '(x^3 - 8)/(x - 4)/(x + 4)'],
    ['sumatoria(k^2, k, 1, x) =', 'Sum(k^2, k, 1, 2)'],
    ['sqrt(50) + sen(45 unidad_deg) ->', 'sqrt(50) + sen(45 unidad_deg)'],
  ])('%s is worth what the sheet calculates', async (exacta, numerica) => {
    const r = await responde(exacta);
    if (!r.ok) throw new Error(r.error);
    expect(numero(r.texto, { x: 2 })).toBeCloseTo(numero(numerica, { x: 2 }), 4);
  });

  test.each([
    ['grad(f(1, 2)) =', '[4; 1]'],
    ['grad(f(1, 2))*[3; 4] =', '16'],
    ['abs(grad(f(1, 2))) =', 'sqrt(17)'],
    ['lap(f(1, 2)) =', '4'],
    ['grad(f(y, 2)) =', '[4*y; y**2]'],
  ])('%s is asked for in a point, and no field of a number', async (linea, texto) => {
    expect(await responde(linea, 'f(x, y) := x^2*y')).toMatchObject({ texto });
  });

  test.each([
    ['x^2 - 5x + 6', 2],
    ['x^3 - 3x + 1', 3],
    ['e^x - x - 2', 2],
    ['|x - 1| - 2', 2],
    ['2^x - 10', 1],
    ['ln(7.6x + 1.95) - 4.99', 1],
  ])('the solutions of %s = 0 make it zero', async (expresion, cuantas) => {
    const r = await responde(`${expresion} = 0 ->`);
    const raices = (r.ok && r.soluciones?.map((s) => s.x)) || [];
    expect(raices).toHaveLength(cuantas);
    for (const x of raices) expect(numero(expresion, { x: x! })).toBeCloseTo(0, 4);
  });
});
