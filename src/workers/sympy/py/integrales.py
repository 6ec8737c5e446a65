"""Integrals: the antiderivative with its steps, and definite ones with their singular points."""

from sympy.integrals import manualintegrate as manual

_MAX_PASOS = 16

# What each rule of the integrator is called on the board.
_REGLAS_INTEGRAL = {
    "AddRule": "Integral de una suma: se integra cada término",
    "ConstantTimesRule": "La constante sale de la integral",
    "ConstantRule": "Integral de una constante",
    "PowerRule": "Integral de una potencia: xⁿ⁺¹/(n + 1)",
    "NestedPowRule": "Integral de una potencia",
    "ReciprocalRule": "Integral de 1/x: el logaritmo",
    "ExpRule": "Integral de una exponencial",
    "SinRule": "Integral del seno: −cos x", "CosRule": "Integral del coseno: sen x",
    "Sec2Rule": "Integral de sec²: la tangente", "Csc2Rule": "Integral de csc²: −cot x",
    "SecTanRule": "Integral de sec·tan: la secante", "CscCotRule": "Integral de csc·cot: −csc x",
    "SinhRule": "Integral del seno hiperbólico", "CoshRule": "Integral del coseno hiperbólico",
    "ArcsinRule": "Inmediata: arcoseno", "ArcsinhRule": "Inmediata: arcoseno hiperbólico",
    "ArctanRule": "Inmediata: arcotangente",
    "ReciprocalSqrtQuadraticRule": "Inmediata: logaritmo con la raíz",
    "SqrtQuadraticRule": "Raíz de un polinomio de segundo grado: fórmula",
    "SqrtQuadraticDenomRule": "Polinomio entre una raíz: fórmula",
    "RewriteRule": "Se reescribe el integrando", "CompleteSquareRule": "Se completa el cuadrado",
    "ErfRule": "No es elemental: función de error", "SiRule": "No es elemental: seno integral",
    "CiRule": "No es elemental: coseno integral", "EiRule": "No es elemental: exponencial integral",
    "LiRule": "No es elemental: logaritmo integral", "FresnelSRule": "No es elemental: integral de Fresnel",
    "FresnelCRule": "No es elemental: integral de Fresnel", "UpperGammaRule": "No es elemental: función gamma incompleta",
}  # fmt: skip


def _integral_latex(e, x, a=None, b=None):
    limites = "" if a is None else f"_{{{a_latex(a)}}}^{{{a_latex(b)}}}"
    dentro = f"\\left({a_latex(e)}\\right)" if e.is_Add else a_latex(e)
    return f"\\int{limites} {dentro}\\, d{a_latex(x)}"


def _con_u(regla, pasos):
    """A change of variable: what u is, the integral in u, and back."""
    u, x = regla.u_var, regla.variable
    cambio = f"{igual(u, regla.u_func)},\\quad d{a_latex(u)} = {entre_parentesis(sp.diff(regla.u_func, x))}\\, d{a_latex(x)}"
    pasos.append(paso("Cambio de variable", cambio))
    _pasos_integral(regla.substep, pasos)
    pasos.append(paso(f"Se deshace el cambio: {a_texto(u).strip('_')} = {legible(regla.u_func)}", _resultado(regla)))


def _por_partes(regla, pasos, x=None):
    x = x or regla.variable
    v = regla.v_step.eval()
    pasos.append(paso(
        "Por partes: ∫u dv = u·v − ∫v du",
        f"u = {a_latex(regla.u)},\\; dv = {entre_parentesis(regla.dv)}\\, d{a_latex(x)}"
        f"\\;\\Rightarrow\\; du = {entre_parentesis(sp.diff(regla.u, x))}\\, d{a_latex(x)},\\; v = {a_latex(v)}",
    ))  # fmt: skip
    if regla.second_step is not None:
        _pasos_integral(regla.second_step, pasos)


def _ciclica(regla, pasos):
    for parte in regla.parts_rules:
        _por_partes(parte, pasos, regla.variable)
    pasos.append(paso("Vuelve a salir la integral de partida: se despeja", _resultado(regla)))


def _trigonometrica(regla, pasos):
    cambio = igual(regla.variable, regla.func)
    pasos.append(paso("Sustitución trigonométrica", cambio))
    _pasos_integral(regla.substep, pasos)
    pasos.append(paso("Se deshace la sustitución", _resultado(regla)))


_COMPUESTAS = {
    "URule": _con_u, "PartsRule": _por_partes, "CyclicPartsRule": _ciclica, "TrigSubstitutionRule": _trigonometrica,
}  # fmt: skip


def _resultado(regla):
    """The integral of a rule and its value. Behind a constant that went out, the rule still names the old integrand."""
    x, integrando, valor = regla.variable, regla.integrand, regla.eval()
    derivada = sp.diff(valor, x)
    if not es_cero(derivada - integrando):
        integrando = mas_corta(sp.simplify(derivada))
    return igual(_integral_latex(integrando, x), con_valor_absoluto(valor, integrando, x))


def _mejor_regla(regla):
    """Of several ways to integrate, the shortest one that arrives."""
    llegan = [r for r in regla.alternatives if not r.contains_dont_know()] or regla.alternatives
    return min(llegan, key=lambda r: len(str(r)))


def _pasos_integral(regla, pasos):
    """The tree of rules as lines on the board."""
    if len(pasos) >= _MAX_PASOS:
        return
    clase = type(regla).__name__
    if clase == "AlternativeRule":
        _pasos_integral(_mejor_regla(regla), pasos)
    elif clase in _COMPUESTAS:
        _COMPUESTAS[clase](regla, pasos)
    elif clase in ("RewriteRule", "CompleteSquareRule"):
        pasos.append(paso(_REGLAS_INTEGRAL[clase], igual(regla.integrand, regla.rewritten)))
        _pasos_integral(regla.substep, pasos)
    elif clase == "AddRule":
        partes = " + ".join(_integral_latex(s.integrand, s.variable) for s in regla.substeps)
        pasos.append(paso(_REGLAS_INTEGRAL[clase], partes))
        for suya in regla.substeps:
            _pasos_integral(suya, pasos)
    elif clase == "ConstantTimesRule":
        fuera = f"{entre_parentesis(regla.constant)} {_integral_latex(regla.other, regla.variable)}"
        pasos.append(paso(_REGLAS_INTEGRAL[clase], fuera))
        _pasos_integral(regla.substep, pasos)
    elif clase != "DontKnowRule":
        pasos.append(paso(_REGLAS_INTEGRAL.get(clase, "Integral inmediata"), _resultado(regla)))


def siempre_positiva(u, x):
    """Known to be positive, or a quadratic without real roots that opens upwards."""
    if u.is_positive:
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


def _primitiva_de(e, x):
    """An antiderivative that was checked by differentiating it, or None."""
    candidatas = []
    for segundos, integra in ((6, manual.manualintegrate), (12, sp.integrate)):
        hallada = intenta(segundos, integra, e, x)
        if hallada is not None and not hallada.has(*_ILEGIBLES):
            candidatas.append(hallada)
    limpias = [sp.expand(c) if e.is_Add and c.is_polynomial(x) else intenta(3, _limpia_primitiva, c, x) or c for c in candidatas]
    buenas = [c for c in limpias if es_cero(sp.diff(c, x) - e)]
    return min(buenas, key=_peso) if buenas else None


def _limpia_primitiva(e, x):
    """Without the constants that an antiderivative does not need, in its shortest form."""
    formas = [f.as_independent(x, as_Add=True)[1] for f in (e, sp.expand(e), sp.factor_terms(e))]
    return mas_corta(*formas)


def primitiva(e, x):
    """The antiderivative as it is written, and what it takes for granted."""
    hallada = _primitiva_de(e, x)
    if hallada is None:
        return None, []
    general, notas = _rama(hallada, x)
    return con_valor_absoluto(general, e, x), notas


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


def _tramo(f, x, a, b):
    """F(b) − F(a) with limits, which the ends of an improper integral need."""
    arriba = sp.limit(f, x, b, "-") if b.is_infinite or not f.subs(x, b).is_finite else f.subs(x, b)
    abajo = sp.limit(f, x, a, "+") if a.is_infinite or not f.subs(x, a).is_finite else f.subs(x, a)
    return arriba, abajo


def _cuadratura(e, x, a, b, cortes):
    """The value by numbers, or None where it has letters or does not settle."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return None
    import mpmath

    f = sp.lambdify(x, e, "mpmath", dummify=True) if not e.has(AppliedUndef) else None
    puntos = [mpmath.mpf(str(sp.N(p, 20))) if p.is_finite else mpmath.mpf(str(p).replace("oo", "inf")) for p in (a, *cortes, b)]
    valor, error = mpmath.quad(f, puntos, error=True)
    bueno = abs(error) < 1e-8 * max(1, abs(valor))
    return sp.Float(valor) if bueno and not isinstance(valor, mpmath.mpc) else None


def _diverge(pregunta, pasos, donde):
    return bien(f"{pregunta} = \\text{{diverge}}", "diverge", pasos, latex_corto="\\text{diverge}", nota=donde)


def _definida(t, e, x, a, b):
    pregunta = _integral_latex(e, x, a, b)
    e = raices_reales(e, x)
    cortes = intenta(5, _singulares, e, x, a, b) or []
    f, notas = primitiva(e, x)
    pasos = []
    if f is not None:
        f = raices_reales(f, x)
        pasos.append(paso("Una primitiva", igual(f"F({a_latex(x)})", f)))
        extremos = [a, *cortes, b]
        tramos = [intenta(8, _tramo, f, x, p, q) for p, q in zip(extremos, extremos[1:], strict=False)]
        if cortes and all(tramos) and any(not v.is_finite for par in tramos for v in par):
            en = ", ".join(f"{legible(x)} = {legible(c)}" for c in cortes)
            return _diverge(pregunta, pasos, f"La función no está acotada en {en}, y el área hasta ahí no es finita.")
        if all(tramos) and not cortes:
            arriba, abajo = tramos[0]
            pasos.append(paso("Regla de Barrow: F(b) − F(a)", igual(f"F({a_latex(b)}) - F({a_latex(a)})", f"{a_latex(arriba)} - {entre_parentesis(abajo)}")))
    exacta = _exacta(e, x, a, b, f, tramos if f is not None else [], notas)
    valor = intenta(8, _cuadratura, e, x, a, b, cortes)
    if exacta is not None and exacta.has(sp.oo, sp.zoo, sp.nan, sp.AccumBounds):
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
    return responde_a(t, pregunta, exacta, [*pasos, paso("Resultado", exacta)], nota=_supone_que(notas))


def _exacta(e, x, a, b, f, tramos, notas):
    """The value by Barrow's rule, or by the integrator when the antiderivative does not serve."""
    if f is not None and tramos and all(tramos):
        valor = simplifica(sum(arriba - abajo for arriba, abajo in tramos))
        if valor.is_real is not False:
            return valor
    letras = e.free_symbols - {x}
    # Letters of a formula measure something: taken as positive, the answer has no cases.
    positivas = {s: sp.Symbol(s.name, positive=True) for s in letras}
    hallada = intenta(12, lambda: sp.integrate(e.subs(positivas), (x, a.subs(positivas), b.subs(positivas))))
    if hallada is None or hallada.has(*_ILEGIBLES):
        return None
    if letras:
        notas.append(f"{', '.join(sorted(legible(s) for s in letras))} > 0")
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
    f, notas = primitiva(e, x)
    if f is None:
        raise Falla("Esta integral no tiene una primitiva que se pueda escribir con las funciones conocidas.")
    regla = intenta(6, manual.integral_steps, e, x)
    pasos = []
    if regla is not None and not regla.contains_dont_know():
        intenta(6, _pasos_integral, regla, pasos)
    latex = f"{a_latex(f)} + C"
    pasos.append(paso("Resultado, con la constante de integración", latex))
    return bien(f"{_integral_latex(e, x)} = {latex}", f"{a_texto(f)} + C", pasos, latex_corto=latex, nota=_supone_que(notas))
