import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { IncertidumbreLab } from '.';
import { compacta, conUnidad, redondea, resultadoTex, unidadConocida } from './redondea';
import { serieDe, unidadDe } from './serie';

const { cif, cifTex } = LabRegion;

/** How the accuracy of an instrument is spread: its divisor, in formulas and in the table, and why. */
const DISTRIBUCIONES = {
  rect: {
    divisor: Math.sqrt(3),
    tex: '\\sqrt{3}',
    corto: 'rect.',
    nota: 'Rectangular: el fabricante garantiza «dentro de ±a» sin decir nada más. Es lo más habitual en una hoja de características.',
  },
  tri: {
    divisor: Math.sqrt(6),
    tex: '\\sqrt{6}',
    corto: 'triang.',
    nota: 'Triangular: se supone más probable el centro que los extremos. Se usa cuando hay una calibración detrás.',
  },
  norm: {
    divisor: 2,
    tex: '2',
    corto: 'normal',
    nota: 'Normal con k = 2: es como vienen los certificados de calibración (U con k = 2, o sea 95 %).',
  },
} as const;

/** One side weighs so much more than the other that only it matters. */
const MANDA = 4;

function consejo(uA: number, uB: number): string {
  if (uB > 0 && uA / uB > MANDA) {
    return 'Manda la dispersión: el instrumento no es el problema, la técnica de medida sí. Repetir más veces sí ayuda.';
  }
  return uB > 0 && uB > MANDA * uA
    ? 'Manda el instrumento: por muchas veces que se repita la medida, no va a bajar de ahí. Hace falta un aparato mejor.'
    : '';
}

interface Lectura {
  valor: number;
  uA: number;
  /** Where it comes from. */
  origen: string;
  paso: PasoLab;
}

function lectura(lab: IncertidumbreLab, unidad: string): Lectura {
  if (lab.val('datosB').trim()) {
    const { media, n, s, uA } = serieDe(lab, 'datosB', unidad);
    return {
      valor: media,
      uA,
      origen: `n = ${n}`,
      paso: {
        tex: `u_A = \\frac{s}{\\sqrt{n}} = \\frac{${cifTex(s, 4)}}{\\sqrt{${n}}} = ${cifTex(uA, 4)}`,
        nota: 'Tipo A: sale de los propios datos, midiendo la dispersión. Es la única que baja al repetir la medida.',
      },
    };
  }
  const valor = lab.numeroEn('unica', unidadConocida(unidad) ?? '', true);
  if (valor === null) throw new Error('Pon las medidas repetidas, o una lectura única si no repetiste.');
  return {
    valor,
    uA: 0,
    origen: 'una lectura',
    paso: {
      tex: 'u_A = 0',
      nota: 'Con una sola lectura no hay dispersión que medir. Ojo: eso no significa que la medida sea perfecta, solo que la parte estadística no se puede estimar.',
    },
  };
}

export function ab(lab: IncertidumbreLab): ResultadoLab {
  const unidad = unidadDe(lab, 'datosB', 'unidadB');
  const k = Number(lab.val('kB')) || 2;
  const suya = unidadConocida(unidad) ?? '';
  const [d, a] = [Math.abs(lab.numeroEn('res', suya, true) ?? 0), Math.abs(lab.numeroEn('exac', suya, true) ?? 0)];
  const { divisor, tex, corto, nota } = DISTRIBUCIONES[lab.val('dist')] ?? DISTRIBUCIONES.rect;
  const { valor, uA, origen, paso } = lectura(lab, unidad);
  const [uRes, uExac] = [d / 2 / Math.sqrt(3), a / divisor];
  const uB = Math.hypot(uRes, uExac);
  const uc = Math.hypot(uA, uB);
  const U = k * uc;
  const r = redondea(valor, U);
  const parte = (u: number): string => (uc === 0 ? '—' : `${cif(100 * (u / uc) ** 2, 3)} %`);
  const aviso = consejo(uA, uB);
  return {
    resultados: [
      { rot: 'resultado', tex: resultadoTex(r, unidad), clase: 'ok', copia: compacta(r) + conUnidad(unidad) },
      { rot: 'valor', tex: cifTex(valor, 8) },
      { rot: 'u_A (estadística)', tex: cifTex(uA, 4) },
      { rot: 'u_B (instrumento)', tex: cifTex(uB, 4) },
      { rot: 'u_c (combinada)', tex: cifTex(uc, 4) },
      { rot: `U (k = ${cif(k)})`, tex: cifTex(U, 4) },
      { rot: 'compacta', txt: compacta(r) + conUnidad(unidad) },
    ],
    pasos: [
      paso,
      ...(d > 0
        ? [
            {
              tex: `u_{res} = \\frac{d/2}{\\sqrt{3}} = \\frac{${cifTex(d / 2, 4)}}{\\sqrt{3}} = ${cifTex(uRes, 4)}`,
              nota: 'La resolución: el valor verdadero está en cualquier punto del último escalón que muestra el aparato, con igual probabilidad. Una distribución rectangular de semiancho d/2 tiene desviación estándar (d/2)/√3.',
            },
          ]
        : []),
      ...(a > 0
        ? [{ tex: `u_{exac} = \\frac{a}{${tex}} = \\frac{${cifTex(a, 4)}}{${tex}} = ${cifTex(uExac, 4)}`, nota }]
        : []),
      { tex: `u_B = \\sqrt{u_{res}^2 + u_{exac}^2} = ${cifTex(uB, 4)}` },
      {
        tex: `u_c = \\sqrt{u_A^2 + u_B^2} = \\sqrt{(${cifTex(uA, 4)})^2 + (${cifTex(uB, 4)})^2} = ${cifTex(uc, 4)}`,
        nota: 'Las dos mitades se combinan en cuadratura. Sumarlas a secas sobrestima; quedarse solo con una es el error clásico del informe.',
      },
      { tex: `U = k \\cdot u_c = ${cifTex(k)} \\cdot ${cifTex(uc, 4)} = ${cifTex(U, 4)}` },
      { tex: `\\boxed{x = ${resultadoTex(r, unidad)}}` },
    ],
    tabla: {
      cab: ['fuente', 'de dónde sale', 'u', '% de u²'],
      filas: [
        ['A · dispersión', origen, cif(uA, 4), parte(uA)],
        ['B · resolución', d > 0 ? `d = ${cif(d, 4)}` : '—', cif(uRes, 4), parte(uRes)],
        ['B · exactitud', a > 0 ? `±${cif(a, 4)} ${corto}` : '—', cif(uExac, 4), parte(uExac)],
        ['combinada', '', cif(uc, 4), '100 %'],
      ],
    },
    nota: 'Esta tabla es el «presupuesto de incertidumbre» que piden los informes: cada fuente, de dónde sale y cuánto pesa.',
    ...(aviso && { aviso }),
  };
}
