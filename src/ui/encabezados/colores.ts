import { emerge, repliega, sinFoco } from '../../kits/dom';
import { PaletaColor } from '../../math/dibujo/paleta-color';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { ventanaColor } from '../../regions/text/ventana-color';

export const { COLORES } = EncabezadoPie;

let cierra: (() => void) | null = null;

export function cierraPops(): void {
  cierra?.();
}

/** A palette under a button, which also closes it; there is one at a time. `pon` takes "#rrggbb", or null for no colour. */
export function abrePaleta(
  ancla: HTMLElement,
  titulo: string,
  ninguno: string,
  pon: (color: string | null) => void,
): void {
  if (repliega(ancla)) return;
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
