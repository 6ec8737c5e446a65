import type { PeticionColor } from '../../core/ajenos';
import { el, sinFoco } from '../../kits/dom';
import { PaletaColor } from '../../math/dibujo/paleta-color';
import { TORV } from '../../torv';
import { COLORES, RESALTES } from './catalogo';
import { abreEmergente, ventana } from './emergente';
import type { TextRegion } from './region';

type Fila = readonly (readonly [valor: string, nombre: string])[];

const abiertas = new WeakMap<TextRegion, () => void>();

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
    el('small', null, titulo),
    filas.map((fila) => el('div', { class: 'torv-tx-fila', role: 'group', aria: { label: titulo } }, fila.map(chip))),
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

/** Opens the palette; a text has one at a time. */
export function abre(r: TextRegion, { titulo, ninguno, tema, ancla, pon }: PeticionColor): void {
  abiertas.get(r)?.();
  const elige = (valor: string): void => {
    cierra();
    pon(valor);
    if (valor.startsWith('#')) PaletaColor.apunta(valor);
  };
  const paleta = ventana(
    'torv-tx-paleta',
    titulo,
    el('p', { class: 'torv-popover-titulo' }, titulo),
    muestra('Del tema', [[['', ninguno], ...tema]], elige, true),
    muestra('Tonos', PaletaColor.tonos(), elige),
    muestra('Grises', PaletaColor.grises(), elige),
    muestra('Usados hace poco', [PaletaColor.recientes()], elige),
    aMano(elige),
  );
  const cierra = abreEmergente(r, sinFoco(paleta), ancla);
  abiertas.set(r, cierra);
}

/** The colour of the chosen letters, or of what lies under them. */
export function abrePaleta(r: TextRegion, clase: string, ancla: HTMLElement): void {
  r.guardaRango();
  const fondo = clase === 'fondo' || clase === 'background-color';
  abre(r, {
    titulo: fondo ? 'Relleno del texto' : 'Color de la letra',
    ninguno: fondo ? 'Sin relleno' : 'Color automático',
    tema: fondo ? RESALTES.slice(1) : COLORES,
    ancla,
    pon: (valor) => r.aplicaInline(fondo ? 'background-color' : 'color', valor),
  });
}

/** The frame of the whole text, or the ground under it. */
export function abrePaletaRegion(r: TextRegion, campo: 'borde' | 'fondo', ancla: HTMLElement): void {
  const marco = campo === 'borde';
  abre(r, {
    titulo: marco ? 'Color del marco' : 'Fondo de la región',
    ninguno: marco ? 'Sin marco' : 'Sin fondo',
    tema: marco ? COLORES : RESALTES.slice(1),
    ancla,
    pon: (valor) =>
      r.setStyle(
        { [campo]: valor, ...(marco && valor && !r.style.bordeAncho && { bordeAncho: 1 }) },
        marco ? 'Marco del texto' : 'Fondo del texto',
      ),
  });
}
