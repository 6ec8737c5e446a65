"""Systems that hold more letters than were asked for: data go in, and the other letters are put out one by one."""


def letras_de(pares):
    return set().union(*[a.free_symbols | b.free_symbols for a, b in pares])


def _pon(pares, letra, valor):
    """The equations with a letter replaced; those that hold by themselves go away."""
    puestas = [(a.subs(letra, valor), b.subs(letra, valor)) for a, b in pares]
    return [(a, b) for a, b in puestas if (a - b).free_symbols or not es_cero(a - b)]


def _en_primer_grado(par, letra):
    """What a letter is worth where an equation has it in the first degree, and its coefficient; else None."""
    e = sp.expand(par[0] - par[1])
    if not e.is_polynomial(letra) or sp.degree(e, letra) != 1:
        return None
    coeficiente = e.coeff(letra)
    return corta(-e.subs(letra, 0) / coeficiente), coeficiente


def _datos_del_sistema(pares):
    """m = 4 and what follows from it by itself: the letters that are known, and the equations that are left."""
    saben, resto = {}, list(pares)
    while True:
        sueltas = ((k, next(iter(letras_de([par])))) for k, par in enumerate(resto) if len(letras_de([par])) == 1)
        hallada = next(((k, letra, valor) for k, letra in sueltas if (valor := _en_primer_grado(resto[k], letra))), None)
        if hallada is None:
            return saben, resto
        k, letra, (valor, _) = hallada
        saben[letra] = valor
        resto = _pon(resto[:k] + resto[k + 1 :], letra, valor)


def _sale(resto, pedidas, otras):
    """The letter that is best put out next, the equation that says what it is worth, and whether that divides by one asked for."""
    candidatas = []
    for k, par in enumerate(resto):
        for letra in otras & letras_de([par]):
            hecha = _en_primer_grado(par, letra)
            if hecha is None:
                continue
            valor, coeficiente = hecha
            # E = m·g·h says what E is; a letter of one equation alone tells nothing of the others
            unica = sum(letra in letras_de([p]) for p in resto) == 1
            divide = bool(coeficiente.free_symbols & pedidas)
            candidatas.append((unica, divide, letra not in par, bool(coeficiente.free_symbols), k, letra.name, letra, valor))
    if not candidatas:
        return None
    _, divide, _, _, k, _, letra, valor = min(candidatas, key=lambda c: c[:6])
    return k, letra, valor, divide


def _sin_otras(resto, pedidas, pasos):
    """One letter less for each equation too many. None for the equations when some letter does not go that way."""
    dividio = False
    while len(resto) > len(pedidas & letras_de(resto)) and (otras := letras_de(resto) - pedidas):
        sale = _sale(resto, pedidas, otras)
        if sale is None:
            return None, dividio
        k, letra, valor, divide = sale
        dividio = dividio or divide
        resto = _pon(resto[:k] + resto[k + 1 :], letra, valor)
        pasos.append(paso(f"Se despeja {legible(letra)} en una ecuación", igual(letra, valor)))
        if resto:
            pasos.append(paso("Se sustituye en las demás" if len(resto) > 1 else "Se sustituye en la otra", enllave(resto)))
    return resto, dividio


def _de_una(t, par, x, pasos):
    """The whole answer where one equation in one letter is left."""
    sola = {**t, "_lados": par, "variable": x.name}
    try:
        r = TABLA["despejar_super"](sola)
    except Falla:
        r = TABLA["resolver"](sola)
    return {**r, "pasos": [*pasos, *r["pasos"]]}


def _con_vueltas_sumadas(solucion):
    valor, periodo = solucion
    return valor + periodo * sp.Symbol("n") if periodo else valor


def resuelve_con_otras(t, pares, incognitas, pasos):
    """Every letter is an unknown here, and only those asked for are shown."""
    saben, resto = _datos_del_sistema(pares)
    if any(not letras_de([par]) for par in resto):
        return contradictorio(pasos)
    if saben and resto:
        pasos.append(paso("Se ponen los datos", enllave(resto)))
    faltan = [s for s in incognitas if s not in saben]
    conocidas = {s: saben[s] for s in incognitas if s in saben}
    if hecho := intenta(8, _con_parametro, [*resto, *conocidas.items()], incognitas, [*pasos]):
        return hecho
    quedan, dividio = _sin_otras(resto, set(faltan), pasos)
    if quedan is None:
        return _todas_a_la_vez(resto, incognitas, conocidas, pasos)
    imposible = any(not letras_de([par]) for par in quedan)
    if imposible:
        return _todas_a_la_vez(resto, incognitas, conocidas, pasos) if dividio else contradictorio(pasos)
    presentes = [s for s in faltan if s in letras_de(quedan)]
    if len(quedan) == len(presentes) == 1:
        if len(incognitas) == 1:
            return _de_una(t, quedan[0], presentes[0], pasos)
        lista = soluciones_reales(quedan[0][0] - quedan[0][1], presentes[0])
        nota = "n es cualquier número entero." if any(p for _, p in lista) else None
        if lista:
            return responde_sistema(incognitas, [{**conocidas, presentes[0]: _con_vueltas_sumadas(s)} for s in lista], pasos, nota)
    if not quedan:
        return responde_sistema(incognitas, [conocidas], pasos, nota_de_libres(faltan))
    return resuelve_juntas(quedan, presentes, pasos, incognitas, conocidas)


def _con_parametro(pares, incognitas, pasos):
    """m·x + y = 1, x + m·y = 1, x = y: the one other letter of the coefficients is a parameter, and its values are discussed."""
    lineal = _lineal(pares, incognitas) if len(incognitas) > 1 and len(letras_de(pares) - set(incognitas)) == 1 else None
    if not lineal or not lineal[0].free_symbols:
        return None
    A, b = lineal
    completa = A.row_join(b)
    # T·cos u = 20, T·sen u = 15: an angle is no parameter, and has values without end
    if not all(c.is_rational_function() for c in completa):
        return None
    if completa.rank() == A.rank():
        return resuelve_lineal(A, b, incognitas, pasos)
    m, valores = casos_de_parametro([menores_comunes(completa, completa.rank())])
    halladas = [(v, next(iter(sp.linsolve((A.subs(m, v), b.subs(m, v)), *incognitas)), None)) for v in valores]
    lista = [{**dict(zip(incognitas, solucion, strict=True)), m: v} for v, solucion in halladas if solucion]
    return responde_sistema([*incognitas, m], lista, pasos, f"Con otro valor de {legible(m)} no hay solución.") if lista else contradictorio(pasos)


def _todas_a_la_vez(resto, incognitas, conocidas, pasos):
    """What does not go letter by letter: as many letters at once as there are equations, those asked for first."""
    letras = letras_de(resto)
    pedidas = [s for s in incognitas if s in letras]
    otras = sorted(letras - set(pedidas), key=lambda s: (-sum(s in par for par in resto), s.name))
    return resuelve_juntas(resto, [*pedidas, *otras][: max(len(resto), len(pedidas))], pasos, incognitas, conocidas)
