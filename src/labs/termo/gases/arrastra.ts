import { acota } from '../../../kits/comun';
import { Gases } from '../../../math/fisica/gases';
import { LabRegion } from '../../../regions/lab';
import type { TermoLab } from '..';
import { libres } from './estado';

const { CERO_C, aM3, deK, deM3 } = Gases;
const { cifCampo } = LabRegion;

/** Half of the piston, where its handle stands. */
const ASA = 0.16;

/** A hand on the piston, on the thermometer or on the state of the graph. */
export function arrastraGas(lab: TermoLab, id: string, x: number, y: number): void {
  const { _estadoGas: e, _geoGas: geo, _gmap: mapa } = lab;
  if (!e || !geo) return;
  const { dom, uV, uT } = e;
  const campos = libres(e);
  const ponV = (V: number): void => {
    if (campos.V) lab.pon(campos.V, cifCampo(deM3(acota(V, dom.Vlo, dom.Vhi), uV), 4));
  };
  const ponT = (K: number): void => {
    if (campos.T) lab.pon(campos.T, cifCampo(Math.round(10 * deK(acota(K, dom.Tlo, dom.Thi), uT)) / 10));
  };
  if (id === 'piston') ponV(((y - ASA - geo.yFondo) / geo.Hi) * geo.Vfull);
  else if (id === 'termo') ponT(geo.t.lo + ((y - geo.t.y0) / (geo.t.y1 - geo.t.y0)) * (geo.t.hi - geo.t.lo));
  else if (id === 'g2' && mapa?.tipo === 'V') ponV(aM3(mapa.inv ? 1 / Math.max(x, 1e-12) : Math.max(x, 1e-12), uV));
  else if (id === 'g2' && mapa) ponT(mapa.ejeC ? x + CERO_C : x);
}
