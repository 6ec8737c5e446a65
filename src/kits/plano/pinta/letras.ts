import { esPunto, recorta, solapa } from '../geometria';
import type { Alinea, BaseTexto, P2, Recuadro } from '../tipos';
import { type Cuadro, estaLibre } from './cuadro';
import { cruce } from './ejes';
import { type Escalas, type MarcaEje, TAM } from './escalas';
import { cajaDeTexto, conAlfa } from './objetos';

const TAM_NOMBRE = 12;
const TAM_TITULO = 13.5;
/** From the axis to its numbers. */
const LEJOS = 9;

/** As much of a text as fits. */
export function abrevia(t: string, ancho: number, mide: (t: string) => number): string {
  if (mide(t) <= ancho) return t;
  // letters take more than a pixel: of an endless text only so much is tried
  let corto = t.slice(0, Math.max(0, Math.ceil(ancho)));
  while (corto && mide(`${corto}…`) > ancho) corto = corto.slice(0, -1);
  return `${corto.trimEnd()}…`;
}

/** Whether a main line crosses a number, on a plane where numbers give way to them. */
const estaTachado = (c: Cuadro, { x0, y0, x1, y1 }: Recuadro): boolean =>
  !!c.op.numerosCeden &&
  c.principales().some(({ a, b }) => recorta(a[0], a[1], b[0], b[1], x0, y0 + 1, x1, y1 - 1) !== null);

interface Numero {
  t: string;
  x: number;
  y: number;
  align: Alinea;
  base: BaseTexto;
}

/** Whether the numbers of the x axis stand over it: it runs along the foot of the drawing, or below. */
function numerosEncima(c: Cuadro): boolean {
  const { ey, ejeX } = cruce(c);
  return ejeX === 'debajo' || ey + LEJOS + 12.5 > c.caja.y1;
}

function numerosX(c: Cuadro, marcas: MarcaEje[]): Numero[] {
  const { caja, op } = c;
  const { ey } = cruce(c);
  const arriba = numerosEncima(c);
  return marcas.flatMap(({ v, px, texto }): Numero[] => {
    if (!texto || (!op.logX && texto === '0') || v < c.v.x0) return [];
    if (op.ejeY === 'borde' && px < caja.x0 + 30) return [];
    const medio = c.mide(texto, TAM) / 2 + 1;
    const x = Math.min(Math.max(px, caja.x0 + medio), caja.x1 - medio);
    return [{ t: texto, x, y: arriba ? ey - LEJOS : ey + LEJOS, align: 'center', base: arriba ? 'bottom' : 'top' }];
  });
}

function numerosY(c: Cuadro, marcas: MarcaEje[]): Numero[] {
  const { caja, op } = c;
  const { ex, ejeX } = cruce(c);
  const ancho = Math.max(0, ...marcas.map((m) => (m.texto ? c.mide(m.texto, TAM) : 0)));
  // All on one side: the left, unless the widest would not fit there.
  const derecha = ex - LEJOS - ancho < caja.x0 + 1;
  const borde = op.ejeY === 'borde';
  return marcas.flatMap(({ px, texto }): Numero[] => {
    const cero = !op.logY && texto === '0';
    if (!texto || (cero && ejeX === 'dentro' && !borde) || px < caja.y0 + 5 || px > caja.y1 - 5) return [];
    const x = derecha ? ex + LEJOS : ex - LEJOS;
    return [
      { t: texto, x, y: cero && ejeX === 'dentro' ? px - 8 : px, align: derecha ? 'left' : 'right', base: 'middle' },
    ];
  });
}

/** Whether a drawn point covers a number, or would be covered by it. */
function bajoPunto(c: Cuadro, { x0, y0, x1, y1 }: Recuadro): boolean {
  return c.objs.some(({ o, e }) => {
    if (o.tipo !== 'puntos') return false;
    const r = e.radio - 1;
    return o.pts.some((p) => {
      if (!esPunto(p)) return false;
      const [x, y] = [c.X(p[0]), c.Y(p[1])];
      return x + r > x0 && x - r < x1 && y + r > y0 && y - r < y1;
    });
  });
}

/** The same number on the other side of its axis, where a point lies on this one and leaves that one free. */
function sinPunto(c: Cuadro, n: Numero, [ex, ey]: P2): Numero {
  const caja = ({ t, x, y, align, base }: Numero): Recuadro => cajaDeTexto(c, t, x, y, align, base, TAM);
  if (!bajoPunto(c, caja(n))) return n;
  const otro: Numero =
    n.align === 'center'
      ? { ...n, y: 2 * ey - n.y, base: n.base === 'top' ? 'bottom' : 'top' }
      : { ...n, x: 2 * ex - n.x, align: n.align === 'left' ? 'right' : 'left' };
  const q = caja(otro);
  const cabe = q.x0 >= c.caja.x0 && q.x1 <= c.caja.x1 && q.y0 >= c.caja.y0 && q.y1 <= c.caja.y1;
  return cabe && !bajoPunto(c, q) ? otro : n;
}

/** The numbers of the axes. One that would lie on another text, or on a line where the plane says so, is not written. */
export function pintaNumeros(c: Cuadro, { x, y }: Escalas): void {
  if (c.op.ejes === false || c.op.reglas) return;
  const { caja } = c;
  const { ex, ey } = cruce(c);
  const escribe = (numeros: Numero[], ejeQueCruza: Recuadro): void => {
    for (const { t, x, y, align, base } of numeros.map((n) => sinPunto(c, n, [ex, ey]))) {
      const q = cajaDeTexto(c, t, x, y, align, base, TAM);
      if (solapa(q, ejeQueCruza) || !estaLibre(c, q) || estaTachado(c, q)) continue;
      c.p.text(x, y, t, { size: TAM, color: c.tema.texto, align, base, halo: c.tema.halo });
      c.ocupado.push(q);
    }
  };
  escribe(numerosX(c, x), { ...caja, x0: ex - 1, x1: ex + 1 });
  escribe(numerosY(c, y), { ...caja, y0: ey - 1, y1: ey + 1 });
}

/** Title and names of the axes. */
export function pintaNombresDeEjes(c: Cuadro): void {
  const { caja, op, tema, p } = c;
  if (op.titulo) {
    const x = (caja.x0 + caja.x1) / 2;
    const titulo = abrevia(op.titulo, caja.x1 - caja.x0 - 8, (t) => c.mide(t, TAM_TITULO, true));
    const medio = c.mide(titulo, TAM_TITULO, true) / 2 + 3;
    p.rect(x - medio, caja.y0 + 2, 2 * medio, 18, { fill: conAlfa(tema.papel, 0.85) });
    p.text(x, caja.y0 + 4, titulo, {
      size: TAM_TITULO,
      bold: true,
      align: 'center',
      base: 'top',
      color: tema.texto,
      halo: tema.halo,
    });
    c.ocupado.push({ x0: x - medio, y0: caja.y0 + 2, x1: x + medio, y1: caja.y0 + 20 });
  }
  if (op.ejes === false) return;
  const { ex, ey } = cruce(c);
  const escribe = (t: string, x: number, y: number, align: Alinea, base: BaseTexto): void => {
    const q = cajaDeTexto(c, t, x, y, align, base, TAM_NOMBRE, true);
    p.text(x, y, t, { size: TAM_NOMBRE, italic: true, align, base, sub: true, color: tema.texto, halo: tema.halo });
    c.ocupado.push(q);
  };
  if (op.ylab) {
    const aLaDerecha = ex + LEJOS + c.mide(op.ylab, TAM_NOMBRE, false, true) < caja.x1;
    const x = aLaDerecha ? ex + LEJOS : ex - LEJOS;
    const align = aLaDerecha ? 'left' : 'right';
    // Below the numbers of an axis up there, and below the title where both would meet.
    const arriba = ey < caja.y0 + 18 ? ey + 24 : caja.y0 + 3;
    const libre = estaLibre(c, cajaDeTexto(c, op.ylab, x, arriba, align, 'top', TAM_NOMBRE, true));
    escribe(op.ylab, x, libre ? arriba : arriba + 20, align, 'top');
  }
  if (!op.xlab) return;
  const encima = ey - 22 > caja.y0;
  // past the numbers, where they stand on its side
  const lejos = !op.reglas && numerosEncima(c) === encima ? LEJOS + 14 : 8;
  const nombre = abrevia(op.xlab, caja.x1 - caja.x0 - 8, (t) => c.mide(t, TAM_NOMBRE, false, true));
  // Not over the other axis when that one stands at the right edge.
  const fin = ex > caja.x1 - 24 ? ex - LEJOS : caja.x1 - 3;
  escribe(nombre, fin, encima ? ey - lejos : ey + lejos, 'right', encima ? 'bottom' : 'top');
}
