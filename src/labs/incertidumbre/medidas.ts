import { coma, menos } from '../../core/comun/texto';
import { isQuantity, type Valor } from '../../core/evaluador/valores';
import type { Dim } from '../../core/unidades/tipos';
import { motivoDe } from '../../kits/comun';
import { LabRegion } from '../../regions/lab';

/** One line of measurements as it was read. */
export interface MedidaLeida {
  n: string;
  v: number;
  /** Standard uncertainty in the units of `v`. */
  u: number;
  /** Written in brackets at the end of the line; it is only shown. */
  unidad: string;
  /** The value as it was typed, when that is a plain number. */
  escrito: string | null;
  /** What it measures, where a unit was written. */
  dim: Dim | null;
}

const LINEA = /^\s*([A-Za-z_]\w*)\s*:?=\s*(\S.*)$/;
const UNIDAD = /\[([^\]]*)\]\s*$/;
const MAS_MENOS = /\s*(?:±|\+\/-|\+-)\s*/;
const LLANO = /^[-−]?\d+(?:[.,]\d+)?$/;

/** The dimension that one of both has. */
const dimDe = (...valores: Valor[]): Dim | null =>
  valores.filter(isQuantity).find((q) => !q.isDimensionless())?.dim ?? null;

const conUnidad = (v: Valor): boolean => isQuantity(v) && !!v.unit?.texto;

/** A value and its uncertainty. A unit that only one of them has holds for both, and a difference of °C counts in kelvins. */
function enSuUnidad(v: Valor, u: Valor, nombre: string): [v: number, u: number] {
  const [valor, incierto] = [LabRegion.aNumero(v), LabRegion.aNumero(u)];
  if (!isQuantity(v) || !isQuantity(u)) return [valor, incierto];
  if (!v.isDimensionless() && !u.isDimensionless() && v.dim.some((d, i) => d !== u.dim[i])) {
    throw new Error(`«${nombre}»: el valor y su incertidumbre están en unidades que no se pueden comparar.`);
  }
  const desvio = u.unit?.offset ?? 0;
  if (conUnidad(v) && !conUnidad(u) && u.isDimensionless()) return [valor, incierto * v.unit!.factor];
  if (conUnidad(u) && !conUnidad(v) && v.isDimensionless()) return [valor * u.unit!.factor + desvio, incierto - desvio];
  return [valor, incierto - desvio];
}

/** A power of ten and a unit behind parentheses. */
const COLA = String.raw`((?:\s*[·×x*]\s*10\s*(?:\^\(?[-−]?\d+\)?|[⁻⁰¹²³⁴-⁹]+))?)\s*(.*)`;
/** «1,250(2) m», as this laboratory writes its own results: the digits in parentheses are the last ones of the value. */
const COMPACTA = new RegExp(String.raw`^([-−]?\d+(?:[.,]\d+)?)\((\d+)\)${COLA}$`);
const ENTRE_PARENTESIS = new RegExp(String.raw`^\(\s*([^()±]+?)\s*(?:±|\+\/-|\+-)\s*([^()±]+?)\s*\)${COLA}$`);

/** The same as «1,250 ± 0,002 m», for every way in which books write it. */
function conSigno(cuerpo: string): string {
  const [, cifras, dudosas, orden = '', unidad = ''] = COMPACTA.exec(cuerpo) ?? [];
  if (cifras && dudosas) {
    const decimales = (cifras.split(/[.,]/)[1] ?? '').length;
    const u = (Number(dudosas) / 10 ** decimales).toFixed(decimales);
    return `${cifras}${orden} ± ${u}${orden} ${unidad}`.trim();
  }
  const [, v, u = '', potencia = '', suya = ''] = ENTRE_PARENTESIS.exec(cuerpo) ?? [];
  if (!v) return cuerpo;
  // the unit of a percentage is the value's
  return u.endsWith('%') ? `${v}${potencia} ${suya} ± ${u}` : `${v}${potencia} ± ${u}${potencia} ${suya}`.trim();
}

function leeLinea(lab: Pick<LabRegion, 'evalua'>, linea: string): MedidaLeida {
  const [, n, cuerpo] = LINEA.exec(linea) ?? [];
  if (!n || !cuerpo) throw new Error(`No entiendo la línea «${linea.trim()}». Escríbela así:  L = 1,250 ± 0,002`);
  const unidad = UNIDAD.exec(cuerpo)?.[1]?.trim() ?? '';
  const [valorTxt = '', escritoU = '0'] = conSigno(cuerpo.replace(UNIDAD, '').trim()).split(MAS_MENOS);
  const relativa = /%\s*$/.test(escritoU);
  const uTxt = escritoU.replace(/%\s*$/, '').trim() || '0';
  const evalua = (texto: string, quien: string): Valor => {
    try {
      return lab.evalua(texto);
    } catch (error) {
      throw new Error(`${quien}: ${motivoDe(error)}`, { cause: error });
    }
  };
  const bruto = evalua(valorTxt, `«${n}»`);
  const brutoU = evalua(uTxt, `La incertidumbre de «${n}»`);
  const [v, u] = relativa ? [LabRegion.aNumero(bruto), LabRegion.aNumero(brutoU)] : enSuUnidad(bruto, brutoU, n);
  if (!Number.isFinite(v)) throw new Error(`El valor de «${n}» no es un número.`);
  if (!Number.isFinite(u) || u < 0) {
    throw new Error(`La incertidumbre de «${n}» debe ser un número positivo (o cero si esa medida no la tiene).`);
  }
  // shared with a unit that stands behind the uncertainty, the digits typed are no longer those of the value
  const suyo = LLANO.test(valorTxt) && v === LabRegion.aNumero(bruto);
  return {
    n,
    v,
    u: relativa ? (Math.abs(v) * u) / 100 : u,
    unidad,
    escrito: suyo ? menos(coma(valorTxt)) : null,
    dim: dimDe(bruto, brutoU),
  };
}

/** The measurements of a field, one a line or parted by «;»: «L = 1,250 ± 0,002». */
export function leeVariables(lab: Pick<LabRegion, 'evalua' | 'val'>, k: string): MedidaLeida[] {
  const medidas = lab
    .val(k)
    .split(/[\r\n]+|;(?=\s*[\p{L}_][\p{L}\d_]*\s*=)/u)
    .filter((linea) => linea.trim() && !/^\s*(?:#|\/\/)/.test(linea))
    .map((linea) => leeLinea(lab, linea));
  if (!medidas.length) throw new Error('Escribe al menos una variable, una por línea:  L = 1,250 ± 0,002');
  const repetida = medidas.find(({ n }, i) => medidas.findIndex((m) => m.n === n) !== i);
  if (repetida) throw new Error(`«${repetida.n}» está dos veces.`);
  return medidas;
}
