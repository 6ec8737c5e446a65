import { expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import '../../math/formulas/latex';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import './ejemplos/recta.prueba';
import { trasMedir } from '../../../tools/fotogramas';
import { LabRegion, type ResultadoLab } from '.';
import type { LabRecta } from './ejemplos/recta.prueba';

async function carga(w: number, type = 'lab-recta'): Promise<LabRecta> {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '1400px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type, id: 'r', x: 0, y: 0, w }] });
  const r = doc.regions.get('r') as LabRecta;
  await vi.waitFor(() => expect(r.ui!.res.childElementCount).toBeGreaterThan(2));
  return r;
}

const caja = (nodo: Element | null | undefined): DOMRect => nodo!.getBoundingClientRect();

test('a wide card has its drawing beside the fields, a narrow one below them and one row of results', async () => {
  let { ui } = await carga(620);
  const campos = (): DOMRect => caja(ui!.cuerpo.querySelector('.torv-lab-campos'));
  expect([caja(ui!.stage).top, caja(ui!.stage).left > campos().right]).toEqual([campos().top, true]);

  ({ ui } = await carga(360));
  const { res, stage } = ui!;
  const cerrada = res.clientHeight;
  expect([campos().bottom < caja(res).top, caja(res).bottom < caja(stage).top]).toEqual([true, true]);
  expect(cerrada).toBe((res.firstElementChild as HTMLElement).offsetHeight);
  const abre = ui!.cuerpo.querySelector<HTMLElement>('[title="Ver todos los resultados"]')!;
  abre.click();
  expect(res.clientHeight).toBeGreaterThan(1.9 * cerrada);
  expect(caja(res.lastElementChild).bottom).toBeLessThan(caja(stage).top);
  abre.click();
  expect(res.clientHeight).toBe(cerrada);
  // on paper nobody can open them
  document.body.classList.add('torv-calco');
  expect(res.clientHeight).toBeGreaterThan(1.9 * cerrada);
  document.body.classList.remove('torv-calco');
});

/** One field, and as many results as it says. */
class LabLargo extends LabRegion {
  static override readonly META = {
    id: 'largo',
    titulo: '',
    desc: '',
    icono: '',
    pestanas: [{ id: 'a', nombre: '', dibujo: 'plano', campos: [{ k: 'n', def: 14 }] }],
  } as const;

  calcula(): ResultadoLab {
    return {
      resultados: Array.from({ length: this.numero('n') }, (_, i) => ({ rot: `n.º ${i}`, txt: 'un resultado' })),
    };
  }
}
LabRegion.registra(LabLargo);

test('a drawing with one field and many results takes the whole width, and stays there when they get fewer', async () => {
  const r = await carga(620, 'lab-largo');
  const { cuerpo, stage, res } = r.ui!;
  const campos = cuerpo.querySelector('.torv-lab-campos')!;
  const arriba = (): boolean => caja(stage).top > caja(campos).bottom && caja(stage).width > 500;
  await expect.poll(arriba).toBe(true);
  expect(caja(res).top).toBeGreaterThan(caja(stage).bottom);
  r.pon('n' as never, 3);
  r.recalcula();
  await expect.poll(() => res.childElementCount).toBe(3);
  await trasMedir();
  expect(arriba()).toBe(true);
});

test('a card with an error is as high as one that is opened with it', async () => {
  const r = await carga(620, 'lab-largo');
  const alto = (): number => r.ui!.cuerpo.offsetHeight;
  await expect.poll(() => caja(r.ui!.stage).width).toBeGreaterThan(500);
  r.pon('n' as never, 'hola');
  r.recalcula();
  await expect.poll(() => r.ui!.res.childElementCount).toBe(0);
  await trasMedir();
  const antes = alto();
  const { doc } = r;
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'lab-largo', id: 'r', x: 0, y: 0, w: 620, campos: { n: 'hola' } }],
  });
  const otra = doc.regions.get('r') as LabRecta;
  await vi.waitFor(() => expect(otra.ui!.err.textContent).toBeTruthy());
  await trasMedir();
  expect(antes).toBe(otra.ui!.cuerpo.offsetHeight);
});
