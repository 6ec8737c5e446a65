"""Algebra of one expression: simplify, expand, factor, fractions, radicals and trigonometry."""


def efectua(e):
    """Pending derivatives, integrals and sums worked out."""
    for en in e.atoms(sp.Subs) if isinstance(e, sp.Basic) else ():
        if isinstance(en.expr, sp.Derivative) and len(en.point) == 1 and not en.has(AppliedUndef):
            exige_derivada(efectua(en.expr.expr), en.variables[0], en.point[0], len(en.expr.variables))
    if isinstance(e, sp.Basic) and e.has(sp.Derivative) and e.has(sp.floor, sp.ceiling, sp.sign, sp.Mod, sp.Max, sp.Min):
        # SymPy leaves the derivative of a stair as it stands, and writes that of a maximum with steps
        e = e.replace(lambda d: isinstance(d, sp.Derivative) and len(set(d.variables)) == 1, lambda d: _diff(efectua(d.expr), d.variables[0], len(d.variables)))
    e = e.doit() if hasattr(e, "doit") else e
    if isinstance(e, sp.Basic) and e.has(sp.re, sp.im, sp.arg) and all(s.is_real for s in e.free_symbols):
        # of real letters both parts can be written out
        e = e.replace(lambda p: isinstance(p, (sp.re, sp.im)), sp.expand_complex)
        e = e.replace(sp.arg, lambda w: sp.arg(w) if w.is_number else sp.atan2(*reversed(sp.expand_complex(w).as_real_imag())))
    return e


def expresion(t, clave="expresion"):
    return efectua(lee(t.get(clave), t))


def responde(t, resultado, pasos, **campos):
    """The answer of an operation on one expression, in decimals when the question had them."""
    if resultado.has(sp.zoo, sp.nan):
        raise Falla("El resultado no está definido: hay una división entre cero o un límite que no existe.")
    mostrado = presenta(resultado, t)
    return bien(mostrado, mostrado, pasos, numero=numero(resultado), **campos)


def _una(t, hace, nombre):
    e = expresion(t)
    resultado = e.applyfunc(hace) if isinstance(e, sp.MatrixBase) else hace(e)
    return responde(t, resultado, [paso("Expresión", tal_cual(t)), paso(nombre, presenta(resultado, t))])


def _potencias_fuera(e):
    """Of a real x, √(x³) is x·√x and ∛(x³) is x."""

    def saca(p):
        total = p.base.exp * p.exp
        return p.base.base**total if p.exp.q % 2 or p.base.exp % 2 else p

    def sirve(p):
        return p.is_Pow and p.exp.is_Rational and p.exp.q > 1 and p.base.is_Pow and p.base.exp.is_Integer and p.base.base.is_real

    return e.replace(sirve, saca)


def _por_pitagoras(e, quita, deja):
    """sen²x/(1 − cos x) with sen² = 1 − cos², whose factor then goes away."""
    pares = e.replace(lambda p: p.is_Pow and isinstance(p.base, quita) and p.exp.is_Integer and p.exp % 2 == 0, lambda p: (1 - deja(p.base.args[0]) ** 2) ** (p.exp / 2))
    return sp.cancel(sp.together(pares))


def simplifica(e):
    """The shortest of several ways to write the same; never longer than the expression was."""
    if isinstance(e, sp.MatrixBase):
        return e.applyfunc(simplifica)
    if e.is_number and not e.has(sp.Float) and e.is_Rational:
        return e
    e = _potencias_fuera(e)
    # √x and ln x are only there for a positive x.
    positivas = {s: sp.Symbol(s.name, positive=True) for s in e.free_symbols if s.is_real and not s.is_positive and e.has(sp.log(s), sp.sqrt(s))}
    if positivas:
        vueltas = {v: k for k, v in positivas.items()}
        return simplifica(e.subs(positivas)).subs(vueltas)
    formas = [e, intenta(6, sp.simplify, e), intenta(3, sp.cancel, e), intenta(3, lambda: sp.radsimp(sp.factor(e))), corta(e)]
    if e.is_number and e.has(sp.Pow):
        formas.append(intenta(2, sp.sqrtdenest, e))
    if any(not p.exp.is_number for p in e.atoms(sp.Pow)):
        formas.append(intenta(3, lambda: sp.factor_terms(sp.powsimp(formas[1] or e))))
    if e.has(sp.sin, sp.cos, sp.tan):
        formas.extend([intenta(4, sp.trigsimp, e), intenta(4, lambda: sp.trigsimp(sp.expand(e)))])
        formas.extend(intenta(2, _por_pitagoras, e, *par) for par in ((sp.sin, sp.cos), (sp.cos, sp.sin)))
    breve = mas_corta(*formas)
    arriba, abajo = sp.fraction(breve)
    # x² + x below is written x(x + 1).
    return arriba / sp.factor_terms(abajo) if abajo.is_Add and sp.factor_terms(abajo).is_Mul else breve


def _pasos_fracciones(t):
    """3/4 + 5/6 brought to twelfths, from the sum as it was typed."""
    with sp.evaluate(False):
        escrita = _aplana(lee(t.get("expresion"), t))
    numeros = [s.doit() for s in escrita.args] if escrita.is_Add else []
    if ESTILO["decimal"] or len(numeros) < 2 or not all(n.is_Rational for n in numeros) or all(n.is_Integer for n in numeros):
        return []
    comun = math.lcm(*[n.q for n in numeros])
    return [
        paso("Común denominador: el mínimo común múltiplo", str(comun)),
        paso("Todas con ese denominador", suma_latex([f"{'- ' if n < 0 else ''}\\frac{{{abs(n * comun)}}}{{{comun}}}" for n in numeros])),
    ]


def _con_un_denominador(e):
    """The least common denominator of a sum, and the steps that bring its terms to it."""
    terminos = _ordena(e.as_ordered_terms(), e)
    abajo = sp.factor(sp.lcm_list([sp.fraction(s)[1] for s in terminos]))
    if len(terminos) < 2 or abajo == 1:
        return abajo, []
    return abajo, [
        paso("Común denominador", abajo),
        paso("Cada numerador por lo que le falta", f"\\frac{{{_numeradores(terminos, abajo)}}}{{{a_latex(abajo)}}}"),
    ]


def _division(arriba, abajo):
    """(x³ − 1) : (x − 2), which has no common factor to lose."""
    letras = arriba.free_symbols | abajo.free_symbols
    if len(letras) != 1 or sp.degree(arriba, *letras) < sp.degree(abajo, *letras):
        return []
    cociente, resto = sp.div(arriba, abajo, *letras)
    return [paso("División de polinomios", f"\\text{{cociente }} {a_latex(cociente)},\\quad \\text{{resto }} {a_latex(resto)}")]


def _cancelados(e):
    """The steps of a quotient of polynomials whose common factors go away, and the values that are lost."""
    arriba, abajo = sp.fraction(sp.together(e))
    if not abajo.free_symbols or not (arriba.is_polynomial() and abajo.is_polynomial()):
        return [], None
    if e.is_Add:
        return _con_un_denominador(e)[1], None
    comun = sp.gcd(arriba, abajo)
    if not comun.free_symbols:
        return _division(arriba, abajo), None
    pasos = [
        paso("Se factorizan numerador y denominador", f"\\frac{{{a_latex(sp.factor(arriba))}}}{{{a_latex(sp.factor(abajo))}}}"),
        paso("Se cancela el factor común", a_latex(sp.factor(comun))),
    ]
    return pasos, f"Vale donde {legible(sp.factor(comun))} no es cero."


def _reunida(e):
    """A sum that is as short as it gets as one fraction or as a product, which is what is left to do on the board."""
    if sp.fraction(sp.together(e))[1].free_symbols:
        return sp.together(e), "Se ponen con el mismo denominador"
    factores = sp.factor_list(e)[1] if e.is_polynomial(*e.free_symbols) else []
    return (sp.factor(e), "Se factoriza") if sum(n for _, n in factores) > 1 else (e, "Se simplifica")


@operacion("simplificar")
def _simplificar(t):
    leida = lee(t.get("expresion"), t)
    e = efectua(leida)
    if isinstance(e, (sp.MatrixBase, sp.Tuple)):
        resultado = simplifica(sp.Matrix(e)) if isinstance(e, sp.MatrixBase) else sp.Tuple(*[simplifica(c) for c in e])
        return responde(t, resultado, [paso("Se efectúan las operaciones", e), paso("Se simplifica", resultado)])
    pasos, nota = _cancelados(e) if e.free_symbols else (intenta(1, _pasos_fracciones, t) or [], None)
    resultado = simplifica(e)
    nombre = "Se simplifica"
    if resultado == e and e.free_symbols and e.is_polynomial() and (e.is_Mul or e.is_Pow) and sp.expand(e) != e:
        # It is as short as it gets: what is left to do are its products.
        resultado, nombre = sp.expand(e), "Se efectúan los productos"
    elif resultado == e and e.is_Add and e.free_symbols:
        resultado, nombre = _reunida(e)
    return responde(t, resultado, [paso("Expresión", tal_cual(t)), *pasos, paso(nombre, presenta(resultado, t))], nota=nota)


def _productos(e):
    """A product of two sums, term by term, before the like terms are put together."""
    sumas = [f for f in e.args if f.is_Add] if e.is_Mul else []
    if len(sumas) != 2 or len(sumas[0].args) * len(sumas[1].args) > 12:
        return []
    resto = sp.Mul(*[f for f in e.args if not f.is_Add])
    terminos = [resto * a * b for a in sumas[0].as_ordered_terms() for b in sumas[1].as_ordered_terms()]
    return [paso("Cada término por cada término", suma_latex(terminos))]


# The shape of a power of a binomial, and its name at school.
_NOTABLES = {2: "Cuadrado de un binomio: (a + b)² = a² + 2ab + b²", 3: "Cubo de un binomio: (a + b)³ = a³ + 3a²b + 3ab² + b³"}


@operacion("desarrollar")
def _desarrollar(t):
    e = expresion(t)
    if isinstance(e, sp.MatrixBase):
        return _una(t, sp.expand, "Se efectúan los productos")
    if e.is_Pow and e.base.is_Add and e.exp.is_Integer and e.exp > 400:
        raise Falla("El desarrollo tendría demasiados términos para escribirlo.")
    resultado = sp.expand(e)
    notable = e.is_Pow and e.base.is_Add and len(e.base.args) == 2 and _NOTABLES.get(e.exp)
    pasos = [paso("Expresión", tal_cual(t)), *_productos(e)]
    pasos.append(paso(notable or "Se efectúan los productos y se juntan los términos semejantes", presenta(resultado, t)))
    return responde(t, resultado, pasos)


@operacion("cancelar")
def _cancelar(t):
    e = expresion(t)
    pasos, nota = _cancelados(e)
    resultado = sp.cancel(e)
    resultado = mas_corta(sp.factor(resultado), resultado)
    return responde(t, resultado, [paso("Expresión", e), *pasos, paso("Fracción irreducible", presenta(resultado, t))], nota=nota)


@operacion("juntar")
def _juntar(t):
    e = expresion(t)
    abajo, pasos = _con_un_denominador(e)
    arriba = sp.cancel(sp.together(e) * abajo)
    resultado = sp.factor(sp.together(e)) if sp.gcd(arriba, abajo) != 1 else arriba / abajo
    if abajo.is_Integer and abajo != 1:
        # Worked out, (2x + 3)/6 falls apart into two fractions.
        resultado = sp.Mul(sp.Rational(1, abajo), arriba, evaluate=False)
    return responde(t, resultado, [paso("Expresión", tal_cual(t)), *pasos])


def _numeradores(terminos, abajo):
    """(x + 1) − 2(x − 1): each numerator with its sign, before they are worked out."""
    partes = []
    for s in terminos:
        menos = s.could_extract_minus_sign()
        numerador = sp.factor(sp.cancel((-s if menos else s) * abajo))
        partes.append(("- " if menos else "+ " if partes else "") + entre_parentesis(numerador))
    return " ".join(partes)


def _inverso_radical(abajo):
    """1/d for a d with one root of index 3 or more: what completes it to a rational number."""
    radicales = {p for p in abajo.atoms(sp.Pow) if p.exp.is_Rational and p.exp.q > 2}
    bases = {(p.base, p.exp.q) for p in radicales}
    if len(bases) != 1:
        return None
    base, indice = bases.pop()
    r = sp.Dummy("r")
    polinomio = abajo.replace(lambda p: p in radicales, lambda p: r**p.exp.p)
    return sp.invert(polinomio, r**indice - base).subs(r, sp.root(base, indice))


def _raiz_suelta(t):
    """What turns the lonely root below, as it was typed, into a whole power: √2 for √2, ∛2 for ∛4."""

    def busca():
        with sp.evaluate(False):
            abajo = sp.fraction(lee(t.get("expresion"), t))[1]
        raices = [p.doit() for p in abajo.atoms(sp.Pow) if p.exp.is_Rational and p.exp.q > 1]
        if len(raices) != 1 or abajo.is_Add:
            return None
        base, exponente = raices[0].as_base_exp()
        return base ** (sp.ceiling(exponente) - exponente)

    return intenta(1, busca)


@operacion("racionalizar")
def _racionalizar(t):
    e = expresion(t)
    arriba, abajo = sp.fraction(sp.together(e))
    resultado = sp.radsimp(e, max_terms=6)
    nuevo = sp.fraction(resultado)[1]
    if any(p.exp.is_Rational and not p.exp.is_Integer for p in nuevo.atoms(sp.Pow)):
        inverso = intenta(5, _inverso_radical, abajo)
        resultado = sp.expand(arriba * inverso) if inverso is not None else resultado
    if any(p.base.is_Add and p.exp == 2 for p in resultado.atoms(sp.Pow)):
        resultado = sp.together(sp.expand(resultado))
    pasos = [paso("Expresión", tal_cual(t))]
    if abajo.is_Add and len(abajo.args) == 2:
        a, b = _ordena(abajo.as_ordered_terms(), abajo)
        pasos.append(paso("Se multiplica arriba y abajo por el conjugado", f"\\frac{{{a_latex(a - b)}}}{{{a_latex(a - b)}}}"))
        pasos.append(paso("El denominador es una diferencia de cuadrados", igual(entre_parentesis(abajo) + entre_parentesis(a - b), sp.expand(abajo * (a - b)))))
    elif (raiz := _raiz_suelta(t)) is not None:
        pasos.append(paso("Se multiplica arriba y abajo por lo que completa la raíz", f"\\frac{{{a_latex(raiz)}}}{{{a_latex(raiz)}}}"))
    return responde(t, resultado, [*pasos, paso("Sin raíces en el denominador", presenta(resultado, t))])


@operacion("trig")
def _trig(t):
    return _una(t, simplifica, "Con las identidades trigonométricas")


@operacion("expandir_trig")
def _expandir_trig(t):
    def abre(e):
        abierta = sp.expand(sp.expand_trig(e))
        return sp.together(abierta) if sp.fraction(sp.together(abierta))[1].free_symbols else abierta

    return _una(t, abre, "Fórmulas de la suma y del ángulo múltiple")
