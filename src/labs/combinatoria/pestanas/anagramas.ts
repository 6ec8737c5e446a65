/*
 * Counts the distinct rearrangements of a word and lays out the words found in a table of three to
 * six columns. The word first loses its accents, spaces and case, and its letters are tallied.
 * That one tally feeds the divisor, the formula and the note on repeated letters. The count comes
 * from factorials and not from the length of the list, so it holds however many words are listed.
 */
import { big, bigTex, fact, permDistintas, TOPE } from '../../../math/estadistica/combinatoria';
import type { ResultadoLab } from '../../../regions/lab';
import { conPlural } from '../../comun/plural';
import type { LabCombinatoria } from '..';

const MAX_LETRAS = 12;

/** Short words leave room for more of them. */
const columnasPara = (letras: number): number => (letras <= 4 ? 6 : letras <= 7 ? 4 : 3);

/**
 * Rows are filled from left to right and the last one is padded with blanks, so all have the same
 * width: 7 words in 3 columns give 3 rows, the last with two blanks.
 */
function enColumnas(palabras: readonly string[], columnas: number): string[][] {
  return Array.from({ length: Math.ceil(palabras.length / columnas) }, (_, i) =>
    Array.from({ length: columnas }, (_, j) => palabras[i * columnas + j] ?? ''),
  );
}

/** An accent makes no other letter, the tilde of Ñ does. */
const sinAcentos = (palabra: string): string =>
  palabra
    .normalize('NFD')
    .replace(/[\u0300\u0301\u0308]/g, '')
    .normalize('NFC');

export function anagramas(lab: LabCombinatoria): ResultadoLab {
  // The spread splits by code point, so Ñ counts as one letter only because sinAcentos composes it
  // again at the end.
  const letras = [...sinAcentos(lab.val('palabra')).replace(/\s+/g, '').toUpperCase()];
  const n = letras.length;
  if (!n) throw new Error('Escribe una palabra.');
  if (n > MAX_LETRAS) throw new Error(`Hasta ${MAX_LETRAS} letras.`);
  const veces = new Map<string, number>();
  for (const l of letras) veces.set(l, (veces.get(l) ?? 0) + 1);
  const repetidas = [...veces].filter(([, k]) => k > 1);
  // BANANA has A ×3 and N ×2, so the divisor is 3! · 2! = 12 and the total 720 / 12 = 60. The
  // bigint division leaves no remainder, because the tallies add up to at most n.
  const denominador = repetidas.reduce((p, [, k]) => p * fact(k), 1n);
  const total = fact(n) / denominador;
  const palabras = permDistintas(letras).map((p) => p.join(''));
  const columnas = columnasPara(n);
  const cuentas = repetidas.map(([, k]) => k);
  return {
    ...(total > TOPE && { aviso: `Se muestran los primeros ${TOPE}.` }),
    resultados: [
      { rot: 'anagramas distintos', txt: big(total), clase: 'ok' },
      { rot: 'letras', txt: `${n} (${conPlural(veces.size, 'distinta')})` },
    ],
    pasos: [
      {
        tex: `P_{${n}}${cuentas.length ? `^{${cuentas.join(',')}}` : ''} = \\frac{${n}!}{${cuentas.map((k) => `${k}!`).join(' \\cdot ') || '1'}} = \\frac{${bigTex(fact(n))}}{${bigTex(denominador)}} = ${bigTex(total)}`,
        nota: repetidas.length
          ? `Las letras repetidas (${repetidas.map(([l, k]) => `${l} ×${k}`).join(', ')}) no se distinguen: se divide por cada factorial.`
          : 'Sin letras repetidas: son las n! permutaciones.',
      },
    ],
    tabla: { dadas: [], cab: Array.from({ length: columnas }, () => ''), filas: enColumnas(palabras, columnas) },
  };
}
