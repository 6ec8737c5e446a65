/*
 * Cuts a cone with a plane and shows the section in three dimensions. The two angles and the
 * distance are read and checked, `corte` names the section and gives its points and the extents to
 * draw, and from these come two surfaces and a line for the charting package. The chips and steps
 * explain the result by comparing β with α.
 */
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { escena } from '../comun';
import type { ConicasLab } from '.';
import { corte } from './corte';
import type { Tinta } from './tinta';

const { cifTex } = LabRegion;

const COMPARA =
  'Compara β (el plano con el eje) con α (la abertura): β = 90° corta en redondo (circunferencia); β > α corta todas las generatrices de UNA hoja y sale una curva cerrada (elipse); β = α es paralelo a una generatriz y la curva no se cierra (parábola); β < α corta las DOS hojas (hipérbola, dos ramas).';
const DANDELIN =
  'Dandelin (1822): las esferas inscritas en el cono y tangentes al plano lo tocan justo en los FOCOS, y los planos de sus círculos de contacto cortan al plano en las DIRECTRICES. De ahí sale la excentricidad.';
const POR_EL_EJE =
  'Con β = 0° el plano contiene al eje, valga d lo que valga: siempre corta al cono en dos generatrices.';

/**
 * Both ends of the colour scale have the same colour, so the surface is plain instead of shaded by
 * height.
 */
const superficie = (nombre: string, color: string, opacity: number, [x, y, z]: readonly number[][][]) => ({
  type: 'surface',
  name: nombre,
  x,
  y,
  z,
  opacity,
  colorscale: [
    [0, color],
    [1, color],
  ],
  showscale: false,
  hoverinfo: 'skip',
});

/** Points in rows, as the charting package takes a surface. */
const malla = (n: number, m: number, en: (i: number, j: number) => readonly [number, number, number]): number[][][] =>
  [0, 1, 2].map((eje) =>
    Array.from({ length: n + 1 }, (_, i) => Array.from({ length: m + 1 }, (_, j) => en(i / n, j / m)[eje]!)),
  );

export function cono(lab: ConicasLab, T: Tinta): ResultadoLab {
  const [alfa, beta, d] = [lab.numeroEn('alfa', '°'), lab.numeroEn('beta', '°'), lab.numero('d')];
  // Written as a negation so that NaN is refused too. Both limits are excluded: at 0° the cone
  // shrinks to its axis, and at 90° it flattens into a plane. β may reach both of its own limits.
  if (!(alfa > 0 && alfa < 90)) throw new Error('α (la abertura del cono) va entre 0° y 90°.');
  if (!(beta >= 0 && beta <= 90)) throw new Error('β (la inclinación del plano con el eje) va entre 0° y 90°.');
  const { nombre, degenerada, e, H, alto, linea, a, b } = corte(alfa, beta, d);
  // Half the width of the plane: 30 % beyond the cone's rim, whose radius is H·tan α, and at least
  // 2 so that a narrow cone still gets a visible plane. With H = 4 and α = 45° it is 5.2.
  const ancho = Math.max(1.3 * H * Math.tan(a), 2);
  // Angles that differ by less than 1e-9 degrees count as equal, so rounding in an evaluated
  // expression does not turn «=» into «<» or «>».
  const signo = Math.abs(beta - alfa) < 1e-9 ? '=' : beta > alfa ? '>' : '<';
  const trazas = [
    superficie(
      'cono',
      '#8fa9d9',
      0.35,
      malla(40, 40, (i, j) => {
        // `i` runs from 0 to 1, so z goes from −H to H and both sheets form one surface. The
        // middle row, i = 0.5, has radius 0 and is the vertex.
        const z = H * (2 * i - 1);
        const r = Math.abs(z) * Math.tan(a);
        return [r * Math.cos(2 * Math.PI * j), r * Math.sin(2 * Math.PI * j), z];
      }),
    ),
    superficie(
      'plano',
      '#e3a35b',
      0.4,
      malla(1, 1, (i, j) => {
        // A flat surface needs only its four corners. The plane runs along y and along (sin β, 0,
        // cos β): β = 90° gives the horizontal plane z = d, and β = 0° gives x = 0, which holds
        // the axis whatever d is.
        const v = alto * (2 * j - 1);
        return [v * Math.sin(b), ancho * (2 * i - 1), d + v * Math.cos(b)];
      }),
    ),
    {
      type: 'scatter3d',
      mode: 'lines',
      name: nombre,
      x: linea.map((p) => p?.[0] ?? null),
      y: linea.map((p) => p?.[1] ?? null),
      z: linea.map((p) => p?.[2] ?? null),
      line: { width: 7, color: T.foco },
      connectgaps: false,
    },
  ];
  // The eccentricity is cos β / cos α, so β = 60° with α = 30° gives 0.5 / 0.866 ≈ 0.57735, an
  // ellipse. For a degenerate cut the chip shows a dash instead of that quotient.
  return {
    resultados: [
      { rot: 'el corte es', txt: nombre, clase: degenerada ? 'warn' : 'ok' },
      { rot: 'α (cono)', tex: TexFmt.grados(alfa, 4) },
      { rot: 'β (plano)', tex: TexFmt.grados(beta, 4) },
      {
        rot: 'excentricidad',
        tex: degenerada ? '\\text{— (degenerada)}' : `e = \\dfrac{\\cos\\beta}{\\cos\\alpha} = ${cifTex(e, 5)}`,
      },
    ],
    pasos: [
      { txt: COMPARA, tex: `\\beta = ${TexFmt.grados(beta, 4)} ${signo} \\alpha = ${TexFmt.grados(alfa, 4)}` },
      { txt: DANDELIN, tex: 'e = \\dfrac{\\cos\\beta}{\\cos\\alpha}' },
    ],
    ...(beta === 0 && { nota: POR_EL_EJE }),
    escena3d: escena(trazas, { ejes: false, iguales: true, ojo: [1.15, 1.08, 0.5] }),
  };
}
