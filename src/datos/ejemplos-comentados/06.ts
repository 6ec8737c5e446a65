/*
 * Assembles four more groups of examples, covering plane plots, space plots, control panels and
 * small programs, into one exported list. Text and interpolated objects go through the regiones
 * tag as the module loads, and the tag's result becomes the regions of an example. Three small
 * builders, control, panel and programa, shape the repeated objects; being const arrow functions,
 * they must be declared above the areas whose templates call them. Inside an example the link is
 * by name: a slider, panel or program introduces a name, and later formulas and plot strings use
 * the same spelling. Renaming one therefore means changing the strings too, which the compiler
 * does not check.
 */
import { regiones } from './escribe';
import type { AreaComentada, RegionEjemplo } from './tipos';

/**
 * Curves given over an angle run t from 0 to 6.2832, just over 2π, so that they close; a shorter
 * range would leave a gap. The field blends two flows by weight: g_# = 1 leaves (−y, x), a whirl,
 * 0 leaves (x, y), a source, and −1 leaves (y, −x), the whirl reversed. The spring measurements
 * appear twice, as columns for the fit and as pairs in datos, and must be edited together or the
 * line will not match the points. The price slider starts at 1000, which keeps p_# − 800 above
 * zero; at 2000 the crossing is 60000/1200 = 50.
 */
const PLANAS: AreaComentada = {
  titulo: 'Gráficas planas',
  intro: '<p>Además de y = f(x), una gráfica dibuja curvas polares, paramétricas e implícitas, campos y datos.</p>',
  ejemplos: [
    {
      titulo: 'Una flor con una fórmula',
      explica:
        '<p>En coordenadas polares se da la distancia al centro según el ángulo. Con r = cos(nθ) salen pétalos. ¿Cuántos?</p>',
      regiones: regiones`
        n_# = 4 [1, 12, 1]
        ${{
          type: 'plot',
          w: 420,
          h: 320,
          traces: [{ tipo: 'polar', expr: 'cos(n_#*t)', variable: 't', t0: 0, t1: 6.2832, grosor: 2.4 }],
          view: { x0: -1.4, x1: 1.4, y0: -1.1, y1: 1.1, auto: false, iguales: true },
          opts: { polar: true, leyenda: false },
        }}
        ~ Con n par, el doble: 8 pétalos. Con n impar, los mismos que n, porque la mitad se dibuja encima de la otra.
      `,
    },
    {
      titulo: 'El dibujo de un osciloscopio',
      explica:
        '<p>Un punto sube y baja con una frecuencia y va de lado a lado con otra. La curva que deja se llama de Lissajous, y dice en qué proporción están.</p>',
      regiones: regiones`
        a_# = 3 [1, 9, 1]
        b_# = 2 [1, 9, 1]
        ${{
          type: 'plot',
          w: 420,
          h: 300,
          traces: [
            { tipo: 'param', expr: 'sin(a_#*t+0.35)', expr2: 'sin(b_#*t)', variable: 't', t0: 0, t1: 6.2832, n: 800 },
          ],
          view: { x0: -1.5, x1: 1.5, y0: -1.15, y1: 1.15, auto: false },
          opts: { leyenda: false },
        }}
        ~ Cuenta las veces que toca el borde de arriba y el de un lado: la razón es la de las frecuencias.
      `,
    },
    {
      titulo: 'Curvas que no son funciones',
      explica:
        '<p>Una elipse tiene dos alturas para cada x: no es una función, pero sí una ecuación. Se escribe tal cual, sin despejar la y.</p>',
      regiones: regiones`
        a_# = 4 [1, 6, 0.5]
        b_# = 2.5 [1, 4, 0.5]
        \pi*a_#*b_# = ⟶ 31.416
        ${{
          type: 'plot',
          w: 480,
          h: 280,
          traces: [{ tipo: 'implicita', expr: 'x^2/a_#^2 + y^2/b_#^2 = 1', variable: 'x', variable2: 'y' }],
          view: { x0: -7, x1: 7, y0: -4.2, y1: 4.2, auto: false, iguales: true },
          opts: { leyenda: false },
        }}
        ~ Iguala a y b y será una circunferencia. El número de arriba es su área.
      `,
    },
    {
      titulo: 'El viento en un mapa',
      explica:
        '<p>Un campo pone una flecha en cada punto. Con las componentes −y y x sale un remolino; con x e y, una fuente.</p>',
      regiones: regiones`
        g_# = 1 [-1, 1, 0.1]
        ${{
          type: 'plot',
          w: 480,
          h: 320,
          traces: [
            {
              tipo: 'campo',
              expr: '-g_#*y + (1-abs(g_#))*x',
              expr2: 'g_#*x + (1-abs(g_#))*y',
              variable: 'x',
              variable2: 'y',
            },
          ],
          view: { x0: -4, x1: 4, y0: -2.7, y1: 2.7, auto: false },
          opts: { leyenda: false },
        }}
        ~ Lleva el mando de 1 a −1: el remolino se abre, se hace fuente y gira al revés.
      `,
    },
    {
      titulo: 'Medidas de clase y la recta que las resume',
      explica:
        '<p>Se colgaron pesas de un resorte y se midió cuánto bajaba. Los puntos casi caen en una recta: la ley de Hooke, con los errores de la regla.</p>',
      regiones: regiones`
        x_# := [0; 1; 2; 3; 4; 5]
        | y_# := [0.1; 1.9; 4.2; 5.9; 8.1; 9.8]
        m_# := {covar(x_#, y_#)}/{var(x_#)} = ⟶ 1.9657
        b_# := mean(y_#) - m_#*mean(x_#) = ⟶ 0.085714
        ${{
          type: 'plot',
          w: 684,
          h: 260,
          traces: [
            {
              tipo: 'puntos',
              datos: '0,0.1; 1,1.9; 2,4.2; 3,5.9; 4,8.1; 5,9.8',
              label: 'medidas',
              marcador: 'circulo',
            },
            { tipo: 'fx', expr: 'm_#*x + b_#', variable: 'x', label: 'ajuste' },
          ],
          view: { x0: -0.5, x1: 6, y0: -1, y1: 12, auto: false },
          opts: { xlab: 'pesas', ylab: 'cm' },
        }}
        ~ Casi 2 cm por cada pesa. El 0,09 del principio es la regla, no el resorte.
      `,
    },
    {
      titulo: 'El punto de equilibrio de un negocio',
      explica:
        '<p>Vender empanadas cuesta 60 000 al día más 800 por unidad, y se venden a 2000. Donde se cruzan las rectas se empieza a ganar.</p>',
      regiones: regiones`
        p_# = 2000 [1000, 4000, 100]
        n_# := {60000}/{p_# - 800} = ⟶ 50
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [
            { tipo: 'fx', expr: '60000 + 800*x', variable: 'x', label: 'gastos' },
            { tipo: 'fx', expr: 'p_#*x', variable: 'x', label: 'ventas' },
          ],
          view: { x0: 0, x1: 120, y0: 0, y1: 240000, auto: false },
          opts: { xlab: 'empanadas al día', ylab: 'pesos', intersec: true },
        }}
        ~ Cincuenta al día para no perder. Bajando el precio a 1500 harían falta 86.
      `,
    },
  ],
};

/**
 * The surface repeats x^2-y^2 in its expr instead of calling z_#, so changing the function means
 * changing both. In the helix, h_#*t/(2*pi) climbs h_# per turn; u1 = 18.85 is about 6π, so three
 * turns are drawn and the top lies at 6 when h_# = 2, while the length formula covers a single
 * turn, √(39.478 + 4) = 6.5938. The cup's integrand is x because a disc of radius √x has area π·x.
 * That gives π·16/2 = 8π, half of the enclosing cylinder of radius 2 and length 4, with volume
 * 16π. A new profile needs its own square in the integral.
 */
const ESPACIO: AreaComentada = {
  titulo: 'Gráficas en el espacio',
  intro: '<p>Se giran arrastrando y se acercan con la rueda.</p>',
  ejemplos: [
    {
      titulo: 'Una silla de montar',
      explica:
        '<p>z = x² − y² sube en una dirección y baja en la otra. En el centro es plana, y sin embargo no es ni la cima ni el fondo.</p>',
      regiones: regiones`
        z_#(x, y) := x^2 - y^2
        | z_#(2, 1) = ⟶ 3
        ${{
          type: 'plot3d',
          w: 480,
          h: 360,
          traces: [{ tipo: 'sup', expr: 'x^2-y^2', u: 'x', v: 'y', u0: -3, u1: 3, v0: -3, v1: 3, escala: 'Viridis' }],
          opts: { leyenda: false, barra: false },
        }}
        ~ Las derivadas parciales valen 0 en el centro: es un punto de silla.
      `,
    },
    {
      titulo: 'El tornillo y la escalera de caracol',
      explica:
        '<p>Un punto que gira y sube a la vez dibuja una hélice. Si da una vuelta de 1 m de radio mientras sube 2 m, ¿cuánto mide la baranda?</p>',
      regiones: regiones`
        h_# = 2 [0.5, 6, 0.5]
        \sqrt{(2*\pi*1)^2 + h_#^2} = ⟶ 6.5938
        ${{
          type: 'plot3d',
          w: 420,
          h: 360,
          traces: [
            {
              tipo: 'curva',
              expr: 'cos(t)',
              expr2: 'sin(t)',
              expr3: 'h_#*t/(2*pi)',
              u: 't',
              u0: 0,
              u1: 18.85,
              nu: 400,
              grosor: 5,
            },
          ],
          opts: { leyenda: false, barra: false },
        }}
        ~ 6,6 m por vuelta. Desenrollada, la hélice es la diagonal de un rectángulo.
      `,
    },
    {
      titulo: 'Una copa hecha girando una curva',
      explica:
        '<p>El torno de un alfarero gira, y la mano da el perfil. Aquí el perfil es √x, entre 0 y 4; el volumen es la suma de sus discos.</p>',
      regiones: regiones`
        \pi*\int_{0}^{4}x\,dx = ⟶ 25.133
        ${{
          type: 'plot3d',
          w: 480,
          h: 340,
          traces: [{ tipo: 'revolucion', expr: 'sqrt(x)', u: 'x', v: 'θ', u0: 0, u1: 4, eje: 'x', malla: true }],
          opts: { leyenda: false, barra: false },
        }}
        ~ 8π. Es justo la mitad del cilindro que la encierra.
      `,
    },
  ],
};

/**
 * Unpacks the four numbers by position into named fields: start, minimum, maximum and step. The
 * tuple type insists on exactly four, but as all are plain numbers, a swapped pair compiles
 * unnoticed. [4, 1, 10, 0.5] becomes valor 4, min 1, max 10 and paso 0.5. Nothing here checks that
 * the start lies inside the range or that the step is positive, so the caller has to see to it. A
 * slider without a unit carries an empty string, so the field is present in either case. The name
 * must be spelled as the formulas spell it, suffix included.
 */
const control = (
  name: string,
  etiqueta: string,
  [valor, min, max, paso]: [number, number, number, number],
  unidad = '',
): object => ({ clase: 'deslizador', name, etiqueta, valor, min, max, paso, unidad });

/**
 * Fixes the width at 360 and a single column, so the panels built here share one layout and differ
 * just in title and contents. The items array is stored as given, without a copy, and its order is
 * kept. Because the parameter is object[], hand-written controls such as a list, a button or a
 * clock can sit beside the ones from control, but a misspelled field in them passes the compiler.
 * The result is a fresh region on each call, ready to be interpolated into a template, and the
 * formulas that read its names are written after it.
 */
const panel = (titulo: string, items: object[]): RegionEjemplo => ({
  type: 'controles',
  w: 360,
  titulo,
  columnas: 1,
  items,
});

/**
 * The ranges protect the formulas. The wavelength starts at 1, so x/w_# does not divide by zero,
 * and the angle stays between 5 and 85 degrees, away from the vertical where tan has no value. The
 * list's valor, '9.81', must equal the left side of one of its options. In the plot of the shot,
 * v_# and g_# carry units and go through valor(), as x is a bare number. The clock ends at 8, the
 * same 8 s that divides t_#, so the loop restarts where the orbit closes; at t_# = 1 the angle is
 * 45° and both coordinates are 2.1213. The t drawing the satellite's small circle is separate from
 * t_#.
 */
const CONTROLES: AreaComentada = {
  titulo: 'Controles',
  intro: '<p>Un panel reúne los mandos de un experimento: deslizadores, listas, botones y un reloj.</p>',
  ejemplos: [
    {
      titulo: 'Una onda con todos sus mandos',
      explica: '<p>Amplitud, longitud de onda y fase: tres números dicen todo de una onda. Mueve uno cada vez.</p>',
      regiones: regiones`
        ${panel('La onda', [
          control('A_#', 'Amplitud', [1, 0, 2, 0.1]),
          control('w_#', 'Longitud de onda', [4, 1, 10, 0.5]),
          control('q_#', 'Fase (grados)', [0, 0, 360, 15]),
        ])}
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [{ tipo: 'fx', expr: 'A_#*sin(2*pi*x/w_# + q_#*pi/180)', variable: 'x' }],
          view: { x0: 0, x1: 12, y0: -2.3, y1: 2.3, auto: false },
          opts: { leyenda: false },
        }}
        ~ Con 180° la onda queda del revés: sumada a la primera, la borra. Así funcionan los audífonos que cancelan el ruido.
      `,
    },
    {
      titulo: 'Un tiro en cuatro mundos',
      explica:
        '<p>La misma patada en la Tierra, la Luna, Marte o Júpiter. Solo cambia la gravedad, y con ella el alcance, v²·sen(2θ)/g.</p>',
      regiones: regiones`
        ${panel('El tiro', [
          control('v_#', 'Rapidez', [20, 5, 40, 1], 'm/s'),
          control('a_#', 'Ángulo', [45, 5, 85, 1], 'deg'),
          {
            clase: 'lista',
            name: 'g_#',
            etiqueta: 'Astro',
            valor: '9.81',
            unidad: 'm/s^2',
            opciones: '9.81=Tierra; 1.62=Luna; 3.71=Marte; 24.79=Júpiter',
          },
          { clase: 'boton', etiqueta: 'Volver a empezar', accion: 'reiniciar' },
        ])}
        R_# := {v_#^2*sen(2*a_#)}/{g_#} = "m" ⟶ 40.775 m
        | H_# := {(v_#*sen(a_#))^2}/{2*g_#} = "m" ⟶ 10.194 m
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [{ tipo: 'fx', expr: 'x*tan(a_#) - valor(g_#)*x^2/(2*(valor(v_#)*cos(a_#))^2)', variable: 'x' }],
          view: { x0: 0, x1: 260, y0: 0, y1: 90, auto: false },
          opts: { xlab: 'm', ylab: 'm', leyenda: false },
        }}
        ~ En la Luna el balón llegaría a 247 m. El mejor ángulo sigue siendo 45°.
      `,
    },
    {
      titulo: 'El color que ve el ojo',
      explica:
        '<p>La luz visible va de 380 a 780 nm. De su longitud de onda salen la frecuencia y la energía de cada fotón: por eso el ultravioleta quema y el rojo no.</p>',
      regiones: regiones`
        ${panel('La luz', [
          {
            clase: 'onda',
            name: 'l_#',
            etiqueta: 'Longitud de onda',
            valor: 550,
            min: 380,
            max: 780,
            paso: 1,
            unidad: 'nm',
          },
        ])}
        f_# := {2.998*10^8"m/s"}/{l_#} = "THz" ⟶ 545.09 THz
        | E_# := 6.626*10^-34"J*s"*f_# = "eV" ⟶ 2.2543 eV
        ~ El verde del centro lleva 2,25 eV. Ve al violeta: un fotón tiene casi el doble de energía que uno rojo.
      `,
    },
    {
      titulo: 'El reloj del panel',
      explica:
        '<p>Pulsa ▶ y el tiempo corre. Un satélite da una vuelta cada 8 segundos de hoja; su posición sale de un seno y un coseno.</p>',
      regiones: regiones`
        ${panel('El tiempo', [
          {
            clase: 'tiempo',
            name: 't_#',
            etiqueta: 'Tiempo',
            valor: 1,
            min: 0,
            max: 8,
            paso: 0.05,
            velocidad: 1,
            alFinal: 'bucle',
          },
        ])}
        x_# := 3*\cos({2*\pi*t_#}/{8"s"}) = ⟶ 2.1213
        | y_# := 3*sen({2*\pi*t_#}/{8"s"}) = ⟶ 2.1213
        ${{
          type: 'plot',
          w: 420,
          h: 320,
          traces: [
            { tipo: 'implicita', expr: 'x^2+y^2=9', variable: 'x', variable2: 'y', label: 'órbita', style: 'dashed' },
            {
              tipo: 'param',
              expr: 'x_#+0.2*cos(t)',
              expr2: 'y_#+0.2*sin(t)',
              variable: 't',
              t0: 0,
              t1: 6.2832,
              label: 'satélite',
            },
          ],
          view: { x0: -5, x1: 5, y0: -3.8, y1: 3.8, auto: false, iguales: true },
        }}
        ~ Con cualquier fórmula que lleve t_# se hace una película.
      `,
    },
  ],
};

/**
 * Nests name, parameters and code under programa and leaves the trial values beside them. The
 * order of params decides how a call is read: with ['deuda', 'cuota'], cuotas(6000000, 250000)
 * binds the first number to deuda. The keys of prueba should be those same names, but its type
 * accepts whatever string keys it is given, so a mismatch is not caught at compile time. Trial
 * values are text, '100' and not 100. The code string is passed on untouched, line breaks and
 * leading spaces included, so whatever the caller indents is exactly what the region holds.
 */
const programa = (nombre: string, params: string[], prueba: Record<string, string>, codigo: string): RegionEjemplo => ({
  type: 'programa',
  programa: { nombre, params, codigo },
  prueba,
});

/**
 * The program lines start at the left margin on purpose: a template literal keeps its spaces, and
 * indentation shows what belongs to a «si» or a loop, so reindenting them with the TypeScript
 * would alter the programs. Statement order matters as well. euclides saves the remainder in r
 * before a is overwritten: 252, 198 becomes 198, 54, then 54, 36, then 36, 18, then 18, 0. leibniz
 * flips signo after using it, so the first term is +4. In cuotas the n < 600 limit is what ends
 * the loop at 120 000, since 6 000 000·0.02 is exactly that payment. hanoi stops at 0; from there
 * 2·7 + 1 = 15.
 */
const PROGRAMAS: AreaComentada = {
  titulo: 'Programas',
  intro:
    '<p>Cada programa es una función más de la hoja: se usa en cualquier fórmula que esté debajo. «Traza» enseña lo que hizo en cada paso.</p>',
  ejemplos: [
    {
      titulo: 'Aprobar o no: la primera decisión',
      explica: '<p>Un «si» elige un camino. Cambia la nota de prueba y mira por qué renglón pasa.</p>',
      regiones: regiones`
        ${programa(
          'resultado',
          ['nota'],
          { nota: '3.4' },
          `si nota >= 4.5
  devolver "excelente"
si no, si nota >= 3
  devolver "aprobado"
si no
  devolver "a recuperar"`,
        )}
        resultado(3.4) = ⟶ /aprobado/
        | resultado(2.9) = ⟶ /recuperar/
        ~ El orden importa: con el 3 delante, nadie sería excelente.
      `,
    },
    {
      titulo: 'El truco de Gauss, comprobado',
      explica:
        '<p>Dicen que de niño sumó del 1 al 100 en un momento: 50 parejas que dan 101. El programa suma de una en una, sin truco.</p>',
      regiones: regiones`
        ${programa(
          'sumaHasta',
          ['n'],
          { n: '100' },
          `S := 0
para k desde 1 hasta n
  S := S + k
devolver S`,
        )}
        sumaHasta(100) = ⟶ 5050
        | {100*101}/{2} = ⟶ 5050
        ~ Lo mismo. La fórmula hace siempre tres operaciones; el programa, una por cada número.
      `,
    },
    {
      titulo: 'El algoritmo más antiguo que se usa',
      explica:
        '<p>Euclides halló el máximo común divisor hace 2300 años: se divide, y se sigue con el divisor y el resto hasta que el resto sea 0.</p>',
      regiones: regiones`
        ${programa(
          'euclides',
          ['a', 'b'],
          { a: '252', b: '198' },
          `mientras b > 0
  r := a mod b
  a := b
  b := r
devolver a`,
        )}
        euclides(252, 198) = ⟶ 18
        | mcd(252, 198) = ⟶ 18
        ~ Cuatro vueltas. Hoy protege cada pago con tarjeta.
      `,
    },
    {
      titulo: 'El número que siempre baja a 1',
      explica:
        '<p>Si es par se divide entre dos; si es impar, se triplica y se suma uno. Nadie ha encontrado un número que no acabe en 1, y nadie sabe por qué.</p>',
      regiones: regiones`
        ${programa(
          'vuelo',
          ['n'],
          { n: '7' },
          `pasos := 0
mientras n > 1
  si n mod 2 = 0
    n := n/2
  si no
    n := 3*n + 1
  pasos := pasos + 1
devolver pasos`,
        )}
        vuelo(7) = ⟶ 16
        | vuelo(27) = ⟶ 111
        ~ El 27 sube hasta 9232 antes de caer. Prueba con tu edad.
      `,
    },
    {
      titulo: 'Una raíz cuadrada como en Babilonia',
      explica:
        '<p>Si una estimación de √a es grande, a entre ella es pequeña. El promedio de las dos es mejor que ambas, y se repite.</p>',
      regiones: regiones`
        ${programa(
          'babilonia',
          ['a'],
          { a: '2' },
          `x := a
repetir 6 veces
  x := (x + a/x)/2
devolver x`,
        )}
        babilonia(2) = ⟶ 1.4142
        | babilonia(2)^2 = ⟶ 2
        ~ Para √2 bastan seis vueltas; para √1000 hacen falta más.
      `,
    },
    {
      titulo: '¿Cuántos meses para pagar la moto?',
      explica:
        '<p>Se deben 6 millones al 2 % mensual y se pagan 250 000 al mes. Cada mes la deuda crece primero y baja después.</p>',
      regiones: regiones`
        ${programa(
          'cuotas',
          ['deuda', 'cuota'],
          { deuda: '6000000', cuota: '250000' },
          `n := 0
mientras deuda > 0 ∧ n < 600
  deuda := deuda*1.02 - cuota
  n := n + 1
devolver n`,
        )}
        cuotas(6000000, 250000) = ⟶ 34
        | cuotas(6000000, 150000) = ⟶ 82
        ~ 34 meses. Con 120 000 no se termina nunca: es justo lo que crece la deuda, y el programa se rinde a los 600.
      `,
    },
    {
      titulo: 'Contar los primos',
      explica: '<p>Se prueba cada número con «esprimo» y se lleva la cuenta. ¿Se acaban, o solo se van separando?</p>',
      regiones: regiones`
        ${programa(
          'primosHasta',
          ['n'],
          { n: '100' },
          `c := 0
para k desde 2 hasta n
  si esprimo(k)
    c := c + 1
devolver c`,
        )}
        primosHasta(100) = ⟶ 25
        | primosHasta(1000) = ⟶ 168
        ~ De 1 de cada 4 a 1 de cada 6. Escasean, pero Euclides probó que no se acaban.
      `,
    },
    {
      titulo: 'Pi a fuerza de sumar',
      explica:
        '<p>4 − 4/3 + 4/5 − 4/7 + … se acerca a π. Es bonita, pero lentísima: cada cifra nueva cuesta diez veces más.</p>',
      regiones: regiones`
        ${programa(
          'leibniz',
          ['n'],
          { n: '10' },
          `S := 0
signo := 1
para k desde 1 hasta n
  S := S + signo*4/(2*k - 1)
  signo := -signo
devolver S`,
        )}
        leibniz(10) = ⟶ 3.0418
        | leibniz(1000) = ⟶ 3.1406
        ~ Mil sumas y solo dos decimales buenos.
      `,
    },
    {
      titulo: 'Una caída con aire, paso a paso',
      explica:
        '<p>Con rozamiento no hay fórmula sencilla. El programa avanza de centésima en centésima: aceleración, velocidad, altura, y otra vez.</p>',
      regiones: regiones`
        ${programa(
          'caidaConAire',
          ['h', 'k'],
          { h: '20', k: '0.02' },
          `v := 0
t := 0
mientras h > 0
  v := v + (9.8 - k*v^2)*0.01
  h := h - v*0.01
  t := t + 0.01
devolver t`,
        )}
        caidaConAire(20, 0.02) = ⟶ /^2\.1/
        | \sqrt{{2*20}/{9.8}} = ⟶ 2.0203
        ~ Un balón tarda una décima más que en el vacío. Con k = 1, como una hoja de papel, tarda más de 6 segundos.
      `,
    },
    {
      titulo: 'Cifrar como Julio César',
      explica:
        '<p>Cada letra se cambia por la que está tres puestos después. Con números del 0 al 25, es una suma que da la vuelta: el resto de dividir entre 26.</p>',
      regiones: regiones`
        ${programa('cesar', ['letra', 'clave'], { letra: '24', clave: '3' }, `devolver (letra + clave) mod 26`)}
        cesar(24, 3) = ⟶ 1
        | cesar(1, -3) = ⟶ 24
        ~ La Y pasa a B, y con la clave al revés vuelve a Y. Solo hay 25 claves: se rompe en un minuto.
      `,
    },
    {
      titulo: 'Una función que se llama a sí misma',
      explica:
        '<p>Para mover n discos de Hanói hay que mover n − 1, luego el grande y otra vez n − 1. El programa dice exactamente eso.</p>',
      regiones: regiones`
        ${programa(
          'hanoi',
          ['n'],
          { n: '4' },
          `si n = 0
  devolver 0
devolver 2*hanoi(n - 1) + 1`,
        )}
        hanoi(4) = ⟶ 15
        | hanoi(10) = ⟶ 1023
        ~ Cada disco dobla el trabajo. Con 64, a uno por segundo, harían falta 585 000 millones de años.
      `,
    },
  ],
};

/**
 * Lists the areas in the order they are declared, from plots to programs. The readonly type stops
 * callers from pushing or replacing entries at compile time, but nothing is frozen at run time and
 * the type does not by itself protect what lies inside each area. Loading the module has by now
 * run every template above, calls to panel and programa included, so readers of the array receive
 * finished regions and trigger no further work here. The regions are built once and shared, so
 * code that lets a user edit an example should work on its own copy.
 */
export const PARTE_06: readonly AreaComentada[] = [PLANAS, ESPACIO, CONTROLES, PROGRAMAS];
