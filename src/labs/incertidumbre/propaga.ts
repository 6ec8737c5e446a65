import { dimEq, SIN_DIMENSION, siRegistro, siTexto } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/lee';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab, type ResultadoLab, type TablaLab } from '../../regions/lab';
import { junta } from '../comun';
import type { IncertidumbreLab } from '.';
import { avisoDeCorchetes } from './entre-corchetes';
import { compila, derivada, type Formula, type Funcion, type Valores } from './formula';
import { leeVariables, type MedidaLeida } from './medidas';
import { compacta, conUnidad, type RedondeoMedida, redondea, resultadoTex } from './redondea';

const { cif, cifTex } = LabRegion;

interface Aporte extends MedidaLeida {
  /** Sensitivity coefficient, and what the measurement adds to the uncertainty. */
  c: number;
  cu: number;
  /** Its share of the variance, in per cent; null when there is none. */
  parte: number | null;
}

interface Propagada {
  y: number;
  aportes: Aporte[];
  /** The same, the heaviest first. */
  orden: Aporte[];
  varianza: number;
  uc: number;
  k: number;
  U: number;
  relativa: number | null;
  /** It was brought from SI to another unit. */
  pasada: boolean;
  r: RedondeoMedida;
}

const parte = (p: number | null): string => (p === null ? '—' : `${cif(p, 3)} %`);

const tabla = (orden: readonly Aporte[]): TablaLab => ({
  dadas: [],
  cab: ['medida', 'valor', 'u(xᵢ)', 'u relativa', 'cᵢ = ∂f/∂xᵢ', '|cᵢ·uᵢ|', '% de u²'],
  filas: orden.map(({ n, v, u, escrito, c, cu, parte: p }) => [
    n,
    escrito ?? cif(v, 6),
    cif(u, 3),
    v === 0 ? '—' : `${cif((100 * u) / Math.abs(v), 3)} %`,
    cif(c, 4),
    cif(Math.abs(cu), 3),
    parte(p),
  ]),
});

const ESCRITA = {
  2: 'dos cifras significativas (empieza por 1 o 2)',
  1: 'una cifra significativa',
} as const;

const nivel = (k: number): string =>
  k === 1
    ? 'Con k = 1 se da la incertidumbre estándar: el valor verdadero cae dentro del intervalo en aproximadamente el 68 % de los casos.'
    : `k = ${cif(k)} es el factor de cobertura: ensancha el intervalo hasta el ${k === 2 ? '95' : '99,7'} % de confianza.`;

function pasos(p: Propagada, formula: string | null, nombre: string, unidad: string, fijas: boolean): PasoLab[] {
  const { y, aportes, orden, varianza, uc, k, U, r } = p;
  const nombres = aportes.map(({ n }) => TexFmt.texto(n));
  const cifras = fijas ? ESCRITA[r.sig === 2 ? 2 : 1].replace(/ \(.*/, '') : ESCRITA[r.sig === 2 ? 2 : 1];
  return [
    {
      tex: `y = f(${nombres.join(', ')}) = ${formula ? `${formula} = ` : ''}${cifTex(y, 8)}`,
      nota: `El valor central sale de meter cada medida con su valor medio en la fórmula.${p.pasada ? ` Las medidas entran en unidades del SI, y lo que sale se ha pasado a ${conUnidad(unidad).trim()}.` : ''}`,
    },
    {
      tex: `u_c^2(y) = ${nombres.map((n) => `\\left(\\frac{\\partial f}{\\partial ${n}}\\right)^2 u^2(${n})`).join(' + ')}`,
      nota: 'Ley de propagación de la incertidumbre (GUM, ec. 10), suponiendo las medidas independientes. Cada derivada parcial es el «coeficiente de sensibilidad» cᵢ: dice cuánto se mueve el resultado por cada unidad que se mueva esa medida.',
    },
    {
      tex: `u_c^2(y) = ${orden.map(({ c, u }) => `${alCuadrado(c, 4)} \\cdot ${alCuadrado(u, 3)}`).join(' + ')} = ${cifTex(varianza, 4)}`,
      nota: 'Las contribuciones se suman EN CUADRATURA, no a secas: dos incertidumbres independientes rara vez se equivocan las dos hacia el mismo lado a la vez.',
    },
    { tex: `u_c(y) = \\sqrt{${cifTex(varianza, 4)}} = ${cifTex(uc, 4)}` },
    { tex: `U = k \\cdot u_c = ${cifTex(k)} \\cdot ${cifTex(uc, 4)} = ${cifTex(U, 4)}`, nota: nivel(k) },
    {
      tex: `\\boxed{${nombre} = ${resultadoTex(r, unidad)}}`,
      ...(r.sig > 0 && {
        nota: `Así se escribe en el informe: la incertidumbre redondeada a ${cifras} y el valor a esa misma posición decimal. En notación compacta: ${compacta(r)}.`,
      }),
    },
  ];
}

/** A number to the square; one with a sign or a power of ten needs its parentheses. */
function alCuadrado(x: number, n: number): string {
  const tex = cifTex(x, n);
  return /^\d[\d{},]*$/.test(tex) ? `${tex}^2` : `(${tex})^2`;
}

function avisos({ orden, aportes }: Propagada, ajenos: readonly string[]): string {
  const [manda] = orden;
  const exactas = aportes.filter(({ u }) => u === 0).map(({ n }) => `«${n}»`);
  const frases = ajenos.map(
    (n) =>
      `«${n}» no está entre las medidas ni en la hoja: se ha leído como la unidad o la constante que se llama así. Si es una magnitud, añade su línea.`,
  );
  if (manda && aportes.length > 1 && (manda.parte ?? 0) > 80) {
    frases.push(
      `Casi toda la incertidumbre viene de «${manda.n}» (${parte(manda.parte)}). Afinar cualquier otra medida no va a mejorar el resultado: hay que mejorar esa. Aunque las demás fueran perfectas, u_c bajaría solo a ${cif(Math.abs(manda.cu), 3)}.`,
    );
  }
  if (manda && manda.parte === null && exactas.length < aportes.length) {
    frases.push(
      'Aquí la fórmula no cambia al mover un poco las medidas (sus derivadas son 0), y por eso u_c sale 0. El resultado no es exacto: esta ley solo mira el primer orden.',
    );
  }
  if (exactas.length) {
    frases.push(`Sin incertidumbre: ${exactas.join(', ')}. Se toman como exactas; si son medidas, ponles su ±.`);
  }
  return frases.join(' ');
}

interface Escala {
  /** SI units in one of the unit in which the result is given. */
  factor: number;
  /** The unit to write behind it, where that is not the one that was asked for. */
  unidad?: string;
  aviso?: string;
}

/** Measurements with units come in SI: the result is brought to the unit that was asked for, or told apart from it. */
function enUnidad(medidas: readonly MedidaLeida[], mide: Formula['mide'], unidad: string): Escala {
  const conUna = medidas.filter(({ dim }) => dim).length;
  const dims = Object.fromEntries(medidas.map(({ n, dim }) => [n, dim ?? SIN_DIMENSION]));
  const dim = conUna > 0 ? mide(dims) : null;
  if (!dim) return { factor: 1 };
  const suya = conUna < medidas.length ? '' : siRegistro(dim);
  if (!unidad) return { factor: 1, unidad: suya };
  try {
    const u = parseUnit(unidad);
    if (dimEq(u.dim, dim) && u.offset === 0) return { factor: u.factor };
  } catch {
    // a unit that nobody knows is no unit of this result either
  }
  // a measurement without a unit may be a count, or one whose unit was left out
  if (conUna < medidas.length) return { factor: 1 };
  return {
    factor: 1,
    unidad: suya,
    aviso: `La unidad «${unidad}» no es la de este resultado: con las unidades de las medidas sale ${siTexto(dim) ? `en ${siTexto(dim)}` : 'sin unidad'}.`,
  };
}

const valoresDe = (medidas: readonly MedidaLeida[]): Valores => Object.fromEntries(medidas.map(({ n, v }) => [n, v]));

/** A result that is only what rounding leaves of larger numbers is zero. */
const CASI_CERO = 1e-12;

export function propaga(lab: IncertidumbreLab): ResultadoLab {
  const medidas = leeVariables(lab, 'vars');
  const nombres = medidas.map(({ n }) => n);
  const { f: enSI, tex, ajenos, nombre, mide, enGrados } = compila(lab, lab.val('f'), nombres, '4*pi^2*L/T^2');
  const pedida = lab.val('unidad').trim();
  const [k, cifras] = [Number(lab.val('k')) || 1, Number(lab.val('sig')) || 0];
  const { factor, unidad = pedida, aviso: deUnidad } = enUnidad(medidas, mide, pedida);
  const f: Funcion = (v) => enSI(v) / factor;
  const valores = valoresDe(medidas);
  const y = f(valores);
  if (!Number.isFinite(y)) {
    throw new Error(
      'La fórmula no da un número con esos valores. Revisa que todos los nombres de la fórmula estén en la lista de medidas.',
    );
  }
  const sinParte = medidas.map((m) => {
    const c = derivada(f, valores, m.n, m.v, m.u);
    if (!Number.isFinite(c)) {
      throw new Error(
        `No se pudo derivar respecto de «${m.n}»: la fórmula no es suave en ese punto (¿una división por cero, una raíz de un negativo?).`,
      );
    }
    return { ...m, c, cu: c * m.u };
  });
  const uc = Math.hypot(...sinParte.map(({ cu }) => cu));
  const aportes = sinParte.map((m): Aporte => ({ ...m, parte: uc === 0 ? null : 100 * (m.cu / uc) ** 2 }));
  const escala = Math.max(Math.abs(y), ...aportes.map(({ c, v }) => Math.abs(c * v)));
  const nula = y === 0 || Math.abs(y) <= CASI_CERO * escala;
  const U = k * uc;
  const p: Propagada = {
    y,
    aportes,
    orden: aportes.toSorted((a, b) => b.cu ** 2 - a.cu ** 2),
    varianza: uc ** 2,
    uc,
    k,
    U,
    relativa: nula ? null : (100 * U) / Math.abs(y),
    pasada: factor !== 1,
    r: redondea(y, U, cifras),
  };
  const [manda] = p.orden;
  const deCorchetes = avisoDeCorchetes(medidas, { y, unidad }, (otras) => {
    const suya = enUnidad(otras, mide, pedida);
    return { y: enSI(valoresDe(otras)) / suya.factor, unidad: suya.unidad ?? pedida };
  });
  const aviso = junta(deUnidad, ...(deCorchetes ? [deCorchetes] : enGrados(valores)), avisos(p, ajenos));
  return {
    resultados: [
      { rot: 'resultado', tex: resultadoTex(p.r, unidad), clase: 'ok', copia: compacta(p.r) + conUnidad(unidad) },
      { rot: 'valor sin redondear', tex: cifTex(y, 8) },
      { rot: 'u_c (k = 1)', tex: cifTex(uc, 4) },
      { rot: `U (k = ${cif(k)})`, tex: cifTex(U, 4) },
      {
        rot: 'incertidumbre relativa',
        txt: p.relativa === null ? 'no definida (el resultado es cero)' : `${cif(p.relativa, 3)} %`,
      },
      { rot: 'compacta', txt: compacta(p.r) + conUnidad(unidad) },
      ...(typeof manda!.parte === 'number'
        ? [
            {
              rot: 'manda',
              txt: `«${manda!.n}» aporta el ${cif(manda!.parte, 3)} % de la varianza`,
              clase: manda!.parte > 60 ? 'warn' : 'ok',
            },
          ]
        : []),
    ],
    pasos: pasos(p, tex, TexFmt.texto(nombre || lab.val('nomDeriv').trim()) || 'y', unidad, cifras > 0),
    tabla: tabla(p.orden),
    nota: 'La última columna es la que sirve para decidir qué repetir: reparte la varianza total entre las medidas. Ordenada de mayor a menor.',
    ...(aviso && { aviso }),
  };
}
