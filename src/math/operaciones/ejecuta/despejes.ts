/*
 * Solves an equation for a letter and, in a second operation, puts known data into the result.
 * Both operations run through runners that `porPasos` builds once, when the module loads.
 * `despejar_pasos` adds a plot of the two sides to the engine's answer, while `despejar_calcular`
 * first rewrites the typed data through `datosConocidos`.
 */
import type { ContextoOperacion, EspecGrafica } from '../../../core/ajenos';
import { isQuantity } from '../../../core/evaluador/valores';
import { nombresDeFormula, valor } from '../../lectura-llana';
import { nombrePy } from '../../sympy/texto/nombres';
import { ecuacionesYSistemas } from '../fichas/ecuaciones';
import { exacto, num } from './escribe';
import { llano } from './lee';
import { type Exacta, exacta, nombresDe } from './motor';
import { curva, marca, ventana } from './plano';
import type { Ejecuta } from './respuesta';

/** The two sides of an equation as curves: the solution is where they cross. */
export function graficaDespeje(
  variable: string,
  { ladoI, ladoD, raices }: Pick<Exacta, 'ladoI' | 'ladoD' | 'raices'>,
): EspecGrafica | null {
  if (!ladoI || !ladoD) return null;
  const reales = (raices ?? []).filter(Number.isFinite);
  // With no finite root these become Infinity and -Infinity, so `menor < mayor` is false and the
  // fixed window is used. A single root 2 gives equal ends, and the window runs from -3 to 7.
  const [menor, mayor] = [Math.min(...reales), Math.max(...reales)];
  return {
    traces: [
      curva(ladoI, variable, { label: 'lado izquierdo' }),
      curva(ladoD, variable, { label: 'lado derecho', color: '#dc2626' }),
      ...reales.map((r) => marca(r, `${variable} = ${num(r)}`, { color: '#0ea5e9' })),
    ],
    view:
      menor < mayor
        ? ventana(menor, mayor, 0.6)
        : reales.length
          ? ventana(menor - 5, menor + 5, 0)
          : ventana(-5, 5, 2.5),
    titulo: 'Los dos lados de la igualdad',
    pie: 'la solución es donde las dos curvas se cruzan',
  };
}

/**
 * Splits only where a new «name =» follows before another comma or semicolon, so a decimal comma
 * survives: in "a = 9,8, b = 2" the first comma is followed by "8," and stays, the second by " b
 * =" and splits.
 */
const ENTRE_DATOS = /[,;\n]+(?=[^,;=]*=)/;

/** «v_0 = 0, a = 9,8 m/s^2» as the engine takes them: numbers in SI units. */
function datosConocidos(escritos: string | undefined, { scope }: ContextoOperacion): { valores: string; nota: string } {
  let conUnidad = false;
  const valores = llano(escritos)
    .split(ENTRE_DATOS)
    .filter((t) => t.trim())
    .map((dato) => {
      // The capture keeps everything after the first «=» in one piece, so a second «=» stays in
      // the value.
      const [nombre = '', cuanto = ''] = dato.split(/=(.*)/s);
      if (!nombre.trim() || !cuanto.trim()) {
        throw new Error(`«${dato.trim()}» no es un dato: escribe la letra, «=» y su valor, así: a = 9.8.`);
      }
      const v = valor(cuanto, { ambito: scope });
      if (!isQuantity(v)) throw new Error(`El valor de ${nombre.trim()} tiene que ser un número.`);
      conUnidad ||= !v.isDimensionless();
      return `${nombrePy(nombresDeFormula(nombre.trim()))} = ${exacto(v.si)}`;
    });
  const nota = conUnidad ? 'Los datos con unidad se han pasado al SI, y el resultado también está en él.' : '';
  return { valores: valores.join(', '), nota };
}

/**
 * The `!` relies on both ids being present in `ecuacionesYSistemas`; renaming one there has to be
 * matched here.
 */
const porPasos = (id: string) => exacta(ecuacionesYSistemas.find((f) => f.id === id)!, 'despejar_super');
const despejar = porPasos('despejar_pasos');
const calcular = porPasos('despejar_calcular');

export const despejes: Readonly<Record<string, Ejecuta>> = {
  async despejar_pasos(d, ctx) {
    const r = await despejar(d, ctx);
    return { ...r, grafica: graficaDespeje(nombresDe(d.variable)[0] ?? 'x', r) };
  },
  async despejar_calcular(d, ctx) {
    const { valores, nota } = datosConocidos(d.valores, ctx);
    const r = await calcular({ ...d, valores }, ctx);
    // Empty notes are dropped before joining, so no stray space is left.
    return { ...r, nota: [nota, r.nota].filter(Boolean).join(' ') };
  },
};
