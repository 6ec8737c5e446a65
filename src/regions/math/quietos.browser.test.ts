import 'katex/dist/katex.min.css';
import '../../css/index.css';
import '../../math/formulas/latex';
import { beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { cargaCampo } from '../../kits/campo';
import { BaseRegion } from '../base';
import { pintaYa } from '../base/turno';
import type { MathRegion } from '.';
import '.';
import './lecturas/remedios';

type Tablas = Record<string, Record<string, Record<string, { ejemplos?: readonly (readonly string[])[] }>>>;
const TABLAS: Tablas = import.meta.glob(['./lecturas/{fallidas,dudosas}/*.ts', '!./lecturas/*/index.ts'], {
  eager: true,
});
/** Sheets with something to say beside their last formula, as many kinds as there are. */
const HOJAS = Object.values(TABLAS)
  .flatMap((modulo) => Object.values(modulo))
  .flatMap((filas) => Object.values(filas))
  .flatMap(({ ejemplos = [] }) => ejemplos.map((e) => e.slice(0, -1)));

const r = String.raw;
/** They ask the algebra engine, which answers with steps. */
const RESUELTAS = [['2x+y=7'], ['x^2+y^2=25'], [r`y=x^2-4`], ['2x+y=7', 'x-y=2'], [r`F=e\cdot E`]];

beforeAll(async () => {
  await cargaCampo();
  // with plots there is a button that draws
  Document.register('plot', BaseRegion as never);
});

const botones = (de: Element): HTMLElement[] =>
  [...de.querySelectorAll<HTMLElement>('button')].filter(
    (b) => b.offsetWidth > 0 && b.checkVisibility({ visibilityProperty: true }),
  );

function pon(hoja: readonly string[]): MathRegion[] {
  const layer = document.createElement('div');
  layer.style.cssText = 'position: relative; height: 600px';
  document.body.replaceChildren(layer);
  const doc = new Document({ layer });
  const puestas = hoja.map((latex, i) => doc.add({ type: 'math', x: 20, y: 20 + 70 * i, latex }) as MathRegion);
  doc.recompute();
  for (const f of puestas) pintaYa(f);
  doc.select([]);
  return puestas;
}

/** The buttons that are elsewhere, or under something else, once somebody looks at the formula. */
function corridos(f: MathRegion): string[] {
  const sitio = (b: HTMLElement): [number, number] => {
    const { left, top } = b.getBoundingClientRect();
    return [Math.round(left), Math.round(top)];
  };
  expect(f.el!.matches(':hover, :focus-within, .torv-selected')).toBe(false);
  const antes = botones(f.el!).map((b) => [b, sitio(b)] as const);
  f.el!.classList.add('torv-selected');
  return antes.flatMap(([b, [x, y]]) => {
    const [ahoraX, ahoraY] = sitio(b);
    const sigue = Math.abs(ahoraX - x) < 2 && Math.abs(ahoraY - y) < 6;
    return sigue && b.contains(document.elementFromPoint(x + 5, y + 8)) ? [] : [`${f.latex}: ${b.textContent}`];
  });
}

test.each([900, 390])('no button beside a formula moves when somebody looks at it, %i pixels wide', async (ancho) => {
  await page.viewport(ancho, 700);
  document.body.innerHTML = '<p style="position: absolute; top: 600px">lejos</p>';
  await userEvent.hover(document.querySelector('p')!);
  const mal: string[] = [];
  let hay = 0;
  for (const hoja of [...HOJAS, ...RESUELTAS]) {
    const puestas = pon(hoja);
    const f = puestas.at(-1)!;
    if (RESUELTAS.includes(hoja as string[])) {
      f._symbolicPedido = f.latex;
      f.onSymbolic({ ok: true, latex: 'x=1', texto: 'x = 1', pasos: [{ nombre: 'Se despeja', latex: 'x=1' }] });
    }
    hay += botones(f.el!).length;
    mal.push(...corridos(f));
  }
  expect(hay).toBeGreaterThan(100);
  expect(mal).toEqual([]);
});
