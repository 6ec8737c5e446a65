/*
 * Describes one plane vector in full: length, angle, unit vector, polar form and heading, with the
 * steps between them and a drawing. It is measured once, and chips, steps and drawing all take
 * their numbers from that single record. A null direction in the record marks the null vector, and
 * each of them then leaves out what depends on an angle.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';
import { Vectores } from '../../../math/vectores/base';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { comp, ficha, fichaTxt, gradosTex, uT, uTxt, vtex } from '../escribe';
import { leeV } from '../lee';
import { angRecto, arcoDirector, flecha, mas, punteada, tallaDe, texto, vistaPara } from '../plano';

const { cif, cifTex } = LabRegion;
const { par } = TexFmt;

const RAD = Math.PI / 180;
const CASI = 1e-9;

interface Medido {
  v: P2;
  /**
   * Where the arrow starts: the point that was read, or the origin if there is none.
   */
  P: P2;
  u: string;
  m: number;
  /** Null when the vector has no direction. */
  dir: { th: number; uni: P2; rumbo: string } | null;
}

function mide(lab: VectoresLab): Medido {
  const { v, de, u } = leeV(lab, 'a', 2);
  const [x, y] = v as P2;
  const m = Math.hypot(x, y);
  const d = Vectores.direccion(v);
  // The division by m happens only when there is a direction, so a null vector never yields NaN
  // components.
  const dir = d.ok && {
    th: d.angulo,
    uni: [x / m, y / m] as P2,
    rumbo: `${d.rumbo} (azimut ${Vectores.grados(d.azimut)})`,
  };
  return { v: [x, y], P: (de as P2 | null) ?? [0, 0], u, m, dir: dir || null };
}

function fichas({ v, u, m, dir }: Medido): ChipLab[] {
  const mod = cifTex(m) + uT(u);
  return [
    ficha('|A|', mod, 'ok'),
    dir ? ficha('θ', gradosTex(dir.th)) : fichaTxt('θ', 'no definido (vector nulo)'),
    ficha('componentes', vtex(v, u)),
    dir ? ficha('unitario', vtex(dir.uni)) : fichaTxt('unitario', 'no existe (vector nulo)'),
    dir ? ficha('forma polar', `${mod}\\ \\angle\\ ${gradosTex(dir.th)}`) : fichaTxt('forma polar', '—'),
    ...(dir ? [fichaTxt('rumbo', dir.rumbo)] : []),
  ];
}

/**
 * A negative number needs its parentheses, or the square would seem to leave the sign out:
 * (−0.6)².
 */
const alCuadrado = (x: number): string => (x < 0 ? `(${cif(x, 4)})²` : `${cif(x, 4)}²`);

function pasos({ v: [x, y], u, m, dir }: Medido): PasoLab[] {
  const modulo: PasoLab = {
    tex: `|\\vec{A}| = \\sqrt{A_x^2 + A_y^2} = \\sqrt{${TexFmt.base(x)}^2 + ${TexFmt.base(y)}^2} = \\sqrt{${cifTex(x * x + y * y)}} = ${cifTex(m)}${uT(u)}`,
    nota:
      x && y
        ? 'Teorema de Pitágoras con las componentes como catetos: por eso el codo del dibujo lleva su escuadra.'
        : 'Teorema de Pitágoras con las componentes como catetos: con una de ellas a 0, el módulo es lo que mide la otra.',
  };
  // The remaining steps use the angle or divide by m, so the null vector ends here with an
  // explanation.
  if (!dir) {
    return [
      modulo,
      {
        txt: 'A es el vector nulo: tiene módulo 0, pero no tiene dirección (θ no está definido) ni vector unitario.',
      },
    ];
  }
  const {
    th,
    uni: [ux, uy],
  } = dir;
  // Added from the full components and rounded only when shown, so the check comes out as 1
  // although the squares beside it are rounded.
  const suma = ux * ux + uy * uy;
  return [
    modulo,
    {
      tex: `\\theta = \\operatorname{atan2}(A_y,\\ A_x) = \\operatorname{atan2}(${cifTex(y)},\\ ${cifTex(x)}) = ${gradosTex(th)}`,
      nota: 'Se mide desde el eje x positivo, en sentido antihorario (0° a 360°). atan2 respeta el cuadrante; arctan(Ay/Ax) a secas falla en el 2.º y el 3.º.',
    },
    {
      tex: `\\hat{u} = \\frac{\\vec{A}}{|\\vec{A}|} = \\frac{1}{${cifTex(m)}}\\,${vtex([x, y])} = ${vtex([ux, uy])}`,
      nota: `El vector unitario tiene la misma dirección y módulo 1. Comprobación: ${alCuadrado(ux)} + ${alCuadrado(uy)} = ${cif(suma, 4)}.`,
    },
    {
      tex: `A_x = |\\vec{A}|\\cos\\theta = ${cifTex(m)}\\cos ${gradosTex(th)} = ${cifTex(x)}${uT(u)},\\quad A_y = |\\vec{A}|\\sen\\theta = ${cifTex(m)}\\sen ${gradosTex(th)} = ${cifTex(y)}${uT(u)}`,
      nota: 'Ida y vuelta: de polar a componentes.',
    },
    {
      tex: `\\vec{A} = ${cifTex(x)}\\,\\hat{\\imath} + ${par(y)}\\,\\hat{\\jmath} = ${cifTex(m)}\\ \\angle\\ ${gradosTex(th)}`,
      nota: 'Las tres formas de escribir el mismo vector: componentes, vectores unitarios î y ĵ, y polar. Y las tres dicen lo mismo: módulo, dirección y sentido.',
    },
  ];
}

/** Of the arc that shows the direction. */
const radioDe = ({ v, m }: Medido): number => Math.max(0.4 * tallaDe(v), 0.25 * m);

/** Where that arc reaches farthest, quarter by quarter. */
function alcance(A: Medido): P2[] {
  const r = radioDe(A);
  const [x, y] = A.P;
  // The arc starts at 0° and turns anticlockwise, so these are its top, left and bottom points, in
  // the order it meets them.
  const lados: P2[] = [
    [x, y + r],
    [x - r, y],
    [x, y - r],
  ];
  // One point for each full quarter turned: 200° gives 2, the top and the left, and below 90°
  // there are none. A null vector counts as 0°.
  return lados.slice(0, Math.floor((A.dir?.th ?? 0) / 90));
}

function dibujo(A: Medido, T: Paleta, conUnitario: boolean): ObjetoPlano[] {
  const { v, P, u, m, dir } = A;
  const [x, y] = v;
  const punta = mas(P, v);
  const talla = tallaDe(v);
  // The component arrows start at P and the dashed lines close the rectangle at the tip, so the
  // whole figure moves with the starting point.
  const objetos = [
    flecha('A', P, v, T.a, 'A', { grosor: 3.2 }),
    punteada('cx', [punta[0], P[1]], punta, T.g, 'componentes', 'componentes'),
    punteada('cy', [P[0], punta[1]], punta, T.g, 'componentes', 'componentes'),
    flecha('Ax', P, [x, 0], T.ejes.x, `Aₓ = ${cif(x, 4)}`, { grosor: 2 }),
    flecha('Ay', P, [0, y], T.ejes.y, `Aᵧ = ${cif(y, 4)}`, { grosor: 2 }),
    texto('tA', punta, `A = ${comp(v, u)}`, T.a, { colocar: 'punta', de: P }),
  ];
  // A component that is tiny beside the length leaves no visible corner; comparing with m makes
  // the test hold at any scale.
  if (Math.min(Math.abs(x), Math.abs(y)) > CASI * m) {
    // The mark follows the shorter component but keeps a minimum size: (3, 4) gives 0.48, while
    // (10, 0.5) would give 0.08 and is raised to about 0.4.
    const s = Math.max(0.16 * Math.min(Math.abs(x), Math.abs(y)), 0.04 * m);
    // It sits at the end of the x component, and the signs turn it inwards in all four quadrants.
    objetos.push(angRecto('rec', [punta[0], P[1]], [0, Math.sign(y)], [-Math.sign(x), 0], s, T.g));
  }
  if (!dir) return objetos;
  const medio = (dir.th / 2) * RAD;
  // Both factors are larger than those of radioDe, 0.5 against 0.4 and 0.3 against 0.25, so the
  // label stays outside the arc.
  const lejos = Math.max(0.5 * talla, 0.3 * m);
  objetos.push(
    arcoDirector('arc', P, 0, dir.th, radioDe(A), T.x),
    texto('tth', mas(P, [Math.cos(medio), Math.sin(medio)], lejos), `θ = ${cif(dir.th, 4)}°`, T.x),
  );
  if (conUnitario) {
    objetos.push(flecha('u', P, dir.uni, T.c, 'û (módulo 1)', { grosor: 2.2, estilo: 'dash' }));
  }
  return objetos;
}

export function uno(lab: VectoresLab, T: Paleta): ResultadoLab {
  const A = mide(lab);
  const conUnitario = lab.val('uver') === '1';
  // Start, tip and the far points of the arc; with the two ends alone, a wide arc could stick out
  // of the view.
  const aVer = [A.P, mas(A.P, A.v), ...alcance(A)];
  // beside a much shorter vector it would be all that is seen
  if (conUnitario && A.dir && A.m > 0.1) aVer.push(mas(A.P, A.dir.uni));
  return {
    resultados: fichas(A),
    pasos: pasos(A),
    objetos: dibujo(A, T, conUnitario),
    vista: vistaPara(aVer),
    ...(A.u && { nota: `El dibujo está en ${A.u}: cada unidad de los ejes es 1${uTxt(A.u)}.` }),
  };
}
