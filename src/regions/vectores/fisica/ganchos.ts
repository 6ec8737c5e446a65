import type { P2 } from '../../../kits/plano/tipos';
import { papelDe } from '../../../math/fisica/fuerzas/numeros';
import { esMontaje, tipoDe } from '../../../math/fisica/fuerzas/plantillas';
import { iman as deMotor } from '../../../math/fisica/fuerzas/veredicto';
import type { Vector } from '../../../math/vectores/base/modelo';
import { avisa } from '../avisa';
import type { VectoresRegion } from '../region';
import type { GestoVector, MapaPlano } from '../tipos';
import { type Cuadro, colaPropia, cuadroDe } from './cuadro';
import { hastaElBorde, MEDIO, rampaDe } from './rampa';

/** A force that starts on the face of the block in the scene: neither the weight nor the first one. */
const enLaCara = ({ fisica, primera }: Cuadro, v: Vector): boolean =>
  tipoDe(fisica) === 'rozamiento' && fisica.vista === 'escena' && v.id !== primera?.id && papelDe(v.nombre) !== 'w';

/** Where a force in this direction leaves the block, in units of the plane. */
function salida(q: Cuadro, [x, y]: P2): P2 | null {
  const M = q.region._mapa();
  const largo = Math.hypot(x, y);
  if (!M || !(largo > 0)) return null;
  const P: P2 = [M.X(q.centro[0]), M.Y(q.centro[1])];
  const { u, n } = rampaDe(P, q.fisica);
  const d: P2 = [x / largo, -y / largo];
  const t = hastaElBorde(MEDIO, u, n, d);
  return [M.iX(P[0] + t * d[0]), M.iY(P[1] + t * d[1])];
}

/** The water's velocity starts at the tip of the boat's as it is drawn, unless it was put somewhere else. */
function enLaPuntaDelBote({ lista, kF, leidos }: Cuadro, v: Vector): P2 | null {
  const [bote] = lista;
  if (!bote || leidos[1]?.v.id !== v.id || leidos[0]?.v.id !== bote.v.id) return null;
  const cola = colaPropia(bote.v);
  const punta = (k: number): P2 => [cola[0] + k * bote.comps[0], cola[1] + k * bote.comps[1]];
  if (!v.desde) return v.pos ? null : punta(kF);
  const [x, y] = punta(1);
  const lejos = Math.hypot((v.desde[0] ?? 0) - x, (v.desde[1] ?? 0) - y);
  return lejos <= 1e-6 * (1 + Math.hypot(x, y)) ? punta(kF) : null;
}

export const colaPoligono = (r: VectoresRegion, v: Vector): P2 | null => cuadroDe(r)?.poligono?.colas.get(v.id) ?? null;

/** Where a force starts because of what is drawn behind it. */
export function colaMontaje(r: VectoresRegion, v: Vector): P2 | null {
  const q = cuadroDe(r);
  if (!q) return null;
  if (q.fisica.plantilla === 'bote') return enLaPuntaDelBote(q, v);
  if (!esMontaje(q.fisica)) {
    const suya = enLaCara(q, v) && q.lista.find((x) => x.v.id === v.id);
    return suya ? salida(q, suya.comps) : null;
  }
  const { montaje } = q;
  const cual = q.lista.filter((x) => x.papel === 'w').findIndex((x) => x.v.id === v.id);
  if (!montaje || cual < 0 || cual > 1) return null;
  const { bloques, colgante } = montaje.g;
  return montaje.mundo(cual ? (colgante ?? bloques[1]!).CM : bloques[0]!.CM);
}

/** Where the tail of a force has to be when its tip is dragged to a point: the two lie on one line with the centre. */
export function colaPara(r: VectoresRegion, v: Vector, punta: P2): P2 | null {
  const q = cuadroDe(r);
  return q && enLaCara(q, v) ? salida(q, [punta[0] - q.centro[0], punta[1] - q.centro[1]]) : null;
}

const DE_MONTAJE =
  'Cada peso sale del centro de masa de su bloque, que va apoyado en su plano: arrastre la PUNTA para cambiar el peso. Los ángulos, en «Física › Datos del montaje».';
const DE_POLIGONO =
  'En la vista de polígono cada fuerza sale de la punta de la anterior: arrastre las PUNTAS. Para moverlas de sitio, vuelva a «Escena» o «DCL».';

function porQueNo(q: Cuadro, { tipo, id }: GestoVector): string {
  if (tipo !== 'cuerpo' && tipo !== 'cola') return '';
  if (esMontaje(q.fisica)) return DE_MONTAJE;
  const v = q.leidos.find((l) => l.v.id === id)?.v;
  if (v && enLaCara(q, v)) {
    return `En la escena, ${v.nombre || 'la fuerza'} sale de la cara del bloque, como en los libros: arrastre la PUNTA para cambiarla. Para moverla de sitio, pase a «DCL».`;
  }
  return q.poligono ? DE_POLIGONO : '';
}

const avisados = new WeakSet<GestoVector>();

/** Whether a drag would take a force from where it belongs; each drag is told why once. */
export function bloqueaArrastre(r: VectoresRegion, g: GestoVector): boolean {
  const q = cuadroDe(r);
  const porque = q && porQueNo(q, g);
  if (!porque) return false;
  if (!avisados.has(g)) avisa(porque, 'info', 5000);
  avisados.add(g);
  return true;
}

const RADIO_IMAN = 12;

/** The components that close the drawing, when a dragged tip comes near them. */
export function iman(r: VectoresRegion, id: string, comps: readonly number[], M: MapaPlano): P2 | null {
  const q = cuadroDe(r);
  if (!q || q.fisica.iman === false || tipoDe(q.fisica) !== 'equilibrio') return null;
  if (!q.lista.some((x) => x.v.id === id)) return null;
  const otras = q.lista.filter((x) => x.v.id !== id).map((x) => x.comps);
  return otras.length ? deMotor(comps, otras, Math.abs(RADIO_IMAN / (M.sx * q.kF))) : null;
}
