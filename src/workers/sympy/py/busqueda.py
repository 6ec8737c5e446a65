"""The best point by numbers: a quasi-Newton search, with restrictions through an augmented Lagrangian."""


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
    valor, antes = funcion_real(f, *letras)(*x), funcion_real(f, *letras)(*inicial)
    if abs(valor) <= 1e-14 * abs(antes):
        valor = 0.0  # what rounding leaves
    x = [round(v, 12) + 0.0 for v in x]
    lugar = ",\\quad ".join(f"{a_latex(s)} \\approx {decimal(v)}" for s, v in zip(letras, x, strict=True))
    nombre = "máximo" if maximo else "mínimo"
    texto = ", ".join(f"{s.name} = {v:.10g}" for s, v in zip(letras, x, strict=True))
    pasos = [paso("Función", igual("f", f)), paso("Punto de partida", ",\\; ".join(decimal(v) for v in inicial)), paso(f"Por el método {metodo}", lugar)]
    return bien(f"\\text{{{nombre}: }} f \\approx {decimal(valor)}\\quad \\text{{en}}\\quad {lugar}", texto, pasos, numero=valor,
                soluciones=[{s.name: v for s, v in zip(letras, x, strict=True)}],
                nota=f"Calculado con {metodo}. Es un óptimo local: desde otro punto de partida puede salir otro.")  # fmt: skip
