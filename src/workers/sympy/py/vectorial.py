"""Fields and functions of several variables."""


def _ejes_de(t, e):
    """The variables of the task, or the letters of the expression: x, y, z first."""
    letras = variables(t)
    if letras:
        return letras
    libres = sorted(e.free_symbols, key=lambda s: s.name)
    propias = [s for s in libres if s.name in "xyz"]
    return propias or libres or [simbolo("x")]


def _campo(t):
    """The components of a field, written by commas, as a list or as a column, and its variables."""
    leido = lee(str(t.get("expresion") or ""), t)
    partes = list(leido) if isinstance(leido, (sp.Tuple, sp.MatrixBase)) else [leido]
    return [efectua(p) for p in partes], _ejes_de(t, sp.Tuple(*partes))


def _parcial(f, v):
    return f"\\frac{{\\partial}}{{\\partial {a_latex(v)}}} {entre_parentesis(f)}"


def _pasos_parciales(f, ejes):
    return [paso(f"Derivada respecto de {legible(v)}", igual(_parcial(f, v), deriva(f, v))) for v in ejes]


def _de_campo(t, pregunta, resultado, pasos):
    return responde_a(t, pregunta, resultado, pasos, numero=None if isinstance(resultado, sp.MatrixBase) else numero(resultado))


@operacion("gradiente")
def _gradiente(t):
    f = expresion(t)
    ejes = _ejes_de(t, f)
    return _de_campo(t, "\\nabla f", sp.Matrix([deriva(f, v) for v in ejes]), [paso("Función", igual("f", f)), *_pasos_parciales(f, ejes)])


@operacion("laplaciano")
def _laplaciano(t):
    f = expresion(t)
    ejes = _ejes_de(t, f)
    segundas = [paso(f"Segunda derivada respecto de {legible(v)}", deriva(f, v, 2)) for v in ejes]
    return _de_campo(t, "\\nabla^2 f", simplifica(sum(sp.diff(f, v, 2) for v in ejes)), [paso("Función", igual("f", f)), *segundas])


@operacion("hessiana")
def _hessiana(t):
    f = expresion(t)
    ejes = _ejes_de(t, f)
    H = sp.hessian(f, ejes).applyfunc(simplifica)
    pasos = [paso("Función", igual("f", f)), paso("Primeras derivadas", sp.Matrix([deriva(f, v) for v in ejes]))]
    return _de_campo(t, "H f", H, [*pasos, paso("Cada una, derivada respecto de cada letra", H)])


@operacion("divergencia")
def _divergencia(t):
    campo, ejes = _campo(t)
    if len(campo) != len(ejes):
        ejes = [simbolo(n) for n in "xyz"][: len(campo)] if len(campo) <= 3 and not variables(t) else ejes
    if len(campo) != len(ejes):
        raise Falla(f"El campo tiene {len(campo)} componentes y hay {len(ejes)} variables: hacen falta las mismas.")
    pasos = [paso("Campo", igual("\\vec{F}", sp.Matrix(campo)))]
    pasos.extend(paso(f"Componente {k + 1}, respecto de {legible(v)}", igual(_parcial(c, v), deriva(c, v))) for k, (c, v) in enumerate(zip(campo, ejes, strict=True)))
    return _de_campo(t, "\\nabla \\cdot \\vec{F}", simplifica(sum(sp.diff(c, v) for c, v in zip(campo, ejes, strict=True))), pasos)


@operacion("rotacional")
def _rotacional(t):
    campo, ejes = _campo(t)
    campo = [*campo, sp.Integer(0)] if len(campo) == 2 else campo
    if len(campo) != 3:
        raise Falla("El rotacional es de un campo con tres componentes (o dos, en el plano).")
    ejes = ejes if len(ejes) == 3 else [simbolo(n) for n in "xyz"]
    (p, q, r), (x, y, z) = campo, ejes
    rotacional = sp.Matrix([r.diff(y) - q.diff(z), p.diff(z) - r.diff(x), q.diff(x) - p.diff(y)]).applyfunc(simplifica)
    fila = " & ".join(f"\\frac{{\\partial}}{{\\partial {a_latex(v)}}}" for v in ejes)
    determinante = f"\\begin{{vmatrix}} \\vec{{i}} & \\vec{{j}} & \\vec{{k}} \\\\ {fila} \\\\ {' & '.join(a_latex(c) for c in campo)} \\end{{vmatrix}}"
    pasos = [paso("Campo", igual("\\vec{F}", sp.Matrix(campo))), paso("Como determinante", determinante)]
    if rotacional.is_zero_matrix:
        pasos.append(paso("Es 0: el campo es conservativo"))
    return _de_campo(t, "\\nabla \\times \\vec{F}", rotacional, pasos)


@operacion("jacobiana")
def _jacobiana(t):
    campo, ejes = _campo(t)
    J = sp.Matrix(campo).jacobian(ejes).applyfunc(simplifica)
    pasos = [paso("Función", igual("\\vec{F}", sp.Matrix(campo))), paso("Una fila por componente, una columna por variable", J)]
    nota = f"Su determinante es {legible(simplifica(J.det()))}." if J.rows == J.cols else None
    return responde_a(t, "J", J, pasos, numero=None, nota=nota)
