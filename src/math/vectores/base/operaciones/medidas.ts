import { sinRuido } from '../../../../core/numerico/ruido';
import { leeAngulo } from '../angulo';
import { dot, modulo, R3 } from '../aritmetica';
import { directores } from '../cuentas';
import { type Direccion, direccion as direccionDe, GRADO, ORDINALES } from '../direccion';
import { conU, grados, gradosTex, tex, vTex } from '../escribe';
import { rotuloTex } from '../nombre';
import { proyecta, type Relacion } from '../pareja';
import { normaliza } from '../texto';
import type { LecturaVector, PasoOperacion } from '../tipos';
import { type Argumento, comoVector, dos, nombres, type OpcionesOperacion } from './argumentos';
import {
  barras,
  conUTex,
  enU,
  raizDeCuadrados,
  resEscalar,
  resVector,
  type Salida,
  suModulo,
  type ValorDeEscalar,
  type ValorDeVector,
  vectorTex,
} from './resultado';

type Args = readonly Argumento[];

function uno(args: Args, op: OpcionesOperacion): { A: string; a: LecturaVector; tA: string } {
  const [A] = nombres(op, 1) as [string];
  return { A, a: comoVector(args[0], op, A), tA: rotuloTex(A) };
}

export function deModulo(args: Args, op: OpcionesOperacion): ValorDeEscalar & Salida {
  const { a, tA } = uno(args, op);
  const valor = suModulo(a);
  const r = { ...resEscalar(modulo(a.comps), a.dim, a.unidad), valor, legible: conU(valor, a.unidad) };
  return {
    ...r,
    pasos: [
      {
        titulo: 'Pitágoras con las componentes',
        tex: `${barras(tA)} = ${raizDeCuadrados(a.valores)} = ${conUTex(r.valor, a.unidad)}`,
        nota: 'Las componentes son los catetos: por eso el codo del dibujo lleva su escuadra. Y el módulo va en la misma unidad que las componentes.',
      },
    ],
  };
}

export function unitario(args: Args, op: OpcionesOperacion): ValorDeVector & Salida {
  const { A, a, tA } = uno(args, op);
  const m = modulo(a.comps);
  if (!(m > 0)) {
    throw new Error('El vector nulo no tiene dirección: su vector unitario no existe (no es ⟨0; 0⟩).');
  }
  const r = resVector(
    a.comps.map((x) => x / m),
    null,
    null,
    '',
  );
  const u = rotuloTex(A).replace('\\vec', '\\hat');
  return {
    ...r,
    pasos: [
      {
        titulo: 'Dividir entre el módulo',
        tex: `${u} = \\frac{${tA}}{${barras(tA)}} = \\frac{1}{${conUTex(suModulo(a), a.unidad)}}\\,${vectorTex(a.valores, a.unidad)} = ${vTex(r.valores)}`,
      },
      {
        titulo: 'Comprobación',
        tex: `${barras(u)} = ${raizDeCuadrados(r.valores, 4)} = ${tex(r.modulo)}`,
        nota: 'Un unitario no lleva unidad: la unidad se fue al dividir entre el módulo.',
      },
    ],
  };
}

type ResultadoDireccion = Direccion & Salida & { resultado: number; valor: number; unidad: '°' };
type ResultadoCosenos = Salida &
  Record<'alfa' | 'beta' | 'gamma', number> & {
    resultado: number[];
    angulos: number[];
    cosenos: number[];
    unidad: '°';
  };

function pasosDeCuadrante(d: Direccion, [x, y]: readonly number[]): PasoOperacion[] {
  if (d.eje) {
    return [
      {
        titulo: 'Sobre un eje',
        txt: `Una componente vale cero: el ángulo es ${grados(d.angulo)} sin hacer cuentas.`,
      },
    ];
  }
  const regla = d.regla.replace('θ = ', '').replace('°', '^{\\circ}').replace('−', '-');
  const vuelta = d.anguloConSigno < 0 ? ' (+ 360°)' : '';
  return [
    {
      titulo: 'El ángulo de referencia',
      tex: `\\alpha = \\tan^{-1}\\left|\\frac{A_y}{A_x}\\right| = \\tan^{-1}\\left|\\frac{${tex(y)}}{${tex(x)}}\\right| = ${gradosTex(d.alfa)}`,
      nota: `α es el ángulo agudo con el eje x. La calculadora da tan⁻¹(Aᵧ/Aₓ) = ${grados(Math.atan(y! / x!) * GRADO)}, que solo es la dirección en el primer cuadrante (y en el cuarto, con signo).`,
    },
    {
      titulo: 'El cuadrante',
      tex: `\\theta = ${regla.replace('α', gradosTex(d.alfa))} = ${gradosTex(d.angulo)}`,
      nota: `Regla del ${ORDINALES[d.cuadrante]} cuadrante: ${d.regla}. Es lo mismo que atan2(Aᵧ, Aₓ) = ${grados(d.anguloConSigno)}${vuelta}.`,
    },
  ];
}

export function direccion(args: Args, op: OpcionesOperacion): ResultadoDireccion | ResultadoCosenos {
  const { A, a } = uno(args, op);
  if (a.n === 3) return cosenos([a], op);
  const d = direccionDe(a.comps);
  if (!d.ok) throw new Error(d.error);
  return {
    ...d,
    resultado: d.angulo,
    valor: d.angulo,
    unidad: '°',
    pasos: [
      { titulo: 'Paso 0', txt: `${A} = ${a.legible} está ${d.enPalabras}.` },
      ...pasosDeCuadrante(d, a.valores),
      {
        titulo: 'En rumbo y azimut',
        txt: `Rumbo ${d.rumbo} (${d.respecto}), azimut ${grados(d.azimut)} (desde el norte, en el sentido del reloj).`,
      },
    ],
  };
}

const GRIEGAS = ['\\alpha', '\\beta', '\\gamma'];

export function cosenos(args: Args, op: OpcionesOperacion): ResultadoCosenos {
  const { a } = uno(args, op);
  const v = R3(a.comps);
  const d = directores(v);
  if (!d) throw new Error('El vector nulo no tiene dirección: sus ángulos directores no existen.');
  const { cosenos: cos, angulos } = d;
  const [alfa, beta, gamma] = angulos as [number, number, number];
  const valores = R3(a.valores);
  return {
    resultado: angulos,
    angulos,
    cosenos: cos,
    alfa,
    beta,
    gamma,
    unidad: '°',
    legible: `α = ${grados(alfa)}, β = ${grados(beta)}, γ = ${grados(gamma)}`,
    pasos: [
      {
        titulo: 'Cada componente entre el módulo',
        tex: cos
          .map((c, i) => `\\cos${GRIEGAS[i]} = \\frac{${tex(valores[i])}}{${tex(suModulo(a))}} = ${tex(c)}`)
          .join(',\\quad '),
      },
      { titulo: 'Los ángulos', tex: angulos.map((g, i) => `${GRIEGAS[i]} = ${gradosTex(g)}`).join(',\\quad ') },
      {
        titulo: 'Comprobación',
        tex: `${GRIEGAS.map((g) => `\\cos^{2}${g}`).join(' + ')} = ${tex(dot(cos, cos))}`,
        nota: 'Siempre da 1: son las componentes del vector unitario.',
      },
    ],
  };
}

export type RelacionDicha =
  'paralelos, mismo sentido' | 'paralelos, sentidos opuestos' | 'perpendiculares' | 'ángulo agudo' | 'ángulo obtuso';

const DICHA: Partial<Record<Relacion, RelacionDicha>> = {
  paralelos: 'paralelos, mismo sentido',
  antiparalelos: 'paralelos, sentidos opuestos',
  perpendiculares: 'perpendiculares',
};

export function angulo(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
): Salida & { resultado: number; valor: number; unidad: '°'; cos: number; relacion: RelacionDicha } {
  const {
    noms: [A, B],
    par,
    tA,
    tB,
  } = dos(args, op, avisos, 'El ángulo es entre dos vectores.');
  const { angulo: theta, cos, relacion } = par;
  if (theta === null) {
    throw new Error(`Con el vector nulo el ángulo no existe: ${par.modulos[0] > 0 ? B : A} no tiene dirección.`);
  }
  return {
    resultado: theta,
    valor: theta,
    unidad: '°',
    legible: grados(theta),
    cos,
    relacion: DICHA[relacion] ?? (theta < 90 ? 'ángulo agudo' : 'ángulo obtuso'),
    pasos: [
      {
        titulo: 'Por el producto punto',
        tex: `\\cos\\theta = \\frac{${tA} \\cdot ${tB}}{${barras(tA)}\\,${barras(tB)}} = ${tex(cos)} \\;\\Rightarrow\\; \\theta = ${gradosTex(theta)}`,
        nota: 'θ va de 0° a 180°: el ángulo entre dos flechas puestas con el mismo origen. Entre 10° y 350° son 20°, no 340°.',
      },
    ],
  };
}

export function proyeccion(
  args: Args,
  op: OpcionesOperacion,
  avisos: string[],
): ValorDeVector &
  Salida & { escalar: number; escalarValor: number; legibleEscalar: string; perpendicular: ValorDeVector } {
  const {
    noms: [A, B],
    a,
    b,
    tA,
    tB,
  } = dos(args, op, avisos, 'La proyección es de un vector sobre otro: proy de A sobre B.');
  if (!(modulo(b.comps) > 0)) throw new Error('No se puede proyectar sobre el vector nulo: no tiene dirección.');
  const { escalar, proy: sombra, perp, resto } = proyecta(a.comps, b.comps);
  const enA = (si: readonly number[]): ValorDeVector => resVector(si, a.dim, a.unit, a.unidad);
  const r = enA(sombra);
  const perpendicular = enA(perp);
  const escalarValor = enU(escalar, a.unit);
  const AB = `${tA} \\cdot ${tB}`;
  const proy = `\\operatorname{proy}_{${tB}}${tA}`;
  return {
    ...r,
    escalar,
    escalarValor,
    legibleEscalar: conU(escalarValor, a.unidad),
    perpendicular,
    pasos: [
      {
        titulo: 'Paso 0',
        txt: `La proyección escalar es un número (la «sombra» de ${A} sobre la recta de ${B}, con signo); la vectorial es esa sombra como flecha.`,
      },
      {
        titulo: 'Proyección escalar',
        tex: `\\operatorname{comp}_{${tB}}${tA} = \\frac{${AB}}{${barras(tB)}} = ${conUTex(escalarValor, a.unidad)}`,
      },
      {
        titulo: 'Proyección vectorial',
        tex: `${proy} = \\frac{${AB}}{${barras(tB)}^{2}}\\,${tB} = ${vectorTex(r.valores, a.unidad)}`,
      },
      {
        titulo: 'Comprobación, por otro camino',
        tex: `\\left(${tA} - ${proy}\\right) \\cdot ${tB} = ${tex(resto)}`,
        nota: `Lo que sobra es perpendicular a ${B}: su producto punto con ${B} da cero.`,
      },
    ],
  };
}

/** The components on axes that are turned, as on an inclined plane. */
export function componentesEjes(args: Args, op: OpcionesOperacion): ValorDeVector & Salida & { angulo: number } {
  if (args.length !== 2) {
    throw new Error('Las componentes en ejes girados piden el vector y el ángulo de giro: v, θ.');
  }
  const { a, tA } = uno(args, op);
  if (a.n !== 2) throw new Error('Los ejes girados son del plano: el vector tiene que tener 2 componentes.');
  const giro = args[1];
  const theta = typeof giro === 'number' ? giro : leeAngulo(normaliza(giro), op);
  const [c, s] = [Math.cos(theta / GRADO), Math.sin(theta / GRADO)];
  const m = modulo(a.comps);
  const r = resVector(
    [dot(a.comps, [c, s]), dot(a.comps, [-s, c])].map((x) => sinRuido(x, m)),
    a.dim,
    a.unit,
    a.unidad,
  );
  const [x, y] = r.valores;
  return {
    ...r,
    angulo: theta,
    pasos: [
      {
        titulo: 'Paso 0',
        txt: `Los ejes x′ e y′ se giran ${grados(theta)}: x′ a lo largo de la dirección elegida (por ejemplo, el plano inclinado) e y′ perpendicular.`,
      },
      {
        titulo: 'Las componentes',
        tex: `A_{x'} = ${tA} \\cdot \\hat{x}' = ${conUTex(x!, a.unidad)},\\quad A_{y'} = ${tA} \\cdot \\hat{y}' = ${conUTex(y!, a.unidad)}`,
      },
      {
        titulo: 'Comprobación',
        tex: `\\sqrt{A_{x'}^{2} + A_{y'}^{2}} = ${conUTex(enU(r.modulo, a.unit), a.unidad)} = ${barras(tA)}`,
        nota: 'Girar los ejes no cambia el módulo.',
      },
    ],
  };
}
