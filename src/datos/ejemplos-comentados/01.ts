/*
 * Builds four areas of worked examples for a calculation sheet, covering numbers, units and
 * physics, trigonometry, and complex numbers. Each example pairs a plain title and an explanation
 * in HTML with a block of sheet text, which the tag function regiones converts while the module
 * loads. In that text a line holds a formula, the part after ⟶ states the result the example
 * expects, and a line opened with ~ closes it with a remark. Plots are object literals
 * interpolated at the point of the text where they belong. The areas share no state and leave the
 * module together in one ordered array.
 */
import { regiones } from './escribe';
import type { AreaComentada } from './tipos';

/**
 * Expected results hold only at the starting values, the number before the [minimum, maximum,
 * step] brackets. In the tiles example 420 and 360 give a divisor of 60, so 420·360/60² = 42;
 * starting at 410 would give 10 and 1476, and both ⟶ values would have to change with it. A result
 * between slashes is a pattern, not literal text: /1.*4/ accepts one quarter however the fraction
 * is laid out. The formulas need the raw text of the template, because in cooked text the
 * backslash of \sqrt or \ln would be lost. Prose writes decimals with a comma, formulas with a
 * point.
 */
const NUMEROS: AreaComentada = {
  titulo: 'Números',
  intro:
    '<p>La hoja calcula con fracciones exactas, potencias y logaritmos, y reconoce primos y divisores. Se escribe la cuenta y se termina en «=».</p>',
  ejemplos: [
    {
      titulo: '¿Cuánta pizza queda?',
      explica:
        '<p>Ana se come un cuarto de la pizza, Luis un tercio y Sara un sexto. Para sumar fracciones hace falta un denominador común: el mínimo común múltiplo de los tres.</p>',
      regiones: regiones`
        mcm(4, 3, 6) = ⟶ 12
        r_# := 1 - {1}/{4} - {1}/{3} - {1}/{6} = ⟶ 0.25
        1 - {1}/{4} - {1}/{3} - {1}/{6} -> ⟶ /1.*4/
        ~ Queda un cuarto de la pizza: tres doceavos, porque entre los tres se comieron nueve.
      `,
    },
    {
      titulo: 'Baldosas que encajan sin cortar ninguna',
      explica:
        '<p>Un patio mide 420 cm por 360 cm. Se quiere cubrir con baldosas cuadradas iguales, lo más grandes que se pueda y sin cortar. El lado tiene que dividir a los dos números: es su máximo común divisor.</p>',
      regiones: regiones`
        a_# = 420 [60, 900, 10]
        b_# = 360 [60, 900, 10]
        L_# := mcd(a_#, b_#) = ⟶ 60
        n_# := {a_#*b_#}/{L_#^2} = ⟶ 42
        ~ Baldosas de 60 cm, y bastan 42. Pon 410 de largo: el divisor común baja a 10 cm y hacen falta 1476.
      `,
    },
    {
      titulo: '¿Es primo el 2027?',
      explica:
        '<p>Para saberlo a mano basta probar los primos hasta su raíz cuadrada: si ninguno lo divide, tampoco lo hará uno mayor.</p>',
      regiones: regiones`
        \sqrt{2027} = ⟶ 45.022
        | esprimo(2027) = ⟶ verdadero
        divisores(2028) =
        ~ Bastan los catorce primos hasta 43. El vecino, 2028, en cambio, tiene dieciocho divisores.
      `,
    },
    {
      titulo: 'El grano de trigo y el ajedrez',
      explica:
        '<p>Un grano en la primera casilla, dos en la segunda, cuatro en la tercera… ¿Cuánto trigo pide la leyenda? Son 64 casillas y cada una dobla la anterior. Un grano pesa unos 0,05 g.</p>',
      regiones: regiones`
        n_# = 64 [1, 64, 1]
        g_# := 2^{n_#} - 1 = ⟶ 1.8447×10^19
        | m_# := g_#*0.05"g" = "t" ⟶ 9.2234×10^11 t
        ~ Casi un billón de toneladas: más de mil cosechas mundiales de hoy. Con media tabla, 32 casillas, son apenas 215 toneladas.
      `,
    },
    {
      titulo: '¿En cuántos años se duplica un ahorro?',
      explica:
        '<p>Con interés compuesto, cada año multiplica el dinero por 1 + i. Se busca el exponente que da 2, y eso es un logaritmo.</p>',
      regiones: regiones`
        i_# = 6 "%" [1, 20, 0.5]
        t_# := {\ln 2}/{\ln(1 + i_#)} = ⟶ 11.896
        | {72}/{6} = ⟶ 12
        ~ Al 6 % hacen falta casi 12 años. La «regla del 72» que usan los banqueros, 72 entre el interés, da casi lo mismo de cabeza.
      `,
    },
    {
      titulo: '¿Cuánto más fuerte fue ese sismo?',
      explica:
        '<p>En la escala de magnitud, cada punto multiplica la energía por 10<sup>1,5</sup>. Se comparan un temblor de 5,5 y uno de 7,5.</p>',
      regiones: regiones`
        M_# = 7.5 [4, 9.5, 0.1]
        E_# := 10^{1.5*(M_# - 5.5)} = ⟶ 1000
        ~ Dos puntos de diferencia son mil veces más energía, no «un poco más». Sube la magnitud a 9,5 y mira cuántos temblores de 5,5 caben en ella.
      `,
    },
    {
      titulo: 'Átomos en un clavo, con notación científica',
      explica: '<p>Un clavo de hierro pesa 5,6 g y un mol de hierro, 55,85 g. En cada mol hay 6,022·10²³ átomos.</p>',
      regiones: regiones`
        n_# := {5.6"g"}/{55.85"g/mol"} = ⟶ 0.10027 mol
        N_# := n_#*6.022*10^23"1/mol" = ⟶ 6.0382×10^22
        ~ Si se contaran mil millones por segundo, el recuento duraría casi dos millones de años.
      `,
    },
  ],
};

/**
 * Units are quoted right after their number, and a unit after the equals sign asks for the result
 * in it. The expected text then has to carry that unit too: 100 m in 9.8 s is 10.204 m/s, but the
 * line asks for km/h and expects 36.735 km/h. In the braking example 50 km/h first covers 11.11 m
 * in 0.8 s, then 14.06 m of skid, which makes 25.171 m with no conversion written by hand. The
 * line adding 3 km and 20 min expects ✗, so there the error is the correct outcome and must not be
 * repaired.
 */
const FISICA: AreaComentada = {
  titulo: 'Unidades y física',
  intro:
    '<p>Cada número lleva su unidad, y la hoja avisa cuando se suman metros con segundos. Una unidad detrás del «=» pide el resultado en ella.</p>',
  ejemplos: [
    {
      titulo: '¿Quién corre más, un velocista o un autobús?',
      explica:
        '<p>Un velocista hace los 100 m en 9,8 s; el autobús del barrio va a 35 km/h. Para compararlos hay que ponerlos en la misma unidad.</p>',
      regiones: regiones`
        v_# := {100"m"}/{9.8"s"} = "km/h" ⟶ 36.735 km/h
        | v_# > 35"km/h" = ⟶ verdadero
        ~ Gana el velocista por menos de 2 km/h, y solo durante cien metros.
      `,
    },
    {
      titulo: '¿Alcanza a frenar?',
      explica:
        '<p>Un niño cruza 30 m delante de un carro que va a 50 km/h. El conductor tarda 0,8 s en pisar el freno, y en asfalto seco el rozamiento es 0,7. Se suman los metros que recorre antes de frenar y los de la frenada.</p>',
      regiones: regiones`
        v_# = 50 "km/h" [20, 120, 5]
        t_# := 0.8"s"
        | \mu_# := 0.7
        d_# := v_#*t_# + {v_#^2}/{2*\mu_#*9.8"m/s^2"} = ⟶ 25.171 m
        | d_# < 30"m" = ⟶ verdadero
        ~ El carro se detiene casi 5 m antes del niño. Sube la rapidez a 60 km/h: necesita 33,6 m y ya no alcanza.
      `,
    },
    {
      titulo: '¿Qué tan hondo es el pozo?',
      explica:
        '<p>Se suelta una piedra y se oye el golpe en el agua a los 2,5 s. Casi todo ese tiempo es de caída; el sonido, a 340 m/s, tarda muy poco en subir.</p>',
      regiones: regiones`
        t_# = 2.5 "s" [0.5, 6, 0.1]
        h_# := {1}/{2}*9.8"m/s^2"*t_#^2 = ⟶ 30.625 m
        | s_# := {h_#}/{340"m/s"} = ⟶ 0.090074 s
        H_# := {1}/{2}*9.8"m/s^2"*(t_# - s_#)^2 = ⟶ 28.458 m
        ~ Aproximadamente 28,5 m; repitiendo la cuenta con el nuevo tiempo se llega a 28,6. Olvidarse del sonido alarga el pozo en dos metros.
      `,
    },
    {
      titulo: '¿Cuánto cuesta una ducha caliente?',
      explica:
        '<p>Una ducha de ocho minutos gasta 60 litros, que el calentador lleva de 16 °C a 38 °C. El agua pide 4186 J por kilo y por grado.</p>',
      regiones: regiones`
        V_# = 60 "L" [20, 200, 5]
        Q_# := V_#*1"kg/L"*4186"J/(kg*K)"*22"K" = "kWh" ⟶ 1.5349 kWh
        | p_# := Q_#*{850}/{1"kWh"} = ⟶ 1304.6
        ~ A 850 pesos el kilovatio hora, unos 1300 pesos. Un bombillo de 9 W tarda una semana en gastar lo mismo.
      `,
    },
    {
      titulo: '¿Por qué corta un cuchillo afilado?',
      explica:
        '<p>La misma fuerza, 20 N, repartida en el filo de un cuchillo nuevo (10 cm de largo y 0,01 mm de ancho) o en uno gastado (0,2 mm). La presión es la fuerza entre la superficie.</p>',
      regiones: regiones`
        F_# = 20 "N" [1, 60, 1]
        p_# := {F_#}/{10"cm"*0.01"mm"} = "MPa" ⟶ 20 MPa
        | q_# := {F_#}/{10"cm"*0.2"mm"} = "MPa" ⟶ 1 MPa
        ~ Veinte veces más presión sin apretar más: afilar es hacer pequeña la superficie.
      `,
    },
    {
      titulo: 'La escalera del quinto piso',
      explica:
        '<p>Una persona de 65 kg sube 15 m de escaleras en 40 s. ¿Qué potencia desarrolla, y a cuántas galletas de 50 kcal equivale ese trabajo?</p>',
      regiones: regiones`
        m_# = 65 "kg" [40, 120, 1]
        W_# := m_#*9.8"m/s^2"*15"m" = "kJ" ⟶ 9.555 kJ
        | P_# := {W_#}/{40"s"} = "W" ⟶ 238.88 W
        {W_#}/{50"kcal"} = "%" ⟶ 4.5674 %
        ~ Mientras sube da 239 W, como un taladro; pero el trabajo apenas vale la veinteava parte de una galleta. El cuerpo gasta unas cuatro veces más, porque casi todo se le va en calor.
      `,
    },
    {
      titulo: 'Sumar lo que no se puede',
      explica:
        '<p>Un estudiante suma el tiempo y la distancia de un viaje. La hoja no da un número sin sentido: dice qué es lo que no encaja.</p>',
      regiones: regiones`
        3"km" + 20"min" = ⟶ ✗ sumar
        | 3"km" + 400"m" = ⟶ 3.4 km
        ~ Este aviso encuentra la mitad de los errores de un examen de física. Cambia «min» por «m»: el aviso desaparece.
      `,
    },
    {
      titulo: '¿Cuánto pesarías en Marte?',
      explica: '<p>El peso sale de la ley de gravitación: la masa del planeta, 6,417·10²³ kg, y su radio, 3390 km.</p>',
      regiones: regiones`
        m_# = 60 "kg" [20, 120, 1]
        g_# := {6.674*10^-11"N*m^2/kg^2"*6.417*10^23"kg"}/{(3390"km")^2} = "m/s^2" ⟶ 3.7266 m/s²
        P_# := m_#*g_# = "N" ⟶ 223.6 N
        | {g_#}/{9.8"m/s^2"} = "%" ⟶ 38.027 %
        ~ Algo más de la tercera parte que en la Tierra. La masa no cambia: sigue siendo de 60 kg.
      `,
    },
  ],
};

/**
 * Angles need their unit, since a bare number counts as radians. The tide formula relies on that:
 * at t = 4 the argument 2π·4/12.4 is 2.027 rad, its cosine −0.440, and the depth 3 − 0.793 =
 * 2.2073. Its plot calls h_# with x, because the trace names x as its variable while the
 * definition uses t; the function name must match in both places. The window from 0 to 25 hours
 * shows two full tides of 12.4. In the beats example the curve uses F_#, taken from f_# through
 * valor, since f_# itself carries Hz while x in the plot has no unit.
 */
const TRIGONOMETRIA: AreaComentada = {
  titulo: 'Trigonometría',
  intro: '<p>Los ángulos se escriben en grados con «°» o «deg»; sin unidad, son radianes.</p>',
  ejemplos: [
    {
      titulo: 'La altura de un árbol sin subirse',
      explica: '<p>A 20 m del tronco, la copa se ve a 35° sobre la horizontal. Los ojos están a 1,6 m del suelo.</p>',
      regiones: regiones`
        \alpha_# = 35 "deg" [5, 80, 1]
        h_# := 1.6"m" + 20"m"*\tan(\alpha_#) = ⟶ 15.604 m
        ~ Mide unos 15,6 m. Un grado de error al apuntar cambia el resultado en medio metro: mueve el ángulo y compruébalo.
      `,
    },
    {
      titulo: 'Una rampa que cumpla la norma',
      explica:
        '<p>La entrada de un colegio está 45 cm por encima de la acera. La norma no deja más de 8 % de pendiente para una silla de ruedas. ¿Qué largo tiene la rampa, y con qué ángulo sube?</p>',
      regiones: regiones`
        p_# = 8 "%" [2, 15, 0.5]
        \theta_# := \arctan(p_#) = "deg" ⟶ 4.5739 °
        | L_# := {45"cm"}/{sen(\theta_#)} = "m" ⟶ 5.643 m
        ~ Menos de 5° que piden más de cinco metros y medio de rampa: hay que pensarla antes de construir la entrada.
      `,
    },
    {
      titulo: 'Un lago entre dos puntos',
      explica:
        '<p>No se puede medir la distancia entre dos muelles, pero sí lo que hay desde una torre hasta cada uno, 380 m y 520 m, y el ángulo entre las dos visuales, 64°. Es el teorema del coseno.</p>',
      regiones: regiones`
        \gamma_# = 64 "deg" [10, 170, 1]
        c_# := \sqrt{(380"m")^2 + (520"m")^2 - 2*380"m"*520"m"*\cos(\gamma_#)} = ⟶ 491.48 m
        ~ Hay 491 m. Pon 90° y queda el teorema de Pitágoras, con 644 m.
      `,
    },
    {
      titulo: '¿Cabe el barco con esta marea?',
      explica:
        '<p>En el puerto el agua sube y baja 1,8 m alrededor de los 3 m, con una pleamar cada 12,4 h. Un barco necesita 2,5 m y quiere entrar 4 h después de la pleamar.</p>',
      regiones: regiones`
        h_#(t) := 3 + 1.8*\cos({2*\pi*t}/{12.4})
        | h_#(4) = ⟶ 2.2073
        ${{
          type: 'plot',
          w: 684,
          h: 240,
          traces: [
            { tipo: 'fx', expr: 'h_#(x)', variable: 'x', label: 'profundidad' },
            { tipo: 'fx', expr: '2.5', variable: 'x', label: 'lo que necesita el barco' },
          ],
          view: { x0: 0, x1: 25, y0: 0, y1: 5.5, auto: false },
          opts: { xlab: 'horas desde la pleamar', ylab: 'm' },
        }}
        ~ A las 4 h quedan 2,2 m: no cabe. La gráfica dice hasta cuándo puede entrar, algo más de 3 h y media, y desde cuándo otra vez.
      `,
    },
    {
      titulo: '¿Por qué laten dos notas casi iguales?',
      explica:
        '<p>El la de un diapasón vibra 440 veces por segundo. Otro, algo desafinado, 444. Sonando a la vez, la suma crece y se apaga: son las pulsaciones, que los afinadores cuentan.</p>',
      regiones: regiones`
        f_# = 444 "Hz" [430, 450, 1]
        b_# := \left|f_# - 440"Hz"\right| = "Hz" ⟶ 4 Hz
        | F_# := valor(f_#)
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [{ tipo: 'fx', expr: 'sin(2*pi*440*x) + sin(2*pi*F_#*x)', variable: 'x', grosor: 1.2, n: 4000 }],
          view: { x0: 0, x1: 0.5, y0: -2.4, y1: 2.4, auto: false },
          opts: { leyenda: false },
        }}
        ~ Se oyen cuatro latidos por segundo; la gráfica enseña los dos del primer medio segundo. Al afinar se hacen más lentos, y con 440 Hz desaparecen.
      `,
    },
    {
      titulo: 'Una ecuación con muchas soluciones',
      explica:
        '<p>¿Qué ángulos tienen el seno igual a un medio? La calculadora contesta uno solo, 30°. Hay otro en cada vuelta, con la misma altura en la circunferencia.</p>',
      regiones: regiones`
        arcsen(0.5) = "deg" ⟶ 30 °
        | sen(150"deg") = ⟶ 0.5
        sen(x) = {1}/{2} ->
        ~ El segundo es 180° − 30° = 150°. Todas las demás soluciones salen de sumar vueltas enteras a estas dos.
      `,
    },
  ],
};

/**
 * Several results here are patterns because the text of a complex number can vary. The class [-−]
 * takes both the hyphen and the true minus sign, \d* allows further decimals, and the optional
 * space before i covers both spacings. Turning 3 + i by 90° multiplies it by i, giving 3i + i² =
 * −1 + 3i, which the pattern accepts with either minus. The argand trace lists its five roots as
 * rounded literals separated by semicolons, so it doesn't follow z_#; changing the exponent means
 * rewriting that list, the 72° and the title. Real results such as 10, 40 and −64 are expected
 * without an imaginary part.
 */
const COMPLEJOS: AreaComentada = {
  titulo: 'Números complejos',
  intro:
    '<p>Se escribe «i» y la hoja sigue calculando. Cada resultado se ve en sus dos formas: la suma de parte real e imaginaria, y el módulo con su ángulo.</p>',
  ejemplos: [
    {
      titulo: 'Dos números que suman 10 y cuyo producto es 40',
      explica:
        '<p>Es el problema con que Cardano tropezó en 1545. La ecuación x² − 10x + 40 = 0 no tiene solución entre los reales; él siguió la cuenta de todos modos.</p>',
      regiones: regiones`
        a_# := 5 + \sqrt{-15} = ⟶ /5 \+ 3\.87\d* ?i/
        | b_# := 5 - \sqrt{-15} = ⟶ /5 [-−] 3\.87\d* ?i/
        a_# + b_# = ⟶ 10
        | a_#*b_# = ⟶ 40
        ~ Suman 10 y su producto es 40. «Tan sutil como inútil», escribió; hoy con ellos se diseñan teléfonos.
      `,
    },
    {
      titulo: 'Girar un dibujo multiplicando',
      explica:
        '<p>Multiplicar por i gira un punto 90° alrededor del origen. Para otro ángulo se multiplica por cos θ + i sen θ.</p>',
      regiones: regiones`
        \theta_# = 90 "deg" [0, 360, 5]
        z_# := 3 + i
        | w_# := z_#*(\cos(\theta_#) + i*sen(\theta_#)) = ⟶ /[-−]1 \+ 3 ?i/
        ~ El punto (3, 1) pasa a (−1, 3). Así giran las figuras en un videojuego: una multiplicación por cada punto.
      `,
    },
    {
      titulo: 'Una potencia grande, en un paso',
      explica:
        '<p>Para hallar (1 + i)<sup>12</sup> no hace falta multiplicar doce veces: el módulo se eleva y el ángulo se multiplica. Es la fórmula de De Moivre.</p>',
      regiones: regiones`
        n_# = 12 [1, 24, 1]
        r_# := \left|1 + i\right|^{n_#} = ⟶ 64
        | \theta_# := n_#*45"deg" = "deg" ⟶ 540 °
        (1 + i)^{n_#} = ⟶ -64
        ~ 540° son una vuelta y media: el resultado cae en el lado negativo del eje, en −64.
      `,
    },
    {
      titulo: 'Las cinco raíces de la unidad',
      explica:
        '<p>La ecuación z⁵ = 1 tiene una solución real y cuatro complejas. Se reparten por la circunferencia, a 72° una de otra.</p>',
      regiones: regiones`
        z_# := \cos(72"deg") + i*sen(72"deg") = ⟶ /0\.309\d* \+ 0\.951\d* ?i/
        | z_#^5 = ⟶ 1
        ${{
          type: 'plot',
          w: 380,
          h: 320,
          traces: [
            {
              tipo: 'argand',
              datos: '1; 0.309+0.951i; -0.809+0.588i; -0.809-0.588i; 0.309-0.951i',
              label: 'z',
              grosor: 2.2,
            },
          ],
          view: { x0: -1.5, x1: 1.5, y0: -1.3, y1: 1.3, auto: false, iguales: true },
          opts: { titulo: 'Un pentágono regular', leyenda: false },
        }}
        ~ Unidas, forman un pentágono regular. Con z⁶ = 1 saldría un hexágono.
      `,
    },
    {
      titulo: 'El enchufe y el motor',
      explica:
        '<p>Un motor pequeño tiene 30 Ω de resistencia y 40 Ω de reactancia. En corriente alterna las dos se suman como un número complejo, la impedancia.</p>',
      regiones: regiones`
        R_# = 30 [5, 100, 1]
        Z_# := R_# + 40*i =
        | I_# := {120}/{\left|Z_#\right|} = ⟶ 2.4
        arg(Z_#) = "deg" ⟶ 53.13 °
        | \cos(arg(Z_#)) = ⟶ 0.6
        ~ A 120 V pasan 2,4 A, y no 1,7 A como daría sumar 30 y 40. El 0,6 es el factor de potencia que aparece en el recibo de una fábrica.
      `,
    },
  ],
};

/**
 * The array fixes the order of the areas, from plain numbers to complex ones, and an area left out
 * of it can't be reached from outside, since the four constants aren't exported. It has to stay
 * below them: its initialiser reads each constant at load time, and reading a const before its own
 * declaration has run throws a ReferenceError. The readonly type stops push or assignment to an
 * index when compiling, but it doesn't freeze the objects inside, which are the same ones declared
 * above and not copies.
 */
export const PARTE_01: readonly AreaComentada[] = [NUMEROS, FISICA, TRIGONOMETRIA, COMPLEJOS];
