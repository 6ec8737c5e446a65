import type { DatosTiro, Modelo } from '../../math/fisica/mecanica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea } from '../comun';
import type { FisicaLab } from '.';
import { toma, uds, udsTex } from './dibujo';
import type { Tinta } from './tipos';

const { cifTex } = LabRegion;

export type Tiro = Modelo<DatosTiro>;

/** How the air's resistance is written beside its arrow. */
export const LEY = '−bv';

/** The body and the air of a throw, from the fields whose keys begin with `p`. */
export function leeAire(lab: FisicaLab, p: 'v' | 'pb'): { g: number; m: number; b: number } {
  const conAire = lab.val(`${p}Aire`) === 'si';
  return {
    g: lab.numeroEn(`${p}G`, 'm/s^2'),
    m: lab.numeroEn(`${p}M`, 'kg'),
    b: conAire ? lab.numeroEn(`${p}B`, 'kg/s') : 0,
  };
}

/** The same throw without air as a curve to compare with, and its heights. */
export function sinAire(libre: Tiro | null, x: string, y: string, T: Tinta, leyenda = false) {
  if (!libre) return { extra: [] as ObjetoPlano[], extraY: [] as number[], xs: [] as number[] };
  const { mu } = toma(libre);
  const [xs, ys] = [mu[x]!, mu[y]!];
  const curva = linea(
    'libre',
    xs.map((v, i) => [v, ys[i]!]),
    T.s,
    {
      grosor: 1.4,
      estilo: 'dash',
      nombre: 'sin aire',
      leyenda,
      seleccionable: false,
    },
  );
  return { extra: [curva], extraY: ys, xs };
}

/** What the air adds to the results. */
export const fichasAire = ({ datos: { vt, tau } }: Tiro): ChipLab[] => [
  { rot: 'velocidad terminal v_t = mg/b', txt: uds(vt, 'm/s', 5) },
  { rot: 'constante de tiempo τ = m/b', txt: uds(tau, 's', 5), title: 'Lo que tarda el aire en notarse' },
];

export const pasoAire = ({ datos: { vt, tau } }: Tiro): PasoLab => ({
  tex: `m\\,\\vec a = m\\,\\vec g - b\\,\\vec v \\;\\Rightarrow\\; \\tau = \\frac{m}{b} = ${udsTex(tau, 's', 5)},\\quad v_t = g\\,\\tau = ${udsTex(vt, 'm/s', 5)}`,
  nota: 'La resistencia crece con la velocidad: a la velocidad terminal iguala al peso y el móvil deja de acelerar.',
});

export const pasoSuelo = (tf: number): PasoLab => ({
  tex: `y(t) = 0 \\;\\Rightarrow\\; t = ${cifTex(tf, 5)}\\,\\mathrm{s}`,
  nota: 'Con aire, esta ecuación no se puede despejar: se resuelve por aproximaciones.',
});
