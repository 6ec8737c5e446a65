/*
 * Lets the user choose the font of the bands and, for each of them, size, bold, italic and colour.
 * The row made by filaEstilo keeps no style of its own: it reads through lee and writes through
 * pon, so the section of the page number uses it as well. Each change goes to the draft, whose
 * repaint then sets the controls.
 */
import type { EstiloBanda } from '../../../core/ajenos';
import { coma } from '../../../core/comun/texto';
import { el, icono } from '../../../kits/dom';
import { SelectorLetra } from '../../../kits/selector-letra';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { FAMILIAS } from '../../../regions/text/catalogo';
import { TAMANOS } from '../editor/formato';
import { rotulado, seccion } from './comun';
import type { Borrador, Seccion } from './estado';

/**
 * A colour input always holds some value, so the checkbox tells whether a colour was chosen.
 */
const GRIS = '#333333';

/** Size, bold, italic and colour of a band or of the number; what is not chosen is the design's. */
export function filaEstilo(
  rotulo: string,
  lee: () => EstiloBanda,
  pon: (estilo: EstiloBanda) => void,
): { el: HTMLElement; pinta(): void } {
  // In a patch, null gives a property back to the design. lee is called at each change, so the
  // patch goes onto the current style.
  const con = (parche: { [K in keyof EstiloBanda]?: EstiloBanda[K] | null }): void =>
    pon(EncabezadoPie.conCambio(lee(), parche) as EstiloBanda);
  const tamano = el('select', {
    class: 'torv-campo',
    aria: { label: `Tamaño · ${rotulo}` },
    // The empty option gives Number('') = 0, which turns into null.
    onchange: () => con({ z: Number(tamano.value) || null }),
  });
  const marca = (clave: 'b' | 'i', nombre: string, clase: string): HTMLButtonElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn',
        title: nombre,
        aria: { label: `${nombre} · ${rotulo}` },
        // Releasing the button passes null and not 0.
        onclick: () => con({ [clave]: lee()[clave] === 1 ? null : 1 }),
      },
      icono(`fa-solid ${clase}`),
    );
  const marcas = { b: marca('b', 'Negrita', 'fa-bold'), i: marca('i', 'Cursiva', 'fa-italic') };
  const color = el('input', {
    type: 'color',
    value: GRIS,
    aria: { label: `Color · ${rotulo}` },
    // Picking a colour is enough to make it the band's own: the repaint then ticks the box.
    oninput: () => con({ c: color.value }),
  });
  const propio = el('input', {
    type: 'checkbox',
    // Ticking takes the colour that the field already shows.
    onchange: () => con({ c: propio.checked ? color.value || GRIS : null }),
  });
  return {
    el: rotulado(
      rotulo,
      el(
        'div',
        { class: 'torv-hfm-estilo' },
        tamano,
        marcas.b,
        marcas.i,
        el('label', { class: 'torv-opcion' }, propio, ' Color propio'),
        color,
      ),
    ),
    pinta() {
      const { z, c, ...estilo } = lee();
      // A saved size that is not on offer gets an option in its place, or the select would show
      // nothing: were 10 and 12 offered, 11 would come between them. The comparison is by number,
      // as a plain sort goes by text.
      const tamanos = z && !TAMANOS.includes(z) ? [...TAMANOS, z].sort((a, b) => a - b) : TAMANOS;
      tamano.replaceChildren(
        el('option', { value: '' }, 'Tamaño del diseño'),
        ...tamanos.map((px) => el('option', { value: px }, `${coma(String(px))} px`)),
      );
      // Only after the options are in, because a select takes no value that it lacks.
      tamano.value = z ? String(z) : '';
      for (const k of ['b', 'i'] as const) marcas[k].setAttribute('aria-pressed', String(estilo[k] === 1));
      propio.checked = c !== undefined;
      color.classList.toggle('is-off', c === undefined);
      if (c) color.value = c;
    },
  };
}

/** The band's font. "sans" leaves it to the design. */
function familia(b: Borrador): { el: HTMLElement; pinta(): void } {
  // Entries of FAMILIAS whose seventh item is set are left out.
  const boton = SelectorLetra.crea({
    opciones: [['', 'La del diseño', 'Del papel'], ...FAMILIAS.filter(([, , , , , , accion]) => !accion)],
    aria: 'Familia',
    // The draft keeps 'sans' for the empty option and 'serif' for its CSS variable; other values
    // go in as they are. The repaint below turns them back into the values of the options.
    alElegir: (valor) => b.pon({ letra: valor === 'var(--serif)' ? 'serif' : valor || 'sans' }),
  });
  return {
    el: boton,
    pinta() {
      boton.value = b.hf.letra === 'sans' ? '' : EncabezadoPie.letraCss(b.hf.letra);
    },
  };
}

export function letra(b: Borrador): Seccion {
  // The other band's style is carried over. With no scope given, the gallery is redrawn too.
  const deBanda = (lugar: 'enc' | 'pie', rotulo: string) =>
    filaEstilo(
      rotulo,
      () => b.hf.estilo[lugar],
      (estilo) => b.pon({ estilo: { ...b.hf.estilo, [lugar]: estilo } }),
    );
  const suya = familia(b);
  const filas = [deBanda('enc', 'Encabezado'), deBanda('pie', 'Pie de página')];
  return {
    el: seccion(
      'Letra',
      rotulado('Familia', suya.el),
      filas.map((f) => f.el),
    ),
    pinta() {
      for (const parte of [suya, ...filas]) parte.pinta();
    },
  };
}
