/*
 * Solves a five-resistor bridge and writes the solution as LaTeX steps. puente checks the input,
 * resuelve computes the numbers, and pasos words them from that same result, so text and figures
 * cannot drift apart. The triangle A-C-D is replaced by a star with centre N, which leaves a
 * network of series and parallel only; the voltages at C and D found there then give the currents
 * inside the real triangle.
 */
import { bonito } from '../comun/palabras';
import { rotuloDeLibro } from '../tarjeta-pieza/rotulo';
import type { Paso } from './kennelly';
import { conUnidadTex, numTex } from './numeros';

/** R1 from A to C, R2 from A to D, R3 from C to B, R4 from D to B, and R5 from C to D. */
export type RamasPuente = Record<'R1' | 'R2' | 'R3' | 'R4' | 'R5', number>;

/**
 * Currents are signed: a negative one flows against the direction stated for it. At node C, I1 =
 * I3 + I5, and at node D, I4 = I2 + I5, but for rounding.
 */
export interface Puente {
  equilibrado: boolean;
  Req: number;
  /** Of the source, from A to B. */
  I: number;
  /**
   * From A to C; I2 goes from A to D.
   */
  I1: number;
  I2: number;
  /**
   * From C to B; I4 goes from D to B.
   */
  I3: number;
  I4: number;
  /** From C to D. */
  I5: number;
  /** From B. */
  VC: number;
  VD: number;
  /** What the triangle A-C-D is equivalent to. */
  estrella: { a: number; c: number; d: number; suma: number };
  pasos: Paso[];
}

const RAMAS = ['R1', 'R2', 'R3', 'R4', 'R5'] as const;

const ohm = (x: number): string => conUnidadTex(x, 'Ω');
const paralelo = (x: number, y: number): number => (x * y) / (x + y);

/**
 * The negated test also refuses NaN, which a plain «<= 0» would let through. The voltage may be 0
 * or negative: the currents then vanish or turn round.
 */
function comprueba(r: RamasPuente, V: number): void {
  for (const k of RAMAS) {
    if (!(r[k] > 0 && Number.isFinite(r[k]))) {
      throw new Error(`${bonito(rotuloDeLibro(k).texto)} tiene que ser una resistencia mayor que 0.`);
    }
  }
  if (!Number.isFinite(V)) throw new Error('Falta la tensión de la fuente.');
}

/**
 * With 100, 200, 300, 600, 50 and 8 V: the star's a is 20000/350 ≈ 57.14, the branches are about
 * 314.3 and 628.6, and Req ≈ 266.7. So I = 0.03 A splits into 0.02 and 0.01, and VC = VD = 6 V.
 */
function resuelve({ R1, R2, R3, R4, R5 }: RamasPuente, V: number): Omit<Puente, 'pasos'> {
  const [uno, otro] = [R1 * R4, R2 * R3];
  // Relative to the larger product, so that decimals which are not exact in binary still balance.
  const equilibrado = Math.abs(uno - otro) <= 1e-9 * Math.max(uno, otro);
  const suma = R1 + R2 + R5;
  const estrella = { a: (R1 * R2) / suma, c: (R1 * R5) / suma, d: (R2 * R5) / suma, suma };
  const [izquierda, derecha] = [estrella.c + R3, estrella.d + R4];
  const Req = estrella.a + paralelo(izquierda, derecha);
  const I = V / Req;
  // A current divider: each branch takes the share given by the resistance of the other one.
  const I3 = (I * derecha) / (izquierda + derecha);
  const I4 = (I * izquierda) / (izquierda + derecha);
  // R3 and R4 lie outside the triangle, so their currents, and with them these two voltages, are
  // the same in the star as in the real bridge.
  const [VC, VD] = [I3 * R3, I4 * R4];
  // Set to an exact 0, because rounding could leave a tiny difference and porElPuente compares
  // with 0 to choose its sentence.
  const I5 = equilibrado ? 0 : (VC - VD) / R5;
  return { equilibrado, Req, I, I1: (V - VC) / R1, I2: (V - VD) / R2, I3, I4, I5, VC, VD, estrella };
}

const SI_EQUILIBRADO =
  'Con R₁·R₄ = R₂·R₃ (o R₁/R₃ = R₂/R₄) los dos divisores de tensión dan lo mismo: C y D están a la misma tensión y por R₅ NO PASA CORRIENTE, valga lo que valga R₅. Se puede quitar (o poner un cable) y queda (R₁ + R₃) ∥ (R₂ + R₄).';
const SI_NO =
  'No está equilibrado: C y D están a distinta tensión y R₅ lleva corriente. La red no es ni serie ni paralelo, así que el triángulo A-C-D (R₁, R₂, R₅) se cambia por una estrella equivalente.';

function porElPuente(I5: number): string {
  if (I5 === 0) return 'V_C = V_D: por el puente no pasa nada.';
  return I5 > 0 ? 'V_C > V_D: la corriente de R₅ va de C a D.' : 'V_D > V_C: la corriente de R₅ va de D a C.';
}

/**
 * Works out no new physics: it repeats the two branch sums for display and takes the rest from s.
 */
function pasos({ R1, R2, R3, R4 }: RamasPuente, s: Omit<Puente, 'pasos'>): Paso[] {
  const { a, c, d, suma } = s.estrella;
  const [izquierda, derecha] = [c + R3, d + R4];
  const [n1, n2, n3, n4] = [R1, R2, R3, R4].map((x) => numTex(x));
  const lista: Paso[] = [
    {
      tex: `R_1 R_4 = ${n1}\\cdot ${n4} = ${numTex(R1 * R4)},\\qquad R_2 R_3 = ${n2}\\cdot ${n3} = ${numTex(R2 * R3)}\\ \\Rightarrow\\ \\text{${s.equilibrado ? 'equilibrado' : 'no equilibrado'}}`,
      nota: s.equilibrado ? SI_EQUILIBRADO : SI_NO,
    },
  ];
  // A balanced bridge gets this short way first and the star afterwards, so the reader can compare
  // both: 400 ∥ 800 and the star give the same 266.7 Ω.
  if (s.equilibrado) {
    lista.push({
      tex: `R_{\\text{eq}} = (R_1 + R_3) \\parallel (R_2 + R_4) = ${ohm(R1 + R3)} \\parallel ${ohm(R2 + R4)} = ${ohm(paralelo(R1 + R3, R2 + R4))}`,
      nota: 'Sin corriente por R₅, las dos ramas son dos series en paralelo.',
    });
  }
  lista.push(
    {
      tex: `\\Sigma = R_1 + R_2 + R_5 = ${ohm(suma)},\\quad R_a = \\frac{R_1 R_2}{\\Sigma} = ${ohm(a)},\\quad R_c = \\frac{R_1 R_5}{\\Sigma} = ${ohm(c)},\\quad R_d = \\frac{R_2 R_5}{\\Sigma} = ${ohm(d)}`,
      nota: `${s.equilibrado ? 'Por Δ → Y sale lo mismo (compruébalo): c' : 'C'}ada una de la estrella es el producto de las dos del triángulo que tocan su nudo, entre la suma. R_a va de A al centro N, R_c de N a C y R_d de N a D.`,
    },
    {
      tex: `R_{\\text{eq}} = R_a + (R_c + R_3) \\parallel (R_d + R_4) = ${ohm(a)} + ${ohm(izquierda)} \\parallel ${ohm(derecha)} = ${ohm(a)} + ${ohm(paralelo(izquierda, derecha))} = ${ohm(s.Req)}`,
      nota: 'Ya es serie y paralelo: R_a en serie con dos ramas en paralelo.',
    },
    {
      tex: `I = \\frac{V}{R_{\\text{eq}}} = ${conUnidadTex(s.I, 'A')},\\quad I_3 = I\\,\\frac{R_d + R_4}{R_c + R_3 + R_d + R_4} = ${conUnidadTex(s.I3, 'A')},\\quad I_4 = ${conUnidadTex(s.I4, 'A')}`,
      nota: 'La corriente se reparte entre las dos ramas de forma inversa a su resistencia.',
    },
    {
      tex: `V_C = I_3 R_3 = ${conUnidadTex(s.VC, 'V')},\\quad V_D = I_4 R_4 = ${conUnidadTex(s.VD, 'V')},\\quad I_5 = \\frac{V_C - V_D}{R_5} = ${conUnidadTex(s.I5, 'A')}`,
      nota: `Tensiones medidas desde B. ${porElPuente(s.I5)}`,
    },
  );
  return lista;
}

/** The Wheatstone bridge between A and B, with a source of V volts. */
export function puente(r: RamasPuente, V: number): Puente {
  // Has to come first, since resuelve divides by the resistances without testing them.
  comprueba(r, V);
  const s = resuelve(r, V);
  return { ...s, pasos: pasos(r, s) };
}
