import 'katex/dist/katex.min.css';
import '../../css/index.css';
import '../../math/formulas/latex';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { cargaCampo } from '../../kits/campo';
import type { MathRegion } from '.';
import '.';
import './lecturas/remedios';

const r = String.raw;

let doc: Document;

beforeAll(cargaCampo);
beforeEach(() => {
  const layer = document.createElement('div');
  layer.style.cssText = 'position: relative; width: 1000px; height: 600px';
  document.body.replaceChildren(layer);
  doc = new Document({ layer });
});

const pon = (latex: string, x: number, y: number): MathRegion => {
  const region = doc.add({ type: 'math', x, y, latex }) as MathRegion;
  doc.recompute();
  return region;
};

/** The words and buttons of one that lie on the other. */
const encima = (de: MathRegion, otra: MathRegion): string[] => {
  const { left, top, bottom } = otra.el!.getBoundingClientRect();
  return [...de.el!.querySelectorAll('.torv-result, .torv-result-nota, button')]
    .filter((parte) => {
      const caja = parte.getBoundingClientRect();
      return caja.width > 0 && caja.right > left && caja.top < bottom && caja.bottom > top;
    })
    .map((parte) => parte.className);
};

test.each([
  ['a notice and its button', [r`\alpha\coloneq30`, r`\sin\left(\alpha\right)=`], 'Son grados'],
  ['what is asked for', ['F=5\\cdot9{,}8=N'], 'Son 49 N'],
  ['a formula that needs all the room', [r`\alpha\coloneq30`, r`1000000+\sin\left(\alpha\right)=`], 'Son grados'],
])('%s covers no formula at its right, and is read whole and pressed below', async (_, hoja, boton) => {
  const [ultima] = hoja.map((latex, i) => pon(latex, 20, 20 + 60 * i)).reverse() as [MathRegion];
  const debajo = pon('k=4', 20, ultima.y + 60);
  await vi.waitFor(() => expect(ultima.el!.textContent).toContain(boton));
  const { offsetHeight: alto, offsetWidth: ancho } = ultima.el!;
  const formula = ultima.el!.querySelector<HTMLElement>('.torv-mf-sitio > :not([hidden])')!;
  const enSuSitio = formula.offsetTop;
  const otra = pon('z=8', 300, ultima.y);
  await vi.waitFor(() => expect(encima(ultima, otra)).toEqual([]));

  const dicho = ultima.el!.querySelector('.torv-result-nota') ?? ultima.pill;
  await userEvent.hover(dicho);
  const pulsable = [...ultima.el!.querySelectorAll('button')].find((b) => b.textContent === boton)!;
  await vi.waitFor(() => expect(pulsable.offsetWidth).toBeGreaterThan(0));
  expect(encima(ultima, otra)).toEqual([]);
  expect([formula.offsetTop, ultima.el!.offsetHeight, debajo.y]).toEqual([enSuSitio, alto, ultima.y + 60]);
  const pasos = doc.history.pila.length;
  // what came under the pointer by opening is not what the hand was aiming at; a busy machine would take too long between
  for (const en of [otra.el!, dicho]) en.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
  expect(pulsable.offsetWidth).toBeGreaterThan(0);
  pulsable.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }));
  expect(doc.history.pila).toHaveLength(pasos);
  // it sees that, and aims anew
  await new Promise((sigue) => setTimeout(sigue, 350));
  await userEvent.click(pulsable);
  await vi.waitFor(() => expect(doc.history.pila.length).toBe(pasos + 1));

  // with the room comes all that was there
  await userEvent.hover(otra.el!);
  doc.history.undo();
  doc.remove(otra.id);
  await vi.waitFor(() => expect(ultima.el!.offsetWidth).toBe(ancho));
});

test('what is told to who looks at a formula covers no other', async () => {
  pon(r`m\coloneq5`, 20, 20);
  const f = pon(r`m\coloneq1{,}2\,t`, 20, 80);
  const otra = pon('z=8', 260, 80);
  await vi.waitFor(() => expect(f.el!.classList).toContain('torv-plegada'));
  await userEvent.hover(f.el!.querySelector('.torv-mf-sitio > :not([hidden])')!);
  const nota = f.el!.querySelector<HTMLElement>('.torv-result-nota')!;
  await vi.waitFor(() => expect(nota.offsetWidth).toBeGreaterThan(30));
  expect(encima(f, otra)).toEqual([]);
  await userEvent.hover(nota);
  await vi.waitFor(() => expect(nota.scrollWidth).toBe(nota.clientWidth));
  expect(encima(f, otra)).toEqual([]);
});

test('one with a line of words below it stays folded while the sheet goes on changing', async () => {
  pon(r`\alpha\coloneq30`, 20, 20);
  const f = pon(r`\sin\left(\alpha\right)=`, 20, 80);
  f.doc.layer!.style.width = '330px';
  await vi.waitFor(() => expect(f.el!.offsetHeight).toBeGreaterThan(45));
  pon('z=8', 200, 80 + f.el!.offsetHeight - 4);
  const corta = (): boolean => f.el!.classList.contains('es-corta');
  await vi.waitFor(() => expect(corta()).toBe(true));
  const otra = pon('k=4', 20, 400);
  await vi.waitFor(() => expect(otra.el!.offsetWidth).toBeGreaterThan(30));
  for (const y of [410, 420]) {
    doc.move(otra.id, 20, y);
    await new Promise((sigue) => requestAnimationFrame(() => requestAnimationFrame(sigue)));
    expect(corta()).toBe(true);
  }
});

test('a second column moves nothing of the first: its words give way, and its values do not', async () => {
  const formulas = ['c\\coloneq1', 'h=20', 'd\\coloneq3', r`\sin\left(30\right)=`, r`F\coloneq4175000\cdot d`];
  const izquierda = formulas.map((latex, i) => pon(latex, 20, 20 + 46 * i));
  const [, conBoton, , conNota, dado] = izquierda as [MathRegion, MathRegion, MathRegion, MathRegion, MathRegion];
  await vi.waitFor(() => expect(Math.min(conBoton.el!.offsetWidth, conNota.el!.offsetWidth)).toBeGreaterThan(300));
  const baja = (x: number, y: number): number => {
    const otra = pon(r`z\coloneq8`, x, y);
    const cuanto = doc.apartaDebajo(otra);
    doc.remove(otra.id);
    return cuanto;
  };
  expect([62, 108, 154].map((y) => baja(290, y - 10))).toEqual([0, 0, 0]);
  const fin = (parte: HTMLElement): number => 20 + conNota.pill.offsetLeft + parte.offsetLeft + parte.offsetWidth;
  expect(baja(fin(conNota.pill.querySelector<HTMLElement>('[role="img"]')!) - 20, 148)).toBeGreaterThan(0);
  // what is calculated from others is a value, though it is told in words
  expect(dado.pill.textContent).toContain('12525000');
  expect(baja(20 + dado.pill.offsetLeft + 20, dado.y - 10)).toBeGreaterThan(0);
});

test('an answer that no longer fits before a framed region is read to its end over the frame', async () => {
  pon('c\\coloneq3', 20, 20);
  const f = pon(r`4175000\cdot c=`, 20, 80);
  const grafica = pon('q=1', 150, 60);
  grafica.body!.classList.add('torv-marco');
  const valor = f.pill.querySelector('[role="img"]')!;
  const fin = (): Element | null => {
    const { right, top, height } = valor.getBoundingClientRect();
    return document.elementFromPoint(right - 2, top + height / 2);
  };
  grafica.el!.style.width = '300px';
  doc.move(grafica.id, 150, 80);
  await vi.waitFor(() => expect(f.el!.contains(fin())).toBe(true));
  // where there is room the frame keeps its place
  doc.move(grafica.id, 600, 80);
  await vi.waitFor(() => expect(f.el!.classList).not.toContain('es-tapada'));
});

test('the value of a definition is shown whole beside a neighbour, or not at all', async () => {
  pon('c\\coloneq3', 20, 20);
  const f = pon(r`F\coloneq4175\cdot c`, 20, 80);
  const texto = f.pill.querySelector<HTMLElement>('.torv-result-txt')!;
  await vi.waitFor(() => expect(texto.textContent).toBe('12525'));
  const entero = texto.offsetWidth;
  const fin = 20 + f.pill.offsetLeft + f.pill.offsetWidth;
  const otra = pon('q\\coloneq3', fin + 60, 80);
  const anchos = new Set<number>();
  for (let x = fin + 60; x > fin - entero - 10; x -= 8) {
    doc.move(otra.id, x, 80);
    await new Promise((sigue) => requestAnimationFrame(() => requestAnimationFrame(sigue)));
    anchos.add(texto.offsetWidth);
    expect(encima(f, otra)).toEqual([]);
  }
  expect([...anchos]).toEqual([entero, 0]);
});

test('what was opened closes when somebody points outside the regions', async () => {
  const papel = document.createElement('div');
  papel.style.height = '50px';
  document.body.append(papel);
  pon(r`\alpha\coloneq30`, 20, 20);
  const f = pon(r`\sin\left(\alpha\right)=`, 20, 80);
  pon('z=8', 300, 80);
  await vi.waitFor(() => expect(f.el!.classList).toContain('es-corta'));
  f.el!.querySelector('.torv-result-nota')!.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
  expect(f.el!.classList).toContain('es-abierta');
  papel.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
  expect(f.el!.classList).not.toContain('es-abierta');
});

test('near the edge of the paper what the engine says while it starts takes no second line', async () => {
  const f = pon('k=4', 760, 20);
  const dice = document.createElement('span');
  dice.className = 'torv-result-txt';
  f.pill.className = 'torv-result is-symbolic is-working';
  f.pill.replaceChildren(dice);
  f.pill.hidden = false;
  const altos = ['calculando…', 'cargando el motor simbólico… 9 % · Descargando Python… 5 %'].map((texto) => {
    dice.textContent = texto;
    return f.el!.offsetHeight;
  });
  expect([altos[1], dice.offsetWidth > 60]).toEqual([altos[0], true]);
});
