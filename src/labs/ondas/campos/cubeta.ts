/*
 * Describes the form of the two-source ripple tank as plain data: its texts, its drawing options,
 * and its fields with their keys and starting values. Nothing is computed here.
 */
import type { PestanaLab } from '../../../regions/lab/tipos';

/**
 * Defaults are strings even for numbers, and '1' is a ticked box. At the start the sources stand
 * at x = 5 and y = ±3.5, with the probe at (20, 5), all within the tank's 0 to 36 by −12 to 12.
 * The options of `vista` are the very values that `Estado` accepts. Mind `dfase`: it is in degrees
 * with F₂ ahead, while `df` in `Fuentes` is in radians with F₂ behind, so both unit and sign
 * differ. `as const satisfies` checks the shape and still keeps the literal keys.
 */
export const cubeta = {
  id: 'cubeta',
  nombre: 'Cubeta de dos fuentes',
  ayuda:
    'Dos fuentes hacen ondas circulares en el agua. Donde se juntan dos crestas se refuerzan (líneas ventrales, doradas: r₁ − r₂ = mλ) y donde una cresta cae en un valle se anulan (líneas nodales, a trazos: r₁ − r₂ = (m + ½)λ). Arrastra F₁ o F₂ para moverlas y separarlas, y la sonda (el aro) para leer la diferencia de camino. La pantalla de la derecha promedia ciclos completos de la onda: su curva se acerca a la teoría, la de trazos.',
  busca:
    'interferencia ondas agua cubeta dos fuentes nodales ventrales constructiva destructiva coherencia superposición diferencia de camino',
  dibujo: 'plano',
  dibujoAntes: true,
  iguales: true,
  leyenda: false,
  campos: [
    {
      k: 'lam',
      rot: 'longitud de onda λ (cm)',
      def: '2.4',
      ayuda: 'De 0,5 a 8 cm. Con λ más pequeña que la separación hay más líneas.',
    },
    {
      k: 'a',
      rot: 'separación a (cm)',
      def: '7',
      ayuda: 'La distancia entre F₁ y F₂ (también se cambia arrastrando una fuente).',
    },
    {
      k: 'xf',
      rot: 'posición de las fuentes x (cm)',
      def: '5',
      ayuda: 'A qué distancia del borde izquierdo están las dos fuentes (también se arrastran).',
    },
    { k: 'dfase', rot: 'fase relativa Δφ (°, F₂ adelantada)', def: '0' },
    {
      k: 'vista',
      rot: 'vista',
      deVista: true,
      tipo: 'sel',
      ancho: 'ancho',
      def: 'inst',
      opciones: [
        ['inst', 'campo instantáneo (se mueve)'],
        ['int', 'intensidad media (quieta)'],
      ],
    },
    {
      k: 'coh',
      deVista: false,
      rot: 'fuentes coherentes',
      tipo: 'chk',
      def: '1',
      ayuda:
        'Marcada: las dos fuentes tienen una fase fija entre ellas (como dos puntas movidas por el mismo motor). Sin marcar: sus fases saltan al azar, como dos bombillas, y las franjas desaparecen.',
    },
    { k: 'lineas', rot: 'líneas nodales y ventrales', tipo: 'chk', def: '1' },
    { k: 'pant', rot: 'pantalla', tipo: 'chk', def: '1' },
    { k: 'sx', rot: 'sonda x (cm)', def: '20' },
    { k: 'sy', rot: 'sonda y (cm)', def: '5' },
  ],
} as const satisfies PestanaLab;
