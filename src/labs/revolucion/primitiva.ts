import type { Funcion } from '../../math/calculo/revolucion';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { paraMotor, pasosDelMotor, simbolico } from '../comun';
import type { RevolucionLab } from '.';
import { principal } from './escribe';
import type { Comun } from './lee';
import type { ResultadoRevolucion } from './tipos';

type Respuesta = Awaited<ReturnType<typeof simbolico>>;

/** What the algebra engine said of an integral; null when it found nothing that a class would write. */
export interface Primitiva {
  clave: string;
  r: Respuesta | null;
}

/** Functions that no class writes as an answer. */
const RARA = /fresnel|gamma|erf|hyper|meijer|elliptic|polylog|\b(?:Ei|Si|Ci|li|Shi|Chi|I|zoo|nan)\b/i;

/** Decimals as fractions: the engine answers 0.5 with decimals, and 1/2 with fractions. */
export const conFracciones = (t: string): string =>
  t.replace(
    /(?<![\w.])(\d*)\.(\d+)(?![\w.])/g,
    (_, a: string, b: string) => `(${Number(a + b)}/1${'0'.repeat(b.length)})`,
  );

/** Whether a function keeps its sign, and which; 0 when it does not. */
export function signo(f: Funcion, a: number, b: number): number {
  const valores = Array.from({ length: 61 }, (_, i) => f(a + ((b - a) * (i + 0.5)) / 61));
  if (valores.every((v) => v >= 0)) return 1;
  return valores.every((v) => v <= 0) ? -1 : 0;
}

export const enMotor = (lab: RevolucionLab, texto: string, v: string): string => `(${paraMotor(lab, texto || '0', v)})`;
export const numeroEnMotor = (x: number): string => `(${LabRegion.cifCampo(x, 15)})`;

interface Pedido {
  datos: Comun;
  /** The integrand with its factor, in the engine's language; null where it is no single formula. */
  integrando: () => string | null;
  valor: number;
  simbolo: string;
  /** The chip and the step that tell the value. */
  rot: string;
  paso: PasoLab;
  /** The estimated error is told beside an exact value too. */
  conError?: boolean;
}

function pon(
  res: ResultadoRevolucion,
  { valor, simbolo, rot, paso, conError }: Pedido,
  r: Respuesta | null,
): ResultadoRevolucion {
  if (!r) return res;
  // its last step is the result, which ours tells
  const camino = pasosDelMotor(r).slice(0, -1);
  const exacto = !/\d\.\d/.test(r.texto ?? '') && r.latex_corto;
  const numerico = paso.tex?.includes('\\approx') && paso.tex.includes('\\pm');
  const ultimo: PasoLab =
    numerico && exacto
      ? {
          tex: `${simbolo} = ${exacto} \\approx ${LabRegion.cifTex(valor, 10)}`,
          nota: 'Gauss–Kronrod, que integra sin buscar ninguna primitiva, da el mismo número.',
        }
      : paso;
  const conExacto = (c: ChipLab): ChipLab =>
    c.rot === rot && numerico && exacto
      ? { ...c, tex: `${exacto.replaceAll('\\frac', '\\dfrac')} = ${principal('', valor).tex}` }
      : c;
  return {
    ...res,
    resultados: res
      .resultados!.filter((c) => !(numerico && exacto && !conError && c.rot === 'error estimado'))
      .map(conExacto),
    pasos: res.pasos!.flatMap((p) => (p === paso ? [...camino, ultimo] : [p])),
  };
}

/** Adds the antiderivative and its two ends, as they are written in class, once the algebra engine has found them. */
export function conPrimitiva(lab: RevolucionLab, res: ResultadoRevolucion, pedido: Pedido): ResultadoRevolucion {
  const { datos, valor } = pedido;
  let expresion: string | null;
  let limites: { a: string; b: string };
  try {
    expresion = pedido.integrando();
    limites = { a: conFracciones(paraMotor(lab, lab.val('a'))), b: conFracciones(paraMotor(lab, lab.val('b'))) };
  } catch {
    return res;
  }
  if (!expresion || !Number.isFinite(valor)) return res;
  const pregunta = { expresion: conFracciones(expresion), variable: datos.variable, ...limites };
  const clave = JSON.stringify(pregunta);
  // the slice and the angle move, and the integral stays
  if (lab.primitiva?.clave === clave) return pon(res, pedido, lab.primitiva.r);
  const pide = async (): Promise<Partial<ResultadoLab>> => {
    const r = await simbolico(lab, 'integral', pregunta).catch(() => null);
    const vale =
      r !== null &&
      r.numero !== null &&
      Math.abs(r.numero - valor) <= 1e-8 * Math.abs(valor) &&
      !RARA.test(r.texto ?? '') &&
      (r.texto ?? '').length < 80;
    lab.primitiva = { clave, r: vale ? r : null };
    const { resultados, pasos } = pon(res, pedido, lab.primitiva.r);
    return { resultados, pasos };
  };
  return { ...res, pendiente: pide() };
}
