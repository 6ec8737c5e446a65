/*
 * Describes the laboratory as constant data: its titles, its tabs and the input fields of each
 * with their defaults. Nothing is computed here, but other code depends on the strings. A tab's
 * `id` is the key under which its builder is looked up in `PESTANAS`, and a field's `k` is the
 * name that builders pass to `val`, `entero` or `complejo`. Renaming one here means renaming it
 * there too.
 */
import type { MetaLab } from '../../regions/lab/tipos';

/** All tabs draw on the Argand plane. */
const ARGAND = { dibujo: 'plano', iguales: true, xlab: 'Re', ylab: 'Im' } as const;

/**
 * `as const` keeps the ids and keys as literal types, from which `PestanaDe` and the parameter of
 * `complejo` are derived, while `satisfies` checks the shape without widening them. The first item
 * of each `op` option must be a key of `OPERACIONES`, and `potencia` is compared literally in the
 * powers tab. The quadratic defaults 1, 2, 5 have discriminant 4 − 20 = −16, so they start with
 * the conjugate pair −1 ± 2i.
 */
export const meta = {
  id: 'complejos',
  titulo: 'Números complejos',
  corto: 'Complejos',
  desc: 'Operaciones, formas, De Moivre, raíces y ecuación cuadrática en el plano de Argand',
  icono: 'fa-solid fa-i',
  grupo: 'Números',
  orden: 2,
  w: 560,
  pestanas: [
    {
      id: 'operaciones',
      nombre: 'Operaciones',
      ayuda:
        'Escribe los complejos como a+bi (3+4i), en polar r∠θ (5∠53.13), en exponencial r·e^(iθ) (2e^(i·pi/3)) o con un nombre definido en la hoja.',
      busca: 'suma resta producto cociente de complejos paralelogramo fasores',
      ...ARGAND,
      leyenda: true,
      campos: [
        { k: 'z1', rot: 'z₁', ph: '3+4i', def: '3+4i' },
        { k: 'z2', rot: 'z₂', ph: '1-2i', def: '1-2i' },
        {
          k: 'op',
          rot: 'operación',
          tipo: 'sel',
          def: 'suma',
          opciones: [
            ['suma', 'z₁ + z₂'],
            ['resta', 'z₁ − z₂'],
            ['producto', 'z₁ · z₂'],
            ['cociente', 'z₁ / z₂'],
          ],
        },
      ],
    },
    {
      id: 'formas',
      nombre: 'Formas',
      ayuda:
        'Un mismo número, escrito de cuatro maneras. El arco marca el argumento θ (positivo en sentido antihorario).',
      busca: 'binómica polar trigonométrica exponencial módulo argumento conjugado inverso euler',
      ...ARGAND,
      leyenda: false,
      campos: [
        { k: 'z', rot: 'z', ph: '3+4i', def: '3+4i' },
        { k: 'cifras', rot: 'cifras', def: '4' },
      ],
    },
    {
      id: 'potencias',
      nombre: 'Potencias y raíces',
      ayuda:
        'De Moivre: zⁿ = rⁿ(cos nθ + i sen nθ). Las n raíces n-ésimas están sobre una circunferencia de radio ⁿ√r: la primera a θ/n y las demás cada 360°/n.',
      busca: 'de moivre raíces de la unidad polígono regular',
      ...ARGAND,
      leyenda: true,
      campos: [
        { k: 'zp', rot: 'z', ph: '1+i', def: '1+i' },
        { k: 'n', rot: 'n', ph: '3', def: '3' },
        {
          k: 'que',
          rot: 'calcular',
          tipo: 'sel',
          def: 'raices',
          opciones: [
            ['raices', 'las n raíces ⁿ√z'],
            ['potencia', 'la potencia zⁿ'],
          ],
        },
      ],
    },
    {
      id: 'cuadratica',
      nombre: 'Ecuación cuadrática',
      ayuda:
        'a·x² + b·x + c = 0. Los coeficientes pueden ser reales o complejos; si el discriminante es negativo, las raíces son complejas conjugadas. Se comprueba con Vieta: x₁ + x₂ = −b/a, x₁·x₂ = c/a.',
      busca: 'segundo grado discriminante raíces complejas conjugadas vieta',
      ...ARGAND,
      leyenda: true,
      campos: [
        { k: 'a', rot: 'a', def: '1' },
        { k: 'b', rot: 'b', def: '2' },
        { k: 'c', rot: 'c', def: '5' },
      ],
    },
  ],
} as const satisfies MetaLab;
