/*
 * Holds the lab's tabs and input fields as plain data, together with the small predicates that tie
 * some fields to the value of others. Each field has a key, and the computing code reads its value
 * back by that key alone, through calls such as lab.val('sp') or lab.numero('sL'). The predicates
 * take the lab when they are called, so their answers follow the selectors as they stand at that
 * moment.
 */
import type { LabRegion } from '../../regions/lab';
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * Builds a predicate in two steps: the key and the accepted values come first, the lab later.
 * es('sp', 'finito', 'doble') is true while sp holds either of the two. The values are those
 * stored by the selector, not the labels shown beside them.
 */
const es =
  (k: string, ...valores: string[]) =>
  (lab: LabRegion): boolean =>
    valores.includes(lab.val(k));
/**
 * Defined by exclusion, so a value of guM that is neither 'beta' nor 'integral' counts as the
 * gamma curve. A further mode added to guM would also show x unless it is listed here.
 */
const gamma = (lab: LabRegion): boolean => !['beta', 'integral'].includes(lab.val('guM'));
/**
 * The same three wells for which casoDe reads sL and demands that it be positive. The oscillator
 * gets its extent from k and the number of levels, and a typed potential from its own two ends.
 */
const conLargo = es('sp', 'caja', 'finito', 'doble');
/**
 * A box has infinite walls, so it has a width but no height. In the finite well V₀ is the step at
 * the walls; in the double well it is the barrier in the middle, where V(0) = V₀.
 */
const conAltura = es('sp', 'finito', 'doble');
/**
 * Any other value gives labels without units, in step with resuelve, which falls back to the
 * natural units when it does not know the value of su.
 */
const enElectron = (lab: LabRegion): boolean => lab.val('su') === 'electron';

/**
 * Shared by the four polynomial tabs as pairs of stored value and label. Each tab picks its own
 * default from the first members: Hermite starts with 'peso', the others with 'polinomio'.
 */
const VER = [
  ['polinomio', 'los polinomios'],
  ['peso', 'con la raíz de su peso'],
] as const;
/**
 * Only the text of the hint: changing it does not change which degrees are accepted.
 */
const AYUDA_GRADO = 'De 0 a 40.';

/**
 * The literal types matter: `as const` keeps each tab id as its own type, so that calcula can
 * index PESTANAS with it, while `satisfies` checks the shape without widening it. Keys are looked
 * up without naming a tab, so they have to be distinct across the whole lab, hence the prefixes.
 * Renaming a key or a stored option means changing the code that reads it, such as casoDe for sp
 * or limiteNum for gua and gub.
 */
export const meta = {
  id: 'especiales',
  titulo: 'Funciones especiales',
  corto: 'Especiales',
  desc: 'Polinomios de Hermite, Laguerre, Legendre y Chebyshev, el tambor y sus modos de Bessel, niveles de un pozo cuántico, y las integrales Γ y B de Euler',
  icono: 'fa-solid fa-wave-square',
  grupo: 'Cálculo',
  orden: 12,
  w: 620,
  pestanas: [
    {
      id: 'legendre',
      nombre: 'Legendre',
      ayuda: 'Los polinomios de Legendre: ortogonales en [−1, 1], los de la gravedad y el campo de una esfera.',
      busca: 'polinomios ortogonales legendre rodrigues recurrencia armónicos esféricos',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'len', rot: 'grado n', def: 4, ancho: 'corto', ayuda: AYUDA_GRADO },
        { k: 'lex', rot: 'valor en x =', def: '', ph: 'opcional', ancho: 'corto' },
        { k: 'lev', rot: 'dibujar', deVista: true, tipo: 'sel', def: 'polinomio', opciones: VER },
      ],
    },
    {
      id: 'hermite',
      nombre: 'Hermite',
      ayuda: 'Los polinomios de Hermite: con su peso son los estados del oscilador cuántico.',
      busca: 'polinomios ortogonales hermite probabilistas oscilador armónico cuántico',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'hn', rot: 'grado n', def: 4, ancho: 'corto', ayuda: AYUDA_GRADO },
        { k: 'hx', rot: 'valor en x =', def: '', ph: 'opcional', ancho: 'corto' },
        { k: 'hv', rot: 'dibujar', deVista: true, tipo: 'sel', def: 'peso', opciones: VER },
        {
          k: 'ht',
          rot: 'clase',
          tipo: 'sel',
          def: 'hermite',
          opciones: [
            ['hermite', 'Hₙ, los de la física'],
            ['hermiteProb', 'Heₙ, los de la probabilidad'],
          ],
        },
      ],
    },
    {
      id: 'laguerre',
      nombre: 'Laguerre',
      ayuda: 'Los polinomios de Laguerre, también con parámetro α: los de las órbitas del átomo de hidrógeno.',
      busca: 'polinomios ortogonales laguerre asociados átomo de hidrógeno',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'lan', rot: 'grado n', def: 4, ancho: 'corto', ayuda: AYUDA_GRADO },
        { k: 'laa', rot: 'α', def: 0, ancho: 'corto', ayuda: 'Mayor que −1; con 0 son los de siempre.' },
        { k: 'lax', rot: 'valor en x =', def: '', ph: 'opcional', ancho: 'corto' },
        { k: 'lav', rot: 'dibujar', deVista: true, tipo: 'sel', def: 'polinomio', opciones: VER },
      ],
    },
    {
      id: 'chebyshev',
      nombre: 'Chebyshev',
      ayuda: 'Los polinomios de Chebyshev: cosenos disfrazados, y los que menos se separan del 0 en [−1, 1].',
      busca: 'polinomios ortogonales chebyshev tchebycheff primera especie segunda especie',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        { k: 'chn', rot: 'grado n', def: 5, ancho: 'corto', ayuda: AYUDA_GRADO },
        { k: 'chx', rot: 'valor en x =', def: '', ph: 'opcional', ancho: 'corto' },
        { k: 'chv', rot: 'dibujar', deVista: true, tipo: 'sel', def: 'polinomio', opciones: VER },
        {
          k: 'cht',
          rot: 'especie',
          tipo: 'sel',
          def: 'chebyshevT',
          opciones: [
            ['chebyshevT', 'primera, Tₙ'],
            ['chebyshevU', 'segunda, Uₙ'],
          ],
        },
      ],
    },
    {
      id: 'tambor',
      nombre: 'Tambor',
      ayuda:
        'Un modo de vibrar de una membrana redonda: m diámetros quietos, k − 1 círculos quietos, y su nota frente a la más grave.',
      busca: 'membrana circular bessel ceros modos normales líneas nodales timbal frecuencias',
      dibujo: '3d',
      campos: [
        { k: 'tm', rot: 'diámetros m', def: 1, ancho: 'corto' },
        {
          k: 'tk',
          rot: 'cero k',
          def: 2,
          ancho: 'corto',
          ayuda: 'Cuenta los ceros de J_m desde 1: hay k − 1 círculos nodales.',
        },
        { k: 'tR', rot: 'radio R', def: 1, ancho: 'corto' },
        {
          k: 'tfase',
          rot: 'fase ωt (°)',
          def: 0,
          ancho: 'corto',
          ayuda: '0 y 180 son las posiciones extremas; en 90 está plana.',
        },
      ],
    },
    {
      id: 'schrodinger',
      nombre: 'Pozo cuántico',
      ayuda:
        'Los niveles de energía de una partícula encerrada y sus funciones de onda, calculados con la ecuación de Schrödinger.',
      busca:
        'schrödinger pozo de potencial caja partícula niveles de energía función de onda oscilador armónico efecto túnel',
      dibujo: 'plano',
      iguales: false,
      alto: true,
      campos: [
        {
          k: 'sp',
          rot: 'pozo',
          tipo: 'sel',
          def: 'oscilador',
          opciones: [
            ['caja', 'caja de paredes infinitas'],
            ['finito', 'pozo de paredes finitas'],
            ['oscilador', 'oscilador, ½kx²'],
            ['doble', 'doble pozo'],
            ['otro', 'otro: escríbelo'],
          ],
        },
        {
          k: 'su',
          rot: 'unidades',
          tipo: 'sel',
          def: 'naturales',
          opciones: [
            ['naturales', 'naturales, ħ = m = 1'],
            ['electron', 'un electrón, nm y eV'],
          ],
        },
        {
          k: 'sw',
          rot: 'dibujar',
          deVista: true,
          tipo: 'sel',
          def: 'onda',
          opciones: [
            ['onda', 'la onda ψ'],
            ['cuadrado', 'la probabilidad ψ²'],
          ],
        },
        {
          k: 'sL',
          rot: 'ancho L',
          // The label changes but the number is not converted, so the same 2 describes another
          // well. For the lowest level of a box, π²/(c·L²) gives 9.87/(2·4) = 1.23 in natural
          // units, and 9.87/(26.25·4) = 0.094 eV for an electron in 2 nm.
          rotDin: (lab) => (enElectron(lab) ? 'ancho L en nm' : 'ancho L'),
          def: 2,
          ancho: 'corto',
          si: conLargo,
        },
        {
          k: 'sV',
          rot: 'altura V₀',
          // The height has to be in eV because c for the electron is in 1/(eV·nm²), which leaves
          // √(c·V₀)·L without units. With L = 2 and V₀ = 12 the finite well binds 4 levels in
          // natural units and 12 for an electron.
          rotDin: (lab) => (enElectron(lab) ? 'altura en eV' : 'altura V₀'),
          def: 12,
          ancho: 'corto',
          si: conAltura,
        },
        {
          k: 'sk',
          rot: 'k',
          // With x in nm, ½kx² is an energy in eV only if k is in eV/nm². The spacing of the
          // levels is √(2k/c): for k = 1 that is 1 in natural units and about 0.276 eV for an
          // electron.
          rotDin: (lab) => (enElectron(lab) ? 'k en eV/nm²' : 'k'),
          def: 1,
          ancho: 'corto',
          si: es('sp', 'oscilador'),
        },
        { k: 'sf', rot: 'V(x)', tipo: 'txt', def: 'abs(x)', ancho: 'medio', si: es('sp', 'otro') },
        { k: 'sa', rot: 'desde x =', def: -8, ancho: 'corto', si: es('sp', 'otro') },
        { k: 'sb', rot: 'hasta x =', def: 8, ancho: 'corto', si: es('sp', 'otro') },
        { k: 'sn', rot: 'niveles', def: 4, ancho: 'corto', ayuda: 'De 1 a 12.' },
        { k: 'sq', rot: 'ver el nivel', def: 2, ancho: 'corto' },
      ],
    },
    {
      id: 'gammabeta',
      nombre: 'Γ y B',
      ayuda: 'Γ, el factorial de cualquier número; B, su pareja; y las integrales que entre las dos resuelven.',
      busca: 'función gamma función beta integrales eulerianas factorial euler cambio de variable',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      campos: [
        {
          k: 'guM',
          rot: 'ver',
          tipo: 'sel',
          def: 'gamma',
          opciones: [
            ['gamma', 'la curva Γ(x)'],
            ['beta', 'B(p, q) como área'],
            ['integral', 'resolver una integral'],
          ],
        },
        { k: 'gux', rot: 'x', def: 2.5, ancho: 'corto', si: gamma },
        { k: 'gup', rot: 'p', def: 2, ancho: 'corto', si: es('guM', 'beta') },
        { k: 'guq', rot: 'q', def: 3, ancho: 'corto', si: es('guM', 'beta') },
        { k: 'guf', rot: 'integrando', tipo: 'txt', def: 'x^3*e^(-2x)', ancho: 'medio', si: es('guM', 'integral') },
        { k: 'gua', rot: 'desde', tipo: 'txt', def: '0', ancho: 'corto', si: es('guM', 'integral') },
        { k: 'gub', rot: 'hasta', tipo: 'txt', def: 'oo', ancho: 'corto', si: es('guM', 'integral') },
        { k: 'guv', rot: 'variable', tipo: 'txt', def: '', ph: 'x', ancho: 'corto', si: es('guM', 'integral') },
        { k: 'guk', rot: 'constantes', tipo: 'txt', def: '', ph: 'A = 2; k = 3', si: es('guM', 'integral') },
      ],
    },
  ],
} as const satisfies MetaLab;
