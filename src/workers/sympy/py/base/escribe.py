"""The writers: expressions as LaTeX for the sheet and as text that the sheet reads again."""

from sympy.core.function import AppliedUndef
from sympy.printing.latex import LatexPrinter, translate
from sympy.printing.precedence import PRECEDENCE
from sympy.printing.str import StrPrinter

CIFRAS = 6

# How the task that runs wants its numbers: a question with decimals is answered with decimals.
# While a differential equation is solved, its function is written y, not y(x).
# Its constants C1, C2… take another letter where the equation has those already.
ESTILO = {"decimal": False, "desnuda": False, "constante": "C", "cifras": CIFRAS}


def _griega(nombre):
    """The current i of a differential equation is i_ to the engine."""
    return translate(nombre.removesuffix("_"))


def _nombre(simbolo):
    """Names that clash with the engine's own carry a final underscore, which nobody should see."""
    if simbolo.name.endswith("_") and len(simbolo.name) > 1:
        return simbolo.name[:-1]
    return re.sub(r"^C(?=\d+$)", ESTILO["constante"], simbolo.name)


_PARTES = re.compile(r"([^\W\d_]+)(\d*)(?:_(\w+))?")
_SIGNOS_TEX = {"phi": "\\varphi", "eps": "\\varepsilon", "hbar": "\\hbar"}


def _nombre_tex(nombre):
    """A name as the sheet shows it: Greek letters by their sign, words upright, what follows "_" below."""
    partes = _PARTES.fullmatch(nombre)
    if not partes:
        return nombre.replace("_", "\\_")
    base, cifras, sub = partes.groups()
    if re.match(r"(?:Delta|Sigma)[^\W\d_]", base):
        signo = "\\Delta" if base[0] == "D" else "\\sum"
        return f"{signo} {_nombre_tex(nombre[5:])}"
    signo = _SIGNOS_TEX.get(base) or (_griega(base) if len(base) > 1 else base)
    escrita = f"\\mathrm{{{base}}}" if signo == base and len(base) > 1 else signo
    abajo = [re.sub(r"^frac(\d)(\d)$", r"\1/\2", t) for t in [cifras, *(sub or "").split("_")] if t]
    if abajo and abajo[-1] == "bar":
        abajo.pop()
        escrita = f"\\bar{{{escrita}}}"
    bajo = ",".join(abajo)
    return f"{escrita}_{{{bajo}}}" if bajo else escrita


def _cifras_de(numero):
    """A decimal with the digits that people read: 0.333333, 2.5, 1.2e-7."""
    texto = f"{float(numero):.{ESTILO['cifras']}g}"
    mantisa, _, exponente = texto.partition("e")
    if "." in mantisa:
        mantisa = mantisa.rstrip("0").rstrip(".")
    return mantisa, (int(exponente) if exponente else 0)


def _potencias(terminos, x):
    """The exponent of x in each term, or None when x is anywhere else: x + 2√x + 1, x² + 1/x."""
    exponentes = []
    for s in terminos:
        c, r = s.as_coeff_exponent(x)
        if c.has(x) or not r.is_Rational:
            return None
        exponentes.append(r)
    return exponentes


def _es_raiz(s):
    """A root of something with letters, whatever number multiplies it."""
    return any(f.is_Pow and f.exp == sp.Rational(1, 2) or isinstance(f, _Raiz) for f in sp.Mul.make_args(s)) and bool(s.free_symbols)


def _lugar(s):
    """Whole terms before fractions, and the short denominators first."""
    abajo = sp.Mul(*[f for f in sp.Mul.make_args(sp.fraction(s)[1]) if not isinstance(f, sp.exp)])
    return (1, len(str(abajo)), str(abajo)) if abajo.free_symbols else (0, 0, "")


def _ordena(terminos, expr):
    """The order of a blackboard: falling powers, 3 + √5, −b + √(b² − 4ac), 1/a + 1/b, and a positive term in front."""
    if expr.has(sp.Derivative):
        return sorted(terminos, key=lambda s: -max((d.derivative_count for d in s.atoms(sp.Derivative)), default=0))
    if expr.is_number:
        if expr.has(sp.I):
            return sorted(terminos, key=lambda s: s.has(sp.I))
        return sorted(terminos, key=lambda s: (s.could_extract_minus_sign(), not s.is_Rational))
    if expr.has(sp.I) and not any(s.is_Add for s in terminos):
        # 3 + b·i
        return sorted(terminos, key=lambda s: s.has(sp.I))
    if len(expr.free_symbols) == 1:
        if expr.is_polynomial():
            return terminos
        exponentes = _potencias(terminos, next(iter(expr.free_symbols)))
        terminos = [s for _, s in sorted(zip(exponentes, terminos, strict=True), key=lambda par: -par[0])] if exponentes else sorted(terminos, key=_lugar)
    elif len(terminos) == 2 and _es_raiz(terminos[0]) != _es_raiz(terminos[1]):
        return sorted(terminos, key=_es_raiz)
    else:
        terminos = sorted(terminos, key=_lugar)
    primero = next((k for k, s in enumerate(terminos) if not s.could_extract_minus_sign()), 0)
    return [terminos[primero], *terminos[:primero], *terminos[primero + 1 :]]


class _Latex(LatexPrinter):
    def __init__(self):
        super().__init__({"ln_notation": True, "mul_symbol": None, "fold_frac_powers": True, "inv_trig_style": "full"})

    def _as_ordered_terms(self, expr, order=None):
        terminos = super()._as_ordered_terms(expr, order=order)
        return terminos if self._settings["order"] == "none" else _ordena(terminos, expr)

    def _print__LogBase(self, expr, exp=None):
        base = "" if expr.args[1] == 10 else f"_{{{self._print(expr.args[1])}}}"
        return f"\\log{base}{f'^{{{exp}}}' if exp else ''}{{\\left({self._print(expr.args[0])} \\right)}}"

    def _print__Raiz(self, expr, exp=None):
        indice = "" if expr.args[1] == 2 else f"[{expr.args[1]}]"
        raiz = f"\\sqrt{indice}{{{self._print(expr.args[0])}}}"
        return f"\\left({raiz}\\right)^{{{exp}}}" if exp else raiz

    def _print_log(self, expr, exp=None):
        """ln|x| needs no parentheses. Only a question as it was typed still has the base inside."""
        if len(expr.args) == 2:
            return self._print__LogBase(expr, exp)
        dentro = self._print(expr.args[0])
        return f"\\ln{f'^{{{exp}}}' if exp else ''}" + (f" {dentro}" if isinstance(expr.args[0], sp.Abs) else f"{{\\left({dentro} \\right)}}")

    def _print__PotenciaEscrita(self, expr, exp=None):
        base, exponente = (self._print(a) for a in expr.args)
        return f"{base if expr.args[0] > 0 else f'\\left({base}\\right)'}^{{{exponente}}}"

    def _helper_print_standard_power(self, expr, template):
        """3·1,05ˣ: a base in braces is no number to the printer, which leaves out the sign before it."""
        return re.sub(r"^\{(\d+\{,\}\d+)\}", r"\1", super()._helper_print_standard_power(expr, template))

    def _print_Mul(self, expr):
        """k/2ᵏ, not 2⁻ᵏ·k."""
        bajan = [f for f in expr.args if f.is_Pow and f.base.is_Integer and f.exp.free_symbols and f.exp.could_extract_minus_sign()]
        if not bajan:
            return super()._print_Mul(expr)
        arriba, abajo = sp.fraction(sp.Mul(*[f for f in expr.args if f not in bajan]), exact=True)
        return f"\\frac{{{self._print(arriba)}}}{{{self._print(abajo * sp.Mul(*[1 / f for f in bajan]))}}}"

    def _print_ExpBase(self, expr, exp=None):
        """e^(−x²/2): a fraction up there is written on one line."""
        antes = self._settings["fold_short_frac"]
        abajo = sp.fraction(expr.args[0])[1]
        self._settings["fold_short_frac"] = abajo.is_Integer or abajo.is_Symbol
        potencia = f"e^{{{self._print(expr.args[0])}}}"
        self._settings["fold_short_frac"] = antes
        return self._do_exponent(potencia, exp)

    def _print_Symbol(self, expr, style="plain"):
        return _nombre_tex(_nombre(expr))

    def _print_Float(self, expr):
        mantisa, exponente = _cifras_de(expr)
        texto = mantisa.replace(".", "{,}")
        return f"{texto} \\cdot 10^{{{exponente}}}" if exponente else texto

    def _print_Derivative(self, expr):
        """A sought function has primes; anything else, d/dx."""
        veces = sum(n for _, n in expr.variable_count)
        if isinstance(expr.expr, AppliedUndef) and len(expr.expr.args) == 1 and veces <= 3:
            argumento = "" if ESTILO["desnuda"] else f"\\left({self._print(expr.expr.args[0])}\\right)"
            return f"{_griega(expr.expr.func.__name__)}{chr(39) * int(veces)}{argumento}"
        abajo = " ".join(f"d {self._print(v)}" + (f"^{{{n}}}" if n != 1 else "") for v, n in expr.variable_count)
        negativa = expr.expr.could_extract_minus_sign() and not expr.expr.is_Add
        dentro = f"\\left({self._print(expr.expr)}\\right)" if negativa else self.parenthesize(expr.expr, PRECEDENCE["Mul"], is_neg=False, strict=True)
        return f"\\frac{{d{f'^{{{veces}}}' if veces != 1 else ''}}}{{{abajo}}} {dentro}"

    def _print_Function(self, expr, exp=None):
        if isinstance(expr, AppliedUndef) and ESTILO["desnuda"] and len(expr.args) == 1 and expr.args[0].is_Symbol:
            return _griega(expr.func.__name__) + (f"^{{{exp}}}" if exp else "")
        if isinstance(expr, AppliedUndef):
            nombre = expr.func.__name__
            primas = len(nombre) - len(nombre.rstrip("'"))
            argumentos = ", ".join(self._print(a) for a in expr.args)
            return f"{_griega(nombre.rstrip(chr(39)))}{chr(39) * primas}{f'^{{{exp}}}' if exp else ''}\\left({argumentos}\\right)"
        return super()._print_Function(expr, exp)

    def _trig(self, nombre, expr, exp):
        potencia = f"^{{{exp}}}" if exp is not None else ""
        return f"\\operatorname{{{nombre}}}{potencia}{{\\left({self._print(expr.args[0])} \\right)}}"

    def _print_sin(self, expr, exp=None):
        return self._trig("sen", expr, exp)

    def _print_sinh(self, expr, exp=None):
        return self._trig("senh", expr, exp)

    def _print_asin(self, expr, exp=None):
        return self._trig("arcsen", expr, exp)

    def _print_asinh(self, expr, exp=None):
        return self._trig("arcsenh", expr, exp)

    def _print_sign(self, expr, exp=None):
        return self._trig("sgn", expr, exp)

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


class _EnLinea(StrPrinter):
    """The sheet reads it again: there log is decimal and E a letter."""

    def _as_ordered_terms(self, expr, order=None):
        return _ordena(super()._as_ordered_terms(expr, order=order), expr)

    def _print_Symbol(self, expr):
        return re.sub("^([Ll])amda", r"\1ambda", _nombre(expr))

    def _print__LogBase(self, expr):
        valor, base = (self._print(a) for a in expr.args)
        return f"log{base}({valor})" if base in ("2", "10") else f"ln({valor})/ln({base})"

    def _print__Raiz(self, expr):
        """∛x has a real value for every x on the sheet; x^(1/3) does not."""
        dentro, indice = (self._print(a) for a in expr.args)
        return f"{'sqrt' if indice == '2' else 'cbrt'}({dentro})" if indice in ("2", "3") else f"raizn({dentro}, {indice})"

    def _print_MatrixBase(self, expr):
        return "[" + "; ".join(", ".join(self._print(c) for c in fila) for fila in expr.tolist()) + "]"

    def _print_Piecewise(self, expr):
        partes = [p for valor, condicion in expr.args[:-1] for p in (condicion, valor)]
        ultimo, condicion = expr.args[-1]
        partes.extend([ultimo] if condicion == True else [condicion, ultimo])  # noqa: E712
        return f"trozos({', '.join(self._print(p) for p in partes)})"

    def _print_And(self, expr):
        return " and ".join(f"({self._print(a)})" for a in expr.args)

    def _print_Or(self, expr):
        return " or ".join(f"({self._print(a)})" for a in expr.args)

    def _print_Float(self, expr):
        mantisa, exponente = _cifras_de(expr)
        return f"{mantisa}e{exponente}" if exponente else mantisa

    def _print_log(self, expr):
        return f"ln({self.stringify(expr.args, ', ')})"

    def _print_ImaginaryUnit(self, _):
        return "i"

    def _print_Exp1(self, _):
        return "exp(1)"

    def _print_gamma(self, expr):
        return f"Gamma({self._print(expr.args[0])})"

    def _print_loggamma(self, expr):
        return f"lngamma({self._print(expr.args[0])})"

    def _print_Abs(self, expr):
        return f"abs({self._print(expr.args[0])})"


def en_decimales(e):
    """The expression with its numbers as decimals; whole numbers and exponents stay as they are."""
    if isinstance(e, sp.MatrixBase):
        return e.applyfunc(en_decimales)
    if isinstance(e, sp.Float) and abs(e) < 1e15 and float(e).is_integer():
        return sp.Integer(int(e))
    if isinstance(e, sp.Integer) and abs(e) >= 10**15:
        return sp.Float(e, 15)
    if not isinstance(e, sp.Basic) or isinstance(e, (sp.Integer, sp.Float)) or not e.args and not e.is_number:
        return e
    if isinstance(e, sp.Expr) and e.is_number:
        valor = sp.N(e, 15)
        # the charge of an electron is no 0
        entero_ = valor.is_Float and abs(valor - round(valor)) < 1e-12 * abs(valor) and abs(valor) < 1e15
        return sp.Integer(round(valor)) if entero_ else valor
    if e.is_Pow and e.exp.is_Rational:
        return en_decimales(e.base) ** e.exp
    return e.func(*[en_decimales(a) for a in e.args])


def _prepara(e):
    """What the writers do to every expression before they write it."""
    if isinstance(e, sp.MatrixBase):
        return e.applyfunc(_prepara)
    if not isinstance(e, sp.Basic) or isinstance(e, (sp.Integer, sp.Symbol)):
        return e
    if ESTILO["decimal"]:
        e = en_decimales(e)
    return _con_raices(_con_bases(e))


def a_latex(expresion):
    """LaTeX of an expression, a list of them, or a text left as it is."""
    if isinstance(expresion, str):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return ",\\; ".join(a_latex(e) for e in expresion)
    return _Latex().doprint(_prepara(expresion))


def _aplana(e):
    """Sums of sums and products of products as the one that was typed."""
    if not e.args:
        return e
    if e.is_Pow and e.base.is_Integer and e.exp.is_Integer and e.exp < -1:
        return _PotenciaEscrita(e.base, e.exp)
    partes = [_aplana(a) for a in e.args]
    if e.is_Add or e.is_Mul:
        # A fraction in a product stays together: 2/3 · 6/5.
        divide = any(p.is_Pow and p.exp == -1 for p in partes)
        partes = [q for p in partes for q in (p.args if p.func == e.func and (divide or not any(f.is_Pow and f.exp == -1 for f in p.args)) else [p])]
    return e.func(*partes)


def tal_cual(t, clave="expresion"):
    """LaTeX of a question as it was typed, which reading it would already have worked out: 3/4 + 5/6, 1/√2."""

    def escribe():
        with sp.evaluate(False):
            e = _aplana(lee(t.get(clave), t))
            if ESTILO["decimal"]:
                exponentes = {p.exp for p in e.atoms(sp.Pow)}
                e = e.xreplace({r: sp.Float(r, 15) for r in e.atoms(sp.Rational) - exponentes if not r.is_Integer})
        escritor = _Latex()
        escritor._settings["order"] = "none"
        return None if e.has(sp.Piecewise) else escritor.doprint(e)

    return intenta(1, escribe) or a_latex(lee(t.get(clave), t))


def a_texto(expresion):
    """Plain text of an expression, which the sheet and the reader of this engine both read."""
    if isinstance(expresion, str):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return ", ".join(a_texto(e) for e in expresion)
    return _EnLinea().doprint(_prepara(expresion))


def a_exacta(expresion):
    """The same with every digit, for whoever goes on calculating with it."""
    ESTILO["cifras"] = 15
    try:
        return a_texto(expresion)
    finally:
        ESTILO["cifras"] = CIFRAS


_ALTOS = str.maketrans("0123456789", "⁰¹²³⁴⁵⁶⁷⁸⁹")


def legible(expresion):
    """Text for a sentence: 2x² − 1 instead of 2*x**2 - 1."""
    texto = re.sub(r"\*\*(\d+)", lambda m: m[1].translate(_ALTOS), a_texto(expresion))
    texto = re.sub(r"(?<=\d)\*(?=[^\W\d(])", "", texto).replace("sqrt(", "√(").replace("sin(", "sen(")
    texto = re.sub(r"(?<=\d)\.(?=\d)", ",", texto).replace("lambda", "λ")
    texto = re.sub(r"\be\^\((\w)\)", r"e^\1", re.sub(r"\bexp\(", "e^(", texto))
    return texto.replace("**", "^").replace("*", "·").replace("-", "−").replace("pi", "π").replace("oo", "∞")


def presenta(expresion, t):
    """An answer in the manner of its question: written with decimals, it comes back with decimals."""
    if not t.get("_decimal"):
        return expresion
    if isinstance(expresion, (list, tuple)):
        return [presenta(e, t) for e in expresion]
    return en_decimales(expresion)


def numero(expresion):
    """The value as a plain number, or None when it has none."""
    try:
        valor = complex(sp.N(expresion, 17))
    except (TypeError, ValueError, AttributeError, OverflowError):
        return None
    return valor.real if abs(valor.imag) <= 1e-13 * max(1.0, abs(valor.real)) else None


def igual(*partes):
    """LaTeX of a chain of equalities. Texts go as they are."""
    return " = ".join(a_latex(p) for p in partes)


def suma_latex(terminos):
    """The terms in the order given, which the printer would change."""
    texto = " + ".join(a_latex(t) for t in terminos) or "0"
    return texto.replace("+ - ", "- ").replace("+ -", "- ")


def entre_parentesis(e):
    """LaTeX of a factor: sums and negative numbers in parentheses."""
    texto = a_latex(e)
    return f"\\left({texto}\\right)" if getattr(e, "is_Add", False) or texto.startswith("-") else texto


def decimal(valor, cifras=CIFRAS):
    """A number as LaTeX with the digits that were asked for."""
    texto = f"{float(valor):.{cifras}g}"
    mantisa, _, exponente = texto.partition("e")
    mantisa = (mantisa.rstrip("0").rstrip(".") if "." in mantisa else mantisa).replace(".", "{,}")
    return f"{mantisa} \\cdot 10^{{{int(exponente)}}}" if exponente else mantisa


def _peso(e):
    """What it costs to write and to read: fractions inside fractions cost most."""
    anidadas = 0
    for parte in sp.preorder_traversal(e):
        if parte.is_Mul:
            bases = [f.as_base_exp()[0] for f in parte.args]
            anidadas += len(bases) - len(set(bases))
            # x/3 − 1 as a factor is worse than (x − 3)/3.
            anidadas += any(s.as_coeff_Mul()[0].is_Rational and s.as_coeff_Mul()[0].q > 1 for f in parte.args if f.is_Add for s in f.args)
        if parte.is_Mul and sp.fraction(parte)[1] != 1:
            sumas = [f for f in parte.args if f.is_Add or (f.is_Pow and f.base.is_Add)]
            anidadas += sum(sp.fraction(s)[1].has(sp.Symbol) for f in sumas for s in sp.Add.make_args(f if f.is_Add else f.base))
    return sp.count_ops(e, visual=False) + 4 * anidadas, len(str(e))


def mas_corta(*candidatas):
    """The expression that takes least to write; the first of several equal ones."""
    return min((c for c in candidatas if c is not None), key=_peso)
