/*
 * Turns the numbers of an integral into the chips and steps of a result, and closes a tab's
 * result. A value is written in one of three ways: as infinite, as an exact multiple of π, or as
 * an approximation with its error. `principal` leaves the full number in `copia`, and `remata`
 * later reads that text to find infinite results, so the two depend on each other. `remata` also
 * joins the warnings, attaches the model and makes the key that tells one solid from another.
 */
import { type Exacta, type Integral, Revolucion } from '../../math/calculo/revolucion';
import { type ChipLab, LabRegion, type PasoLab } from '../../regions/lab';
import { junta } from '../comun';
import type { ModeloRevolucion, ResultadoRevolucion } from './tipos';

const { cifTex } = LabRegion;

const INFINITO =
  'El resultado es INFINITO: la integral es impropia (el integrando se dispara en un extremo) y no converge. No es un número grande: no hay número.';

/** An exact value as a multiple of π; null when there is none. */
export function texPi(ex: Exacta | null): string | null {
  if (!ex?.fraccion) return null;
  // The factor is a floating-point number, hence the tolerance. A factor that is not 2π is written
  // as plain π.
  const doble = Math.abs(ex.factor - 2 * Math.PI) < 1e-12;
  // The 2 of 2π moves into the numerator: 4/3 with factor 2π becomes 8/3 and is written as 8π over
  // 3.
  const { n, d } = Revolucion.fr(ex.fraccion.n * (doble ? 2n : 1n), ex.fraccion.d);
  if (n === 0n) return '0';
  // A coefficient of one is not written, and the sign is put in front of the whole fraction: -1/2
  // gives minus π over 2.
  const veces = n === 1n || n === -1n ? '' : String(n < 0n ? -n : n);
  return `${n < 0n ? '-' : ''}${d === 1n ? `${veces}\\pi` : `\\dfrac{${veces}\\pi}{${d}}`}`;
}

/** The chip of a volume or an area. Copied, it is the whole number. */
export function principal(rot: string, v: number, ex: Exacta | null = null, clase = 'ok'): ChipLab {
  const exacto = texPi(ex);
  // `copia` must stay the plain text of the number: an infinite value becomes «Infinity», which is
  // what `esInfinita` looks for.
  return { rot, tex: (exacto === null ? '' : `${exacto} = `) + cifTex(v, 9), clase, copia: String(v) };
}

export const errorEstimado = (error: number): ChipLab => ({
  rot: 'error estimado',
  pide: false,
  tex: `\\pm ${cifTex(error, 3)}`,
  clase: 'warn',
});

/** How an integral was solved. */
export function pasoIntegral(
  valor: number,
  error: number,
  integral: Integral | null,
  ex: Exacta | null,
  simbolo: string,
): PasoLab {
  // This comes before the exact and numeric cases, since an infinite value has neither a fraction
  // nor a useful error.
  if (!Number.isFinite(valor)) {
    return {
      tex: `${simbolo} = ${valor < 0 ? '-' : '+'}\\infty`,
      txt: 'La integral es IMPROPIA y DIVERGE: el integrando se dispara en un extremo del intervalo y, al acercarse a él, los trozos de la integral no se apagan (cada trozo cien veces más corto aporta lo mismo o más).',
      nota: 'El sólido que se dibuja se ve finito porque el dibujo lo recorta; el de verdad no lo es. Prueba a empezar el intervalo un poco más allá del extremo.',
    };
  }
  const exacto = texPi(ex);
  if (exacto !== null) {
    return {
      tex: `${simbolo} = ${exacto} \\approx ${cifTex(valor, 10)}`,
      txt: 'El integrando es un polinomio de coeficientes racionales, así que la integral sale EXACTA: no hay redondeo que discutir.',
      nota: 'El reconocimiento es conservador: solo se llama exacto a lo que reproduce la función hasta la última cifra, y el número que se enseña es el mismo que da la cuadratura.',
    };
  }
  // Without a report of the quadrature one stretch is assumed, and the strict test on `convergio`
  // below then keeps the ordinary note.
  const n = integral?.intervalos ?? 1;
  return {
    tex: `${simbolo} \\approx ${cifTex(valor, 10)} \\pm ${cifTex(error, 3)}`,
    txt: `Aquí no se ha encontrado una primitiva sencilla, así que se integra numéricamente: Gauss–Kronrod 7–15 adaptativo, con ${n} tramo${n === 1 ? '' : 's'}.`,
    nota:
      integral?.convergio === false
        ? 'La cuadratura NO llegó a la precisión pedida: el error de arriba es lo que hay, y puede que la integral sea impropia.'
        : 'El ± no es una promesa: es la diferencia entre la regla de quince puntos y la de siete, que es como se mide el error de verdad.',
  };
}

const esInfinita = ({ copia }: ChipLab): boolean => copia === 'Infinity' || copia === '-Infinity';

/** What every tab ends with: its warnings together, infinite results told as such, and the drawing. */
export function remata(
  pestana: string,
  res: ResultadoRevolucion,
  avisoVista: string,
  modelo: ModeloRevolucion,
): ResultadoRevolucion {
  const { resultados: fichas = [] } = res;
  // One infinite chip is enough to drop the error chips of the whole tab. They are recognised by
  // their label, so it must match the one in `errorEstimado`. The test runs before the mapping,
  // which replaces the copied text with «∞».
  const infinito = fichas.some(esInfinita);
  const resultados = fichas
    .filter((c) => !infinito || c.rot !== 'error estimado')
    .map((c) =>
      esInfinita(c) ? { ...c, tex: `${c.copia === 'Infinity' ? '+' : '-'}\\infty`, copia: '∞', clase: 'bad' } : c,
    );
  const { eje, fTxt, gTxt, a, b, variable } = modelo;
  // The axis takes three places whatever its type, so the parts of the key never shift. A vertical
  // axis at 1 for x² on [0, 2] gives «discos|x^2||0|2|v|1|||x». The angle and the slice are left
  // out, so moving a slider does not make the scene frame itself again.
  const recta = eje.tipo === 'o' ? ['', eje.m, eje.b] : [eje.k, '', ''];
  return {
    ...res,
    resultados,
    aviso: junta(res.aviso, avisoVista, infinito && INFINITO),
    modelo,
    clave3d: [pestana, fTxt, gTxt, a, b, eje.tipo, ...recta, variable].join('|'),
  };
}
