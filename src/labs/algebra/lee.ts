import { punto } from '../../core/comun/texto';
import { motivoDe } from '../../kits/comun';
import { LabRegion } from '../../regions/lab';
import { celdasDe, filasDeMatriz, paraMotor, sinCorchetes } from '../comun';
import type { AlgebraLab } from '.';

type Clave = Parameters<AlgebraLab['val']>[0];

/** Larger ones no card can show. */
export const MAX_LADO = 50;

/** What to tell whoever wrote «0,5 2» and meant two numbers. */
export function dudaDe(texto: string): string {
  const otra = (f: string): boolean => LabRegion.partirLista(sinCorchetes(f)).join('|') !== celdasDe(f).join('|');
  const fila = filasDeMatriz(texto).find((f) => /\d,\d/.test(f) && otra(f));
  const [n] = /\d+,\d+/.exec(fila ?? '') ?? [];
  return n
    ? `En una matriz la coma separa: «${n}» son dos valores. Los decimales se escriben con punto, ${punto(n)}.`
    : '';
}

/** A matrix as typed, each cell with the sheet's names. `quien` begins what is said of its faults. */
export function leeTexto(lab: AlgebraLab, texto: string, quien: string): number[][] {
  const duda = dudaDe(texto);
  const falla = (mensaje: string, cause?: unknown): Error =>
    new Error(duda ? `${mensaje.replace(/\.?$/, '.')} ${duda}` : mensaje, { cause });
  const celda = (c: string, i: number, j: number): number => {
    const donde = `${quien}, fila ${i + 1}, valor ${j + 1} («${c}»)`;
    let x: number;
    try {
      x = LabRegion.aNumero(lab.evalua(c));
    } catch (error) {
      throw falla(`${donde}: ${motivoDe(error)}`, error);
    }
    if (!Number.isFinite(x)) throw falla(`${donde} no es un número.`);
    return x;
  };
  const escritas = filasDeMatriz(texto).map(celdasDe);
  if (Math.max(escritas.length, ...escritas.map((f) => f.length)) > MAX_LADO) {
    throw new Error(`${quien}: hasta ${MAX_LADO} filas y ${MAX_LADO} columnas.`);
  }
  const A = escritas.map((f, i) => f.map((c, j) => celda(c, i, j))).filter((f) => f.length > 0);
  if (!A.length) throw new Error(`${quien} está vacía.`);
  const mala = A.findIndex((f) => f.length !== A[0]!.length);
  if (mala > 0) {
    const [suyos, primeros] = [A[mala]!.length, A[0]!.length];
    const valores = suyos === 1 ? '1 valor' : `${suyos} valores`;
    throw falla(`${quien}: la fila ${mala + 1} tiene ${valores} y la primera ${primeros}.`);
  }
  return A;
}

export function leeMatriz(lab: AlgebraLab, k: Clave, { cuadrada = false } = {}): number[][] {
  const rot = lab.rotDe(k);
  const texto = String(lab.val(k)).trim();
  if (!texto) throw new Error(`Falta «${rot}».`);
  const A = leeTexto(lab, texto, `«${rot}»`);
  if (cuadrada && A.length !== A[0]!.length) {
    throw new Error(`«${rot}» debe ser cuadrada (${A.length}×${A[0]!.length}).`);
  }
  return A;
}

/** 0.5 as the half that it is: of a decimal the algebra engine makes no exact answer. */
const enFraccion = (python: string): string =>
  python.replace(/(?<![\w.])(\d+)(?:\.(\d+))?(?:e([+-]?\d+))?(?![\w.])/gi, (todo, entera, dec = '', exp = '0') => {
    const lugar = Number(exp) - dec.length;
    const cifras = (entera + dec).replace(/^0+(?=\d)/, '');
    return todo === entera ? todo : `(${cifras}${lugar < 0 ? '/' : '*'}10**${Math.abs(lugar)})`;
  });

/** The field's matrix for the algebra engine, cell by cell as it was typed: 1/3 and √2 stay what they are. */
export const paraMotorMatriz = (lab: AlgebraLab, k: Clave): string =>
  `[${filasDeMatriz(String(lab.val(k)))
    .map((f) => `[${celdasDe(f).map((c) => enFraccion(paraMotor(lab, c)))}]`)
    .join()}]`;

/** What the engine found, and whether with decimals after all. */
export const rotuloDe = (latex: string, exacto: string): string =>
  latex.includes('\\approx') ? `${exacto.replace(/exactos/, 'valores propios')}, con decimales` : exacto;

/** Numbers in reading order, however they are laid out. */
export function leeVector(lab: AlgebraLab, k: Clave): number[] {
  const texto = String(lab.val(k)).trim();
  if (!texto) throw new Error(`Falta «${lab.rotDe(k)}».`);
  return texto
    .split('\n')
    .flatMap((linea) => LabRegion.partirLista(sinCorchetes(linea)))
    .map((c) => {
      const x = LabRegion.aNumero(lab.evalua(c));
      if (!Number.isFinite(x)) throw new Error(`«${c}» no es un número.`);
      return x;
    });
}

export const pivoteoDe = (lab: AlgebraLab): 'parcial' | 'escolar' => (lab.val('piv') === '1' ? 'parcial' : 'escolar');
