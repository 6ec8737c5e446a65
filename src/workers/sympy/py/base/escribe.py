"""The writers: expressions as LaTeX for the sheet and as text that the sheet reads again."""

import sympy as sp
from sympy.printing.latex import LatexPrinter
from sympy.printing.str import StrPrinter

CIFRAS = 6


def _nombre(simbolo):
    """Names that clash with the engine's own carry a final underscore, which nobody should see."""
    return simbolo.name[:-1] if simbolo.name.endswith("_") and len(simbolo.name) > 1 else simbolo.name


def _recorta(numero):
    """A decimal with the digits that people read: 0.333333, 2.5, 1.2e-7."""
    texto = f"{float(numero):.{CIFRAS}g}"
    mantisa, _, exponente = texto.partition("e")
    if "." in mantisa:
        mantisa = mantisa.rstrip("0").rstrip(".")
    return mantisa, (int(exponente) if exponente else 0)


class _Latex(LatexPrinter):
    def __init__(self):
        super().__init__({"ln_notation": True, "mul_symbol": None, "fold_short_frac": False, "inv_trig_style": "full"})

    def _print_Symbol(self, expr, style="plain"):
        return super()._print_Symbol(sp.Symbol(_nombre(expr)), style)

    def _print_Float(self, expr):
        mantisa, exponente = _recorta(expr)
        texto = mantisa.replace(".", "{,}")
        return f"{texto} \\cdot 10^{{{exponente}}}" if exponente else texto

    def _trig(self, nombre, expr, exp):
        potencia = f"^{{{exp}}}" if exp is not None else ""
        return f"\\operatorname{{{nombre}}}{potencia}{{\\left({self._print(expr.args[0])} \\right)}}"

    def _print_sin(self, expr, exp=None):
        return self._trig("sen", expr, exp)

    def _print_sinh(self, expr, exp=None):
        return self._trig("senh", expr, exp)

    def _print_asin(self, expr, exp=None):
        return self._trig("arcsen", expr, exp)

    def _print_Piecewise(self, expr):
        filas = []
        for valor, condicion in expr.args:
            cuando = "\\text{en otro caso}" if condicion == True else f"\\text{{si }} {self._print(condicion)}"  # noqa: E712
            filas.append(f"{self._print(valor)} & {cuando}")
        return "\\begin{cases} " + " \\\\ ".join(filas) + " \\end{cases}"

    def _print_BooleanTrue(self, _):
        return "\\text{verdadero}"

    def _print_BooleanFalse(self, _):
        return "\\text{falso}"


class _Llano(StrPrinter):
    """The sheet reads it again: there log is decimal and E a letter."""

    def _print_Symbol(self, expr):
        return _nombre(expr)

    def _print_Float(self, expr):
        mantisa, exponente = _recorta(expr)
        return f"{mantisa}e{exponente}" if exponente else mantisa

    def _print_log(self, expr):
        return f"ln({self.stringify(expr.args, ', ')})"

    def _print_Exp1(self, _):
        return "exp(1)"

    def _print_Abs(self, expr):
        return f"abs({self._print(expr.args[0])})"


def a_latex(expresion):
    """LaTeX of an expression, a list of them, or a text left as it is."""
    if isinstance(expresion, str):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return ",\\; ".join(a_latex(e) for e in expresion)
    return _Latex().doprint(expresion)


def a_texto(expresion):
    """Plain text of an expression in the engine's notation."""
    if isinstance(expresion, str):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return ", ".join(a_texto(e) for e in expresion)
    return _Llano().doprint(expresion)


def en_decimales(expresion, cifras=15):
    """The expression with its numbers as decimals; whole exponents stay whole."""
    return sp.sympify(expresion).replace(lambda e: e.is_Rational and not e.is_Integer, lambda e: sp.Float(e, cifras))


def presenta(expresion, t):
    """An answer in the manner of its question: written with decimals, it comes back with decimals."""
    if not t.get("_decimal"):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return [presenta(e, t) for e in expresion]
    if isinstance(expresion, sp.MatrixBase):
        return expresion.applyfunc(lambda e: presenta(e, t))
    if getattr(expresion, "free_symbols", None):
        return en_decimales(expresion)
    valor = sp.N(expresion, 15)
    return sp.Integer(round(valor)) if valor.is_real and abs(valor - round(valor)) < 1e-12 else valor


def numero(expresion):
    """The value as a plain number, or None when it has none."""
    try:
        valor = complex(sp.N(expresion, 17))
    except (TypeError, ValueError, AttributeError, OverflowError):
        return None
    return valor.real if abs(valor.imag) <= 1e-13 * max(1.0, abs(valor.real)) else None
