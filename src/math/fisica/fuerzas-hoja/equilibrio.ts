/*
 * Writes the sheet for forces in a plane that should cancel, splitting them by the ids marked as
 * unknown. With none marked, it adds up the drawn forces and shows what is left over. Otherwise
 * the numeric solver judges the drawing first: a unique solution brings the formulas for one or
 * two moduli and a check by another route, while the other states end in a warning. The formulas
 * use the names of the sheet and not the solver's numbers, which serve to choose the rows.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { lista } from '../../../core/comun/texto';
import { modulo as largo } from '../../vectores/base/aritmetica';
import { escalar, marca, type Nombre, tex } from '../../vectores/hoja/nombre';
import { define, enGrados, modulo, vale } from '../../vectores/hoja/piezas';
import { anguloEscrito } from '../../vectores/tarjeta/forma';
import { equilibrio as resuelve } from '../fuerzas/equilibrio';
import { angulo } from '../fuerzas/numeros';
import { veredicto } from '../fuerzas/veredicto';
import {
  absoluto,
  coseno,
  direccionDe,
  type Encargo,
  type Escrito,
  enTexto,
  type FuerzaHoja,
  fraccion,
  igualA,
  midiendo,
  paso,
  seno,
} from './comun';

const DATOS = 'Las fuerzas las define el dibujo.';
const CONDICION = 'Un cuerpo en equilibrio no acelera: las fuerzas se anulan, y eso vale en cada eje por separado.';

/** An unknown force: its modulus gets a name of its own, its direction is that of the drawing. */
interface Buscada extends FuerzaHoja {
  /**
   * The solved value, kept apart from the modulus of the drawn vector because it comes out
   * negative when the force has to point the other way.
   */
  m: Nombre;
  theta: Nombre;
  /** The direction of now, in degrees. */
  hacia: number;
}

/** As drawn, or as written when there is nothing to draw. */
const haciaDe = ({ v, comps }: FuerzaHoja): number | undefined => angulo(comps) ?? anguloEscrito(v.valor);

/**
 * Without names it gives `0`, which `ecuacion` looks for in order to leave the term out.
 */
const suma = (nombres: readonly Nombre[]): string => nombres.map(tex).join('+') || '0';
const entre = (x: string): string => (x.includes('+') ? `\\left(${x}\\right)` : x);

/** Without unknowns: whether the drawn forces cancel. */
function comprueba({ fuerzas, unidad, k, cx }: Encargo): Escrito {
  // `comps` are in SI, but the verdict is given in the unit of the sheet: 5000 N with `k` 1000
  // goes in as 5.
  const res = veredicto(
    fuerzas.map(({ comps }) => comps.map((c) => c / k)),
    { unidad },
  );
  const R = cx.define({ base: 'R', sub: 'F', sobre: 'vec' });
  const { fila } = cx.filaDeComponentes(R, 2, unidad);
  const filas: FilasDeBloques = [
    [paso('datos', `${DATOS} Se conocen todas: ${lista(fuerzas.map((f) => enTexto(f.n)))}.`)],
    [paso('incognita', '¿Está el cuerpo en equilibrio? Y si no, ¿cuánta fuerza falta?')],
    [paso('formulas', `${CONDICION} $\\sum \\vec{F}=0$`)],
    [paso('procedimiento', 'La suma de todas, y cuánto mide:')],
    [define(R, suma(fuerzas.map((f) => f.n)), unidad), vale(modulo(R), unidad)],
    [
      paso(
        'resultado',
        `${midiendo(R)}. Si da cero, el cuerpo está en EQUILIBRIO; si no, eso es lo que falta para que las fuerzas se anulen.`,
      ),
    ],
    [paso('validacion', 'Por otro camino, eje por eje: en equilibrio las dos componentes de la suma son cero.')],
    fila,
  ];
  return { ok: true, filas, resultado: res };
}

/** Solved for each unknown: of two, the other one is made to vanish. */
function despeja(buscadas: readonly Buscada[], X: string, Y: string, unidad: string): Bloque[] {
  const angulos = buscadas.map((b) => tex(b.theta));
  return buscadas.map(({ m }, i) => {
    // With one unknown `angulos[1]` does not exist, so `otro` is undefined and the other forces
    // are simply projected: 10 N straight down (X = 0, Y = -10) against a force at 90° gives 10.
    const [propio, otro] = [angulos[i]!, angulos[1 - i]];
    if (!otro) return define(m, `-${entre(X)}\\cdot ${coseno(propio)}-${entre(Y)}\\cdot ${seno(propio)}`, unidad);
    // Eliminating the other unknown leaves m·sin(otro - propio) = Y·cos(otro) - X·sin(otro). For
    // 10 N straight down held at 30° and 150°, the first is -10·cos 150° / sin 120° = 10. Parallel
    // directions would make the divisor 0, so this is written only after the solver has found a
    // unique solution.
    const arriba = `${entre(Y)}\\cdot ${coseno(otro)}-${entre(X)}\\cdot ${seno(otro)}`;
    return define(m, fraccion(arriba, seno(`${otro}-${propio}`)), unidad);
  });
}

const COMO = {
  1: 'Hay una sola incógnita: se proyectan las demás fuerzas sobre su dirección.',
  2: 'Son dos ecuaciones con dos incógnitas. Para hallar una, multiplique la ecuación de x por el seno del ángulo de la otra, la de y por su coseno, y reste: la otra desaparece.',
};

/** Three forces: each over the sine of the angle between the other two. */
function porLamy({ cx, unidad }: Encargo, conocida: FuerzaHoja, [a, b]: readonly Buscada[]): FilasDeBloques {
  const theta = cx.define(escalar('theta', marca(conocida.n)));
  const [w, A, B] = [tex(theta), tex(a!.theta), tex(b!.theta)];
  // Multiplied out: a force that is dragged later may bring a sine to zero.
  const por = (F: string, p: string, q: string): Bloque => vale(`${F}\\cdot ${absoluto(seno(`${p}-${q}`))}`, unidad);
  const W = modulo(conocida.n);
  // With 10 N at 270° and the others of 10 N at 30° and 150°, both values of the first row are
  // 10·sin 120° = 8.66. The absolute values make the order of each subtraction and a negative
  // modulus irrelevant.
  return [
    [
      paso(
        'validacion',
        'Por otro camino, el teorema de Lamy: con tres fuerzas en equilibrio, cada una dividida entre el seno del ángulo que forman las OTRAS dos da lo mismo. Multiplicado en cruz, los dos valores de cada fila tienen que ser iguales.',
      ),
    ],
    [enGrados(`${w}\\coloneq ${direccionDe(conocida.n, unidad, angulo(conocida.comps)!)}`)],
    [por(W, w, B), por(absoluto(tex(a!.m)), A, B)],
    [por(W, w, A), por(absoluto(tex(b!.m)), A, B)],
  ];
}

export function equilibrio(e: Encargo): Escrito {
  const { fisica, fuerzas, unidad, cx } = e;
  const marcadas = new Set(fisica.incognitas);
  const conocidas = fuerzas.filter((f) => !marcadas.has(f.v.id));
  const desconocidas = fuerzas.filter((f) => marcadas.has(f.v.id));
  if (!desconocidas.length) return comprueba(e);
  // An unknown goes in with its direction alone; the length it happens to be drawn with plays no
  // part.
  const res = resuelve(
    fuerzas.map(({ v, comps, n }) =>
      marcadas.has(v.id)
        ? { nombre: v.nombre, incognita: 'modulo', dir: haciaDe({ v, comps, n }) }
        : { nombre: v.nombre, comps },
    ),
  );
  // Returned before any name is defined in `cx`.
  if (!res.ok) return res;
  const comps = conocidas.map((f) => cx.filaDeComponentes(f.n, 2, unidad));
  const buscadas = desconocidas.map((f): Buscada => {
    const theta = cx.define(escalar('theta', marca(f.n)));
    // The modulus keeps the base of the force's name and adds `m` to the subscript, so `1` becomes
    // `1m`.
    return { ...f, theta, hacia: haciaDe(f)!, m: cx.define(escalar(f.n.base, `${f.n.sub}m`)) };
  });
  // These are TeX text, not numbers: the names of the known x components joined by plus signs, and
  // the same for y.
  const [X, Y] = [suma(comps.map((c) => c.nombres[0]!)), suma(comps.map((c) => c.nombres[1]!))] as [string, string];
  const ecuacion = (f: string, resto: string): string =>
    `$${buscadas.map((b) => `${modulo(b.n)}${f}\\,${tex(b.theta)}`).join('+')}${resto === '0' ? '' : `+${resto}`}=0$`;
  const quienes = lista(desconocidas.map((f) => enTexto(f.n)));
  const varias = desconocidas.length > 1;
  const filas: FilasDeBloques = [
    [
      paso(
        'datos',
        `${DATOS} ${conocidas.length ? `De ${lista(conocidas.map((f) => enTexto(f.n)))} se conoce todo; de` : 'De'} ${quienes}, solo la dirección.`,
      ),
    ],
    ...comps.map((c) => c.fila),
    ...buscadas.map((b) => [enGrados(`${tex(b.theta)}\\coloneq ${direccionDe(b.n, unidad, b.hacia)}`)]),
    [
      paso(
        'incognita',
        `Cuánto ${varias ? 'miden' : 'mide'} ${quienes} para que el cuerpo quede en equilibrio. ${varias ? 'Los módulos se llaman' : 'El módulo se llama'} ${lista(buscadas.map((b) => enTexto(b.m)))}.`,
      ),
    ],
    [paso('formulas', CONDICION, `$\\sum F_x=0$: ${ecuacion('\\cos', X)}`, `$\\sum F_y=0$: ${ecuacion('\\sin', Y)}`)],
  ];
  // The result is still `ok`: the data and the equations stay on the sheet, but no solved formulas
  // follow, as their divisor could be 0.
  if (res.estado !== 'unica') {
    const titulo = res.estado === 'incompatible' ? 'no había equilibrio posible.' : 'los datos no alcanzaban.';
    filas.push([
      paso(
        'advertencia',
        `Con el dibujo como estaba, ${titulo} ${res.porque}`,
        'Al cambiarlo, escriba la solución otra vez.',
      ),
    ]);
    return { ok: true, filas, resultado: res };
  }
  filas.push([paso('procedimiento', COMO[buscadas.length as 1 | 2])], despeja(buscadas, X, Y, unidad), [
    paso(
      'resultado',
      `${lista(buscadas.map((b) => igualA(b.m)))}.`,
      `Si en el dibujo ${varias ? 'miden' : 'mide'} otra cosa, «Física › Equilibrar» ${varias ? 'las pone en su' : 'la pone en su'} medida.`,
      'Un módulo negativo pide una fuerza al revés de como está dibujada: tendría que EMPUJAR, y una cuerda solo puede tirar.',
    ),
  ]);
  // beside a force of 0 there are no angles between three
  const hayTres = res.incognitas.every(
    ({ valor }) => Math.abs(valor) > 1e-9 * Math.max(...conocidas.map((f) => largo(f.comps))),
  );
  // Lamy needs exactly three forces, none of them 0. A known force of 0, which has no angle for
  // `porLamy`, is ruled out too: both solutions would then be 0 and `hayTres` false.
  if (hayTres && conocidas.length === 1 && buscadas.length === 2) filas.push(...porLamy(e, conocidas[0]!, buscadas));
  else {
    // Takes the solved moduli with their sign, so it tests the solution and not the lengths in the
    // drawing.
    const total = (f: (x: string) => string, resto: string): Bloque =>
      vale(`${buscadas.map((b) => `${tex(b.m)}\\cdot ${f(tex(b.theta))}`).join('+')}+${resto}`, unidad);
    filas.push(
      [paso('validacion', 'Con los módulos hallados, la suma en cada eje tiene que dar cero:')],
      [total(coseno, X), total(seno, Y)],
    );
  }
  return { ok: true, filas, resultado: res };
}
