"""Integrals of quotients of polynomials: partial fractions, then a logarithm, a power or an arctangent for each."""


def _de_lineal(arriba, base, veces, x):
    """A/(ax + b)ⁿ."""
    a = sp.diff(base, x)
    return arriba / a * (sp.log(base) if veces == 1 else base ** (1 - veces) / (1 - veces))


def _de_cuadratica(arriba, base, x, pasos):
    """(px + q)/(ax² + bx + c) without real roots: a logarithm, and an arctangent for what is left."""
    p, q = sp.Poly(arriba, x).nth(1), sp.Poly(arriba, x).nth(0)
    a, b, c = sp.Poly(base, x).all_coeffs()
    resto = q - p * b / (2 * a)
    raiz = sp.sqrt(4 * a * c - b**2)
    partes = []
    if p != 0:
        partes.append(p / (2 * a) * sp.log(base))
    if resto != 0:
        partes.append(2 * resto / raiz * sp.atan(corta((2 * a * x + b) / raiz)))
    if p != 0 and resto != 0:
        derivada = f"{_factor_delante(p / (2 * a))}\\int \\frac{{{a_latex(2 * a * x + b)}}}{{{a_latex(base)}}}\\, d{a_latex(x)}"
        pasos.append(paso("La derivada del denominador, y lo que sobra", f"{derivada} {_con_signo(_integral_latex(resto / base, x))}"))
    elif resto != 0 and b != 0:
        centro = x + b / (2 * a)
        pasos.append(paso("Se completa el cuadrado", igual(base, suma_latex([a * centro**2, sp.expand(base - a * centro**2)]))))
    return sp.Add(*partes)


def _factor_delante(numero_):
    return "" if numero_ == 1 else "- " if numero_ == -1 else f"{a_latex(numero_)} "


def _con_signo(latex):
    return latex if latex.startswith("-") else f"+ {latex}"


def _pieza(pieza, x, pasos):
    """The integral of one partial fraction, or None for the rare ones."""
    constante, resto = sp.factor(pieza).as_independent(x, as_Add=False)
    arriba, abajo = sp.fraction(resto)
    base, veces = abajo.as_base_exp()
    if not abajo.has(x):
        return sp.integrate(pieza, x)
    if not base.is_polynomial(x) or not veces.is_Integer:
        return None
    grado = sp.degree(base, x)
    if grado == 1 and not arriba.has(x):
        return _de_lineal(arriba * constante, base, int(veces), x)
    if grado == 2 and veces == 1 and sp.Poly(base, x).discriminant() < 0:
        return _de_cuadratica(sp.expand(arriba * constante), base, x, pasos)
    return None


def integra_racional(e, x):
    """The antiderivative of a quotient of polynomials with numbers, and its steps; None when it is not one."""
    if e.free_symbols != {x} or not e.is_rational_function(x):
        return None
    arriba, abajo = sp.fraction(sp.cancel(sp.together(e)))
    if not abajo.has(x) or sp.degree(abajo, x) > 8:
        return None
    razon = sp.cancel(arriba / sp.diff(abajo, x))
    if not razon.has(x):
        if sp.degree(abajo, x) == 1:
            # 2/(2x + 1) is 1/(x + 1/2): the logarithm keeps the denominator that was asked.
            derivada = sp.diff(abajo, x)
            nombre = f"Integral de 1/{'x' if abajo == x else f'({legible(abajo)})'}: el logaritmo" + ("" if derivada == 1 else f", entre {legible(derivada)}")
            return razon * sp.log(abajo), [paso(nombre, igual(_integral_latex(e, x), con_valor_absoluto(razon * sp.log(abajo), e, x)))]
        nombre = "Arriba está la derivada del denominador" + ("" if razon == 1 else f" por {legible(razon)}") + ": sale un logaritmo"
        return razon * sp.log(abajo), [paso(nombre, igual(f"\\left({a_latex(abajo)}\\right)'", sp.diff(abajo, x)))]
    pasos, piezas = descompone(e, x)
    piezas = [p for p in piezas if p != 0]
    pasos = pasos[1:] if len(piezas) > 1 else []
    integradas = []
    for pieza in piezas:
        suyos = []
        valor = _pieza(pieza, x, suyos)
        if valor is None:
            return None
        integradas.append(valor)
        pasos.extend(suyos)
        pasos.append(paso("Se integra cada fracción" if len(piezas) > 1 else "Integral inmediata",
                          igual(_integral_latex(pieza, x), con_valor_absoluto(valor, pieza, x))))  # fmt: skip
    return sp.Add(*integradas), pasos
