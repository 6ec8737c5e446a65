"""Runs the code of Python cells: the sheet's values in, plain data out."""

import base64
import builtins
import io
import json
import linecache
import numbers
import re
import sys
import time
import traceback
import unicodedata

import sympy as sp
from pyodide.code import CodeRunner, find_imports

# What a cell shows is saved with the sheet: these keep the file usable.
MAX_SALIDA = 60_000
MAX_REPR = 20_000
MAX_TRAZA = 6_000
MAX_DATOS = 100_000
MAX_HONDO_CELDA = 20
MAX_FIGURAS = 20

# What runs the next cell stands on them too, and a cell may put anything in their place.
_DE_PYTHON = vars(builtins)
_PYTHON_ENTERO = dict(_DE_PYTHON)

FICHERO_PRELUDIO = "<programas de la hoja>"
# Cells whose lines a traceback can still show.
MAX_TEXTOS = 200

# matplotlib talks about itself.
RUIDO_CELDA = ("Matplotlib is building the font cache", "FigureCanvasAgg is non-interactive")


def _miles_celda(n):
    return f"{n:,}".replace(",", " ")


def _recorta_celda(texto, maximo):
    if len(texto) <= maximo:
        return texto
    return f"{texto[:maximo]}\n… (se omiten {_miles_celda(len(texto) - maximo)} caracteres)"


def _sin_huella(texto):
    """Cells have file names of their own only to tell them apart."""
    return re.sub(r"<celda [0-9a-f]+>", "<celda>", texto)


class SalidaCelda(io.TextIOBase):
    """Keeps what a program prints, up to a limit: an endless loop prints without end."""

    encoding = "utf-8"

    def __init__(self):
        self.vacia()

    def vacia(self):
        self.trozos = []
        self.largo = 0

    def writable(self):
        return True

    def write(self, texto):
        if self.largo < MAX_SALIDA:
            self.trozos.append(texto[: MAX_SALIDA - self.largo])
        self.largo += len(texto)
        return len(texto)

    def texto(self):
        lineas = "".join(self.trozos).removesuffix("\n").split("\n")
        texto = "\n".join(l for l in lineas if not (l.startswith(RUIDO_CELDA[0]) or RUIDO_CELDA[1] in l))
        texto = _sin_huella(texto)
        sobra = self.largo - MAX_SALIDA
        return f"{texto}\n… (se omiten {_miles_celda(sobra)} caracteres más)" if sobra > 0 else texto


class DemasiadosDatos(Exception):
    pass


class _DatosCelda:
    """Turns a Python value into what JSON can write."""

    def __init__(self):
        self.quedan = MAX_DATOS
        self.abiertos = set()

    def gasta(self, n):
        self.quedan -= n
        if self.quedan < 0:
            raise DemasiadosDatos

    def numero(self, valor):
        if isinstance(valor, int) and abs(valor) < 2**53:
            return int(valor)
        try:
            numero = float(valor)
        except OverflowError:
            return None
        return numero if abs(numero) < float("inf") else None

    def texto(self, valor):
        texto = str(valor)
        self.gasta(len(texto) // 10)
        return texto

    def dato(self, valor):
        self.gasta(1)
        if not isinstance(valor, type):
            # the tables of pandas, its columns, the arrays of numpy, the matrices of SymPy
            if hasattr(valor, "to_numpy"):
                valor = valor.to_numpy()
            if hasattr(valor, "tolist"):
                valor = valor.tolist()
        if valor is None or isinstance(valor, bool):
            return valor
        if isinstance(valor, sp.logic.boolalg.BooleanAtom):
            return bool(valor)
        if isinstance(valor, (list, tuple, range, dict)):
            return self.varios(valor)
        if isinstance(valor, numbers.Number) or isinstance(valor, sp.Expr) and valor.is_number:
            try:
                return self.numero(valor)
            except TypeError:
                pass  # complex
        return self.texto(valor)

    def varios(self, valor):
        if id(valor) in self.abiertos or len(self.abiertos) > MAX_HONDO_CELDA:
            return None
        self.abiertos.add(id(valor))
        try:
            if isinstance(valor, dict):
                return {self.texto(k): self.dato(v) for k, v in valor.items()}
            return [self.dato(v) for v in valor]
        finally:
            self.abiertos.discard(id(valor))


def _valor_py(valor):
    """A value of the sheet. Complex numbers come as their two parts."""
    if isinstance(valor, dict):
        return complex(valor["re"], valor["im"])
    return [_valor_py(v) for v in valor] if isinstance(valor, list) else valor


def _espacio_nuevo():
    return {"__name__": "__main__"}


# The namespace that all cells share, and what of it the sheet has put there for the last run.
_torv_ns = _espacio_nuevo()
_de_la_hoja = {}
_salida_celda = SalidaCelda()
_textos_celda = []


def _apunta_lineas(codigo):
    """Gives a text a file name of its own, so that tracebacks tell its lines from those of other cells."""
    fichero = f"<celda {hash(codigo) & 0xFFFFFFFF:x}>"
    if fichero not in linecache.cache:
        linecache.cache[fichero] = (len(codigo), None, codigo.splitlines(True), fichero)
        _textos_celda.append(fichero)
        if len(_textos_celda) > MAX_TEXTOS:
            linecache.cache.pop(_textos_celda.pop(0), None)
    return fichero


def _linea_de(error, marcos, fichero):
    if isinstance(error, SyntaxError) and error.filename == fichero:
        return error.lineno
    return next((m.lineno for m in reversed(marcos) if m.filename == fichero), None)


def _fallo_celda(error, fichero):
    """An exception as plain data, without the lines of this file."""
    rastro = error.__traceback__
    while rastro and not rastro.tb_frame.f_code.co_filename.startswith(("<celda ", FICHERO_PRELUDIO)):
        rastro = rastro.tb_next
    linea = _linea_de(error, traceback.extract_tb(rastro), fichero)
    traza = "".join(traceback.format_exception(type(error), error, rastro)).strip()
    if len(traza) > MAX_TRAZA:
        traza = f"{traza[: MAX_TRAZA // 3]}\n…\n{traza[-2 * MAX_TRAZA // 3 :]}"
    try:
        mensaje = error.msg if isinstance(error, SyntaxError) else str(error)
    except Exception:
        mensaje = ""
    return {
        "tipo": type(error).__name__,
        # Further lines tell, in English, what to install.
        "mensaje": mensaje.strip().split("\n")[0][:500],
        "linea": linea,
        "traza": _sin_huella(traza),
        "preludio": fichero == FICHERO_PRELUDIO,
    }


def _a_ratos(duerme):
    """Python hears that it shall stop only between two orders: a long pause is many short ones."""

    def sleep(segundos):
        fin = time.monotonic() + segundos
        while (falta := fin - time.monotonic()) > 0:
            duerme(min(falta, 0.1))

    return sleep


time.sleep = _a_ratos(time.sleep)


def _acaba_bien(error):
    """The program ended itself, as `exit()` does."""
    return isinstance(error, SystemExit) and not error.code


def _repr_celda(valor):
    for escribe in (repr, str):
        try:
            return _recorta_celda(escribe(valor), MAX_REPR)
        except Exception:
            continue
    return None


def _es_dibujo(valor, hondo=3):
    """What an order to draw answers says nothing to who sees the figure."""
    if type(valor).__module__.startswith(("matplotlib", "sympy.plotting")):
        return True
    if hondo == 0 or not isinstance(valor, (dict, list, tuple)):
        return False
    partes = valor.values() if isinstance(valor, dict) else valor
    return any(_es_dibujo(v, hondo - 1) for v in list(partes)[:20])


def _dibuja_ultima(codigo):
    """The program ends in an order such as plt.xlim(0, 2)."""
    nombre = re.match(r"(\w+)\.", codigo.rstrip().split("\n")[-1])
    plt = sys.modules.get("matplotlib.pyplot")
    return plt is not None and nombre is not None and _torv_ns.get(nombre[1]) is plt


def _figuras_celda():
    """The open figures of matplotlib as PNG, closed so that the next run does not show them again."""
    plt = sys.modules.get("matplotlib.pyplot")
    if plt is None:
        return []
    figuras = []
    try:
        numeros = plt.get_fignums()
        for numero in numeros[:MAX_FIGURAS]:
            imagen = io.BytesIO()
            plt.figure(numero).savefig(imagen, format="png", dpi=110, bbox_inches="tight")
            figuras.append(base64.b64encode(imagen.getvalue()).decode("ascii"))
        if len(numeros) > MAX_FIGURAS:
            print(f"(Se muestran {MAX_FIGURAS} de las {len(numeros)} figuras.)")
    finally:
        plt.close("all")
    return figuras


def _en_griego(nombre):
    """The sheet's α comes as alpha; whoever writes α in a program means it too."""
    palabra = re.match("[A-Za-z]*", nombre)[0]
    talla = "CAPITAL" if palabra.istitle() else "SMALL"
    try:
        return unicodedata.lookup(f"GREEK {talla} LETTER {palabra}") + nombre[len(palabra) :]
    except KeyError:
        return nombre


def _retira_hoja():
    """What the sheet defines no more, or only further down, must not go on with its old value."""
    for nombre, valor in _de_la_hoja.items():
        if nombre in _torv_ns and _torv_ns[nombre] is valor:
            del _torv_ns[nombre]
    _de_la_hoja.clear()


def _prepara_espacio(pedido):
    global _torv_ns
    if pedido["reset"]:
        _torv_ns = _espacio_nuevo()
    _retira_hoja()
    valores = {nombre: _valor_py(v) for nombre, v in (pedido["vars"] or {}).items()}
    # What an earlier run left there is not this one's result. A value of the sheet with that name can be read, but
    # does not count as a result either: so it stands where Python looks last.
    _torv_ns.pop("resultado", None)
    vars(builtins).pop("resultado", None)
    if "resultado" in valores:
        builtins.resultado = valores.pop("resultado")
    _de_la_hoja.update({_en_griego(nombre): v for nombre, v in valores.items()} | valores)
    _torv_ns.update(_de_la_hoja)
    _torv_ns["unidades"] = pedido["unidades"] or {}
    return _torv_ns


def _corre_programas(texto, espacio):
    """The functions that the sheet has as programs."""
    antes = dict(espacio)
    exec(compile(texto, FICHERO_PRELUDIO, "exec"), espacio)
    _de_la_hoja.update({nombre: v for nombre, v in espacio.items() if antes.get(nombre) is not v})


def _corre_celda(pedido, salida):
    """Fills the record as far as the run comes."""
    espacio = _prepara_espacio(pedido)
    fichero = FICHERO_PRELUDIO
    try:
        if pedido["preludio"]:
            _corre_programas(pedido["preludio"], espacio)
        fichero = _apunta_lineas(pedido["code"])
        programa = CodeRunner(pedido["code"], filename=fichero).compile()
        try:
            valor = programa.run(espacio)
        finally:
            _DE_PYTHON.update(_PYTHON_ENTERO)
        if valor is not None and not _es_dibujo(valor) and not _dibuja_ultima(pedido["code"]):
            salida["repr"] = _repr_celda(valor)
            salida["valor"] = _dato_celda(valor)
    except BaseException as error:
        if not _acaba_bien(error):
            salida["error"] = _fallo_celda(error, fichero)


def _dato_celda(valor, nombre=""):
    try:
        return _DatosCelda().dato(valor)
    except DemasiadosDatos:
        if nombre:
            print(f"(«{nombre}» tiene demasiados datos para publicarlo en la hoja.)")
    except Exception:
        pass
    return None


def _torv_celda(texto):
    """The door for the page: a run as JSON in, its record as JSON out."""
    _salida_celda.vacia()
    # A program may have put others in their place.
    sys.stdout = sys.stderr = _salida_celda
    sys.stdin = io.StringIO()
    salida = {"repr": None, "valor": None, "resultado": None, "error": None, "figuras": []}
    _corre_celda(json.loads(texto), salida)
    if not (salida["error"] and salida["error"]["preludio"]):
        salida["resultado"] = _dato_celda(_torv_ns.get("resultado"), "resultado")
        try:
            salida["figuras"] = _figuras_celda()
        except Exception as error:
            # A figure is drawn only now: a wrong formula in a title fails here.
            salida["error"] = salida["error"] or _fallo_celda(error, "")
    return json.dumps({"stdout": _salida_celda.texto(), **salida})


def _torv_importa(texto):
    """The modules that a code imports, as JSON in and out."""
    return json.dumps(sorted({nombre.split(".")[0] for nombre in find_imports(json.loads(texto))}))
