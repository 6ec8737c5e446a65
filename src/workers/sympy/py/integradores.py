"""Differential equations by numbers: explicit steps that adapt, and an implicit method for stiff ones."""

_METODOS = {
    "RK45": "Dormand-Prince de orden 5", "RK23": "Dormand-Prince de orden 5", "DOP853": "Dormand-Prince de orden 5",
    "RADAU": "Radau IIA de orden 5", "BDF": "Radau IIA de orden 5", "LSODA": "Radau IIA de orden 5",
}  # fmt: skip
_EXPLICITOS = {"RK45", "RK23", "DOP853"}
_MAX_PASOS_EDO = 60_000

# The tableau of Dormand and Prince: nodes, rows, weights of order 5 and what separates them from order 4.
_DP_C = (0.0, 1 / 5, 3 / 10, 4 / 5, 8 / 9, 1.0, 1.0)
_DP_A = (
    (), (1 / 5,), (3 / 40, 9 / 40), (44 / 45, -56 / 15, 32 / 9),
    (19372 / 6561, -25360 / 2187, 64448 / 6561, -212 / 729),
    (9017 / 3168, -355 / 33, 46732 / 5247, 49 / 176, -5103 / 18656),
    (35 / 384, 0.0, 500 / 1113, 125 / 192, -2187 / 6784, 11 / 84),
)  # fmt: skip
_DP_E = (71 / 57600, 0.0, -71 / 16695, 71 / 1920, -17253 / 339200, 22 / 525, -1 / 40)


def _norma(v, y, z, tol):
    """The error against what is tolerated for values of this size."""
    return math.sqrt(sum((e / (tol * 1e-3 + tol * max(abs(a), abs(b)))) ** 2 for e, a, b in zip(v, y, z, strict=True)) / len(v))


def _paso_explicito(f, t, y, h, k1):
    """One Dormand-Prince step: the new value, its slope and the error."""
    ks = [k1]
    for c, fila in zip(_DP_C[1:], _DP_A[1:], strict=True):
        punto = [v + h * sum(a * k[i] for a, k in zip(fila, ks, strict=True)) for i, v in enumerate(y)]
        ks.append(f(t + c * h, punto))
    error = [h * sum(e * k[i] for e, k in zip(_DP_E, ks, strict=True)) for i in range(len(y))]
    return punto, ks[-1], error


_R6 = math.sqrt(6)
_RADAU_C = ((4 - _R6) / 10, (4 + _R6) / 10, 1.0)
_RADAU_A = (
    ((88 - 7 * _R6) / 360, (296 - 169 * _R6) / 1800, (-2 + 3 * _R6) / 225),
    ((296 + 169 * _R6) / 1800, (88 + 7 * _R6) / 360, (-2 - 3 * _R6) / 225),
    ((16 - _R6) / 36, (16 + _R6) / 36, 1 / 9),
)


def _jacobiana_num(f, t, y, f0):
    columnas = []
    for j, v in enumerate(y):
        d = 1e-7 * max(abs(v), 1e-5)
        columnas.append([(a - b) / d for a, b in zip(f(t, [w + d * (i == j) for i, w in enumerate(y)]), f0, strict=True)])
    return [[c[i] for c in columnas] for i in range(len(y))]


def _paso_implicito(f, t, y, h, f0):
    """One Radau IIA step by Newton on its three stages; None when it does not settle."""
    n, J = len(y), _jacobiana_num(f, t, y, f0)
    M = [[float(r == c) - h * _RADAU_A[r // n][c // n] * J[r % n][c % n] for c in range(3 * n)] for r in range(3 * n)]
    z = [0.0] * (3 * n)
    for _ in range(12):
        ks = [f(t + c * h, [v + z[s * n + i] for i, v in enumerate(y)]) for s, c in enumerate(_RADAU_C)]
        resto = [z[s * n + i] - h * sum(_RADAU_A[s][q] * ks[q][i] for q in range(3)) for s in range(3) for i in range(n)]
        cambio = _resuelve_float(M, resto)
        if cambio is None:
            return None
        z = [a - b for a, b in zip(z, cambio, strict=True)]
        if max(map(abs, cambio)) <= 1e-11 * max(1.0, *map(abs, y)):
            return [v + z[2 * n + i] for i, v in enumerate(y)]
    return None


def _avanza(f, y, a, b, h, explicito, tol):
    """From a to b, with steps as long as the error allows. The next step's length comes back too."""
    t, signo = a, 1 if b >= a else -1
    pendiente = f(t, y)
    for _ in range(_MAX_PASOS_EDO):
        if (b - t) * signo <= 1e-14 * max(1.0, abs(b)):
            return y, h
        paso_ = signo * min(abs(h), abs(b - t))
        if explicito:
            nuevo, siguiente, error = _paso_explicito(f, t, y, paso_, pendiente)
            medida, orden = _norma(error, y, nuevo, tol), 5
        else:
            nuevo, medida, orden = _doble_paso(f, t, y, paso_, pendiente, tol)
            siguiente = f(t + paso_, nuevo) if nuevo else None
        if medida == medida and medida <= 1:
            t, y, pendiente = t + paso_, nuevo, siguiente
        factor = 0.2 if medida != medida else min(5.0, max(0.2, 0.9 * medida ** (-1 / orden))) if medida > 0 else 5.0
        h = abs(paso_) * factor if medida != medida or medida > 1 or abs(paso_) >= abs(h) * 0.999 else abs(h)
        if h < 1e-14 * max(1.0, abs(t)):
            raise Falla(f"La solución se dispara cerca de t = {t:.6g}: no se puede seguir más allá.")
    raise Falla("La ecuación necesita demasiados pasos en ese intervalo: prueba el método Radau o un intervalo más corto.")


def _doble_paso(f, t, y, h, f0, tol):
    """An implicit step whole and in two halves: their difference is the error."""
    entero_ = _paso_implicito(f, t, y, h, f0)
    medio = _paso_implicito(f, t, y, h / 2, f0)
    nuevo = medio and _paso_implicito(f, t + h / 2, medio, h / 2, f(t + h / 2, medio))
    if not entero_ or not nuevo:
        return None, _NAN, 6
    return nuevo, _norma([a - b for a, b in zip(entero_, nuevo, strict=True)], y, nuevo, tol), 6


def _sistema_de_texto(t):
    """The right sides as one function of floats, and the names of the functions."""
    t["independiente"] = t.get("independiente") or "t"
    nombres = [n for n in _lista(t.get("funciones") or "y") if n]
    v = simbolo(t["independiente"])
    letras = [simbolo(n) for n in nombres]
    # As plain letters: here y is a number that is known at every step.
    leidas = [lee(r, {"nombres": [*nombres, v.name], "variable": v.name}) for r in renglones(t.get("expresion"))]
    if len(leidas) != len(letras):
        raise Falla(f"Hacen falta tantas derivadas como funciones: hay {len(leidas)} y {len(letras)}.")
    funciones = [funcion_real(e, v, *letras) for e in leidas]
    return nombres, v, leidas, lambda u, y: [g(u, *y) for g in funciones]


def _numero_de(t, clave, omision):
    valor = numero(lee(str(t.get(clave) if t.get(clave) not in (None, "") else omision), {}))
    if valor is None:
        raise Falla(f"«{t.get(clave)}» no es un número.")
    return valor


@operacion("edo_scipy")
def _edo_scipy(t):
    nombres, v, derivadas, f = _sistema_de_texto(t)
    y = [numero(lee(p, {})) for p in re.split(r"[,;\s]+", str(t.get("y0") or "").strip()) if p]
    if len(y) != len(nombres) or None in y:
        raise Falla("Hace falta un valor inicial." if len(nombres) == 1 else f"Hacen falta {len(nombres)} valores iniciales, separados por comas.")
    a, b = _numero_de(t, "t0", 0), _numero_de(t, "t1", 2)
    if a == b:
        raise Falla("El intervalo no tiene largo: «desde» y «hasta» son iguales.")
    cuantos = entero(t, "puntos", 200, 2, 5000)
    metodo = str(t.get("metodo") or "RK45").upper()
    if any(w != w for w in f(a, y)):
        raise Falla("La derivada no tiene un valor real en el punto inicial.")
    h, puntos = abs(b - a) / 100, [(a, list(y))]
    for k in range(1, cuantos):
        hasta = a + (b - a) * k / (cuantos - 1)
        y, h = _avanza(f, y, puntos[-1][0], hasta, h, metodo in _EXPLICITOS, 1e-8)
        puntos.append((hasta, list(y)))
    curvas = [{"nombre": n, "pts": [[u, w[i]] for u, w in puntos]} for i, n in enumerate(nombres)]
    latex = ",\\quad ".join(f"{a_latex(simbolo(n))}\\left({decimal(b)}\\right) \\approx {decimal(w, 8)}" for n, w in zip(nombres, y, strict=True))
    salto = max(1, (cuantos - 1) // 10)
    filas = [f"{decimal(u, 6)} & {' & '.join(decimal(w, 8) for w in ws)}" for u, ws in puntos[::salto]]
    cabeza = " & ".join([a_latex(v), *[a_latex(simbolo(n)) for n in nombres]])
    tabla = f"\\begin{{array}}{{r|{'r' * len(nombres)}}} {cabeza} \\\\ \\hline {' \\\\ '.join(filas)} \\end{{array}}"
    enunciado = _llave([f"{a_latex(simbolo(n))}' = {a_latex(e)}" for n, e in zip(nombres, derivadas, strict=True)])
    return bien(latex, ", ".join(f"{n} = {w:.10g}" for n, w in zip(nombres, y, strict=True)),
                [paso("Sistema", enunciado), paso("Tabla", tabla)], numero=y[0] if len(y) == 1 else None,
                vivo={"tipo": "curvas", "curvas": curvas}, nota=f"Integrado con {_METODOS.get(metodo, _METODOS['RK45'])}, con pasos que se adaptan.")  # fmt: skip


@operacion("euler_rk")
def _euler_rk(t):
    """The two methods of the blackboard side by side."""
    v, w = simbolo("x"), simbolo("y")
    e = lee(t.get("expresion"), {"nombres": ["x", "y"]})
    f = funcion_real(e, v, w)
    x, y0, h = _numero_de(t, "x0", 0), _numero_de(t, "y0", 1), _numero_de(t, "h", "0.1")
    n = entero(t, "n", 20, 1, 5000)
    if abs(h) <= 1e-12:
        raise Falla("El paso h no puede ser cero: sin avance no hay solución.")
    euler, rk, filas, x0 = y0, y0, [], x
    salto = max(1, (n + 1) // 41)
    for k in range(n + 1):
        if k % salto == 0:
            filas.append(f"{k} & {decimal(x, 6)} & {decimal(euler, 8) if euler == euler else '\\text{—}'} & {decimal(rk, 8)}")
        if k == n:
            break
        k1 = f(x, rk)
        k2 = f(x + h / 2, rk + h * k1 / 2)
        k3 = f(x + h / 2, rk + h * k2 / 2)
        k4 = f(x + h, rk + h * k3)
        euler, rk = euler + h * f(x, euler), rk + h * (k1 + 2 * k2 + 2 * k3 + k4) / 6
        x = x0 + (k + 1) * h
        if not math.isfinite(rk):
            raise Falla(f"En el paso {k + 1} Runge-Kutta se disparó: prueba un paso h más pequeño.")
    tabla = f"\\begin{{array}}{{r|rrr}} n & x_n & \\text{{Euler}} & \\text{{RK4}} \\\\ \\hline {' \\\\ '.join(filas)} \\end{{array}}"
    pasos = [paso("Euler", "y_{n+1} = y_n + h\\, f(x_n, y_n)"), paso("Runge-Kutta 4", "y_{n+1} = y_n + \\frac{h}{6}(k_1 + 2k_2 + 2k_3 + k_4)"), paso("Tabla", tabla)]
    return bien(f"y\\left({decimal(x, 6)}\\right) \\approx {decimal(rk, 10)}", f"{rk:.10g}", pasos, numero=rk)
