/*
 * Holds a table of transparent media with their refractive indices and the forms of two tabs that
 * use it: refraction at one flat surface and a plate with parallel faces. The function medio makes
 * a pair of fields, a selector and an index that shows only for 'otro', and each tab spreads in
 * two such pairs. The keys of MEDIOS are the values the selectors store.
 */
import { coma } from '../../../core/comun/texto';
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, PestanaLab } from '../../../regions/lab/tipos';

export interface Medio {
  nombre: string;
  /**
   * The absolute index, relative to vacuum, which is why air is 1.0003 and not exactly 1.
   */
  n: number;
}

/** For yellow light. */
export const MEDIOS = {
  aire: { nombre: 'aire', n: 1.0003 },
  agua: { nombre: 'agua', n: 1.333 },
  hielo: { nombre: 'hielo', n: 1.309 },
  alcohol: { nombre: 'alcohol', n: 1.361 },
  aceite: { nombre: 'aceite de oliva', n: 1.467 },
  acrilico: { nombre: 'acrílico', n: 1.491 },
  vidrio: { nombre: 'vidrio común', n: 1.52 },
  flint: { nombre: 'vidrio flint', n: 1.62 },
  zafiro: { nombre: 'zafiro', n: 1.768 },
  diamante: { nombre: 'diamante', n: 2.417 },
} as const satisfies Record<string, Medio>;

/**
 * Shared by the four selectors. The index stands beside the name so that media can be compared in
 * the list. 'otro' comes last and must not become a key of MEDIOS, since the index field depends
 * on it.
 */
const OPCIONES = [
  ...Object.entries(MEDIOS).map(([id, { nombre, n }]) => [id, `${nombre} (${coma(String(n))})`] as const),
  ['otro', 'otro: escribe su índice'] as const,
];

/** A selector of media, and the field for the index of another. */
const medio = <M extends string, N extends string>(k: M, indice: N, rot: string, def: keyof typeof MEDIOS, n: string) =>
  [
    { k, rot, tipo: 'sel', def, opciones: OPCIONES },
    { k: indice, rot: `índice del ${rot}`, def: n, si: (lab: Pick<LabRegion, 'val'>) => lab.val(k) === 'otro' },
  ] as const satisfies readonly CampoLab[];

/**
 * From air to water at 40°, Snell's law gives sin θ₂ = 1.0003 · sin 40° / 1.333 ≈ 0.482, so θ₂ ≈
 * 28.8°. The defaults '1' and '1.4' come into play only after 'otro' is chosen.
 */
export const refraccion = {
  id: 'refraccion',
  nombre: 'Refracción',
  busca: 'ley de Snell refracción reflexión total ángulo límite fibra óptica índice de refracción',
  ayuda:
    'La luz llega a una superficie plana entre dos medios. Arrastra el aro para cambiar el ángulo de incidencia; del agua al aire, prueba a pasar de 48,6°.',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  iguales: true,
  campos: [
    ...medio('m1', 'n1', 'primer medio', 'aire', '1'),
    ...medio('m2', 'n2', 'segundo medio', 'agua', '1.4'),
    { k: 'th', rot: 'ángulo de incidencia θ₁ (°)', def: '40' },
  ],
} as const satisfies PestanaLab;

/**
 * With the opening values the ray runs at about 30.3° inside the glass and leaves shifted sideways
 * by e · sin(θ₁ − θ₂)/cos θ₂ ≈ 1.17 cm.
 */
export const lamina = {
  id: 'lamina',
  nombre: 'Lámina',
  busca: 'lámina de caras paralelas desplazamiento lateral vidrio plano ventana',
  ayuda:
    'Una lámina de caras paralelas, como el vidrio de una ventana: el rayo sale paralelo al que entró, pero desplazado.',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  iguales: true,
  campos: [
    ...medio('lm1', 'ln1', 'medio de fuera', 'aire', '1'),
    ...medio('lm2', 'ln2', 'medio de la lámina', 'vidrio', '1.5'),
    { k: 'esp', rot: 'espesor e (cm)', def: '3' },
    { k: 'lth', rot: 'ángulo de incidencia θ₁ (°)', def: '50' },
  ],
} as const satisfies PestanaLab;
