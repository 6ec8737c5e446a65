import type { P2 } from '../../../../kits/plano/tipos';
import { tipoDe } from '../../../../math/fisica/fuerzas/plantillas';
import type { Fisica } from '../../../../math/fisica/fuerzas/tipos';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import type { VectoresRegion } from '../../region';
import type { MapaPlano } from '../../tipos';
import { cuadroDe } from '../cuadro';
import { MEDIO, rampaDe } from '../rampa';

const MAX = 75;

const cerca = (a: P2, b: P2, radio: number): boolean => Math.hypot(a[0] - b[0], a[1] - b[1]) <= radio;

/** The pivot of the bar and the top of the incline are dragged as vectors are: the answer moves what lies at a pixel. */
export function tirador(r: VectoresRegion, M: MapaPlano, px: P2, radio: number): ((mundo: P2, px: P2) => void) | null {
  const q = cuadroDe(r);
  if (!q) return null;
  const { fisica } = q;
  const pon = (cambio: Partial<Fisica>, etiqueta: string): void =>
    r.arrastra({ fisica: { ...fisica, ...cambio } }, etiqueta);
  if (tipoDe(fisica) === 'momento' && fisica.vista !== 'poligono') {
    const [x, y] = fisica.pivote ?? [0, 0];
    // Its triangle hangs below it.
    if (!cerca(px, [M.X(x), M.Y(y) + 8], radio + 8)) return null;
    return (mundo) => pon({ pivote: T.ajustaPunto(mundo, r.modelo.vista) }, 'Mover el pivote');
  }
  if (fisica.plantilla !== 'plano' || fisica.vista !== 'escena' || !fisica.theta) return null;
  const P: P2 = [M.X(q.centro[0]), M.Y(q.centro[1])];
  const { T: alto, izquierda } = rampaDe(P, fisica, M.caja);
  if (!cerca(px, alto, radio + 3)) return null;
  return (_, [x, y]) => {
    // The surface passes below the block, which stays where it is, and through the pointer.
    const [dx, dy] = [izquierda ? P[0] - x : x - P[0], P[1] - y];
    const bajo = Math.asin(Math.min(1, MEDIO / (Math.hypot(dx, dy) || 1)));
    const grados = Math.round(((Math.atan2(dy, dx) + bajo) * 180) / Math.PI);
    const theta = Math.min(MAX, Math.max(0, grados));
    pon({ theta }, `Ángulo del plano: ${theta}°`);
  };
}
