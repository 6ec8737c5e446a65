import { motivoDe } from '../../kits/comun';
import { copiaTexto, el, icono, oyentes, prefs } from '../../kits/dom';
import type { Ficha, SimbolosUnicode } from '../../math/formulas/simbolos-unicode';
import type { Aplicacion } from '../app/app';
import { type Destino, escribe } from './destino';

const CLAVE = 'torv-unicode-familia';
/** Rows that are drawn at a time: the others come when somebody scrolls to them. */
const TANDA = 60;
const CERCA = 500;

async function copia(app: Aplicacion, texto: string): Promise<void> {
  if (await copiaTexto(texto))
    app.toast(`Copiado ${texto}. Pégalo con Ctrl+V donde quieras.`, { tipo: 'ok', ms: 2200 });
  else app.toast('El navegador no dejó copiar. Selecciona el símbolo en la tabla y usa Ctrl+C.', { tipo: 'warn' });
}

const botonCopia = (app: Aplicacion, rotulo: string, que: string, texto: string): HTMLElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-sm is-tenue torv-uni-copia',
      title: `Copiar ${que} ${texto}`,
      onclick: () => void copia(app, texto),
    },
    icono('fa-solid fa-copy'),
    ` ${rotulo}`,
  );

interface DeFila {
  /** Where a pressed sign goes, in the user's words. */
  donde: string;
  /** With signs of several families each tells its own. */
  conFamilia: boolean;
  usa(f: Ficha): void;
}

const fila = (app: Aplicacion, f: Ficha, { donde, conFamilia, usa }: DeFila): HTMLElement =>
  el(
    'tr',
    null,
    el(
      'td',
      { class: 'torv-uni-c' },
      el(
        'button',
        {
          type: 'button',
          class: 'torv-uni-sim',
          title: `Escribir ${f.c} en ${donde}`,
          aria: { label: `Escribir ${f.es}` },
          onclick: () => usa(f),
        },
        f.c,
      ),
    ),
    el('td', { class: 'torv-uni-u' }, f.hex),
    el(
      'td',
      { class: 'torv-uni-n' },
      el('div', { class: 'torv-uni-es' }, f.es),
      el('div', { class: 'torv-uni-en' }, f.en),
      conFamilia && el('div', { class: 'torv-uni-en' }, f.famT),
    ),
    el('td', { class: 'torv-uni-code' }, f.tex || '—'),
    el('td', { class: 'torv-uni-code', title: `Python también: ${f.pyNombre}` }, f.py, el('br'), f.html),
    el(
      'td',
      { class: 'torv-uni-acc' },
      botonCopia(app, f.c, 'el carácter', f.c),
      botonCopia(app, 'U+', 'el código', f.hex),
    ),
  );

const tabla = (cuerpo: HTMLElement): HTMLElement =>
  el(
    'table',
    { class: 'torv-tabla torv-uni-tabla' },
    el(
      'thead',
      null,
      el(
        'tr',
        null,
        ['Símbolo', 'Código', 'Nombre', 'LaTeX', 'Python · HTML'].map((t) => el('th', { scope: 'col' }, t)),
        el('th', { scope: 'col' }, el('span', { class: 'torv-oculto' }, 'Copiar')),
      ),
    ),
    cuerpo,
  );

/** The window of all signs. What is pressed goes to the place in which the user was writing. */
export async function abreVentana(app: Aplicacion, d: Destino, motor: typeof SimbolosUnicode): Promise<void> {
  const familias = motor.familias();
  let familia = familias.some((f) => f.id === prefs.lee(CLAVE)) ? prefs.lee(CLAVE)! : '';
  let lista: Ficha[] = [];
  let pintadas = 0;

  function usa(ficha: Ficha): void {
    app._cierraModal(null);
    // the dialog gives the focus back first
    setTimeout(() => {
      try {
        escribe(app, d, ficha, motor);
      } catch (error) {
        app.toast(`No se pudo escribir el símbolo: ${motivoDe(error)}`, {
          tipo: 'warn',
        });
      }
    });
  }

  const q = el('input', {
    class: 'torv-uni-q',
    type: 'search',
    placeholder: 'para todo, integral de contorno, U+2200, ∮…',
    autocomplete: 'off',
    spellcheck: 'false',
    'data-enter-propio': '1',
    aria: { label: 'Buscar un símbolo' },
    oninput: () => pinta(),
  });
  const cuenta = el('span', { class: 'torv-uni-cuenta', role: 'status' });
  const cuerpo = el('tbody');
  const caja = el('div', { class: 'torv-uni-caja', onscroll: () => sigue() }, tabla(cuerpo));
  const fichas = [{ id: '', t: 'Todas' }, ...familias].map(({ id, t }) =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-chip torv-uni-fam',
        role: 'tab',
        dataset: { fam: id },
        onclick: () => {
          familia = id;
          prefs.guarda(CLAVE, id);
          pinta();
        },
      },
      t,
    ),
  );

  function tanda(): void {
    const deFila = { donde: d.rotulo, conFamilia: !familia, usa };
    cuerpo.append(...lista.slice(pintadas, pintadas + TANDA).map((f) => fila(app, f, deFila)));
    pintadas += TANDA;
  }

  function sigue(): void {
    if (pintadas < lista.length && caja.scrollTop + caja.clientHeight > caja.scrollHeight - CERCA) tanda();
  }

  function pinta(): void {
    for (const f of fichas) {
      f.classList.toggle('is-on', f.dataset.fam === familia);
      f.ariaSelected = String(f.dataset.fam === familia);
    }
    lista = motor.buscar(q.value, familia || undefined);
    cuenta.textContent = `${lista.length} ${lista.length === 1 ? 'símbolo' : 'símbolos'}`;
    cuerpo.replaceChildren();
    caja.scrollTop = 0;
    pintadas = 0;
    tanda();
    if (lista.length > 0) return;
    const nada = `Ningún símbolo coincide con «${q.value}». Prueba con otra palabra, con el código (U+2200) o pegando el carácter.`;
    cuerpo.append(el('tr', null, el('td', { class: 'torv-uni-nada', colspan: 6 }, nada)));
  }

  const comoLatex = d.tipo === 'formula' || d.tipo === 'ninguno';
  const vida = oyentes();
  // dialogs keep the keys of the page to themselves: only the window hears them before
  vida.en(
    window,
    'keydown',
    (ev) => {
      if (ev.key !== 'Enter' || ev.isComposing || ev.target !== q || !lista[0]) return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      usa(lista[0]);
    },
    { capture: true },
  );
  pinta();
  await app.modal({
    title: 'Símbolos Unicode',
    wide: true,
    cls: 'torv-uni-modal',
    focus: q,
    buttons: [{ label: 'Cerrar', value: null, primary: true }],
    body: el(
      'div',
      { class: 'torv-uni' },
      el(
        'div',
        { class: 'torv-uni-donde' },
        icono('fa-solid fa-i-cursor'),
        ` Al pulsar un símbolo se escribe en ${d.rotulo}${comoLatex ? ' (como LaTeX).' : ' (el carácter).'}`,
      ),
      el('div', { class: 'torv-uni-barra' }, q, cuenta),
      el('div', { class: 'torv-chips torv-uni-fams', role: 'tablist', aria: { label: 'Familias' } }, fichas),
      caja,
      el(
        'div',
        { class: 'torv-uni-pie' },
        `Unicode ${motor.version} · códigos y nombres oficiales (UnicodeData.txt), entidades de HTML5, y el LaTeX comprobado con KaTeX: en una fórmula se ve este mismo símbolo.`,
      ),
    ),
  });
  vida.termina();
}
