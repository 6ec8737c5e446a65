import type { Hf } from '../../../core/ajenos';
import { conFlechas, el, icono, pela } from '../../../kits/dom';
import { type CategoriaGaleria, EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { banda, type Luz } from '../banda';
import { COLORES } from '../colores';
import { rotulado, seccion } from './comun';
import type { Borrador, Seccion } from './estado';

/** More pictures at once are more than anybody compares, and the dialog would be slow to open. */
const TOPE = 30;
/** A picture is a band in its real size, made smaller. */
const W = 480;
const H = 56;
const MARGEN = 32;
/**
 * Stands in while a picture has no usable width: 480 px then shrink to about 154.
 */
const ESCALA = 0.32;

const MUESTRA = { izq: 'Física 10.°', centro: '', der: 'Taller 3' };

type Diseno = CategoriaGaleria['disenos'][number];

/** The designs that hold every word of a query. */
function busca(categorias: readonly CategoriaGaleria[], consulta: string): Diseno[] {
  // The query comes in trimmed and already passed through pela. Words may stand in any order and
  // match inside longer ones, so "onda" also finds "ondas".
  const palabras = consulta.split(/\s+/);
  return categorias.flatMap(({ nombre, disenos }) =>
    disenos.filter((d) => {
      // The category's name counts too, so typing it finds every design in it.
      const texto = pela(`${d.nombre} ${d.desc} ${nombre}`);
      return palabras.every((palabra) => texto.includes(palabra));
    }),
  );
}

function foto(hf: Hf, diseno: string, luz: Luz): HTMLElement {
  // A copy with the draft's other settings, so the draft itself keeps its design, logos and
  // formatted text.
  const muestra = { ...hf, diseno, rico: { enc: {}, pie: {} }, logos: [] };
  return banda('enc', { llano: MUESTRA }, muestra, { W, izq: MARGEN, der: MARGEN, luz }, 0, H);
}

function colores(b: Borrador): { el: HTMLElement; pinta(): void } {
  // null means the theme's colour. No scope is given here, so the gallery is drawn again as well.
  const tema = el('button', { type: 'button', class: 'torv-chip', onclick: () => b.pon({ color: null }) }, 'Tema');
  const fijos = COLORES.map(([color, nombre]) =>
    el('button', {
      type: 'button',
      class: 'torv-hfm-color',
      title: nombre,
      aria: { label: nombre },
      dataset: { col: color },
      style: { background: color },
      onclick: () => b.pon({ color }),
    }),
  );
  const libre = el('input', {
    type: 'color',
    aria: { label: 'Otro color' },
    oninput: () => b.pon({ color: libre.value }),
  });
  return {
    el: rotulado('Color', el('div', { class: 'torv-hfm-colores' }, tema, fijos, libre)),
    pinta() {
      const { color } = b.hf;
      tema.setAttribute('aria-pressed', String(color === null));
      // Compared as text: a swatch is pressed only if its colour is spelt exactly as in the draft.
      for (const f of fijos) f.setAttribute('aria-pressed', String(f.dataset.col === color));
      // A colour input cannot be empty, so with null it keeps showing the last colour.
      if (color) libre.value = color;
    },
  };
}

/** Designs by category or by what is searched, each shown as it would be. */
export function galeria(b: Borrador, luz: Luz): Seccion {
  const categorias = EncabezadoPie.galeria();
  // Opens on the category of the draft's design, or on the first one if no category holds it.
  const dePartida = categorias.find(({ disenos }) => disenos.some(({ id }) => id === b.hf.diseno));
  let actual = (dePartida ?? categorias[0]!).id;

  const caja = el('input', {
    type: 'search',
    class: 'torv-campo',
    placeholder: 'Buscar un diseño…',
    aria: { label: 'Buscar un diseño' },
    oninput: () => pintaLista(),
  });
  const chips = categorias.map(({ id, nombre, disenos }) => {
    const elige = (): void => {
      actual = id;
      // A query wins over the category in pintaLista, so it is emptied first. Setting the value by
      // code fires no input event, hence the call that follows.
      caja.value = '';
      pintaLista();
    };
    return [
      id,
      el('button', { type: 'button', class: 'torv-chip', onclick: elige }, nombre, el('small', null, disenos.length)),
    ] as const;
  });
  const rejilla = el('div', {
    class: 'torv-hfm-galeria',
    role: 'radiogroup',
    aria: { label: 'Diseños' },
    onkeydown: (ev) => conFlechas(ev, rejilla),
  });
  const nota = el('p', { class: 'torv-hfm-nota', role: 'status' });
  const paleta = colores(b);

  const boton = (d: Diseno): HTMLElement => {
    const puesto = d.id === b.hf.diseno;
    return el(
      'button',
      {
        type: 'button',
        role: 'radio',
        aria: { checked: puesto },
        title: d.desc || d.nombre,
        dataset: { diseno: d.id },
        // The scope 'textos' spares the grid, which keeps its scroll and focus, so marca has to
        // move the check. It runs after b.pon because it reads the design from the new draft.
        // Setting the category means that emptying a search shows where the chosen design belongs.
        onclick: () => {
          actual = d.cat;
          b.pon({ diseno: d.id }, 'textos');
          marca();
        },
      },
      el('span', { class: 'torv-hfm-foto' }, foto(b.hf, d.id, luz)),
      el('span', null, d.nombre),
    );
  };

  const marca = (): void => {
    for (const nodo of rejilla.querySelectorAll<HTMLElement>('[role="radio"]')) {
      nodo.ariaChecked = String(nodo.dataset.diseno === b.hf.diseno);
    }
  };

  /** Measured once: every picture is as wide as the first. */
  const mide = (): void => {
    // A picture 144 px wide gives 144 / 480 = 0.3. At 40 px or less, or with no picture at all,
    // ESCALA is used.
    const ancho = rejilla.querySelector('.torv-hfm-foto')?.clientWidth ?? 0;
    rejilla.style.setProperty('--hfm-escala', String(ancho > 40 ? ancho / W : ESCALA));
  };

  function pintaLista(): void {
    const consulta = pela(caja.value.trim());
    // A query searches all the categories, not just the current one.
    const hallados = consulta
      ? busca(categorias, consulta)
      : (categorias.find(({ id }) => id === actual) ?? categorias[0]!).disenos;
    for (const [id, chip] of chips) chip.setAttribute('aria-pressed', String(!consulta && id === actual));
    // With 47 found, 30 are drawn and the note speaks of 17 more.
    const faltan = hallados.length - TOPE;
    const mas = faltan > 0 ? `Y ${faltan} más: escriba algo más preciso.` : '';
    nota.textContent = hallados.length
      ? mas
      : 'Ningún diseño se llama así. Pruebe con otra palabra (banda, ondas, ciencia…).';
    nota.hidden = !consulta || !nota.textContent;
    rejilla.replaceChildren(...hallados.slice(0, TOPE).map(boton));
    rejilla.scrollTop = 0;
    // Last, since it measures a picture that has just been put in.
    mide();
  }

  return {
    el: seccion(
      'Diseño',
      el('div', { class: 'torv-caja-busca' }, icono('fa-solid fa-magnifying-glass'), caja),
      el(
        'div',
        { class: 'torv-chips', role: 'group', aria: { label: 'Clases de diseños' } },
        chips.map(([, chip]) => chip),
      ),
      rejilla,
      nota,
      paleta.el,
    ),
    pinta(alcance) {
      paleta.pinta();
      // Drawing up to 30 bands at each keystroke elsewhere in the dialog would be slow, so
      // narrower scopes leave the grid alone.
      if (alcance === 'todo') pintaLista();
    },
  };
}
