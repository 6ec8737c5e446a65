/*
 * Projects a 3D vector A on B and splits A into that projection and the part perpendicular to B.
 * The chips and steps come from the readings, while a second projection, of the values from
 * enComun, places the arrows, the line of B and the right-angle mark.
 */
import type { ObjetoEscena, P3 } from '../../../kits/escena3d/tipos';
import { modulo, normaliza, por, suma } from '../../../kits/proyeccion3d/vectores';
import { proyecta } from '../../../math/vectores/base/pareja';
import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { ficha, gradosTex, opera, pasosDe, uT, vtex } from '../escribe';
import { esc3d } from '../espacio/escena';
import { arcoRotulado, lin3, vec3 } from '../espacio/piezas';
import { angEntre, enComun, leeV3 } from '../lee';

const { cif, cifTex } = LabRegion;

const O: P3 = [0, 0, 0];

function escuadra(proy: P3, resto: P3, T: Paleta): ObjetoEscena[] {
  const [mp, mr] = [modulo(proy), modulo(resto)];
  // When one part is negligible beside the other there is no corner to mark.
  if (Math.min(mp, mr) < 1e-9 * Math.max(mp, mr)) return [];
  const s = 0.16 * Math.min(mp, mr);
  // One side goes back from the corner towards the origin and the other towards the tip of A. With
  // proy (4, 0, 0) and resto (0, 3, 0), s is 0.48 and the mark runs (3.52, 0, 0), (3.52, 0.48, 0),
  // (4, 0.48, 0).
  const [u, v] = [por(normaliza(proy), -s), por(normaliza(resto), s)];
  const pts = [suma(proy, u), suma(proy, suma(u, v)), suma(proy, v)];
  return [lin3('recto', pts, T.g, { estilo: 'solid', encuadrar: false, seleccionable: false })];
}

export function proy3(lab: VectoresLab, T: Paleta): ResultadoLab {
  const [A, B] = [leeV3(lab, 'a3'), leeV3(lab, 'b3')];
  const { vals } = enComun([A, B]);
  const [a, b] = vals as [P3, P3];
  // This has to come before k, which divides by the length of B.
  if (modulo(b) === 0) throw new Error('B es el vector nulo: no tiene dirección sobre la que proyectar.');
  const lecturas = [A.lec, B.lec];
  const p = opera('proyeccion', lecturas);
  const enDibujo = proyecta(a, b);
  const [proy, resto] = [enDibujo.proy, enDibujo.perp] as [P3, P3];
  // The projection as a multiple of B, negative when it points the other way. The line of B
  // overshoots it by 15%: k = 2 draws from 0 to 2.3 times B, and k = −1 from −1.15 to 1.
  const k = enDibujo.escalar / modulo(b);
  const th = angEntre(a, b);
  return {
    resultados: [
      ficha('proyección de A sobre B', vtex(p.valores, p.unidad), 'ok'),
      ficha('su largo, con signo', cifTex(p.escalarValor) + uT(p.unidad)),
      ficha('parte perpendicular a B', vtex(p.perpendicular.valores, p.unidad)),
      ...(Number.isNaN(th) ? [] : [ficha('ángulo entre A y B', gradosTex(th))]),
    ],
    pasos: pasosDe(p.pasos),
    espacio: esc3d([
      lin3('recta', [por(b, Math.min(0, 1.15 * k)), por(b, Math.max(1, 1.15 * k))], T.g, { etiqueta: 'recta de B' }),
      // one lies on the other: of the longer one, what sticks out
      vec3('B', k > 0 && k < 1 ? proy : O, b, T.b, 'B'),
      vec3('perp', proy, a, T.c, 'perpendicular', { grosor: 2.2 }),
      ...escuadra(proy, resto, T),
      ...arcoRotulado('ang', O, a, b, T.x, `${cif(th, 4)}°`, { etiqueta: 'ángulo' }),
      vec3('A', O, a, T.a, 'A', { grosor: 3.2 }),
      vec3('P', k > 1 ? b : O, proy, T.p, 'proyección', { grosor: 4 }),
    ]),
    nota: 'A = proyección + parte perpendicular. Así se separa un peso en un plano inclinado: lo que tira cuesta abajo y lo que aprieta contra el suelo.',
  };
}
