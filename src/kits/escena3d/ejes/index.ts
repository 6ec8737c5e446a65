import { solapa } from '../../plano/geometria';
import type { Marca } from '../../proyeccion3d/marcas';
import { ORIGEN } from '../objetos';
import { css, fuente, letra, type PtsPx, type Px, rellena, traza } from '../pinta/trazos';
import type { CajaEje, Cuadro3D, P3, RayaEje } from '../tipos';
import { marcasDe, pixelesPorUnidad } from './marcas';
import { alcance, parteVisible } from './visible';

export { pintaRejilla } from './rejilla';

type K = 0 | 1 | 2;
type Recuadro = Omit<CajaEje, 'tipo' | 'eje'>;

const LETRAS = ['x', 'y', 'z'] as const;
/** Along which world direction the marks of an axis run when the three share a step; upright, z has none of its own. */
const RUMBO: readonly (P3 | null)[] = [[0, 1, 0], [1, 0, 0], null];
const SEN25 = Math.sin((25 * Math.PI) / 180);

const PUNTA = { largo: 11, medio: 4 };
const NUMERO = { size: 10.5, lejos: 13, alto: 8, aire: 2 };

const enEje = (k: K, v: number): P3 => ORIGEN.map((_, i) => (i === k ? v : 0)) as P3;

/** An axis on the screen. */
interface Eje {
  k: K;
  desde: number;
  hasta: number;
  /** Where it ends, and whether its tip is there or the canvas cuts it. */
  fin: Px;
  conPunta: boolean;
  dir: Px;
  /** Across it, on the side of its numbers. */
  n: Px;
  color: string;
}

function ejeDe(c: Cuadro3D, k: K): Eje | null {
  const parte = parteVisible(c, [enEje(k, c.caja.min[k]), enEje(k, c.caja.max[k])], 30);
  if (!parte.length) return null;
  const [desde, hasta] = alcance(parte, k);
  const [a, b] = [c.cam.proyecta(enEje(k, desde)), c.cam.proyecta(enEje(k, hasta))];
  const largo = Math.hypot(b.x - a.x, b.y - a.y);
  const dir: Px = largo > 1e-6 ? [(b.x - a.x) / largo, (b.y - a.y) / largo] : [Math.SQRT1_2, -Math.SQRT1_2];
  // Numbers stand below an axis, or to the left of an upright one.
  const lado = Math.abs(dir[0]) > 0.3 ? Math.sign(dir[0]) : Math.sign(dir[1]) || 1;
  return {
    ...{ k, desde, hasta, dir, fin: [b.x, b.y], color: css(c.rgba(c.coloresEjes[k])) },
    n: [-dir[1] * lado, dir[0] * lado],
    conPunta: hasta >= c.caja.max[k] - 1e-9 * c.caja.tamano[k],
  };
}

const cajaDe = ([x, y]: Px, medio: number, alto: number): Recuadro => ({
  ...{ x0: x - medio, x1: x + medio },
  ...{ y0: y - alto, y1: y + alto },
});

/** The line, its arrow tip and its letter. The negative half is fainter. */
function pintaLinea(c: Cuadro3D, e: Eje, ocupado: Recuadro[]): void {
  const en = (v: number): Px => {
    const { x, y } = c.cam.proyecta(enEje(e.k, v));
    return [x, y];
  };
  const medio = Math.min(e.hasta, Math.max(e.desde, 0));
  const rgba = c.rgba(c.coloresEjes[e.k]);
  if (medio > e.desde) traza(c.ctx, [en(e.desde), en(medio)], css(rgba, 0.45), 1.2);
  const [x, y] = e.fin;
  const [dx, dy] = e.dir;
  if (e.hasta > medio) traza(c.ctx, [en(medio), e.fin], e.color, 1.6);
  let sitio: Px = [x + dx * 13, y + dy * 13];
  if (e.conPunta) {
    const { largo, medio: ala } = PUNTA;
    const [px, py] = [x - dx * largo, y - dy * largo];
    rellena(c.ctx, [e.fin, [px - dy * ala, py + dx * ala], [px + dy * ala, py - dx * ala]], e.color);
  } else {
    // The canvas cuts the axis: its letter stays in sight, across from the numbers.
    const dentro = (v: number, max: number): number => Math.min(max - 12, Math.max(12, v));
    sitio = [dentro(x - e.n[0] * 14, c.W), dentro(y - e.n[1] * 14, c.H)];
  }
  const nombre = (c.op.letras ?? LETRAS)[e.k];
  if (!nombre) return;
  letra(c, ...sitio, nombre, { color: e.color, size: 13.5, bold: true, italic: true });
  ocupado.push(cajaDe(sitio, 7, 8));
}

/** How a mark crosses its axis on the screen. */
function dirRaya(c: Cuadro3D, e: Eje, v: number, [x, y]: Px): Omit<RayaEje, 'eje'> {
  if (c.pasoComun) {
    const rumbo = RUMBO[e.k];
    let dir: Px | null = rumbo ? null : [1, 0];
    if (rumbo) {
      const corto = 12 / pixelesPorUnidad(c, enEje(e.k, v));
      const en = c.cam.proyecta(enEje(e.k, v).map((q, i) => q + rumbo[i]! * corto) as P3);
      const largo = Math.hypot(en.x - x, en.y - y);
      if (!en.detras && largo > 0.5) dir = [(en.x - x) / largo, (en.y - y) / largo];
    }
    // A mark that nearly runs along its axis is none.
    if (dir && Math.abs(dir[0] * e.dir[1] - dir[1] * e.dir[0]) >= SEN25) {
      return { modo: rumbo ? 'mundo' : 'horizontal', dir };
    }
  }
  return { modo: 'pantalla', dir: e.n };
}

function pintaNumero(c: Cuadro3D, e: Eje, { rotulo }: Marca, [x, y]: Px, ocupado: Recuadro[]): void {
  const texto = rotulo.replaceAll('-', '−');
  const centro: Px = [x + e.n[0] * NUMERO.lejos, y + e.n[1] * NUMERO.lejos];
  c.ctx.font = fuente(c, NUMERO.size);
  const ancho = c.ctx.measureText(texto).width || 6 * texto.length;
  const caja = cajaDe(centro, ancho / 2 + NUMERO.aire, NUMERO.alto);
  // An axis that points at the viewer has all its numbers in one place.
  if (ocupado.some((otra) => solapa(caja, otra))) return;
  letra(c, ...centro, texto, { color: c.tema.tenue, size: NUMERO.size, anchoHalo: 3.6 });
  ocupado.push(caja);
  c.cajasEjes.push({ ...caja, tipo: 'numero', eje: e.k });
}

function pintaMarcas(c: Cuadro3D, e: Eje, ocupado: Recuadro[]): void {
  const mayores: PtsPx = [];
  const menores: PtsPx = [];
  const [larga, corta] = c.pasoComun ? [4, 1.8] : [5.5, 2.4];
  const nada = 1e-9 * Math.max(Number.MIN_VALUE, e.hasta - e.desde);
  const numeros: [Marca, Px][] = [];
  let raya: RayaEje | null = null;
  for (const marca of marcasDe(c, [e.desde, e.hasta], !c.rapido)) {
    const { x, y, detras } = c.cam.proyecta(enEje(e.k, marca.v));
    if (detras || x < -40 || y < -40 || x > c.W + 40 || y > c.H + 40) continue;
    const aPunta = e.conPunta ? Math.hypot(x - e.fin[0], y - e.fin[1]) : Infinity;
    const enOrigen = Math.abs(marca.v) < nada;
    const mayor = marca.tipo === 'mayor';
    if (!c.pasoComun || (!enOrigen && aPunta > 14)) {
      raya = { eje: e.k, ...dirRaya(c, e, marca.v, [x, y]) };
      const [dx, dy] = raya.dir;
      const m = mayor ? larga : corta;
      (mayor ? mayores : menores).push([x - dx * m, y - dy * m], [x + dx * m, y + dy * m], null);
    }
    if (mayor && !enOrigen && aPunta > 20 && marca.rotulo !== '0') numeros.push([marca, [x, y]]);
  }
  const rgba = c.rgba(c.coloresEjes[e.k]);
  traza(c.ctx, menores, css(rgba, 0.55), 1);
  traza(c.ctx, mayores, css(rgba, 0.9), 1.2);
  if (raya) c.rayas.push(raya);
  if (c.op.numeros) for (const [marca, en] of numeros) pintaNumero(c, e, marca, en, ocupado);
}

/** The three axes through the origin, with marks and numbers. */
export function pintaEjes(c: Cuadro3D): void {
  const ejes = ([0, 1, 2] as const).map((k) => ejeDe(c, k)).filter((e) => e !== null);
  const ocupado: Recuadro[] = [];
  for (const e of ejes) pintaLinea(c, e, ocupado);
  const o = c.cam.proyecta(ORIGEN);
  if (c.op.numeros && !o.detras) {
    // Where the axes leave room.
    const suma = ejes.reduce<Px>((s, e) => [s[0] + e.dir[0], s[1] + e.dir[1]], [0, 0]);
    const largo = Math.hypot(...suma) || 1;
    const sitio: Px = [o.x - (suma[0] / largo) * 13, o.y - (suma[1] / largo) * 13];
    letra(c, ...sitio, 'O', { color: c.tema.tenue, size: NUMERO.size, italic: true });
    ocupado.push(cajaDe(sitio, 7, 8));
  }
  for (const e of ejes) pintaMarcas(c, e, ocupado);
}
