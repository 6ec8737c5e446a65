/*
 * Provides the calculus part of the worked examples, from limits to differential equations,
 * together with vectors and circuits. As the module loads, regiones converts each block of sheet
 * text, and the interpolated objects add plots, surfaces, vector scenes and circuits between the
 * formulas. The vector scenes are assembled with the helpers vector and ventana and share four
 * colour constants, which must be set before the area that reads them. Expected results follow ⟶,
 * either as literal text or as a pattern between slashes. One exported array puts the seven areas
 * in order.
 */
import { regiones } from './escribe';
import type { AreaComentada } from './tipos';
import { vector, ventana } from './vectores';

/**
 * This area has no intro, which compiles only because AreaComentada leaves that field optional;
 * code that reads it has to cope with its absence. A limit can come back as an exact form or as a
 * decimal, so patterns such as /1.*2|0\.5/ and /e|2\.718/ accept both. Most of the examples set a
 * limit beside nearby values: r_#(10) = 251/97 = 2.5876 and r_#(1000) = 2.005 close in on 2. In
 * cooked text \to and \frac would begin with a tab and a form feed, so these commands survive only
 * in the raw strings of the template.
 */
const LIMITES: AreaComentada = {
  titulo: 'Límites',
  ejemplos: [
    {
      titulo: 'La indeterminación 0/0: factorizar y simplificar',
      explica:
        '<p>En x = 2 numerador y denominador valen 0: «0/0» no es un número, es una señal de que hay un factor común. Como x² − 4 = (x − 2)(x + 2), al simplificar queda x + 2, que en 2 vale 4.</p>',
      regiones: regiones`
        \lim_{x\to 2}{x^2 - 4}/{x - 2} = ⟶ 4
        | \lim_{x\to 0}{1 - \cos x}/{x^2} = ⟶ /1.*2|0\.5/
        ~ En el segundo no hay nada que factorizar: se multiplica por 1 + cos x y aparece sen² x.
      `,
    },
    {
      titulo: 'La indeterminación ∞/∞: manda el término dominante',
      explica:
        '<p>Cuando x es enorme, lo que no lleva la potencia mayor ya no pesa. De 2x² + 5x + 1 solo cuenta 2x², y de x² − 3, x².</p>',
      regiones: regiones`
        \lim_{x\to\infty}{2*x^2 + 5*x + 1}/{x^2 - 3} = ⟶ 2
        | r_#(x) := {2*x^2 + 5*x + 1}/{x^2 - 3}
        r_#(10) = ⟶ 2.5876
        | r_#(1000) = ⟶ 2.005
        ~ Con x = 10 todavía se nota lo demás; con 1000 ya casi no.
      `,
    },
    {
      titulo: 'Cobrar intereses a cada instante',
      explica:
        '<p>Un peso al 100 % anual da 2. Si el banco paga la mitad cada semestre, 2,25; cada mes, 2,61. ¿Se puede llegar a cualquier cantidad pagando más a menudo?</p>',
      regiones: regiones`
        n_# = 12 [1, 365, 1]
        (1 + {1}/{n_#})^{n_#} = ⟶ 2.613
        | \lim_{n\to\infty}(1 + {1}/{n})^n = ⟶ /e|2\.718/
        ~ No: hay un tope, 2,718…, y ese tope es el número e.
      `,
    },
    {
      titulo: 'El mismo punto, dos respuestas',
      explica:
        '<p>|x|/x vale 1 a la derecha del cero y −1 a la izquierda. Un límite existe solo si por los dos lados se llega al mismo sitio.</p>',
      regiones: regiones`
        s_#(x) := {\left|x\right|}/{x}
        s_#(0.001) = ⟶ 1
        | s_#(-0.001) = ⟶ -1
        ${{
          type: 'plot',
          w: 480,
          h: 220,
          traces: [{ tipo: 'fx', expr: 's_#(x)', variable: 'x' }],
          view: { x0: -3, x1: 3, y0: -1.8, y1: 1.8, auto: false },
          opts: { leyenda: false },
        }}
        ~ En 0 la curva da un salto: ahí no hay límite, aunque los dos laterales existan.
      `,
    },
    {
      titulo: 'Una curva que no pasa de largo',
      explica:
        '<p>Una taza de café a 80 °C se enfría en un cuarto a 20 °C. ¿A qué temperatura llega «al final»? La función se acerca a una recta horizontal, su asíntota.</p>',
      regiones: regiones`
        T_#(t) := 20 + 60*e^{-0.05*t}
        | T_#(30) = ⟶ 33.388
        \lim_{t\to\infty}(20 + 60*e^{-t/20}) = ⟶ 20
        ~ A la temperatura del cuarto, y nunca por debajo.
      `,
    },
  ],
};

/**
 * Slider ranges keep the formulas defined. The ladder stops at 4.95 m, because at 5 m the height
 * √(25 − x²) is zero and the speed would divide by it. The box stops at 9.5 cm, as at 10 the 20 cm
 * side is used up. Its equation 12x² − 200x + 600 = 0 is the derivative set to zero, with roots
 * (25 ± 5√7)/3, about 3.92 and 12.74; /7/ matches the √7 of the exact form. The tangent is drawn
 * from a_# and m_#, so it follows the slider. In the difference quotient h_# starts at 0.01 and
 * not at 0, which would give 0/0.
 */
const DERIVADAS: AreaComentada = {
  titulo: 'Derivadas',
  intro: '<p>La derivada dice con qué rapidez cambia algo en un instante: la pendiente de su curva en ese punto.</p>',
  ejemplos: [
    {
      titulo: 'Del promedio al instante',
      explica:
        '<p>Una piedra cae 4,9t² metros. Entre 2 s y un poco después, la rapidez media es espacio entre tiempo. Haz el «poco» cada vez menor.</p>',
      regiones: regiones`
        h_# = 0.5 [0.01, 1, 0.01]
        s_#(t) := 4.9*t^2
        | {s_#(2 + h_#) - s_#(2)}/{h_#} = ⟶ 22.05
        deriv(s_#, 2) = ⟶ 19.6
        ~ El promedio se acerca a 19,6 m/s: esa es la rapidez justo a los 2 s, la derivada.
      `,
    },
    {
      titulo: 'La recta tangente',
      explica:
        '<p>Muy cerca de un punto, una curva y su tangente no se distinguen. La recta pasa por el punto y tiene por pendiente la derivada.</p>',
      regiones: regiones`
        a_# = 1 [-2, 3, 0.1]
        f_#(x) := {x^3}/{3} - x
        | m_# := deriv(f_#, a_#) = ⟶ 0
        ${{
          type: 'plot',
          w: 684,
          h: 280,
          traces: [
            { tipo: 'fx', expr: 'f_#(x)', variable: 'x', label: 'f' },
            { tipo: 'fx', expr: 'f_#(a_#) + m_#*(x - a_#)', variable: 'x', label: 'tangente' },
          ],
          view: { x0: -3, x1: 3.5, y0: -3, y1: 4, auto: false },
        }}
        ~ En x = 1 la tangente es horizontal: ahí la curva deja de bajar y empieza a subir.
      `,
    },
    {
      titulo: 'La caja de mayor volumen',
      explica:
        '<p>De una cartulina de 30 cm por 20 cm se recortan cuadrados en las esquinas y se doblan los lados. Con cuadrados pequeños la caja es baja; con grandes, estrecha. ¿Cuál da más?</p>',
      regiones: regiones`
        x_# = 3.9 [0.5, 9.5, 0.1]
        V_#(x) := x*(30 - 2*x)*(20 - 2*x)
        | V_#(x_#) = ⟶ 1056.3
        12*x^2 - 200*x + 600 = 0 -> ⟶ /7/
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [{ tipo: 'fx', expr: 'V_#(x)', variable: 'x' }],
          view: { x0: 0, x1: 10, y0: 0, y1: 1200, auto: false },
          opts: { xlab: 'lado del cuadrado (cm)', ylab: 'cm³', leyenda: false },
        }}
        ~ Con cuadrados de 3,9 cm caben 1056 cm³, algo más de un litro. La otra solución, 12,7 cm, no cabe en la cartulina.
      `,
    },
    {
      titulo: 'Derivar y volver a derivar',
      explica:
        '<p>Una montaña rusa arranca, y su vagón recorre 3t² − 0,2t³ metros. La derivada da la velocidad, y la derivada de la velocidad, la aceleración, que es lo que se nota en el estómago.</p>',
      regiones: regiones`
        \frac{d}{dt}(3*t^2 - t^3/5) = ⟶ /6.*t.*3/
        \frac{d^2}{dt^2}(3*t^2 - t^3/5) = ⟶ /6/
        ~ La aceleración empieza en 6 m/s² y a los 5 s vale cero: a partir de ahí frena.
      `,
    },
    {
      titulo: 'La escalera que resbala',
      explica:
        '<p>Una escalera de 5 m se apoya en la pared. Su pie se aleja a 0,5 m/s. ¿A qué velocidad baja la punta? Las dos distancias cumplen x² + y² = 25, y al derivar se relacionan sus velocidades.</p>',
      regiones: regiones`
        x_# = 3 "m" [0.5, 4.95, 0.05]
        y_# := \sqrt{(5"m")^2 - x_#^2} = ⟶ 4 m
        | v_# := {x_#}/{y_#}*0.5"m/s" = ⟶ 0.375 m/s
        ~ Baja a 0,375 m/s. Aleja el pie hasta 4,95 m: la punta cae ya siete veces más deprisa de lo que se mueve el pie.
      `,
    },
    {
      titulo: 'La regla de la cadena, en un globo',
      explica:
        '<p>Se infla un globo a 100 cm³ por segundo. El volumen crece siempre igual, pero el radio no: dr/dt es dV/dt entre 4πr².</p>',
      regiones: regiones`
        r_# = 5 "cm" [1, 20, 0.5]
        v_# := {100"cm^3/s"}/{4*\pi*r_#^2} = "mm/s" ⟶ 3.1831 mm/s
        ~ Con 10 cm de radio crece cuatro veces más despacio. Por eso al principio parece que se infla solo.
      `,
    },
    {
      titulo: 'Una raíz cuadrada a mano, por Newton',
      explica:
        '<p>Para hallar √10 se parte de 3, se sigue la tangente de x² − 10 hasta el eje y se repite. Cada vez se duplican las cifras buenas.</p>',
      regiones: regiones`
        a_# := 3 - {3^2 - 10}/{2*3} = ⟶ 3.1667
        | b_# := a_# - {a_#^2 - 10}/{2*a_#} = ⟶ 3.1623
        b_# - \sqrt{10} = ⟶ 3.0416×10^-6
        ~ Dos pasos con lápiz y papel, y el error es de tres millonésimas.
      `,
    },
    {
      titulo: 'La pendiente en cada dirección',
      explica:
        '<p>La altura de una loma es 100 − x² − 2y². Quien camina hacia el este solo cambia x; hacia el norte, solo y. Cada dirección tiene su derivada parcial.</p>',
      regiones: regiones`
        \frac{\partial}{\partial x}(100 - x^2 - 2*y^2) = ⟶ /2.*x/
        \frac{\partial}{\partial y}(100 - x^2 - 2*y^2) = ⟶ /4.*y/
        ~ En el punto (1, 1) se baja el doble de deprisa hacia el norte que hacia el este.
      `,
    },
  ],
};

/**
 * Each drawing repeats the integrand and the limits of its formula, so both have to be edited
 * together. The riemann trace uses twelve midpoint rectangles of width 0.25 and gives 8.98, while
 * the integral line expects the exact 9. For the train, the pieces meet at 18 m/s at 15 s and 75 s
 * and reach 0 at 95 s, the upper limit; the areas 135 + 1080 + 180 add up to 1395 m, which checks
 * the integral by another route. The vase is spelled with sen in the sheet and with sin in the
 * plot3d expression, and both must describe the same profile.
 */
const INTEGRALES: AreaComentada = {
  titulo: 'Integrales',
  intro: '<p>Una integral suma infinitos trozos muy pequeños: de áreas, de caminos, de trabajo.</p>',
  ejemplos: [
    {
      titulo: 'El área bajo una curva, a pedazos',
      explica:
        '<p>¿Cuánto mide la superficie bajo x² entre 0 y 3? Se llena de rectángulos y se suman. Cuantos más, menos hueco queda. Para cambiar cuántos son, toca la gráfica: <b>Editar → ··· → Partes</b>.</p>',
      regiones: regiones`
        ${{
          type: 'plot',
          w: 684,
          h: 280,
          traces: [{ tipo: 'riemann', expr: 'x^2', variable: 'x', t0: 0, t1: 3, n: 12, metodo: 'medio', label: 'x²' }],
          view: { x0: -0.3, x1: 3.3, y0: -0.8, y1: 10, auto: false },
        }}
        \int_{0}^{3}x^2\,dx = ⟶ 9
        ~ El valor exacto es 9, y doce rectángulos por el punto medio ya dan 8,98.
      `,
    },
    {
      titulo: '¿Cuánto recorrió el tren?',
      explica:
        '<p>Un metro acelera, mantiene 18 m/s y frena. El camino es el área bajo la gráfica de su velocidad: dos triángulos y un rectángulo, o una sola integral.</p>',
      regiones: regiones`
        v_#(t) := trozos(t <= 15, 1.2*t, t <= 75, 18, t > 75, 18 - 0.9*(t - 75))
        \int_{0}^{95}v_#(t)\,dt = ⟶ 1395
        | {15*18}/{2} + 60*18 + {20*18}/{2} = ⟶ 1395
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'area', expr: 'v_#(x)', expr2: '0', variable: 'x', t0: 0, t1: 95, label: 'camino' }],
          view: { x0: 0, x1: 100, y0: 0, y1: 22, auto: false },
          opts: { xlab: 't (s)', ylab: 'v (m/s)' },
        }}
        ~ Casi 1,4 km entre dos estaciones.
      `,
    },
    {
      titulo: 'Por partes, sin tabla',
      explica:
        '<p>En ∫ x·eˣ dx, al derivar la x desaparece y al integrar eˣ queda igual. Eso es lo que aprovecha la integración por partes.</p>',
      regiones: regiones`
        \int x*e^x\,dx = ⟶ /x.*1.*e/
        | \int_{0}^{1}x*e^x\,dx = ⟶ 1
        ~ (x − 1)eˣ: derívalo y vuelve x·eˣ. Es la mejor comprobación de cualquier integral.
      `,
    },
    {
      titulo: 'El terreno entre dos caminos',
      explica:
        '<p>Un lote está entre un camino recto, y = x + 2, y un arroyo, y = x². Se cortan en −1 y en 2; el área es la integral de la diferencia.</p>',
      regiones: regiones`
        \int_{-1}^{2}(x + 2 - x^2)\,dx = ⟶ 4.5
        ${{
          type: 'plot',
          w: 480,
          h: 260,
          traces: [
            { tipo: 'area', expr: 'x+2', expr2: 'x^2', variable: 'x', t0: -1, t1: 2, label: 'lote' },
            { tipo: 'fx', expr: 'x+2', variable: 'x', label: 'camino' },
            { tipo: 'fx', expr: 'x^2', variable: 'x', label: 'arroyo' },
          ],
          view: { x0: -2.5, x1: 3.5, y0: -0.5, y1: 5, auto: false },
        }}
        ~ Si las unidades son hectómetros, cuatro hectáreas y media.
      `,
    },
    {
      titulo: 'El trabajo de estirar un resorte',
      explica:
        '<p>La fuerza crece con lo que se estira, así que no basta multiplicar fuerza por distancia. Con 200 N/m de constante, se suma cada tramito.</p>',
      regiones: regiones`
        x_# = 0.1 [0.01, 0.5, 0.01]
        W_# := \int_{0}^{x_#}200*s\,ds = ⟶ 1
        ~ 1 J para 10 cm. Para el doble de estiramiento hace falta cuatro veces más.
      `,
    },
    {
      titulo: 'El volumen de un florero',
      explica:
        '<p>Un florero tiene el perfil de 4 + sen(x/3), girado alrededor de su eje, con 20 cm de alto. Cada rodaja es un disco de área πr².</p>',
      regiones: regiones`
        r_#(x) := 4 + sen(x/3)
        V_# := \pi*\int_{0}^{20}r_#(x)^2\,dx = ⟶ 1040.6
        ${{
          type: 'plot3d',
          w: 420,
          h: 320,
          traces: [{ tipo: 'revolucion', expr: '4+sin(x/3)', u: 'x', v: 'θ', u0: 0, u1: 20, nu: 50, nv: 40, eje: 'x' }],
          opts: { ejes: true, leyenda: false, barra: false },
        }}
        ~ Algo más de un litro de agua.
      `,
    },
    {
      titulo: 'Una franja sin fin que cabe en un metro cuadrado',
      explica:
        '<p>Bajo 1/x² desde 1 hasta el infinito hay una franja que no se acaba nunca. ¿Y su área? Bajo 1/x, en cambio, el área no tiene tope.</p>',
      regiones: regiones`
        \int_{1}^{\infty}{1}/{x^2}\,dx = ⟶ 1
        | \int_{1}^{1000}{1}/{x}\,dx = ⟶ 6.9078
        ~ Vale 1. La segunda sigue creciendo, muy despacio, por lejos que se llegue.
      `,
    },
  ],
};

/**
 * The bounce ratio stops at 0.95 because the closed formula divides by 1 − r_# and the series only
 * converges below 1. With 0.6 it gives 2 + 2.4/0.4 = 8; the 2 is the first fall, counted once, and
 * each later bounce counts going up and coming down, hence the factor 4 in the sum. Twenty terms
 * reach 7.9998. The books and the square wave use their slider as the upper limit of a sum, so it
 * has to move in whole steps from 1. The infinite sum may appear as a decimal or with pi, and its
 * pattern takes either.
 */
const SERIES: AreaComentada = {
  titulo: 'Series',
  intro: '<p>Sumar sin parar puede dar un número: depende de lo deprisa que se hagan pequeños los sumandos.</p>',
  ejemplos: [
    {
      titulo: 'La pelota que rebota',
      explica:
        '<p>Cae de 2 m y cada vez sube el 60 % de la altura anterior. Da infinitos botes, pero recorre una distancia finita: es una serie geométrica.</p>',
      regiones: regiones`
        r_# = 0.6 [0.1, 0.95, 0.05]
        d_# := 2 + {2*2*r_#}/{1 - r_#} = ⟶ 8
        | 2 + \sum_{n=1}^{20}4*r_#^n = ⟶ 7.9998
        ~ 8 m en total, y a los veinte botes ya lleva casi todo.
      `,
    },
    {
      titulo: 'El seno, hecho con sumas',
      explica:
        '<p>Una calculadora solo sabe sumar y multiplicar. El seno lo saca de un polinomio que se le parece cerca de cero, el de Taylor.</p>',
      regiones: regiones`
        t_#(x) := x - {x^3}/{6} + {x^5}/{120}
        | t_#(0.5) - sen(0.5) = ⟶ 1.5447×10^-6
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [
            { tipo: 'fx', expr: 'sin(x)', variable: 'x', label: 'seno' },
            { tipo: 'fx', expr: 't_#(x)', variable: 'x', label: 'tres términos' },
          ],
          view: { x0: -6, x1: 6, y0: -3, y1: 3, auto: false },
        }}
        ~ Hasta 1,5 radianes no se distinguen. Más lejos hacen falta más términos.
      `,
    },
    {
      titulo: 'La suma que desconcertó a Europa',
      explica:
        '<p>1 + 1/4 + 1/9 + 1/16 + … Durante más de ochenta años nadie supo cuánto daba. Euler lo halló en 1734, y apareció π donde no hay ningún círculo.</p>',
      regiones: regiones`
        \sum_{n=1}^{100}{1}/{n^2} = ⟶ 1.635
        | {\pi^2}/{6} = ⟶ 1.6449
        \sum_{n=1}^{\infty}{1}/{n^2} = ⟶ /1\.64493|pi.*6/
        ~ π²/6. Sumando a mano, cien términos solo aciertan el primer decimal.
      `,
    },
    {
      titulo: '¿Hasta dónde llega la pila de libros?',
      explica:
        '<p>Con libros iguales en el borde de la mesa, el de arriba puede salir medio libro más, el siguiente un cuarto, luego un sexto… Es la serie armónica, que no tiene tope.</p>',
      regiones: regiones`
        n_# = 4 [1, 200, 1]
        \sum_{k=1}^{n_#}{1}/{2*k} = ⟶ 1.0417
        ~ Con cuatro libros, el de arriba ya está entero fuera de la mesa. Para que sobresalga dos largos de libro hacen falta 31.
      `,
    },
    {
      titulo: 'Una onda cuadrada hecha de ondas suaves',
      explica:
        '<p>Sumando senos de frecuencias impares, cada vez más débiles, aparece una onda de esquinas rectas. Así trabaja un sintetizador.</p>',
      regiones: regiones`
        N_# = 4 [1, 25, 1]
        q_#(x) := {4}/{\pi}*\sum_{k=1}^{N_#}{sen((2*k - 1)*x)}/{2*k - 1}
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [{ tipo: 'fx', expr: 'q_#(x)', variable: 'x' }],
          view: { x0: -1, x1: 7.5, y0: -1.6, y1: 1.6, auto: false },
          opts: { leyenda: false },
        }}
        ~ Con más términos mejora todo menos los picos junto al salto, que siguen pasándose cerca de un 9 % de la altura del salto: el fenómeno de Gibbs.
      `,
    },
  ],
};

/**
 * The names are bound by position, so reordering or removing a colour shifts the names after it
 * without any type error. AZUL marks the first vector in both scenes, VERDE and ROJO the second
 * one, and MAR the computed result, which keeps the result recognisable from one scene to the
 * next. The line has to stay above VECTORES, whose initialiser reads these constants while the
 * module loads.
 */
const [AZUL, VERDE, ROJO, MAR] = ['#4361ee', '#2a9d8f', '#b8322a', '#0e7490'];

/**
 * Operations refer to vectors by identifier: args names 'v1' and 'v2', which must match the first
 * argument of the vector calls, not the visible names. In the cross product the order of args sets
 * the direction: [3, 0, 0] × [1, 2, 0] = [0, 0, 6], and swapped it gives −6. The first scene adds
 * (50, 0) and (15, 25.98) to get (65, 25.98), about 70 N at 22°, and its window, up to 90 by 40,
 * leaves room for that arrow. The roof example uses the two sides from (0, 0, 3), not the points,
 * and halves the norm 21.54 to get 10.77.
 */
const VECTORES: AreaComentada = {
  titulo: 'Vectores',
  intro:
    '<p>Los dibujos son regiones de vectores: se arrastra una punta y cambia todo. Debajo está lo que escribe su botón «Resolver en la hoja».</p>',
  ejemplos: [
    {
      titulo: 'Dos personas arrastran una caja',
      explica:
        '<p>Una tira con 50 N hacia el este y la otra con 30 N a 60°. ¿Hacia dónde se mueve la caja, y con qué fuerza? Los vectores se suman por componentes, no por tamaños.</p>',
      regiones: regiones`
        ${{
          type: 'vectores',
          modelo: {
            modo: '2d',
            vectores: [vector('v1', 'F_#', '50 N∠0°', AZUL), vector('v2', 'G_#', '30 N∠60°', VERDE)],
            operaciones: [
              { id: 'o1', tipo: 'suma', args: ['v1', 'v2'], color: MAR, nombre: 'S_#', metodo: 'paralelogramo' },
            ],
            vista: ventana(-10, 90, -12, 40, 'N'),
          },
          resolver: {},
        }}
        ~ La caja sale a unos 22° con 70 N, no con 80: una parte de cada fuerza se pierde en tirar de lado.
      `,
    },
    {
      titulo: 'El ángulo entre dos rectas',
      explica:
        '<p>El producto escalar se calcula multiplicando componentes, y a la vez vale |a||b|cos θ. De ahí sale el ángulo sin dibujar nada.</p>',
      regiones: regiones`
        a_# := [3; 4]
        | b_# := [5; 0]
        a_#*b_# = ⟶ 15
        | \arccos({a_#*b_#}/{norm(a_#)*norm(b_#)}) = "deg" ⟶ 53.13 °
        ~ Si el producto diera cero, serían perpendiculares: la prueba más rápida que hay.
      `,
    },
    {
      titulo: 'El barco y la corriente',
      explica:
        '<p>Un barco apunta al norte a 4 m/s y el río lo lleva al este a 3 m/s. El río tiene 120 m de ancho.</p>',
      regiones: regiones`
        c_# = 3 "m/s" [0, 8, 0.5]
        v_# := \sqrt{(4"m/s")^2 + c_#^2} = ⟶ 5 m/s
        | t_# := {120"m"}/{4"m/s"} = ⟶ 30 s
        c_#*t_# = ⟶ 90 m
        ~ Llega 90 m más abajo. La corriente lo desvía, pero no cambia lo que tarda en cruzar.
      `,
    },
    {
      titulo: 'El área de un triángulo en el espacio',
      explica:
        '<p>Tres puntos de un techo: (0, 0, 3), (4, 0, 3) y (0, 5, 5). El producto vectorial de dos lados mide el paralelogramo que forman; el triángulo es la mitad.</p>',
      regiones: regiones`
        u_# := [4; 0; 0]
        | w_# := [0; 5; 2]
        u_#\times w_# = ⟶ [0; -8; 20]
        | {norm(u_#\times w_#)}/{2} = ⟶ 10.77
        ~ 10,8 m² de tejas, aunque en el plano del suelo solo ocupa 10.
      `,
    },
    {
      titulo: 'Apretar una tuerca',
      explica:
        '<p>Con una llave de 25 cm se hacen 80 N. Lo que gira la tuerca es el momento, r × F: cuenta lo largo de la llave y el ángulo con que se tira.</p>',
      regiones: regiones`
        \theta_# = 90 "deg" [0, 180, 5]
        M_# := 0.25"m"*80"N"*sen(\theta_#) = "N*m" ⟶ 20 N·m
        ~ Tirando en ángulo recto se aprovecha todo. A 30° hace falta el doble de fuerza.
      `,
    },
    {
      titulo: 'El trabajo de tirar de un carrito',
      explica:
        '<p>Se tira de la cuerda con 40 N a 35° sobre el suelo, durante 12 m. Solo trabaja la parte de la fuerza que va en la dirección del movimiento.</p>',
      regiones: regiones`
        \alpha_# = 35 "deg" [0, 90, 5]
        W_# := 40"N"*12"m"*\cos(\alpha_#) = "J" ⟶ 393.19 J
        ~ 393 J de los 480 posibles. A 90° se levanta el carrito, pero no avanza.
      `,
    },
    {
      titulo: 'El producto vectorial, visto en el espacio',
      explica:
        '<p>Dos vectores en el plano y su producto vectorial, que sale hacia arriba. Gira la escena arrastrando, y prueba la regla de la mano derecha.</p>',
      regiones: regiones`
        ${{
          type: 'vectores',
          modelo: {
            modo: '3d',
            vectores: [vector('v1', 'A_#', '[3, 0, 0]', AZUL), vector('v2', 'B_#', '[1, 2, 0]', ROJO)],
            operaciones: [{ id: 'o1', tipo: 'cruz', args: ['v1', 'v2'], color: MAR, nombre: 'C_#' }],
            vista: ventana(-1, 6, -1, 4),
          },
          resolver: {},
        }}
        ~ A × B = 6 k̂. Al cambiar el orden apunta hacia abajo.
      `,
    },
  ],
};

/**
 * Each circuit names a plantilla and takes its pieces from there, while the formulas below write
 * their values as literals. They don't follow the drawing: if a template or a piece changes,
 * numbers such as 12*{2}/{1 + 2} stay as they are and have to be edited by hand. Where resolver is
 * present, its partes flags choose what is asked for, such as equations, impedances or results;
 * the examples without it rely on written lines alone. For three resistors in parallel, 1/100 +
 * 1/200 + 1/300 = 11/600, so R_# is 54.545 Ω and 12 V drive 220 mA.
 */
const CIRCUITOS: AreaComentada = {
  titulo: 'Circuitos',
  intro:
    '<p>El dibujo se calcula solo: doble clic en una pieza cambia su valor. Lo que sigue a algunos lo escribió el propio circuito.</p>',
  ejemplos: [
    {
      titulo: 'Repartir doce voltios',
      explica:
        '<p>Un sensor necesita 8 V y solo hay una batería de 12. Dos resistencias en serie se reparten la tensión según su tamaño.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 300, plantilla: 'divisor', resolver: { partes: { resultados: true } } }}
        12*{2}/{1 + 2} = ⟶ 8
        ~ La de 2 kΩ se queda con dos tercios de la tensión: 8 V.
      `,
    },
    {
      titulo: '¿Por qué se calienta una regleta?',
      explica:
        '<p>Cada aparato que se enchufa en paralelo abre otro camino. La resistencia total baja y la corriente sube, aunque cada aparato siga igual.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 300, plantilla: 'paralelo' }}
        R_# := {1}/{{1}/{100"ohm"} + {1}/{200"ohm"} + {1}/{300"ohm"}} = "ohm" ⟶ 54.545 Ω
        | {12"V"}/{R_#} = "mA" ⟶ 220 mA
        ~ Menos que la menor de las tres. Enchufa un calentador más y el cable lleva la suma.
      `,
    },
    {
      titulo: 'Dos pilas y tres resistencias',
      explica:
        '<p>El ejercicio clásico de mallas: se da una corriente a cada ventana del circuito y se escribe que las tensiones de una vuelta suman cero.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 320, plantilla: 'dos-mallas', resolver: { partes: { ecuaciones: true }, metodo: 'mallas' } }}
        ~ Cambia la segunda pila a 10 V: la resistencia del centro lleva entonces la corriente de las dos.
      `,
    },
    {
      titulo: 'El circuito que mide sin gastar',
      explica:
        '<p>En un puente de Wheatstone, si R₁·R₄ = R₂·R₃ no pasa corriente por el amperímetro. Así pesan las básculas de cocina.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 340, plantilla: 'puente' }}
        {200*300}/{100} = ⟶ 600
        ~ Con 600 Ω en R₄ el puente queda en equilibrio y el amperímetro marca cero. Compruébalo.
      `,
    },
    {
      titulo: 'Un filtro para el altavoz',
      explica:
        '<p>La bobina deja pasar los graves y frena los agudos: su reactancia, ωL, crece con la frecuencia. Aquí, 40 mH a 1000 rad/s.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 300, plantilla: 'rl', resolver: { partes: { impedancias: true, resultados: true } } }}
        \left|30 + 40*i\right| = ⟶ 50
        ~ La impedancia es 50 Ω y la corriente, 0,2 A, llega 53° tarde.
      `,
    },
    {
      titulo: 'Sintonizar una radio',
      explica:
        '<p>Con bobina y condensador en serie hay una frecuencia en que sus efectos se anulan y la corriente es máxima. Girar el dial cambia el condensador.</p>',
      regiones: regiones`
        ${{ type: 'circuito', h: 300, plantilla: 'rlc' }}
        {1}/{\sqrt{25"mH"*10"uF"}} = "rad/s" ⟶ 2000 rad/s
        ~ En 2000 rad/s solo queda la resistencia. Cambia ω en el circuito y mira la corriente.
      `,
    },
  ],
};

/**
 * The dsolve patterns look for the constant C and a telling number, not a fixed layout; the coffee
 * one accepts C and 20 in either order, as the constant may come before or after the room
 * temperature. The coefficients are entered as fractions, 3*y/10 and (y - 20)/20, and must agree
 * with the decimals 0.3 and 0.05 in the explanations. The cooling time follows from the same
 * solution: 20·ln(60/30) = 13.863 minutes. The parachute slider starts at 0.2, since k_# divides
 * and can't be zero. The last plot draws where its expression equals zero, so C_# picks the
 * hyperbola y² − x² = C.
 */
const DIFERENCIALES: AreaComentada = {
  titulo: 'Ecuaciones diferenciales',
  intro:
    '<p>Dicen cómo cambia algo, y se busca cuánto vale. Se escriben con apóstrofos, y la hoja da la familia de soluciones.</p>',
  ejemplos: [
    {
      titulo: 'Lo que crece según lo que hay',
      explica:
        '<p>Una colonia de bacterias crece a un ritmo proporcional a su tamaño: y′ = 0,3·y. La función que es su propia derivada, salvo un factor, es la exponencial.</p>',
      regiones: regiones`
        dsolve(y' = 3*y/10) = ⟶ /C.*e.*3/
        b_#(t) := 100*e^{0.3*t}
        | b_#(10) = ⟶ 2008.6
        ~ De 100 bacterias a más de 2000 en diez horas.
      `,
    },
    {
      titulo: 'El café se enfría',
      explica:
        '<p>Newton lo vio así: la temperatura cambia en proporción a lo que falta para la del cuarto. Con 20 °C de ambiente, y′ = −0,05(y − 20).</p>',
      regiones: regiones`
        dsolve(y' = -(y - 20)/20) = ⟶ /C.*20|20.*C/
        t_# := 20*\ln({80 - 20}/{50 - 20}) = ⟶ 13.863
        ~ Servido a 80 °C, se puede beber, a 50 °C, a los 14 minutos.
      `,
    },
    {
      titulo: 'El resorte que no para',
      explica:
        '<p>Una masa en un resorte acelera hacia el centro: y″ = −4y. Las funciones que al derivar dos veces vuelven con el signo cambiado son el seno y el coseno.</p>',
      regiones: regiones`
        dsolve(y'' + 4*y = 0) = ⟶ /C.*2.*C.*2/
        {2*\pi}/{2} = ⟶ 3.1416
        ~ Va y vuelve cada 3,14 s, lo lances como lo lances.
      `,
    },
    {
      titulo: 'Paracaídas: la velocidad que no aumenta',
      explica:
        '<p>Al caer, el peso acelera y el aire frena más cuanto más deprisa se va. Cuando se igualan, la velocidad ya no cambia: v′ = 0.</p>',
      regiones: regiones`
        k_# = 12 "kg/m" [0.2, 40, 0.2]
        v_# := \sqrt{{80"kg"*9.8"m/s^2"}/{k_#}} = "m/s" ⟶ 8.0829 m/s
        ~ Con el paracaídas abierto, 8 m/s. Cerrado, con k = 0,2 kg/m, pasaría de 60.
      `,
    },
    {
      titulo: 'Una familia de curvas',
      explica:
        '<p>y′ = x/y separa las letras: y dy = x dx. Cada valor de la constante da una curva distinta, y por cada punto pasa una sola.</p>',
      regiones: regiones`
        C_# = 2 [-9, 9, 0.5]
        ${{
          type: 'plot',
          w: 480,
          h: 280,
          traces: [{ tipo: 'implicita', expr: 'y^2-x^2-C_#', variable: 'x', variable2: 'y' }],
          view: { x0: -5, x1: 5, y0: -4, y1: 4, auto: false },
          opts: { leyenda: false },
        }}
        ~ Son hipérbolas, y² − x² = C. Mueve C y verás pasar toda la familia: con 0 son dos rectas, y con un número negativo se abren hacia los lados.
      `,
    },
  ],
};

/**
 * Puts the three steps of calculus and series first, then vectors and circuits, and ends with
 * differential equations, whose examples lean on derivatives and exponentials. The list is written
 * by hand, so a new area has to be declared above and also added here; without that second step
 * its examples would still be converted on load but nobody could import them. Position is the only
 * order given, as the areas carry no number of their own.
 */
export const PARTE_03: readonly AreaComentada[] = [
  LIMITES,
  DERIVADAS,
  INTEGRALES,
  SERIES,
  VECTORES,
  CIRCUITOS,
  DIFERENCIALES,
];
