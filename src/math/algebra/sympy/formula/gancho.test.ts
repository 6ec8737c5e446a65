import { expect, test } from 'vitest';
import type { RespuestaSimbolica } from '../../../../core/ajenos';
import type { Region } from '../../../../core/documento/tipos';
import { parse } from '../../../../core/lenguaje/sentencia';
import { isUnit } from '../../../../core/unidades/lee';
import { hojaCon } from '../hoja.prueba';
import { arma, type Contesta } from '../motor/linea.prueba';
import { creaGancho } from './gancho';

/** A formula region that keeps what it is shown. */
function regionDe(sitio: object) {
  const vistas: RespuestaSimbolica[] = [];
  const region = { ...sitio, onSymbolic: (r: RespuestaSimbolica) => vistas.push(r) } as unknown as Region;
  Object.assign(region.doc, { regions: new Map([[region.id, region]]) });
  return { region, vistas };
}

function hoja(contesta: Contesta, ...definiciones: string[]) {
  const { motor, calculo, lineas } = arma(contesta);
  const solveStatement = creaGancho(motor, calculo);
  const lee = hojaCon(...definiciones);
  const { region, vistas } = regionDe(lee('x ->')[1]);
  return { region, vistas, lineas, motor, pide: (linea: string) => solveStatement(lee(linea)[0], region) };
}

const conLatex =
  (latex: string): Contesta =>
  (p) =>
    p.accion === 'calcular' ? { res: { ok: true, latex, avisos: ['del motor'] } } : {};

test('the region sees the start, then the answer, and the next time the answer alone', async () => {
  const { pide, vistas } = hoja(conLatex('\\frac{d}{dx} x^3 = 3x^2'));
  await pide('Derivative(x^3, x) =');
  const textos = vistas.map((v) => (v.pending ? v.msg : v.ok && v.latex_corto));
  expect(textos).toEqual([
    'cargando el motor simbólico… 0 %',
    'cargando el motor simbólico… 3 % · arrancando el motor simbólico…',
    'calculando…',
    '3x^2',
  ]);
  vistas.length = 0;
  const otra = pide('Derivative(x^3, x) =');
  expect(vistas).toHaveLength(1);
  // the stored answer was not touched
  expect(await otra).toMatchObject({ latex_corto: '3x^2', avisos: ['del motor'] });
});

test('who is asked again as the answer comes keeps it, and does not wait for another', async () => {
  const { region, pide, vistas } = hoja(conLatex('x = 1'));
  const { onSymbolic } = region;
  const otras: (() => Promise<unknown>)[] = [
    () => pide('2*x = 2 ->'),
    () => Promise.resolve().then(() => pide('2*x = 2 ->')),
  ];
  const hechas: Promise<unknown>[] = [];
  region.onSymbolic = (r) => {
    onSymbolic!(r);
    if (!(r as RespuestaSimbolica).pending) hechas.push(...otras.splice(0, 2).map((otra) => otra()));
  };
  await pide('2*x = 2 ->');
  await Promise.all(hechas);
  expect(hechas).toHaveLength(2);
  expect(vistas.at(-1)).toMatchObject({ ok: true, latex: 'x = 1' });
});

test('who is asked again as soon as it waits gets the same answer', async () => {
  const { region, pide } = hoja(conLatex('x = 1'));
  const otras = [() => pide('2*x = 2 ->')];
  const hechas: Promise<unknown>[] = [];
  region.onSymbolic = () => {
    hechas.push(...otras.splice(0).map((otra) => otra()));
  };
  const primera = await pide('2*x = 2 ->');
  expect(primera).toMatchObject({ ok: true, latex: 'x = 1' });
  expect(await Promise.all(hechas)).toEqual([primera]);
});

test('an answer on its way counts with the values that the sheet has when it comes', async () => {
  const res = { ok: true, latex: 't = v/a', exactas: [{ t: 'v/a' }] };
  const { region, pide, vistas } = hoja((p) => (p.accion === 'calcular' ? { res } : {}), 'v := 30 unidad_m/unidad_s');
  const primera = pide('v = a*t -> t');
  const { graph } = region.doc;
  graph.set('d1', { statement: parse('a := 5 unidad_m/unidad_s^2', { isUnit }), order: [50, 0] });
  graph.recompute();
  await Promise.all([primera, pide('v = a*t -> t')]);
  expect(vistas.at(-1)).toMatchObject({ ok: true, latex: expect.stringMatching(/= 6\\,/) });
});

test('the name of a matrix of the sheet stands in its answer', async () => {
  const { pide } = hoja(conLatex('A^{-1} = [5]'), 'M := [1, 2; 3, 4]');
  expect(await pide('inversapasos(M) =')).toMatchObject({ latex: 'M^{-1} = [5]', latex_corto: '[5]' });
  expect(await pide('inversapasos([1, 2; 3, 5]) =')).toMatchObject({ latex: '[5]', latex_corto: '[5]' });
});

test('a page of roots in letters is shown to who asks for it', async () => {
  const raices = `x = ${'\\sqrt[3]{a}'.repeat(100)}`;
  const { region, pide } = hoja((p) => (p.accion === 'calcular' ? { res: { ok: true, latex: raices } } : {}));
  Object.assign(region, { latex: 'x^3+ax^2+1=0' });
  const motivo = { clase: 'muy-larga', letra: 'x', faltan: ['a'] };
  expect(await pide('x^3 + a*x^2 + 1 = 0')).toMatchObject({ ok: false, motivo });
  Object.assign(region, { latex: 'x^3+ax^2+1=0\\to x' });
  expect(await pide('x^3 + a*x^2 + 1 = 0 -> x')).toMatchObject({ latex: raices });
});

test('what was solved in letters is shown with the values of the sheet and their units', async () => {
  const resuelta = (letra: string, ...exactas: string[]): Contesta => {
    const res = { ok: true, latex: `${letra} = …`, exactas: exactas.map((x) => ({ [letra]: x })) };
    return (p) => (p.accion === 'calcular' ? { res } : {});
  };
  const conFuerza = hoja(resuelta('a', 'F/m'), 'F := 10 unidad_N', 'm := 2 unidad_kg');
  const r = await conFuerza.pide('F = ma ->');
  expect(r).toMatchObject({ latex: 'a = … = 5\\,\\mathrm{m/s^{2}}' });
  // F := 10 N says what «ma» is
  expect('avisos' in r && r.avisos).toBeFalsy();
  const conEnergia = hoja(resuelta('v', '-sqrt(2*E/m)', 'sqrt(2*E/m)'), 'E := 9 unidad_J', 'm := 2 unidad_kg');
  expect(await conEnergia.pide('E = 1/2*m*v^2 ->')).toMatchObject({ latex: expect.stringMatching(/^v = -3.*v = 3/) });
  // a function keeps the speed that it was written with
  const caida = ['v := 20 unidad_m/unidad_s', 'g := 10 unidad_m/unidad_s^2', 'h(t) := v*t - g*t^2/2'];
  const conFuncion = hoja(resuelta('t', 'v/g'), ...caida, 'v := 30 unidad_m/unidad_s');
  expect(await conFuncion.pide("h'(t) = 0 ->")).toMatchObject({ latex: 't = … = 2\\,\\mathrm{s}' });
  // an angle in degrees too, also where the sheet has one of that name
  const trabajo = ['W := 100 unidad_J', 'F := 20 unidad_N', 'd := 10 unidad_m', 'theta := 45 unidad_deg'];
  for (const hay of [3, 4]) {
    const conAngulo = hoja(resuelta('theta', 'acos(W/(F*d))'), ...trabajo.slice(0, hay));
    expect(await conAngulo.pide('W = F*d*cos(theta) -> theta')).toMatchObject({
      latex: 'theta = … = 1.0472\\,\\mathrm{rad} = 60\\,\\mathrm{^{\\circ}}',
    });
  }
  const conDos = hoja(resuelta('theta', '2*pi - acos(W/(F*d))', 'acos(W/(F*d))'), ...trabajo);
  const dosAngulos = await conDos.pide('W = F*d*cos(theta) -> theta');
  expect(dosAngulos).toMatchObject({ latex: expect.stringMatching(/= 300\\,.*= 60\\,/) });
  // without a value for m there is only the formula
  const sinMasa = hoja(resuelta('a', 'F/m'), 'F := 10 unidad_N');
  expect(await sinMasa.pide('F = ma -> a')).toMatchObject({
    latex: 'a = …',
    avisos: expect.arrayContaining([expect.stringContaining('sin unidades')]),
  });
});

test('notices about the reading follow those of the engine, also behind a refusal', async () => {
  const { pide } = hoja(conLatex('1'));
  expect(await pide('factor(2ax + 2ay) =')).toMatchObject({
    avisos: ['del motor', expect.stringContaining('a·x'), expect.stringContaining('a·y')],
  });
  expect(await pide('series(x + ax) =')).toMatchObject({ ok: false, avisos: [expect.stringContaining('a·x')] });
});

test('of two quick edits only the last is calculated and shown', async () => {
  const { pide, vistas, lineas } = hoja(conLatex('1'));
  const vieja = pide('factor(x^2) =');
  const nueva = pide('factor(x^3) =');
  await Promise.all([vieja, nueva]);
  expect(vistas.filter((v) => !v.pending)).toHaveLength(1);
  const tareas = lineas[0]!.pedidos.flatMap((p) => (p.accion === 'calcular' ? [p.tarea.expresion] : []));
  expect(tareas).toEqual(['x**3']);
});

test('the same question asked again while it is being answered goes on', async () => {
  const { pide, vistas, lineas } = hoja(conLatex('1'));
  const una = pide('factor(x^2) =');
  expect(await Promise.all([una, pide('factor(x^2) =')])).toMatchObject([{ ok: true }, { ok: true }]);
  expect(vistas.filter((v) => !v.pending)).toHaveLength(1);
  expect(lineas[0]!.pedidos.filter((p) => p.accion === 'calcular')).toHaveLength(1);
});

test('a search that came to no end is taken up when the formula is typed anew, not with each change of the sheet', async () => {
  const { pide, region, lineas } = hoja((p) => (p.accion === 'calcular' ? { res: { ok: true, aMedias: true } } : {}));
  const cuantas = (): number => lineas[0]!.pedidos.filter((p) => p.accion === 'calcular').length;
  const vista = await pide('factor(x^2) =');
  Object.assign(region, { _symbolic: vista });
  expect([await pide('factor(x^2) ='), cuantas()]).toEqual([vista, 1]);
  Object.assign(region, { _symbolic: null });
  await pide('factor(x^2) =');
  expect(cuantas()).toBe(2);
});

test('a formula that found no engine is answered once there is one', async () => {
  let hayRed = false;
  const { pide, vistas, motor } = hoja((p, l) =>
    p.accion === 'init' && !hayRed ? { ok: false, msg: 'Failed to fetch' } : conLatex('1')(p, l),
  );
  expect(await pide('factor(x^2) =')).toMatchObject({ ok: false });
  hayRed = true;
  await motor.arranca();
  await expect.poll(() => vistas.at(-1)).toMatchObject({ ok: true, latex: '1' });
});
