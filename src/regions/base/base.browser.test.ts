import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { trasMedir } from '../../../tools/fotogramas';
import { paraElReloj } from '../../../tools/reloj';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { el } from '../../kits/dom';
import { BaseRegion, enlaza, type OrigenCambio } from '.';

/** A note that counts how often it is calculated. */
class Nota extends BaseRegion<{ texto: string; lineas: string[] }> {
  cuentas = 0;
  origenes: (OrigenCambio | undefined)[] = [];
  static validateData = ({ texto, lineas }: Record<string, unknown>) => ({
    texto: String(texto ?? ''),
    lineas: Array.isArray(lineas) ? lineas.map(String) : [],
  });
  override render(): void {
    const campo = enlaza(this, el('input', { 'aria-label': 'nota' }), {
      texto: () => this.ahora.texto,
      toma: (texto) => (texto.endsWith('-') ? null : { texto: texto.trim() }),
    });
    this.body!.append(campo);
    this.alCambiar();
  }
  override alCambiar(_?: ReadonlySet<string>, _antes?: object, origen?: OrigenCambio): void {
    this.origenes.push(origen);
    // Rebuilt with every change: a field in it that has the focus goes in the middle of a step.
    this.body!.querySelector('ul')?.remove();
    const filas = this.ahora.lineas.map((linea, i) => {
      const poner = (texto: string) => ({ lineas: this.ahora.lineas.with(i, texto) });
      return enlaza(this, el('input', { class: 'linea' }), { texto: () => linea, toma: poner });
    });
    this.body!.append(el('ul', null, filas));
  }
  override graphSpec(): EspecGrafo {
    this.cuentas++;
    return { evalFn: () => ({ kind: 'nota' }) };
  }
}
Document.register('nota', Nota);

let doc: Document;
let nota: Nota;
const campo = (): HTMLInputElement => document.querySelector('input[aria-label="nota"]')!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label);

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'nota', id: 'n', texto: 'uno', lineas: ['a', 'b'] }],
  });
  nota = doc.regions.get('n') as Nota;
});

test('what is typed is calculated after a pause, a step after a longer one, and Ctrl+Z gives back what was there', async () => {
  paraElReloj();
  const antes = nota.cuentas;
  await userEvent.fill(campo(), 'dos ');
  expect([nota.data.texto, nota.ahora.texto, nota.serialize().texto, pasos()]).toEqual(['uno', 'dos', 'dos', []]);
  await vi.waitFor(() => expect(nota.cuentas).toBe(antes + 1), { interval: 5 });
  expect(pasos()).toEqual([]);
  await vi.waitFor(() => expect(pasos()).toEqual(['Editar']));
  // the caret stands after a blank that the record does not keep
  expect(campo().value).toBe('dos ');
  await userEvent.keyboard('-{Control>}z{/Control}');
  expect([campo().value, pasos()]).toEqual(['dos ', ['Editar']]);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect([campo().value, document.activeElement, nota.data.texto]).toEqual(['uno', campo(), 'uno']);
  await userEvent.keyboard('{Control>}y{/Control}');
  expect(campo().value).toBe('dos');
});

test('a change says who made it', async () => {
  nota.origenes = [];
  await userEvent.fill(campo(), 'dos');
  nota._commitNow();
  doc.history.undo();
  doc.history.redo();
  nota.commit({ texto: 'tres' });
  nota.comoPropio(() => nota.commit({ texto: 'cuatro' }));
  doc.update('n', { texto: 'cinco' });
  expect(nota.origenes).toEqual(['propio', 'historia', 'historia', 'fuera', 'propio', 'fuera']);
});

test('what is dragged is calculated once a frame', async () => {
  const antes = nota.cuentas;
  const fotogramas = 5;
  for (let i = 0; i < fotogramas; i++) {
    for (const parte of [1, 2, 3]) nota.escribe({ texto: `${i} ${parte}` }, 0);
    await new Promise((listo) => requestAnimationFrame(listo));
  }
  expect(nota.cuentas - antes).toBe(fotogramas);
  nota._commitNow();
  expect([nota.data.texto, pasos()]).toEqual(['4 3', ['Editar']]);
});

test('saving, deleting and undoing take in what is being typed', async () => {
  await userEvent.fill(campo(), 'dos');
  doc.asienta();
  expect([nota.data.texto, pasos()]).toEqual(['dos', ['Editar']]);
  await userEvent.fill(campo(), 'tres');
  doc.history.undo();
  expect([nota.data.texto, doc.history.rehacer.length]).toEqual(['dos', 1]);
  await userEvent.fill(campo(), 'cuatro');
  doc.remove('n');
  doc.history.undo();
  expect([nota.data.texto, campo().value]).toEqual(['cuatro', 'cuatro']);
});

test('a field that is left unchanged, or goes while a step is undone, keeps the steps to be made again', async () => {
  paraElReloj();
  nota.commit({ lineas: ['a', 'c'] });
  doc.history.undo();
  await userEvent.fill(campo(), 'otro');
  await userEvent.fill(campo(), 'uno');
  campo().blur();
  expect([pasos(), doc.history.rehacer.length]).toEqual([[], 1]);
  doc.history.redo();
  const linea = document.querySelector<HTMLInputElement>('.linea')!;
  await userEvent.fill(linea, 'x');
  doc.history.undo();
  doc.history.undo();
  expect([nota.data.lineas, pasos(), doc.history.rehacer.length]).toEqual([['a', 'b'], [], 2]);
});

test("a panel elsewhere on the page is known as the region's and goes with it", () => {
  const cierra = vi.fn();
  const panel = el('div', null, el('input'));
  document.body.append(panel);
  nota.flotante(panel, cierra);
  expect(panel.dataset.region).toBe('n');
  doc.remove('n');
  expect([cierra.mock.calls.length, panel.isConnected]).toEqual([1, false]);
});

test('what is opened stays where it was left, also when the code of a region arrives after the sheet', async () => {
  class Alta extends BaseRegion {
    static validateData = () => ({});
    override render(): void {
      this.body!.append(el('div', { style: { width: '300px', height: '200px' } }));
      this.vigilaCrecimiento();
    }
  }
  Document.registraPendiente('alta', async () => Document.register('alta', Alta), 'Alta');
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [
      { id: 'a', type: 'alta', x: 10, y: 10 },
      { id: 'n', type: 'nota', x: 20, y: 60 },
    ],
  } as never);
  await vi.waitFor(() => expect(doc.regions.get('a')!._altoVisto).toBeGreaterThan(100));
  expect(doc.regions.get('n')!.y).toBe(60);
});

test('the box of a region whose code did not come asks for it again', async () => {
  class Tarda extends BaseRegion {
    static validateData = (r: RegionRecord): RegionRecord => r;
  }
  let falla = true;
  Document.registraPendiente(
    'tarda',
    async () => {
      if (falla) throw new Error('sin red');
      Document.register('tarda', Tarda);
    },
    'Tarda',
  );
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'tarda', id: 't', x: 5, y: 5, mio: 1 }] });
  const caja = (): HTMLElement => doc.regions.get('t')!.el!;
  await vi.waitFor(() => expect(caja().textContent).toContain('Motivo: sin red'));
  caja().querySelector('button')!.click();
  await vi.waitFor(() => expect(caja().querySelectorAll('button')).toHaveLength(1));
  falla = false;
  dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(doc.regions.get('t')).toBeInstanceOf(Tarda));
  expect(doc.regions.get('t')!.serialize()).toMatchObject({ x: 5, mio: 1 });
});

test('what a region of an opened sheet lacks at first moves nobody when it arrives; what grows by a change does', async () => {
  const registros = doc.serialize().regions;
  doc.load({ ...doc.serialize(), regions: [...registros, { ...registros[0]!, id: 'encima', y: 30 }] });
  const [crece, encima] = [...doc.regions.values()] as [Nota, Nota];
  crece.vigilaCrecimiento();
  const alto = async (px: number): Promise<void> => {
    crece.body!.style.height = `${px}px`;
    await trasMedir();
  };
  await alto(100);
  await alto(200);
  expect(encima.y).toBe(30);
  encima.commit({ texto: 'otro' });
  await alto(300);
  expect(encima.y).toBeGreaterThan(300);
});

test('what arrives late after a step was made again moves nobody, unless it was never there before or somebody presses something', async () => {
  const debajo = doc.add({ type: 'nota', id: 'm', x: 0, y: 400 });
  nota.vigilaCrecimiento();
  const alto = async (px: number): Promise<void> => {
    nota.el!.style.height = `${px}px`;
    await trasMedir();
  };
  nota.commit({ texto: 'dos' });
  await alto(300);
  await alto(20);
  debajo.commit({ y: 200 });
  doc.history.undo();
  doc.history.redo();
  await trasMedir(600);
  await alto(300);
  expect(debajo.y).toBe(200);
  await alto(310);
  await vi.waitFor(() => expect(debajo.y).toBeGreaterThan(310));
  doc.history.undo();
  doc.history.undo();
  expect(debajo.y).toBe(400);
  debajo.commit({ y: 200 });
  document.dispatchEvent(new PointerEvent('pointerdown'));
  await alto(20);
  await alto(250);
  await vi.waitFor(() => expect(debajo.y).toBeGreaterThan(250));
});

test('an opened sheet of many shows first what is seen, and the rest is stacked in the order of the sheet', async () => {
  const regions = Array.from({ length: 200 }, (_, i) => ({
    type: 'nota',
    id: `r${i}`,
    x: 100 - (i % 2),
    y: 10 * i,
  })) as unknown as RegionRecord[];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions }, { alto: 100 });
  expect(doc.layer!.childElementCount).toBeLessThan(12);
  await vi.waitFor(() => expect([...doc.regions.values()].some((r) => r.pendiente)).toBe(false), 10_000);
  expect([...doc.layer!.children].map((n) => (n as HTMLElement).dataset.id)).toEqual(regions.map((r) => r.id));
});
