import { Iconos } from '../../kits/iconos';
import type { Lienzo } from '../tipos';
import { C } from './paletas';
import { con, pluma } from './pincel';

interface Glifo {
  letra: string;
  fuente: string;
}

const glifos = new Map<string, Glifo>();
let taller: HTMLElement | undefined;

/** The sign that the icon font shows for a class, asked of the page; nothing while the font is not there. */
function glifo(clase: string): Glifo | undefined {
  const visto = glifos.get(clase);
  if (visto) return visto;
  if (!taller?.isConnected) {
    taller = document.createElement('div');
    taller.style.cssText = 'position:absolute;left:-9999px;visibility:hidden';
    taller.setAttribute('aria-hidden', 'true');
    document.body.append(taller);
  }
  const i = document.createElement('i');
  i.className = clase;
  taller.append(i);
  const { content, fontFamily } = getComputedStyle(i, '::before');
  i.remove();
  // the answer may go on with a second text, for screen readers
  const letra = /^"([^"]+)"/.exec(content)?.[1];
  if (!letra) return undefined;
  const marca = /(^|\s)fa-?b(rands)?(\s|$)/.test(clase);
  const fino = marca || /(^|\s)fa-?r(egular)?(\s|$)/.test(clase);
  const uno = { letra, fuente: `${fino ? 400 : 900} 100px ${fontFamily}` };
  if (document.fonts.check(uno.fuente, letra)) glifos.set(clase, uno);
  else void document.fonts.load(uno.fuente, letra);
  return uno;
}

interface Forma {
  ruta: Path2D;
  lleno: boolean;
  w?: number;
}

const formas = new Map<string, readonly Forma[]>();

/** The shapes of an icon of the program's own. */
function formasDe(nombre: string): readonly Forma[] {
  let una = formas.get(nombre);
  if (!una) {
    const caja = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
    caja.innerHTML = Iconos.html(nombre);
    una = [...caja.children].map((path) => ({
      ruta: new Path2D(path.getAttribute('d')!),
      lleno: (path.getAttribute('fill') ?? 'none') !== 'none',
      w: Number(path.getAttribute('stroke-width')) || undefined,
    }));
    formas.set(nombre, una);
  }
  return una;
}

/** An icon around a point: a class of the icon font, or a name of the program's own set. */
export function icono(
  c: Lienzo,
  nombre: string | null | undefined,
  x: number,
  y: number,
  s = 24,
  color: string = C.ink,
  o: { a?: number; w?: number } = {},
): void {
  if (!nombre) return;
  con(c, o.a, () => {
    c.fillStyle = color;
    if (/(^|\s)fa[-\w]* /.test(nombre)) {
      const uno = glifo(nombre);
      if (!uno) return;
      c.font = uno.fuente.replace('100px', `${0.86 * s}px`);
      c.textAlign = 'center';
      c.textBaseline = 'middle';
      c.fillText(uno.letra, x, y + 0.03 * s);
      return;
    }
    c.translate(x - s / 2, y - s / 2);
    c.scale(s / 24, s / 24);
    for (const { ruta, lleno, w } of formasDe(nombre)) {
      if (lleno) c.fill(ruta);
      else {
        pluma(c, { color, w: w ?? o.w ?? 1.6 });
        c.stroke(ruta);
      }
    }
  });
}
