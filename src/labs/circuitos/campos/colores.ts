/*
 * Declares the tab of the colour code, which works in two directions: from bands to a value, or
 * from a value to bands. The field modo6 chooses the direction, and the conditions leyendo and
 * escribiendo are opposites, so the fields of one direction hide those of the other. The number of
 * bands in nb6 then decides how many band selectors show, what each is called and which colours it
 * offers.
 */
import { Resistencias } from '../../../math/circuito/resistencias';
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, Opcion, PestanaLab } from '../../../regions/lab/tipos';

type Lab = Pick<LabRegion, 'val'>;

/**
 * An empty or unreadable text gives 4, as Number('') is 0 and Number('x') is NaN, and both are
 * falsy.
 */
export const bandasDe = (texto: string): number => Number(texto) || 4;
const leyendo = (lab: Lab): boolean => lab.val('modo6') !== 'valor';
const escribiendo = (lab: Lab): boolean => !leyendo(lab);

const ROTULOS = { cifra: 'cifra', mult: 'multiplicador', tol: 'tolerancia', tc: 'temperatura' } as const;

/**
 * A band's role is looked up again at each call, since it changes with the number of bands. The
 * generic K keeps the key as a literal type.
 */
const banda = <K extends string>(k: K, i: number, def: string) => {
  const papel = (lab: Lab) => Resistencias.papeles(bandasDe(lab.val('nb6')))[i];
  return {
    k,
    rot: `banda ${i + 1}`,
    tipo: 'sel',
    def,
    rotDin: (lab) => {
      const p = papel(lab);
      return p ? `${i + 1}.ª: ${ROTULOS[p]}` : `banda ${i + 1}`;
    },
    // A band without a role takes the colours of 'tc', so the list can still be built while the
    // field is hidden.
    opcionesDin: (lab): readonly Opcion[] =>
      Resistencias.opcionesPara(papel(lab) ?? 'tc', bandasDe(lab.val('nb6'))).map((id) => [
        id,
        Resistencias.colorDe(id)?.nombre ?? id,
      ]),
    // With '4' in nb6, the indices 0 to 3 show and those of b65 and b66 do not.
    si: (lab) => leyendo(lab) && i < bandasDe(lab.val('nb6')),
  } as const satisfies CampoLab;
};

export const colores = {
  id: 'colores',
  nombre: 'Colores',
  ayuda:
    'Lo que dicen las bandas de una resistencia, y qué bandas lleva un valor. Toca una banda del dibujo para cambiar su color.',
  busca:
    'código de colores resistencia bandas colores tolerancia multiplicador valor normalizado series E12 E24 E96 resistor',
  dibujo: 'plano',
  dibujoAntes: true,
  campos: [
    {
      k: 'modo6',
      rot: 'qué se hace',
      tipo: 'sel',
      def: 'leer',
      opciones: [
        ['leer', 'leer los colores'],
        ['valor', 'del valor a los colores'],
      ],
    },
    {
      k: 'nb6',
      rot: 'bandas',
      tipo: 'sel',
      def: '4',
      opciones: [
        ['4', '4 bandas'],
        ['5', '5 bandas'],
        ['6', '6 bandas'],
      ],
      si: leyendo,
    },
    banda('b61', 0, 'amarillo'),
    banda('b62', 1, 'violeta'),
    banda('b63', 2, 'rojo'),
    banda('b64', 3, 'dorado'),
    banda('b65', 4, 'marron'),
    banda('b66', 5, 'marron'),
    {
      k: 'valor6',
      rot: 'valor (Ω)',
      tipo: 'txt',
      def: '4,7k',
      ayuda: 'Vale 4k7, 4,7 kΩ, 2M2, 470R o un cálculo.',
      si: escribiendo,
    },
    { k: 'tol6', rot: 'tolerancia (%)', def: 5, si: escribiendo },
    {
      k: 'tc6',
      rot: 'coeficiente de temperatura (ppm/K)',
      def: 100,
      ayuda: 'Solo en las de 6 bandas.',
      si: escribiendo,
    },
  ],
} as const satisfies PestanaLab;
