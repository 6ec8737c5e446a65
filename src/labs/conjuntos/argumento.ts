/*
 * Decides whether a conclusion follows from its premises and packs the answer as chips, a truth
 * table and steps. The texts are parsed into trees here for the table and the formulas, while the
 * verdict itself comes from argumentoValido, which gets the raw texts. Building the rows also
 * fills the list of rows where all premises hold, so the verdict's wording and the warning about
 * contradictory premises must come after the table.
 */
import { motivoDe } from '../../kits/comun';
import { type Arbol, Conjuntos, type Proposicion } from '../../math/algebra/conjuntos';
import type { ChipLab, ResultadoLab } from '../../regions/lab';
import type { ConjuntosLab } from '.';
import { logTex } from './escribe';
import { formaArgumento } from './forma';
import { asigna, cabecera, celda, VF } from './logica';

const { analiza, aTexto } = Conjuntos;

function lee(texto: string, que: string): Proposicion {
  try {
    return analiza(texto);
  } catch (error) {
    throw new Error(`${que} «${texto}»: ${motivoDe(error)}`, { cause: error });
  }
}

/** Rows that a verdict lists. */
const MAX_FILAS = 12;

/**
 * Called for a valid argument only, so an empty list means that it holds vacuously. With 13 marked
 * rows the text gives the first 12 numbers and «, …», while the count still says 13.
 */
function porQueVale(marcadas: readonly number[]): string {
  if (!marcadas.length) return 'en ninguna fila son verdaderas todas las premisas';
  const cuales = marcadas.slice(0, MAX_FILAS).join(', ') + (marcadas.length > MAX_FILAS ? ', …' : '');
  const filas = marcadas.length === 1 ? 'la única fila' : `las ${marcadas.length} filas`;
  return `en ${filas} con todas las premisas verdaderas (${cuales}) la conclusión es verdadera`;
}

/** A proposition inside a larger one. */
const dentro = (n: Arbol): string => ('op' in n && n.b ? `(${aTexto(n)})` : aTexto(n));

/** Whether a conclusion follows from some premises. */
export function argumento(lab: ConjuntosLab): ResultadoLab {
  // A line break or a semicolon parts the premises, and blank pieces drop out: «p → q;; p» gives
  // two.
  const textos = lab
    .val('prem')
    .split(/[\n;]/)
    .map((t) => t.trim())
    .filter(Boolean);
  const final = lab.val('conc').trim();
  if (!textos.length) throw new Error('Escribe al menos una premisa (una por línea), por ejemplo «p → q» y «p».');
  if (!final) throw new Error('Escribe la conclusión, por ejemplo «q».');
  const premisas = textos.map((t) => lee(t, 'Premisa'));
  const conclusion = lee(final, 'Conclusión');
  const { valido, contraejemplo } = Conjuntos.argumentoValido(textos, final);
  const vars = [...premisas, conclusion].reduce<string[]>((v, p) => Conjuntos.union(v, p.vars), []);
  const arboles = premisas.map((p) => p.arbol);
  const C = conclusion.arbol;
  const escritas = arboles.map(aTexto);

  const marcadas: number[] = [];
  const filas = Array.from({ length: 2 ** vars.length }, (_, m) => {
    // The first variable takes the highest bit and a 0 bit means true, so the table starts with
    // all V. With p and q, m = 1 is binary 01: p is V and q is F.
    const val = Object.fromEntries(vars.map((v, k) => [v, ((m >> (vars.length - 1 - k)) & 1) === 0]));
    const ps = arboles.map((a) => Conjuntos.evalua(a, val));
    const marcada = ps.every(Boolean);
    // The same number as in the row's first cell, so that the verdict can point to it.
    if (marcada) marcadas.push(m + 1);
    const valor = (v: boolean) => (marcada ? celda(v) : VF(v));
    return [
      marcada ? { txt: m + 1, clase: 'v' } : m + 1,
      ...vars.map((v) => VF(val[v]!)),
      ...ps.map(valor),
      valor(Conjuntos.evalua(C, val)),
    ];
  });

  const forma = formaArgumento(arboles, C, valido);
  const veredicto: ChipLab = valido
    ? { txt: `VÁLIDO: ${porQueVale(marcadas)}`, clase: 'ok' }
    : {
        txt: `INVÁLIDO: contraejemplo con ${asigna(vars, contraejemplo ?? {})} (premisas verdaderas y conclusión falsa)`,
        clase: 'bad',
      };
  // With p → q and p as premises and q as conclusion, this leads to ((p → q) ∧ p) → q. A single
  // premise gets no second pair of parentheses.
  const juntas = arboles.map(dentro).join(' ∧ ');
  // A counterexample would itself be a marked row, so the warning for an empty list can only go
  // with a valid verdict.
  return {
    resultados: [
      {
        rot: 'argumento',
        dado: true,
        tex: `${escritas.map(logTex).join(',\\ ')} \\;\\therefore\\; ${logTex(aTexto(C))}`,
        copia: `${escritas.join(', ')} ∴ ${aTexto(C)}`,
      },
      { rot: 'veredicto', ...veredicto },
      ...(marcadas.length
        ? []
        : [
            {
              rot: 'ojo',
              txt: 'Las premisas nunca son verdaderas a la vez (son contradictorias): el argumento es válido por vacío, de cualquier premisa contradictoria se sigue lo que sea.',
              clase: 'warn',
            },
          ]),
      ...(forma
        ? [{ rot: 'forma', txt: `${forma.nombre} — ${forma.esquema}`, clase: forma.falacia ? 'bad' : 'ok' }]
        : []),
    ],
    tabla: {
      dadas: [0, ...vars.map((_, j) => j + 1)],
      cab: ['#', ...vars, ...escritas, `∴ ${aTexto(C)}`].map(cabecera),
      filas,
    },
    pasos: [
      {
        txt: 'Un argumento es válido cuando NO puede pasar que las premisas sean verdaderas y la conclusión falsa. Se miran solo las filas con todas las premisas verdaderas (numeradas en color): si en todas ellas la conclusión es V, es válido; una sola fila con conclusión F lo tumba.',
      },
      {
        tex: logTex(`${arboles.length > 1 ? `(${juntas})` : juntas} → ${dentro(C)}`),
        nota: 'Equivale a comprobar que esta implicación es una tautología (premisas unidas con ∧ → conclusión). Puedes pegarla en la pestaña «Tabla de verdad».',
      },
    ],
  };
}
