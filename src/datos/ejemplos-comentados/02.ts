/*
 * Holds the worked examples for algebra, equations, systems and functions, as data built once when
 * the module loads. Every example goes from a question in words to sheet text that answers it, and
 * regiones receives that text together with any plot objects interpolated in it. Names defined on
 * one line are used by the lines below and by the plot expressions, so their order and spelling
 * matter within an example. No example uses a name defined in another one. The four areas are
 * gathered at the end into a single array, the only export.
 */
import { regiones } from './escribe';
import type { AreaComentada } from './tipos';

/**
 * Symbolic answers are checked by pattern, as their layout isn't fixed, and several patterns are
 * chosen so that the input itself can't pass. For cancel, /x.*3.*x.*3/ needs two threes, and the
 * starting fraction, with x², 6x and 9, has none, while (x + 3)/(x − 3) does. In the same way /9/
 * looks for the remainder of x³ − 2x + 5 by x − 2, and no 9 appears in that expression; p_#(2) = 8
 * − 4 + 5 = 9 confirms it. Keep this property when changing the coefficients. Numeric identities
 * are instead computed in two ways, as 98·102 and 100² − 2², both 9996.
 */
const ALGEBRA: AreaComentada = {
  titulo: 'Álgebra',
  intro:
    '<p>Con «→» en vez de «=», o con una orden como factor o expand, la hoja responde con letras y no con números.</p>',
  ejemplos: [
    {
      titulo: 'Multiplicar 98 por 102 de cabeza',
      explica:
        '<p>Suma por diferencia es diferencia de cuadrados: (a − b)(a + b) = a² − b². Con 100 en el medio, la cuenta queda hecha.</p>',
      regiones: regiones`
        expand((a - b)*(a + b)) = ⟶ /a.*2.*b.*2/
        | 98*102 = ⟶ 9996
        100^2 - 2^2 = ⟶ 9996
        ~ Sirve siempre que los dos números estén a igual distancia de uno redondo: 47 por 53 es 2500 − 9.
      `,
    },
    {
      titulo: 'Factorizar para ver los ceros',
      explica:
        '<p>De x³ − 6x² + 11x − 6 no se ve nada a simple vista. Escrito como producto, dice solo dónde vale cero.</p>',
      regiones: regiones`
        factor(x^3 - 6*x^2 + 11*x - 6) = ⟶ /1.*2.*3|3.*2.*1|2.*3.*1|3.*1.*2/
        p_#(x) := x^3 - 6*x^2 + 11*x - 6
        | p_#(2) = ⟶ 0
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'p_#(x)', variable: 'x', notables: true }],
          view: { x0: 0, x1: 4, y0: -2, y1: 2, auto: false },
          opts: { leyenda: false },
        }}
        ~ Corta el eje en 1, 2 y 3: un corte por cada factor.
      `,
    },
    {
      titulo: 'Una fracción que parecía complicada',
      explica:
        '<p>Al simplificar se tacha lo que multiplica arriba y abajo, nunca lo que suma. Para eso hay que factorizar antes.</p>',
      regiones: regiones`
        cancel({x^2 - 9}/{x^2 - 6*x + 9}) = ⟶ /x.*3.*x.*3/
        ~ Queda (x + 3)/(x − 3), que no existe en x = 3, como la de partida. Tachar el 9 de arriba con el de abajo habría sido el error.
      `,
    },
    {
      titulo: 'El cuadrado de una suma, en una terraza',
      explica:
        '<p>Una terraza cuadrada de 5 m se amplía 2 m por dos lados. ¿Cuánto crece? No basta añadir 2²: aparecen dos franjas de 5 por 2.</p>',
      regiones: regiones`
        a_# = 5 "m" [1, 20, 1]
        b_# = 2 "m" [1, 10, 1]
        (a_# + b_#)^2 - a_#^2 = ⟶ 24 m²
        | 2*a_#*b_# + b_#^2 = ⟶ 24 m²
        ~ Crece 24 m², no 4. El 2ab que tanto se olvida son las dos franjas.
      `,
    },
    {
      titulo: 'Completar el cuadrado',
      explica:
        '<p>x² + 6x + 11 se parece a (x + 3)², que es x² + 6x + 9. Sobran 2, y con eso se ve el valor más pequeño que puede tomar.</p>',
      regiones: regiones`
        expand((x + 3)^2 + 2) = ⟶ /x.*2.*6.*x.*11/
        q_#(x) := x^2 + 6*x + 11
        | q_#(-3) = ⟶ 2
        ~ Un cuadrado nunca es negativo, así que la expresión no baja de 2 y no se anula con ningún número real.
      `,
    },
    {
      titulo: 'Dividir polinomios como números',
      explica:
        '<p>Al dividir x³ − 2x + 5 entre x − 2 hay un resto, y no hace falta dividir para saber cuál: es lo que vale el polinomio en 2.</p>',
      regiones: regiones`
        p_#(x) := x^3 - 2*x + 5
        | p_#(2) = ⟶ 9
        apart({x^3 - 2*x + 5}/{x - 2}) = ⟶ /9/
        ~ El cociente es x² + 2x + 2 y el resto, 9: el teorema del resto.
      `,
    },
    {
      titulo: 'Racionalizar: la misma cantidad, mejor escrita',
      explica:
        '<p>Con una raíz en el denominador cuesta ver cuánto vale una fracción. Se multiplica arriba y abajo por el conjugado.</p>',
      regiones: regiones`
        {4}/{\sqrt{5} - 1} = ⟶ 3.2361
        | \sqrt{5} + 1 = ⟶ 3.2361
        (\sqrt{5} - 1)*(\sqrt{5} + 1) = ⟶ 4
        ~ El 4 de arriba se va con el 4 de abajo y queda √5 + 1, el doble del número áureo.
      `,
    },
  ],
};

/**
 * An arrow after an equation asks for its solutions, while an equals sign at the end asks for a
 * value, so swapping them changes the question. For |x − 40| = 0.3 the pattern takes the two roots
 * in either order, and also as the fractions 397/10 and 403/10. The ball's formula keeps only the
 * root with the plus sign: (12 + √300.8)/9.8 = 2.9942 s, and h_#(t_#) = 0 checks it. In the
 * pendulum, despejar works on the bare letters T and L, and the numeric part uses P_# and l_#, so
 * no value replaces the letters being solved for.
 */
const ECUACIONES: AreaComentada = {
  titulo: 'Ecuaciones',
  intro: '<p>Una ecuación terminada en «→» se resuelve. Si tiene varias letras, la hoja despeja una y dice cuál.</p>',
  ejemplos: [
    {
      titulo: '¿Qué nota necesito para pasar?',
      explica:
        '<p>El examen final vale el 40 %. Con 2,6 de promedio en el resto, que vale el 60 %, ¿cuánto hay que sacar para llegar a 3,0?</p>',
      regiones: regiones`
        n_# = 2.6 [0, 5, 0.1]
        x_# := {3 - 0.6*n_#}/{0.4} = ⟶ 3.6
        ~ Un 3,6. Con un promedio de 1,6 harían falta 5,1, y ya no se puede.
      `,
    },
    {
      titulo: '¿Cuándo toca el suelo la pelota?',
      explica:
        '<p>Se lanza hacia arriba a 12 m/s desde un balcón de 8 m. La altura es 8 + 12t − 4,9t², y en el suelo vale cero.</p>',
      regiones: regiones`
        v_# = 12 [0, 30, 1]
        h_#(t) := 8 + v_#*t - 4.9*t^2
        t_# := {v_# + \sqrt{v_#^2 + 4*4.9*8}}/{9.8} = ⟶ 2.9942
        | h_#(t_#) = ⟶ 0
        ~ A los 3 s. La fórmula da también −0,55 s, que es antes de lanzarla: se descarta.
      `,
    },
    {
      titulo: 'Una solución que no lo es',
      explica:
        '<p>En √(x + 6) = x se eleva al cuadrado y salen dos números, 3 y −2. Pero al elevar se pierde el signo: hay que volver a la ecuación de partida.</p>',
      regiones: regiones`
        \sqrt{x + 6} = x -> ⟶ /3/
        \sqrt{3 + 6} = ⟶ 3
        | \sqrt{-2 + 6} = ⟶ 2
        ~ Con −2 la raíz vale 2, no −2: es una solución extraña. Solo queda x = 3.
      `,
    },
    {
      titulo: '¿Hace cuánto murió el mamut?',
      explica:
        '<p>De un hueso queda el 18 % del carbono 14 que tenía en vida, y este se reduce a la mitad cada 5730 años. La incógnita está en el exponente.</p>',
      regiones: regiones`
        p_# = 18 "%" [1, 99, 1]
        t_# := 5730*{\ln(1/p_#)}/{\ln 2} = ⟶ 14176
        ~ Unos 14 200 años. A los 50 000 años queda tan poco que ya no se puede medir: por eso el carbono 14 no sirve para los dinosaurios.
      `,
    },
    {
      titulo: 'Despejar antes de poner números',
      explica:
        '<p>El periodo de un péndulo es T = 2π√(L/g). Para construir uno que tarde 2 s en ir y volver hace falta L, así que se despeja una vez y se usa siempre.</p>',
      regiones: regiones`
        despejar(T = 2*\pi*\sqrt{L/g}, L) = ⟶ /T/
        P_# = 2 "s" [0.5, 5, 0.1]
        l_# := 9.8"m/s^2"*({P_#}/{2*\pi})^2 = ⟶ 0.99295 m
        ~ Casi un metro: es el péndulo de los relojes de pie. Para que tarde el doble hay que hacerlo cuatro veces más largo.
      `,
    },
    {
      titulo: 'Valor absoluto: dos caminos',
      explica:
        '<p>Una pieza de 40 mm se acepta si se desvía 0,3 mm como mucho. ¿Cuáles son los tamaños límite? Los que están a 0,3 de 40, por los dos lados.</p>',
      regiones: regiones`
        \left|x - 40\right| = 0.3 -> ⟶ /39\.?7?.*40|40.*39|397.*403|403.*397/
        \left|40.2 - 40\right| <= 0.3 = ⟶ verdadero
        ~ De 39,7 a 40,3 mm. Un valor absoluto es una distancia, y a cada distancia hay dos puntos.
      `,
    },
    {
      titulo: 'Una ecuación sin fórmula',
      explica:
        '<p>cos x = x no se despeja con nada. En una calculadora en radianes, pulsar «cos» muchas veces lleva siempre al mismo número; la hoja lo busca partiendo de 1.</p>',
      regiones: regiones`
        f_#(x) := \cos(x) - x
        | r_# := root(f_#, 1) = ⟶ 0.73909
        \cos(r_#) = ⟶ 0.73909
        ~ Su coseno es él mismo. En la gráfica, es donde la curva del coseno cruza la diagonal.
      `,
    },
  ],
};

/**
 * In the matrix examples the rows are separated by semicolons and each column belongs to one
 * unknown, so the columns fix the order of the answer. With [1, 1; 2, 4] the first column is the
 * hens, with one head and two legs: (4·20 − 56)/2 = 12 hens, and 8 rabbits follow. Swapping the
 * columns would swap the result. The diet leaves x_# without an expected value and checks A_#*x_#
 * against the totals instead. In the alcohol mixture the slider stops at 40 and 96 %, the
 * strengths of the two liquids; beyond them one of the volumes would turn negative.
 */
const SISTEMAS: AreaComentada = {
  titulo: 'Sistemas de ecuaciones',
  intro:
    '<p>Dos preguntas a la vez sobre las mismas incógnitas. Con dos rectas se ve: la solución está donde se cortan.</p>',
  ejemplos: [
    {
      titulo: 'Conejos y gallinas',
      explica:
        '<p>En el corral hay 20 cabezas y 56 patas. Si todos fueran gallinas habría 40 patas; las 16 que sobran son de los conejos, a dos cada uno.</p>',
      regiones: regiones`
        A_# := [1, 1; 2, 4]
        | b_# := [20; 56]
        inv(A_#)*b_# = ⟶ [12; 8]
        ~ Doce gallinas y ocho conejos, lo mismo que con la cuenta de las patas que sobran.
      `,
    },
    {
      titulo: '¿Qué plan de celular conviene?',
      explica:
        '<p>Uno cuesta 15 000 al mes más 120 por minuto; el otro, 27 000 más 40 por minuto. Hablando poco conviene el primero. ¿Hasta cuándo?</p>',
      regiones: regiones`
        m_# := {27000 - 15000}/{120 - 40} = ⟶ 150
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [
            { tipo: 'fx', expr: '15000 + 120*x', variable: 'x', label: 'plan A' },
            { tipo: 'fx', expr: '27000 + 40*x', variable: 'x', label: 'plan B' },
          ],
          view: { x0: 0, x1: 300, y0: 0, y1: 52000, auto: false },
          opts: { xlab: 'minutos', ylab: 'pesos', intersec: true },
        }}
        ~ A los 150 minutos cuestan igual, 33 000. Quien habla más ahorra con el segundo.
      `,
    },
    {
      titulo: 'Mezclar alcohol',
      explica:
        '<p>La enfermería tiene alcohol del 96 % y del 40 %, y necesita 2 litros del 70 %. Una ecuación cuenta los litros y la otra, el alcohol que llevan.</p>',
      regiones: regiones`
        c_# = 70 "%" [40, 96, 1]
        x_# := 2"L"*{c_# - 40"%"}/{96"%" - 40"%"} = "L" ⟶ 1.0714 L
        | y_# := 2"L" - x_# = "L" ⟶ 0.92857 L
        ~ 1,07 L del fuerte y 0,93 L del flojo. Como el 70 % está casi en la mitad, se mezclan casi a partes iguales.
      `,
    },
    {
      titulo: 'Tres incógnitas: una dieta',
      explica:
        '<p>Arroz, fríjol y huevo tienen que dar entre los tres 600 kcal, 30 g de proteína y 90 g de hidratos. Cada columna es lo que da una porción de un alimento.</p>',
      regiones: regiones`
        A_# := [200, 120, 80; 4, 8, 6; 44, 22, 1]
        | b_# := [600; 30; 90]
        x_# := inv(A_#)*b_# =
        A_#*x_# = ⟶ [600; 30; 90]
        ~ Algo más de una porción de arroz, una y media de fríjol y dos huevos. La última línea comprueba que se llega a lo pedido.
      `,
    },
    {
      titulo: 'Una recta y una circunferencia',
      explica:
        '<p>Un radar alcanza 5 km y un barco sigue la recta y = x + 1. ¿Dónde entra y dónde sale? Se sustituye la recta en la circunferencia y queda una ecuación de segundo grado.</p>',
      regiones: regiones`
        x^2 + (x + 1)^2 = 25 -> ⟶ /4.*3|3.*4/
        ${{
          type: 'plot',
          w: 380,
          h: 300,
          traces: [
            { tipo: 'implicita', expr: 'x^2+y^2-25', variable: 'x', variable2: 'y', label: 'radar' },
            { tipo: 'fx', expr: 'x+1', variable: 'x', label: 'barco' },
          ],
          view: { x0: -8, x1: 8, y0: -6.5, y1: 6.5, auto: false, iguales: true },
        }}
        ~ Entra en (−4, −3) y sale en (3, 4): 9,9 km dentro del alcance.
      `,
    },
  ],
};

/**
 * A definition has to come before the lines and plots that use it, and the plot expressions repeat
 * its name exactly. In trozos the arguments alternate between condition and value: the taxi pays
 * 6000 up to 2 km, and at 8 km 6000 + 1500·6 = 15000. Both rules give 6000 at 2 km, which is why
 * the curve has no jump; changing the minimum fare in one piece only would create one. The fish
 * curve starts at 800/(1 + 15) = 50, so the 15 comes from the other two numbers, 800/50 − 1, and
 * must change along with them.
 */
const FUNCIONES: AreaComentada = {
  titulo: 'Funciones',
  intro: '<p>f(x) := … define una función; después f(3) = da su valor y la gráfica la dibuja.</p>',
  ejemplos: [
    {
      titulo: 'Una parábola con tres mandos',
      explica:
        '<p>¿Qué hace cada número de a·x² + b·x + c? Mueve un deslizador cada vez y mira la curva: uno la abre, otro la sube, y el tercero la lleva por un camino curioso.</p>',
      regiones: regiones`
        a_# = 1 [-3, 3, 0.1]
        b_# = -2 [-6, 6, 0.5]
        c_# = -3 [-6, 6, 0.5]
        f_#(x) := a_#*x^2 + b_#*x + c_#
        | f_#({-b_#}/{2*a_#}) = ⟶ -4
        ${{
          type: 'plot',
          w: 684,
          h: 300,
          traces: [{ tipo: 'fx', expr: 'f_#(x)', variable: 'x', notables: true }],
          view: { x0: -6, x1: 6, y0: -8, y1: 8, auto: false },
          opts: { leyenda: false },
        }}
        ~ El vértice está en −b/(2a). Al mover b recorre otra parábola, cabeza abajo.
      `,
    },
    {
      titulo: 'De Celsius a Fahrenheit, y de vuelta',
      explica:
        '<p>La función que deshace a otra es su inversa. Para hallarla se hacen las operaciones contrarias en el orden contrario: si una multiplica y luego suma, la otra resta y luego divide.</p>',
      regiones: regiones`
        F_#(c) := 1.8*c + 32
        | C_#(f) := {f - 32}/{1.8}
        F_#(37) = ⟶ 98.6
        | C_#(F_#(37)) = ⟶ 37
        F_#(-40) = ⟶ -40
        ~ Ida y vuelta dejan el 37 como estaba. A −40 los dos termómetros marcan lo mismo.
      `,
    },
    {
      titulo: 'Primero el descuento o primero el impuesto',
      explica:
        '<p>Una camisa tiene 20 % de descuento y paga 19 % de IVA. ¿Importa el orden? Son dos funciones, una dentro de la otra.</p>',
      regiones: regiones`
        d_#(p) := 0.8*p
        | i_#(p) := 1.19*p
        i_#(d_#(50000)) = ⟶ 47600
        | d_#(i_#(50000)) = ⟶ 47600
        ~ Da igual, porque las dos multiplican. Si el descuento fuera de 10 000 pesos fijos, el orden ya importaría.
      `,
    },
    {
      titulo: 'La tarifa del taxi',
      explica:
        '<p>La carrera mínima es de 6000 pesos hasta 2 km; desde ahí, cada kilómetro suma 1500. Es una función a trozos: cada tramo tiene su regla.</p>',
      regiones: regiones`
        p_#(x) := trozos(x <= 2, 6000, x > 2, 6000 + 1500*(x - 2))
        p_#(1.5) = ⟶ 6000
        | p_#(8) = ⟶ 15000
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'p_#(x)', variable: 'x' }],
          view: { x0: 0, x1: 10, y0: 0, y1: 20000, auto: false },
          opts: { xlab: 'km', ylab: 'pesos', leyenda: false },
        }}
        ~ Los dos tramos se unen en 2 km sin saltar: nadie paga de golpe por un metro más.
      `,
    },
    {
      titulo: '¿De dónde a dónde existe?',
      explica:
        '<p>√(16 − x²) solo tiene sentido si lo de dentro no es negativo. El dominio es de −4 a 4, y la gráfica resulta conocida.</p>',
      regiones: regiones`
        g_#(x) := \sqrt{16 - x^2}
        | g_#(3) = ⟶ 2.6458
        ${{
          type: 'plot',
          w: 480,
          h: 260,
          traces: [{ tipo: 'fx', expr: 'g_#(x)', variable: 'x' }],
          view: { x0: -6, x1: 6, y0: -1, y1: 5.5, auto: false, iguales: true },
          opts: { leyenda: false },
        }}
        ~ Media circunferencia de radio 4. La otra media es la misma fórmula con un menos delante.
      `,
    },
    {
      titulo: '¿Cuántos peces caben en el lago?',
      explica:
        '<p>Se sueltan 50 peces en un lago donde caben 800. Al principio se multiplican deprisa; luego falta comida y el crecimiento se frena. Es la curva logística.</p>',
      regiones: regiones`
        k_# = 0.6 [0.1, 1.5, 0.1]
        P_#(t) := {800}/{1 + 15*e^{-k_#*t}}
        P_#(0) = ⟶ 50
        | P_#(5) = ⟶ 457.98
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'P_#(x)', variable: 'x' }],
          view: { x0: 0, x1: 15, y0: 0, y1: 900, auto: false },
          opts: { xlab: 'años', ylab: 'peces', leyenda: false },
        }}
        ~ A los cuatro años y medio hay la mitad, 400, y es cuando más crece. Pescar entonces es lo que mejor se repone.
      `,
    },
    {
      titulo: 'Par, impar o ninguna',
      explica:
        '<p>Una función par vale lo mismo en x y en −x; una impar cambia de signo. Se prueba con un número, y la gráfica lo enseña como simetría.</p>',
      regiones: regiones`
        u_#(x) := x^4 - 3*x^2
        | v_#(x) := x^3 - 4*x
        u_#(-2) - u_#(2) = ⟶ 0
        | v_#(-1) + v_#(1) = ⟶ 0
        ${{
          type: 'plot',
          w: 480,
          h: 260,
          traces: [
            { tipo: 'fx', expr: 'u_#(x)', variable: 'x', label: 'par' },
            { tipo: 'fx', expr: 'v_#(x)', variable: 'x', label: 'impar' },
          ],
          view: { x0: -3, x1: 3, y0: -4.5, y1: 4.5, auto: false },
        }}
        ~ La par se dobla por el eje y; la impar se queda igual al girarla media vuelta. Una sola prueba no demuestra: para eso se sustituye −x en la fórmula.
      `,
    },
  ],
};

/**
 * Collects the areas in teaching order, from handling letters to solving equations, then several
 * at once, and last functions with their graphs. By the time this line runs every example above
 * has already been converted, since regiones is called in the initialisers and not on demand; an
 * exception in any of them would keep the whole module from loading. The annotation on each
 * constant checks its fields where it is written, so a misspelt or missing required field is
 * reported beside the area itself and not here.
 */
export const PARTE_02: readonly AreaComentada[] = [ALGEBRA, ECUACIONES, SISTEMAS, FUNCIONES];
