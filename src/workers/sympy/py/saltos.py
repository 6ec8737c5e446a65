"""Functions in pieces, with corners or jumps: the plain expression that each is beside a point, and where those points are."""

from itertools import chain

from sympy.core.relational import Relational

CON_SALTOS = (sp.Piecewise, sp.Abs, sp.sign, sp.floor, sp.ceiling, sp.Heaviside, sp.Mod, sp.Max, sp.Min)
# Their letters are their own: what stands inside is no function of the point.
_CERRADAS = (sp.Integral, sp.Sum, sp.Product, sp.Limit, sp.Derivative, sp.Subs)
# How near one looks: no round steps, which a wave could share.
_CERCA = [sp.Float(0.37**k * (1 + 0.11 * (k % 3)), 30) for k in range(14, 44, 3)]


class _Indecisa(Exception):
    """Nothing says on which side of its border a function is."""


class _Orilla:
    """The points right beside one point, on one side."""

    def __init__(self, x, p, lado):
        self.x, self.t = x, sp.Dummy("t", positive=True)
        signo = -1 if lado == "-" else 1
        # t is how far it is; for a point at infinity, how near
        self.en_t = p + signo * self.t if p.is_finite is not False else (1 if p == sp.oo else -1) / self.t
        self.vistas = {}

    def positiva(self, g):
        """When g > 0 there: true, false, or a condition on the other letters."""
        if g not in self.vistas:
            self.vistas[g] = self._positiva(g.subs(self.x, self.en_t))
        return self.vistas[g]

    def nula(self, g):
        return sp.And(sp.Not(self.positiva(g)), sp.Not(self.positiva(-g)))

    def _positiva(self, g):
        t = self.t
        if not g.has(t):
            return _mayor_que_cero(g)
        arriba, abajo = sp.fraction(sp.together(g)) if g.is_rational_function(t) else (g, sp.Integer(1))
        if arriba.is_polynomial(t) and abajo.is_polynomial(t):
            # the signs of a fraction are those of the product
            return _de_coeficientes(sp.Poly(sp.expand(arriba * abajo), t).all_coeffs()[::-1])
        if g.free_symbols != {t}:
            raise _Indecisa
        valores = [sp.N(g.subs(t, r), 15, maxn=400) for r in _CERCA]
        if all(v.is_positive for v in valores):
            return sp.true
        if all(v.is_negative for v in valores) or es_cero(g):
            return sp.false
        raise _Indecisa

    def cumple(self, condicion):
        """When a condition holds there."""
        if isinstance(condicion, (sp.And, sp.Or, sp.Not)):
            return condicion.func(*[self.cumple(c) for c in condicion.args])
        if not isinstance(condicion, Relational):
            return condicion
        resto = self.llana(condicion.lhs) - self.llana(condicion.rhs)
        if isinstance(condicion, (sp.Eq, sp.Ne)):
            iguales = self.nula(resto)
            return iguales if isinstance(condicion, sp.Eq) else sp.Not(iguales)
        if isinstance(condicion, (sp.StrictGreaterThan, sp.GreaterThan)):
            resto = -resto
        # resto < 0, or resto ≤ 0
        return self.positiva(-resto) if isinstance(condicion, (sp.StrictLessThan, sp.StrictGreaterThan)) else sp.Not(self.positiva(resto))

    def llana(self, e):
        """The same values there, without pieces, corners or jumps."""
        if not e.has(*CON_SALTOS) or not e.has(self.x) or isinstance(e, _CERRADAS):
            return e
        if isinstance(e, sp.Piecewise):
            return self._trozo(e)
        partes = [self.llana(a) for a in e.args]
        regla = _REGLAS_DE_SALTO.get(e.func)
        try:
            return e.func(*partes) if regla is None else regla(self, *partes)
        except _Indecisa:
            return e.func(*partes)

    def _trozo(self, e):
        pares = []
        for valor, condicion in e.args:
            aqui = self.cumple(condicion)
            if aqui != False:  # noqa: E712
                pares.append((self.llana(valor), aqui))
            if aqui == True:  # noqa: E712
                break
        return sp.Piecewise(*pares) if pares else sp.nan

    def segun(self, g, positiva, negativa, nula):
        """What is chosen by the sign of g, where no other letter has a say in it."""
        sube, baja = self.positiva(g), self.positiva(-g)
        if not {sube, baja} <= {sp.true, sp.false}:
            raise _Indecisa
        return positiva if sube == True else negativa if baja == True else nula  # noqa: E712

    def suelo(self, g):
        valor = limite_lateral(g.subs(self.x, self.en_t), self.t, sp.Integer(0), "+")
        if valor is None or not valor.is_finite or numero(valor) is None:
            raise _Indecisa
        cerca = sp.Integer(round(numero(valor)))
        if not es_cero(valor - cerca):
            return sp.floor(valor)
        return self.segun(g - cerca, cerca, cerca - 1, cerca)


def _mayor_que_cero(g):
    """g > 0 where the point has no part in it, with its letter alone: a < 1."""
    mayor = g > 0
    if mayor in (sp.true, sp.false):
        return mayor
    letras = sorted(g.free_symbols, key=lambda s: s.name)
    pendiente = sp.diff(g, letras[0])
    if not pendiente.is_number or not pendiente.is_real or pendiente == 0:
        return mayor
    borde = sp.expand(letras[0] - g / pendiente)
    return letras[0] > borde if pendiente > 0 else letras[0] < borde


def _de_coeficientes(coeficientes):
    """When c₀ + c₁t + c₂t² … is positive for small t: by the first that is not 0."""
    primero, *resto = coeficientes
    if not resto:
        return _mayor_que_cero(primero)
    if primero.free_symbols:
        despues = _de_coeficientes(resto)
        sube = _mayor_que_cero(primero)
        if despues == False:  # noqa: E712
            return sube
        if despues == True:  # noqa: E712
            return sp.Not(_mayor_que_cero(-primero))
        return sp.Or(sube, sp.And(sp.Eq(primero, 0), despues))
    return _de_coeficientes(resto) if es_cero(primero) else _mayor_que_cero(primero)


def _mayor(orilla, a, *otras):
    for b in otras:
        a = orilla.segun(a - b, a, b, a)
    return a


_REGLAS_DE_SALTO = {
    sp.Abs: lambda orilla, g: orilla.segun(g, g, -g, sp.Integer(0)),
    sp.sign: lambda orilla, g: orilla.segun(g, sp.Integer(1), sp.Integer(-1), sp.Integer(0)),
    sp.Heaviside: lambda orilla, g, medio=sp.Rational(1, 2): orilla.segun(g, sp.Integer(1), sp.Integer(0), medio),
    sp.floor: lambda orilla, g: orilla.suelo(g),
    sp.ceiling: lambda orilla, g: -orilla.suelo(-g),
    sp.Mod: lambda orilla, a, b: a - b * orilla.suelo(a / b),
    sp.Max: _mayor,
    sp.Min: lambda orilla, *partes: -_mayor(orilla, *[-a for a in partes]),
}


def al_lado(e, x, p, lado):
    """The plain expression that e is right beside a point; NaN where it has no values. None when that cannot be told."""
    try:
        return _Orilla(x, p, lado).llana(e)
    except _Indecisa:
        return None


def _no_negativas(e, x):
    """What may not be negative where e has a real value."""
    for u in sp.preorder_traversal(e):
        if isinstance(u, sp.log) or u.is_Pow and (u.exp.has(x) or u.exp.is_Rational and u.exp.q % 2 == 0):
            yield u.args[0]
        elif isinstance(u, (sp.asin, sp.acos)):
            yield 1 - u.args[0] ** 2


def _sin_valores(e, x, p, lado):
    """Whether e has no real value right beside p: √x and ln x on the left of 0."""
    if e.free_symbols != {x}:
        return False
    orilla = _Orilla(x, p, lado)
    vistas = [g.subs(x, orilla.en_t) for g in _no_negativas(e, x) if g.has(x)]
    return any(all(sp.N(g.subs(orilla.t, r), 15, maxn=400).is_negative for r in _CERCA) for g in vistas)


def limite_lateral(e, x, p, lado):
    """The limit from one side; NaN where there are no values, None when there is no limit that can be written."""
    if p.is_finite is False and e.free_symbols == {x} and BUSQUEDA.aparte(periodo_de, e, x) and not es_cero(sp.diff(e, x)):
        # it does not settle, whatever its bounds are
        return sp.AccumBounds(-1, 1)
    if e.has(*CON_SALTOS) and e.has(x):
        e = al_lado(e, x, p, lado)
        if e is None or e is sp.nan:
            return e
        if e.has(sp.Piecewise):
            e = sp.piecewise_fold(e)
        if isinstance(e, sp.Piecewise):
            valores = [(limite_lateral(v, x, p, lado), c) for v, c in e.args]
            return None if any(v is None for v, _ in valores) else sp.Piecewise(*valores)
        # (4 − x)/(x − 4) + 1 is 0, which a limit does not see
        e = sp.cancel(e) if e.is_rational_function(x) else e
    if intenta(2, _sin_valores, e, x, p, lado):
        return sp.nan
    valor = explora(8, tiende, e, x, p, lado)
    return None if valor is None or valor.has(sp.Limit) else valor


def limites_de(e, x, p):
    """
    Those from the left and from the right. Where a formula ends, as √x at 0, both are the one that there is; a function in
    pieces that ends says so.
    """
    ambos = [limite_lateral(e, x, p, s) for s in "-+"]
    hay = [v for v in ambos if v is not sp.nan]
    return hay * 2 if len(hay) == 1 and not e.has(sp.Piecewise) else ambos


def mismo_limite(a, b):
    """Whether both sides go to the same, whatever the other letters are worth."""
    return a == b or not a.has(sp.Piecewise) and not b.has(sp.Piecewise) and es_cero(a - b)


def derivable(f, x, p):
    """Whether f has a derivative at a number; None when that cannot be told."""
    f = raices_reales(f, x)
    if not f.has(*CON_SALTOS) or (f.free_symbols | p.free_symbols) - {x}:
        return None
    en = f.subs(x, p)
    llana, otra = (al_lado(f, x, p, s) for s in "-+")
    if llana is not None and llana == otra and not llana.has(*CON_SALTOS) and es_cero(llana.subs(x, p) - en):
        return bool(sp.diff(llana, x).subs(x, p).is_finite)
    pendientes = [limite_lateral((f - en) / (x - p), x, p, s) for s in "-+"]
    if None in pendientes:
        return None
    return all(m.is_finite for m in pendientes) and mismo_limite(*pendientes)


# Steps of a stair that are looked at one by one.
_MAX_ESCALONES = 40


def _escalones(g, x, a, b):
    """What is 0 where g passes a whole number; None of too many of them, or without two ends."""
    if not (a.is_finite and b.is_finite) or g.free_symbols != {x}:
        return None
    valores = [y for y in map(funcion_real(g, x), malla(numero(a), numero(b))) if y == y]
    enteros = range(math.floor(min(valores, default=0)), math.ceil(max(valores, default=0)) + 1)
    return [g - n for n in enteros] if len(enteros) < _MAX_ESCALONES else None


def _bordes(f, x):
    """What is 0 where f turns or goes over to another piece."""
    for e in sp.preorder_traversal(f):
        if isinstance(e, sp.Piecewise):
            yield from (r.lhs - r.rhs for _, c in e.args for r in c.atoms(Relational))
        elif isinstance(e, (sp.Abs, sp.sign, sp.Heaviside)):
            yield e.args[0]
        elif isinstance(e, (sp.Max, sp.Min)):
            yield from (a - b for k, a in enumerate(e.args) for b in e.args[:k])


def saltos(f, x, a=-sp.oo, b=sp.oo):
    """The points between two ends where f may jump or have a corner, in order; None when they cannot all be told."""
    puntos = set()
    escaleras = [_escalones(e.args[0] / (e.args[1] if isinstance(e, sp.Mod) else 1), x, a, b) for e in f.atoms(sp.floor, sp.ceiling, sp.Mod) if e.has(x)]
    if None in escaleras or f.has(*_CERRADAS):
        return None
    for borde in chain(_bordes(f, x), *escaleras):
        if not borde.has(x):
            continue
        if borde.free_symbols != {x}:
            return None
        for valor, periodo in ceros_y_bordes(borde, x):
            if periodo and not (a.is_finite and b.is_finite):
                return None
            vueltas = range(math.ceil(numero((a - valor) / periodo)), math.floor(numero((b - valor) / periodo)) + 1) if periodo else (0,)
            puntos.update(valor + k * periodo for k in vueltas)
    distintos = []
    for p in sorted(puntos, key=numero):
        if numero(a) < numero(p) < numero(b) and (not distintos or numero(p) - numero(distintos[-1]) > 1e-9):
            distintos.append(p)
    return distintos


def sin_derivada(f, x):
    """The points at which f has no derivative because it jumps or turns there."""
    if not f.has(*CON_SALTOS) or f.free_symbols != {x}:
        return []
    return [p for p in BUSQUEDA.aparte(intenta, 4, saltos, f, x) or [] if derivable(f, x, p) == False]  # noqa: E712


def _nunca_entera(f, x):
    """⌊x⌋ = −1/2: what the steps would have to be is no whole number."""
    escalones = [e for e in f.atoms(sp.floor, sp.ceiling) if e.has(x)]
    n = sp.Dummy(real=True)
    resto = f.xreplace({escalones[0]: n}) if len(escalones) == 1 else f
    return resto.free_symbols == {n} and resto.is_polynomial(n) and not any(r.is_Integer for r in raices_polinomio(sp.Poly(resto, n)))


def nunca_cero_por_trozos(f, x):
    """Whether it is proved that a function that jumps or turns is 0 nowhere but at its borders."""
    if not f.has(*CON_SALTOS) or f.free_symbols != {x}:
        return False
    if _nunca_entera(f, x):
        return True
    periodo = periodo_de(f, x)
    desde, hasta = (-periodo / 97, periodo * 96 / 97) if periodo else (-sp.oo, sp.oo)
    cortes = explora(4, saltos, f, x, desde, hasta)
    if not cortes:
        return False
    extremos = [*cortes, cortes[0] + periodo] if periodo else [-sp.oo, *cortes, sp.oo]
    for a, b in zip(extremos, extremos[1:], strict=False):
        llana = al_lado(f, x, *((a, "+") if a.is_finite else (b, "-")))
        if llana is None or llana.has(*CON_SALTOS) or llana is not sp.nan and not _nunca_cero_entre(llana, x, numero(a), numero(b)):
            return False
    return True


def _nunca_cero_entre(f, x, a, b):
    """Of a plain expression, also where it is 0 at one of the two ends."""
    arriba = sp.fraction(sp.together(f))[0]
    if arriba.is_polynomial(x):
        return arriba != 0 and not any(a < numero(r) < b for r in (raices_polinomio(sp.Poly(arriba, x)) if arriba.has(x) else ()))
    return nunca_cero(f, x, a, b)


def exige_derivada(f, x, p, orden=1):
    """That f may be derived so often at p."""
    f = raices_reales(f, x)
    if f.free_symbols == {x} and not p.free_symbols and not f.has(sp.I) and not (_tiene_sentido(f, x, p) and numero(f.subs(x, p)) is not None):
        raise Falla(f"La función no tiene valor en {legible(x)} = {legible(p)}, ni por eso derivada.")
    f = _diff(f, x, orden - 1)
    pendiente = sp.Integer(0) if f.has(*CON_SALTOS) else _diff(f, x).subs(x, p)
    sin_numero = pendiente.has(sp.nan, sp.zoo, sp.oo, -sp.oo) or pendiente.is_real is False and not f.has(sp.I)
    if derivable(f, x, p) == False or sin_numero:  # noqa: E712
        raise Falla(f"La función no tiene derivada en {legible(x)} = {legible(p)}.")


class _Limite(sp.Limit):
    """A limit inside a larger expression, worked out like one that stands alone."""

    def por_lados(self):
        """One value, or those from the left and from the right."""
        e, x, p, lado = self.args
        e = raices_reales(efectua(e), x)
        valores = limites_de(e, x, p) if str(lado) == "+-" else [limite_lateral(e, x, p, str(lado))]
        if None in valores:
            raise no_hay("El motor no pudo calcular un límite de la expresión.")
        if any(v.has(sp.nan, sp.AccumBounds) for v in valores):
            raise Falla("En la expresión hay un límite que no existe.")
        return valores[:1] if mismo_limite(valores[0], valores[-1]) else valores

    def con_letras(self):
        """
        Its value, and what has to be the same for it to have one: 2 from the left and k from the right; or the 0 that the
        numerator of (x² + kx − 6)/(x − 2) has to be at 2.
        """
        e, x, p, _ = self.args
        e = raices_reales(efectua(e), x)
        arriba, abajo = sp.fraction(sp.together(e))
        if p.is_finite is not False and arriba.is_polynomial(x) and abajo.is_polynomial(x) and arriba.subs(x, p).free_symbols and es_cero(abajo.subs(x, p)):
            iguales = []
            while es_cero(abajo.subs(x, p)):
                iguales.append((arriba.subs(x, p), sp.Integer(0)))
                arriba, abajo = sp.diff(arriba, x), sp.diff(abajo, x)
            return (arriba / abajo).subs(x, p), iguales
        if p.is_finite is not False and abajo.is_polynomial(x) and abajo.subs(x, p).free_symbols and es_cero(arriba.subs(x, p)):
            # 0 for every k but one, where it may be anything
            raise Falla(f"El límite cambia donde {legible(abajo.subs(x, p))} = 0: mira ese caso aparte.")
        valores = self.por_lados()
        return valores[0], [tuple(valores)] if len(valores) > 1 and (valores[0] - valores[1]).free_symbols else []

    def doit(self, **opciones):
        valor, *otro = self.por_lados()
        if otro:
            raise Falla("En la expresión hay un límite que no existe: por cada lado tiende a algo distinto.")
        return valor


def par_efectuado(crudos):
    """Both sides of an equation worked out, and the other equations without which its limits do not exist."""
    limites = {m: m.con_letras() for lado in crudos if isinstance(lado, sp.Basic) for m in lado.atoms(_Limite) if m.free_symbols}
    valores = {m: valor for m, (valor, iguales) in limites.items() if iguales}
    par = tuple(efectua(lado.xreplace(valores) if valores else lado) for lado in crudos)
    ademas = [otro for _, iguales in limites.values() for otro in iguales]
    # lim f(x) = f(1) says k = k where f(1) is k, and asks for what makes it a limit
    return (ademas[0], ademas[1:]) if ademas and es_cero(par[0] - par[1]) else (par, ademas)


def lados_efectuados(t):
    """The two sides of an equation worked out, and what else has to be 0."""
    par, ademas = par_efectuado(lados_de(t))
    return *par, [a - b for a, b in ademas]


def _por_vueltas(solucion, derivadas, x):
    """πn/2 as πn and π/2 + πn, where |sen x| is derived: it comes back after π, and has no derivative at one of them."""
    valor, periodo = solucion
    vueltas = [periodo_de(f, x) for f in derivadas] if periodo else []
    comun = sp.lcm_list(vueltas) if vueltas and all(vueltas) else 0
    veces = int(comun / periodo) if comun and (comun / periodo).is_Integer else 1
    return [(valor + k * periodo, periodo * veces) for k in range(veces)]


def _derivadas_de(t, x):
    """What an equation derives."""
    derivadas = {d for lado in lados_de(t) if isinstance(lado, sp.Basic) for d in lado.atoms(sp.Derivative) if set(d.variables) == {x} and not d.has(AppliedUndef)}
    return [_diff(efectua(d.expr), x, len(d.variables) - 1) for d in derivadas]


def _se_deriva(f, x, p):
    """Whether nothing says that f has no derivative at p: it may jump, or have no value, as ln(x² − 1) at 0."""
    return derivable(f, x, p) != False and (f.free_symbols != {x} or p.free_symbols or _tiene_sentido(f, x, p))  # noqa: E712


def las_que_valen(t, x, lista, pasos):
    """Of the solutions, those at which every derivative and every limit of the equation exists."""
    derivadas = _derivadas_de(t, x)
    ademas = lados_efectuados(t)[2] if t.get("_lados") is None else []
    buenas = []
    for valor, periodo in chain(*[_por_vueltas(s, derivadas, x) for s in lista]):
        if not all(_se_deriva(f, x, valor) for f in derivadas):
            pasos.append(paso(f"En {legible(x)} = {legible(valor)} la función no tiene derivada: no es solución"))
        elif all(es_cero(e.subs(x, valor)) for e in ademas):
            buenas.append((valor, periodo))
    return _una_familia(buenas) if derivadas else buenas


FUNCIONES["Limit"] = lambda f, x, a, lado=0: _Limite(f, x, a, "+" if lado == 1 or a.is_infinite else "-" if lado == -1 else "+-")
