import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { SimbolosUnicode } from '../../math/formulas/simbolos-unicode';
import type { TextRegion } from '../../regions/text';
import '../../regions/text';
import type { Aplicacion } from '../app/app';
import { destino, escribe } from './destino';

const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
document.body.append(capa);
const doc = new Document({ layer: capa });
const formulas: string[] = [];
const app = {
  doc,
  sheet: { crosshair: { x: 0, y: 0 } },
  insertLatex: (latex: string) => formulas.push(latex),
} as unknown as Aplicacion;
const [paraTodo] = SimbolosUnicode.buscar('∀');

test('a sign goes where the caret was when the window opened, whatever happened to it since', () => {
  const r = doc.add({ type: 'text', x: 0, y: 0, html: '<p>hola mundo</p>' }) as unknown as TextRegion;
  r.cuerpo.focus();
  const texto = r.cuerpo.querySelector('p')!.firstChild!;
  getSelection()!.collapse(texto, 4);
  const d = destino(app);
  expect(d.rotulo).toBe('el texto');
  getSelection()!.collapse(texto, 0);
  r.guardaRango();
  r.cuerpo.blur();
  escribe(app, d, paraTodo!, SimbolosUnicode);
  expect(r.cuerpo.textContent).toBe('hola∀ mundo');
});

test('a field gets the sign, and nowhere is a new formula', () => {
  const campo = el('input', { class: 'torv-lab-in', value: 'ab' });
  capa.append(campo);
  campo.focus();
  campo.setSelectionRange(1, 1);
  escribe(app, destino(app), paraTodo!, SimbolosUnicode);
  expect(campo.value).toBe('a∀b');
  campo.remove();
  doc.select([]);
  const d = destino(app);
  escribe(app, d, paraTodo!, SimbolosUnicode);
  expect([d.tipo, formulas]).toEqual(['ninguno', ['\\forall']]);
});
