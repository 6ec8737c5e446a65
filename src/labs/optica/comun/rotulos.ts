import { recorta, solapa } from '../../../kits/plano/geometria';
import type { Alinea, P2, Recuadro } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';

/** A place for a label, as the plane's texts take it. */
export interface Candidato {
  x: number;
  y: number;
  dx: number;
  dy: number;
  align: Alinea;
}

interface Segmento {
  a: P2;
  b: P2;
  coste: number;
}

export interface Estorbos {
  cajas: Recuadro[];
  segmentos: readonly Segmento[];
}

const [ANCHO_LETRA, AIRE, ALTO] = [6.6, 4, 15];
const [TAPA, ORDEN, REAL, TENUE] = [1000, 3, 60, 30];

function cajaDe(txt: string, { x, y, dx, dy, align }: Candidato, s: number): Recuadro {
  const [w, h] = [(ANCHO_LETRA * txt.length + AIRE) / s, ALTO / s];
  const x0 = x + dx / s - (align === 'left' ? 0 : align === 'right' ? w : w / 2);
  const yc = y + dy / s;
  return { x0, x1: x0 + w, y0: yc - h / 2, y1: yc + h / 2 };
}

/** The best of some places for a label: on nothing that is written, and on few rays. `s`: pixels of a plane unit. */
export function colocaRotulo(txt: string, cands: readonly Candidato[], estorbos: Estorbos, s: number): Candidato {
  const costes = cands.map((c, i) => {
    const caja = cajaDe(txt, c, s);
    const { x0, y0, x1, y1 } = caja;
    const tapados = estorbos.cajas.filter((otra) => solapa(caja, otra)).length;
    const cruzan = estorbos.segmentos.filter(({ a, b }) => recorta(...a, ...b, x0, y0, x1, y1) !== null);
    return ORDEN * i + TAPA * tapados + cruzan.reduce((suma, { coste }) => suma + coste, 0);
  });
  const mejor = cands[costes.indexOf(Math.min(...costes))]!;
  estorbos.cajas.push(cajaDe(txt, mejor, s));
  return mejor;
}

/** The rays that labels keep away from: real ones, and the faint lines that go on from them. */
export function segmentosDe(objs: readonly ObjetoPlano[]): Segmento[] {
  return objs.flatMap((o): Segmento[] => {
    if (o.tipo === 'vector') return o.sentido ? [{ a: o.de, b: o.a, coste: REAL }] : [];
    if (o.tipo !== 'linea' || o.id === 'eje' || o.pts.length !== 2) return [];
    const [a, b] = o.pts;
    if (!a || !b || !(o.sentido || o.trazo || o.alpha !== undefined)) return [];
    return [{ a, b, coste: o.sentido ? REAL : TENUE }];
  });
}
