"""The steps of an antiderivative: what the integrator's rules are called on the board."""

import importlib.util
import sys
from dataclasses import fields


def _al_usarse(nombre):
    """A module that loads when something of it is first asked for."""
    if nombre in sys.modules:
        return sys.modules[nombre]
    ficha = importlib.util.find_spec(nombre)
    ficha.loader = importlib.util.LazyLoader(ficha.loader)
    modulo = sys.modules[nombre] = importlib.util.module_from_spec(ficha)
    ficha.loader.exec_module(modulo)
    return modulo


# It takes three times as long to load as all the operations together, and few of them integrate.
manual = _al_usarse("sympy.integrals.manualintegrate")

_MAX_PASOS = 16

_REGLAS_INTEGRAL = {
    "AddRule": "Integral de una suma: se integra cada término",
    "ConstantTimesRule": "La constante sale de la integral",
    "ConstantRule": "Integral de una constante",
    "PowerRule": "Integral de una potencia: xⁿ⁺¹/(n + 1)",
    "NestedPowRule": "Integral de una potencia",
    "ReciprocalRule": "Integral de 1/x: el logaritmo",
    "ExpRule": "Integral de una exponencial",
    "SinRule": "Integral del seno: −cos x", "CosRule": "Integral del coseno: sen x",
    "Sec2Rule": "Integral de sec²: la tangente", "Csc2Rule": "Integral de csc²: −cot x",
    "SecTanRule": "Integral de sec·tan: la secante", "CscCotRule": "Integral de csc·cot: −csc x",
    "SinhRule": "Integral del seno hiperbólico", "CoshRule": "Integral del coseno hiperbólico",
    "ArcsinRule": "Inmediata: arcoseno", "ArcsinhRule": "Inmediata: arcoseno hiperbólico",
    "ArctanRule": "Inmediata: arcotangente",
    "ReciprocalSqrtQuadraticRule": "Inmediata: logaritmo con la raíz",
    "SqrtQuadraticRule": "Raíz de un polinomio de segundo grado: fórmula",
    "SqrtQuadraticDenomRule": "Polinomio entre una raíz: fórmula",
    "RewriteRule": "Se reescribe el integrando", "CompleteSquareRule": "Se completa el cuadrado",
    "ErfRule": "No es elemental: función de error", "SiRule": "No es elemental: seno integral",
    "CiRule": "No es elemental: coseno integral", "EiRule": "No es elemental: exponencial integral",
    "LiRule": "No es elemental: logaritmo integral", "FresnelSRule": "No es elemental: integral de Fresnel",
    "FresnelCRule": "No es elemental: integral de Fresnel", "UpperGammaRule": "No es elemental: función gamma incompleta",
}  # fmt: skip


def _integral_latex(e, x, a=None, b=None):
    limites = "" if a is None else f"_{{{a_latex(a)}}}^{{{a_latex(b)}}}"
    signo = "- " if a is None and e.could_extract_minus_sign() else ""
    e = -e if signo else e
    dentro = "" if e == 1 else f"\\left({a_latex(e)}\\right)\\, " if e.is_Add else f"{a_latex(e)}\\, "
    return f"{signo}\\int{limites} {dentro}d{a_latex(x)}"


def _suma_integrales(reglas):
    partes = [_integral_latex(r.integrand, r.variable) for r in reglas]
    return " ".join([partes[0], *[_con_signo(p) for p in partes[1:]]])


def _nombrada(regla, cambios, letras):
    """The rule with a letter of its own for each change of variable, where the integrator has nameless ones."""
    if isinstance(regla, manual.URule):
        if regla.u_func == regla.variable:
            return _nombrada(regla.substep, {**cambios, regla.u_var: regla.variable.xreplace(cambios)}, letras)
        cambios = {**cambios, regla.u_var: sp.Symbol(letras[0], real=True)}
        letras = letras[1:] or letras
    elif isinstance(regla, (manual.PartsRule, manual.CyclicPartsRule)):
        # u and v are taken by the parts
        letras = [n for n in letras if n != "u"] or letras

    def cambia(valor):
        if isinstance(valor, manual.Rule):
            return _nombrada(valor, cambios, letras)
        if isinstance(valor, list):
            return [cambia(v) for v in valor]
        return valor.xreplace(cambios) if isinstance(valor, sp.Basic) else valor

    return type(regla)(**{f.name: cambia(getattr(regla, f.name)) for f in fields(regla)})


def _sin_modulos(primitiva_, x):
    """arctan(x/a)/a says the same as with |a|, and is what the table says."""
    simple = primitiva_.replace(lambda m: isinstance(m, sp.Abs) and not m.has(x), lambda m: m.args[0])
    return simple if simple != primitiva_ and es_cero(sp.diff(simple - primitiva_, x)) else primitiva_


def _resultado(regla):
    """The integral of a rule and its value. Behind a constant that went out, the rule still names the old integrand."""
    x, integrando = regla.variable, regla.integrand
    valor = _sin_modulos(_rama(regla.eval(), x)[0], x)
    derivada = sp.diff(valor, x)
    if not es_cero(derivada - integrando):
        integrando = mas_corta(sp.simplify(derivada))
    return igual(_integral_latex(integrando, x), con_valor_absoluto(valor, integrando, x))


def _diferencial(e, x):
    return f"d{a_latex(x)}" if e == 1 else f"-d{a_latex(x)}" if e == -1 else f"{entre_parentesis(e) if e.is_Add else a_latex(e)}\\, d{a_latex(x)}"


def _atomica(regla):
    while isinstance(regla, manual.ConstantTimesRule):
        regla = regla.substep
    return isinstance(regla, manual.AtomicRule)


def _con_u(regla, pasos):
    """A change of variable: what u is, the integral in u, and back."""
    u, x, g = regla.u_var, regla.variable, regla.u_func
    # e^(x²) under its own derivative: the letter that changes is the exponent.
    fuera = sp.simplify(regla.integrand / sp.diff(g, x)) if isinstance(g, sp.exp) else x
    exponente = g if fuera.has(x) else g.args[0]
    derivada = sp.diff(exponente, x)
    if not derivada.has(x) and _atomica(regla.substep):
        pasos.append(paso(f"Inmediata con {legible(exponente)} dentro: se divide entre su derivada, {legible(derivada)}", _resultado(regla)))
        return
    pasos.append(paso("Cambio de variable", f"{igual(u, exponente)},\\quad d{a_latex(u)} = {_diferencial(derivada, x)}"))
    if exponente == g:
        _pasos_integral(regla.substep, pasos)
    else:
        pasos.append(paso("Queda una exponencial", f"{_factor_delante(fuera)}\\int e^{{{a_latex(u)}}}\\, d{a_latex(u)} = {a_latex(fuera * sp.exp(u))}"))
        pasos.append(paso(f"Se deshace el cambio: {legible(u)} = {legible(exponente)}", fuera * g))
        return
    pasos.append(paso(f"Se deshace el cambio: {legible(u)} = {legible(g)}", _resultado(regla)))


def _por_partes(regla, pasos, x=None, signo=1):
    """
    One integration by parts. Its line shows what is left with its sign outside, so that the next one is about the integral
    that stands there: the answer says whether that is the rule's own or its opposite, which `signo` tells.
    """
    x = x or regla.variable
    antes = sum(p["nombre"].startswith("Por partes") for p in pasos)
    cual = f"_{{{antes + 1}}}" if antes or x.name == "u" else ""
    u, v = signo * regla.u, regla.v_step.eval()
    du = sp.diff(u, x)
    eleccion = f"{igual(f'u{cual}', u)},\\; dv{cual} = {_diferencial(regla.dv, x)}\\;\\Rightarrow\\; du{cual} = {_diferencial(du, x)},\\; {igual(f'v{cual}', v)}"
    pasos.append(paso("Por partes: ∫u dv = u·v − ∫v du", eleccion))
    queda = sp.expand(v * du)
    pasos.append(paso("Queda", f"{a_latex(u * v)} {_con_signo(_integral_latex(-queda, x))}"))
    opuesta = -1 if queda.could_extract_minus_sign() else 1
    if regla.second_step is not None:
        _resto_de_partes(regla.second_step, opuesta * queda, opuesta * signo, pasos, x)
    return opuesta * signo


def _resto_de_partes(regla, integrando, signo, pasos, x):
    if isinstance(regla, manual.PartsRule):
        _por_partes(regla, pasos, x, signo)
        return
    if signo < 0:
        otra = intenta(3, manual.integral_steps, integrando, x)
        if otra is not None and not otra.contains_dont_know():
            regla = _nombrada(otra, {}, [n for n in "wzpq" if n != x.name])
    _pasos_integral(regla, pasos)


def _ciclica(regla, pasos):
    signo = 1
    for parte in regla.parts_rules:
        signo = _por_partes(parte, pasos, regla.variable, signo)
    pasos.append(paso("Vuelve a salir la integral de partida: se despeja", _resultado(regla)))


def _trigonometrica(regla, pasos):
    pasos.append(paso("Sustitución trigonométrica", igual(regla.variable, regla.func)))
    _pasos_integral(regla.substep, pasos)
    pasos.append(paso("Se deshace la sustitución", _resultado(regla)))


def _reescrita(regla, pasos):
    pasos.append(paso(_REGLAS_INTEGRAL[type(regla).__name__], igual(regla.integrand, regla.rewritten)))
    _pasos_integral(regla.substep, pasos)


def _suma(regla, pasos):
    pasos.append(paso(_REGLAS_INTEGRAL["AddRule"], _suma_integrales(regla.substeps)))
    for suya in regla.substeps:
        _pasos_integral(suya, pasos)


def _con_constante(regla, pasos):
    if _atomica(regla):
        pasos.append(paso(_REGLAS_INTEGRAL[type(_fondo(regla)).__name__], igual(_integral_latex(regla.integrand, regla.variable), _rama(regla.eval(), regla.variable)[0])))
        return
    dentro = _integral_latex(regla.other, regla.variable)
    if dentro.startswith("-"):
        dentro = f"\\left({dentro}\\right)"
    pasos.append(paso(_REGLAS_INTEGRAL["ConstantTimesRule"], f"{_factor_delante(regla.constant)}{dentro}"))
    _pasos_integral(regla.substep, pasos)


def _fondo(regla):
    return _fondo(regla.substep) if isinstance(regla, manual.ConstantTimesRule) else regla


_COMPUESTAS = {
    "URule": _con_u, "PartsRule": _por_partes, "CyclicPartsRule": _ciclica, "TrigSubstitutionRule": _trigonometrica,
    "RewriteRule": _reescrita, "CompleteSquareRule": _reescrita, "AddRule": _suma, "ConstantTimesRule": _con_constante,
}  # fmt: skip


def _renglones(regla):
    """How many lines a rule takes on the board."""
    if isinstance(regla, manual.AlternativeRule):
        return _renglones(_mejor_regla(regla))
    if regla is None or _atomica(regla):
        return 1
    if isinstance(regla, manual.AddRule):
        return 1 + sum(map(_renglones, regla.substeps))
    if isinstance(regla, manual.PartsRule):
        return 2 + _renglones(regla.second_step)
    if isinstance(regla, manual.CyclicPartsRule):
        return 2 * len(regla.parts_rules) + 1
    directa = isinstance(regla, manual.URule) and _atomica(regla.substep) and not sp.diff(regla.u_func, regla.variable).has(regla.variable)
    substep = getattr(regla, "substep", None)
    return 1 if directa or substep is None else _renglones(substep) + (2 if isinstance(regla, (manual.URule, manual.TrigSubstitutionRule)) else 1)


def _mejor_regla(regla):
    """Of several ways to integrate, the shortest one that arrives."""
    llegan = [r for r in regla.alternatives if not r.contains_dont_know()] or regla.alternatives
    return min(llegan, key=lambda r: (_renglones(r), len(str(r))))


def _pasos_integral(regla, pasos):
    """The tree of rules as lines on the board."""
    clase = type(regla).__name__
    if len(pasos) >= _MAX_PASOS or clase == "DontKnowRule":
        return
    if clase == "AlternativeRule":
        _pasos_integral(_mejor_regla(regla), pasos)
    elif clase in _COMPUESTAS:
        _COMPUESTAS[clase](regla, pasos)
    else:
        pasos.append(paso(_REGLAS_INTEGRAL.get(clase, "Integral inmediata"), _resultado(regla)))


def pasos_de_regla(regla, x):
    """The lines of a rule that arrives; none for one that does not."""
    if regla is None or regla.contains_dont_know():
        return []
    letras = [n for n in "uwzpq" if n != x.name and sp.Symbol(n) not in regla.integrand.free_symbols]
    pasos = []
    _pasos_integral(_nombrada(regla, {}, letras), pasos)
    return pasos
