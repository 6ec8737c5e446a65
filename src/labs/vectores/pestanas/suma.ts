/*
 * Adds or subtracts two or three plane vectors and draws the operation either tip to tail or as a
 * parallelogram. The readings give the result R, and the same operands, taken through enComun,
 * give the arrows. Both drawings receive one bundle of operands, result and unit, and the view is
 * then fitted to the objects they return.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Vectores } from '../../../math/vectores/base';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { comp, ficha, fichaTxt, gradosTex, opera, pasosDe, uT, vtex } from '../escribe';
import { enComun, leeV, type VectorLeido } from '../lee';
import { area, enPunta, flecha, mas, punteada, vistaPara } from '../plano';

const { cifTex } = LabRegion;

const NOMBRES = ['A', 'B', 'C'];
const CERO: P2 = [0, 0];

/**
 * vals and R are drawn together and labelled with the single unit u, so they have to be measured
 * in it for the chain to end at R.
 */
interface Sumandos {
  vals: P2[];
  R: P2;
  u: string;
  resta: boolean;
}

/** Each one begins where the one before ends. */
function puntaConCola({ vals, R, u, resta }: Sumandos, T: Paleta): ObjetoPlano[] {
  const color = [T.a, T.b, T.c];
  let cola = CERO;
  const objetos = vals.flatMap((v, i): ObjetoPlano[] => {
    // In a subtraction every vector after the first is turned round: with A = (4, 1) and B = (1,
    // 3), −B goes from (4, 1) to (3, −2), which is R.
    const alReves = resta && i > 0;
    const suyo: P2 = alReves ? [-v[0], -v[1]] : v;
    const nombre = `${alReves ? '−' : ''}${NOMBRES[i]}`;
    // The start is saved before cola moves on to the tip of this vector, where the next one
    // begins.
    const desde = cola;
    cola = mas(cola, suyo);
    const rotulo = `${nombre} = ${comp(suyo, u)}`;
    // A reversed vector also appears as it was given, dashed and from the origin, to compare the
    // two.
    return [
      flecha(nombre, desde, suyo, color[i]!, nombre),
      enPunta(`t${nombre}`, desde, suyo, rotulo, color[i]!),
      ...(alReves ? [flecha(NOMBRES[i]!, CERO, v, color[i]!, NOMBRES[i], { grosor: 1.4, estilo: 'dash' })] : []),
    ];
  });
  return [
    ...objetos,
    flecha('R', CERO, R, T.r, 'R', { grosor: 3.4 }),
    enPunta('tR', CERO, R, `R = ${comp(R, u)}`, T.r),
  ];
}

/** Both from the origin: the sum is one diagonal of what they form, the difference the other. */
function paralelogramo({ vals, R, u, resta }: Sumandos, T: Paleta): ObjetoPlano[] {
  // Exactly two vectors are expected; suma sends three to puntaConCola.
  const [a, b] = vals as [P2, P2];
  const fin = mas(a, b);
  // A − B starts at the tip of B and ends at that of A, because B + (A − B) = A.
  const cola = resta ? b : CERO;
  // The corners go round the outline; listing b before fin would make the sides cross.
  return [
    area('para', [CERO, a, fin, b], T.r, 0.08, 'paralelogramo'),
    punteada('lado1', a, fin, T.b, 'lados', 'lados'),
    punteada('lado2', b, fin, T.a, 'lados', 'lados'),
    flecha('A', CERO, a, T.a, 'A'),
    enPunta('tA', CERO, a, `A = ${comp(a, u)}`, T.a),
    flecha('B', CERO, b, T.b, 'B'),
    enPunta('tB', CERO, b, `B = ${comp(b, u)}`, T.b),
    flecha('R', cola, R, T.r, resta ? 'R = A − B' : 'R = A + B', { grosor: 3.4 }),
    enPunta('tR', cola, R, `R = ${comp(R, u)}`, T.r),
  ];
}

function fichas(R: P2, u: string, lista: readonly VectorLeido[], signo: string): ChipLab[] {
  const d = Vectores.direccion(R);
  const m = Math.hypot(...R);
  const suma = NOMBRES.slice(0, lista.length).join(` ${signo} `);
  // When the vectors cancel out, R keeps its length chip of 0 but has neither angle nor heading.
  return [
    ficha(`R = ${suma}`, vtex(R, u), 'ok'),
    ficha('|R|', cifTex(m) + uT(u)),
    d.ok ? ficha('θ', gradosTex(d.angulo)) : fichaTxt('θ', 'no definido (se anulan)'),
    ...(d.ok ? [fichaTxt('rumbo', `${d.rumbo} (azimut ${Vectores.grados(d.azimut)})`)] : []),
  ];
}

export function suma(lab: VectoresLab, T: Paleta): ResultadoLab {
  // C is optional: without a value the list, the names and the formula shrink to A and B.
  const C = leeV(lab, 'c', 2, true);
  const lista = [leeV(lab, 'a', 2), leeV(lab, 'b', 2), ...(C ? [C] : [])];
  const resta = lab.val('sop') === 'resta';
  const lecturas = lista.map((x) => x.lec);
  const nombres = NOMBRES.slice(0, lista.length);
  const r = opera(resta ? 'resta' : 'suma', lecturas, nombres);
  const R = r.valores as P2;
  const S: Sumandos = { vals: enComun(lista).vals as P2[], R, u: r.unidad, resta };
  const enParalelo = lab.val('smet') === 'paralelo';
  const objetos = enParalelo && lista.length === 2 ? paralelogramo(S, T) : puntaConCola(S, T);
  // Both ends of each arrow count for the view, since a chained arrow need not start at the
  // origin.
  return {
    ...(enParalelo &&
      lista.length > 2 && { aviso: 'El paralelogramo es de dos vectores: con tres se dibujan punta con cola.' }),
    resultados: fichas(R, S.u, lista, resta ? '−' : '+'),
    pasos: pasosDe(r.pasos),
    objetos,
    vista: vistaPara(
      objetos.flatMap((o) =>
        o.tipo === 'vector' ? [o.de, o.a] : o.tipo === 'area' ? o.pts.filter((p) => p !== null) : [],
      ),
    ),
  };
}
