"""Functions of one letter that are no polynomials: their zeros by numbers, and the exact form of each."""

from functools import cache, lru_cache


def _juntos(exactas, periodo):
    """Zeros that repeat in shorter steps are one: π/2 and 3π/2 in a turn are π/2 + πn."""
    todas = sorted(exactas, key=numero)
    for partes in (6, 4, 3, 2):
        tramo = float(periodo) / partes
        pasos_ = [[(numero(s) - numero(r)) / tramo for s in todas] for r in todas if numero(r) < tramo * (1 - 1e-9)]
        grupos = [[s for s, k in zip(todas, fila, strict=True) if abs(k - round(k)) < 1e-8] for fila in pasos_]
        enteros = [g for g in grupos if len(g) == partes]
        # In thirds and less only when nothing is left over: π/6, 5π/6 and 3π/2 are better read one by one.
        if enteros and (partes == 2 or partes * len(enteros) == len(todas)):
            sueltas = [s for s in todas if not any(s in g for g in enteros)]
            return sorted([*[(g[0], periodo / partes) for g in enteros], *[(s, periodo) for s in sueltas]], key=lambda s: numero(s[0]))
    return [(s, periodo) for s in todas]


def _una_familia(lista):
    """The same for solutions that came from different factors."""
    periodos = {p for _, p in lista if p}
    if len(periodos) != 1 or any(numero(v) is None for v, _ in lista):
        return lista
    periodo = periodos.pop()
    return [*_juntos([v for v, p in lista if p], periodo), *[s for s in lista if not s[1]]]


def _en_periodo(f, x, periodo, sugeridas):
    """The zeros of a periodic function within one period, each with its exact form when it has one."""
    p = float(periodo)
    vista = funcion_real(f, x)
    # A little more than one period: a zero that only touches the axis has to have samples on both sides.
    dudosas = ceros(vista, malla(-0.01037 * p, 1.01 * p, 1200))
    halladas = [max(r, 0.0) for r in dudosas if -1e-9 * p < r < p * (1 - 1e-9)]

    def con_formula(r):
        return next((s - periodo * sp.floor(sp.N(s / periodo)) for s in sugeridas() if abs(float(sp.N(s)) % p - r) < 1e-6), sp.Float(r, 17))

    return _juntos([exacta if (exacta := cero_exacto(f, x, r)) is not None else con_formula(r) for r in halladas], periodo)


@lru_cache(maxsize=64)
def _algebraicas(f, x, segundos=8):
    """What the solver finds, without values that it made up."""
    halladas = intenta(segundos, sp.solve, f, x) or []
    return [s if sp.count_ops(s) > 60 else _bonita(s) for s in halladas if isinstance(s, sp.Expr) and not s.has(x)]


def corta(e):
    """(1 − √5)/2 instead of 1/2 − √5/2, and a/(b − c) instead of −a/(c − b)."""
    if sp.count_ops(e) > 60:
        return e
    junta = sp.together(e)
    arriba, abajo = sp.fraction(junta)
    arriba, abajo = sp.expand(arriba), sp.expand(abajo)
    return mas_corta(e, junta, sp.factor(e), -arriba / -abajo, arriba / abajo)


def _bonita(s):
    return corta(intenta(2, sp.simplify, s) or s)


class _PorTramos(Falla):
    """The equation holds on whole stretches, which this error carries as pairs of floats."""

    def __init__(self, tramos):
        super().__init__("La ecuación se cumple en infinitos tramos de la recta.")
        self.tramos = tramos


def _en_tramos(f, xs):
    """The stretches on which a function is 0; None is an end of the line."""

    def borde(dentro, fuera):
        for _ in range(80):
            m = (dentro + fuera) / 2
            dentro, fuera = (m, fuera) if f(m) == 0 else (dentro, m)
        return dentro

    tramos, desde = [], None
    for k, u in enumerate([*xs, None]):
        cero = u is not None and f(u) == 0
        if cero and desde is None:
            desde = k
        elif not cero and desde is not None:
            if k - desde >= 4:
                tramos.append((borde(xs[desde], xs[desde - 1]) if desde else None, borde(xs[k - 1], u) if u is not None else None))
            desde = None
    return tramos


def _responde_tramos(t, x, izquierda, derecha, tramos, pasos):
    """x ∈ [−1, 1] for an equation like |x − 1| + |x + 1| = 2."""
    if len(tramos) > 8:
        raise Falla("La ecuación se cumple en infinitos tramos de la recta: escríbela como desigualdad.")
    condicion = _Condicion(sp.Eq(izquierda, derecha, evaluate=False), x)
    piezas = []
    for a, b in ([None if v is None else exacto(v, 1e-7) for v in par] for par in tramos):
        piezas.append([a, a is not None and condicion.en(a), b, b is not None and condicion.en(b)])
    latex = f"{a_latex(x)} \\in {' \\cup '.join(_intervalo(p, None) for p in piezas)}"
    return bien(latex, " o ".join(_en_signos(p, x, None) for p in piezas), [*pasos, paso("Solución", latex)], nota="La ecuación se cumple en tramos enteros de la recta.")


_CLASES = {sp.exp: "exponencial", sp.log: "logaritmo", sp.sin: "ángulo", sp.cos: "ángulo", sp.tan: "ángulo", sp.cot: "ángulo", sp.sec: "ángulo",
           sp.csc: "ángulo", sp.sinh: "exponencial", sp.cosh: "exponencial", sp.tanh: "exponencial"}  # fmt: skip


def _clases_de(e, x):
    """The kinds of function that hold the letter, seen from outside; "" is the letter itself."""
    if not e.has(x):
        return set()
    if e.is_Pow and e.exp.has(x):
        return {"exponencial"} if not e.base.has(x) else {str(e)}
    if e.is_Add or e.is_Mul or e.is_Pow or isinstance(e, sp.Abs):
        return set().union(*[_clases_de(a, x) for a in e.args])
    return {""} if e == x else {_CLASES.get(e.func, str(e.func))}


def _mezcla(f, x):
    """Whether functions of several kinds hold the letter, as in cos x = x: no formula gives that x."""
    return len(_clases_de(f, x)) > 1


def _con_raiz_cuadrada(f, x, r):
    """The zero as (a ± √b)/c, when it is one: found through its forty digits, and put back."""
    import mpmath

    with mpmath.workdps(45):
        fino = mpmath.findroot(sp.lambdify(x, f, "mpmath", dummify=True), mpmath.mpf(r))
        coeficientes = mpmath.findpoly(fino, 2, maxcoeff=2000, tol=1e-35)
    halladas = sp.roots(sp.Poly(coeficientes, x)) if coeficientes else []
    return next((corta(s) for s in halladas if abs(numero(s) - r) < 1e-7 * max(1.0, abs(r)) and es_cero(f.subs(x, s))), None)


def _en_el_borde(f, x):
    """Zeros where the function begins: √(2x + 3) − √(x + 1) − 1 at −1 has nothing on one side."""
    radicandos = {p.base for p in f.atoms(sp.Pow) if p.exp.is_Rational and p.exp.q % 2 == 0 and p.base.has(x) and p.base.is_polynomial(x)}
    bordes = {r for b in radicandos for r in raices_polinomio(sp.Poly(b, x))}
    return [r for r in bordes if not r.has(sp.Float) and vale(f, x, r)]


def _transcendente(f, x, escrita):
    """A function of numbers that is no polynomial: what the numbers show, in its exact form where there is one."""
    periodo = intenta(2, sp.periodicity, f, x)

    @cache
    def sugeridas():
        """The solver's own answers. It is slow, and most zeros are known by their value."""
        halladas = [] if _mezcla(escrita, x) else _algebraicas(escrita, x, 2.5)
        ilegibles = [s.has(*_SIN_ESCUELA) or sp.count_ops(s) > 25 for s in halladas]
        return [sp.N(s, 17) if mala else s for s, mala in zip(halladas, ilegibles, strict=True) if numero(s) is not None and (mala or es_cero(f.subs(x, s)))]

    if periodo and periodo.is_number and periodo.is_positive:
        return _en_periodo(f, x, periodo, sugeridas)
    vista = funcion_real(f, x)
    xs = malla()
    if f.has(sp.floor, sp.ceiling, sp.sign, sp.Heaviside, sp.Piecewise, sp.Abs) and (tramos := _en_tramos(vista, xs)):
        raise _PorTramos(tramos)
    # Of a function that never stops to turn, those near 0.
    cercanas = sorted(ceros(vista, xs), key=abs)[:_DEMASIADAS]
    aproximadas = [r for r in cercanas if confirmado(f, x, r)]
    algebraica = _clases_de(escrita, x) == {""}
    bordes = [b for b in _en_el_borde(f, x) if all(abs(numero(b) - r) > 1e-7 for r in aproximadas)]
    if not aproximadas:
        # Too far away to be seen: ln x = 50.
        return [(s, 0) for s in bordes or ([] if algebraica else sugeridas())]

    def con_formula(r):
        if algebraica:
            return intenta(2, _con_raiz_cuadrada, f, x, r) or sp.Float(r, 17)
        return next((s for s in sugeridas() if abs(numero(s) - r) < 1e-7 * max(1.0, abs(r))), sp.Float(r, 17))

    exactas = [exacta if (exacta := cero_exacto(f, x, r)) is not None else con_formula(r) for r in aproximadas]
    return [(s, 0) for s in sorted([*exactas, *bordes], key=numero)]
