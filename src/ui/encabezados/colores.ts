import { emerge, sinFoco } from '../../kits/dom';
import { PaletaColor } from '../../math/dibujo/paleta-color';
import { ventanaColor } from '../../regions/text/ventana-color';

/** What the row of a band and its letters may be, told from white and from each other on paper. */
export const COLORES: readonly (readonly [valor: string, nombre: string])[] = [
  ['#22262c', 'Tinta'],
  ['#3a6096', 'Azul'],
  ['#1f7a8c', 'Petróleo'],
  ['#2f7d4f', 'Verde'],
  ['#8a6d1f', 'Ocre'],
  ['#b4551d', 'Teja'],
  ['#b3322f', 'Rojo'],
  ['#7a4aa0', 'Morado'],
];

let cierra: (() => void) | null = null;

export function cierraPops(): void {
  cierra?.();
}

/** A palette under a button; there is one at a time. `pon` takes "#rrggbb", or null for no colour. */
export function abrePaleta(
  ancla: HTMLElement,
  titulo: string,
  ninguno: string,
  pon: (color: string | null) => void,
): void {
  cierraPops();
  const elige = (valor: string): void => {
    cierraPops();
    if (valor) PaletaColor.apunta(valor);
    pon(valor || null);
  };
  const paleta = sinFoco(ventanaColor(titulo, '', [['', ninguno], ...COLORES], elige));
  paleta.classList.add('torv-hf-pop');
  const suya = emerge(paleta, {
    ancla,
    alCerrar: () => {
      if (cierra === suya) cierra = null;
    },
  });
  cierra = suya;
}
