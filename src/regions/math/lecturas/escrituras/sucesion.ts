import { isFn } from '../../../../core/evaluador/valores';
import { ecuacion, type NodoHoja, type Sitio, ultimoAntes, valorAqui } from '../../definiciones/sitio';

/** The terms of a sequence a of n are written a(n). */
interface Sucesion {
  sucesion: string;
  indice: string;
}

/** «aₙ := a₁ + 2(n − 1)», when n has no value: here a sequence is a function of n. «aₙ₋₁ + 2» is none. */
export function comoFuncionDeN(latex: string, sinValor: string | null): { termino: string; latex: string } | null {
  const [, a, corto, largo, valor] = /^([a-zA-Z])_(?:([a-z])|\{([a-z])\})\s*\\coloneq(.*)$/s.exec(latex) ?? [];
  const indice = corto ?? largo;
  return a && indice && sinValor === indice && !valor!.includes(`${a}_{${indice}`)
    ? { termino: `${a}(${indice})`, latex: `${a}\\left(${indice}\\right)\\coloneq${valor}` }
    : null;
}

/** «a₅ + aₙ» with the terms of that sequence as a(5) + a(n); a term that is a variable of the sheet stays. */
const conTerminos = (latex: string, { sucesion: a, indice }: Sucesion, esVariable: (n: string) => boolean): string =>
  latex.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${a}_(?:\\{(${indice}|\\d+)\\}|([${indice}\\d]))`, 'g'),
    (escrito, largo?: string, corto?: string) => {
      const k = largo ?? corto!;
      return esVariable(`${a}_${k}`) && k !== indice ? escrito : `${a}\\left(${k}\\right)`;
    },
  );

/** A term without value, a₁₀, below a(n) := 3n − 1; no formula where the last law above, aₙ = a₁ + (n − 1)d, is another one. */
export function terminoDeFuncion(
  latex: string,
  falta: string | null,
  sitio: Sitio,
): (Sucesion & { cual: string; latex: string | null }) | null {
  const [, a, cual] = /^([a-zS])_(\d+|[a-z])$/.exec(falta ?? '') ?? [];
  const f = a && valorAqui(a, sitio);
  if (!f || !isFn(f) || f.params.length !== 1 || (/\D/.test(cual!) && cual !== f.params[0])) return null;
  // S₁₅ is a sum of fifteen terms, and S₂ below S(r) another area
  if (a === 'S' && !/^[nkm]$/.test(f.params[0]!)) return null;
  const cuya = { sucesion: a, indice: f.params[0]! };
  const deTermino = (n: NodoHoja): boolean => {
    const { left } = ecuacion(n.statement) ?? {};
    const general = `${a}_${cuya.indice}`;
    return n.writes === general || (left?.type === 'id' && left.name === general);
  };
  const ultima = ultimoAntes(sitio, (n) => n.writes === a || deTermino(n));
  const esOtra = !!ultima && deTermino(ultima);
  return {
    ...cuya,
    cual: cual!,
    latex: esOtra ? null : conTerminos(latex, cuya, (n) => valorAqui(n, sitio) !== undefined),
  };
}

/** Sₙ = (a₁ + aₙ)·n/2 with the terms of the sheet's other functions as a(1) and a(n). */
export const conTerminosDeOtras = (latex: string, suya: string, sitio: Sitio): string =>
  [...latex.matchAll(/(?<![a-zA-Z\\])([a-z])_(?:\{(\d+|[nkm])\}|([\dnkm]))/g)].reduce((otro, [, a, largo, corto]) => {
    const termino = a === suya ? null : terminoDeFuncion(otro, `${a}_${largo ?? corto}`, sitio);
    return termino?.latex ?? otro;
  }, latex);
