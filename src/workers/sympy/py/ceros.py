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


_ANGULARES = (sp.sin, sp.cos, sp.tan, sp.cot, sp.sec, sp.csc)


def _vuelta(f, x):
    """The common period of the sines and tangents that hold the letter, where nothing else does."""
    angulos = {a: a.args[0] for a in f.atoms(*_ANGULARES) if a.has(x)}
    if not angulos or f.xreplace({a: sp.Dummy() for a in angulos}).has(x):
        return None
    ritmos = [sp.nsimplify(sp.diff(u, x), rational=True) if u.has(sp.Float) else sp.diff(u, x) for u in angulos.values()]
    razones = [sp.simplify(r / ritmos[0]) for r in ritmos if not r.has(x)]
    if len(razones) < len(ritmos) or not all(r.is_Rational for r in razones):
        return None
    comun = sp.Rational(math.gcd(*[r.p for r in razones]), math.lcm(*[r.q for r in razones]))
    vuelta = 2 * sp.pi / abs(ritmos[0] * comun)
    # sen²x and tg x are back sooner
    return next((vuelta / k for k in (4, 3, 2) if es_cero(f.subs(x, x + vuelta / k) - f)), vuelta)


def vuelta_de_escalones(f, x):
    """After how much all that counts whole steps in f, as ⌊kx + b⌋, has gone on by whole steps; None where that is never, or nothing does."""
    dentro = [e.args[0] / (e.args[1] if isinstance(e, sp.Mod) else 1) for e in f.atoms(sp.floor, sp.ceiling, sp.Mod) if e.has(x)]
    ritmos = [sp.diff(u, x) for u in dentro]
    if not ritmos or f.free_symbols != {x} or f.has(*_ANGULARES) or not all(k.is_Rational and k != 0 for k in ritmos):
        return None
    vuelta = sp.Rational(math.lcm(*[k.q for k in ritmos]), math.gcd(*[k.p for k in ritmos]))
    vista, lejos = funcion_real(f, x), float(vuelta)
    subidas = [vista(u + lejos) - vista(u) for u in (-7.313, -2.617, -0.179, 0.431, 1.733, 5.219)]
    return vuelta if max(subidas) - min(subidas) < 1e-9 and all(s == s for s in subidas) else None


def _de_escalera(f, x):
    """The period of x − ⌊x⌋."""
    vuelta = vuelta_de_escalones(f, x)
    vista = vuelta and funcion_real(f, x)
    return vuelta if vuelta and abs(vista(0.431 + float(vuelta)) - vista(0.431)) < 1e-9 else None


def periodo_de(f, x):
    """With which period a function comes back; 0 when it does not."""
    vuelta = _vuelta(f, x) or _de_escalera(f, x)
    if vuelta is None and f.has(sp.floor, sp.ceiling, sp.Mod, sp.frac, sp.Piecewise, sp.I, *_ANGULARES):
        vuelta = explora(2, sp.periodicity, f, x)
    return vuelta if vuelta is not None and vuelta.is_number and vuelta.is_positive else 0


def _salta_sobre_cero(vista, r):
    """Whether the signs beside a point differ only because the function jumps there, as the rest of x by 3 does at 3."""
    cerca, lejos = (min(abs(vista(r - h)), abs(vista(r + h))) for h in (1e-7, 1e-4))
    return vista(r) != 0 and cerca > 0.3 * lejos


def _en_periodo(f, x, periodo, sugeridas):
    """The zeros of a periodic function within one period, each with its exact form when it has one."""
    p = float(periodo)
    vista = funcion_real(f, x)
    # A little more than one period: a zero that only touches the axis has to have samples on both sides.
    dudosas = ceros(vista, malla(-0.01037 * p, 1.01 * p, 1200))
    halladas = [max(r, 0.0) for r in dudosas if -1e-9 * p < r < p * (1 - 1e-9) and not (f.has(*CON_SALTOS) and _salta_sobre_cero(vista, r))]

    def con_formula(r):
        return next((s - periodo * sp.floor(sp.N(s / periodo)) for s in sugeridas() if abs(float(sp.N(s)) % p - r) < 1e-6), sp.Float(r, 17))

    return _juntos([exacta if (exacta := cero_exacto(f, x, r)) is not None else con_formula(r) for r in halladas], periodo)


@lru_cache(maxsize=64)
def _del_motor(f, x, segundos):
    """What the solver finds, or None; and whether it had to stop."""
    halladas, tarde = prueba(segundos, sp.solve, (f, x), {})
    if halladas is None:
        return None, tarde
    return [s if sp.count_ops(s) > 60 else _bonita(s) for s in halladas if isinstance(s, sp.Expr) and not s.has(x)], False


def _con_formula(f, x):
    """Every candidate that a formula gives, in little time; None where none is known."""
    halladas = _sin_logaritmos(f, x)
    return _del_motor(f, x, 2.5)[0] if halladas is None else halladas


def _algebraicas(f, x, segundos=8):
    """What the solver finds, without values that it made up."""
    halladas, tarde = _del_motor(f, x, segundos)
    BUSQUEDA.cortada = BUSQUEDA.cortada or tarde
    return halladas or []


def corta(e):
    """(1 − √5)/2 instead of 1/2 − √5/2, and a/(b − c) instead of −a/(c − b)."""
    if sp.count_ops(e) > 60:
        return e
    junta = sp.together(e)
    arriba, abajo = sp.fraction(junta)
    arriba, abajo = sp.expand(arriba), sp.expand(abajo)
    # for its factors e^4.99 would be a polynomial of degree 499 in e^0.01
    fijas = {p: sp.Dummy() for p in e.atoms(sp.exp) if p.exp.is_Rational and not p.exp.is_Integer}
    factores = sp.factor(e.xreplace(fijas)).xreplace({v: p for p, v in fijas.items()})
    return mas_corta(e, junta, factores, -arriba / -abajo, arriba / abajo)


def _bonita(s):
    """R·ln 5.3 stays so: in ln(5.3**R) a letter with a unit has no value."""
    simple = intenta(2, sp.simplify, s) or s
    es_potencia = lambda u: isinstance(u, sp.log) and u.args[0].is_Pow and u.args[0].base.is_positive and u.args[0].exp.free_symbols
    return corta(simple.replace(es_potencia, lambda u: u.args[0].exp * sp.log(u.args[0].base)))


class _PorTramos(Falla):
    """The equation holds on whole stretches, which this error carries as pairs of floats: all of them, or those of one period."""

    def __init__(self, tramos, periodo=0):
        super().__init__("La ecuación se cumple en infinitos tramos de la recta.")
        self.tramos = tramos
        self.periodo = periodo


def _en_tramos(f, xs):
    """The stretches on which a function is 0, but for rounding; None is an end of the line."""
    talla = min(1.0, max((abs(y) for y in map(f, xs) if y == y), default=0.0))

    def es_nula(u):
        return abs(f(u)) <= 1e-15 * talla * max(1.0, abs(u))

    def borde(dentro, fuera):
        for _ in range(80):
            m = (dentro + fuera) / 2
            dentro, fuera = (m, fuera) if es_nula(m) else (dentro, m)
        return dentro

    tramos, desde = [], None
    for k, u in enumerate([*xs, None]):
        cero = u is not None and es_nula(u)
        if cero and desde is None:
            desde = k
        elif not cero and desde is not None:
            if k - desde >= 4:
                tramos.append((borde(xs[desde], xs[desde - 1]) if desde else None, borde(xs[k - 1], u) if u is not None else None))
            desde = None
    return tramos


def exige_sin_tramos(f, x, periodo):
    """Raises _PorTramos where f is 0 on whole stretches, with its other zeros; of a periodic function those of one period."""
    p = float(periodo)
    vista, xs = funcion_real(f, x), malla(-0.01037 * p, 1.01 * p, 1200) if periodo else malla()
    tramos = [par for par in _en_tramos(vista, xs) if _es_nula_en(f, x, par)]
    if not tramos:
        return
    fuera = [r for r in ceros(vista, xs) if all(a is not None and r < a - 1e-6 or b is not None and r > b + 1e-6 for a, b in tramos)]
    cercanas = sorted(fuera, key=abs)[:_DEMASIADAS]
    raise _PorTramos([*tramos, *[(r, r) for r in cercanas if periodo or confirmado(f, x, r)]], periodo)


def _es_nula_en(f, x, tramo):
    """Whether f is 0 on a stretch, and not only too small to be seen, as e⁻ˣ is from 31 on."""
    a, b = tramo
    medio = (a + b) / 2 if None not in tramo else a + 1 if b is None and a is not None else b - 1 if b is not None else 0
    aqui = al_lado(f, x, sp.Rational(medio), "+")
    return aqui is None or aqui.has(*CON_SALTOS) or es_cero(aqui)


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


def _cruza(vista, r, corte):
    """Whether a function has another sign on each side of a zero that lies beside a border, and is not only small there."""
    cerca = min(1e-6, abs(r - corte) / 2)
    return cerca > 1e-10 and vista(r - cerca) * vista(r + cerca) < 0


def _cortes(f, x, periodo=0):
    """Where f jumps or turns, and is asked itself: nothing leads to the zeros of ⌈x⌉ − ⌊x⌋."""
    if not f.has(*CON_SALTOS):
        return []
    desde, hasta = (-periodo / 97, periodo * 96 / 97) if periodo else (-sp.oo, sp.oo)
    return [p for p in explora(4, saltos, f, x, desde, hasta) or [] if not p.has(sp.Float)]


def _extremas(f, x, vista):
    """Zeros very near 0, and very far away; of what turns faster and faster there, none."""
    angulos = [a.args[0] for a in f.atoms(*_ANGULARES) if a.has(x)]
    de_cerca, de_lejos = (mallas_extremas()[k : k + 2] for k in (0, 2))
    lados_ = [*(de_cerca if all(u.is_polynomial(x) for u in angulos) else []), *([] if angulos else de_lejos)]
    return [afinado(f, x, r) for xs in lados_ for r in ceros(vista, sorted(xs), 0.0) if confirmado(f, x, r, 0.0)]


def _sin_logaritmos(f, x):
    """The candidates of log a − log b = c, through the quotient of polynomials that a/b is; None for anything else."""
    constante, resto = f.as_independent(x, as_Add=True)
    partes = [s.as_independent(x, as_Add=False) for s in sp.Add.make_args(resto)]
    if not all(isinstance(u, sp.log) and u.args[0].is_polynomial(x) for _, u in partes):
        return None
    razones = [sp.simplify(k / partes[0][0]) for k, _ in partes]
    if not all(r.is_Rational and r.q < 4 for r in razones):
        return None
    comun = math.lcm(*[r.q for r in razones])
    if sum(abs(r * comun) * sp.degree(u.args[0], x) for r, (_, u) in zip(razones, partes, strict=True)) > 8:
        return None
    producto = sp.Mul(*[u.args[0] ** (r * comun) for r, (_, u) in zip(razones, partes, strict=True)])
    arriba = sp.fraction(sp.together(producto - sp.exp(-constante * comun / partes[0][0])))[0]
    return raices_polinomio(sp.Poly(arriba, x)) if arriba.has(x) else []


def _duda(f, escrita, x, desde=-math.inf, hasta=math.inf):
    """Of a function without a zero to be seen: notes that it may have one, unless that can be ruled out."""
    if not nunca_cero(f, x, desde, hasta) and (_mezcla(escrita, x) or _con_formula(escrita, x) is None):
        BUSQUEDA.dudosa = True


def _transcendente(f, x, escrita):
    """A function of numbers that is no polynomial: what the numbers show, in its exact form where there is one."""
    periodo = periodo_de(f, x)

    @cache
    def sugeridas():
        """The solver's own answers. It is slow, and most zeros are known by their value."""
        halladas = [] if _mezcla(escrita, x) else _con_formula(escrita, x) or []
        ilegibles = [s.has(*_SIN_ESCUELA) or sp.count_ops(s) > 25 for s in halladas]
        return [sp.N(s, 17) if mala else s for s, mala in zip(halladas, ilegibles, strict=True) if numero(s) is not None and (mala or es_cero(f.subs(x, s)))]

    if f.has(*CON_SALTOS):
        exige_sin_tramos(f, x, periodo)
    if periodo:
        halladas = _en_periodo(f, x, periodo, sugeridas) or [(p, periodo) for p in _cortes(f, x, periodo) if vale(f, x, p)]
        if not halladas:
            _duda(f, escrita, x, -0.01, float(periodo) * 1.01)
        return halladas
    vista = funcion_real(f, x)
    xs = malla()
    # Of a function that never stops to turn, those near 0.
    cercanas = sorted(ceros(vista, xs), key=abs)[:_DEMASIADAS]
    aproximadas = [afinado(f, x, r) if 0 < abs(r) < 1e-5 else r for r in cercanas if confirmado(f, x, r)]
    aproximadas += [r for r in _extremas(f, x, vista) if all(abs(r - v) > 1e-7 * abs(r) for v in aproximadas)]
    cortes = _cortes(f, x)
    aproximadas = [r for r in aproximadas if all(abs(r - numero(p)) > 0.02 or _cruza(vista, r, numero(p)) for p in cortes)]
    algebraica = _clases_de(escrita, x) == {""}
    bordes = [b for b in (*_en_el_borde(f, x), *(p for p in cortes if vale(f, x, p))) if all(abs(numero(b) - r) > 1e-7 for r in aproximadas)]
    if not aproximadas:
        halladas = bordes or ([] if algebraica else sugeridas())
        if not halladas:
            _duda(f, escrita, x)
        return [(s, 0) for s in halladas]

    def con_formula(r):
        if algebraica:
            return intenta(2, _con_raiz_cuadrada, f, x, r) or sp.Float(r, 17)
        return next((s for s in sugeridas() if abs(numero(s) - r) < 1e-7 * max(1.0, abs(r))), sp.Float(r, 17))

    exactas = [exacta if (exacta := cero_exacto(f, x, r)) is not None else con_formula(r) for r in aproximadas]
    return [(s, 0) for s in sorted([*exactas, *bordes], key=numero)]
