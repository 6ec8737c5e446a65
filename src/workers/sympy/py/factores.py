"""A whole number or a polynomial as a product."""


def _factor_entero(n):
    """A whole number as a product of primes."""
    factores = sp.factorint(abs(n))
    tex = [f"{p}^{{{k}}}" if k > 1 else str(p) for p, k in factores.items()]
    llano = [f"{p}**{k}" if k > 1 else str(p) for p, k in factores.items()]
    signo = "-" if n < 0 else ""
    divisiones, resto = [], abs(n)
    for p, k in factores.items():
        for _ in range(min(k, 40)):
            divisiones.append(f"{resto} & {p}")
            resto //= p
    tabla = "\\begin{array}{r|l} " + " \\\\ ".join([*divisiones, f"{resto} &"]) + " \\end{array}"
    return bien(signo + " \\cdot ".join(tex), signo + "*".join(llano), [paso("Se divide entre los primos, de menor a mayor", tabla)])


def _nombre_factor(e, factores):
    """How a teacher calls what happened to a polynomial."""
    terminos = len(e.args) if e.is_Add else 1
    binomios = [f for f, _ in factores if f.is_Add]
    if len(factores) == 1 and factores[0][1] == 3 and terminos == 4:
        return "Cubo de un binomio: a³ ± 3a²b + 3ab² ± b³ = (a ± b)³"
    if terminos == 2 and [len(f.args) for f in sorted(binomios, key=lambda f: len(f.args))] == [2, 3]:
        return "Suma o diferencia de cubos: a³ ± b³ = (a ± b)(a² ∓ ab + b²)"
    if terminos == 2 and len(binomios) == 2 and all(len(f.args) == 2 for f in binomios):
        return "Diferencia de cuadrados: a² − b² = (a − b)(a + b)"
    if terminos == 3 and len(binomios) == 1 and factores[-1][1] == 2:
        return "Trinomio cuadrado perfecto"
    if terminos == 3 and len(binomios) == 2:
        return "Trinomio: dos binomios que multiplicados lo dan"
    return "Se descompone en factores"


def _pasos_ruffini(e):
    """For a polynomial of degree 3 or more in one letter: each rational root and the quotient that it leaves."""
    letras = e.free_symbols
    if len(letras) != 1 or not e.is_polynomial():
        return []
    x = next(iter(letras))
    p, pasos = sp.Poly(e, x), []
    while p.degree() >= 3 and len(pasos) < 8:
        raiz = next(iter(sorted(sp.roots(p, filter="Q"), key=lambda r: (r.q, abs(r), -r))), None)
        if raiz is None:
            break
        p = p.quo(sp.Poly(x - raiz, x))
        pasos.append(paso(f"{legible(x)} = {legible(raiz)} es raíz: se divide entre ({legible(x - raiz)})", p.as_expr()))
    return pasos


def factoriza(e):
    """Over the rational numbers; a quadratic that they cannot split, over the real ones."""
    resultado = en_plazo(10, sp.factor, e)
    letras = e.free_symbols
    if resultado == e and len(letras) == 1 and e.is_polynomial() and sp.degree(e) == 2:
        p = sp.Poly(e, next(iter(letras)))
        if p.discriminant() > 0:
            raices = sorted(sp.roots(p), key=numero, reverse=True)
            return p.LC() * sp.Mul(*[sp.Add(p.gen, corta(-r), evaluate=False) for r in raices])
    return resultado


def _pasos_agrupar(e):
    """ax + ay + bx + by: two pairs, each with its common factor, that leave the same inside."""
    terminos = e.as_ordered_terms() if e.is_Add else []
    if len(terminos) != 4 or len(e.free_symbols) < 2:
        return []
    for k in (1, 2, 3):
        parejas = [terminos[0] + terminos[k], sp.Add(*[s for j, s in enumerate(terminos) if j not in (0, k)])]
        parejas = [sp.factor_terms(p) for p in parejas]
        sumas = [next((f for f in p.args if f.is_Add), None) for p in parejas if p.is_Mul]
        if len(sumas) == 2 and None not in sumas and sp.expand(sumas[0] - sumas[1]) == 0:
            return [paso("Se agrupan los términos que comparten un factor", suma_latex(parejas))]
    return []


@operacion("factorizar")
def _factorizar(t):
    e = expresion(t)
    if isinstance(e, sp.MatrixBase):
        return _una(t, sp.factor, "Factores")
    if e.is_Integer and abs(e) > 1:
        return en_plazo(5, _factor_entero, int(e))
    resultado = factoriza(e)
    pasos, resto = [paso("Expresión", tal_cual(t))], e
    comun = sp.Mul(*[f for f in sp.Mul.make_args(sp.factor_terms(e)) if not f.is_Add and not (f.is_Pow and f.base.is_Add)])
    if e.is_Add and comun not in (1, -1):
        resto = sp.cancel(e / comun)
        pasos.append(paso("Factor común", f"{a_latex(comun)} {entre_parentesis(resto)}"))
    if resultado not in (e, comun * resto):
        nombre = _nombre_factor(resto, (intenta(2, sp.factor_list, resto) or (1, []))[1])
        pasos.extend(_pasos_agrupar(resto) or ([] if "ubo" in nombre else _pasos_ruffini(resto)))
        pasos.append(paso(nombre, presenta(resultado, t)))
    nota = "No se descompone más con números racionales." if resultado == e and e.is_Add else None
    return responde(t, resultado, pasos, nota=nota)
