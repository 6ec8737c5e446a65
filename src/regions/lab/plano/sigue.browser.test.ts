import { expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { LabRegion, type ResultadoLab } from '..';

class LabLejos extends LabRegion {
  static override readonly META = {
    id: 'lejos',
    titulo: 'Lejos',
    desc: '',
    icono: '',
    pestanas: [
      {
        id: 'a',
        nombre: 'A',
        dibujo: 'plano',
        iguales: false,
        campos: [{ k: 'x', def: 4 }, { k: 'clave' }, { k: 'suelto' }],
      },
    ],
  } as const;

  calcula(): ResultadoLab {
    const x = this.numero('x');
    const lado = 1.15 * Math.abs(x);
    const clave = this.val('clave');
    return {
      objetos: [{ id: 'p', tipo: 'puntos', pts: [[x, x]], drag: true, encuadrar: !this.val('suelto') }],
      vista: { x0: -lado, x1: lado, y0: -lado, y1: lado },
      ...(clave && { claveVista: clave }),
    };
  }

  override alArrastrar(_id: string, _k: number, x: number): void {
    this.pon('x', x);
  }
}
LabRegion.registra(LabLejos);

test('the window follows what is typed, and no further than it has to', async () => {
  const doc = new Document({ layer: document.body.appendChild(el('div')) });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-lejos', id: 'r', x: 0, y: 0 }] });
  const r = doc.regions.get('r') as LabLejos;
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
  const alto = (): number => r.plano!.getView().y1;
  const escribe = (x: number, clave = ''): number => {
    r.pon('x', x);
    r.pon('clave', clave);
    r.recalcula();
    return alto();
  };
  expect(alto()).toBeCloseTo(4.6);
  for (const [x, y1] of [
    [4.1, 4.6],
    [3, 4.6],
    [1000, 1150],
    [700, 1150],
    [0.004, 0.0046],
    [4, 4.6],
  ] as const)
    expect(escribe(x), String(x)).toBeCloseTo(y1, 5);

  // a key alone decides where there is one
  expect([escribe(4, 'a'), escribe(900, 'a'), escribe(900, 'b')].map(Math.round)).toEqual([5, 5, 1035]);
  escribe(4);

  // under a hand it stands still until a moment after
  r.mano.arrastra('p', 0, 50, 50);
  r.recalcula();
  expect(alto()).toBeCloseTo(4.6);
  r.mano.suelta();
  expect(alto()).toBeCloseTo(4.6);
  await vi.waitFor(() => expect(alto()).toBeCloseTo(57.5));

  // what the user chose stays, and what he gives back follows again
  r.plano!.setView({ x0: -90, x1: 90, y0: -60, y1: 60 });
  r.plano!.settle();
  expect(escribe(4000)).toBeCloseTo(60);
  r.encuadraTarjeta();
  expect(escribe(4)).toBeCloseTo(4.6);

  // a double click goes to the window of what is drawn now
  expect(escribe(3)).toBeCloseTo(4.6);
  r.plano!.el.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  expect([alto(), escribe(3.1), escribe(4)].map((y) => y.toFixed(2))).toEqual(['3.45', '3.45', '4.60']);

  // where nothing asks to be framed, the window of what is drawn now
  r.pon('suelto', '1');
  expect(escribe(3)).toBeCloseTo(4.6);
  r.encuadraTarjeta();
  expect([alto(), escribe(3.1), escribe(4)].map((y) => y.toFixed(2))).toEqual(['3.45', '3.45', '4.60']);
});
