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
    pares = [lados(r, t) for r in renglones(t.get("expresion"))]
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
    return bien(latex, ", ".join(a_texto(s) for s in soluciones), [*pasos, paso("Solución general", latex)])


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
