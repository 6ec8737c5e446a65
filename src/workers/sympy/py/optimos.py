"""Greatest and least values: critical points, multipliers, linear programmes and a numeric search."""

from sympy.solvers.simplex import InfeasibleLPError, UnboundedLPError, lpmax, lpmin


def _criticos_de(f, x):
    """Where the derivative is 0 or does not exist although the function does."""
    derivada = sp.diff(f, x)
    periodo = intenta(2, sp.periodicity, f, x) or 0
    puntos, periodica = [], False
    for v, vuelta in ceros_y_bordes(derivada, x):
        periodica = periodica or bool(vuelta)
        veces = max(1, round(float(periodo / vuelta))) if vuelta and periodo else 1
        puntos.extend(sp.simplify(v + k * vuelta) for k in range(veces))
    for frontera in _fronteras(derivada, x)[1:]:
        if frontera.has(x):
            puntos.extend(v for v, _ in ceros_y_bordes(frontera, x))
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
    return "ni máximo ni mínimo (inflexión)"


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
    g = funcion_real(raices_reales(f, x), x)
    if len(valores) < len(candidatos) or any(g(u) != g(u) for u in malla(numero(a), numero(b), 400)[1:-1]):
        raise Falla("La función no está definida en todo el intervalo: puede no tener máximo ni mínimo absolutos.")
    alto, bajo = (elige(numero(v) for _, v in valores) for elige in (max, min))
    pasos = [
        paso("Derivada", igual(f"f'({a_latex(x)})", deriva(f, x))),
        paso("Puntos críticos dentro del intervalo", ",\\quad ".join(igual(x, p) for p in dentro) or "\\text{ninguno}"),
        paso("Se comparan con los extremos", ",\\quad ".join(f"f\\left({a_latex(p)}\\right) = {a_latex(v)}" for p, v in valores)),
    ]

    def donde(extremo):
        iguales = [(p, v) for p, v in valores if abs(numero(v) - extremo) < 1e-9 * max(1.0, abs(extremo))]
        return " = ".join([*[f"f\\left({a_latex(p)}\\right)" for p, _ in iguales], a_latex(iguales[0][1])])

    latex = f"\\text{{máximo: }} {donde(alto)},\\quad \\text{{mínimo: }} {donde(bajo)}"
    return bien(latex, ", ".join(_decimal_llano(p) for p in dentro), pasos)


def _criticos_en(f, x, a, b):
    """Those of the interval, also when the function repeats itself."""
    puntos, _ = _criticos_de(f, x)
    vueltas = [(v, p) for v, p in ceros_y_bordes(sp.diff(f, x), x) if p]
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
    halladas = intenta(12, sp.solve, ecuaciones, letras, dict=True) or []
    completas = [{v: corta(s.get(v, v)) for v in letras} for s in halladas]
    if curva := next((s for s in completas if any(v.free_symbols for v in s.values())), None):
        raise Falla(f"Hay infinitos puntos críticos, toda una curva: {', '.join(f'{legible(k)} = {legible(v)}' for k, v in curva.items() if k != v)}.")
    buenas = [s for s in completas if all(numero(v) is not None for v in s.values())]
    # The solver leaves out points whose coordinates have no short form.
    for s in intenta(8, _por_numeros, ecuaciones, letras) or []:
        if all(max(abs(numero(s[v]) - numero(b[v])) for v in letras) > 1e-6 for b in buenas):
            buenas.append(s)
    return sorted(buenas, key=lambda s: [numero(v) for v in s.values()])


def _varias_variables(t, f, letras):
    gradiente = [sp.diff(f, v) for v in letras]
    H = sp.hessian(f, letras)
    pasos = [paso("Función", igual("f", f)), paso("Las dos derivadas iguales a 0" if len(letras) == 2 else "Todas las derivadas iguales a 0", _llave([igual(g, 0) for g in gradiente])), paso("Hessiana", igual("H", H))]
    puntos = _reales_de(gradiente, letras)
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
        raise Falla("No hay ningún punto real que cumpla las ecuaciones de Lagrange.")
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


def _punto_inicial(t, letras):
    """«1, 2» in the order of the variables, or «x = 1, y = 2»."""
    texto = str(t.get("inicial") or "").strip().strip("()[]")
    if not texto:
        return [1.0] * len(letras)
    piezas = [p.strip() for p in re.split(r"[,;\n]+", texto) if p.strip()]
    con_nombre = dict(p.replace(" ", "").split("=", 1) for p in piezas if "=" in p)
    escritos = [con_nombre.get(s.name) for s in letras] if con_nombre else piezas
    if len(escritos) != len(letras) or None in escritos:
        raise Falla(f"El punto de partida necesita {len(letras)} valores: {', '.join(legible(s) for s in letras)}.")
    valores = [numero(lee(v, t)) for v in escritos]
    if None in valores:
        raise Falla("El punto de partida tiene que ser de números.")
    return valores


def _bfgs(f, g, x0, vueltas=400):
    """The quasi-Newton descent, with steps that shorten until the function goes down."""
    n, x = len(x0), list(x0)
    H = [[float(i == j) for j in range(n)] for i in range(n)]
    y, pendiente = f(*x), g(*x)
    if y != y:
        raise Falla("La función no tiene un valor real en el punto de partida: prueba otro.")
    for _ in range(vueltas):
        if any(v != v for v in pendiente) or max(map(abs, pendiente)) < 1e-11 * max(1.0, abs(y)):
            break
        rumbo = [-sum(H[i][j] * pendiente[j] for j in range(n)) for i in range(n)]
        baja = sum(r * p for r, p in zip(rumbo, pendiente, strict=True))
        if baja >= 0:
            H = [[float(i == j) for j in range(n)] for i in range(n)]
            rumbo, baja = [-p for p in pendiente], -sum(p * p for p in pendiente)
        largo = 1.0
        while largo > 1e-18:
            nuevo = [u + largo * r for u, r in zip(x, rumbo, strict=True)]
            valor = f(*nuevo)
            if valor == valor and valor <= y + 1e-4 * largo * baja:
                break
            largo /= 2
        else:
            break
        otra = g(*nuevo)
        s = [u - v for u, v in zip(nuevo, x, strict=True)]
        d = [u - v for u, v in zip(otra, pendiente, strict=True)]
        sd = sum(u * v for u, v in zip(s, d, strict=True))
        if sd > 1e-18:
            Hd = [sum(H[i][j] * d[j] for j in range(n)) for i in range(n)]
            k = (1 + sum(u * v for u, v in zip(d, Hd, strict=True)) / sd) / sd
            H = [[H[i][j] + k * s[i] * s[j] - (Hd[i] * s[j] + s[i] * Hd[j]) / sd for j in range(n)] for i in range(n)]
        if max(map(abs, s)) < 1e-15 * max(1.0, *map(abs, nuevo)):
            break
        x, y, pendiente = nuevo, valor, otra
    return x


def _quieto(f, g, x):
    """Whether the search ended where the function is flat, and not because it ran out of rounds or far away."""
    lejos = max(1.0, *map(abs, x))
    return max(map(abs, g(*x))) * lejos < 1e-4 * max(1.0, abs(f(*x))) and lejos < 1e9


def _con_ligaduras(f, iguales, menores, letras, x0):
    """The augmented Lagrangian: each round weighs more what is not met."""
    mu, peso, x = [0.0] * (len(iguales) + len(menores)), 10.0, x0
    gradientes = [[funcion_real(sp.diff(e, v), *letras) for v in letras] for e in (f, *iguales, *menores)]
    valores = [funcion_real(e, *letras) for e in (f, *iguales, *menores)]
    n_iguales = len(iguales)

    def fuerza(k, c):
        return mu[k] + peso * c if k < n_iguales else max(0.0, mu[k] + peso * c)

    def L(*p):
        total = valores[0](*p)
        for k, v in enumerate(valores[1:]):
            c = v(*p)
            total += (fuerza(k, c) ** 2 - mu[k] ** 2) / (2 * peso)
        return total

    def dL(*p):
        fuerzas = [fuerza(k, v(*p)) for k, v in enumerate(valores[1:])]
        return [gradientes[0][i](*p) + sum(w * gradientes[k + 1][i](*p) for k, w in enumerate(fuerzas)) for i in range(len(letras))]

    falta = math.inf
    for _ in range(60):
        x = _bfgs(L, dL, x)
        restos = [v(*x) for v in valores[1:]]
        # An inequality with room left is settled only when its multiplier is 0.
        ahora = max(abs(c) if k < n_iguales else abs(max(c, -mu[k] / peso)) for k, c in enumerate(restos))
        if ahora < 1e-11:
            break
        mu = [fuerza(k, c) for k, c in enumerate(restos)]
        if ahora > falta / 4:
            peso = min(peso * 5, 1e9)
        falta = ahora
    return x, ahora


def _restricciones(t, letras):
    """Each line as an expression that has to be 0, or at most 0."""
    iguales, menores = [], []
    for linea in renglones(t.get("restricciones")):
        if re.search(r"[<>≤≥]", linea):
            r = lee(linea, t)
            partes = r.args if isinstance(r, sp.And) else [r]
            menores.extend(p.lhs - p.rhs if isinstance(p, (sp.LessThan, sp.StrictLessThan)) else p.rhs - p.lhs for p in partes)
        else:
            a, b = lados(linea, t)
            iguales.append(a - b)
    sueltas = set().union(*[e.free_symbols for e in (*iguales, *menores)]) - set(letras) if iguales or menores else set()
    if sueltas:
        raise Falla(f"En las restricciones hay letras que no son variables: {', '.join(sorted(legible(s) for s in sueltas))}.")
    return iguales, menores


@operacion("optimo_numerico")
def _optimo_numerico(t):
    letras = variables(t) or [simbolo("x")]
    f = expresion(t)
    maximo = str(t.get("sentido") or "min").lower().startswith("max")
    objetivo = -f if maximo else f
    iguales, menores = _restricciones(t, letras)
    inicial = _punto_inicial(t, letras)
    funcion_real(f, *letras)
    if iguales or menores:
        x, falta = en_plazo(20, _con_ligaduras, objetivo, iguales, menores, letras, inicial)
        if not falta < 1e-6:
            raise Falla("No se llegó a un punto que cumpla las restricciones: revísalas o prueba otro punto de partida.")
        metodo = "BFGS con lagrangiano aumentado"
    else:
        gradiente = [funcion_real(sp.diff(objetivo, v), *letras) for v in letras]
        plano = funcion_real(objetivo, *letras), lambda *p: [g(*p) for g in gradiente]
        x = en_plazo(20, _bfgs, *plano, inicial)
        metodo = "BFGS"
        if not _quieto(*plano, x):
            raise Falla("La búsqueda no se detuvo en ningún punto: la función parece no tener ese óptimo.")
    valor = funcion_real(f, *letras)(*x)
    x = [round(v, 12) + 0.0 for v in x]
    lugar = ",\\quad ".join(f"{a_latex(s)} \\approx {decimal(v)}" for s, v in zip(letras, x, strict=True))
    nombre = "máximo" if maximo else "mínimo"
    texto = ", ".join(f"{s.name} = {v:.10g}" for s, v in zip(letras, x, strict=True))
    pasos = [paso("Función", igual("f", f)), paso("Punto de partida", ",\\; ".join(decimal(v) for v in inicial)), paso(f"Por el método {metodo}", lugar)]
    return bien(f"\\text{{{nombre}: }} f \\approx {decimal(valor)}\\quad \\text{{en}}\\quad {lugar}", texto, pasos, numero=valor,
                soluciones=[{s.name: v for s, v in zip(letras, x, strict=True)}],
                nota=f"Calculado con {metodo}. Es un óptimo local: desde otro punto de partida puede salir otro.")  # fmt: skip


def _programa(t):
    """The goal first, «max 3x + 2y»; then one restriction in each line."""
    lineas = renglones(t.get("problema"))
    if len(lineas) < 2:
        raise Falla("Escribe el objetivo (max 3x + 2y) y debajo las restricciones, una en cada renglón.")
    cabeza = re.match(r"\s*(max\w*|min\w*|máx\w*|mín\w*)\b\.?:?\s*(?:\w+\s*=)?\s*(.+)", lineas[0], re.I)
    if not cabeza:
        raise Falla("El primer renglón dice qué se busca: «max» o «min» y la función.")
    objetivo = lee(cabeza[2], t)
    # What is not restricted from below is taken as an amount.
    relaciones = []
    for linea in lineas[1:]:
        r = lee(linea, t) if re.search(r"[<>≤≥]", linea) else sp.Eq(*lados(linea, t), evaluate=False)
        for parte in r.args if isinstance(r, sp.And) else [r]:
            estricta = isinstance(parte, (sp.StrictLessThan, sp.StrictGreaterThan))
            relaciones.append((sp.Le if isinstance(parte, sp.StrictLessThan) else sp.Ge)(parte.lhs, parte.rhs, evaluate=False) if estricta else parte)
    letras = sorted(objetivo.free_symbols.union(*[r.free_symbols for r in relaciones]), key=lambda s: s.name)
    for e in [objetivo, *[r.lhs - r.rhs for r in relaciones]]:
        if not e.is_polynomial(*letras) or sp.Poly(e, *letras).total_degree() > 1:
            raise Falla("En un problema lineal las variables van sueltas: sin productos entre ellas ni potencias.")
    con_suelo = {r.lhs for r in relaciones if isinstance(r, sp.GreaterThan) and r.lhs in letras and r.rhs.is_number}
    con_suelo |= {r.rhs for r in relaciones if isinstance(r, sp.LessThan) and r.rhs in letras and r.lhs.is_number}
    anadidas = [sp.Ge(v, 0, evaluate=False) for v in letras if v not in con_suelo]
    return cabeza[1].lower().startswith("m") and cabeza[1][1].lower() in "aá", objetivo, relaciones, anadidas, letras


def _simplex(maximo, objetivo, relaciones):
    try:
        return (lpmax if maximo else lpmin)(objetivo, relaciones)
    except InfeasibleLPError:
        return None
    except UnboundedLPError:
        raise Falla("La función no tiene límite en esa región: falta alguna restricción.") from None


def _enteros(maximo, objetivo, relaciones, letras):
    """Branch and bound: a variable that came out with decimals splits the problem in two."""
    mejor, pendientes, ramas = None, [[]], 0
    while pendientes:
        cortes = pendientes.pop()
        ramas += 1
        if ramas > 400:
            raise Falla("El problema con enteros se ramifica demasiado: añade restricciones más ajustadas.")
        resuelto = _simplex(maximo, objetivo, [*relaciones, *cortes])
        if resuelto is None:
            continue
        valor, punto = resuelto
        if mejor is not None and (valor <= mejor[0] if maximo else valor >= mejor[0]):
            continue
        suelta = next((v for v in letras if not sp.sympify(punto.get(v, 0)).is_Integer), None)
        if suelta is None:
            mejor = valor, punto
            continue
        base = sp.floor(punto[suelta])
        pendientes.extend([[*cortes, sp.Le(suelta, base, evaluate=False)], [*cortes, sp.Ge(suelta, base + 1, evaluate=False)]])
    return mejor


def _programa_lineal(t, entera):
    maximo, objetivo, relaciones, anadidas, letras = _programa(t)
    todas = [*relaciones, *anadidas]
    hallada = en_plazo(20, _enteros, maximo, objetivo, todas, letras) if entera else _simplex(maximo, objetivo, todas)
    if hallada is None:
        raise Falla("Ningún punto cumple todas las restricciones.")
    valor, punto = hallada
    punto = {v: sp.sympify(punto.get(v, 0)) for v in letras}
    lugar = ",\\quad ".join(igual(v, c) for v, c in punto.items())
    nombre = "Máximo" if maximo else "Mínimo"
    pasos = [
        paso("Función objetivo", igual("z", objetivo)),
        paso("Restricciones", _llave([a_latex(r) for r in todas])),
        paso("Método símplex, con fracciones exactas" + (" y ramificación para los enteros" if entera else ""), lugar),
    ]
    avisos = [f"se ha supuesto {', '.join(legible(r.lhs) for r in anadidas)} ≥ 0"] if anadidas else None
    return bien(f"\\text{{{nombre}: }} {igual('z', valor)}\\quad \\text{{en}}\\quad {lugar}", ", ".join(f"{a_texto(v)} = {a_texto(c)}" for v, c in punto.items()),
                pasos, numero=numero(valor), soluciones=[{v.name: numero(c) for v, c in punto.items()}],
                exactas=[{v.name: a_texto(c) for v, c in punto.items()}], avisos=avisos)  # fmt: skip


@operacion("lineal_scipy")
def _lineal_scipy(t):
    return _programa_lineal(t, False)


@operacion("lineal_entera")
def _lineal_entera(t):
    return _programa_lineal(t, True)
