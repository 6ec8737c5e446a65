"""One operation on both sides at a time, for a letter that stands in one place."""


class _NoSale(Exception):
    """This equation does not yield to operations on both sides."""


_MAX_RAMAS = 8
PAR_NEGATIVA = "Una potencia par no puede ser negativa"

_INVERSAS = {
    sp.exp: (sp.log, "Se toman logaritmos"), sp.log: (sp.exp, "Se toma la exponencial en los dos lados"),
    sp.asin: (sp.sin, "Se toma el seno en los dos lados"), sp.acos: (sp.cos, "Se toma el coseno en los dos lados"),
    sp.atan: (sp.tan, "Se toma la tangente en los dos lados"), sp.sinh: (sp.asinh, "Se toma el arcoseno hiperbólico"),
    sp.tanh: (sp.atanh, "Se toma la arcotangente hiperbólica"), sp.asinh: (sp.sinh, "Se toma el seno hiperbólico"),
}  # fmt: skip


class _Pizarra:
    """The lines written so far. Below a split, each branch says which one it is."""

    def __init__(self, x):
        self.x, self.pasos, self.ramas, self.nota = x, [], 0, None
        # What every turn adds to x, once an angle was found.
        self.periodo = 0

    def anota(self, nombre, izquierda, derecha):
        if self.periodo and isinstance(derecha, sp.Basic):
            vueltas = sp.Abs(self.periodo * sp.diff(izquierda, self.x)) * sp.Symbol("n")
            derecha = _con_vueltas(derecha, vueltas, a_latex)
        self.pasos.append(paso(nombre, igual(izquierda, derecha)))

    def ramifica(self, casos, sigue):
        """Each case on its own. Those that still need work are announced, so that their lines can be told apart."""
        self.ramas += len(casos)
        if self.ramas > _MAX_RAMAS:
            raise _NoSale
        salida = []
        for caso in casos:
            if sigue is _aisla and len(casos) > 1 and caso[0] != self.x:
                self.anota("Uno de los casos" if caso is casos[0] else "El otro caso" if len(casos) == 2 else "Otro caso", *caso[:2])
            salida.extend(sigue(*caso))
        return salida


def _veces(e, x):
    return sum(1 for nodo in sp.preorder_traversal(e) if nodo == x)


def _aisla(izquierda, derecha, p):
    """The solutions of left = right, each a value and its period."""
    x = p.x
    if derecha.has(x) and not izquierda.has(x):
        izquierda, derecha = derecha, izquierda
        p.anota("Se cambian los lados", izquierda, derecha)
    if derecha.has(x) or _veces(izquierda, x) > 1:
        return _junta_letras(izquierda, derecha, p)
    while izquierda != x:
        if (base := _base_de_logaritmo(izquierda, x)) is not None:
            return _deshace_logaritmo(izquierda, derecha, base, p)
        if izquierda.is_Add or izquierda.is_Mul:
            izquierda, derecha = _quita(izquierda, derecha, p)
        else:
            return _deshace(izquierda, derecha, p)
    return [(derecha, 0)]


def _base_de_logaritmo(e, x):
    """The base b when e is k·ln u/ln b with the letter only in u."""
    dentro = [f for f in sp.Mul.make_args(e) if f.has(x)]
    bases = [f.base.args[0] for f in sp.Mul.make_args(e) if f.is_Pow and f.exp == -1 and isinstance(f.base, sp.log)]
    return bases[0] if len(dentro) == 1 and isinstance(dentro[0], sp.log) and len(bases) == 1 else None


def _deshace_logaritmo(izquierda, derecha, base, p):
    logaritmo = next(f for f in sp.Mul.make_args(izquierda) if f.has(p.x))
    factor = izquierda / logaritmo * sp.log(base)
    if factor != 1:
        derecha = corta(derecha / factor)
        p.anota(_nombre_division(factor), logaritmo / sp.log(base), derecha)
    derecha = base**derecha
    p.anota("Definición de logaritmo: la base elevada al otro lado", logaritmo.args[0], derecha)
    return _aisla(logaritmo.args[0], derecha, p)


def _nombre_division(fuera):
    if fuera == -1:
        return "Se cambia el signo de los dos lados"
    arriba, abajo = sp.fraction(fuera)
    if arriba == 1:
        return f"Se multiplica por {legible(abajo)} en los dos lados"
    return f"Se divide entre {legible(fuera)} en los dos lados"


def _quita(izquierda, derecha, p):
    """Takes away what is added to the letter or multiplies it."""
    fuera, dentro = izquierda.as_independent(p.x, as_Add=izquierda.is_Add)
    if izquierda.is_Add:
        resta = not fuera.could_extract_minus_sign()
        nombre = f"Se {'resta' if resta else 'suma'} {legible(fuera if resta else -fuera)} en los dos lados"
        izquierda, derecha = dentro, derecha - fuera
    else:
        arriba, abajo = sp.fraction(dentro)
        if abajo.has(p.x) and not arriba.has(p.x):
            # k/f = d turns into f = k/d.
            if es_cero(derecha):
                raise _NoSale
            izquierda, derecha = abajo, corta(fuera * arriba / derecha)
            p.anota("La letra está en el denominador: se invierten los dos lados", izquierda, derecha)
            return izquierda, derecha
        nombre = _nombre_division(fuera)
        izquierda, derecha = dentro, derecha / fuera
    derecha = corta(derecha)
    p.anota(nombre, izquierda, derecha)
    return izquierda, derecha


def _deshace(izquierda, derecha, p):
    """Undoes the outermost function or power."""
    if izquierda.is_Pow:
        return _deshace_potencia(izquierda, derecha, p)
    dentro = izquierda.args[0]
    clase = izquierda.func
    if clase is sp.Abs:
        if derecha.is_negative:
            return []
        p.anota("El valor absoluto deja dos casos", f"{a_latex(dentro)}", f"\\pm {entre_parentesis(derecha)}")
        return p.ramifica([(dentro, derecha, p)] + ([(dentro, -derecha, p)] if derecha != 0 else []), _aisla)
    if clase in (sp.sin, sp.cos, sp.tan):
        return _deshace_trig(clase, dentro, derecha, p)
    if clase in _INVERSAS and len(izquierda.args) == 1:
        inversa, nombre = _INVERSAS[clase]
        if clase is sp.exp and derecha.is_nonpositive:
            return []
        derecha = corta(inversa(derecha))
        p.anota(nombre, dentro, derecha)
        return _aisla(dentro, derecha, p)
    raise _NoSale


def _deshace_trig(clase, dentro, derecha, p):
    """The angles of one turn; with numbers, all of them."""
    if derecha.is_number and clase is not sp.tan and abs(numero(derecha) or 0) > 1:
        return []
    arco = {sp.sin: sp.asin, sp.cos: sp.acos, sp.tan: sp.atan}[clase](derecha)
    nombre = {sp.sin: "el arcoseno", sp.cos: "el arcocoseno", sp.tan: "la arcotangente"}[clase]
    otro = {sp.sin: sp.pi - arco, sp.cos: -arco, sp.tan: arco}[clase]
    periodo = sp.pi if clase is sp.tan else 2 * sp.pi
    if not derecha.is_number:
        p.nota = f"Se da el ángulo principal, el que da la calculadora."
        p.anota(f"Se toma {nombre} en los dos lados", dentro, arco)
        return _aisla(dentro, arco, p)
    angulos = [arco] if any(es_cero(arco - otro + k * periodo) for k in (-1, 0, 1)) else [arco, otro]
    angulos = sorted([a + periodo if a.is_negative else a for a in angulos], key=numero)
    vueltas = periodo * sp.Symbol("n")
    p.pasos.append(paso(f"Se toma {nombre}, y se añaden {'las medias vueltas' if clase is sp.tan else 'las vueltas'}",
                        ",\\quad ".join(igual(dentro, _con_vueltas(a, vueltas, a_latex)) for a in angulos)))  # fmt: skip
    if dentro == p.x:
        return [(a, periodo) for a in angulos]
    pendiente = sp.diff(dentro, p.x)
    if pendiente.has(p.x):
        raise _NoSale
    periodo = abs(periodo / pendiente) if pendiente.is_number else sp.Abs(periodo / pendiente)
    p.periodo = periodo if pendiente.is_number else 0
    halladas = p.ramifica([(dentro, a, p) for a in angulos], _aisla)
    p.periodo = 0
    return [(v, periodo) for v, _ in halladas]


def _deshace_potencia(izquierda, derecha, p):
    base, exponente = izquierda.args
    if exponente.has(p.x):
        if base.has(p.x):
            raise _NoSale
        if derecha.is_nonpositive and base.is_positive:
            return []
        derecha = corta(sp.log(derecha) / sp.log(base) if base != sp.E else sp.log(derecha))
        derecha = mas_corta(derecha, sp.simplify(derecha))
        p.anota(f"Se toman logaritmos en base {legible(base)}" if base != sp.E else "Se toman logaritmos", exponente, derecha)
        return _aisla(exponente, derecha, p)
    if exponente.is_Rational and exponente < 0:
        if derecha == 0:
            return []
        p.anota("Se invierten los dos lados", base**-exponente, corta(1 / derecha))
        return _aisla(base**-exponente, corta(1 / derecha), p)
    if exponente.is_Integer and exponente > 1:
        return _deshace_entera(base, int(exponente), derecha, p)
    if exponente.is_Rational and exponente.p in (1, -1) and exponente.q > 1:
        if derecha.is_negative and exponente.q % 2 == 0:
            return []
        derecha = sp.expand(derecha ** (exponente.q * exponente.p)) if derecha.is_number else derecha ** (exponente.q * exponente.p)
        p.anota(f"Se eleva a {exponente.q} en los dos lados", base, derecha)
        return _aisla(base, derecha, p)
    derecha = corta(derecha ** (1 / exponente))
    p.anota(f"Se eleva a {legible(1 / exponente)} en los dos lados", base, derecha)
    return _aisla(base, derecha, p)


def _raiz_de(valor, n):
    """√ of a quotient, with the squares taken out."""
    raiz = sp.root(valor, n)
    return mas_corta(raiz, sp.root(sp.factor(valor), n)) if valor.free_symbols else sp.sqrtdenest(raiz)


def _deshace_entera(base, n, derecha, p):
    nombre = "cuadrada" if n == 2 else "cúbica" if n == 3 else f"de índice {n}"
    if n % 2:
        valor = -_raiz_de(-derecha, n) if derecha.is_negative else _raiz_de(derecha, n)
        p.anota(f"Raíz {nombre} en los dos lados", base, valor)
        return _aisla(base, valor, p)
    if derecha.is_negative:
        p.pasos.append(paso(PAR_NEGATIVA, igual(base**n, derecha)))
        return []
    valor = _raiz_de(derecha, n)
    if valor == 0:
        p.anota(f"Raíz {nombre} en los dos lados", base, valor)
        return _aisla(base, valor, p)
    p.anota(f"Raíz {nombre} en los dos lados: vale con los dos signos", base, f"\\pm {entre_parentesis(valor)}")
    return p.ramifica([(base, -valor, p), (base, valor, p)], _aisla)
