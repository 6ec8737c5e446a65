"""What data say: measures of a list and fitted curves."""


def _numeros(texto, que="datos"):
    """A list of numbers by commas, blanks or lines."""
    texto = str(texto or "").strip()
    if re.search(r"\d,\d", texto) and re.search(r"\d[\s;]+-?\d", texto) and not re.search(r",\s", texto):
        # 1,5 2,5: blanks between numbers, and a comma inside them.
        texto = texto.replace(",", ".")
    piezas = [p for p in re.split(r"[,;\s]+", texto) if p]
    valores = [numero(lee(p, {})) for p in piezas]
    if not valores or None in valores:
        raise Falla(f"Faltan {que}: escribe números separados por comas." if not valores else "Todos los datos tienen que ser números.")
    return valores


@operacion("estadistica")
def _estadistica(t):
    datos = sorted(_numeros(t.get("datos")))
    n, media = len(datos), math.fsum(datos) / len(datos)

    def cuantil(p):
        k = (n - 1) * p
        i = int(k)
        return datos[i] + (k - i) * (datos[min(i + 1, n - 1)] - datos[i])

    varianza = math.fsum((x - media) ** 2 for x in datos) / (n - 1) if n > 1 else None
    medidas = {
        "n": n, "\\bar{x}": media, "\\text{mediana}": cuantil(0.5), "\\text{mínimo}": datos[0], "\\text{máximo}": datos[-1],
        "Q_1": cuantil(0.25), "Q_3": cuantil(0.75), "s^2": varianza, "s": varianza and math.sqrt(varianza),
    }  # fmt: skip
    filas = " \\\\ ".join(f"{k} & {'\\text{—}' if v is None else decimal(v)}" for k, v in medidas.items())
    texto = f"n={n} media={media:.6g} s={'—' if varianza is None else f'{math.sqrt(varianza):.6g}'}"
    pasos = [paso("Varianza muestral", "s^2 = \\frac{\\sum (x_i - \\bar{x})^2}{n - 1}")]
    return bien(f"\\begin{{array}}{{l|r}} {filas} \\end{{array}}", texto, pasos, numero=media)


def _pares_datos(texto):
    """Points as «x, y; x, y», one in each line, or a line of x and a line of y."""
    filas = [_numeros(r) for r in renglones(str(texto or "").replace("(", " ").replace(")", " "))]
    if len(filas) == 2 and len(filas[0]) == len(filas[1]) > 2:
        return list(zip(*filas, strict=True))
    if not filas or any(len(f) != 2 for f in filas):
        raise Falla("Escribe los datos por pares, x e y: 1, 2; 2, 3.9; 3, 6.1.")
    return [tuple(f) for f in filas]


def _minimos_cuadrados(xs, ys, grado):
    """The polynomial of least squares, exactly: with fractions nothing is lost by the size of the data."""
    fx, fy = [sp.Rational(x) for x in xs], [sp.Rational(y) for y in ys]
    sumas = [sum(x**k for x in fx) for k in range(2 * grado + 1)]
    A = sp.Matrix(grado + 1, grado + 1, lambda i, j: sumas[i + j])
    if A.det() == 0:
        raise Falla("Con esos valores de x no se puede ajustar esa curva: hay demasiados repetidos.")
    return A.LUsolve(sp.Matrix([sum(y * x**k for x, y in zip(fx, fy, strict=True)) for k in range(grado + 1)]))


# Models that become a straight line: what is done to x and y, and how the coefficients come back.
_LINEALIZABLES = {
    "exponencial": (lambda x: x, math.log, lambda a, b, x: sp.exp(a) * sp.exp(b * x), "y > 0", "ln y frente a x"),
    "logaritmica": (math.log, lambda y: y, lambda a, b, x: a + b * sp.log(x), "x > 0", "y frente a ln x"),
    "potencial": (math.log, math.log, lambda a, b, x: sp.exp(a) * x**b, "x > 0 e y > 0", "ln y frente a ln x"),
}


@operacion("regresion")
def _regresion(t):
    pares = _pares_datos(t.get("datos"))
    xs, ys = [p[0] for p in pares], [p[1] for p in pares]
    tipo = str(t.get("tipo") or "lineal").strip().lower().replace("í", "i")
    x = simbolo("x")
    ESTILO["decimal"] = True
    if tipo in _LINEALIZABLES:
        fx, fy, vuelve, exige, nombre = _LINEALIZABLES[tipo]
        try:
            us, vs = [fx(v) for v in xs], [fy(v) for v in ys]
        except ValueError:
            raise Falla(f"Este modelo necesita {exige} en todos los datos.") from None
        a, b = (sp.Float(c, 15) for c in _minimos_cuadrados(us, vs, 1))
        modelo, pasos = sp.N(vuelve(a, b, x), 15), [paso(f"Se ajusta una recta a {nombre}", igual("y", sp.N(a + b * x, 15)))]
    else:
        grado = {"lineal": 1, "cuadratica": 2, "cubica": 3}.get(tipo) or entero(t, "grado", 1, 1, 8)
        if len(set(xs)) <= grado:
            raise Falla(f"Para un polinomio de grado {grado} hacen falta al menos {grado + 1} valores distintos de x.")
        coeficientes = _minimos_cuadrados(xs, ys, grado)
        modelo = sum(sp.Float(sp.N(c, 15)) * x**k for k, c in enumerate(coeficientes))
        pasos = [paso("Mínimos cuadrados: la suma de los errores al cuadrado es la menor", "\\min \\sum (y_i - f(x_i))^2")]
    f = funcion_real(modelo, x) if modelo.has(x) else lambda _: float(modelo)
    media = math.fsum(ys) / len(ys)
    total, resto = math.fsum((y - media) ** 2 for y in ys), math.fsum((y - f(v)) ** 2 for v, y in pares)
    r2 = 1 - resto / total if total > len(ys) * (4e-16 * max(map(abs, ys))) ** 2 else 1.0
    pasos.append(paso("Parte de la variación que explica", f"R^2 = {decimal(r2)}"))
    return bien(f"{igual('y', modelo)},\\quad R^2 = {decimal(r2)}", a_texto(modelo), pasos, numero=r2, latex_corto=a_latex(modelo))
