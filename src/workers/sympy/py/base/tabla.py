"""The table of operations and the one door to them: a task in, plain data out."""

import json
import re
import sys
import traceback
import warnings

import sympy as sp
from sympy.utilities.exceptions import SymPyDeprecationWarning

# Exact answers such as 2000! are long.
sys.set_int_max_str_digits(0)
sys.setrecursionlimit(3000)
# They would end up in the output of a code cell.
warnings.filterwarnings("ignore", category=SymPyDeprecationWarning)

TABLA = {}

# Before the page gives the worker up, and with it the variables of every code cell.
MAX_SEGUNDOS = 30


class Falla(Exception):
    """A sentence for the user: what cannot be done, and why."""


def operacion(*ids):
    """Registers a function of the task under one or several operation ids."""

    def apunta(funcion):
        for nombre in ids:
            TABLA[nombre] = funcion
        return funcion

    return apunta


def paso(nombre, latex="", **campos):
    """A step of a solution. The second part may be an expression."""
    return {"nombre": nombre, "latex": latex if isinstance(latex, str) else a_latex(latex), **campos}


def planteo(nombre, latex):
    """A step that only writes the question in its usual form."""
    return paso(nombre, latex, planteo=True)


# Names that say nothing when another step shows the same.
_GENERICOS = {"Expresión", "Ecuación", "Ecuación de segundo grado", "Resultado", "Límite", "Suma", "Producto", "Se simplifica", "Soluciones"}


def _sin_repetir(pasos):
    """Of two steps in a row that show the same, the one with something to say."""
    salida = []
    for p in (p for p in pasos if p):
        if salida and p["latex"] and p["latex"] == salida[-1]["latex"]:
            if salida[-1]["nombre"] in _GENERICOS:
                salida[-1] = p
                continue
            if p["nombre"] in _GENERICOS:
                continue
        salida.append(p)
    return salida


def bien(latex="", texto="", pasos=None, **campos):
    """A successful answer. Expressions are written by the writers; other fields go as they are."""
    return {
        "ok": True,
        "latex": latex if isinstance(latex, str) else a_latex(latex),
        "texto": texto if isinstance(texto, str) else a_texto(texto),
        "pasos": _sin_repetir(pasos or []),
        **campos,
    }


def _torv_calc(tarea):
    """Runs one task. It never raises: what escaped would reach the user as a traceback in English."""
    t = dict(tarea)
    BUSQUEDA.empieza(t.get("paciencia") or 1)
    respuesta = _responde(t)
    # Who asks again may have more luck: the page doesn't keep such an answer, and offers to search on.
    if BUSQUEDA.cortada or BUSQUEDA.tarde and not respuesta["ok"]:
        respuesta["aMedias"] = True
        if respuesta["ok"] and not respuesta.get("sinHallar"):
            respuesta["avisos"] = [*(respuesta.get("avisos") or []), "No dio tiempo a mirarlo todo: puede faltar alguna solución o algún caso."]
    return respuesta


def _responde(t):
    try:
        funcion = TABLA.get(t.get("operacion"))
        if funcion is None:
            raise Falla(f"El motor no conoce la operación «{t.get('operacion')}».")
        supone(t)
        return en_plazo(MAX_SEGUNDOS, funcion, t)
    except Falla as error:
        return {"ok": False, "msg": str(error)}
    except RecursionError:
        return {"ok": False, "msg": "La expresión es demasiado profunda para el motor: divídela en partes."}
    except (MemoryError, OverflowError):
        return {"ok": False, "msg": "El resultado es demasiado grande para escribirlo: prueba con números menores."}
    except Exception as error:
        if "limit does not exist" in str(error):
            return {"ok": False, "msg": "En la expresión hay un límite que no existe: por cada lado tiende a algo distinto."}
        if re.search(r"Relational|Unequality|(?:Less|Greater)Than|Boolean(?:True|False|Atom)", str(error)):
            return {"ok": False, "msg": "Ahí va una expresión o una ecuación, no una comparación con ≠, < o >."}
        return {"ok": False, "msg": f"{error!r}\n{traceback.format_exc()}"}


def _torv_responde(texto):
    """The door for the page: a task as JSON in, its answer as JSON out."""
    return json.dumps(_json_seguro(_torv_calc(json.loads(texto))))


def _json_seguro(valor):
    """The same data as JSON can write it: no NaN, no infinities, no live objects."""
    if isinstance(valor, dict):
        return {str(k): _json_seguro(v) for k, v in valor.items()}
    if isinstance(valor, (list, tuple, set)):
        return [_json_seguro(v) for v in valor]
    if valor is None or isinstance(valor, (bool, str)):
        return valor
    if isinstance(valor, int):
        return valor if abs(valor) < 2**53 else float(valor)
    if isinstance(valor, sp.Basic):
        return a_texto(valor) if valor.free_symbols or not valor.is_real else _json_seguro(float(valor))
    try:
        numero = float(valor)
    except (TypeError, ValueError, OverflowError):
        return str(valor)
    return numero if numero == numero and abs(numero) != float("inf") else None
