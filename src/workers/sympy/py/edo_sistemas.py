"""Systems of differential equations, and the kind of a single one."""


@operacion("edo_clasificar")
def _edo_clasificar(t):
    e, izquierda, derecha, x, y = _enunciado_edo(t)
    orden = sp.ode_order(e, y)
    derivadas = [y, *[y.diff(x, k) for k in range(1, orden + 1)]]
    letras = [sp.Dummy() for _ in derivadas]
    plana = e.subs(list(zip(reversed(derivadas), reversed(letras), strict=True)))
    lineal = all(not sp.diff(plana, a, b) for a in letras for b in letras) if plana.has(*letras) else False
    homogenea = lineal and es_cero(plana.subs({s: 0 for s in letras}))
    tabla = _PRIMER_ORDEN if orden == 1 else _SUPERIOR
    hallados = (intenta(5, _formas_de, e, x, y) if orden == 1 else None) or intenta(15, sp.classify_ode, e, y) or ()
    tabla = {**tabla, **_SOLO_NOMBRE}
    tipos = list(dict.fromkeys(tabla[h] for h in hallados if h in tabla and h != "factorable"))
    rasgos = [f"de orden {orden}", "lineal" if lineal else "no lineal", *(["homogénea" if homogenea else "no homogénea"] if lineal else [])]
    pasos = [
        paso("Ecuación", igual(izquierda, derecha)),
        paso("Orden: el de la derivada más alta", str(orden)),
        paso("¿Es lineal?", f"\\text{{{'Sí: la función y sus derivadas están sueltas, sin productos entre ellas' if lineal else 'No'}}}"),
        *[paso(f"Se puede tratar como ecuación {tipo}") for tipo in tipos],
    ]
    texto = f"Ecuación diferencial {', '.join(rasgos)}"
    latex = f"\\text{{{texto}}}"
    if tipos:
        latex += f" \\\\ \\text{{Tipos: {'; '.join(tipos)}}}"
    return bien(f"\\begin{{array}}{{l}} {latex} \\end{{array}}", f"{texto}. Tipos: {'; '.join(tipos) or 'ninguno con fórmula conocida'}", pasos)


@operacion("edo_sistema")
def _edo_sistema(t):
    t["independiente"] = t.get("independiente") or "t"
    t["funciones"] = t.get("funciones") or "x y"
    ESTILO["desnuda"] = True
    v = variable(t, "independiente", "t")
    funciones = [sp.Function(n)(v) for n in _lista(t["funciones"]) if n]
    escritas = [lados(r, t) for r in renglones(t.get("expresion"))]
    condiciones = [c for c in (_como_condicion(a, b, funciones) for a, b in escritas) if c]
    pares = [(a, b) for a, b in escritas if not _como_condicion(a, b, funciones)]
    if len(pares) != len(funciones):
        raise Falla(f"Hacen falta tantas ecuaciones como funciones: hay {len(pares)} y {len(funciones)}.")
    pasos = [_enunciado(pares)]
    matriz_ = _matriz_de_sistema([a - b for a, b in pares], funciones, v)
    if matriz_ is not None:
        A, b = matriz_
        pasos.append(paso("En forma de matriz", f"\\vec{{x}}' = {a_latex(A)}\\, \\vec{{x}}" + ("" if b.is_zero_matrix else f" + {a_latex(b)}")))
        propios = intenta(4, A.eigenvals)
        if propios:
            pasos.append(paso("Valores propios", ",\\quad ".join(f"\\lambda = {a_latex(corta(r))}" for r in sorted(propios, key=lambda r: numero(r) or 0))))
    soluciones = intenta(20, sp.dsolve, [sp.Eq(a, b) for a, b in pares], funciones)
    if not soluciones or any(s.has(*_FALLIDAS) or s.lhs not in funciones for s in soluciones if isinstance(s, sp.Equality)):
        raise Falla("El motor no conoce una fórmula para la solución de este sistema: se puede calcular con números.")
    soluciones = [sp.Eq(s.lhs, _por_terminos(intenta(2, sp.simplify, s.rhs) or s.rhs), evaluate=False) for s in soluciones]
    latex = _llave([igual(s.lhs, s.rhs) for s in soluciones])
    pasos.append(paso("Solución general", latex))
    if condiciones:
        propias = set().union(*[(a - b).free_symbols for a, b in pares])
        constantes = sorted(set().union(*[s.rhs.free_symbols for s in soluciones]) - propias - {v}, key=lambda s: s.name)
        halladas, soluciones = _sistema_particular(soluciones, constantes, condiciones, v)
        latex = _llave([igual(s.lhs, s.rhs) for s in soluciones])
        pasos += [paso("Con las condiciones iniciales", ",\\quad ".join(igual(c, k) for c, k in halladas.items())), paso("Solución", latex)]
    return bien(latex, ", ".join(a_texto(s) for s in soluciones), pasos)


def _como_condicion(izquierda, derecha, funciones):
    """x(0) = 1 and x′(0) = 2 among the equations: the function, the order, the point and the value."""
    orden, punto, funcion = 0, None, izquierda
    if isinstance(izquierda, sp.Subs) and isinstance(izquierda.expr, sp.Derivative):
        orden, punto, funcion = sum(n for _, n in izquierda.expr.variable_count), izquierda.point[0], izquierda.expr.expr
    elif isinstance(izquierda, AppliedUndef) and izquierda not in funciones:
        punto = izquierda.args[0]
    cual = next((f for f in funciones if isinstance(funcion, AppliedUndef) and f.func == funcion.func), None)
    return None if punto is None or cual is None else (cual, orden, punto, derecha)


def _sistema_particular(soluciones, constantes, condiciones, v):
    """The constants that the conditions fix, and the functions with them."""
    valor = {s.lhs: s.rhs for s in soluciones}
    ecuaciones = [sp.diff(valor[f], v, n).subs(v, p) - dado for f, n, p, dado in condiciones]
    halladas = next(iter(intenta(8, sp.solve, ecuaciones, constantes, dict=True) or []), None)
    if halladas is None:
        raise no_hay("Ninguna solución del sistema cumple esas condiciones iniciales.")
    halladas = {c: corta(intenta(1, sp.simplify, k) or k) for c, k in halladas.items()}
    particulares = [s.rhs.subs(halladas) for s in soluciones]
    return halladas, [sp.Eq(s.lhs, intenta(2, _ordenada, p) or p, evaluate=False) for s, p in zip(soluciones, particulares, strict=True)]


def _matriz_de_sistema(ecuaciones, funciones, v):
    """x′ = A·x + b of a linear system of first order, or None."""
    derivadas = [f.diff(v) for f in funciones]
    letras = [sp.Dummy(str(f.func)) for f in funciones]
    despejadas = sp.solve(ecuaciones, derivadas, dict=True)
    if len(despejadas) != 1 or any(d not in despejadas[0] for d in derivadas):
        return None
    derechas = [despejadas[0][d].subs(dict(zip(funciones, letras, strict=True))) for d in derivadas]
    A = sp.Matrix(derechas).jacobian(letras)
    if A.has(v, *letras):
        return None
    return A, sp.Matrix([sp.expand(d).subs({s: 0 for s in letras}) for d in derechas])
