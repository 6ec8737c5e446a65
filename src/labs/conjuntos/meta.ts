/*
 * Describes the lab as plain data: its titles, its size, and for each tab the help, search words
 * and input fields. Nothing is computed here. The lab class takes this object as its META and
 * chooses the calculation by tab id, and the calculations read what was typed by the `k` of each
 * field. Ids and keys are therefore a contract with that code: renaming `prop`, `pasos`, `RA`,
 * `RB` or `R` here means changing the val calls that use them. The help texts also repeat rules
 * that the parsers apply, so both have to change together.
 */
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * `as const` keeps ids and keys as literal types, while `satisfies` checks the shape without
 * widening them, so PestanaDe can tell the tab ids apart. The `def` values have to be valid input
 * for their own tab: with A = 1, 2, 3, 4 and the rule a < b, the relations tab starts with six
 * pairs, from (1, 2) to (3, 4). The checkbox default '1' is the very string that logica compares
 * with. `RB` has no default because a blank B means a relation on A.
 */
export const meta = {
  id: 'conjuntos',
  titulo: 'Conjuntos y lógica',
  corto: 'Conjuntos',
  desc: 'Operaciones con Venn de dos o tres conjuntos y región de una expresión, tablas de verdad, argumentos y relaciones con sagital o dígrafo',
  icono: 'fa-solid fa-circle-nodes',
  svg: 'conjuntos',
  grupo: 'Lógica',
  orden: 6,
  w: 600,
  pestanas: [
    {
      id: 'conjuntos',
      nombre: 'Conjuntos',
      ayuda:
        'Escribe los conjuntos entre llaves o separados por comas: {1, 2, 3}. El universal U es opcional (hace falta para los complementos). C es opcional. En «expresión» puedes pedir una región: (A ∪ B)ᶜ ∩ C, A − (B ∩ C), A △ B… y se sombrea en el Venn.',
      busca: 'diagrama de venn unión intersección diferencia complemento leyes de de morgan',
      dibujo: 'plano',
      iguales: true,
      leyenda: false,
      campos: [
        { k: 'A', rot: 'A', tipo: 'txt', ph: '{1, 2, 3, 4}', def: '1, 2, 3, 4' },
        { k: 'B', rot: 'B', tipo: 'txt', ph: '{3, 4, 5, 6}', def: '3, 4, 5, 6' },
        { k: 'C', rot: 'C (opcional)', tipo: 'txt', ph: '{4, 6, 7}' },
        { k: 'U', rot: 'U (opcional)', tipo: 'txt', ph: '{1, …, 9}' },
        {
          k: 'E',
          rot: 'expresión (opcional)',
          tipo: 'txt',
          ph: '(A ∪ B)ᶜ ∩ C',
          ancho: 'ancho',
          ayuda:
            "Se escribe con ∪ (o «u», «+»), ∩ (o «n», «&»), − (diferencia), △ (diferencia simétrica), ᶜ o ' o ^c (complemento, va detrás) y paréntesis. Precedencia: ᶜ, luego ∩, luego − y △, luego ∪.",
        },
      ],
    },
    {
      id: 'logica',
      nombre: 'Tabla de verdad',
      ayuda:
        'Conectivos: ¬ ~ !  ·  ∧ ^ &  ·  ∨ v |  ·  ⊻ xor  ·  → ->  ·  ↔ <->. Variables: letras (p, q, r, s, t…). Ojo: «v», «o» e «y» son conectivos (∨ y ∧), no variables.',
      busca: 'tautología contradicción contingencia proposiciones equivalencia lógica',
      dibujo: null,
      campos: [
        {
          k: 'prop',
          rot: 'proposición',
          tipo: 'txt',
          ph: '(p ∧ q) → r',
          def: '(p -> q) ^ (q -> r) -> (p -> r)',
          ancho: 'ancho',
        },
        { k: 'prop2', rot: 'comparar con (opcional)', tipo: 'txt', ph: '~p v q', ancho: 'medio' },
        { k: 'pasos', rot: 'columnas intermedias', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'argumento',
      nombre: 'Argumento',
      ayuda:
        'Premisas, una por línea, y la conclusión. El argumento es VÁLIDO si en todas las filas donde las premisas son verdaderas la conclusión también lo es; si hay una fila con premisas verdaderas y conclusión falsa, es un contraejemplo y el argumento es inválido.',
      busca: 'premisas conclusión modus ponens tollens falacia silogismo validez',
      dibujo: null,
      campos: [
        { k: 'prem', rot: 'premisas (una por línea)', tipo: 'area', ph: 'p -> q\np', def: 'p -> q\np', ancho: 'ancho' },
        { k: 'conc', rot: 'conclusión', tipo: 'txt', ph: 'q', def: 'q', ancho: 'medio' },
      ],
    },
    {
      id: 'relaciones',
      nombre: 'Relaciones',
      ayuda:
        'La relación se escribe por pares «(1,2); (2,4)» o por regla con a y b: «b = 2a», «a < b», «b mod a = 0» o «mod(b, a) = 0» (a divide a b), «(a − b) mod 3 = 0» (congruencia módulo 3, también «a ≡ b (mod 3)»). Si B se deja vacío, R es sobre A y se dibuja el dígrafo (bucles = reflexiva, flechas dobles = simétrica).',
      busca:
        'reflexiva simétrica transitiva equivalencia orden función inyectiva sobreyectiva diagrama sagital dígrafo',
      dibujo: 'plano',
      iguales: false,
      leyenda: false,
      campos: [
        { k: 'RA', rot: 'conjunto A', tipo: 'txt', ph: '{1, 2, 3, 4}', def: '1, 2, 3, 4' },
        { k: 'RB', rot: 'conjunto B (opcional)', tipo: 'txt', ph: '{1, 2, 4, 8, 16}' },
        { k: 'R', rot: 'relación R', tipo: 'txt', ph: '(1,2); (2,4)  o  b = a^2', def: 'a < b', ancho: 'medio' },
      ],
    },
  ],
} as const satisfies MetaLab;
