import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { paraElReloj, pasan } from '../../../tools/reloj';
import {
  campoDe,
  campoDeTexto,
  conFlechas,
  conFocoDevuelto,
  el,
  emerge,
  escribeEnCampo,
  focoHondo,
  masDespejado,
  oyentes,
  porFotograma,
  prefs,
  prestaFoco,
  repinta,
  repliega,
  sinFoco,
  svg,
} from '.';

afterEach(() => document.body.replaceChildren());

const fotograma = () => new Promise((listo) => requestAnimationFrame(listo));

test('an element takes text as text and each property where it belongs', () => {
  let clics = 0;
  const boton = el(
    'button',
    {
      class: ['torv-btn', false, 'is-on'],
      dataset: { tab: 3, falta: undefined },
      aria: { label: 'Más', expanded: false },
      style: { '--x': 2, marginTop: '4px' },
      disabled: false,
      hidden: true,
      onclick: () => clics++,
    },
    '<b>a</b>',
    [0, null, false, el('i')],
  );
  expect(boton.outerHTML).toBe(
    '<button class="torv-btn is-on" data-tab="3" aria-label="Más" aria-expanded="false" ' +
      'hidden="" style="--x: 2; margin-top: 4px;">&lt;b&gt;a&lt;/b&gt;0<i></i></button>',
  );
  boton.click();
  expect(clics).toBe(1);
});

test('where no language is written a phone corrects nothing and puts no capitals', () => {
  const pide = (props: Record<string, string>): string[] => {
    const campo = el('input', props);
    return ['autocapitalize', 'autocorrect'].map((nombre) => campo.getAttribute(nombre) ?? '');
  };
  expect(pide({ spellcheck: 'false' })).toEqual(['off', 'off']);
  expect(pide({ spellcheck: 'false', autocapitalize: 'sentences' })).toEqual(['sentences', 'off']);
  expect(pide({ spellcheck: 'true' })).toEqual(['', '']);
});

test('live state: the chosen option, a ticked box', () => {
  const lista = el('select', { value: 'b' }, el('option', { value: 'a' }), el('option', { value: 'b' }));
  expect(lista.selectedIndex).toBe(1);
  expect(el('input', { type: 'checkbox', checked: true }).checked).toBe(true);
});

test('drawings keep the case of their attributes', () => {
  expect(svg('svg', { viewBox: '0 0 24 24' }).viewBox.baseVal.width).toBe(24);
});

test('listeners and what hangs on them end together', () => {
  const vida = oyentes();
  const dicho: string[] = [];
  vida.en(window, 'resize', () => dicho.push('talla'));
  vida.alAcabar(() => dicho.push('fin'));
  window.dispatchEvent(new Event('resize'));
  vida.termina();
  window.dispatchEvent(new Event('resize'));
  expect(dicho).toEqual(['talla', 'fin']);
});

test('calls are gathered until the frame, run early or dropped', async () => {
  const dicho: number[] = [];
  const di = porFotograma((n: number) => dicho.push(n));
  di(1);
  di(2);
  expect(dicho).toEqual([]);
  await fotograma();
  expect(dicho).toEqual([2]);
  di(3);
  di.termina();
  di.termina();
  di(4);
  di.cancela();
  await fotograma();
  expect(dicho).toEqual([2, 3]);
});

test('a repaint runs once, and without frames after 40 ms', async () => {
  paraElReloj();
  let veces = 0;
  const pinta = repinta(() => veces++);
  pinta();
  pinta();
  await pasan(40);
  expect(veces).toBe(1);
  const original = window.requestAnimationFrame;
  window.requestAnimationFrame = () => 0;
  try {
    pinta();
    vi.advanceTimersByTime(40);
  } finally {
    window.requestAnimationFrame = original;
  }
  expect(veces).toBe(2);
});

test('the field of a node is found through shadow roots; a formula field hides its own editor', () => {
  const formula = el('math-field');
  const editor = el('span', { contenteditable: 'true', tabindex: 0 });
  formula.attachShadow({ mode: 'open' }).append(editor);
  const texto = el('div', { contenteditable: 'true' }, el('span', { contenteditable: 'false' }, 'ficha'));
  const rango = el('input', { type: 'range' });
  document.body.append(formula, texto, rango);
  editor.focus();
  expect(focoHondo()).toBe(editor);
  expect(campoDe(editor)).toBe(formula);
  expect(campoDe(texto.firstChild!.firstChild)).toBe(texto);
  expect(campoDe(rango)).toBe(rango);
  expect(campoDeTexto(rango)).toBeNull();
  expect(campoDe(document.body)).toBeNull();
});

test('a press on a tool keeps the focus, a press on its field takes it', () => {
  const campo = el('input');
  const barra = sinFoco(el('div', null, el('button'), campo));
  const pulsa = (en: Element) => en.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true }));
  expect([pulsa(barra.firstElementChild!), pulsa(campo)]).toEqual([false, true]);
});

test('preferences come back; a damaged record is none', () => {
  prefs.guardaDatos('torv-prueba', { a: [1] });
  expect(prefs.leeDatos('torv-prueba')).toEqual({ a: [1] });
  prefs.guarda('torv-prueba', '{a');
  expect(prefs.leeDatos('torv-prueba')).toBeNull();
  prefs.borra('torv-prueba');
  expect(prefs.lee('torv-prueba')).toBeNull();
});

test('what is written into a field goes over the selection, tells of itself, and undo takes it back', async () => {
  let avisos = 0;
  const campo = el('input', { oninput: () => avisos++ });
  const numero = el('input', { type: 'number', value: '1' });
  document.body.append(campo, numero);
  await userEvent.type(campo, 'axb');
  campo.setSelectionRange(1, 2);
  escribeEnCampo(campo, 'sen()', 4);
  expect([campo.value, campo.selectionStart, campo.selectionEnd, avisos]).toEqual(['asen()b', 5, 5, 4]);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(campo.value).not.toContain('sen');
  escribeEnCampo(numero, '2');
  expect(numero.value).toBe('12');
});

test('a floating window goes with a press outside, with its own control and with Escape, the last one first', async () => {
  const cerradas: string[] = [];
  const control = el('button', null, 'abre');
  document.body.replaceChildren(control, el('p', null, 'fuera'));
  const abre = (nombre: string, ancla = control): HTMLElement => {
    const ventana = el('div', null, nombre);
    emerge(ventana, { ancla, alCerrar: (conEscape) => cerradas.push(nombre + (conEscape ? ' Esc' : '')) });
    return ventana;
  };
  abre('a');
  await userEvent.click(control);
  expect([repliega(control), repliega(control), cerradas]).toEqual([true, false, ['a']]);
  const b = abre('b');
  const dentro = b.appendChild(el('button', null, 'más'));
  await userEvent.click(abre('c', dentro));
  await userEvent.keyboard('{Escape}');
  expect([b.isConnected, cerradas]).toEqual([true, ['a', 'c Esc']]);
  await userEvent.click(document.querySelector('p')!);
  expect([b.isConnected, cerradas.at(-1)]).toEqual([false, 'b']);
});

test('a floating window goes with its own control also when its card has been made anew', async () => {
  const control = (): HTMLElement => el('button', { dataset: { clave: 'color0' } }, 'abre');
  const antes = control();
  document.body.replaceChildren(antes);
  const ventana = el('div', null, 'colores');
  emerge(ventana, { ancla: antes });
  const ahora = control();
  antes.replaceWith(ahora);
  await userEvent.click(ahora);
  expect([ventana.isConnected, repliega(ahora), ventana.isConnected]).toEqual([true, true, false]);
});

test('a field that lends its focus hears of nothing until it is left for good, and has it while the sheet is saved', async () => {
  const oido: string[] = [];
  const campo = el('input');
  for (const tipo of ['change', 'blur', 'focus']) campo.addEventListener(tipo, () => oido.push(tipo));
  const busca = el('input');
  const ventana = el('div', null, busca);
  document.body.replaceChildren(campo, ventana, el('button', null, 'otro'));
  await userEvent.type(campo, 'k5');
  oido.length = 0;
  const vida = oyentes();
  prestaFoco(vida, ventana);
  await userEvent.type(busca, 'metro');
  let conFoco: Element | null = null;
  conFocoDevuelto(() => (conFoco = document.activeElement));
  expect([conFoco, document.activeElement, oido]).toEqual([campo, busca, []]);
  await userEvent.click(campo);
  vida.termina();
  expect(oido).toEqual([]);
  await userEvent.click(document.querySelector('button')!);
  expect(oido).toEqual(['change', 'blur']);

  // the window goes while the focus is elsewhere already
  await userEvent.click(campo);
  oido.length = 0;
  const otra = oyentes();
  prestaFoco(otra, ventana);
  await userEvent.click(busca);
  await userEvent.click(document.querySelector('button')!);
  otra.termina();
  expect(oido).toEqual(['blur']);
});

test('arrows go through the buttons of a gallery as they stand', async () => {
  const galeria = el(
    'div',
    {
      style: { display: 'grid', gridTemplateColumns: 'repeat(3, 40px)' },
      onkeydown: (ev) => conFlechas(ev, galeria),
    },
    ...'abcdefg'.split('').map((t) => el('button', { type: 'button' }, t)),
  );
  document.body.append(galeria);
  galeria.querySelector('button')!.focus();
  const vistos: string[] = [];
  for (const tecla of ['Right', 'Right', 'Right', 'Down', 'Left', 'Left', 'Down', 'Up']) {
    await userEvent.keyboard(`{Arrow${tecla}}`);
    vistos.push(document.activeElement!.textContent!);
  }
  expect(vistos.join('')).toBe('bccfedgd');
  galeria.remove();
});

test('what floats goes where no line of writing lies below it, however thin', () => {
  const lugares = [
    { x: 0, y: 0 },
    { x: 200, y: 0 },
  ];
  const linea = new DOMRect(50, 20, 60, 25);
  const suelo = { vacio: () => true, mando: () => false };
  expect(masDespejado(lugares, { w: 200, h: 100 }, document.body, suelo, [linea])).toBe(lugares[1]);
});
