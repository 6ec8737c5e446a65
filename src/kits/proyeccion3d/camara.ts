/*
 * Keeps the state of one orbiting camera in a closure and turns points in space into pixels with
 * it. The angles give three axes, computed when first needed and kept until setVista drops them;
 * projection, framing and the visible box all read those same axes. Scale is split in two: framing
 * sets the base scale and zoom multiplies it. Changes act on the camera in place and return it, so
 * calls can be chained. Framing uses the current angles and canvas size, so those have to be set
 * before it.
 */
import { acota } from '../comun';
import { escalaPara } from './encuadre';
import type { BaseCamara, Caja3, Camara, P3, Proyeccion, VistaCamara } from './tipos';
import { finito, punto, resta } from './vectores';

/** Straight from above, "up on the screen" would mean nothing. */
export const EL_MAX = 89.5;

const ZOOM_MIN = 0.02;
const ZOOM_MAX = 400;

/**
 * Degrees. At azimuth 270 x runs to the right of the screen; at 0 it is y that does.
 */
const VISTAS: Record<string, [azimut: number, elevacion: number]> = {
  xy: [270, EL_MAX],
  xz: [270, 0],
  yz: [0, 0],
  iso: [32, 22],
};

const PARTIDA: VistaCamara = {
  azimut: 32,
  elevacion: 22,
  tipo: 'perspectiva',
  centro: [0, 0, 0],
  distancia: 10,
  escala: 40,
  zoom: 1,
  panX: 0,
  panY: 0,
  ancho: 600,
  alto: 400,
};

/**
 * Unit axes at right angles: `d` from the centre towards the eye, `r` to the right, `u` upwards.
 * `r` has no z part, so the horizon stays level.
 */
function baseDe(azimut: number, elevacion: number): BaseCamara {
  const a = (azimut * Math.PI) / 180;
  const e = (acota(elevacion, -EL_MAX, EL_MAX) * Math.PI) / 180;
  const [ca, sa, ce, se] = [Math.cos(a), Math.sin(a), Math.cos(e), Math.sin(e)];
  return { d: [ce * ca, ce * sa, se], r: [-sa, ca, 0], u: [-ca * se, -sa * se, ce] };
}

/**
 * The three bits of the index choose min or max for each axis: 5 is max x, min y, max z.
 */
function esquinas({ min, max }: Caja3): P3[] {
  return Array.from(
    { length: 8 },
    (_, i): P3 => [i & 1 ? max[0] : min[0], i & 2 ? max[1] : min[1], i & 4 ? max[2] : min[2]],
  );
}

/** A camera that turns around the point it looks at. */
export function camara(inicio?: Partial<VistaCamara> | null): Camara {
  // The centre is copied too, or cameras would share the array of the starting view.
  const v: VistaCamara = { ...PARTIDA, centro: [...PARTIDA.centro] };
  let base: BaseCamara | null = null;
  const laBase = (): BaseCamara => (base ??= baseDe(v.azimut, v.elevacion));
  const escala = (): number => v.escala * v.zoom;
  /** What is nearer to the eye than this counts as behind it. */
  const cerca = (): number => 0.001 * v.distancia;

  function proyecta(p: P3 | null | undefined): Proyeccion {
    if (!finito(p)) return { x: Number.NaN, y: Number.NaN, z: Number.NaN, detras: true };
    const { d, r, u } = laBase();
    const x = p[0] - v.centro[0];
    const y = p[1] - v.centro[1];
    const z = p[2] - v.centro[2];
    // Distance from the eye along the line of sight; a point level with the centre gets exactly
    // `distancia`.
    const fondo = v.distancia - (x * d[0] + y * d[1] + z * d[2]);
    let f = escala();
    let detras = false;
    if (v.tipo === 'perspectiva') {
      detras = fondo <= cerca();
      // At distance 10, a point 5 units nearer is drawn twice as large. Behind the eye the divisor
      // stays at the near limit, which avoids dividing by zero or flipping the picture.
      f *= v.distancia / (detras ? cerca() : fondo);
    }
    return {
      x: v.ancho / 2 + v.panX + (x * r[0] + y * r[1]) * f,
      y: v.alto / 2 + v.panY - (x * u[0] + y * u[1] + z * u[2]) * f,
      z: fondo,
      detras,
    };
  }

  function encuadraEn(caja: Caja3 | null | undefined, margen = 0.86, puntos?: readonly P3[]): Camara {
    if (!caja) return cam;
    // A box of radius 0 would put the eye on the centre, hence the distance of 1.
    Object.assign(v, { centro: [...caja.centro], distancia: 5 * caja.radio || 1, zoom: 1, panX: 0, panY: 0 });
    const { r, u } = laBase();
    let ex = 0;
    let ey = 0;
    for (const p of puntos?.length ? puntos : esquinas(caja)) {
      if (!finito(p)) continue;
      const q = resta(p, v.centro);
      // Extents are measured from the centre to both sides and without perspective, since the
      // centre is drawn in the middle of the canvas.
      ex = Math.max(ex, Math.abs(punto(q, r)));
      ey = Math.max(ey, Math.abs(punto(q, u)));
    }
    // An extent this small sets no limit, so a line seen along one axis is fitted by the other.
    // With extents 2 and 1 on 600 by 400, the scales are 129 and 172, and 129 wins.
    const nada = 1e-9 * caja.radio;
    const kx = ex > nada ? ((v.ancho / 2) * margen) / ex : Infinity;
    const ky = ey > nada ? ((v.alto / 2) * margen) / ey : Infinity;
    const k = Math.min(kx, ky);
    v.escala = Number.isFinite(k) && k > 0 ? k : escalaPara(caja.radio, v.ancho, v.alto);
    return cam;
  }

  // The box in space around the canvas rectangle, laid on the plane through the centre that faces
  // the eye. Null while the canvas has no size.
  function cajaVista(): { min: P3; max: P3 } | null {
    const s = escala();
    if (!(s > 0 && v.ancho > 0 && v.alto > 0)) return null;
    const { r, u } = laBase();
    const min: P3 = [Infinity, Infinity, Infinity];
    const max: P3 = [-Infinity, -Infinity, -Infinity];
    for (const px of [0, v.ancho]) {
      for (const py of [0, v.alto]) {
        // Undoes `proyecta` for a point at the depth of the centre, where perspective changes
        // nothing.
        const cx = (px - v.ancho / 2 - v.panX) / s;
        const cy = (v.alto / 2 + v.panY - py) / s;
        for (const k of [0, 1, 2] as const) {
          const c = v.centro[k] + r[k] * cx + u[k] * cy;
          min[k] = Math.min(min[k], c);
          max[k] = Math.max(max[k], c);
        }
      }
    }
    return { min, max };
  }

  function setVista(nueva?: Partial<VistaCamara> | null): Camara {
    if (!nueva) return cam;
    // Only known fields with finite numbers pass; the rest of the view stays as it was.
    const numeros = Object.entries(nueva).filter(
      ([k, n]) => k !== 'centro' && k !== 'tipo' && Object.hasOwn(v, k) && Number.isFinite(n),
    );
    Object.assign(v, Object.fromEntries(numeros));
    if (finito(nueva.centro)) v.centro = [nueva.centro[0], nueva.centro[1], nueva.centro[2]];
    if (nueva.tipo !== undefined) v.tipo = nueva.tipo === 'ortografica' ? 'ortografica' : 'perspectiva';
    v.elevacion = acota(v.elevacion, -EL_MAX, EL_MAX);
    v.zoom = acota(v.zoom, ZOOM_MIN, ZOOM_MAX);
    // The angles may have changed, so the axes must be computed again. Code that writes them
    // elsewhere has to do the same.
    base = null;
    return cam;
  }

  function acerca(f: number, px?: number, py?: number): Camara {
    if (!Number.isFinite(f) || f <= 0) return cam;
    const zoom = acota(v.zoom * f, ZOOM_MIN, ZOOM_MAX);
    // The factor that really took effect: from 300, doubling stops at 400 and gives 1.33. Using
    // `f` for the pan would make the picture slide at the limits.
    const real = v.zoom > 0 ? zoom / v.zoom : 1;
    v.zoom = zoom;
    if (px !== undefined && py !== undefined && Number.isFinite(px) && Number.isFinite(py)) {
      const [x, y] = [px - v.ancho / 2, py - v.alto / 2];
      // Keeps what is under the pixel in place: 100 pixels right of the middle, doubling from no
      // pan gives a pan of -100, and 200 - 100 is 100 again.
      v.panX = x - (x - v.panX) * real;
      v.panY = y - (y - v.panY) * real;
    }
    return cam;
  }

  const cam: Camara = {
    // A copy, so callers cannot change the state without going through the checks.
    vista: () => ({ ...v, centro: [...v.centro] }),
    base: laBase,
    mira: () => laBase().d,
    proyecta,
    escalaEn(p) {
      if (v.tipo === 'ortografica' || !finito(p)) return escala();
      const fondo = v.distancia - punto(resta(p, v.centro), laBase().d);
      return (escala() * v.distancia) / Math.max(cerca(), fondo);
    },
    cajaVista,
    setVista,
    mide(ancho, alto) {
      v.ancho = ancho;
      v.alto = alto;
      return cam;
    },
    gira(azimut, elevacion) {
      // The remainder keeps its sign, so 10 turned by -30 gives -20, which becomes 340.
      const giro = (v.azimut + azimut) % 360;
      return setVista({ azimut: giro < 0 ? giro + 360 : giro, elevacion: v.elevacion + elevacion });
    },
    desplaza(dx, dy) {
      v.panX += dx;
      v.panY += dy;
      return cam;
    },
    acerca,
    preset(nombre = '') {
      const clave = nombre.toLowerCase();
      // An unknown name gives the `iso` view. Zoom, centre and scale stay; only the pan is
      // cleared.
      const [azimut, elevacion] = Object.hasOwn(VISTAS, clave) ? VISTAS[clave]! : VISTAS.iso!;
      return setVista({ azimut, elevacion, panX: 0, panY: 0 });
    },
    encuadraEn,
  };
  return setVista(inicio);
}
