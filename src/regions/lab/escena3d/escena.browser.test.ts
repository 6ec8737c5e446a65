import { expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { LabRegion, type ResultadoLab } from '..';

class LabCubo extends LabRegion {
  static override readonly META = {
    id: 'cubo',
    titulo: 'Cubo',
    desc: '',
    icono: '',
    pestanas: [{ id: 'a', nombre: 'A', dibujo: '3d' as const, campos: [{ k: 'x', def: 0 }] }],
  };

  calcula(): ResultadoLab {
    const x = this.numero('x');
    return {
      escena3d(host) {
        if (x === 0) throw new Error('no hay cubo');
        host.append(`cubo ${x}`);
      },
    };
  }
}
LabRegion.registra(LabCubo);

test('a scene that fails says so, until one is drawn', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-cubo', id: 'r', x: 0, y: 0 }] });
  const r = doc.regions.get('r') as LabCubo;
  const seLee = (): string => r.ui!.host!.textContent!;
  await vi.waitFor(() => expect(seLee()).toBe('No se pudo dibujar la escena: no hay cubo'), { timeout: 10_000 });
  r.pon('x', 2);
  r.recalcula();
  expect(seLee()).toBe('cubo 2');
  // the buttons of its view fold also where no chart in space is on the page
  const boton = (nombre: string): HTMLElement => r.el!.querySelector(`[aria-label^="${nombre}"]`)!;
  await vi.waitFor(() => expect(boton('Planta').offsetWidth).toBeGreaterThan(0));
  boton('Plegar la barra de vista').click();
  expect(boton('Planta').offsetWidth).toBe(0);
});
