/*
 * Turns a computed chain of images into what the reader sees: worked equations and short chips of
 * results. pasosDe takes the stages one by one and writes the equation that belongs to the kind of
 * element, with its numbers put in. fichasDe joins three groups of chips: the final image, how it
 * falls on a screen, and the equivalent system, which is worked out here from the elements alone.
 * Nothing is kept between calls, but the chain and the list of elements must belong together,
 * since stages point into that list by index.
 */
import { type Cadena, type ElementoOptico, type Etapa, Optica } from '../../../math/fisica/optica';
import { type ChipLab, LabRegion, type PasoLab } from '../../../regions/lab';
import { entre } from '../comun/imagen';

/**
 * Taken off the class and called on their own, so neither may come to depend on "this".
 */
const { cif, cifTex } = LabRegion;

/** What an element is called: its own name, else its kind, with a number where there are several. */
export const nombreDe = (e: ElementoOptico, elementos: readonly ElementoOptico[]): string =>
  e.nombre ?? (elementos.length > 1 ? `${e.tipo} ${e.i + 1}` : e.tipo);

/**
 * The position of each character is the digit it stands for, so the number can be translated digit
 * by digit: an element with i = 11 is number 12 and gets ₁₂.
 */
const BAJOS = '₀₁₂₃₄₅₆₇₈₉';
/** The number of an element behind the F of its focus; nothing where it is the only one. */
export const subindice = (e: ElementoOptico, elementos: readonly ElementoOptico[]): string =>
  elementos.length > 1 ? [...String(e.i + 1)].map((c) => BAJOS[Number(c)]).join('') : '';

/**
 * A magnification of NaN means that there is none to show, and the equation then ends at q.
 */
const conM = ({ m }: Etapa): string => (Number.isNaN(m) ? '' : `,\\ m = ${cifTex(m, 5)}`);

/**
 * Writes the equation solved for the image, first in letters, then with this stage's numbers, then
 * the result. In the first stage of the template dos this reads 1/q = 1/10 − 1/15 ⇒ q = 30. The q
 * and m shown come from the stage; they are not computed again here.
 */
function ecuacion(e: ElementoOptico, etapa: Etapa): { tex: string; nota: string } {
  const { p, q, s } = etapa;
  // Must come before the general cases: with the object on the element itself, 1/p would be a
  // division by zero.
  if (q === 0) {
    return {
      tex: `p = 0 \\;\\Rightarrow\\; q = 0${conM(etapa)}`,
      nota: 'lo que ve está justo en él: la imagen se queda ahí.',
    };
  }
  // Infinite distances get their own form: q is written as ∞, and an object at infinity makes the
  // term 1/p a plain 0.
  const Q = Number.isFinite(q) ? cifTex(q, 6) : '\\infty';
  const inversa = Number.isFinite(p) ? `\\frac{1}{${entre(p)}}` : '0';
  const fin = `\\;\\Rightarrow\\; q = ${Q}${conM(etapa)}`;
  if (e.tipo === 'lente') {
    return {
      tex: `\\frac{1}{q} = \\frac{1}{f} - \\frac{1}{p} = \\frac{1}{${entre(e.f)}} - ${inversa} ${fin}`,
      nota: 'ecuación de las lentes delgadas.',
    };
  }
  // A flat mirror has an infinite R, so 2/R is written as 0 and the equation leaves q = −p.
  if (e.tipo === 'espejo') {
    const curva = Number.isFinite(e.R) ? `\\frac{2}{${entre(e.R)}}` : '0';
    return {
      tex: `\\frac{1}{q} = \\frac{2}{R} - \\frac{1}{p} = ${curva} - ${inversa} ${fin}`,
      nota: 'ecuación de los espejos; la luz da la vuelta.',
    };
  }
  // Whatever is neither lens nor mirror ends here, and an element without R counts as a flat
  // surface.
  const [N1, N2] = [cifTex(etapa.n1, 4), cifTex(etapa.n2, 4)];
  // light that travels to the left sees the radius the other way round
  const R = 'R' in e ? s * e.R : Number.POSITIVE_INFINITY;
  // For the first face of the template gruesa this is (1.5 − 1)/20 = 0.025; its object is at
  // infinity, so q = 1.5/0.025 = 60.
  const curva = Number.isFinite(R) ? `\\frac{${N2} - ${N1}}{${entre(R)}}` : '0';
  const objeto = Number.isFinite(p) ? `\\frac{${N1}}{${entre(p)}}` : '0';
  // The letters show −R under the same condition on s that changed the sign of the number, so both
  // halves of the equation agree.
  return {
    tex: `\\frac{${N2}}{q} = \\frac{${N2} - ${N1}}{${s > 0 ? 'R' : '-R'}} - \\frac{${N1}}{p} = ${curva} - ${objeto} ${fin}`,
    nota: 'ecuación del dioptrio (m = −n₁q/(n₂p)).',
  };
}

/**
 * One step for each stage, not for each element: where a mirror sends light back through a lens,
 * the same element can be named by more than one stage.
 */
export const pasosDe = (cad: Cadena, elementos: readonly ElementoOptico[]): PasoLab[] =>
  cad.etapas.map((etapa) => {
    const e = elementos[etapa.idx]!;
    const { tex, nota } = ecuacion(e, etapa);
    return { tex, nota: `${nombreDe(e, elementos)}: ${nota}` };
  });

/**
 * The two outcomes without a place return first, because real, m, x and h are only there to read
 * in the remaining case.
 */
function fichasFinal({ final, etapas }: Cadena): ChipLab[] {
  if (final.sinElementos) return [{ rot: 'imagen final', txt: 'ningún elemento forma imagen', clase: 'warn' }];
  if (final.infinito) return [{ rot: 'imagen final', txt: 'en el infinito: los rayos salen paralelos', clase: 'ok' }];
  const { real, m } = final;
  // The sign of m tells upright from inverted and its absolute value the size. The tolerance lets
  // an m that rounding left beside ±1 still read as the same size; m = −6 reads as inverted and
  // larger.
  const como = Number.isNaN(m)
    ? ''
    : `, ${m < 0 ? 'invertida' : 'derecha'} y ${Math.abs(Math.abs(m) - 1) < 1e-9 ? 'del mismo tamaño' : Math.abs(m) > 1 ? 'mayor' : 'menor'}`;
  return [
    { rot: 'imagen final', txt: `${real ? 'real' : 'virtual'}${como}`, clase: 'ok' },
    { rot: 'está en', txt: `x = ${cif(final.x, 5)} cm` },
    { rot: 'altura', txt: `${cif(final.h, 5)} cm` },
    ...(Number.isNaN(m) ? [] : [{ rot: etapas.length > 1 ? 'aumento total' : 'aumento m', txt: cif(m, 5) }]),
  ];
}

function fichaPantalla({ pantalla, final }: Cadena): ChipLab[] {
  if (!pantalla || pantalla.desenfoque === undefined) return [];
  // A virtual final image cannot be caught on a screen, so this is settled before any talk of
  // focus. The test with "in" is needed because not every kind of final result has the field real.
  if ('real' in final && !final.real) {
    return [{ rot: 'en la pantalla', txt: 'no hay imagen: la virtual no se recoge en una pantalla', clase: 'warn' }];
  }
  // A positive desenfoque means that the image falls to the right of the screen. In the template
  // proyector, p = 12 and f = 10 give q = 60, just where the screen stands.
  const { desenfoque, enfocada } = pantalla;
  return [
    {
      rot: 'en la pantalla',
      txt: enfocada
        ? 'enfocada'
        : `desenfocada: la imagen cae ${cif(Math.abs(desenfoque), 4)} cm ${desenfoque > 0 ? 'a su derecha' : 'a su izquierda'}`,
      clase: enfocada ? 'ok' : 'warn',
    },
  ];
}

/** What all elements do together. */
function fichasSistema(elementos: readonly ElementoOptico[]): ChipLab[] {
  const S = Optica.equivalente(elementos);
  if (S.error !== undefined) return [];
  // An afocal system has no finite focal length or principal planes, so it must leave before f, H1
  // and H2 are used. The template kepler is one: its lenses stand 100 + 5 = 105 cm apart, with
  // angular magnification −100/5 = −20.
  if (S.afocal) {
    return [{ rot: 'sistema afocal: aumento angular', txt: cif(S.aumentoAngular, 5), clase: 'ok' }];
  }
  // Screens do not bend light and are not counted; for one single element the equivalent lens
  // would tell nothing new.
  if (elementos.filter((e) => e.tipo !== 'pantalla').length < 2) return [];
  // without what rounding leaves of 0
  const plano = (x: number): string => cif(Math.abs(x) < 1e-9 * Math.abs(S.f) ? 0 : x, 4);
  // For the template tele, 1/f = 1/20 − 1/15 + 10/(20 · 15) = 1/60, so f = 60 cm.
  return [
    { rot: 'lente equivalente', txt: `f = ${cif(S.f, 5)} cm` },
    {
      rot: 'planos principales H, H′',
      txt: `x = ${plano(S.H1)} y ${plano(S.H2)} cm`,
      title: 'Desde ellos se miden p, q y f de la lente equivalente',
    },
  ];
}

export const fichasDe = (cad: Cadena, elementos: readonly ElementoOptico[]): ChipLab[] => [
  ...fichasFinal(cad),
  ...fichaPantalla(cad),
  ...fichasSistema(elementos),
];
