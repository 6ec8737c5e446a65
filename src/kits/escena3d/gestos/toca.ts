/*
 * Finds which object a pointer means. The medidor closure projects an object's points with the
 * current camera and gives its distance in pixels from the pointer together with its depth;
 * objetoBajo3D runs it over the visible, selectable objects and weighs the two. Distance decides
 * first, and depth settles what is practically at the same place.
 */
import { dentroPoli, distSegmento } from '../../plano/geometria';
import { temaDe } from '../ciclo';
import { seEstiliza } from '../entradas';
import { estiloDe } from '../estilo';
import { ORIGEN } from '../objetos';
import type { ObjetoEscena, P3, Pts3 } from '../tipos';
import type { Vivo3D } from '../vivo';

/** Farther than this from the pointer nothing is under it. */
const RADIO_CLIC = 12;
/** About the width of a stroke: what is nearer by less lies at the same place, and the front one is meant. */
const EMPATE = 3;

interface Toque {
  /** Pixels from the pointer, and depth. */
  d: number;
  z: number;
}
type Proyectado = Toque & { en: [x: number, y: number] };

/**
 * The neutral start of the reductions: anything measured is nearer, and its distance lies beyond
 * the reach of a click.
 */
const LEJOS: Toque = { d: Infinity, z: Infinity };
const masCerca = (a: Toque, b: Toque): Toque => (b.d < a.d ? b : a);

function medidor(s: Vivo3D, px: number, py: number) {
  const en = (p: P3 | null | undefined): Proyectado | null => {
    const { x, y, z, detras } = s.cam.proyecta(p);
    return detras ? null : { en: [x, y], z, d: Math.hypot(x - px, y - py) };
  };

  // With either end behind the camera the segment does not count. Its depth is that of its middle,
  // wherever the pointer is along it.
  const aSegmento = (a: Proyectado | null, b: Proyectado | null): Toque =>
    a && b ? { d: distSegmento([px, py], a.en, b.en), z: (a.z + b.z) / 2 } : LEJOS;

  const aLinea = (pts: Pts3, cierra = false): Toque => {
    const proy = pts.map(en);
    // The slice shifts the indices by one, so proy[i] is the point before b.
    const lados = proy.slice(1).map((b, i) => aSegmento(proy[i]!, b));
    if (cierra && proy.length > 2) lados.push(aSegmento(proy.at(-1)!, proy[0]!));
    return lados.reduce(masCerca, LEJOS);
  };

  /** A face counts where it is, but gives way to whatever runs nearer than the reach. */
  const aCara = (pts: (Proyectado | null)[]): Toque => {
    const vistos = pts.filter((p) => p !== null);
    // A face with a corner behind the camera is left out whole, since its outline on screen would
    // be wrong.
    const entera = vistos.length === pts.length && vistos.length > 2;
    const contorno = vistos.map((p) => p.en);
    if (!entera || !dentroPoli([px, py], contorno)) return LEJOS;
    return { d: RADIO_CLIC, z: vistos.reduce((suma, p) => suma + p.z, 0) / vistos.length };
  };

  const aMalla = (malla: Pts3[]): Toque => {
    const filas = malla.map((fila) => fila.map(en));
    const vertice = filas.flat().reduce<Toque>((a, b) => (b ? masCerca(a, b) : a), LEJOS);
    // A vertex within reach is answered at once, before any face is tried.
    if (vertice.d <= RADIO_CLIC) return vertice;
    let mejor = LEJOS;
    for (let i = 1; i < filas.length; i++) {
      for (let j = 1; j < filas[i]!.length; j++) {
        const cara = aCara(
          [filas[i - 1]![j - 1], filas[i]![j - 1], filas[i]![j], filas[i - 1]![j]].map((p) => p ?? null),
        );
        // Faces under the pointer share the same distance, so the one with the least depth wins:
        // the front of a closed surface, not its back.
        if (cara.d < Infinity && cara.z < mejor.z) mejor = cara;
      }
    }
    return mejor;
  };

  return (o: ObjetoEscena, radio: number): Toque => {
    switch (o.tipo) {
      case 'vector':
        return aSegmento(en(o.de ?? ORIGEN), en(o.a));
      case 'punto': {
        const p = en(o.p);
        // Measured from the rim: 14 pixels from the centre of a point of radius 5 count as 9, and
        // inside it 0.
        return p ? { d: Math.max(0, p.d - radio), z: p.z } : LEJOS;
      }
      case 'arco': {
        const centro = en(o.centro ?? ORIGEN);
        return masCerca(aSegmento(centro, en(o.de)), aSegmento(centro, en(o.a)));
      }
      case 'linea':
        return aLinea(o.pts, o.cerrada);
      case 'poligono':
        return masCerca(aCara(o.pts.filter((p) => p !== null).map(en)), aLinea(o.pts, true));
      case 'superficie':
        return aMalla(o.malla ?? []);
      default:
        return LEJOS;
    }
  };
}

/** The object under a pixel of the canvas that the user may choose, or null. */
export function objetoBajo3D(s: Vivo3D, px: number, py: number): ObjetoEscena | null {
  const { tema } = temaDe(s);
  const mide = medidor(s, px, py);
  let hallado: ObjetoEscena | null = null;
  let menor = Infinity;
  let fondo = Infinity;
  for (const o of s.objs) {
    const estilo = estiloDe(o, s.estilos.get(o.id!), tema);
    if (!estilo.visible || !seEstiliza(o)) continue;
    const { d, z } = mide(o, estilo.radio || 5);
    if (d > RADIO_CLIC) continue;
    // With A at 2 pixels and depth 5, then B at 4 pixels and depth 3, B wins: it is within 3
    // pixels of A and in front.
    if (d < menor - EMPATE || (d <= menor + EMPATE && z < fondo)) {
      hallado = o;
      fondo = z;
    }
    // Keeps the least distance seen, not that of the winner. After A and B it stays 2, so
    // something at 6 pixels cannot tie through B.
    menor = Math.min(menor, d);
  }
  return hallado;
}
