"""A letter isolated the way it is done on the board: one operation on both sides at a time."""


def _comprueba(izquierda, derecha, x, halladas, pasos):
    """Leaves out the values that came in with a power, a denominator or a logarithm."""
    buenas = []
    for solucion in halladas:
        valor = solucion[0]
        if any(es_cero(valor - v) and q == solucion[1] for v, q in buenas):
            continue
        letras = (izquierda.free_symbols | derecha.free_symbols) - {x}
        if letras or vale(izquierda - derecha, x, valor):
            buenas.append(solucion)
        else:
            pasos.append(paso(f"Comprobación: {legible(x)} = {legible(valor)} no cumple la ecuación, se descarta"))
    return buenas


def lados_de(t):
    """The two sides of a task's equation: as it was typed, or as it came out of a system."""
    return t.get("_lados") or lados(t.get("expresion"), t)


def ecuacion_escrita(t):
    """The equation as it was typed."""
    partes = re.split(r"(?<![<>!=])=(?!=)", str(t.get("expresion") or ""))
    return igual(*[tal_cual({**t, "expresion": parte}) for parte in partes]) if len(partes) == 2 else None


def _sin_denominadores(izquierda, derecha, p):
    """(x − 1)/2 − (x + 2)/3 = 1 by 6. A single fraction is left for the way back."""
    e = izquierda - derecha
    if not e.is_polynomial(p.x) or e.free_symbols != {p.x} or not e.is_Add:
        return izquierda, derecha
    comun = math.lcm(*[c.q for c in sp.Poly(e, p.x).coeffs() if c.is_Rational])
    if comun == 1 or ESTILO["decimal"] or not (izquierda.is_Add or derecha.has(p.x)):
        return izquierda, derecha
    izquierda, derecha = sp.expand(izquierda * comun), sp.expand(derecha * comun)
    p.anota(f"Se multiplica todo por {comun} para quitar denominadores", izquierda, derecha)
    return izquierda, derecha


def despeja(izquierda, derecha, x, escrita=None):
    """The steps and the solutions, or None when the equation does not yield."""
    p = _Pizarra(x)
    leida = igual(izquierda, derecha)
    p.pasos.append(paso("Ecuación", escrita or leida))
    if escrita and sorted(re.sub("[ +]", "", escrita)) != sorted(re.sub("[ +]", "", leida)):
        p.pasos.append(paso("Se opera en cada lado", leida))
    originales = izquierda, derecha
    try:
        izquierda, derecha = _sin_denominadores(izquierda, derecha, p)
        halladas = en_plazo(12, _aisla, izquierda, derecha, p)
    except (_NoSale, Falla, NotImplementedError, sp.PolynomialError):
        return None
    buenas = _comprueba(*originales, x, halladas, p.pasos)
    return p.pasos, _una_familia([s for s in buenas if not _cubierta(s, buenas)]), p.nota


def _datos(t):
    """«v = 3, a = 2»: what each known letter is worth."""
    datos = {}
    for trozo in re.split(r"[,;\n]+(?=[^,;=]*=)", str(t.get("valores") or "")):
        if trozo.strip():
            nombre, _, valor = trozo.partition("=")
            if not valor.strip():
                raise Falla(f"En los datos, «{trozo.strip()}» no tiene un valor: escríbelo como a = 2.")
            datos[simbolo(nombre.strip())] = lee(valor.strip().rstrip(",;"), t)
    return datos


def _con_datos(lista, datos, x, pasos):
    """Each solution with its letters replaced by what they are worth."""
    if not datos:
        return lista
    if x in datos:
        raise Falla(f"«{legible(x)}» es la letra que se busca: no puede estar entre los datos.")
    conocidos = ",\\quad ".join(igual(s, v) for s, v in datos.items())
    pasos.append(paso("Se sustituyen los datos", conocidos))
    nuevas = [(sp.simplify(v.subs(datos)), q) for v, q in lista]
    reales = [(v, q) for v, q in nuevas if v.free_symbols or numero(v) is not None]
    if not reales:
        raise Falla("Con esos datos no sale ningún número real: revísalos.")
    return reales


def _nota_signo(lista):
    """Two solutions that differ only in their sign."""
    if len(lista) == 2 and lista[0][0].free_symbols and es_cero(lista[0][0] + lista[1][0]):
        return "Si la letra mide algo que no puede ser negativo, vale solo la solución positiva."
    return None


@operacion("despejar_super")
def _despejar_super(t):
    x = variable(t)
    izquierda, derecha, _ = lados_efectuados(t)
    datos = _datos(t)
    identidad = caso_sin_letra(t, izquierda, derecha, x, [paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha))])
    respuesta = identidad or resuelve_en_complejos(t, izquierda, derecha, x)
    if respuesta:
        return respuesta
    hecho = despeja(izquierda, derecha, x, ecuacion_escrita(t))
    if hecho is None and not datos:
        raise Falla(f"Con pasos, no se pudo despejar «{legible(x)}» en esta ecuación.")
    pasos, lista, nota = hecho or ([paso("Ecuación", ecuacion_escrita(t) or igual(izquierda, derecha))], soluciones_reales(izquierda - derecha, x), None)
    if hecho and (izquierda - derecha).free_symbols == {x} and not (izquierda - derecha).is_polynomial(x):
        lista = _completa(lista, izquierda - derecha, x, pasos)
    if not lista:
        return resuelve_ecuacion(t, pasos)
    lista = _con_datos(las_que_valen(t, x, lista, pasos), datos, x, pasos)
    return responde_soluciones(t, x, lista, pasos, izquierda, derecha, nota=nota or _nota_signo(lista))


def _completa(lista, e, x, pasos):
    """Solutions that the steps lost: the numbers of the whole line say so."""
    if any(q for _, q in lista):
        return lista
    todas = soluciones_reales(e, x)
    faltan = [s for s in todas if s[1] or all(abs(numero(s[0]) - (numero(v) or 0)) > 1e-7 * max(1, abs(numero(s[0]))) for v, _ in lista)]
    if faltan:
        pasos.append(paso("Otras soluciones, que se ven al dibujar los dos lados", ",\\quad ".join(_una_solucion(x, s)[0] for s in faltan)))
    return sorted([*lista, *faltan], key=lambda s: numero(s[0]) or 0)


def _lineas(hecho):
    """What stands on the board when it came to a solution, or told why there is no real one."""
    pasos, lista, _ = hecho or ([], [], None)
    return pasos if lista or (pasos and pasos[-1]["nombre"] in (SIN_REALES, PAR_NEGATIVA)) else None


@operacion("resolver", "despejar")
def _resolver(t):
    """By every way there is, with the steps of the board when they arrive at the same."""
    x = variable(t)
    izquierda, derecha, _ = lados_efectuados(t)
    en_complejos = resuelve_en_complejos(t, izquierda, derecha, x)
    if en_complejos:
        return en_complejos
    hecho = despeja(izquierda, derecha, x, ecuacion_escrita(t)) if izquierda.has(x) or derecha.has(x) else None
    return con_las_complejas(resuelve_ecuacion(t, _lineas(hecho)), izquierda - derecha, x)


@operacion("despejar_todas")
def _despejar_todas(t):
    izquierda, derecha = lados(t.get("expresion"), t)
    letras = sorted(izquierda.free_symbols | derecha.free_symbols, key=lambda s: (s.name.lower(), s.name))
    if not letras:
        raise Falla("La fórmula no tiene letras que despejar.")
    lineas, textos, pasos, faltan = [], [], [], []
    for x in letras[:12]:
        hecho = despeja(izquierda, derecha, x)
        lista = hecho[1] if hecho else [(s, 0) for s in _algebraicas(izquierda - derecha, x, 3)]
        if not lista:
            faltan.append(legible(x))
            continue
        escritas = [_una_solucion(x, s) for s in lista]
        lineas.append(",\\quad ".join(latex for latex, _ in escritas))
        textos.append(", ".join(texto for _, texto in escritas))
        pasos.append(paso(f"Se despeja {legible(x)}", lineas[-1]))
    if not lineas:
        raise Falla("no se pudo despejar ninguna letra de esta fórmula.")
    nota = f"No se dejó despejar: {', '.join(faltan)}." if faltan else None
    return bien("\\begin{array}{l} " + " \\\\[4pt] ".join(lineas) + " \\end{array}", "; ".join(textos), pasos, nota=nota)
