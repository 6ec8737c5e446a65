import { expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { LabRegion, type ResultadoLab } from '..';

vi.mock('../../plot3d/motor', () => ({
  conMemoria: <T>(hace: () => T): T => hace(),
  cargaMotor3D: async () => ({
    relayout: async () => {},
    purge: (host: HTMLElement) => host.replaceChildren(),
  }),
}));

class LabTorre extends LabRegion {
  static override readonly META = {
    id: 'torre',
    titulo: 'Torre',
    desc: '',
    icono: '',
    pestanas: [{ id: 'a', nombre: '', dibujo: '3d', campos: [] }],
  } as const;

  calcula(): ResultadoLab {
    return { escena3d: (host) => host.replaceChildren(el('canvas')) };
  }
}
LabRegion.registra(LabTorre);

test('of many scenes only those near the user are live, and the others are pictures until he comes', async () => {
  const papel = el('div', { style: { position: 'relative', width: '700px', height: '9000px' } });
  document.body.replaceChildren(papel);
  const doc = new Document({ layer: papel });
  const regions = Array.from({ length: 9 }, (_, i) => ({ type: 'lab-torre', id: `r${i}`, x: 0, y: 900 * i }));
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  const que = (): string =>
    [...doc.regions.values()].map((r) => r.el!.querySelector('.torv-lab-host > *')?.tagName[0] ?? '-').join('');
  await expect.poll(que).toBe('CCCCCCIII');
  doc.regions.get('r8')!.el!.scrollIntoView();
  await expect.poll(que).toBe('ICCCCCIIC');
});
