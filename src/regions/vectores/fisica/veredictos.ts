/*
 * Turns the physics computed for a drawing into its verdict: a colour, a headline and often a
 * second line that gives the reason. `veredictoDe` finds the type of the template, hands the
 * `Cuadro` to the function that `POR_TIPO` holds for it, and then adds the vectors that do not
 * count. Those functions answer in grey while data are missing, so the drawing has a text even
 * when nothing can be computed. The block and the chain share the comparison with the friction
 * limit and the wording for coefficients that contradict each other.
 */
import type { CuerpoRozado } from '../../../math/fisica/fuerzas/cuerpo';
import { type Aplicada, momentos, type ResultadoMomentos } from '../../../math/fisica/fuerzas/momento';
import { coma, visible } from '../../../math/fisica/fuerzas/numeros';
import type { Cadena } from '../../../math/fisica/fuerzas/plano-doble';
import { tipoDe } from '../../../math/fisica/fuerzas/plantillas';
import { type ResultadoRelativa, velocidadRelativa } from '../../../math/fisica/fuerzas/rumbo';
import type { TipoFisica } from '../../../math/fisica/fuerzas/tipos';
import { type Veredicto, veredicto } from '../../../math/fisica/fuerzas/veredicto';
import type { Cuadro } from './cuadro';
import { conU, type Fuerzas } from './fuerzas';

const gris = (texto: string): Veredicto => ({ color: 'gris', texto });

/** A force in newtons, in the unit of the drawing. */
const fuerza = ({ k, unidad }: Fuerzas, F: number): string => conU(visible(F / k), unidad);

/** Static friction gives way, and kinetic friction would hold: coefficients that cannot be. */
const imposible = (q: Cuadro, N: string, { tope, cinetico }: { tope: number; cinetico: number }): string =>
  ` > μs·${N} = ${fuerza(q, tope)}, pero no llega a μk·${N} = ${fuerza(q, cinetico)}: revise μs y μk`;

/** Beyond rounding. */
const pasa = (motriz: number, tope: number): boolean => Math.abs(motriz) > tope * (1 + 1e-6);

/**
 * Keyed by the state of the friction result. A sliding block writes its red itself in `deCuerpo`,
 * so the last entry serves the chain.
 */
const COLORES = { quieto: 'verde', limite: 'ambar', desliza: 'rojo' } as const;

/**
 * On a slope a positive `sentido` is downhill. On level ground it counts along the x axis, which
 * may point left: `sentido` 1 with `ejes.x[0]` = -1 gives -1, hence left.
 */
function hacia({ sentido, ejes, theta }: CuerpoRozado): string {
  if (theta > 0) return sentido > 0 ? 'plano abajo' : 'plano arriba';
  return sentido * ejes.x[0] < 0 ? 'hacia la izquierda' : 'hacia la derecha';
}

function deCuerpo(q: Cuadro): Veredicto {
  const { cuerpo: r } = q;
  // Forces without a computed body mean that the angle or the coefficients failed; without forces
  // there is nothing to correct.
  if (!r) return gris(q.lista.length ? 'Revise el ángulo y los coeficientes' : 'Sin fuerzas');
  const f = (x: number): string => fuerza(q, x);
  // Lifting off has to be tested first: without contact there is no friction, and the texts below
  // all speak of the surface.
  if (r.aprieta < 0) {
    return { color: 'rojo', texto: 'SE DESPEGA · N = 0', sub: 'Las fuerzas lo levantan: ya no hay rozamiento.' };
  }
  if (!r.motriz)
    return { color: 'verde', texto: 'SE QUEDA · a = 0', sub: 'Nada lo empuja a lo largo de la superficie.' };
  const empuje = `lo empuja ${f(Math.abs(r.motriz))}`;
  if (r.estado === 'desliza') {
    const a = r.aceleracion === null ? '' : ` · |a| = ${visible(Math.abs(r.aceleracion), 3)} m/s²`;
    // Three reasons to slide, in this order: no coefficient at all, μs lacking so that sliding is
    // assumed, or a push beyond the static limit. The order matters, as the last text prints a
    // limit that the other two cases do not have.
    const tope =
      r.muS === null && r.muK === null
        ? ', y no hay rozamiento (μs y μk, en «Física»)'
        : r.supuesto
          ? ` · sin μs se supone que ya desliza · f = ${f(r.f)}`
          : ` > μs·N = ${f(r.tope)} · f = μk·N = ${f(r.f)}`;
    return { color: 'rojo', texto: `${r.veredicto} ${hacia(r)}${a}`, sub: empuje + tope };
  }
  const signo = r.estado === 'limite' ? '=' : '<';
  // At rest or at the limit. With a limit of 20, a kinetic friction of 25 and a push of 22, the
  // block does not slide although 22 > 20, so the text asks to check the coefficients. A push of
  // 20.00001 is within the rounding of `pasa` and gets the ordinary comparison.
  const porque = r.supuesto
    ? ` y el rozamiento cinético puede con ello · μk·N = ${f(r.cinetico)}`
    : pasa(r.motriz, r.tope)
      ? imposible(q, 'N', r)
      : ` ${signo} μs·N = ${f(r.tope)} · f = ${f(r.f)}`;
  return { color: COLORES[r.estado], texto: `${r.veredicto} · a = 0`, sub: empuje + porque };
}

function quienSeMueve(a: number, cuelga: boolean): string {
  if (cuelga) return `${a > 0 ? 'baja' : 'sube'} la masa que cuelga`;
  return `baja el bloque ${a > 0 ? 2 : 1}`;
}

/**
 * A single tension when there is one. At rest the cord may only be known within an interval, whose
 * lower end is written without its unit because the upper end carries it.
 */
function cuerda(q: Cuadro, { tension, intervaloT, estado }: Cadena): string {
  if (tension !== null) return ` · T = ${fuerza(q, tension)}`;
  if (estado !== 'quieto' || !intervaloT) return '';
  const [bajo, alto] = intervaloT;
  return ` · T entre ${visible(bajo / q.k)} y ${fuerza(q, alto)} (no se puede saber más)`;
}

function deCadena(q: Cuadro): Veredicto {
  const { cadena } = q;
  if (!cadena) return gris('Sin fuerzas');
  // A chain is either an `error` to show or a `res` to read; this test tells them apart for the
  // types too.
  if ('error' in cadena) return gris(cadena.error);
  const { res } = cadena;
  const { estado, aceleracion: a } = res;
  const texto =
    estado === 'desliza'
      ? `SE MUEVE · |a| = ${visible(Math.abs(a), 3)} m/s² (${quienSeMueve(a, res.cuelga)})`
      : `${estado === 'limite' ? 'EN EL LÍMITE' : 'SE QUEDA'} · a = 0`;
  const { motriz, topeEstatico: tope, cinetico } = res;
  // A single ≤ covers rest and limit here, and the tension of the cord goes after it. When the
  // coefficients contradict each other, the tension is left out.
  const porque =
    estado !== 'desliza' && pasa(motriz, tope)
      ? imposible(q, 'ΣN', { tope, cinetico })
      : ` ${estado === 'desliza' ? '>' : '≤'} μs·ΣN = ${fuerza(q, tope)}${cuerda(q, res)}`;
  return { color: COLORES[estado], texto, sub: `motriz |Fm| = ${fuerza(q, Math.abs(motriz))}${porque}` };
}

/** The forces that turn the bar: those with a point of application. */
export const aplicadas = ({ lista }: Fuerzas): Aplicada[] =>
  lista.flatMap(({ v, comps }) => (v.desde ? [{ nombre: v.nombre || '?', en: v.desde, comps }] : []));

export const momentosDe = (F: Fuerzas): ResultadoMomentos => momentos(aplicadas(F), F.fisica.pivote);

const conSigno = (x: number): string => `${x > 0 ? '+' : ''}${visible(x)}`;

/**
 * The second line lists each force with its signed moment, and its arm when it has one. It is
 * built before the balance is tested, since both outcomes show it.
 */
function deMomentos(q: Cuadro): Veredicto {
  const { fisica, unidad } = q;
  const r = momentosDe(q);
  if (!r.ok) return gris(r.error);
  if (!r.lista.length) return gris('Ninguna fuerza tiene punto de aplicación');
  const pos = fisica.unidadPos ?? 'm';
  const sub = r.lista
    .map(({ nombre, M, brazo }) => `${nombre}: ${conSigno(M)}${brazo === null ? '' : ` (d = ${coma(brazo)} ${pos})`}`)
    .join(' · ');
  if (r.equilibrio) return { color: 'verde', texto: 'NO GIRA · ΣM = 0', sub };
  const giro = r.sentido === 'antihorario' ? '↺ antihorario' : '↻ horario';
  return { color: 'ambar', texto: `ΣM = ${conSigno(r.total)} ${unidad && `${unidad}·`}${pos} · ${giro}`, sub };
}

/** The boat over the water and the water over the ground: the first two vectors. */
export function relativaDe({ leidos, lista, fisica }: Fuerzas): ResultadoRelativa | null {
  // The first two in the order of the region, whether or not they could be read: a third vector
  // never takes the place of a faulty one, and the result is then null.
  const [a, b] = leidos.slice(0, 2).map(({ v }) => lista.find((x) => x.v.id === v.id)?.comps);
  return a && b ? velocidadRelativa(a, b, { ancho: fisica.ancho }) : null;
}

function deVelocidades(q: Cuadro): Veredicto {
  const r = relativaDe(q);
  if (!r?.ok) return gris('Hacen falta las dos velocidades');
  const u = (x: number): string => conU(visible(x), q.unidad);
  // Without `recta` this stays empty and the verdict gets no `sub` key; a `recta` that is not
  // possible is told in words.
  const recta = r.recta?.posible
    ? `para cruzar en línea recta: ${coma(r.recta.aguasArriba)}° aguas arriba, a ${u(r.recta.rapidez)}`
    : r.recta && 'no puede cruzar en línea recta';
  return {
    color: 'cian',
    texto: `|v| = ${u(r.rapidez)} · rumbo ${r.rumbo?.texto ?? '—'}`,
    ...(recta && { sub: recta }),
  };
}

/**
 * The `Record` asks for an entry per type, so a new `TipoFisica` without a verdict does not
 * compile.
 */
const POR_TIPO: Readonly<Record<TipoFisica, (q: Cuadro) => Veredicto>> = {
  equilibrio: (q) =>
    veredicto(
      q.lista.map((x) => x.comps),
      { unidad: q.unidad },
    ),
  rozamiento: deCuerpo,
  cadena: deCadena,
  momento: deMomentos,
  relativa: deVelocidades,
};

/** What the drawing shows, in a line or two. */
export function veredictoDe(q: Cuadro): Veredicto {
  const tipo = tipoDe(q.fisica);
  const v = POR_TIPO[tipo](q);
  const { ajenas } = q;
  if (!ajenas.length) return v;
  // With `ajenas` = ['a_1', 'b_1'] and forces: «a_1, b_1 no cuentan: no son una fuerza». It goes
  // after the reason, on a copy of the verdict.
  const son = `${ajenas.join(', ')} ${ajenas.length > 1 ? 'no cuentan: no son' : 'no cuenta: no es'} ${tipo === 'relativa' ? 'una velocidad' : 'una fuerza'}`;
  return { ...v, sub: v.sub ? `${v.sub} · ${son}` : son };
}
