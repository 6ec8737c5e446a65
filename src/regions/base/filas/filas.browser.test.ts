import 'katex/dist/katex.min.css';
import '../../../css/index.css';
import '../../../core/evaluador';
import '../../../math/formulas/latex';
import { expect, test, vi } from 'vitest';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import '../../math';
import '../../table';
import '../../text';
import { paraElReloj, pasan } from '../../../../tools/reloj';
import { ponFilas } from '.';

const r = String.raw;

test('formulas and texts that take their size late cover neither each other nor what stands below', async () => {
  paraElReloj();
  const papel = el('div', { class: 'torv-layer', style: { position: 'relative', width: '816px', height: '2000px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  const tabla = doc.add({ type: 'table', x: 40, y: 40, to: 2 });
  doc.recompute();
  await pasan(100);
  const debajo = doc.add({ type: 'math', x: 40, y: 40 + tabla.bounds().h + 20, latex: 'z\\coloneq 1' });
  const antes = debajo.y;
  const largo = '<p>Se suman las componentes de cada vector, una por una, y después se halla el módulo.</p>'.repeat(3);
  ponFilas(
    tabla,
    [
      [{ tipo: 'text', html: largo, cuadro: { tipo: 'ejemplo', titulo: 'La suma' } }],
      [
        { tipo: 'math', latex: r`A\coloneq\begin{bmatrix}1\\2\\3\end{bmatrix}` },
        { tipo: 'math', latex: r`B\coloneq\begin{bmatrix}4\\5\\6\end{bmatrix}` },
      ],
      [{ tipo: 'math', latex: 'A+B=' }],
    ],
    'Resolver en la hoja',
  );
  await pasan(1500);
  await vi.waitFor(() => {
    const cajas = [...doc.regions.values()].map((o) => ({ id: o.type, ...o.bounds() }));
    const cruzan = cajas.flatMap((a, i) =>
      cajas.slice(i + 1).filter((b) => a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h),
    );
    expect([cajas.length, cruzan]).toEqual([6, []]);
    expect(debajo.y).toBe(Math.max(...cajas.map((c) => c.y)));
  });
  doc.history.undo();
  await pasan(1500);
  await vi.waitFor(() => expect([doc.regions.size, debajo.y]).toEqual([2, antes]));
});

test('what is written is in its order the first time that it is calculated', () => {
  const papel = el('div', { class: 'torv-layer', style: { position: 'relative', width: '816px', height: '2000px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  const arriba = doc.add({ type: 'math', x: 40, y: 40, latex: 'k\\coloneq 2' });
  const letras = [...'abcdefgh'];
  const ids = ponFilas(
    arriba,
    letras.map((n, i) => [{ tipo: 'math', latex: r`${n}\coloneq ${letras[i - 1] ?? 'k'}+1` }]),
    'Resolver en la hoja',
  );
  expect(
    ids.map((id) => (doc.regions.get(id) as unknown as { lastResult?: { error?: string } }).lastResult?.error ?? null),
  ).toEqual(letras.map(() => null));
});
