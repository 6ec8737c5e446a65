"""That a function is never 0, proved: bounds of its values over whole stretches, also over those that do not end."""

_INF = math.inf
_RECTA = (-_INF, _INF)
_MAYOR = sys.float_info.max


def _con_holgura(a, b):
    """Bounds with room for what rounding took."""
    return (a if a in _RECTA else a - 1e-15 * abs(a)), (b if b in _RECTA else b + 1e-15 * abs(b))


def _por(a, b):
    # an endless end is no value: with 0 beside it, the product stays 0
    productos = [0.0 if 0 in (u, v) else u * v for u in a for v in b]
    return min(productos), max(productos)


def _mas(a, b):
    abajo, arriba = a[0] + b[0], a[1] + b[1]
    return -_INF if abajo != abajo else abajo, _INF if arriba != arriba else arriba


def _creciente(f, abajo=-_INF, arriba=_INF):
    """Of a function that only grows, on what it is defined for."""

    def en(v, techo):
        try:
            return f(v)
        except ValueError:
            return -_INF  # the logarithm of 0
        except OverflowError:
            return (_INF if techo else _MAYOR) if v > 0 else (-_MAYOR if techo else -_INF)

    return lambda a, b: None if b < abajo or a > arriba else (en(max(a, abajo), False), en(min(b, arriba), True))


def _onda(a, b):
    """The sine."""
    if not b - a < 2 * math.pi:
        return -1.0, 1.0

    def pasa_por(cumbre):
        return math.floor((b - cumbre) / (2 * math.pi)) >= math.ceil((a - cumbre) / (2 * math.pi))

    extremos = math.sin(a), math.sin(b)
    return (-1.0 if pasa_por(-math.pi / 2) else min(extremos)), (1.0 if pasa_por(math.pi / 2) else max(extremos))


def _modulo(a, b):
    return (0.0 if a <= 0 <= b else min(abs(a), abs(b))), max(abs(a), abs(b))


def _signo(v):
    return float((v > 0) - (v < 0))


_RANGOS = {
    sp.exp: _creciente(math.exp), sp.log: _creciente(math.log, 0.0), sp.sinh: _creciente(math.sinh), sp.tanh: _creciente(math.tanh),
    sp.atan: _creciente(math.atan), sp.asinh: _creciente(math.asinh), sp.asin: _creciente(math.asin, -1.0, 1.0), sp.sign: _creciente(_signo),
    sp.sin: _onda, sp.cos: lambda a, b: _onda(a + math.pi / 2, b + math.pi / 2), sp.Abs: _modulo,
}  # fmt: skip


def _elevada(a, b, n):
    """A whole power, from 1 on."""
    a, b = _modulo(a, b) if n % 2 == 0 else (a, b)
    try:
        return a**n, b**n
    except OverflowError:
        return (0.0 if n % 2 == 0 else -_INF), _INF


def _inverso(a, b):
    if a < 0 < b:
        return _RECTA
    return None if a == b == 0 else (-_INF if b == 0 else 1 / b, _INF if a == 0 else 1 / a)


def _rango_de_potencia(e, base, exponente):
    n = sp.nsimplify(e.exp, rational=True) if e.exp.is_number else e.exp
    if not n.is_Rational or max(abs(n.p), n.q) > 99:
        logaritmo = _RANGOS[sp.log](*base)
        return logaritmo and _RANGOS[sp.exp](*_por(logaritmo, exponente))
    if n.q > 1 and base[1] < 0:
        return None
    hallada = _elevada(*((max(base[0], 0.0), base[1]) if n.q > 1 else base), abs(int(n.p)))
    hallada = _con_holgura(*(v ** (1 / int(n.q)) for v in hallada)) if n.q > 1 else hallada
    return _inverso(*hallada) if n.p < 0 else hallada


def _rango(e, entre):
    """Bounds of what an expression is worth where each letter has its own; None where it has no value there."""
    if e in entre:
        return entre[e]
    if not e.free_symbols:
        valor = numero(e)
        return _RECTA if valor is None else _con_holgura(valor, valor)
    partes = [_rango(u, entre) for u in e.args]
    if None in partes:
        return None
    if e.is_Add or e.is_Mul:
        hallado = partes[0]
        for parte in partes[1:]:
            hallado = (_mas if e.is_Add else _por)(hallado, parte)
    elif e.is_Pow:
        hallado = _rango_de_potencia(e, *partes)
    else:
        hallado = _RANGOS[e.func](*partes[0]) if e.func in _RANGOS else _RECTA
    return hallado and _con_holgura(*hallado)


def _mitad(a, b):
    """Where to cut a stretch: by its size, near 0 and far from it."""
    if a < 0 < b:
        return 0.0
    if b <= 0:
        return -_mitad(-b, -a)
    if b == _INF:
        return max(1.0, a * 8)
    if a == 0:
        return b / 64
    return math.sqrt(a) * math.sqrt(b) if b > 4 * a else (a + b) / 2


def _sin_saltos(f, x, a, b):
    """Whether f goes on without a hole between two ends."""

    def pasa(u):
        rango = _rango(u, {x: (a, b)})
        # what only grows is 0 at an end at most
        return rango is not None and (rango[0] > 0 or (rango[0] == 0 and not sp.diff(u, x).has(x)))

    for e in sp.preorder_traversal(f):
        if not e.has(x) or e == x or e.is_Add or e.is_Mul:
            continue
        if e.func not in _RANGOS and not e.is_Pow or e.func in (sp.Abs, sp.sign, sp.asin):
            return False
        abajo = e.is_Pow and e.exp.is_Integer and e.exp < 0
        libre = e.is_Pow and e.exp.is_Integer and e.exp > 0 or not (e.is_Pow or e.func == sp.log)
        if not (libre or pasa(e.args[0]) or abajo and pasa(-e.args[0])):
            return False
    return True


def _no_cruza(f, pendiente, x, a, b):
    """Of a stretch on which f only grows, or only falls: whether it begins above 0, or ends below."""
    sube = _rango(pendiente, {x: (a, b)})
    if sube is None or not (sube[0] >= 0 or sube[1] <= 0) or not _sin_saltos(f, x, a, b):
        return False
    bajo, alto = ((_rango(f, {x: (v, v)}) if abs(v) != _INF else None) for v in ((a, b) if sube[0] >= 0 else (b, a)))
    return bajo is not None and bajo[0] > 0 or alto is not None and alto[1] < 0


def imposible(f):
    """Whether f = 0 has no solution at all, seen at once: x² + y² + 3."""
    valores = _rango(f, dict.fromkeys(f.free_symbols, _RECTA))
    return valores is None or valores[0] > 0 or valores[1] < 0


def nunca_cero(f, x, desde=-_INF, hasta=_INF, tramos=1500):
    """Whether it is proved that f has no zero between two ends. False says nothing."""
    pendiente = sp.factor_terms(sp.diff(f, x))
    quedan = [(desde, hasta)]
    for _ in range(tramos):
        if not quedan:
            return True
        a, b = quedan.pop()
        valores = _rango(f, {x: (a, b)})
        if valores is None or valores[0] > 0 or valores[1] < 0 or _no_cruza(f, pendiente, x, a, b):
            continue
        m = _mitad(a, b)
        if not a < m < b:
            return False
        quedan += [(a, m), (m, b)]
    return not quedan
