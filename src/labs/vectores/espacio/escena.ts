import type { Escena3D, ObjetoEscena, P3 } from '../../../kits/escena3d/tipos';
import type { EspacioLab } from '../../../regions/lab';

const VISTA = { azimut: 38, elevacion: 24, tipo: 'perspectiva' } as const;
const OPCIONES = {
  ...{ rejilla: true, menor: true, ejes: true, numeros: true, nombres: true, planoXZ: false, planoYZ: false },
};

/** What of the canvas the drawing may take: the letters of the axes and the labels need the rest. */
const LLENO = 0.86;
/** Nearer than the first, or farther than the second, the kit's own framing is left. */
const [POCO, MUCHO] = [1.02, 4];
const MINIMO = 60;

function puntosDe(o: ObjetoEscena): (P3 | null)[] {
  switch (o.tipo) {
    case 'vector':
      return [o.de ?? [0, 0, 0], o.a];
    case 'punto':
    case 'texto':
      return [o.p];
    case 'arco':
      return [o.centro ?? [0, 0, 0]];
    case 'superficie':
      return (o.malla ?? []).flat();
    default:
      return o.pts;
  }
}

interface Rectangulo {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** What some points take of the canvas; null when fewer than two are in front of the eye. */
function mide(escena: Escena3D, pts: readonly P3[]): Rectangulo | null {
  const cam = escena.camara();
  const vistos = pts.map((p) => cam.proyecta(p)).filter((p) => !p.detras && Number.isFinite(p.x + p.y));
  if (vistos.length < 2) return null;
  const [xs, ys] = [vistos.map((p) => p.x), vistos.map((p) => p.y)];
  const [x0, x1, y0, y1] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  return { x: (x0 + x1) / 2, y: (y0 + y1) / 2, w: x1 - x0, h: y1 - y0 };
}

/** Fills the canvas with what is drawn, axes included. In perspective the middle of a box is not that of what is seen. */
function aprieta3d(escena: Escena3D, objetos: readonly ObjetoEscena[]): void {
  const { ancho: W, alto: H } = escena.getVista();
  const caja = escena.getCaja();
  if (caja.vacia || W <= MINIMO || H <= MINIMO) return;
  const ejes = [0, 1, 2].flatMap((i) =>
    [caja.min[i]!, caja.max[i]!].map((x): P3 => [i === 0 ? x : 0, i === 1 ? x : 0, i === 2 ? x : 0]),
  );
  const dibujado = objetos.filter((o) => o.visible !== false).flatMap(puntosDe);
  const pts = [...dibujado.filter((p) => p !== null), ...ejes];
  const antes = mide(escena, pts);
  if (!antes) return;
  const cabe = (lado: number, largo: number): number => (largo > 1 ? (LLENO * lado) / largo : Infinity);
  const f = Math.min(cabe(W, antes.w), cabe(H, antes.h));
  const cam = escena.camara();
  // first the zoom: it would take the middle away again
  if (f > POCO && f < MUCHO) cam.acerca(f);
  const { x, y } = mide(escena, pts) ?? antes;
  cam.desplaza(W / 2 - x, H / 2 - y);
  escena.redraw();
}

/** The scene of a tab. They all begin with one view, so that going from one to the next does not jump. */
export function esc3d(objetos: readonly ObjetoEscena[], opciones = {}, vista = {}): EspacioLab {
  return {
    objetos,
    opciones: { ...OPCIONES, ...opciones },
    vista: { ...VISTA, ...vista },
    alMostrar(escena) {
      const { zoom, panX, panY } = escena.getVista();
      // a camera that its user moved, or that was tightened already, stays
      if (zoom === 1 && panX === 0 && panY === 0) aprieta3d(escena, objetos);
    },
  };
}
