import { acota } from '../../../kits/comun';
import { PlanoInclinado } from '../../../math/fisica/plano-inclinado';
import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { conFuerza, conPolea } from '../campos/inclinado';
import { gradosCampo, numeroCampo } from '../campos/lee';
import { aGrados } from '../dibujo';
import { JUSTO } from './casos';
import { geoPlano } from './geometria';

/** Steps of the angle in degrees, and how near to the limit it is taken for it: no hand can hit that. */
const [PASO, IMAN] = [0.5, 0.6];

function inclina(lab: FisicaLab, x: number, y: number): void {
  const exacto = aGrados(Math.atan2(Math.max(0, y), x));
  if (!Number.isFinite(exacto)) return;
  const th = acota(PASO * Math.round(exacto / PASO), 0, 90);
  const mus = numeroCampo(lab, 'piMus');
  const limite = mus !== null && mus >= 0 && !conFuerza(lab) && !conPolea(lab) && PlanoInclinado.anguloCritico(mus);
  const justo = limite !== false && Math.abs(th - limite) < IMAN;
  lab.pon('piTh', justo ? LabRegion.cifCampo(limite, JUSTO) : th);
}

function mueve(lab: FisicaLab, L: number, x: number, y: number): void {
  const th = gradosCampo(lab, 'piTh');
  if (th === null) return;
  const { u, b } = geoPlano(L, acota(th, 0, 90));
  const s = x * u[0] + y * u[1] - b / 2;
  const paso = 10 ** Math.floor(Math.log10(L / 200));
  lab.pon('piS0', LabRegion.cifCampo(acota(paso * Math.round(s / paso), 0, L)));
}

/** The top of the plane or the block was dragged: what follows begins at its new place. */
export function arrastraPlano(lab: FisicaLab, id: string, x: number, y: number): void {
  const L = numeroCampo(lab, 'piL');
  if ((id !== 'cima' && id !== 'bloque') || L === null || !(L > 0)) return;
  lab.desdeCero();
  if (id === 'cima') inclina(lab, x, y);
  else mueve(lab, L, x, y);
}
