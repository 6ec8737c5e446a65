import 'katex/dist/katex.min.css';
import '../../css/index.css';
import '../../math/formulas/latex';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import type { OpcionMenu } from '../../core/documento/tipos';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { cargaCampo } from '../../kits/campo';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { pintaLuego, ponAlDia } from '../base/turno';
import type { MathRegion } from '.';
import '.';
import './lecturas/remedios';
import { trasMedir } from '../../../tools/fotogramas';
import { paraElReloj, pasan } from '../../../tools/reloj';

const r = String.raw;

let doc: Document;
let menu: OpcionMenu[];

beforeAll(cargaCampo);
beforeEach(() => {
  const layer = document.createElement('div');
  layer.style.cssText = 'position: relative; height: 600px';
  document.body.replaceChildren(layer);
  doc = new Document({ layer });
  menu = [];
  const sheet = {
    nextLine: () => (document.activeElement as HTMLElement).blur(),
    setCrosshair: vi.fn(),
    enfoca: vi.fn(),
  };
  TORV.App = { sheet, toast: vi.fn(), menu: (m: OpcionMenu[]) => (menu = m) } as never;
});
afterEach(() => {
  // what waited for its turn under a stopped clock would keep all that comes after it waiting
  ponAlDia();
  delete TORV.App;
  delete TORV.SymPy;
});

function pon(latex: string, y = 100): MathRegion {
  const region = doc.add({ type: 'math', x: 20, y, latex }) as MathRegion;
  doc.recompute();
  return region;
}

const muestra = (f: MathRegion, texto: string): Promise<void> =>
  vi.waitFor(() => expect(f.pill.textContent).toBe(texto), { interval: 10, timeout: 600 });
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const boton = (de: MathRegion, texto: string): HTMLElement =>
  [...de.el!.querySelectorAll<HTMLElement>('button')].find((b) => b.textContent.includes(texto))!;

test('an export has the answers that the sheet shows, and no others', async () => {
  TORV.App!.doc = doc;
  const bloque = (latex: string, y: number): object => pon(latex, y).contenido()[0]!;
  pon(r`m\coloneq 5\,\mathrm{kg}`, 10);
  expect(bloque(r`v=\frac{6km}{2h}=km/h`, 60)).toMatchObject({
    unidad: r`\mathrm{km}/\mathrm{h}`,
    da: r`3\,\mathrm{km/h}`,
  });
  // a variable of the sheet, and here the metre
  expect(bloque(r`5km\to m`, 120)).toMatchObject({ tex: r`5\,\mathrm{km}\to`, unidad: r`\mathrm{m}` });
  // a law that was checked is there whole: its t is no unit asked for
  pon(r`s\coloneq160m`, 20);
  pon(r`t\coloneq44s`, 30);
  const comprobada = r`s=\frac{25\,m}{s}\cdot t`;
  expect(bloque(comprobada, 90)).toMatchObject({ tex: expect.stringContaining('25'), da: r`\text{falso}` });
  const ley = pon(r`E=\frac12\cdot m\cdot v^2`, 180);
  pon('v=3m/s', 150);
  ley.lastResult!.symbolicLatex = 'v=1';
  expect(ley.contenido()[0]).not.toHaveProperty('responde');
});

test('what the sheet does not show goes out in no copy', () => {
  // the V of V/2 would be one volt, and 3 % is not the older 5 %
  const escritas = ['V=12V', r`U=\frac V2=`, r`i\coloneq5\%`, r`i=3\%`].map((latex, i) => pon(latex, 40 * i));
  expect(escritas.map((f) => f.enClaro())).toEqual(['V=12 V', 'U=V/2=', 'i:=5 %', 'i=3 %']);
  const [, tension] = escritas;
  expect(tension!.contenido()[0]).not.toHaveProperty('da');
  expect(tension!.contextActions()).not.toContainEqual(expect.objectContaining({ label: 'Copiar resultado' }));
});

test('a formula is painted while others of the sheet are still to come', async () => {
  const f = pon('v=3m/s');
  await vi.waitFor(() => expect(f.pill.textContent).toContain(':='));
  doc.regions.set('p', { id: 'p', type: 'math', x: 0, y: 900, pendiente: true } as never);
  expect(() => f._paint()).not.toThrow();
  doc.regions.delete('p');
});

test('what is typed right before Enter is kept, and a new formula is one step', async () => {
  paraElReloj();
  const f = pon('');
  f.typeKey('2');
  await userEvent.keyboard('+3={Enter}');
  expect(f.data.latex).toBe('2+3=');
  await muestra(f, '5');
  expect(pasos()).toEqual(['Escribir fórmula']);
  doc.history.undo();
  expect(doc.regions.size).toBe(0);
  doc.history.redo();
  expect((doc.regions.get(f.id) as MathRegion).latex).toBe('2+3=');
});

test('the unit that was asked for stands in the result; a value given with "=" stays in the formula', async () => {
  TORV.App!.doc = doc;
  const [pedida, deFlecha, dada] = [pon('2m=cm'), pon(r`3m\to cm`, 150), pon('V=12V', 200)];
  await muestra(pedida, '200cm');
  await muestra(deFlecha, '300cm');
  await vi.waitFor(() => expect(dada.pill.textContent).toContain(':='));
  expect([pedida, deFlecha, dada].map((f) => f.mf.value)).toEqual(['2m=', r`3m\to`, 'V=12V']);
  expect([pedida, deFlecha, dada].map((f) => f.contenido()[0])).toEqual([
    { es: 'formula', tex: r`2\,\mathrm{m}=`, unidad: r`\mathrm{cm}`, da: r`200\,\mathrm{cm}` },
    { es: 'formula', tex: r`3\,\mathrm{m}\to`, unidad: r`\mathrm{cm}`, da: r`300\,\mathrm{cm}` },
    { es: 'formula', tex: r`\mathrm{V}=12\,\mathrm{V}` },
  ]);
});

test('what is said of a formula is the answer to its last text', async () => {
  paraElReloj();
  const voz = document.createElement('div');
  voz.id = 'torv-voz';
  document.body.append(voz);
  const f = pon('');
  f.typeKey('3');
  await userEvent.keyboard('*2=');
  await muestra(f, '6');
  await userEvent.keyboard('{ArrowLeft}0{Enter}');
  await vi.waitFor(() => expect(voz.textContent).toMatch(/6/));
  expect(voz.textContent).toMatch(/(^|\. )60$/);
});

test('a pause calculates, a longer one is a step, and Ctrl+Z in the field goes through the sheet', async () => {
  paraElReloj();
  const f = pon('2+3=');
  f.focus();
  await userEvent.keyboard('{ArrowLeft}1');
  expect(pasos()).toEqual(['Insertar fórmula']);
  await muestra(f, '33');
  await vi.waitFor(() => expect(pasos()).toEqual(['Insertar fórmula', 'Editar fórmula']), { timeout: 2000 });
  await userEvent.keyboard('{Control>}z{/Control}');
  expect([f.latex, f.mf.value]).toEqual(['2+3=', '2+3=']);
  await muestra(f, '5');
  await userEvent.keyboard('{Control>}y{/Control}');
  expect(f.latex).toBe('2+31=');
});

test('a formula that is visited and left unchanged makes no step; one left blank goes', async () => {
  paraElReloj();
  const f = pon(r`v\coloneq 3\,\mathrm{m/s^2}`);
  const vacia = pon('', 200);
  doc.history.clear();
  f.focus();
  await pasan(1000);
  f.mf.blur();
  vacia.focus();
  await pasan(1000);
  vacia.mf.blur();
  await pasan(1000);
  expect(f.latex).toBe(r`v\coloneq 3\,\mathrm{m/s^2}`);
  expect([pasos(), doc.regions.size]).toEqual([['Eliminar'], 1]);
});

test('Tab goes from hole to hole, and tells how many are left', async () => {
  const f = pon('');
  f.insert(r`\frac{#?}{#?}+#?`);
  await userEvent.keyboard('1{Tab}2{Tab}3');
  expect(f.mf.value).toBe(r`\frac12+3`);
  f.insert(r`\sqrt{#?}`);
  await vi.waitFor(() => expect(boton(f, 'falta 1 hueco')).toBeTruthy());
  await userEvent.keyboard('{Escape}');
  expect([boton(f, 'falta'), f.selected]).toEqual([undefined, true]);
});

test('a sentence typed as a formula becomes a text with its blanks, also after it was saved', async () => {
  const f = pon('');
  f.typeKey('T');
  await userEvent.keyboard('area para el lunes{Enter}');
  await vi.waitFor(() => expect(boton(f, 'Convertir a texto')).toBeTruthy());
  const otra = doc.add({ ...f.serialize(), id: undefined, y: 300 } as never) as MathRegion;
  expect([f.latex, f.enClaro(), otra.enClaro()]).toEqual([
    'Tareaparaellunes',
    'Tarea para el lunes',
    'Tarea para el lunes',
  ]);
});

test('a title of one word can become a text, and a name of the sheet asks for its value', async () => {
  const titulo = pon('Submarinista');
  const masa = pon('Masa', 10);
  await vi.waitFor(() => expect(boton(titulo, 'Convertir a texto')).toBeTruthy());
  pon(r`Masa\coloneq 2\,kg`, 50);
  await vi.waitFor(() => expect(boton(masa, 'Convertir a texto')).toBeFalsy());
});

test('Tab behind a whole unit ends it; the next one leaves the formula', async () => {
  const f = pon('', 10);
  const debajo = pon('1+1=');
  f.typeKey('5');
  await userEvent.keyboard(' m{Tab}+3');
  expect(f.mf.value).toBe('5\\,m+3');
  await userEvent.keyboard('{Backspace}2 m{Tab}{Tab}');
  expect(debajo.editing).toBe(true);
});

test('Tab leaves a fraction or a bracket, and chooses neither', async () => {
  const f = pon('');
  f.typeKey('3');
  await userEvent.keyboard('+1/2{Tab}+(4+5{Tab}+6');
  expect(f.mf.value).toBe(r`3+\frac12+\left(4+5\right)+6`);
});

test.each([
  ['', '1/2{Tab}+3', r`\frac12+3`],
  ['', 'f("Ana{Tab}{Tab}+3', r`f\left(\text{“Ana”}\right)+3`],
  [r`\begin{bmatrix}#?&#?\end{bmatrix}`, '1{Tab}2{Tab}+3', r`\begin{bmatrix}1 & 2\end{bmatrix}+3`],
  [r`\sum_{#?}^{4}#?`, 'k=1{Tab}k{Tab}+3', r`\sum_{k=1}^4k+3`],
])('with a formula below, what follows Tab still belongs to this one: %s %s', async (plantilla, teclas, latex) => {
  const f = pon('');
  const debajo = pon(r`b\coloneq7`, 200);
  f.typeKey('');
  f.insert(plantilla);
  await userEvent.keyboard(`${teclas}{Tab}2`);
  expect([f.mf.value, debajo.mf.value]).toEqual([latex, r`b\coloneq72`]);
});

test('a letter read as a unit is drawn as a variable once it has a value', async () => {
  TORV.App!.doc = doc;
  const f = pon(r`F\coloneq m\cdot 9.81\frac{m}{s^2}=`);
  const rectas = (): string[] => [...f.el!.querySelectorAll('.torv-unidad')].map((l) => l.textContent);
  await vi.waitFor(() => expect(rectas()).toEqual(['m', 's', 'm']));
  pon(r`m\coloneq 5\,\mathrm{kg}`, 10);
  await vi.waitFor(() => expect(rectas()).toEqual(['s', 'm']));
});

test('who counts with 1,500 is asked about thousands until a line shows its decimals with a comma', async () => {
  TORV.App!.doc = doc;
  pon(r`x\coloneq1{,}500`, 10);
  const f = pon('2x=');
  await vi.waitFor(() => expect(boton(f, 'Escribir 1500')).toBeDefined());
  pon(r`t\coloneq2{,}5`, 160);
  await vi.waitFor(() => expect(boton(f, 'Escribir 1500')).toBeUndefined());
});

test('the ions of a reaction are upright as its other substances', async () => {
  const f = pon(r`Fe^{3+}+3OH^-\to Fe\left(OH\right)_3`);
  const rectas = (): string => [...f.el!.querySelectorAll('.torv-unidad')].map((l) => l.textContent).join('');
  await vi.waitFor(() => expect(rectas()).toBe('FeOHFeOH'));
});

test('the mark of a notice stands beside the value, and what could be defined keeps its room behind it', async () => {
  pon(r`m\coloneq 5\,kg`, 10);
  const f = pon(r`F=m\cdot\frac{9{,}8\,m}{s^2}=`, 60);
  const caja = (que: string) => f.el!.querySelector(que)!.getBoundingClientRect();
  await vi.waitFor(() => expect(f.el!.querySelector('.se-pliega')).not.toBeNull());
  expect(caja('.se-pliega').left - caja('.torv-result [role="img"]').right).toBeLessThan(16);
  expect(boton(f, 'Definir «F»').getBoundingClientRect().left).toBeGreaterThan(caja('.se-pliega').right);
});

test('a name without value is defined above, and the rows make room when there is none', () => {
  const f = pon('x+1=', 10);
  boton(f, 'Definir «x»').click();
  const [, nueva] = [...doc.regions.values()] as MathRegion[];
  expect([nueva!.latex, nueva!.y, f.y]).toEqual([r`x\coloneq `, 10, 44]);
  doc.history.undo();
  expect([doc.regions.size, f.y]).toEqual([1, 10]);
});

test('points in one line get a definition each, one below the other', () => {
  const f = pon(r`A\left(1,2\right),B\left(3,4\right),C\left(0,1\right)`, 44);
  boton(f, 'Separarlos').click();
  const filas = ([...doc.regions.values()] as MathRegion[]).sort((a, b) => a.y - b.y);
  expect(filas.map((g) => g.latex.slice(0, 1)).join('')).toBe('ABC');
  doc.history.undo();
  expect([doc.regions.size, f.latex.includes(',B')]).toEqual([1, true]);
});

test('an expression is worked out with its letters when somebody asks for it', () => {
  const f = pon('\\left(x+2\\right)^2=');
  boton(f, 'Operar con letras').click();
  expect(f.latex).toBe('\\left(x+2\\right)^2\\to ');
  expect(pon('x^2-4=', 90).el!.textContent).not.toContain('Operar');
});

test('a sequence becomes a function, and its terms with it', () => {
  const [uno, a, s] = [r`a_1\coloneq3`, r`a_n\coloneq a_1+2(n-1)`, r`a_1+a_{10}=`].map((l, i) => pon(l, 10 + 60 * i));
  boton(a!, 'Cambiar').click();
  expect([uno, a, s].map((f) => f!.latex)).toEqual([
    r`a_1\coloneq3`,
    r`a\left(n\right)\coloneq a_1+2(n-1)`,
    r`a_1+a\left(10\right)=`,
  ]);
  doc.history.undo();
  expect(s!.latex).toBe(r`a_1+a_{10}=`);
});

test('with «=» the terms of a sequence are written in the same press', () => {
  const [, , decimo, suma] = [r`a_1\coloneq5`, 'a_n=3n-2', 'a_{10}=', r`S_{10}=5(a_1+a_{10})=`].map((l, i) =>
    pon(l, 10 + 60 * i),
  );
  boton(decimo!, 'Cambiar todas').click();
  expect([decimo, suma].map((f) => f!.lastResult!.display!.texto)).toEqual(['28', '165']);
  doc.history.undo();
  expect(decimo!.latex).toBe('a_{10}=');
});

test('the result in another unit, chosen from its menu', () => {
  const f = pon(r`2\,\mathrm{km}=`);
  f.el!.querySelector<HTMLElement>('.torv-result-uni')!.click();
  const metros = menu.find((o) => !o.sep && o.label.startsWith('m  ')) as Extract<OpcionMenu, { label: string }>;
  expect(metros.hint).toBe('2000 m');
  metros.run!();
  expect([f.latex, f.lastResult!.display!.texto]).toEqual([r`2\,\mathrm{km}=\,\mathrm{m}`, '2000 m']);
});

test('«V₂ =» says that its value is older also when the engine finds the data of its exercise later', () => {
  const LEY = r`P_1\cdot V_1=P_2\cdot V_2`;
  // it knows at once that the law has nothing to look for
  const solveStatement = async (_: unknown, f: MathRegion) => {
    if (f.latex === LEY) f.onSymbolic({ ok: false, error: 'Todas las letras tienen ya un valor.' });
  };
  TORV.SymPy = { solveStatement, partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  pon(r`V_2\coloneq2\,L`, 20);
  // no line of data alone, which would count as newer before the engine has read it
  const datos = pon(r`P_1-3\,atm=0,V_1=5\,L,P_2=1\,atm`, 70);
  pon(LEY, 120);
  const pedida = pon('V_2=', 170);
  ponAlDia();
  expect(pedida.el!.textContent).not.toContain('valor de antes');
  const soluciones = [{ P_1: quantity(3, 'atm'), V_1: quantity(5, 'L'), P_2: quantity(1, 'atm') }];
  const hallazgo = { nombres: Object.keys(soluciones[0]!), soluciones };
  datos.onSymbolic({ ok: true, latex: 'P_1=3', texto: 'P_1 = 3', pasos: [], hallazgo });
  ponAlDia();
  expect(pedida.el!.textContent).toContain('valor de antes');
});

test('the algebra engine is asked once for each text, and its answer has steps and a plot', async () => {
  const solveStatement = vi.fn(async () => ({}) as never);
  TORV.SymPy = { solveStatement, partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  const f = pon(r`factor\left(x^2-1\right)=`);
  f._paint();
  f._recalc();
  expect(solveStatement).toHaveBeenCalledTimes(1);
  f.onSymbolic({ pending: true, msg: 'cargando… 10 %', pct: 10 });
  expect(f.pill.textContent).toBe('cargando… 10 %');
  const respuesta = { ok: true, latex: '(x-1)(x+1)', texto: '(x - 1)*(x + 1)', pasos: [{ nombre: 'Uno', latex: 'x' }] };
  f.onSymbolic(respuesta);
  expect(boton(f, 'Gráfica')).toBeUndefined();
  boton(f, 'Pasos (1)').click();
  expect(f.el!.querySelector('[role=dialog]')!.textContent).toContain('Uno');

  Document.register('plot', BaseRegion as never);
  f.onSymbolic({ ...respuesta });
  boton(f, 'Gráfica').click();
  const grafica = await vi.waitFor(() => {
    const puesta = [...doc.regions.values()].find((o) => o.type === 'plot');
    expect(puesta).toBeDefined();
    return puesta!;
  });
  expect(grafica.data).toMatchObject({ traces: [{ expr: '(x - 1)*(x + 1)', variable: 'x' }], w: 480 });
  expect(pasos().at(-1)).toBe('Insertar plot');
  f.mf.value = 'x^2-1=';
  f._onInput();
  expect(f._symbolic).toBeNull();
  // back at the text before, as by redoing
  solveStatement.mockClear();
  f.applyPatch({ latex: f.data.latex });
  f._recalc();
  expect(solveStatement).toHaveBeenCalledTimes(1);
});

test('while a press changes many lines, what the algebra engine says paints none of them', () => {
  TORV.SymPy = { solveStatement: async () => ({}), partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  const f = pon(r`factor\left(x^2-1\right)=`);
  f._paint();
  const pinta = vi.spyOn(f, '_paint');
  pintaLuego(() => {
    for (const pct of [10, 20]) f.onSymbolic({ pending: true, msg: `cargando… ${pct} %`, pct });
  });
  expect(pinta).not.toHaveBeenCalled();
  ponAlDia();
  expect(pinta).toHaveBeenCalledTimes(1);
  expect(f.pill.textContent).toBe('cargando… 20 %');
});

test('what each line says of its value is asked once for a change, however many lines count with it', async () => {
  const lineas = Array.from({ length: 8 }, (_, i) => pon(i ? `a_${i}\\coloneq a_${i - 1}+1` : r`a_0\coloneq1`, 30 * i));
  await muestra(lineas.at(-1)!, '8');
  doc.select([]);
  const pesa = vi.spyOn(TORV.Remedios!, 'pesaDudas');
  lineas[0]!.commit({ latex: r`a_0\coloneq5` });
  doc.recompute();
  await muestra(lineas.at(-1)!, '12');
  expect(pesa).toHaveBeenCalledTimes(lineas.length);
  doc.select([lineas[3]!.id]);
  lineas[0]!.commit({ latex: r`a_0\coloneq20` });
  doc.recompute();
  expect(lineas[3]!.el!.ariaLabel).toContain('23');
});

test('below a slider an answer gives way only to a search that lasts, and so does what waits for it', () => {
  paraElReloj(['setTimeout', 'clearTimeout', 'performance']);
  const pending = { pending: true, msg: 'calculando…', pct: 100 };
  TORV.SymPy = {
    solveStatement: async (_: unknown, f: MathRegion) => f.onSymbolic(pending),
    partePegadas: (st: never) => ({ st, avisos: [] }),
  } as never;
  const [mando, ley, debajo] = [pon(r`a\coloneq2`), pon(r`2x=a\to x`, 80), pon('x+1=', 120)];
  const contesta = (x: number): void =>
    ley.onSymbolic({
      ok: true,
      latex: `x=${x}`,
      texto: `x = ${x}`,
      pasos: [],
      hallazgo: { nombres: ['x'], soluciones: [{ x: scalar(x) }] },
    });
  const muestran = (): string[] =>
    [ley, debajo].map((f) => {
      f._paint();
      return f.pill.textContent!.slice(0, 11);
    });
  ley._paint();
  contesta(1);
  const antes = muestran();
  // the hand goes on, and no answer comes
  for (const [ms, visto] of [
    [300, antes],
    [300, ['calculando…', 'calculando…']],
  ] as const) {
    mando.commit({ latex: `${mando.latex}0` });
    doc.recompute();
    vi.advanceTimersByTime(ms);
    expect(muestran()).toEqual(visto);
  }
  contesta(100);
  expect(muestran()[1]).toBe('101');
});

test('the steps of an answer go with it when a change above makes it void', async () => {
  TORV.SymPy = {
    solveStatement: vi.fn(async () => ({}) as never),
    partePegadas: (st: never) => ({ st, avisos: [] }),
  } as never;
  const [regla, ley] = [pon(r`f\left(x\right)\coloneq3x-2`, 40), pon(r`f\left(x\right)=x^2`)];
  ley._paint();
  ley.onSymbolic({ ok: true, latex: 'x=1', texto: 'x = 1', pasos: [{ nombre: 'Uno', latex: 'x' }] });
  expect(boton(ley, 'Pasos (1)')).toBeTruthy();
  regla.commit({ latex: r`f\coloneq5` });
  doc.recompute();
  await vi.waitFor(() => expect(boton(ley, 'Pasos')).toBeUndefined());
});

test('a search that came to no end goes on with a press, and begins anew with another text', () => {
  const solveStatement = vi.fn(async (..._: unknown[]) => ({}) as never);
  TORV.SymPy = { solveStatement, partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  const f = pon(r`\ln x=-x`);
  f._paint();
  const paciencias = (): unknown[] => solveStatement.mock.calls.map((c) => c[2]);
  f.onSymbolic({ ok: true, latex: 'nada', texto: 'nada', pasos: [], aMedias: true });
  boton(f, 'Seguir buscando').click();
  f.onSymbolic({ ok: false, error: 'No dio tiempo.', aMedias: true });
  boton(f, 'Seguir buscando').click();
  expect(paciencias()).toEqual([1, 4, 16]);
  f.onSymbolic({ ok: true, latex: 'x=1', texto: 'x = 1', pasos: [] });
  expect(boton(f, 'Seguir buscando')).toBeUndefined();
  f.mf.value = r`\ln x=-2x`;
  f._onInput();
  f._recalc();
  f._paint();
  expect(paciencias().at(-1)).toBe(1);
});

test('an answer that comes late counts only for the text that asked for it', () => {
  const solveStatement = vi.fn(async (_: unknown) => ({}) as never);
  TORV.SymPy = { solveStatement, partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  const deAntes = { ok: true, latex: 'vieja', texto: 'vieja', pasos: [] };
  const f = pon(r`factor\left(x^2-1\right)=`);
  f._paint();
  const escribe = (latex: string): void => {
    f.mf.value = latex;
    f._onInput();
    // something else paints the formula before the pause in typing is over
    f._paint();
    f.onSymbolic(deAntes);
    expect(f._symbolic, latex).toBeNull();
  };
  escribe(r`factor\left(x^2-4\right)=`);
  expect(solveStatement).toHaveBeenCalledTimes(1);
  f._recalc();
  expect(solveStatement).toHaveBeenCalledTimes(2);
  expect(JSON.stringify(solveStatement.mock.lastCall![0])).toContain('"value":4');
  escribe('2+3=');
  f._recalc();
  f.onSymbolic(deAntes);
  expect(f.pill.textContent).toBe('5');
});

test('steps that open over others close them; those that stand apart stay', () => {
  TORV.SymPy = { solveStatement: async () => ({}), partePegadas: (st: never) => ({ st, avisos: [] }) } as never;
  const abiertas = [100, 160, 500].map((y) => {
    const f = pon(r`factor\left(x^2-1\right)=`, y);
    f._paint();
    f.onSymbolic({ ok: true, latex: 'x', texto: 'x', pasos: [{ nombre: 'Uno', latex: 'x' }] });
    boton(f, 'Pasos (1)').click();
    return f.el!;
  });
  expect(abiertas.map((f) => f.querySelector('[role=dialog]') !== null)).toEqual([false, true, true]);
});

test('redone in one burst, a result that comes a moment later moves nothing: all stands where it was put', async () => {
  paraElReloj(['setTimeout', 'clearTimeout', 'Date']);
  const f = pon('2+3=');
  f.focus();
  f.mf.blur();
  await muestra(f, '5');
  const otra = pon(r`k\coloneq5`, 300);
  f.commit({ latex: '2+4=' });
  await muestra(f, '6');
  doc.move(otra.id, 20, 120);
  doc.history.undo();
  doc.history.undo();
  await muestra(f, '5');
  while (doc.history.undo());
  while (doc.history.redo());
  await muestra(f, '6');
  await pasan(1000);
  expect(otra.y).toBe(120);
});

test('what stands beside a definition moves it only when it covers what can be seen', () => {
  const f = pon(r`g\coloneq 9{,}8\,\mathrm{m/s^2}`);
  const campo = f.body!.querySelector<HTMLElement>('.torv-mf-sitio > :not([hidden])')!;
  const fin = f.x + campo.offsetLeft + campo.offsetWidth;
  // the hidden confirmation reaches farther
  expect(f.x + f.bounds().w).toBeGreaterThan(fin + 50);
  const al = (x: number): number => {
    const vecina = doc.add({ type: 'math', x, y: 80, w: 300, h: 200, latex: '' });
    const bajado = doc.apartaDebajo(vecina);
    doc.remove(vecina.id);
    return bajado;
  };
  expect(al(fin + 10)).toBe(0);
  expect(al(fin - 20)).toBeGreaterThan(0);
});

test('data written with «=» become definitions with one press and one step; equations stay', async () => {
  const [v, ley, f] = [pon('v=25', 40), pon('a+b=c', 80), pon(r`f\left(x\right)=x^2`, 120)];
  await vi.waitFor(() => expect(boton(f, 'Cambiar todas')).toBeTruthy());
  const antes = pasos().length;
  boton(f, 'Cambiar todas').click();
  expect([v, ley, f].map((o) => o.latex)).toEqual([r`v\coloneq 25`, 'a+b=c', r`f\left(x\right)\coloneq x^2`]);
  expect(pasos().slice(antes)).toEqual(['Dar valor a los datos']);
  doc.history.undo();
  expect([v.latex, f.latex]).toEqual(['v=25', r`f\left(x\right)=x^2`]);
});

test('what follows from the data is defined with them, and undone with them', async () => {
  const lineas = ['v_0=20', 't=3', 'd=v_0t', 'q=2d'].map((l, i) => pon(l, 40 + 60 * i));
  await vi.waitFor(() => expect(boton(lineas[1]!, 'Cambiar todas')).toBeTruthy());
  boton(lineas[1]!, 'Cambiar todas').click();
  expect(lineas.map((f) => f.lastResult!.display?.texto ?? f.lastResult!.value)).toMatchObject(
    [20, 3, 60, 120].map((si) => ({ si })),
  );
  doc.history.undo();
  expect(lineas.map((f) => f.latex)).toEqual(['v_0=20', 't=3', 'd=v_0t', 'q=2d']);
});

test('one press leaves a letter with a value alone, where its line has the answer', async () => {
  const lineas = [r`M\coloneq 58`, 'V=2', 'n=6', r`M=\frac{n}{V}=`, 'M+n='].map((l, i) => pon(l, 40 + 60 * i));
  await vi.waitFor(() => expect(boton(lineas[1]!, 'Cambiar todas')).toBeTruthy());
  boton(lineas[1]!, 'Cambiar todas').click();
  expect(lineas.map((f) => f.latex)).toEqual([
    r`M\coloneq 58`,
    r`V\coloneq 2`,
    r`n\coloneq 6`,
    r`M=\frac{n}{V}=`,
    'M+n=',
  ]);
  // it counts below with what its line has shown
  await muestra(lineas[4]!, '9');
});

test.each([
  // the law is no other value of the volume, whatever stands between its data
  [
    [r`h\coloneq 5`, 'V=100', 'r=2', r`V=\pi r^2h`],
    [r`h\coloneq 5`, r`V\coloneq 100`, r`r\coloneq 2`, r`V=\pi r^2h`],
  ],
  [
    [r`h\coloneq 5`, 'V=100', 'T=20', 'r=2', r`V=\pi r^2h`],
    [r`h\coloneq 5`, r`V\coloneq 100`, r`T\coloneq 20`, r`r\coloneq 2`, r`V=\pi r^2h`],
  ],
  // another exercise, which asks for the speed
  [
    ['v=5', 't=2', 'd=vt', 'd=12', 'v=d/t'],
    [r`v\coloneq 5`, r`t\coloneq 2`, r`d\coloneq vt`, r`d\coloneq 12`, r`v\coloneq d/t`],
  ],
  // the heat that a line has come to is no other power by another time
  [
    [r`t\coloneq 5`, r`m\coloneq 2`, 'L=3', r`Q=m\cdot L=`, 'P=4', r`Q=P\cdot t`],
    [r`t\coloneq 5`, r`m\coloneq 2`, r`L\coloneq 3`, r`Q\coloneq m\cdot L=`, r`P\coloneq 4`, r`Q=P\cdot t`],
  ],
  // each exercise has its f
  [
    [r`f\left(x\right)=2x`, r`f\left(x\right)=3x`, r`f\left(2\right)=`],
    [r`f\left(x\right)\coloneq 2x`, r`f\left(x\right)\coloneq 3x`, r`f\left(2\right)=`],
  ],
  // a point or a matrix: it goes on asking
  [
    [r`A=\left(1{,}2;3{,}4\right)`, 'b=2', 'bA='],
    [r`A=\left(1{,}2;3{,}4\right)`, r`b\coloneq 2`, 'bA='],
  ],
  [
    [r`C=2.400\euro`, 'k=3', 'M=Ck='],
    [r`C\coloneq 2400`, r`k\coloneq 3`, r`M\coloneq Ck=`],
  ],
])('one press gives the data of %j their values and leaves laws and questions alone', async (hoja, queda) => {
  const lineas = hoja.map((l, i) => pon(l, 40 + 60 * i));
  const con = () => lineas.find((f) => boton(f, 'Cambiar todas'));
  await vi.waitFor(() => expect(con()).toBeTruthy());
  boton(con()!, 'Cambiar todas').click();
  expect(lineas.map((f) => f.latex)).toEqual(queda);
  doc.history.undo();
  expect(lineas.map((f) => f.latex)).toEqual(hoja);
});

test('one press takes data as they are meant, says how, and answers the question below', async () => {
  const lineas = [r`F=m\cdot a`, 'm=1.200kg', 'a=3', r`\Delta T=60\degree C`, 'C=0{,}5M', 'F='].map((l, i) =>
    pon(l, 40 + 60 * i),
  );
  const [, m, , salto, molar, pide] = lineas;
  await vi.waitFor(() => expect(boton(m!, 'Cambiar todas')).toBeTruthy());
  boton(m!, 'Cambiar todas').click();
  expect([m, salto, molar].map((o) => o!.latex)).toEqual([
    r`m\coloneq 1200kg`,
    r`\Delta T\coloneq 60\,\mathrm{Δ°C}`,
    r`C\coloneq 0{,}5\,\mathrm{mol/L}`,
  ]);
  expect(pide!.lastResult!.display!.texto).toBe('3600 kg');
  expect(m!.el!.textContent).toContain('«1.200» se tomó como 1200');
  boton(m!, 'Es 1,2').click();
  doc.recompute();
  expect(pide!.lastResult!.display!.texto).toBe('3.6 kg');
});

test('the other reading is written where the value comes from', async () => {
  const [, salto, calor, ley, pide] = [
    r`m\coloneq2\,\mathrm{kg}`,
    r`T\coloneq60\degree C`,
    r`5\,\frac{J}{kg\cdot K}\cdot T=`,
    r`F=m\cdot9`,
    'F=',
  ].map((l, i) => pon(l, 40 + 60 * i));
  await vi.waitFor(() => expect(boton(calor!, 'Son 60 Δ°C')).toBeTruthy());
  boton(calor!, 'Son 60 Δ°C').click();
  doc.recompute();
  expect([salto!.latex, calor!.lastResult!.value]).toMatchObject([r`T\coloneq60\,\mathrm{Δ°C}`, { si: 300 }]);
  // pressed by keys, it would take the focus out of the page
  const sigue = vi.spyOn(pide!, 'focus');
  boton(pide!, 'Usar F = m·9').focus();
  boton(pide!, 'Usar F = m·9').click();
  expect(sigue).toHaveBeenCalled();
  doc.recompute();
  expect([ley!.latex, pide!.lastResult!.display!.texto]).toEqual([r`F=m\cdot9`, '18 kg']);
});

test('a press whose reading is older than what was just typed, here or above, writes nothing', async () => {
  const g = pon(r`g\coloneq\frac{9{,}8m}{s^2}`, 20);
  const m = pon(r`m\coloneq20g`, 60);
  await vi.waitFor(() => expect(boton(m, 'Son 20 g')).toBeTruthy());
  m.escribe({ latex: r`m\coloneq45g` });
  boton(m, 'Son 20 g').click();
  expect(m.latex).toBe(r`m\coloneq45g`);
  await vi.waitFor(() => expect(boton(m, 'Son 45 g')).toBeTruthy());
  g.escribe({ latex: r`k\coloneq\frac{9{,}8m}{s^2}` });
  boton(m, 'Son 45 g').click();
  expect(m.latex).toBe(r`m\coloneq45g`);
  g.commit({ latex: r`g\coloneq\frac{9{,}8m}{s^2}` });
  await vi.waitFor(() => expect(boton(m, 'Son 45 g')).toBeTruthy());
  boton(m, 'Son 45 g').click();
  expect(m.latex).toContain(r`45\,\mathrm{g}`);
});

test('the menu of a chosen formula speaks to all that are chosen, as one step', () => {
  const [a, b, otra] = [pon('1/3=', 40), pon('2/3=', 80), pon('1/7=', 120)];
  const dosDecimales = (f: MathRegion): void => {
    const { sub } = f.contextActions().find((o) => 'label' in o && o.label === 'Decimales') as { sub: OpcionMenu[] };
    (sub.find((o) => 'label' in o && o.label === '2 decimales') as { run(): void }).run();
  };
  doc.select([a.id, b.id]);
  const antes = pasos().length;
  dosDecimales(a);
  expect([a, b, otra].map((o) => o.formato?.dec)).toEqual([2, 2, undefined]);
  expect(pasos().slice(antes)).toEqual(['2 decimales']);
  dosDecimales(otra);
  expect(otra.formato?.dec, 'one that is not chosen speaks for itself').toBe(2);
});

test('data written with «=» are heard of below them and by others like them, and by nobody else', async () => {
  const lineas = [r`b=2\,\mathrm{m}`, '2+3=', r`2a=`, '7+1='].map((l, i) => pon(l, 40 + 80 * i));
  const [otra, arriba, abajo] = lineas;
  doc.recompute();
  await muestra(lineas[3]!, '8');
  await trasMedir();
  const pintan = lineas.map((f) => vi.spyOn(f, '_paint'));
  const dato = pon(r`a=5\,\mathrm{m}`, 160);
  // results are painted in turns
  await vi.waitFor(() => expect(pintan.map((p) => p.mock.calls.length > 0)).toEqual([true, false, true, true]));
  expect(abajo!.el!.textContent).toContain('«a» todavía no tiene valor');
  expect([boton(otra!, 'Cambiar todas'), arriba!.pill.textContent]).toEqual([expect.anything(), '5']);
  // those above judge no half formula: they are asked once it is left
  for (const p of pintan) p.mockClear();
  dato.alEntrar();
  dato.commit({ latex: r`a=5\,\mathrm{mm}` });
  await vi.waitFor(() => expect(pintan[3]).toHaveBeenCalled());
  expect(pintan[0]).not.toHaveBeenCalled();
  dato.alSalir();
  await vi.waitFor(() => expect(pintan[0]).toHaveBeenCalled());
  doc.remove(dato.id);
  await vi.waitFor(() => expect(abajo!.el!.textContent).not.toContain('todavía no tiene valor'));
});
