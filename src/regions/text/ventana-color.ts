import { el } from '../../kits/dom';
import { PaletaColor } from '../../math/dibujo/paleta-color';
import { TORV } from '../../torv';
import { ventana } from './emergente';

type Fila = readonly (readonly [valor: string, nombre: string])[];

function muestra(
  titulo: string,
  filas: readonly Fila[],
  elige: (valor: string) => void,
  ancha = false,
): HTMLElement | null {
  if (!filas[0]?.length) return null;
  const chip = ([valor, nombre]: Fila[number]): HTMLElement =>
    el('button', {
      type: 'button',
      class: ['torv-tx-chip', !valor && 'es-ninguno'],
      title: valor.startsWith('#') ? `${nombre} · ${valor}` : nombre,
      aria: { label: nombre },
      style: { background: valor || null },
      onclick: () => elige(valor),
    });
  return el(
    'div',
    { class: ['torv-tx-colores', ancha && 'es-ancha'] },
    titulo && el('small', null, titulo),
    filas.map((fila) =>
      el('div', { class: 'torv-tx-fila', role: 'group', aria: { label: titulo || null } }, fila.map(chip)),
    ),
  );
}

const FORMA = 'Escribe el color en la forma #A1B2C3 (seis cifras) o #ABC (tres).';

/** A colour picker of the system, and a field for a code. */
function aMano(elige: (valor: string) => void): HTMLElement {
  const aplica = (): void => {
    const hex = PaletaColor.normalizaHex(codigo.value);
    if (hex) {
      elige(hex);
      return;
    }
    codigo.setAttribute('aria-invalid', 'true');
    codigo.title = FORMA;
    const escrito = codigo.value.trim();
    TORV.App?.toast(`«${escrito}» no es un color. Escríbelo como #A1B2C3 o #ABC.`, { tipo: 'warn' });
  };
  const codigo = el('input', {
    type: 'text',
    class: 'torv-campo is-mono',
    placeholder: '#RRGGBB',
    maxlength: 7,
    spellcheck: 'false',
    autocomplete: 'off',
    aria: { label: 'Código del color' },
    onkeydown: (ev) => {
      if (ev.key !== 'Enter') return;
      ev.preventDefault();
      aplica();
    },
  });
  const libre = el('input', {
    type: 'color',
    value: '#3b6ea5',
    aria: { label: 'Elegir un color cualquiera' },
    oninput: () => {
      codigo.value = libre.value;
    },
    onchange: () => elige(libre.value),
  });
  const boton = el('button', { type: 'button', class: 'torv-btn is-sm is-primary', onclick: aplica }, 'Aplicar');
  return el('div', { class: 'torv-tx-amano' }, libre, codigo, boton);
}

/** The window in which a colour is chosen: some of its own, the whole palette, those used lately, and any other. */
export const ventanaColor = (
  titulo: string,
  rotulo: string,
  propios: Fila,
  elige: (valor: string) => void,
): HTMLElement =>
  ventana(
    'torv-tx-paleta',
    titulo,
    el('p', { class: 'torv-popover-titulo' }, titulo),
    muestra(rotulo, [propios], elige, true),
    muestra('Tonos', PaletaColor.tonos(), elige),
    muestra('Grises', PaletaColor.grises(), elige),
    muestra('Usados hace poco', [PaletaColor.recientes()], elige),
    aMano(elige),
  );
