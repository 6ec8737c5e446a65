import '../../../css/index.css';
import '../../../datos/catalogo-python';
import '../../../math/programa/python-ayuda';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { el } from '../../../kits/dom';
import { alPedir, TORV } from '../../../torv';
import type { EditorPy } from '../tipos';
import { creaEditor } from '.';

let editor: EditorPy | null = null;
let hechos: string[] = [];

/** An editor with a text and the caret at its end, in a cell that receives v from the sheet. */
function abre(code: string): EditorPy {
  cierra();
  hechos = [];
  const caja = el('div');
  document.body.append(caja);
  editor = creaEditor(caja, {
    code,
    _cambia: () => {},
    run: () => hechos.push('corre'),
    variables: () => ({ vars: { velocidad: 20 }, unidades: { velocidad: 'm/s' }, preludio: '', funciones: [] }),
    di: (m) => hechos.push(m),
    sal: () => hechos.push('sale'),
  });
  editor.foco();
  return editor;
}

function cierra(): void {
  editor?.destruye();
  editor = null;
  document.body.replaceChildren();
}
afterEach(cierra);

const lista = (): Element | null => document.querySelector('.cm-tooltip-autocomplete');
const espera = (hay: boolean) => expect.poll(() => lista() !== null).toBe(hay);

test('Tab indents, moves lines, and writes a letter by its name', async () => {
  const casos: [code: string, teclas: string, queda: string][] = [
    ['', '{Tab}x', '    x'],
    ['ab', '{Tab}x', 'ab  x'],
    ['if a:\n    b', '{Control>}a{/Control}{Tab}', '    if a:\n        b'],
    ['    b', '{Shift>}{Tab}{/Shift}', 'b'],
    ['\\alpha', '{Tab}', 'α'],
  ];
  for (const [code, teclas, queda] of casos) {
    const e = abre(code);
    await userEvent.keyboard(teclas);
    expect(e.texto()).toBe(queda);
  }
});

test('a name of LaTeX and Tab write any character, and a beginning says what it may become', async () => {
  alPedir({ SimbolosUnicode: () => import('../../../math/formulas/simbolos-unicode') });
  abre('');
  await expect.poll(() => TORV.SimbolosUnicode).toBeDefined();
  for (const [code, queda] of [
    ['\\infty', '∞'],
    ['\\leq', '≤'],
    ['\\al', '\\al'],
  ] as const) {
    const e = abre(code);
    await userEvent.keyboard('{Tab}');
    expect(e.texto()).toBe(queda);
  }
  expect(hechos.join()).toContain('ℵ');
});

test('the list takes a name with Tab and never with Enter, and a template goes from stop to stop', async () => {
  const e = abre('');
  await userEvent.keyboard('velo');
  await espera(true);
  expect(lista()!.textContent).toContain('de la hoja · 20 m/s');
  await userEvent.keyboard('{Tab}');
  expect(e.texto()).toBe('velocidad');
  await userEvent.keyboard('{Enter}func');
  await espera(true);
  await userEvent.keyboard('{Enter}');
  expect(e.texto()).toBe('velocidad\nfunc\n');
  await userEvent.keyboard('func{Tab}doble{Tab}n{Tab}2*n{Tab}doble(3)');
  expect(e.texto()).toBe('velocidad\nfunc\ndef doble(n):\n    return 2*n\ndoble(3)');
});

test('Tab takes what the list would offer, also from who types faster than it comes', async () => {
  const casos: [teclas: string, queda: string][] = [
    ['velo{Tab}', 'velocidad'],
    ['for{Tab}', 'for'],
    ['x = 3{Tab}', 'x = 3   '],
    ['if x:{Enter}{Tab}y', 'if x:\n        y'],
    ['# velo{Tab}', '# velo  '],
    ['velo{Escape}{Tab}', 'velo    '],
  ];
  for (const [teclas, queda] of casos) {
    const e = abre('');
    await userEvent.keyboard(teclas);
    expect(e.texto()).toBe(queda);
  }
  // the list stands, and each letter makes it wait again
  const e = abre('');
  await userEvent.keyboard('v');
  await espera(true);
  await userEvent.keyboard('elo{Tab}');
  expect(e.texto()).toBe('velocidad');
});

test('Escape closes the list first, and then leaves', async () => {
  abre('');
  await userEvent.keyboard('velo');
  await espera(true);
  await userEvent.keyboard('{Escape}');
  await espera(false);
  expect(hechos).toEqual([]);
  await userEvent.keyboard('{Escape}');
  expect(hechos).toEqual(['sale']);
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  expect(hechos).toEqual(['sale', 'corre']);
});

test('what is put in the editor is one step to undo; a mark of the last run goes with the first change', async () => {
  const e = abre('print(a)');
  e.marcaFallo({ tipo: 'NameError', msg: '«a» no está definido', linea: '1', traza: "name 'a' is not defined" });
  expect(document.querySelector('.cm-lintRange-error')?.textContent).toBe('a');
  e.pon('print(a)\n\nx = 1');
  expect(document.querySelector('.torv-py-mal')).toBeNull();
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(e.texto()).toBe('print(a)');
});

test('what follows a colon is indented, however slowly the machine reads the line', async () => {
  let hora = Date.now();
  const reloj = vi.spyOn(Date, 'now').mockImplementation(() => (hora += 5));
  const e = abre('for t in range(1, 4):');
  await userEvent.keyboard('{Enter}x');
  reloj.mockRestore();
  expect(e.texto()).toBe('for t in range(1, 4):\n    x');
});

test('the signature that Python tells late lies on nothing once the call has ended', async () => {
  const contestan: ((r: unknown) => void)[] = [];
  const ayudaPython = ({ tipo }: { tipo: string }) =>
    new Promise((contesta) => (tipo === 'firma' ? contestan.push(contesta) : contesta(null)));
  Object.assign(TORV, { SymPy: { python: { estado: () => 'listo' }, ayudaPython } });
  const contesta = (): void => contestan.at(-1)!([{ n: 'deriva', ps: ['f', 'x'], i: 0, doc: '' }]);
  const globo = (): Element | null => document.querySelector('.torv-py-firma');
  try {
    abre('');
    await userEvent.keyboard('deriva(');
    await expect.poll(() => contestan.length).toBe(1);
    await userEvent.keyboard('f)');
    contesta();
    await new Promise((sigue) => setTimeout(sigue, 50));
    expect(globo()).toBeNull();
    await userEvent.keyboard('{Enter}deriva(f,');
    await expect.poll(() => contestan.length).toBeGreaterThan(1);
    contesta();
    await expect.poll(() => globo()?.textContent).toContain('deriva(f, x)');
  } finally {
    delete TORV.SymPy;
  }
});
