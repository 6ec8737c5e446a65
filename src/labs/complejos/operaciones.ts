/*
 * Works out a sum, difference, product or quotient of two complex numbers and explains it step by
 * step. `operaciones` reads both fields, picks a function from a table by the selected key, and
 * gets back the result, its steps and any extra arrows. It then adds what the four cases share:
 * the arrows of operands and result, their names, the chips and the window. Results are rid of
 * rounding residue before they are written or drawn, so chips, steps and arrow agree.
 */
import { Complejos } from '../../math/algebra/complejos';
import type { ChipLab, ObjetoPlano, PasoLab, ResultadoLab } from '../../regions/lab';
import type { Colores } from '../comun';
import type { ComplejosLab } from '.';
import { nombra, vector, vistaPara } from './dibuja';
import {
  base,
  equivale,
  grados,
  par,
  paren,
  parGrados,
  polarTxt,
  real,
  reduce,
  sinRestos,
  solo,
  sumando,
  vale,
  type Z,
  zcampo,
  ztex,
  ztxt,
  zvale,
} from './escribe';

const { C, conjugado, entre, limpio, modulo, opuesto, polar, por, resta, suma } = Complejos;

interface Operacion {
  r: Z;
  pasos: PasoLab[];
  /** What shows the operation beside the two numbers and the result. */
  objetos: ObjetoPlano[];
}

const TRASLADO = { estilo: 'dash', grosor: 1.4 } as const;

function sumaDe(z1: Z, z2: Z, T: Colores): Operacion {
  // The operands set the scale below which a part counts as zero: with a largest modulus of 5,
  // about 4.4e-15. Without this, parts that cancel could show up as tiny decimals.
  const r = sinRestos(suma(z1, z2), z1, z2);
  // Each operand is redrawn from the other's tip, so both dashed arrows end at the sum: 3+4i and
  // 1−2i meet at 4+2i.
  const traslado = { ...TRASLADO, grupo: 'traslacion', leyenda: false };
  return {
    r,
    pasos: [
      { tex: `z_1 + z_2 = ${paren(z1)} + ${paren(z2)}` },
      {
        tex: `= (${real(z1.re)} + ${par(z2.re)}) + (${real(z1.im)} + ${par(z2.im)})\\,i`,
        nota: 'Se suman las partes reales entre sí y las imaginarias entre sí. En el plano: la diagonal del paralelogramo.',
      },
      { tex: zvale(r) },
    ],
    objetos: [
      vector('z2t', z2, T.b, { desde: z1, nombre: 'traslaciones cabeza-cola', ...traslado }),
      vector('z1t', z1, T.a, { desde: z2, ...traslado }),
    ],
  };
}

/**
 * The opposite of z₂ starts at the tip of z₁ and so ends at the result: 3+4i with −1+2i leads to
 * 2+6i.
 */
function restaDe(z1: Z, z2: Z, T: Colores): Operacion {
  const r = sinRestos(resta(z1, z2), z1, z2);
  return {
    r,
    pasos: [
      { tex: `z_1 - z_2 = ${paren(z1)} - ${paren(z2)}` },
      {
        tex: `= (${real(z1.re)} - ${par(z2.re)}) + (${real(z1.im)} - ${par(z2.im)})\\,i`,
        nota: 'Restar z₂ es sumar su opuesto −z₂ (a trazos desde la punta de z₁).',
      },
      { tex: zvale(r) },
    ],
    objetos: [vector('z2n', opuesto(z2), T.b, { desde: z1, nombre: '−z₂', ...TRASLADO })],
  };
}

/** Moduli and arguments say the same more quickly. Zero has no argument. */
function enPolar(z1: Z, z2: Z): PasoLab[] {
  const [p, q] = [polar(z1), polar(z2)];
  if (p.r === 0 || q.r === 0) return [];
  const S = limpio(p.grados + q.grados);
  // Tells whether the summed angle left (−180°, 180°]: 170° + 100° = 270° becomes −90°, and the
  // note then mentions the turn. The tolerance absorbs rounding and matches the one in `equivale`.
  const vueltas = Math.abs(reduce(S) - S) > 1e-9;
  return [
    {
      tex: `\\text{En polar: }\\ |z_1 z_2| = ${real(p.r)} \\cdot ${real(q.r)} ${vale(p.r * q.r)},\\quad \\theta = ${parGrados(p.grados)} + ${parGrados(q.grados)} = ${grados(S)}${equivale(S)}`,
      nota: `Los módulos se multiplican y los argumentos se suman${vueltas ? ' (y se reducen a (−180°, 180°] restando o sumando 360°).' : '.'}`,
    },
  ];
}

function productoDe(z1: Z, z2: Z): Operacion {
  const [{ re: a, im: b }, { re: c, im: d }] = [z1, z2];
  // What cancels here are the partial products, so they set the noise scale and not the operands.
  // The two extra values only carry those products in pairs. For 3+4i and 1−2i they are 3, −8 and
  // −6, 4, which give 11 − 2i.
  const r = sinRestos(por(z1, z2), C(a * c, b * d), C(a * d, b * c));
  // Each part becomes a complex number of its own, so that `sumando` can write its sign, its i and
  // its parentheses.
  const z = { a: C(a), bi: C(0, b), c: C(c), di: C(0, d) };
  return {
    r,
    pasos: [
      { tex: `z_1 \\cdot z_2 = ${paren(z1)} \\cdot ${paren(z2)}` },
      {
        tex: `= ${[
          [z.a, z.c],
          [z.a, z.di],
          [z.bi, z.c],
          [z.bi, z.di],
        ]
          .map((dos) => dos.map((x) => sumando(x)).join(' \\cdot '))
          .join(' + ')}`,
        nota: 'Se multiplica término a término (distributiva) y se usa i² = −1.',
      },
      { tex: `= (${real(a * c)} - ${par(b * d)}) + (${real(a * d)} + ${par(b * c)})\\,i ${zvale(r)}` },
      ...enPolar(z1, z2),
    ],
    objetos: [],
  };
}

function cocienteDe(z1: Z, z2: Z): Operacion {
  const r = Complejos.limpiaZ(entre(z1, z2));
  // This numerator serves the written steps; the result above comes from `entre`. No partial
  // product exceeds |z₁||z₂|, which makes that a fitting noise scale. For 3+4i over 1−2i the step
  // shows (−5+10i)/5, and the result is −1+2i.
  const arriba = sinRestos(por(z1, conjugado(z2)), C(modulo(z1) * modulo(z2)));
  const { re: c, im: d } = z2;
  const abajo = c * c + d * d;
  return {
    r,
    pasos: [
      {
        tex: `\\frac{z_1}{z_2} = \\frac{${ztex(z1)}}{${ztex(z2)}} \\cdot \\frac{${ztex(conjugado(z2))}}{${ztex(conjugado(z2))}}`,
        nota: 'Se multiplica arriba y abajo por el conjugado del denominador para que abajo quede un número real: z·z̄ = |z|².',
      },
      { tex: `= \\frac{${ztex(arriba)}}{${base(c)}^2 + ${base(d)}^2} = \\frac{${ztex(arriba)}}{${real(abajo)}}` },
      { tex: zvale(r) },
    ],
    objetos: [],
  };
}

const OPERACIONES = { suma: sumaDe, resta: restaDe, producto: productoDe, cociente: cocienteDe };

const SIN_ARGUMENTO = '0 no tiene dirección';

/** What a result is in polar form. */
function fichas(r: Z): ChipLab[] {
  // A result of zero, such as z − z, keeps its modulus chip but gets a sentence for the angle and
  // no polar chip.
  const p = polar(r);
  return [
    { rot: 'resultado', tex: solo(zvale(r)), copia: zcampo(r), clase: 'ok' },
    { rot: '|z|', tex: solo(vale(p.r)) },
    p.r === 0 ? { rot: 'θ', txt: SIN_ARGUMENTO } : { rot: 'θ', tex: grados(p.grados) },
    ...(p.r === 0 ? [] : [{ rot: 'polar', txt: polarTxt(r) }]),
  ];
}

/** Two numbers, and what their sum, difference, product or quotient looks like in the plane. */
export function operaciones(lab: ComplejosLab, T: Colores): ResultadoLab {
  const [z1, z2] = [lab.complejo('z1'), lab.complejo('z2')];
  const { r, pasos, objetos } = OPERACIONES[lab.val('op') || 'suma'](z1, z2, T);
  // The sum is counted in the window whichever operation is chosen, so the view always has room
  // for it.
  return {
    resultados: fichas(r),
    pasos,
    objetos: [
      vector('z1', z1, T.a, { nombre: 'z₁' }),
      vector('z2', z2, T.b, { nombre: 'z₂' }),
      ...objetos,
      vector('res', r, T.c, { nombre: 'resultado', grosor: 3 }),
      nombra('r1', z1, 'z₁', T.a),
      nombra('r2', z2, 'z₂', T.b),
      nombra('rr', r, ztxt(r), T.c),
    ],
    vista: vistaPara([z1, z2, r, suma(z1, z2)]),
  };
}
