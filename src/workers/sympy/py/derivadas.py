"""Derivatives, with the rules that they use."""

_MAX_REGLAS = 14

# Outer function: the name of its rule.
_CADENA = {
    sp.sin: "Derivada del seno: (sen u)′ = cos u · u′", sp.cos: "Derivada del coseno: (cos u)′ = −sen u · u′",
    sp.tan: "Derivada de la tangente: (tan u)′ = (1 + tan² u) · u′", sp.log: "Derivada del logaritmo: (ln u)′ = u′/u",
    sp.exp: "Derivada de la exponencial: (eᵘ)′ = eᵘ · u′", sp.Abs: "Derivada del valor absoluto: |u|′ = signo(u) · u′",
    sp.asin: "Derivada del arcoseno: u′/√(1 − u²)", sp.acos: "Derivada del arcocoseno: −u′/√(1 − u²)",
    sp.atan: "Derivada de la arcotangente: u′/(1 + u²)",
    sp.sec: "Derivada de la secante: (sec u)′ = sec u · tan u · u′", sp.csc: "Derivada de la cosecante: (csc u)′ = −csc u · cot u · u′",
    sp.cot: "Derivada de la cotangente: (cot u)′ = −(1 + cot² u) · u′", sp.sinh: "Derivada del seno hiperbólico: (senh u)′ = cosh u · u′",
    sp.cosh: "Derivada del coseno hiperbólico: (cosh u)′ = senh u · u′", sp.tanh: "Derivada de la tangente hiperbólica: (1 − tanh² u) · u′",
}  # fmt: skip


def _cociente(e):
    """A product with a denominator, as numerator and denominator."""
    arriba, abajo = sp.fraction(e)
    return (arriba, abajo) if abajo != 1 else None


def _regla(e, x):
    """The rule that an expression asks for, and the parts that are differentiated next."""
    if e.is_Add:
        return "Derivada de una suma: se deriva cada término", e.args
    if e.is_Mul:
        constante, resto = e.as_independent(x)
        if isinstance(resto, sp.log) and isinstance(1 / constante, sp.log):
            return "Derivada del logaritmo: (logₐ u)′ = u′/(u · ln a)", () if resto.args[0] == x else resto.args
        partes = _cociente(resto)
        if partes and partes[0].has(x) and partes[1].has(x):
            u, v = partes
            return "Regla del cociente: (u/v)′ = (u′·v − u·v′)/v²", (u, v)
        if constante != 1:
            return "La constante multiplica a la derivada", (resto,)
        return "Regla del producto: (u·v)′ = u′·v + u·v′", e.args
    if e.is_Pow and not e.exp.has(x):
        nombre = "Derivada de una potencia: (xⁿ)′ = n·xⁿ⁻¹" if e.base == x else "Regla de la cadena: (uⁿ)′ = n·uⁿ⁻¹·u′"
        if e.exp == sp.Rational(1, 2):
            nombre = "Derivada de la raíz: (√u)′ = u′/(2√u)"
        return nombre, () if e.base == x else (e.base,)
    if e.is_Pow:
        nombre = "Derivada de una exponencial: (aᵘ)′ = aᵘ · ln a · u′"
        if not e.base.has(x):
            return nombre, (e.exp,)
        return "Derivación logarítmica: uᵛ = e^(v·ln u)", (e.exp * sp.log(e.base),)
    if isinstance(e, sp.log) and isinstance(e.args[0], sp.Abs):
        u = e.args[0].args[0]
        return "Derivada del logaritmo de un valor absoluto: (ln |u|)′ = u′/u", () if u == x else (u,)
    dentro = tuple(a for a in e.args if a.has(x) and a != x)
    return _CADENA.get(e.func, "Regla de la cadena"), dentro


def _cociente_derivado(u, v, x):
    """(u′·v − u·v′)/v², before it is worked out."""
    du, dv = sp.diff(u, x), sp.diff(v, x)

    def por(a, b):
        return a_latex(b) if a == 1 else a_latex(a) if b == 1 else f"{entre_parentesis(a)} \\cdot {entre_parentesis(b)}"

    return f"\\frac{{{por(du, v)} - {por(u, dv) if dv != 1 or not u.is_Add else entre_parentesis(u)}}}{{{a_latex(v**2)}}}"


def _sin_modulo(f):
    """ln|u| with u alone. ln|2u| is there as ln(2|u|)."""
    factores = [(m, m.as_base_exp()[0]) for m in sp.Mul.make_args(f.args[0])]
    return sp.log(sp.Mul(*(m.xreplace({b: b.args[0]}) if isinstance(b, sp.Abs) else m for m, b in factores)))


def _diff(e, x, orden=1):
    """ln|u| has the derivative of ln u, wherever it exists."""
    if not isinstance(e, sp.Basic):
        return sp.diff(e, x, orden)
    if e.has(sp.Mod, sp.Max, sp.Min):
        e = e.replace(sp.Mod, lambda a, b: a - b * sp.floor(a / b)).replace(lambda p: isinstance(p, (sp.Max, sp.Min)), lambda p: p.rewrite(sp.Piecewise))
    for _ in range(orden):
        sueltos = {f: _sin_modulo(f) for f in e.atoms(sp.log) if f.args[0].has(sp.Abs)}
        # steps are flat wherever they have a slope
        llanos = {f: sp.Dummy(real=True) for f in e.atoms(sp.sign, sp.floor, sp.ceiling) if f.has(x)}
        e = sp.diff(e.xreplace({**sueltos, **llanos}), x).xreplace({suelto: f for f, suelto in [*sueltos.items(), *llanos.items()]})
    return e


def _reglas(e, x, pasos):
    """One step for each rule, from the whole expression to its parts."""
    if not e.has(x) or e == x or len(pasos) >= _MAX_REGLAS or isinstance(e, sp.Piecewise):
        return
    if e.func is sp.exp and e.args[0] == x:
        return
    nombre, partes = _regla(e, x)
    derivada = _cociente_derivado(*partes, x) if nombre.startswith("Regla del cociente") and e == partes[0] / partes[1] else sp.powsimp(_diff(e, x))
    pasos.append(paso(nombre, igual(sp.Derivative(e, x, evaluate=False), derivada)))
    for parte in partes:
        _reglas(parte, x, pasos)


def deriva(e, x, orden=1):
    """The derivative in its shortest form."""
    derivada = _diff(e, x, orden)
    if not derivada.has(x) or derivada.is_polynomial():
        return mas_corta(derivada, sp.expand(derivada), sp.factor(derivada))
    if sp.fraction(sp.together(e))[1].has(x):
        # Of a quotient, one fraction: (x cos x − sen x)/x².
        junta = sp.factor(sp.together(derivada))
        arriba, abajo = sp.fraction(junta)
        return mas_corta(junta, sp.expand(arriba) / abajo, sp.expand(-arriba) / -abajo, simplifica(derivada) if not e.has(sp.sin, sp.cos) else None)
    simple = simplifica(derivada)
    nuevos = {f.args[0] for f in simple.atoms(sp.sin, sp.cos)} - {f.args[0] for f in derivada.atoms(sp.sin, sp.cos)}
    return derivada if nuevos and not derivada.is_Add else mas_corta(derivada, simple)


def _derivada_de(e, *veces):
    return sp.Derivative(e, *veces, evaluate=False)


@operacion("derivada")
def _derivada(t):
    e, x = expresion(t), variable(t)
    orden = entero(t, "orden", 1, 1, 50)
    if isinstance(e, (sp.MatrixBase, sp.Tuple)):
        resultado = sp.Matrix(e).applyfunc(lambda c: deriva(c, x, orden))
        return bien(resultado, resultado)
    pasos = []
    _reglas(e, x, pasos)
    resultado = deriva(e, x, orden)
    if orden > 1:
        actual, pasos = e, []
        for k in range(1, min(orden, 8) + 1):
            actual = deriva(actual, x)
            pasos.append(paso(f"Derivada {k}.ª", actual))
    pasos.append(paso("Resultado", resultado))
    pregunta = _derivada_de(e, (x, orden))
    punto = str(t.get("punto") or "").strip()
    if punto:
        en = lee(punto, t)
        if e.subs(x, en).has(sp.nan, sp.zoo, sp.oo, -sp.oo, sp.AccumBounds):
            raise Falla(f"La función no tiene valor en {legible(x)} = {legible(en)}, ni por eso derivada.")
        exige_derivada(e, x, en, orden)
        aqui = al_lado(e, x, en, "+") if e.has(*CON_SALTOS) else None
        resultado = sp.simplify((resultado if aqui in (None, sp.nan) else deriva(aqui, x, orden)).subs(x, en))
        if resultado.has(sp.nan, sp.zoo, sp.oo):
            raise Falla(f"La función no tiene derivada en {legible(x)} = {legible(en)}.")
        pasos.append(paso(f"Se sustituye {legible(x)} = {legible(en)}", resultado))
        pregunta = f"\\left. {a_latex(pregunta)} \\right|_{{{a_latex(x)}={a_latex(en)}}}"
    sin = [] if punto else sin_derivada(e, x)
    nota = f"En {legible(x)} = {' y '.join(legible(p) for p in sin)} no tiene derivada." if sin else None
    return responde_a(t, pregunta, resultado, pasos, nota=nota)


def responde_a(t, pregunta, resultado, pasos, **campos):
    """An answer that repeats its question: «question = answer», and the answer alone for who wrote the question."""
    corto = a_latex(resultado)
    campos = {"numero": numero(resultado) if isinstance(resultado, sp.Basic) else None, "latex_corto": corto, **campos}
    return bien(f"{a_latex(pregunta)} = {corto}", campos.pop("texto", None) or a_texto(resultado), pasos, **campos)


@operacion("derivada_parcial")
def _derivada_parcial(t):
    e = expresion(t)
    letras = variables(t) or [variable(t)]
    actual, pasos = e, []
    for letra in letras:
        previa, actual = actual, deriva(actual, letra)
        otras = ", ".join(sorted(legible(s) for s in e.free_symbols - {letra})) or "lo demás"
        derivada = igual(f"\\frac{{\\partial}}{{\\partial {a_latex(letra)}}} {entre_parentesis(previa)}", actual)
        pasos.append(paso(f"Se deriva respecto de {legible(letra)}: {otras} como constante", derivada))
    orden = f"^{{{len(letras)}}}" if len(letras) > 1 else ""
    abajo = " ".join(f"\\partial {a_latex(s)}" for s in reversed(letras))
    pregunta = f"\\frac{{\\partial{orden}}}{{{abajo}}} {entre_parentesis(e)}"
    return responde_a(t, pregunta, actual, pasos)


@operacion("derivada_implicita")
def _derivada_implicita(t):
    x, y = variable(t, "independiente", "x"), variable(t, "dependiente", "y")
    # Both are plain letters here: the equation is differentiated through its partial derivatives.
    izquierda, derecha = lados(t.get("expresion"), {**t, "dependiente": "", "nombres": [x.name, y.name]})
    f = sp.expand(izquierda - derecha)
    fx, fy = sp.diff(f, x), sp.diff(f, y)
    if fy == 0:
        raise Falla(f"En la ecuación no aparece {legible(y)}: no hay nada que derivar respecto de {legible(x)}.")
    resultado = simplifica(-fx / fy)
    prima = f"\\frac{{d {a_latex(y)}}}{{d {a_latex(x)}}}"
    pasos = [
        paso("Ecuación", igual(izquierda, derecha)),
        paso("Todo a un lado", igual(f"F({a_latex(x)}, {a_latex(y)})", f)),
        paso(f"Se deriva respecto de {legible(x)}, con {legible(y)} función de {legible(x)}",
             f"{entre_parentesis(fx)} + {entre_parentesis(fy)} \\, {prima} = 0"),
        paso("Se despeja la derivada", igual(prima, resultado)),
    ]  # fmt: skip
    return responde_a(t, prima, resultado, pasos)
