"""Real numbers, fast: what checks the exact answers and finds those that have no exact form."""

import math

from mpmath import fp
from sympy.core.function import AppliedUndef

_NAN = float("nan")

# Functions of the written code that the module "math" lacks.
_PROPIAS = {
    "sign": lambda x: float((x > 0) - (x < 0)),
    "Heaviside": lambda x, medio=0.5: 1.0 if x > 0 else 0.0 if x < 0 else medio,
    "DiracDelta": lambda *_: 0.0,
    "factorial": lambda x: fp.gamma(x + 1) if x >= 0 else _NAN,
    **{n: getattr(fp, n) for n in ("besselj", "bessely", "besseli", "besselk", "airyai", "airybi", "legendre", "hermite",
                                   "laguerre", "zeta", "digamma", "erfi", "ei", "li")},
    "Si": fp.si, "Ci": fp.ci, "Ei": fp.ei, "LambertW": lambda x, k=0: fp.lambertw(x, k),
    "fresnels": fp.fresnels, "fresnelc": fp.fresnelc, "binomial": fp.binomial,
}  # fmt: skip


def funcion_real(e, *letras):
    """The expression as a function of floats: NaN where it has no finite real value."""
    if e.has(AppliedUndef) or e.free_symbols - set(letras):
        raise Falla("La expresión tiene letras sin valor, y hace falta un número.")
    compilada = sp.lambdify(letras, e, modules=[_PROPIAS, "math"], dummify=True, cse=True)

    def f(*valores):
        try:
            y = compilada(*valores)
            if isinstance(y, complex):
                if abs(y.imag) > 1e-12 * max(1.0, abs(y.real)):
                    return _NAN
                y = y.real
            y = float(y)
        except (ValueError, ZeroDivisionError, OverflowError, TypeError):
            return _NAN
        return y if math.isfinite(y) else _NAN

    return f


def malla(a=None, b=None, n=1500):
    """Where to look for zeros: evenly between two ends, or over the whole line, close near 0 and wide far away."""
    n = round(n * max(1, BUSQUEDA.paciencia))
    if a is not None and b is not None:
        return [a + (b - a) * k / n for k in range(n + 1)]
    # Steps that are no round numbers: a zero at a sample of a symmetric function would be met twice.
    cerca = [-20 + 40 * (k + 0.37) / n for k in range(n)]
    lejos = [1.37 * math.sinh(u * 0.02) for u in range(135, 900)]
    return sorted([*cerca, *lejos, *[-x for x in lejos]])


def mallas_extremas():
    """What lies between the samples of the whole line and 0, and what beyond them: 6·10⁻⁶ and e⁵⁰ are solutions too."""
    paso_ = 1 + 0.31 / max(1, BUSQUEDA.paciencia)
    cerca = [0.0173 * paso_**-k for k in range(int(28 / math.log(paso_)))]
    cerca += [cerca[-1] * 1.97**-k for k in range(1, 970)]
    lejos = [4.4e7 * 1.97**k for k in range(1010)]
    return [[signo * v for v in lado] for lado in (cerca, lejos) for signo in (-1, 1)]


def _biseca(f, a, fa, b):
    for _ in range(200):
        m = (a + b) / 2
        if m in (a, b):
            break
        fm = f(m)
        if fm == 0:
            return m
        if (fm > 0) == (fa > 0):
            a, fa = m, fm
        else:
            b = m
    return (a + b) / 2


def _minimo(f, a, b):
    """Where |f| is least between two points, by golden sections."""
    g = (math.sqrt(5) - 1) / 2
    c, d = b - g * (b - a), a + g * (b - a)
    fc, fd = abs(f(c)), abs(f(d))
    for _ in range(80):
        if fc < fd:
            b, d, fd = d, c, fc
            c = b - g * (b - a)
            fc = abs(f(c))
        else:
            a, c, fc = c, d, fd
            d = a + g * (b - a)
            fd = abs(f(d))
    return (a + b) / 2


def ceros(f, xs, menor=1.0):
    """
    The zeros of f that the samples show: changes of sign that are no poles, and points that touch the axis. `menor`: what
    is smaller counts as large as that where two of them are told apart.
    """
    ys = [f(x) for x in xs]
    raices = []
    for k in range(1, len(xs)):
        x0, x1, y0, y1 = xs[k - 1], xs[k], ys[k - 1], ys[k]
        if y0 == 0:
            # A whole row of zeros is a number too small to be written, or a stretch.
            if y1 != 0 and (k == 1 or ys[k - 2] != 0):
                raices.append(x0)
        elif y0 * y1 < 0:
            r = _biseca(f, x0, y0, x1)
            if abs(f(r)) <= max(abs(y0), abs(y1)):
                raices.append(r)
        elif k + 1 < len(xs) and y1 * ys[k + 1] > 0 and abs(y1) <= min(abs(y0), abs(ys[k + 1])) and y0 * y1 > 0:
            r = _minimo(f, x0, xs[k + 1])
            if abs(f(r)) <= 1e-10 * max(abs(y0), abs(ys[k + 1])):
                raices.append(r)
    if ys and ys[-1] == 0 and (len(ys) == 1 or ys[-2] != 0):
        raices.append(xs[-1])
    unicas = []
    for r in raices:
        if not unicas or abs(r - unicas[-1]) > 1e-7 * max(menor, abs(r)):
            unicas.append(r)
    return unicas


def es_cero(e):
    """Whether an expression is 0: by numbers at several points first, which is fast, and only then by algebra."""
    e = sp.sympify(e)
    if e.is_zero or e.has(sp.oo, -sp.oo, sp.zoo, sp.nan):
        return bool(e.is_zero)
    letras = sorted(e.free_symbols, key=lambda s: s.name)
    vistos = 0
    for k in range(6):
        punto = {s: sp.Float(0.37 + 0.81 * ((k * 7 + j * 5) % 11) / 3, 30) for j, s in enumerate(letras)}
        try:
            valor, tamano = complex(e.evalf(25, subs=punto, maxn=30)), _tamano(e, punto)
        except (TypeError, ValueError, ZeroDivisionError, OverflowError):
            continue
        if valor != valor:
            continue
        if abs(valor) > 1e-12 * max(1.0, tamano):
            return False
        vistos += 1
        if vistos == 3 or not letras:
            return True
    return vistos > 0 or sp.simplify(e) == 0


def _tamano(e, punto):
    """How large the terms are that cancel in a sum."""
    terminos = e.args if e.is_Add else [e]
    return max((abs(complex(s.evalf(10, subs=punto))) for s in terminos), default=1.0)


def tiende(e, x, p, lado="+"):
    """The limit of an expression. The solver takes 2ˣ for endless on the left too, and exponentials for what they are."""

    def de_numero(q):
        return q.is_Pow and q.base.is_number and q.base.is_positive and q.exp.has(x)

    return sp.limit(e.replace(de_numero, lambda q: sp.exp(q.exp * sp.log(q.base))), x, p, lado)


def raices_reales(e, x):
    """Odd roots of what may be negative, as the real numbers that they are on the sheet: ∛(−8) is −2."""

    def real(p):
        exponente = p.exp
        valor = sp.Abs(p.base) ** exponente
        return valor * sp.sign(p.base) if exponente.p % 2 else valor

    def impar(p):
        return p.is_Pow and p.exp.is_Rational and p.exp.q % 2 == 1 and p.exp.q > 1 and p.has(x) and not p.base.is_nonnegative

    return e.replace(impar, real)


def exacto(valor, holgura=1e-9):
    """The fraction or the part of π that a float stands for, when a short one does; else the float."""
    for unidad in (sp.Integer(1), sp.pi):
        cociente = valor / float(unidad)
        fraccion = sp.Rational(cociente).limit_denominator(1000)
        lejos = abs(cociente - float(fraccion))
        if lejos <= 4e-15 * max(1.0, abs(cociente)) or (lejos < holgura and fraccion.q <= 24):
            return fraccion * unidad
    return sp.Float(valor, 17)


def cero_exacto(f, x, r):
    """The exact zero of f that a float stands for, or None."""
    # A zero where the function is flat is known to few digits.
    candidatos = [exacto(r, 1e-6), exacto(r / math.e, 1e-6) * sp.E, exacto(r, 1e-4)]
    # a float beyond 2⁵³ is a whole number, and a very small one near 0, whatever it stands for
    grande, chico = abs(r) > 1e15, 0 < abs(r) < 1e-5
    buenos = (v for v in candidatos if not v.has(sp.Float) and not (chico and v == 0 and not _toca_cero(f, x)) and es_cero(f.subs(x, v)))
    return next((v for v in buenos if not grande or abs(f.subs(x, v).evalf(60)) < 1e-40), None)


def _toca_cero(f, x):
    """Whether f is 0 at 0, and not only small there."""
    en_cero = f.subs(x, 0)
    return not en_cero.has(sp.nan, sp.zoo, sp.oo) and (en_cero == 0 or abs(en_cero.evalf(60)) < 1e-40)


def afinado(f, x, r):
    """A zero with the digits that floats could not tell apart: of e^x = 1 + 10⁻¹³ they know three."""
    import mpmath

    try:
        with mpmath.workdps(40):
            fino = float(mpmath.findroot(sp.lambdify(x, f, "mpmath", dummify=True), (mpmath.mpf(r), mpmath.mpf(r) * 1.0001)))
    except (ValueError, ZeroDivisionError, TypeError, OverflowError):
        return r
    return fino if abs(fino - r) < 0.1 * abs(r) else r


def confirmado(f, x, r, menor=1.0):
    """Whether a zero that was found with floats is one with thirty digits too."""
    talla = max(menor, abs(r))
    try:
        # Of a flat zero only a wider look shows that it is one.
        for cerca in (1e-6 * talla, 1e-2 * min(1.0, talla)):
            a, b, c = (f.evalf(30, subs={x: sp.Float(v, 30)}) for v in (r - cerca, r + cerca, r))
            # The signs differ beside a jump and a pole too, but there the value between them is no smaller.
            # and e^(1/x), which fades away towards 0, is smaller there than on one side only
            grande = min(abs(a), abs(b)) if a * b > 0 else max(abs(a), abs(b))
            if abs(c) <= (0.5 if a * b < 0 else 1e-3) * grande != 0:
                return True
        return False
    except (TypeError, ValueError):
        # Beside the zero there is no real value, as in √x: the float is all there is.
        return True
