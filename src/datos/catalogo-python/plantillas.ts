/*
 * Holds Python code templates and turns their places to fill in from a readable mark into the form
 * that `PlantillaPy` describes. `ESCRITAS` is the hand-written list, and `PLANTILLAS`, the only
 * export, is derived from it once, when the module loads. The ‹1:text› marks keep the source
 * legible, since Python dictionaries and f-strings already use braces of their own. `$0` is
 * written directly and passes through unchanged. Templates that end in a value put it right after
 * the expression; the others put it on a fresh line. Each template carries the imports it uses, so
 * it does not depend on another one.
 */
import type { PlantillaPy } from './tipos';

/** Code to fill in, found by a short word. Here ‹1:text› is a place to fill in. */
const ESCRITAS: readonly PlantillaPy[] = [
  { n: 'para', t: 'Repetir un número de veces', c: 'for ‹1:k› in range(‹2:5›):\n    ‹3:print(k)›\n$0' },
  { n: 'recorrer', t: 'Recorrer una lista', c: 'for ‹1:dato› in ‹2:[3, 5, 8]›:\n    ‹3:print(dato)›\n$0' },
  {
    n: 'mientras',
    t: 'Repetir mientras se cumpla',
    c: '‹1:n› = ‹2:1›\nwhile ‹1:n› < ‹3:100›:\n    ‹1:n› = ‹4:2*n›\n$0',
  },
  {
    n: 'si',
    t: 'Elegir según una condición',
    c: 'if ‹1:2 > 1›:\n    ‹2:print("sí")›\nelse:\n    ‹3:print("no")›\n$0',
  },
  {
    n: 'sino',
    t: 'Elegir entre varios casos',
    c: '‹1:nota› = ‹2:7›\nif ‹1:nota› >= ‹3:9›:\n    print("‹4:sobresaliente›")\nelif ‹1:nota› >= ‹5:5›:\n    print("‹6:aprobado›")\nelse:\n    print("‹7:suspenso›")\n$0',
  },
  { n: 'función', t: 'Definir una función', c: 'def ‹1:f›(‹2:x›):\n    return ‹3:x**2 + 1›\n$0' },
  { n: 'lista', t: 'Una lista con una fórmula', c: '‹1:cuadrados› = [‹2:k**2› for ‹3:k› in range(‹4:1, 11›)]\n$0' },
  {
    n: 'diccionario',
    t: 'Valores con nombre',
    c: '‹1:notas› = {"‹2:Ana›": ‹3:9›, "‹4:Luis›": ‹5:7›}\nfor nombre, valor in ‹1:notas›.items():\n    print(nombre, valor)\n$0',
  },
  {
    n: 'intentar',
    t: 'Seguir aunque haya un error',
    c: 'try:\n    ‹1:x = 1/0›\nexcept ‹2:ZeroDivisionError›:\n    ‹3:print("no se puede")›\n$0',
  },
  { n: 'resultado', t: 'Llevar un valor a la hoja', c: 'resultado = ‹1:2 + 2›$0' },
  {
    n: 'tabla',
    t: 'Una tabla de valores',
    c: 'for ‹1:x› in range(‹2:0, 6›):\n    print(f"{‹1:x›:4}{‹3:x**2›:10.2f}")\n$0',
  },
  {
    n: 'suma',
    t: 'Sumar los términos de una serie',
    c: '‹1:total› = sum(‹2:1/k**2› for k in range(1, ‹3:1000›))\nprint(‹1:total›)\n$0',
  },
  {
    n: 'ecuación',
    t: 'Resolver una ecuación exacta',
    c: 'import sympy as sp\n\nx = sp.symbols("x")\nsp.solve(‹1:x**2 - 5*x + 6›, x)$0',
  },
  {
    n: 'sistema',
    t: 'Resolver un sistema de ecuaciones',
    c: 'import sympy as sp\n\nx, y = sp.symbols("x y")\nsp.solve([‹1:x + y - 5›, ‹2:x - y - 1›], [x, y])$0',
  },
  {
    n: 'derivada',
    t: 'Derivar una función',
    c: 'import sympy as sp\n\nx = sp.symbols("x")\nsp.diff(‹1:x**3 * sp.sin(x)›, x)$0',
  },
  {
    n: 'integral',
    t: 'Integrar una función',
    c: 'import sympy as sp\n\nx = sp.symbols("x")\nsp.integrate(‹1:x**2›, (x, ‹2:0›, ‹3:3›))$0',
  },
  {
    n: 'newton',
    t: 'Una raíz por el método de Newton',
    c: 'def f(x):\n    return ‹1:x**2 - 2›\n\n\ndef derivada(x, h=1e-6):\n    return (f(x + h) - f(x - h)) / (2*h)\n\n\nx = ‹2:1.0›\nfor _ in range(‹3:10›):\n    x = x - f(x)/derivada(x)\nprint(x)\n$0',
  },
  {
    n: 'euler',
    t: 'Una ecuación diferencial, paso a paso',
    c: 't, y, h = ‹1:0.0›, ‹2:1.0›, ‹3:0.1›\nwhile t < ‹4:1›:\n    y = y + h*(‹5:-2*y›)\n    t = t + h\n    print(round(t, 3), y)\n$0',
  },
  {
    n: 'azar',
    t: 'Simular con números al azar',
    c: 'import random\n\ndados = [random.randint(1, 6) for _ in range(‹1:1000›)]\nprint(dados.count(‹2:6›) / len(dados))\n$0',
  },
  {
    n: 'estadística',
    t: 'Media, mediana y desviación',
    c: 'import statistics as est\n\ndatos = [‹1:5, 7, 8, 6, 9›]\nprint("media", est.mean(datos))\nprint("mediana", est.median(datos))\nprint("desviación", est.stdev(datos))\n$0',
  },
  {
    n: 'gráfica',
    t: 'Dibujar una función',
    c: 'import numpy as np\nimport matplotlib.pyplot as plt\n\nx = np.linspace(‹1:-5›, ‹2:5›, 400)\nplt.plot(x, ‹3:x**2›)\nplt.grid(True)\nplt.xlabel("‹4:x›")\nplt.ylabel("‹5:y›")\n$0',
  },
  {
    n: 'puntos',
    t: 'Dibujar datos y su recta',
    c: 'import numpy as np\nimport matplotlib.pyplot as plt\n\nx = np.array([‹1:1, 2, 3, 4›])\ny = np.array([‹2:2.1, 3.9, 6.2, 7.8›])\na, b = np.polyfit(x, y, 1)\nplt.plot(x, y, "o")\nplt.plot(x, a*x + b, label=f"y = {a:.3g}x + {b:.3g}")\nplt.legend()\n$0',
  },
  {
    n: 'barras',
    t: 'Un gráfico de barras',
    c: 'import matplotlib.pyplot as plt\n\nplt.bar([‹1:"A", "B", "C"›], [‹2:3, 7, 5›])\nplt.title("‹3:Resultados›")\n$0',
  },
  {
    n: 'histograma',
    t: 'El histograma de unos datos',
    c: 'import numpy as np\nimport matplotlib.pyplot as plt\n\ndatos = np.random.default_rng().normal(‹1:170›, ‹2:8›, ‹3:500›)\nplt.hist(datos, bins=‹4:20›)\n$0',
  },
  {
    n: 'superficie',
    t: 'Una superficie en tres dimensiones',
    c: 'import numpy as np\nimport matplotlib.pyplot as plt\n\nX, Y = np.meshgrid(np.linspace(-3, 3, 60), np.linspace(-3, 3, 60))\nejes = plt.axes(projection="3d")\nejes.plot_surface(X, Y, ‹1:np.sin(X)*np.cos(Y)›, cmap="viridis")\n$0',
  },
  {
    n: 'matriz',
    t: 'Resolver un sistema con matrices',
    c: 'import numpy as np\n\nA = np.array([‹1:[2, 1], [1, 3]›])\nb = np.array([‹2:3, 5›])\nnp.linalg.solve(A, b)$0',
  },
  {
    n: 'diferencial',
    t: 'Resolver y dibujar una ecuación diferencial',
    c: 'import numpy as np\nimport matplotlib.pyplot as plt\nfrom scipy import integrate\n\ns = integrate.solve_ivp(lambda t, y: ‹1:-0.5*y›, (0, ‹2:10›), [‹3:1›], dense_output=True)\nt = np.linspace(0, ‹2:10›, 300)\nplt.plot(t, s.sol(t)[0])\nplt.grid(True)\n$0',
  },
  {
    n: 'datos',
    t: 'Una tabla de datos',
    c: 'import pandas as pd\n\ntabla = pd.DataFrame({"‹1:nombre›": [‹2:"Ana", "Luis"›], "‹3:nota›": [‹4:9, 7›]})\ntabla.describe()$0',
  },
];

/**
 * The lazy `.*?` ends each place at its first ›; a greedy match would swallow everything up to the
 * last one on the line. The dot does not match a newline, so a place must fit on one line, and its
 * text cannot contain ›. For example `{‹1:x›:4}` becomes `{${1:x}:4}`, with the outer braces still
 * belonging to the Python f-string. A repeated number needs the same text at each place, as with
 * ‹1:n› in the `while` template. The backslash keeps the first dollar literal, and `c` must follow
 * the spread, or the marked text would overwrite the converted one.
 */
export const PLANTILLAS: readonly PlantillaPy[] = ESCRITAS.map((plantilla) => ({
  ...plantilla,
  c: plantilla.c.replace(/‹(\d+):(.*?)›/g, (_, orden, texto) => `\${${orden}:${texto}}`),
}));
