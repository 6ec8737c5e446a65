import { coma } from '../../core/comun/texto';
import { nameToLatex } from '../../core/escritura';
import type { Ambito } from '../../core/evaluador/contexto';
import { vale } from '../../core/evaluador/miden';
import { type Valor, vec } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import { nombresLibres } from '../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../core/lenguaje/tipos';
import { format } from '../../core/unidades/formato';
import { Quantity } from '../../core/unidades/tipos';
import { pela } from '../../math/algebra/sympy/tareas/derivadas';
import { CONSTANTES_PY } from '../../math/algebra/sympy/texto/nombres';
import type { Comprobacion, Solucion } from './tipos';

type Solucionada = ReadonlyMap<string, Quantity>;

const escrita = (q: Quantity): string => coma(format(q, { sig: 6 }).texto);

/** Written as a short decimal already: 3, −1.25. */
const YA_DECIMAL = /^-?\d+(?:\.\d{1,4})?$/;

/** The decimal values of solutions that are exact expressions, or that have a unit. */
export function decimales(
  valores: readonly Solucionada[],
  exactas: readonly (readonly string[])[],
  seLlama = (nombre: string): string => nombre,
): string {
  return valores
    .flatMap((s, i) =>
      [...s].flatMap(([nombre, q], j) => {
        const exacta = YA_DECIMAL.test(exactas[i]?.[j]?.trim() ?? '');
        // the answer itself says it, with its unit when there is only one
        if (exacta && (q.isDimensionless() || valores.length === 1)) return [];
        return [`${seLlama(nombre)} ${exacta ? '=' : '≈'} ${escrita(q)}`];
      }),
    )
    .join(' · ');
}

/** A solution with the letters that nobody asked for and that follow from it: Q₁ = m·c·(T − T₁). */
export function conLasDemas(
  s: Solucionada,
  ecuaciones: readonly NodoCmp[],
  libres: readonly string[],
  ambito: Ambito,
): Solucionada {
  const todas = new Map(s);
  const seSabe = (n: string): boolean => todas.has(n) || ambito.get(n) !== undefined || CONSTANTES_PY.has(n);
  const nueva = (a: Nodo, b: Nodo): boolean => {
    const letra = pela(a);
    if (letra.type !== 'id' || todas.has(letra.name) || !libres.includes(letra.name)) return false;
    if (![...nombresLibres(b).letras].every(seSabe)) return false;
    const valor = vale(b, conLocales(ambito, Object.fromEntries(todas)));
    if (valor) todas.set(letra.name, valor);
    return valor !== null;
  };
  while (ecuaciones.some(({ left, right }) => nueva(left, right) || nueva(right, left))) {
    // one more is known, and others may follow from it
  }
  return todas;
}

const COMPRUEBA = 4;

/** How much the sides of an equation part when each unknown changes in its sixth digit. */
function holgura({ left, right }: NodoCmp, s: Solucionada, ambito: Ambito): number {
  const parten = (letras: Solucionada): number => {
    const con = conLocales(ambito, Object.fromEntries(letras));
    return (vale(left, con)?.si ?? Number.NaN) - (vale(right, con)?.si ?? Number.NaN);
  };
  const aqui = parten(s);
  const cambios = [...s].map(([n, q]) =>
    Math.abs(parten(new Map(s).set(n, new Quantity(q.si * (1 + 1e-6), q.dim))) - aqui),
  );
  return Math.max(0, ...cambios.filter(Number.isFinite));
}

/** Each solution put into its equations: both sides with their values. */
export function comprueba(
  ecuaciones: readonly NodoCmp[],
  valores: readonly Solucionada[],
  ambito: Ambito,
  libres: readonly string[] = [],
): Comprobacion[] {
  return valores.slice(0, COMPRUEBA).flatMap((s) => {
    const todas = conLasDemas(s, ecuaciones, libres, ambito);
    const con = conLocales(ambito, Object.fromEntries(todas));
    // a mass that nothing says would be read as a metre
    const abierta = (n: string): boolean => libres.includes(n) && !todas.has(n) && ambito.get(n) === undefined;
    const quien = [...s].map(([n, q]) => `${nameToLatex(n)} = ${format(q, { sig: 6 }).latex}`).join(',\\ ');
    return ecuaciones.flatMap((ecuacion) => {
      const { op, left, right } = ecuacion;
      const letras = [...nombresLibres(ecuacion).letras];
      if (!letras.some((n) => s.has(n)) || letras.some(abierta)) return [];
      const [a, b] = [vale(left, con), vale(right, con)];
      if (op !== '=' || !a || !b) return [];
      const sobra = Math.abs(a.si - b.si);
      const bien = sobra <= 1e-6 * Math.max(Math.abs(a.si), Math.abs(b.si)) || sobra <= holgura(ecuacion, s, ambito);
      const [izquierda, derecha] = [a, b].map((q) => format(q, { sig: 6 }).latex);
      return [{ bien, latex: `${quien}:\\quad ${izquierda} ${bien ? '=' : '\\neq'} ${derecha}` }];
    });
  });
}

/**
 * What the sheet gets, by name. A single solution defines every unknown, or the name that was given. Several do not
 * define the unknown anew: they need a name of their own, and are its column.
 */
export function publicables({ valores, incognitas }: Solucion, nombre: string | undefined): Record<string, Valor> {
  if (!nombre) return valores.length === 1 ? Object.fromEntries(valores[0]!) : {};
  const cual = incognitas.includes(nombre) ? nombre : incognitas[0]!;
  const [uno, ...mas] = valores.flatMap((s) => s.get(cual) ?? []);
  return uno ? { [nombre]: mas.length > 0 ? vec([uno, ...mas]) : uno } : {};
}
