import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { parse } from '../../core/lenguaje/sentencia';
import { isUnit } from '../../core/unidades/registro';
import { el } from '../../kits/dom';
import '../../math/vectores/rotulos';
import '../math';
import type { ClaseTrazo, TrazoGrafica } from '../../core/ajenos';
import { tarjeta as deslizador } from '../slider/tarjeta';
import { PlotRegion } from '.';
import { Cambios } from './edita/cambios';
import { TIPOS } from './ejemplos';
import { trazoNuevo } from './registro';

let doc: Document;
let g: PlotRegion;
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const campo = (nombre: string): HTMLInputElement => document.querySelector(`[aria-label="${nombre}"]`)!;
const enAjustes = async (clave: string, escrito: string): Promise<void> => {
  g.edita();
  if (!document.querySelector('.torv-plot-ajustes'))
    [...document.querySelectorAll('button')].find((b) => b.textContent === 'Ajustes')!.click();
  const borde = document.querySelector<HTMLInputElement>(`[data-clave="${clave}"]`)!;
  borde.focus();
  borde.select();
  await userEvent.keyboard(`${escrito}{Enter}`);
};
const escribe = (cambios: Partial<TrazoGrafica>): void => {
  g.escribe({ traces: [{ ...g.ahora.traces[0]!, ...cambios }] });
  g._commitNow();
};
const fotogramas = async (n = 3): Promise<void> => {
  for (let i = 0; i < n; i++) await new Promise((listo) => requestAnimationFrame(listo));
};

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '700px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'plot', id: 'g', x: 10, y: 10, w: 460, h: 320, traces: [{ tipo: 'fx', expr: 'q·x' }] }],
  });
  g = doc.regions.get('g') as PlotRegion;
  doc.select(['g']);
  doc.recompute();
});

test('a plot follows the names that it reads', () => {
  expect(g.series[0]!.error).toContain('«q»');
  doc.graph.set('q', { statement: parse('q := 2', { isUnit }), order: [0, 0] });
  doc.recompute();
  expect([g.series[0]!.error, g.series[0]!.ys!.at(-1)]).toEqual([null, 12]);
});

test.each([
  ['q·x', { name: 'q', x: 10, y: 5 }],
  ['a·x^2 + x', { name: 'a', x: 10, y: 5 }],
  ['x^2', { name: 'x' }],
])('a new slider beside the plot of %s is the letter that it waits for, above it', (expr, nace) => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr }] });
  doc.recompute();
  const boton = deslizador.cinta![0]!;
  expect(typeof boton.nace === 'function' && boton.nace(doc)).toEqual(nace);
});

test('an angle of the sheet that lacks its ° is told below the curves', () => {
  const dice = (expr: string, alfa: string): string => {
    doc.graph.set('a', { statement: parse(`alpha := ${alfa}`, { isUnit }), order: [0, 0] });
    g.commit({ traces: [{ ...g.ahora.traces[0]!, expr }] });
    doc.recompute();
    const nota = document.querySelector<HTMLElement>('.torv-plot-nota')!;
    return nota.hidden ? '' : nota.textContent;
  };
  const aviso = /^«tg» se calculó con 30 radianes, no con grados\. Si son grados, ponles el signo °\.$/;
  expect(dice('x·tg(α)', '30')).toMatch(aviso);
  expect(dice('x·tg(α)', '30*deg')).toBe('');
  expect(dice('x·tg(α)', '30')).toMatch(aviso);
  expect(['sen(x)', 'sen(x − 10)', 'sen(20x)', 'x·sen(α)'].map((expr) => dice(expr, '2'))).toEqual(['', '', '', '']);
});

test('a letter that the next exercise gives again beside the plot is told as soon as it stands there', async () => {
  g.commit({ x: 400, y: 200 });
  const pon = (y: number, latex: string) => doc.add({ type: 'math', x: 10, y, latex });
  pon(10, 'q:=2');
  pon(60, 'm:=4');
  pon(200, 'm:=5');
  doc.recompute();
  await fotogramas();
  const nota = document.querySelector<HTMLElement>('.torv-plot-nota')!;
  expect(nota.hidden).toBe(true);
  pon(300, 'q:=3');
  doc.recompute();
  await fotogramas();
  expect(nota.textContent).toMatch(/^«q» se define otra vez más abajo, y aquí se usa q = 2:/);
});

test('who comes to a plot with the keyboard hears what is drawn in it', async () => {
  g.aplicaLinea('x^2 - 4');
  await vi.waitFor(() => {
    doc.select([]);
    doc.select(['g']);
    expect(g.el!.ariaLabel).toMatch(/^Gráfica\. x² − 4\. x de/);
  });
});

test('what is typed is drawn, is one step, and half a formula takes nothing away', async () => {
  g.aplicaLinea('x^2 - 4');
  g.edita('expr0');
  const formula = campo('Fórmula en x');
  await userEvent.fill(formula, 'x^2 - 9 +');
  await vi.waitFor(() => expect(g.series[0]!.error).toContain('No entiendo'));
  expect(g.series[0]!.formas.length).toBe(1);
  expect(document.querySelector('.torv-plot-fila .torv-plot-aviso')!.textContent).toContain('No entiendo');
  await userEvent.fill(formula, 'x^2 - 9');
  await vi.waitFor(() => expect(g.data.traces[0]!.expr).toBe('x^2 - 9'));
  expect([pasos().at(-1), g.series[0]!.error, g.data.view.x0 < -3]).toEqual(['Editar la gráfica', null, true]);
  await userEvent.keyboard('{Control>}z{/Control}');
  // whoever rests for long at the half formula finds it again on the way back
  if (formula.value.endsWith('+')) await userEvent.keyboard('{Control>}z{/Control}');
  expect([formula.value, g.data.traces[0]!.expr]).toEqual(['x^2 - 4', 'x^2 - 4']);
});

test('a typed law finds its variable, its unit and the name of its value', () => {
  const define = (...textos: string[]): void => {
    for (const [i, t] of textos.entries()) {
      const statement = parse(t, { isUnit });
      doc.graph.set(`d${i}`, { statement, order: [i, 0] });
    }
    doc.recompute();
  };
  define('P_0 := 100000 Pa', 'Q := 1', 'k := 250 N/m', 'v_0 := 20 m/s', 'g := 9.8 m/s^2', 'm := 2 kg', 'f := 2');
  const casos: [linea: string, variable: string, unidad: string, titulo: string, en1: number][] = [
    ['F = k x [0, 1]', 'x', 'm', 'F', 250],
    ['v_0 t - 1/2 g t^2 [0, 1]', 't', 's', '', 15.1],
    ['E_p = m g h [0, 1]', 'h', 'm', 'E_p', 19.6],
    ['T = 2π sqrt(L/g) [0, 1]', 'L', 'm', 'T', 2.00709],
    ['5sen(2πft) [0, 0.125]', 't', '', '', 5],
    ['y = 3x [0, 1]', 'x', '', '', 3],
    ['P = P_0 + 1000 kg/m^3*9,8 m/s^2*h [0, 1]', 'h', 'm', 'P', 109800],
    ['F = 9*10^9 N*m^2/C^2*Q/d^2 [0, 1]', 'd', 'm', 'F', 9e9],
    // what the brackets name runs, though the sheet has a value for it
    ['h(m) = 2m+1 [0, 1]', 'm', '', 'h', 3],
    ['P(Q) = 12/Q [0, 1]', 'Q', '', 'P', 12],
    ['y(x) = Q·x [0, 1]', 'x', '', '', 1],
  ];
  for (const [linea, variable, xunit, ylab, en1] of casos) {
    g.aplicaLinea(linea);
    doc.recompute();
    expect([linea, g.series[0]!.error]).toEqual([linea, null]);
    expect([g.data.traces[0], g.data.opts.ylab]).toMatchObject([{ variable, xunit }, ylab]);
    expect(g.series[0]!.ys!.at(-1)).toBeCloseTo(en1, 4);
  }
  g.commit({ opts: { ...g.data.opts, ylab: 'Peso' } });
  g.aplicaLinea('F = k x [0, 1]');
  expect(g.data.opts.ylab).toBe('Peso');
});

test('what a class writes without units or blanks is drawn as it is meant', () => {
  for (const [i, t] of ['v := 20 m/s', 'alpha := 30*deg', 'm := 5*kg'].entries())
    doc.graph.set(`d${i}`, { statement: parse(t, { isUnit }), order: [i, 0] });
  doc.recompute();
  const traza = (linea: string) => {
    g.aplicaLinea(linea);
    doc.recompute();
    const { tipo, variable, xunit } = g.data.traces[0]!;
    return [g.series[0]!.error, tipo, variable, xunit, g.series[0]!.unidad];
  };
  expect(traza('v·t-4,9t²')).toEqual([null, 'fx', 't', 's', 'm']);
  expect([g.data.view.x0 >= -1, g.data.view.x1 < 10, g.data.view.y1 > 15]).toEqual([true, true, true]);
  expect(traza('r=1+cos α')).toEqual([null, 'polar', 'α', '', '']);
  expect(traza('senx')).toEqual([null, 'fx', 'x', '', '']);
  expect(traza('2·x+α')).toEqual([null, 'fx', 'x', 'deg', '°']);
  g.aplicaLinea('3 m·x');
  doc.recompute();
  expect(document.querySelector('.torv-plot-nota')!.textContent).toContain('«m» se leyó como tu variable');
});

test('a law of letters that all have a value says so, and runs over one with a press', () => {
  for (const [i, t] of ['V := 12', 'R := 4'].entries())
    doc.graph.set(`d${i}`, { statement: parse(t, { isUnit }), order: [i, 0] });
  doc.recompute();
  g.aplicaLinea('I = V/R');
  doc.recompute();
  const nota = document.querySelector<HTMLElement>('.torv-plot-nota')!;
  expect([nota.hidden, nota.textContent]).toEqual([
    false,
    'La curva no depende de «x»: «V», «R» valen lo que dice la hoja.Recorrer VRecorrer R',
  ]);
  nota.querySelectorAll('button')[1]!.click();
  doc.recompute();
  expect([g.data.traces[0]!.variable, g.data.opts.ylab, nota.hidden]).toEqual(['R', 'I', true]);
  // a current that a circuit drew is meant to be level
  doc.update('g', { traces: [{ ...g.data.traces[0]!, expr: 'V/(1 mV)', variable: 't' }] });
  doc.recompute();
  expect(nota.textContent).toBe('');
});

test('names of many curves leave the plane its room; a single one is seen whole', () => {
  const alto = (clase: string): HTMLElement => document.querySelector(clase)!;
  const larga = (k: number): string => `sin(${k}x + 1)·exp(-x/${k + 20})·(x^2 + 3x + 1)/(x^4 + 1)`;
  doc.update('g', { traces: [{ ...g.data.traces[0]!, expr: larga(1) }] });
  doc.recompute();
  const { scrollHeight, clientHeight } = alto('.torv-plot-leyenda');
  expect(scrollHeight).toBe(clientHeight);
  doc.update('g', { traces: Array.from({ length: 20 }, (_, k) => ({ ...g.data.traces[0]!, expr: larga(k) })) });
  doc.recompute();
  expect(alto('.torv-plot-lienzo').clientHeight).toBeGreaterThan(0.55 * 320);
});

test('a row reads what the line above it reads', async () => {
  g.aplicaLinea('sin(x)');
  g.agregarTrazo();
  const fila = (): HTMLInputElement => document.querySelector('[data-clave="expr1"]')!;
  const casos: [escrito: string, queda: string, tipo: string][] = [
    ['y = −x+5', '−x+5', 'fx'],
    ['h(t) = 20t − 5t^2', '20t − 5t^2', 'fx'],
    ['e^-0,5x·cos(6x)', 'e^(-0,5x)·cos(6x)', 'fx'],
    ['tg 40º x', 'tg(40º) x', 'fx'],
    ['x^2 + y^2 = 4', 'x^2 + y^2 = 4', 'implicita'],
  ];
  for (const [escrito, queda, tipo] of casos) {
    await userEvent.fill(fila(), escrito);
    await userEvent.keyboard('{Enter}');
    await vi.waitFor(() => expect(g.series[1]!.error, escrito).toBeNull());
    fila().blur();
    expect([escrito, fila().value, g.ahora.traces[1]!.tipo]).toEqual([escrito, queda, tipo]);
  }
  expect(g.ahora.traces[0]!.expr).toBe('sin(x)');
});

test('a formula alone leaves its row the kind and the range that it has', async () => {
  const fila = (): HTMLInputElement => document.querySelector('[data-clave="expr0"]')!;
  for (const [tipo, escrito] of [
    ['polar', 'q·cos(3θ)'],
    ['gy', 'q·y'],
    ['gy', 'y^2 +'],
    ['fx', 'x^2 +'],
  ] as const) {
    g.commit({ traces: [{ ...g.ahora.traces[0]!, tipo, expr: '', t0: 0, t1: 1 }] });
    g.edita('expr0');
    await userEvent.fill(fila(), escrito);
    await userEvent.keyboard('{Enter}');
    expect(g.ahora.traces, escrito).toMatchObject([{ tipo, t0: 0, t1: 1 }]);
  }
  await userEvent.fill(fila(), 'r = 2cos(3θ)');
  await userEvent.keyboard('{Enter}');
  expect(g.ahora.traces[0]!.tipo).toBe('polar');
});

test.each([
  ['polar', 'x^2 [0;3]', { tipo: 'fx', t0: 0, t1: 3 }],
  ['polar', 'y^2 - 4', { tipo: 'fx', variable: 'y' }],
  ['gy', 'x^2 + y^2 - 4', { tipo: 'implicita' }],
  ['fx', 'cos(3θ) [0; 3]', { tipo: 'polar', t0: 0, t1: 3 }],
  ['implicita', '1/x', { tipo: 'fx' }],
])('in the row of a curve of kind %s, %s is in letters of another one', async (tipo, escrito, es) => {
  g.commit({ traces: [{ ...trazoNuevo(tipo), expr: '1' }] });
  g.edita('expr0');
  await userEvent.fill(document.querySelector('[data-clave="expr0"]')!, escrito);
  await userEvent.keyboard('{Enter}');
  expect(g.ahora.traces).toMatchObject([es]);
});

test('every kind of curve runs over the letter that it is written in', async () => {
  const dice = () => [g.series[0]!.error, g.ahora.traces[0]!.variable];
  const lineas: [linea: string, variable: string][] = [
    ['riemann: t^2 [0, 2]', 't'],
    ['área: s^2, s [0, 1]', 's'],
    ['trozos: -t [-3, 0); t^2 [0, 3]', 't'],
    ['v(t) = {2t si t < 3; 6 si t >= 3}', 't'],
    ['t^2 + y^2 = 4', 't'],
    ['xy = 4', 'x'],
    ['campo: t - y', 't'],
    ['campo: -y, x', 'x'],
  ];
  for (const [linea, variable] of lineas) {
    g.aplicaLinea(linea);
    doc.recompute();
    expect([linea, ...dice()]).toEqual([linea, null, variable]);
  }
  g.aplicaLinea('v(t) = 3t^2');
  for (const tipo of ['area', 'trozos', 'implicita', 'campo', 'riemann']) {
    g.cambiaTipo(0, tipo);
    doc.recompute();
    expect([tipo, ...dice()]).toEqual([tipo, null, 't']);
  }
  g.edita('expr0');
  await userEvent.fill(campo('Función que se suma'), 'v(s) = s^2 + 1');
  await vi.waitFor(() => expect([g.ahora.traces[0]!.expr, ...dice()]).toEqual(['s^2 + 1', null, 's']));
});

test('a number that is still to come runs in no field, equation or circle', async () => {
  doc.graph.set('x', { statement: parse('x := 7', { isUnit }), order: [0, 0] });
  const pide = { variable: 'x', error: expect.stringContaining('«q»') };
  for (const linea of ['campo: -q·y', 'x^2 + y^2 = q', 'f(x) = {q si x < 1; 2 si x >= 1}']) {
    g.aplicaLinea(linea);
    doc.recompute();
    expect([linea, { variable: g.ahora.traces[0]!.variable, error: g.series[0]!.error }]).toEqual([linea, pide]);
  }
  // below a t, r = t is a circle
  doc.graph.set('t', { statement: parse('t := 4', { isUnit }), order: [0, 1] });
  g.aplicaLinea('r = t');
  doc.recompute();
  expect([g.ahora.traces[0]!.variable, g.series[0]!.error]).toEqual(['θ', null]);
  g.aplicaLinea('r = 2cos(3θ)');
  g.edita('expr0');
  await userEvent.keyboard('q');
  expect(g.ahora.traces[0]).toMatchObject({ expr: 'q', variable: 'θ' });
});

test('a line replaces the plot in one step; one that cannot be read changes nothing', () => {
  expect(g.aplicaLinea('sin(x); cos(x) rojo')).toBe(true);
  expect([pasos(), g.data.traces.length]).toEqual([['Escribir la gráfica'], 2]);
  expect(g.aplicaLinea('= 25')).toBe(false);
  doc.history.undo();
  expect([g.data.traces[0]!.expr, g.data.marker]).toEqual(['q·x', null]);
});

test('Escape throws away what stands in the line, and leaves the plot as it was', async () => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr: 'sin(x)' }] });
  g.edita();
  await userEvent.keyboard('x^3{Escape}');
  g.edita();
  expect([g.ahora.traces[0]!.expr, campo('Escribe la gráfica en una línea').value]).toEqual(['sin(x)', '']);
});

test('what was left in the line of a closed card is drawn by no later step', async () => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr: 'sin(x)' }] });
  g.aplicaLinea('x^3');
  g.edita();
  await userEvent.keyboard('cos(x{Tab}{Escape}');
  doc.history.undo();
  g._commitNow();
  expect(g.data.traces[0]!.expr).toBe('sin(x)');
});

test('a branch ends at a number, and the next one begins there', async () => {
  g.aplicaLinea('trozos: x [0, 1)');
  g.edita('mas0');
  document.querySelector<HTMLElement>('[data-clave="mas0"]')!.click();
  const annade = (): void =>
    [...document.querySelectorAll('button')].find((b) => b.textContent === 'Añadir pieza')!.click();
  await userEvent.fill(campo('Hasta'), '2pi');
  await userEvent.fill(campo('Hasta'), 'abc');
  campo('Hasta').blur();
  expect([campo('Hasta').value, g.ahora.traces[0]!.piezas[0]!.b]).toEqual(['6,28319', 2 * Math.PI]);
  await userEvent.fill(campo('Hasta'), '2,5');
  annade();
  expect(g.ahora.traces[0]!.piezas.map(({ a, b }) => [a, b])).toEqual([
    ['0', 2.5],
    [2.5, 4.5],
  ]);
});

test('of what is no number for the end of a curve, nothing stays', async () => {
  g.commit({ traces: [{ ...g.data.traces[0]!, t1: 3 }] });
  g.edita('mas0');
  document.querySelector<HTMLElement>('[data-clave="mas0"]')!.click();
  await userEvent.click(campo('hasta'));
  await userEvent.keyboard('{Control>}a{/Control}500 ms');
  expect(g.ahora.traces[0]!.t1).toBe(500);
  await userEvent.tab();
  expect([campo('hasta').value, g.data.traces[0]!.t1]).toEqual(['3', 3]);
});

test('a row says what its kind is for as soon as it is chosen', async () => {
  g.edita('tipo0');
  await userEvent.selectOptions(campo('Clase del trazo 1'), 'distribucion');
  expect(document.querySelector('.torv-plot-ayuda')!.textContent).toContain('Elige la distribución');
  await userEvent.fill(campo('Parámetro μ: un número o un nombre de la hoja'), '2');
  await vi.waitFor(() => expect(g.ahora.traces[0]!.par1).toBe('2'));
});

test('a kind is found by the first letters of its name', async () => {
  g.edita('tipo0');
  await userEvent.keyboard('riem');
  await vi.waitFor(() => expect(g.data.traces[0]!.tipo).toBe('riemann'));
});

test('who goes on with Tab is in the fields of the kind just chosen', async () => {
  g.edita('tipo0');
  await userEvent.keyboard('dis{Tab}bin{Tab}20{Tab}0,3{Enter}');
  expect(g.data.traces[0]).toMatchObject({ dist: 'binomial', par1: '20', par2: '0,3' });
});

test('the mark of a row chooses its colour', async () => {
  g.edita();
  const elige = async (color: string): Promise<string | null> => {
    await userEvent.click(campo('Color del trazo 1'));
    await userEvent.click(document.querySelector(`.torv-popover [title="${color}"]`)!);
    expect([document.querySelector('.torv-popover'), document.activeElement]).toEqual([
      null,
      campo('Color del trazo 1'),
    ]);
    return g.data.traces[0]!.color;
  };
  expect([await elige('Color 3'), await elige('Color automático')]).toEqual(['var(--torv-serie-3)', null]);
  await userEvent.click(campo('Color del trazo 1'));
  await userEvent.fill(campo('Elegir otro color'), '#ff8800');
  expect([document.querySelector('.torv-popover'), g.data.traces[0]!.color]).toEqual([null, '#ff8800']);
});

test('a colour chosen while a formula waits in the line is that of its curve', async () => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr: 'sin(x)' }] });
  g.edita();
  await userEvent.keyboard('x^2');
  await userEvent.click(campo('Color del trazo 1'));
  await userEvent.click(document.querySelector('.torv-popover [title="Color 3"]')!);
  await vi.waitFor(() => expect(g.ahora.traces[0]!.expr).toBe('x^2'));
  expect(g.ahora.traces[0]!.color).toBe('var(--torv-serie-3)');
});

test('branches that nobody has touched are made of the formula as it is now', () => {
  const con = (expr: string): string[] => {
    g.commit({ traces: [{ ...g.ahora.traces[0]!, expr }] });
    g.cambiaTipo(0, 'trozos');
    return g.ahora.traces[0]!.piezas.map((p) => p.expr);
  };
  expect(con('x^2 - 3')).toEqual(['x^2 - 3', '']);
  g.cambiaTipo(0, 'fx');
  expect(con('x^3 + 1')).toEqual(['x^3 + 1', '']);
  const [una, otra] = g.ahora.traces[0]!.piezas;
  g.commit({ traces: [{ ...g.ahora.traces[0]!, piezas: [una!, { ...otra!, expr: '2x' }] }] });
  g.cambiaTipo(0, 'fx');
  expect(con('5x')).toEqual(['x^3 + 1', '2x']);
});

test('the window belongs to whoever moves it, for one step', async () => {
  g.aplicaLinea('x^2+y^2 = 25');
  await fotogramas(6);
  const v = g.plot!.getView();
  // the whole circle, and it is round
  expect([v.x0 < -5, v.x1 > 5, v.y0 < -5, v.y1 > 5]).toEqual([true, true, true, true]);
  g.aplicaLinea('x^3');
  await fotogramas();
  const antes = pasos().length;
  g.plot!.setView({ x0: 100, x1: 110 });
  await vi.waitFor(() => expect(g.series[0]!.xs![0]).toBeCloseTo(100));
  await vi.waitFor(() => expect(pasos().slice(antes)).toEqual(['Cambiar vista']));
  expect(g.data.view).toMatchObject({ x0: expect.closeTo(100), auto: false });
  doc.history.undo();
  expect(g.plot!.getView().x0).toBeCloseTo(g.data.view.x0);
});

test.each([
  ['histograma', { datos: '70 80 90 65' }, [65, 90]],
  ['puntos', { datos: '1,10; 8,80' }, [1, 8]],
  ['polar', { expr: '4cos(θ)' }, [0, 4]],
  ['implicita', { expr: 'x^2 + y^2 = 100' }, [-10, 10]],
  ['param', { expr: '5cos(t)' }, [-5, 5]],
  ['riemann', { expr: 'x', t1: 20 }, [0, 20]],
  ['distribucion', { par1: 100 }, [97, 103]],
] as const)('what is written after %s was chosen is seen whole', (tipo, cambios, [a, b]) => {
  g.quitarTrazo(0);
  g.cambiaTipo(0, tipo);
  escribe(cambios);
  expect([g.data.view.x0 <= a, g.data.view.x1 >= b]).toEqual([true, true]);
});

test('other data leave a height that was typed, and are seen; another formula leaves its logarithmic axis', async () => {
  g.quitarTrazo(0);
  g.cambiaTipo(0, 'histograma');
  await enAjustes('y1', '12');
  escribe({ datos: '70 80 90 65' });
  const { x0, x1, y1 } = g.data.view;
  expect([x0 <= 65, x1 >= 90, y1]).toEqual([true, true, 12]);
  g.aplicaLinea('2^x');
  g.commit({ view: { ...g.data.view, logy: true } });
  escribe({ expr: '3^x' });
  expect(g.data.view.logy).toBe(true);
});

test('a value that leaves the window of its data widens it while it is there, unless the range was typed', async () => {
  const con = (ultima: number): number => {
    doc.graph.set('q', { statement: parse(`q := [7, 8, 9, ${ultima}]`, { isUnit }), order: [0, 0] });
    doc.recompute();
    return g.vista.x0;
  };
  con(7);
  g.aplicaLinea('histograma: q');
  const antes = con(7);
  expect([antes > 0, con(0) <= 0, con(7)]).toEqual([true, true, antes]);
  await enAjustes('x0', '5');
  expect(con(0)).toBe(5);
});

test('arrows with equal scales are seen as before once a value is what it was', async () => {
  const con = async (q: number): Promise<number> => {
    doc.graph.set('q', { statement: parse(`q := ${q}`, { isUnit }), order: [0, 0] });
    doc.recompute();
    await fotogramas();
    return g.plot!.getView().y1;
  };
  await con(1);
  g.quitarTrazo(0);
  g.cambiaTipo(0, 'argand');
  escribe({ datos: 'q + 2i' });
  const antes = await con(1);
  expect(await con(30)).toBeGreaterThan(antes);
  expect(await con(1)).toBeCloseTo(antes);
});

test('«Editar» begins in the first of several curves, which the line would all replace, behind its text', async () => {
  const foco = (): string | undefined => {
    g.edita();
    return (document.activeElement as HTMLElement).dataset.clave;
  };
  g.aplicaLinea('x^2; 2x + 3');
  expect(foco()).toBe('expr0');
  await userEvent.keyboard('+1{Enter}');
  expect(g.data.traces.map((t) => t.expr)).toEqual(['x^2+1', '2x + 3']);
  g.aplicaLinea('x^3');
  expect(foco()).toBe('linea');
});

test('heights to which somebody moved the plane stay for other data, at once and later', () => {
  g.quitarTrazo(0);
  g.cambiaTipo(0, 'histograma');
  const view = { ...g.data.view, y0: 2, y1: 8 };
  g.escribe({ view }, 0);
  for (const datos of ['70 80 90 65', '70 80 90 100']) {
    escribe({ datos });
    expect(g.data.view).toEqual(view);
  }
});

test.each([
  ['x^2/40', 0.5],
  ['x^2 + 20', 40],
])('heights that were typed hold for %s only if they show some of it', async (expr, hasta) => {
  await enAjustes('y0', '-0.5');
  await enAjustes('y1', '0.5');
  escribe({ expr });
  expect(g.data.view.y1).toBe(hasta);
});

test('the next formula finds its window also in a sheet that was opened again', () => {
  g.quitarTrazo(0);
  escribe({ expr: 'x^2' });
  const antes = g.data.view.x1;
  doc.load(doc.serialize());
  g = doc.regions.get('g') as PlotRegion;
  escribe({ expr: 'sin(x)' });
  expect([antes, g.data.view.x1]).toEqual([4, 6]);
});

test('a lower edge that was typed holds, and lets the upper one follow the curve', async () => {
  await enAjustes('y0', '0');
  escribe({ expr: '20x - 5x^2' });
  expect([g.vista.y0, g.vista.y1 > 20]).toEqual([0, true]);
});

test('equal scales show a line that runs above their window', () => {
  g.commit({ view: { ...g.data.view, iguales: true, aMano: ['iguales'] } });
  escribe({ expr: '0,5x + 12' });
  doc.recompute();
  expect([g.vista.iguales, g.vista.y0 < 12, g.vista.y1 > 12]).toEqual([true, true, true]);
});

test('a plot that was zoomed goes back to the heights of its curve', async () => {
  g.aplicaLinea('sin(x)');
  await fotogramas(6);
  const antes = g.plot!.getView();
  g.plot!.setView({ x0: 0, x1: 1, y0: 0, y1: 1 });
  await vi.waitFor(() => expect(g.data.view.x1).toBeCloseTo(1));
  g.restablecer();
  expect([g.plot!.getView(), antes.y1 < 2]).toEqual([antes, true]);
});

test('while a value of the sheet moves, a line gets steeper, and a circle stays in sight', () => {
  const con = (q: number): typeof g.vista => {
    doc.graph.set('q', { statement: parse(`q := ${q}`, { isUnit }), order: [0, 0] });
    doc.recompute();
    return g.vista;
  };
  con(0.9);
  const antes = g.vista;
  expect(con(9.1)).toMatchObject({ y0: antes.y0, y1: antes.y1 });
  // another formula is another plot
  g.commit({ traces: [{ ...g.data.traces[0]!, expr: 'q·x + 1' }] });
  doc.recompute();
  expect(g.vista.y1).toBeGreaterThan(40);
  g.aplicaLinea('x^2 + y^2 = q^2');
  con(30);
  expect([g.vista.x1 > 30, g.vista.y1 > 30, g.series[0]!.aviso]).toEqual([true, true, null]);
  const grande = g.vista.y1;
  expect(con(5).y1).toBe(grande);
  g.aplicaLinea('r = 1/cos θ');
  expect(con(6).y1).toBeLessThan(50);
});

test('a logarithmic axis of temperatures counts in kelvin, and says so', () => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr: '20 °C + 70 K·exp(-x)' }] });
  doc.recompute();
  const eje = () => (g.contenido()[0] as { svg(): string }).svg();
  expect(eje()).toContain('(°C)');
  g.commit({ view: { ...g.data.view, logy: true } });
  doc.recompute();
  expect(eje()).toContain('(K)');
  expect(eje()).not.toContain('(°C)');
});

test.each([
  ['25 mA·exp(-x)', '5', '20,5', [0.005, 0.0205], '(mA)'],
  ['20 °C + 70 K·exp(-x)', '-10', '95', [263.15, 368.15], '(°C)'],
  ['70·exp(-x)', '-10', '95', [-10, 95], ''],
])('the limits of %s are typed in the unit of its axis', async (expr, de, a, si, unidad) => {
  g.commit({ traces: [{ ...g.data.traces[0]!, expr }] });
  doc.recompute();
  g.edita();
  [...document.querySelectorAll('button')].find((b) => b.textContent === 'Ajustes')!.click();
  const borde = (clave: string) => document.querySelector<HTMLInputElement>(`[data-clave="${clave}"]`)!;
  for (const [clave, escrito] of [['y0', de] as const, ['y1', a] as const]) {
    borde(clave).focus();
    borde(clave).select();
    await userEvent.keyboard(`${escrito}{Enter}`);
  }
  const { y0, y1 } = g.data.view;
  expect([y0, y1].map((y) => Number(y.toFixed(6)))).toEqual(si);
  expect([borde('y0').value, borde('y1').value]).toEqual([de, a]);
  expect(borde('y0').title).toBe(`y de ${unidad}`.trim());
});

test('a curve that begins at its highest value is seen from there', () => {
  g.aplicaLinea('25·exp(-x) [0, 30]');
  expect(g.vista.y1).toBeGreaterThan(25);
  expect(g.vista.y1).toBeLessThan(35);
  for (const [curva, hasta, alto] of [
    ['100·exp(-x)', 12, 100],
    ['1/(x+1)', 10, 1],
    ['80·exp(-3x)', 6, 80],
  ] as const) {
    g.aplicaLinea(curva);
    g.commit({ view: { ...g.data.view, x0: 0, x1: hasta, auto: true } });
    doc.recompute();
    expect([curva, g.vista.y1 >= alto, g.vista.y1 < 1.3 * alto]).toEqual([curva, true, true]);
  }
  g.aplicaLinea('1/x');
  g.commit({ view: { ...g.data.view, x0: 0, x1: 10, auto: true } });
  doc.recompute();
  expect(g.vista.y1).toBeLessThan(20);
});

test('the window does not run away while a name changes', () => {
  g.aplicaLinea('x^2 + y^2 = 25; x = y^2; x = 2');
  g.commit({ view: { ...g.data.view, auto: true, iguales: false } });
  const alto = g.vista.y1;
  for (let i = 0; i < 20; i++) {
    doc._registra(g);
    doc.recompute();
  }
  expect(g.vista.y1).toBe(alto);
});

test('a point moves along its curve; a marker outlives no curve', () => {
  g.aplicaLinea('x^2; 2x');
  g.toggleMarcador();
  const c = new Cambios(g);
  c.arrastra('mk', 0, 1.5);
  g._commitNow();
  expect([g.data.marker!.x, pasos().at(-1)]).toEqual([1.5, 'Mover marcador']);
  g.commit({ marker: { ...g.data.marker!, trace: 1 } });
  g.mueveTrazo(0, 1);
  expect(g.data.marker!.trace).toBe(0);
  g.mueveTrazo(0, 1);
  g.quitarTrazo(0);
  expect([g.data.marker!.trace, g.data.traces[0]!.expr]).toEqual([0, '2x']);
  g.quitarTrazo(0);
  expect([g.data.traces.map((t) => t.expr), g.data.marker, pasos().at(-1)]).toEqual([['sin(x)'], null, 'Vaciar trazo']);
});

test('the kinds that the arrow keys pass take away no typed function, and no data', () => {
  const pasa = (hasta: ClaseTrazo): void => {
    const clases: string[] = TIPOS.map(([tipo]) => tipo);
    for (const tipo of clases.slice(clases.indexOf(g.ahora.traces[0]!.tipo) + 1, clases.indexOf(hasta) + 1))
      g.cambiaTipo(0, tipo);
  };
  g.aplicaLinea('x^2 + 3');
  pasa('riemann');
  expect(g.ahora.traces[0]).toMatchObject({ tipo: 'riemann', expr: 'x^2 + 3' });
  g.commit({ traces: [{ ...g.ahora.traces[0]!, tipo: 'puntos', expr: '', datos: '1,2; 3,5' }] });
  pasa('histograma');
  expect(g.ahora.traces[0]).toMatchObject({ tipo: 'histograma', datos: '1,2; 3,5' });
});

test('dragged limits do not pass each other', () => {
  g.aplicaLinea('distribucion: normal');
  g.commit({ traces: [{ ...g.data.traces[0]!, desde: -1, hasta: 1 }] });
  new Cambios(g).arrastra('lim0', 0, 5);
  expect(g.ahora.traces[0]!.desde).toBeLessThanOrEqual(1);
  expect(g.ahora.traces[0]!.desde).toBeGreaterThan(0.99);
});

test('a curve that becomes a law is seen in the window of the law', () => {
  g.aplicaLinea('x^2+y^2 = 2500');
  g.cambiaTipo(0, 'distribucion');
  expect(g.data.view).toMatchObject({ auto: false, iguales: false });
  expect([g.data.view.x1 < 6, g.data.view.y1 < 1]).toEqual([true, true]);
});

test('data from a spreadsheet keep their decimal commas', async () => {
  g.cambiaTipo(0, 'puntos');
  g.edita('expr0');
  const datos = campo('Pares x,y, o el nombre de una matriz');
  datos.select();
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', '1,5\t2,25\n2,5\t6,25\n');
  const pega = (en: HTMLElement): boolean =>
    en.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  pega(datos);
  g._commitNow();
  expect(g.data.traces[0]!.datos).toBe('1.5,2.25; 2.5,6.25');
  const linea = campo('Escribe la gráfica en una línea');
  pega(linea);
  expect(linea.value).toBe('1.5,2.25; 2.5,6.25');
});

test('a picture has white paper and what the screen shows; the data are those of the sheet', () => {
  document.documentElement.dataset.theme = 'dark';
  g.aplicaLinea('x/4 [0, 1]');
  doc.recompute();
  const svg = g.toSVG();
  delete document.documentElement.dataset.theme;
  expect(svg).toMatch(/^<svg /);
  expect(svg).not.toMatch(/#0f1a28/i);
  expect(g.csv().split('\n').slice(0, 2)).toEqual(['# x/4', '0\t0']);
  expect(g.csv()).toMatch(/\n1\t0,25$/);
});

test('records from outside are mended', () => {
  const r = doc.create({
    type: 'plot',
    traces: [null, { expr: 3, color: 'red;background:url(x)', variable: '2x', n: 'a', piezas: [null] }, 7] as never,
    view: { x0: 5, x1: 5, y0: null, auto: 1 },
    marker: { x: 'a' },
  }) as PlotRegion;
  expect(r.data.traces).toMatchObject([{ tipo: 'fx', expr: '3', color: null, variable: 'x', n: 0, piezas: [] }]);
  expect(r.data).toMatchObject({ view: { x0: -6, x1: 6, y0: -4, auto: true }, marker: null, w: 460, h: 320 });
  expect(PlotRegion.validateData(r.serialize())).toMatchObject({ traces: r.data.traces, view: r.data.view });
});

test('a plot that leaves the sheet takes its plane along, and comes back as it was', async () => {
  g.aplicaLinea('x^2 + y^2 = 25');
  await fotogramas(6);
  const antes = g.plot!.getView();
  doc.remove('g');
  expect([g.plot, g.el!.querySelector('canvas')]).toEqual([null, null]);
  doc.history.undo();
  doc.recompute();
  await fotogramas(6);
  const vuelta = doc.regions.get('g') as PlotRegion;
  expect(vuelta.plot!.getObjects().length).toBeGreaterThan(0);
  expect(vuelta.plot!.getView().x0).toBeCloseTo(antes.x0);
});

test('many names go along with their moving curves, and find new room when these rest', async () => {
  const { plot } = g;
  const cajas = (): string => JSON.stringify(plot!.getLabels().map((r) => r.caja));
  const rectas = (sube: number): void => {
    plot!.setObjects(
      Array.from({ length: 12 }, (_, k) => ({
        ...{ tipo: 'linea', id: `r${k}`, nombre: `recta ${k}`, rotular: true },
        pts: [-5, 0, 5].map((x): [number, number] => [x, k / 2 - 3 + sube * x * (k % 2 ? 0.1 : -0.1)]),
      })),
    );
    plot!.redraw();
  };
  // the plane paints once it knows its size
  await vi.waitFor(() => {
    rectas(0);
    expect(plot!.getLabels().length).toBe(12);
  });
  for (let i = 0; i < 12; i++) rectas(i / 3);
  const alMoverse = cajas();
  await vi.waitFor(() => expect(cajas()).not.toBe(alMoverse), 5000);
  const enReposo = cajas();
  plot!.redraw();
  expect(cajas()).toBe(enReposo);
});

test('a point that rests on its way along a curve makes one step, when it is let go', () => {
  g.aplicaLinea('x^2');
  g.toggleMarcador();
  const antes = pasos().length;
  const cambios = new Cambios(g);
  vi.useFakeTimers();
  try {
    for (const x of [1, 2]) {
      cambios.arrastra('mk', 0, x);
      vi.advanceTimersByTime(5000);
    }
  } finally {
    vi.useRealTimers();
  }
  g._commitNow();
  expect([pasos().slice(antes), g.data.marker!.x]).toEqual([['Mover marcador'], 2]);
});

test('a handout draws the arrows that were given, and none that the sheet worked out', async () => {
  const formula = (y: number, latex: string) => ({ type: 'math', x: 10, y, latex });
  const traces = ['p', 'q'].map((datos) => ({ tipo: 'argand', datos, label: `de ${datos}` }));
  const regions = [
    formula(0, 'p:=3+4i'),
    formula(60, 'q:=p+1='),
    { type: 'plot', id: 'g', x: 10, y: 140, w: 460, h: 320, traces },
  ];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions } as never);
  doc.recompute();
  await fotogramas();
  const dibujo = (taller: boolean): string =>
    ((doc.regions.get('g') as PlotRegion).contenido({ taller })[0] as { svg(): string }).svg();
  expect([dibujo(false).includes('>de p<'), dibujo(false).includes('>de q<')]).toEqual([true, true]);
  expect([dibujo(true).includes('>de p<'), dibujo(true).includes('>de q<')]).toEqual([true, false]);
});

test.each(['x·ln x', 'x·cos(x)', 'x·sen x'])(
  '%s typed letter by letter runs over x, also below a value of x',
  async (ley) => {
    doc.graph.set('x', { statement: parse('x := 2', { isUnit }), order: [0, 0] });
    doc.recompute();
    g.edita('expr0');
    const nodo = document.activeElement as HTMLInputElement;
    nodo.select();
    for (const letra of ley) {
      await userEvent.keyboard(letra);
      await fotogramas(2);
    }
    expect([g.ahora.traces[0]!.expr, g.ahora.traces[0]!.variable]).toEqual([ley, 'x']);
  },
);
