import { acota } from '../../kits/comun';
import { Termometria } from '../../math/fisica/termometria';
import { LabRegion } from '../../regions/lab';
import type { TermoLab } from '.';
import { escalaDe } from './lee';

const { CERO_ABS, deCelsius, deslizadorAC } = Termometria;
const { cifCampo } = LabRegion;

const TOPE = 6000;

/** About 300 steps along a thermometer. */
const pasoDe = (tramo: number): number => 10 ** Math.floor(Math.log10(tramo / 300));

/** The nearest multiple, never past absolute zero: from below, or from above where the scale falls. */
function aPasos(v: number, paso: number, cero: number, baja = false): number {
  const r = Math.round(v / paso) * paso;
  return baja ? Math.min(cero, r) : Math.max(cero, r);
}

function enColumna(y: number, { lo, hi, y0, y1 }: { lo: number; hi: number; y0: number; y1: number }): number {
  return acota(lo + ((y - y0) / (y1 - y0)) * (hi - lo), lo, hi);
}

export function arrastraEscalas(lab: TermoLab, id: string, x: number, y: number): void {
  const { _mapa: mapa, _desl: desl } = lab;
  if (!mapa) return;
  const columna = id.startsWith('liq') ? id.slice(3) : null;
  let c: number;
  if (id === 'desl' && desl) c = acota(deslizadorAC(((x - desl.xa) / (desl.xb - desl.xa)) * 1000), CERO_ABS, TOPE);
  else if (id === 'gl') c = x;
  else if (columna) c = enColumna(y, mapa);
  else return;
  // the steps start from the thermometer that is being moved
  if (columna) lab.pon('esc', columna);
  const { id: escala, a, cero } = escalaDe(lab.val('esc'));
  const v = deCelsius(Math.max(CERO_ABS, c), escala);
  const fino = id === 'desl' && escala === 'C';
  lab.pon('val', cifCampo(fino ? v : aPasos(v, pasoDe(a * (mapa.hi - mapa.lo)), cero)));
}

export function arrastraInventada(lab: TermoLab, id: string, x: number, y: number): void {
  const { _mapa2: mapa } = lab;
  if (!mapa || !['liqC', 'liqX', 'gl2'].includes(id)) return;
  const c = Math.max(CERO_ABS, id === 'gl2' ? x : enColumna(y, mapa));
  const nueva = id === 'liqX' || (id === 'gl2' && lab.val('esc2') === 'X');
  const { a, b, cero } = mapa.E;
  const tramo = mapa.hi - mapa.lo;
  lab.pon('esc2', nueva ? 'X' : 'C');
  lab.pon(
    'val2',
    cifCampo(nueva ? aPasos(a * c + b, pasoDe(Math.abs(a) * tramo), cero, a < 0) : aPasos(c, pasoDe(tramo), CERO_ABS)),
  );
}
