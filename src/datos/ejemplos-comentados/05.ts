/*
 * Builds five groups of worked maths examples as constant data and exposes them together in one
 * read-only array. An example pairs a title and an HTML explanation with regions, which come from
 * passing its template through the regiones tag. That happens while the module loads, so an
 * exception in the tag would surface on import and not on first use. Formulas and closing remarks
 * travel as template text, while plots and the solver block are objects interpolated into it,
 * which the tag receives as separate values. A name such as A_# is defined again in several
 * examples with other contents, so a formula relies on the definitions in its own template.
 */
import { regiones } from './escribe';
import type { AreaComentada } from './tipos';

/**
 * The result after ⟶ belongs to the starting values: k_# = 1 gives 3·2 − 1·1 = 5, and its range
 * ends at 6, where the determinant reaches 0. Editing a matrix means recomputing these results and
 * the closing remark, as with 12·32 + 40·4 + 5·5 = 569. The step-by-step inverse gives a pattern
 * between slashes instead: it wants 3, 1, 5 and 2 in row order and lets anything stand between
 * them, so the minus signs of [3, −1; −5, 2] fit. Backslashes matter too: only a tag's raw strings
 * keep \theta whole, since the cooked form turns \t into a tab.
 */
const MATRICES: AreaComentada = {
  titulo: 'Matrices',
  intro: '<p>Una matriz se escribe entre corchetes: la coma separa columnas y el punto y coma, filas.</p>',
  ejemplos: [
    {
      titulo: 'La compra de tres cafeterías',
      explica:
        '<p>Cada fila es lo que pide una cafetería: kilos de café, litros de leche y kilos de azúcar. Multiplicar por la columna de precios da de un golpe la cuenta de las tres.</p>',
      regiones: regiones`
        A_# := [12, 40, 5; 8, 25, 3; 20, 60, 9]
        | p_# := [32; 4; 5]
        A_#*p_# = ⟶ [569; 371; 925]
        ~ En miles de pesos: 569, 371 y 925. Cambia un precio y cambian las tres cuentas.
      `,
    },
    {
      titulo: '¿Por qué no es lo mismo A·B que B·A?',
      explica:
        '<p>Ponerse los calcetines y luego los zapatos no es lo mismo que al revés. Con las matrices pasa igual: son acciones, y el orden cuenta.</p>',
      regiones: regiones`
        G_# := [0, -1; 1, 0]
        | E_# := [2, 0; 0, 1]
        G_#*E_# = ⟶ [0, -1; 2, 0]
        | E_#*G_# = ⟶ [0, -2; 1, 0]
        ~ G gira 90° y E estira a lo ancho. Estirar y girar deja la figura alta; girar y estirar, ancha.
      `,
    },
    {
      titulo: 'El determinante mide áreas',
      explica:
        '<p>La matriz lleva el cuadrado de lado 1 a un paralelogramo. Su determinante es el área de ese paralelogramo.</p>',
      regiones: regiones`
        k_# = 1 [-3, 6, 0.5]
        M_# := [3, 1; k_#, 2]
        | \det(M_#) = ⟶ 5
        ~ Con k = 6 vale 0: el cuadrado queda aplastado en una línea, y esa matriz ya no se puede deshacer.
      `,
    },
    {
      titulo: 'Un mensaje cifrado',
      explica:
        '<p>«SOL» son las letras 20, 16 y 12. Se multiplican por una matriz secreta y se mandan. Quien la conoce multiplica por la inversa y lee.</p>',
      regiones: regiones`
        K_# := [1, 2, 0; 0, 1, 3; 0, 0, 1]
        | m_# := [20; 16; 12]
        c_# := K_#*m_# = ⟶ [52; 52; 12]
        | inv(K_#)*c_# = ⟶ [20; 16; 12]
        ~ Las dos primeras letras viajan como el mismo 52: contar repeticiones ya no ayuda al espía.
      `,
    },
    {
      titulo: 'La inversa, con sus pasos',
      explica:
        '<p>Se escribe la matriz con la identidad al lado y se hacen las mismas operaciones de filas a las dos, hasta que la identidad cambia de sitio.</p>',
      regiones: regiones`
        inversapasos([2, 1; 5, 3]) = ⟶ /3.*1.*5.*2/
        ~ Abre «Pasos» junto al resultado: cada fila dice qué operación se hizo.
      `,
    },
    {
      titulo: 'Girar una foto',
      explica:
        '<p>Un programa de dibujo guarda los puntos como columnas. Girar todos a la vez es multiplicar por una matriz con cosenos y senos.</p>',
      regiones: regiones`
        \theta_# = 90 "deg" [0, 360, 5]
        R_# := [\cos(\theta_#), -sen(\theta_#); sen(\theta_#), \cos(\theta_#)]
        | R_#*[4, 4, 0; 0, 3, 3] =
        \det(R_#) = ⟶ 1
        ~ El determinante es 1: girar no cambia el tamaño de la foto.
      `,
    },
  ],
};

/**
 * The market system is written twice, as the matrix given to rref and as the ecuaciones text of
 * the solver block, where \n puts one equation on each line; change both together. In the
 * contradictory example the second row of A_# is twice the first, so the rank is 1, and 25 instead
 * of 20 raises it to 2. The last example needs its 0.001 step: subtracting the rows gives 0.001·y
 * = d_# − 2, so moving d_# from 2 to 2.001 takes y from 0 to 1 and x from 2 to 1. A coarser step
 * would jump over the case the remark describes.
 */
const SISTEMAS: AreaComentada = {
  titulo: 'Sistemas lineales',
  intro:
    '<p>Antes de resolver conviene saber si hay solución. El rango, las filas que dicen algo nuevo, contesta: es el teorema de Rouché-Frobenius.</p>',
  ejemplos: [
    {
      titulo: 'Tres amigos y un mercado',
      explica:
        '<p>Ana lleva un mango, una piña y una sandía por 6 monedas; Luis, dos, una y tres, por 13; Sara, uno, tres y una, por 10. ¿Cuánto vale cada fruta? Gauss-Jordan deja una incógnita por fila.</p>',
      regiones: regiones`
        rref([1, 1, 1, 6; 2, 1, 3, 13; 1, 3, 1, 10]) = ⟶ [1, 0, 0, 1; 0, 1, 0, 2; 0, 0, 1, 3]
        ${{
          type: 'solve',
          w: 684,
          modo: 'operacion',
          op: 'sistema_gj_js',
          datos: { ecuaciones: 'x + y + z = 6\n2x + y + 3z = 13\nx + 3y + z = 10', numeros: 'fracciones' },
        }}
        ~ 1, 2 y 3 monedas, en la última columna. El bloque enseña cada operación de filas.
      `,
    },
    {
      titulo: 'Datos que se contradicen',
      explica:
        '<p>Un tendero cobra 10 por dos panes y un queso, y 25 por cuatro panes y dos quesos. El doble de mercancía tendría que costar 20. No hay precios que lo expliquen.</p>',
      regiones: regiones`
        A_# := [2, 1; 4, 2]
        | B_# := [2, 1, 10; 4, 2, 25]
        rg(A_#) = ⟶ 1
        | rg(B_#) = ⟶ 2
        ~ Al añadir los precios sube el rango: sistema incompatible, o alguien se equivocó en la caja.
      `,
    },
    {
      titulo: 'Muchas maneras de pagar 100',
      explica:
        '<p>Con billetes de 5, 10 y 20 se reúnen 100 en ocho billetes. Son tres incógnitas y dos ecuaciones: queda una libre.</p>',
      regiones: regiones`
        rref([1, 1, 1, 8; 5, 10, 20, 100]) = ⟶ [1, 0, -2, -4; 0, 1, 3, 12]
        ~ Si hay z billetes de 20, los de 5 son 2z − 4 y los de 10, 12 − 3z. Ninguno puede ser negativo: solo valen z = 2, 3 y 4.
      `,
    },
    {
      titulo: 'Un sistema que no es de fiar',
      explica:
        '<p>Dos rectas casi paralelas se cortan en un punto que se mueve muchísimo si un dato cambia una milésima. Pasa con medidas reales.</p>',
      regiones: regiones`
        d_# = 2 [1.99, 2.01, 0.001]
        A_# := [1, 1; 1, 1.001]
        | inv(A_#)*[2; d_#] = ⟶ [2; 0]
        \det(A_#) = ⟶ 0.001
        ~ Pon 2,001 en vez de 2: la solución salta de (2, 0) a (1, 1). El determinante tan pequeño lo avisaba.
      `,
    },
  ],
};

/**
 * States are columns here, so the columns of T_# and P_# must add up to 1, as 0.8 + 0.2 does;
 * transposing them would break the products. The powers are high enough for the start to fade: the
 * other eigenvalue of T_# is 0.4, and 0.4^20 is about 0.00000001, below the five decimals written.
 * With n_# = 1 the rain start still gives [0.4; 0.6]. The eigen pattern accepts 1 and 3 in either
 * order. In the rabbit example 233 and 144 are literals taken from n_# = 12, so that quotient
 * stays put when the slider moves.
 */
const MARKOV: AreaComentada = {
  titulo: 'Valores propios y cadenas de Markov',
  intro:
    '<p>Casi todos los vectores cambian de dirección al multiplicarlos por una matriz. Los propios solo se estiran, y cuentan cómo acaba todo a la larga.</p>',
  ejemplos: [
    {
      titulo: 'Las direcciones que no giran',
      explica:
        '<p>La matriz [2, 1; 1, 2] deforma el plano. En la diagonal (1, 1) solo triplica; en la otra, (1, −1), no hace nada.</p>',
      regiones: regiones`
        A_# := [2, 1; 1, 2]
        | A_#*[1; 1] = ⟶ [3; 3]
        eigen(A_#) = ⟶ /1.*3|3.*1/
        | A_#*[1; -1] = ⟶ [1; -1]
        ~ Los valores propios son 3 y 1: lo que se estira en cada dirección.
      `,
    },
    {
      titulo: '¿Lloverá mañana?',
      explica:
        '<p>Tras un día de sol, el siguiente es de sol 8 de cada 10 veces; tras uno de lluvia, 4 de cada 10. ¿Qué parte del año hace sol? No depende de cómo esté hoy.</p>',
      regiones: regiones`
        n_# = 20 [1, 30, 1]
        T_# := [0.8, 0.4; 0.2, 0.6]
        | T_#^{n_#}*[0; 1] = ⟶ [0.66667; 0.33333]
        ~ Dos días de cada tres. Empezando con sol, [1; 0], se llega a lo mismo.
      `,
    },
    {
      titulo: 'Conejos de Fibonacci',
      explica:
        '<p>Cada pareja adulta tiene otra cada mes. La matriz [1, 1; 1, 0] pasa de un mes al siguiente, y su valor propio mayor es el número áureo.</p>',
      regiones: regiones`
        n_# = 12 [1, 40, 1]
        F_# := [1, 1; 1, 0]
        | F_#^{n_#}*[1; 0] = ⟶ [233; 144]
        {233}/{144} = ⟶ 1.6181
        | {1 + \sqrt{5}}/{2} = ⟶ 1.618
        ~ En un año, 233 parejas, y cada mes 1,618 veces más.
      `,
    },
    {
      titulo: 'Cómo ordena las páginas un buscador',
      explica:
        '<p>Tres páginas se enlazan entre sí. Quien navega al azar acaba pasando más tiempo en las más enlazadas: esa parte del tiempo es su importancia.</p>',
      regiones: regiones`
        P_# := [0, 0.5, 1; 0.5, 0, 0; 0.5, 0.5, 0]
        P_#^{60}*[1; 0; 0] = ⟶ [0.44444; 0.22222; 0.33333]
        ~ La primera gana con 4 de cada 9 visitas, aunque la tercera reciba también dos enlaces: cuenta quién enlaza.
      `,
    },
  ],
};

/**
 * Decimals take a point inside formulas, because a comma there separates columns, while the prose
 * uses the Spanish comma. The expected deviations divide by n − 1: the squares of a_# add up to
 * 0.2, and √(0.2/4) = 0.22361. The slope needs covar and var to share one divisor, which then
 * cancels: 8.35/17.5 = 0.47714. Quartiles follow the convention that counts both ends, so with
 * nine sorted values the third and seventh are taken, 15 and 18, and the limit is 18 + 1.5·3 =
 * 22.5. The histogram has a fixed view, so new data must still fit between 1 and 5.5.
 */
const ESTADISTICA: AreaComentada = {
  titulo: 'Estadística y regresión',
  intro: '<p>Los datos van en una columna, y cada medida se pide por su nombre.</p>',
  ejemplos: [
    {
      titulo: 'El sueldo medio que nadie cobra',
      explica:
        '<p>En un taller, cuatro personas ganan 1,5 millones, una 2 y el dueño 12. La media dice una cosa y la mediana, otra.</p>',
      regiones: regiones`
        s_# := [1.5; 1.5; 1.5; 1.5; 2; 12]
        mean(s_#) = ⟶ 3.3333
        | median(s_#) = ⟶ 1.5
        ~ La media, 3,3 millones, no la cobra nadie. Con valores extremos describe mejor la mediana.
      `,
    },
    {
      titulo: 'Dos cursos con el mismo promedio',
      explica:
        '<p>Los dos tienen 3,5 de media. En uno casi todos están cerca; en el otro hay muy buenas notas y muy malas. La desviación los distingue.</p>',
      regiones: regiones`
        a_# := [3.2; 3.4; 3.5; 3.6; 3.8]
        | b_# := [1.5; 2.5; 3.8; 4.7; 5]
        mean(a_#) = ⟶ 3.5
        | mean(b_#) = ⟶ 3.5
        std(a_#) = ⟶ 0.22361
        | std(b_#) = ⟶ 1.4816
        ~ Casi siete veces más dispersión: la misma clase no les sirve a los dos.
      `,
    },
    {
      titulo: '¿Sirve estudiar más horas?',
      explica:
        '<p>Horas de estudio y nota de seis alumnos. La recta de regresión pasa lo más cerca posible de todos los puntos a la vez.</p>',
      regiones: regiones`
        x_# := [1; 2; 3; 4; 5; 6]
        | y_# := [2.1; 2.4; 3.2; 3.3; 4.1; 4.4]
        m_# := {covar(x_#, y_#)}/{var(x_#)} = ⟶ 0.47714
        b_# := mean(y_#) - m_#*mean(x_#) = ⟶ 1.58
        correl(x_#, y_#) = ⟶ 0.98637
        ~ Cada hora va con medio punto más. Que vayan juntas no prueba que una cause la otra.
      `,
    },
    {
      titulo: 'Notas en un histograma',
      explica: '<p>Veinte notas sueltas no dicen nada; agrupadas, se ve dónde está la mayoría y si hay dos grupos.</p>',
      regiones: regiones`
        ${{
          type: 'plot',
          w: 684,
          h: 260,
          traces: [
            {
              tipo: 'histograma',
              datos: '1.8 2.2 2.4 2.9 3.0 3.1 3.1 3.3 3.4 3.5 3.5 3.6 3.8 3.9 4.0 4.1 4.2 4.5 4.6 4.9',
              clases: 5,
              label: 'alumnos',
            },
          ],
          view: { x0: 1, x1: 5.5, y0: 0, y1: 8, auto: false },
          opts: { xlab: 'nota', leyenda: false },
        }}
        ~ La barra más alta está alrededor del 3,5. Cambia el número de clases y la forma cambia: conviene probar varias.
      `,
    },
    {
      titulo: '¿Qué tan raro es medir 1,90 m?',
      explica:
        '<p>Con media 1,72 m y desviación 7 cm, se cuenta a cuántas desviaciones está cada persona. Así se comparan cosas muy distintas.</p>',
      regiones: regiones`
        h_# = 190 "cm" [140, 210, 1]
        z_# := {h_# - 172"cm"}/{7"cm"} = ⟶ 2.5714
        | {1 - erf(z_#/\sqrt{2})}/{2} = "%" ⟶ 0.5064 %
        ~ A 2,6 desviaciones: una persona de cada doscientas es más alta.
      `,
    },
    {
      titulo: 'Las notas por cuartiles',
      explica:
        '<p>Los cuartiles cortan los datos ordenados en cuatro partes iguales. Lo que se aleja mucho de la parte central merece una segunda mirada.</p>',
      regiones: regiones`
        d_# := [12; 14; 15; 15; 16; 17; 18; 19; 40]
        cuartil(d_#, 1) = ⟶ 15
        | cuartil(d_#, 3) = ⟶ 18
        cuartil(d_#, 3) + 1.5*iqr(d_#) = ⟶ 22.5
        ~ Por encima de 22,5 un dato se considera atípico: el 40 puede ser un error al copiar.
      `,
    },
  ],
};

/**
 * Where a plot must follow a slider it receives the name as text, as in par2: 'q_#' or
 * '500-4*k_#'; a number there would freeze it. With k_# = 2 the band runs from 492 to 508, and the
 * view from 484 to 516 just holds the maximum, k_# = 4. The birthday product stops at n_# − 1
 * because k starts at 0, giving 30 factors for 30 people, the first equal to 1. In the test
 * example 1 "%" counts as 0.01, so 0.0095/(0.0095 + 0.0396) = 19.348 %. The 10 "min" under t_# is
 * the mean wait, not the slider's value.
 */
const PROBABILIDAD: AreaComentada = {
  titulo: 'Probabilidad',
  intro: '<p>Contar bien es la mitad del trabajo: comb(n, k) y perm(n, k) lo hacen.</p>',
  ejemplos: [
    {
      titulo: 'Acertar la lotería',
      explica: '<p>Se eligen 6 números entre 45, sin importar el orden. ¿Cuántos boletos distintos hay?</p>',
      regiones: regiones`
        comb(45, 6) = ⟶ 8145060
        | {comb(45, 6)}/{104} = ⟶ 78318
        ~ Más de 8 millones. Jugando dos veces por semana, se acertaría una vez cada 78 000 años.
      `,
    },
    {
      titulo: 'Dos cumpleaños el mismo día',
      explica:
        '<p>En un curso de 30, ¿es probable que dos cumplan el mismo día? Se calcula lo contrario, que todos sean distintos, y se resta de 1.</p>',
      regiones: regiones`
        n_# = 30 [2, 60, 1]
        p_# := 1 - \prod_{k=0}^{n_# - 1}{365 - k}/{365} = "%" ⟶ 70.632 %
        ~ Un 71 %. Con 23 personas ya es más fácil acertar que fallar.
      `,
    },
    {
      titulo: 'Aprobar un examen al azar',
      explica:
        '<p>Diez preguntas con cuatro opciones, y se aprueba con seis. Quien marca sin leer sigue una distribución binomial.</p>',
      regiones: regiones`
        q_# = 0.25 [0.1, 0.9, 0.05]
        \sum_{k=6}^{10}comb(10, k)*q_#^k*(1 - q_#)^{10 - k} = "%" ⟶ 1.9728 %
        ${{
          type: 'plot',
          w: 480,
          h: 220,
          traces: [{ tipo: 'distribucion', dist: 'binomial', par1: 10, par2: 'q_#' }],
          view: { x0: -0.5, x1: 10.5, y0: 0, y1: 0.35, auto: false },
          opts: { xlab: 'aciertos', leyenda: false },
        }}
        ~ Dos de cada cien. Quien acierta una de cada dos, con q = 0,5, aprueba el 38 % de las veces.
      `,
    },
    {
      titulo: 'Una prueba positiva no es estar enfermo',
      explica:
        '<p>Una enfermedad afecta al 1 % de la gente. La prueba detecta al 95 % de los enfermos y se equivoca con el 4 % de los sanos. ¿Qué probabilidad hay de estar enfermo si sale positiva?</p>',
      regiones: regiones`
        e_# = 1 "%" [0.1, 50, 0.1]
        {0.95*e_#}/{0.95*e_# + 0.04*(1 - e_#)} = "%" ⟶ 19.348 %
        ~ Solo el 19 %: los sanos son tantos que sus falsas alarmas superan a los enfermos. Es el teorema de Bayes, y la razón de repetir la prueba.
      `,
    },
    {
      titulo: 'La campana y el control de calidad',
      explica:
        '<p>Una máquina llena botellas de 500 mL con 4 mL de desviación. Se rechazan las que se apartan más de k desviaciones.</p>',
      regiones: regiones`
        k_# = 2 [0.5, 4, 0.1]
        erf(k_#/\sqrt{2}) = "%" ⟶ 95.45 %
        ${{
          type: 'plot',
          w: 684,
          h: 220,
          traces: [
            { tipo: 'distribucion', dist: 'normal', par1: 500, par2: 4, desde: '500-4*k_#', hasta: '500+4*k_#' },
          ],
          view: { x0: 484, x1: 516, y0: 0, y1: 0.11, auto: false },
          opts: { xlab: 'mL', leyenda: false },
        }}
        ~ Dentro de dos desviaciones está el 95 %; dentro de tres, el 99,7 %.
      `,
    },
    {
      titulo: '¿Cuánto hay que esperar el bus?',
      explica:
        '<p>Pasan seis buses por hora, pero sin horario. La probabilidad de esperar más de t minutos baja como una exponencial.</p>',
      regiones: regiones`
        t_# = 10 "min" [0, 60, 1]
        e^{-t_#/(10"min")} = "%" ⟶ 36.788 %
        ~ Más de un tercio de las veces se esperan más de 10 minutos. Y lo ya esperado no cuenta: la espera que queda es siempre la misma.
      `,
    },
  ],
};

/**
 * The five constants are private to the module, so a new area stays out of reach until it is added
 * to this list. Position matters to whoever walks the array by index, and it matches the order in
 * which the areas are declared above. The array has to come after them: a const read before its
 * declaration has run throws a ReferenceError, which would stop the import. The elements are
 * references to those same objects and not copies, so a change made through the array would be
 * seen by everything else that holds it.
 */
export const PARTE_05: readonly AreaComentada[] = [MATRICES, SISTEMAS, MARKOV, ESTADISTICA, PROBABILIDAD];
