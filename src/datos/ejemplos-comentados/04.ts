/*
 * Holds teaching examples on differential equations, transforms and numerical methods, as data
 * grouped by area and joined in one exported list. Each example's `regiones` template mixes
 * formula lines, prose lines that open with `~`, and in some cases interpolated objects for a plot
 * or for the solver block built by `edo`. All of it is evaluated once, when the module loads. The
 * templates need their tag: a backslash such as the one in `\ln` survives only in the raw strings,
 * since the cooked text drops it and turns the `\r` of `\right` into a carriage return. Figures
 * after `⟶` and in the prose are typed by hand, so changing a starting value means recomputing
 * them.
 */
import { regiones } from './escribe';
import type { AreaComentada } from './tipos';

/** The solver's block for a differential equation, with its method step by step. */
const edo = (expresion: string, condiciones = '') => ({
  type: 'solve',
  w: 684,
  modo: 'operacion',
  op: 'edo',
  datos: { expresion, dependiente: 'y', independiente: 'x', condiciones },
});

/**
 * Several constants here are derived, so they change together. In the rumour, 199 is 600/3 − 1,
 * which makes y(0) = 600/200 = 3; at t = 4 the exponential is e^−4.8 ≈ 0.00823 and the result
 * 227.47. In the tank, 2000 is where 100 − y/20 reaches zero, and `s_#` repeats by hand the
 * solution of the `edo` block above it, with t in place of the fixed variable x. The cooling plot
 * starts at −4 so that it includes −3.265, where the curve passes 37, and its top of 40 clears the
 * 39.2 reached at the left edge.
 */
const PRIMERO: AreaComentada = {
  titulo: 'Ecuaciones de primer orden',
  intro:
    '<p>Relacionan una cantidad con la rapidez a la que cambia. Los bloques Resolver guardan el método completo en «Pasos».</p>',
  ejemplos: [
    {
      titulo: '¿Cuándo seremos el doble?',
      explica:
        '<p>Un país de 50 millones crece el 1,1 % al año: P′ = 0,011·P. La solución es una exponencial, y el tiempo de duplicación no depende de cuántos sean.</p>',
      regiones: regiones`
        r_# = 1.1 "%" [0.1, 4, 0.1]
        P_#(t) := 50*e^{r_#*t}
        | {\ln 2}/{r_#} = ⟶ 63.013
        P_#(25) = ⟶ 65.827
        ~ En 63 años, si nada cambiara. Al 2 % serían 35, la edad de una generación.
      `,
    },
    {
      titulo: 'La hora del crimen',
      explica:
        '<p>A las 10 de la noche el cuerpo está a 30 °C; una hora después, a 28,5 °C. El cuarto está a 20 °C. La ley de enfriamiento de Newton se recorre hacia atrás, hasta los 37 °C.</p>',
      regiones: regiones`
        k_# := \ln({30 - 20}/{28.5 - 20}) = ⟶ 0.16252
        | t_# := {1}/{k_#}*\ln({37 - 20}/{30 - 20}) = ⟶ 3.265
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: '20 + 10*exp(-k_#*x)', variable: 'x' }],
          view: { x0: -4, x1: 6, y0: 18, y1: 40, auto: false },
          opts: { xlab: 'horas desde las 10 p. m.', ylab: '°C', leyenda: false },
        }}
        ~ Unas 3 h y cuarto antes: hacia las 6:45 de la tarde.
      `,
    },
    {
      titulo: 'Sal en un tanque',
      explica:
        '<p>Un tanque de 100 L de agua pura recibe 5 L por minuto con 20 g de sal por litro, y pierde lo mismo ya mezclado. La sal cumple y′ = 100 − y/20.</p>',
      regiones: regiones`
        ${edo("y' + y/20 = 100", 'y(0) = 0')}
        s_#(t) := 2000*(1 - e^{-t/20})
        | s_#(20) = ⟶ 1264.2
        ~ A los 20 minutos hay 1264 g, y con el tiempo 2000 g, o sea 20 g/L, la concentración de lo que entra.
      `,
    },
    {
      titulo: 'Cargar un condensador',
      explica:
        '<p>El flash de una cámara guarda energía en un condensador de 470 µF a través de 10 kΩ. La tensión sube deprisa al principio y luego se frena.</p>',
      regiones: regiones`
        R_# = 10 "kohm" [1, 50, 1]
        T_# := R_#*470"uF" = "s" ⟶ 4.7 s
        | t_# := T_#*\ln 10 = "s" ⟶ 10.822 s
        ~ Hay que esperar casi 11 s para llegar al 90 %. Por eso el flash tarda en estar listo.
      `,
    },
    {
      titulo: 'El rumor en el colegio',
      explica:
        '<p>Un rumor se extiende cuando uno que lo sabe habla con uno que no: y′ = k·y·(1 − y/600). De los 600 alumnos lo saben 3 a las ocho de la mañana.</p>',
      regiones: regiones`
        k_# = 1.2 [0.2, 3, 0.1]
        y_#(t) := {600}/{1 + 199*e^{-k_#*t}}
        | y_#(4) = ⟶ 227.47
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'y_#(x)', variable: 'x' }],
          view: { x0: 0, x1: 10, y0: 0, y1: 650, auto: false },
          opts: { xlab: 'horas', ylab: 'alumnos', leyenda: false },
        }}
        ~ Al mediodía lo saben 227 y a la salida, casi todos. Cuando más corre es con la mitad enterada.
      `,
    },
    {
      titulo: 'Separar las variables',
      explica:
        '<p>En y′ = x/y se llevan las y a un lado y las x al otro, y dy = x dx, y se integra cada uno por su cuenta. Es el primer método que conviene probar.</p>',
      regiones: regiones`
        ${edo("y' = x/y", 'y(0) = 1')}
        ~ y = √(x² + 1). En los pasos, el último sustituye la solución en la ecuación y comprueba que se cumple.
      `,
    },
    {
      titulo: 'El factor que lo arregla todo',
      explica:
        '<p>y′ + y = x no se separa. Pero multiplicando por eˣ, el lado izquierdo se vuelve la derivada de y·eˣ, y basta integrar. Ese eˣ es el factor integrante.</p>',
      regiones: regiones`
        ${edo("y' + y = x", 'y(0) = 0')}
        f_#(x) := x - 1 + e^{-x}
        | deriv(f_#, 2) + f_#(2) = ⟶ 2
        ~ La solución es x − 1 + e<sup>−x</sup>. En x = 2, la derivada más la función dan 2, como pide la ecuación.
      `,
    },
  ],
};

/**
 * In the door example the absolute value lets one `\omega_#` serve both branches: c = 1 gives
 * √8.75 ≈ 2.958 for the cosine. At c = 6 the difference is zero, and the added 10^-9 keeps the
 * division by `\omega_#` finite; the cosh branch then comes very close to the critical curve
 * e^(−3t)·(1 + 3t). In the car example the upper bound 5600 stays under 2√(27000·300) ≈ 5692, so
 * `\zeta_#` stays below 1 and √(1 − ζ²) real; raise it and that breaks. Two initial conditions go
 * to `edo` in one string, separated by a real newline. The pattern for the roots accepts them in
 * either order.
 */
const SEGUNDO: AreaComentada = {
  titulo: 'Ecuaciones de segundo orden',
  intro: '<p>Aparecen en cuanto hay fuerzas, porque la aceleración es una derivada segunda.</p>',
  ejemplos: [
    {
      titulo: 'Una masa en un resorte',
      explica:
        '<p>Se cuelgan 500 g de un resorte de 20 N/m y se sueltan 10 cm por debajo. La ecuación es m·y″ + k·y = 0.</p>',
      regiones: regiones`
        m_# = 0.5 "kg" [0.1, 3, 0.1]
        \omega_# := \sqrt{{20"N/m"}/{m_#}} = "rad/s" ⟶ 6.3246 rad/s
        | T_# := {2*\pi}/{\omega_#} = "s" ⟶ 0.99346 s
        ~ Casi una oscilación por segundo. Con cuatro veces más masa tarda el doble.
      `,
    },
    {
      titulo: 'La puerta que no golpea',
      explica:
        '<p>Un buen cierre de puerta no oscila ni se eterniza. Entre las dos cosas está el amortiguamiento crítico, c = 2√(km): con k = 9 y m = 1, vale 6. Mueve c y mira las tres maneras de volver a cero.</p>',
      regiones: regiones`
        c_# = 1 [0.2, 12, 0.2]
        \omega_# := \sqrt{\left|9 - c_#^2/4\right| + 10^-9}
        | 2*\sqrt{9*1} = ⟶ 6
        y_#(t) := e^{-c_#*t/2}*trozos(c_# < 6, \cos(\omega_#*t) + {c_#}/{2*\omega_#}*sen(\omega_#*t), c_# >= 6, \cosh(\omega_#*t) + {c_#}/{2*\omega_#}*senh(\omega_#*t))
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [{ tipo: 'fx', expr: 'y_#(x)', variable: 'x', label: 'ángulo de la puerta' }],
          view: { x0: 0, x1: 6, y0: -0.9, y1: 1.1, auto: false },
          opts: { xlab: 't (s)', leyenda: false },
        }}
        ~ Por debajo de 6 la puerta va y viene; por encima tarda cada vez más. En 6 se cierra lo más deprisa posible sin golpear.
      `,
    },
    {
      titulo: 'Las raíces mandan',
      explica:
        '<p>En y″ + 3y′ + 2y = 0 se prueba con e<sup>rx</sup> y queda r² + 3r + 2 = 0. Las raíces, −1 y −2, son los exponentes de la solución.</p>',
      regiones: regiones`
        r^2 + 3*r + 2 = 0 -> ⟶ /1.*2|2.*1/
        ${edo("y'' + 3*y' + 2*y = 0", "y(0) = 1\ny'(0) = 0")}
        ~ Dos exponenciales que se apagan: no hay oscilación porque las raíces son reales.
      `,
    },
    {
      titulo: 'Empujar un columpio a tiempo',
      explica:
        '<p>Un columpio oscila a 3 rad/s. Si se empuja a ese mismo ritmo, crece mucho; a otro, apenas se mueve. Es la resonancia, que hizo caer puentes.</p>',
      regiones: regiones`
        w_# = 3 [0.5, 6, 0.1]
        A_#(x) := {1}/{\sqrt{(9 - x^2)^2 + (0.4*x)^2}}
        | A_#(w_#) = ⟶ 0.83333
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'A_#(x)', variable: 'x' }],
          view: { x0: 0, x1: 6, y0: 0, y1: 1, auto: false },
          opts: { xlab: 'ritmo de los empujones (rad/s)', ylab: 'amplitud', leyenda: false },
        }}
        ~ A 3 rad/s el vaivén es siete veces y media mayor que con una fuerza constante. A 4 baja a la sexta parte.
      `,
    },
    {
      titulo: '¿Cuánto tarda el péndulo de Foucault?',
      explica:
        '<p>Para ángulos pequeños el péndulo cumple θ″ + (g/L)·θ = 0. El de París colgaba 67 m de la cúpula del Panteón.</p>',
      regiones: regiones`
        L_# = 67 "m" [0.2, 100, 0.2]
        T_# := 2*\pi*\sqrt{{L_#}/{9.81"m/s^2"}} = "s" ⟶ 16.42 s
        ~ Más de 16 s en ir y volver. Un péndulo tan largo y pesado oscila durante horas, y así se ve cómo la Tierra gira debajo.
      `,
    },
    {
      titulo: 'Los amortiguadores de un carro',
      explica:
        '<p>Cada rueda carga 300 kg sobre un resorte de 27 000 N/m. Con amortiguadores gastados, c = 900 N·s/m, el carro sigue botando después de un bache.</p>',
      regiones: regiones`
        c_# = 900 [200, 5600, 100]
        \zeta_# := {c_#}/{2*\sqrt{27000*300}} = ⟶ 0.15811
        | n_# := e^{-2*\pi*\zeta_#/\sqrt{1 - \zeta_#^2}} = ⟶ 0.36564
        ~ Cada bote conserva el 37 % del anterior. Con 2500 queda menos del 5 %: es la prueba de empujar el capó y soltar.
      `,
    },
    {
      titulo: 'Un circuito que se comporta como un resorte',
      explica:
        '<p>La carga de un condensador con una bobina y una resistencia cumple L·q″ + R·q′ + q/C = 0: la ecuación de la masa y el resorte con otros nombres.</p>',
      regiones: regiones`
        ${edo("y'' + 2*y' + 26*y = 0", "y(0) = 1\ny'(0) = 0")}
        \sqrt{26 - 1} = ⟶ 5
        ~ Oscila a 5 rad/s mientras se apaga como e<sup>−x</sup>. La bobina hace de masa y el condensador, de resorte.
      `,
    },
  ],
};

/**
 * Symbolic answers are given as patterns between slashes, because terms can come out in a
 * different order; the alternatives around `|` cover both. The last two arguments swap for the
 * inverse transform: t, s going and s, t coming back. Its fraction splits into 1/(s + 1) − 1/(s +
 * 2), hence e^−t − e^−2t. The sawtooth trace is written out by hand with coefficients 2, −1, 2/3
 * and −1/2, so it must be extended if the 4 in `seriefourier` grows. In the filter, 0.001 is 1000
 * Ω times 10^-6 F: at 159 Hz the product is 0.999 and the gain 1/√(1 + 0.998) ≈ 0.70745.
 */
const TRANSFORMADAS: AreaComentada = {
  titulo: 'Laplace y Fourier',
  intro:
    '<p>Cambian la pregunta por otra más fácil: con Laplace, derivar es multiplicar por s; con Fourier, una señal es la lista de sus notas.</p>',
  ejemplos: [
    {
      titulo: 'De una función a su transformada',
      explica:
        '<p>La tabla que se consulta en clase, hecha al momento. Las dos últimas letras dicen de qué variable a cuál se va.</p>',
      regiones: regiones`
        \mathcal{L}(e^{-2*t}, t, s) = ⟶ /s.*2/
        | \mathcal{L}(sen(3*t), t, s) = ⟶ /3.*s.*9/
        \mathcal{L}(t^2, t, s) = ⟶ /2.*s.*3/
        ~ Una exponencial se vuelve una fracción: por eso las ecuaciones diferenciales acaban siendo álgebra.
      `,
    },
    {
      titulo: 'Y la vuelta',
      explica:
        '<p>De 1/(s² + 3s + 2) no se ve la función de partida. Partida en fracciones simples, cada trozo está en la tabla.</p>',
      regiones: regiones`
        apart({1}/{s^2 + 3*s + 2}) = ⟶ /s.*1.*s.*2|s.*2.*s.*1/
        \mathcal{L}^{-1}({1}/{s^2 + 3*s + 2}, s, t) = ⟶ /e/
        ~ e<sup>−t</sup> − e<sup>−2t</sup>: una señal que sube y se apaga.
      `,
    },
    {
      titulo: 'Encender a los dos segundos',
      explica:
        '<p>Un interruptor que se cierra en t = 2 es un escalón desplazado. Laplace guarda el retraso en un factor e<sup>−2s</sup>.</p>',
      regiones: regiones`
        \mathcal{L}(heaviside(t - 2), t, s) = ⟶ /e.*2.*s|s.*e/
        ${{
          type: 'plot',
          w: 480,
          h: 180,
          traces: [{ tipo: 'fx', expr: 'heaviside(x-2)', variable: 'x' }],
          view: { x0: 0, x1: 5, y0: -0.3, y1: 1.5, auto: false },
          opts: { leyenda: false },
        }}
        ~ Cualquier retraso de <i>a</i> segundos aparece siempre así, como e<sup>−as</sup>.
      `,
    },
    {
      titulo: 'Los armónicos de un diente de sierra',
      explica:
        '<p>Un violín suena casi como un diente de sierra. Su serie de Fourier dice cuánta fuerza tiene cada armónico: la mitad, un tercio, un cuarto…</p>',
      regiones: regiones`
        seriefourier(x, \pi, 4) = ⟶ /sin|sen/
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [
            { tipo: 'fx', expr: '2*sin(x)-sin(2x)+2/3*sin(3x)-sin(4x)/2', variable: 'x', label: 'cuatro armónicos' },
            { tipo: 'fx', expr: 'x', variable: 'x', label: 'la rampa' },
          ],
          view: { x0: -3.2, x1: 3.2, y0: -4, y1: 4, auto: false },
        }}
        ~ Con cuatro ya se adivina la rampa.
      `,
    },
    {
      titulo: 'La campana se transforma en campana',
      explica:
        '<p>Un pulso breve ocupa muchas frecuencias; uno largo, pocas. La campana de Gauss conserva su forma al pasar de tiempo a frecuencia.</p>',
      regiones: regiones`
        \mathcal{F}(e^{-x^2}, x, k) = ⟶ /pi.*k|k.*pi/
        ~ Por eso una emisora no puede mandar pulsos muy cortos sin invadir a sus vecinas.
      `,
    },
    {
      titulo: 'Un filtro de graves en tres líneas',
      explica:
        '<p>Con R = 1 kΩ y C = 1 µF, la función de transferencia es 1/(1 + s·RC). Sustituyendo s por iω se sabe cuánto pasa de cada frecuencia.</p>',
      regiones: regiones`
        f_# = 159 "Hz" [10, 2000, 1]
        G_# := {1}/{\left|1 + i*valor(2*\pi*f_#)*0.001\right|} = ⟶ 0.70745
        | 20*log10(G_#) = ⟶ -3.0061
        ~ A 159 Hz pasa el 71 % de la amplitud, la mitad de la potencia: es su frecuencia de corte. A 1600 Hz, solo el 10 %.
      `,
    },
  ],
};

/**
 * Closed formulas stand in for the loops. For y′ = y an Euler step multiplies by 1 + 1/n, so ten
 * steps to x = 1 give 1.1^10 = 2.5937. In Runge-Kutta the exponent 1/h is the number of steps
 * needed to reach the same x = 1, which keeps both errors comparable: 0.12454 against
 * 2.0843×10^-6, a ratio near 59 750. Bisection rests on a change of sign, −0.375 at 0.5 and
 * 0.17188 at 0.75. Simpson's 0.25 is the spacing of the five points and goes with the weights 1,
 * 4, 2, 4, 1; the weighted sum, 8.96226, times 0.25/3 gives 0.74686. Adding points means changing
 * spacing and weights together, with an even number of intervals.
 */
const NUMERICOS: AreaComentada = {
  titulo: 'Métodos numéricos',
  intro: '<p>La mayoría de las ecuaciones no tiene fórmula. Entonces se avanza a pasos pequeños.</p>',
  ejemplos: [
    {
      titulo: 'El método de Euler, paso a paso',
      explica:
        '<p>Para y′ = y con y(0) = 1, se da un paso de 0,1 siguiendo la pendiente, y otro, y otro. En x = 1 debería llegarse a e = 2,718.</p>',
      regiones: regiones`
        n_# = 10 [1, 200, 1]
        (1 + {1}/{n_#})^{n_#} = ⟶ 2.5937
        | e - (1 + {1}/{n_#})^{n_#} = ⟶ 0.12454
        ~ Con 10 pasos falta 0,12; con 100, 0,013. Diez veces más trabajo, una cifra más.
      `,
    },
    {
      titulo: 'Runge-Kutta: mirar antes de saltar',
      explica:
        '<p>En vez de fiarse de la pendiente del principio, se prueba en el medio y al final y se promedia. Para y′ = y, un paso de tamaño h multiplica por 1 + h + h²/2 + h³/6 + h⁴/24.</p>',
      regiones: regiones`
        h_# = 0.1 [0.05, 1, 0.05]
        R_# := (1 + h_# + {h_#^2}/{2} + {h_#^3}/{6} + {h_#^4}/{24})^{1/h_#} = ⟶ 2.71828
        | e - R_# = ⟶ 2.0843×10^-6
        ~ Con los mismos diez pasos que Euler, el error es sesenta mil veces menor.
      `,
    },
    {
      titulo: 'Buscar una raíz partiendo por la mitad',
      explica:
        '<p>x³ + x − 1 vale −1 en 0 y 1 en 1: en medio tiene que anularse. Se mira el centro, se tira la mitad que no sirve y se repite.</p>',
      regiones: regiones`
        f_#(x) := x^3 + x - 1
        | f_#(0.5) = ⟶ -0.375
        f_#(0.75) = ⟶ 0.17188
        | root(f_#, 0.5) = ⟶ 0.68233
        ~ Está entre 0,5 y 0,75. Cada diez pasos ganan tres cifras: lento, pero no falla nunca.
      `,
    },
    {
      titulo: 'Una integral que no tiene fórmula',
      explica:
        '<p>e<sup>−x²</sup> no tiene primitiva con funciones elementales, y hace falta para cualquier probabilidad con la campana de Gauss. La regla de Simpson la mide con parábolas; aquí, con solo cinco puntos.</p>',
      regiones: regiones`
        g_#(x) := e^{-x^2}
        S_# := {0.25}/{3}*(g_#(0) + 4*g_#(0.25) + 2*g_#(0.5) + 4*g_#(0.75) + g_#(1)) = ⟶ 0.74686
        \int_{0}^{1}g_#(x)\,dx = ⟶ 0.74682
        ~ Cuatro cifras buenas con una cuenta que cabe en una servilleta.
      `,
    },
  ],
};

/**
 * The four areas are private to the module, so a new one stays out of reach until it is added
 * here. The list must come after their declarations: a `const` read before its own line has run
 * throws a ReferenceError while the module loads. The order builds up: s² + 3s + 2 in the
 * transforms has the same roots, −1 and −2, as the characteristic equation in the second-order
 * area. `readonly` is a compile-time check that stops importers from adding, removing or replacing
 * areas; it copies and freezes nothing, so the area objects are shared by all who import the list.
 */
export const PARTE_04: readonly AreaComentada[] = [PRIMERO, SEGUNDO, TRANSFORMADAS, NUMERICOS];
