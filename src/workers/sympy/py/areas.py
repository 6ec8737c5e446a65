"""Definite integrals: Barrow, limits at the ends, and where the function has no finite value."""


def _de_izquierda_a_derecha(a, b):
    return (a, b) if (numero(a) or 0) <= (numero(b) or 0) else (b, a)


def _singulares(e, x, a, b):
    """Where the integrand has no finite value inside the interval: there 1/f is 0."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return []
    a, b = _de_izquierda_a_derecha(a, b)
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


def _donde_se_parte(e, x, a, b):
    """Where a denominator, the cosine of a tangent or what a logarithm holds is 0, the two ends included: e^(1/x) is another function on each side."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return []
    a, b = _de_izquierda_a_derecha(a, b)
    dentro = {u.base for u in e.atoms(sp.Pow) if u.exp.could_extract_minus_sign()} | {u.args[0] for u in e.atoms(sp.log)}
    dentro |= {sp.cos(u.args[0]) for u in e.atoms(sp.tan, sp.sec)} | {sp.sin(u.args[0]) for u in e.atoms(sp.cot, sp.csc)}
    puntos = set()
    for g in (g for g in dentro if g.has(x) and not g.has(*CON_SALTOS)):
        for valor, vuelta in ceros_y_bordes(g, x):
            if not vuelta:
                puntos.add(valor)
            elif a.is_finite and b.is_finite:
                puntos.update(valor + k * vuelta for k in range(math.ceil(numero((a - valor) / vuelta)), math.floor(numero((b - valor) / vuelta)) + 1))
    return sorted((p for p in puntos if numero(a) <= numero(p) <= numero(b)), key=numero)


def _talla(e, x, v):
    """How large a function is at a number, also where no float holds it."""
    y = sp.N(e.subs(x, sp.Float(v, 30)), 15, maxn=100)
    return abs(y) if y.is_real and y.is_finite else sp.Integer(0)


def _sin_area(e, x, corte, lados=(-1, 1), parte=0.25):
    """Whether the function grows like 1/h or faster towards a point: then h·f(h) does not go to 0."""
    r = numero(corte)
    lejos, cerca = (max(_talla(e, x, r + s * h) * h for s in lados) for h in (1e-4, 1e-8))
    return bool(cerca > lejos * parte)


def _sin_area_en_extremo(e, x, a, b, parte=0.9):
    """An end towards which the area grows without bound, where no antiderivative says so."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x}:
        return None
    signo = 1 if numero(b) > numero(a) else -1
    return next((v for v, s in ((a, signo), (b, -signo)) if v.is_finite and _sin_area(e, x, v, (s,), parte)), None)


def _exige_valores(e, x, a, b):
    """An area needs values all the way: √(x² − 4) has none between −2 and 2."""
    if (e.free_symbols | a.free_symbols | b.free_symbols) - {x} or e.has(sp.I):
        return
    desde, hasta = (numero(v) if v.is_finite else math.copysign(50.0, v) for v in (a, b))
    for g in _no_negativas(e, x):
        vista = funcion_real(g, x) if g.has(x) else None
        if vista and any(vista(desde + (hasta - desde) * (k + 0.5) / 97) < -1e-9 for k in range(97)):
            raise Falla("La función no tiene valores reales en todo el intervalo.")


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
    salida, llegada = "+-" if (a, b) == _de_izquierda_a_derecha(a, b) else "-+"
    arriba = tiende(f, x, b, llegada) if b.is_infinite or not f.subs(x, b).is_finite else f.subs(x, b)
    abajo = tiende(f, x, a, salida) if a.is_infinite or not f.subs(x, a).is_finite else f.subs(x, a)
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

    def en(u):
        try:
            return f(u)
        except ZeroDivisionError:
            # sin(x)/x at 0: the middle of a stretch may be a hole
            return f(u + mpmath.mpf(10) ** -10)

    valor, error = mpmath.quad(en, puntos, error=True)
    bueno = abs(valor) < 1e300 and abs(error) < 1e-8 * max(1, abs(valor))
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


class _Diverge(Exception):
    """An area without end, and the point at which it has none."""


def _area_llana(e, x, a, b):
    """The area of a function without jumps, or None; _Diverge where it has no end."""
    _exige_valores(e, x, a, b)
    partido = explora(3, _donde_se_parte, e, x, a, b) or []
    for c in partido:
        lados_ = [s for s, final in zip((-1, 1), _de_izquierda_a_derecha(a, b), strict=True) if c != final]
        if _sin_area(e, x, c, lados_, 0.9 if len(lados_) == 1 else 0.25):
            raise _Diverge(c)
    f = (intenta(4, primitiva, e, x) or [None])[0]
    parte = _exacta(e, x, a, b, f, f and _tramos_de_primitiva(f, x, a, b, partido))
    if parte is not None and parte.has(sp.oo, -sp.oo, sp.zoo):
        raise _Diverge(b if b.is_infinite else a)
    return parte if parte is not None and parte.is_finite else None


def _tramos_de_primitiva(f, x, a, b, partido):
    """F at the ends of each stretch on which it goes on without a hole."""
    cortes = [c for c in partido if c not in (a, b) and not f.subs(x, c).is_finite]
    extremos = [a, *(cortes if (a, b) == _de_izquierda_a_derecha(a, b) else cortes[::-1]), b]
    return [intenta(8, _tramo, f, x, p, q) for p, q in zip(extremos, extremos[1:], strict=False)]


def _por_trozos(e, x, a, b, quiebros):
    """The area of a function that jumps or turns on its way: of each plain piece, and the steps. None where one has no formula."""
    partes, pasos, extremos = [], [], [a, *quiebros, b]
    for p, q in zip(extremos, extremos[1:], strict=False):
        llana = al_lado(e, x, *((p, "+-"[numero(p) > numero(q)]) if p.is_finite else (q, "+-"[numero(q) > numero(p)])))
        if llana is None or llana is sp.nan or llana.has(*CON_SALTOS):
            return None
        parte = _area_llana(llana, x, p, q)
        if parte is None:
            return None
        partes.append(parte)
        pasos.append(paso(f"Entre {legible(p)} y {legible(q)}", f"{_integral_latex(llana, x, p, q)} = {a_latex(parte)}"))
    return simplifica(sp.Add(*partes)), pasos


def _quiebros(e, x, a, b):
    """Where the function jumps or turns between the two ends, on the way from one to the other; None where that cannot be told."""
    if not e.has(*CON_SALTOS) or a.free_symbols | b.free_symbols:
        return None
    if numero(a) > numero(b):
        quiebros = _quiebros(e, x, b, a)
        return quiebros and quiebros[::-1]
    return explora(6, saltos, e, x, a, b)


def _definida(t, e, x, a, b):
    pregunta = _integral_latex(e, x, a, b)
    e, a, b, supuesto = _letras_positivas(raices_reales(e, x), x, a, b)
    quiebros = _quiebros(e, x, a, b)
    try:
        suma = None if quiebros is None else _por_trozos(e, x, a, b, quiebros)
    except _Diverge as donde:
        (punto,) = donde.args
        return _diverge(pregunta, [], f"Hacia {legible(x)} = {legible(punto)} el área no es finita.")
    if suma:
        return responde_a(t, pregunta, suma[0], [*suma[1], paso("Suma", suma[0])], nota=_supone_que(supuesto))
    if not e.has(sp.Piecewise):
        _exige_valores(e, x, a, b)
    cortes, tarde = prueba(5, _singulares, (e, x, a, b), {})
    if tarde:
        # across a pole Barrow's rule gives a number that is no area
        raise no_hay("")
    partido = explora(3, _donde_se_parte, e, x, a, b) or []
    cortes = sorted({*(cortes or []), *(c for c in partido if c not in (a, b) and _sin_area(e, x, c))}, key=numero)
    if no_integrables := [c for c in cortes if _sin_area(e, x, c)]:
        en = ", ".join(f"{legible(x)} = {legible(c)}" for c in no_integrables)
        f = (intenta(1, primitiva, e, x) or [None])[0]
        pasos = [paso("Una primitiva", igual(f"F({a_latex(x)})", f))] if f is not None else []
        pasos.append(paso(f"La función no está acotada en {en}", f"\\lim_{{{a_latex(x)} \\to {a_latex(no_integrables[0])}}} \\left|F({a_latex(x)})\\right| = \\infty"))
        return _diverge(pregunta, pasos, f"La función no está acotada en {en}, y el área hasta ahí no es finita.")
    f, notas = intenta(8, primitiva, e, x) or (None, [])
    pasos = []
    if f is not None:
        f = raices_reales(f, x)
        pasos.append(paso("Una primitiva", igual(f"F({a_latex(x)})", f)))
        tramos = _tramos_de_primitiva(f, x, a, b, sorted({*cortes, *partido}, key=numero))
        if all(tramos) and len(tramos) == 1:
            pasos.append(_barrow(f, x, a, b, *tramos[0]))
    exacta = _exacta(e, x, a, b, f, tramos if f is not None else [])
    # whatever a formula says, what grows faster than 1/h has no area
    extremo = intenta(2, _sin_area_en_extremo, e, x, a, b, 0.9 if exacta is None else 1.5)
    if extremo is not None:
        return _diverge(pregunta, pasos, f"La función no está acotada en {legible(x)} = {legible(extremo)}, y el área hasta ahí no es finita.")
    en_medio = {c for c in (*cortes, *partido, *(quiebros or [])) if c not in (a, b)}
    valor = intenta(8, _cuadratura, e, x, a, b, sorted(en_medio, key=numero, reverse=bool(en_medio) and numero(a) > numero(b)))
    if exacta is None and valor is None and _no_se_apaga(e, x, a, b):
        return _diverge(pregunta, pasos, "La función no se acerca a 0 a lo lejos, y el área no es finita.")
    sin_fin = exacta is not None and (exacta.has(sp.oo, -sp.oo, sp.zoo, sp.nan, sp.AccumBounds) or exacta.is_number and abs(numero(exacta) or 0) == math.inf)
    acotada = a.is_finite and b.is_finite and partido and all(_talla(e, x, numero(c) + h) < 100 for c in partido for h in (-1e-8, 1e-8))
    if sin_fin and acotada:
        # of sen(1/x) the formula oscillates at 0, and the area is one
        exacta, sin_fin = None, False
    if sin_fin:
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
