import { acota } from '../../kits/comun';
import { LabRegion } from '../../regions/lab';
import type { OpticaLab } from '.';
import { GRADOS } from './comun/vectores';

const CIFRAS = 4;
/** How near to F or 2F an object is drawn to it, as a share of the window. */
const IMAN = 0.01;
/** A key moves a handle to the next multiple of a round step, and may do so a few times at once. */
const [PASOS_TECLA, SEGUIDOS] = [40, 10];

/** A distance so near to F, or to twice as far, that it was meant. What the keys reach, they reach. */
function imanCasos(p: number, fRef: number, antes: number | null, ancho: number): number {
  if (!fRef || !ancho) return p;
  const paso = 10 ** Math.floor(Math.log10(ancho / PASOS_TECLA));
  const veces = p / paso;
  const conTecla = Math.abs(veces - Math.round(veces)) < 1e-6;
  if (conTecla && antes !== null && Math.abs(p - antes) <= SEGUIDOS * paso) return p;
  return [fRef, 2 * fRef].find((f) => Math.abs(p - f) <= IMAN * ancho) ?? p;
}

/** The distance of an object that may not come nearer than `min`. */
interface Distancia {
  campo: 'p' | 'lp' | 'dp';
  alto: 'h' | 'lh' | 'dh';
  min: number;
  foco(lab: OpticaLab): number;
}

const positivo = (x: number | null): number => (x !== null && x > 0 ? x : 0);
const DEL: Readonly<Record<string, Distancia>> = {
  obj: { campo: 'p', alto: 'h', min: 0.5, foco: (lab) => positivo(lab.numeroDe('R', 'cm')) / 2 },
  lobj: { campo: 'lp', alto: 'lh', min: 0.5, foco: (lab) => positivo(lab.focalDeLente()) },
  dobj: { campo: 'dp', alto: 'dh', min: 0.2, foco: () => 0 },
};

/** What a hand on the drawing writes into the fields. */
export function arrastra(lab: OpticaLab, id: string, x: number, y: number): void {
  const cif = (v: number): string => LabRegion.cifCampo(v, CIFRAS);
  if (id === 'pobj') {
    lab.pon('ox', cif(x));
    lab.pon('oy', cif(y));
    return;
  }
  if (id === 'bobj' || id === 'bobjp') {
    lab.pon('bx', cif(x));
    if (id === 'bobj') lab.pon('bh', cif(y));
    return;
  }
  if (id === 'incP') {
    lab.pon('th', LabRegion.cifCampo(acota(Math.atan2(-x, Math.max(0.05, y)) * GRADOS, 0, 89.5), 3));
    return;
  }
  const soloPie = id.endsWith('p');
  const de = DEL[soloPie ? id.slice(0, -1) : id];
  if (!de) return;
  const { vista } = lab._res ?? {};
  const ancho = vista ? vista.x1 - vista.x0 : 0;
  const p = Math.max(Math.min(de.min, 0.05 * ancho || de.min), -x);
  lab.pon(de.campo, cif(imanCasos(p, de.foco(lab), lab.numeroDe(de.campo, 'cm'), ancho)));
  if (!soloPie) lab.pon(de.alto, cif(y));
}
