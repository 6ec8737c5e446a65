"""What each kind of differential equation does on the board before its solution is written."""


def _pasos_lineal(e, x, y):
    """The integrating factor."""
    f, u = _en_forma_normal(e, x, y)
    p, q, mu, derecha, integral = _factor_integrante(f, u, x)
    if p == 0:
        return [paso("No hay y en el otro lado: basta con integrar", f"{a_latex(y)} = {_integral_latex(q, x)}")]
    pasos = [
        planteo("En forma normal: y′ + P·y = Q", f"{suma_latex([y.diff(x), p * y] if p != 0 else [y.diff(x)])} = {a_latex(q)}"),
        paso("Factor integrante: μ = e^∫P", igual("\\mu", mu)),
        paso("Multiplicada por μ, la izquierda es una derivada", f"\\left({a_latex(mu * y)}\\right)' = {a_latex(derecha)}"),
    ]
    if integral is not None:
        pasos.append(paso("Se integra en los dos lados", f"{a_latex(mu * y)} = {suma_latex([integral, _constante()] if integral != 0 else [_constante()])}"))
    return pasos


def _pasos_separable(e, x, y):
    f, u = _en_forma_normal(e, x, y)
    partes = sp.separatevars(sp.factor(f), symbols=(x, u), dict=True)
    de_y, de_x = partes[u], partes[x] * partes["coeff"]
    izquierda, derecha = primitiva(1 / de_y, u)[0], primitiva(de_x, x)[0]
    if de_x.could_extract_minus_sign() and de_y.could_extract_minus_sign():
        de_x, de_y = -de_x, -de_y
    pasos = [paso("Se separan las variables", igual(_diferencial(1 / de_y, u), _diferencial(de_x, x)))]
    if izquierda is not None and derecha is not None:
        pasos.append(paso("Se integra en los dos lados", f"{a_latex(izquierda)} = {a_latex(derecha)} + C"))
    return pasos


def _pasos_bernoulli(e, x, y):
    f, u = _en_forma_normal(e, x, y)
    f = sp.expand(f)
    lineal = f.coeff(u, 1)
    resto = sp.simplify(f - lineal * u)
    n = sp.simplify(u * sp.diff(resto, u) / resto)
    z = sp.Function("z")(x)
    q = sp.simplify(resto / u**n)
    return [
        paso("En la forma y′ + P·y = Q·yⁿ", igual(suma_latex([y.diff(x), -lineal * y]), q * y**n)),
        paso("Cambio z = y¹⁻ⁿ", f"z = {a_latex(y)}^{{{a_latex(1 - n)}}}"),
        paso("Queda una ecuación lineal en z", igual(z.diff(x) - (1 - n) * lineal * z, (1 - n) * q)),
    ]


def _pasos_exacta(e, x, y):
    u = sp.Symbol(str(y.func), real=True)
    e = sp.expand(e)
    n = e.coeff(y.diff(x)).subs(y, u)
    m = e.subs(y.diff(x), 0).subs(y, u)
    pasos = [planteo("En la forma M dx + N dy = 0", f"{igual('M', m)},\\quad {igual('N', n)}")]
    if not es_cero(sp.diff(m, u) - sp.diff(n, x)):
        return [*pasos, paso("Con un factor integrante es exacta")]
    derivada = f"\\frac{{\\partial M}}{{\\partial {a_latex(u)}}} = \\frac{{\\partial N}}{{\\partial {a_latex(x)}}} = {a_latex(sp.diff(m, u))}"
    return [*pasos, planteo("Es exacta: las derivadas cruzadas son iguales", derivada), paso("Se busca F con F_x = M y F_y = N: la solución es F = C")]


def _pasos_homogenea(e, x, y):
    f, u = _en_forma_normal(e, x, y)
    v = sp.Symbol("v", positive=True)
    g = sp.simplify(f.subs(u, v * x))
    return [
        paso("Cambio v = y/x: y = v·x, y′ = v + x·v′", f"v + {a_latex(x)}\\, v' = {a_latex(g)}"),
        paso("Queda de variables separables", f"{a_latex(x)}\\, v' = {a_latex(sp.factor(sp.simplify(g - v)))}"),
    ]


def _raices_caracteristicas(polinomio, r):
    raices = sp.roots(polinomio, r)
    return ",\\quad ".join(f"r = {a_latex(corta(v) if v.is_real else sp.expand(v))}" + (f"\\ (\\times {k})" if k > 1 else "") for v, k in sorted(raices.items(), key=lambda par: (numero(par[0]) is None, numero(par[0]) or 0)))


def _pasos_constantes(e, x, y):
    """The characteristic equation, and a particular solution when the right side is not 0."""
    e = sp.expand(e)
    orden = sp.ode_order(e, y)
    r = sp.Symbol("r")
    terminos = [y, *[y.diff(x, k) for k in range(1, orden + 1)]]
    coeficientes = [e.coeff(d) for d in terminos]
    # coeff(y(x)) does not see the derivatives, which hold y(x) inside.
    polinomio = sum(c * r**k for k, c in enumerate(coeficientes))
    resto = sp.simplify(e - sum(c * d for c, d in zip(coeficientes, terminos, strict=True)))
    pasos = [planteo("Ecuación característica", igual(polinomio, 0)), planteo("Sus raíces", _raices_caracteristicas(polinomio, r))]
    if resto != 0:
        homogenea = sp.dsolve(e - resto, y, hint="nth_linear_constant_coeff_homogeneous")
        pasos.append(paso("Solución de la homogénea", _igual_y(f"{a_latex(y)}_h", homogenea.rhs)))
        completa = sp.dsolve(e, y, hint="nth_linear_constant_coeff_undetermined_coefficients").rhs
        particular = sp.expand(completa).subs({c: 0 for c in _constantes_de(completa)})
        pasos.append(paso("Una solución particular, por coeficientes indeterminados", _igual_y(f"{a_latex(y)}_p", particular)))
    return pasos


def _pasos_variacion(e, x, y):
    hecha = variacion(e, x, y)
    return hecha[1] if hecha else []


def _pasos_euler(e, x, y):
    r = sp.Symbol("r")
    homogenea = e.subs(y, x**r).doit()
    polinomio = sp.factor(sp.simplify(homogenea / x**r))
    return [
        paso("Se prueba con una potencia de x", f"{a_latex(y)} = {a_latex(x)}^r"),
        planteo("Ecuación en r", igual(sp.expand(polinomio), 0)),
        planteo("Sus raíces", _raices_caracteristicas(polinomio, r)),
    ]


_PASOS_EDO = {
    "1st_linear": _pasos_lineal, "separable": _pasos_separable, "Bernoulli": _pasos_bernoulli, "1st_exact": _pasos_exacta,
    "1st_homogeneous_coeff_subs_dep_div_indep": _pasos_homogenea,
    "1st_homogeneous_coeff_subs_indep_div_dep": _pasos_homogenea,
    "nth_linear_constant_coeff_homogeneous": _pasos_constantes,
    "nth_linear_constant_coeff_undetermined_coefficients": _pasos_constantes,
    "nth_linear_constant_coeff_variation_of_parameters": _pasos_variacion,
    "nth_linear_euler_eq_homogeneous": _pasos_euler,
}  # fmt: skip


def pasos_edo(metodo, e, x, y):
    hace = _PASOS_EDO.get(metodo)
    return hace(e, x, y) if hace else []
