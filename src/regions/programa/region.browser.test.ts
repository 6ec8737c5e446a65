import '../../core/evaluador';
import '../../math/formulas/latex';
import '../../math/programa/flujo';
import '../../math/programa/python';
import '../code';
import '../math';
import '../../css/tokens.css';
import '../../css/base.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { paraElReloj } from '../../../tools/reloj';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { cargaCampo } from '../../kits/campo';
import { el } from '../../kits/dom';
import { Programa } from '../../math/programa/bloques';
import type { CodeRegion } from '../code/region';
import { anade, muevelo, quita, trasElFoco } from './edita';
import type { ProgramaRegion } from './region';
import '.';
import '../base/marco.css';
import './estilo.css';

let doc: Document;

beforeEach(async () => {
  await cargaCampo();
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
});

const pon = (codigo = '', mas: Partial<RegionRecord> = {}, firma: { nombre?: string; params?: string[] } = {}) => {
  const prog = codigo ? Programa.programaDe({ codigo, ...firma }) : undefined;
  const r = doc.add({ type: 'programa', x: 0, y: 100, prog, ...mas }) as ProgramaRegion;
  doc.recompute();
  return r;
};
const formula = (latex: string, y: number) => doc.add({ type: 'math', x: 0, y, latex });
const dice = ({ lastResult: r }: { lastResult: ProgramaRegion['lastResult'] }): string =>
  r?.error ?? r?.display?.texto ?? '';
/** The shape of a program: «para[linea linea] devolver». */
const forma = (lista = (doc.regions.values().next().value as ProgramaRegion).data.prog.cuerpo): string =>
  lista
    .map((n) => {
      const dentro = Programa.cuerposDe(n).map((c) => `[${forma(c)}]`);
      return (n.t === 'linea' ? n.txt : n.t) + dentro.join('');
    })
    .join(' ');
const teclea = (texto: string): Promise<void> => userEvent.keyboard(texto);

test('a program is written with the keys alone, and taken back step by step', async () => {
  const r = pon();
  r.focus();
  await vi.waitFor(() => expect(document.activeElement?.localName).toBe('math-field'));
  await teclea('S:=0{Enter}para{Tab}');
  await vi.waitFor(() => expect(forma()).toBe('S:=0 para[]'));
  r.campos.at(-1)!.perezoso.enfoca();
  await vi.waitFor(() => expect(r.campos.at(-1)!.caja.contains(document.activeElement)).toBe(true));
  await teclea('S:=S+k');
  await vi.waitFor(() => expect(dice(r)).toBe('55'));
  // on a busy machine the letters come so slowly that they are several steps
  for (let i = 0; i < 5 && forma() !== 'S:=0 para[]'; i++) await teclea('{Control>}z{/Control}');
  expect(forma()).toBe('S:=0 para[]');
  // who takes something back goes on writing where it was
  await vi.waitFor(() => expect(r.campos.at(-1)!.caja.contains(document.activeElement)).toBe(true));
});

test('a sentence typed into a line becomes its block; what may name a variable stays', async () => {
  const r = pon();
  r.focus();
  await vi.waitFor(() => expect(document.activeElement?.localName).toBe('math-field'));
  await teclea('si 2>1');
  await vi.waitFor(() => expect(r.data.prog.cuerpo).toMatchObject([{ t: 'si', ramas: [{ txt: '2>1' }] }]));
  await teclea('{Enter}nota :=3');
  await vi.waitFor(() => expect(forma()).toBe('si[nota:=3]'));
});

test('Tab goes through all that can be written in, and what follows the last of it begins nothing on the sheet', async () => {
  const r = pon('para k desde 1 hasta 10\n  k/2');
  const foco = async (nombre: string): Promise<void> =>
    vi.waitFor(() => expect(document.activeElement?.ariaLabel).toContain(nombre));
  r.campos[0]!.perezoso.enfoca();
  await foco('desde');
  await teclea('2{Tab}');
  await foco('hasta');
  await teclea('4{Tab}');
  await foco('fórmula');
  await teclea('{Shift>}{Tab}{Tab}{Tab}{/Shift}');
  await foco('Variable que cuenta');
  await teclea('i{Tab}{Tab}{Tab}');
  await foco('fórmula');
  await teclea('{Tab}');
  await foco('Añadir un bloque aquí');
  expect(r.data.prog.cuerpo[0]).toMatchObject({ var: 'i', desde: { txt: '2' }, hasta: { txt: '4' } });
});

test('a text keeps its signs and blanks, written, opened again and edited; «mod» may stand behind a name', async () => {
  const escrito = '"{k} son 20 °C, 5 € o 2^3"';
  let r = pon();
  const foco = async (): Promise<void> => {
    r.campos[0]!.perezoso.enfoca();
    await vi.waitFor(() => expect(r.campos[0]!.caja.contains(document.activeElement)).toBe(true));
  };
  await foco();
  await teclea(escrito.replace(/[{]/g, '{{'));
  await vi.waitFor(() => expect(forma()).toBe(escrito));
  r._commitNow();
  const guardada = r.serialize();
  doc.remove(r.id);
  r = doc.add(guardada) as ProgramaRegion;
  await foco();
  await teclea('{End}{ArrowLeft}!');
  await vi.waitFor(() => expect(forma()).toBe(escrito.replace(/"$/, '!"')));
  await teclea('{Control>}a{/Control}n mod 2');
  await vi.waitFor(() => expect(forma()).toBe('n % 2'));
  await teclea('{Control>}a{/Control}n="a" or n="b"');
  await vi.waitFor(() => expect(forma()).toBe('n="a"∨n="b"'));
  await teclea('{Control>}a{/Control}n>1 and(n<5');
  await vi.waitFor(() => expect(forma()).toBe('n>1∧(n<5)'));
});

const raton = (tipo: string, blanco: EventTarget, x: number, y: number): boolean =>
  blanco.dispatchEvent(
    new PointerEvent(tipo, { bubbles: true, isPrimary: true, pointerId: 1, button: 0, clientX: x, clientY: y }),
  );

/** Takes hold of a block and lets it go at a place beside another's card. */
async function arrastra(blanco: Element, hasta: Element, borde: 'top' | 'bottom'): Promise<void> {
  const a = blanco.getBoundingClientRect();
  const b = hasta.getBoundingClientRect();
  raton('pointerdown', blanco, a.left + 5, a.top + 5);
  raton('pointermove', window, b.left + 20, b[borde]);
  await vi.waitFor(() => expect(document.querySelector('.torv-pb-marca')).not.toBeNull());
  raton('pointerup', window, b.left + 20, b[borde]);
}

test('blocks are dragged into others, and new ones out of their box, each as one step', async () => {
  const r = pon('x := 1\npara k desde 1 hasta 3\n  y := 2');
  const [x, para] = r.prog.cuerpo;
  const dentro = Programa.cuerposDe(para!)[0]![0]!;
  const tarjeta = (id: string): HTMLElement => r.bloques.get(id)!;
  await arrastra(tarjeta(x!.id).querySelector('.torv-pb-asa')!, tarjeta(dentro.id), 'bottom');
  expect(forma()).toBe('para[y := 2 x := 1]');
  doc.select([r.id]);
  await arrastra(document.querySelector('.torv-pr-bloque:nth-child(2)')!, tarjeta(dentro.id), 'top');
  expect(forma()).toBe('para[si[] y := 2 x := 1]');
  doc.history.undo();
  doc.history.undo();
  expect(forma()).toBe('x := 1 para[y := 2]');
});

test('an edit keeps the cards that it leaves alone, and what stands is what a new region would show', () => {
  const r = pon('x := 1\nsi x > 0\n  y := 1\n  para k desde 1 hasta 3\n    y := y + k\nsi no\n  y := 2\ndevolver y');
  const muestra = ({ cuerpo, campos }: ProgramaRegion): unknown[] => [
    [...cuerpo.querySelectorAll<HTMLElement>('[data-id], [data-sub], input, button, .torv-mf-fallback')].map(
      (e) => e.dataset.id ?? e.dataset.sub ?? `${e.localName} ${e.ariaLabel || e.textContent}`,
    ),
    campos.map((c) => c.id),
  ];
  const nueva = (): unknown[] => {
    const otra = pon('', { prog: structuredClone(r.data.prog), y: 2000 });
    const visto = muestra(otra);
    otra.el!.remove();
    return visto;
  };
  let semilla = 5;
  const azar = (n: number): number => (semilla = (semilla * 48271) % 2147483647) % n;
  const antes = new Map(r.bloques);
  r.cuerpo.querySelector<HTMLElement>('.torv-pb-pie button')!.click();
  expect([...antes].filter(([id, t]) => r.bloques.get(id) === t).length).toBe(antes.size - 1);
  for (let i = 0; i < 60; i++) {
    const ids = [...r.bloques.keys()];
    const id = ids[azar(ids.length)]!;
    const accion = azar(6);
    if (accion === 0) anade(r, (['para', 'si', 'segun', 'linea'] as const)[azar(4)]!, trasElFoco(r));
    else if (accion === 1) quita(r, id);
    else if (accion === 2) doc.history[azar(2) ? 'undo' : 'redo']();
    else if (accion === 3) [...r.cuerpo.querySelectorAll<HTMLElement>('.torv-pb-pie button')].at(azar(5))?.click();
    else muevelo(r, id, (['subir', 'bajar', 'meter', 'sacar'] as const)[azar(4)]!);
    expect(muestra(r), `${i}: ${accion}`).toEqual(nueva());
  }
});

test('a block that is pressed goes inside what is being written', async () => {
  const r = pon('si x > 0\n  y := 1\ndevolver 2');
  r.campos[0]!.perezoso.enfoca();
  await vi.waitFor(() => expect(r.campos[0]!.caja.contains(document.activeElement)).toBe(true));
  document.querySelector<HTMLElement>('.torv-pr-bloque:last-child')!.click();
  expect(forma()).toBe('si[y := 1 nota] devolver');
});

test('«+ paso» leads to the step, and not to where the loop begins', async () => {
  const r = pon('para k desde 1 hasta 3\n  y := k');
  [...document.querySelectorAll('button')].find((b) => b.textContent === '+ paso')!.click();
  await vi.waitFor(() => expect(r.campos[2]!.caja.contains(document.activeElement)).toBe(true));
});

test('what is wrong stands at its block', () => {
  const r = pon('x := 1\nsi x > 0\n  y := x + "a"');
  const fallos = [...r.cuerpo.querySelectorAll('.is-fallo')];
  expect(fallos).toHaveLength(1);
  expect(fallos[0]!.querySelector('[data-error]')!.textContent).toBe(dice(r));
  r.prog.cuerpo.pop();
  r._guarda(undefined, true);
  doc.recompute();
  expect(r.cuerpo.querySelector('.is-fallo')).toBeNull();
});

test.each([
  ['devolver 90 - α', '«90» se contó como 90 radianes'],
  ['si α > 20\n  devolver 1\ndevolver 2', '«20» se contó como 20 radianes'],
  ['devolver 1.500', '«1.500» se leyó como 1,5'],
  ['v := [1,5; 2,5; 3,5]\nsuma(v)', '«1,5» son dos números'],
  ['α := 5\nlog(α+2,5)', 'El 5 de «2,5» se leyó como la base'],
  ['v := [1,2; 3,4]\nv', ''],
  ['α := 5\ndevolver 90 - α', ''],
])('«%s» says at its block how it was read', (codigo, aviso) => {
  formula(String.raw`\alpha:=30\degree`, 0);
  const r = pon(codigo);
  const avisos = [...r.cuerpo.querySelectorAll('[data-aviso]')].map((a) => a.textContent);
  expect(avisos.join('')).toMatch(aviso || /^$/);
});

test('an endless loop that was mended says so at once', () => {
  const r = pon('x := 1\nmientras x > 0\n  x := x + 1');
  expect(dice(r)).toContain('se detuvo');
  const bucle = r.prog.cuerpo[1] as { txt: string };
  bucle.txt = 'x < 10';
  paraElReloj(['setTimeout', 'clearTimeout', 'performance']);
  r._cambia();
  // no more than the pause after the last key
  vi.advanceTimersByTime(160);
  expect(dice(r)).toBe('10');
});

test('a program that only shows something has no notice; who asks for its value is told what it lacks', () => {
  const r = pon('mostrar "hola"', {}, { nombre: 'saluda' });
  const lee = formula('saluda=', 700);
  doc.recompute();
  expect(r.el!.querySelector('.is-error, .is-fallo')).toBeNull();
  expect(r.el!.querySelector('.torv-pr-salida')!.textContent).toContain('hola');
  expect(dice(lee)).toContain('Acábalo con un «devolver»');
});

test('a program is a function of the sheet, and others follow when it changes', () => {
  const usa = pon('devolver h(1, 2)', { y: 400 });
  const h = pon('devolver a + b', { y: 50 }, { nombre: 'h', params: ['a', 'b'] });
  const f = formula('h(3,4)=', 700);
  doc.recompute();
  expect([dice(usa), dice(f)]).toEqual(['3', '7']);
  h.commit({ prog: Programa.programaDe({ codigo: 'devolver 42', nombre: 'h', params: ['a', 'b'] }) });
  doc.recompute();
  expect([dice(usa), dice(f)]).toEqual(['42', '42']);
});

test('Python has a program of the sheet as it is being written: in a cell, and beside another program', async () => {
  const f = pon('devolver 2*a', {}, { nombre: 'f', params: ['a'] });
  const otro = pon('devolver f(1)', { y: 400, panel: 'python' });
  const celda = doc.add({ type: 'code', x: 0, y: 700, code: 'resultado = f(1)' }) as CodeRegion;
  const panel = otro.el!.querySelector('.torv-pr-panel')!;
  await vi.waitFor(() => expect(panel.textContent).toContain('return 2*a'));
  Object.assign(f.prog.cuerpo[0]!, { txt: '7*a', tex: '7a' });
  f._cambia();
  f.recalcula();
  expect(celda.variables().preludio).toContain('return 7*a');
  await vi.waitFor(() => expect(panel.textContent).toContain('return 7*a'));
});

test('a program that changes a value of the sheet follows it', () => {
  const arriba = formula('x:=5', 0);
  const r = pon('x := x + 1', {}, { nombre: 'x' });
  expect(dice(r)).toBe('6');
  arriba.commit({ latex: 'x:=7' });
  doc.recompute();
  expect(dice(r)).toBe('8');
});

test.each<[prueba: Record<string, string>, da: string]>([
  [{ a: '1,5', c: '2' }, ' = 5,5'],
  [{ a: '1', c: '5' }, ' = 8'],
  [{ a: '1', b: '1', c: '1' }, ' = 3'],
  [{ b: '1' }, ' escribe un valor para «a» y verás el resultado y la traza'],
])('tried with %o', (prueba, da) => {
  const r = pon('devolver a + b + c', { prueba }, { nombre: 'f', params: ['a', 'b = 2', 'c = 3'] });
  const salida = r.el!.querySelector('.torv-pr-prueba [role=status]')!;
  for (const oculto of salida.querySelectorAll('.katex-mathml')) oculto.remove();
  expect(salida.textContent).toBe(da);
});

test('a function of as many data as one likes is not tried without any', () => {
  const r = pon('devolver sum(datos)/length(datos)', {}, { nombre: 'media', params: ['*datos'] });
  expect(r.el!.querySelector('.torv-pr-prueba [role=status]')!.textContent).toContain('escribe un valor para «datos»');
});

test('any record opens, and what is saved opens the same', () => {
  const mala = pon('', { prog: { cuerpo: [{ t: 'si' }, 7, { t: 'raro' }] }, tablas: 3, panel: 'x', prueba: null });
  expect(mala.bloques.size).toBeGreaterThan(0);
  const r = pon('si x > 0\n  devolver 1\nsi no\n  devolver 2', { panel: 'flujo', verTraza: true });
  const guardada = r.serialize();
  expect(doc.create(guardada).serialize()).toEqual(guardada);
});

test('the flowchart and the Python text follow what is written in the program and above it', async () => {
  const g = formula('g:=9.8', 0);
  const r = pon('m := g*2', { panel: 'flujo' });
  const panel = r.el!.querySelector<HTMLElement>('.torv-pr-panel')!;
  await vi.waitFor(() => expect(panel.textContent).toContain('m ← g·2'));
  r.campos[0]!.perezoso.enfoca();
  r.campos[0]!.perezoso.alFinal();
  await vi.waitFor(() => expect(r.campos[0]!.caja.contains(document.activeElement)).toBe(true));
  await teclea('5');
  await vi.waitFor(() => expect(panel.textContent).toContain('m ← g·25'));
  r.alternaPanel('python');
  await vi.waitFor(() => expect(panel.textContent).toContain('g = 9.8'));
  g.commit({ latex: 'g:=10' });
  doc.recompute();
  await vi.waitFor(() => expect(panel.textContent).toContain('g = 10'));
});

test('the cards count the rounds of a loop inside another, also of one that is left, and the ways not taken', () => {
  const r = pon(`para k desde 1 hasta 4
  para cada j en 1, 2, 3
    si j = 3
      romper
  para i desde 2 hasta 1
    si i = 9
      i
si 1 > 2
  1`);
  const textos = (clave: string): string[] =>
    [...r.cuerpo.querySelectorAll(`[data-${clave}]`)].map((nodo) => nodo.textContent ?? '');
  expect(textos('vueltas')).toEqual(['×4 vueltas', '×12 vueltas', '×0 vueltas']);
  expect(textos('rama')).toEqual(['✓ 4 veces', '', 'no se tomó']);
});

test('on a zoomed sheet the blocks and the player stay beside the cards in view', async () => {
  const lienzo = el('div', {
    class: 'torv-canvas',
    style: { height: '400px', overflow: 'auto', position: 'relative' },
  });
  const papel = el('div', { style: { position: 'relative', height: '3000px', scale: '1.8', transformOrigin: '0 0' } });
  lienzo.append(papel);
  document.body.replaceChildren(lienzo);
  doc = new Document({ layer: papel });
  const r = pon('x := 1\n'.repeat(40), { verTraza: true });
  doc.select([r.id]);
  lienzo.scrollTop = 1200;
  const arriba = (parte: string): number =>
    Math.round(r.el!.querySelector(parte)!.getBoundingClientRect().top - lienzo.getBoundingClientRect().top);
  await vi.waitFor(() => expect(Math.abs(arriba('.torv-pr-pasos'))).toBeLessThan(3));
  expect(r.el!.querySelector('.torv-pr-caja')!.getBoundingClientRect().bottom).toBeGreaterThan(0);
});

test('the button that opened the list of blocks closes it', async () => {
  const boton = pon('x := 1').el!.querySelector('[aria-label="Añadir un bloque aquí"]')!;
  const abiertas: number[] = [];
  for (let i = 0; i < 3; i++) {
    await userEvent.click(boton);
    // the press that opened it is over
    await new Promise((sigue) => setTimeout(sigue));
    abiertas.push(document.querySelectorAll('.torv-pr-menu').length);
  }
  expect(abiertas).toEqual([1, 0, 1]);
});
