"""Linear programmes, with exact fractions and with whole numbers."""

from sympy.solvers.simplex import InfeasibleLPError, UnboundedLPError, lpmax, lpmin


def _programa(t):
    """The goal first, «max 3x + 2y»; then one restriction in each line."""
    lineas = renglones(t.get("problema"))
    if len(lineas) < 2:
        raise Falla("Escribe el objetivo (max 3x + 2y) y debajo las restricciones, una en cada renglón.")
    cabeza = re.match(r"\s*(max\w*|min\w*|máx\w*|mín\w*)\b\.?:?\s*(?:\w+\s*=)?\s*(.+)", lineas[0], re.I)
    if not cabeza:
        raise Falla("El primer renglón dice qué se busca: «max» o «min» y la función.")
    objetivo = lee(cabeza[2], t)
    # What is not restricted from below is taken as an amount.
    relaciones = []
    for linea in lineas[1:]:
        r = lee(linea, t) if re.search(r"[<>≤≥]", linea) else sp.Eq(*lados(linea, t), evaluate=False)
        for parte in r.args if isinstance(r, sp.And) else [r]:
            estricta = isinstance(parte, (sp.StrictLessThan, sp.StrictGreaterThan))
            relaciones.append((sp.Le if isinstance(parte, sp.StrictLessThan) else sp.Ge)(parte.lhs, parte.rhs, evaluate=False) if estricta else parte)
    letras = sorted(objetivo.free_symbols.union(*[r.free_symbols for r in relaciones]), key=lambda s: s.name)
    for e in [objetivo, *[r.lhs - r.rhs for r in relaciones]]:
        if not e.is_polynomial(*letras) or sp.Poly(e, *letras).total_degree() > 1:
            raise Falla("En un problema lineal las variables van sueltas: sin productos entre ellas ni potencias.")
    con_suelo = {r.lhs for r in relaciones if isinstance(r, sp.GreaterThan) and r.lhs in letras and r.rhs.is_number}
    con_suelo |= {r.rhs for r in relaciones if isinstance(r, sp.LessThan) and r.rhs in letras and r.lhs.is_number}
    anadidas = [sp.Ge(v, 0, evaluate=False) for v in letras if v not in con_suelo]
    return cabeza[1].lower().startswith("m") and cabeza[1][1].lower() in "aá", objetivo, relaciones, anadidas, letras


def _simplex(maximo, objetivo, relaciones):
    try:
        return (lpmax if maximo else lpmin)(objetivo, relaciones)
    except InfeasibleLPError:
        return None
    except UnboundedLPError:
        raise Falla("La función no tiene límite en esa región: falta alguna restricción.") from None


def _enteros(maximo, objetivo, relaciones, letras):
    """Branch and bound: a variable that came out with decimals splits the problem in two."""
    mejor, pendientes, ramas = None, [[]], 0
    while pendientes:
        cortes = pendientes.pop()
        ramas += 1
        if ramas > 400:
            raise Falla("El problema con enteros se ramifica demasiado: añade restricciones más ajustadas.")
        resuelto = _simplex(maximo, objetivo, [*relaciones, *cortes])
        if resuelto is None:
            continue
        valor, punto = resuelto
        if mejor is not None and (valor <= mejor[0] if maximo else valor >= mejor[0]):
            continue
        suelta = next((v for v in letras if not sp.sympify(punto.get(v, 0)).is_Integer), None)
        if suelta is None:
            mejor = valor, punto
            continue
        base = sp.floor(punto[suelta])
        pendientes.extend([[*cortes, sp.Le(suelta, base, evaluate=False)], [*cortes, sp.Ge(suelta, base + 1, evaluate=False)]])
    return mejor


def _programa_lineal(t, entera):
    maximo, objetivo, relaciones, anadidas, letras = _programa(t)
    todas = [*relaciones, *anadidas]
    hallada = en_plazo(20, _enteros, maximo, objetivo, todas, letras) if entera else _simplex(maximo, objetivo, todas)
    if hallada is None:
        raise Falla("Ningún punto cumple todas las restricciones.")
    valor, punto = hallada
    punto = {v: sp.sympify(punto.get(v, 0)) for v in letras}
    lugar = ",\\quad ".join(igual(v, c) for v, c in punto.items())
    nombre = "Máximo" if maximo else "Mínimo"
    pasos = [
        paso("Función objetivo", igual("z", objetivo)),
        paso("Restricciones", _llave([a_latex(r) for r in todas])),
        paso("Método símplex, con fracciones exactas" + (" y ramificación para los enteros" if entera else ""), lugar),
    ]
    avisos = [f"se ha supuesto {', '.join(legible(r.lhs) for r in anadidas)} ≥ 0"] if anadidas else None
    return bien(f"\\text{{{nombre}: }} {igual('z', valor)}\\quad \\text{{en}}\\quad {lugar}", ", ".join(f"{a_texto(v)} = {a_texto(c)}" for v, c in punto.items()),
                pasos, numero=numero(valor), soluciones=[{v.name: numero(c) for v, c in punto.items()}],
                exactas=[{v.name: a_texto(c) for v, c in punto.items()}], avisos=avisos)  # fmt: skip


@operacion("lineal_scipy")
def _lineal_scipy(t):
    return _programa_lineal(t, False)


@operacion("lineal_entera")
def _lineal_entera(t):
    return _programa_lineal(t, True)
