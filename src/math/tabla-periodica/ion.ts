/*
 * Deduces an element's usual ion from its valence electrons, block and family, with a Spanish
 * explanation of the reason. `ionProbable` goes through the special cases first, and each one
 * returns at once, so the order of its tests is part of the rule. What is left goes to
 * `metalDelBloqueP` for post-transition metals or to `porOcteto` for the others. Both build the
 * symbol with `con`, and nothing is kept between calls.
 */
import { volado } from '../../core/comun/texto';
import { valencia } from './configuracion';
import type { ElementoQuimico } from './tipos';

/**
 * `txt` is meant for display and may hold two ions or a phrase, so code that needs the number must
 * read `carga`. There 0 means that no ion forms, which is not the same as null.
 */
export interface IonProbable {
  txt: string;
  /** Null where the position does not decide it. */
  carga: number | null;
  porque: string;
}

/**
 * The digit is left out for a charge of one: 1 gives «Na⁺», -3 gives «N³⁻». `carga` must not be 0,
 * which would come out with a minus sign.
 */
const con = (el: ElementoQuimico, carga: number): string => {
  const cuantas = Math.abs(carga);
  return el.simbolo + (cuantas === 1 ? '' : volado(cuantas)) + (carga > 0 ? '⁺' : '⁻');
};

/**
 * Adds an ending for any number but one. The same count drives verb and pronoun: «falta» or
 * «faltan», «robarlo» or «robarlos».
 */
const plural = (n: number, fin: string): string => (n === 1 ? '' : fin);

const electrones = (n: number): string => `${n} ${n === 1 ? 'electrón' : 'electrones'}`;

/**
 * Completes a sentence begun by the caller, hence the small first letter and the full stop at the
 * end.
 */
const PAR_INERTE =
  'conserva el par s, que en los elementos pesados cuesta mucho arrancar: es el «efecto del par inerte».';

/**
 * `v` counts the s and p electrons together, so keeping the s pair leaves v - 2 to lose: 1 for Tl
 * with three, 3 for Bi with five.
 */
function metalDelBloqueP(el: ElementoQuimico, v: number): IonProbable {
  // Must come before the test for three or fewer, which would give Tl³⁺.
  if (el.simbolo === 'Tl') return { txt: con(el, 1), carga: 1, porque: `Pierde el electrón p y ${PAR_INERTE}` };
  if (v <= 3) {
    return {
      txt: con(el, v),
      carga: v,
      porque: `Es un metal: suelta sus ${v} electrones de valencia y se queda con la capa completa de debajo.`,
    };
  }
  if (v > 4) return { txt: con(el, 3), carga: 3, porque: `Pierde los tres electrones p y ${PAR_INERTE}` };
  // Only v = 4 gets this far. Two ions are equally valid, so the charge stays null while the text
  // names both.
  return {
    txt: `${con(el, 2)} o ${con(el, 4)}`,
    carga: null,
    porque:
      'Los metales del grupo 14 (estaño, plomo) pierden los dos electrones p y se quedan con el par s, o pierden los cuatro. De ahí que haya sales de Sn(II) y de Sn(IV).',
  };
}

/**
 * Expects v from 1 to 7: a full shell of 8 would leave nothing missing and ask `con` for a charge
 * of 0.
 */
function porOcteto(el: ElementoQuimico, v: number): IonProbable {
  if (v === 4) {
    return {
      txt: 'comparte electrones',
      carga: null,
      porque:
        'Le da igual perder cuatro que ganar cuatro: las dos cosas cuestan demasiado. Así que los comparte, y de esa manía de compartir cuatro enlaces salen todas las moléculas de la química orgánica.',
    };
  }
  // With v = 7 one is missing and the charge is -1; with v = 5 three are missing and it is -3.
  const faltan = 8 - v;
  if (v < 4) {
    return {
      txt: con(el, v),
      carga: v,
      porque: `Le sobra${plural(v, 'n')} ${electrones(v)} para tener la capa anterior completa, y soltarlo${plural(v, 's')} le cuesta menos que ganar ${faltan}. Por eso es un metal.`,
    };
  }
  return {
    txt: con(el, -faltan),
    carga: -faltan,
    porque: `Le falta${plural(faltan, 'n')} ${electrones(faltan)} para el octeto, y robarlo${plural(faltan, 's')} le sale más barato que soltar ${v}. Por eso es un no metal.`,
  };
}

/** The ion that an element forms most often, as far as its place in the table says. */
export function ionProbable(el: ElementoQuimico): IonProbable {
  const v = valencia(el.z);
  // Comes before the noble gases, so that Og (118) gets a dash and not a claim about its full
  // shell.
  if (el.estado === 'sintético' || el.z > 103) {
    return {
      txt: '—',
      carga: null,
      porque:
        'De este elemento se han fabricado unos pocos átomos que duran fracciones de segundo: no hay química medida que contar.',
    };
  }
  if (el.familia === 'noble') {
    return {
      txt: 'no forma iones',
      carga: 0,
      porque: `Ya tiene la capa de valencia completa (${v} electrones): ni gana ni pierde, y por eso es «noble». Es el modelo al que apuntan todos los demás con la regla del octeto.`,
    };
  }
  // By its single electron hydrogen would pass through `porOcteto` as a metal.
  if (el.z === 1) {
    return {
      txt: 'H⁺ (y H⁻ en los hidruros)',
      carga: 1,
      porque:
        'Con un solo electrón puede perderlo —y queda un protón desnudo, que es lo que llamamos H⁺ en los ácidos— o ganar uno y parecerse al helio. Por eso el hidrógeno se dibuja encima del grupo 1 pero NO es un metal alcalino: no encaja del todo en ninguna familia.',
    };
  }
  // Has to precede the octet rule: Po, with six valence electrons, would otherwise come out as
  // Po²⁻.
  if (el.familia === 'metaloide') {
    return {
      txt: 'comparte electrones',
      carga: null,
      porque:
        'Es un metaloide, la frontera entre los metales y los no metales: ni suelta electrones como un metal ni tira de ellos como un no metal. Forma enlaces covalentes (el SiO₂ de la arena, por ejemplo).',
    };
  }
  // Stops here because the valence count leaves out the d and f electrons: Fe counts 2, yet it
  // also forms Fe³⁺.
  if (el.bloque === 'd' || el.bloque === 'f') {
    return {
      txt: 'varios (no se deduce de la posición)',
      carga: null,
      porque:
        'En los metales de transición y en los lantánidos y actínidos también participan los electrones d o f, que están casi a la misma energía: por eso el hierro forma Fe²⁺ y Fe³⁺ y el manganeso llega hasta +7. Cuál sale depende de con qué reaccione, no de la columna.',
    };
  }
  return el.familia === 'postransicion' ? metalDelBloqueP(el, v) : porOcteto(el, v);
}
