import type { Pieza } from './tipos';

const FUNCIONES =
  /^(?:a(?:rc)?)?(?:sen|sin|cos|tan|tg|cot|sec|csc)h?$|^(?:ln|log|exp|lim|mod|det|tr|Re|Im|conj|rango|rref|integral|integ|derivada|deriv|factor|ctranspose|abs|max|min|mcd|mcm|sgn|raiz|sqrt|mean|stdev|inv|dot|cross)$/;

const GRIEGA = /^[Α-Ωα-ω]$/u;
const INICIAL = 'A-Za-zÁÉÍÓÚáéíóúñµΑ-Ωα-ω';
const FICHA = new RegExp(
  `(?<blanco>\\s+)|(?<numero>\\d+(?:[.,]\\d+)?(?:[eE][+\\-−]?\\d+)?)|(?<palabra>[${INICIAL}°][${INICIAL}\\d_]*)|(?<alto>[²³¹⁰⁴⁵⁶⁷⁸⁹⁻]+)|(?<otro>:=|.)`,
  'gsu',
);

const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹⁻';
const LLANOS = '0123456789−';

const texto = (pieza: Pieza | undefined, clave: string): string | undefined =>
  pieza && clave in pieza ? String((pieza as Record<string, unknown>)[clave]) : undefined;

const base = (s: string): Pieza => {
  if (FUNCIONES.test(s)) return { f: s };
  if (GRIEGA.test(s)) return { griega: s };
  return s.length > 1 ? { t: s } : { v: s };
};

/** A subscript: numbers upright, letters as letters. */
const bajo = (s: string): Pieza[] =>
  (s.match(/\d+|[Α-Ωα-ω]|[^\dΑ-Ωα-ω]+/gu) ?? []).map((x) =>
    /\d/.test(x) ? { n: x } : GRIEGA.test(x) ? { griega: x } : { v: x },
  );

const nombre = (s: string): Pieza => {
  const una = base(s);
  return 't' in una && /^[A-Za-z][A-Za-z\d_]$/.test(s) ? { v: s } : una;
};

/** A plain text such as "F = 49 N" or "v_1" as pieces of a formula. Any text can be read. */
export function piezasDe(s: string): Pieza[] {
  const piezas: Pieza[] = [];
  let hueco = false;
  let previa: Pieza | undefined;
  const pon = (pieza: Pieza): void => {
    piezas.push(pieza);
    previa = pieza;
    hueco = false;
  };
  /** More text for the unit that was just read. */
  const alarga = (unidad: string, mas: string): void => {
    piezas.pop();
    pon({ u: unidad + mas });
  };

  for (const { groups } of s.matchAll(FICHA)) {
    const { blanco, numero, palabra, alto, otro } = groups!;
    const unidad = texto(previa, 'u');
    if (blanco) hueco = true;
    else if (numero) {
      const antes = piezas.at(-2);
      const pegado = !hueco && /^[−-]$/.test(texto(previa, 'op') ?? '');
      if (pegado && (!antes || 'op' in antes || /^[([{]$/.test(texto(antes, 'p') ?? ''))) {
        piezas.pop();
        pon({ n: `−${numero}` });
      } else pon({ n: numero });
    } else if (alto) {
      if (unidad !== undefined) alarga(unidad, alto);
      else pon({ sup: [{ n: [...alto].map((x) => LLANOS[ALTOS.indexOf(x)]).join('') }] });
    } else if (palabra) {
      const tras = unidad !== undefined || (hueco && !!previa && 'n' in previa);
      const corte = palabra.indexOf('_');
      if (tras) {
        if (unidad !== undefined && !hueco) alarga(unidad, palabra);
        else pon({ u: palabra });
      } else if (corte > 0 && /_[^_]/.test(palabra) && !palabra.endsWith('_')) {
        pon(base(palabra.slice(0, corte)));
        piezas.push({ sub: bajo(palabra.slice(corte).replaceAll('_', '')) });
      } else pon(nombre(palabra));
    } else if (unidad !== undefined && (otro === '/' || otro === '·')) alarga(unidad, otro);
    else if (/^[()[\]{}|]$/.test(otro!)) pon({ p: otro! });
    else pon({ op: otro! });
  }
  return piezas;
}
