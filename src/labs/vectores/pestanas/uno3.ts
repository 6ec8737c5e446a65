/*
 * Describes one 3D vector by its length, components, direction angles and unit vector, and draws
 * it with optional extras. The length is computed here, while the angles and the unit vector come
 * from operations on the reading. Those angles feed both the chips and the arcs, so the two agree.
 * A null vector returns early with just its length and an explanation.
 */
import type { ObjetoEscena, P3 } from '../../../kits/escena3d/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { comp, ficha, fichaTxt, gradosTex, opera, pasosDe, uT, vtex } from '../escribe';
import { esc3d } from '../espacio/escena';
import { arcoRotulado, aristasCaja, lin3, vec3 } from '../espacio/piezas';
import { leeV3 } from '../lee';

const { cif, cifTex } = LabRegion;
const { base } = TexFmt;

const O: P3 = [0, 0, 0];
const EJES = ['x', 'y', 'z'] as const;
/**
 * Paired by position with EJES and with the angles from opera: α goes with x, β with y and γ with
 * z.
 */
const GRIEGAS = ['α', 'β', 'γ'];

function caja(v: P3, T: Paleta): ObjetoEscena[] {
  const [x, y] = v;
  const piso: P3 = [x, y, 0];
  // Components equal to 0 are filtered out, since they would be arrows without length: (3, 0, 4)
  // keeps those of x and z.
  return [
    lin3('caja', aristasCaja(v), T.g, { grupo: 'caja', etiqueta: 'caja de componentes' }),
    lin3('sombra', [O, piso], T.g, { estilo: 'dash', etiqueta: 'sombra en el piso' }),
    ...EJES.map((eje, i) =>
      vec3(`comp${eje}`, O, v.map((c, j) => (i === j ? c : 0)) as P3, T.ejes[eje], '', {
        fino: true,
        grosor: 3,
        etiqueta: `componente ${eje}`,
      }),
    ).filter((_, i) => v[i] !== 0),
  ];
}

function angulos(v: P3, lados: readonly number[], T: Paleta): ObjetoEscena[] {
  const m = Math.hypot(...v);
  return EJES.flatMap((eje, i) => {
    // A point on the axis as far from the origin as the tip of A, so both sides of the angle are
    // equally long: for y and m = 5 it is (0, 5, 0).
    const punta = O.map((_, j) => (i === j ? m : 0)) as P3;
    const texto = `${GRIEGAS[i]} = ${cif(lados[i]!, 4)}°`;
    // Each arc is wider than the one before, so that they do not run into each other: with m = 10
    // the radii are 2.6, 3.3 and 4.
    return arcoRotulado(`ang${eje}`, O, punta, v, T.ejes[eje], texto, {
      radio: (0.26 + 0.07 * i) * m,
      etiqueta: `ángulo ${GRIEGAS[i]}`,
    });
  });
}

export function uno3(lab: VectoresLab, T: Paleta): ResultadoLab {
  const { v, u, lec } = leeV3(lab, 'a3');
  const m = Math.hypot(...v);
  // Built before the null check because both returns draw it.
  const A = vec3('A', O, v, T.a, `A = ${comp(v, u)}`, { grosor: 3.4, etiqueta: 'A' });
  // This must come before the operations below, as cosines and unit vector both divide by the
  // length.
  if (m === 0) {
    return {
      resultados: [ficha('|A|', `0${uT(u)}`), fichaTxt('dirección', 'no tiene (vector nulo)')],
      pasos: [{ txt: 'El vector nulo tiene módulo 0, y ningún ángulo con los ejes: no tiene dirección.' }],
      espacio: esc3d([A]),
    };
  }
  const [cosenos, unitario] = [opera('cosenos', [lec]), opera('unitario', [lec])];
  // The two options add only the box and the arcs to the scene; chips and steps stay the same.
  return {
    resultados: [
      ficha('|A|', cifTex(m) + uT(u), 'ok'),
      ficha('componentes', vtex(v, u)),
      ...cosenos.angulos.map((th, i) => ficha(`${GRIEGAS[i]} (con el eje ${EJES[i]})`, gradosTex(th))),
      ficha('unitario', vtex(unitario.valores)),
    ],
    pasos: [
      {
        tex: `|\\vec{A}| = \\sqrt{A_x^2 + A_y^2 + A_z^2} = \\sqrt{${v.map((x) => `${base(x)}^2`).join(' + ')}} = ${cifTex(m)}${uT(u)}`,
        nota: 'Pitágoras dos veces: la sombra en el piso es la hipotenusa de x e y, y A la de la sombra y z.',
      },
      ...pasosDe([...cosenos.pasos, ...unitario.pasos]),
    ],
    espacio: esc3d([
      ...(lab.val('ucaja') === '1' ? caja(v, T) : []),
      ...(lab.val('uang') === '1' ? angulos(v, cosenos.angulos, T) : []),
      A,
    ]),
  };
}
