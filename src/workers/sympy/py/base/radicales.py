"""Roots, powers and logarithms in the form in which they are written at school."""


class _LogBase(sp.Function):
    """A logarithm that is written with its base."""

    nargs = 2


class _PotenciaEscrita(sp.Function):
    """2⁻⁵ in a question, which the printer would put below a line."""

    nargs = 2


class _Raiz(sp.Function):
    """√2·√(E/m) written as the one root that it is. The second part is its index."""

    nargs = 2

    @classmethod
    def class_key(cls):
        """In a product it stands with the numbers and letters, before sines and exponentials."""
        return 3, 3, cls.__name__


def _como_raiz(f):
    """What stands under the root, its index, and −1 when it divides; None for another factor."""
    base, exponente = f.as_base_exp()
    if isinstance(base, _Raiz) and abs(exponente) == 1:
        return base.args[0], int(base.args[1]), int(exponente)
    if f.is_Pow and exponente.is_Rational and abs(exponente.p) == 1 and exponente.q > 1:
        return base, exponente.q, exponente.p
    return None


def _una_raiz(producto):
    """The roots of a product that have the same index, under one sign."""
    vistas = {f: _como_raiz(f) for f in producto.args}
    indices = [r[1] for r in vistas.values() if r]
    n = max(set(indices), key=indices.count, default=0)
    raices = {f: r for f, r in vistas.items() if r and r[1] == n}
    if len(raices) < 2:
        return producto
    dentro = sp.Mul(*[base**signo for base, _, signo in raices.values()])
    numero_, resto = sp.Mul(*[f for f in producto.args if f not in raices]).as_coeff_Mul()
    if n > 2 and numero_.is_positive and (numero_**n * dentro).as_coeff_Mul()[0].q < 100:
        # ∛6·∛V/(2·∛π) is ∛(3V/(4π)).
        dentro, numero_ = numero_**n * dentro, 1
    coeficiente = sp.factor_terms(dentro).as_coeff_Mul()[0]
    if n == 2 and numero_.is_positive and coeficiente != 1 and (numero_**2 * coeficiente).p == 1:
        # √(2·(√5 − 1))/2 is √((√5 − 1)/2).
        dentro, numero_ = numero_**2 * dentro, 1
    return numero_ * resto * _Raiz(sp.factor_terms(sp.together(sp.expand_mul(dentro))), n)


def _potencia_de_raiz(p):
    """x^(3/2) as x·√x, and √((√5 − 1)/2) with one fraction inside."""
    n, q = abs(p.exp.p), p.exp.q
    if n == 1:
        junta = sp.together(p.base) if p.base.is_Add and p.base.is_number else p.base
        if q == 2 and (junta == p.base or p.exp < 0):
            return p
        return _Raiz(junta, q) if p.exp > 0 else 1 / _Raiz(junta, q)
    fuera, dentro = divmod(n, q)
    raiz = p.base**fuera * _Raiz(p.base**dentro, q)
    return raiz if p.exp > 0 else 1 / raiz


def _con_raices(e):
    if not e.has(sp.Pow):
        return e
    e = e.replace(lambda p: p.is_Pow and p.exp.is_Rational and 1 < p.exp.q < 10 and not isinstance(p, sp.exp), _potencia_de_raiz)
    return e.replace(lambda p: p.is_Mul, _una_raiz)


def _con_bases(e):
    """ln x / ln 10 as the decimal logarithm that it is; the same for other whole bases."""

    def junta(producto):
        bases = [f.base.args[0] for f in producto.args if f.is_Pow and f.exp == -1 and isinstance(f.base, sp.log)]
        logaritmos = [f for f in producto.args if isinstance(f, sp.log)]
        if len(bases) != 1 or len(logaritmos) != 1 or not bases[0].is_Integer:
            return producto
        return producto * sp.log(bases[0]) / logaritmos[0] * _LogBase(logaritmos[0].args[0], bases[0])

    return e.replace(lambda p: p.is_Mul, junta) if e.has(sp.log) and not e.has(_LogBase) else e
