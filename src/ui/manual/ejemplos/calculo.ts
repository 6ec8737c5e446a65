/*
 * Makes the calculus example sheets, as a map from a sheet's key to a function that builds it when
 * called. An entry gives hoja a title, a heading and regions set at fixed x and y coordinates, so
 * a taller or added region means moving those below it by hand. A name defined in one region, such
 * as f or g, feeds the results and graphs of others on the same sheet. The explanations quote
 * results as plain text and must be edited together with the formulas they describe. Only the
 * differential equations sheet takes its blocks from a table, EDO.
 */
import type { Hojas } from '../tipos';
import { cabeza, columna, f, fx, grafica, gris, hoja, resuelve, solucion, texto } from './piezas';

/**
 * The pieces add up: f(0) = 0, f(3) = 2 + 3 = 5 and f(6) = 2 − 1 = 1, the three values that the
 * step sheet asks for. That sheet also spells out the same function as trozos(…) in a note, so a
 * change here has to be repeated there.
 */
const A_TROZOS = 'f(x) := 2heaviside(x - 1) + 3pulso(x, 2, 4) - rampa(x - 5)';

/** Each kind of differential equation: what to look at, the operation, and its fields. */
const EDO: readonly [texto: string, op: string, datos: Record<string, string>][] = [
  [
    '<b>1 · ¿De qué tipo es?</b> Antes de resolver conviene reconocerla. A menudo sirven varios métodos: esta es separable y también lineal, y la hoja los nombra todos.',
    'edo_clasificar',
    { expresion: "y' + 2*x*y = x" },
  ],
  [
    '<b>2 · Lineal de primer orden.</b> Los pasos enseñan el factor integrante, μ = e^(x²), que convierte el lado izquierdo en una sola derivada.',
    'edo',
    { expresion: "y' + 2*x*y = x", condiciones: '' },
  ],
  [
    '<b>3 · Exacta.</b> Los pasos hacen la prueba, ∂M/∂y = ∂N/∂x = 2x. Una ecuación que no la pasara no se resolvería así.',
    'edo',
    { expresion: "2*x*y + (x^2+2*y)*y' = 0", condiciones: '' },
  ],
  [
    '<b>4 · Bernoulli.</b> El cuadrado estorba. Con el cambio z = y^(1−n) la ecuación se vuelve lineal.',
    'edo',
    { expresion: "y' + y = x*y^2", condiciones: '' },
  ],
  [
    '<b>5 · Segundo orden con condiciones iniciales.</b> Un resorte que se suelta en 1 desde el reposo. La ecuación característica, r² + 4 = 0, tiene raíces ±2i, y de ahí sale el coseno.',
    'edo',
    { expresion: "y'' + 4*y = 0", condiciones: "y(0) = 1\ny'(0) = 0" },
  ],
  [
    '<b>6 · Orden superior y Euler-Cauchy.</b> Cámbiala por x²y′′ − 3xy′ + 4y = 0 y verás que el método tiene otro nombre.',
    'edo',
    { expresion: "y''' - y' = 0", condiciones: '' },
  ],
  [
    '<b>7 · Un sistema.</b> Los pasos lo escriben con una matriz, u′ = A·u, y buscan los valores propios de A.',
    'edo_sistema',
    { expresion: "x' = x + y\ny' = x - y", funciones: 'x y', independiente: 't' },
  ],
  [
    '<b>8 · Cuando no hay fórmula: números.</b> Esta sí la tiene, y = (t+1)² − ½e^t, y sirve para comprobar al integrador en t = 2. Los pasos guardan la tabla, y «Ver la gráfica» la dibuja. Para ecuaciones rígidas, Radau o BDF.',
    'edo_scipy',
    {
      expresion: 'y - t^2 + 1',
      funciones: 'y',
      independiente: 't',
      y0: '0,5',
      t0: '0',
      t1: '2',
      puntos: '200',
      metodo: 'RK45',
    },
  ],
];

/**
 * Fills in the letters for the entries of EDO that name no independent variable: these get y as a
 * function of x. Entries 7 and 8 bring their own t and funciones, and come back as the same
 * object, untouched. An empty independiente counts as absent. The defaults are spread last, so
 * they would replace a dependiente given without an independiente.
 */
const conLetras = (datos: Record<string, string>): Record<string, string> =>
  datos.independiente ? datos : { ...datos, dependiente: 'y', independiente: 'x' };

/**
 * Fixed at 300 by 170 with a single curve, so that the small graphs of the step sheet stack in one
 * column beside the text. The four numbers of vista are the x range and then the y range: [-3, 3,
 * -0.4, 1.6] leaves room above and below a step from 0 to 1.
 */
const pequena = (x: number, y: number, vista: readonly [number, number, number, number], expr: string) =>
  grafica([x, y, 300, 170], vista, [fx(expr)]);

/**
 * The keys identify the sheets, and the values are functions, so no regions are built until a
 * sheet is asked for, and a second call builds them afresh.
 */
export const CALCULO: Hojas = {
  // The last two letters of a transform are the variable it leaves and the one it arrives at, and
  // the fourth Laplace line uses u and p to show that any pair will do: cos(2u) gives p/(p² + 4).
  // In a series the last number counts zero terms too, so maclaurin(e^x, 6) ends at x⁵/120. The
  // columns leave space for their rows: four rows 60 apart from 262 end at 442, above the text at
  // 506.
  transformadas: () =>
    hoja(
      'Transformadas y series',
      cabeza(
        'Transformadas y series',
        'Se escriben como cualquier función y la línea acaba en «=». Las dos últimas letras dicen de qué variable a cuál se va. Están en la pestaña Cálculo del teclado. La primera respuesta tarda, porque arranca el motor de álgebra.',
      ),
      texto(48, 210, '<b>Laplace</b>: de la función del tiempo a la función de s.'),
      columna(
        48,
        262,
        60,
        '\\mathcal{L}(sen(3t), t, s) =',
        '\\mathcal{L}(t^2, t, s) =',
        '\\mathcal{L}(e^{-a*t}, t, s) =',
        '\\mathcal{L}(\\cos(2u), u, p) =',
      ),
      texto(48, 506, '<b>Y de vuelta</b>: así se termina un circuito o una ecuación diferencial.'),
      columna(48, 558, 68, '\\mathcal{L}^{-1}({1}/{s + 2}, s, t) =', '\\mathcal{L}^{-1}({s}/{s^2 + 9}, s, t) ='),
      texto(48, 700, '<b>Series</b>: el último número cuenta los términos, también los que valen 0.'),
      columna(48, 752, 96, 'series(sen(x), {\\pi}/{2}, 5) =', 'maclaurin(e^x, 6) =', 'series(\\ln(u), u, 1, 4) ='),
      texto(48, 1040, '<b>Fourier</b>: la transformada, y la serie en (−π, π).'),
      columna(48, 1096, 68, '\\mathcal{F}(e^{-x^2}, x, k) =', 'seriefourier(x, \\pi, 4) ='),
      gris(
        48,
        1252,
        'Cambia las letras. Aunque en otra línea diga t := 3, la transformada sigue siéndolo: sus letras son suyas.',
      ),
    ),

  // Mixes results that keep letters, such as 3x² for the first line, with plain numbers: 1/3 for
  // the integral of x² from 0 to 1, 55 for the sum and 120 for the product. The rows are 76 or 84
  // apart to make room for tall fractions and limits, so a line put in between shifts the rest.
  calculo: () =>
    hoja(
      'Cálculo',
      cabeza(
        'Cálculo',
        'Los símbolos están en la pestaña Matemáticas. Lo numérico sale al momento; lo que lleva letras va solo al motor de álgebra.',
      ),
      f(48, 210, '\\frac{d}{dx}x^3 ='),
      f(48, 286, '\\frac{d}{dx}(x^3*\\sin x) ='),
      f(48, 362, '\\int x^2\\,dx ='),
      f(48, 438, '\\int_{0}^{1}x^2\\,dx ='),
      f(48, 514, '\\int_{0}^{\\pi}\\sin x\\,dx ='),
      f(48, 590, '\\lim_{x\\to 0}{\\sin x}/{x} ='),
      f(48, 666, '\\lim_{x\\to\\infty}{2x^2 + 1}/{x^2 - 3} ='),
      f(48, 750, '\\sum_{i=1}^{10}i ='),
      f(48, 826, '\\sum_{n=1}^{\\infty}{1}/{n^2} ='),
      f(48, 910, '\\prod_{k=1}^{5}k ='),
    ),

  // Each step defines a function and draws it by name: salto, caja and subida, and then f from
  // A_TROZOS. Renaming one means changing its graph as well. The texts are 360 wide from x = 48
  // and so end at 408, short of the graphs at 430. Those graphs are 170 high, and their tops at
  // 196, 430, 612 and 814 are spaced so that they don't overlap.
  escalon: () =>
    hoja(
      'Escalón y funciones a trozos',
      cabeza(
        'El escalón, paso a paso',
        'Con tres ladrillos, el escalón, el pulso y la rampa, se escribe en una línea casi cualquier función a trozos, y se dibuja como las demás. Mira cada gráfica antes de pasar a la siguiente.',
      ),
      texto(
        48,
        196,
        '<b>1 · El escalón.</b> H(x) vale 0 antes del origen y 1 después. Justo en el salto, ½ por convenio.',
        360,
      ),
      f(48, 270, 'heaviside(1) ='),
      f(200, 270, 'heaviside(-1) ='),
      pequena(430, 196, [-3, 3, -0.4, 1.6], 'heaviside(x)'),
      texto(48, 370, '<b>2 · Moverlo y estirarlo.</b> H(x − 3) salta en x = 3, y por 5 sube hasta 5.', 360),
      f(48, 430, 'salto(x) := 5heaviside(x - 3)'),
      pequena(430, 430, [-1, 7, -1, 7], 'salto(x)'),
      texto(
        48,
        520,
        '<b>3 · El pulso.</b> H(x − 2) − H(x − 4) se enciende en 2 y se apaga en 4. Tiene nombre propio: pulso(x, 2, 4).',
        360,
      ),
      f(48, 608, 'caja(x) := pulso(x, 2, 4)'),
      f(48, 660, 'pulso(3, 2, 4) ='),
      pequena(430, 612, [0, 6, -0.4, 1.6], 'caja(x)'),
      texto(
        48,
        724,
        '<b>4 · La rampa.</b> rampa(x) es 0 hasta el origen y después x, o sea x·H(x). rampa(x − 2) arranca en 2.',
        360,
      ),
      f(48, 810, 'subida(x) := rampa(x - 2)'),
      pequena(430, 814, [-1, 6, -1, 5], 'subida(x)'),
      texto(
        48,
        1140,
        '<b>5 · Todo junto.</b> Sube 2 en x = 1, un pulso de 3 entre 2 y 4, y desde 5 una rampa que baja.',
      ),
      f(48, 1190, A_TROZOS),
      f(48, 1244, 'f(0) ='),
      f(160, 1244, 'f(3) ='),
      f(272, 1244, 'f(6) ='),
      grafica([48, 1300, 460, 280], [-1, 7, -2.5, 6], [fx('f(x)')]),
      gris(
        528,
        1300,
        'La misma función con condiciones: trozos(x&lt;1, 0, x&lt;2, 2, x&lt;4, 5, x&lt;5, 2, 2−(x−5)). Sus pasos salen más cortos.',
        240,
      ),
      texto(
        48,
        1610,
        '<b>6 · Y para eso sirve de verdad.</b> La transformada de un escalón desplazado, como al encender un circuito en t = 2.',
      ),
      f(48, 1666, '\\mathcal{L}(heaviside(t - 2), t, s) ='),
      f(48, 1730, '\\mathcal{L}(pulso(t, 1, 3), t, s) ='),
    ),

  // Block i puts its note at 230 + 480·i and its solver 60 lower, so the eighth (i = 7) has them
  // at 3590 and 3650. The closing note stands at a fixed 4200: a ninth entry in EDO would put its
  // solver at 4130 and run into it, so the note must move down too. The blocks reach hoja as one
  // array, not spread. In the last block y0 = 0,5 agrees with the quoted formula, (0 + 1)² − ½,
  // which gives about 5,305 at t = 2.
  edo: () =>
    hoja(
      'Ecuaciones diferenciales',
      cabeza(
        'Ecuaciones diferenciales, tipo por tipo',
        'Las derivadas se escriben con apóstrofos: y′ + 2xy = x, y′′ + 4y = 0. Las condiciones iniciales van una por línea, y(0) = 1 y debajo y′(0) = 0; sin ellas sale la solución general, con C₁, C₂…',
        'En cada bloque, «Pasos» guarda el método y no solo la respuesta. El último, «¿Cumple la ecuación?», sustituye la solución y lo comprueba.',
      ),
      EDO.flatMap(([nota, op, datos], i) => [
        texto(48, 230 + 480 * i, nota),
        resuelve(48, 290 + 480 * i, op, conLetras(datos)),
      ]),
      gris(
        48,
        4200,
        'Cuando el motor no puede con una ecuación, cosa corriente en las no lineales, lo dice y propone la solución numérica. No significa que esté mal escrita: puede que no tenga solución con funciones conocidas, o que el motor no la encuentre.',
      ),
    ),

  // The results follow f, but the equation 3x² − 6x = 0 and the note about it are the derivative
  // worked out by hand, so another f needs both rewritten. With this f the critical points are x =
  // 0, where f is 2, and x = 2, where f is −2 and deriv(f, 2) gives 0. The view from −4 to 4 shows
  // both.
  derivadas: () =>
    hoja(
      'Cálculo diferencial',
      cabeza(
        'Cálculo diferencial',
        'Definida la función, todo lo demás se recalcula: cambia f(x) y se mueven la derivada y la gráfica.',
      ),
      f(48, 210, 'f(x) := x^3 - 3x^2 + 2'),
      f(48, 280, '\\frac{d}{dx}f(x) ='),
      f(48, 356, '\\frac{d^2}{dx^2}f(x) ='),
      f(48, 432, 'deriv(f, 2) ='),
      f(48, 508, 'f(2) ='),
      grafica([430, 210, 340, 260], [-1.5, 3.5, -4, 4], [fx('f(x)'), fx('deriv(f(x), x, x)')]),
      gris(48, 570, 'En los puntos críticos la derivada vale 0: resuelve 3x² − 6x = 0 acabándola en →.'),
      f(48, 700, '3x^2 - 6x = 0 ->'),
      f(430, 700, '\\lim_{x\\to 0}{\\sin x}/{x} ='),
      f(48, 790, '\\frac{\\partial}{\\partial x}(x^2*y + y^3) ='),
      f(430, 790, '\\frac{\\partial}{\\partial y}(x^2*y + y^3) ='),
    ),

  // The limits −2 and 2 are the zeros of g, and they are repeated in the shaded area, the integral
  // and integ: change them together, or the picture and the numbers will speak of different areas.
  // Both methods give 32/3 ≈ 10,667, because Simpson's rule is exact for a parabola.
  integrales: () =>
    hoja(
      'Cálculo integral',
      cabeza(
        'Cálculo integral',
        'Las integrales definidas salen al momento, con números; las indefinidas van solas al motor de álgebra.',
      ),
      f(48, 210, '\\int x^2\\,dx ='),
      f(48, 286, '\\int_{0}^{3}x^2\\,dx ='),
      f(48, 362, '\\int_{0}^{\\pi}\\sin x\\,dx ='),
      f(48, 438, '\\int x*e^x\\,dx ='),
      f(48, 514, '\\int{1}/{x^2 - 1}\\,dx ='),
      f(430, 210, 'g(x) := 4 - x^2'),
      grafica(
        [430, 280, 340, 250],
        [-3, 3, -1, 5],
        [{ tipo: 'area', expr: 'g(x)', expr2: '0', variable: 'x', t0: -2, t1: 2, label: 'área' }],
      ),
      gris(
        48,
        600,
        'El área bajo la parábola entre −2 y 2, de dos maneras: la integral, y la regla de Simpson de «integ».',
      ),
      f(48, 740, '\\int_{-2}^{2}g(x)\\,dx ='),
      f(340, 740, 'integ(g, -2, 2) ='),
      f(48, 820, '\\sum_{n=1}^{\\infty}{1}/{n^2} ='),
      f(480, 820, '\\int_{1}^{\\infty}{1}/{x^2}\\,dx ='),
    ),

  // The figures in the solution are fixed text for x² from 0 to 3 with the left-hand rule. Six
  // parts are 0,5 wide, and 0,5·(0 + 0,25 + 1 + 2,25 + 4 + 6,25) = 6,875. If the curve, the
  // interval or the default number of parts changes, the text and the exact integral beside it
  // have to change too.
  riemann: () =>
    hoja(
      'Sumas de Riemann',
      cabeza(
        'La integral, vista por dentro',
        'Toca la gráfica, pulsa «Editar» y abre «···»: con más «Partes», la suma se acerca al área. Prueba también otro «Método».',
      ),
      grafica(
        [48, 200, 700, 360],
        [-0.3, 3.3, -0.8, 11],
        [
          {
            tipo: 'riemann',
            expr: 'x^2',
            variable: 'x',
            t0: 0,
            t1: 3,
            n: 6,
            metodo: 'izq',
            label: 'f(x) = x²',
            grosor: 2.4,
          },
        ],
        { titulo: 'Suma de Riemann de x² entre 0 y 3', leyenda: true, rejilla: true },
      ),
      f(48, 590, '\\int_{0}^{3}x^2\\,dx ='),
      solucion(
        330,
        590,
        'El valor exacto es 9. Seis rectángulos por la izquierda dan 6,875 y cien, 8,87; el punto medio llega mucho antes.',
        420,
      ),
    ),

  // The figure is written out as a plot3d region, and nothing links it to the formula below. The
  // integrand is x because the radius √x is squared, and the limits 0 and 4 repeat u0 and u1. A
  // different curve or interval therefore needs the trace, the integral and the worked solution
  // (8π ≈ 25,13) changed together.
  revolucion: () =>
    hoja(
      'Sólidos de revolución',
      cabeza(
        'Girar una curva',
        'La curva y = √x girada alrededor del eje X. Debajo de la figura están su volumen y la fórmula que se usó.',
      ),
      {
        type: 'plot3d',
        x: 48,
        y: 200,
        w: 640,
        h: 440,
        traces: [
          {
            tipo: 'revolucion',
            expr: 'sqrt(x)',
            u: 'x',
            v: 'θ',
            u0: 0,
            u1: 4,
            nu: 70,
            nv: 48,
            eje: 'x',
            escala: 'Viridis',
            opacidad: 0.95,
            malla: true,
            label: 'y = √x',
          },
        ],
        opts: { titulo: 'y = √x girada alrededor del eje X', ejes: true, leyenda: true, barra: false },
      },
      f(48, 680, '\\pi*\\int_{0}^{4}x\\,dx ='),
      solucion(
        330,
        680,
        'V = π∫₀⁴ (√x)² dx = π∫₀⁴ x dx = 8π ≈ 25,13. Alrededor del eje Y se usa el método de las capas.',
        420,
      ),
    ),
};
