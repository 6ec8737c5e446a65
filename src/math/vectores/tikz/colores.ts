import { hexDe, rgbaDe } from '../../../kits/color';

/** Defined by the preamble. */
export const FIJOS = {
  '0E7490': 'cian',
  '4338CA': 'indigo',
  B8322A: 'rojo',
  FF9F1C: 'arco',
  E63946: 'compx',
  '2A9D8F': 'compy',
} as const;

const LETRAS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
const nombre = (k: number): string => `vcol${k < 26 ? '' : LETRAS[Math.floor(k / 26) - 1]}${LETRAS[k % 26]}`;

/** The colours of one figure. Those that the preamble lacks are defined inside the picture. */
export class Colores {
  private readonly otros = new Map<string, string>();

  de(color: string | undefined, def = 'black'): string {
    const rgba = color ? rgbaDe(color) : null;
    if (!rgba) return def;
    const hex = hexDe(rgba.slice(0, 3)).slice(1).toUpperCase();
    const fijo = FIJOS[hex as keyof typeof FIJOS];
    if (fijo) return fijo;
    if (!this.otros.has(hex)) this.otros.set(hex, nombre(this.otros.size));
    return this.otros.get(hex)!;
  }

  lineas(): string[] {
    return [...this.otros].map(([hex, n]) => `  \\definecolor{${n}}{HTML}{${hex}}`);
  }
}
