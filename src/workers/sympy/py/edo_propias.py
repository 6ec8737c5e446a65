"""Differential equations that are solved here, by the formula of their kind: quick, and without cases that nobody asked for."""


def _constante(k=1):
    return sp.Symbol(f"C{k}", real=True)


def _en_forma_normal(e, x, y):
    """y′ = f(x, y) with y as a plain letter."""
    derivada = sp.solve(e, y.diff(x))
    if len(derivada) != 1:
        return None, None
    u = sp.Symbol(str(y.func), real=True)
    return derivada[0].subs(y, u), u


def _factor_integrante(f, u, x):
    """P, Q, μ and ∫μQ of y′ + P·y = Q."""
    p, q = sp.expand(-sp.diff(f, u)), sp.simplify(f.subs(u, 0))
    p = mas_corta(p, sp.factor(p))
    exponente = primitiva(p, x)[0] if p != 0 else sp.Integer(0)
    mu = sp.simplify(sp.exp(exponente.replace(sp.Abs, lambda a: a)))
    derecha = mas_corta(sp.simplify(mu * q), mu * q)
    return p, q, mu, derecha, (primitiva(derecha, x)[0] if derecha != 0 else sp.Integer(0))


def _lineal_propia(e, x, y):
    f, u = _en_forma_normal(e, x, y)
    _, _, mu, _, integral = _factor_integrante(f, u, x)
    if integral is None:
        return None
    solucion = _constante() / mu + sp.simplify(integral / mu)
    return ([solucion], None) if _cumple(e, y, solucion) else None


def _cuadratica_autonoma(e, x, y):
    """y′ = c + b·y + a·y²: growth with a ceiling, and a fall with friction. Its letters measure something."""
    f, u = _en_forma_normal(e, x, y)
    if f.has(x) or not f.is_polynomial(u) or sp.degree(f, u) != 2:
        return None
    a, b, c = (k.subs({s: sp.Symbol(s.name, positive=True) for s in k.free_symbols}) for k in sp.Poly(f, u).all_coeffs())
    C = _constante()
    if c == 0 and b != 0:
        soluciones = [sp.simplify(-b / a) / (1 + C * sp.exp(-b * x))]
    elif b == 0 and (c / a).is_negative:
        techo = sp.sqrt(-c / a)
        angulo = sp.simplify(-a * techo) * x + C
        soluciones = [techo * sp.tanh(angulo), techo / sp.tanh(angulo)]
    elif b == 0 and (c / a).is_positive:
        escala = sp.sqrt(c / a)
        soluciones = [escala * sp.tan(sp.simplify(a * escala) * x + C)]
    else:
        return None
    reales = {s: sp.Symbol(s.name, real=True) for s in set().union(*[k.free_symbols for k in (a, b, c)])}
    return [s.subs(reales) for s in soluciones], None


def _exponente_bernoulli(f, u):
    """n of y′ = P·y + Q·yⁿ."""
    f = sp.expand(f)
    resto = sp.simplify(f - f.coeff(u, 1) * u)
    return sp.simplify(u * sp.diff(resto, u) / resto)


def _partes_exactas(e, x, y):
    """M and N of M dx + N dy = 0, with y as a plain letter."""
    u = sp.Symbol(str(y.func), real=True)
    e = sp.expand(sp.fraction(sp.together(e))[0])
    return e.subs(y.diff(x), 0).subs(y, u), sp.diff(e, y.diff(x)).subs(y, u), u


def _es_exacta(e, x, y):
    m, n, u = _partes_exactas(e, x, y)
    return not n.has(sp.Derivative) and es_cero(sp.diff(m, u) - sp.diff(n, x))


def _exacta_propia(e, x, y):
    """F(x, y) = C out of the two integrals, with y alone where that takes a square root at most."""
    if not _es_exacta(e, x, y):
        return None
    m, n, u = _partes_exactas(e, x, y)
    f = sp.integrate(m, x)
    f += sp.integrate(sp.simplify(n - sp.diff(f, u)), u)
    if f.has(sp.Integral):
        return None
    implicita = sp.Eq(sp.expand(f).subs(u, y), _constante(), evaluate=False)
    despejable = f.is_polynomial(u) and sp.degree(f, u) <= 2
    buenas = [s for s in (_despeja_funcion(implicita, y) if despejable else []) if _cumple(e, y, s)]
    return buenas, None if buenas else implicita


def variacion(e, x, y):
    """y″ + p·y′ + q·y = g by variation of the constants: the solution and its steps, or None."""
    e = sp.expand(e / sp.expand(e).coeff(y.diff(x, 2)))
    p, q = e.coeff(y.diff(x)), e.subs(y.diff(x, 2), 0).subs(y.diff(x), 0).coeff(y)
    g = sp.simplify(-(e - y.diff(x, 2) - p * y.diff(x) - q * y))
    if sp.ode_order(e, y) != 2 or p.has(x) or q.has(x) or g.has(y):
        return None
    general = sp.dsolve(y.diff(x, 2) + p * y.diff(x) + q * y, y, hint="nth_linear_constant_coeff_homogeneous").rhs
    c1, c2 = _constantes_de(general)
    y1, y2 = (sp.expand(general).coeff(c) for c in (c1, c2))
    wronskiano = sp.simplify(y1 * y2.diff(x) - y2 * y1.diff(x))
    u1, u2 = (primitiva(sp.simplify(f * g / wronskiano), x)[0] for f in (-y2, y1))
    if u1 is None or u2 is None:
        return None
    particular = sp.simplify(u1 * y1 + u2 * y2)
    pasos = [
        paso("Dos soluciones de la homogénea", f"{igual('y_1', y1)},\\quad {igual('y_2', y2)}"),
        paso("Su wronskiano", igual("W", "y_1 y_2' - y_2 y_1'", wronskiano)),
        paso("Variación de las constantes", f"{igual('u_1', '-\\int \\frac{y_2\\, g}{W}', u1)},\\quad {igual('u_2', '\\int \\frac{y_1\\, g}{W}', u2)}"),
        paso("Una solución particular", igual("y_p", "u_1 y_1 + u_2 y_2", particular)),
    ]
    return _constante(1) * y1 + _constante(2) * y2 + particular, pasos


def _por_variacion(e, x, y):
    hecha = variacion(e, x, y)
    return ([hecha[0]], None) if hecha else None


_PROPIAS_EDO = {
    "1st_linear": _lineal_propia, "separable": _cuadratica_autonoma, "1st_exact": _exacta_propia,
    "nth_linear_constant_coeff_variation_of_parameters": _por_variacion,
}  # fmt: skip


