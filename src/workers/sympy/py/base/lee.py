"""The closed reader: texts of the sheet and of the user become expressions, and nothing else runs."""

import ast
import re

import sympy as sp

MAX_TEXTO = 20_000
MAX_CIFRAS = 2_000
# Bits of an exact power before it is refused.
MAX_BITS = 200_000

_SIGNOS = str.maketrans(
    {
        "·": "*", "×": "*", "⋅": "*", "÷": "/", "−": "-", "–": "-", "≤": "<=", "≥": ">=", "≠": "!=",
        "′": "'", "’": "'", "″": "''", "[": "[", "\n": " ", "\t": " ",
        "²": "**2", "³": "**3", "⁴": "**4", "⁵": "**5", "⁶": "**6", "∞": " oo ", "π": " pi ", "√": " sqrt ",
    }
)  # fmt: skip
_FICHA = re.compile(
    r"\s*(?:(?P<num>(?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+(?![A-Za-z_]))?)"
    r"|(?P<nombre>[^\W\d]\w*)|(?P<prima>'+)|(?P<op>\*\*|<=|>=|!=|==|<>|[-+*/%^()\[\],=<>!|]))"
)

_CONSTANTES = {
    "pi": sp.pi, "oo": sp.oo, "inf": sp.oo, "E": sp.E, "I": sp.I, "e": sp.E, "i": sp.I,
    "True": sp.true, "False": sp.false, "zoo": sp.zoo, "nan": sp.nan,
}  # fmt: skip


def _logaritmo(x, base=None):
    return sp.log(x) if base is None else sp.log(x, base)


def _raiz(x, n=2):
    return sp.root(x, n)


def _raiz_real(x, n=3):
    """∛(−8) is −2. With letters it stays a root, which the real numbers read in the same way."""
    if x.is_negative and getattr(n, "is_odd", n % 2 == 1):
        return -sp.root(-x, n)
    return x ** sp.Rational(1, n) if getattr(n, "is_Integer", True) else x ** (1 / n)


def _entre_polinomios(de_polinomios, de_numeros):
    """resto(x³ − 1, x − 2) divides polynomials of one letter; between anything else it is of numbers."""

    def f(a, b):
        letras = a.free_symbols | b.free_symbols
        if len(letras) == 1 and a.free_symbols == b.free_symbols and a.is_polynomial() and b.is_polynomial():
            return de_polinomios(a, b, *letras)
        return de_numeros(a, b)

    return f


_resto = _entre_polinomios(sp.rem, sp.Mod)


def _contada(funcion, factores=lambda n: n):
    """A product of as many whole numbers as its argument says, unless it would fill the memory."""

    def f(n, *resto):
        if all(getattr(a, "is_Integer", False) for a in (n, *resto)) and factores(n, *resto) * int(n).bit_length() > MAX_BITS:
            raise Falla("Ese número tiene demasiadas cifras para calcularlo exacto.")
        return funcion(n, *resto)

    return f


def _en_punto(e, letras, donde):
    """Several letters get their values at once: in ∇f(y, 2) the y of the point stays one."""
    if not isinstance(letras, tuple):
        return sp.Subs(e, letras, donde)
    propias = [x.as_dummy() for x in letras]
    return sp.Subs(e.xreplace(dict(zip(letras, propias))), propias, donde)


# Every function that a text may call. What is not here is a symbol or an unknown function of the task.
FUNCIONES = {
    "sqrt": sp.sqrt, "cbrt": _raiz_real, "root": _raiz, "raizn": _raiz_real, "real_root": _raiz_real,
    "exp": sp.exp, "ln": sp.log, "log": _logaritmo, "log10": lambda x: sp.log(x, 10),
    "log2": lambda x: sp.log(x, 2),
    "sin": sp.sin, "sen": sp.sin, "cos": sp.cos, "tan": sp.tan, "tg": sp.tan,
    "cot": sp.cot, "sec": sp.sec, "csc": sp.csc,
    "asin": sp.asin, "acos": sp.acos, "atan": sp.atan, "acot": sp.acot, "asec": sp.asec, "acsc": sp.acsc,
    "atan2": sp.atan2, "sinh": sp.sinh, "senh": sp.sinh, "cosh": sp.cosh, "tanh": sp.tanh, "coth": sp.coth,
    "sech": sp.sech, "csch": sp.csch, "asinh": sp.asinh, "acosh": sp.acosh, "atanh": sp.atanh, "acoth": sp.acoth,
    "asech": sp.asech, "acsch": sp.acsch, "sinc": sp.sinc,
    "Abs": sp.Abs, "abs": sp.Abs, "sign": sp.sign, "floor": sp.floor, "ceiling": sp.ceiling, "ceil": sp.ceiling,
    "frac": lambda x: x - sp.sign(x) * sp.floor(sp.Abs(x)), "Mod": _resto, "mod": _resto,
    "quo": _entre_polinomios(sp.quo, lambda a, b: sp.sign(a / b) * sp.floor(sp.Abs(a / b))),
    "factorial": _contada(sp.factorial), "factorial2": _contada(sp.factorial2),
    "binomial": _contada(sp.binomial, lambda n, k: min(k, abs(n - k))), "gcd": sp.gcd, "lcm": sp.lcm,
    "gamma": _contada(sp.gamma), "Gamma": _contada(sp.gamma), "lngamma": sp.loggamma, "loggamma": sp.loggamma, "beta": sp.beta, "zeta": sp.zeta,
    "digamma": sp.digamma, "erf": sp.erf, "erfc": sp.erfc, "erfi": sp.erfi, "Si": sp.Si, "Ci": sp.Ci, "Ei": sp.Ei,
    "li": sp.li, "LambertW": sp.LambertW, "besselj": sp.besselj, "bessely": sp.bessely, "besseli": sp.besseli,
    "besselk": sp.besselk, "airyai": sp.airyai, "airybi": sp.airybi, "legendre": sp.legendre,
    "hermite": sp.hermite, "laguerre": sp.laguerre, "fresnels": sp.fresnels, "fresnelc": sp.fresnelc,
    "Heaviside": lambda x, *en_cero: sp.Heaviside(x, *en_cero), "heaviside": lambda x, *en_cero: sp.Heaviside(x, *en_cero), "DiracDelta": sp.DiracDelta,
    "re": sp.re, "im": sp.im, "conjugate": sp.conjugate, "arg": sp.arg, "Min": sp.Min, "Max": sp.Max,
    "min": sp.Min, "max": sp.Max, "si": sp.Piecewise, "trozos": sp.Piecewise, "Piecewise": sp.Piecewise,
    "Eq": lambda a, b: sp.Eq(a, b, evaluate=False), "Subs": _en_punto, "trace": lambda m: m.trace(),
    "fibonacci": sp.fibonacci, "ff": sp.ff, "Ne": sp.Ne, "Lt": sp.Lt, "Le": sp.Le, "Gt": sp.Gt, "Ge": sp.Ge,
    "And": sp.And, "Or": sp.Or, "Not": sp.Not,
    "Derivative": sp.Derivative, "diff": sp.diff, "Integral": sp.Integral, "integrate": sp.Integral,
    "Sum": sp.Sum, "Product": sp.Product,
    "Matrix": lambda filas: sp.Matrix(filas), "Transpose": lambda m: sp.Matrix(m).T, "det": lambda m: m.det(),
}  # fmt: skip


# What letters are: real numbers, unless the task asks about complex ones.
SUPUESTOS = {"real": True}
_COMPLEJAS = re.compile(r"\b(conjugate|re|im|arg)\s*\(")
_MODULO = re.compile(r"\b[aA]bs\s*\(|\|")
_CON_I = re.compile(r"(?<![^\W\d_])[iI]\b")


def supone(t):
    """Decides for one task what its letters are."""
    ESTILO.update(decimal=False, desnuda=False, constante="C")
    # Within a task the same question comes up several times; another task may have more luck with it.
    _del_motor.cache_clear()
    de_z = any(n[0] in "zw" for n in nombres_de(t))
    textos = [v for v in t.values() if isinstance(v, str) and (_COMPLEJAS.search(v) or de_z and _MODULO.search(v) and _CON_I.search(v))]
    # beside an i that is written, k is one of the two parts: (3 − k·i)/(1 + 2i)
    partes = any(map(_CON_I.search, textos)) and not de_z
    SUPUESTOS["real"] = None if textos and not partes else True


def simbolo(nombre, **supuestos):
    return sp.Symbol(nombre, **{**SUPUESTOS, **supuestos})


def nombres_de(t):
    """Names that the task says are symbols, whatever else they could be."""
    sueltos = [t.get("variable"), t.get("independiente"), t.get("salida"), *_lista(t.get("nombres"))]
    return {n for n in [*sueltos, *_lista(t.get("variables"))] if n}


def funciones_de(t):
    """Names of the unknown functions that the task looks for."""
    return {n for n in [t.get("dependiente"), *_lista(t.get("funciones"))] if n}


def _lista(valor):
    if valor is None:
        return []
    return re.split(r"[\s,;]+", valor.strip()) if isinstance(valor, str) else [str(v) for v in valor]


# Functions that are written without parentheses too. No letter is called like this.
_DE_PALABRA = {"sqrt", "cbrt", "sin", "sen", "cos", "tan", "tg", "ln", "log", "exp", "asin", "acos", "atan", "sinh", "cosh", "tanh"}


def _cierre(fichas, k):
    """Behind the parenthesis that opens at k and closes, or 0."""
    hondo = 0
    for j in range(k, len(fichas) if fichas[k : k + 1] == [("op", "(")] else 0):
        hondo += (fichas[j][1] == "(") - (fichas[j][1] == ")")
        if hondo == 0:
            return j + 1 if j > k else 0
    return 0


def _con_barras(fichas):
    """|x − 2| as abs(x − 2): a bar opens where something has to begin."""
    salida, abiertas = [], 0
    for ficha in fichas:
        if ficha[1] != "|":
            salida.append(ficha)
            continue
        empieza = not abiertas or (salida[-1][0] == "op" and salida[-1][1] not in (")", "]", "!"))
        abiertas += 1 if empieza else -1
        salida.extend([("nombre", "abs"), ("op", "(")] if empieza else [("op", ")")])
    return salida


# 3·10⁻²⁰ is a decimal number too: nobody reads a fraction of 21 digits.
_CIENTIFICO = re.compile(r"\d\s*\*\s*10\s*(?:\*\*|\^)\s*\(*\s*(?:-\s*(?:[5-9]|\d\d+)|1[5-9]|[2-9]\d|\d{3,})(?!\d)")


class _Texto:
    """Turns a text into Python's grammar: implicit products, primes, powers, glued letters."""

    def __init__(self, texto, t):
        self.conocidos = nombres_de(t) | funciones_de(t)
        self.funciones = funciones_de(t)
        texto = str(texto or "").translate(_SIGNOS)
        self.decimal = bool(_CIENTIFICO.search(texto))
        self.fichas = self._fichas(texto)

    def _fichas(self, texto):
        if len(texto) > MAX_TEXTO:
            raise Falla("La expresión es demasiado larga para el motor.")
        salida, i = [], 0
        texto = texto.rstrip()
        while i < len(texto):
            hallada = _FICHA.match(texto, i)
            if not hallada:
                raise Falla(f"El motor no entiende «{texto[i : i + 12].strip()}».")
            i = hallada.end()
            salida.extend(self._ficha(hallada.lastgroup, hallada.group(hallada.lastgroup)))
        return self._sin_parentesis(_con_barras(salida))

    def _sin_parentesis(self, fichas):
        """√2, sen x, cos 2x, sen x²: what stands behind the name of a function is its argument."""
        salida, k = [], 0
        while k < len(fichas):
            salida.append(fichas[k])
            k += 1
            if salida[-1][1] not in _DE_PALABRA or salida[-1][1] in self.conocidos:
                continue
            potencia = fichas[k : k + 2] if [v for _, v in fichas[k : k + 1]] == ["**"] else []
            k += len(potencia)
            cierre = _cierre(fichas, k)
            final = cierre or self._argumento(fichas, k, salida[-1][1] in ("sqrt", "cbrt"))
            if final == k:
                raise Falla(f"Falta lo que va dentro de «{salida[-1][1]}».")
            # sen²x is the square of sen x.
            dentro = fichas[k + 1 : final - 1] if cierre else fichas[k:final]
            salida.extend([("op", "("), *self._sin_parentesis(dentro), ("op", ")"), *potencia])
            k = final
        return salida

    def _argumento(self, fichas, k, raiz):
        """Where the argument that begins at k ends: a number, a letter or both, and for a word their power too."""
        clases = [clase if valor not in _DE_PALABRA else "" for clase, valor in fichas[k : k + 4]] + [""] * 4
        largo = 2 if clases[:2] == ["num", "nombre"] and not raiz else int(clases[0] in ("num", "nombre"))
        potencia = largo and not raiz and k + largo + 1 < len(fichas) and fichas[k + largo][1] == "**" and clases[largo + 1] == "num"
        return k + largo + (2 if potencia else 0)

    def _ficha(self, clase, valor):
        if clase == "num":
            if len(valor) > MAX_CIFRAS:
                raise Falla("Ese número tiene demasiadas cifras.")
            self.decimal = self.decimal or not valor.isdigit()
            return [("num", valor)]
        if clase == "nombre" and valor not in self.conocidos and valor not in _CONSTANTES:
            return self._separa(valor)
        return [(clase, "**" if valor == "^" else valor)]

    def _separa(self, nombre):
        """Letters written together are a product when every one of them is known: xy is x·y."""
        pegada = 1 < len(nombre) <= 3 and nombre.isalpha() and nombre not in FUNCIONES
        if pegada and all(letra in self.conocidos for letra in nombre):
            return [("nombre", letra) for letra in nombre]
        return [("nombre", nombre)]

    def _llama(self, nombre):
        return nombre in self.funciones or (nombre in FUNCIONES and nombre not in self.conocidos)

    def sumandos(self):
        """The text in Python's grammar, its long sums already cut into terms."""
        trozos, desde, hondo = [], 0, 0
        if any(v in _ENTERAS for _, v in self.fichas):
            return [_junta(self.fichas, self._producto)]
        for k, (_, valor) in enumerate(self.fichas):
            hondo += (valor in "([") - (valor in ")]")
            binario = k > desde and self.fichas[k - 1][1] not in _PREFIJOS
            if hondo == 0 and valor in "+-" and binario:
                trozos.append(self.fichas[desde:k])
                desde = k
        trozos.append(self.fichas[desde:])
        return [_junta(t, self._producto) for t in trozos]

    def _producto(self, previa, actual):
        """Whether two things written side by side are multiplied."""
        clase, valor = previa
        if actual[0] not in ("num", "nombre") and actual[1] not in ("(", "["):
            return False
        if actual[1] == "[" or valor in _PALABRAS or actual[1] in _PALABRAS:
            return False
        if clase == "op":
            return valor in (")", "]", "!")
        if actual[1] == "(":
            return clase == "num" or (clase == "nombre" and not self._llama(valor))
        return True


# A text with one of these is no plain sum.
_ENTERAS = {"<", ">", "<=", ">=", "!=", "==", "<>", "=", ",", "and", "or", "not", "%"}
_PALABRAS = {"and", "or", "not"}
_PREFIJOS = {"+", "-", "*", "/", "**", "(", "["}
# Python's own reader runs out of room beyond this.
MAX_FICHAS = 700
MAX_PARENTESIS = 60


def _junta(fichas, producto):
    """Writes the tokens. What is multiplied without a sign binds first: 1/2x is 1/(2x), as on the sheet."""
    if len(fichas) > MAX_FICHAS:
        raise Falla("La expresión es demasiado larga para el motor: divídela en partes.")
    salida = []
    # For each open parenthesis: where the factors after a "/" begin, and whether they were wrapped.
    marcos = [[None, False]]
    previa = None

    def cierra():
        if marcos[-1][1]:
            salida.append(")")
        marcos[-1] = [None, False]

    for clase, valor in fichas:
        if previa and producto(previa, (clase, valor)):
            ini, abierta = marcos[-1]
            if ini is not None and not abierta:
                salida.insert(ini, "(")
                marcos[-1][1] = True
            salida.append("*")
        if clase == "prima":
            # y'' becomes y.p2, which no other text can produce.
            salida.append(f".p{len(valor)}")
        elif valor == "!":
            salida.append(" .factorial")
        elif valor in ("(", "["):
            marcos.append([None, False])
            salida.append(valor)
        elif valor in (")", "]"):
            cierra()
            if len(marcos) > 1:
                marcos.pop()
            salida.append(valor)
        elif clase == "op" and valor != "**" and not (valor == "-" and previa and previa[1] == "**"):
            cierra()
            salida.append(valor)
            if valor == "/":
                marcos[-1][0] = len(salida)
        else:
            salida.append(f" {valor} " if clase == "nombre" else valor)
        if len(marcos) > MAX_PARENTESIS:
            raise Falla("La expresión tiene demasiados paréntesis unos dentro de otros.")
        previa = (clase, valor)
    cierra()
    return "".join(salida).strip()


class _Lector:
    """Walks the tree of a text and builds the expression. Only what is listed here is understood."""

    def __init__(self, t):
        self.conocidos = nombres_de(t)
        self.funciones = funciones_de(t)
        self.independiente = t.get("independiente") or t.get("variable") or "x"
        self.supuestos = t.get("_supuestos") or {}

    def va(self, nodo):
        metodo = getattr(self, f"_{type(nodo).__name__}", None)
        if metodo is None:
            raise Falla("El motor no entiende esa expresión.")
        return metodo(nodo)

    def _Expression(self, nodo):
        return self.va(nodo.body)

    def _Constant(self, nodo):
        valor = nodo.value
        if isinstance(valor, bool):
            return sp.true if valor else sp.false
        if not isinstance(valor, (int, float)):
            raise Falla("El motor no entiende textos dentro de una expresión.")
        return sp.Integer(valor) if isinstance(valor, int) else sp.Rational(repr(valor))

    def _Name(self, nodo):
        nombre = nodo.id
        if nombre in self.funciones and nombre != self.independiente:
            return sp.Function(nombre)(self.simbolo(self.independiente))
        if nombre in self.conocidos or nombre not in _CONSTANTES:
            return self.simbolo(nombre)
        return _CONSTANTES[nombre]

    def simbolo(self, nombre):
        return simbolo(nombre, **self.supuestos)

    def _UnaryOp(self, nodo):
        valor = self.va(nodo.operand)
        if isinstance(nodo.op, ast.USub):
            return -valor
        return sp.Not(valor) if isinstance(nodo.op, ast.Not) else valor

    def _BinOp(self, nodo):
        # Long sums lean to the left: they are walked in a loop.
        pila = []
        while isinstance(nodo, ast.BinOp):
            pila.append(nodo)
            nodo = nodo.left
        total = self.va(nodo)
        for actual in reversed(pila):
            total = self._opera(actual.op, total, self.va(actual.right))
        return total

    def _opera(self, op, a, b):
        if isinstance(a, (list, tuple)) or isinstance(b, (list, tuple)):
            raise Falla("El motor no opera con listas: escribe una matriz.")
        if isinstance(op, ast.Add):
            return a + b
        if isinstance(op, ast.Sub):
            return a - b
        if isinstance(op, ast.Mult):
            return a * b
        if isinstance(op, ast.Div):
            if getattr(b, "is_zero", False):
                raise Falla("Hay una división entre cero en la expresión.")
            return a / b if not isinstance(b, sp.MatrixBase) else a * b.inv()
        if isinstance(op, ast.Mod):
            return sp.Mod(a, b)
        if isinstance(op, ast.Pow):
            return _potencia(a, b)
        raise Falla("El motor no entiende esa operación.")

    def _Compare(self, nodo):
        relaciones = {ast.Lt: sp.Lt, ast.LtE: sp.Le, ast.Gt: sp.Gt, ast.GtE: sp.Ge, ast.Eq: sp.Eq, ast.NotEq: sp.Ne}
        lados = [self.va(nodo.left), *[self.va(c) for c in nodo.comparators]]
        partes = []
        for k, op in enumerate(nodo.ops):
            relacion = relaciones.get(type(op))
            if relacion is None:
                raise Falla("El motor no entiende esa comparación.")
            try:
                partes.append(relacion(lados[k], lados[k + 1], evaluate=False))
            except TypeError:
                raise Falla("En la desigualdad hay una parte que no es un número real.") from None
        return partes[0] if len(partes) == 1 else sp.And(*partes, evaluate=False)

    def _BoolOp(self, nodo):
        junta = sp.And if isinstance(nodo.op, ast.And) else sp.Or
        return junta(*[self.va(v) for v in nodo.values])

    def _List(self, nodo):
        return [self.va(e) for e in nodo.elts]

    def _Tuple(self, nodo):
        return tuple(self.va(e) for e in nodo.elts)

    def _Attribute(self, nodo):
        """Only what this reader wrote itself: y'' is the second derivative, n! a factorial."""
        if nodo.attr == "factorial":
            return FUNCIONES["factorial"](self.va(nodo.value))
        orden = re.fullmatch(r"p(\d+)", nodo.attr)
        if not orden or not isinstance(nodo.value, ast.Name):
            raise Falla("El motor no entiende esa expresión.")
        funcion = sp.Function(nodo.value.id)
        x = self.simbolo(self.independiente)
        return sp.Derivative(funcion(x), (x, int(orden[1])))

    def _Call(self, nodo):
        if nodo.keywords:
            raise Falla("El motor no entiende argumentos con nombre.")
        if isinstance(nodo.func, ast.Name) and FUNCIONES.get(nodo.func.id) is sp.Piecewise and nodo.func.id not in self.funciones:
            return self._en_trozos(nodo.args)
        argumentos = [self.va(a) for a in nodo.args]
        if isinstance(nodo.func, ast.Attribute):
            # y'(0): the derivative at a point.
            derivada = self.va(nodo.func)
            return sp.Subs(derivada, self.simbolo(self.independiente), argumentos[0])
        if not isinstance(nodo.func, ast.Name):
            raise Falla("El motor no entiende esa llamada.")
        nombre = nodo.func.id
        if nombre in self.funciones or nombre not in FUNCIONES:
            return sp.Function(nombre)(*argumentos)
        try:
            return FUNCIONES[nombre](*argumentos)
        except TypeError:
            raise Falla(f"«{nombre}» no lleva esos argumentos.") from None

    def _en_trozos(self, partes):
        """si(c, a, b), with more pairs si(c1, a, c2, b, otherwise), and Piecewise((a, c1), (b, c2)). Only the pieces that may be chosen are read."""
        if partes and isinstance(partes[0], ast.Tuple):
            pares = [p.elts for p in partes]
        else:
            pares = [(partes[k + 1], partes[k]) for k in range(0, len(partes) - 1, 2)] + [(p, None) for p in partes[len(partes) & ~1 :]]
        elegidos = []
        for valor, condicion in pares:
            cumple = sp.true if condicion is None else self.va(condicion)
            if not cumple.free_symbols:
                # of f(0) the conditions are between numbers
                cumple = cumple.doit()
            if cumple != False:  # noqa: E712
                elegidos.append((self.va(valor), cumple))
            if cumple == True:  # noqa: E712
                break
        return sp.Piecewise(*elegidos) if elegidos else sp.nan


def _potencia(a, b):
    """A power, unless its exact value would fill the memory."""
    if isinstance(a, sp.MatrixBase):
        return a**b
    if getattr(a, "is_Rational", False) and getattr(b, "is_Rational", False) and abs(b.p) > b.q:
        bits = max(abs(int(a.p)), int(a.q)).bit_length()
        if bits > 1 and abs(b.p) * bits > MAX_BITS * b.q:
            raise Falla("Esa potencia es demasiado grande para calcularla exacta.")
    return sp.Pow(a, b)


def lee(texto, t, **supuestos):
    """An expression from a text. The task says which names are symbols or sought functions."""
    if isinstance(texto, (int, float)):
        texto = repr(texto)
    leido = _Texto(texto, t)
    if not leido.fichas:
        raise Falla("Falta la expresión.")
    if leido.decimal:
        t["_decimal"] = ESTILO["decimal"] = True
    if any(valor == "=" for _, valor in leido.fichas):
        raise Falla("Ahí va una expresión, no una ecuación con «=».")
    lector = _Lector({**t, "_supuestos": supuestos})
    partes = [lector.va(_arbol(codigo, texto)) for codigo in leido.sumandos()]
    if len(partes) > 1:
        matrices = any(isinstance(p, sp.MatrixBase) for p in partes)
        return sum(partes[1:], partes[0]) if matrices else sp.Add(*partes)
    valor = partes[0]
    return sp.Tuple(*valor) if isinstance(valor, (list, tuple)) and _planos(valor) else valor


def _arbol(codigo, texto):
    try:
        return ast.parse(codigo, mode="eval")
    except (SyntaxError, ValueError, MemoryError):
        raise Falla(f"El motor no entiende «{str(texto).strip()[:60]}».") from None


def _planos(valor):
    return all(isinstance(v, sp.Basic) for v in valor)


parse = lee
