import { mayorDe } from '../../core/comun/mayor';
import { Fi } from '../../core/numerico/normal';
import { sinRuido } from '../../core/numerico/ruido';
import { dimEq } from '../../core/unidades/dimension';
import { parseUnit } from '../../core/unidades/lee';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import { acorta } from '../comun';
import { conPlural } from '../comun/plural';
import type { IncertidumbreLab } from '.';
import { compacta, conUnidad, redondea, resultadoTex, unidadConocida } from './redondea';
import { NORMAL, tStudent } from './student';

const { cif, cifTex } = LabRegion;

export interface EstadisticaSerie {
  d: number[];
  n: number;
  media: number;
  /** Of the sample: n − 1 below. */
  s: number;
  s2: number;
  /** Standard uncertainty of the mean. */
  uA: number;
}

/** One reading with its decimal comma, and not two of them. */
const UNA_SOLA = /^[-−+]?\d+,\d+$/;

export function serieDe(lab: IncertidumbreLab, k: 'datos' | 'datosB', unidad: string): EstadisticaSerie {
  const texto = lab.val(k).trim();
  const d = texto && !UNA_SOLA.test(texto) ? lab.lista(k, false, unidadConocida(unidad)) : [];
  const n = d.length;
  if (n < 2) throw new Error('Hacen falta al menos dos medidas para hablar de dispersión.');
  // counted from the first one, equal readings have no spread at all
  const desde = d[0]!;
  const media = desde + d.reduce((t, x) => t + (x - desde), 0) / n;
  const s2 = d.reduce((t, x) => t + (x - media) ** 2, 0) / (n - 1);
  const s = Math.sqrt(s2);
  return { d, n, media, s, s2, uA: s / Math.sqrt(n) };
}

/** The unit of a tab: of data that bring their own, theirs, unless they can be brought to the one that was asked for. */
export function unidadDe(lab: IncertidumbreLab, datos: 'datos' | 'datosB', campo: 'unidadS' | 'unidadB'): string {
  const [pedida, suya] = [lab.val(campo).trim(), lab.unidadDeLista(datos)];
  if (!suya) return pedida;
  try {
    return dimEq(parseUnit(pedida).dim, parseUnit(suya).dim) ? pedida : suya;
  } catch {
    return suya;
  }
}

interface Chauvenet {
  x: number;
  i: number;
  z: number;
  /** How many readings so far out were to be expected. */
  esperado: number;
  sospechoso: boolean;
}

/** Chauvenet's criterion for the reading farthest from the mean; null where it says nothing. */
function chauvenet({ d, n, media, s }: EstadisticaSerie): Chauvenet | null {
  if (n < 3 || s <= 0) return null;
  const zs = d.map((x) => Math.abs(x - media) / s);
  const z = mayorDe(zs);
  const i = zs.indexOf(z);
  const esperado = 2 * n * Fi(-z);
  return { x: d[i]!, i, z, esperado, sospechoso: esperado < 0.5 };
}

function avisos({ n }: EstadisticaSerie, raro: Chauvenet | null): string {
  const frases: string[] = [];
  if (raro?.sospechoso) {
    frases.push(
      `El dato ${cif(raro.x, 6)} está a ${cif(raro.z, 3)} desviaciones de la media. Por el criterio de Chauvenet, en ${n} medidas se esperaría ver ${cif(raro.esperado, 2)} datos tan lejos (menos de medio), así que es sospechoso. Míralo antes de descartarlo: un dato raro puede ser un error de anotación… o el descubrimiento.`,
    );
  }
  if (n < 5) {
    frases.push(
      `Con ${n} medidas la estimación de s es muy pobre. Cinco o seis repeticiones cambian bastante el resultado.`,
    );
  }
  return frases.join(' ');
}

/** A mean below the rounding of its data is zero. */
const CASI_CERO = 1e-12;

export function serie(lab: IncertidumbreLab): ResultadoLab {
  const unidad = unidadDe(lab, 'datos', 'unidadS');
  const e = serieDe(lab, 'datos', unidad);
  const { d, n, media, s, s2, uA } = e;
  const modo = lab.val('nivel') || 't';
  const nu = n - 1;
  const conT = modo === 't';
  const factor = conT ? tStudent(nu) : Number(modo);
  const U = factor * uA;
  const r = redondea(media, U);
  const aviso = avisos(e, chauvenet(e));
  const mayor = d.reduce((m, x) => Math.max(m, Math.abs(x)), 0);
  const lejos = (x: number): number => sinRuido(x - media, mayor);
  const suma = d.reduce((t, x) => t + x, 0);
  return {
    resultados: [
      { rot: 'resultado', tex: resultadoTex(r, unidad), clase: 'ok', copia: compacta(r) + conUnidad(unidad) },
      { rot: 'n', txt: n },
      { rot: 'media x̄', tex: cifTex(media, 8) },
      { rot: 's (dispersión)', tex: cifTex(s, 4) },
      { rot: 'u(x̄) = s/√n', tex: cifTex(uA, 4) },
      { rot: conT ? `t (ν = ${nu})` : 'k', tex: cifTex(factor, 4) },
      { rot: 'U', tex: cifTex(U, 4) },
      {
        rot: 'coef. de variación',
        txt: Math.abs(media) > CASI_CERO * mayor ? `${cif((100 * s) / Math.abs(media), 3)} %` : '—',
      },
    ],
    pasos: [
      { tex: `\\bar{x} = \\frac{1}{n}\\sum x_i = \\frac{${cifTex(suma, 8)}}{${n}} = ${cifTex(media, 8)}` },
      {
        tex: `s = \\sqrt{\\frac{\\sum (x_i - \\bar{x})^2}{n - 1}} = \\sqrt{\\frac{${cifTex(s2 * nu, 4)}}{${nu}}} = ${cifTex(s, 4)}`,
        nota: 'Desviación estándar de la MUESTRA (n − 1 en el denominador): mide cuánto se dispersan las medidas entre sí. No baja aunque se midan más veces.',
      },
      {
        tex: `u(\\bar{x}) = \\frac{s}{\\sqrt{n}} = \\frac{${cifTex(s, 4)}}{\\sqrt{${n}}} = ${cifTex(uA, 4)}`,
        nota: 'Esta —y no s— es la incertidumbre del RESULTADO, porque el resultado es la media, no una medida suelta. Y esta sí baja al medir más veces, como √n.',
      },
      conT
        ? {
            tex: `t_{${nu};\\,95\\,\\%} = ${cifTex(factor, 4)},\\qquad U = t \\cdot u(\\bar{x}) = ${cifTex(U, 4)}`,
            nota:
              factor > NORMAL
                ? `Con ${n} medidas hay ν = ${conPlural(nu, 'grado')} de libertad y el factor no es 1,96 sino ${cif(factor, 4)}. Usar 1,96 con pocas medidas subestima la incertidumbre en un ${cif((1 - NORMAL / factor) * 100, 3)} %.`
                : `Con ${n} medidas hay ν = ${nu} grados de libertad: el factor ya es casi el de la distribución normal, 1,96.`,
          }
        : {
            tex: `U = ${cifTex(factor)} \\cdot u(\\bar{x}) = ${cifTex(U, 4)}`,
            nota: 'Factor de cobertura fijo.',
          },
      { tex: `\\boxed{\\bar{x} = ${resultadoTex(r, unidad)}}` },
    ],
    tabla: {
      dadas: [0, 1],
      cab: ['#', 'xᵢ', 'xᵢ − x̄', '(xᵢ − x̄)²', '|xᵢ − x̄|/s'],
      filas: [
        ...acorta(
          d.map((x, i) => [
            i + 1,
            cif(x, 7),
            cif(lejos(x), 4),
            cif(lejos(x) ** 2, 4),
            s > 0 ? cif(Math.abs(lejos(x)) / s, 3) : '—',
          ]),
        ),
        ['Σ', { txt: cif(suma, 8), hallada: true }, '≈ 0', cif(s2 * nu, 5), ''],
      ],
    },
    nota: 'La última columna dice a cuántas desviaciones estándar está cada medida: por encima de 2 conviene mirarla con calma.',
    ...(aviso && { aviso }),
  };
}
