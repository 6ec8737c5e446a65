import { beforeEach, expect, test, vi } from 'vitest';
import '../../core/evaluador';
import '../../css/index.css';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { LabRegion, type Plano, type ResultadoLab } from '.';

class LabPerfil extends LabRegion {
  static override readonly META = {
    id: 'perfil',
    titulo: 'Perfil',
    desc: '',
    icono: '',
    pestanas: [{ id: 'a', nombre: 'A', dibujo: 'plano', grafica: true, campos: [{ k: 'x', def: 1 }] }],
  } as const;

  calcula(): ResultadoLab {
    const vista = { x0: -50, x1: 50, y0: 0, y1: 10 };
    const objetos = [
      { id: 'p', tipo: 'puntos' as const, pts: [[this.numero('x'), 5] as [number, number]], drag: true },
    ];
    return {
      objetos: [],
      opcionesPlano: { ejes: this.val('x') === '1' },
      grafica: this.val('x') === '9' ? undefined : { vista, objetos },
    };
  }

  override alArrastrar(_id: string, _k: number, x: number): void {
    this.pon('x', Math.round(x));
  }
}
LabRegion.registra(LabPerfil);

let doc: Document;
let r: LabPerfil;

beforeEach(async () => {
  doc = new Document({ layer: document.body.appendChild(el('div')) });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-perfil', id: 'r', x: 0, y: 0 }] });
  r = doc.regions.get('r') as LabPerfil;
  await vi.waitFor(() => expect(r.planoGrafica).not.toBeNull());
});

const ancho = (p: Plano | null): number[] => [p!.getView().x0, p!.getView().x1].map((x) => Number(x.toFixed(6)));

test('the lower graph keeps the x range of the plane, and its own heights', async () => {
  r.plano!.setView({ x0: -2, x1: 8 }, true);
  r.plano!.redraw();
  expect(ancho(r.planoGrafica)).toEqual([-2, 8]);
  expect(r.planoGrafica!.getView()).toMatchObject({ y0: 0, y1: 10 });
  r.plano!.setOpts({ reglas: true });
  r.plano!.redraw();
  expect(r.planoGrafica!.getOpts().reglas).toBe(true);
  r.pon('x', 9);
  r.recalcula();
  expect(r.ui!.stage2!.hidden).toBe(true);
});

test('a value dragged on it is one step', () => {
  const { canvas } = r.planoGrafica!;
  const v = r.planoGrafica!.getView();
  const caja = canvas.getBoundingClientRect();
  const di = (tipo: string, x: number): void => {
    const clientX = caja.left + 8 + ((x - v.x0) / (v.x1 - v.x0)) * (caja.width - 20);
    const clientY = caja.top + 10 + (caja.height - 18) / 2;
    canvas.dispatchEvent(
      new PointerEvent(tipo, { clientX, clientY, pointerId: 1, button: 0, buttons: 1, bubbles: true }),
    );
  };
  di('pointerdown', 1);
  di('pointermove', 3);
  di('pointermove', 4);
  di('pointerup', 4);
  expect([r.data.campos.x, doc.history.pila.map((c) => c.label)]).toEqual(['4', ['Mover un punto']]);
  doc.history.undo();
  expect(r.val('x')).toBe('1');
});

test('what one result asks of the plane ends with it, and the user has the last word', () => {
  r.pon('x', 2);
  r.recalcula();
  expect(r.plano!.getOpts().ejes).toBe(false);
  r.pon('x', 1);
  r.recalcula();
  expect(r.plano!.getOpts().ejes).toBe(true);
  r.plano!.el.querySelector<HTMLElement>('[data-accion="ejes"]')!.click();
  r.recalcula();
  expect(r.plano!.getOpts().ejes).toBe(false);
  r._commitNow();
  expect(doc.history.pila.map((c) => c.label)).toEqual(['Ejes del dibujo']);
  doc.history.undo();
  expect(r.plano!.getOpts().ejes).toBe(true);
});

test('emptying the fields is one step', () => {
  r.cambia('x', 7, true);
  const vacia = r.contextActions().find((accion) => 'label' in accion && accion.label === 'Vaciar los campos');
  (vacia as { run(): void }).run();
  expect([r.val('x'), doc.history.pila.at(-1)?.label]).toEqual(['1', 'Vaciar el laboratorio']);
});
