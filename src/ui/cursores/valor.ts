import { contorno } from './contorno';
import { DIBUJOS, type Dibujo } from './dibujos';

/** Pixels that the visible part of a system pointer takes. */
export const VISIBLE = 24;

const hechos = new Map<string, string>();

/** A drawing as a value for `cursor`, no larger than a system pointer. */
export function valorDe({ svg, x, y, alterno }: Dibujo): string {
  const lado = Number(/ width="([\d.]+)"/.exec(svg)?.[1] ?? 32);
  const { x0, y0, x1, y1 } = contorno(svg);
  const visto = Math.max(x1 - x0, y1 - y0);
  const tam = visto > VISIBLE ? Math.max(12, Math.round((lado * VISIBLE) / visto)) : lado;
  const escala = tam / lado;
  const dibujo = svg.replace(/ width="[\d.]+" height="[\d.]+"/, ` width="${tam}" height="${tam}"`);
  const [px, py] = [Math.round(x * escala), Math.round(y * escala)];
  return `url("data:image/svg+xml,${encodeURIComponent(dibujo)}") ${px} ${py}, ${alterno}`;
}

/** The pointer of a name, ready for `cursor`; empty for a name without a drawing. */
export function css(nombre: string): string {
  const dibujo = Object.hasOwn(DIBUJOS, nombre) ? DIBUJOS[nombre] : undefined;
  if (!dibujo) return '';
  let valor = hechos.get(nombre);
  if (valor === undefined) hechos.set(nombre, (valor = valorDe(dibujo)));
  return valor;
}
