"""Answers the code editor's questions about the program of a cell."""

import inspect
import json
import re
import sys
import warnings

import jedi
from jedi.api.environment import InterpreterEnvironment

# A page has no projects on disk: only what Python itself finds.
_torv_jedi_lugar = {
    "environment": InterpreterEnvironment(),
    "project": jedi.Project("/", sys_path=[p for p in sys.path if p], smart_sys_path=False),
}
MAX_COMPLETA = 2000
MAX_DOC = 3000
MAX_VALOR = 400


def _a_python(codigo, sitio):
    """The place in characters. The editor counts as JavaScript does, where an emoji takes two."""
    linea = (codigo.split("\n") + [""])[sitio["linea"] - 1 : sitio["linea"]] or [""]
    antes = linea[0].encode("utf-16-le", "replace")[: 2 * sitio["col"]]
    return sitio["linea"], len(antes.decode("utf-16-le", "replace"))


def _a_editor(codigo, linea, col):
    lineas = codigo.split("\n")
    texto = lineas[linea - 1] if 0 < linea <= len(lineas) else ""
    return col + sum(ord(c) > 0xFFFF for c in texto[:col])


def _vivo(codigo):
    """The program beside what the cells have already calculated."""
    return jedi.Interpreter(codigo, [_torv_ns], project=_torv_jedi_lugar["project"])


def _escrito(codigo):
    return jedi.Script(codigo, **_torv_jedi_lugar)


def _doc_de(nombre):
    try:
        return nombre.docstring(raw=True)[:MAX_DOC]
    except Exception:
        return ""


def _parametros(firma):
    """Without the types, which only say something to who knows the language well."""
    return [re.sub(r": ?[^=]*", "", p.to_string()) for p in firma.params]


def _firma_de(nombre):
    try:
        firmas = nombre.get_signatures()
        return f"{firmas[0].name}({', '.join(_parametros(firmas[0]))})" if firmas else ""
    except Exception:
        return ""


def _completar(req):
    completas = _vivo(req["code"]).complete(*_a_python(req["code"], req))
    return [{"n": c.name, "t": c.type, "m": c.module_name.replace("__main__", "")} for c in completas[:MAX_COMPLETA]]


def _detalle(req):
    for c in _vivo(req["code"]).complete(*_a_python(req["code"], req)):
        if c.name == req["nombre"]:
            return {"firma": _firma_de(c) or c.description, "doc": _doc_de(c)}


def _valor_de(req):
    """What a name holds after the last run. Functions and modules tell more by their signature."""
    codigo, palabra = req["code"], req["palabra"]
    linea, col = _a_python(codigo, req)
    antes = codigo.split("\n")[linea - 1][:col]
    if palabra not in _torv_ns or antes.rstrip("_0123456789" + palabra).endswith("."):
        return {}
    valor = _torv_ns[palabra]
    if inspect.ismodule(valor) or inspect.isroutine(valor) or inspect.isclass(valor):
        return {}
    texto = _repr_celda(valor) or ""
    return {"valor": texto if len(texto) <= MAX_VALOR else f"{texto[:MAX_VALOR]}…", "clase": type(valor).__name__}


def _informa(req):
    valor = _valor_de(req)
    if valor:
        return {"n": req["palabra"], "t": "instance", "firma": "", "full": "", "doc": "", **valor}
    guion = _vivo(req["code"])
    sitio = _a_python(req["code"], req)
    hallados = guion.infer(*sitio) or guion.help(*sitio)
    if not hallados:
        return None
    nombre = hallados[0]
    datos = {"n": nombre.name, "t": nombre.type, "firma": _firma_de(nombre), "full": nombre.full_name or ""}
    return {**datos, "doc": _doc_de(nombre)}


def _firmas(req):
    firmas = _vivo(req["code"]).get_signatures(*_a_python(req["code"], req))
    return [
        {"n": f.name, "ps": _parametros(f), "i": f.index, "doc": _doc_de(f)}
        for f in firmas
    ]


def _apariciones(codigo, nombres):
    aqui = [n for n in nombres if n.module_path is None and n.line and n.module_name == "__main__"]
    return [{"linea": n.line, "col": _a_editor(codigo, n.line, n.column), "n": n.name} for n in aqui]


def _referencias(req):
    codigo = req["code"]
    return _apariciones(codigo, _escrito(codigo).get_references(*_a_python(codigo, req), scope="file"))


def _definicion(req):
    codigo = req["code"]
    lugares = _apariciones(codigo, _escrito(codigo).goto(*_a_python(codigo, req)))
    return lugares[0] if lugares else None


def _errores(req):
    codigo = req["code"]
    try:
        with warnings.catch_warnings():
            warnings.simplefilter("ignore")
            compile(codigo, "<celda>", "exec", dont_inherit=True)
    except SyntaxError as error:
        linea, fin = error.lineno or 1, error.end_lineno or 0
        return [
            {
                "linea": linea,
                "col": _a_editor(codigo, linea, max(error.offset or 1, 1) - 1) + 1,
                "lineaFin": fin,
                "colFin": _a_editor(codigo, fin, error.end_offset - 1) + 1 if (error.end_offset or 0) > 0 else 0,
                "msg": error.msg,
            }
        ]
    return []


_torv_jedi_tipos = {
    "completar": _completar,
    "detalle": _detalle,
    "info": _informa,
    "firma": _firmas,
    "referencias": _referencias,
    "definicion": _definicion,
    "errores": _errores,
}


def _torv_jedi(req):
    return _torv_jedi_tipos[req["tipo"]](req)


def _torv_jedi_responde(texto):
    """The door for the page: a question as JSON in, its answer out."""
    return json.dumps(_torv_jedi(json.loads(texto)))
