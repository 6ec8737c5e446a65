"""Inequalities in one letter: where each side changes its order, and the sign between those points."""

from sympy.core.relational import Relational

_SIGNOS_DESIGUALDAD = {
    sp.StrictLessThan: lambda y: y < 0, sp.LessThan: lambda y: y <= 0,
    sp.StrictGreaterThan: lambda y: y > 0, sp.GreaterThan: lambda y: y >= 0,
    sp.Unequality: lambda y: y != 0, sp.Equality: lambda y: abs(y) < 1e-14,
}  # fmt: skip


def _fronteras(f, x):
    """Expressions whose zeros may change the sign of f or the right to calculate it."""
    caminos = [f]
    for e in sp.preorder_traversal(f):
        if e.is_Pow and e.base.has(x) and (e.exp.is_negative or (e.exp.is_Rational and not e.exp.is_Integer)):
            caminos.append(e.base)
        elif isinstance(e, sp.log) and e.has(x):
            caminos.append(e.args[0])
        elif isinstance(e, (sp.tan, sp.sec)) and e.has(x):
            caminos.append(sp.cos(e.args[0]))
        elif isinstance(e, (sp.cot, sp.csc)) and e.has(x):
            caminos.append(sp.sin(e.args[0]))
        elif isinstance(e, (sp.asin, sp.acos)) and e.has(x):
            caminos.extend([e.args[0] - 1, e.args[0] + 1])
        elif isinstance(e, sp.Piecewise):
            caminos.extend(c.lhs - c.rhs for _, c in e.args if isinstance(c, Relational))
    return caminos


def _criticos(diferencias, x, periodo):
    """The points that cut the line, in order; for a periodic question those of one period."""
    puntos = set()
    for f in diferencias:
        for frontera in _fronteras(f, x):
            if not frontera.has(x):
                continue
            for valor, vuelta in ceros_y_bordes(frontera, x) if frontera is not f else _ceros_de(f, x):
                if not vuelta:
                    puntos.add(valor)
                    continue
                if not periodo:
                    raise Falla("La desigualdad cambia de sentido infinitas veces, y no en vueltas iguales: no se puede escribir su solución.")
                veces = int(sp.ceiling(periodo / vuelta))
                puntos.update(_dentro(valor + k * vuelta, periodo) for k in range(veces))
    unicos = []
    for p in sorted(puntos, key=numero):
        # by their own size: 0 and 10⁻¹² are two ends of log x < −12
        if not unicos or abs(numero(p) - numero(unicos[-1])) > 1e-9 * max(abs(numero(p)), abs(numero(unicos[-1]))):
            unicos.append(p)
    return unicos


def _ceros_de(f, x):
    """Also the zeros that the domain leaves out: the sign may change there."""
    halladas = list(ceros_y_bordes(f, x))
    arriba = sp.fraction(sp.together(f))[0]
    return halladas + [s for s in ceros_y_bordes(arriba, x) if s not in halladas] if arriba != f else halladas


def _dentro(valor, periodo):
    if not periodo:
        return valor
    reducido = valor - periodo * sp.floor(sp.N(valor / periodo))
    return sp.Float(numero(reducido), 17) if reducido.has(sp.Float) else sp.simplify(reducido)


def _medio(a, b):
    """A number between two points; None is an end of the line."""
    if a is None:
        return 0.5 if b is None else numero(b) - 1 - abs(numero(b))
    return numero(a) + 1 + abs(numero(a)) if b is None else (numero(a) + numero(b)) / 2


def _casi_cero(f, p):
    """The value at a zero that was found by numbers: 0 when it is nothing beside its neighbours."""
    cerca = 1e-6 * max(1.0, abs(p))
    valor, lados_ = f(p), [abs(v) for v in (f(p - cerca), f(p + cerca)) if v == v]
    return 0.0 if valor != valor or lados_ and abs(valor) <= 1e-3 * max(lados_) else valor


class _Condicion:
    """A question with <, ≤, >, ≥ and its «y» and «o», asked at numbers."""

    def __init__(self, condicion, x):
        self.condicion, self.x = condicion, x
        self.partes = sorted(condicion.atoms(Relational), key=str)
        self.diferencias = [r.lhs - r.rhs for r in self.partes]
        self.funciones = [funcion_real(raices_reales(d, x), x) for d in self.diferencias]

    def _cierta(self, respuestas):
        return self.condicion.xreplace({r: sp.true if v else sp.false for r, v in zip(self.partes, respuestas, strict=True)}) == True  # noqa: E712

    def entre(self, a, b):
        """Whether it holds between two neighbouring points."""
        medio = _medio(a, b)
        valores = [f(medio) for f in self.funciones]
        return self._cierta([v == v and _SIGNOS_DESIGUALDAD[type(r)](v) for r, v in zip(self.partes, valores, strict=True)])

    def en(self, punto):
        """Whether it holds at a point, exactly."""
        respuestas = []
        for r, d, f in zip(self.partes, self.diferencias, self.funciones, strict=True):
            if isinstance(punto, sp.Float):
                respuestas.append(_SIGNOS_DESIGUALDAD[type(r)](_casi_cero(f, float(punto))))
                continue
            valor = raices_reales(d, self.x).subs(self.x, punto)
            if valor.has(sp.nan, sp.zoo, sp.oo, -sp.oo) or numero(valor) is None:
                respuestas.append(False)
            else:
                respuestas.append(_SIGNOS_DESIGUALDAD[type(r)](0.0 if es_cero(valor) else numero(valor)))
        return self._cierta(respuestas)


def _tramos(condicion, puntos, desde=None, hasta=None):
    """The solution as pieces (left, closed, right, closed), neighbours already joined."""
    bordes = [desde, *puntos, hasta]
    piezas = []
    for k, punto in enumerate(bordes[:-1]):
        if k > 0 and condicion.en(punto):
            piezas.append([punto, True, punto, True])
        siguiente = bordes[k + 1]
        if (punto is None or siguiente is None or numero(punto) < numero(siguiente)) and condicion.entre(punto, siguiente):
            piezas.append([punto, False, siguiente, False])
    juntas = []
    for pieza in piezas:
        if juntas and juntas[-1][2] == pieza[0] and pieza[0] is not None and (juntas[-1][3] or pieza[1]):
            juntas[-1][2:] = pieza[2:]
        else:
            juntas.append(pieza)
    return juntas


def _con_vueltas(valor, vueltas, escribe):
    if not vueltas:
        return escribe(valor)
    return escribe(vueltas) if valor == 0 else f"{escribe(valor)} + {escribe(vueltas)}"


def _intervalo(pieza, vueltas):
    a, cierra_a, b, cierra_b = pieza
    if a is not None and a == b:
        return f"\\left\\{{{_con_vueltas(a, vueltas, a_latex)}\\right\\}}"
    izquierda = "-\\infty" if a is None else _con_vueltas(a, vueltas, a_latex)
    derecha = "\\infty" if b is None else _con_vueltas(b, vueltas, a_latex)
    return f"\\left{'[' if cierra_a else '('}{izquierda},\\; {derecha}\\right{']' if cierra_b else ')'}"


def _en_signos(pieza, x, vueltas):
    """x < 2, 1 <= x < 3, x = 5."""
    a, cierra_a, b, cierra_b = pieza
    letra = a_texto(x)
    if a is not None and a == b:
        return f"{letra} = {_con_vueltas(a, vueltas, a_texto)}"
    menor = {True: "<=", False: "<"}
    if a is None:
        return f"{letra} {menor[cierra_b]} {a_texto(b)}"
    if b is None:
        return f"{letra} {'>=' if cierra_a else '>'} {a_texto(a)}"
    a, b = (_con_vueltas(v, vueltas, a_texto) for v in (a, b))
    return f"{a} {menor[cierra_a]} {letra} {menor[cierra_b]} {b}"


def _tabla_signos(condicion, puntos, x):
    """The sign of each difference between the points."""
    bordes = [None, *puntos, None]
    cabeza = [_intervalo([a, False, b, False], None) for a, b in zip(bordes, bordes[1:], strict=False)]
    filas = []
    for d, f in zip(condicion.diferencias, condicion.funciones, strict=True):
        signos = []
        for a, b in zip(bordes, bordes[1:], strict=False):
            y = f(_medio(a, b))
            signos.append("\\text{—}" if y != y else "+" if y > 0 else "-" if y < 0 else "0")
        filas.append(" & ".join([a_latex(d), *signos]))
    return f"\\begin{{array}}{{r|{'c' * len(cabeza)}}} {a_latex(x)} & {' & '.join(cabeza)} \\\\ \\hline {' \\\\ '.join(filas)} \\end{{array}}"


def _con_letras_desigualdad(r, x, pasos):
    """x + a > 3 with letters: only when what multiplies x has a known sign."""
    if not isinstance(r, Relational) or not (r.lhs - r.rhs).is_polynomial(x) or sp.degree(sp.expand(r.lhs - r.rhs), x) != 1:
        raise Falla("Con letras sin valor, el orden depende de su signo: da valor a las otras letras.")
    a, b = sp.Poly(sp.expand(r.lhs - r.rhs), x).all_coeffs()
    if not (a.is_positive or a.is_negative):
        raise Falla(f"El resultado depende del signo de {legible(a)}: da valor a esa letra.")
    relacion = r.func if a.is_positive else r.reversedsign.func
    resultado = relacion(x, corta(-b / a))
    return bien(resultado, resultado, [*pasos, paso(f"Se despeja {legible(x)}", resultado)])


def _con_dominio(r, x):
    """An inequality with what its functions need: f′(x) > 0 only where f has values, and xˣ only for a positive x."""
    derivadas = [efectua(d.expr) for d in r.atoms(sp.Derivative)]
    hacen_falta = {g for f in derivadas if not f.has(sp.Piecewise) for g in _no_negativas(f, x)}
    hacen_falta |= {p.base for p in r.atoms(sp.Pow) if p.exp.has(x) and p.base.has(x)}
    esquinas = [sp.Ne(x, p) for f in derivadas for p in sin_derivada(f, x)]
    exigencias = [*esquinas, *sorted((g > 0 for g in hacen_falta if g.free_symbols == {x}), key=str)]
    # tan²x ≥ 0 is to be asked, not to be known
    hecha = efectua(r) if r.has(sp.Derivative, sp.Integral, sp.Limit, sp.Sum) else r
    return sp.And(hecha, *exigencias) if exigencias else hecha


@operacion("desigualdad")
def _desigualdad(t):
    x = variable(t)
    r = lee(t.get("expresion"), t)
    pasos = []
    if r.has(sp.Derivative, sp.Integral, sp.Limit, sp.Sum):
        # f'(x) > 0: where a function grows
        pasos.append(paso("Desigualdad", r))
    r = _con_dominio(r, x)
    if r in (sp.true, sp.false):
        return _todo_o_nada(x, r == True, pasos)  # noqa: E712
    if r.has(sp.I):
        raise Falla("En la desigualdad hay una parte que no es un número real.")
    if not r.atoms(Relational):
        raise Falla("Falta el signo de la desigualdad: <, ≤, > o ≥.")
    pasos.append(paso("Se calcula" if pasos else "Desigualdad", r))
    if not r.has(x):
        raise Falla(f"«{legible(x)}» no aparece en la desigualdad.")
    if r.free_symbols != {x}:
        return _con_letras_desigualdad(r, x, pasos)
    if any(sp.fraction(sp.together(f.args[0]))[1].has(x) for f in r.atoms(sp.sin, sp.cos, sp.tan)):
        raise Falla("Cerca del punto donde un denominador se anula, la desigualdad cambia de sentido infinitas veces: no se puede escribir su solución.")
    condicion = _Condicion(r, x)
    periodos = [periodo_de(d, x) for d in condicion.diferencias]
    periodo = sp.lcm_list(periodos) if all(p and p.is_positive for p in periodos) else None
    puntos = _criticos(condicion.diferencias, x, periodo)
    if len(puntos) > 40:
        raise Falla("La desigualdad cambia de sentido demasiadas veces para escribir su solución.")
    if puntos:
        pasos.append(paso("Donde los dos lados se igualan o dejan de existir", ",\\quad ".join(_una_solucion(x, (p, 0))[0] for p in puntos)))
    if periodo:
        return _periodica(t, x, condicion, puntos, periodo, pasos)
    if len(puntos) <= 8:
        pasos.append(paso("Signo en cada intervalo", _tabla_signos(condicion, puntos, x)))
    piezas = _tramos(condicion, puntos)
    if not piezas or piezas == [[None, False, None, False]]:
        return _todo_o_nada(x, bool(piezas), pasos)
    latex = f"{a_latex(x)} \\in {' \\cup '.join(_intervalo(p, None) for p in piezas)}"
    return bien(latex, " o ".join(_en_signos(p, x, None) for p in piezas), [*pasos, paso("Solución", latex)])


def _todo_o_nada(x, todo, pasos):
    if todo:
        return bien(f"{a_latex(x)} \\in \\mathbb{{R}}", "todo número es solución", pasos)
    if not BUSQUEDA.completa:
        return sin_hallar(pasos)
    return bien("\\text{sin solución}", "sin solución", pasos, nota="Ningún número real la cumple.")


def _vuelta_mas(valor, periodo):
    """A point one turn later; of a decimal, another decimal."""
    return sp.Float(numero(valor + periodo), 17) if valor.has(sp.Float) else valor + periodo


def _en_una_vuelta(condicion, puntos, periodo):
    """The pieces of one turn that starts at a cutting point, where its end is its beginning again."""
    primero, final = puntos[0], _vuelta_mas(puntos[0], periodo)
    piezas, dentro = _tramos(condicion, puntos[1:], primero, final), condicion.en(primero)
    if not dentro:
        return piezas
    empieza, acaba = bool(piezas) and piezas[0][0] == primero, bool(piezas) and piezas[-1][2] == final
    if empieza and acaba:
        if len(piezas) == 1:
            return None
        piezas[-1][2:] = [_vuelta_mas(piezas[0][2], periodo), piezas[0][3]]
        return piezas[1:]
    if empieza:
        piezas[0][1] = True
    elif acaba:
        piezas[-1][3] = True
    else:
        piezas.insert(0, [primero, True, primero, True])
    return piezas


def _periodica(t, x, condicion, puntos, periodo, pasos):
    """One turn, and every other like it."""
    if not puntos:
        return _todo_o_nada(x, condicion.entre(None, None), pasos)
    piezas = _en_una_vuelta(condicion, puntos, periodo)
    if not piezas:
        return _todo_o_nada(x, piezas is None, pasos)
    vueltas = periodo * sp.Symbol("n")
    latex = f"{a_latex(x)} \\in {' \\cup '.join(_intervalo(p, vueltas) for p in piezas)}"
    texto = " o ".join(_en_signos(p, x, vueltas) for p in piezas)
    return bien(latex, texto, [*pasos, paso("Solución", latex)], nota="n es cualquier número entero: se repite en cada vuelta.")
