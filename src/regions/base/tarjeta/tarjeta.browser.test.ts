import { beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import { BaseRegion } from '../base';
import { casilla, type Marco, marco, rehaz } from '.';

class Pieza extends BaseRegion<{ valor: string }> {
  static validateData = ({ valor }: Record<string, unknown>) => ({ valor: String(valor ?? '') });
  tarjeta: Marco | null = null;
  vivo: string | null = null;
  cerrada: boolean[] = [];
  override _commitNow(): void {
    if (this.vivo !== null) this.commit({ valor: this.vivo });
    this.vivo = null;
    super._commitNow();
  }
  abre(): HTMLInputElement {
    this.tarjeta = marco(this, this.el!, {
      clase: 'prueba',
      nombre: 'Pieza',
      alCerrar: (guarda) => {
        this.cerrada.push(guarda);
        if (guarda) this._commitNow();
      },
    });
    this.llena();
    return this.caja();
  }
  caja = (): HTMLInputElement => this.tarjeta!.el.querySelector('input')!;
  llena(): void {
    const valor = casilla({
      clave: 'valor',
      etiqueta: 'Valor',
      texto: this.data.valor,
      alEscribir: (t) => {
        this.vivo = t;
      },
      alConfirmar: () => this._commitNow(),
      alDejar: () => {
        this.vivo = null;
      },
    });
    rehaz(this.tarjeta!.el, [valor, el('button', { type: 'button' }, 'Girar')]);
  }
}
Document.register('pieza', Pieza);

let doc: Document;
let r: Pieza;
const pasos = () => doc.history.pila.length;

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '300px', height: '300px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'pieza', id: 'p', valor: '1', w: 50, h: 50 }] });
  r = doc.regions.get('p') as Pieza;
});

test('Escape undoes the typing, then closes the card and goes back to the region; Enter saves once', async () => {
  const caja = r.abre();
  await userEvent.fill(caja, '2');
  await userEvent.keyboard('{Escape}');
  expect([caja.value, r.vivo, caja.isConnected]).toEqual(['1', null, true]);
  await userEvent.fill(caja, '3');
  await userEvent.keyboard('{Enter}{Enter}');
  expect([r.data.valor, pasos()]).toEqual(['3', 1]);
  await userEvent.keyboard('{Escape}');
  expect([caja.isConnected, document.activeElement, r.cerrada]).toEqual([false, r.el, [true]]);
  expect(pasos()).toBe(1);
});

test('a press elsewhere saves what is typed; one on the ribbon or on a button of the card leaves it open', async () => {
  const caja = r.abre();
  const cinta = el('button', { id: 'torv-ribbon', style: { position: 'fixed', top: '280px' } }, 'α');
  document.body.append(cinta);
  await userEvent.fill(caja, '4');
  await userEvent.click(r.tarjeta!.el.querySelector('button')!);
  expect(document.activeElement).toBe(caja);
  await userEvent.click(cinta);
  expect([caja.isConnected, r.cerrada]).toEqual([true, []]);
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect([caja.isConnected, r.data.valor, pasos()]).toEqual([false, '4', 1]);
});

test('a content made anew keeps the focus; undo takes back what is typed first; the card goes with its region', async () => {
  const caja = r.abre();
  await userEvent.fill(caja, '5');
  r.vivo = null;
  r.llena();
  expect([document.activeElement, caja.isConnected, pasos()]).toEqual([r.caja(), false, 0]);
  doc.setLocked('p', true);
  await userEvent.fill(r.caja(), '6');
  doc.history.undo();
  expect([r.data.valor, r.locked, doc.history.rehacer.length]).toEqual(['1', true, 1]);
  await userEvent.fill(r.caja(), '7');
  r.vivo = null;
  doc.remove('p');
  expect([document.querySelector('.prueba'), r.cerrada, r.data.valor]).toEqual([null, [false], '1']);
});

test('a card closes when another region is chosen, and saves what was typed', async () => {
  r.abre().focus();
  await userEvent.keyboard('{Control>}a{/Control}7');
  const otra = doc.add({ type: 'pieza', w: 50, h: 50 });
  await expect.poll(() => r.cerrada).toEqual([true]);
  expect([r.data.valor, doc.selection.has(otra.id), pasos()]).toEqual(['7', true, 2]);
});

test('on a phone a card lies above the panels, whose keyboard writes in it', async () => {
  const [w, h] = [innerWidth, innerHeight];
  await page.viewport(390, 800);
  const paneles = el('div', {
    id: 'torv-side',
    style: { position: 'fixed', left: '0', right: '0', bottom: '0', height: '300px' },
  });
  document.body.append(paneles);
  r.abre();
  const abajo = (): string => r.tarjeta!.el.style.bottom;
  expect(abajo()).toBe('300px');
  paneles.style.height = '60px';
  await expect.poll(abajo).toBe('60px');
  paneles.remove();
  await page.viewport(w, h);
});
