/*
 * Lays out the form of the lab as plain data: four tabs, each with its help text, its kind of
 * drawing and the fields to fill in. A tab's id is the key under which index.ts finds its function
 * and lists its answers, and a field's k is the name its text goes by, so renaming either means
 * changing the code that uses it too. Defaults are texts, also for the tick box and the window,
 * and the tests lean on them.
 */
import type { MetaLab } from '../../regions/lab/tipos';

/**
 * Both the hint and the starting text of its field, so the tab opens with a case that has an
 * answer: x > 1/2 and −2 <= x <= 2 leave (1/2, 2]. The line break parts one inequality from the
 * next.
 */
const SISTEMA = '2x - 1 > 0\nx^2 - 4 <= 0';
/**
 * A bounded region with the corners (0, 0), (3, 0), (2, 2) and (0, 4). With 3x + 2y, the hint of
 * the objective, they give 0, 9, 10 and 8, so the maximum is at (2, 2). The objective has no
 * default, so the tab opens without one.
 */
const REGION = 'x >= 0\ny >= 0\nx + y <= 4\n2x + y <= 6';

/**
 * The ids stay literal types through `as const`, and typeof meta passes them on to LabRegion and
 * PestanaDe, while `satisfies` checks the shape without widening them. Field keys differ across
 * the tabs too: the unknown is incog, sincog or sincog2, so one key never stands for two fields.
 */
export const meta = {
  id: 'inecuaciones',
  titulo: 'Inecuaciones',
  corto: 'Inecuaciones',
  desc: 'Resuelve y explica inecuaciones lineales, cuadráticas, polinómicas, racionales, con valor absoluto, con radicales, exponenciales y logarítmicas; sistemas, dobles y regiones del plano',
  icono: 'fa-solid fa-less-than-equal',
  grupo: 'Álgebra',
  orden: 5,
  w: 620,
  pestanas: [
    {
      id: 'resolver',
      nombre: 'Resolver',
      ayuda:
        'Escribe la inecuación tal cual: 3x − 5 < 7, x² − 5x + 6 ≥ 0, (x−1)/(x+2) ≥ 0, |2x − 1| < 5, √(x+2) < x, 2^x > 8, log_2(x−1) ≤ 3, −3 < 2x + 1 ≤ 7. Signos: < > <= (≤) >= (≥) = != (≠). El motor reconoce solo de qué tipo es. Si sale un aviso, léelo: nunca inventa una respuesta.',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'ine', rot: 'inecuación', tipo: 'txt', ph: 'x^2 - 5x + 6 >= 0', def: 'x^2 - 5x + 6 >= 0', ancho: 'ancho' },
        {
          k: 'incog',
          rot: 'incógnita',
          tipo: 'txt',
          def: 'x',
          ancho: 'corto',
          ayuda: 'Normalmente x. Cámbialo si tu inecuación usa t, n…',
        },
        {
          k: 'verf',
          rot: 'dibujar y = f(x)',
          tipo: 'chk',
          def: '1',
          ayuda:
            'Pasa todo a un lado y dibuja esa función: la solución es donde la curva queda del lado que pide la desigualdad.',
        },
        {
          k: 'ventana',
          rot: 'ventana (modo numérico)',
          tipo: 'txt',
          def: '-10, 10',
          ayuda:
            'Solo se usa cuando la inecuación no se puede resolver con álgebra exacta (por ejemplo con senos o cosenos): entonces se estudia el signo dentro de esta ventana y se avisa.',
        },
      ],
    },
    {
      id: 'sistema',
      nombre: 'Sistema',
      ayuda:
        'Una inecuación por línea. Hay que cumplirlas TODAS a la vez, así que la solución es la INTERSECCIÓN. Cada una se dibuja en su propia recta y la intersección va abajo, en grueso.',
      dibujo: 'plano',
      iguales: false,
      alto: true,
      campos: [
        { k: 'sis', rot: 'inecuaciones (una por línea)', tipo: 'area', ph: SISTEMA, def: SISTEMA, ancho: 'ancho' },
        { k: 'sincog', rot: 'incógnita', tipo: 'txt', def: 'x', ancho: 'corto' },
      ],
    },
    {
      id: 'signos',
      nombre: 'Tabla de signos',
      ayuda:
        'El método de clase: se factoriza, se marcan los puntos críticos y se estudia el signo trozo a trozo. Escribe la expresión SIN el signo de la desigualdad (todo ya pasado a un lado) y elige la relación. La gráfica se sombrea en verde donde es positiva y en rojo donde es negativa.',
      dibujo: 'plano',
      iguales: false,
      campos: [
        {
          k: 'expr',
          rot: 'expresión',
          tipo: 'txt',
          ph: '(x-1)*(x+2)/(x-3)',
          def: '(x+2)*(x-1)^2*(x-4)',
          ancho: 'ancho',
        },
        {
          k: 'rel',
          rot: 'relación',
          tipo: 'sel',
          def: '>',
          opciones: [
            ['>', '> 0 (positiva)'],
            ['>=', '≥ 0'],
            ['<', '< 0 (negativa)'],
            ['<=', '≤ 0'],
            ['=', '= 0'],
            ['!=', '≠ 0'],
          ],
        },
        { k: 'sincog2', rot: 'incógnita', tipo: 'txt', def: 'x', ancho: 'corto' },
      ],
    },
    {
      id: 'region',
      nombre: 'Región del plano',
      ayuda:
        'Inecuaciones con x e y, una por línea: 2x + 3y ≤ 6. Cada una es un SEMIPLANO (borde continuo si es ≤ o ≥, a trazos si es < o >) y el sistema es la intersección. Si escribes una función objetivo se evalúa en cada vértice: eso es programación lineal.',
      dibujo: 'plano',
      iguales: true,
      campos: [
        { k: 'reg', rot: 'inecuaciones (una por línea)', tipo: 'area', ph: REGION, def: REGION, ancho: 'ancho' },
        {
          k: 'obj',
          rot: 'función objetivo (opcional)',
          tipo: 'txt',
          ph: '3x + 2y',
          ancho: 'medio',
          ayuda:
            'Se evalúa en todos los vértices y se dice dónde vale más y dónde menos. En una región acotada, el óptimo está SIEMPRE en un vértice.',
        },
      ],
    },
  ],
} as const satisfies MetaLab;
