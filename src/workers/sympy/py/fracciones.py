"""Quotients: partial fractions, division with its remainder, and a number with its digits."""


def descompone(e, x):
    """Partial fractions: the steps, the pieces and their sum."""
    arriba, abajo = sp.fraction(sp.cancel(sp.together(e)))
    if not (arriba.is_polynomial(x) and abajo.is_polynomial(x)):
        raise Falla(f"Las fracciones parciales son de un cociente de polinomios en {legible(x)}.")
    if not abajo.has(x):
        entera = sp.expand(arriba / abajo)
        return [paso("Expresión", e), paso("Al simplificar no queda denominador: es un polinomio, sin fracciones", entera)], [entera]
    entera, resto = sp.div(sp.Poly(arriba, x), sp.Poly(abajo, x))
    constante, factores = sp.factor_list(abajo, x)
    pasos = [paso("Expresión", e)]
    if not entera.is_zero:
        pasos.append(paso("El numerador no es de menor grado: se divide", suma_latex([entera.as_expr(), resto.as_expr() / abajo])))
    letras = iter("ABCDFGHKLMNPQRSTUVWZ")
    formas, incognitas = [], []
    for factor, veces in factores:
        for k in range(1, veces + 1):
            suyas = [sp.Symbol(next(letras, f"A{len(incognitas)}")) for _ in range(sp.degree(factor, x))]
            incognitas.extend(suyas)
            numerador = suma_latex([s * x ** (len(suyas) - 1 - j) for j, s in enumerate(suyas)])
            formas.append((suyas, factor**k, numerador))
    planteados = [paso("Se factoriza el denominador", igual(abajo, sp.factor(abajo)))]
    planteados.append(paso("Se plantea la suma", " + ".join(f"\\frac{{{n}}}{{{a_latex(d)}}}" for _, d, n in formas)))
    sumandos = [(sum(s * x ** (len(suyas) - 1 - j) for j, s in enumerate(suyas)), d) for suyas, d, _ in formas]
    comun = sp.Mul(*[f**v for f, v in factores])
    igualdad = sp.Poly(sp.expand(sum(n * sp.cancel(comun / d) for n, d in sumandos) - resto.as_expr() / constante), x)
    valores = sp.solve(igualdad.all_coeffs(), incognitas, dict=True)[0]
    planteados.append(paso("Se igualan los numeradores y salen los coeficientes", ",\\; ".join(igual(s, valores[s]) for s in incognitas)))
    pasos.extend(planteados if len(formas) > 1 else [])
    piezas = [sp.factor(n.subs(valores)) / d for n, d in sumandos]
    return pasos, [entera.as_expr(), *piezas]


@operacion("fracciones_parciales")
def _fracciones_parciales(t):
    x, e = variable(t), expresion(t)
    pasos, piezas = descompone(e, x)
    piezas = [presenta(p, t) for p in piezas if p != 0]
    latex = suma_latex(piezas)
    return bien(latex, _suma_texto(piezas), [*pasos, paso("Resultado", latex)])


@operacion("division_polinomios")
def _division_polinomios(t):
    x = variable(t)
    e = expresion(t)
    arriba, abajo = (e, expresion(t, "divisor")) if str(t.get("divisor") or "").strip() else sp.fraction(e)
    if not (arriba.is_polynomial(x) and abajo.is_polynomial(x)):
        raise Falla(f"La división es de dos polinomios en {legible(x)}.")
    p, q = sp.Poly(arriba, x), sp.Poly(abajo, x)
    if q.is_zero:
        raise Falla("No se puede dividir entre el polinomio cero.")
    pasos, resto = [paso("Dividendo y divisor", f"{entre_parentesis(arriba)} : {entre_parentesis(abajo)}")], p
    while not resto.is_zero and resto.degree() >= q.degree() and len(pasos) < 30:
        termino = sp.Poly(resto.LC() / q.LC() * x ** (resto.degree() - q.degree()), x)
        resto = resto - termino * q
        pasos.append(paso(f"Término del cociente: {legible(termino.as_expr())}. Queda", resto.as_expr()))
    cociente, resto = (presenta(r.as_expr(), t) for r in sp.div(p, q))
    prueba = f"{entre_parentesis(abajo)} \\cdot {entre_parentesis(cociente)}" + ("" if resto == 0 else f" + {entre_parentesis(resto)}")
    pasos.append(paso("Dividendo = divisor · cociente + resto", igual(arriba, prueba)))
    latex = f"\\text{{cociente }} {a_latex(cociente)},\\quad \\text{{resto }} {a_latex(resto)}"
    return bien(latex, f"cociente = {a_texto(cociente)}, resto = {a_texto(resto)}", pasos)


@operacion("aproximar")
def _aproximar(t):
    e = expresion(t)
    cifras = entero(t, "cifras", 10, 1, 1000)
    valor = sp.N(e, cifras)
    if valor.free_symbols or valor.has(sp.nan, sp.zoo):
        raise Falla("Para dar un número, la expresión no puede tener letras sin valor.")
    llano = sp.printing.str.StrPrinter({"full_prec": False}).doprint(valor)
    latex = re.sub(r"e([+-]?\d+)", lambda m: f" \\cdot 10^{{{int(m[1])}}}", llano).replace("*I", "\\, i").replace(".", "{,}")
    return bien(f"{tal_cual(t)} \\approx {latex}", llano, [paso("Valor exacto", e)], numero=numero(e), latex_corto=latex)
