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


@contextmanager
def plazo(segundos):
    """What runs inside is interrupted when the time is over; never later than the plazo around it."""
    fin = time.monotonic() + segundos
    _plazos.append(min(fin, _plazos[-1]) if _plazos else fin)
    try:
        yield
    finally:
        _plazos.pop()


def intenta(segundos, funcion, *args, **opciones):
    """The function's answer, or None when it fails or takes longer."""
    try:
        with plazo(segundos):
            return funcion(*args, **opciones)
    except (Exception, _Tarde):
        # When the time around it is over too, that one has to end as well.
        _mira_reloj()
        return None


def en_plazo(segundos, funcion, *args, **opciones):
    """The function's answer; a Falla when it takes longer. Its own errors pass."""
    try:
        with plazo(segundos):
            return funcion(*args, **opciones)
    except _Tarde:
        _mira_reloj()
        raise Falla("El cálculo es demasiado largo para el motor: prueba con una expresión más sencilla.") from None
