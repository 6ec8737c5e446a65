/*
 * Wraps a canvas context so that drawing goes on as usual while a list of the readable texts is
 * kept. The proxy checks the numbers, notes the geometry of the path, and hands some calls to
 * propias, which update the list or the clip before the real context acts. Boxes are kept in
 * pixels of the frame, so texts drawn under different transforms can be compared.
 */
import type { Caja, Lienzo } from './tipos';

/** A text as it stands on the frame. */
export interface TextoVisto {
  s: string;
  caja: Caja;
  /** Its opacity, and the height of its letters. */
  a: number;
  tam: number;
}

interface Estado {
  recorte: Caja;
}

const junta = (a: Caja, b: Caja): Caja => {
  const x = Math.min(a[0], b[0]);
  const y = Math.min(a[1], b[1]);
  return [x, y, Math.max(a[0] + a[2], b[0] + b[2]) - x, Math.max(a[1] + a[3], b[1] + b[3]) - y];
};

/**
 * Boxes that do not meet give a negative size: [0,0,10,10] with [20,0,5,10] is [20,0,-10,10].
 * Callers have to allow for that.
 */
export const cruce = (a: Caja, b: Caja): Caja => {
  const x = Math.max(a[0], b[0]);
  const y = Math.max(a[1], b[1]);
  return [x, y, Math.min(a[0] + a[2], b[0] + b[2]) - x, Math.min(a[1] + a[3], b[1] + b[3]) - y];
};

/** The box on the frame of a box in the drawing's own units. */
function enCuadro(c: Lienzo, [x, y, w, h]: Caja): Caja {
  // Under a rotation the corners move apart, so the four are mapped and the upright box around
  // them is taken, which is larger than the turned shape.
  const m = c.getTransform();
  const esquinas = [
    [x, y],
    [x + w, y],
    [x, y + h],
    [x + w, y + h],
  ].map(([px, py]): Caja => [m.a * px! + m.c * py! + m.e, m.b * px! + m.d * py! + m.f, 0, 0]);
  return esquinas.reduce(junta);
}

/** How opaque a colour is; a gradient counts as full. */
function opaco(estilo: string | CanvasGradient | CanvasPattern): number {
  // A context reads back translucent colours as rgba(...) and opaque ones as hex, which fall
  // through to 1.
  const alfa = /^rgba\(.*,\s*([\d.]+)\)$/.exec(String(estilo));
  return alfa ? Number(alfa[1]) : 1;
}

/**
 * A surface that draws and also remembers what can be read on it: for each text its place, while nothing opaque was
 * painted over it. It complains of numbers that are none.
 */
export function testigo(real: Lienzo): { c: Lienzo; textos: TextoVisto[]; abiertos: () => number } {
  const textos: TextoVisto[] = [];
  const pila: Estado[] = [];
  let estado: Estado = { recorte: [-1e6, -1e6, 2e6, 2e6] };
  let trazado: Caja | undefined;
  let llena = true;

  const anade = (caja: Caja, entera = false): void => {
    const en = enCuadro(real, caja);
    trazado = trazado ? junta(trazado, en) : en;
    // One line or arc is enough to make the path not full: its box would claim more than it
    // paints, so filling it hides no text.
    llena &&= entera;
  };
  const tapa = (caja: Caja): void => {
    // Colour and global opacity multiply: 0.9 times 0.8 is 0.72, too thin to hide a text.
    if (real.globalAlpha * opaco(real.fillStyle) < 0.8) return;
    const [x, y, w, h] = cruce(caja, estado.recorte);
    // Runs backwards because splice shifts the entries after the removed one.
    for (let i = textos.length - 1; i >= 0; i--) {
      const texto = textos[i]!;
      const [tx, ty, tw, th] = texto.caja;
      if (ty < y - 1 || ty + th > y + h + 1) continue;
      // A text from 100 to 150 under a box from 120 to 220 keeps its left part, 100 to 120. A box
      // within the middle of a text leaves it whole.
      const [izquierda, derecha] = [tx >= x - 1, tx + tw <= x + w + 1];
      if (izquierda && derecha) textos.splice(i, 1);
      // of one that runs under it, what stands out is seen
      else if (derecha && x < tx + tw) texto.caja = [tx, ty, x - tx, th];
      else if (izquierda && tx < x + w) texto.caja = [x + w, ty, tx + tw - x - w, th];
    }
  };

  const propias: Record<string, (...args: never[]) => void> = {
    save: () => {
      // The clip is stacked along with the real state, so both return together at restore.
      pila.push({ ...estado });
      real.save();
    },
    restore: () => {
      estado = pila.pop() ?? estado;
      real.restore();
    },
    beginPath: () => {
      trazado = undefined;
      llena = true;
      real.beginPath();
    },
    clip: () => {
      // Only the box around the path is kept, so a round clip counts as its square.
      if (trazado) estado.recorte = cruce(estado.recorte, trazado);
      real.clip();
    },
    fillRect: (x: number, y: number, w: number, h: number) => {
      tapa(enCuadro(real, [x, y, w, h]));
      real.fillRect(x, y, w, h);
    },
    fill: (...args: []) => {
      // A fill with arguments, a Path2D or a fill rule, is not taken as covering.
      if (!args.length && trazado && llena) tapa(trazado);
      real.fill(...args);
    },
    fillText: (s: string, x: number, y: number, max?: number) => {
      const m = real.measureText(s);
      // The measured bounds are relative to x and y under the current alignment and baseline, so
      // this holds for centred or right-aligned text too.
      const izquierda = x - m.actualBoundingBoxLeft;
      const arriba = y - m.actualBoundingBoxAscent;
      const ancho = m.actualBoundingBoxLeft + m.actualBoundingBoxRight;
      const alto = m.actualBoundingBoxAscent + m.actualBoundingBoxDescent;
      const caja = enCuadro(real, [izquierda, arriba, ancho, alto]);
      const vista = cruce(caja, estado.recorte);
      const [, , w, h] = vista;
      const tam = Number.parseFloat(/([\d.]+)px/.exec(real.font)?.[1] ?? '0');
      const t = real.getTransform();
      // Length of the vertical unit after the transform: 26 px letters at scale 0.5 count as 13,
      // also when turned.
      const escala = Math.hypot(t.c, t.d);
      // what a clip hides by more than half is not read
      if (s.trim() && w > caja[2] / 2 && h > caja[3] / 2) {
        textos.push({ s, caja: vista, a: real.globalAlpha * opaco(real.fillStyle), tam: tam * escala });
      }
      real.fillText(s, x, y, ...((max === undefined ? [] : [max]) as [number]));
    },
  };

  const c = new Proxy(real, {
    get(_, clave: string) {
      // Read from the real context, and methods are applied to it below, since native canvas
      // members refuse a proxy as their `this`.
      const valor = (real as unknown as Record<string, unknown>)[clave];
      if (typeof valor !== 'function') return valor;
      return (...args: unknown[]) => {
        // Canvas drawing calls quietly ignore NaN and Infinity, so without this a wrong number
        // would just leave something out of the picture.
        if (args.some((x) => typeof x === 'number' && !Number.isFinite(x))) {
          throw new Error(`${clave}(${args.join(', ')})`);
        }
        if (clave === 'rect' || clave === 'roundRect') anade(args.slice(0, 4) as unknown as Caja, true);
        else if (clave === 'lineTo' || clave === 'moveTo') anade([args[0] as number, args[1] as number, 0, 0]);
        else if (clave === 'arc' || clave === 'ellipse') {
          const [x, y, r, r2] = args as number[];
          const alto = clave === 'arc' ? r! : r2!;
          // The box of the full circle or ellipse, even when only part of the arc is drawn.
          anade([x! - r!, y! - alto, 2 * r!, 2 * alto]);
        }
        const propia = propias[clave];
        return propia ? propia(...(args as never[])) : (valor as (...a: unknown[]) => unknown).apply(real, args);
      };
    },
    set(_, clave: string, valor) {
      if (typeof valor === 'number' && !Number.isFinite(valor)) throw new Error(`${clave} = ${valor}`);
      (real as unknown as Record<string, unknown>)[clave] = valor;
      return true;
    },
  });
  // abiertos counts the saves not yet restored; 0 means that the drawing closed what it opened.
  return { c, textos, abiertos: () => pila.length };
}
