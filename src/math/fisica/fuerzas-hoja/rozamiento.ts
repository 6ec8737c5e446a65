/*
 * Solves a block on a floor or an incline with dry friction and writes the solution as sheet rows.
 * The known forces are projected along the surface and against it, the first is compared with the
 * friction limit, and the acceleration follows from what is left over. The engine answers for the
 * drawing as it stands and settles the warnings and the closing check, while the formulas repeat
 * the comparison on the sheet, so they still hold when a force changes. Names are defined before
 * the rows that use them, and each row comes after the rows it reads.
 */
import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { lista } from '../../../core/comun/texto';
import { unitLatex } from '../../../core/unidades/formato';
import { modulo as largo } from '../../vectores/base/aritmetica';
import { escalar, marca, type Nombre, plano, tex } from '../../vectores/hoja/nombre';
import { ahora, define, elemento, enGrados, formula, modulo, numTex, vale } from '../../vectores/hoja/piezas';
import { rozamientoCuerpo } from '../fuerzas/cuerpo';
import { coma, GRAVEDAD, papelDe } from '../fuerzas/numeros';
import { absoluto, coseno, type Encargo, type Escrito, enTexto, fraccion, hasta, igualA, paso, seno } from './comun';

/** The drawing defines its forces alone: whoever changes the rest there would read an old answer here. */
export const COPIADOS =
  'Los números que siguen se copiaron del dibujo: si cambian allí, hay que cambiarlos también aquí.';

/** The data that are numbers of the set-up, with their names in the sheet. */
export interface Datos {
  /**
   * Null when the drawing gives no static coefficient; the same goes for the kinetic one below.
   */
  s: Nombre | null;
  k: Nombre | null;
  g: Nombre;
  /**
   * The rows that define these names; the caller has to place them ahead of the formulas that use
   * them.
   */
  fila: Bloque[];
  /** The units of masses and accelerations; none beside forces that are bare numbers. */
  kg: string;
  aceleracion: string;
}

/**
 * Defines the names in the context as a side effect, so it is to be called once per solution.
 */
export function datosDe({ cx, fisica: { mu, g = GRAVEDAD }, unidad }: Encargo): Datos {
  const fila: Bloque[] = [];
  // Takes the name and writes its row together, so that no datum is named without being defined on
  // the sheet. The name to use from then on is the one the context returns.
  const dato = (n: Nombre, valor: string): Nombre => {
    const hecho = cx.define(n);
    fila.push(formula(`${tex(hecho)}\\coloneq ${valor}`));
    return hecho;
  };
  // Compared with undefined, not by truth, so that a coefficient of 0 still counts as given.
  const s = mu?.s === undefined ? null : dato(escalar('mu', 's'), numTex(mu.s));
  const k = mu?.k === undefined ? null : dato(escalar('mu', 'k'), numTex(mu.k));
  // An empty force unit makes this an empty string too, and gravity stays a bare number: a weight
  // of 98 then gives a mass of 10, without kg.
  const deG = unidad && '\\cdot \\mathrm{m}/\\mathrm{s}^{2}';
  return {
    ...{ s, k, fila, g: dato(escalar('g', '0'), numTex(g) + deG) },
    ...{ kg: unidad && 'kg', aceleracion: unidad && 'm/s^2' },
  };
}

const SIN_ESTATICO =
  'No se dio μs: se toma μk también como tope, y solo se sabe con seguridad lo que hace un cuerpo que ya DESLIZA.';

/** What drives the block along the surface, and what presses it on it. */
function proyecta(e: Encargo, theta: Nombre | null, S: Nombre | null): [motriz: string, normal: string] {
  const { fisica, fuerzas } = e;
  // Only a weight pointing straight down: its size times sine and cosine is enough, whichever way
  // the incline faces. On a floor it drives nothing, and the empty string tells the caller to
  // write a zero with the right unit.
  if (!S) {
    const w = modulo(fuerzas[0]!.n);
    return theta ? [`${w}\\cdot ${seno(tex(theta))}`, `${w}\\cdot ${coseno(tex(theta))}`] : ['', w];
  }
  const [x, y] = [elemento(S, 1), elemento(S, 2)];
  // On a floor x is already the driving part, and a downward, negative y presses, hence the change
  // of sign.
  if (!theta) return [x, `-${y}`];
  const [c, s] = [coseno(tex(theta)), seno(tex(theta))];
  // The incline descends to the right here and to the left otherwise, which only flips the sign of
  // x in both projections. With S = [-50; -245] at 20° and this branch, the drive is -50·cos 20° +
  // 245·sin 20° = 36.81 and the normal 50·sin 20° + 245·cos 20° = 247.33.
  return fisica.izquierda
    ? [`${x}\\cdot ${c}-${y}\\cdot ${s}`, `-${x}\\cdot ${s}-${y}\\cdot ${c}`]
    : [`-${x}\\cdot ${c}-${y}\\cdot ${s}`, `${x}\\cdot ${s}-${y}\\cdot ${c}`];
}

/** A block on the floor or on an incline. */
export function rozamiento(e: Encargo): Escrito {
  const { fisica, fuerzas, unidad, cx } = e;
  const peso = fuerzas.find((f) => papelDe(f.v.nombre) === 'w');
  // A zero weight would mean a zero mass, and the acceleration divides by it.
  if (peso && !largo(peso.comps)) return { ok: false, error: `${peso.v.nombre} vale 0: dele su peso al cuerpo.` };
  if (!peso) return { ok: false, error: 'Falta el peso del cuerpo (un vector llamado w_1, hacia abajo).' };
  const d = datosDe(e);
  // A floor ignores any angle left in the set-up.
  const grados = fisica.plantilla === 'piso' ? 0 : (fisica.theta ?? 0);
  // The engine works on the SI components, so 0.245 kN arrives as 245 and gives 25 kg with g =
  // 9.8.
  const res = rozamientoCuerpo({
    theta: grados,
    haciaIzquierda: fisica.izquierda,
    muS: fisica.mu?.s,
    muK: fisica.mu?.k,
    masa: largo(peso.comps) / (fisica.g ?? GRAVEDAD),
    fuerzas: fuerzas.map((f) => f.comps),
    en: e,
  });
  if (!res.ok) return res;
  // An incline of 0° gets no angle either, and from here on is written as a floor.
  const theta = grados ? cx.define(escalar('theta', 'p')) : null;
  const m = cx.define(escalar('m', marca(peso.n)));
  // A single weight drawn askew does not count: its sideways part has to go through the sum S.
  const soloPeso = fuerzas.length === 1 && peso.comps[0] === 0 && peso.comps[1] < 0;
  const S = soloPeso ? null : cx.define({ base: 'S', sub: 'F', sobre: 'vec' });
  const [F, N, f, a] = (['F', 'N', 'f', 'a'] as const).map((b) => cx.define(escalar(b, 'p'))) as [
    Nombre,
    Nombre,
    Nombre,
    Nombre,
  ];
  // Needs theta and S settled, since their being null is what picks the formulas.
  const [motriz, normal] = proyecta(e, theta, S);
  const F_ = absoluto(tex(F));
  // What is not known is not invented: with one coefficient alone it stands for both.
  const [est, cin] = [d.s ?? d.k, d.k ?? d.s];
  // Null when neither coefficient is given: there is no friction limit then, and the rows and
  // sentences about it are left out.
  const tope = est && cx.define(escalar('f', 'max'));
  const filas: FilasDeBloques = [
    [
      paso(
        'datos',
        `Las fuerzas las define el dibujo: ${lista(fuerzas.map((x) => enTexto(x.n)))}. La normal y el rozamiento no son datos: los pone la superficie, y hay que hallarlos.`,
        COPIADOS,
      ),
    ],
    [...(theta ? [formula(`${tex(theta)}\\coloneq ${numTex(grados)}\\degree`)] : []), ...d.fila],
    [define(m, fraccion(modulo(peso.n), tex(d.g)), d.kg)],
    [paso('incognita', '¿Se queda quieto o resbala? La normal, el rozamiento y la aceleración.')],
    [
      paso(
        'formulas',
        `Perpendicular a la superficie no hay movimiento: la normal ${enTexto(N)} equilibra lo que aprieta el cuerpo contra ella.`,
        'A lo largo de la superficie, el rozamiento estático vale LO JUSTO para que no resbale, hasta un tope: $f\\le \\mu_s N$. Si lo que empuja pasa del tope, resbala, y el rozamiento es el cinético: $f=\\mu_k N$.',
      ),
    ],
    [
      paso(
        'procedimiento',
        `${S ? 'Se suman las fuerzas conocidas y se proyectan' : 'Se proyecta el peso'} ${theta ? `a lo largo del plano (${enTexto(F)}, positiva plano abajo) y perpendicular a él` : `a lo largo del piso (${enTexto(F)}, positiva hacia la derecha) y perpendicular a él`}. Luego se compara con el tope:`,
      ),
    ],
    ...(S ? [[define(S, fuerzas.map((x) => tex(x.n)).join('+'), unidad)]] : []),
    [
      define(F, motriz || `0\\cdot ${modulo(peso.n)}`, unidad),
      // what lifts the body off the surface presses it no more
      define(N, S ? `\\max\\left(0${unitLatex(unidad)},${normal}\\right)` : normal, unidad),
    ],
  ];
  // Friction equals the drive up to the limit and μk·N beyond it, so the acceleration is 0 while
  // the block holds. With a drive of 50, N = 98, μs = 0.5 and μk = 0.4, the limit is 49, friction
  // drops to 39.2 and a mass of 10 gives 1.08. Sizes are used throughout: the direction is read
  // from the sign of F.
  if (est && cin && tope) {
    const resbala = `${tex(cin)}\\cdot ${tex(N)}`;
    filas.push(
      [define(tope, `${tex(est)}\\cdot ${tex(N)}`, unidad)],
      [define(f, hasta(F_, tex(tope), F_, resbala), unidad)],
      [define(a, fraccion(`${F_}-${tex(f)}`, tex(m)), d.aceleracion)],
    );
  } else filas.push([define(a, fraccion(F_, tex(m)), d.aceleracion)]);
  // The unclipped normal of the engine; on the sheet the same case shows as a normal of 0.
  const vuela = res.aprieta < 0;
  const hacia = theta ? 'plano abajo si es positiva y plano arriba si es negativa' : 'a la derecha si es positiva';
  filas.push([
    paso(
      'resultado',
      `Lo que empuja el cuerpo a lo largo de la superficie es ${igualA(F)} (${hacia})${tope ? `, y el tope del rozamiento, ${igualA(tope)}` : ''}.`,
      tope
        ? `Si no pasa del tope, el cuerpo SE QUEDA quieto y el rozamiento vale lo justo; si pasa, RESBALA. Que resbala es ${ahora(`abs(${plano(F)}) > ${plano(tope)}`)}; ${igualA(a)}.`
        : `Nada la frena: ${igualA(a)}.`,
      ...(S ? ['Si la normal es cero, las fuerzas levantan el cuerpo: SE DESPEGA de la superficie.'] : []),
    ),
  ]);
  // These depend on the drawing at the time of writing and, unlike the values in the rows, do not
  // follow later changes.
  const avisos = [
    ...(est ? [] : ['No se dieron μs ni μk: se toma una superficie lisa. Se escriben en «Física».']),
    ...(res.supuesto ? [SIN_ESTATICO] : []),
    ...(res.muS !== null && res.muK !== null && res.muK > res.muS
      ? [
          `μk (${coma(res.muK)}) es mayor que μs (${coma(res.muS)}): en la realidad casi nunca pasa; revise los datos. Mientras tanto, la aceleración de arriba no vale.`,
        ]
      : []),
  ];
  if (avisos.length) filas.push([paso('advertencia', ...avisos)]);
  // With no contact the friction cone means nothing, so the check uses the whole sum: 118 up
  // against 98 down leaves 20, and 20/10 = 2 m/s². It returns before the usual check is added.
  if (vuela && S) {
    filas.push(
      [
        paso(
          'validacion',
          'Sin apoyo no hay normal ni rozamiento: el cuerpo acelera con todas las fuerzas, $\\sum \\vec{F}=m\\,\\vec{a}$.',
        ),
      ],
      [vale(fraccion(modulo(S), tex(m)), d.aceleracion)],
    );
    return { ok: true, filas, resultado: res };
  }
  // Whether it slips is taken from the engine's state, so the kind of check is fixed at writing.
  filas.push(...valida({ soloPeso: !S, resbala: res.estado === 'desliza', theta, cin, est, d, F, N }));
  return { ok: true, filas, resultado: res };
}

/**
 * What the closing check needs; est and cin are both null or both set, since each one stands in
 * for the other.
 */
interface Prueba {
  soloPeso: boolean;
  resbala: boolean;
  theta: Nombre | null;
  est: Nombre | null;
  cin: Nombre | null;
  d: Datos;
  F: Nombre;
  N: Nombre;
}

/** On an incline the mass cancels; else the reaction has to lie in the friction cone. */
function valida({ soloPeso, resbala, theta, est, cin, d: { g, aceleracion }, F, N }: Prueba): FilasDeBloques {
  const atan = (x: string): string => `\\tan^{-1}\\left(${x}\\right)`;
  if (!est || !cin) {
    // The shortcut g·sin θ holds only for the bare weight on an incline; other smooth cases get a
    // sentence without a formula.
    const texto = theta && soloPeso ? 'Sin rozamiento, la masa no importa: $a=g\\,\\sin\\theta$.' : '';
    return texto
      ? [[paso('validacion', texto)], [vale(`${tex(g)}\\cdot ${seno(tex(theta!))}`, aceleracion)]]
      : [[paso('validacion', 'Sin rozamiento, cualquier empujón a lo largo de la superficie lo mueve.')]];
  }
  // For 25 kg at 30° with μk = 0.3: 9.8·(0.5 - 0.3·0.866) = 2.354 m/s², reached without the mass.
  if (soloPeso && theta && resbala) {
    const t = tex(theta);
    return [
      [
        paso(
          'validacion',
          'Por otro camino: si solo actúa el peso, la masa se simplifica y $a=g\\,(\\sin\\theta-\\mu_k\\cos\\theta)$. Tiene que dar la misma aceleración.',
        ),
      ],
      [vale(`${tex(g)}\\cdot \\left(${seno(t)}-${tex(cin)}\\cdot ${coseno(t)}\\right)`, aceleracion)],
    ];
  }
  // Two angles to compare: a drive of 50 against a normal of 98 asks for 27.03°, and μs = 0.5
  // allows 26.57°, so that block slips. Passing both parts to atan2 avoids a division by a normal
  // of 0.
  return [
    [
      paso(
        'validacion',
        'Por otro camino, el cono de rozamiento: para sostener el cuerpo, la reacción de la superficie tendría que apartarse de la normal un ángulo $\\tan^{-1}(F/N)$, y no pasa de $\\tan^{-1}\\mu_s$. Si el primero es menor, el cuerpo se queda; si es mayor, resbala.',
      ),
    ],
    [enGrados(`\\operatorname{atan2}\\left(${absoluto(tex(F))},${tex(N)}\\right)`), enGrados(atan(tex(est)))],
  ];
}
