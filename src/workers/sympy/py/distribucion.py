"""Probability distributions."""

import mpmath as mp


class _Ley:
    """One distribution: the probability up to x, the density or mass, and where it lives."""

    def __init__(self, nombre, hasta, masa, desde, final, discreta=False, media=None, desviacion=None):
        self.nombre, self.hasta, self.masa = nombre, hasta, masa
        self.desde, self.final, self.discreta = desde, final, discreta
        self.media, self.desviacion = media, desviacion


def _exige(bueno, texto):
    if not bueno:
        raise Falla(texto)


def _normal(mu, sigma):
    _exige(sigma > 0, "La desviación de la normal tiene que ser positiva.")
    return _Ley("N(μ, σ)", lambda x: mp.ncdf(x, mu, sigma), lambda x: mp.npdf(x, mu, sigma), -mp.inf, mp.inf, media=mu, desviacion=sigma)


def _t(gl):
    _exige(gl > 0, "Los grados de libertad tienen que ser positivos.")

    def hasta(x):
        cola = mp.betainc(gl / 2, mp.mpf(1) / 2, 0, gl / (gl + x * x), regularized=True) / 2
        return 1 - cola if x > 0 else cola

    c = mp.gamma((gl + 1) / 2) / (mp.sqrt(gl * mp.pi) * mp.gamma(gl / 2))
    return _Ley("t de Student", hasta, lambda x: c * (1 + x * x / gl) ** (-(gl + 1) / 2), -mp.inf, mp.inf, media=0, desviacion=mp.sqrt(gl / (gl - 2)) if gl > 2 else 2)


def _chi2(gl):
    _exige(gl > 0, "Los grados de libertad tienen que ser positivos.")
    return _Ley("ji cuadrado", lambda x: mp.gammainc(gl / 2, 0, x / 2, regularized=True) if x > 0 else mp.mpf(0),
                lambda x: x ** (gl / 2 - 1) * mp.exp(-x / 2) / (2 ** (gl / 2) * mp.gamma(gl / 2)) if x > 0 else mp.mpf(0),
                0, mp.inf, media=gl, desviacion=mp.sqrt(2 * gl))  # fmt: skip


def _f(gl, gl2):
    _exige(gl > 0 and gl2 > 0, "Los grados de libertad tienen que ser positivos.")

    def densidad(x):
        if x <= 0:
            return mp.mpf(0)
        return mp.sqrt((gl * x) ** gl * gl2**gl2 / (gl * x + gl2) ** (gl + gl2)) / (x * mp.beta(gl / 2, gl2 / 2))

    media = gl2 / (gl2 - 2) if gl2 > 2 else 1
    return _Ley("F de Snedecor", lambda x: mp.betainc(gl / 2, gl2 / 2, 0, gl * x / (gl * x + gl2), regularized=True) if x > 0 else mp.mpf(0),
                densidad, 0, mp.inf, media=media, desviacion=media)  # fmt: skip


def _exponencial_ley(lam):
    _exige(lam > 0, "λ tiene que ser positivo.")
    return _Ley("exponencial", lambda x: -mp.expm1(-lam * x) if x > 0 else mp.mpf(0), lambda x: lam * mp.exp(-lam * x) if x >= 0 else mp.mpf(0), 0, mp.inf, media=1 / lam, desviacion=1 / lam)


def _uniforme(a, b):
    _exige(a < b, "En la uniforme, a tiene que ser menor que b.")
    return _Ley("uniforme", lambda x: min(max((x - a) / (b - a), mp.mpf(0)), mp.mpf(1)), lambda x: 1 / (b - a) if a <= x <= b else mp.mpf(0), a, b, media=(a + b) / 2, desviacion=(b - a) / mp.sqrt(12))


def _proporcion(p, cero=True):
    _exige((0 <= p if cero else 0 < p) and p <= 1, "p es una probabilidad: va entre 0 y 1.")


def _entera(v, nombre):
    _exige(v == mp.floor(v) and v >= 0, f"{nombre} tiene que ser un número entero y no negativo.")


def _binomial(n, p):
    _entera(n, "n")
    _proporcion(p)

    def hasta(k):
        if p in (0, 1):
            return mp.mpf(k >= n * p)
        return mp.mpf(1) if k >= n else mp.betainc(n - k, k + 1, 0, 1 - p, regularized=True)

    return _Ley("binomial", hasta, lambda k: mp.binomial(n, k) * p**k * (1 - p) ** (n - k), 0, n, True, n * p, mp.sqrt(n * p * (1 - p)))


def _poisson(lam):
    _exige(lam > 0, "λ tiene que ser positivo.")
    return _Ley("de Poisson", lambda k: mp.gammainc(k + 1, lam, mp.inf, regularized=True), lambda k: mp.exp(k * mp.log(lam) - lam - mp.loggamma(k + 1)), 0, mp.inf, True, lam, mp.sqrt(lam))


def _geometrica(p):
    _proporcion(p, False)
    return _Ley("geométrica", lambda k: 1 - (1 - p) ** k, lambda k: p * (1 - p) ** (k - 1), 1, mp.inf, True, 1 / p, mp.sqrt(1 - p) / p)


def _hipergeometrica(N, K, n):
    for v, nombre in ((N, "N"), (K, "K"), (n, "n")):
        _entera(v, nombre)
    _exige(K <= N and n <= N, "En la hipergeométrica, K y n no pueden pasar de N.")

    def masa(k):
        return mp.binomial(K, k) * mp.binomial(N - K, n - k) / mp.binomial(N, n)

    desde, final = max(0, int(n + K - N)), int(min(n, K))
    _exige(final - desde <= 20_000, "Esos números son demasiado grandes para la hipergeométrica.")
    varianza = n * K / N * (1 - K / N) * (N - n) / (N - 1) if N > 1 else mp.mpf(0)
    return _Ley("hipergeométrica", lambda k: mp.fsum(masa(j) for j in range(desde, int(k) + 1)), masa, desde, final, True, n * K / N, mp.sqrt(varianza))


# Distribution: what makes it, its parameters in the order in which they are typed, and their defaults.
_LEYES = {
    "normal": (_normal, ("mu", "sigma"), (0, 1)), "binomial": (_binomial, ("n", "p"), (10, 0.5)),
    "poisson": (_poisson, ("lam",), (1,)), "t": (_t, ("gl",), (10,)), "chi2": (_chi2, ("gl",), (10,)),
    "f": (_f, ("gl", "gl2"), (5, 10)), "exponencial": (_exponencial_ley, ("lam",), (1,)),
    "uniforme": (_uniforme, ("ua", "ub"), (0, 1)), "geometrica": (_geometrica, ("p",), (0.5,)),
    "hipergeometrica": (_hipergeometrica, ("N_h", "K_h", "n"), (50, 10, 5)),
}  # fmt: skip


def _mpf(texto, que):
    e = lee(re.sub(r"^(-?\d+),(\d+)$", r"\1.\2", str(texto).strip()), {})
    if not e.is_number or e.is_real is False:
        raise Falla(f"{que} tiene que ser un número.")
    return mp.mpf(str(sp.N(e, 25)).replace("oo", "inf"))


def _ley_de(t):
    cual = str(t.get("dist") or t.get("tipo") or "normal").strip().lower()
    if cual not in _LEYES:
        raise Falla(f"No conozco la distribución «{cual}».")
    hace, claves, omision = _LEYES[cual]
    parametros = str(t.get("parametros") or "")
    escritos = [p for p in parametros.split(";" if ";" in parametros else ",") if p.strip()]
    valores = []
    for k, (clave, defecto) in enumerate(zip(claves, omision, strict=True)):
        crudo = t.get(clave)
        crudo = escritos[k] if crudo in (None, "") and k < len(escritos) else crudo
        valores.append(_mpf(defecto if crudo in (None, "") else crudo, f"El parámetro {clave}"))
    return hace(*valores), dict(zip(claves, valores, strict=True))


def _acumulada(ley, x):
    """P(X ≤ x), also outside of where the law lives."""
    if x < ley.desde:
        return mp.mpf(0)
    if x >= ley.final:
        return mp.mpf(1)
    return ley.hasta(mp.floor(x) if ley.discreta else x)


def _entre(ley, x, x2):
    """P(x < X ≤ x2). Far out both areas are nearly 1: what lies between them needs more digits than they show."""
    for cifras in (30, 60, 120, 340):
        with mp.workdps(cifras):
            valor = _acumulada(ley, x2) - _acumulada(ley, x)
            if valor > mp.mpf(10) ** (15 - cifras):
                return +valor
    return mp.mpf(0)


def _cuantil(ley, p):
    """The x that leaves this area to its left: the first whole one that reaches it in a discrete law."""
    _exige(0 <= p <= 1, "Para la inversa, el valor es un área: va entre 0 y 1.")
    if p in (0, 1):
        return ley.desde if p == 0 else ley.final
    bajo = ley.desde if ley.desde > -mp.inf else ley.media - ley.desviacion
    alto = ley.final if ley.final < mp.inf else ley.media + ley.desviacion
    ancho = ley.desviacion or mp.mpf(1)
    while ley.desde == -mp.inf and _acumulada(ley, bajo) > p:
        bajo, ancho = bajo - ancho, ancho * 2
    ancho = ley.desviacion or mp.mpf(1)
    while ley.final == mp.inf and _acumulada(ley, alto) < p:
        alto, ancho = alto + ancho, ancho * 2
    if ley.discreta:
        a, b = int(mp.floor(bajo)) - 1, int(mp.ceil(alto))
        while b - a > 1:
            m = (a + b) // 2
            # The area itself, written with its digits, has to count as reached.
            a, b = (a, m) if _acumulada(ley, m) >= p * (1 - mp.mpf(10) ** -13) else (m, b)
        return mp.mpf(b)
    for _ in range(90):
        m = (bajo + alto) / 2
        bajo, alto = (m, alto) if _acumulada(ley, m) < p else (bajo, m)
    return (bajo + alto) / 2


def _pregunta_ley(ley, cola, x, x2):
    """The probability that is asked for, how it is written and the stretch that it shades."""
    X, a = "P(X", decimal(x, 8)
    if cola == "derecha":
        return _entre(ley, x, mp.inf), f"{X} > {a})", (x, mp.inf)
    if cola == "entre":
        _exige(x2 is not None, "Para «entre» hace falta el segundo valor.")
        x, x2 = min(x, x2), max(x, x2)
        return _entre(ley, mp.ceil(x) - 1 if ley.discreta else x, x2), f"P({decimal(x, 8)} \\leq X \\leq {decimal(x2, 8)})", (x, x2)
    if cola == "puntual":
        if not ley.discreta:
            return mp.mpf(0), f"{X} = {a})", (x, x)
        dentro = ley.desde <= x <= ley.final and x == mp.floor(x)
        return ley.masa(x) if dentro else mp.mpf(0), f"{X} = {a})", (x, x)
    return _acumulada(ley, x), f"{X} \\leq {a})", (-mp.inf, x)


@operacion("distribucion")
def _distribucion(t):
    ley, parametros = _ley_de(t)
    cola = str(t.get("cola") or "acumulada").strip().lower()
    crudo = t.get("x")
    _exige(crudo not in (None, ""), "Falta el valor x.")
    x = _mpf(crudo, "El valor x")
    x2 = _mpf(t.get("x2"), "El segundo valor") if str(t.get("x2") or "").strip() else None
    escritos = ",\\; ".join(f"{_ROTULOS_LEY[k]} = {decimal(v, 8)}" for k, v in parametros.items())
    pasos = [paso(f"Distribución {ley.nombre}", escritos), paso("Media y desviación", f"{decimal(ley.media, 8)},\\quad {decimal(ley.desviacion, 8)}")]
    if cola == "inversa":
        valor, pregunta = _cuantil(ley, x), f"P(X \\leq x) = {decimal(x, 8)}\\;\\Rightarrow\\; x"
        tramo = (-mp.inf, valor)
    else:
        valor, pregunta, tramo = _pregunta_ley(ley, cola, x, x2)
    if not mp.isfinite(valor):
        latex = "\\infty" if valor > 0 else "-\\infty"
        return bien(f"{pregunta} = {latex}", "oo" if valor > 0 else "-oo", pasos)
    nota = "En una distribución continua, cada punto suelto tiene probabilidad 0." if cola == "puntual" and not ley.discreta else None
    latex = decimal(valor, 10)
    return bien(f"{pregunta} = {latex}", f"{float(valor):.12g}", [*pasos, paso("Resultado", f"{pregunta} = {latex}")], numero=float(valor),
                svg=_dibujo_ley(ley, tramo), latex_corto=latex, nota=nota)  # fmt: skip


_ROTULOS_LEY = {"mu": "\\mu", "sigma": "\\sigma", "n": "n", "p": "p", "lam": "\\lambda", "gl": "gl", "gl2": "gl_2", "ua": "a", "ub": "b", "N_h": "N", "K_h": "K"}
_ANCHO, _ALTO, _PIE, _MARGEN = 460, 190, 24, 14


def _ventana_ley(ley):
    """Where the law has its weight."""
    s = float(ley.desviacion) or 1.0
    a = float(ley.desde) if ley.desde > -mp.inf and ley.media - 4 * ley.desviacion < ley.desde else float(ley.media) - 4 * s
    b = float(ley.final) if ley.final < mp.inf and ley.media + 4 * ley.desviacion > ley.final else float(ley.media) + 4 * s
    return a, b


def _dibujo_ley(ley, tramo):
    """The law and the part that counts, as plain numbers in a drawing."""
    a, b = _ventana_ley(ley)
    if ley.discreta:
        a, b = math.floor(a), math.ceil(b)
        xs = [a + k * max(1, (b - a) // 120) for k in range((b - a) // max(1, (b - a) // 120) + 1)]
    else:
        xs = [a + (b - a) * k / 160 for k in range(161)]
    ys = [float(ley.masa(mp.mpf(x))) if ley.desde <= x <= ley.final else 0.0 for x in xs]
    ys = [y if math.isfinite(y) else 0.0 for y in ys]
    # A density that grows without limit at its end would flatten the rest.
    alto = sorted(ys)[int(len(ys) * 0.98)] * 1.15 or 1.0
    lejos = b - a + (1 if ley.discreta else 0) or 1

    def px(x):
        return _MARGEN + (_ANCHO - 2 * _MARGEN) * (x - a + (0.5 if ley.discreta else 0)) / lejos

    def py(y):
        return _ALTO - _PIE - (_ALTO - _PIE - 8) * min(y / alto, 1.0)

    base = _ALTO - _PIE
    dentro = [tramo[0] <= x <= tramo[1] for x in xs]
    if ley.discreta:
        grosor = max(1.0, 0.8 * (_ANCHO - 2 * _MARGEN) / len(xs))
        figura = "".join(
            f'<rect x="{px(x) - grosor / 2:.1f}" y="{py(y):.1f}" width="{grosor:.1f}" height="{base - py(y):.1f}" fill="{"#2563eb" if d else "#cbd5e1"}"/>'
            for x, y, d in zip(xs, ys, dentro, strict=True)
        )
    else:
        curva = " ".join(f"{px(x):.1f},{py(y):.1f}" for x, y in zip(xs, ys, strict=True))
        sombra = [(x, y) for x, y, d in zip(xs, ys, dentro, strict=True) if d]
        area = " ".join(f"{px(x):.1f},{py(y):.1f}" for x, y in sombra)
        relleno = f'<polygon points="{px(sombra[0][0]):.1f},{base} {area} {px(sombra[-1][0]):.1f},{base}" fill="#2563eb" fill-opacity="0.35"/>' if len(sombra) > 1 else ""
        figura = f'{relleno}<polyline points="{curva}" fill="none" stroke="#2563eb" stroke-width="2"/>'
    marcas = "".join(f'<text x="{px(v):.1f}" y="{_ALTO - 6}" text-anchor="middle" font-size="11" fill="currentColor">{f"{v:.4g}".replace(".", ",")}</text>' for v in (a, (a + b) / 2, b))
    eje = f'<line x1="{_MARGEN}" y1="{base}" x2="{_ANCHO - _MARGEN}" y2="{base}" stroke="currentColor" stroke-width="1"/>'
    return f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {_ANCHO} {_ALTO}" role="img" aria-label="Distribución {ley.nombre} con la parte que cuenta sombreada">{figura}{eje}{marcas}</svg>'
