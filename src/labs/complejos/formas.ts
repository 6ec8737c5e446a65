/*
 * Turns one complex number into the chips, worked steps and drawing of its tab. `formas` reads the
 * field and the digit count once and hands the same pair to the chip and step builders, which each
 * work out the polar form again for themselves. The digit count shapes only the written results;
 * the drawing's labels keep their own precision. Zero needs its own path in all three outputs,
 * because it has no argument: chips, steps and arc each test `r === 0`.
 */
import { Complejos } from '../../math/algebra/complejos';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, linea } from '../comun';
import type { ComplejosLab } from '.';
import { arco, nombra, vector, vistaPara } from './dibuja';
import { base, entero, girado, grados, radianes, raizDe, real, signo, type Z, zcampo, ztxt, zvale } from './escribe';

const { cif, cifTex } = LabRegion;
const { conjugado, inverso, polar } = Complejos;

const [MIN_CIFRAS, MAX_CIFRAS] = [2, 10];

const SIN_DIRECCION =
  'z = 0 no tiene argumento: es el único complejo sin dirección. Las formas polar, trigonométrica y exponencial no se escriben, y no tiene inverso.';

function pasosDe(z: Z, n: number): PasoLab[] {
  const { re: a, im: b } = z;
  const { r, theta, grados: g } = polar(z);
  const pasos: PasoLab[] = [
    {
      tex: `|z| = \\sqrt{a^2 + b^2} = \\sqrt{${base(a, n)}^2 + ${base(b, n)}^2} = ${raizDe(a * a + b * b, r, n)}`,
      nota: 'El módulo es la longitud del vector (Pitágoras).',
    },
  ];
  // The steps after this one write an angle, so zero leaves with the modulus and the explanation
  // only.
  if (r === 0) return [...pasos, { txt: SIN_DIRECCION }];
  const [G, es] = [grados(g, n), signo(g, n)];
  const R = r === 1 ? '' : real(r, n);
  // The return trip from polar earns an equals sign only if both the angle and the component are
  // written whole. For 1+i the angle is 45° and both parts get "=". For 3+4i the angle is rounded,
  // so even the whole parts 3 and 4 get "≈".
  const da = (x: number): string => (es === '=' && entero(x, n) ? '=' : es === '=' ? '\\approx' : es);
  return [
    ...pasos,
    {
      tex: `\\theta = \\operatorname{atan2}(b, a) = \\operatorname{atan2}(${real(b, n)}, ${real(a, n)}) ${es} ${G} = ${radianes(theta, n)}\\ \\text{rad}`,
      nota: 'atan2 mira los signos de a y b para dar el cuadrante correcto; arctan(b/a) a secas se equivoca en el 2.º y 3.º cuadrantes. Se da en (−180°, 180°].',
    },
    {
      tex: `a = r\\cos\\theta = ${R}\\cos(${G}) ${da(a)} ${real(a, n)},\\quad b = r\\operatorname{sen}\\theta = ${R}\\operatorname{sen}(${G}) ${da(b)} ${real(b, n)}`,
      nota: 'El camino de vuelta: de polar a binómica.',
    },
    {
      tex: `e^{i\\theta} = ${girado('\\theta')} \\;\\Rightarrow\\; z = r(${girado('\\theta')}) = r\\,e^{i\\theta}`,
      nota: 'Identidad de Euler: por eso la forma trigonométrica y la exponencial son la misma cosa. En la exponencial θ va en radianes.',
    },
  ];
}

function fichas(z: Z, n: number): ChipLab[] {
  const { r, theta, grados: g } = polar(z);
  const binomica = { rot: 'binómica', tex: `z ${zvale(z, n)}`, copia: zcampo(z) };
  const conjugada = { rot: 'conjugado', tex: `\\bar z ${zvale(conjugado(z), n)}`, copia: zcampo(conjugado(z)) };
  // Returning here keeps zero away from `inverso` below and from the forms that need an angle.
  if (r === 0) {
    return [
      binomica,
      { rot: 'polar', txt: '0 (sin argumento: no tiene dirección)' },
      conjugada,
      { rot: 'inverso', txt: 'no existe (z = 0)' },
    ];
  }
  const [R, G] = [real(r, n), grados(g, n)];
  const aprox = R.includes('sqrt') ? ` \\approx ${cifTex(r, n)} \\,\\angle\\, ${G}` : '';
  // An empty factor means a modulus written as 1, so i reads cos + i sen and not 1[cos + i sen].
  // The chips below test it for truth.
  const factor = R === '1' ? '' : R;
  const z1 = Complejos.limpiaZ(inverso(z));
  return [
    binomica,
    { rot: 'polar', tex: `z = ${R} \\,\\angle\\, ${G}${aprox}` },
    {
      rot: 'trigonométrica',
      tex: factor ? `z = ${factor}\\left[${girado(`(${G})`)}\\right]` : `z = ${girado(`(${G})`)}`,
    },
    { rot: 'exponencial', tex: `z = ${factor && `${factor}\\,`}e^{${radianes(theta, n)}\\,i}` },
    conjugada,
    { rot: 'inverso', tex: `z^{-1} ${zvale(z1, n)}`, copia: zcampo(z1) },
  ];
}

/**
 * The two segments close a rectangle with the axes: for 3+4i they run from (3, 0) and from (0, 4)
 * to (3, 4). Both belong to one group, and the first alone carries its name.
 */
function componentes({ re: a, im: b }: Z, color: string): ObjetoPlano[] {
  const suyo = { grosor: 1.2, estilo: 'dot', grupo: 'componentes', leyenda: false } as const;
  return [
    linea(
      'cx',
      [
        [a, 0],
        [a, b],
      ],
      color,
      { ...suyo, nombre: 'componentes a y b' },
    ),
    linea(
      'cy',
      [
        [0, b],
        [a, b],
      ],
      color,
      suyo,
    ),
  ];
}

/** One number in its four forms. */
export function formas(lab: ComplejosLab, T: Colores): ResultadoLab {
  const z = lab.complejo('z');
  // A reading of 0, or any other falsy one, becomes 4 before the limits apply; 1 is then raised to
  // 2 and 15 lowered to 10.
  const n = Math.min(MAX_CIFRAS, Math.max(MIN_CIFRAS, lab.entero('cifras', true) || 4));
  const { r, theta, grados: g } = polar(z);
  // The radius follows the modulus, so the arc keeps its proportion to the arrow: 1.4 for 3+4i.
  // The sweep is the signed angle in radians, while the label shows degrees.
  const angulo = r === 0 ? [] : arco('arc', 0.28 * r, 0, theta, `θ = ${cif(g, 4)}°`, T.b);
  return {
    resultados: fichas(z, n),
    pasos: pasosDe(z, n),
    objetos: [
      vector('z', z, T.a, { nombre: 'z', grosor: 2.8 }),
      ...componentes(z, T.s),
      ...angulo,
      nombra('rz', z, ztxt(z), T.a),
    ],
    vista: vistaPara([z]),
  };
}
