/*
 * Runs the incline tab: it reads the fields, solves the motion and hands the drawing, graph,
 * chips, table, steps and note to `empaqueta` as one result. The geometry has to exist before the
 * final solve, because with a pulley the room left for the hanging mass limits how far the block
 * can travel. The solved model and the geometry are then shared by the scene, the graph and the
 * texts, so they all tell of the same motion.
 */
import { cajaDe } from '../../../kits/plano/vista';
import { type ModeloPlano, type Montaje, PlanoInclinado } from '../../../math/fisica/plano-inclinado';
import { LabRegion } from '../../../regions/lab';
import type { FisicaLab } from '..';
import { conFuerza, conPolea } from '../campos/inclinado';
import { empaqueta, SIN_EJES } from '../dibujo';
import type { Pestana } from '../tipos';
import { coloresPlano } from './colores';
import { escena } from './escena';
import { fichas, nota, tabla } from './fichas';
import { type GeoPlano, geoPlano, vistaPlano } from './geometria';
import { graficaPlano } from './grafica';
import { pasosPlano } from './pasos';

const { cif } = LabRegion;

/** Seconds that a block at rest is watched, and of rest after it stopped. */
const [QUIETO, LUEGO] = [3, 1];
/** The width of a card's drawing where there is none yet. */
const ANCHO = 540;

/** How far the block can go before the hanging mass is at the floor or at the wheel. */
function bordes({ L, polea }: GeoPlano, s0: number): Pick<Montaje, 'sMin' | 'sMax' | 'motivoMin' | 'motivoMax'> {
  // Without a pulley no limits are added to the data.
  if (!polea) return {};
  const { Pc, hM, h2, d0, dmin } = polea;
  // The rope keeps its length, so the block climbs as far as the mass drops. On a level plane with
  // L = 1 and s0 = 0.1, the mass can rise 0.155 and drop 0.66. That gives -0.055, cut to 0 with
  // reason "pie", and 0.76 with reason "suelo".
  const [abajo, arriba] = [s0 - (d0 - dmin), s0 + (Pc[1] + hM - h2 - d0)];
  return {
    sMin: Math.max(0, abajo),
    sMax: Math.min(L, arriba),
    motivoMin: abajo > 0 ? 'polea' : 'pie',
    motivoMax: arriba < L ? 'suelo' : 'cima',
  };
}

function resuelve(lab: FisicaLab): { sol: ModeloPlano; geo: GeoPlano; conF: boolean } {
  // A listed place fixes gravity by its third element; the typed value counts only when no place
  // matches.
  const lugar = PlanoInclinado.LUGARES.find(([id]) => id === lab.val('piLug'));
  const [conF, polea] = [conFuerza(lab), conPolea(lab)];
  const [L, theta, s0] = [lab.numeroEn('piL', 'm'), lab.numeroEn('piTh', '°'), lab.numeroEn('piS0', 'm')];
  const p: Montaje = {
    m: lab.numeroEn('piM', 'kg'),
    g: lugar ? lugar[2] : lab.numeroEn('piG', 'm/s^2'),
    theta,
    mus: lab.numero('piMus'),
    muk: lab.numero('piMuk'),
    v0: lab.numeroEn('piV0', 'm/s'),
    s0,
    L,
    ...(conF && { F: lab.numeroEn('piFm', 'N'), phi: lab.numeroEn('piPhi', '°') }),
    ...(polea && { m2: lab.numeroEn('piM2', 'kg') }),
  };
  // what is wrong with the data is told before anything is drawn with them
  PlanoInclinado.normaliza(p);
  const geo = geoPlano(L, theta, polea);
  return { sol: PlanoInclinado.resuelve({ ...p, ...bordes(geo, s0) }), geo, conF };
}

/** The end of the animation: a block at rest would have none. */
function hastaCuando({ tFin, tramos }: ModeloPlano): number {
  // A block that is at its limit from the start has tFin = 0, and still gets one second so that
  // the time span is not empty.
  if (Number.isFinite(tFin)) return tFin > 0 ? tFin : LUEGO;
  const { t0 } = tramos.at(-1)!;
  // Adds a quarter of the time already passed, but at least a second: stopping at 8 s ends at 10
  // s, and stopping at 2 s ends at 3 s.
  return t0 > 0 ? t0 + Math.max(LUEGO, 0.25 * t0) : QUIETO;
}

export const inclinado: Pestana = (lab, T) => {
  const { sol, geo, conF } = resuelve(lab);
  const { q } = sol.datos;
  const polea = conPolea(lab);
  const vista = vistaPlano(geo.L, geo.th, polea);
  const ver = (k: 'piComp' | 'piNeta' | 'piEjes' | 'piVal'): boolean => lab.val(k) === '1';
  const cuadro = {
    sol,
    geo,
    K: coloresPlano(T),
    tf: hastaCuando(sol),
    conF,
    ver: { componentes: ver('piComp'), neta: ver('piNeta'), ejes: ver('piEjes'), valores: ver('piVal') },
    // Worked out at each call, so the scale follows the window in sight at that moment. Before
    // there is a drawing, a window 2.7 m wide gives 540 / 2.7 = 200 pixels per metre.
    encuadre: () => {
      const plano = lab.planoVisto;
      const ventana = plano?.getView() ?? vista;
      const caja = plano && cajaDe(plano.el.clientWidth, 0);
      const ancho = caja ? caja.x1 - caja.x0 : ANCHO;
      return { ppm: ancho / (ventana.x1 - ventana.x0), ventana };
    },
  };
  // With a > g the tension m2·(g - a) would be negative, and a rope cannot push. At a = g it is
  // just zero, so no warning is given.
  const floja = q.m2 > 0 && sol.tramos.some(({ a }) => a > q.g);
  const fuera = sol.tFin === 0;
  return empaqueta({
    mod: {
      tf: cuadro.tf,
      avisos: [
        ...(floja
          ? [
              'La cuerda se afloja: el bloque sube más deprisa de lo que cae la masa colgante, y una cuerda no empuja. Con estos datos las cuentas ya no valen.',
            ]
          : []),
        ...(fuera ? ['El bloque sale del borde y nada lo frena: elige otra posición inicial s₀.'] : []),
      ],
    },
    ...escena(cuadro),
    vista,
    opcionesPlano: { ...SIN_EJES, rejilla: false, menor: false },
    graf: graficaPlano(lab.val('piGraf'), cuadro),
    lectura: (t) => {
      const { s, v, tipo } = sol.estado(t);
      return `t = ${cif(t, 4)} s · s = ${cif(s, 4)} m · ${tipo === 'reposo' ? 'quieto' : `v = ${cif(v, 4)} m/s`}`;
    },
    resultados: fichas(sol),
    tabla: tabla(sol),
    pasos: pasosPlano(sol, { conF, polea }),
    nota: nota(sol),
  });
};
