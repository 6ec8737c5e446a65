import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../css/index.css';
import '../../math/formulas/latex';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { el, ponComoPapel } from '../../kits/dom';
import '../math';
import './ejemplos/recta.prueba';
import type { LabRecta } from './ejemplos/recta.prueba';

let doc: Document;
let r: LabRecta;

const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const campo = <E extends HTMLElement = HTMLInputElement>(nombre: string, dentro: ParentNode = r.el!): E =>
  dentro.querySelector<E>(`[aria-label="${nombre}"]`)!;
const valores = (): string => r.ui!.res.textContent!;
const escribe = async (nombre: string, texto: string, dentro?: ParentNode): Promise<void> => {
  await userEvent.fill(campo(nombre, dentro), texto);
};

async function carga(...regions: RegionRecord[]): Promise<void> {
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  r = doc.regions.get('r') as LabRecta;
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
}

beforeEach(async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '1400px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  await carga({ type: 'lab-recta', id: 'r', x: 10, y: 60 }, { type: 'math', id: 'k', x: 10, y: 10, latex: 'k:=2' });
});

test('what is typed is calculated after a pause and is one step when the box is left', async () => {
  await escribe('x de A', '1');
  await escribe('x de A', 'k+2');
  expect(r.escribiendo).toBe(true);
  await vi.waitFor(() => expect(valores()).toContain('Pendiente−3'));
  expect(pasos()).toEqual([]);
  await userEvent.keyboard('{Enter}');
  expect(pasos()).toEqual(['Cambiar «x de A»']);
  expect(r.escribiendo).toBe(false);
  // the sheet moves it
  doc.update('k', { latex: 'k:=-4' });
  await vi.waitFor(() => expect(valores()).toContain('Pendiente0,6'));
  doc.history.undo();
  doc.history.undo();
  expect([campo('x de A').value, pasos().length]).toEqual(['-2', 0]);
});

test('Escape leaves a box too, and keeps what was typed', async () => {
  await escribe('x de A', '1');
  await userEvent.keyboard('{Escape}');
  expect([document.activeElement === campo('x de A'), pasos()]).toEqual([false, ['Cambiar «x de A»']]);
});

test('the focus of a field that goes with its tab passes to the tab that is open', async () => {
  campo('x de A').focus();
  r.cambiaPestana('curva');
  await vi.waitFor(() => expect(document.activeElement).toHaveProperty('dataset.pestana', 'curva'));
  await userEvent.keyboard('{Home}');
  expect(r.pestana).toBe(r.meta.pestanas[0]!.id);
});

test('the field that an error names is marked until it is right', async () => {
  r.cambia('by', '2 +');
  r._commitNow();
  await vi.waitFor(() => expect(campo('y de B').ariaInvalid).toBe('true'));
  expect(campo('x de B').ariaInvalid).toBeNull();
  r.cambia('by', '2,5');
  r._commitNow();
  await vi.waitFor(() => expect(campo('y de B').ariaInvalid).toBeNull());
});

test('while a field is half typed the result of before stays, faint', async () => {
  const { cuerpo, err } = r.ui!;
  await vi.waitFor(() => expect(valores()).toContain('Pendiente'));
  const antes = valores();
  await escribe('y de B', '2 +');
  await vi.waitFor(() => expect(err.hidden).toBe(false));
  expect([valores(), r.plano!.getObjects().length > 0]).toEqual([antes, true]);
  expect(cuerpo.className).toContain('es-a-medias');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(valores()).toBe(''));
  expect(cuerpo.className).not.toContain('es-a-medias');
});

test('a formula written in a text follows the sheet', async () => {
  await carga(
    { type: 'lab-recta', id: 'r', x: 10, y: 60, pestana: 'curva', campos: { f: 'k x' } },
    { type: 'math', id: 'k', x: 10, y: 10, latex: 'k:=2' },
  );
  await vi.waitFor(() => expect(valores()).toContain('Pendiente2'));
  doc.update('k', { latex: 'k:=-3' });
  await vi.waitFor(() => expect(valores()).toContain('Pendiente−3'));
});

test('a letter typed and deleted leaves no step; a chosen option is one, and undo shows in the focused selector', async () => {
  await escribe('x de A', '-22');
  await escribe('x de A', '-2');
  await userEvent.keyboard('{Enter}');
  expect(pasos()).toEqual([]);
  const forma = campo<HTMLSelectElement>('Ecuación');
  await userEvent.selectOptions(forma, 'general');
  forma.focus();
  expect(pasos()).toEqual(['Cambiar «Ecuación»']);
  doc.history.undo();
  expect([forma.value, r.val('forma')]).toEqual(['explicita', 'explicita']);
});

test('a number is shown with a decimal comma, and typed again it leaves no step', async () => {
  r.commit({ campos: { ...r.data.campos, ax: '1.5' } }, 'x');
  expect(campo('x de A').value).toBe('1,5');
  const antes = pasos().length;
  await escribe('x de A', '1,5');
  await userEvent.keyboard('{Enter}');
  expect([pasos().length, r.val('ax')]).toEqual([antes, '1.5']);
});

test('changing the tab while typing keeps what was typed, and what was undone can be made again', async () => {
  await escribe('x de A', '5');
  r.cambiaPestana('curva');
  expect(pasos()).toEqual(['Cambiar «x de A»', 'Pestaña del laboratorio']);
  doc.history.undo();
  expect([r.pestana, campo('x de A').value]).toEqual(['puntos', '5']);
  campo('x de A').focus();
  doc.history.undo();
  expect(campo('x de A').value).toBe('-2');
  expect([doc.history.redo(), doc.history.redo(), r.pestana]).toEqual([true, true, 'curva']);
});

test('a button writes other fields as one step, and lights up by what they hold', async () => {
  const horizontal = [...r.el!.querySelectorAll<HTMLElement>('.torv-lab-bt')][0]!;
  horizontal.click();
  // pressed again it changes nothing
  horizontal.click();
  expect(pasos()).toEqual(['Ejemplo: Horizontal']);
  expect([r.val('by'), campo('y de B').value, horizontal.ariaPressed]).toEqual(['-1', '-1', 'true']);
  doc.history.undo();
  expect(horizontal.ariaPressed).toBe('false');
});

/** Moves the pointer over a plane, in its own units. */
function puntero(tipo: string, x: number, y: number, plano = r.plano!): void {
  const { left, top, width, height } = plano.canvas.getBoundingClientRect();
  const v = plano.getView();
  const clientX = left + 8 + ((x - v.x0) / (v.x1 - v.x0)) * (width - 20);
  // above the drawing a line is left for its buttons
  const clientY = top + height - 8 - ((y - v.y0) / (v.y1 - v.y0)) * (height - 36);
  const datos = { clientX, clientY, pointerId: 1, pointerType: 'mouse', button: 0, buttons: 1, bubbles: true };
  plano.canvas.dispatchEvent(new PointerEvent(tipo, datos));
}

test('a dragged point is one step, and the results follow it', async () => {
  puntero('pointerdown', 3, 2);
  puntero('pointermove', 2, 1);
  puntero('pointermove', 3, -1);
  await vi.waitFor(() => expect(valores()).toMatch(/Pendiente0(?!,)/));
  expect(pasos()).toEqual([]);
  puntero('pointerup', 3, -1);
  expect(pasos()).toEqual(['Mover un punto']);
  expect([Number(r.val('bx')), Number(r.val('by'))]).toEqual([expect.closeTo(3, 1), expect.closeTo(-1, 1)]);
  doc.history.undo();
  expect([r.val('bx'), r.val('by'), campo('x de B').value]).toEqual(['3', '2', '3']);
  // a press on the free plane is the laboratory's too, and two of them are no double click on the plane
  puntero('pointerdown', 0, 3);
  puntero('pointerup', 0, 3);
  r.plano!.setView({ x0: -30, x1: 30 }, true);
  r.plano!.canvas.dispatchEvent(new MouseEvent('dblclick', { bubbles: true }));
  r.plano!.settle();
  expect([pasos(), r.plano!.getView().x1]).toEqual([['Llevar B'], 30]);
});

test('the drawing stays under the hand when an error comes and goes above it', async () => {
  scrollTo(0, 200);
  const arriba = (): number => r.ui!.host!.getBoundingClientRect().top;
  const antes = arriba();
  puntero('pointerdown', 3, 2);
  puntero('pointermove', Number(r.val('ax')), Number(r.val('ay')));
  await vi.waitFor(() => expect(r.ui!.err.hidden).toBe(false));
  expect(Math.abs(arriba() - antes)).toBeLessThan(2);
  puntero('pointermove', 1.234, 1.567);
  await vi.waitFor(() => expect(r.ui!.err.hidden).toBe(true));
  expect(Math.abs(arriba() - antes)).toBeLessThan(2);
  puntero('pointerup', 1.234, 1.567);
});

test('a view that was moved is one step; undo brings the own one back, and it can be made again', async () => {
  const propia = r.plano!.getView();
  puntero('pointerdown', -3, 3);
  puntero('pointermove', -2, 2);
  puntero('pointerup', -2, 2);
  const movida = r.plano!.getView();
  await vi.waitFor(() => expect(r.escribiendo).toBe(true));
  doc.history.undo();
  expect(r.data.plano).toBeUndefined();
  expect(r.plano!.getView().x0).toBeCloseTo(propia.x0, 5);
  expect(doc.history.redo()).toBe(true);
  expect(r.plano!.getView().x0).toBeCloseTo(movida.x0, 5);
  // what was saved comes back with the sheet, and no result changes it
  await carga(r.serialize());
  expect(r.plano!.getView().x0).toBeCloseTo(movida.x0, 5);
});

test('the big window shares fields and drawing with the card, and closing it untouched leaves no step', async () => {
  r.ampliar();
  const { raiz } = r._grande!;
  await escribe('x de A', '0', raiz);
  expect(campo('x de A').value).toBe('0');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(r._grande!.ui.res.textContent).toContain('Pendiente1'));
  await userEvent.keyboard('{Escape}');
  expect([r._grande, raiz.isConnected]).toEqual([null, false]);
  expect(pasos()).toEqual(['Cambiar «x de A»']);
  r.ampliar();
  const antes = r._grande!.plano!.getView();
  r._grande!.plano!.setView({ x0: -3, x1: 1 });
  r._commitNow();
  doc.history.undo();
  expect(r._grande!.plano!.getView().x0).toBeCloseTo(antes.x0, 5);
  r.cerrarGrande();
  expect(pasos()).toEqual(['Cambiar «x de A»']);
  r.ampliar();
  r._grande!.plano!.setStyles({ r: { color: '#ff0000' } });
  r.cambiaPestana('curva');
  expect(pasos().slice(1)).toEqual(['Ajustar el dibujo', 'Pestaña del laboratorio']);
  expect(Object.keys(r.data.plano!.porPestana)).toEqual(['puntos']);
});

test('a view that was moved in the big window is one step, which closing it does not repeat', () => {
  r.ampliar();
  const plano = r._grande!.plano!;
  plano.canvas.dispatchEvent(new WheelEvent('wheel', { deltaY: 300, bubbles: true, cancelable: true }));
  r._commitNow();
  // laid out anew, a plane of equal units comes to other last digits
  const vista = plano.getView();
  plano.muestra({ ...vista, x1: vista.x1 + 1e-12 });
  r.cerrarGrande();
  expect(pasos()).toEqual(['Vista del dibujo']);
});

test('a deleted laboratory that comes back works', async () => {
  r.ampliar();
  doc.remove('r');
  expect([document.querySelector('.torv-lab-grande'), pasos()]).toEqual([null, ['Eliminar']]);
  doc.history.undo();
  await vi.waitFor(() => expect(r.plano).not.toBeNull());
  await escribe('x de A', '0');
  await vi.waitFor(() => expect(valores()).toContain('Pendiente1'));
});

test('a late part is laid over its result, unless another took its place', async () => {
  const esperas: ((parte: object) => void)[] = [];
  const calcula = vi.spyOn(r, 'calcula').mockImplementation(() => ({
    aviso: 'Espera.',
    pendiente: new Promise((llega) => void esperas.push(llega)),
  }));
  r.recalcula();
  r.recalcula();
  esperas[0]!({ nota: 'vieja' });
  esperas[1]!({ nota: 'nueva' });
  await vi.waitFor(() => expect(r.ui!.nota.textContent).toContain('nueva'));
  expect(r.ui!.aviso.textContent).toContain('Espera.');
  // it is there on paper, which is painted at once
  ponComoPapel(true);
  expect([esperas.length, r.ui!.nota.textContent]).toEqual([3, expect.stringContaining('nueva')]);
  ponComoPapel(false);
  calcula.mockImplementation(() => ({ aviso: 'Espera.', pendiente: Promise.reject(new Error('no')) }));
  r.recalcula();
  await vi.waitFor(() => expect(r.ui!.aviso.textContent).toContain('Espera. Lo simbólico no llegó: no'));
});

test('many long steps come after their result, and none is left out', async () => {
  const fila = Array.from({ length: 5 }, (_, i) => `\\frac{${i}}{7}`).join(' & ');
  const pasos = Array.from({ length: 60 }, (_, i) => ({
    tex: `${'x'.repeat(i)}\\begin{array}{ccccc}${Array(3).fill(fila).join('\\\\')}\\end{array}`,
  }));
  vi.spyOn(r, 'calcula').mockImplementation(() => ({ resultados: [{ txt: 'ya' }], pasos }));
  r.recalcula();
  const escritos = (): number => r.ui!.pasos.querySelectorAll('li .katex').length;
  expect([valores(), escritos() < 60]).toEqual(['ya', true]);
  await vi.waitFor(() => expect(escritos()).toBe(60), { timeout: 60_000 });
});

test('long tables are cut when they are drawn', () => {
  const filas = Array.from({ length: 300 }, (_, i) => [i, '']);
  r._pintaSalida(r.ui!, { tabla: { filas } });
  expect(r.ui!.tabla.querySelectorAll('tbody tr')).toHaveLength(256);
  expect(r.ui!.tabla.querySelector('tfoot td')).toMatchObject({
    colSpan: 2,
    textContent: expect.stringContaining('256 filas de 300'),
  });
});

test('a record from elsewhere is read clean, and keeps what it does not know', () => {
  const leido = doc
    .create({
      type: 'lab-recta',
      pestana: 'nada',
      campos: { ax: 4, corte: false, mio: 'x', malo: {} },
      plano: { porPestana: { puntos: { vista: { x0: 1 }, modo: 'volar', aMano: { ejes: false, otra: 1 } } } },
      tAnim: 3,
    })
    .serialize();
  expect(leido).toMatchObject({
    pestana: 'puntos',
    tAnim: 3,
    campos: { ax: '4', corte: '0', mio: 'x', bx: '3' },
    plano: { porPestana: { puntos: { aMano: { ejes: false } } } },
  });
  expect(doc.create({ type: 'lab-recta', plano: 'x' }).serialize()).not.toHaveProperty('plano');
});

test('the drawing of a dark card goes into a document with the colours of white paper', async () => {
  const svg = (): string => {
    const figura = r.contenido().find((b) => b.es === 'figura');
    return (figura?.svg?.() ?? '').replace(/\bg\w+(?=-c\d)/g, '');
  };
  const claro = svg();
  document.body.firstElementChild!.setAttribute('data-theme', 'dark');
  await carga({ type: 'lab-recta', id: 'r', x: 10, y: 60 });
  await vi.waitFor(() => expect(r.plano!.toSVG()).toContain('#84abfa'));
  await vi.waitFor(() => expect(svg()).toBe(claro));
});

test('a point before three digits is told beside the result, and one press writes the thousands', async () => {
  const aviso = r.ui!.aviso;
  await escribe('x de A', '1.250');
  await escribe('x de B', '3.500');
  await vi.waitFor(() => expect(aviso.textContent).toContain('«1.250» se leyó como 1,25, no como 1250.'));
  // the second number is read in a turn of its own, and the button names what it will write
  await vi.waitFor(() => expect(aviso.querySelector('button')!.textContent).toContain('todos sin punto'));
  await userEvent.click(aviso.querySelector('button')!);
  await vi.waitFor(() => expect([r.data.campos.ax, r.data.campos.bx]).toEqual(['1250', '3500']));
  await vi.waitFor(() => expect(aviso.hidden).toBe(true));
  // what a hand on the drawing wrote is the laboratory's own
  r.pon('ax', 1.375);
  r.confirmar('Mover');
  expect(r._res?.aviso).toBeUndefined();
  // and what a press of a panel writes is no thousands either
  expect(r.enTexto(campo('x de A'), '1{,}333')?.texto).toBe('1,333');
});

test('a percentage taken away from a number says that it was none of it', async () => {
  await escribe('x de A', '200-25%-10%');
  await vi.waitFor(() => expect(r.ui!.aviso.textContent).toContain('eso es lo que se restó'));
});
