"""Integrals: the antiderivative, found by the rules of school first."""

from sympy.simplify.fu import TR8


def siempre_positiva(u, x):
    """Known to be positive, or a quadratic without real roots that opens upwards."""
    if u.is_positive or u.subs(x, sp.Dummy(positive=True)).is_positive and u.has(sp.sqrt(x)):
        return True
    if not u.is_polynomial(x) or u.free_symbols != {x} or sp.degree(u, x) != 2:
        return False
    p = sp.Poly(u, x)
    return bool(p.LC() > 0 and p.discriminant() < 0)


def con_valor_absoluto(primitiva, integrando, x):
    """ln|u| where the logarithm came from integrating; the logarithms of the question keep their argument."""
    suyos = integrando.atoms(sp.log)

    def pon(logaritmo):
        u = logaritmo.args[0]
        deja = logaritmo in suyos or not u.has(x) or isinstance(u, sp.Abs) or siempre_positiva(u, x)
        return logaritmo if deja else sp.log(sp.Abs(u))

    return primitiva.replace(lambda e: isinstance(e, sp.log), pon)


def _rama(e, *propias):
    """Of an answer by cases on other letters, the general one, and what it takes for granted."""
    notas = []

    def elige(trozos):
        if any(c.has(*propias) for _, c in trozos.args):
            return trozos
        especiales = [c for _, c in trozos.args if c.has(sp.Eq)]
        valor, condicion = next(((v, c) for v, c in trozos.args if not c.has(sp.Eq)), trozos.args[-1])
        suyas = [condicion] if condicion != True else [sp.Not(q) for q in sp.Or(*especiales).atoms(sp.Eq)]  # noqa: E712
        notas.extend(legible(c) for c in suyas if isinstance(c, sp.core.relational.Relational))
        return valor

    return e.replace(lambda p: isinstance(p, sp.Piecewise), elige), [n for n in notas if n]


_NEGADAS = re.compile(r"^Ne\((.+), (.+)\)$")


def _supone_que(notas):
    """The conditions of an answer as a sentence; who is positive is not 0 either."""
    notas = list(dict.fromkeys(_NEGADAS.sub(r"\1 ≠ \2", n) for n in notas))
    notas = [n for n in notas if n.replace("≠", ">") not in notas or ">" in n]
    return f"Vale con {' y '.join(notas)}." if notas else None


# Answers that nobody can read: a number says more.
_ILEGIBLES = (sp.hyper, sp.meijerg, sp.exp_polar, sp.Integral)


# What a table of integrals at school does not have.
_NO_ELEMENTALES = (sp.erf, sp.erfc, sp.erfi, sp.Si, sp.Ci, sp.Ei, sp.li, sp.Shi, sp.Chi, sp.fresnels, sp.fresnelc, sp.uppergamma, sp.lowergamma,
                   sp.expint, sp.polylog, sp.elliptic_e, sp.elliptic_f, sp.zeta, sp.LambertW)  # fmt: skip


def _cambio_propio(e, x):
    """An integrand that is f(u)·u′ for one of its functions u, which the integrator did not see."""
    funciones = {f for f in e.atoms(sp.Function) if f.has(x)}
    if e.has(sp.sin(x), sp.cos(x)):
        funciones |= {sp.sin(x), sp.cos(x)}
    for g in sorted(funciones, key=lambda f: (sp.count_ops(f), str(f))):
        u = sp.Symbol("u" if x.name != "u" else "w", real=True)
        resto = sp.simplify(e / sp.diff(g, x))
        if isinstance(g, (sp.sin, sp.cos)):
            otra = (sp.cos if isinstance(g, sp.sin) else sp.sin)(x)
            resto = resto.subs(otra**2, 1 - g**2)
        resto = sp.cancel(resto.subs(g, u))
        if resto.has(x):
            continue
        hallada, pasos = _con_pasos(resto, u)
        if hallada is not None:
            cambio = paso("Cambio de variable", f"{igual(u, g)},\\quad d{a_latex(u)} = {_diferencial(sp.diff(g, x), x)}")
            return hallada.subs(u, g), [cambio, *pasos, paso(f"Se deshace el cambio: {legible(u)} = {legible(g)}", hallada.subs(u, g))]
    return None, []


def _cambio_radical(e, x):
    """1/(x + √x) with u = √x is a quotient of polynomials."""
    raices = {p for p in e.atoms(sp.Pow) if p.exp.is_Rational and p.exp.q > 1 and p.has(x)}
    bases = {p.base for p in raices}
    if len(bases) != 1 or not any(sp.fraction(e)[1].has(p) and sp.fraction(e)[1].is_Add for p in raices):
        return None
    base, n = bases.pop(), math.lcm(*[p.exp.q for p in raices])
    if sp.diff(base, x).has(x):
        return None
    u, g = sp.Symbol("u" if x.name != "u" else "w", positive=True), sp.root(base, n)
    de_u = sp.expand((u**n - base.subs(x, 0)) / sp.diff(base, x))
    hecha = integra_racional(sp.cancel(e.subs(x, de_u) * sp.diff(de_u, u)), u)
    if not hecha:
        return None
    cambio = f"{igual(u, g)},\\quad {igual(x, de_u)},\\quad d{a_latex(x)} = {_diferencial(sp.diff(de_u, u), u)}"
    return hecha[0].subs(u, g), [paso("Cambio de variable", cambio), *hecha[1], paso(f"Se deshace el cambio: {legible(u)} = {legible(g)}", hecha[0].subs(u, g))]


def _productos_en_sumas(e, x):
    """sen 3x · sen x as a difference of cosines."""
    ondas = [f for f in sp.Mul.make_args(e) if isinstance(f, (sp.sin, sp.cos)) and f.has(x)]
    if len(ondas) != 2 or ondas[0].args == ondas[1].args or any(sp.diff(f.args[0], x, 2) != 0 for f in ondas):
        return None
    suma = TR8(e)
    hallada, pasos = _con_pasos(suma, x) if suma.is_Add else (None, [])
    return None if hallada is None else (hallada, [paso("El producto se escribe como una suma", igual(e, suma)), *pasos])


def _una_rama(e, x, hallada):
    """Of pieces by x, the one that serves wherever the integrand is real: arccos(1/|x|)."""
    if not isinstance(hallada, sp.Piecewise):
        return hallada
    for rama, _ in hallada.args:
        for forma in (rama, rama.subs(x, sp.Abs(x))):
            resto = funcion_real(sp.diff(forma, x) - e, x) if not (forma.free_symbols | e.free_symbols) - {x} else lambda _: _NAN
            vistos = [v for v in map(resto, (-3.1, -1.7, -0.8, -0.3, 0.3, 0.8, 1.7, 3.1)) if v == v]
            if len(vistos) > 1 and max(map(abs, vistos)) < 1e-9:
                return forma
    return hallada


def _potencia_con_derivada(e, x):
    """(2x + 1)⁵ and x√(x² + 1): a power beside the derivative of its base, which nobody multiplies out."""
    for p in sorted(e.atoms(sp.Pow), key=sp.count_ops, reverse=True):
        if not (p.base.is_Add and p.base.is_polynomial(x) and p.exp.is_Rational and (not p.exp.is_Integer or p.exp > 2)):
            continue
        derivada = sp.diff(p.base, x)
        k = sp.cancel(e / p / derivada) if derivada != 0 else x
        if k.has(x):
            continue
        u, n = sp.Symbol("u" if x.name != "u" else "w", real=True), p.exp
        hallada = k * p.base ** (n + 1) / (n + 1)
        pasos = [
            paso("Cambio de variable", f"{igual(u, p.base)},\\quad d{a_latex(u)} = {_diferencial(derivada, x)}"),
            paso("Integral de una potencia: xⁿ⁺¹/(n + 1)", igual(_integral_latex(k * u**n, u), k * u ** (n + 1) / (n + 1))),
            paso(f"Se deshace el cambio: {legible(u)} = {legible(p.base)}", hallada),
        ]
        return hallada, pasos
    return None


def _con_secantes(e, x):
    """1/cos²x and x/cos²x: the table has sec²."""
    inversas = {sp.cos: sp.sec, sp.sin: sp.csc}
    otra = e.replace(lambda p: p.is_Pow and p.exp == -2 and type(p.base) in inversas, lambda p: inversas[type(p.base)](*p.base.args) ** 2)
    if otra == e or otra.has(sp.cos, sp.sin):
        return None
    for f in otra.atoms(sp.sec, sp.csc):
        k, dentro = otra / f**2 / sp.diff(f.args[0], x), f.args[0]
        if dentro != x and not k.has(x):
            hallada = k * (sp.tan(dentro) if isinstance(f, sp.sec) else -sp.cot(dentro))
            return hallada, [paso(f"Inmediata con {legible(dentro)} dentro: se divide entre su derivada, {legible(sp.diff(dentro, x))}", igual(_integral_latex(e, x), hallada))]
    hallada, pasos = _con_pasos(otra, x)
    return None if hallada is None else (hallada, [paso(_REGLAS_INTEGRAL["RewriteRule"], igual(e, otra)), *pasos])


def _regla_de_logaritmo(e, x):
    """√x·ln x and ln²x by parts at once, where the integrator changes the variable first; None for anything else."""
    u = next((f for f in sp.Mul.make_args(e) if f.as_base_exp()[0] == sp.log(x)), None)
    if u is None or not u.as_base_exp()[1].is_Integer or u.as_base_exp()[1] < 0:
        return None
    dv = e / u
    # ln x / x has its derivative beside it
    if dv.has(x) and dv.as_independent(x, as_Add=False)[1].as_base_exp()[0] != x or not (dv * x).has(x):
        return None
    v = manual.integral_steps(dv, x)
    queda = sp.powsimp(sp.expand(v.eval() * sp.diff(u, x)))
    return manual.PartsRule(e, x, u, dv, v, _regla_de_logaritmo(queda, x) or manual.integral_steps(queda, x))


def _multiplicada(e, x):
    """x(x − 1)⁵ as the sum of powers that it is."""
    suma = sp.expand(e)
    if suma == e or not (e.is_polynomial(x) and suma.is_Add):
        return None
    hallada, pasos = _con_pasos(suma, x)
    return None if hallada is None else (hallada, [paso("Se hacen las multiplicaciones", igual(e, suma)), *pasos])


def _con_pasos(e, x):
    """An antiderivative as it comes, and how it was found: by the rules of school, else by the solver."""
    for propia in (integra_racional, _cambio_radical, _productos_en_sumas, _con_secantes, _multiplicada):
        if hecha := intenta(4, propia, e, x):
            return hecha
    if e.free_symbols == {x} and e.is_rational_function(x):
        # What is left has a denominator without roots that can be written: only sums over them.
        hallada = intenta(5, sp.integrate, e, x)
        if hallada is None or hallada.has(sp.RootSum, *_ILEGIBLES):
            return None, []
        return hallada, intenta(4, lambda: pasos_de_regla(manual.integral_steps(e, x), x)) or [] if e.is_polynomial(x) else []
    if e.has(sp.exp(x)) and e.subs(sp.exp(x), sp.Dummy()).is_rational_function() and not e.subs(sp.exp(x), 2).has(x) and sp.fraction(e)[1].is_Add:
        propia = intenta(5, _cambio_propio, e, x)
        if propia and propia[0] is not None:
            return propia
    regla = intenta(2, _regla_de_logaritmo, e, x) or intenta(6, manual.integral_steps, e, x)
    if isinstance(regla, manual.AlternativeRule):
        regla = _mejor_regla(regla)
    if regla is not None and not regla.contains_dont_know():
        hallada = intenta(4, regla.eval)
        if hallada is not None and not hallada.has(*_ILEGIBLES, sp.Piecewise, *_NO_ELEMENTALES):
            return hallada, intenta(4, pasos_de_regla, regla, x) or []
    de_regla = None if regla is None or regla.contains_dont_know() else intenta(4, regla.eval)
    halladas = [h for h in (de_regla, intenta(12, sp.integrate, e, x)) if h is not None and not h.has(*_ILEGIBLES)]
    if not halladas:
        return None, []
    hallada = min(halladas, key=_peso)
    pasos = intenta(4, pasos_de_regla, regla, x) or []
    if not pasos and not hallada.has(*_NO_ELEMENTALES):
        propia, pasos = intenta(5, _cambio_propio, e, x) or (None, [])
        hallada = hallada if propia is None else propia
    return hallada, pasos


def _limpia_primitiva(e, x):
    """Without the constants that an antiderivative does not need, in its shortest form; logarithms term by term."""
    abierta = sp.expand(e)
    formas = [f.as_independent(x, as_Add=True)[1] for f in (e, abierta, sp.factor_terms(e), sp.factor(e))]
    sueltas = [f for f in formas if not (f.is_Mul and any(g.is_Add and g.has(sp.log) for g in f.args))]
    return mas_corta(*(sueltas if len(abierta.args) < 6 and sueltas else formas))


def primitiva_y_pasos(e, x):
    """The antiderivative as it is written, what it takes for granted and its steps. It was checked by differentiating it."""
    if directa := _potencia_con_derivada(e, x):
        return directa[0], [], directa[1]
    hallada, pasos = _con_pasos(e, x)
    if hallada is None:
        return None, [], []
    hallada = intenta(2, _una_rama, e, x, hallada) or hallada
    limpia = sp.expand(hallada) if e.is_Add and hallada.is_polynomial(x) else intenta(3, _limpia_primitiva, hallada, x) or hallada
    # A modulus may have two slopes that only the numbers see as one.
    buena = next((c for c in (limpia, hallada) if c.has(sp.Abs) and not e.has(sp.Abs) or es_cero(sp.diff(c, x) - e)), None)
    if buena is None:
        return None, [], []
    general, notas = _rama(buena, x)
    general = _sin_modulos(general, x)
    return con_valor_absoluto(general, e, x), notas, pasos


def primitiva(e, x):
    return primitiva_y_pasos(e, x)[:2]


@operacion("integral")
def _integral(t):
    x = variable(t)
    e = lee(t.get("expresion"), t)
    e = efectua(e)
    limites = [str(t.get(k) or "").strip() for k in "ab"]
    if all(limites):
        return _definida(t, e, x, *[lee(v, t) for v in limites])
    if any(limites):
        raise Falla("Para la integral definida hacen falta los dos límites; sin ninguno sale la indefinida.")
    f, notas, pasos = primitiva_y_pasos(e, x)
    if f is None:
        raise no_hay("Esta integral no tiene una primitiva que se pueda escribir con las funciones conocidas.")
    if BUSQUEDA.tarde and not notas and e.free_symbols - {x}:
        BUSQUEDA.cortada = True
    latex = f"{a_latex(f)} + C"
    pasos.append(paso("Resultado, con la constante de integración", latex))
    return bien(f"{_integral_latex(e, x)} = {latex}", f"{a_texto(f)} + C", pasos, latex_corto=latex, nota=_supone_que(notas))
