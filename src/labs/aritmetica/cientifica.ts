import { volado } from '../../core/comun/texto';
import { comaTex } from '../../kits/comun';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { conPlural } from '../comun/plural';
import type { AritmeticaLab } from '.';

const { cif, cifTex } = LabRegion;

/** x = m·10ᵉ with 1 ≤ |m| < 10. It reaches further than a double; 0 has the exponent 0. */
export interface Par {
  m: number;
  e: number;
}

function deDouble(x: number, cifras?: number): Par {
  const [m, e] = x.toExponential(cifras === undefined ? undefined : cifras - 1).split('e');
  return { m: Number(m), e: Number(e) };
}

/** A pair whose mantissa may have left its place. Its rounding noise is cut off first. */
function normal({ m, e }: Par): Par {
  const dentro = deDouble(m, 15);
  return dentro.m === 0 ? { m: 0, e: 0 } : { m: dentro.m, e: e + dentro.e };
}

/** Rounded once to k digits, and then written with all of them. */
function redondea(x: Par, k: number): Par & { tex: string } {
  const { m, e } = normal(x);
  if (m === 0) return { m: 0, e: 0, tex: '0' };
  // as a whole number, whose ties a double can tell: 1.005 is a little less, 1005 is not
  const entera = deDouble(Number(`${m}e14`), k);
  const r = { m: entera.m, e: entera.e - 14 };
  const cuerpo = comaTex(Math.abs(r.m).toFixed(k - 1));
  return { m: r.m, e: e + r.e, tex: `${r.m < 0 ? TexFmt.MENOS : ''}${cuerpo}${diez(e + r.e)}` };
}

const diez = (e: number): string => ` \\times 10^{${cifTex(e)}}`;

/** The steps are written with all their digits: only the result is rounded, once. */
const TODAS = 12;
/** Further moved, a mantissa is no longer written out. */
const MAS_CORRIDA = -20;

/** A mantissa in its place or moved out of it, without a power of ten of its own. */
function mantisa(m: number): string {
  const { e } = deDouble(m);
  if (m === 0 || e > -4 || e < MAS_CORRIDA) return cifTex(m, TODAS);
  const cifras = Math.abs(m)
    .toFixed(TODAS - 1 - e)
    .replace(/0+$/, '');
  return (m < 0 ? TexFmt.MENOS : '') + comaTex(cifras);
}

const escribe = ({ m, e }: Par): string => mantisa(m) + diez(e);
const par = (m: number): string => TexFmt.par(mantisa(m));

const SIGNO = { '*': '×', '/': '÷', '+': '+', '-': '−' } as const;

/** Out of a mantissa's place. */
const sale = (m: number): boolean => m !== 0 && (Math.abs(m) >= 10 || Math.abs(m) < 1);

function producto(A: Par, B: Par, op: '*' | '/'): { r: Par; pasos: PasoLab[] } {
  const por = op === '*';
  if (!por && B.m === 0) throw new Error('No se puede dividir entre cero.');
  const m = Number((por ? A.m * B.m : A.m / B.m).toPrecision(15));
  const r = { m, e: por ? A.e + B.e : A.e - B.e };
  const signo = por ? '\\cdot' : '\\div';
  const pasos: PasoLab[] = [
    {
      tex: `a ${signo} b = (${mantisa(A.m)} ${signo} ${par(B.m)}) \\times 10^{${cifTex(A.e)} ${por ? '+' : '-'} ${TexFmt.par(B.e)}} = ${escribe(r)}`,
      nota: por
        ? 'Se multiplican las mantisas y se SUMAN los exponentes.'
        : 'Se dividen las mantisas y se RESTAN los exponentes.',
    },
  ];
  if (sale(m)) {
    pasos.push({
      tex: `${escribe(r)} = ${escribe(normal(r))}`,
      nota: 'La mantisa quedó fuera de [1, 10): se vuelve a correr la coma y se ajusta el exponente.',
    });
  }
  return { r, pasos };
}

function suma(A: Par, B: Par, op: '+' | '-'): { r: Par; pasos: PasoLab[] } {
  // the exponent of 0 is nobody's
  const e = A.m === 0 ? B.e : B.m === 0 ? A.e : Math.max(A.e, B.e);
  const [ma, mb] = [A, B].map((x) => Number((x.m * 10 ** (x.e - e)).toPrecision(15))) as [number, number];
  const exacta = op === '+' ? ma + mb : ma - mb;
  // what the difference of two almost equal numbers leaves of their last digits
  const m = Number(
    exacta.toFixed(Math.max(0, 15 - Math.ceil(Math.log10(Math.max(Math.abs(ma), Math.abs(mb), 1) + 1)))),
  );
  const r = { m, e };
  const [ta, tb] = [mantisa(ma), par(mb)];
  return {
    r,
    pasos: [
      {
        tex: `a ${op} b = ${ta}${diez(e)} ${op} ${tb}${diez(e)}`,
        nota: 'Para sumar o restar hay que escribir los dos con el MISMO exponente (el mayor): la mantisa del otro se corre.',
      },
      {
        tex: `= (${ta} ${op} ${tb})${diez(e)} = ${escribe(r)}${sale(m) ? ` = ${escribe(normal(r))}` : ''}`,
        nota: 'Se operan las mantisas; si el resultado sale de [1, 10) se normaliza.',
      },
    ],
  };
}

/** How the point of a typed number moves to give it its mantissa. */
function corrida({ m, e }: Par): string {
  if (m === 0) return 'El 0 no tiene mantisa entre 1 y 10: se queda como está.';
  const deja = 'una sola cifra distinta de cero delante';
  if (e === 0) return `Ya tiene ${deja} de la coma: el exponente es 0.`;
  const hacia = e > 0 ? 'izquierda (exponente positivo)' : 'derecha (exponente negativo)';
  return `Se corre la coma hasta dejar ${deja}: ${conPlural(Math.abs(e), 'lugar', 'lugares')} hacia la ${hacia}.`;
}

/** What s digits leave of a mantissa. */
function redondeo(x: Par, s: number): string {
  const r = redondea(x, s);
  const queda = r.m !== 0 && r.e > x.e ? '10, que se escribe 1 con un exponente más' : cif(r.m, s);
  return `Con ${conPlural(s, 'cifra significativa', 'cifras significativas')} la mantisa se redondea a ${queda}.`;
}

/** The plain number, rounded to s digits; a power of ten where no double reaches. */
function enDecimal({ m, e }: Par): string {
  const x = Number(`${m}e${e}`);
  return Number.isFinite(x) && x !== 0 ? cif(x, 15) : `${cif(m, 15)}×10^${cif(e)}`;
}

/** Numbers as powers of ten, and how one calculates with them by hand. */
export function cientifica(lab: AritmeticaLab): ResultadoLab {
  const [a, b] = [lab.numero('nca'), lab.numero('ncb')];
  const s = lab.entero('ncs');
  if (s < 1 || s > 12) throw new Error('Cifras significativas entre 1 y 12.');
  const op = lab.val('ncop') || '*';
  const [A, B] = [deDouble(a), deDouble(b)];
  const { r, pasos } = op === '*' || op === '/' ? producto(A, B, op) : suma(A, B, op);
  const R = redondea(r, s);
  const nulo = R.m === 0;
  return {
    resultados: [
      { rot: 'a', tex: redondea(A, s).tex },
      { rot: 'b', tex: redondea(B, s).tex },
      { rot: `a ${SIGNO[op]} b`, tex: R.tex, clase: 'ok' },
      { rot: 'en decimal', txt: nulo ? '0' : enDecimal(R) },
      {
        rot: 'orden de magnitud',
        txt: nulo ? '—' : `10${volado(R.e)}`,
        title:
          'La potencia de 10 del resultado ya redondeado. Algunos libros de física redondean además la mantisa: si pasa de √10 ≈ 3,16, suben el orden uno más.',
      },
    ],
    pasos: [
      {
        tex: `a = ${cifTex(a, 12)} = ${escribe(A)}`,
        nota: corrida(A),
      },
      {
        tex: `b = ${cifTex(b, 12)} = ${escribe(B)}`,
        nota: redondeo(B, s),
      },
      ...pasos,
      ...(nulo
        ? []
        : [
            {
              tex: `\\text{con ${conPlural(s, 'cifra')}: } ${R.tex}`,
              nota: `Primero se redondea a ${conPlural(s, 'cifra significativa', 'cifras significativas')} y DESPUÉS se mira si la mantisa sigue en [1, 10): si el redondeo la lleva a 10 (9,996 → 10,0), se escribe 1,00 y se sube el exponente. El orden de magnitud es ese exponente: 10^${cif(R.e)}.`,
            },
          ]),
    ],
    nota: 'Cifras significativas: las que aportan precisión (no cuentan los ceros que solo colocan la coma). En un producto o cociente el resultado conserva las del dato menos preciso.',
  };
}
