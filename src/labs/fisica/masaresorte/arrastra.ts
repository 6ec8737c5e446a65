import { acota } from '../../../kits/comun';
import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import type { AnimResorte } from './tipos';

/** How long after the last move one looks whether the hand let go, and how often then; and the pause before it leaves. */
const [ESPERA, OTRA_VEZ, SALE] = [500, 250, 120];

/** What each card has still to do. */
const pendientes = new WeakMap<FisicaLab, ReturnType<typeof setTimeout>>();

function luego(lab: FisicaLab, ms: number, fn: (lab: FisicaLab) => void): void {
  clearTimeout(pendientes.get(lab));
  pendientes.set(
    lab,
    setTimeout(() => {
      if (lab.enHoja) fn(lab);
    }, ms),
  );
}

/** The mass leaves from where it was dropped. */
function sale(lab: FisicaLab): void {
  if (lab.pestana !== 'masaresorte' || !lab._anim || lab._reloj !== null) return;
  lab.ponT(0);
  lab.anima();
}

function suelta(lab: FisicaLab): void {
  if (lab._arrastrando) luego(lab, OTRA_VEZ, suelta);
  else if (lab.pestana === 'masaresorte') {
    // now at the scale that its new swing asks for
    lab.recalcula();
    luego(lab, SALE, sale);
  }
}

/** The mass is pulled from its rest; it leaves with the hand. */
export function arrastraMasa(lab: FisicaLab, id: string, x: number, y: number): void {
  const geo = (lab._anim as AnimResorte | null)?.geo;
  if (id !== 'masa' || !geo) return;
  const { U, Ln, dl, colgado, ye } = geo;
  lab.desdeCero();
  // neither pressed flat nor pulled out of shape
  const x0 = acota(colgado ? ye - y : x, -(Ln + dl) + 0.15 * Ln, 2 * Ln);
  const paso = 10 ** Math.floor(Math.log10(U / 100));
  lab.pon('mrX0', LabRegion.cifCampo(paso * Math.round(x0 / paso)));
  lab.pon('mrV0', '0');
  luego(lab, ESPERA, suelta);
}
