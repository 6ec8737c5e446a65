"""Equations that hold on whole stretches of the line."""


class _Igualdad(_Condicion):
    """An equation asked at numbers, where every derivative and every limit of it has to exist."""

    def __init__(self, t, x, izquierda, derecha):
        super().__init__(sp.Eq(izquierda, derecha, evaluate=False), x)
        self.t = t

    def en(self, punto):
        return super().en(punto) and bool(las_que_valen(self.t, self.x, [(punto, 0)], []))

    def entre(self, a, b):
        # one number between them may be a solution by itself
        return super().entre(a, b) and super().entre(sp.Float(_medio(a, b)), b)


def _borde_exacto(e, x, v):
    """√2 for the 1,41421… at which ⌊x²⌋ begins to be 2."""
    redondo = exacto(v, 1e-7)
    if not redondo.has(sp.Float):
        return redondo
    cerca = sp.Rational(max(1.0, abs(v))) / 10**6
    return next(iter(explora(2, saltos, e, x, sp.Rational(v) - cerca, sp.Rational(v) + cerca) or []), redondo)


def _bordes_de(e, x, hallada):
    """The points between which the equation holds or does not: the ends of its stretches, and where e jumps."""
    vistos = [_borde_exacto(e, x, v) for par in hallada.tramos for v in par if v is not None]
    periodo = hallada.periodo
    # a little before the period, where no stretch of it ends
    desde, hasta = (-periodo / 97, periodo * 96 / 97) if periodo else (-sp.oo, sp.oo)
    unicos = []
    for p in sorted((_dentro(v, periodo) for v in [*vistos, *(explora(4, saltos, e, x, desde, hasta) or [])]), key=numero):
        if not unicos or numero(p) - numero(unicos[-1]) > 1e-7 * max(1, abs(numero(p))):
            unicos.append(p)
    return unicos


def _cerca_de_cero(condicion, bordes):
    """The pieces of an equation that holds on more and more of them: those near 0."""
    medio = min(range(len(bordes)), key=lambda k: abs(numero(bordes[k])))
    desde, hasta = max(0, medio - 4), medio + 5
    izquierda = bordes[desde] if desde else None
    derecha = bordes[hasta] if hasta < len(bordes) else None
    return _tramos(condicion, bordes[desde + (desde > 0) : hasta], izquierda, derecha)


def _donde_se_deriva(t, x, izquierda, derecha, pasos):
    """Of an equation that always holds, the numbers at which its derivatives exist: ⌊x⌋′ = 0 between whole ones. None without any."""
    derivadas = [f for f in _derivadas_de(t, x) if f.has(*CON_SALTOS)]
    if not derivadas:
        return None
    f = sp.Add(*derivadas)
    periodo = vuelta_de_escalones(f, x) or periodo_de(f, x)
    if not periodo and explora(4, saltos, f, x) is None:
        return bien("\\text{todo número en que hay derivada}", "todo número en que hay derivada", pasos)
    return _responde_tramos(t, x, izquierda, derecha, _PorTramos([], periodo), pasos, f)


def _responde_tramos(t, x, izquierda, derecha, hallada, pasos, f=None):
    """x ∈ [−1, 1] for an equation like |x − 1| + |x + 1| = 2. `f`: what jumps where the equation doesn't."""
    condicion, bordes = _Igualdad(t, x, izquierda, derecha), _bordes_de(izquierda - derecha if f is None else f, x, hallada)
    if hallada.periodo:
        return _periodica(t, x, condicion, bordes, hallada.periodo, pasos)
    muchas = len(bordes) > 14
    piezas = (_cerca_de_cero if muchas else _tramos)(condicion, bordes)
    if not piezas or piezas == [[None, False, None, False]]:
        return _todo_o_nada(x, bool(piezas), pasos)
    campos, antes = {"nota": "La ecuación se cumple en tramos enteros de la recta."}, ""
    if muchas:
        # sen x = 0 on one side of a border has no end
        nota, antes = "Hay más soluciones: estas son las más cercanas a 0.", "\\ldots \\cup "
        campos = {"nota": nota, "avisos": [nota]}
    latex = f"{a_latex(x)} \\in {antes}{' \\cup '.join(_intervalo(p, None) for p in piezas)}"
    return bien(latex, " o ".join(_en_signos(p, x, None) for p in piezas), [*pasos, paso("Solución", latex)], **campos)
