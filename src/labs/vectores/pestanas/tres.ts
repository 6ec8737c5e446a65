/*
 * Combines two 3D vectors in one scene: their parallelogram, angle, sum and cross product. The sum
 * exists only if both share a kind of unit, while the cross and dot products are worked out in any
 * case. Options on the panel decide which result arrows are drawn, without changing the chips or
 * steps.
 */
import type { ObjetoEscena, P3 } from '../../../kits/escena3d/tipos';
import { modulo, por, suma } from '../../../kits/proyeccion3d/vectores';
import { Vectores3D } from '../../../math/vectores/3d';
import { pareja } from '../../../math/vectores/base/pareja';
import { type ChipLab, LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { ficha, fichaTxt, gradosTex, opera, operaCruz, pasosDe, uT, vtex } from '../escribe';
import { esc3d } from '../espacio/escena';
import { arcoRotulado, cara3, lin3, vec3 } from '../espacio/piezas';
import { angEntre, enComun, leeV3 } from '../lee';

const { cif, cifTex } = LabRegion;

const O: P3 = [0, 0, 0];

export function tres(lab: VectoresLab, T: Paleta): ResultadoLab {
  const [A, B] = [leeV3(lab, 'a3'), leeV3(lab, 'b3')];
  const lecturas = [A.lec, B.lec];
  const { vals, comun } = enComun([A, B]);
  const [a, b] = vals as [P3, P3];
  // The corner opposite the origin. The parallelogram needs it even when the units differ and
  // there is no sum to show.
  const R = suma(a, b);
  // Null removes the arrow, the length chip and the steps of the sum, and leaves a warning chip in
  // their place.
  const S = comun ? opera('suma', lecturas) : null;
  const C = operaCruz(lecturas);
  const P = opera('punto', lecturas);
  const th = angEntre(a, b);
  const cruz = pareja(a, b).cruz as P3;
  // The length of A×B is an area and can dwarf the arrows: (10, 0, 0) × (0, 10, 0) has length 100.
  // The arrow is therefore drawn times a factor, with its own label, while the chips keep the true
  // value.
  const escala = Vectores3D.escalaCruz(a, b, cruz, { cabe: 1.5, unidad: C.unidad });
  const objetos: ObjetoEscena[] = [
    cara3('para', [O, a, R, b], T.r, { opacidad: 0.13, borde: false, etiqueta: 'paralelogramo' }),
    lin3('lados', [a, R, null, b, R], T.g, { etiqueta: 'lados' }),
    ...arcoRotulado('ang', O, a, b, T.x, `${cif(th, 4)}°`, { etiqueta: 'ángulo' }),
    vec3('A', O, a, T.a, 'A', { grosor: 3.2 }),
    vec3('B', O, b, T.b, 'B', { grosor: 3.2 }),
  ];
  if (S && lab.val('tsum') === '1') objetos.push(vec3('S', O, R, T.r, 'A + B', { grosor: 3.2 }));
  // Parallel vectors, such as (1, 2, 3) and (2, 4, 6), have a null cross product and so no arrow,
  // nor the note about its scale.
  const conCruz = lab.val('tcruz') === '1' && modulo(cruz) > 0;
  if (conCruz) {
    objetos.push(
      vec3('X', O, por(cruz, escala.factor), T.p, `A×B ${escala.etiqueta}`.trim(), { grosor: 3.2, etiqueta: 'A×B' }),
    );
  }
  const fichas: ChipLab[] = [
    S
      ? ficha('A + B', vtex(S.valores, S.unidad), 'ok')
      : fichaTxt('A + B', 'no se pueden sumar: miden cosas distintas', 'warn'),
    ...(S ? [ficha('|A + B|', cifTex(S.modulo) + uT(S.unidad))] : []),
    ficha('A×B', vtex(C.valores, C.unidad), 'ok'),
    ficha('|A×B| = área', cifTex(C.modulo) + uT(C.unidad)),
    ficha('A·B', cifTex(P.valor) + uT(P.unidad)),
    Number.isNaN(th) ? fichaTxt('ángulo', '— (vector nulo)') : ficha('ángulo', gradosTex(th)),
  ];
  return {
    ...(conCruz && escala.aviso && { nota: escala.aviso }),
    resultados: fichas,
    pasos: pasosDe([...(S?.pasos.slice(0, 4) ?? []), ...C.pasos]),
    espacio: esc3d(objetos),
  };
}
