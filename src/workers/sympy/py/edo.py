"""Ordinary differential equations: the cheap methods first, each with what it does on the board."""

# Each method of the solver, in the order in which it is tried, and the name of its kind of equation.
_PRIMER_ORDEN = {
    "1st_linear": "lineal de primer orden",
    "separable": "de variables separables",
    "Bernoulli": "de Bernoulli",
    "1st_rational_riccati": "de Riccati",
    "1st_exact": "exacta",
    "1st_homogeneous_coeff_subs_dep_div_indep": "homogénea de primer orden",
    "1st_homogeneous_coeff_subs_indep_div_dep": "homogénea de primer orden",
    "almost_linear": "casi lineal: un cambio de función la hace lineal",
    "linear_coefficients": "de coeficientes lineales",
    "separable_reduced": "reducible a variables separables",
    "factorable": "producto de ecuaciones más sencillas",
    "nth_algebraic": "algebraica en la derivada",
}
_SUPERIOR = {
    "nth_linear_constant_coeff_homogeneous": "lineal homogénea de coeficientes constantes",
    "nth_linear_constant_coeff_undetermined_coefficients": "lineal de coeficientes constantes",
    "nth_linear_euler_eq_homogeneous": "de Euler-Cauchy",
    "nth_linear_euler_eq_nonhomogeneous_undetermined_coefficients": "de Euler-Cauchy no homogénea",
    "nth_linear_constant_coeff_variation_of_parameters": "lineal de coeficientes constantes (variación de parámetros)",
    "nth_linear_euler_eq_nonhomogeneous_variation_of_parameters": "de Euler-Cauchy no homogénea (variación de parámetros)",
    "nth_order_reducible": "reducible a un orden menor",
    "Liouville": "de Liouville",
    "2nd_linear_airy": "de Airy",
    "2nd_linear_bessel": "de Bessel",
    "2nd_hypergeometric": "hipergeométrica",
    "factorable": "producto de ecuaciones más sencillas",
    "nth_algebraic": "algebraica en la derivada",
}
# Kinds that have a name and no solution that could be written.
_SOLO_NOMBRE = {"2nd_nonlinear_autonomous_conserved": "autónoma de segundo orden"}
_FALLIDAS = (sp.Integral, sp.Piecewise, sp.nan, sp.zoo, sp.hyper, sp.I)


def _con_primas(texto, y, x):
    """dy/dx and d²y/dx² as y′ and y″."""
    y_, x_ = re.escape(y), re.escape(x)
    texto = re.sub(rf"\bd(?:\^2|²|\*\*2)\s*{y_}\s*/\s*d{x_}(?:\^2|²|\*\*2)", f"{y}''", texto)
    return re.sub(rf"\bd{y_}\s*/\s*d{x_}\b", f"{y}'", texto)


def _enunciado_edo(t):
    """The equation as 0 = …, its sides, the function and its variable."""
    t.setdefault("dependiente", "y")
    t.setdefault("independiente", "x")
    t["dependiente"], t["independiente"] = t["dependiente"] or "y", t["independiente"] or "x"
    ESTILO["desnuda"] = True
    t["expresion"] = _con_primas(str(t.get("expresion") or ""), t["dependiente"], t["independiente"])
    izquierda, derecha = (efectua(lado) for lado in lados(t["expresion"], t))
    x = variable(t, "independiente", "x")
    y = sp.Function(t["dependiente"])(x)
    e = izquierda - derecha
    if not e.atoms(sp.Derivative):
        raise Falla(f"La ecuación no tiene derivadas de {t['dependiente']}: escríbelas con apóstrofos, como {t['dependiente']}' o {t['dependiente']}''.")
    return e, izquierda, derecha, x, y


def _apartadas(e):
    """The capacity C and a C1 of the equation are no constants of integration."""
    propias = {s: sp.Symbol(f"{s.name}_", real=True) for s in _constantes_de(e)}
    if any(re.fullmatch(r"C_?\d+", s.name) for s in e.free_symbols):
        usadas = {s.name[0] for s in e.free_symbols}
        ESTILO["constante"] = next(letra for letra in "KDBA" if letra not in usadas or letra == "A")
    return propias


def _condiciones(t, x, y):
    """What each condition says: the order of the derivative, the point and the value."""
    texto = re.sub(r",(?=\s*[^\W\d]\w*\s*['’′]*\s*\()", "\n", str(t.get("condiciones") or ""))
    leidas = []
    for linea in renglones(texto):
        izquierda, derecha = lados(linea, t)
        if isinstance(izquierda, sp.Subs):
            orden, punto = sum(n for _, n in izquierda.expr.variable_count), izquierda.point[0]
        elif isinstance(izquierda, AppliedUndef) and izquierda.func == y.func and izquierda != y:
            orden, punto = 0, izquierda.args[0]
        else:
            raise Falla(f"No entiendo la condición «{linea}»: escríbela como {y.func}(0) = 1 o {y.func}'(0) = 2.")
        leidas.append((orden, punto, derecha))
    return leidas


def _constantes_de(e):
    return sorted((s for s in e.free_symbols if re.fullmatch(r"_?C\d*", s.name)), key=lambda s: s.name)


def _llamadas(solucion, usadas=()):
    """The constants as C1, C2… whatever the solver called them."""
    viejas = _constantes_de(solucion)
    return solucion.subs({s: sp.Symbol(f"C{k + 1}", real=True) for k, s in enumerate(viejas)}, simultaneous=True) if viejas else solucion


def _cumple(e, y, solucion):
    """The solution put back into the equation."""
    return bool(intenta(4, lambda: es_cero(e.subs(y, solucion).doit())))


def _por_metodo(e, y, metodo):
    """Explicit solutions that check, or an implicit one."""
    cruda = intenta(3, sp.dsolve, e, y, hint=metodo, simplify=False)
    if cruda is None:
        return [], None
    cruda = cruda[0] if isinstance(cruda, list) and len(cruda) == 1 else cruda
    implicita = isinstance(cruda, sp.Equality) and (cruda.lhs != y or cruda.rhs.has(y))
    # Solving for the function is worth a second when it is still inside, and sometimes never ends.
    halladas = intenta(2 if implicita else 4, sp.dsolve, e, y, hint=metodo)
    listas = halladas if isinstance(halladas, list) else [halladas] if halladas is not None else []
    explicitas = [_llamadas(s.rhs) for s in listas if s.lhs == y and not s.rhs.has(y) and not s.rhs.has(*_FALLIDAS)]
    explicitas = [s for s in explicitas if _cumple(e, y, s)]
    if explicitas or not implicita or cruda.has(*_FALLIDAS):
        return explicitas, None
    buenas = [s for s in _despeja_funcion(cruda, y) if _cumple(e, y, s)]
    return buenas, None if buenas else _llamadas(cruda)


def _despeja_funcion(cruda, y):
    """y out of an implicit solution, when it yields to plain operations."""
    u = sp.Symbol(str(y.func), real=True)
    hecho = intenta(3, despeja, cruda.lhs.subs(y, u), cruda.rhs.subs(y, u), u)
    return [_llamadas(corta(v)) for v, _ in hecho[1] if not v.has(sp.I)] if hecho else []


def _por_terminos(e):
    """C₁eˣ + C₂e²ˣ, one term for each constant; what oscillates under an exponential keeps it outside."""
    abierta = sp.expand(e)
    envuelta = e.has(sp.exp) and e.has(sp.sin, sp.cos)
    return e if envuelta or sp.count_ops(abierta) > sp.count_ops(e) + 10 else abierta


def _vale_cerca(e, y, solucion, punto):
    """Whether the equation holds beside the initial point: of (x ± 2)²/4 only one solves y′ = √y from y(0) = 1."""
    resto = e.subs(y, solucion).doit()
    if resto.free_symbols - {y.args[0]} or not punto.is_number:
        return True
    valor = numero(resto.subs(y.args[0], punto + sp.Rational(1, 1000)))
    return valor is None or abs(valor) < 1e-9


def _con_condiciones(e, y, soluciones, condiciones):
    """The constants that the conditions fix, in every branch that can meet them."""
    particulares, x = [], y.args[0]
    for solucion in soluciones:
        constantes = _constantes_de(solucion)
        ecuaciones = [sp.diff(solucion, x, n).subs(x, p) - v for n, p, v in condiciones]
        if any(q.has(sp.nan, sp.zoo, sp.oo) for q in ecuaciones):
            continue
        for hallada in explora(6, sp.solve, ecuaciones, constantes, dict=True) or []:
            hallada = {c: corta(intenta(1, sp.simplify, v) or v) for c, v in hallada.items()}
            valor = solucion.subs(hallada)
            if valor.has(sp.nan, sp.zoo) or any(v.has(sp.I) for v in hallada.values()):
                continue
            if all(es_cero(sp.diff(valor, x, n).subs(x, p) - v) for n, p, v in condiciones) and _vale_cerca(e, y, valor, condiciones[0][1]):
                particulares.append((intenta(2, _ordenada, valor) or valor, hallada))
    return particulares


def _ordenada(e):
    """The shortest form; hyperbolic functions where exponentials make them."""
    abierta = sp.expand(e)
    if abierta.is_Add and e.has(sp.exp) and all(s.replace(sp.exp, lambda _: sp.Integer(1)).is_polynomial() for s in abierta.args):
        # eˣ/2 − e²ˣ + e³ˣ/2 stays in its terms.
        return _por_terminos(e)
    if e.has(sp.exp) and e.has(sp.sin, sp.cos):
        # Nothing gets shorter, and trying takes seconds.
        return sp.powsimp(e)
    formas = [e, sp.simplify(e), abierta, corta(e)]
    if e.has(sp.exp):
        formas.append(sp.simplify(abierta.rewrite(sp.tanh)))
    return mas_corta(*formas)


def _igual_y(y, e):
    return f"{a_latex(y)} = {a_latex(e)}"


def _puesta(izquierda, derecha, y, solucion):
    """The last step of an exercise: the solution put back into both sides."""
    if not _cumple(izquierda - derecha, y, solucion):
        return []
    # both sides are the same; the right one is rarely the longer
    valor = derecha.subs(y, solucion).doit()
    valor = intenta(1, sp.simplify, valor) or valor
    return [paso("¿Cumple la ecuación?", igual(valor, valor))]


def _responde_edo(t, y, soluciones, pasos, nota):
    latex = ",\\quad ".join(_igual_y(y, s) for s in soluciones)
    return bien(latex, ", ".join(a_texto(sp.Eq(y, s, evaluate=False)) for s in soluciones), pasos, nota=nota,
                variable=t["independiente"])  # fmt: skip


def _responde_implicita(t, y, implicita, condiciones, pasos, nota):
    """F(x, y) = C, with the value of C when a condition fixes it."""
    x = y.args[0]
    constante = next(iter(_constantes_de(implicita)), None)
    f = implicita.lhs - implicita.rhs
    aislada = sp.solve(f, constante) if constante is not None else []
    if len(aislada) == 1:
        valor = constante
        if condiciones:
            _, punto, dado = condiciones[0]
            valor = sp.simplify(aislada[0].subs(y, sp.Symbol("w_")).subs({x: punto, sp.Symbol("w_"): dado}))
            pasos.append(paso("Con la condición inicial", igual(constante, valor)))
        implicita = sp.Eq(sp.expand(aislada[0]), valor, evaluate=False)
    latex = igual(implicita.lhs, implicita.rhs)
    pasos.append(paso("Solución, sin despejar la función", latex))
    return bien(latex, a_texto(implicita), pasos, nota=nota, variable=t["independiente"])


def _formas_de(e, x, y):
    """The methods that the shape of a first-order equation asks for, or None when y′ does not stand alone."""
    f, u = _en_forma_normal(e, x, y)
    if f is None:
        return None
    v = sp.Symbol("v", positive=True)
    formas = {
        "1st_linear": lambda: not sp.expand(sp.diff(f, u, 2)),
        "separable": lambda: sp.separatevars(sp.factor(f), symbols=(x, u), dict=True),
        "Bernoulli": lambda: _exponente_bernoulli(f, u).is_number,
        "1st_rational_riccati": lambda: f.is_polynomial(u) and sp.degree(f, u) == 2,
        "1st_exact": lambda: _es_exacta(e, x, y),
        "1st_homogeneous_coeff_subs_dep_div_indep": lambda: not sp.simplify(f.subs(u, v * x)).has(x),
    }
    return [m for m, prueba in formas.items() if intenta(1, prueba)]


_SIN_FORMA = ("almost_linear", "linear_coefficients", "separable_reduced", "factorable", "nth_algebraic")


def _de_primer_orden(e, x, y):
    """The methods in the order to try them."""
    buenos = _formas_de(e, x, y)
    return _PRIMER_ORDEN if buenos is None else {m: _PRIMER_ORDEN[m] for m in (*buenos, *_SIN_FORMA)}


def _busca(e, y, orden):
    """The first method that arrives: its solutions, an implicit one, and its name."""
    implicita, x = None, y.args[0]
    for metodo, tipo in (intenta(6, _de_primer_orden, e, x, y) or _PRIMER_ORDEN if orden == 1 else _SUPERIOR).items():
        propia = _PROPIAS_EDO.get(metodo)
        if propia and (hecha := intenta(8, propia, e, x, y)):
            return *hecha, metodo, tipo
        explicitas, sin_despejar = _por_metodo(e, y, metodo)
        if explicitas:
            return explicitas, None, metodo, tipo
        if implicita is None and sin_despejar is not None:
            implicita = [], sin_despejar, metodo, tipo
        # Only a Bernoulli or a Riccati equation may still give up its function.
        if implicita and metodo not in ("separable", "Bernoulli"):
            break
    return implicita or ([], None, None, None)


@operacion("edo")
def _edo(t):
    e, izquierda, derecha, x, y = _enunciado_edo(t)
    condiciones = _condiciones(t, x, y)
    propias = _apartadas(e)
    e, izquierda, derecha = (lado.subs(propias) for lado in (e, izquierda, derecha))
    condiciones = [(n, sp.sympify(p).subs(propias), sp.sympify(v).subs(propias)) for n, p, v in condiciones]
    orden = sp.ode_order(e, y)
    pasos = [planteo("Ecuación", igual(izquierda, derecha))]
    if e.has(sp.Heaviside, sp.DiracDelta):
        return edo_por_laplace(t, e, x, y, condiciones, pasos)
    letras = e.free_symbols - {x}
    positivas = {s: sp.Symbol(s.name, positive=True) for s in letras} if orden > 1 else {}
    # m·y″ + k·y = 0 is an oscillation because m and k measure something.
    e = e.subs(positivas)
    condiciones = [(n, sp.sympify(p).subs(positivas), sp.sympify(v).subs(positivas)) for n, p, v in condiciones]
    soluciones, implicita, metodo, tipo = _busca(e, y, orden)
    if not soluciones and implicita is None:
        raise Falla("El motor no conoce una fórmula para la solución de esta ecuación diferencial: se puede calcular con números.")
    pasos.extend(intenta(5, pasos_edo, metodo, e, x, y) or [])
    nota = f"Es una ecuación {tipo}."
    if positivas:
        nota += f" Vale con {', '.join(sorted(legible(s) for s in letras))} > 0."
    if not soluciones:
        return _responde_implicita(t, y, implicita, condiciones, pasos, nota)
    soluciones = [intenta(2, _por_terminos, s) or s for s in soluciones]
    pasos.append(paso("Solución general", ",\\quad ".join(_igual_y(y, s) for s in soluciones)))
    if condiciones:
        particulares = _con_condiciones(e, y, soluciones, condiciones)
        if not particulares:
            raise no_hay("Ninguna solución de la ecuación cumple esas condiciones iniciales.")
        constantes = particulares[0][1]
        if constantes:
            pasos.append(paso("Con las condiciones iniciales", ",\\quad ".join(igual(c, v) for c, v in constantes.items())))
        soluciones = list(dict.fromkeys(s for s, _ in particulares))
        pasos.append(paso("Solución particular", ",\\quad ".join(_igual_y(y, s) for s in soluciones)))
    pasos.extend(_puesta(izquierda.subs(positivas), derecha.subs(positivas), y, soluciones[0]))
    return _responde_edo(t, y, soluciones, pasos, nota)
