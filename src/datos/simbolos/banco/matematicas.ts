/*
 * Supplies the formula lists for algebra, geometry, trigonometry and calculus, each item a Spanish
 * name followed by its LaTeX. Most strings are written out, while repeated pieces come from small
 * constants and helpers that are filled in once, when the module loads. Backslashes are doubled in
 * plain strings and templates alike, because a single one would start a JavaScript escape.
 * Products carry an explicit \cdot.
 */
import type { AreaFormulas } from '../tipos';

/**
 * Goes into the quadratic formula only; the discriminant below spells out the same expression
 * again, so a change of notation has to be made in both. With a=1, b=-5, c=6 the root is 1 and x
 * is 3 or 2.
 */
const raizGeneral = '\\sqrt{b^{2}-4\\cdot a\\cdot c}';

/**
 * The bank's test evaluates the identities here with values for a, b, x, m and n, so a new
 * identity in other letters needs a value there too. Formulas that define a single name are only
 * read. In the progressions, a_1=2, d=3, n=3 gives a_3=8 and a sum of 15. The geometric sum needs
 * r other than 1, or it becomes 0/0: a_1=2, r=3, n=3 gives 26. Interest takes r as a fraction: 100
 * at 0.1 for two periods gives 120 simple and 121 compound.
 */
export const ALGEBRA: AreaFormulas = {
  t: 'Álgebra',
  items: [
    ['Ecuación de segundo grado', `x=\\frac{-b\\pm${raizGeneral}}{2\\cdot a}`],
    ['Discriminante', '\\Delta=b^{2}-4\\cdot a\\cdot c'],
    ['Cuadrado de una suma', '\\left(a+b\\right)^{2}=a^{2}+2\\cdot a\\cdot b+b^{2}'],
    ['Cuadrado de una diferencia', '\\left(a-b\\right)^{2}=a^{2}-2\\cdot a\\cdot b+b^{2}'],
    ['Diferencia de cuadrados', 'a^{2}-b^{2}=\\left(a+b\\right)\\cdot\\left(a-b\\right)'],
    ['Cubo de una suma', '\\left(a+b\\right)^{3}=a^{3}+3\\cdot a^{2}\\cdot b+3\\cdot a\\cdot b^{2}+b^{3}'],
    ['Suma de cubos', 'a^{3}+b^{3}=\\left(a+b\\right)\\cdot\\left(a^{2}-a\\cdot b+b^{2}\\right)'],
    ['Diferencia de cubos', 'a^{3}-b^{3}=\\left(a-b\\right)\\cdot\\left(a^{2}+a\\cdot b+b^{2}\\right)'],
    ['Producto de potencias', 'x^{m}\\cdot x^{n}=x^{m+n}'],
    ['Cociente de potencias', '\\frac{x^{m}}{x^{n}}=x^{m-n}'],
    ['Potencia de una potencia', '\\left(x^{m}\\right)^{n}=x^{m\\cdot n}'],
    ['Exponente negativo', 'x^{-n}=\\frac{1}{x^{n}}'],
    ['Logaritmo de un producto', '\\log\\left(a\\cdot b\\right)=\\log\\left(a\\right)+\\log\\left(b\\right)'],
    ['Logaritmo de un cociente', '\\log\\left(\\frac{a}{b}\\right)=\\log\\left(a\\right)-\\log\\left(b\\right)'],
    ['Logaritmo de una potencia', '\\log\\left(a^{n}\\right)=n\\cdot\\log\\left(a\\right)'],
    ['Cambio de base', '\\log_{b}\\left(a\\right)=\\frac{\\ln\\left(a\\right)}{\\ln\\left(b\\right)}'],
    ['Término de una progresión aritmética', 'a_{n}=a_{1}+\\left(n-1\\right)\\cdot d'],
    ['Suma de una progresión aritmética', 'S_{n}=\\frac{n\\cdot\\left(a_{1}+a_{n}\\right)}{2}'],
    ['Término de una progresión geométrica', 'a_{n}=a_{1}\\cdot r^{n-1}'],
    ['Suma de una progresión geométrica', 'S_{n}=a_{1}\\cdot\\frac{r^{n}-1}{r-1}'],
    ['Interés simple', 'C=C_{0}\\cdot\\left(1+r\\cdot t\\right)'],
    ['Interés compuesto', 'C=C_{0}\\cdot\\left(1+r\\right)^{n}'],
  ],
};

/**
 * Each formula stands alone, so a letter may change its role from one to the next: a is a side in
 * the triangle, the apothem in the regular polygon and a semi-axis in the ellipse. In the area
 * from three sides, s is half the perimeter: 3, 4, 5 gives s=6 and the root of 6·3·2·1, which is
 * 6. The slope has no value when x_1 equals x_2.
 */
export const GEOMETRIA: AreaFormulas = {
  t: 'Geometría',
  items: [
    ['Teorema de Pitágoras', 'c=\\sqrt{a^{2}+b^{2}}'],
    ['Área del triángulo', 'A=\\frac{b\\cdot h}{2}'],
    [
      'Área del triángulo con sus lados',
      'A=\\sqrt{s\\cdot\\left(s-a\\right)\\cdot\\left(s-b\\right)\\cdot\\left(s-c\\right)}',
    ],
    ['Área del rectángulo', 'A=b\\cdot h'],
    ['Área del trapecio', 'A=\\frac{\\left(a+b\\right)\\cdot h}{2}'],
    ['Área del rombo', 'A=\\frac{d_{1}\\cdot d_{2}}{2}'],
    ['Área de un polígono regular', 'A=\\frac{p\\cdot a}{2}'],
    ['Longitud de la circunferencia', 'L=2\\cdot\\pi\\cdot r'],
    ['Área del círculo', 'A=\\pi\\cdot r^{2}'],
    ['Área de la elipse', 'A=\\pi\\cdot a\\cdot b'],
    ['Volumen del prisma y del cilindro', 'V=B\\cdot h'],
    ['Volumen de la pirámide y del cono', 'V=\\frac{B\\cdot h}{3}'],
    ['Volumen del cilindro', 'V=\\pi\\cdot r^{2}\\cdot h'],
    ['Volumen del cono', 'V=\\frac{\\pi\\cdot r^{2}\\cdot h}{3}'],
    ['Volumen de la esfera', 'V=\\frac{4}{3}\\cdot\\pi\\cdot r^{3}'],
    ['Área de la esfera', 'A=4\\cdot\\pi\\cdot r^{2}'],
    ['Suma de los ángulos de un polígono', 'S=\\left(n-2\\right)\\cdot180^{\\circ}'],
    ['Distancia entre dos puntos', 'd=\\sqrt{\\left(x_{2}-x_{1}\\right)^{2}+\\left(y_{2}-y_{1}\\right)^{2}}'],
    ['Pendiente de una recta', 'm=\\frac{y_{2}-y_{1}}{x_{2}-x_{1}}'],
    ['Recta por un punto', 'y=y_{1}+m\\cdot\\left(x-x_{1}\\right)'],
    [
      'Distancia de un punto a una recta',
      'd=\\frac{\\left|A\\cdot x_{1}+B\\cdot y_{1}+C\\right|}{\\sqrt{A^{2}+B^{2}}}',
    ],
    ['Circunferencia', '\\left(x-h\\right)^{2}+\\left(y-k\\right)^{2}=r^{2}'],
    ['Elipse', '\\frac{x^{2}}{a^{2}}+\\frac{y^{2}}{b^{2}}=1'],
    ['Hipérbola', '\\frac{x^{2}}{a^{2}}-\\frac{y^{2}}{b^{2}}=1'],
    ['Parábola con su vértice', 'y=a\\cdot\\left(x-h\\right)^{2}+k'],
  ],
};

/**
 * Standard LaTeX has no \sen command, so \operatorname sets the Spanish name upright as a
 * function. The argument goes in as LaTeX source and gets its parentheses here.
 */
const sen = (x: string): string => `\\operatorname{sen}\\left(${x}\\right)`;
/**
 * An exponent belongs between the name and the parenthesis, as in \cos^{2}\left(\alpha\right), so
 * the squared forms below are written by hand instead of through these helpers.
 */
const cos = (x: string): string => `\\cos\\left(${x}\\right)`;
/**
 * Names and values pair by position. The sum and the difference carry no parentheses of their own,
 * so they are fit to be passed to sen and cos, which add them, but not to be multiplied directly.
 */
const [al, be, suma, resta] = ['\\alpha', '\\beta', '\\alpha+\\beta', '\\alpha-\\beta'];

/**
 * The bank's test skips "Teorema del seno" by that exact name; renaming it here would put it
 * through the numeric check, where A and B have no value. For alpha=0.7 and beta=0.4, the sine of
 * the sum is 0.891 and the right side gives 0.593+0.298. The arc length needs the angle in
 * radians: r=2 and a quarter turn give about 3.14.
 */
export const TRIGONOMETRIA: AreaFormulas = {
  t: 'Trigonometría',
  items: [
    ['Identidad fundamental', '\\operatorname{sen}^{2}\\left(\\alpha\\right)+\\cos^{2}\\left(\\alpha\\right)=1'],
    ['Tangente', `\\tan\\left(\\alpha\\right)=\\frac{${sen(al)}}{${cos(al)}}`],
    ['Seno de una suma', `${sen(suma)}=${sen(al)}\\cdot${cos(be)}+${cos(al)}\\cdot${sen(be)}`],
    ['Seno de una diferencia', `${sen(resta)}=${sen(al)}\\cdot${cos(be)}-${cos(al)}\\cdot${sen(be)}`],
    ['Coseno de una suma', `${cos(suma)}=${cos(al)}\\cdot${cos(be)}-${sen(al)}\\cdot${sen(be)}`],
    ['Coseno de una diferencia', `${cos(resta)}=${cos(al)}\\cdot${cos(be)}+${sen(al)}\\cdot${sen(be)}`],
    ['Seno del ángulo doble', `${sen('2\\cdot\\alpha')}=2\\cdot${sen(al)}\\cdot${cos(al)}`],
    [
      'Coseno del ángulo doble',
      `${cos('2\\cdot\\alpha')}=\\cos^{2}\\left(\\alpha\\right)-\\operatorname{sen}^{2}\\left(\\alpha\\right)`,
    ],
    ['Cuadrado del seno', `\\operatorname{sen}^{2}\\left(\\alpha\\right)=\\frac{1-${cos('2\\cdot\\alpha')}}{2}`],
    ['Cuadrado del coseno', `\\cos^{2}\\left(\\alpha\\right)=\\frac{1+${cos('2\\cdot\\alpha')}}{2}`],
    ['Teorema del seno', `\\frac{a}{${sen('A')}}=\\frac{b}{${sen('B')}}`],
    ['Teorema del coseno', `c=\\sqrt{a^{2}+b^{2}-2\\cdot a\\cdot b\\cdot${cos('C')}}`],
    ['Área con dos lados y su ángulo', `S=\\frac{1}{2}\\cdot a\\cdot b\\cdot${sen('C')}`],
    ['Longitud de un arco', 's=r\\cdot\\theta'],
  ],
};

/**
 * Strings with a prime mark use double quotes so that the mark needs no escape. The integral of a
 * power fails at n=-1, where n+1 is zero, and the entry for 1/x covers that case with a logarithm.
 * For f(x)=x^2 from 0 to 2, the trapezoid rule gives 4 and Simpson's gives 2/6·(0+4+4), the exact
 * 8/3. One Newton step on x^2-2 from 1 gives 1.5.
 */
export const CALCULO: AreaFormulas = {
  t: 'Cálculo',
  items: [
    ['Definición de derivada', "f'\\left(x\\right)=\\lim_{h\\to0}\\frac{f\\left(x+h\\right)-f\\left(x\\right)}{h}"],
    ['Derivada de una potencia', '\\frac{d}{dx}\\left(x^{n}\\right)=n\\cdot x^{n-1}'],
    ['Derivada de la exponencial', '\\frac{d}{dx}\\left(\\mathrm{e}^{x}\\right)=\\mathrm{e}^{x}'],
    ['Derivada del logaritmo', '\\frac{d}{dx}\\left(\\ln\\left(x\\right)\\right)=\\frac{1}{x}'],
    ['Derivada del seno', `\\frac{d}{dx}\\left(${sen('x')}\\right)=${cos('x')}`],
    ['Derivada del coseno', `\\frac{d}{dx}\\left(${cos('x')}\\right)=-${sen('x')}`],
    [
      'Derivada de la tangente',
      '\\frac{d}{dx}\\left(\\tan\\left(x\\right)\\right)=\\frac{1}{\\cos^{2}\\left(x\\right)}',
    ],
    ['Regla del producto', "\\left(u\\cdot v\\right)'=u'\\cdot v+u\\cdot v'"],
    ['Regla del cociente', "\\left(\\frac{u}{v}\\right)'=\\frac{u'\\cdot v-u\\cdot v'}{v^{2}}"],
    ['Recta tangente', "y=f\\left(a\\right)+f'\\left(a\\right)\\cdot\\left(x-a\\right)"],
    ['Método de Newton', "x_{2}=x_{1}-\\frac{f\\left(x_{1}\\right)}{f'\\left(x_{1}\\right)}"],
    ['Integral de una potencia', '\\int x^{n}\\,dx=\\frac{x^{n+1}}{n+1}+C'],
    ['Integral de 1/x', '\\int\\frac{1}{x}\\,dx=\\ln\\left(\\left|x\\right|\\right)+C'],
    ['Integral del seno', `\\int${sen('x')}\\,dx=-${cos('x')}+C`],
    ['Integral del coseno', `\\int${cos('x')}\\,dx=${sen('x')}+C`],
    ['Regla de Barrow', '\\int_{a}^{b}f\\left(x\\right)\\,dx=F\\left(b\\right)-F\\left(a\\right)'],
    ['Integración por partes', '\\int u\\,dv=u\\cdot v-\\int v\\,du'],
    ['Volumen de revolución', 'V=\\pi\\cdot\\int_{a}^{b}f\\left(x\\right)^{2}\\,dx'],
    ['Regla del trapecio', 'T=\\frac{b-a}{2}\\cdot\\left(f\\left(a\\right)+f\\left(b\\right)\\right)'],
    [
      'Regla de Simpson',
      'S=\\frac{b-a}{6}\\cdot\\left(f\\left(a\\right)+4\\cdot f\\left(\\frac{a+b}{2}\\right)+f\\left(b\\right)\\right)',
    ],
  ],
};
