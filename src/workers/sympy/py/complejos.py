"""Equations whose solutions are complex numbers."""

_LEGIBLE = 20


def _raices_complejas(p):
    """Every root of a polynomial: exact where that can be read, else as decimals."""
    exactas = sp.roots(p) if p.degree() <= 8 else {}
    if p.free_symbols - set(p.gens):
        return list(exactas)
    legibles = sum(exactas.values()) == p.degree() and all(sp.count_ops(r) < _LEGIBLE for r in exactas)
    raices = list(exactas) if legibles else [sp.N(r, 15, chop=True) for r in p.nroots()]
    return sorted(raices, key=lambda r: tuple(round(float(v), 9) for v in sp.N(r).as_real_imag()))


def _polinomio_complejo(e, x):
    """What has to be zero, in a letter that need not be real; None when it is no polynomial."""
    z = sp.Symbol(x.name)
    arriba = sp.fraction(sp.together(e))[0].subs(x, z)
    return sp.Poly(arriba, z) if arriba.is_polynomial(z) and arriba.has(z) else None


def _complejas(e, x):
    """The solutions of a polynomial that has no real ones."""
    p = _polinomio_complejo(e, x)
    halladas = _raices_complejas(p) if p else []
    # A real one that comes up only here is one that the equation itself leaves out.
    return halladas if e.free_symbols - {x} else [r for r in halladas if numero(r) is None]


def _en_forma_polar(p):
    """zⁿ = w, step by step: its modulus and its angle, and the turns that give the others. None for any other."""
    n = p.degree()
    if n < 2 or len(p.terms()) != 2 or p.eval(0) == 0:
        return []
    w = sp.simplify(-p.eval(0) / p.LC())
    modulo, angulo = sp.simplify(sp.Abs(w)), sp.arg(w) * 180 / sp.pi
    grados = a_latex(sp.simplify(angulo)) if sp.simplify(angulo).is_Rational else decimal(numero(angulo), 6)
    z = a_latex(p.gen)
    raiz = a_latex(modulo ** sp.Rational(1, n))
    vueltas = f"\\frac{{{grados}° + 360°k}}{{{n}}}"
    return [
        paso("Módulo y argumento", f"{z}^{{{n}}} = {a_latex(w)} = {a_latex(modulo)}_{{{grados}°}}"),
        paso(f"Las {n} raíces", f"{z}_k = {raiz}_{{{vueltas}}},\\quad k = 0, \\ldots, {n - 1}"),
    ]


def resuelve_en_complejos(t, izquierda, derecha, x):
    """
    The answer to an equation that asks for complex numbers: there is an i in it, or its letter is z. None when it doesn't, or
    when they are all real.
    """
    e = izquierda - derecha
    if e.free_symbols != {x} or not (e.has(sp.I) or x.name == "z"):
        return None
    p = _polinomio_complejo(e, x)
    raices = explora(6, _raices_complejas, p) if p else None
    raices = [r for r in raices or [] if not sp.fraction(sp.together(e))[1].subs(x, r).is_zero]
    if not raices or all(numero(r) is not None for r in raices):
        return None
    pasos = [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha)), *_en_forma_polar(p)]
    return responde_soluciones(t, x, [(r, 0) for r in raices], pasos, izquierda, derecha)
