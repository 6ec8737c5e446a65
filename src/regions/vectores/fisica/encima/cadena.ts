import type { P2 } from '../../../../kits/plano/tipos';
import type { Bloque } from '../../../../math/fisica/montajes/tipos';
import { dot } from '../../../../math/vectores/base/aritmetica';
import { COLOR } from '../colores';
import type { Cuadro } from '../cuadro';
import type { DatosCadena, Fuerza } from '../fuerzas';
import type { MontajePuesto } from '../montaje';
import { enPx, type Lienzo } from '../pinta/lienzo';
import { figura, flechaFina, raya, rotuloLlano, texto } from '../pinta/trazos';
import { mas } from '../rampa';
import { calculada } from './fuerza';

/** One of the two bodies, with what the engine says of it. */
interface Cuerpo {
  sub: '1' | '2';
  peso: Fuerza;
  CM: P2;
  /** Along the rope, and out of the plane. */
  u: P2;
  n: P2;
  /** Where the rope is tied. */
  A: P2;
  esquinas: readonly P2[];
  /** Null when it hangs. */
  plano: Bloque | null;
  normal?: P2;
  roce: P2 | null;
  tension?: P2;
}

function cuerpos({ g }: MontajePuesto, { res, pesos }: DatosCadena): [Cuerpo, Cuerpo] {
  const enPlano = (b: Bloque, peso: Fuerza): Omit<Cuerpo, 'sub' | 'roce'> => ({ ...b, plano: b, peso });
  const [b1, b2] = g.bloques;
  const uno: Cuerpo = {
    ...enPlano(b1!, pesos[0]),
    ...{ sub: '1', normal: res.normal1, roce: res.roz1, tension: res.tension1 },
  };
  const { colgante: c } = g;
  if (!c) {
    const dos = { sub: '2', normal: res.normal2, roce: res.roz2, tension: res.tension2 } as const;
    return [uno, { ...enPlano(b2!, pesos[1]), ...dos }];
  }
  const libre = { CM: c.CM, A: c.gancho, esquinas: c.esquinas, u: [0, 1] as P2, n: [-1, 0] as P2 };
  return [uno, { ...libre, sub: '2', peso: pesos[1], plano: null, roce: null, tension: res.tension2 }];
}

/** What the engine computes for the blocks, drawn on them. */
export function encimaCadena(l: Lienzo, q: Cuadro): void {
  const { montaje, cadena, fisica } = q;
  if (!montaje || !cadena || 'error' in cadena) return;
  const { res } = cadena;
  const dcl = fisica.vista === 'dcl';
  const pon = (p: P2): P2 => enPx(l, montaje.mundo(p));
  const arrow = (en: P2, F: P2, nombre: string, color: string, ancho = 2.6): void =>
    calculada(l, pon(en), pon(mas(en, F, q.kF / q.k)), { nombre, color, ancho, donde: 0.72 });
  // What cannot be known is drawn with a length of its own.
  const quizas = (en: P2, d: P2, px: number, nombre: string, color: string): void =>
    calculada(l, pon(en), pon(mas(en, d, px / l.M.sx)), {
      ...{ nombre, color, cola: ' ?', donde: 0.72, rayas: [6, 4], ancho: 2.4 },
    });
  const sinSaber = res.estado === 'quieto' && !res.unica;
  for (const c of cuerpos(montaje, cadena)) {
    const { CM, u, plano, sub } = c;
    if (dcl) ejesDe(l, pon, c);
    if (plano) {
      if (c.normal) arrow(CM, c.normal, `N_${sub}`, COLOR.N);
      const esquina = (d: P2): P2 => (dcl ? CM : mas(plano.S, u, dot(d, u) >= 0 ? plano.h : -plano.h));
      // The second body goes down with a positive drive, the first up: friction points against it.
      const contra = Math.sign(res.motriz) * (sub === '1' ? -1 : 1);
      if (c.roce) arrow(esquina(c.roce), c.roce, `f_${sub}`, COLOR.f);
      else if (sinSaber && contra && res.topeEstatico > 0) {
        const d: P2 = [contra * u[0], contra * u[1]];
        quizas(esquina(d), d, 34, `f_${sub}`, COLOR.f);
      }
      componentes(l, pon, c, q.kF);
    }
    const atada = dcl ? CM : c.A;
    if (c.tension) arrow(atada, c.tension, 'T', COLOR.T, 2.8);
    else if (sinSaber) quizas(atada, u, 40, 'T', COLOR.T);
  }
  const nota = dcl
    ? 'DCL de cada cuerpo · la misma T a los dos lados de la polea ideal'
    : 'polea ideal: la misma T a los dos lados';
  // Beside the scale of forces there is not always room for it.
  if (l.M.caja.x1 - l.M.caja.x0 < (dcl ? 700 : 560)) return;
  texto(l, nota, [l.M.caja.x1 - 8, l.M.caja.y1 - 12], '#92400e', 10.5, 'right');
}

/** In the free-body view each body keeps its outline and its own axes. */
function ejesDe(l: Lienzo, pon: (p: P2) => P2, { esquinas, CM, u, n, plano }: Cuerpo): void {
  figura(l, esquinas.map(pon), null, l.oscuro ? 'rgba(147,197,253,0.45)' : 'rgba(30,58,138,0.35)', 1.2);
  for (const e of [u, n]) {
    raya(l, [pon(mas(CM, e, -1.15)), pon(mas(CM, e, 1.15))], {
      color: 'rgba(100,116,139,0.75)',
      ancho: 1.1,
      rayas: [4, 4],
    });
  }
  l.cajas.push(rotuloLlano(l, plano ? 'x′' : 'y', '', pon(mas(CM, u, 1.33)), '#475569', 11));
}

/** The weight along the plane and into it. */
function componentes(l: Lienzo, pon: (p: P2) => P2, { CM, u, n, peso }: Cuerpo, kF: number): void {
  const punta = pon(mas(CM, peso.comps, kF));
  for (const e of [u, n]) {
    const p = pon(mas(CM, e, kF * dot(peso.comps, e)));
    flechaFina(l, pon(CM), p, COLOR.comp, [3, 3]);
    raya(l, [punta, p], { color: 'rgba(100,116,139,0.4)', ancho: 1, rayas: [2, 3] });
  }
}
