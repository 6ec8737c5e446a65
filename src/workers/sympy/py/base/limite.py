"""Time limits from inside: a calculation that takes too long ends in words, and the engine lives on."""

import time
from contextlib import contextmanager

from sympy.core.logic import _fuzzy_group
from sympy.ntheory import factor_
from sympy.ntheory.ecm import Point
from sympy.polys import densebasic, rings


class _Tarde(BaseException):
    """Not an Exception: the libraries catch those and would go on."""


# Functions that every long calculation passes often and no short one feels: the clock is read when they start.
_VIGILADAS = [
    sp.Basic.__new__, _fuzzy_group, densebasic.dup_strip, densebasic.dmp_zero_p, densebasic.dup_degree,
    rings.PolyElement.copy, rings.PolyElement.strip_zero, rings.PolyElement.__mul__, Point.double,
]  # fmt: skip
# Whole numbers are taken apart in loops that call nothing: there every round looks at the clock.
_BUCLES = [factor_.pollard_rho, factor_.pollard_pm1, factor_._trial, factor_._factorint_small]
_HERRAMIENTA = 4
_plazos = []


def _mira_reloj(*_):
    if _plazos and time.monotonic() > _plazos[-1]:
        raise _Tarde


def _vigila():
    monitor = sys.monitoring
    if monitor.get_tool(_HERRAMIENTA) is None:
        monitor.use_tool_id(_HERRAMIENTA, "plazos")
    monitor.register_callback(_HERRAMIENTA, monitor.events.PY_START, _mira_reloj)
    for funcion in _VIGILADAS:
        monitor.set_local_events(_HERRAMIENTA, funcion.__code__, monitor.events.PY_START)
    monitor.register_callback(_HERRAMIENTA, monitor.events.JUMP, _mira_reloj)
    for funcion in _BUCLES:
        monitor.set_local_events(_HERRAMIENTA, funcion.__code__, monitor.events.JUMP)


_vigila()


class _Busqueda:
    """How the running task searches, and what it could not look at to the end."""

    def empieza(self, paciencia=1):
        # How much longer than usual it may take, and how much closer it looks.
        self.paciencia = paciencia
        # Something did not come to its end.
        self.tarde = False
        # It was looking for solutions or cases: some may be missing.
        self.cortada = False
        # No solution was found where there may be one.
        self.dudosa = False

    def aparte(self, funcion, *args):
        """What another way does again, or what only adds steps: nothing is missing when it does not come to its end."""
        antes = vars(self).copy()
        try:
            return funcion(*args)
        finally:
            vars(self).update(antes)

    @property
    def completa(self):
        return not (self.cortada or self.dudosa)


BUSQUEDA = _Busqueda()
BUSQUEDA.empieza()


@contextmanager
def plazo(segundos):
    """What runs inside is interrupted when the time is over; never later than the plazo around it."""
    fin = time.monotonic() + segundos * min(BUSQUEDA.paciencia, 4)
    _plazos.append(min(fin, _plazos[-1]) if _plazos else fin)
    try:
        yield
    finally:
        _plazos.pop()


def prueba(segundos, funcion, args, opciones):
    """The function's answer or None, and whether time ran out."""
    try:
        with plazo(segundos):
            return funcion(*args, **opciones), False
    except _Tarde:
        # When the time around it is over too, that one has to end as well.
        _mira_reloj()
        BUSQUEDA.tarde = True
        return None, True
    except Exception:
        _mira_reloj()
        return None, False


def intenta(segundos, funcion, *args, **opciones):
    """The function's answer, or None when it fails or takes longer. For what only makes an answer shorter or clearer."""
    return prueba(segundos, funcion, args, opciones)[0]


def explora(segundos, funcion, *args, **opciones):
    """The same for what finds solutions, cases or periods: that time ran out is told beside the answer."""
    valor, tarde = prueba(segundos, funcion, args, opciones)
    BUSQUEDA.cortada = BUSQUEDA.cortada or tarde
    return valor


def no_hay(frase):
    """The Falla that says that there is no answer, where everything was tried; else what is true."""
    return Falla("No dio tiempo a terminar este cálculo: puede que tenga respuesta." if BUSQUEDA.tarde else frase)


def en_plazo(segundos, funcion, *args, **opciones):
    """The function's answer; a Falla when it takes longer. Its own errors pass."""
    try:
        with plazo(segundos):
            return funcion(*args, **opciones)
    except _Tarde:
        _mira_reloj()
        BUSQUEDA.tarde = True
        raise Falla("El cálculo es demasiado largo para el motor: prueba con una expresión más sencilla.") from None
