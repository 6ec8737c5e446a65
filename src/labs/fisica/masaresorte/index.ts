/*
 * Builds the mass-spring tab. The fields are read and solved, the motion is sampled over the whole
 * run, and a drawing scale is chosen from its greatest swing; scene, graph, chips, steps and note
 * are then made from that one solved set-up. The geometry goes out with the animation, because the
 * next drag and the next calculation read it back from the lab.
 */
import { redondoDesde } from '../../../kits/proyeccion3d/marcas';
import { MasaResorte, type ModeloResorte } from '../../../math/fisica/masa-resorte';
import { type GraficaLab, LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { dosMR, kDeMR, mesaMR } from '../campos/masaresorte';
import { empaqueta, grafica, maxAbs, muestrasPor, SIN_EJES } from '../dibujo';
import type { Pestana, Tinta } from '../tipos';
import { escena } from './escena';
import { fichas, nota, pasos, type Resortes } from './escrito';
import { geoResorte } from './geometria';
import type { AnimResorte, Montado } from './tipos';

const { cif } = LabRegion;

/**
 * The keys are at once the fields of the samples and of the state, and each second entry is a key
 * of the colours.
 */
const GRAFICAS = { x: ['x (m)', 'a'], v: ['v (m/s)', 'v'], a: ['a (m/s²)', 'ac'] } as const;

/**
 * A series has both sampled values for its curve and a function that asks the model for the value
 * at an exact instant.
 */
function graficaResorte(cual: 'x' | 'v' | 'a' | 'E', { mod, mu, lleno }: Montado, T: Tinta): GraficaLab {
  const comun = { T, xs: mu.t, lleno, clave: cual };
  if (cual !== 'E') {
    const [ylab, color] = GRAFICAS[cual];
    const serie = { ys: mu[cual], f: (t: number) => mod.estado(t)[cual], color: T[color], nombre: `${cual}(t)` };
    return grafica({ ...comun, ylab, series: [serie] });
  }
  const de = (k: 'K' | 'Ue' | 'Ug' | 'dis' | 'total', color: string, nombre: string, estilo?: string) => ({
    ys: mu[k],
    f: (t: number) => mod.energia(t)[k],
    color,
    nombre,
    estilo,
  });
  // The weight's energy is plotted only for a hanging mass, and heat only where a damper or the
  // table can produce it.
  const { b, conSeco, colgado } = mod.datos;
  return grafica({
    ...comun,
    ylab: 'E (J)',
    leyenda: true,
    series: [
      de('K', T.a, 'cinética'),
      de('Ue', T.ac, 'elástica'),
      ...(colgado ? [de('Ug', T.w, 'del peso')] : []),
      ...(b || conSeco ? [de('dis', T.f, 'calor')] : []),
      de('total', T.v, 'total', 'dash'),
    ],
  });
}

/** The scale of the drawing. Under the hand it stays, or the mass would run away from the pointer. */
function escalaDibujo(lab: FisicaLab, { datos: d }: ModeloResorte, A: number): number {
  // This is still the drawing from before the present calculation.
  const antes = (lab._anim as AnimResorte | null)?.geo;
  if (lab._arrastrando && antes) return antes.U;
  // The stretch by the weight counts for a third: A = 0.5 and dl = 0.9 give 0.5. A mass that does
  // not move from the equilibrium falls back on its dead zone, then on 0.1, as the scale must not
  // be zero.
  return redondoDesde(Math.max(A, d.dl / 3) || d.zonaMuerta || 0.1);
}

function monta(lab: FisicaLab): { montado: Montado; dos: Resortes | null } {
  const colgado = !mesaMR(lab);
  const res = lab.val('mrRes');
  const dos = dosMR(lab) ? { res, k1: lab.numeroEn('mrK1', 'N/m'), k2: lab.numeroEn('mrK2', 'N/m') } : null;
  const k = dos ? kDeMR(lab) : lab.numeroEn('mrK', 'N/m');
  // Two springs with a blank or unusable constant end here, before the model is asked to solve
  // anything.
  if (k === null) throw new Error('Las constantes de los dos resortes tienen que ser positivas.');
  const mod = MasaResorte.resuelve({
    m: lab.numeroEn('mrM', 'kg'),
    k,
    b: lab.numeroEn('mrB', 'kg/s'),
    x0: lab.numeroEn('mrX0', 'm'),
    v0: lab.numeroEn('mrV0', 'm/s'),
    g: lab.numeroEn('mrG', 'm/s^2'),
    colgado,
    ...(!colgado && { mus: lab.numero('mrMus'), muk: lab.numero('mrMuk') }),
    tf: lab.numeroEn('mrTf', 's'),
  });
  const { n, lleno } = muestrasPor(mod.tf, mod.datos.T0, 500);
  const mu = mod.serie(n);
  const U = escalaDibujo(lab, mod, maxAbs(mu.x));
  const geo = geoResorte(U, mod.datos.dl, colgado, res, mod.datos.b > 0);
  // Both springs in series bear the same force, so each stretches inversely to its constant: with
  // 100 and 300 N/m the first takes 300/400 = 0.75.
  const parte = dos && res === 'serie' ? dos.k2 / (dos.k1 + dos.k2) : null;
  return { montado: { mod, mu, geo, parte, lleno }, dos };
}

export const masaresorte: Pestana = (lab, T) => {
  const { montado, dos } = monta(lab);
  const { mod, geo } = montado;
  const res = empaqueta({
    mod: { tf: mod.tf, avisos: [] },
    ...escena(montado, T),
    opcionesPlano: { ...SIN_EJES, rejilla: false, menor: false },
    graf: graficaResorte(lab.val('mrGraf'), montado, T),
    lectura: (t) => {
      const { x, v } = mod.estado(t);
      return `t = ${cif(t, 4)} s · x = ${cif(x, 4)} m · v = ${cif(v, 4)} m/s`;
    },
    resultados: fichas(mod, dos),
    pasos: pasos(mod, dos),
    nota: nota(mod),
  });
  // Without geo in the animation, arrastraMasa would return at once and the scale could not be
  // held during a drag.
  return { ...res, anim: { ...res.anim, geo } as AnimResorte };
};
