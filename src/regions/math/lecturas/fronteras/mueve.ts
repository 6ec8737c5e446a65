import type { Fila, Pieza } from './dibujo';

/**
 * The other readings of a drawn formula: each exponent, root, stroke and function without parentheses may have ended one
 * or more operands later, or earlier. Nothing here knows any formula.
 */

/** An integral is over with its dx. */
const RELACION = /^(?:[=<>,;:|?]|d[a-z]$|\\(?:coloneq|to|le|ge|ne|approx|land|lor|Rightarrow|in|bmod))/;
const esRelacion = (p: Pieza): boolean => p.tipo === 'signo' && RELACION.test(p.tex);
/** Where an expression begins. */
const esInicio = (p: Pieza): boolean => esRelacion(p) || (p.tipo === 'signo' && /^(?:\\lim|l[ií]m)/.test(p.tex));
const ENTRE = /^(?::|\\div)/;
const esPor = (p?: Pieza): boolean => p?.tipo === 'signo' && /^\\(?:cdot|times)/.test(p.tex);
const esNumero = (p: Pieza): boolean => p.tipo === 'texto' && /^\d/.test(p.tex);
const esSuma = (p: Pieza): boolean => p.tipo === 'signo' && /^(?:[+-]|\\[pm][pm])/.test(p.tex);

/** (n − k)! */
const esFactorial = (p: Pieza): boolean => p.tipo === 'signo' && p.tex === '!';

/** Where operands end from a place on: behind each factor with its powers. */
function finales(fila: Fila, desde: number): number[] {
  const salida: number[] = [];
  for (let i = desde; i < fila.length; ) {
    while (i < fila.length && (fila[i]!.tipo === 'aire' || (fila[i]!.tipo === 'signo' && !esRelacion(fila[i]!)))) i++;
    if (i >= fila.length || esRelacion(fila[i]!)) break;
    // a function goes with what it is of
    if (fila[i]!.tipo === 'funcion') {
      i = Math.max(finDeArgumento(fila, i), i + 1);
    } else i++;
    while (fila[i] && (fila[i]!.tipo === 'sube' || esFactorial(fila[i]!))) i++;
    salida.push(i);
  }
  return salida;
}

/** Where the argument of a function without parentheses begins, and where it ends as it is drawn: before a sign. */
const inicioDeArgumento = (fila: Fila, f: number): number => {
  let i = f + 1;
  while (fila[i]?.tipo === 'sube' || fila[i]?.tipo === 'aire') i++;
  return i;
};
function finDeArgumento(fila: Fila, f: number): number {
  let i = inicioDeArgumento(fila, f);
  if (fila[i]?.tipo === 'grupo') return i + 1;
  while (i < fila.length && fila[i]!.tipo !== 'signo' && fila[i]!.tipo !== 'funcion') i++;
  return i;
}

type Parte = 'base' | 'exponente' | 'raiz' | 'numerador' | 'denominador' | 'divisor';
const PARTE = { sube: 'exponente', raiz: 'raiz', raya: 'denominador' } as const;

interface Borde {
  /** What it holds now, and the piece with another content. */
  de: Fila;
  con(de: Fila): Pieza;
  que: Parte;
}

/** The rows that end where a piece ends: an exponent, what is under a root or a stroke, and what ends with those. */
function bordes(p: Pieza | undefined): Borde[] {
  if (!p || 'tex' in p || p.tipo === 'grupo') return [];
  const de = p.tipo === 'raya' ? p.abajo : p.de;
  const con = (otra: Fila): Pieza => (p.tipo === 'raya' ? { ...p, abajo: otra } : { ...p, de: otra });
  const dentro = bordes(de.at(-1)).map((b) => ({ ...b, con: (otra: Fila) => con([...de.slice(0, -1), b.con(otra)]) }));
  return [{ de, con, que: PARTE[p.tipo] }, ...dentro];
}

const entre = (de: Fila): Pieza => ({ tipo: 'grupo', abre: '\\left(', de, cierra: '\\right)' });
const sinAire = (f: Fila): Fila => (f[0]?.tipo === 'aire' ? sinAire(f.slice(1)) : f);
const esUno = (f: Fila): boolean => sinAire(f).length === 1;

/** What is drawn of the part that may have ended elsewhere, and whether it was meant to hold more. */
export interface Dibujado {
  /** A function by its piece. */
  que: Parte | Pieza;
  de: Fila;
  corto: boolean;
  /** What it may hold besides, or may have left outside. */
  resto?: Fila;
  /** The stroke parts all of its side. */
  entero?: true;
}
export interface Movida {
  fila: Fila;
  dibujado: Dibujado;
}

export function movidas(fila: Fila): Movida[] {
  const salida: Movida[] = [];
  let dibujado: Dibujado;
  const pon = (desde: number, hasta: number, ...piezas: Fila): void => {
    salida.push({ dibujado, fila: [...fila.slice(0, desde), ...piezas, ...fila.slice(hasta)] });
  };
  for (const [i, p] of fila.entries()) {
    // in its own rows
    const dentro = (suya: Fila, con: (otra: Fila) => Pieza): void => {
      for (const m of movidas(suya)) {
        dibujado = m.dibujado;
        pon(i, i + 1, con(m.fila));
      }
    };
    if (p.tipo === 'raya') {
      dentro(p.arriba, (arriba) => ({ ...p, arriba }));
      dentro(p.abajo, (abajo) => ({ ...p, abajo }));
    } else if (!('tex' in p)) dentro(p.de, (de) => ({ ...p, de }));

    const desde = fila.slice(0, i).findLastIndex(esInicio) + 1;
    const hasta = finales(fila, i + 1).at(-1);
    if (p.tipo === 'raya' && fila.slice(desde + 1, i).some(esSuma) && hasta && esSuma(fila[i + 1]!)) {
      // the stroke parts all of its side: x² + 3x − 1/x + 1
      dibujado = { que: 'numerador', de: p.arriba, corto: true, entero: true };
      const [antes, detras] = [fila.slice(desde, i), fila.slice(i + 1, hasta)];
      pon(desde, hasta, { ...p, arriba: [...antes, ...p.arriba], abajo: [...p.abajo, ...detras] });
    }
    for (const b of bordes(p)) {
      const { que, de } = b;
      // it takes what follows
      for (const k of finales(fila, i + 1)) {
        const resto = fila.slice(i + 1, k);
        dibujado = { que, de, corto: true, resto };
        pon(i, k, b.con([...de, ...resto]));
      }
      // or leaves its last operands outside
      for (const k of finales(de, 0).slice(0, -1)) {
        const resto = de.slice(k);
        dibujado = { que, de, corto: false, resto };
        pon(i, i + 1, b.con(de.slice(0, k)), ...resto);
      }
      // a stroke at its end is drawn below all of it
      const raya = de.at(-1);
      const base = p.tipo === 'sube' ? i - 1 : i;
      if (raya?.tipo === 'raya' && p.tipo !== 'raya' && base >= 0) {
        dibujado = { que, de, corto: false, resto: raya.abajo };
        const dentro = b.con([...de.slice(0, -1), ...raya.arriba]);
        pon(base, i + 1, { tipo: 'raya', arriba: [...fila.slice(base, i), dentro], abajo: raya.abajo });
      }
    }
    if (p.tipo === 'raya' && !p.arriba.some(esSuma)) {
      // what ends above a stroke takes the stroke too
      for (const [j, pieza] of p.arriba.entries()) {
        for (const b of bordes(pieza)) {
          dibujado = { que: b.que, de: b.de, corto: true, resto: p.abajo };
          const arriba = [...b.de, ...p.arriba.slice(j + 1)];
          const junto: Pieza = { tipo: 'raya', arriba, abajo: p.abajo };
          const negado = arriba[0]?.tipo === 'signo' ? [arriba[0], { ...junto, arriba: arriba.slice(1) }] : [junto];
          pon(i, i + 1, ...p.arriba.slice(0, j), b.con(negado));
        }
      }
      const f = p.arriba.findLastIndex((q) => q.tipo === 'funcion');
      const a = f < 0 ? 0 : inicioDeArgumento(p.arriba, f);
      dibujado = { que: p.arriba[f]!, de: p.arriba.slice(a), corto: true };
      if (f >= 0 && p.arriba[a] && p.arriba[a]!.tipo !== 'grupo' && finDeArgumento(p.arriba, f) === p.arriba.length)
        pon(i, i + 1, ...p.arriba.slice(0, a), entre([{ ...p, arriba: p.arriba.slice(a) }]));
    }
    if (p.tipo === 'raya' && !p.arriba.some(esSuma)) {
      // it begins earlier: F − µ·m·g/m, and behind the V of V·(1+i)^t − 1/i. Who has a sum above a stroke has drawn it
      dibujado = { que: 'numerador', de: p.arriba, corto: true };
      for (const fin of [desde, ...finales(fila, desde)]) {
        const k = fin + Number(esPor(fila[fin]));
        if (fila.slice(k + 1, i).some(esSuma) && (k === desde || !(esSuma(fila[k]!) || esNumero(fila[fin - 1]!))))
          pon(k, i + 1, { ...p, arriba: [...fila.slice(k, i), ...p.arriba] });
      }
    }
    if (p.tipo === 'sube') {
      // and so does what is squared: G·M/(R + h²)
      dibujado = { que: 'base', de: fila.slice(i - 1, i), corto: true };
      if (fila.slice(desde + 1, i).some(esSuma)) pon(desde, i, entre(fila.slice(desde, i)));
    }
    if (p.tipo === 'signo' && ENTRE.test(p.tex)) {
      // at school one divides and multiplies from left to right
      const [primero = fila.length, siguiente] = finales(fila, i + 1);
      const pegado = fila[primero]?.tipo === 'texto' || fila[primero]?.tipo === 'grupo';
      dibujado = { que: 'divisor', de: fila.slice(i + 1, siguiente), corto: false };
      if (pegado) pon(primero, primero, { tipo: 'signo', tex: '\\cdot ' });
    }
    if (p.tipo === 'funcion') {
      const a = inicioDeArgumento(fila, i);
      const fin = finDeArgumento(fila, i);
      if (!fila[a] || fila[a]!.tipo === 'grupo') continue;
      const de = fila.slice(a, fin);
      dibujado = { que: p, de, corto: false };
      const ultima = fila[fin - 1];
      if (ultima?.tipo === 'raya' && a === fin - 1)
        pon(i, fin, {
          tipo: 'raya',
          arriba: [...fila.slice(i, a), esUno(ultima.arriba) ? ultima.arriba[0]! : entre(ultima.arriba)],
          abajo: ultima.abajo,
        });
      for (const k of finales(fila, a)) {
        dibujado = { que: p, de, corto: k > fin };
        if (k !== fin) pon(a, k, entre(fila.slice(a, k)));
      }
    }
  }
  return salida;
}
