import type { Estilo, OpcionMenu, Region } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import type { Sheet } from '../sheet';
import { alturas, conMedidas, haceSitio } from '../sitio';

const TAMANOS = [10, 12, 14, 16, 18, 20, 24, 28, 32, 40, 48, 64, 80, 96];
const TAM_HOJA = 18;
const RE_HEX = /^#[0-9a-f]{6}$/i;

/** Colour and name; the empty one takes the colour away. */
const TINTAS: [string, string][] = [
  ['', 'La del tema'],
  ['#1F4FB5', 'Azul'],
  ['#B42318', 'Rojo'],
  ['#1B7A43', 'Verde'],
  ['#B45309', 'Naranja'],
  ['#7A3EA8', 'Morado'],
  ['#0E7490', 'Turquesa'],
  ['#8A5A2B', 'Marrón'],
  ['#5B6573', 'Gris'],
  ['#111111', 'Negro'],
];
const FONDOS: [string, string][] = [
  ['', 'Ninguno'],
  ['#FEF3C7', 'Amarillo'],
  ['#DCFCE7', 'Verde'],
  ['#DBEAFE', 'Azul'],
  ['#FCE7F3', 'Rosa'],
  ['#EDE9FE', 'Lila'],
  ['#FFE4D6', 'Melocotón'],
  ['#E5E7EB', 'Gris'],
  ['#FFFFFF', 'Blanco'],
];

const marca = (si: boolean): string => (si ? 'fa-solid fa-check' : 'fa-regular fa-circle');

/** Gives regions a look as one step. What grows by it makes room instead of covering what is below. */
export function ponAspecto(hoja: Sheet, regiones: Region[], parche: Partial<Estilo> | null, label: string): void {
  conMedidas(hoja, regiones, () => {
    const antes = alturas(regiones);
    hoja.doc.history.batch(label, () => {
      for (const r of regiones) r.setStyle(parche, label);
    });
    haceSitio(hoja, antes);
  });
}

/** The regions that the menu is for. */
function suyas(hoja: Sheet, r: Region): Region[] {
  const elegidas = hoja.doc.selected();
  return elegidas.length > 0 ? elegidas : [r];
}

function aplica(hoja: Sheet, r: Region, parche: Partial<Estilo> | null, label: string): void {
  ponAspecto(hoja, suyas(hoja, r), parche, label);
}

/** Asks for a colour; the answer is always a valid one. */
async function pideColor(hoja: Sheet, titulo: string, actual: string, fn: (color: string) => void): Promise<void> {
  const inicial = RE_HEX.test(actual) ? actual : '#1F4FB5';
  const rueda = el('input', { type: 'color', value: inicial, 'aria-label': titulo });
  const hex = el('input', {
    type: 'text',
    class: 'torv-campo torv-color-hex',
    value: inicial,
    spellcheck: 'false',
    'aria-label': 'Código del color',
  });
  rueda.addEventListener('input', () => {
    hex.value = rueda.value;
  });
  hex.addEventListener('input', () => {
    if (RE_HEX.test(hex.value.trim())) rueda.value = hex.value.trim();
  });
  const acepta = await hoja.app.modal({
    title: titulo,
    body: el('div', { class: 'torv-color-pide' }, rueda, hex),
    focus: hex,
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Aplicar', value: true, primary: true },
    ],
  });
  if (acepta === true) fn(rueda.value);
}

function colores(
  hoja: Sheet,
  r: Region,
  clave: 'color' | 'fondo',
  rotulo: string,
  lista: [string, string][],
): OpcionMenu {
  const actual = (r.style[clave] ?? '').toLowerCase();
  // once a dialog is answered, whoever was writing elsewhere is chosen again
  const regiones = suyas(hoja, r);
  const pon = (color: string): void => ponAspecto(hoja, regiones, { [clave]: color }, rotulo);
  return {
    label: rotulo,
    icon: clave === 'color' ? 'fa-solid fa-palette' : 'fa-solid fa-fill-drip',
    sub: [
      ...lista.map(([color, nombre]) => ({
        label: nombre,
        icon: marca(color.toLowerCase() === actual),
        run: () => pon(color),
      })),
      { sep: true },
      {
        label: 'Otro color…',
        icon: 'fa-solid fa-eye-dropper',
        run: () => void pideColor(hoja, rotulo, r.style[clave] || (clave === 'color' ? '#1F4FB5' : '#FEF3C7'), pon),
      },
    ],
  };
}

function tamanos(hoja: Sheet, r: Region): OpcionMenu {
  const tam = r.style.tam;
  const opcion = (label: string, nuevo: number | undefined, rotulo: string, icon: string): OpcionMenu => ({
    label,
    icon,
    run: () => aplica(hoja, r, { tam: nuevo }, rotulo),
  });
  return {
    label: tam ? `Tamaño · ${tam} px` : 'Tamaño',
    icon: 'fa-solid fa-text-height',
    sub: [
      opcion('El de la hoja', undefined, 'Tamaño', marca(!tam)),
      { sep: true },
      ...TAMANOS.map((t) => opcion(`${t} px`, t, `Tamaño ${t} px`, marca(t === tam))),
      { sep: true },
      opcion('Más grande', Math.min(96, (tam || TAM_HOJA) + 2), 'Más grande', 'fa-solid fa-plus'),
      opcion('Más pequeño', Math.max(8, (tam || TAM_HOJA) - 2), 'Más pequeño', 'fa-solid fa-minus'),
    ],
  };
}

export function menuAspecto(hoja: Sheet, r: Region): OpcionMenu {
  const interruptor = (label: string, clave: 'negrita' | 'cursiva'): OpcionMenu => ({
    label,
    icon: marca(Boolean(r.style[clave])),
    run: () => aplica(hoja, r, { [clave]: !r.style[clave] }, label),
  });
  return {
    label: 'Aspecto',
    icon: 'fa-solid fa-wand-magic-sparkles',
    sub: [
      tamanos(hoja, r),
      colores(hoja, r, 'color', 'Color de la letra', TINTAS),
      colores(hoja, r, 'fondo', 'Color de fondo', FONDOS),
      { sep: true },
      interruptor('Negrita', 'negrita'),
      interruptor('Cursiva', 'cursiva'),
      { sep: true },
      {
        label: 'Quitar el aspecto',
        icon: 'fa-solid fa-eraser',
        run: () => aplica(hoja, r, null, 'Quitar el aspecto'),
      },
    ],
  };
}
