"""Taylor and Fourier series, progressions and recurrences."""


def _orden(x, centro, n):
    dentro = x if centro == 0 else x - centro
    return f"O\\left({a_latex(dentro**n)}\\right)", f"O({a_texto(dentro**n)})"


def _coeficientes_taylor(e, x, centro, n):
    """The derivatives at the centre; by the solver's series where one of them does not exist as a limit."""
    coeficientes, actual = [], e
    for k in range(n):
        valor = actual.subs(x, centro)
        if valor.has(sp.nan, sp.zoo, sp.oo, -sp.oo):
            return None
        coeficientes.append(sp.simplify(valor) / sp.factorial(k))
        actual = sp.diff(actual, x)
    return coeficientes


def _por_serie(e, x, centro, n):
    """Through the solver: for sin(x)/x at 0, whose derivatives are not there to be calculated."""
    serie = sp.series(e, x, centro, n).removeO()
    if serie.has(sp.log, sp.oo, sp.zoo) or not sp.expand(serie).is_polynomial(x):
        return None
    p = sp.Poly(sp.expand(serie.subs(x, x + centro)), x)
    return [p.coeff_monomial(x**k) for k in range(n)]


@operacion("serie_taylor", "taylor")
def _taylor(t):
    e, x = expresion(t), variable(t)
    n = entero(t, "terminos", 6, 1, 40)
    centro = lee(str(t.get("centro") or "").strip() or "0", t)
    esquinas = [f for f in e.atoms(sp.Abs, sp.sign, sp.floor, sp.Heaviside) if f.has(x) and es_cero(f.args[0].subs(x, centro))]
    coeficientes = None if esquinas else intenta(8, _coeficientes_taylor, e, x, centro, n) or intenta(12, _por_serie, e, x, centro, n)
    if coeficientes is None:
        raise no_hay(f"La función no tiene desarrollo de Taylor en {legible(x)} = {legible(centro)}: ahí no es derivable todas las veces que hace falta.")
    potencia = x - centro
    terminos = [c * potencia**k for k, c in enumerate(coeficientes) if c != 0] or [sp.Integer(0)]
    orden_latex, orden_texto = _orden(x, centro, n)
    sueltos = [j > 0 and s.is_Add for j, s in enumerate(terminos)]
    latex = suma_latex([entre_parentesis(s) if suelto else s for s, suelto in zip(terminos, sueltos, strict=True)])
    texto = _suma_texto([*[f"({a_texto(s)})" if suelto else s for s, suelto in zip(terminos, sueltos, strict=True)], orden_texto])
    latex = f"{latex} + {orden_latex}"
    en = f"{a_latex(centro)}"
    derivadas = ",\\quad ".join(f"f{_primas(k)}({en}) = {a_latex(c * sp.factorial(k))}" for k, c in enumerate(coeficientes[:7]))
    pasos = [
        paso("Fórmula de Taylor", f"f({a_latex(x)}) = \\sum_{{k=0}}^{{\\infty}} \\frac{{f^{{(k)}}({en})}}{{k!}} {a_latex((potencia) ** sp.Symbol('k'))}"),
        paso("Derivadas en el centro", derivadas),
        paso("Serie", latex),
    ]
    return bien(latex, texto, pasos)


def _primas(k):
    return "'" * k if k < 4 else f"^{{({k})}}"


def _suma_texto(terminos):
    return " + ".join(a_texto(s) for s in terminos).replace("+ -", "- ")


def _coeficientes_fourier(f, x, L):
    """a₀/2, aₙ and bₙ for a whole n."""
    n = sp.Symbol("n", integer=True, positive=True)
    medio = sp.integrate(f, (x, -L, L)) / (2 * L)
    a = sp.integrate(f * sp.cos(n * sp.pi * x / L), (x, -L, L)) / L
    b = sp.integrate(f * sp.sin(n * sp.pi * x / L), (x, -L, L)) / L
    return n, *(sp.simplify(c) for c in (medio, a, b))


def _partida(f, x, L):
    """|x| and the like as pieces: the solver integrates those."""
    return f.rewrite(sp.Piecewise) if f.has(sp.Abs, sp.sign, sp.Heaviside) else f


def _fourier_numerica(f, x, L, cuantos):
    """The coefficients by numbers, for a function that the integrator cannot take."""
    valor, medio = funcion_real(f, x), numero(L)
    if medio is None:
        raise Falla("El motor no pudo integrar los coeficientes de Fourier de esa función.")
    # Periodic functions: the trapezoids of one turn are exact far beyond the digits shown, unless there are jumps.
    puntos = [-medio + 2 * medio * k / 4096 for k in range(4096)]
    ys = [valor(p) for p in puntos]
    if any(v != v for v in ys):
        raise Falla("La función no tiene un valor real en todo el intervalo: no se puede desarrollar en serie de Fourier.")
    terminos = [sp.Float(math.fsum(ys) / 4096, 15)]
    for k in range(1, 4 * cuantos + 8):
        for onda, fun in ((sp.cos, math.cos), (sp.sin, math.sin)):
            c = math.fsum(v * fun(k * math.pi * p / medio) for v, p in zip(ys, puntos, strict=True)) / 2048
            if abs(c) > 1e-9:
                terminos.append(sp.Float(c, 15) * onda(k * sp.pi * x / L))
        if len(terminos) >= cuantos:
            break
    latex = suma_latex(terminos[:cuantos])
    pasos = [paso("Los coeficientes, por integración numérica", latex)]
    return bien(f"{latex} + \\cdots", _suma_texto(terminos[:cuantos]), pasos, nota="Los coeficientes no tienen una forma exacta conocida: son números aproximados.")


@operacion("serie_fourier", "fourier")
def _fourier(t):
    f, x = expresion(t), variable(t)
    L = lee(str(t.get("L") or "").strip() or "pi", t)
    cuantos = entero(t, "terminos", 5, 1, 40)
    if L.is_positive is False:
        raise Falla("L tiene que ser positivo: la serie es en el intervalo de −L a L.")
    hechos = intenta(8, _coeficientes_fourier, _partida(f, x, L), x, L)
    if hechos is None or any(c.has(sp.Integral) for c in hechos):
        return _fourier_numerica(f, x, L, cuantos)
    n, medio, a, b = hechos
    terminos = [medio] if medio != 0 else []
    for k in range(1, 4 * cuantos + 8):
        for c, onda in ((a, sp.cos), (b, sp.sin)):
            valor = sp.simplify(c.subs(n, k))
            if valor.has(sp.nan, sp.zoo):
                # The formula for every n fails for this one, whose wave the function itself holds.
                valor = sp.simplify(sp.integrate(f * onda(k * sp.pi * x / L), (x, -L, L)) / L)
            if valor != 0:
                terminos.append(valor * onda(k * sp.pi * x / L))
        if len(terminos) >= cuantos:
            break
    terminos = terminos[:cuantos] or [sp.Integer(0)]
    latex = suma_latex(terminos)
    pasos = [
        paso("Término medio", igual("\\frac{a_0}{2}", f"\\frac{{1}}{{2L}} \\int_{{-L}}^{{L}} f\\, d{a_latex(x)}", medio)),
        paso("Coeficientes del coseno", igual("a_n", f"\\frac{{1}}{{L}} \\int_{{-L}}^{{L}} f \\cos\\frac{{n \\pi {a_latex(x)}}}{{L}}\\, d{a_latex(x)}", a)),
        paso("Coeficientes del seno", igual("b_n", f"\\frac{{1}}{{L}} \\int_{{-L}}^{{L}} f \\operatorname{{sen}}\\frac{{n \\pi {a_latex(x)}}}{{L}}\\, d{a_latex(x)}", b)),
        paso(f"Los primeros {len(terminos)} términos que no son 0" if len(terminos) > 1 else "Serie", latex),
    ]
    return bien(f"{latex} + \\cdots" if len(terminos) >= cuantos else latex, _suma_texto(terminos), pasos)


@operacion("sucesion")
def _sucesion(t):
    geometrica = str(t.get("tipo") or "").lower().startswith("geo")
    a1, paso_ = (lee(t.get(k), t) for k in ("a1", "paso"))
    cual = entero(t, "n", 10, 1, 5000)
    n = sp.Symbol("n", integer=True, positive=True)
    if geometrica:
        general, formula = a1 * paso_ ** (n - 1), "a_n = a_1 \\, r^{n-1}"
        suma = a1 * cual if paso_ == 1 else a1 * (paso_**cual - 1) / (paso_ - 1)
        formula_suma = "S_n = a_1 \\frac{r^n - 1}{r - 1}"
    else:
        general, formula = sp.expand(a1 + (n - 1) * paso_), "a_n = a_1 + (n - 1)\\, d"
        suma = cual * (2 * a1 + (cual - 1) * paso_) / 2
        formula_suma = "S_n = \\frac{n\\,(a_1 + a_n)}{2}"
    valor = sp.simplify(general.subs(n, cual))
    suma = sp.simplify(suma)
    escrita = f"{a_latex(a1)} \\cdot {a_latex(paso_) if paso_.is_Integer and paso_ > 0 or paso_.is_Symbol else f'\\left({a_latex(paso_)}\\right)'}^{{n - 1}}" if geometrica else a_latex(general)
    primeros = ",\\; ".join(a_latex(sp.simplify(general.subs(n, k))) for k in range(1, 6))
    pasos = [
        paso("Primer término y razón" if geometrica else "Primer término y diferencia", f"{igual('a_1', a1)},\\quad {igual('r' if geometrica else 'd', paso_)}"),
        paso("Primeros términos", f"{primeros},\\; \\dots"),
        paso("Término general", f"{formula} = {escrita}"),
        paso(f"Término {cual}", igual(f"a_{{{cual}}}", valor)),
        paso(f"Suma de los {cual} primeros", f"{formula_suma} = {a_latex(suma)}"),
    ]
    latex = f"a_n = {escrita},\\quad {igual(f'a_{{{cual}}}', valor)},\\quad {igual(f'S_{{{cual}}}', suma)}"
    return bien(latex, a_texto(valor), pasos, numero=numero(valor))


def _nombre_sucesion(texto):
    nombres = [n for n in re.findall(r"([^\W\d]\w*)\s*\(", texto) if n not in FUNCIONES]
    if not nombres:
        raise Falla("Escribe la recurrencia con su término entre paréntesis: a(n+1) = 2a(n) + 1.")
    return nombres[0]


def _terminos_recurrencia(e, a, n, iniciales, cuantos):
    """The terms one after another, for a recurrence that has no formula or to look at it."""
    desfases = sorted({int(sp.simplify(f.args[0] - n)) for f in e.atoms(AppliedUndef)})
    alto = desfases[-1]
    siguiente = sp.solve(e, a(n + alto))[0]
    valores = dict(iniciales)
    k = max(valores) + 1
    while len(valores) < cuantos:
        nuevo = siguiente.subs(n, k - alto)
        nuevo = nuevo.replace(lambda f: isinstance(f, AppliedUndef), lambda f: valores[int(f.args[0])])
        valores[k] = sp.nsimplify(nuevo)
        k += 1
    return [valores[i] for i in sorted(valores)]


@operacion("recurrencia")
def _recurrencia(t):
    texto = str(t.get("expresion") or "")
    nombre = _nombre_sucesion(texto)
    t = {**t, "funciones": [nombre], "variable": t.get("variable") or "n"}
    # The solver of recurrences knows its index by this assumption.
    n = simbolo(t["variable"])
    izquierda, derecha = lados(texto, t)
    a, e = sp.Function(nombre), izquierda - derecha
    condiciones = [lados(r, t) for r in renglones(re.sub(r",(?=\s*[^\W\d]\w*\s*\()", "\n", str(t.get("condiciones") or "")))]
    iniciales = {int(c.args[0]): v for c, v in condiciones}
    entera = sp.Symbol(n.name, integer=True)
    formula = explora(12, sp.rsolve, e.subs(n, entera), a(entera), {a(k): v for k, v in iniciales.items()} or None)
    if formula == 0 and any(v != 0 for v in iniciales.values() or [1]):
        # The solver's way to say that it found none.
        formula = None
    pasos = [paso("Recurrencia", igual(izquierda, derecha))]
    if iniciales:
        pasos.append(paso("Condiciones", ",\\quad ".join(igual(c, v) for c, v in condiciones)))
        terminos = intenta(4, _terminos_recurrencia, e, a, n, iniciales, 8)
        if terminos:
            pasos.append(paso("Primeros términos", ",\\; ".join(a_latex(v) for v in terminos) + ",\\; \\dots"))
    if formula is None:
        if not iniciales or not terminos:
            raise Falla("El motor no conoce una fórmula para esta recurrencia. Con condiciones iniciales puede dar sus términos.")
        latex = ",\\; ".join(a_latex(v) for v in terminos) + ",\\; \\dots"
        return bien(latex, ", ".join(a_texto(v) for v in terminos), pasos, nota=f"{'No dio tiempo a hallar una fórmula' if BUSQUEDA.tarde else 'No hay una fórmula conocida'}: estos son los primeros términos.")
    formula = mas_corta(formula, intenta(4, sp.simplify, formula))
    latex = igual(a(entera), formula)
    return bien(latex, a_texto(formula), [*pasos, paso("Término general", latex)])
