"""Systems of equations: by elimination, by determinants, by the inverse matrix, and those that are not linear."""


def _leido(t):
    """The equations as expressions equal to zero, how they were written, and the unknowns."""
    supuestos = {"real": True} if t.get("reales") else {}
    pares = []
    for renglon in renglones(t.get("ecuaciones") or t.get("expresion")):
        par, ademas = par_efectuado(lados(renglon, t, **supuestos))
        pares += [par, *(otro for otro in ademas if not any(es_cero(a - b - otro[0] + otro[1]) or es_cero(a - b + otro[0] - otro[1]) for a, b in [par, *pares]))]
    if not pares:
        raise Falla("Escribe las ecuaciones, una en cada renglón.")
    if supuestos:
        # x + yi = 2 + 3i: the real parts are the same, and so are the imaginary ones
        pares = [par for a, b in pares for par in zip(a.as_real_imag(), b.as_real_imag(), strict=True)]
    incognitas = variables(t, **supuestos)
    if not incognitas:
        letras = set().union(*[a.free_symbols | b.free_symbols for a, b in pares])
        incognitas = sorted(letras, key=lambda s: s.name)
    if not incognitas:
        raise Falla("Las ecuaciones no tienen incógnitas.")
    return pares, incognitas


def _llave(filas):
    return "\\begin{cases} " + " \\\\ ".join(filas) + " \\end{cases}"


def enllave(pares):
    """Equations one below the other."""
    return _llave([igual(a, b) for a, b in pares]) if len(pares) > 1 else igual(*pares[0])


def _enunciado(pares):
    return paso("Sistema", _llave([igual(a, b) for a, b in pares]))


def _sin_numeros_largos(pares):
    """tan 42° as 0.9004: the exact sums of such numbers take the engine minutes, and no pupil could read them."""

    def es_largo(u):
        return u.is_number and (u.has(sp.sin, sp.cos, sp.tan) or u.count_ops() > 12)

    def en_decimales(e):
        if e.is_number:
            return e if e.is_Rational else e.evalf(17)
        return e.func(*map(en_decimales, e.args)) if e.args else e

    if not any(es_largo(u) for par in pares for lado in par for u in sp.preorder_traversal(lado)):
        return pares
    return [(en_decimales(a), en_decimales(b)) for a, b in pares]


def _lineal(pares, incognitas):
    """Coefficients and constants, or None when some equation is not linear."""
    ecuaciones = [sp.expand(a - b) for a, b in pares]
    if not all(e.is_polynomial(*incognitas) and sp.Poly(e, *incognitas).total_degree() <= 1 for e in ecuaciones):
        return None
    return sp.linear_eq_to_matrix(ecuaciones, incognitas)


def responde_sistema(incognitas, lista, pasos, nota=None, **campos):
    """Each solution gives a value to every unknown that was asked for, and is said once."""
    vistas = [{s: solucion.get(s, s) for s in incognitas} for solucion in lista]
    lista = [s for k, s in enumerate(vistas) if s not in vistas[:k]]

    def escribe(solucion, con):
        def una(s, v):
            if s == v:
                return f"{con(s)} \\in \\mathbb{{R}}" if con is a_latex else f"{con(s)} libre"
            return f"{con(s)} {'≈' if con is a_texto and _aprox(v) else '\\approx' if _aprox(v) else '='} {con(v)}"

        return [una(s, v) for s, v in solucion.items()]

    latex = [",\\; ".join(escribe(s, a_latex)) for s in lista]
    numerada = [f"{k + 1})\\; {fila}" for k, fila in enumerate(latex)] if len(lista) > 1 else latex
    return bien(
        "\\begin{array}{l} " + " \\\\ ".join(numerada) + " \\end{array}" if len(lista) > 1 else latex[0],
        "; ".join(", ".join(escribe(s, a_texto)) for s in lista),
        pasos,
        soluciones=[{s.name: numero(v) for s, v in solucion.items()} for solucion in lista],
        exactas=[{s.name: a_exacta(v) for s, v in solucion.items()} for solucion in lista],
        nota=nota,
        **campos,
    )


def _aprox(valor):
    return isinstance(valor, sp.Float) and not ESTILO["decimal"]


def _sin_solucion_sistema(pasos, nota):
    return bien("\\text{sin solución}", "sin solución", pasos, soluciones=[], exactas=[], nota=nota)


def contradictorio(pasos):
    return _sin_solucion_sistema(pasos, "Las ecuaciones se contradicen: el sistema es incompatible.")


def nota_de_libres(libres):
    """What is said of the unknowns that nothing fixes."""
    return f"Hay infinitas soluciones: {', '.join(legible(s) for s in libres)} puede valer lo que se quiera." if libres else None


def _sobran_iguales(A, b, incognitas):
    """More equations than unknowns, whose numbers were rounded on their way here: the solution that they share."""
    if A.rows <= A.cols or A.free_symbols or b.free_symbols:
        return None
    solucion = next(iter(sp.linsolve((A.T * A, A.T * b), *incognitas)), None)
    cumple = solucion and not set(solucion) & set(incognitas) and all(es_cero(sp.Add(*[c * v for c, v in zip(A.row(k), solucion, strict=True)], -b[k], evaluate=False)) for k in range(A.rows))
    return solucion if cumple else None


def resuelve_lineal(A, b, incognitas, pasos):
    solucion = next(iter(sp.linsolve((A, b), *incognitas)), None) or _sobran_iguales(A, b, incognitas)
    if solucion is None:
        return _si_se_cumple(A, b, incognitas, pasos)
    valores = {s: corta(v) for s, v in zip(incognitas, solucion, strict=True)}
    nota = nota_de_libres([s for s, v in valores.items() if v == s])
    campos = {"nota": nota} if nota else explora(8, _discusion, A, b, incognitas, pasos) or {}
    return responde_sistema(incognitas, [valores], pasos, **campos)


def _si_se_cumple(A, b, incognitas, pasos):
    """x + y = a, x + y = b: without a solution in general, but with them where a = b."""
    restos = [sp.factor(sum(n.multiply_elementwise(b))) for n in A.T.nullspace()]
    restos = [r for r in restos if r != 0]
    if any(not r.free_symbols for r in restos):
        return contradictorio(pasos)
    condicion = " y ".join(f"{legible(r)} = 0" for r in restos)
    pasos.append(paso("Solo hay soluciones si se cumple", ",\\; ".join(igual(r, 0) for r in restos)))
    return bien(f"\\text{{solo hay soluciones si }} {',\\; '.join(igual(r, 0) for r in restos)}", f"solo hay soluciones si {condicion}", pasos, soluciones=[], exactas=[])


def casos_de_parametro(expresiones):
    """The values of the one other letter for which some of these expressions is 0."""
    letras = set().union(*[e.free_symbols for e in expresiones])
    if len(letras) != 1:
        return None, []
    m = letras.pop()
    valores = {v for e in expresiones if e.has(m) for v, vuelta in soluciones_reales(e, m) if not vuelta}
    return m, sorted(valores, key=numero)


def _discusion(A, b, incognitas, pasos):
    """With a parameter, the values that leave the system without one solution, and what happens there."""
    if A.rows < A.cols or not A.free_symbols:
        return None
    determinante = sp.factor(A.det()) if A.rows == A.cols else menores_comunes(A, A.cols)
    m, valores = casos_de_parametro([determinante])
    if not valores:
        return None if m or not determinante.free_symbols else {"nota": f"Vale donde {legible(determinante)} no es cero."}
    cuales = "El determinante de los coeficientes se anula" if A.rows == A.cols else "Los menores de los coeficientes se anulan a la vez"
    pasos.append(paso(f"{cuales} en algunos valores", f"{igual(determinante, 0)} \\;\\Rightarrow\\; {',\\; '.join(igual(m, v) for v in valores)}"))
    frases = []
    for v in valores:
        solucion = next(iter(sp.linsolve((A.subs(m, v), b.subs(m, v)), *incognitas)), None)
        # Other letters on the right may still allow solutions: the combinations that cancel the left side say when.
        restos = {sp.factor(sum(n.multiply_elementwise(b.subs(m, v)))) for n in A.subs(m, v).T.nullspace()} - {0}
        if solucion is None and all(r.free_symbols for r in restos):
            condicion = " y ".join(f"{legible(r)} = 0" for r in sorted(restos, key=str))
            pasos.append(paso(f"Con {legible(m)} = {legible(v)}, solo hay soluciones (infinitas) si se cumple", ",\\; ".join(igual(r, 0) for r in sorted(restos, key=str))))
            frases.append(f"con {legible(m)} = {legible(v)} solo tiene solución si {condicion}")
            continue
        tipo = "incompatible: no tiene solución" if solucion is None else "compatible indeterminado: infinitas soluciones"
        escrita = "" if solucion is None else ",\\; ".join(igual(s, corta(w)) for s, w in zip(incognitas, solucion, strict=True) if s != w)
        pasos.append(paso(f"Con {legible(m)} = {legible(v)}, {tipo}", escrita))
        frases.append(f"con {legible(m)} = {legible(v)} es {tipo.split(':')[0]}")
    pasos.append(paso(f"Con otro valor de {legible(m)}, compatible determinado"))
    texto = "; ".join(frases)
    return {"nota": f"{texto[0].upper()}{texto[1:]}. Con otro valor, la solución es la de arriba.", "matiza": True}


def _sustitucion(pares, incognitas):
    """Two linear equations the school way: one letter out of the first, into the second."""
    x, y = incognitas
    (a1, b1), (a2, b2) = pares
    for letra, otra, primera, segunda in ((y, x, pares[0], pares[1]), (x, y, pares[0], pares[1]), (y, x, pares[1], pares[0]), (x, y, pares[1], pares[0])):
        if sp.expand(primera[0] - primera[1]).coeff(letra) != 0:
            break
    valor = corta(sp.solve(primera[0] - primera[1], letra)[0])
    izquierda, derecha = segunda[0].subs(letra, valor), segunda[1].subs(letra, valor)
    pasos = [paso(f"Se despeja {legible(letra)} en una ecuación", igual(letra, valor)),
             paso("Se sustituye en la otra", igual(izquierda, derecha))]  # fmt: skip
    hallada = sp.solve(izquierda - derecha, otra)
    if len(hallada) == 1 and not hallada[0].has(otra):
        pasos.append(paso(f"Se resuelve {legible(otra)}", igual(otra, hallada[0])))
        pasos.append(paso(f"Y con ella {legible(letra)}", igual(letra, corta(valor.subs(otra, hallada[0])))))
    return pasos


def _por_sustitucion(pares, incognitas):
    """One letter out of an equation where it is alone, into the other: the steps and the points, or None."""
    for k, (letra, otra) in ((k, par) for k in (0, 1) for par in (incognitas[::-1], incognitas)):
        despejable, segunda = sp.expand(pares[k][0] - pares[k][1]), pares[1 - k]
        coeficiente = sp.diff(despejable, letra)
        if coeficiente == 0 or coeficiente.free_symbols:
            continue
        valor = corta(sp.expand(letra - despejable / coeficiente))
        izquierda, derecha = (lado.subs(letra, valor) for lado in segunda)
        halladas = soluciones_reales(izquierda - derecha, otra)
        if any(vuelta for _, vuelta in halladas):
            return None
        pasos = [paso(f"Se despeja {legible(letra)} en una ecuación", igual(letra, valor)), paso("Se sustituye en la otra", igual(izquierda, derecha))]
        if halladas:
            pasos.append(paso(f"Se resuelve en {legible(otra)}", ",\\quad ".join(_una_solucion(otra, s)[0] for s in halladas)))
            pasos.append(paso(f"Y con cada una, {legible(letra)}", ",\\quad ".join(igual(letra, corta(valor.subs(otra, s))) for s, _ in halladas)))
        return pasos, [{v: corta(w) for v, w in sorted({letra: valor.subs(otra, r), otra: r}.items(), key=lambda par: incognitas.index(par[0]))} for r, _ in halladas]
    return None


def _no_lineal(pares, incognitas, pasos, vistas=None, conocidas=None):
    """
    Exact solutions that are real, checked by putting them back; else by numbers from many starts. `vistas`: the unknowns
    to be shown, some of which may be known already.
    """

    def responde(lista):
        todas = [{**(conocidas or {}), **s} for s in lista]
        return responde_sistema(vistas or incognitas, sorted(todas, key=lambda s: [numero(s.get(v, v)) or 0 for v in vistas or incognitas]), pasos)

    ecuaciones = [a - b for a, b in pares]
    con_letras = any(e.free_symbols - set(incognitas) for e in ecuaciones)
    if not con_letras and any(imposible(e) for e in ecuaciones):
        return _sin_solucion_sistema(pasos, "Ningún punto real cumple todas las ecuaciones.")
    antes = vars(BUSQUEDA).copy()
    if len(pares) == len(incognitas) == 2 and not con_letras and (hecho := intenta(8, _por_sustitucion, pares, incognitas)):
        if hecho[1] or BUSQUEDA.completa:
            pasos.extend(hecho[0])
            return responde(hecho[1]) if hecho[1] else _sin_solucion_sistema(pasos, "Ningún punto real cumple todas las ecuaciones.")
    # the next way looks at everything again
    vars(BUSQUEDA).update(antes)
    halladas = explora(12, sp.solve, ecuaciones, incognitas, dict=True)
    buenas = []
    for s in halladas or []:
        completa = {v: corta(s.get(v, v)) for v in incognitas}
        if not con_letras and any(v.has(*_SIN_ESCUELA) for v in completa.values()):
            completa = {v: sp.N(w, 17) for v, w in completa.items()}
        if all(v.is_real is not False and not v.has(sp.I) for v in completa.values()) and all(es_cero(e.subs(completa)) for e in ecuaciones):
            buenas.append(completa)
    if not buenas and not con_letras and len(ecuaciones) == len(incognitas):
        buenas = explora(12, _por_numeros, ecuaciones, incognitas) or []
    if buenas:
        return responde(buenas)
    if con_letras:
        raise no_hay("El motor no encontró soluciones de este sistema.")
    if halladas is None or not all(e.is_polynomial(*incognitas) for e in ecuaciones):
        return sin_hallar(pasos)
    return _sin_solucion_sistema(pasos, "Ningún punto real cumple todas las ecuaciones.")


def _por_numeros(ecuaciones, incognitas):
    """Newton from a grid of starting points."""
    halladas = []
    n = len(incognitas)
    jacobiana = sp.Matrix(ecuaciones).jacobian(incognitas)
    f = [funcion_real(e, *incognitas) for e in ecuaciones]
    j = [funcion_real(e, *incognitas) for e in jacobiana]
    for k in range(5**min(n, 3)):
        punto = [(-4.1, -1.3, 0.7, 2.9, 7.3)[(k // 5**(i % 3)) % 5] for i in range(n)]
        for _ in range(60):
            valores = [g(*punto) for g in f]
            paso_ = _resuelve_float([[j[i * n + c](*punto) for c in range(n)] for i in range(n)], valores)
            if paso_ is None:
                break
            punto = [p - d for p, d in zip(punto, paso_, strict=True)]
            if max(abs(d) for d in paso_) < 1e-13 * max(1.0, *map(abs, punto)):
                if all(max(abs(p - q) for p, q in zip(punto, otro, strict=True)) > 1e-6 for otro in halladas):
                    halladas.append(punto)
                break
    return [{s: exacto(v) for s, v in zip(incognitas, p, strict=True)} for p in halladas]


def _resuelve_float(A, b):
    """A small linear system of floats, or None when it is singular or has no numbers."""
    filas = [[*f, c] for f, c in zip(A, b, strict=True)]
    if any(v != v for f in filas for v in f):
        return None
    n = len(filas)
    for k in range(n):
        mayor = max(range(k, n), key=lambda i: abs(filas[i][k]))
        if filas[mayor][k] == 0:
            return None
        filas[k], filas[mayor] = filas[mayor], filas[k]
        for i in range(n):
            if i != k:
                razon = filas[i][k] / filas[k][k]
                filas[i] = [u - razon * v for u, v in zip(filas[i], filas[k], strict=True)]
    return [filas[k][n] / filas[k][k] for k in range(n)]


@operacion("sistema")
def _sistema(t):
    pares, incognitas = _leido(t)
    pasos = [_enunciado(pares)]
    cuentas = _sin_numeros_largos(pares)
    if len(pares) > len(incognitas) and letras_de(pares) - set(incognitas):
        return resuelve_con_otras(t, cuentas, incognitas, pasos)
    lineal = _lineal(cuentas, incognitas)
    if lineal is None:
        return _no_lineal(pares, incognitas, pasos)
    if len(pares) == len(incognitas) == 2:
        pasos.extend(intenta(4, _sustitucion, cuentas, incognitas) or [])
    elif len(incognitas) <= 5:
        pasos.extend(gauss(sp.Matrix.hstack(*lineal), len(incognitas))[1])
    return resuelve_lineal(*lineal, incognitas, pasos)


def resuelve_juntas(pares, incognitas, pasos, vistas, conocidas):
    """What is left of a system, of whose unknowns only some are to be shown."""
    lineal = _lineal(pares, incognitas)
    solucion = lineal and next(iter(sp.linsolve(lineal, *incognitas)), None)
    if not solucion:
        return _no_lineal(pares, incognitas, pasos, vistas, conocidas)
    valores = {s: corta(v) for s, v in zip(incognitas, solucion, strict=True)}
    if len(incognitas) <= 5:
        pasos.extend(gauss(sp.Matrix.hstack(*lineal), len(incognitas))[1])
    libres = [s for s in vistas if valores.get(s) == s]
    return responde_sistema(vistas, [{**conocidas, **valores}], pasos, nota_de_libres(libres))


def ampliada(M, corte):
    """An augmented matrix with its bar."""
    columnas = "r" * corte + ("|" + "r" * (M.cols - corte) if M.cols > corte else "")
    filas = " \\\\ ".join(" & ".join(a_latex(c) for c in fila) for fila in M.tolist())
    return f"\\left[\\begin{{array}}{{{columnas}}} {filas} \\end{{array}}\\right]"


def _nombre_resta(i, k, factor):
    if factor == 0:
        return None
    signo, tamano = ("−", factor) if not factor.could_extract_minus_sign() else ("+", -factor)
    veces = "" if tamano == 1 else f"({legible(tamano)})·" if not tamano.is_Integer else f"{tamano}·"
    return f"F{i + 1} → F{i + 1} {signo} {veces}F{k + 1}"


def gauss(M, columnas):
    """Gauss-Jordan with one step for each pivot: the reduced matrix and the steps."""
    M = M.as_mutable()
    pasos, fila = [], 0
    for c in range(columnas):
        pivote = next((i for i in range(fila, M.rows) if sp.simplify(M[i, c]) != 0), None)
        if pivote is None:
            continue
        hechas = []
        if pivote != fila:
            M.row_swap(pivote, fila)
            hechas.append(f"F{fila + 1} ↔ F{pivote + 1}")
        if M[fila, c] != 1:
            entre = M[fila, c]
            divisor = legible(entre) if entre.is_Integer and entre > 0 else f"({legible(entre)})"
            hechas.append(f"F{fila + 1} → F{fila + 1} : {divisor}")
            M[fila, :] = (M[fila, :] / M[fila, c]).applyfunc(sp.simplify)
        for i in range(M.rows):
            if i != fila and M[i, c] != 0:
                hechas.append(_nombre_resta(i, fila, M[i, c]))
                M[i, :] = (M[i, :] - M[i, c] * M[fila, :]).applyfunc(sp.simplify)
        if hechas:
            pasos.append(paso(",  ".join(h for h in hechas if h), ampliada(M, columnas)))
        fila += 1
        if fila == M.rows:
            break
    return M, pasos


def _solo_lineal(t):
    pares, incognitas = _leido(t)
    lineal = _lineal(pares, incognitas)
    if lineal is None:
        raise Falla("Este método es para ecuaciones lineales: prueba con «Resolver un sistema».")
    return pares, incognitas, *lineal


@operacion("sistema_gauss")
def _sistema_gauss(t):
    pares, incognitas, A, b = _solo_lineal(t)
    M = sp.Matrix.hstack(A, b)
    pasos = [_enunciado(pares), paso("Matriz ampliada", ampliada(M, len(incognitas)))]
    return resuelve_lineal(A, b, incognitas, [*pasos, *gauss(M, len(incognitas))[1]])


def _cuadrado(A, incognitas):
    """The determinant of a system that has as many equations as unknowns and one solution."""
    if A.rows != len(incognitas):
        raise Falla("Este método necesita tantas ecuaciones como incógnitas.")
    determinante = corta(A.det())
    if determinante == 0:
        raise Falla("El determinante es 0: no hay una solución única, y este método no sirve. Prueba con Gauss.")
    return determinante


def _barras(M):
    return "\\begin{vmatrix} " + " \\\\ ".join(" & ".join(a_latex(c) for c in f) for f in M.tolist()) + " \\end{vmatrix}"


@operacion("sistema_cramer")
def _sistema_cramer(t):
    pares, incognitas, A, b = _solo_lineal(t)
    determinante = _cuadrado(A, incognitas)
    pasos = [_enunciado(pares), paso("Determinante del sistema", igual("\\Delta", _barras(A), determinante))]
    for k, s in enumerate(incognitas):
        Ak = A.as_mutable()
        Ak[:, k] = b
        propio = corta(Ak.det())
        cociente = f"\\frac{{\\Delta_{{{a_latex(s)}}}}}{{\\Delta}} = \\frac{{{a_latex(propio)}}}{{{a_latex(determinante)}}}"
        pasos.append(paso(f"Los términos independientes en la columna de {legible(s)}", igual(f"\\Delta_{{{a_latex(s)}}}", _barras(Ak), propio)))
        pasos.append(paso(f"Valor de {legible(s)}", igual(s, cociente, corta(propio / determinante))))
    return resuelve_lineal(A, b, incognitas, pasos)


@operacion("sistema_matricial")
def _sistema_matricial(t):
    pares, incognitas, A, b = _solo_lineal(t)
    pasos = [paso("A·x = b", f"{a_latex(A)} {a_latex(sp.Matrix(incognitas))} = {a_latex(b)}")]
    if A.rows == A.cols and A.det() != 0:
        inversa = A.inv().applyfunc(corta)
        pasos.append(paso("Matriz inversa", igual("A^{-1}", inversa)))
        pasos.append(paso("x = A⁻¹·b", f"{a_latex(inversa)} {a_latex(b)} = {a_latex((inversa * b).applyfunc(corta))}"))
    else:
        pasos.append(paso("A no tiene inversa: se reduce por filas"))
        pasos.extend(gauss(sp.Matrix.hstack(A, b), len(incognitas))[1])
    return resuelve_lineal(A, b, incognitas, pasos)
