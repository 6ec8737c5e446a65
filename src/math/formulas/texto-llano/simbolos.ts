/** Pairs "command text": what each LaTeX command is in a field that reads plain notation. */
const PARES = String.raw`
\cup ∪ \cap ∩ \setminus ∖ \smallsetminus ∖ \triangle △ \bigtriangleup △ \ominus △ \in ∈ \notin ∉ \ni ∋
\subset ⊂ \subseteq ⊆ \nsubseteq ⊄ \not\subset ⊄ \supset ⊃ \supseteq ⊇ \emptyset ∅ \varnothing ∅ \complement ∁
\mathbb{N} ℕ \mathbb{Z} ℤ \mathbb{Q} ℚ \mathbb{R} ℝ \mathbb{C} ℂ
\land ∧ \wedge ∧ \lor ∨ \vee ∨ \neg ¬ \lnot ¬ \sim ¬ \veebar ⊻ \oplus ⊻ \barwedge ⊼ \uparrow ⊼ \downarrow ⊽
\overline{\vee} ⊽ \to → \rightarrow → \Rightarrow → \implies → \leftrightarrow ↔ \Leftrightarrow ↔ \iff ↔
\equiv ≡ \top ⊤ \bot ⊥ \vdash ⊢ \models ⊨ \forall ∀ \exists ∃ \nexists ∄
\le <= \leq <= \ge >= \geq >= \ne != \neq != \approx ≈ \pm ± \mp ∓ \times * \cdot * \div / \infty oo
\{ { \} } \% %
\alpha α \beta β \gamma γ \delta δ \epsilon ε \zeta ζ \eta η \theta θ \iota ι \kappa κ \lambda λ \mu μ \nu ν \xi ξ
\rho ρ \sigma σ \tau τ \upsilon υ \phi φ \chi χ \psi ψ \omega ω \varepsilon ε \vartheta θ \varphi φ \pi pi
\Gamma Γ \Delta Δ \Theta Θ \Lambda Λ \Xi Ξ \Pi Π \Sigma Σ \Phi Φ \Psi Ψ \Omega Ω
\prime ' \circ °
`
  .trim()
  .split(/\s+/);

export const SIMBOLO_LLANO: ReadonlyMap<string, string> = new Map([
  ...Array.from({ length: PARES.length / 2 }, (_, i): [string, string] => [PARES[2 * i]!, PARES[2 * i + 1]!]),
  ['\\,', ' '],
  ['\\;', ' '],
  ['\\ ', ' '],
]);
