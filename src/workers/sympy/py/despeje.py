"""A letter isolated the way it is done on the board: one operation on both sides at a time."""


class _NoSale(Exception):
    """This equation does not yield to operations on both sides."""


_MAX_RAMAS = 8

_INVERSAS = {
    sp.exp: (sp.log, "Se toman logaritmos"), sp.log: (sp.exp, "Se toma la exponencial en los dos lados"),
    sp.asin: (sp.sin, "Se toma el seno en los dos lados"), sp.acos: (sp.cos, "Se toma el coseno en los dos lados"),
    sp.atan: (sp.tan, "Se toma la tangente en los dos lados"), sp.sinh: (sp.asinh, "Se toma el arcoseno hiperbólico"),
    sp.tanh: (sp.atanh, "Se toma la arcotangente hiperbólica"), sp.asinh: (sp.sinh, "Se toma el seno hiperbólico"),
}  # fmt: skip


class _Pizarra:
    """The lines written so far. Below a split, each branch says which one it is."""

    def __init__(self, x):
        self.x, self.pasos, self.ramas, self.nota = x, [], 0, None

    def anota(self, nombre, izquierda, derecha):
        self.pasos.append(paso(nombre, igual(izquierda, derecha)))

    def ramifica(self, casos, sigue):
        """Each case on its own. Those that still need work are announced, so that their lines can be told apart."""
        self.ramas += len(casos)
        if self.ramas > _MAX_RAMAS:
            raise _NoSale
        salida = []
        for caso in casos:
            if sigue is _aisla and len(casos) > 1 and caso[0] != self.x:
                self.anota("Uno de los casos" if caso is casos[0] else "El otro caso" if len(casos) == 2 else "Otro caso", *caso[:2])
            salida.extend(sigue(*caso))
        return salida


def _veces(e, x):
    return sum(1 for nodo in sp.preorder_traversal(e) if nodo == x)


def _aisla(izquierda, derecha, p):
    """The solutions of left = right, each a value and its period."""
    x = p.x
    if derecha.has(x) and not izquierda.has(x):
        izquierda, derecha = derecha, izquierda
        p.anota("Se cambian los lados", izquierda, derecha)
    if derecha.has(x) or _veces(izquierda, x) > 1:
        return _junta_letras(izquierda, derecha, p)
    while izquierda != x:
        if (base := _base_de_logaritmo(izquierda, x)) is not None:
            return _deshace_logaritmo(izquierda, derecha, base, p)
        if izquierda.is_Add or izquierda.is_Mul:
            izquierda, derecha = _quita(izquierda, derecha, p)
        else:
            return _deshace(izquierda, derecha, p)
    return [(derecha, 0)]


def _base_de_logaritmo(e, x):
    """The base b when e is k·ln u/ln b with the letter only in u."""
    dentro = [f for f in sp.Mul.make_args(e) if f.has(x)]
    bases = [f.base.args[0] for f in sp.Mul.make_args(e) if f.is_Pow and f.exp == -1 and isinstance(f.base, sp.log)]
    return bases[0] if len(dentro) == 1 and isinstance(dentro[0], sp.log) and len(bases) == 1 else None


def _deshace_logaritmo(izquierda, derecha, base, p):
    logaritmo = next(f for f in sp.Mul.make_args(izquierda) if f.has(p.x))
    factor = izquierda / logaritmo * sp.log(base)
    if factor != 1:
        derecha = corta(derecha / factor)
        p.anota(_nombre_division(factor), logaritmo / sp.log(base), derecha)
    derecha = base**derecha
    p.anota("Definición de logaritmo: la base elevada al otro lado", logaritmo.args[0], derecha)
    return _aisla(logaritmo.args[0], derecha, p)


def _nombre_division(fuera):
    if fuera == -1:
        return "Se cambia el signo de los dos lados"
    arriba, abajo = sp.fraction(fuera)
    if arriba == 1:
        return f"Se multiplica por {legible(abajo)} en los dos lados"
    return f"Se divide entre {legible(fuera)} en los dos lados"


def _quita(izquierda, derecha, p):
    """Takes away what is added to the letter or multiplies it."""
    fuera, dentro = izquierda.as_independent(p.x, as_Add=izquierda.is_Add)
    if izquierda.is_Add:
        resta = not fuera.could_extract_minus_sign()
        nombre = f"Se {'resta' if resta else 'suma'} {legible(fuera if resta else -fuera)} en los dos lados"
        izquierda, derecha = dentro, derecha - fuera
    else:
        arriba, abajo = sp.fraction(dentro)
        if abajo.has(p.x) and not arriba.has(p.x):
            # k/f = d turns into f = k/d.
            if es_cero(derecha):
                raise _NoSale
            izquierda, derecha = abajo, corta(fuera * arriba / derecha)
            p.anota("La letra está en el denominador: se invierten los dos lados", izquierda, derecha)
            return izquierda, derecha
        nombre = _nombre_division(fuera)
        izquierda, derecha = dentro, derecha / fuera
    derecha = corta(derecha)
    p.anota(nombre, izquierda, derecha)
    return izquierda, derecha


def _deshace(izquierda, derecha, p):
    """Undoes the outermost function or power."""
    if izquierda.is_Pow:
        return _deshace_potencia(izquierda, derecha, p)
    dentro = izquierda.args[0]
    clase = izquierda.func
    if clase is sp.Abs:
        if derecha.is_negative:
            return []
        p.anota("El valor absoluto deja dos casos", f"{a_latex(dentro)}", f"\\pm {entre_parentesis(derecha)}")
        return p.ramifica([(dentro, derecha, p)] + ([(dentro, -derecha, p)] if derecha != 0 else []), _aisla)
    if clase in (sp.sin, sp.cos, sp.tan):
        return _deshace_trig(clase, dentro, derecha, p)
    if clase in _INVERSAS and len(izquierda.args) == 1:
        inversa, nombre = _INVERSAS[clase]
        if clase is sp.exp and derecha.is_nonpositive:
            return []
        derecha = corta(inversa(derecha))
        p.anota(nombre, dentro, derecha)
        return _aisla(dentro, derecha, p)
    raise _NoSale


def _deshace_trig(clase, dentro, derecha, p):
    """The angles of one turn; with numbers, all of them."""
    if derecha.is_number and clase is not sp.tan and abs(numero(derecha) or 0) > 1:
        return []
    arco = {sp.sin: sp.asin, sp.cos: sp.acos, sp.tan: sp.atan}[clase](derecha)
    nombre = {sp.sin: "el arcoseno", sp.cos: "el arcocoseno", sp.tan: "la arcotangente"}[clase]
    otro = {sp.sin: sp.pi - arco, sp.cos: -arco, sp.tan: arco}[clase]
    periodo = sp.pi if clase is sp.tan else 2 * sp.pi
    if not derecha.is_number:
        p.nota = f"Se da el ángulo principal, el que da la calculadora."
        p.anota(f"Se toma {nombre} en los dos lados", dentro, arco)
        return _aisla(dentro, arco, p)
    angulos = [arco] if es_cero(arco - otro) or es_cero(arco - otro - periodo) else [arco, otro]
    angulos = sorted([a + periodo if a.is_negative else a for a in angulos], key=numero)
    vueltas = periodo * sp.Symbol("n")
    p.pasos.append(paso(f"Se toma {nombre}, y se añaden {'las medias vueltas' if clase is sp.tan else 'las vueltas'}",
                        ",\\quad ".join(igual(dentro, _con_vueltas(a, vueltas, a_latex)) for a in angulos)))  # fmt: skip
    if dentro == p.x:
        return [(a, periodo) for a in angulos]
    pendiente = sp.diff(dentro, p.x)
    if pendiente.has(p.x):
        raise _NoSale
    halladas = p.ramifica([(dentro, a, p) for a in angulos], _aisla)
    return [(v, abs(periodo / pendiente) if pendiente.is_number else sp.Abs(periodo / pendiente)) for v, _ in halladas]


def _deshace_potencia(izquierda, derecha, p):
    base, exponente = izquierda.args
    if exponente.has(p.x):
        if base.has(p.x):
            raise _NoSale
        if derecha.is_nonpositive and base.is_positive:
            return []
        derecha = corta(sp.log(derecha) / sp.log(base) if base != sp.E else sp.log(derecha))
        derecha = mas_corta(derecha, sp.simplify(derecha))
        p.anota(f"Se toman logaritmos en base {legible(base)}" if base != sp.E else "Se toman logaritmos", exponente, derecha)
        return _aisla(exponente, derecha, p)
    if exponente.is_Rational and exponente < 0:
        if derecha == 0:
            return []
        p.anota("Se invierten los dos lados", base**-exponente, corta(1 / derecha))
        return _aisla(base**-exponente, corta(1 / derecha), p)
    if exponente.is_Integer and exponente > 1:
        return _deshace_entera(base, int(exponente), derecha, p)
    if exponente.is_Rational and exponente.p in (1, -1) and exponente.q > 1:
        if derecha.is_negative and exponente.q % 2 == 0:
            return []
        derecha = sp.expand(derecha ** (exponente.q * exponente.p)) if derecha.is_number else derecha ** (exponente.q * exponente.p)
        p.anota(f"Se eleva a {exponente.q} en los dos lados", base, derecha)
        return _aisla(base, derecha, p)
    derecha = corta(derecha ** (1 / exponente))
    p.anota(f"Se eleva a {legible(1 / exponente)} en los dos lados", base, derecha)
    return _aisla(base, derecha, p)


def _raiz_de(valor, n):
    """√ of a quotient, with the squares taken out."""
    raiz = sp.root(valor, n)
    return mas_corta(raiz, sp.root(sp.factor(valor), n)) if valor.free_symbols else sp.sqrtdenest(raiz)


def _deshace_entera(base, n, derecha, p):
    nombre = "cuadrada" if n == 2 else "cúbica" if n == 3 else f"de índice {n}"
    if n % 2:
        valor = -_raiz_de(-derecha, n) if derecha.is_negative else _raiz_de(derecha, n)
        p.anota(f"Raíz {nombre} en los dos lados", base, valor)
        return _aisla(base, valor, p)
    if derecha.is_negative:
        p.pasos.append(paso("Una potencia par no puede ser negativa", igual(base**n, derecha)))
        return []
    valor = _raiz_de(derecha, n)
    if valor == 0:
        p.anota(f"Raíz {nombre} en los dos lados", base, valor)
        return _aisla(base, valor, p)
    p.anota(f"Raíz {nombre} en los dos lados: vale con los dos signos", base, f"\\pm {entre_parentesis(valor)}")
    return p.ramifica([(base, -valor, p), (base, valor, p)], _aisla)


def _junta_letras(izquierda, derecha, p):
    """The letter stands in several places: a polynomial, a radical, or something that stands for a letter."""
    x = p.x
    e = izquierda - derecha
    arriba, abajo = sp.fraction(sp.together(e))
    if abajo.has(x) and arriba.is_polynomial(x):
        p.anota(f"Se multiplica todo por {legible(sp.factor(abajo))} para quitar denominadores", sp.expand(arriba), 0)
    if arriba.is_polynomial(x):
        return _polinomica(arriba, p)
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


def _polinomica(arriba, p):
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
    if polinomio.degree() == 2:
        return _cuadratica(polinomio, p)
    factores = [f for f, _ in polinomio.factor_list()[1]]
    if len(factores) > 1:
        p.anota("Se factoriza: un producto es 0 si lo es un factor", sp.factor(polinomio.as_expr()), 0)
        lineales = [f for f in factores if f.degree() == 1]
        raices = [corta(-f.nth(0) / f.nth(1)) for f in lineales]
        if raices:
            p.pasos.append(paso("Cada factor igual a 0", ",\\quad ".join(f"{igual(f.as_expr(), 0)} \\Rightarrow {igual(x, r)}" for f, r in zip(lineales, raices, strict=True))))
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
        p.pasos.append(paso("El discriminante es negativo: no hay soluciones reales"))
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


def _comprueba(izquierda, derecha, x, halladas, pasos):
    """Leaves out the values that came in with a power, a denominator or a logarithm."""
    buenas = []
    for solucion in halladas:
        valor = solucion[0]
        if any(es_cero(valor - v) and q == solucion[1] for v, q in buenas):
            continue
        letras = (izquierda.free_symbols | derecha.free_symbols) - {x}
        if letras or vale(izquierda - derecha, x, valor):
            buenas.append(solucion)
        else:
            pasos.append(paso(f"Comprobación: {legible(x)} = {legible(valor)} no cumple la ecuación, se descarta"))
    return buenas


def ecuacion_escrita(t):
    """The equation as it was typed."""
    partes = re.split(r"(?<![<>!=])=(?!=)", str(t.get("expresion") or ""))
    return igual(*[tal_cual({**t, "expresion": parte}) for parte in partes]) if len(partes) == 2 else None


def _sin_denominadores(izquierda, derecha, p):
    """(x − 1)/2 − (x + 2)/3 = 1 by 6. A single fraction is left for the way back."""
    e = izquierda - derecha
    if not e.is_polynomial(p.x) or e.free_symbols != {p.x} or not e.is_Add:
        return izquierda, derecha
    comun = math.lcm(*[c.q for c in sp.Poly(e, p.x).coeffs() if c.is_Rational])
    if comun == 1 or ESTILO["decimal"] or not (izquierda.is_Add or derecha.has(p.x)):
        return izquierda, derecha
    izquierda, derecha = sp.expand(izquierda * comun), sp.expand(derecha * comun)
    p.anota(f"Se multiplica todo por {comun} para quitar denominadores", izquierda, derecha)
    return izquierda, derecha


def despeja(izquierda, derecha, x, escrita=None):
    """The steps and the solutions, or None when the equation does not yield."""
    p = _Pizarra(x)
    leida = igual(izquierda, derecha)
    p.pasos.append(paso("Ecuación", escrita or leida))
    if escrita and sorted(re.sub("[ +]", "", escrita)) != sorted(re.sub("[ +]", "", leida)):
        p.pasos.append(paso("Se opera en cada lado", leida))
    originales = izquierda, derecha
    try:
        izquierda, derecha = _sin_denominadores(izquierda, derecha, p)
        halladas = en_plazo(12, _aisla, izquierda, derecha, p)
    except (_NoSale, Falla, NotImplementedError, sp.PolynomialError):
        return None
    buenas = _comprueba(*originales, x, halladas, p.pasos)
    return p.pasos, _una_familia([s for s in buenas if not _cubierta(s, buenas)]), p.nota


def _datos(t):
    """«v = 3, a = 2»: what each known letter is worth."""
    datos = {}
    for trozo in re.split(r"[,;\n]+(?=[^,;=]*=)", str(t.get("valores") or "")):
        if trozo.strip():
            nombre, _, valor = trozo.partition("=")
            if not valor.strip():
                raise Falla(f"En los datos, «{trozo.strip()}» no tiene un valor: escríbelo como a = 2.")
            datos[simbolo(nombre.strip())] = lee(valor.strip().rstrip(",;"), t)
    return datos


def _con_datos(lista, datos, x, pasos):
    """Each solution with its letters replaced by what they are worth."""
    if not datos:
        return lista
    if x in datos:
        raise Falla(f"«{legible(x)}» es la letra que se busca: no puede estar entre los datos.")
    conocidos = ",\\quad ".join(igual(s, v) for s, v in datos.items())
    pasos.append(paso("Se sustituyen los datos", conocidos))
    nuevas = [(sp.simplify(v.subs(datos)), q) for v, q in lista]
    reales = [(v, q) for v, q in nuevas if v.free_symbols or numero(v) is not None]
    if not reales:
        raise Falla("Con esos datos no sale ningún número real: revísalos.")
    return reales


def _nota_signo(lista):
    """Two solutions that differ only in their sign."""
    if len(lista) == 2 and lista[0][0].free_symbols and es_cero(lista[0][0] + lista[1][0]):
        return "Si la letra mide algo que no puede ser negativo, vale solo la solución positiva."
    return None


@operacion("despejar_super")
def _despejar_super(t):
    x = variable(t)
    izquierda, derecha = (efectua(lado) for lado in lados(t.get("expresion"), t))
    datos = _datos(t)
    identidad = caso_sin_letra(t, izquierda, derecha, x, [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha))])
    if identidad:
        return identidad
    hecho = despeja(izquierda, derecha, x, ecuacion_escrita(t))
    if hecho is None and not datos:
        raise Falla(f"Con pasos, no se pudo despejar «{legible(x)}» en esta ecuación.")
    pasos, lista, nota = hecho or ([paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha))], soluciones_reales(izquierda - derecha, x), None)
    if hecho and (izquierda - derecha).free_symbols == {x} and not (izquierda - derecha).is_polynomial(x):
        lista = _completa(lista, izquierda - derecha, x, pasos)
    if not lista:
        return resuelve_ecuacion(t, pasos)
    lista = _con_datos(lista, datos, x, pasos)
    return responde_soluciones(t, x, lista, pasos, izquierda, derecha, nota=nota or _nota_signo(lista))


def _completa(lista, e, x, pasos):
    """Solutions that the steps lost: the numbers of the whole line say so."""
    if any(q for _, q in lista):
        return lista
    todas = soluciones_reales(e, x)
    faltan = [s for s in todas if s[1] or all(abs(numero(s[0]) - (numero(v) or 0)) > 1e-7 * max(1, abs(numero(s[0]))) for v, _ in lista)]
    if faltan:
        pasos.append(paso("Otras soluciones, que se ven al dibujar los dos lados", ",\\quad ".join(_una_solucion(x, s)[0] for s in faltan)))
    return sorted([*lista, *faltan], key=lambda s: numero(s[0]) or 0)


@operacion("resolver", "despejar")
def _resolver(t):
    """By every way there is, with the steps of the board when they arrive at the same."""
    x = variable(t)
    izquierda, derecha = (efectua(lado) for lado in lados(t.get("expresion"), t))
    hecho = despeja(izquierda, derecha, x, ecuacion_escrita(t)) if izquierda.has(x) or derecha.has(x) else None
    return resuelve_ecuacion(t, hecho[0] if hecho and hecho[1] else None)


@operacion("despejar_todas")
def _despejar_todas(t):
    izquierda, derecha = lados(t.get("expresion"), t)
    letras = sorted(izquierda.free_symbols | derecha.free_symbols, key=lambda s: (s.name.lower(), s.name))
    if not letras:
        raise Falla("La fórmula no tiene letras que despejar.")
    lineas, textos, pasos, faltan = [], [], [], []
    for x in letras[:12]:
        hecho = despeja(izquierda, derecha, x)
        lista = hecho[1] if hecho else [(s, 0) for s in _algebraicas(izquierda - derecha, x, 3)]
        if not lista:
            faltan.append(legible(x))
            continue
        escritas = [_una_solucion(x, s) for s in lista]
        lineas.append(",\\quad ".join(latex for latex, _ in escritas))
        textos.append(", ".join(texto for _, texto in escritas))
        pasos.append(paso(f"Se despeja {legible(x)}", lineas[-1]))
    if not lineas:
        raise Falla("no se pudo despejar ninguna letra de esta fórmula.")
    nota = f"No se dejó despejar: {', '.join(faltan)}." if faltan else None
    return bien("\\begin{array}{l} " + " \\\\[4pt] ".join(lineas) + " \\end{array}", "; ".join(textos), pasos, nota=nota)
