"""Eigenvalues, and what they are good for: a diagonal form, powers and the exponential."""


def _valores_propios(A):
    """Exact where they have a short form, else decimals; each with how often it occurs."""
    x = sp.Symbol("lamda")
    p = A.charpoly(x)
    if p.free_symbols - {x}:
        con_letras = sp.roots(p)
        return con_letras if sum(con_letras.values()) == A.rows and all(sp.count_ops(r) < 40 for r in con_letras) else None
    exactas = sp.roots(p)
    if sum(exactas.values()) == A.rows and all(sp.count_ops(r) < 20 for r in exactas):
        return dict(sorted(exactas.items(), key=lambda par: (numero(par[0]) is None, numero(par[0]) or 0)))
    return {sp.N(r, 15): 1 for r in p.nroots(n=15)}


def _caracteristico_latex(A):
    x = sp.Symbol("lamda")
    return x, A.charpoly(x).as_expr()


def _vectores_propios(A, valores):
    """A basis for each eigenvalue; by numbers when the value is one."""
    salida = []
    for valor in valores:
        M = A - valor * sp.eye(A.rows)
        if isinstance(valor, sp.Float) or valor.has(sp.Float):
            M = M.applyfunc(lambda c: sp.N(c, 15))
            base = M.nullspace(iszerofunc=lambda c: abs(sp.N(c)) < 1e-9)
        else:
            base = M.applyfunc(sp.simplify).nullspace(simplify=True)
        salida.append([_limpio(v) for v in base])
    return salida


def _limpio(v):
    """The same direction without fractions, and without roots below."""
    v = v.applyfunc(lambda c: corta(sp.radsimp(sp.expand(c))))
    fracciones = [c.q for c in v if c.is_Rational]
    return v * math.lcm(*fracciones) if len(fracciones) == len(v) and len(v) > 1 else v


@operacion("mat_propios", "propios")
def _mat_propios(t):
    A = _cuadrada(t)
    x, p = _caracteristico_latex(A)
    valores = en_plazo(15, _valores_propios, A)
    if valores is None:
        raise Falla("Los valores propios de esta matriz con letras no tienen una forma que se pueda leer: da valor a alguna letra.")
    valores = dict(sorted(valores.items(), key=lambda par: (numero(par[0]) is None, numero(par[0]) or 0)))
    pasos = [_enseña(A), paso("Polinomio característico: det(A − λI) = 0", igual(sp.factor(p), 0))]
    escritos = [f"\\lambda_{{{k + 1}}} {'\\approx' if v.has(sp.Float) and not ESTILO['decimal'] else '='} {a_latex(corta(v))}" + (f"\\ (\\times {m})" if m > 1 else "") for k, (v, m) in enumerate(valores.items())]
    pasos.append(paso("Valores propios", ",\\quad ".join(escritos)))
    partes = list(escritos)
    vectores = explora(12, _vectores_propios, A, valores) if A.rows <= 6 else None
    if vectores and all(vectores):
        partes = [f"{e}:\\; {',\\, '.join(a_latex(v) for v in base)}" for e, base in zip(escritos, vectores, strict=True)]
        pasos.append(paso("Vectores propios: (A − λI)·v = 0", ",\\quad ".join(partes)))
    return bien(",\\quad ".join(partes), ", ".join(a_texto(corta(v)) for v, m in valores.items() for _ in range(m)), pasos)


def _potencia_general(A, letra):
    """Aⁿ for every whole n."""
    n = sp.Symbol(letra, integer=True, positive=True)
    valores = intenta(4, _valores_propios, A)
    if not valores or any(v.has(sp.Float) or sp.count_ops(v) > 8 for v in valores):
        raise no_hay("Las potencias de esta matriz no tienen una fórmula que se pueda leer: sus valores propios no son números sencillos.")
    potencia = intenta(8, lambda: (A**n).applyfunc(lambda c: corta(sp.simplify(c))))
    if potencia is None or potencia.has(sp.MatPow):
        raise Falla("El motor no encontró una fórmula para todas las potencias de esta matriz.")
    primeras = ",\\quad ".join(igual(f"A^{{{k}}}", A**k) for k in (2, 3, 4))
    nota = "δ vale 1 cuando sus dos índices son iguales, y 0 si no." if potencia.has(sp.KroneckerDelta) else None
    return _de_matriz(f"A^{{{letra}}}", potencia, [_enseña(A), paso("Las primeras potencias", primeras)], nota=nota)


@operacion("mat_potencia")
def _mat_potencia(t):
    A = _cuadrada(t)
    escrito = str(t.get("n") or "").strip()
    if escrito.isalpha():
        return _potencia_general(A, escrito)
    n = entero(t, "n", 2, -200, 1000)
    if n < 0 and A.det() == 0:
        raise Falla("La matriz no tiene inversa, así que no tiene potencias negativas.")
    return _de_matriz(f"A^{{{n}}}", en_plazo(15, lambda: A**n), [_enseña(A)])


@operacion("caracteristico")
def _caracteristico(t):
    A = _cuadrada(t)
    x, p = _caracteristico_latex(A)
    pasos = [_enseña(A), paso("det(λI − A)", _barras(x * sp.eye(A.rows) - A))]
    return bien(igual("p(\\lambda)", p), p, pasos, latex_corto=a_latex(p), nota=f"Factorizado: {legible(sp.factor(p))}." if sp.factor(p) != p else None)


@operacion("diagonalizar")
def _diagonalizar(t):
    A = _cuadrada(t)
    valores = en_plazo(10, _valores_propios, A)
    if valores is None or any(v.has(sp.Float) for v in valores):
        raise Falla("Los valores propios no tienen una forma exacta corta: mira «Valores y vectores propios», que los da con decimales.")
    vectores = en_plazo(12, _vectores_propios, A, valores)
    if sum(len(b) for b in vectores) < A.rows:
        raise Falla("La matriz no es diagonalizable: le faltan vectores propios.")
    P = sp.Matrix.hstack(*[v for base in vectores for v in base])
    D = sp.diag(*[v for v, base in zip(valores, vectores, strict=True) for _ in base]).applyfunc(corta)
    inversa = P.inv().applyfunc(lambda c: corta(sp.radsimp(c)))
    pasos = [_enseña(A), paso("Valores propios, en la diagonal de D", igual("D", D)), paso("Sus vectores propios, las columnas de P", igual("P", P)),
             paso("A = P·D·P⁻¹", igual("P^{-1}", inversa))]  # fmt: skip
    return bien(f"{igual('P', P)},\\quad {igual('D', D)}", f"P = {a_texto(P)}, D = {a_texto(D)}", pasos)


def _exponencial(A):
    """Through the eigenvectors where there are enough, else through the solver's own way."""
    valores = _valores_propios(A)
    if valores and any(v.has(sp.Float) for v in valores):
        return None
    if valores:
        vectores = _vectores_propios(A, valores)
        if sum(len(b) for b in vectores) == A.rows:
            P = sp.Matrix.hstack(*[v for base in vectores for v in base])
            D = sp.diag(*[sp.exp(v) for v, base in zip(valores, vectores, strict=True) for _ in base])
            return (P * D * P.inv()).applyfunc(lambda c: corta(sp.simplify(sp.expand(c, complex=c.has(sp.I)))))
    return A.exp().applyfunc(sp.simplify)


def _exponencial_numerica(A):
    """By squaring: e^A = (e^(A/2ᵏ))^(2ᵏ)."""
    import mpmath

    return sp.Matrix(A.rows, A.cols, lambda i, j, E=mpmath.expm(mpmath.matrix(A.evalf(20).tolist())): sp.Float(mpmath.re(E[i, j]), 15))


@operacion("exp_matriz")
def _exp_matriz(t):
    A = _cuadrada(t)
    E = intenta(4, _exponencial, A)
    if E is not None and max(sp.count_ops(c) for c in E) < 16:
        return _de_matriz("e^{A}", E, [_enseña(A), paso("Definición", "e^{A} = I + A + \\frac{A^2}{2!} + \\frac{A^3}{3!} + \\cdots")])
    if A.free_symbols:
        raise no_hay("La exponencial de esta matriz con letras es demasiado larga para escribirla.")
    E = _exponencial_numerica(A)
    return bien(f"e^{{A}} \\approx {a_latex(E)}", E, [_enseña(A)], latex_corto=a_latex(E), nota="Con decimales: la forma exacta es demasiado larga.")
