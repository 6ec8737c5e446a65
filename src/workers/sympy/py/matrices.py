"""Matrices and vectors."""


def _cuadrada(t):
    A = matriz(t)
    if A.rows != A.cols:
        raise Falla(f"Hace falta una matriz cuadrada, y esta es de {A.rows} × {A.cols}.")
    return A


def _de_matriz(rotulo, resultado, pasos=None, **campos):
    """The answer with its label, which the sheet changes for the matrix's own name."""
    resultado = resultado.applyfunc(corta) if isinstance(resultado, sp.MatrixBase) else corta(resultado)
    valor = None if isinstance(resultado, sp.MatrixBase) else numero(resultado)
    return bien(f"{rotulo} = {a_latex(resultado)}", resultado, pasos, numero=valor, latex_corto=a_latex(resultado), **campos)


def _enseña(A):
    return paso("Matriz", igual("A", A))


def _sarrus(A):
    """The six products of a 3 × 3 determinant, or the two of a 2 × 2."""
    if A.rows == 2:
        return [paso("Diagonal principal menos la otra", f"{entre_parentesis(A[0, 0])} \\cdot {entre_parentesis(A[1, 1])} - {entre_parentesis(A[0, 1])} \\cdot {entre_parentesis(A[1, 0])}")]
    if A.rows != 3:
        return []
    bajan = [A[0, k] * A[1, (k + 1) % 3] * A[2, (k + 2) % 3] for k in range(3)]
    suben = [A[2, k] * A[1, (k + 1) % 3] * A[0, (k + 2) % 3] for k in range(3)]
    return [paso("Regla de Sarrus", f"\\left({suma_latex(bajan)}\\right) - \\left({suma_latex(suben)}\\right)")]


def _triangular(A):
    """The determinant of a larger matrix by elimination: its diagonal and the swaps."""
    M, signo = A.as_mutable(), 1
    for c in range(M.rows):
        pivote = next((i for i in range(c, M.rows) if sp.simplify(M[i, c]) != 0), None)
        if pivote is None:
            return []
        if pivote != c:
            M.row_swap(pivote, c)
            signo = -signo
        for i in range(c + 1, M.rows):
            M[i, :] = (M[i, :] - M[i, c] / M[c, c] * M[c, :]).applyfunc(corta)
    diagonal = " \\cdot ".join(entre_parentesis(M[k, k]) for k in range(M.rows))
    return [paso("Por eliminación, triangular" + (" (con un cambio de signo por cada cambio de filas)" if signo < 0 else ""), M),
            paso("El producto de su diagonal", f"{'-' if signo < 0 else ''}{diagonal}")]  # fmt: skip


@operacion("mat_determinante")
def _mat_determinante(t):
    A = _cuadrada(t)
    valor = en_plazo(15, A.det)
    pasos = [_enseña(A), *(_sarrus(A) if A.rows <= 3 else intenta(4, _triangular, A) or [] if A.rows <= 6 else [])]
    return _de_matriz("\\det A", valor, [*pasos, paso("Determinante", corta(valor))])


@operacion("mat_traza")
def _mat_traza(t):
    A = _cuadrada(t)
    return _de_matriz("\\operatorname{tr} A", A.trace(), [_enseña(A), paso("Suma de la diagonal", suma_latex([A[k, k] for k in range(A.rows)]))])


@operacion("mat_transpuesta")
def _mat_transpuesta(t):
    A = matriz(t)
    return _de_matriz("A^{T}", A.T, [_enseña(A), paso("Las filas pasan a ser columnas", A.T)])


@operacion("mat_inversa")
def _mat_inversa(t):
    A = _cuadrada(t)
    if A.det() == 0:
        raise Falla("La matriz no tiene inversa: su determinante es 0.")
    n = A.rows
    pasos = [_enseña(A)]
    if n <= 5:
        ampliada_ = sp.Matrix.hstack(A, sp.eye(n))
        pasos.append(paso("Al lado, la identidad", ampliada(ampliada_, n)))
        pasos.extend(intenta(6, gauss, ampliada_, n)[1])
    pasos.append(paso("A la derecha queda la inversa"))
    if not A.free_symbols:
        return _de_matriz("A^{-1}", en_plazo(15, A.inv), pasos)
    # With letters: the determinant once, in front of the adjugate.
    determinante, adjunta = mas_corta(sp.expand(A.det()), sp.factor(A.det())), A.adjugate().applyfunc(corta)
    latex = f"\\frac{{1}}{{{a_latex(determinante)}}} {a_latex(adjunta)}"
    return bien(f"A^{{-1}} = {latex}", (adjunta / determinante).applyfunc(corta), pasos, latex_corto=latex, nota=f"Vale donde {legible(determinante)} no es cero.")


@operacion("mat_rango")
def _mat_rango(t):
    A = matriz(t)
    reducida, pasos = gauss(A, A.cols)
    rango = sum(1 for k in range(A.rows) if any(c != 0 for c in reducida.row(k)))
    especiales = explora(8, _rangos_especiales, A, rango) if A.free_symbols else None
    nota = f"Salvo {'; '.join(f'con {legible(m)} = {legible(v)}, que es {r}' for m, v, r in especiales)}." if especiales else None
    if len(A.free_symbols) > 1:
        comun = explora(8, menores_comunes, A, rango)
        nota = f"Salvo donde {legible(comun)} = 0: ahí es menor." if comun is not None and comun.free_symbols else None
    pasos = [_enseña(A), *pasos, paso("Filas que no son de ceros", str(rango))]
    if especiales:
        pasos.append(paso("El rango baja donde se anulan los menores", ",\\quad ".join(f"{igual(m, v)}:\\; {r}" for m, v, r in especiales)))
    return _de_matriz("\\operatorname{rango} A", sp.Integer(rango), pasos, nota=nota, matiza=nota is not None)


def menores_comunes(A, rango):
    """Where it is 0, every minor of that size is, and the rank is less."""
    from itertools import combinations

    menores = [sp.factor(A.extract(list(f), list(c)).det()) for f in combinations(range(A.rows), rango) for c in combinations(range(A.cols), rango)]
    return sp.gcd_list([d for d in menores if d != 0])


def _rangos_especiales(A, rango):
    """The values of a parameter at which the rank is less."""
    m, valores = casos_de_parametro([menores_comunes(A, rango)])
    return [(m, v, A.subs(m, v).applyfunc(sp.simplify).rank()) for v in valores]


@operacion("mat_rref")
def _mat_rref(t):
    A = matriz(t)
    reducida, pasos = gauss(A, A.cols)
    return _de_matriz("\\operatorname{rref} A", reducida, [_enseña(A), *pasos])


def _menores(A):
    return sp.Matrix(A.rows, A.cols, lambda i, j: A.minor(i, j))


@operacion("mat_menores")
def _mat_menores(t):
    A = _cuadrada(t)
    return _de_matriz("\\operatorname{menores} A", _menores(A), [_enseña(A), paso("Cada menor: el determinante sin esa fila ni esa columna", _menores(A))])


@operacion("mat_cofactores")
def _mat_cofactores(t):
    A = _cuadrada(t)
    pasos = [_enseña(A), paso("Menores", _menores(A)), paso("Con signos alternos, + − + …", A.cofactor_matrix())]
    return _de_matriz("\\operatorname{cof} A", A.cofactor_matrix(), pasos)


@operacion("mat_adjunta")
def _mat_adjunta(t):
    A = _cuadrada(t)
    pasos = [_enseña(A), paso("Cofactores", A.cofactor_matrix()), paso("La adjunta es su transpuesta", A.adjugate())]
    return _de_matriz("\\operatorname{adj} A", A.adjugate(), pasos)


@operacion("mat_nucleo")
def _mat_nucleo(t):
    A = matriz(t)
    _, pasos = gauss(A, A.cols)
    base = A.nullspace(simplify=True)
    if not base:
        return bien("\\ker A = \\{\\vec{0}\\}", "solo el vector 0", [_enseña(A), *pasos], nota="El núcleo tiene solo el vector cero.")
    latex = ",\\; ".join(a_latex(v.applyfunc(corta)) for v in base)
    texto = ", ".join(a_texto(v.applyfunc(corta)) for v in base)
    return bien(f"\\ker A = \\left\\langle {latex} \\right\\rangle", texto, [_enseña(A), *pasos], nota=f"Dimensión del núcleo: {len(base)}.")


@operacion("mat_laplace")
def _mat_laplace(t):
    """By the row or column with most zeros."""
    A = _cuadrada(t)
    if A.rows > 6:
        raise Falla("El desarrollo por menores se escribe hasta matrices de 6 × 6.")
    filas = [sum(c == 0 for c in A.row(i)) for i in range(A.rows)]
    columnas = [sum(c == 0 for c in A.col(j)) for j in range(A.cols)]
    por_fila = max(filas) >= max(columnas)
    k = filas.index(max(filas)) if por_fila else columnas.index(max(columnas))
    lugares = [(k, j) if por_fila else (j, k) for j in range(A.rows)]
    terminos, valores = [], []
    for i, j in lugares:
        if A[i, j] == 0:
            continue
        signo = "-" if (i + j) % 2 else "+"
        menor = A.minor_submatrix(i, j) if A.rows > 1 else sp.eye(0)
        terminos.append(f"{signo} {entre_parentesis(A[i, j])} {_barras(menor) if A.rows > 1 else ''}")
        valores.append(A[i, j] * A.cofactor(i, j))
    pasos = [
        _enseña(A),
        paso(f"Por la {'fila' if por_fila else 'columna'} {k + 1}, la que tiene más ceros" if max([*filas, *columnas]) else f"Por la fila {k + 1}", " ".join(terminos).removeprefix("+ ") or "0"),
        paso("Cada menor, calculado", suma_latex(valores)),
    ]
    return _de_matriz("\\det A", A.det(), pasos)


@operacion("lu")
def _lu(t):
    A = matriz(t)
    L, U, cambios = A.LUdecomposition()
    P = sp.eye(A.rows).permuteFwd(cambios)
    L, U = L.applyfunc(corta), U.applyfunc(corta)
    pasos = [_enseña(A)]
    if cambios:
        pasos.append(paso("Hay que cambiar filas de sitio: P·A = L·U", igual("P", P)))
    pasos.extend([paso("L: los multiplicadores de la eliminación", igual("L", L)), paso("U: la matriz escalonada", igual("U", U))])
    partes = [*([igual("P", P)] if cambios else []), igual("L", L), igual("U", U)]
    return bien(",\\quad ".join(partes), f"L = {a_texto(L)}, U = {a_texto(U)}", pasos)


def _vector(t, clave):
    texto = str(t.get(clave) or "").strip().removeprefix("(").removesuffix(")")
    if not texto:
        raise Falla(f"Falta el vector {clave}: escribe sus componentes separadas por comas.")
    valor = matriz({**t, "A": texto.replace(";", ",")})
    return valor.reshape(len(valor), 1)


def _dos_vectores(t):
    u, v = _vector(t, "u"), _vector(t, "v")
    if len(u) != len(v):
        raise Falla(f"Los dos vectores deben tener las mismas componentes: hay {len(u)} y {len(v)}.")
    return u, v


@operacion("producto_escalar")
def _producto_escalar(t):
    u, v = _dos_vectores(t)
    productos = " + ".join(f"{entre_parentesis(a)} \\cdot {entre_parentesis(b)}" for a, b in zip(u, v, strict=True))
    valor = corta(sum(a * b for a, b in zip(u, v, strict=True)))
    pasos = [paso("Componente por componente", productos)]
    if valor == 0:
        pasos.append(paso("Es 0: los vectores son perpendiculares"))
    return responde_a(t, "\\vec{u} \\cdot \\vec{v}", valor, pasos)


@operacion("producto_cruz")
def _producto_cruz(t):
    u, v = _dos_vectores(t)
    if len(u) == 2:
        u, v = (sp.Matrix([*w, 0]) for w in (u, v))
    if len(u) != 3:
        raise Falla("El producto vectorial es de vectores del espacio, con tres componentes.")
    determinante = f"\\begin{{vmatrix}} \\vec{{i}} & \\vec{{j}} & \\vec{{k}} \\\\ {' & '.join(a_latex(c) for c in u)} \\\\ {' & '.join(a_latex(c) for c in v)} \\end{{vmatrix}}"
    return responde_a(t, "\\vec{u} \\times \\vec{v}", u.cross(v).applyfunc(corta), [paso("Como determinante", determinante)], numero=None)


@operacion("ecuacion_matricial")
def _ecuacion_matricial(t):
    """A·X + B = C: each cell of both sides is an equation for the cells of X."""
    X = sp.Matrix([[simbolo(c) for c in fila.split()] for fila in t.get("celdas").splitlines()])
    izquierda, derecha = lados(t.get("expresion"), t)
    ecuaciones = [e for e in sp.expand(izquierda - derecha) if e != 0]
    if not all(e.is_polynomial(*X) and sp.Poly(e, *X).total_degree() <= 1 for e in ecuaciones):
        raise Falla("La matriz que se busca está multiplicada por sí misma: eso no se despeja con estos pasos.")
    letra = a_latex(variable(t))
    pasos = [
        paso("Cada celda de la incógnita es una letra", f"{letra} = {a_latex(X)}"),
        paso("Se igualan los dos lados, celda a celda", "\\\\ ".join(igual(e, 0) for e in ecuaciones[:9]).join(("\\begin{array}{l} ", " \\end{array}"))),
    ]
    soluciones = sp.linsolve(ecuaciones, *X)
    if not soluciones:
        return sin_solucion(pasos, "Ninguna matriz cumple la ecuación.")
    hallada = sp.Matrix(X.rows, X.cols, list(*soluciones)).applyfunc(corta)
    nota = "Hay infinitas matrices que la cumplen: las letras que quedan son números cualesquiera." if hallada.free_symbols & set(X) else None
    latex = f"{letra} = {a_latex(hallada)}"
    return bien(latex, f"{variable(t)} = {a_texto(hallada)}", [*pasos, paso("Resultado", latex)], nota=nota)
