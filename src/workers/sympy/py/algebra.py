"""Algebra of one expression."""

import sympy as sp


def _una(t, hace, nombre):
    """One transformation, with what it started from as its first step."""
    expresion = lee(t.get("expresion"), t)
    resultado = presenta(hace(expresion), t)
    return bien(resultado, resultado, [paso("Expresión", expresion), paso(nombre, resultado)], numero=numero(resultado))


@operacion("factorizar")
def _factorizar(t):
    return _una(t, sp.factor, "Factores")


@operacion("desarrollar")
def _desarrollar(t):
    return _una(t, sp.expand, "Productos efectuados")


@operacion("derivada")
def _derivada(t):
    x = variable(t)
    orden = entero(t, "orden", 1, 1, 50)
    resultado = presenta(sp.diff(lee(t.get("expresion"), t), x, orden), t)
    return bien(resultado, resultado)
