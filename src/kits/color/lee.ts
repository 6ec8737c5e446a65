/** Red, green and blue from 0 to 255, and how much covers what lies below, from 0 to 1. */
export type Rgba = [r: number, g: number, b: number, a: number];

const NUMERO = '([\\d.]+)';
const HUECO = '\\s*[,\\s]\\s*';
const ALFA = `(?:\\s*[,/]\\s*${NUMERO}(%?))?\\s*`;
const RE_HEX = /^#([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i;
const RE_RGB = new RegExp(`^rgba?\\(\\s*${NUMERO}(%?)${HUECO}${NUMERO}(%?)${HUECO}${NUMERO}(%?)${ALFA}\\)$`, 'i');
const RE_HSL = new RegExp(`^hsla?\\(\\s*${NUMERO}(?:deg)?${HUECO}${NUMERO}%${HUECO}${NUMERO}%${ALFA}\\)$`, 'i');
/** What browsers make of a mixture. */
const RE_SRGB = /^color\(srgb ([\d.e-]+) ([\d.e-]+) ([\d.e-]+)(?: \/ ([\d.]+))?\)$/i;

const entre = (v: number, tope: number): number => Math.min(tope, Math.max(0, v || 0));
const parte = (texto: string | undefined, porCien: string | undefined, entero: number): number =>
  entre(porCien ? (Number(texto) * entero) / 100 : Number(texto), entero);
const opacidad = (texto: string | undefined, porCien?: string): number =>
  texto === undefined ? 1 : parte(texto, porCien, 1);

/** Red, green and blue (0 to 255, not rounded) of a hue in degrees with saturation and lightness in per cent. */
export function rgbDeHsl(h: number, s: number, l: number): [number, number, number] {
  const luz = entre(l, 100) / 100;
  const croma = (1 - Math.abs(2 * luz - 1)) * (entre(s, 100) / 100);
  const sexto = ((((h || 0) % 360) + 360) % 360) / 60;
  const canal = (giro: number): number => {
    const lejos = Math.abs(((sexto + giro) % 6) - 3);
    return (luz + croma * (entre(lejos - 1, 1) - 0.5)) * 255;
  };
  return [canal(0), canal(4), canal(2)];
}

function deHex(cifras: string): Rgba {
  const largas = cifras.length < 6 ? cifras.replace(/./g, '$&$&') : cifras;
  const [r, g, b, a = 255] = largas.match(/../g)!.map((par) => Number.parseInt(par, 16));
  return [r!, g!, b!, a / 255];
}

/** Reads a colour that is written out; null for a token, a name other than "transparent" and anything else. */
export function rgbaDe(color: string): Rgba | null {
  const texto = color.trim();
  if (texto.length > 90) return null;
  if (texto === 'transparent') return [0, 0, 0, 0];
  const hex = RE_HEX.exec(texto);
  if (hex) return deHex(hex[1]!);
  const rgb = RE_RGB.exec(texto);
  if (rgb) {
    const [, r, rp, g, gp, b, bp, a, ap] = rgb;
    return [parte(r, rp, 255), parte(g, gp, 255), parte(b, bp, 255), opacidad(a, ap)];
  }
  const hsl = RE_HSL.exec(texto);
  if (hsl) return [...rgbDeHsl(Number(hsl[1]), Number(hsl[2]), Number(hsl[3])), opacidad(hsl[4], hsl[5])];
  const srgb = RE_SRGB.exec(texto);
  if (!srgb) return null;
  const [r, g, b] = srgb.slice(1, 4).map((c) => entre(Number(c), 1) * 255) as [number, number, number];
  return [r, g, b, opacidad(srgb[4])];
}

/** "#rrggbb", or "#rrggbbaa" of what lets something through. */
export function hexDe([r, g, b, a = 1]: readonly number[]): string {
  const canales = a < 1 ? [r, g, b, a * 255] : [r, g, b];
  return `#${canales.map((c) => Math.round(entre(c!, 255)).toString(16).padStart(2, '0')).join('')}`;
}
