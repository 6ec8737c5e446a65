import { expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { LabRegion, type ResultadoLab } from '..';

class LabFlecha extends LabRegion {
  static override readonly META = {
    id: 'flecha',
    titulo: 'Flecha',
    desc: '',
    icono: '',
    pestanas: ['a', 'b'].map((id) => ({ id, nombre: id, dibujo: '3d' as const, campos: [{ k: 'x', def: 1 }] })),
  };

  calcula(): ResultadoLab {
    return { espacio: { objetos: [{ id: 'v', tipo: 'vector', a: [this.numero('x'), 1, 1] }], vista: { azimut: 10 } } };
  }
}
LabRegion.registra(LabFlecha);

test('objects in space follow the fields under the view that the user chose, and none stands beside an error', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-flecha', id: 'r', x: 0, y: 0 }] });
  const r = doc.regions.get('r') as LabFlecha;
  await vi.waitFor(() => expect(r.espacio?.getObjetos()).toMatchObject([{ a: [1, 1, 1] }]), { timeout: 10_000 });
  expect(r.espacio!.getVista().azimut).toBe(10);
  r.espacio!.setVista({ azimut: 70 });
  r.pon('x', 4);
  r.recalcula();
  expect([r.espacio!.getObjetos()[0], r.espacio!.getVista().azimut]).toEqual([
    expect.objectContaining({ a: [4, 1, 1] }),
    70,
  ]);
  r.pon('x', 'nada');
  r.recalcula();
  expect(r.espacio!.getObjetos()).toEqual([]);
  r.pon('x', 2);
  const antes = r.espacio;
  r.cambiaPestana('b');
  await vi.waitFor(() => expect(r.espacio?.getObjetos()).toHaveLength(1));
  expect(r.espacio).not.toBe(antes);
  expect(r.el!.querySelectorAll('canvas')).toHaveLength(1);
});
