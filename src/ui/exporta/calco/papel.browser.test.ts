import { expect, test } from 'vitest';
import { el, vigilaAspecto } from '../../../kits/dom';
import '../../archivo/corta';
import '../../sheet';
import { banco } from '../../sheet/banco.prueba';
import { ponEnPapel, vistaDe } from './papel';

test('drawings measure their room on the screen again when a picture of the paper was taken', () => {
  const { hoja, els, pon } = banco();
  expect(vistaDe(els.paper)).toBe(hoja);
  // the line below a chart, which is not printed
  const pie = el('p', { class: 'torv-no-imprime' }, '5 filas');
  pon().body!.append(pie);
  const altos: number[] = [];
  const deja = vigilaAspecto(({ cambio }) => void (cambio === 'papel' && altos.push(pie.offsetHeight)));
  const antes = pie.offsetHeight;
  ponEnPapel(els.paper)();
  deja();
  expect(antes).toBeGreaterThan(0);
  expect(altos).toEqual([0, antes]);
});
