/*
 * Declares the differential equations lab as plain data: its title and icon, and for each tab the
 * fields, their starting values, help texts and plot options. Small builder functions make the
 * common kinds of field, and fields with special behaviour are written out or spread from a
 * builder and then changed. The solvers read a field by its key, as segundo does with
 * lab.val('g'), without naming the tab, so the keys differ across tabs and a renamed key must be
 * renamed in its solver too. Default values are text or numbers that make a worked example in each
 * tab.
 */
import { numeroEscrito } from '../../core/comun/bloque';
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

/**
 * The generic K keeps the key as its literal type instead of a plain string, and the const
 * assertion carries that through to the type of meta. The default doubles as the placeholder, so
 * an emptied box still hints at the example. With no help text the spread adds nothing, and the
 * field has no ayuda property at all.
 */
const texto = <K extends string>(k: K, rot: string, def: string, ayuda?: string) =>
  ({ k, rot, tipo: 'txt', def, ph: def, ancho: 'medio', ...(ayuda && { ayuda }) }) as const satisfies CampoLab;
/**
 * A narrow box, mostly for numbers such as x₀ or the step. It sets neither tipo nor placeholder,
 * unlike texto, and the default may be a number or a string.
 */
const corto = <K extends string>(k: K, rot: string, def: number | string, ayuda?: string) =>
  ({ k, rot, def, ancho: 'corto', ...(ayuda && { ayuda }) }) as const satisfies CampoLab;
/**
 * A checkbox holds the strings '0' and '1', not booleans, which is why the solvers compare with
 * '1'. A truthiness test would take '0' as ticked.
 */
const casilla = <K extends string>(k: K, rot: string, def: '0' | '1') =>
  ({ k, rot, tipo: 'chk', def }) as const satisfies CampoLab;

/**
 * Takes just the part of the lab it needs, the raw field values, so the callbacks for changing,
 * helping and hiding in the «superior» tab can share it.
 */
const esCauchy = ({ campos }: { campos: Record<string, string> }): boolean => campos.utipo === 'cauchy';

/**
 * The const assertion together with satisfies checks the object against MetaLab and still keeps
 * the literal ids and keys in its type, which an ordinary annotation would widen. The options of a
 * select are pairs of stored value and label: solvers compare the first, so the label can be
 * reworded freely but the value can't.
 */
export const meta = {
  id: 'edo',
  titulo: 'Ecuaciones diferenciales',
  corto: 'Ec. diferenciales',
  desc: 'Lineales, Bernoulli, exactas, de orden superior y sistemas: el método de clase paso a paso, comprobado con Runge-Kutta y dibujado sobre su campo',
  icono: 'fa-solid fa-wave-square',
  grupo: 'Cálculo',
  orden: 11,
  w: 680,
  pestanas: [
    {
      id: 'lineal1',
      nombre: 'Lineal 1.º',
      ayuda:
        'y′ + P(x)·y = Q(x) se resuelve con un factor integrante μ. Al lado, Runge-Kutta hace lo mismo por otro camino: los dos números tienen que coincidir.',
      busca: 'primer orden factor integrante campo de pendientes problema de valor inicial',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        texto('l1P', 'P(x)', '1'),
        texto('l1Q', 'Q(x)', 'sen(x)'),
        corto('l1x0', 'x₀', 0),
        corto('l1y0', 'y(x₀)', 2),
        corto('l1xf', 'hasta x', 10),
        casilla('l1fam', 'otras constantes C', '1'),
        casilla('l1campo', 'campo de pendientes', '1'),
        casilla('l1mu', 'μ(x)', '0'),
      ],
    },
    {
      id: 'bernoulli',
      nombre: 'Bernoulli',
      ayuda:
        'y′ + P(x)·y = Q(x)·yⁿ no es lineal, pero w = y^(1−n) sí cumple una ecuación lineal. La del ejemplo es la curva logística.',
      busca: 'sustitución logística crecimiento de poblaciones no lineal',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        texto('bP', 'P(x)', '-1'),
        texto('bQ', 'Q(x)', '-0.25'),
        corto('bn', 'n', 2, 'El exponente de y a la derecha; ni 0 ni 1.'),
        corto('bx0', 'x₀', 0),
        corto('by0', 'y(x₀)', 0.5),
        corto('bxf', 'hasta x', 8),
        casilla('bw', 'w(x)', '1'),
        casilla('bcampo', 'campo de pendientes', '1'),
      ],
    },
    {
      id: 'exactas',
      nombre: 'Exactas',
      ayuda:
        'M dx + N dy = 0 es exacta si M_y = N_x. Entonces sus soluciones son las curvas de nivel de una función F. Si no lo es, se busca un factor que la arregle. El punto se puede arrastrar.',
      busca: 'diferencial exacta factor integrante potencial curvas de nivel campo de direcciones',
      dibujo: 'plano',
      leyenda: true,
      alto: true,
      campos: [
        texto('eM', 'M(x, y)', '2x + y'),
        texto('eN', 'N(x, y)', 'x + 2y'),
        corto('ex0', 'x₀', 2),
        corto('ey0', 'y₀', 0),
        corto('evx0', 'x desde', -4),
        corto('evx1', 'x hasta', 4),
        corto('evy0', 'y desde', -3),
        corto('evy1', 'y hasta', 3),
        casilla('ecampo', 'campo de direcciones', '1'),
        casilla('eniv', 'otras curvas', '1'),
      ],
    },
    {
      id: 'superior',
      nombre: 'Coeficientes constantes',
      ayuda:
        'Una ecuación lineal de cualquier orden se convierte en un polinomio: sus raíces dicen qué funciones la resuelven. También la de Cauchy-Euler, con potencias de x.',
      busca: 'orden superior ecuación característica homogénea polinomio raíces cauchy euler wronskiano',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        {
          k: 'utipo',
          rot: 'ecuación',
          tipo: 'sel',
          def: 'constantes',
          ancho: 'medio',
          opciones: [
            ['constantes', 'coeficientes constantes'],
            ['cauchy', 'Cauchy-Euler: ax²y″ + bxy′ + cy = 0'],
          ],
          // its solutions live on one side of 0
          alCambiar: (lab) => {
            // Written as a negated comparison so that NaN is caught as well as 0 and negative
            // numbers. Choosing Cauchy-Euler with x₀ at its default 0 sets it to 1, while an x₀ of
            // 2 stays as typed. Switching back to constant coefficients leaves the changed value
            // in place.
            if (esCauchy(lab) && !(numeroEscrito(lab.campos.ux0 ?? '') > 0)) lab.pon('ux0', '1');
          },
        },
        {
          k: 'uc',
          rot: 'coeficientes',
          tipo: 'lista',
          def: '1, 2, 5',
          ancho: 'medio',
          // The same list is read in two ways: Cauchy-Euler takes exactly three numbers, while
          // with constant coefficients the length of the list sets the order, so three numbers
          // mean order 2.
          ayudaDin: (lab) => (esCauchy(lab) ? 'a, b, c.' : 'Del orden más alto a y: «1, 2, 5» es y″ + 2y′ + 5y.'),
        },
        {
          ...texto('ug', 'lado derecho g(x)', '', 'En blanco, 0.'),
          ph: '0',
          // Hidden for Cauchy-Euler, whose solver takes no right-hand side. The placeholder '0'
          // above must come after the spread, since texto would otherwise set it to the empty
          // default.
          si: (lab) => !esCauchy(lab),
        },
        {
          k: 'ui',
          rot: 'y(x₀), y′(x₀), …',
          tipo: 'lista',
          def: '1, 0',
          ancho: 'medio',
          ayuda: 'Tantas como el orden de la ecuación.',
        },
        corto('ux0', 'x₀', 0),
        corto('uxf', 'hasta x', 6),
        casilla('ubase', 'funciones de la base', '1'),
      ],
    },
    {
      id: 'segundo',
      nombre: 'Segundo orden',
      ayuda:
        'y″ = f(x, y, y′), sea lineal o no, paso a paso con un método numérico. Escribe v donde iría y′. La del ejemplo es un muelle con rozamiento.',
      busca: 'euler heun runge-kutta oscilador amortiguado péndulo numérico',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        { ...texto('g', 'y″ = f(x, y, v)', '-y - 0.3v', 'v es y′.'), ancho: 'largo' },
        corto('x02', 'x₀', 0),
        corto('y02', 'y(x₀)', 1),
        corto('v02', 'y′(x₀)', 0),
        corto('xf2', 'hasta x', 20),
        corto('h2', 'paso h', 0.1),
        {
          k: 'met2',
          rot: 'método',
          tipo: 'sel',
          def: 'rk4',
          opciones: [
            ['rk4', 'Runge-Kutta 4'],
            ['heun', 'Euler mejorado (Heun)'],
            ['euler', 'Euler'],
          ],
        },
        casilla('verv', 'dibujar y′(x)', '1'),
      ],
    },
    {
      id: 'sistema',
      nombre: 'Sistemas',
      ayuda:
        'Dos cantidades que dependen la una de la otra, en el plano de fases o en el tiempo, con sus equilibrios clasificados. Las del ejemplo son presas y depredadores.',
      busca: 'plano de fases equilibrio nodo foco silla lotka volterra presa depredador jacobiano',
      dibujo: 'plano',
      iguales: false,
      leyenda: true,
      alto: true,
      campos: [
        texto('sf', 'x′ = f(t, x, y)', 'x - 0.5x*y'),
        texto('sg', 'y′ = g(t, x, y)', '0.25x*y - 0.75y'),
        corto('sx0', 'x(0)', 2),
        corto('sy0', 'y(0)', 1),
        corto('stf', 'hasta t', 20),
        corto('sh', 'paso h', 0.02),
        {
          k: 'svista',
          rot: 'dibujar',
          deVista: true,
          tipo: 'sel',
          def: 'fase',
          opciones: [
            ['fase', 'plano de fases'],
            ['tiempo', 'x(t) e y(t)'],
          ],
        },
        { ...casilla('sflechas', 'campo de vectores', '1'), si: (lab) => lab.campos.svista !== 'tiempo' },
        casilla('sequi', 'buscar equilibrios', '1'),
      ],
    },
  ],
} as const satisfies MetaLab;
