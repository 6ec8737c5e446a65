"""Equations in one letter. A solution is a pair: the value, and the period with which it repeats or 0."""

# What no pupil can read is given as a decimal number.
_SIN_ESCUELA = (sp.LambertW, sp.CRootOf, sp.Piecewise, sp.I)
_MUCHAS = 12
_DEMASIADAS = 41


def raices_polinomio(p):
    """The real roots of a polynomial with numbers, in order: exact where a short form exists, else decimals."""
    if p.degree() == 1 and p.has(sp.exp):
        # to look for factors of e^4.99 takes half a minute
        a, b = p.all_coeffs()
        return [corta(-b / a)]
    halladas = []
    for factor, _ in p.factor_list()[1]:
        if factor.degree() <= 2:
            if factor.degree() == 1 or factor.discriminant() >= 0:
                halladas.extend(corta(r) for r in sp.roots(factor))
            continue
        (paso_,), interior = factor.deflate()
        if paso_ > 1 and interior.degree() <= 2:
            # x⁴ − 5x² + 5: a quadratic in x².
            halladas.extend(r for u in raices_polinomio(interior) for r in raices_de_indice(u, paso_))
        else:
            halladas.extend(_con_decimales(factor))
    return sorted(set(halladas), key=lambda r: float(sp.N(r)))


def _con_decimales(factor):
    """The real roots of a polynomial as numbers, also where a coefficient is e or cos 5."""
    try:
        return [sp.Float(r.evalf(20), 17) for r in factor.real_roots()]
    except NotImplementedError:
        return [sp.Float(sp.re(r), 17) for r in factor.nroots(n=20, maxsteps=200) if abs(sp.im(r)) < 1e-12 * max(1, abs(r))]


def raices_de_indice(valor, n):
    """The real solutions of xⁿ = value."""
    if valor == 0:
        return [valor]
    if n % 2:
        return [sp.root(valor, n) if valor.is_nonnegative else -sp.root(-valor, n)]
    if valor.is_negative:
        return []
    raiz = sp.sqrtdenest(sp.root(valor, n))
    return [-raiz, raiz]


def _factores(e, x):
    """The factors of an expression whose zeros are its zeros; denominators only take values away."""
    arriba = sp.fraction(sp.together(e))[0]
    # of a polynomial with numbers no root is lost, taken apart or not
    factorizada = (intenta if arriba.is_polynomial(x) and arriba.free_symbols == {x} else explora)(5, sp.factor, arriba) or arriba
    return [f.base if f.is_Pow and f.exp.is_positive else f for f in sp.Mul.make_args(factorizada) if f.has(x)]


def _de_potencia_impar(f, x):
    """V = 4/3·πr³ has one real radius, whatever the letters are worth."""
    p = sp.Poly(f, x) if f.is_polynomial(x) else None
    n = p.degree() if p else 0
    if n < 3 or n % 2 == 0 or len(p.terms()) != 2 or p.eval(0) == 0:
        return None
    return [corta((-p.eval(0) / p.LC()) ** sp.Rational(1, n))]


def _termino_exponencial(termino, x):
    """c·b^(mx + n) as c·b^n and the pairs (b, m); None for what is no product of such powers of numbers."""
    coeficiente, resto = termino.as_independent(x, as_Add=False)
    bases = {}
    for factor in sp.Mul.make_args(resto) if resto != 1 else ():
        base, exponente = factor.as_base_exp()
        m = sp.diff(exponente, x)
        if not (base.is_Rational and base.is_positive and m.is_Rational):
            return None
        coeficiente *= base ** sp.expand(exponente - m * x)
        bases[base] = bases.get(base, 0) + m
    return coeficiente, frozenset(bases.items())


def _de_dos_exponenciales(f, x):
    """k·1,02^t = 50000 by the logarithm of a quotient, as on the board. The solver looks for a root of so many parts that its numbers overflow."""
    partes = {}
    for termino in sp.Add.make_args(sp.expand(f)):
        leido = _termino_exponencial(termino, x)
        if leido is None:
            return None
        partes[leido[1]] = partes.get(leido[1], 0) + leido[0]
    if len(partes) != 2:
        return None
    (unas, a), (otras, b) = partes.items()
    ritmos = [*unas, *[(base, -m) for base, m in otras]]
    if len(ritmos) == 1 and all(base.is_Integer and m.is_Integer for base, m in ritmos):
        # log2(k) is how the solver writes it
        return None
    comun = sp.Rational(math.gcd(*[m.p for _, m in ritmos]), math.lcm(*[m.q for _, m in ritmos]))
    if any(abs(m / comun) > 100 for _, m in ritmos):
        return None
    razon = sp.Mul(*[base ** (m / comun) for base, m in ritmos])
    if razon < 1:
        a, b, razon = b, a, 1 / razon
    return None if razon == 1 or a == 0 or b == 0 else [sp.log(corta(-b / a)) / (comun * sp.log(razon))]


def _de_factor(f, x):
    if f.free_symbols != {x}:
        return [(s, 0) for s in _de_potencia_impar(f, x) or _de_dos_exponenciales(f, x) or _algebraicas(f, x, 12)]
    if f.is_polynomial(x):
        return [(r, 0) for r in raices_polinomio(sp.Poly(f, x))]
    return _transcendente(raices_reales(f, x), x, f)


def _cubierta(solucion, otras):
    """Whether a single value is already among those that repeat."""
    valor, periodo = solucion
    if periodo or numero(valor) is None:
        return False
    vueltas = [(numero(valor) - numero(v)) / float(p) for v, p in otras if p and numero(v) is not None]
    return any(abs(k - round(k)) < 1e-9 for k in vueltas)


def _cuentas(e, x):
    """What the unknown counts: C(n, 2) is for whole numbers only."""
    return [a for f in e.atoms(sp.binomial) for a in f.args if a.has(x)]


def _trozo_en(e, x, valor):
    """The expression with those of its pieces that hold at a number."""

    def elige(trozos):
        return next((v for v, c in trozos.args if c.subs(x, valor) == True), sp.nan)  # noqa: E712

    return e.replace(lambda p: isinstance(p, sp.Piecewise) and p.has(x), elige) if e.has(sp.Piecewise) else e


def _tiene_sentido(e, x, valor):
    """
    Whether every logarithm and every even root of the expression is real there, as two imaginary parts may cancel, and
    every count whole.
    """
    e = _trozo_en(e, x, valor)
    if any((n := numero(u.subs(x, valor))) is not None and (n < 0 or abs(n - round(n)) > 1e-9) for u in _cuentas(e, x)):
        return False
    dentro = [(a.args[0], False) for a in e.atoms(sp.log) if a.has(x)]
    dentro += [(p.base, True) for p in e.atoms(sp.Pow) if p.exp.is_Rational and p.exp.q % 2 == 0 and p.base.has(x)]
    valores = [(u.subs(x, valor), puede) for u, puede in dentro]
    # e⁻⁸⁰⁰ is positive, and too small for a float
    return all((n := numero(u)) is None or n > 0 or u.is_positive or (puede and n > -1e-12) for u, puede in valores)


def vale(e, x, valor):
    """Whether a value solves e = 0: it has to give a number, and that number has to be 0."""
    if x.is_real and numero(valor) is not None and not _tiene_sentido(e, x, valor):
        return False
    sustituida = e.subs(x, valor)
    if sustituida.has(sp.nan, sp.zoo, sp.oo):
        return False
    if isinstance(valor, sp.Float):
        return True
    return es_cero(sustituida)


def _de_numero_complejo(e, z):
    """An equation with a conjugate, a modulus or a part: as two real ones, in x + iy."""
    u, v = sp.symbols("u v", real=True)
    real, imaginaria = partes_de(e, z, u, v)
    pares = explora(10, sp.solve, [real, imaginaria], [u, v], dict=True)
    # half a line from a point, as arg z = π/4 is, is no solution of two equations
    BUSQUEDA.dudosa = BUSQUEDA.dudosa or not pares and (pares is None or e.has(sp.arg))
    # Re z = 3 says nothing of the other part
    libres = {u: sp.Symbol("a", real=True), v: sp.Symbol("b", real=True)}
    return [((s.get(u, u) + sp.I * s.get(v, v)).subs(libres), 0) for s in pares or [] if s]


def _en_otra_escala(e, x):
    """By how much the letter is multiplied in e^(−518400·t): as a power of e^t that would be of degree 518400."""
    exponentes = [f.exp for f in e.atoms(sp.Pow, sp.exp) if f.exp.has(x)]
    if not exponentes or not all(u.is_polynomial(x) and sp.degree(u, x) == 1 for u in exponentes):
        return 1
    factores = [sp.nsimplify(u.coeff(x), rational=True) for u in map(sp.expand, exponentes)]
    if not all(k.is_Rational for k in factores):
        return 1
    comun = sp.Rational(math.gcd(*[k.p for k in factores]), math.lcm(*[k.q for k in factores]))
    return comun if comun > 12 else 1


def _vueltas_que_valen(e, x, solucion):
    """sen 2x / sen x is 0 at π/2 and not at 0: of a family that the equation lets in only here and there, the parts that it does."""
    valor, periodo = solucion
    comun = periodo_de(e, x) if periodo and e.free_symbols == {x} else 0
    if comun and (veces := comun / periodo).is_Integer:
        return [(valor + k * periodo, comun) for k in range(int(veces)) if vale(e, x, valor + k * periodo)]
    # sen x / x lacks a single one
    representantes = [valor + k * periodo for k in (0, 1, -1, 2, -2)] if periodo else [valor]
    return [solucion] if any(vale(e, x, v) for v in representantes) else []


def _sin_las_que_faltan(e, x, lista):
    """
    Of families that begin somewhere, as those of ln x · sen x = 0 do, single solutions; and the numbers that only interrupt
    one.
    """
    faltan, sueltas = [], []
    for valor, periodo in lista if e.free_symbols == {x} else []:
        vueltas = sorted((valor + k * periodo for k in range(-7, 8)), key=lambda v: abs(numero(v))) if periodo else []
        fuera = [v for v in vueltas if not vale(e, x, v)]
        if len(fuera) > 2:
            sueltas.append((valor, periodo))
            lista = [*lista, *[(v, 0) for v in vueltas if v not in fuera]]
        else:
            faltan += fuera
    return [s for s in lista if s not in sueltas], faltan, bool(sueltas)


def soluciones_reales(e, x):
    """Every real solution of e = 0 that can be found."""
    if not x.is_real:
        return _de_numero_complejo(e, x)
    escala = _en_otra_escala(e, x)
    if escala != 1:
        return [(v / escala, q / escala) for v, q in soluciones_reales(e.subs(x, x / escala), x)]
    halladas = []
    if e.free_symbols == {x}:
        e = raices_reales(e, x)
    factores = _factores(e, x)
    for factor in factores:
        try:
            suyas = _de_factor(factor, x)
        except _PorTramos:
            if len(factores) > 1:
                # (x − 5)·máx(x, 0) is 0 at 5 too
                exige_sin_tramos(e, x, periodo_de(e, x))
            raise
        for solucion in suyas:
            halladas += [s for s in _vueltas_que_valen(e, x, solucion) if s not in halladas]
    return _una_familia([s for s in halladas if not _cubierta(s, halladas)])


def ceros_y_bordes(e, x):
    """The same where a whole stretch may be 0: of that one its ends."""
    try:
        return soluciones_reales(e, x)
    except _PorTramos as hallada:
        return [(exacto(v, 1e-7), hallada.periodo) for par in hallada.tramos for v in par if v is not None]


def _una_solucion(x, solucion):
    valor, periodo = solucion
    aproximada = isinstance(valor, sp.Float) and not ESTILO["decimal"]
    latex = f"{a_latex(x)} {'\\approx' if aproximada else '='} {a_latex(valor)}"
    texto = f"{a_texto(x)} {'≈' if aproximada else '='} {a_texto(valor)}"
    if periodo:
        vueltas = periodo * sp.Symbol("n")
        if valor == 0:
            return igual(x, vueltas), f"{a_texto(x)} = {a_texto(vueltas)}"
        latex, texto = f"{latex} + {a_latex(vueltas)}", f"{texto} + {a_texto(vueltas)}"
    return latex, texto


def responde_soluciones(t, x, lista, pasos, izquierda=None, derecha=None, **campos):
    """The answer to an equation: each solution as LaTeX, as text, as a number and exact."""
    nombre = str(t.get("variable") or x.name)
    notas = [campos.pop("nota", None)]
    if any(v.has(sp.LambertW) for v, _ in lista):
        notas.append("W es la función de Lambert: W(a) es el número w con w·eʷ = a.")
    if any(p for _, p in lista):
        notas.append("n es cualquier número entero.")
    if not x.is_real and (libres := {s.name for v, _ in lista for s in v.free_symbols} - {s.name for lado in (izquierda, derecha) if lado is not None for s in lado.free_symbols}):
        notas.append(f"{' y '.join(sorted(libres))} es cualquier número real.")
    if all(numero(v) is not None for v, _ in lista):
        lista = sorted(lista, key=lambda s: numero(s[0]))
    escritas = [_una_solucion(x, s) for s in lista]
    numeros = [numero(v) for v, _ in lista]
    if any(p for _, p in lista):
        campos["vueltas"] = [numero(p) if p else 0 for _, p in lista]
    lados_ = {} if izquierda is None else {"ladoI": a_texto(izquierda), "ladoD": a_texto(derecha)}
    latex = ",\\quad ".join(latex for latex, _ in escritas)
    if campos.pop("hay_mas", False):
        latex += ",\\quad \\ldots"
        campos["avisos"] = [*(campos.get("avisos") or []), notas[0]]
    return bien(
        latex,
        ", ".join(texto for _, texto in escritas),
        [*pasos, paso("Soluciones" if len(lista) > 1 else "Resultado", latex)],
        soluciones=[{nombre: n} for n in numeros],
        exactas=[{nombre: a_exacta(v)} for v, _ in lista],
        numero=numeros[0] if len(lista) == 1 else None,
        raices=[n for n in numeros if n is not None],
        nota=" ".join(n for n in notas if n) or None,
        variable=nombre,
        **lados_,
        **campos,
    )


def sin_hallar(pasos, texto="no se ha encontrado solución", **campos):
    """The answer of a search that found nothing and cannot rule out that there is something."""
    return bien(f"\\text{{{texto}}}", texto, pasos, soluciones=[], exactas=[], raices=[], nota="No es seguro que no haya ninguna.", aMedias=True, sinHallar=True, **campos)


def sin_solucion(pasos, nota=None, izquierda=None, derecha=None):
    lados_ = {} if izquierda is None else {"ladoI": a_texto(izquierda), "ladoD": a_texto(derecha)}
    return bien("\\text{sin solución}", "sin solución", pasos, soluciones=[], exactas=[], raices=[], nota=nota, **lados_)


def caso_sin_letra(t, izquierda, derecha, x, pasos):
    """x = x, x = x + 1: the letter goes away. None when it stays."""
    escrita = re.search(rf"(?<![^\W\d_]){re.escape(x.name)}(?!\w)", str(t.get("expresion")))
    if not (escrita or izquierda.has(x) or derecha.has(x)):
        raise Falla(f"«{legible(x)}» no aparece en la ecuación: no hay nada que despejar.")
    resto = sp.expand(izquierda - derecha)
    resto = resto if resto.has(x) and not es_cero(resto) else sp.simplify(resto)
    if resto.has(x):
        return None
    pasos = [*pasos, paso(f"Al juntar términos, {legible(x)} desaparece", igual(resto, 0))]
    if resto == 0 and (donde := _donde_se_deriva(t, x, izquierda, derecha, pasos)):
        return donde
    if resto == 0:
        latex = "\\text{todo número es solución}"
        return bien(latex, "todo número es solución", pasos, nota="Es una identidad: se cumple siempre.")
    if resto.free_symbols:
        raise Falla(f"Al juntar términos, «{legible(x)}» desaparece de la ecuación: no hay nada que despejar.")
    return sin_solucion(pasos, "La igualdad que queda es falsa.", izquierda, derecha)


def _sin_fin(e, x):
    """sin(1/x) and cos(x²) turn faster and faster: their zeros never end, and no period says where they are."""
    angulos = [f.args[0] for f in e.atoms(sp.sin, sp.cos, sp.tan) if f.has(x)]
    return any(not u.is_polynomial(x) or sp.degree(u, x) > 1 for u in angulos)


def resuelve_ecuacion(t, pasos=None):
    """The whole answer to an equation in one letter, by every way there is."""
    x = variable(t)
    izquierda, derecha, _ = lados_efectuados(t)
    pasos = pasos or [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha))]
    identidad = caso_sin_letra(t, izquierda, derecha, x, pasos)
    if identidad:
        return identidad
    e = izquierda - derecha
    try:
        lista = soluciones_reales(e, x)
    except _PorTramos as hallada:
        return _responde_tramos(t, x, izquierda, derecha, hallada, pasos)
    if re.search(rf"\bff\({re.escape(x.name)}\b", str(t.get("expresion"))):
        # variations are a product as soon as they are read
        lista = [s for s in lista if s[0].is_nonnegative and s[0].is_integer]
    lista, faltan, sin_fin = _sin_las_que_faltan(raices_reales(e, x), x, las_que_valen(t, x, lista, pasos))
    salvedad = {}
    if faltan:
        salvedad = {"nota": f"Salvo {legible(x)} = {' y '.join(map(legible, faltan))}, donde la ecuación no tiene sentido.", "matiza": True}
    if len(lista) > _MUCHAS or sin_fin:
        lista = sorted(lista, key=lambda s: abs(numero(s[0]) or 0))[:_MUCHAS]
        salvedad = {"nota": f"Hay más soluciones: estas son las {len(lista)} más cercanas a 0.", "hay_mas": True}
    elif len(lista) > 3 and not any(p for _, p in lista) and _sin_fin(e, x):
        salvedad = {"nota": f"Hay más soluciones, sin fin: estas son {len(lista)} de ellas.", "hay_mas": True}
    if not lista:
        if not BUSQUEDA.completa and not e.free_symbols - {x} and not nunca_cero_por_trozos(e, x):
            return sin_hallar(pasos, ladoI=a_texto(izquierda), ladoD=a_texto(derecha))
        lista = [(s, 0) for s in explora(6, _complejas, e, x) or []]
        if lista and not e.free_symbols - {x}:
            salvedad = {"nota": "No tiene soluciones reales: estas son complejas.", "matiza": True}
    if not lista:
        if e.free_symbols - {x}:
            raise Falla(f"Con las fórmulas conocidas no se pudo despejar «{legible(x)}» en esta ecuación.")
        clase = "natural" if _cuentas(e, x) else "real"
        return sin_solucion(pasos, f"Ningún número {clase} cumple la ecuación.", izquierda, derecha)
    return responde_soluciones(t, x, lista, pasos, izquierda, derecha, **salvedad)


@operacion("newton")
def _newton(t):
    x = variable(t)
    izquierda, derecha = lados(t.get("expresion"), t)
    f = izquierda - derecha
    f1 = sp.diff(f, x)
    valores, derivadas = funcion_real(f, x), funcion_real(f1, x)
    actual = numero(lee(str(t.get("x0") or "").strip() or "1", t))
    tolerancia = numero(lee(str(t.get("tol") or "").strip() or "0.0000000001", {}))
    vueltas = entero(t, "n", 20, 1, 500)
    filas, llega = [], False
    for k in range(vueltas):
        y, pendiente = valores(actual), derivadas(actual)
        if y != y or pendiente != pendiente:
            raise Falla(f"La función no tiene un valor real en {legible(x)} = {actual:.6g}: prueba otro punto de partida.")
        if pendiente == 0 and y != 0:
            raise Falla(f"La derivada se anula en {legible(x)} = {actual:.6g}: prueba otro punto de partida.")
        filas.append(f"{k} & {decimal(actual, 10)} & {decimal(y, 4)}")
        siguiente = actual if y == 0 else actual - y / pendiente
        llega = abs(siguiente - actual) <= tolerancia * max(1.0, abs(siguiente))
        actual = siguiente
        if llega:
            break
    if not llega:
        raise Falla(f"Newton no se ha asentado en {vueltas} vueltas: prueba otro punto de partida o más vueltas.")
    tabla = "\\begin{array}{r|l|l} n & x_n & f(x_n) \\\\ \\hline " + " \\\\ ".join(filas[:40]) + " \\end{array}"
    pasos = [
        paso("Función y derivada", f"f({a_latex(x)}) = {a_latex(f)},\\quad f'({a_latex(x)}) = {a_latex(f1)}"),
        paso("Cada vuelta", "x_{n+1} = x_n - \\frac{f(x_n)}{f'(x_n)}"),
        paso("Tabla", tabla),
    ]
    return bien(f"{a_latex(x)} \\approx {decimal(actual, 10)}", f"{actual:.12g}", pasos, numero=actual,
                soluciones=[{x.name: actual}], exactas=None)  # fmt: skip
