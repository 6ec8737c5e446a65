"""The letter stands in several places: what brings it together, so that the board can go on."""

SIN_REALES = "El discriminante es negativo: no hay soluciones reales"


def _junta_letras(izquierda, derecha, p):
    """The letter stands in several places: a polynomial, a radical, or something that stands for a letter."""
    x = p.x
    e = izquierda - derecha
    arriba, abajo = sp.fraction(sp.together(e))
    if abajo.has(x) and arriba.is_polynomial(x):
        p.anota(f"Se multiplica todo por {legible(sp.factor(abajo))} para quitar denominadores", sp.expand(arriba), 0)
    if arriba.is_polynomial(x):
        # (x − 2)(x + 3) = 0 says already what it would be factored for
        escritos = sum(f.has(x) for f in sp.Mul.make_args(izquierda)) if derecha == 0 else 0
        return _polinomica(arriba, p, escritos if escritos > 1 else 0)
    if _solo_exponentes(izquierda, x) and _solo_exponentes(derecha, x):
        lados_ = [sp.expand(sp.expand_log(sp.log(lado), force=True)) for lado in (izquierda, derecha)]
        p.anota("Se toman logaritmos en los dos lados", *lados_)
        return _junta_letras(*lados_, p)
    if isinstance(izquierda, sp.Abs) and isinstance(derecha, sp.Abs):
        dentro, otro = izquierda.args[0], derecha.args[0]
        p.anota("Dos valores absolutos iguales: lo de dentro es igual o contrario", dentro, f"\\pm {entre_parentesis(otro)}")
        return p.ramifica([(dentro, otro, p), (dentro, sp.expand(-otro), p)], _aisla)
    modulos = [m for m in e.atoms(sp.Abs) if m.has(x)]
    if len(modulos) == 1:
        return _un_modulo(sp.expand(e), modulos[0], p)
    return _con_otra_letra(sp.expand(e), p) if not _radical(e, x) else _eleva(e, p)


def _un_modulo(e, modulo, p):
    """|f| = g gives f = g and f = −g, which then have to be checked."""
    coeficiente = e.coeff(modulo)
    resto = sp.expand(e - coeficiente * modulo)
    if coeficiente.has(p.x) or coeficiente == 0 or resto.has(modulo):
        raise _NoSale
    dentro, otro = modulo.args[0], sp.expand(-resto / coeficiente)
    p.anota("El valor absoluto solo a un lado: deja dos casos", dentro, f"\\pm {entre_parentesis(otro)}")
    return p.ramifica([(dentro, otro, p), (dentro, -otro, p)], _aisla)


def _solo_exponentes(e, x):
    """A product whose only letters x are in exponents."""
    factores = [f for f in sp.Mul.make_args(e) if f.has(x)]
    return bool(factores) and all(isinstance(f, sp.exp) or (f.is_Pow and not f.base.has(x)) for f in factores)


def _polinomica(arriba, p, escritos=0):
    """`escritos`: how many factors the equation already has."""
    x = p.x
    polinomio = sp.Poly(sp.expand(arriba), x)
    if polinomio.degree() == 1:
        a, b = (sp.factor(c) for c in polinomio.all_coeffs())
        nombre = f"Los términos con {legible(x)} a un lado" + (", con factor común" if a.is_Add else "")
        p.anota(nombre, a * x, -b)
        valor = corta(-b / a)
        if a != 1:
            p.anota(f"Se divide entre {legible(a)}", x, valor)
        return [(valor, 0)]
    factores = [f for f, _ in polinomio.factor_list()[1]] if escritos or polinomio.degree() != 2 else []
    if polinomio.degree() == 2 and len(factores) < 2:
        return _cuadratica(polinomio, p)
    if len(factores) > 1:
        if len(factores) != escritos:
            p.anota("Se factoriza: un producto es 0 si lo es un factor", sp.factor(polinomio.as_expr()), 0)
        lineales = [f for f in factores if f.degree() == 1]
        raices = [corta(-f.nth(0) / f.nth(1)) for f in lineales]
        if raices:
            nombre = "Cada factor igual a 0" if len(factores) != escritos else "Un producto es 0 si lo es un factor"
            casos = [igual(x, r) if f.as_expr() == x else f"{igual(f.as_expr(), 0)} \\Rightarrow {igual(x, r)}" for f, r in zip(lineales, raices, strict=True)]
            p.pasos.append(paso(nombre, ",\\quad ".join(casos)))
        otros = p.ramifica([(f, p) for f in factores if f.degree() > 1], lambda f, q: _polinomica(f.as_expr(), q))
        return [*[(r, 0) for r in raices], *otros]
    if polinomio.degree() == 0:
        return []
    (paso_,), interior = polinomio.deflate()
    if paso_ > 1 and interior.degree() <= 2:
        return _sustituye(interior.as_expr(), x**paso_, p)
    raise _NoSale


def _cuadratica(polinomio, p):
    """Without a middle term, without a constant, or by the formula."""
    x = p.x
    if polinomio.LC().is_negative:
        polinomio = -polinomio
    a, b, c = polinomio.all_coeffs()
    if b == 0:
        return _aisla(a * x**2, -c, p)
    if c == 0:
        p.anota(f"Factor común {legible(x)}: un producto es 0 si lo es un factor", sp.factor(polinomio.as_expr()), 0)
        return [(sp.Integer(0), 0), (corta(-b / a), 0)]
    discriminante = sp.factor(b**2 - 4 * a * c)
    p.anota("Ecuación de segundo grado", sp.expand(polinomio.as_expr()), 0)
    # The letters of the formula must not be those of the equation.
    la, lb, lc = "ABC" if {s.name for s in polinomio.free_symbols_in_domain} & set("abc") else "abc"
    p.pasos.append(paso("Coeficientes", f"{igual(la, a)},\\quad {igual(lb, b)},\\quad {igual(lc, c)}"))
    p.anota("Discriminante", f"{lb}^2 - 4{la}{lc}", discriminante)
    if discriminante.is_negative:
        p.pasos.append(paso(SIN_REALES))
        return []
    raiz = sp.sqrt(discriminante)
    formula = f"\\frac{{{a_latex(-b)} \\pm {a_latex(raiz) if raiz != 0 else 0}}}{{{a_latex(2 * a)}}}"
    p.anota("Fórmula general", x, f"\\frac{{-{lb} \\pm \\sqrt{{{lb}^2 - 4{la}{lc}}}}}{{2{la}}} = {formula}")
    return [(corta((-b + s * raiz) / (2 * a)), 0) for s in ((-1, 1) if raiz != 0 else (1,))]


def _sustituye(interior, fuera, p):
    """The equation in a new letter, and then each value of it."""
    x = p.x
    u = sp.Symbol("u" if x.name != "u" else "w", real=True)
    e = interior.subs(x, u)
    p.anota(f"Cambio: {legible(u)} = {legible(fuera)}", e, 0)
    q = _Pizarra(u)
    valores = [v for v, _ in _aisla(e, sp.Integer(0), q)]
    p.pasos.extend(q.pasos)
    p.pasos.append(paso(f"Se deshace el cambio {legible(u)} = {legible(fuera)}", ",\\quad ".join(igual(fuera, v) for v in valores)))
    return p.ramifica([(fuera, v, p) for v in valores], _aisla)


def _con_otra_letra(e, p):
    """e²ˣ − 3eˣ + 2 is a polynomial in eˣ."""
    x = p.x
    juntos = _junta_logaritmos(e, x)
    if juntos:
        return _un_logaritmo(*juntos, p)
    e = e.replace(lambda q: q.is_Pow and q.base.is_Integer and q.exp.has(x), _base_menor)
    candidatas = sorted((f for f in e.atoms(sp.Function, sp.Pow) if f.has(x) and not f.is_polynomial(x)), key=sp.count_ops)
    if e.has(sp.sin, sp.cos) and (mismo := _mismo_angulo(e, x)) is not None:
        p.anota("Con las fórmulas del ángulo doble y sen² + cos² = 1, el mismo ángulo en todas partes", mismo, 0)
        factores = [f.as_base_exp()[0] for f in sp.Mul.make_args(mismo) if f.has(x)]
        return p.ramifica([(f, sp.Integer(0), p) for f in factores], _aisla)
    for f in candidatas:
        u = sp.Symbol("u", positive=True) if isinstance(f, sp.exp) else sp.Dummy("u", real=True)
        nueva = e.subs(f, u)
        if not nueva.has(x) and sp.fraction(sp.together(nueva))[0].is_polynomial(u) and nueva != u:
            return _sustituye(sp.fraction(sp.together(nueva))[0].subs(u, x), f, p)
    raise _NoSale


def _base_menor(potencia):
    """4ˣ as 2²ˣ."""
    menor = sp.perfect_power(potencia.base)
    return sp.Pow(menor[0], menor[1] * potencia.exp) if menor else potencia


def _junta_logaritmos(e, x):
    """log x + log(x + 3) − 1 as the base 10, the product x(x + 3) and the other side 1; None for anything else."""
    con, resto = [], []
    for s in sp.Add.make_args(e):
        (con if s.has(x) else resto).append(s)
    producto, bases = sp.Integer(1), set()
    for s in con:
        logaritmo = next((f for f in sp.Mul.make_args(s) if isinstance(f, sp.log) and f.has(x)), None)
        veces = s / logaritmo if logaritmo is not None else x
        dentro = veces.atoms(sp.log)
        base = dentro.pop().args[0] if dentro else sp.E
        veces = veces * sp.log(base)
        if not veces.is_Integer:
            return None
        producto, bases = producto * logaritmo.args[0] ** veces, bases | {base}
    return (bases.pop(), producto, -sp.Add(*resto)) if len(bases) == 1 else None


def _un_logaritmo(base, producto, derecha, p):
    """log of a product = number gives the product."""
    escrito = sp.log(producto, evaluate=False) if base == sp.E else _LogBase(producto, base)
    p.anota("Los logaritmos se juntan en uno", escrito, derecha)
    valor = sp.simplify(base**derecha)
    iguales = isinstance(derecha, sp.log)
    p.anota("Logaritmos iguales: lo de dentro también lo es" if iguales else "Definición de logaritmo: la base elevada al otro lado", producto, valor)
    return _aisla(producto, valor, p)


def _mismo_angulo(e, x):
    """sen 2x − cos x as cos x·(2 sen x − 1), and cos 2x as 2cos² x − 1: a product, or only sines or cosines."""
    angulos = {f.args[0] for f in e.atoms(sp.sin, sp.cos) if f.has(x)}
    abierta = sp.expand(sp.expand_trig(e))
    if len(angulos) == 1 and not (e.has(sp.sin) and e.has(sp.cos)):
        return None
    for quita, deja in ((sp.sin, sp.cos), (sp.cos, sp.sin)):
        otra = sp.expand(abierta.replace(lambda f, q=quita: f.is_Pow and isinstance(f.base, q) and f.exp == 2, lambda f, d=deja: 1 - d(f.base.args[0]) ** 2))
        if not otra.has(quita):
            return sp.factor(otra)
    factorizada = sp.factor(abierta)
    return factorizada if factorizada.is_Mul and len([f for f in factorizada.args if f.has(x)]) > 1 else None


def _radical(e, x):
    return [r for r in e.atoms(sp.Pow) if r.exp.is_Rational and r.exp.q > 1 and r.base.has(x)]


def _eleva(e, p):
    """The root alone on one side, and both sides squared."""
    raices = _radical(sp.expand(e), p.x)
    if len(raices) > 2 or p.ramas > 3:
        raise _NoSale
    p.ramas += 1
    raiz = max(raices, key=sp.count_ops)
    e = sp.expand(e)
    coeficiente = e.coeff(raiz)
    resto = sp.expand(e - coeficiente * raiz)
    if coeficiente.has(p.x) or coeficiente == 0 or resto.has(raiz):
        raise _NoSale
    otro = -resto / coeficiente
    p.anota("La raíz sola a un lado", raiz, otro)
    n = raiz.exp.q
    izquierda, derecha = raiz**n, sp.expand(otro**n)
    p.anota(f"Se eleva a {n} en los dos lados: después hay que comprobar", izquierda, derecha)
    return _aisla(izquierda, derecha, p)
