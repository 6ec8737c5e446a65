import type { Lienzo } from '../tipos';

/*
 * A soft shadow costs a millisecond each time the canvas blurs it. Each kind is blurred once, on a small picture whose
 * middle is then stretched.
 */
interface Sello {
  foto: HTMLCanvasElement;
  /** Side of the corners, which are not stretched, and how much of it lies outside the box. */
  lado: number;
  fuera: number;
}

const sellos = new Map<string, Sello>();

function sello(radio: number, borroso: number, color: string): Sello {
  const clave = `${radio} ${borroso} ${color}`;
  let uno = sellos.get(clave);
  if (!uno) {
    const fuera = Math.ceil(borroso * 1.2);
    const lado = Math.ceil(fuera * 2 + radio);
    const foto = document.createElement('canvas');
    foto.width = lado * 2 + 2;
    foto.height = foto.width;
    const c = foto.getContext('2d')!;
    const caja = foto.width - 2 * fuera;
    c.shadowColor = color;
    c.shadowBlur = borroso;
    // the box itself stands outside the picture: only its shadow falls on it
    c.shadowOffsetX = foto.width * 2;
    c.beginPath();
    c.roundRect(fuera - foto.width * 2, fuera, caja, caja, radio);
    c.fill();
    uno = { foto, lado, fuera };
    sellos.set(clave, uno);
  }
  return uno;
}

/** The shadow of a rounded box, a third of its blur below it; without its middle when an opaque box will lie there. */
export function sombra(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  radio: number,
  borroso: number,
  color: string,
  tapada = false,
): void {
  const { foto, lado, fuera } = sello(Math.round(radio), Math.round(borroso), color);
  const [ancho, alto] = [w + 2 * fuera, h + 2 * fuera];
  const [eX, eY] = [Math.min(lado, ancho / 2), Math.min(lado, alto / 2)];
  const [x0, y0] = [x - fuera, y - fuera + borroso / 3];
  const final = foto.width - lado;
  for (const [sx, sw, dx, dw] of [
    [0, lado, 0, eX],
    [lado, 2, eX, ancho - 2 * eX],
    [final, lado, ancho - eX, eX],
  ] as const) {
    for (const [sy, sh, dy, dh] of [
      [0, lado, 0, eY],
      [lado, 2, eY, alto - 2 * eY],
      [final, lado, alto - eY, eY],
    ] as const) {
      if (!(dw > 0 && dh > 0)) continue;
      // to stretch the middle over a whole window costs a millisecond
      if (tapada && sx === lado && sy === lado) continue;
      c.drawImage(foto, sx, sy, sw, sh, x0 + dx, y0 + dy, dw, dh);
    }
  }
}
