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


def partes_de(e, z, u, v):
    """What has to be 0 for e = 0 with z = u + iv: its real and its imaginary part, with every modulus as a root."""

    # a modulus inside another one is the larger expression
    modulos = {m: sp.Dummy(real=True) for m in sorted(e.atoms(sp.Abs), key=sp.count_ops, reverse=True)}
    e = e.xreplace(modulos).subs(z, u + sp.I * v)
    raices = {}
    for m, r in modulos.items():
        real, imaginaria = sp.expand(m.args[0].subs(z, u + sp.I * v), complex=True).as_real_imag()
        raices[r] = sp.sqrt(sp.expand(real**2 + imaginaria**2))
    return [parte.xreplace(raices) for parte in sp.expand(e, complex=True).as_real_imag()]


def _sin_raices(f):
    """The factors of a polynomial that is 0 wherever f is; None where there is none."""
    from sympy.solvers.solvers import unrad

    f = sp.fraction(sp.together(f))[0]
    libre = unrad(f) if any(p.exp == sp.Rational(1, 2) for p in f.atoms(sp.Pow)) else (f, [])
    if not libre or libre[1] or not libre[0].is_polynomial():
        return None
    return [g for g, _ in sp.factor_list(libre[0])[1]]


def _circunferencia(g, u, v):
    """Centre and squared radius of u² + v² + … = 0; None for any other curve."""
    p = sp.Poly(g, u, v)
    a = p.coeff_monomial(u**2)
    if p.total_degree() != 2 or a != p.coeff_monomial(v**2) or p.coeff_monomial(u * v) != 0:
        return None
    centro = [-p.coeff_monomial(s) / (2 * a) for s in (u, v)]
    return centro[0] + sp.I * centro[1], sp.simplify(sum(c**2 for c in centro) - p.coeff_monomial(1) / a)


def _curva(f, u, v):
    """The points of the plane where f is 0: what they are called, and z with a letter that runs through them; None for what has no name."""
    factores = None if f.free_symbols - {u, v} else explora(4, _sin_raices, f)
    if factores is None:
        return None
    a, b, t = sp.symbols("a b t", real=True)
    curvas = []
    for g in factores:
        circulo = _circunferencia(g, u, v)
        if circulo and circulo[1].is_positive:
            centro, radio = circulo[0], sp.sqrt(circulo[1])
            nombre, z = f"la circunferencia de centro {legible(centro)} y radio {legible(radio)}", centro + radio * sp.exp(sp.I * t)
        elif circulo and circulo[1] != 0:
            continue
        elif circulo:
            nombre, z = "", circulo[0]
        elif sp.Poly(g, u, v).total_degree() == 1:
            nombre, z = "una recta", sp.expand(sp.solve(g, u)[0].subs(v, b) + sp.I * b) if g.has(u) else a + sp.I * sp.solve(g, v)[0]
        else:
            return None
        # squares bring in what the equation leaves out
        puntos = [sp.N(z.subs({a: k, b: k, t: k})).as_real_imag() for k in (0.3, 1.9, 4.4)]
        if all(abs(complex(f.subs({u: x, v: y}))) < 1e-9 for x, y in puntos):
            curvas.append((nombre, z))
    return curvas


def _en_el_plano(e, z):
    """|z − i| = 2 holds on a whole curve: what is known of it, and its equation. None where e = 0 asks for single numbers."""
    u, v = sp.symbols("x y", real=True)
    real, imaginaria = partes_de(e, z, u, v)
    f = real + imaginaria
    return (_curva(f, u, v), f) if 0 in (real, imaginaria) and f != 0 else None


def _responde_curva(t, izquierda, derecha, z, curvas, f):
    pasos = [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha)), paso(f"Con {legible(z)} = x + yi", igual(f, 0))]
    if not curvas:
        return sin_solucion(pasos, "Ningún número complejo cumple la ecuación.", izquierda, derecha)
    nombres = [nombre for nombre, _ in curvas if nombre]
    nota = f"Es {' y '.join(nombres)}." if nombres else None
    return responde_soluciones(t, z, [(w, 0) for _, w in curvas], pasos, izquierda, derecha, nota=nota, matiza=bool(nombres))


def con_las_complejas(respuesta, e, x):
    """Of |z| = 1 the real solutions are two, and whoever means a complex z has to know that there are more."""
    if not (x.is_real and x.name == "z" and e.has(sp.Abs) and e.free_symbols == {x} and respuesta["ok"]):
        return respuesta
    z = sp.Symbol("z")
    curvas, _ = intenta(3, lambda: _en_el_plano(e.subs(x, z), z)) or ([], None)
    nombres = ["toda una curva"] if curvas is None else [nombre for nombre, _ in curvas if nombre]
    nota = f"Si z es un número complejo, hay más: {' y '.join(nombres)}."
    return {**respuesta, "nota": nota, "matiza": True} if nombres else respuesta


def resuelve_en_complejos(t, izquierda, derecha, x):
    """
    The answer to an equation that asks for complex numbers: there is an i in it, or its letter is z. None when it doesn't, or
    when they are all real.
    """
    e = izquierda - derecha
    if not x.is_real and e.free_symbols == {x} and (hallada := explora(8, _en_el_plano, e, x)) and hallada[0] is not None:
        return _responde_curva(t, izquierda, derecha, x, *hallada)
    if e.free_symbols != {x} or not (e.has(sp.I) or x.name == "z"):
        return None
    p = _polinomio_complejo(e, x)
    raices = explora(6, _raices_complejas, p) if p else None
    raices = [r for r in raices or [] if not sp.fraction(sp.together(e))[1].subs(x, r).is_zero]
    if not raices or all(numero(r) is not None for r in raices):
        return None
    pasos = [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha)), *_en_forma_polar(p)]
    return responde_soluciones(t, x, [(r, 0) for r in raices], pasos, izquierda, derecha)
