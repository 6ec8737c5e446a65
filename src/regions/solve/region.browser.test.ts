import '../../core/evaluador';
import '../../math/formulas/latex';
import '../../math/algebra/operaciones';
import '../math';
import '../text';
import '../../css/tokens.css';
import '../../css/base.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import type { Campo } from '../../kits/campo';
import { el } from '../../kits/dom';
import type { Tarea } from '../../math/algebra/sympy/tipos';
import { registra } from '../../torv';
import { queBuscar } from './busca';
import type { SolveRegion } from './region';
import '.';
import '../base/marco.css';
import './estilo.css';

let doc: Document;
let pedidas: Tarea[];
/** Answers the oldest question that waits. */
let contestan: ((r: object) => void)[];

beforeEach(() => {
  [pedidas, contestan] = [[], []];
  registra('SymPy', {
    estado: () => 'listo',
    escucha: () => () => {},
    calcula: (tarea: Tarea) => {
      pedidas.push(tarea);
      return new Promise((llega) => contestan.push(llega));
    },
  } as never);
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
});

const pon = (r: Partial<RegionRecord>): SolveRegion => {
  const puesta = doc.add({ type: 'solve', x: 0, y: 100, ...r }) as SolveRegion;
  doc.recompute();
  return puesta;
};
const formula = (latex: string, y: number) => doc.add({ type: 'math', x: 0, y, latex });
const exito = (soluciones: object[], mas = {}) => ({
  ok: true,
  latex: 'L',
  texto: 'T',
  pasos: [],
  nota: null,
  avisos: null,
  soluciones,
  exactas: null,
  ...mas,
});
const estado = (): string => document.querySelector('.torv-solve-status')!.textContent;
const dice = ({ lastResult }: { lastResult?: unknown }): string => {
  const r = lastResult as SolveRegion['lastResult'];
  return r?.error ?? r?.display?.texto ?? '';
};

test.each<[que: string, datos: Partial<RegionRecord>, soluciones: object[], debajo: string, vale: string]>([
  ['one value defines the unknown', { given: ['2x=8'] }, [{ x: 4 }], 'x+1', '5'],
  ['several do not', { given: ['x^2=4'] }, [{ x: -2 }, { x: 2 }], 'x+1', '101'],
  ['but are a column under a name', { given: ['x^2=4'], name: 's' }, [{ x: -2 }, { x: 2 }], 's', '[-2; 2]'],
  ['a system defines all', { given: ['x+y=5', 'x-y=1'], find: 'x, y' }, [{ x: 3, y: 2 }], 'x\\cdot y', '6'],
  ['what is not a number stays as it was', { given: ['x=k\\cdot m'] }, [{ x: null }], 'x+1', '101'],
  ['its own name', { given: ['2x=8'], name: 'r' }, [{ x: 4 }], 'x+r', '104'],
])('published: %s', async (_, datos, soluciones, debajo, vale) => {
  formula('x:=100', 0);
  const f = formula(`${debajo}=`, 400);
  pon(datos);
  expect(dice(f)).toMatch(/todavía está calculando/);
  contestan[0]!(exito(soluciones));
  await vi.waitFor(() => expect(dice(f)).toBe(vale));
  expect(pedidas).toHaveLength(1);
});

test('a line below waits as below an equation, and tells no failure', async () => {
  pon({ given: ['2x=8'] });
  const f = formula('x+1=', 400);
  doc.recompute();
  await vi.waitFor(() => expect(f.el!.querySelector('.is-working')?.textContent).toContain('calculando'));
  contestan[0]!(exito([{ x: 4 }]));
  await vi.waitFor(() => expect(dice(f)).toBe('5'));
});

test('a new block leaves the x of the sheet alone until it has an equation', () => {
  formula('x:=100', 0);
  const f = formula('x+1=', 400);
  pon({});
  expect(dice(f)).toBe('101');
});

test('a step that is taken between a key and its event keeps the key', async () => {
  const s = pon({ given: [''] });
  s.focus();
  const mf = await vi.waitFor(() => {
    const campo = document.querySelector<Campo>('math-field')!;
    expect(campo.shadowRoot?.querySelector('[part=keyboard-sink]')).toBeTruthy();
    return campo;
  });
  s.insert('x');
  mf.insert('+2', { silenceNotifications: true });
  s._commitNow();
  expect([mf.value, s.data.given]).toEqual(['x+2', ['x+2']]);
});

test('the answer to an older question is dropped, and the same question is not asked twice', async () => {
  const s = pon({ given: ['2x=8'] });
  s.commit({ given: ['2x=10'] }, 'Editar');
  doc.recompute();
  s.commit({ given: ['2x = 10'] }, 'Editar');
  doc.recompute();
  expect(pedidas).toHaveLength(2);
  contestan[1]!(exito([{ x: 5 }]));
  contestan[0]!(exito([{ x: 4 }]));
  await vi.waitFor(() => expect(estado()).toBe('publica «x»'));
  expect(doc.graph.definitions()[0]?.value).toMatchObject({ si: 5 });
});

test.each<[given: string[], find: string, pide: object | RegExp]>([
  [['V=I\\cdot R'], 'I', { operacion: 'despejar_super', variable: 'I_' }],
  [['\\left(3t^2\\right)^{\\prime}=6'], 't', { expresion: 'Derivative(3*t**2, t) = 6', variable: 't' }],
  [['x+y=5', 'x=1'], 'x y', { operacion: 'sistema', variables: 'x y' }],
  [['x^2<4'], 'x', { operacion: 'desigualdad' }],
  [['x^2<4', 'x=1'], 'x', /de una en una/],
  [['x:=3'], 'x', /Ecuación 1: aquí va una ecuación con «=»/],
  [['2x+', 'x=1'], 'x', /^Ecuación 1/],
  [['x=1'], ' ', /Indica qué buscar/],
])('%j for %s', (given, find, pide) => {
  const s = pon({ given, find });
  if (pide instanceof RegExp) expect([dice(s), pedidas.length]).toEqual([expect.stringMatching(pide), 0]);
  else expect(pedidas[0]).toMatchObject(pide);
});

test('an unknown typed as a Greek letter is the one of the formulas, also where the sheet gives it a value', async () => {
  formula('\\lambda:=7', 0);
  const s = pon({ given: ['2\\lambda=8'], find: 'λ' });
  expect(pedidas[0]).toMatchObject({ expresion: '2*lamda = 8', variable: 'lamda' });
  contestan[0]!(exito([{ lamda: 4 }]));
  await vi.waitFor(() => expect(s.body!.querySelector('.is-bien')).not.toBeNull());
  expect(estado()).toBe('publica «λ»');
});

test('when the engine fails the numbers are looked at, and its failure is said when they give nothing', async () => {
  const s = pon({ given: ['\\cos x=x'] });
  for (const i of [0, 1]) {
    await vi.waitFor(() => expect(contestan.length).toBe(i + 1));
    contestan[i]!({ ok: false, error: 'no se pudo despejar' });
  }
  await vi.waitFor(() => expect(s.body!.textContent).toMatch(/barrido numérico/));
  expect(s.lastResult?.display?.latex).toContain('0.739085');
  s.commit({ given: ['e^x=-1'] }, 'Editar');
  doc.recompute();
  for (const i of [2, 3]) {
    await vi.waitFor(() => expect(contestan.length).toBe(i + 1));
    contestan[i]!({ ok: false, error: 'no se pudo despejar' });
  }
  await vi.waitFor(() => expect(dice(s)).toBe('no se pudo despejar'));
});

test('where the engine found nothing for sure, the numbers are looked at, and a press searches on', async () => {
  const nada = { ...exito([], { texto: 'no se ha encontrado ninguna solución' }), aMedias: true } as const;
  const s = pon({ given: ['\\cos x=x'] });
  contestan[0]!(nada);
  await vi.waitFor(() => expect(s.body!.textContent).toMatch(/barrido numérico/));
  s.commit({ given: ['e^x=-1'] }, 'Editar');
  doc.recompute();
  await vi.waitFor(() => expect(contestan.length).toBe(2));
  contestan[1]!(nada);
  const sigue = await vi.waitFor(() => {
    const b = [...s.body!.querySelectorAll('button')].find((b) => b.textContent === 'Seguir buscando');
    expect(b).toBeDefined();
    return b!;
  });
  sigue.click();
  await vi.waitFor(() => expect(pedidas.map((p) => p.paciencia)).toEqual([undefined, undefined, 4]));
});

test('an operation follows what is typed and what it reads of the sheet; undo brings back both', async () => {
  const a = formula('a:=4', 0);
  const f = formula('2p=', 600);
  const s = pon({ modo: 'operacion', op: 'regla_de_tres', datos: { a: '2,5', b: 'a', c: '5' }, name: 'p' });
  // the engines load with the first run
  await vi.waitFor(() => expect(dice(f)).toBe('16'), 30_000);
  a.commit({ latex: 'a:=6' }, 'Editar');
  await vi.waitFor(() => expect(dice(f)).toBe('24'));
  const campo = [...s.body!.querySelectorAll<HTMLInputElement>('.torv-solve-campos input')].at(-1)!;
  await userEvent.fill(campo, '10');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(dice(f)).toBe('48'));
  const lista = s.body!.querySelector<HTMLSelectElement>('.torv-solve-campos select')!;
  await userEvent.selectOptions(lista, 'inversa');
  await vi.waitFor(() => expect(dice(f)).toBe('3'));
  doc.history.undo();
  expect(lista.value).toBe('directa');
  doc.history.undo();
  expect(campo.value).toBe('5');
  await vi.waitFor(() => expect(dice(f)).toBe('24'));
  expect(pedidas).toEqual([]);
});

test('several solutions come to the sheet with the commas that they have in the block', async () => {
  const r = pon({ given: ['x^2=2{,}5'], find: 'x' });
  contestan[0]!(exito([{ x: -1.5 }, { x: 1.5 }], { latex: String.raw`x = -1.5,\quad x = 1.5` }));
  await vi.waitFor(() => expect(r.el!.textContent).toContain('Insertar en la hoja'));
  [...r.el!.querySelectorAll('button')].find((b) => b.textContent === 'Insertar en la hoja')!.click();
  const puesta = [...doc.regions.values()].find((o) => o.type === 'text')!;
  expect(JSON.stringify(puesta.data)).not.toMatch(/1\.5/);
  expect(JSON.stringify(puesta.data)).toContain('1{,}5');
});

test('each form keeps what was written in it', async () => {
  const s = pon({ given: ['2x=8'] });
  const [ecuaciones, operaciones] = s.body!.querySelectorAll<HTMLButtonElement>('.torv-segmento button');
  await userEvent.click(operaciones!);
  const [area, operacion] = s.body!.querySelectorAll('select');
  await userEvent.selectOptions(area!, 'lineal');
  expect(operacion!.isConnected).toBe(false);
  await userEvent.click(ecuaciones!);
  expect(s.serialize()).toMatchObject({ given: ['2x=8'], op: expect.any(String) });
  expect(doc.history.pila.map((c) => c.label).slice(-3)).toEqual([
    'Cambiar el modo del bloque',
    'Elegir operación',
    'Cambiar el modo del bloque',
  ]);
});

test('a block without a width, as one that waited for its code, gets its own', () => {
  expect(pon({ w: null } as never).w).toBe(460);
});

test('a law brings its constant along, and each of several solutions its unit', async () => {
  for (const [i, f] of ['P:=1atm', 'V:=22.4L', 'T:=273.15K', 'h:=5m'].entries()) formula(f, i);
  const gas = pon({ given: ['P\\cdot V=n\\cdot R\\cdot T'], find: 'n' });
  expect(pedidas[0]!.nombres).toEqual(['n']);
  contestan[0]!(exito([], { texto: 'sin solución' }));
  await vi.waitFor(() => expect(JSON.stringify(gas.lastResult)).toContain('sin solución'));
  expect(JSON.stringify(gas.lastResult)).not.toContain('infinitas');
  const lado = pon({ given: ['x^2=h^2'] });
  contestan[1]!(exito([{ x: -5 }, { x: 5 }]));
  await vi.waitFor(() => expect(JSON.stringify(lado.lastResult)).toMatch(/x = -5[^"]*m[^"]*quad x = 5[^"]*m/));
});

test.each<[hoja: string[], given: string[], busca: string | null]>([
  [[], ['2x+3y=12', 'x-y=1'], 'x, y'],
  [[], ['F=m\\cdot a', 'F=20N', 'm=4kg'], 'a'],
  [[], ['v=v_0+a\\cdot t', 'v=20'], 'x'],
  [[], ['h=2x'], 'x'],
  [['b:=3'], ['b\\cdot k=12'], 'k'],
  [['y:=7', 'x:=5'], ['x+y=10', 'x-y=4'], 'x, y'],
  [[], ['F=m\\cdot a', 'F=?'], 'F'],
  [[], ['P\\cdot V=n\\cdot R\\cdot T', 'n=1mol', 'T\\left(K\\right)='], 'T'],
  [[], ['2x+'], null],
  // the blank of «45 m» makes it metres, below a mass m too
  [['m:=5kg', 't:=3s'], ['h=\\frac12g\\cdot t^2', 'h=45\\,m', 'g=10\\,\\frac{m}{s^2}'], 't'],
  [['m:=5kg', 'g:=9.8\\frac{m}{s^2}', 'v:=12\\frac{m}{s}'], ['m\\cdot g\\cdot h=\\frac12m\\cdot v^2', 'h=20\\,m'], 'v'],
])('below %j, the equations %j leave open %s', (hoja, given, busca) => {
  for (const [i, f] of hoja.entries()) formula(f, i);
  expect(queBuscar(pon({}), given)).toBe(busca);
});

test('«Buscar» follows the equations of a new block until somebody writes there', async () => {
  const [nueva, guardada] = [pon({}), pon({ find: '', given: [''] })];
  for (const s of [nueva, guardada]) {
    s.focus();
    await vi.waitFor(() => expect(s.el!.querySelector('math-field')).not.toBeNull());
    s.insert('3k=6');
  }
  expect([nueva.ahora.find, guardada.ahora.find]).toEqual(['k', '']);
  const campo = nueva.el!.querySelector<HTMLInputElement>('[aria-label^="Incógnitas"]')!;
  expect(campo.value).toBe('k');
  await userEvent.fill(campo, 'n');
  nueva.insert('+w');
  expect(nueva.ahora.find).toBe('n');
});

test.each<[hoja: string[], given: string[], find: string, ecuaciones: string]>([
  // the letters of the system are its own, whatever the sheet has under their names
  [['y:=7'], ['x+y=10', 'x-y=4'], 'x', 'x + y = 10\nx - y = 4'],
  [['F:=3N', 'm:=2kg'], ['F=m\\cdot a', 'F=20N'], 'a', 'F = 2*a\nF = 20*1'],
  // a metre is no mass
  [['m:=2kg'], ['h=5m', 't=2s', 'v=\\frac{h}{t}'], 'v', 'h = 5*1\nt = 2*1\nv = h/t'],
  [[], ['E=\\frac12mv^2', 'm=4kg', 'h=3m'], 'E', 'E_ = 1/2*m*v**2\nm = 4*1\nh = 3*1'],
  [[], ['x+y=3', 'y=2m'], 'x', 'x + y = 3\ny = 2*m'],
  [[], ['v=v_0+at', 'a=2,t=3', 'v_0=1'], 'v', 'v = v_0 + a*t\na = 2\nt = 3\nv_0 = 1'],
  [[], ['v\\left(\\frac{km}{h}\\right)=36', 'd=v\\cdot 2s'], 'd', 'v = 36*(1000/3600)\nd = v*(2*1)'],
])('below %j, %j for %s', (hoja, given, find, ecuaciones) => {
  for (const [i, f] of hoja.entries()) formula(f, i);
  const s = pon({ given, find });
  expect([dice(s), pedidas[0]?.ecuaciones]).toEqual([expect.any(String), ecuaciones]);
});

test('a letter that is not there is asked for with the ones that are', async () => {
  const s = pon({ given: ['F=m\\cdot a'], find: 'x' });
  expect(dice(s)).toContain('¿Qué letra buscas?');
  await userEvent.click(s.el!.querySelector<HTMLButtonElement>('[title="Buscar m"]')!);
  await vi.waitFor(() => expect(pedidas[0]).toMatchObject({ variable: 'm' }));
});

test('below y := 7 one press asks for y too, and the whole box of an equation takes a press', async () => {
  formula('y:=7', 0);
  const s = pon({ given: ['2x+3y=12'] });
  contestan[0]!(exito([{ x: -4.5 }]));
  await vi.waitFor(() => expect(s.el!.textContent).toContain('De la hoja: y = 7'));
  await userEvent.click([...s.el!.querySelectorAll('button')].find((b) => b.textContent === '«y» como incógnita')!);
  await vi.waitFor(() => expect(pedidas[1]).toMatchObject({ ecuaciones: '2*x + 3*y = 12', variables: 'x y' }));
  const caja = s.el!.querySelector<HTMLElement>('.torv-solve-mf')!;
  s.focus();
  await vi.waitFor(() => expect(caja.querySelector('math-field')).not.toBeNull());
  expect(caja.querySelector<HTMLElement>('math-field')!.offsetWidth).toBe(caja.clientWidth);
});

test.each<[given: string[], hay: boolean]>([
  [['2x+y=5', 'x-\\frac{y}{2}=1'], true],
  [['x^2+y^2=25', 'x+y=7'], false],
  [['x\\cdot y=6', 'x+y=5'], false],
])('%j: elimination is offered: %s', async (given, hay) => {
  const s = pon({ given, find: 'x, y' });
  contestan[0]!(exito([{ x: 2, y: 1 }], { operacion: 'sistema' }));
  await vi.waitFor(() => expect(s.el!.textContent).toContain('1 solución'));
  expect(s.el!.textContent.includes('Gauss-Jordan')).toBe(hay);
});

test.each<[given: string[], find: string, boton: RegExp, queda: object]>([
  // the image of a lens
  [
    ['\\frac1s+\\frac{1}{s^{\\prime}}=\\frac1f', 's=30'],
    "s'",
    /otra letra/,
    { given: ['\\frac1s+\\frac{1}{s_2}=\\frac1f', 's=30'], find: 's_2' },
  ],
  [
    ['y^{\\prime}+2y=0', 'y(0)=2{,}5'],
    'y',
    /diferencial/,
    {
      modo: 'operacion',
      op: 'edo',
      datos: { expresion: "y' + 2*y = 0", condiciones: 'y(0)=2,5', dependiente: 'y', independiente: 'x' },
    },
  ],
])(
  '%j: the derivative of a letter is no number, and one press says what was meant',
  async (given, find, boton, queda) => {
    const s = pon({ given, find });
    expect(s.el!.querySelector('.torv-solve-result')!.textContent).toContain('se lee aquí como la derivada');
    await userEvent.click([...s.el!.querySelectorAll('button')].find((b) => boton.test(b.textContent))!);
    expect(s.data).toMatchObject(queda);
  },
);

test.each([
  ['x=2\\cdot 1.250', 'se leyó como 1,25', 'Escribir 1250', 'x=2\\cdot 1250'],
  ['\\log\\left(x+1,5\\right)=1', 'en base 5, no como decimal', 'Es 1,5', '\\log\\left(x+1{,}5\\right)=1'],
  [
    'x+21\\%=145{,}2',
    'El tanto por ciento se contó como un número',
    'Sumar el 21 % de x',
    'x\\cdot\\left(1+21\\%\\right)=145{,}2',
  ],
])('%s tells how it was read, and one press reads it the other way', async (given, dice, boton, queda) => {
  const s = pon({ given: [given] });
  contestan[0]!(exito([{ x: 2.5 }]));
  await vi.waitFor(() => expect(s.el!.textContent).toContain(dice));
  await userEvent.click([...s.el!.querySelectorAll('button')].find((b) => b.textContent === boton)!);
  expect(s.data.given).toEqual([queda]);
});

test('so it is in the fields of an operation', async () => {
  const s = pon({ modo: 'operacion', op: 'regla_de_tres', datos: { a: '2', b: '1.200', c: '3.000' } });
  await vi.waitFor(() => expect(s.el!.textContent).toContain('«1.200» se leyó como 1,2'), 30_000);
  await userEvent.click(
    [...s.el!.querySelectorAll('button')].find((b) => b.textContent === 'Escribir todos sin punto')!,
  );
  expect(s.data.datos).toMatchObject({ a: '2', b: '1200', c: '3000' });
});

test.each<[given: string[], find: string, soluciones: object[], dicho: RegExp]>([
  [['h=\\frac12gt^2', 'h=20m', 'g=10\\frac{m}{s^2}'], 't', [{ t: -2 }, { t: 2 }], /^t=2.*Se deja fuera t = -2 s/],
  [['a^2+b^2=c^2', 'c=13cm', 'b=5cm'], 'a', [{ a: -0.12 }, { a: 0.12 }], /Si «a» es una longitud, sirve a = 12 cm/],
  [['c^2=a^2+b^2', 'a=6', 'b=8'], 'c', [{ c: -10 }, { c: 10 }], /Si «c» es una longitud, sirve c = 10/],
  [['x^2=y', 'y=9m^2'], 'x', [{ x: -3 }, { x: 3 }], /^x=.3.*m.*x=3.*m/],
  // as the other volume
  [['P\\cdot V=Q\\cdot W', 'P=1atm', 'Q=2atm', 'V=2L'], 'W', [{ W: 0.001 }], /^W=1.*L/],
  [['x+y=10m', 'x-y=4kg'], 'x, y', [{ x: 7, y: 3 }], /Las unidades no cuadran/],
  [['p=m\\cdot v+m\\cdot u', 'p=8kg\\cdot\\frac{m}{s}', 'm=2kg', 'u=0'], 'v', [{ v: 4 }], /^L m\/s/],
  [['F=m\\cdot a', 'F=20N', 'm=4'], 'a', [{ a: 5 }], /«m» no lleva unidad/],
  [['W=m\\cdot g', 'm=70kg'], 'W', [{ W: null }], /«g» no tiene valor.*g = 9,8 m\/s²/],
])('%j for %s: what the numbers measure, and what is said of them', async (given, find, soluciones, dicho) => {
  const s = pon({ given, find });
  const exactas = soluciones.map((v) =>
    Object.fromEntries(Object.entries(v).map(([n, x]) => [n, String(x ?? '70*g')])),
  );
  contestan[0]!(exito(soluciones, { exactas }));
  const texto = (): string => s.el!.querySelector('.torv-solve-result')!.textContent.replace(/[\s\u200b]+/g, ' ');
  await vi.waitFor(() => expect(texto().replace(/(?<=^\S) ?= ?/, '=')).toMatch(dicho));
});

test('two blocks that swap what is known and what is asked for make no circle', async () => {
  const [sabidas, abiertas] = [
    ['F=m\\cdot a', 'F=10N'],
    ['2x+3y=12', 'x+2y=5'],
  ];
  const bloques = [
    pon({ given: [...sabidas, 'm=2kg'], find: 'a', y: 0 }),
    pon({ given: [...sabidas, 'a=\\frac{5m}{s^2}'], find: 'm', y: 200 }),
    pon({ given: [abiertas[0]!], find: 'x', y: 400 }),
    pon({ given: [abiertas[1]!], find: 'y', y: 600 }),
  ];
  for (const b of bloques) expect(dice(b)).toMatch(/todavía está calculando/);
  expect(pedidas).toHaveLength(4);
});
