"""Laplace and Fourier transforms and their inverses, by the rules of the table."""


def _letras_transformada(t, entra, sale):
    t["variable"], t["salida"] = t.get("variable") or entra, t.get("salida") or sale
    if t["variable"] == t["salida"]:
        raise Falla("Las dos variables de la transformada tienen que ser distintas.")
    return variable(t), variable(t, "salida")


def _derivada_laplace(e, x, s):
    """s²Y − s·y(0) − y′(0) for y″, and the same for any order."""
    y = e.expr if isinstance(e, sp.Derivative) else e
    n = sum(k for _, k in e.variable_count) if isinstance(e, sp.Derivative) else 0
    Y = sp.Function(str(y.func).upper())(s)
    iniciales = [sp.Function(str(y.func) + "'" * k)(0) for k in range(n)]
    return s**n * Y - sum(s ** (n - 1 - k) * v for k, v in enumerate(iniciales))


def _escalon(factores, x):
    """θ(t − a) among the factors, and where it begins."""
    for f in factores:
        if isinstance(f, sp.Heaviside) and sp.expand(f.args[0] - x).is_number | (not sp.expand(f.args[0] - x).has(x)):
            return f, -sp.expand(f.args[0] - x)
    return None, None


def _laplace_termino(e, x, s, pasos):
    """The transform of one term, through the rule that fits it."""
    constante, resto = e.as_independent(x, as_Add=False)
    if constante != 1 and not resto.has(AppliedUndef):
        return constante * _laplace_termino(resto, x, s, pasos)
    if resto.has(AppliedUndef):
        return constante * _derivada_laplace(resto, x, s) if isinstance(resto, (sp.Derivative, AppliedUndef)) else None
    factores = sp.Mul.make_args(resto)
    salto, a = _escalon(factores, x)
    if salto is not None and not a.is_negative and not (len(factores) == 1 and a == 0):
        dentro = sp.expand(sp.expand_trig((resto / salto).subs(x, x + a)))
        pasos.append(paso("Escalón: θ(t − a)·g(t) da e^(−as)·ℒ{g(t + a)}", igual(f"g({a_latex(x + a)})", dentro)))
        return sp.exp(-a * s) * laplace_de(dentro, x, s, pasos)
    potencia = next((f for f in factores if f == x or (f.is_Pow and f.base == x and f.exp.is_Integer and f.exp > 0)), None)
    if potencia is not None and len(factores) > 1 and not resto.has(sp.exp):
        n = 1 if potencia == x else int(potencia.exp)
        F = laplace_de(resto / potencia, x, s, pasos)
        pasos.append(paso("Multiplicar por t es derivar: ℒ{t·f} = −F′(s)", igual("F", F)))
        return sp.factor((-1) ** n * sp.diff(F, s, n))
    exponencial = next((f for f in factores if isinstance(f, sp.exp) and sp.diff(f.args[0], x, 2) == 0), None)
    if exponencial is not None and len(factores) > 1:
        a = sp.diff(exponencial.args[0], x)
        F = laplace_de(resto / exponencial, x, s, pasos)
        pasos.append(paso(f"Multiplicar por e^(at) desplaza: s pasa a ser {legible(s - a)}", igual("F", F)))
        return F.subs(s, s - a) * sp.exp(exponencial.args[0].subs(x, 0))
    tabla = sp.laplace_transform(resto, x, s, noconds=True)
    if tabla.has(sp.LaplaceTransform, *_ILEGIBLES):
        return None
    pasos.append(paso("De la tabla", f"\\mathcal{{L}}\\left\\{{{a_latex(resto)}\\right\\}} = {a_latex(tabla)}"))
    return tabla


def laplace_de(f, x, s, pasos):
    """Term by term. A transform that cannot be written ends it in words."""
    terminos = [_laplace_termino(e, x, s, pasos) for e in sp.Add.make_args(sp.expand(f.replace(sp.sinh, _senh).replace(sp.cosh, _cosh)))]
    if any(v is None for v in terminos):
        raise Falla("El motor no conoce la transformada de Laplace de esa función.")
    return sp.Add(*terminos)


def _senh(u):
    return sp.sinh(u) if u.has(sp.Symbol) and len(u.free_symbols) == 1 else (sp.exp(u) - sp.exp(-u)) / 2


def _cosh(u):
    return sp.cosh(u) if len(u.free_symbols) == 1 else (sp.exp(u) + sp.exp(-u)) / 2


def _retrasos(F, s):
    """F as a sum of R(s)·e^(−as): each R under its a."""
    partes = {}
    for termino in sp.Add.make_args(F):
        arriba, abajo = sp.fraction(termino, exact=True)
        for sumando in sp.Add.make_args(sp.expand(arriba, power_exp=False)):
            a, resto = sp.Integer(0), sumando / abajo
            for f in sp.Mul.make_args(sumando):
                if isinstance(f, sp.exp) and f.has(s) and sp.diff(f.args[0], s, 2) == 0:
                    a, resto = a - sp.diff(f.args[0], s), resto / f * sp.exp(f.args[0].subs(s, 0))
            partes[a] = partes.get(a, 0) + resto
    return partes


def _junta_transformada(F, s):
    """One fraction for each delay."""
    if F.has(AppliedUndef):
        buscadas = [f for f in F.atoms(AppliedUndef) if f.has(s)]
        return sp.collect(sp.expand(F), buscadas)
    return sp.Add(*[_una_fraccion(R) * sp.exp(-a * s) for a, R in _retrasos(F, s).items()])


def _una_fraccion(R):
    """(s² − 4)/(s² + 4)²: the numerator worked out, the denominator in its factors."""
    junta = sp.factor(sp.together(R))
    arriba, abajo = sp.fraction(junta)
    return mas_corta(R, junta, sp.expand(arriba) / abajo)


def _responde_transformada(letra, f, resultado, pasos, nota=None):
    pregunta = f"\\mathcal{{{letra[0]}}}{letra[1:]}\\left\\{{{a_latex(f)}\\right\\}}"
    return responde_a({}, pregunta, resultado, [*pasos, paso("Resultado", resultado)], nota=nota)


def _sin_bordes(f):
    """Steps without their value at the jump: no integral knows it, and the rules know only such steps."""
    return f.replace(lambda h: isinstance(h, sp.Heaviside), lambda h: sp.Heaviside(h.args[0]))


@operacion("laplace")
def _laplace(t):
    x, s = _letras_transformada(t, "t", "s")
    f = _sin_bordes(efectua(lee(t.get("expresion"), t)))
    x_, s_ = sp.Symbol(x.name, positive=True), s
    pasos = []
    # Time runs from 0: |t| is t, and a step at 0 is 1.
    F = laplace_de(f.subs(x, x_).doit() if not f.has(AppliedUndef) else f, x_ if not f.has(AppliedUndef) else x, s_, pasos)
    nota = "Y(s) es la transformada de y(t)." if f.has(AppliedUndef) else None
    return _responde_transformada("L", f, _junta_transformada(F, s), pasos, nota)


def _inversa_fraccion(e, s, x, pasos):
    """One partial fraction, from the table."""
    constante, resto = e.as_independent(s, as_Add=False)
    if resto == 1:
        return constante * sp.DiracDelta(x)
    f = sp.inverse_laplace_transform(resto, s, x, noconds=True)
    f = f.replace(lambda h: isinstance(h, sp.Heaviside) and h.args[0] == x, lambda h: sp.Integer(1))
    if f.has(sp.InverseLaplaceTransform, *_ILEGIBLES):
        return None
    # Waves stay apart: cos 2t + sen 2t, not √2·sen(2t + π/4).
    f = mas_corta(f, sp.factor_terms(f), f if f.has(sp.sin, sp.cos) else sp.simplify(f))
    pasos.append(paso("De la tabla", f"\\mathcal{{L}}^{{-1}}\\left\\{{{a_latex(resto)}\\right\\}} = {a_latex(f)}"))
    return constante * f


def inversa_de(F, s, x, pasos):
    """By partial fractions and the table, each part with its delay."""
    total = sp.Integer(0)
    for a, R in _retrasos(F, s).items():
        R = sp.factor(sp.together(R)) if R.is_rational_function(s) else R
        terminos = sp.Add.make_args(sp.apart(R, s) if R.is_rational_function(s) else R)
        if len(terminos) > 1:
            pasos.append(paso("En fracciones parciales", igual(R, suma_latex(terminos))))
        halladas = [_inversa_fraccion(e, s, x, pasos) for e in terminos]
        if None in halladas or a.is_negative:
            return None
        f = sp.Add(*halladas)
        if a != 0:
            f = f.subs(x, x - a) * (1 if f.has(sp.DiracDelta) else sp.Heaviside(x - a))
            pasos.append(paso("e^(−as) retrasa: θ(t − a)·f(t − a)", f))
        total += f
    return total


@operacion("laplace_inversa")
def _laplace_inversa(t):
    s, x = _letras_transformada(t, "s", "t")
    F = efectua(lee(t.get("expresion"), t))
    pasos = []
    f = intenta(20, inversa_de, F, s, x, pasos)
    if f is None:
        raise Falla("El motor no conoce la transformada inversa de esa función.")
    return _responde_transformada("L^{-1}", F, f, pasos)


def edo_por_laplace(t, e, x, y, condiciones, pasos):
    """A linear equation with a step or an impulse: transformed, solved for Y and brought back."""
    s, Y = sp.Symbol("s", positive=True), sp.Symbol("Y")
    orden = sp.ode_order(e, y)
    iniciales = {n: v for n, p, v in condiciones if p == 0}
    if len(iniciales) != len(condiciones):
        raise Falla("Con un escalón o un impulso, las condiciones iniciales van en 0.")
    iniciales = {k: iniciales.get(k, sp.Symbol(f"C{k + 1}")) for k in range(orden)}
    e = sp.expand(e)
    coeficientes = [e.coeff(y.diff(x, k) if k else y) for k in range(orden + 1)]
    if any(c.has(x, y) for c in coeficientes):
        raise Falla("Con un escalón o un impulso el motor resuelve las ecuaciones lineales de coeficientes constantes.")
    resto = sp.simplify(e - sum(c * (y.diff(x, k) if k else y) for k, c in enumerate(coeficientes)))
    x_ = sp.Symbol(x.name, positive=True)
    transformada = sum(c * (s**k * Y - sum(s ** (k - 1 - j) * iniciales[j] for j in range(k))) for k, c in enumerate(coeficientes))
    derecha = laplace_de(-resto.subs(x, x_), x_, s, pasos)
    pasos.append(paso("Se transforma la ecuación", igual(transformada, derecha)))
    polinomio = sum(c * s**k for k, c in enumerate(coeficientes))
    de_inicio = sp.expand(Y * polinomio - transformada)
    valor = _junta_transformada(de_inicio / polinomio + sp.Add(*[R / polinomio * sp.exp(-a * s) for a, R in _retrasos(derecha, s).items()]), s)
    pasos.append(paso("Se despeja Y(s)", igual("Y", valor)))
    solucion = intenta(20, inversa_de, valor, s, x, pasos)
    if solucion is None:
        raise Falla("El motor no pudo volver de la transformada de Laplace en esta ecuación.")
    pasos.append(paso("Solución", _igual_y(y, solucion)))
    return _responde_edo(t, y, [solucion], pasos, "Por transformada de Laplace. θ es el escalón unitario: 0 antes y 1 después.")


_CONVENIO = "Con el convenio F(k) = ∫ f(x)·e^(−2πikx) dx: k es la frecuencia."


def _fourier_termino(e, x, k):
    """The table of what the integral does not give: constants, waves, steps and impulses."""
    constante, resto = e.as_independent(x, as_Add=False)
    if resto == 1:
        return constante * sp.DiracDelta(k)
    onda = next((f for f in sp.Mul.make_args(resto) if isinstance(f, (sp.sin, sp.cos)) and sp.diff(f.args[0], x, 2) == 0), None)
    if onda is not None:
        a, b = sp.diff(onda.args[0], x), onda.args[0].subs(x, 0)
        fase = sp.exp(sp.I * b)
        medio = sp.Rational(1, 2) if isinstance(onda, sp.cos) else 1 / (2 * sp.I)
        signo = 1 if isinstance(onda, sp.cos) else -1
        F = _fourier_de(resto / onda, x, k)
        desfase = a / (2 * sp.pi)
        return None if F is None else constante * medio * (fase * F.subs(k, k - desfase) + signo * F.subs(k, k + desfase) / fase)
    giro = next((f for f in sp.Mul.make_args(resto) if isinstance(f, sp.exp) and f.args[0].has(sp.I) and sp.diff(f.args[0], x, 2) == 0), None)
    if giro is not None:
        F = _fourier_de(resto / giro, x, k)
        return None if F is None else constante * F.subs(k, k - sp.diff(giro.args[0], x) / (2 * sp.pi * sp.I)) * giro.subs(x, 0)
    if resto.is_Pow and resto.base == x and resto.exp.is_Integer and resto.exp > 0 or resto == x:
        n = 1 if resto == x else int(resto.exp)
        return constante * (sp.I / (2 * sp.pi)) ** n * sp.DiracDelta(k, n)
    if isinstance(resto, sp.DiracDelta) and len(resto.args) == 1:
        return constante * sp.exp(-2 * sp.pi * sp.I * k * (x - resto.args[0])) if sp.diff(resto.args[0], x) == 1 else None
    if isinstance(resto, sp.Heaviside) and sp.diff(resto.args[0], x) == 1:
        return constante * sp.exp(-2 * sp.pi * sp.I * k * (x - resto.args[0])) * (sp.DiracDelta(k) / 2 + 1 / (2 * sp.pi * sp.I * k))
    if isinstance(resto, sp.sign) and resto.args[0] == x:
        return constante / (sp.pi * sp.I * k)
    F = _por_integral(resto, x, k)
    return None if F is None else constante * F


def _conocida(e, x, k):
    """The three pairs that every table has: the bell, the two-sided exponential and the fraction that it turns into."""
    a = sp.Wild("a", exclude=[x])
    if (m := e.match(sp.exp(-a * x**2))) and m[a].is_positive:
        return sp.sqrt(sp.pi / m[a]) * sp.exp(-(sp.pi**2) * k**2 / m[a])
    if (m := e.match(sp.exp(-a * sp.Abs(x)))) and m[a].is_positive:
        return 2 * m[a] / (m[a] ** 2 + 4 * sp.pi**2 * k**2)
    if (m := e.match(1 / (x**2 + a))) and m[a].is_positive:
        raiz = sp.sqrt(m[a])
        return sp.pi / raiz * sp.exp(-2 * sp.pi * raiz * sp.Abs(k))
    return None


def _por_integral(e, x, k):
    """The integral itself for a positive frequency, with letters taken as positive, and its mirror for the negative ones."""
    positivas = {s: sp.Symbol(s.name, positive=True) for s in e.free_symbols - {x}}
    conocida = _conocida(e.subs(positivas), x, k)
    if conocida is not None:
        return conocida
    e, p = e.subs(positivas), sp.Symbol(k.name, positive=True)
    F = intenta(10, sp.fourier_transform, e, x, p)
    if F is None or F.has(sp.FourierTransform, *_ILEGIBLES):
        F = intenta(10, sp.integrate, (e * sp.exp(-2 * sp.pi * sp.I * p * x)).rewrite(sp.Piecewise), (x, -sp.oo, sp.oo))
    if F is None or F.has(sp.FourierTransform, *_ILEGIBLES):
        return None
    F = sp.simplify(_rama(F, x, p)[0])
    F = mas_corta(F, sp.simplify(F.rewrite(sp.cos)))
    if not e.has(sp.I) and es_cero(F.subs(p, -k) - sp.conjugate(F.subs(p, k))):
        return F.subs(p, k)
    # Of a real function: F(−k) is the conjugate of F(k).
    real, imaginaria = F.as_real_imag()
    return sp.simplify(real).subs(p, sp.Abs(k)) + sp.I * sp.sign(k) * sp.simplify(imaginaria).subs(p, sp.Abs(k))


def _fourier_de(f, x, k):
    f = sp.expand(f)
    # Differences of steps are a pulse: their transform has no impulse in it.
    if f.is_Add and all(s.has(sp.Heaviside) for s in f.args):
        entera = _por_integral(f, x, k)
        if entera is not None and entera != 0:
            return entera
    partes = [_fourier_termino(s, x, k) for s in sp.Add.make_args(f)]
    return None if None in partes else sp.Add(*partes)


def _impulsos(F, k):
    """δ terms in order, each with what multiplies it worked out."""
    return sp.Add(*[sp.simplify(s) if not s.has(sp.DiracDelta) else s for s in sp.Add.make_args(sp.expand(F) if F.has(sp.DiracDelta) else F)])


@operacion("fourier_transformada")
def _fourier_transformada(t):
    x, k = _letras_transformada(t, "x", "k")
    f = _sin_bordes(efectua(lee(t.get("expresion"), t)))
    F = en_plazo(25, _fourier_de, f, x, k)
    if F is None:
        raise Falla("El motor no conoce la transformada de Fourier de esa función.")
    definicion = f"\\int_{{-\\infty}}^{{\\infty}} {entre_parentesis(f)}\\, e^{{-2 \\pi i {a_latex(k)} {a_latex(x)}}}\\, d{a_latex(x)}"
    return _responde_transformada("F", f, _impulsos(F, k), [paso("Definición", definicion)], _CONVENIO)


@operacion("fourier_inversa")
def _fourier_inversa(t):
    k, x = _letras_transformada(t, "k", "x")
    F = efectua(lee(t.get("expresion"), t))
    # The inverse is the transform with the other sign of x.
    f = en_plazo(25, _fourier_de, F, k, x)
    if f is None:
        raise Falla("El motor no conoce la transformada inversa de Fourier de esa función.")
    f = _impulsos(f.subs(x, -x), x)
    f = mas_corta(f, sp.simplify(f.rewrite(sp.cos))) if f.has(sp.I) else f
    definicion = f"\\int_{{-\\infty}}^{{\\infty}} {entre_parentesis(F)}\\, e^{{2 \\pi i {a_latex(k)} {a_latex(x)}}}\\, d{a_latex(k)}"
    return _responde_transformada("F^{-1}", F, f, [paso("Definición", definicion)], _CONVENIO)
