"""What the fields of a task hold: equations, names, whole numbers, matrices; and the operators of vector fields."""


def lados(texto, t, **supuestos):
    """The two sides of an equation; without "=" the right one is zero."""
    partes = re.split(r"(?<![<>!=])=(?!=)", str(texto or ""))
    if len(partes) > 2:
        raise Falla("La ecuación tiene más de un signo «=».")
    izquierda = lee(partes[0], t, **supuestos)
    if isinstance(izquierda, sp.Equality) and len(partes) == 1:
        return izquierda.lhs, izquierda.rhs
    return izquierda, (lee(partes[1], t, **supuestos) if len(partes) == 2 else sp.Integer(0))


def variable(t, clave="variable", omision="x", **supuestos):
    """The symbol that a field of the task names."""
    return simbolo((t.get(clave) or omision).strip(), **supuestos)


def variables(t, clave="variables", **supuestos):
    """The symbols that a field of the task lists."""
    return [simbolo(n, **supuestos) for n in _lista(t.get(clave)) if n]


def renglones(texto):
    """The lines of a field with one expression in each; ";" separates them too."""
    return [r.strip() for r in re.split(r"[\n;]+", str(texto or "")) if r.strip()]


def entero(t, clave, omision, minimo, maximo):
    """A whole number of the task, within what can be worked out."""
    crudo = t.get(clave)
    if crudo is None or str(crudo).strip() == "":
        return omision
    valor = lee(crudo, {})
    if not valor.is_integer:
        raise Falla(f"«{crudo}» tiene que ser un número entero.")
    if not minimo <= valor <= maximo:
        raise Falla(f"Ese número tiene que estar entre {minimo} y {maximo}.")
    return int(valor)


def matriz(t, clave="A"):
    """A matrix written as Matrix([[…]]), [[…]] or «1, 2; 3, 4»."""
    texto = str(t.get(clave) or "").strip()
    if not texto:
        raise Falla("Falta la matriz: escríbela por filas, como 1, 2; 3, 4.")
    if ";" in texto or "\n" in texto:
        texto = texto.removeprefix("[").removesuffix("]").replace("\n", ";")
    if "," not in texto and re.fullmatch(r"[\s\d.;/+-]+", texto):
        # Numbers by blanks: 1 2; 3 4.
        texto = ";".join(",".join(fila.split()) for fila in texto.split(";"))
    if not texto.startswith(("Matrix", "[")):
        texto = "[" + ",".join(f"[{fila}]" for fila in texto.split(";") if fila.strip()) + "]"
    valor = lee(texto, t)
    if isinstance(valor, sp.MatrixBase):
        return valor
    filas = [list(f) if isinstance(f, (list, tuple, sp.Tuple)) else [f] for f in valor]
    if len({len(f) for f in filas}) != 1:
        raise Falla("Las filas de la matriz no tienen todas el mismo número de elementos.")
    return sp.Matrix(filas)


def _componentes(campo):
    partes = campo if isinstance(campo, (list, tuple, sp.Tuple, sp.MatrixBase)) else [campo]
    return [sp.sympify(c) for c in partes]


def _ejes(expresiones):
    """x, y, z in this order; other letters are constants when one of them occurs."""
    libres = set().union(*[e.free_symbols for e in expresiones])
    ejes = [simbolo(n) for n in "xyz"]
    if libres & set(ejes):
        return ejes
    return sorted(libres, key=lambda s: s.name)


def _grad(f):
    ejes = _ejes([f])
    usados = [v for v in ejes if v in f.free_symbols] or ejes
    ultimo = ejes.index(usados[-1]) if ejes else 0
    return sp.Matrix([sp.diff(f, v) for v in ejes[: max(2, ultimo + 1)]])


def _div(campo):
    partes = _componentes(campo)
    return sum((sp.diff(c, v) for c, v in zip(partes, _ejes(partes), strict=False)), sp.Integer(0))


def _rot(campo):
    partes = _componentes(campo)
    if len(partes) == 2:
        partes.append(sp.Integer(0))
    if len(partes) != 3:
        raise Falla("El rotacional es de un campo con tres componentes.")
    x, y, z = (simbolo(n) for n in "xyz")
    p, q, r = partes
    return sp.Matrix([r.diff(y) - q.diff(z), p.diff(z) - r.diff(x), q.diff(x) - p.diff(y)])


def _lap(f):
    if isinstance(f, (sp.MatrixBase, sp.Tuple, list, tuple)):
        return sp.Matrix([_lap(c) for c in _componentes(f)])
    return sum((sp.diff(f, v, 2) for v in _ejes([f])), sp.Integer(0))


FUNCIONES.update({"_grad": _grad, "_div": _div, "_rot": _rot, "_lap": _lap})
