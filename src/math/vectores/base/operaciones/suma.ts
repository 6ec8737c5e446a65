/*
 * Adds vectors, or subtracts the rest from the first, and finds the force that would balance a
 * sum. sumaResta reads the arguments, settles a common unit, lets total do the arithmetic in SI
 * and gathers the outcome in one Suma object from which the modulus and cosine steps are written.
 * Values pass to the common unit through enU only for display. equilibrante runs a whole sum
 * first, then negates its result and adds one step to those of the sum.
 */
import { modulo } from '../aritmetica';
import { porK } from '../cuentas';
import { conU, grados, gradosTex, tex } from '../escribe';
import { rotuloTex } from '../nombre';
import { type Total, total } from '../pareja';
import type { LecturaVector, PasoOperacion } from '../tipos';
import { type Argumento, comoVector, igualaN, nombres, type OpcionesOperacion, unidadDeSuma } from './argumentos';
import { conUTex, enU, raizDeCuadrados, resVector, type Salida, type ValorDeVector, vectorTex } from './resultado';

type Signo = '+' | '-';

/**
 * cab starts with the heading of the name column and goes on with the axes. The rows keep each
 * vector as given, even in a subtraction, with values in the common unit.
 */
interface Tabla {
  cab: string[];
  filas: { nombre: string; valores: number[] }[];
  suma: number[];
}

/**
 * piso and tope are the bounds in SI between which the modulus of the result must lie, and dentro
 * says whether it does.
 */
export type ResultadoSuma = ValorDeVector &
  Salida & { tabla: Tabla; sensatez: { piso: number; tope: number; dentro: boolean } };

/** What all steps of a sum speak of. */
interface Suma {
  signo: Signo;
  noms: string[];
  vs: LecturaVector[];
  R: string;
  r: ValorDeVector;
}

const paso0 = (signo: Signo, [A, B]: readonly string[]): string =>
  signo === '+'
    ? 'Los vectores se ponen punta con cola: la resultante va de la cola del primero a la punta del último. Por componentes, se suman las x con las x y las y con las y; los módulos NO se suman.'
    : `Restar ${B} es sumar −${B} (la misma flecha al revés). ${A} − ${B} también es la flecha que va de la punta de ${B} a la punta de ${A}.`;

function tablaTex({ cab, filas, suma }: Tabla, signo: Signo): string {
  const fila = (cabeza: string, xs: readonly number[]): string => [cabeza, ...xs.map((x) => tex(x))].join(' & ');
  // In a subtraction the rows after the first are negated here, so that each column adds up to the
  // Σ row: [5; 1] − [2; 0] shows 5 and −2 over 3. Adding 0 keeps −0 out of the table.
  const cuerpo = filas.map(({ nombre, valores }, i) =>
    i > 0 && signo === '-'
      ? fila(
          `-${rotuloTex(nombre)}`,
          valores.map((x) => -x + 0),
        )
      : fila(rotuloTex(nombre), valores),
  );
  // The first heading is skipped because the TeX table leaves its corner cell blank.
  const ejes = cab.slice(1);
  return `\\begin{array}{l|${'r'.repeat(ejes.length)}} & ${ejes.join(' & ')} \\\\ \\hline ${cuerpo.join(' \\\\ ')} \\\\ \\hline ${fila('\\Sigma', suma)} \\end{array}`;
}

function pasoModulo({ R, r }: Suma): PasoOperacion {
  const valor = enU(r.modulo, r.unit);
  const formula = `\\left|${R}\\right| = ${raizDeCuadrados(r.valores)} = ${conUTex(valor, r.unidad)}`;
  const d = r.direccion;
  // resVector gives a direction only to plane vectors, so a result in space ends with its modulus.
  if (!d) return { titulo: 'Módulo', tex: formula };
  if (!d.ok) {
    return {
      titulo: 'Módulo y dirección',
      tex: formula,
      nota: 'La resultante es el vector nulo: no tiene dirección.',
    };
  }
  return {
    titulo: 'Módulo y dirección',
    tex: `${formula},\\quad \\theta = ${gradosTex(d.angulo)}`,
    nota: `${d.legible}. Rumbo ${d.rumbo} (${d.respecto}), azimut ${grados(d.azimut)}.`,
  };
}

function pasoCoseno({ signo, noms, vs, R, r }: Suma, coseno: Total['coseno']): PasoOperacion | null {
  if (!coseno) return null;
  // Both moduli are converted to the result's unit, not to their own, because they meet under one
  // root. With two unit vectors at φ = 60°, a sum gives √(1 + 1 + 1) = √3 and a subtraction √(1 +
  // 1 − 1) = 1.
  const [a, b] = vs.map((v) => enU(modulo(v.comps), r.unit)) as [number, number];
  const { angulo: phi, modulo: valor } = coseno;
  const [tA, tB] = noms.map((n) => `\\left|${rotuloTex(n)}\\right|`);
  return {
    titulo: 'Comprobación, por otro camino',
    tex: `\\left|${R}\\right| = \\sqrt{${tA}^{2} + ${tB}^{2} ${signo} 2\\,${tA}\\,${tB}\\cos\\varphi} = \\sqrt{${tex(a)}^{2} + ${tex(b)}^{2} ${signo} 2 \\cdot ${tex(a)} \\cdot ${tex(b)} \\cdot \\cos ${gradosTex(phi)}} = ${conUTex(enU(valor, r.unit), r.unidad)}`,
    nota: `Ley del coseno con φ = ${grados(phi)}, el ángulo entre ${noms[0]} y ${noms[1]} puestos con el mismo origen. Da lo mismo que por componentes.`,
  };
}

/** A sum, or the first vector minus each of the others. */
export function sumaResta(
  args: readonly Argumento[],
  op: OpcionesOperacion,
  avisos: string[],
  signo: Signo,
): ResultadoSuma {
  const verbo = signo === '+' ? 'sumar' : 'restar';
  if (args.length < 2) throw new Error(`Para ${verbo} hacen falta al menos dos vectores.`);
  const noms = nombres(op, args.length);
  const vs = igualaN(
    args.map((a, i) => comoVector(a, op, noms[i])),
    noms,
    avisos,
  );
  const { dim, unit, unidad } = unidadDeSuma(vs, noms, verbo);
  // The factor applies to every vector after the first, so with −1 and three vectors the result is
  // A − B − C.
  const { comps, piso, tope, dentro, coseno } = total(
    vs.map((v) => v.comps),
    signo === '+' ? 1 : -1,
  );
  for (const [i, v] of vs.entries()) {
    // A notice is due only if numbers really changed: not without a common unit, for a vector that
    // has no unit or already has the common one, nor for a null vector, which is zero in either.
    if (!unidad || !v.unit || v.unidad === unidad || modulo(v.comps) === 0) continue;
    avisos.push(`${noms[i]} se pasó a ${unidad} para ${verbo} (estaba en ${v.unidad}).`);
  }
  const r = resVector(comps, dim, unit, unidad);
  const R = rotuloTex(op.nombreResultado || 'R');
  const datos: Suma = { signo, noms, vs, R, r };
  // The headings are cut to r.n + 1 because the name column comes before the axes: a plane result
  // keeps "vector", "x" and "y".
  const tabla: Tabla = {
    cab: ['vector', 'x', 'y', 'z'].slice(0, r.n + 1),
    filas: vs.map((v, i) => ({ nombre: noms[i]!, valores: v.comps.map((x) => enU(x, unit)) })),
    suma: r.valores,
  };
  const porCoseno = pasoCoseno(datos, coseno);
  const enUnidad = (x: number): number => enU(x, unit);
  return {
    ...r,
    tabla,
    sensatez: { piso, tope, dentro },
    pasos: [
      { titulo: 'Paso 0', txt: paso0(signo, noms) },
      {
        titulo: 'La tabla de componentes',
        tex: tablaTex(tabla, signo),
        nota: `Cada columna se suma por separado.${unidad ? ` Todo en ${unidad}.` : ''}`,
      },
      {
        titulo: 'El resultado',
        tex: `${R} = ${noms.map(rotuloTex).join(` ${signo} `)} = ${vectorTex(r.valores, unidad)}`,
      },
      pasoModulo(datos),
      ...(porCoseno ? [porCoseno] : []),
      {
        titulo: 'Control de sensatez',
        tex: `${tex(enUnidad(piso))} \\le \\left|${R}\\right| = ${tex(enUnidad(r.modulo))} \\le ${conUTex(enUnidad(tope), unidad)}`,
        nota: `La resultante nunca pasa de la suma de los módulos (${conU(enUnidad(tope), unidad)}): ese número solo sale si ${signo === '+' ? 'todos apuntan igual' : `lo que se resta apunta al revés que ${noms[0]}`}. Sumar los módulos a secas es el error de siempre.`,
      },
    ],
  };
}

/** What would keep the sum in balance. */
export function equilibrante(
  args: readonly Argumento[],
  op: OpcionesOperacion,
  avisos: string[],
): ValorDeVector & Salida & { suma: ResultadoSuma } {
  const suma = sumaResta(args, op, avisos, '+');
  // The SI components are negated, so the sum's dimension and unit serve unchanged: a resultant of
  // [3; 4] N gives [−3; −4] N.
  const r = resVector(porK(-1, suma.comps), suma.dim, suma.unit, suma.unidad);
  return {
    ...r,
    suma,
    pasos: [
      ...suma.pasos,
      {
        titulo: 'La equilibrante',
        tex: `\\vec{E} = -\\vec{R} = ${vectorTex(r.valores, r.unidad)}`,
        nota: 'La fuerza que deja el cuerpo en equilibrio: el mismo módulo que la resultante, la misma recta y el sentido contrario.',
      },
    ],
  };
}
