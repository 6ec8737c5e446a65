/** A family as it is written here: each sign with its name, parted by bars. */
export interface Fuente {
  id: string;
  t: string;
  /** More words that find the whole family. */
  kw: string;
  signos: string;
}

export const FUENTES: readonly Fuente[] = [
  {
    id: 'logica',
    t: 'Lógica',
    kw: 'proposiciones cuantificadores demostracion',
    signos: `∀ para todo|∃ existe|∄ no existe|¬ negación|∧ conjunción, «y»|∨ disyunción, «o»|⊻ disyunción exclusiva
|⊼ negación de la conjunción|⊽ negación de la disyunción|⋀ conjunción de varias|⋁ disyunción de varias|⋏ «y» lógica curva
|⋎ «o» lógica curva|⇒ implica|⇐ es consecuencia de|⇔ si y solo si|⇏ no implica|⇍ no es consecuencia de|⇎ no equivale a
|⊢ se deduce|⊣ trinquete hacia la izquierda|⊤ verdad, tautología|⊥ falsedad, contradicción|⊦ aserción|⊧ es modelo de
|⊨ es consecuencia lógica|⊩ fuerza|⊪ triple trinquete vertical|⊫ doble trinquete doble|⊬ no se deduce
|⊭ no es consecuencia lógica|⊮ no fuerza|⊯ doble trinquete doble negado|∴ por lo tanto|∵ porque|∎ fin de la demostración`,
  },
  {
    id: 'conjuntos',
    t: 'Conjuntos',
    kw: 'elementos numeros',
    signos: `∈ pertenece a|∉ no pertenece a|∊ pertenece a, pequeño|∋ contiene al elemento|∌ no contiene al elemento
|∍ contiene al elemento, pequeño|∅ conjunto vacío|∁ complemento|∩ intersección|∪ unión|⋂ intersección de varios|⋃ unión de varios
|∖ diferencia de conjuntos|⊂ subconjunto de|⊃ contiene a|⊄ no es subconjunto de|⊅ no contiene a|⊆ subconjunto de o igual a
|⊇ contiene a o es igual a|⊈ ni subconjunto ni igual|⊉ ni contiene ni es igual|⊊ subconjunto propio de
|⊋ contiene propiamente a|⊌ multiconjunto|⊍ unión con punto|⊎ unión de multiconjuntos|⋐ doble subconjunto
|⋑ doble superconjunto|⋒ doble intersección|⋓ doble unión|ℕ números naturales|ℤ números enteros|ℚ números racionales
|ℝ números reales|ℂ números complejos|ℙ números primos|ℍ cuaterniones|ℵ álef, cardinal infinito|ℶ bet|ℷ guímel|ℸ dálet
|⊏ imagen cuadrada de|⊐ original cuadrado de|⊑ imagen cuadrada de o igual a|⊒ original cuadrado de o igual a|⋢ ni imagen cuadrada ni igual
|⋣ ni original cuadrado ni igual|⋤ imagen cuadrada propia de|⋥ original cuadrado propio de|⊓ intersección cuadrada
|⊔ unión cuadrada|⋲ pertenece a, con trazo largo|⋳ pertenece a, con barra al final|⋴ pertenece a, pequeño con barra al final
|⋵ pertenece a, con punto encima|⋶ pertenece a, con barra encima|⋷ pertenece a, pequeño con barra encima
|⋸ pertenece a, con barra debajo|⋹ pertenece a, con dos trazos|⋺ contiene, con trazo largo|⋻ contiene, con barra al final
|⋼ contiene, pequeño con barra al final|⋽ contiene, con barra encima|⋾ contiene, pequeño con barra encima
|⋿ pertenencia a una bolsa`,
  },
  {
    id: 'operaciones',
    t: 'Operaciones',
    kw: 'operadores aritmetica algebra',
    signos: `+ más|− menos|± más o menos|∓ menos o más|× por, aspa|⋅ por, punto|∗ asterisco|÷ entre|∕ barra de división|⁄ barra de fracción
|√ raíz cuadrada|∛ raíz cúbica|∜ raíz cuarta|∑ suma, sumatorio|∏ producto de varios, productorio|∐ coproducto|∞ infinito
|% por ciento|‰ por mil|‱ por diez mil|∘ composición de funciones|∙ punto grueso|∔ más con punto|∸ menos con punto
|⊕ suma directa|⊖ menos en círculo|⊗ producto tensorial|⊘ división en círculo|⊙ punto en círculo|⊚ anillo en círculo
|⊛ asterisco en círculo|⊜ igual en círculo|⊝ guion en círculo|⊞ más en cuadrado|⊟ menos en cuadrado|⊠ por en cuadrado
|⊡ punto en cuadrado|⋄ rombo|⋆ estrella|⋇ división por|⋈ reunión natural|⋉ producto semidirecto normal a la izquierda
|⋊ producto semidirecto normal a la derecha|⋋ producto semidirecto izquierdo|⋌ producto semidirecto derecho|≀ producto corona
|∣ divide a|∤ no divide a|⊹ matriz hermitiana conjugada|⊺ intercala|⋔ tridente, transversal|⋕ igual y paralelo a
|⨀ producto de varios en círculo|⨁ suma directa de varios|⨂ producto tensorial de varios|⨃ unión de varios con punto
|⨄ unión de varios multiconjuntos|⨅ intersección cuadrada de varios|⨆ unión cuadrada de varios|⨉ aspa grande
|⨯ producto vectorial|⨿ amalgama`,
  },
  {
    id: 'calculo',
    t: 'Cálculo',
    kw: 'integrales derivadas analisis',
    signos: `∫ integral|∬ integral doble|∭ integral triple|⨌ integral cuádruple|∮ integral de contorno|∯ integral de superficie cerrada
|∰ integral de volumen cerrado|∱ integral en sentido horario|∲ integral de contorno en sentido horario
|∳ integral de contorno en sentido antihorario|⨍ parte finita de la integral|⨎ integral con dos trazos|⨏ integral media
|⨑ integral en sentido antihorario|⨓ integral con polo en semicírculo|⨔ integral sin rodear el polo
|⨕ integral alrededor de un punto|⨖ integral cuaterniónica|⨗ integral con flecha|⨘ integral con aspa|⨙ integral con intersección
|⨚ integral con unión|⨛ integral superior|⨜ integral inferior|⌠ mitad superior de la integral|⌡ mitad inferior de la integral
|∂ derivada parcial|∇ nabla, gradiente|∆ incremento, laplaciano|′ prima|″ segunda, doble prima|‴ tercera, triple prima
|⁗ cuádruple prima|‵ prima invertida|ℓ ele, longitud|ⅆ diferencial|ⅅ diferencial mayúscula|ⅇ número e|ⅈ unidad imaginaria
|ⅉ unidad imaginaria, jota|ℑ parte imaginaria|ℜ parte real|℘ función de Weierstrass|ℒ transformada de Laplace|ℱ transformada de Fourier
|∝ proporcional a|∿ onda senoidal`,
  },
  {
    id: 'relaciones',
    t: 'Relaciones',
    kw: 'comparacion igualdad desigualdad orden',
    signos: `= igual a|≠ distinto de|≡ idéntico a, congruente|≢ no idéntico a|≣ estrictamente equivalente a|≈ aproximadamente igual a
|≉ no aproximadamente igual a|≃ asintóticamente igual a|≄ no asintóticamente igual a|≅ congruente con|≆ aproximado pero no igual
|≇ ni aproximado ni igual|≊ casi igual o igual a|≋ triple tilde|≌ todo igual a|∼ semejante a, tilde|≁ no semejante a|∽ tilde invertida
|∾ ese invertida|≂ menos tilde|≍ equivalente a|≎ geométricamente equivalente a|≏ diferencia entre|≐ tiende al límite
|≑ geométricamente igual a|≒ aproximadamente igual o imagen de|≓ imagen de o aproximadamente igual|≔ se define como, asignación
|≕ igual dos puntos|≖ anillo en igual|≗ anillo igual a|≘ corresponde a|≙ estima|≚ equiangular con|≛ igual con estrella
|≜ igual por definición, delta|≝ igual por definición|≞ medido por|≟ ¿igual a?|< menor que|> mayor que|≤ menor o igual que
|≥ mayor o igual que|≦ menor que sobre igual|≧ mayor que sobre igual|≨ menor pero no igual|≩ mayor pero no igual
|⩽ menor o igual que, inclinado|⩾ mayor o igual que, inclinado|≪ mucho menor que|≫ mucho mayor que|⋘ muchísimo menor que
|⋙ muchísimo mayor que|≮ no menor que|≯ no mayor que|≰ ni menor ni igual que|≱ ni mayor ni igual que|≲ menor o equivalente a
|≳ mayor o equivalente a|≴ ni menor ni equivalente a|≵ ni mayor ni equivalente a|≶ menor o mayor que|≷ mayor o menor que
|≸ ni menor ni mayor que|≹ ni mayor ni menor que|⋖ menor que con punto|⋗ mayor que con punto|⋚ menor, igual o mayor que
|⋛ mayor, igual o menor que|⋜ igual o menor que|⋝ igual o mayor que|⋦ menor pero no equivalente a|⋧ mayor pero no equivalente a
|≺ precede a|≻ sigue a|≼ precede o es igual a|≽ sigue o es igual a|≾ precede o es equivalente a|≿ sigue o es equivalente a
|⊀ no precede a|⊁ no sigue a|⋞ igual o precede a|⋟ igual o sigue a|⋠ ni precede ni es igual a|⋡ ni sigue ni es igual a
|⋨ precede pero no es equivalente a|⋩ sigue pero no es equivalente a|⊰ precede bajo relación|⊱ sigue bajo relación
|⊲ subgrupo normal de|⊳ tiene como subgrupo normal a|⊴ subgrupo normal de o igual a|⊵ tiene como subgrupo normal o es igual a
|⋪ no es subgrupo normal de|⋫ no tiene como subgrupo normal a|⋬ ni subgrupo normal ni igual|⋭ ni tiene como subgrupo normal ni es igual
|⋍ tilde invertida igual|≬ entre|∶ es a, razón|∷ como, proporción|∹ exceso|∺ proporción geométrica|∻ homotético
|⊶ original de|⊷ imagen de|⊸ aplicación múltiple`,
  },
  {
    id: 'geometria',
    t: 'Geometría',
    kw: 'angulos rectas figuras trigonometria',
    signos: `∠ ángulo|∡ ángulo medido|∢ ángulo esférico|∟ ángulo recto|⊾ ángulo recto con arco|⊿ triángulo rectángulo|⦜ ángulo recto con cuadrado
|° grado|∥ paralelo a|∦ no paralelo a|⟂ perpendicular a|⌒ arco|⌓ segmento circular|⌔ sector circular|⌀ diámetro
|△ triángulo|▽ triángulo invertido|□ cuadrado|▭ rectángulo|▱ paralelogramo|◇ rombo|○ circunferencia|⬠ pentágono|⬡ hexágono|⬭ elipse
|⌢ arco hacia abajo|⌣ arco hacia arriba|∺ semejanza de proporciones|⩭ congruente con punto|≅ congruente con|∽ semejante a
|⏊ perpendicular con línea|⋱ diagonal hacia abajo|⋰ diagonal hacia arriba|⋮ puntos verticales|⋯ puntos centrados`,
  },
  {
    id: 'flechas',
    t: 'Flechas',
    kw: 'sentido direccion tiende reaccion equilibrio',
    signos: `← flecha izquierda|↑ flecha arriba|→ flecha derecha, tiende a|↓ flecha abajo|↔ flecha izquierda y derecha|↕ flecha arriba y abajo
|↖ flecha arriba a la izquierda|↗ flecha arriba a la derecha|↘ flecha abajo a la derecha|↙ flecha abajo a la izquierda
|↚ flecha izquierda tachada|↛ flecha derecha tachada|↮ flecha izquierda y derecha tachada|↜ flecha ondulada izquierda
|↝ flecha ondulada derecha|↭ flecha ondulada izquierda y derecha|↞ flecha izquierda de dos puntas|↟ flecha arriba de dos puntas
|↠ flecha derecha de dos puntas|↡ flecha abajo de dos puntas|↢ flecha izquierda con cola|↣ flecha derecha con cola
|↤ flecha izquierda desde una barra|↥ flecha arriba desde una barra|↦ flecha derecha desde una barra, se aplica en
|↧ flecha abajo desde una barra|↨ flecha arriba y abajo con base|↩ flecha izquierda con gancho|↪ flecha derecha con gancho
|↫ flecha izquierda con lazo|↬ flecha derecha con lazo|↯ flecha quebrada, contradicción|↰ flecha arriba que gira a la izquierda
|↱ flecha arriba que gira a la derecha|↲ flecha abajo que gira a la izquierda|↳ flecha abajo que gira a la derecha
|↴ flecha derecha que gira abajo|↵ retorno|↶ giro antihorario superior|↷ giro horario superior
|↸ flecha al rincón superior izquierdo|↹ tabulador doble|↺ giro antihorario|↻ giro horario|↼ arpón izquierda, punta arriba
|↽ arpón izquierda, punta abajo|↾ arpón arriba, punta a la derecha|↿ arpón arriba, punta a la izquierda
|⇀ arpón derecha, punta arriba|⇁ arpón derecha, punta abajo|⇂ arpón abajo, punta a la derecha|⇃ arpón abajo, punta a la izquierda
|⇄ flechas derecha e izquierda|⇅ flechas arriba y abajo|⇆ flechas izquierda y derecha|⇇ dos flechas izquierda|⇈ dos flechas arriba
|⇉ dos flechas derecha|⇊ dos flechas abajo|⇋ equilibrio, arpones izquierda y derecha|⇌ equilibrio, arpones derecha e izquierda
|⇐ flecha doble izquierda|⇑ flecha doble arriba|⇒ flecha doble derecha|⇓ flecha doble abajo|⇔ flecha doble izquierda y derecha
|⇕ flecha doble arriba y abajo|⇖ flecha doble arriba a la izquierda|⇗ flecha doble arriba a la derecha
|⇘ flecha doble abajo a la derecha|⇙ flecha doble abajo a la izquierda|⇍ flecha doble izquierda tachada
|⇎ flecha doble izquierda y derecha tachada|⇏ flecha doble derecha tachada|⇚ flecha triple izquierda|⇛ flecha triple derecha
|⇜ flecha en zigzag izquierda|⇝ flecha en zigzag derecha|⇞ flecha arriba con dos trazos|⇟ flecha abajo con dos trazos
|⇠ flecha discontinua izquierda|⇡ flecha discontinua arriba|⇢ flecha discontinua derecha|⇣ flecha discontinua abajo
|⇤ flecha izquierda hasta una barra|⇥ tabulador, flecha derecha hasta una barra|⇦ flecha hueca izquierda|⇧ flecha hueca arriba, mayúsculas
|⇨ flecha hueca derecha|⇩ flecha hueca abajo|⇪ bloqueo de mayúsculas|⇫ flecha hueca arriba con pedestal
|⇬ flecha hueca arriba con barra horizontal|⇭ flecha hueca arriba con barra vertical|⇮ doble flecha hueca arriba
|⇯ doble flecha hueca arriba con pedestal|⇰ flecha hueca derecha desde la pared|⇱ flecha al rincón superior izquierdo con barras
|⇲ flecha al rincón inferior derecho con barras|⇳ flecha hueca arriba y abajo|⇴ flecha derecha con círculo
|⇵ flechas abajo y arriba|⇶ tres flechas derecha|⇷ flecha izquierda con trazo vertical|⇸ flecha derecha con trazo vertical
|⇹ flecha izquierda y derecha con trazo vertical|⇺ flecha izquierda con dos trazos verticales
|⇻ flecha derecha con dos trazos verticales|⇼ flecha izquierda y derecha con dos trazos verticales
|⇽ flecha izquierda de punta hueca|⇾ flecha derecha de punta hueca|⇿ flecha izquierda y derecha de punta hueca
|⟵ flecha larga izquierda|⟶ flecha larga derecha|⟷ flecha larga izquierda y derecha|⟸ flecha doble larga izquierda
|⟹ flecha doble larga derecha|⟺ flecha doble larga izquierda y derecha|⟻ flecha larga izquierda desde una barra
|⟼ flecha larga derecha desde una barra|⟽ flecha doble larga izquierda desde una barra
|⟾ flecha doble larga derecha desde una barra|⟿ flecha larga ondulada derecha|⟰ flecha cuádruple arriba|⟱ flecha cuádruple abajo
|⟲ giro antihorario con espacio|⟳ giro horario con espacio|⟴ flecha derecha con más en círculo|⤴ flecha derecha que sube
|⤵ flecha derecha que baja|⤶ flecha abajo que gira a la izquierda, curva|⤷ flecha abajo que gira a la derecha, curva
|⥂ flecha derecha sobre izquierda corta|⥄ flecha derecha corta sobre izquierda|⬅ flecha negra izquierda|⬆ flecha negra arriba
|⬇ flecha negra abajo|➡ flecha negra derecha|➔ flecha derecha de punta ancha|➜ flecha derecha redondeada|➤ punta de flecha derecha`,
  },
  {
    id: 'griego',
    t: 'Letras griegas',
    kw: 'griegas',
    signos: `α alfa|β beta|γ gamma|δ delta|ε épsilon|ζ zeta|η eta|θ theta|ι iota|κ kappa|λ lambda|μ mu|ν nu|ξ xi|ο ómicron|π pi|ρ rho|σ sigma
|ς sigma final|τ tau|υ ípsilon|φ phi|χ ji|ψ psi|ω omega|Α alfa mayúscula|Β beta mayúscula|Γ gamma mayúscula|Δ delta mayúscula
|Ε épsilon mayúscula|Ζ zeta mayúscula|Η eta mayúscula|Θ theta mayúscula|Ι iota mayúscula|Κ kappa mayúscula|Λ lambda mayúscula
|Μ mu mayúscula|Ν nu mayúscula|Ξ xi mayúscula|Ο ómicron mayúscula|Π pi mayúscula|Ρ rho mayúscula|Σ sigma mayúscula|Τ tau mayúscula
|Υ ípsilon mayúscula|Φ phi mayúscula|Χ ji mayúscula|Ψ psi mayúscula|Ω omega mayúscula|ϵ épsilon lunar|ϑ theta cursiva|ϕ phi cerrada
|ϖ pi cursiva|ϱ rho cursiva|ϰ kappa cursiva|ϝ digamma|϶ épsilon lunar invertida|ϴ theta mayúscula, variante|ϒ ípsilon con gancho
|℧ ohm invertido, mho`,
  },
  {
    id: 'ciencia',
    t: 'Física y química',
    kw: 'fisica quimica unidades constantes laboratorio circuitos electricidad astronomia planetas biologia',
    signos: `° grado|℃ grado Celsius|℉ grado Fahrenheit|K kelvin|Å ángstrom|µ micro|Ω ohmio|℧ siemens, mho|ℎ constante de Planck
|ℏ constante de Planck reducida|ƛ longitud de onda reducida|ℓ litro|℮ estimado|⊖ estado estándar|⦵ condiciones estándar
|⇌ equilibrio químico|→ reacción|↑ se desprende gas|↓ precipita|⇄ reacción reversible|Δ calor, incremento|⚛ átomo|⚗ alambique|☢ radiactivo
|☣ riesgo biológico|⚠ atención|⚡ alta tensión|⏚ toma de tierra|⏛ fusible|⎓ corriente continua|∿ corriente alterna|⏦ corriente alterna, símbolo
|⏻ encendido|☉ Sol|☿ Mercurio|♀ Venus, hembra|♁ Tierra|♂ Marte, macho|♃ Júpiter|♄ Saturno|♅ Urano|♆ Neptuno|♇ Plutón|☽ cuarto creciente
|☾ cuarto menguante|★ estrella llena|☆ estrella|☄ cometa|⚖ balanza|⚙ engranaje|⚭ unión|✝ extinto|℞ receta`,
  },
  {
    id: 'indices',
    t: 'Índices y fracciones',
    kw: 'superindices subindices exponentes potencias numeros quebrados romanos',
    signos: `⁰ cero volado|¹ uno volado|² dos volado, al cuadrado|³ tres volado, al cubo|⁴ cuatro volado|⁵ cinco volado|⁶ seis volado|⁷ siete volado
|⁸ ocho volado|⁹ nueve volado|⁺ más volado|⁻ menos volado|⁼ igual volado|⁽ paréntesis volado que abre|⁾ paréntesis volado que cierra
|ⁿ ene volada|ⁱ i volada|₀ subíndice cero|₁ subíndice uno|₂ subíndice dos|₃ subíndice tres|₄ subíndice cuatro|₅ subíndice cinco
|₆ subíndice seis|₇ subíndice siete|₈ subíndice ocho|₉ subíndice nueve|₊ subíndice más|₋ subíndice menos|₌ subíndice igual
|₍ subíndice paréntesis que abre|₎ subíndice paréntesis que cierra|ₐ subíndice a|ₑ subíndice e|ₕ subíndice h|ᵢ subíndice i|ⱼ subíndice j
|ₖ subíndice k|ₗ subíndice l|ₘ subíndice m|ₙ subíndice n|ₒ subíndice o|ₚ subíndice p|ᵣ subíndice r|ₛ subíndice s|ₜ subíndice t|ᵤ subíndice u
|ᵥ subíndice v|ₓ subíndice x|½ un medio|⅓ un tercio|⅔ dos tercios|¼ un cuarto|¾ tres cuartos|⅕ un quinto|⅖ dos quintos|⅗ tres quintos
|⅘ cuatro quintos|⅙ un sexto|⅚ cinco sextos|⅐ un séptimo|⅛ un octavo|⅜ tres octavos|⅝ cinco octavos|⅞ siete octavos|⅑ un noveno|⅒ un décimo
|⅟ uno partido por|↉ cero tercios|Ⅰ uno romano|Ⅱ dos romano|Ⅲ tres romano|Ⅳ cuatro romano|Ⅴ cinco romano|Ⅵ seis romano|Ⅶ siete romano
|Ⅷ ocho romano|Ⅸ nueve romano|Ⅹ diez romano|Ⅺ once romano|Ⅻ doce romano|Ⅼ cincuenta romano|Ⅽ cien romano|Ⅾ quinientos romano|Ⅿ mil romano
|① uno en círculo|② dos en círculo|③ tres en círculo|④ cuatro en círculo|⑤ cinco en círculo|⑥ seis en círculo|⑦ siete en círculo
|⑧ ocho en círculo|⑨ nueve en círculo|⑩ diez en círculo|⑪ once en círculo|⑫ doce en círculo|⑬ trece en círculo|⑭ catorce en círculo
|⑮ quince en círculo|⑯ dieciséis en círculo|⑰ diecisiete en círculo|⑱ dieciocho en círculo|⑲ diecinueve en círculo|⑳ veinte en círculo
|ª ordinal femenino|º ordinal masculino|№ número`,
  },
  {
    id: 'delimitadores',
    t: 'Paréntesis y llaves',
    kw: 'corchetes delimitadores barras norma',
    signos: `( paréntesis que abre|) paréntesis que cierra|[ corchete que abre|] corchete que cierra|{ llave que abre|} llave que cierra
|⟨ ángulo que abre, producto escalar|⟩ ángulo que cierra|⟪ doble ángulo que abre|⟫ doble ángulo que cierra|⟦ doble corchete que abre
|⟧ doble corchete que cierra|⌈ techo que abre|⌉ techo que cierra|⌊ suelo que abre, parte entera|⌋ suelo que cierra|‖ doble barra, norma
|∣ barra, tal que|⟮ paréntesis plano que abre|⟯ paréntesis plano que cierra|⦃ llave doble que abre|⦄ llave doble que cierra
|⦅ paréntesis doble que abre|⦆ paréntesis doble que cierra|⎛ paréntesis grande que abre, arriba|⎜ paréntesis grande que abre, centro
|⎝ paréntesis grande que abre, abajo|⎞ paréntesis grande que cierra, arriba|⎟ paréntesis grande que cierra, centro
|⎠ paréntesis grande que cierra, abajo|⎡ corchete grande que abre, arriba|⎢ corchete grande que abre, centro
|⎣ corchete grande que abre, abajo|⎤ corchete grande que cierra, arriba|⎥ corchete grande que cierra, centro
|⎦ corchete grande que cierra, abajo|⎧ llave grande que abre, arriba|⎨ llave grande que abre, centro|⎩ llave grande que abre, abajo
|⎪ llave grande, tramo|⎫ llave grande que cierra, arriba|⎬ llave grande que cierra, centro|⎭ llave grande que cierra, abajo
|⏞ llave horizontal superior|⏟ llave horizontal inferior|⏜ paréntesis horizontal superior|⏝ paréntesis horizontal inferior
|⎴ corchete horizontal superior|⎵ corchete horizontal inferior`,
  },
  {
    id: 'formas',
    t: 'Formas y marcas',
    kw: 'figuras circulos cuadrados triangulos estrellas vistos casillas palos naipes',
    signos: `■ cuadrado lleno|□ cuadrado hueco|▢ cuadrado redondeado|▣ cuadrado con cuadrado dentro|▤ cuadrado con rayas horizontales
|▥ cuadrado con rayas verticales|▦ cuadrado cuadriculado|▧ cuadrado con rayas que bajan|▨ cuadrado con rayas que suben
|▩ cuadrado con trama cruzada|▪ cuadrado pequeño lleno|▫ cuadrado pequeño hueco|▬ rectángulo lleno|▭ rectángulo hueco
|▮ rectángulo vertical lleno|▯ rectángulo vertical hueco|▰ paralelogramo lleno|▱ paralelogramo hueco|▲ triángulo lleno arriba
|△ triángulo hueco arriba|▴ triángulo pequeño lleno arriba|▵ triángulo pequeño hueco arriba|▶ triángulo lleno derecha
|▷ triángulo hueco derecha|▸ triángulo pequeño lleno derecha|▹ triángulo pequeño hueco derecha|▼ triángulo lleno abajo
|▽ triángulo hueco abajo|▾ triángulo pequeño lleno abajo|▿ triángulo pequeño hueco abajo|◀ triángulo lleno izquierda
|◁ triángulo hueco izquierda|◂ triángulo pequeño lleno izquierda|◃ triángulo pequeño hueco izquierda|◆ rombo lleno|◇ rombo hueco
|◈ rombo con rombo dentro|◊ rombo estrecho|● círculo lleno|○ círculo hueco|◌ círculo de puntos|◎ círculos concéntricos
|◉ círculo con punto grueso|◐ círculo con la mitad izquierda llena|◑ círculo con la mitad derecha llena
|◒ círculo con la mitad inferior llena|◓ círculo con la mitad superior llena|◔ círculo con un cuarto lleno|◕ círculo con tres cuartos llenos
|◖ semicírculo izquierdo|◗ semicírculo derecho|◜ cuarto de arco superior izquierdo|◝ cuarto de arco superior derecho
|◞ cuarto de arco inferior derecho|◟ cuarto de arco inferior izquierdo|◠ semicircunferencia superior|◡ semicircunferencia inferior
|◢ triángulo inferior derecho|◣ triángulo inferior izquierdo|◤ triángulo superior izquierdo|◥ triángulo superior derecho
|◦ viñeta hueca|◧ cuadrado con la mitad izquierda llena|◨ cuadrado con la mitad derecha llena|◯ círculo grande|★ estrella llena
|☆ estrella hueca|✦ estrella de cuatro puntas|✓ visto, correcto|✔ visto grueso|✗ aspa, incorrecto|✘ aspa gruesa|☐ casilla vacía
|☑ casilla con visto|☒ casilla con aspa|♠ pica|♥ corazón|♦ diamante|♣ trébol|♤ pica hueca|♡ corazón hueco|♢ diamante hueco|♧ trébol hueco
|⚀ dado, uno|⚁ dado, dos|⚂ dado, tres|⚃ dado, cuatro|⚄ dado, cinco|⚅ dado, seis|♩ negra|♪ corchea|♫ dos corcheas|♬ dos semicorcheas
|♭ bemol|♮ becuadro|♯ sostenido`,
  },
  {
    id: 'texto',
    t: 'Texto y monedas',
    kw: 'puntuacion comillas guiones dinero parrafo',
    signos: `¿ interrogación que abre|¡ exclamación que abre|« comillas que abren|» comillas que cierran|“ comillas altas que abren
|” comillas altas que cierran|‘ comilla simple que abre|’ comilla simple que cierra, apóstrofo|– raya corta|— raya|‐ guion
|… puntos suspensivos|· punto medio|• viñeta|‣ viñeta triangular|§ sección|¶ párrafo|† cruz, difunto|‡ cruz doble|※ referencia|& y comercial
|@ arroba|# almohadilla|© derechos reservados|® marca registrada|™ marca comercial|℠ marca de servicio|€ euro|$ dólar, peso|£ libra
|¥ yen, yuan|¢ centavo|₡ colón|₲ guaraní|₱ peso filipino|₽ rublo|₹ rupia india|₺ lira turca|₩ won|₪ séquel|₫ dong|₿ bitcóin|¤ moneda
|⌘ comando|⌥ opción|⌫ borrar hacia atrás|⌦ suprimir|⎋ escape|⏎ intro|␣ espacio|⌨ teclado|☎ teléfono|✉ sobre, correo|✎ lápiz|✂ tijeras|⌛ reloj de arena
|⌚ reloj|☞ índice que señala`,
  },
];
