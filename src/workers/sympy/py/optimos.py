"""Greatest and least values: critical points and multipliers."""


def _criticos_de(f, x):
    """Where the derivative is 0 or does not exist although the function does."""
    derivada = _diff(f, x)
    periodo = periodo_de(f, x)
    puntos, periodica = [], False
    for v, vuelta in ceros_y_bordes(derivada, x):
        periodica = periodica or bool(vuelta)
        veces = max(1, round(float(periodo / vuelta))) if vuelta and periodo else 1
        puntos.extend(sp.simplify(v + k * vuelta) for k in range(veces))
    for frontera in _fronteras(derivada, x)[1:]:
        if frontera.has(x):
            puntos.extend(v for v, _ in ceros_y_bordes(frontera, x))
    if f.has(*CON_SALTOS):
        cortes = explora(4, saltos, f, x)
        # a stair has no end of them
        BUSQUEDA.dudosa = BUSQUEDA.dudosa or cortes is None
        puntos.extend(cortes or [])
    for modulo in f.atoms(sp.Abs):
        if modulo.has(x):
            puntos.extend(v for v, _ in ceros_y_bordes(modulo.args[0], x))
    g = funcion_real(raices_reales(f, x), x)
    buenos = {}
    for v in puntos:
        if g(numero(v)) == g(numero(v)):
            buenos.setdefault(round(numero(v), 9), v)
    return [buenos[k] for k in sorted(buenos)], periodica


def _clase(f, x, punto):
    """By what the function does on both sides."""
    g, p = funcion_real(raices_reales(f, x), x), numero(punto)
    h = 1e-4 * max(1.0, abs(p))
    izquierda, aqui, derecha = g(p - h), g(p), g(p + h)
    if izquierda < aqui > derecha or (izquierda < aqui and derecha != derecha) or (derecha < aqui and izquierda != izquierda):
        return "máximo"
    if izquierda > aqui < derecha or (izquierda > aqui and derecha != derecha) or (derecha > aqui and izquierda != izquierda):
        return "mínimo"
    return "ni máximo ni mínimo" if f.has(*CON_SALTOS) else "ni máximo ni mínimo (inflexión)"


def _valor_en(f, x, punto):
    return corta(sp.simplify(raices_reales(f, x).subs(x, punto)))


def _decimal_llano(v):
    """A plain number with a decimal point, as the plots read it."""
    texto = f"{numero(v):.10g}"
    return f"{float(texto):.10f}".rstrip("0").rstrip(".") if "e" in texto else texto


def _una_variable(t, f, x):
    puntos, periodica = _criticos_de(f, x)
    muchos = len(puntos) > _MUCHAS
    puntos = sorted(sorted(puntos, key=lambda p: abs(numero(p)))[:_MUCHAS], key=numero)
    pasos = [paso("Función", igual(f"f({a_latex(x)})", f)), paso("Derivada", igual(f"f'({a_latex(x)})", deriva(f, x)))]
    if not puntos and not BUSQUEDA.completa:
        return {**sin_hallar(pasos, "no se ha encontrado ningún punto crítico"), "texto": ""}
    if not puntos:
        return bien("\\text{sin puntos críticos}", "", [*pasos, paso("La derivada no se anula")], nota="La función no tiene máximos ni mínimos relativos.")
    pasos.append(paso("Puntos críticos: la derivada se anula o no existe", ",\\quad ".join(igual(x, p) for p in puntos)))
    partes = []
    for p in puntos:
        clase, valor = _clase(f, x, p), _valor_en(f, x, p)
        partes.append(f"\\text{{{clase}: }} f\\left({a_latex(p)}\\right) = {a_latex(valor)}")
        pasos.append(paso(f"En {legible(x)} = {legible(p)}", f"\\text{{{clase}}},\\; {igual(f'f', valor)}"))
    nota = "Se repiten en cada periodo: estos son los de uno." if periodica else None
    nota = f"Hay más puntos críticos: estos son los {_MUCHAS} más cercanos a 0." if muchos else nota
    return bien("\\begin{array}{l} " + " \\\\ ".join(partes) + " \\end{array}", ", ".join(_decimal_llano(p) for p in puntos), pasos, nota=nota)


def _absolutos(t, f, x, a, b):
    if not numero(a) < numero(b):
        raise Falla("El intervalo va de menor a mayor: «desde» tiene que ser menor que «hasta».")
    dentro = [p for p in _criticos_en(f, x, a, b) if numero(a) < numero(p) < numero(b)]
    candidatos = [a, *dentro, b]
    valores = [(p, _valor_en(f, x, p)) for p in candidatos]
    valores = [(p, v) for p, v in valores if numero(v) is not None]
    real = raices_reales(f, x)
    g = funcion_real(real, x)
    if len(valores) < len(candidatos) or any(g(u) != g(u) for u in malla(numero(a), numero(b), 400)[1:-1]) or _singulares(real, x, a, b):
        raise Falla("La función no está definida en todo el intervalo: puede no tener máximo ni mínimo absolutos.")
    alto, bajo = (elige(numero(v) for _, v in valores) for elige in (max, min))
    # beside a jump there may be more than f is anywhere
    cerca = [numero(v) for p in (dentro if f.has(*CON_SALTOS) else ()) for s in "-+" if (v := limite_lateral(f, x, p, s)) is not None]
    sin = {"máximo": max(cerca, default=alto) > alto + 1e-9, "mínimo": min(cerca, default=bajo) < bajo - 1e-9}
    pasos = [
        paso("Derivada", igual(f"f'({a_latex(x)})", deriva(f, x))),
        paso("Puntos críticos dentro del intervalo", ",\\quad ".join(igual(x, p) for p in dentro) or "\\text{ninguno}"),
        paso("Se comparan con los extremos", ",\\quad ".join(f"f\\left({a_latex(p)}\\right) = {a_latex(v)}" for p, v in valores)),
    ]

    def donde(extremo):
        iguales = [(p, v) for p, v in valores if abs(numero(v) - extremo) < 1e-9 * max(1.0, abs(extremo))]
        return " = ".join([*[f"f\\left({a_latex(p)}\\right)" for p, _ in iguales], a_latex(iguales[0][1])])

    def dice(nombre, extremo):
        return f"\\text{{sin {nombre}}}" if sin[nombre] else f"\\text{{{nombre}: }} {donde(extremo)}"

    latex = f"{dice('máximo', alto)},\\quad {dice('mínimo', bajo)}"
    return bien(latex, ", ".join(_decimal_llano(p) for p in dentro), pasos)


def _criticos_en(f, x, a, b):
    """Those of the interval, also when the function repeats itself."""
    puntos, _ = _criticos_de(f, x)
    vueltas = [(v, p) for v, p in ceros_y_bordes(_diff(f, x), x) if p]
    puntos.extend((explora(4, saltos, f, x, a, b) or []) if f.has(*CON_SALTOS) else [])
    for v, p in vueltas:
        desde, hasta = math.ceil((numero(a) - numero(v)) / float(p)), math.floor((numero(b) - numero(v)) / float(p))
        puntos.extend(v + k * p for k in range(desde, min(hasta, desde + 60) + 1))
    unicos = {round(numero(p), 9): sp.simplify(p) for p in puntos}
    return [unicos[k] for k in sorted(unicos)]


def _clase_hessiana(H):
    """By the signs of the eigenvalues."""
    valores = [sp.re(v) for v, m in H.evalf(20).eigenvals().items() for _ in range(m)]
    if any(abs(v) < 1e-12 for v in valores):
        return "la hessiana no decide"
    if all(v > 0 for v in valores):
        return "mínimo"
    return "máximo" if all(v < 0 for v in valores) else "punto de silla"


def _reales_de(ecuaciones, letras):
    """The real points where several expressions are 0, exact or by numbers."""
    halladas = explora(12, sp.solve, ecuaciones, letras, dict=True) or []
    completas = [{v: corta(s.get(v, v)) for v in letras} for s in halladas]
    if curva := next((s for s in completas if any(v.free_symbols for v in s.values())), None):
        raise Falla(f"Hay infinitos puntos críticos, toda una curva: {', '.join(f'{legible(k)} = {legible(v)}' for k, v in curva.items() if k != v)}.")
    buenas = [s for s in completas if all(numero(v) is not None for v in s.values())]
    # The solver leaves out points whose coordinates have no short form.
    for s in explora(8, _por_numeros, ecuaciones, letras) or []:
        if all(max(abs(numero(s[v]) - numero(b[v])) for v in letras) > 1e-6 for b in buenas):
            buenas.append(s)
    return sorted(buenas, key=lambda s: [numero(v) for v in s.values()])


def _varias_variables(t, f, letras):
    gradiente = [sp.diff(f, v) for v in letras]
    H = sp.hessian(f, letras)
    pasos = [paso("Función", igual("f", f)), paso("Las dos derivadas iguales a 0" if len(letras) == 2 else "Todas las derivadas iguales a 0", _llave([igual(g, 0) for g in gradiente])), paso("Hessiana", igual("H", H))]
    puntos = _reales_de(gradiente, letras)
    if not puntos and not BUSQUEDA.completa:
        return {**sin_hallar(pasos, "no se ha encontrado ningún punto crítico"), "texto": ""}
    if not puntos:
        return bien("\\text{sin puntos críticos}", "", pasos, nota="El gradiente no se anula en ningún punto real.")
    partes = []
    for s in puntos[:12]:
        lugar = ",\\, ".join(a_latex(v) for v in s.values())
        clase, valor = _clase_hessiana(H.subs(s)), corta(f.subs(s))
        partes.append(f"\\text{{{clase}: }} f\\left({lugar}\\right) = {a_latex(valor)}")
        pasos.append(paso(f"En ({'; '.join(legible(v) for v in s.values())})", f"H = {a_latex(H.subs(s))}\\;\\Rightarrow\\; \\text{{{clase}}}"))
    texto = "; ".join(f"({', '.join(_decimal_llano(v) for v in s.values())})" for s in puntos)
    return bien("\\begin{array}{l} " + " \\\\ ".join(partes) + " \\end{array}", texto, pasos, soluciones=[{k.name: numero(v) for k, v in s.items()} for s in puntos])


@operacion("extremos")
def _extremos(t):
    letras = variables(t, "variable") or [simbolo("x")]
    f = expresion({**t, "variable": "", "nombres": [s.name for s in letras]})
    if f.free_symbols - set(letras):
        raise Falla(f"Hay letras sin valor: {', '.join(sorted(legible(s) for s in f.free_symbols - set(letras)))}.")
    if len(letras) > 1:
        return _varias_variables(t, f, letras)
    a, b = (str(t.get(k) or "").strip() for k in "ab")
    if a and b:
        return _absolutos(t, f, letras[0], lee(a, t), lee(b, t))
    if a or b:
        raise Falla("Para los extremos absolutos hacen falta los dos extremos del intervalo.")
    return _una_variable(t, f, letras[0])


@operacion("lagrange")
def _lagrange(t):
    letras = variables(t) or [simbolo("x"), simbolo("y")]
    f = expresion(t)
    ligaduras = [sp.expand(a - b) for a, b in (lados(r, t) for r in renglones(t.get("restricciones")))]
    if not ligaduras:
        raise Falla("Escribe al menos una restricción con «=», como x + y = 10.")
    multiplicadores = [sp.Symbol("lamda" if len(ligaduras) == 1 else f"lamda_{k + 1}", real=True) for k in range(len(ligaduras))]
    L = f - sum(m * g for m, g in zip(multiplicadores, ligaduras, strict=True))
    ecuaciones = [*[sp.diff(L, v) for v in letras], *ligaduras]
    pasos = [paso("Función de Lagrange", igual("L", L)), paso("Derivadas iguales a 0, y las restricciones", _llave([igual(e, 0) for e in ecuaciones]))]
    halladas = _reales_de(ecuaciones, [*letras, *multiplicadores])
    unicas = {tuple(round(numero(s[v]), 8) for v in letras): s for s in halladas}
    if not unicas:
        raise no_hay("No hay ningún punto real que cumpla las ecuaciones de Lagrange.")
    filas = []
    for s in unicas.values():
        punto = {v: s[v] for v in letras}
        filas.append((_clase_ligada(L, ligaduras, letras, s), punto, corta(sp.simplify(f.subs(punto)))))
    filas.sort(key=lambda fila: -numero(fila[2]))
    escritas = [f"f\\left({',\\, '.join(a_latex(c) for c in punto.values())}\\right) = {a_latex(valor)}" for _, punto, valor in filas]
    pasos.append(paso("Valor en cada punto", ",\\quad ".join(escritas)))
    texto = "; ".join(f"{clase} {a_texto(valor)} en ({', '.join(a_texto(c) for c in punto.values())})" for clase, punto, valor in filas)
    latex = " \\\\ ".join(f"\\text{{{clase}: }} {escrita}" for (clase, _, _), escrita in zip(filas, escritas, strict=True))
    return bien(f"\\begin{{array}}{{l}} {latex} \\end{{array}}", texto, pasos, nota="Son extremos locales: comparan cada punto con sus vecinos de la restricción.",
                soluciones=[{k.name: numero(c) for k, c in punto.items()} for _, punto, _ in filas])  # fmt: skip


def _clase_ligada(L, ligaduras, letras, punto):
    """The Hessian of L along the directions that the restrictions leave free."""
    J = sp.Matrix(ligaduras).jacobian(letras).subs(punto)
    base = J.nullspace()
    if not base:
        return "punto aislado"
    Z = sp.Matrix.hstack(*base)
    return _clase_hessiana(Z.T * sp.hessian(L, letras).subs(punto) * Z).replace("punto de silla", "ni máximo ni mínimo").replace("la hessiana no decide", "punto crítico")
