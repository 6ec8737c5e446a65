"""Limits, sums and products."""

_LADOS = {"izquierda": "-", "derecha": "+"}
_PLANAS = (sp.zoo, sp.nan, sp.AccumBounds, sp.Limit)


def _valor_limite(e, x, p, lado):
    """The limit asked for, with those from each side when both were."""
    if lado in _LADOS or p.is_infinite:
        return limite_lateral(e, x, p, _LADOS.get(lado, "+")), None
    laterales = limites_de(e, x, p)
    if None in laterales or sp.nan in laterales:
        return None, laterales
    return (laterales[0] if mismo_limite(*laterales) else None), laterales


def _lim(e, x, p, lado="ambos"):
    marca = f"^{{{_LADOS[lado]}}}" if lado in _LADOS else ""
    dentro = f"\\left({a_latex(e)}\\right)" if e.is_Add else a_latex(e)
    return f"\\lim_{{{a_latex(x)} \\to {a_latex(p)}{marca}}} {dentro}"


def _indeterminacion(e, x, p):
    """Numerator and denominator, and the form that they tend to: 0/0 or ∞/∞; None for a plain quotient."""
    arriba, abajo = sp.fraction(sp.together(e))
    if not abajo.has(x):
        return None
    va, vb = (intenta(4, tiende, parte, x, p) for parte in (arriba, abajo))
    if va == 0 and vb == 0:
        return arriba, abajo, "\\frac{0}{0}"
    if va is not None and vb is not None and va.is_infinite and vb.is_infinite:
        return arriba, abajo, "\\frac{\\infty}{\\infty}"
    return None


def _cociente_escrito(arriba, abajo):
    if abajo == 1:
        return a_latex(arriba)
    menos = arriba.could_extract_minus_sign() and not arriba.is_Add
    return f"{'- ' if menos else ''}\\frac{{{a_latex(-arriba if menos else arriba)}}}{{{a_latex(abajo)}}}"


def _pasos_lhopital(e, x, p):
    """Derivatives of both parts until the quotient has a limit that can be seen; none when they go round in circles."""
    pasos, vistas = [], {e}
    for _ in range(8):
        forma = _indeterminacion(e, x, p)
        if forma is None:
            break
        arriba, abajo, nombre = forma
        derivadas = sp.simplify(sp.diff(arriba, x)), sp.simplify(sp.diff(abajo, x))
        pasos.append(paso("Indeterminación", nombre))
        e = derivadas[0] / derivadas[1]
        if e in vistas or e.has(sp.sign, sp.floor, sp.Derivative):
            return []
        vistas.add(e)
        pasos.append(paso("L’Hôpital: se derivan numerador y denominador", f"{_lim(x, x, p)[:-len(a_latex(x))]}{_cociente_escrito(*derivadas)}"))
    return pasos


def _pasos_uno_infinito(e, x, p):
    """1^∞ through its exponent."""
    base, exponente = e.as_base_exp()
    if not exponente.has(x) or not base.has(x) or tiende(base, x, p) != 1 or not tiende(exponente, x, p).is_infinite:
        return []
    dentro = sp.simplify((base - 1) * exponente)
    return [
        paso("Indeterminación", "1^{\\infty}"),
        paso("Se escribe como e elevado al límite de (f − 1)·g", f"e^{{{_lim(dentro, x, p)}}} = e^{{{a_latex(tiende(dentro, x, p))}}}"),
    ]


def _pasos_conjugado(e, x, p):
    """∞ − ∞ and 0/0 with a square root: times the conjugate."""
    arriba, abajo = sp.fraction(sp.together(e))
    raices = [s for s in sp.Add.make_args(arriba) if any(f.is_Pow and f.exp == sp.Rational(1, 2) and f.has(x) for f in sp.Mul.make_args(s))]
    if not arriba.is_Add or len(arriba.args) != 2 or not raices or not abajo.is_polynomial(x):
        return []
    a, b = sorted(arriba.args, key=lambda s: s.could_extract_minus_sign())
    if not b.could_extract_minus_sign():
        return []
    forma = "\\infty - \\infty" if not abajo.has(x) else "\\frac{0}{0}"
    producto, conjugado = sp.expand((a + b) * (a - b)), a - b
    reducida = sp.cancel(producto / abajo) / conjugado
    return [
        paso("Indeterminación", forma),
        paso("Se multiplica y se divide por el conjugado", f"\\frac{{{a_latex(producto)}}}{{{a_latex(conjugado) if abajo == 1 else entre_parentesis(abajo) + entre_parentesis(conjugado)}}}"),
        *([paso("Se simplifica", reducida)] if abajo.has(x) else []),
    ]


def _pasos_polinomios(arriba, abajo, x, p, nombre):
    """A quotient of polynomials: by factors at a point, by the highest power far away."""
    pasos = [paso("Indeterminación", nombre)]
    if p.is_infinite:
        grado = max(sp.degree(arriba, x), sp.degree(abajo, x))
        partes = [sp.expand(f / x**grado) for f in (arriba, abajo)]
        return [*pasos, paso(f"Se divide todo entre {legible(x**grado)}", _cociente_escrito(*partes))]
    cancelada = sp.cancel(arriba / abajo)
    pasos.append(paso("Se factoriza y se cancela", igual(_cociente_escrito(sp.factor(arriba), sp.factor(abajo)), cancelada)))
    en = cancelada.subs(x, p)
    return pasos if en.has(*_PLANAS) else [*pasos, paso(f"Se sustituye {legible(x)} = {legible(p)}", en)]


def _pasos_limite(e, x, p):
    """How a teacher would get there: by substituting, by factors, by the highest power, by the conjugate, by L'Hôpital."""
    arriba, abajo = sp.fraction(sp.together(e))
    if p.is_infinite and abajo.has(x) and arriba.has(x) and arriba.is_polynomial(x) and abajo.is_polynomial(x):
        return _pasos_polinomios(arriba, abajo, x, p, "\\frac{\\infty}{\\infty}")
    if (especial := intenta(3, _pasos_uno_infinito, e, x, p)) or e.is_Pow and e.exp.has(x):
        return especial or []
    forma = intenta(4, _indeterminacion, e, x, p)
    directo = e.subs(x, p) if p.is_finite else sp.nan
    if forma is None and not directo.has(*_PLANAS) and not e.has(sp.floor, sp.ceiling, sp.sign):
        return [paso(f"Se sustituye {legible(x)} = {legible(p)}", directo)]
    if forma and arriba.is_polynomial(x) and abajo.is_polynomial(x):
        return _pasos_polinomios(*forma[:2], x, p, forma[2])
    if conjugado := intenta(3, _pasos_conjugado, e, x, p) if forma or p.is_infinite else None:
        return conjugado
    if forma is None and e.is_Mul and (girada := _como_cociente(e, x, p)) is not None:
        return [paso("Indeterminación", "0 \\cdot \\infty"), *(intenta(6, _pasos_girada, girada, x, p) or [])]
    return intenta(6, _pasos_lhopital, e, x, p) or [] if forma else []


def _como_cociente(e, x, p):
    """x·ln x as ln x over 1/x, which L'Hôpital can work on."""
    for f in e.args:
        if isinstance(f, sp.log) and tiende(f, x, p, "+").is_infinite and tiende(e / f, x, p, "+") == 0:
            return f, f / e
    return None


def _pasos_girada(girada, x, p):
    arriba, abajo = girada
    d1, d2 = sp.diff(arriba, x), sp.diff(abajo, x)
    return [
        paso("Se escribe como cociente", _cociente_escrito(arriba, abajo)),
        paso("L’Hôpital: se derivan numerador y denominador", igual(_cociente_escrito(d1, d2), sp.simplify(d1 / d2))),
    ]


def _por_cada_lado(e, x, p, laterales):
    """The function right beside the point, and where it goes."""
    pasos = []
    for nombre, lado, valor in zip(("Por la izquierda", "Por la derecha"), _LADOS, laterales, strict=True):
        aqui = al_lado(e, x, p, _LADOS[lado])
        tiende = "\\text{no tiene valores}" if valor is sp.nan else f"{_lim(e if aqui is None else aqui, x, p, lado)} = {_escribe_limite(valor)}"
        pasos.append(paso(nombre, tiende))
    return pasos


def _no_existe(pregunta, e, x, p, laterales, pasos):
    """A limit that does not exist, with the two that do."""
    pasos = [q for q in pasos if not q["nombre"].startswith("Se sustituye")]
    nota = "La función oscila sin acercarse a ningún número."
    if laterales and None not in laterales:
        pasos += _por_cada_lado(e, x, p, laterales)
        if sp.nan in laterales:
            vacio, lleno = ("izquierda", "derecha") if laterales[0] is sp.nan else ("derecha", "izquierda")
            nota = f"A la {vacio} de {legible(x)} = {legible(p)} la función no tiene valores: solo tiene límite por la {lleno}."
        elif not any(v.has(sp.AccumBounds) for v in laterales):
            nota = "Por la izquierda y por la derecha no tiende a lo mismo."
    corto = "\\text{no existe}"
    return bien(f"{pregunta} = {corto}", "no existe", pasos, latex_corto=corto, nota=nota)


def _escribe_limite(valor):
    return "\\text{oscila}" if valor.has(sp.AccumBounds) else a_latex(valor)


def _sin_borde(valor):
    """A limit by cases of other letters, without the cases that hold at a single value of them."""
    return valor.replace(sp.GreaterThan, sp.StrictGreaterThan).replace(sp.LessThan, sp.StrictLessThan)


def _segun_las_letras(t, pregunta, e, x, p, laterales):
    """Both sides go to the same for some values of the other letters: {x + 1 si x < 1; k·x si x ≥ 1} at 1 for k = 2."""
    izquierda, derecha = laterales
    if any(v is None or v.has(sp.nan, sp.oo, -sp.oo, sp.zoo, sp.AccumBounds) for v in laterales):
        return None
    pasos = _por_cada_lado(e, x, p, laterales)
    if (general := _sin_borde(izquierda)) == _sin_borde(derecha):
        bordes = {f"{legible(c.lhs)} ≠ {legible(c.rhs)}" for v in laterales for c in v.atoms(sp.GreaterThan, sp.LessThan)}
        return responde_a(t, pregunta, general, pasos, nota=_supone_que(sorted(bordes)))
    resto = izquierda - derecha
    letras = sorted(resto.free_symbols, key=lambda s: s.name)
    if not letras or resto.has(sp.Piecewise):
        return None
    halladas = next((v for s in letras if (v := [(s, r) for r in intenta(3, sp.solve, resto, s) or []])), None)
    if halladas is None:
        return None
    corto = f"\\text{{solo existe si }} {' \\text{ o } '.join(igual(*par) for par in halladas)}"
    texto = f"solo existe si {' o '.join(f'{a_texto(s)} = {a_texto(r)}' for s, r in halladas)}"
    return bien(f"{pregunta}:\\; {corto}", texto, pasos, latex_corto=corto, nota="Por la izquierda y por la derecha tiene que tender a lo mismo.")


def _a_un_punto(t, leer_pasos):
    e, x = expresion(t), variable(t)
    p = lee(str(t.get("punto") or "").strip() or "0", t)
    lado = str(t.get("lado") or "ambos").strip().lower()
    pregunta = _lim(e, x, p, lado)
    escrita, e = e, raices_reales(e, x)
    valor, laterales = _valor_limite(e, x, p, lado)
    if valor is sp.nan:
        raise Falla(f"A la {lado} de {legible(x)} = {legible(p)} la función no tiene valores." if lado in _LADOS else "La función no tiene valores tan lejos.")
    if valor is None and laterales and (segun := _segun_las_letras(t, pregunta, e, x, p, laterales)):
        return segun
    pasos = _pasos_sin_saltos(escrita, x, p, lado, leer_pasos)
    if valor is None and (laterales is None or None in laterales):
        raise Falla("El motor no pudo calcular ese límite.")
    if valor is None or valor.has(sp.AccumBounds, sp.zoo, sp.nan):
        return _no_existe(pregunta, e, x, p, laterales, pasos)
    valor = simplifica(valor)
    if valor.is_number and valor.is_real is False and not valor.is_infinite:
        raise Falla(f"La función no tiene valores reales cerca de {legible(x)} = {legible(p)}.")
    if laterales and not pasos:
        pasos = _por_cada_lado(e, x, p, laterales)
    vacio = next((nombre for nombre, s in _LADOS.items() if laterales and intenta(2, _sin_valores, e, x, p, s)), None)
    nota = f"A la {vacio} de {legible(x)} = {legible(p)} la función no tiene valores: es el límite por el otro lado." if vacio else None
    return responde_a(t, pregunta, valor, [*pasos, paso("Límite", valor)], nota=nota)


def _pasos_sin_saltos(e, x, p, lado, leer_pasos):
    """The steps of the plain expression that the function is there; none where it is another one on each side."""
    lados_ = _LADOS[lado] if lado in _LADOS else "+" if p.is_infinite else "-+"
    llanas = {al_lado(e, x, p, s) for s in lados_} if e.has(*CON_SALTOS) else {e}
    if len(llanas) > 1 or None in llanas or sp.nan in llanas:
        return []
    (llana,) = llanas
    pasos = leer_pasos(llana, x, p) or []
    donde = "Lejos" if p.is_infinite else f"{f'A la {lado}' if lado in _LADOS else 'Cerca'} de {legible(x)} = {legible(p)}"
    return pasos if llana == e else [paso(f"{donde}, la función es", llana), *pasos]


@operacion("limite")
def _limite(t):
    return _a_un_punto(t, _pasos_limite)


@operacion("lhopital")
def _lhopital(t):
    return _a_un_punto(t, lambda e, x, p: intenta(10, _pasos_lhopital, e, x, p) or [paso("No hay indeterminación 0/0 ni ∞/∞: L’Hôpital no hace falta")])


def _primeros(e, k, desde, cuantos, signo):
    """The first terms, as they are written before a formula is found."""
    terminos = [sp.simplify(e.subs(k, desde + j)) for j in range(cuantos)]
    return (suma_latex(terminos) if signo == "+" else " \\cdot ".join(entre_parentesis(f) for f in terminos)) + f" {signo} \\cdots".replace("*", "\\cdot")


def _extremos_indice(t):
    k = variable(t, "variable", "k")
    desde, hasta = (lee(str(t.get(c) or "").strip() or omision, t) for c, omision in (("desde", "1"), ("hasta", "n")))
    # Sums run over whole numbers, and formulas for them need to know it.
    enteros = {s: sp.Symbol(s.name, integer=True, positive=True) for s in (desde.free_symbols | hasta.free_symbols) - {k}}
    e = expresion(t)
    return k, e.subs(enteros), desde.subs(enteros), hasta.subs(enteros)


def _cuantos(desde, hasta):
    """How many terms there are, when that is a number."""
    return int(hasta - desde) + 1 if desde.is_Integer and hasta.is_Integer else None


def _suma_exacta(e, k, desde, hasta):
    cuantos = _cuantos(desde, hasta)
    if cuantos is not None and cuantos <= 2000:
        return sum((e.subs(k, desde + j) for j in range(max(cuantos, 0))), sp.Integer(0))
    i = sp.Symbol(k.name, integer=True)
    return sp.summation(e.subs(k, i), (i, desde, hasta))


def _diverge_suma(e, k, desde, hasta):
    """By the term that does not go to 0 and by its quotient, which are quick; then by all the solver's tests."""
    i = sp.Symbol(k.name, integer=True, positive=True)
    e = e.subs(k, i)
    if e.has(sp.sin, sp.cos, sp.tan):
        # The solver takes Σ sen(k)/k for divergent.
        return False
    if e.free_symbols == {i}:
        razon = intenta(1, lambda: tiende(sp.Abs(sp.combsimp(e.subs(i, i + 1) / e)), i, sp.oo))
        if razon is not None and razon.is_number and razon != 1:
            return bool(razon > 1)
    return explora(6, lambda: sp.Sum(e, (i, desde, hasta)).is_convergent()) == False  # noqa: E712


def _suma_numerica(e, k, desde, hasta):
    """The value of an infinite sum that has no formula."""
    import mpmath

    if e.free_symbols - {k} or desde.free_symbols or not hasta.is_infinite:
        return None
    f = sp.lambdify(k, e, "mpmath", dummify=True) if not e.has(AppliedUndef) else None
    valor = mpmath.nsum(f, [int(desde), mpmath.inf])
    return sp.Float(valor) if mpmath.isfinite(valor) else None


@operacion("sumatoria")
def _sumatoria(t):
    k, e, desde, hasta = _extremos_indice(t)
    dentro = entre_parentesis(e) if e.is_Add else a_latex(e)
    pregunta = f"\\sum_{{{a_latex(k)}={a_latex(desde)}}}^{{{a_latex(hasta)}}} {dentro}"
    pasos = []
    if desde.is_Integer and (_cuantos(desde, hasta) or 9) > 4:
        pasos.append(paso("Los primeros términos", _primeros(e, k, desde, 4, "+")))
    if hasta.is_infinite and _diverge_suma(e, k, desde, hasta):
        return bien(f"{pregunta} = \\text{{diverge}}", "diverge", pasos, latex_corto="\\text{diverge}", nota="La serie no tiene suma finita.")
    valor = intenta(12, _suma_exacta, e, k, desde, hasta)
    valor, notas = _rama(valor, k) if valor is not None else (None, [])
    # Hₙ and its kin are the same sum under another name.
    if valor is not None and not valor.has(sp.Sum, sp.harmonic, sp.lowergamma, sp.uppergamma, sp.polygamma, *_ILEGIBLES):
        valor = mas_corta(simplifica(valor), sp.factor(valor))
        return responde_a(t, pregunta, valor, [*pasos, paso("Suma", valor)], nota=_supone_que(notas))
    # of a sum that may not end in a number, the numbers would still say one
    numerico = None if e.has(sp.sin, sp.cos, sp.tan) or BUSQUEDA.cortada else intenta(8, _suma_numerica, e, k, desde, hasta)
    if numerico is None:
        raise no_hay("El motor no encontró una fórmula para esa suma.")
    latex = decimal(numerico)
    return bien(f"{pregunta} \\approx {latex}", a_texto(numerico), pasos, numero=float(numerico), latex_corto=latex,
                nota="No salió una expresión exacta: el valor es numérico.")  # fmt: skip


def _producto_exacto(e, k, desde, hasta):
    valor = sp.product(e, (k, desde, hasta))
    if not hasta.is_infinite or not valor.has(sp.Product):
        return valor
    n = sp.Symbol("n", integer=True, positive=True)
    return tiende(sp.product(e, (k, desde, n)), n, sp.oo)


@operacion("producto_serie")
def _producto_serie(t):
    k, e, desde, hasta = _extremos_indice(t)
    dentro = entre_parentesis(e) if e.is_Add else a_latex(e)
    pregunta = f"\\prod_{{{a_latex(k)}={a_latex(desde)}}}^{{{a_latex(hasta)}}} {dentro}"
    cuantos = _cuantos(desde, hasta)
    pasos = []
    if desde.is_Integer and (cuantos or 9) > 4:
        pasos.append(paso("Los primeros factores", _primeros(e, k, desde, 4, "*")))
    if cuantos is not None and cuantos <= 2000:
        valor = sp.Mul(*[e.subs(k, desde + j) for j in range(max(cuantos, 0))])
    else:
        valor = intenta(12, _producto_exacto, e, k, desde, hasta)
    if valor is None or valor.has(sp.Product):
        raise Falla("El motor no encontró una fórmula para ese producto.")
    valor = simplifica(valor)
    return responde_a(t, pregunta, valor, [*pasos, paso("Producto", valor)])
