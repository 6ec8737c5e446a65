const ANGULO =
  /^(?:(?:Delta|Δ)?(?:alpha|beta|gamma|delta|(?:var)?theta|(?:var)?phi|epsilon|eta|psi|[αβγδθϑφϕεψ])|[áa]ngulo\w*)(?:_|\d|$)/;

/** α, φ₁, Δθ, ángulo: what books call angles whatever the formula is about. */
export const llamaAngulo = (nombre: string): boolean => ANGULO.test(nombre);
