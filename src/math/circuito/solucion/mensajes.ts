/*
 * Turns a reason why a circuit cannot be solved into a Falta: a Spanish text that names the parts
 * and suggests a remedy, together with the ids of the parts concerned. Failures of structure enter
 * through faltaDeEstructura, which leaves loops and cuts to their own builders; one unusable part
 * goes through faltaDePieza, and values that spoil the equations through faltaDeValores. Nothing
 * is diagnosed from the drawing itself: the behaviour of each part arrives ready in comp.
 */
import { fichaDe } from '../../../datos/piezas-circuito';
import type { Comportamientos, FallaEstructura, Reparo } from '../comun/estructura';
import { describe, lista, mayuscula, nombreDe, SIN_TIERRA } from '../comun/palabras';
import type { Falta, Pieza, Topologia } from '../comun/tipos';

/** Why no circuit like this has a solution, in words that name the parts and tell what to do. */

const INFINITA = 'una fuente de tensión ideal en cortocircuito daría una corriente infinita.';

/** Why those parts are wires or openings: «, ya que un amperímetro ideal es un cable». */
function notasDe(piezas: readonly Pieza[], comp: Comportamientos): string {
  // Parts without a note add nothing, and equal notes are told once, so two parts with the same
  // excuse do not repeat it. Every part given needs an entry in comp.
  const notas = [...new Set(piezas.flatMap((p) => comp[p.id]!.nota ?? []))];
  return notas.length ? `, ya que ${lista(notas)}` : '';
}

const nombres = (piezas: readonly Pieza[]): string => lista(piezas.map(nombreDe));
const frases = (piezas: readonly Pieza[]): string => lista(piezas.map(describe));

/**
 * The number of voltage sources, those with k 'E', chooses the text: with none the current is
 * merely undetermined, with one it would be infinite, and with several their voltages would have
 * to cancel. A loop of one part is dealt with first, because only a plain wire closes it and there
 * is no second part to name.
 */
function mensajeLazo(lazo: readonly Pieza[], comp: Comportamientos): string {
  const fuentes = lazo.filter((p) => comp[p.id]!.k === 'E');
  const cables = lazo.filter((p) => comp[p.id]!.k === 'corto');
  const notas = notasDe(cables, comp);
  const [primera] = lazo;
  if (lazo.length === 1) {
    const que = fuentes.length ? INFINITA : `la corriente que pasa por ella no queda determinada${notas}.`;
    return `${mayuscula(describe(primera!))} tiene sus dos bornes unidos por un cable: ${que} Quite el cable que la cortocircuita o póngale una resistencia en serie.`;
  }
  if (!fuentes.length) {
    return `Las piezas ${nombres(cables)} forman un lazo cerrado sin ninguna resistencia${notas}: la corriente se reparte entre ellas de cualquier manera y no queda determinada. Quite una de ellas o ponga una resistencia en el lazo.`;
  }
  if (fuentes.length === 1) {
    return `${mayuscula(describe(fuentes[0]!))} queda en cortocircuito por ${frases(cables)}${notas}: ${INFINITA} Quite ese camino o ponga una resistencia en serie con la fuente.`;
  }
  // The clause brings both of its commas, so a loop made of sources alone reads on without a gap.
  const con = cables.length ? `, con ${frases(cables)}${notas},` : '';
  return `Las fuentes de tensión ${nombres(fuentes)}${con} forman un lazo sin ninguna resistencia: la ley de las tensiones de Kirchhoff obligaría a que sus tensiones se anulen y la corriente que da la vuelta por el lazo no queda determinada. Quite una de las fuentes o ponga una resistencia en el lazo.`;
}

/**
 * `isla` holds the numbers of the nodes cut off, and `borde` the parts between them and the rest.
 * Either current is forced into the island with no way back, or open parts leave its voltages
 * without a reference.
 */
function mensajeCorte(
  isla: readonly number[],
  borde: readonly Pieza[],
  comp: Comportamientos,
  topo: Topologia,
): string {
  const nodos = topo.nodos.filter(({ n }) => isla.includes(n));
  // A node without a label goes by its number, and one with a label by its text in quotes.
  const suyos = lista(nodos.map(({ n, rotulo }) => (rotulo === null ? String(n) : `«${rotulo}»`)));
  const parte = nodos.length === 1 ? `el nodo ${suyos}` : `la parte de los nodos ${suyos}`;
  // With no open part in the border, what is left is taken to be current sources, and the text
  // says so.
  const quitadas = borde.filter((p) => comp[p.id]!.k === 'abierto');
  if (!quitadas.length) {
    const unico =
      borde.length === 1
        ? `${mayuscula(describe(borde[0]!))} es el único camino`
        : `Las fuentes de corriente ${nombres(borde)} son el único camino`;
    return `${unico} entre ${parte} y el resto del circuito: la corriente que meten no tiene por dónde volver, y la tensión de esa parte no queda determinada. Ponga una resistencia que dé otro camino a esa corriente.`;
  }
  // Agrees with «el nodo» or «la parte», as chosen above for one node or several.
  const unida = nodos.length === 1 ? 'unido' : 'unida';
  // One capacitor among the open parts is enough to get the advice about direct current, even if
  // others stand beside it.
  const remedio = quitadas.some((p) => p.tipo === 'C')
    ? 'En continua eso es lo que hace un condensador: ponga una resistencia que dé camino a tierra, o analice en alterna.'
    : 'Ponga una pieza que dé camino a tierra (por ejemplo una resistencia).';
  return `${mayuscula(parte)} solo está ${unida} al resto por ${frases(borde)}${notasDe(quitadas, comp)}: no tiene ningún camino a tierra y sus tensiones no están definidas. ${remedio}`;
}

const idsDe = (piezas: readonly Pieza[]): string[] => piezas.map(({ id }) => id);

/**
 * There is no default case, so a new `clase` needs its own branch here.
 */
export function faltaDeEstructura(falla: FallaEstructura, comp: Comportamientos, topo: Topologia): Falta {
  switch (falla.clase) {
    case 'sinTierra':
      return { error: SIN_TIERRA, donde: [] };
    case 'suelta':
      return {
        error: `Hay una parte del circuito sin tierra y sin unir al resto: ${frases(falla.piezas)}. Sus tensiones no están definidas: únala al resto con un cable o póngale su propia tierra.`,
        donde: idsDe(falla.piezas),
      };
    case 'lazo':
      return { error: mensajeLazo(falla.piezas, comp), donde: idsDe(falla.piezas) };
    case 'corte':
      // Points to the border, the same parts that the text names, and not to those inside the
      // island.
      return { error: mensajeCorte(falla.isla, falla.borde, comp, topo), donde: idsDe(falla.borde) };
  }
}

/**
 * Each text goes on from the name of the part that faltaDePieza puts before it, so it starts with
 * a verb in lower case.
 */
const REPAROS: Readonly<Record<Reparo, string>> = {
  alterna:
    'es alterna, y el análisis está en continua. Elija «CA» en la barra del circuito (con su ω), o cámbiela por una pila.',
  ohmios:
    'está dada en ohmios, y en continua no hay reactancias. Escriba su inductancia en henrios o su capacidad en faradios, o analice en alterna.',
  sinEstado: 'no dice si está cerrada o abierta. Elija «cerrado» o «abierto».',
};

export type Estorbo = Reparo | 'sinValor' | 'compleja';

/**
 * The Record type asks for a text for each Estorbo: a new one without its entry does not compile.
 */
const ESTORBOS: Readonly<Record<Estorbo, string>> = {
  ...REPAROS,
  sinValor: 'no tiene un valor con el que se pueda calcular. Escríbalo (doble clic sobre la pieza).',
  compleja:
    'vale un número complejo, y en continua no hay parte imaginaria. Escriba un valor real o analice en alterna.',
};

export const faltaDePieza = (p: Pieza, estorbo: Estorbo): Falta => ({
  error: `${mayuscula(describe(p))} ${ESTORBOS[estorbo]}`,
  donde: [p.id],
});

export const SIN_FRECUENCIA =
  'En alterna hace falta la frecuencia angular: escriba en la casilla «ω» un número mayor que cero, por ejemplo 1000 rad/s.';

/** No structure explains it: only the values do. `libres` are the parts whose current is left free. */
export function faltaDeValores(libres: readonly Pieza[], todas: readonly Pieza[]): Falta {
  const dependientes = (piezas: readonly Pieza[]): Pieza[] => piezas.filter((p) => fichaDe(p.tipo).mide);
  // Dependent sources among the free parts are the first suspects. If there are none, all those of
  // the circuit are named, since one may upset the equations without its own current being free.
  const fuentes = dependientes(libres).length ? dependientes(libres) : dependientes(todas);
  if (fuentes.length) {
    return {
      error: `Con estos valores las ecuaciones del circuito se repiten o se contradicen: ${frases(fuentes)} anula lo que otras piezas harían, y no queda una solución única. Cambie su ganancia o añada una resistencia.`,
      donde: idsDe(fuentes),
    };
  }
  // Reached only when no dependent source was found, so the blame falls on impedances that cancel,
  // as +10i and −10i do in series. The filter keeps the free parts that have a `papel` and no
  // `dePie`.
  const pasivas = libres.filter((p) => fichaDe(p.tipo).papel && !fichaDe(p.tipo).dePie);
  return {
    error: `Las impedancias de ${frases(pasivas)} se anulan entre sí: es una resonancia, y sin ninguna resistencia que la frene la corriente o la tensión no tendría límite. Cambie la frecuencia o uno de los valores, o ponga una resistencia.`,
    donde: idsDe(pasivas),
  };
}

export const DESBORDA =
  'Las corrientes o tensiones de este circuito salen demasiado grandes para calcularlas. Revise si algún valor tiene un prefijo equivocado.';
