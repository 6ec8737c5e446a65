/*
 * Puts into words what the structure check finds wrong with a circuit. The finding goes through
 * one switch on its class; loops and cuts have their own functions, since their wording depends on
 * how the parts behave. The ids of the parts concerned travel with the sentence, so that they can
 * be pointed at. Every part of a loop or a cut needs an entry in the behaviours.
 */
import { type Comportamientos, type FallaEstructura, fallaEstructura } from '../comun/estructura';
import { describe, lista, mayuscula, nombreDe, SIN_TIERRA } from '../comun/palabras';
import type { Pieza, Topologia } from '../comun/tipos';
import { type FallaCircuito, falla } from './tipos';

const nombres = (piezas: readonly Pieza[]): string => lista(piezas.map(nombreDe));

function lazo(piezas: readonly Pieza[], comp: Comportamientos): string {
  const [p] = piezas as [Pieza];
  // Behaviour E counts as a voltage source. The count picks the sentence: a shorted source would
  // drive an infinite current, while a loop without sources merely leaves its current
  // undetermined.
  const fuentes = piezas.filter((q) => comp[q.id]!.k === 'E').length;
  if (piezas.length === 1) {
    const que = fuentes
      ? 'una fuente de tensión ideal en cortocircuito daría una corriente infinita.'
      : 'la corriente que pasa por ella no queda determinada.';
    return `${mayuscula(describe(p))} tiene sus dos bornes unidos por un cable: ${que} Quite el cable que la cortocircuita o póngale una resistencia en serie.`;
  }
  if (!fuentes) {
    return `Las piezas ${nombres(piezas)} forman un lazo cerrado sin ninguna resistencia: la corriente que da la vuelta por él no queda determinada. Quite una de ellas o ponga una resistencia en el lazo.`;
  }
  // Two batteries across each other give 2 of 2, so wires go unmentioned; one source among two
  // parts gives 1 of 2 and adds them.
  const cables = fuentes < piezas.length ? ' y cables' : '';
  return `Las piezas ${nombres(piezas)} forman un lazo de fuentes de tensión${cables} sin ninguna resistencia: la corriente que da la vuelta por el lazo no queda determinada. Quite una de las fuentes o ponga una resistencia en el lazo.`;
}

function corte(borde: readonly Pieza[], comp: Comportamientos): string {
  // One part other than a current source (J) is enough for this wording. Below it, the whole
  // border consists of current sources, whose current has no way back.
  if (borde.some((p) => comp[p.id]!.k !== 'J')) {
    return `Una parte del circuito solo está unida al resto por ${lista(borde.map(describe))}, que no dejan pasar una corriente cualquiera: sus tensiones no están definidas. Ponga una pieza que dé camino a tierra (por ejemplo una resistencia).`;
  }
  const quien =
    borde.length === 1
      ? `${mayuscula(describe(borde[0]!))} es el único camino`
      : `Las fuentes de corriente ${nombres(borde)} son el único camino`;
  return `${quien} entre una parte del circuito y el resto: la corriente que meten no tiene por dónde volver, y la tensión de esa parte no queda determinada. Ponga una resistencia que dé otro camino a esa corriente.`;
}

function frase(f: FallaEstructura, comp: Comportamientos): FallaCircuito {
  switch (f.clase) {
    case 'sinTierra':
      // Having no ground is a fault of the whole circuit, so no part is named.
      return falla(SIN_TIERRA);
    case 'suelta':
      return falla(
        `Una parte del circuito (${nombres(f.piezas)}) no está unida al resto ni tiene su propia tierra: sus tensiones no están definidas. Únala al resto con un cable o póngale una tierra.`,
        f.piezas.map((p) => p.id),
      );
    case 'lazo':
      return falla(
        lazo(f.piezas, comp),
        f.piezas.map((p) => p.id),
      );
    case 'corte':
      return falla(
        corte(f.borde, comp),
        f.borde.map((p) => p.id),
      );
  }
}

/** Why no equations of these parts can have a solution, whatever their values; null when nothing is wrong. */
export function diagnostica(piezas: readonly Pieza[], topo: Topologia, comp: Comportamientos): FallaCircuito | null {
  const f = fallaEstructura(piezas, topo, comp);
  return f && frase(f, comp);
}
