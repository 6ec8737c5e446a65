"""What the engine has done when its memory is kept: all that is the same at every start."""

import sys

sys.path.append("/libs.zip")

import mpmath  # noqa: E402, F401
import sympy  # noqa: E402
import sympy.ntheory.ecm  # noqa: E402
import sympy.solvers.simplex  # noqa: E402
from sympy.integrals.manualintegrate import integral_steps  # noqa: E402


def _calienta():
    import gc

    x, y = sympy.symbols("x y")
    f = sympy.Function("f")
    # The first answer of each kind imports what the others don't, and fills the tables that SymPy builds as it goes.
    for integrando in (x * sympy.sin(x), x**2 + sympy.cos(x), 1 / (x**2 - 1), x * sympy.sqrt(x + 1)):
        integral_steps(integrando, x).eval()
    for resultado in (
        sympy.integrate(x * sympy.sin(x), x),
        sympy.integrate(1 / (x**2 + 1), (x, 0, 1)),
        sympy.diff(sympy.exp(x) * sympy.sqrt(x), x),
        sympy.limit(sympy.sin(x) / x, x, 0),
        sympy.factor(x**2 - 1),
        sympy.solve(x**2 - 2 * x - 1, x),
        sympy.solve([x + y - 1, x - y], [x, y]),
        sympy.simplify(sympy.sin(x) ** 2 + sympy.cos(x) ** 2),
        sympy.dsolve(f(x).diff(x) - f(x)),
        sympy.Matrix([[1, 2], [3, 4]]).inv(),
    ):
        sympy.latex(resultado)
        str(resultado)
    gc.collect()
    # Collections that come later leave out what never goes.
    gc.freeze()


_calienta()
del _calienta, integral_steps
