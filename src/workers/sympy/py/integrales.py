"""Integrals: the antiderivative with its steps, and definite ones with their singular points."""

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


def _con_pasos(e, x):
    """An antiderivative as it comes, and how it was found: by the rules of school, else by the solver."""
    for propia in (integra_racional, _cambio_radical, _productos_en_sumas):
        if hecha := intenta(4, propia, e, x):
            return hecha
    if e.free_symbols == {x} and e.is_rational_function(x):
        # What is left has a denominator without roots that can be written: only sums over them.
        hallada = intenta(5, sp.integrate, e, x)
        return (None, []) if hallada is None or hallada.has(sp.RootSum, *_ILEGIBLES) else (hallada, [])
    if e.has(sp.exp(x)) and e.subs(sp.exp(x), sp.Dummy()).is_rational_function() and not e.subs(sp.exp(x), 2).has(x) and sp.fraction(e)[1].is_Add:
        propia = intenta(5, _cambio_propio, e, x)
        if propia and propia[0] is not None:
            return propia
    regla = intenta(6, manual.integral_steps, e, x)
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


def _singulares(e, x, a, b):
    """Where the integrand has no finite value inside the interval: there 1/f is 0."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return []
    izquierda, derecha = (float(sp.N(v)) if v.is_finite else (-1e3 if v < 0 else 1e3) for v in (a, b))
    f = funcion_real(e, x)

    def inversa(u):
        y = f(u)
        return 0.0 if y != y else 1 / y if y else math.inf

    def crece(r):
        cerca = 1e-12 * max(1.0, abs(r))
        return max(abs(f(r + cerca)), abs(f(r - cerca))) > 1e3

    candidatos = [exacto(r) for r in ceros(inversa, malla(izquierda, derecha, 1500)) if crece(r)]
    return [r for r in candidatos if a < r < b]


def _sin_area(e, x, corte):
    """Whether the function grows like 1/h or faster towards a point: then h·f(h) does not go to 0."""
    f, r = funcion_real(e, x), numero(corte)
    lejos, cerca = (max(abs(f(r + s * h) * h) for s in (-1, 1)) for h in (1e-4, 1e-8))
    return cerca > lejos / 4


def _no_se_apaga(e, x, a, b):
    """Whether the function keeps its sign and its size towards an infinite end."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return False
    f = funcion_real(e, x)
    for final, signo in ((a, -1), (b, 1)):
        lejos = [f(signo * u) for u in (1.3e3, 2.1e4, 3.7e5, 4.9e6)]
        if not final.is_finite and (min(lejos) > 1e-3 or max(lejos) < -1e-3):
            return True
    return False


def _tramo(f, x, a, b):
    """F(b) − F(a) with limits, which the ends of an improper integral need."""
    arriba = sp.limit(f, x, b, "-") if b.is_infinite or not f.subs(x, b).is_finite else f.subs(x, b)
    abajo = sp.limit(f, x, a, "+") if a.is_infinite or not f.subs(x, a).is_finite else f.subs(x, a)
    return arriba, abajo


def _cuadratura(e, x, a, b, cortes):
    """The value by numbers, or None where it has letters or does not settle."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return None
    vista = funcion_real(e, x)
    if any(not v.is_finite and not abs(vista(lejos) * lejos) < 1e-3 for v, lejos in ((a, -1e8), (b, 1e8))):
        # What does not fade away has no area that a sum of samples could find.
        return None
    import mpmath

    f = sp.lambdify(x, e, "mpmath", dummify=True) if not e.has(AppliedUndef) else None
    puntos = [mpmath.mpf(str(sp.N(p, 20))) if p.is_finite else mpmath.mpf(str(p).replace("oo", "inf")) for p in (a, *cortes, b)]
    valor, error = mpmath.quad(f, puntos, error=True)
    bueno = abs(error) < 1e-8 * max(1, abs(valor))
    return sp.Float(valor) if bueno and not isinstance(valor, mpmath.mpc) else None


def _barrow(f, x, a, b, arriba, abajo):
    """F(b) − F(a), through a limit where an end is infinite or F has no value there."""
    impropios = [v for v in (a, b) if not v.is_finite or f.subs(x, v).has(sp.nan, sp.zoo, sp.oo, -sp.oo)]
    escrita = f"{a_latex(arriba)} - {entre_parentesis(abajo)}"
    if not impropios:
        return paso("Regla de Barrow: F(b) − F(a)", igual(f"F({a_latex(b)}) - F({a_latex(a)})", escrita))
    en = lambda v: f"\\lim_{{{a_latex(x)} \\to {a_latex(v)}}} F({a_latex(x)})" if v in impropios else f"F({a_latex(v)})"  # noqa: E731
    return paso("Integral impropia: F(b) − F(a) con límites", igual(f"{en(b)} - {en(a)}", escrita))


def _diverge(pregunta, pasos, donde):
    return bien(f"{pregunta} = \\text{{diverge}}", "diverge", pasos, latex_corto="\\text{diverge}", nota=donde)


def _definida(t, e, x, a, b):
    pregunta = _integral_latex(e, x, a, b)
    e, a, b, supuesto = _letras_positivas(raices_reales(e, x), x, a, b)
    cortes = intenta(5, _singulares, e, x, a, b) or []
    if no_integrables := [c for c in cortes if _sin_area(e, x, c)]:
        en = ", ".join(f"{legible(x)} = {legible(c)}" for c in no_integrables)
        f = (intenta(4, primitiva, e, x) or [None])[0]
        pasos = [paso("Una primitiva", igual(f"F({a_latex(x)})", f))] if f is not None else []
        pasos.append(paso(f"La función no está acotada en {en}", f"\\lim_{{{a_latex(x)} \\to {a_latex(no_integrables[0])}}} \\left|F({a_latex(x)})\\right| = \\infty"))
        return _diverge(pregunta, pasos, f"La función no está acotada en {en}, y el área hasta ahí no es finita.")
    f, notas = intenta(8, primitiva, e, x) or (None, [])
    pasos = []
    if f is not None:
        f = raices_reales(f, x)
        pasos.append(paso("Una primitiva", igual(f"F({a_latex(x)})", f)))
        extremos = [a, *cortes, b]
        tramos = [intenta(8, _tramo, f, x, p, q) for p, q in zip(extremos, extremos[1:], strict=False)]
        if all(tramos) and not cortes:
            pasos.append(_barrow(f, x, a, b, *tramos[0]))
    exacta = _exacta(e, x, a, b, f, tramos if f is not None else [])
    valor = intenta(8, _cuadratura, e, x, a, b, cortes)
    if exacta is None and valor is None and _no_se_apaga(e, x, a, b):
        return _diverge(pregunta, pasos, "La función no se acerca a 0 a lo lejos, y el área no es finita.")
    if exacta is not None and exacta.has(sp.oo, -sp.oo, sp.zoo, sp.nan, sp.AccumBounds):
        oscila = exacta.has(sp.AccumBounds)
        return _diverge(pregunta, pasos, "El área oscila sin acercarse a un número." if oscila else "El área no es finita.")
    if exacta is not None and valor is not None and exacta.is_number and abs(sp.N(exacta) - valor) > 1e-6 * max(1, abs(valor)):
        exacta = None
    if exacta is not None and exacta.is_real is False and not e.has(sp.I):
        raise Falla("La función no tiene valores reales en todo el intervalo.")
    if exacta is None and valor is None:
        raise Falla("El motor no encontró esa integral, ni exacta ni con números.")
    if exacta is None:
        latex = decimal(valor)
        nota = "No salió una expresión exacta: el valor es numérico."
        return bien(f"{pregunta} \\approx {latex}", a_texto(valor), [paso("Por cuadratura numérica", latex)], numero=float(valor),
                    latex_corto=latex, nota=nota)  # fmt: skip
    if exacta.is_number and exacta.has(*_NO_ELEMENTALES) and valor is not None:
        # Si(π) says little without its number.
        latex = f"{a_latex(exacta)} \\approx {decimal(valor)}"
        return bien(f"{pregunta} = {latex}", exacta, [*pasos, paso("Resultado", latex)], numero=numero(exacta), latex_corto=latex)
    return responde_a(t, pregunta, exacta, [*pasos, paso("Resultado", exacta)], nota=_supone_que([*notas, *supuesto]))


def _letras_positivas(e, x, a, b):
    """Letters of a formula measure something: taken as positive, the answer has no cases. It is told where it matters."""
    letras = (e.free_symbols | a.free_symbols | b.free_symbols) - {x}
    positivas = {s: sp.Symbol(s.name, positive=True) for s in letras}
    delicada = any(not p.exp.is_Integer and p.has(*letras) for p in e.atoms(sp.Pow)) or e.has(sp.Abs, sp.log) or not (a.is_finite and b.is_finite)
    nota = [f"{', '.join(sorted(legible(s) for s in letras))} > 0"] if letras and delicada else []
    return e.subs(positivas), a.subs(positivas), b.subs(positivas), nota


def _exacta(e, x, a, b, f, tramos):
    """The value by Barrow's rule, or by the integrator when the antiderivative does not serve."""
    if f is not None and tramos and all(tramos):
        valor = sum(arriba - abajo for arriba, abajo in tramos)
        if valor.has(sp.oo, -sp.oo, sp.nan, sp.AccumBounds):
            return valor
        valor = simplifica(valor)
        if valor.is_real is not False:
            return valor
    hallada = intenta(6, sp.integrate, e, (x, a, b))
    if hallada is None or hallada.has(*_ILEGIBLES):
        return None
    return simplifica(_rama(hallada, x)[0])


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
        raise Falla("Esta integral no tiene una primitiva que se pueda escribir con las funciones conocidas.")
    latex = f"{a_latex(f)} + C"
    pasos.append(paso("Resultado, con la constante de integración", latex))
    return bien(f"{_integral_latex(e, x)} = {latex}", f"{a_texto(f)} + C", pasos, latex_corto=latex, nota=_supone_que(notas))
