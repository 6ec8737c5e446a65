import { registra } from '../torv';

// Words of mathematics, physics and chemistry that are spelled right and that general dictionaries of Spanish lack.

/** With a feminine and plurals: isócoro, isócora, isócoros, isócoras. */
const DE_DOS_GENEROS = `
  abeliano adiabático adípico alicíclico alumínico amperométrico anarmónico anastigmático anfifílico anfipático
  anfiprótico anisotrópico anomérico antiaromático anticonmutativo antiferromagnético antihermitiano antihermítico
  antiholomorfo antimónico antisimétrico aprótico araquidónico argéntico ascórbico aspártico astigmático
  atropisomérico auroso autoinductivo automórfico autorregresivo baricéntrico bárico baroclínico barotrópico bayesiano
  bernoulliano bicéntrico bicíclico bicóncavo bicuadrático bifásico biomecánico biyectivo bolométrico boltzmanniano
  bosónico braquistocrónico bromhídrico brómico browniano butírico calorimétrico cáprico caprílico caproico catóptrico
  centrosimétrico cíncico cloroso cobáltico cobaltoso colorimétrico cóncavoconvexo conductimétrico convexocóncavo
  copernicano coulombiano criogénico cromatográfico cuasiestático cuasiperiódico cuaterniónico cuboctaédrico
  culombimétrico deshidrogenado dextrógiro diádico diastereomérico diatérmico dicrómico difeomorfo difractométrico
  dióptrico diprótico dodecaédrico elastomérico elastoplástico electrocinético electrofílico electroforético
  electroóptico electroquímico enantiomérico endergónico endomórfico endotérmico entálpico entrópico epimérico
  epimórfico equiángulo ergódico espectrofotométrico espectrográfico espectrométrico espintrónico estánnico estannoso
  estequiométrico estereoisomérico estereoquímico estroboscópico euclídeo euleriano excitónico exergético exergónico
  exinscrito exotérmico faradaico femtométrico fermiónico ferroeléctrico fluorado fonónico fosforoso fotoelástico
  fotolítico fotoquímico ftálico fumárico galileano geosíncrono giromagnético gluónico glutámico glutárico
  goniométrico hadrónico halogenado hamiltoniano hemisimétrico hermitiano hermítico hessiano heterocedástico
  heterocíclico heteroscedástico hexaédrico hidrodinámico hidrofílico hidrófilo hidrofóbico hidrófobo hidrogenado
  hilbertiano hiperestático hipersónico hipobromoso hipocloroso hipofosforoso hipoyodoso holomorfo homeomorfo
  homocedástico homocíclico homomorfo homoscedástico homotético icosaédrico infrasónico intercuartílico
  interferométrico interpercentílico involutivo involutorio isentálpico isentrópico isóbaro isocórico isócoro
  isocrónico isoelectrónico isoentálpico isoentrópico isomérico isométrico isoperimétrico isostático isotópico
  isotrópico jacobiano kepleriano lagrangiano laplaciano láurico leptocúrtico leptónico linoleico linolénico
  lipofílico lipófilo lipschitziano lorentziano loxodrómico magnésico magnetocalórico magnetoestático
  magnetohidrodinámico magnetoóptico magnetostático maleico málico malónico manganoso markoviano maxwelliano
  mecanocuántico mercúrico meromorfo mesocúrtico mesomérico mesónico metafosfórico microelectrónico micrométrico
  minkowskiano mirístico monocíclico monoclínico monofásico monoinsaturado monomórfico monoprótico muónico newtoniano
  niquélico niqueloso nucleofílico nucleosintético octaédrico octoniónico optoelectrónico ortocéntrico ortodrómico
  ortofosfórico ortorrómbico ortotrópico palmítico perbrómico perclórico permangánico peryódico picométrico
  piezométrico piroeléctrico pirofosfórico pirométrico pirúvico planocóncavo planoconvexo plasmónico platicúrtico
  plúmbico plumboso poissoniano polarimétrico polaritónico polarográfico policíclico policromático poliinsaturado
  polimórfico poliprótico politrópico potenciométrico propiónico prótico pseudoplástico racémico radiogénico
  radioisotópico radiométrico refractométrico reológico reopéctico riemanniano romboédrico selenhídrico selénico
  semiclásico semilogarítmico semiparamétrico seudoplástico sobreamortiguado sobreyectivo subamortiguado subarmónico
  subsónico succínico sulfonado supersónico suprayectivo tautocrónico tautomérico telecéntrico telúrico tereftálico
  termoacústico termocrómico termoiónico termoplástico termoquímico tetraédrico titulométrico tixotrópico transónico
  triádico triclínico trifásico trinómico triprótico ultrasónico valérico viscoelástico viscoplástico voltamétrico
  wronskiano yodhídrico yódico`;

const CON_PLURAL = `
  absorbancia acelerómetro acetaldehído acetonitrilo actínido actinoide admitancia adsorbato adsorbente adsorción
  aerogel afocal alcalinotérreo alcalinoterreo alilo alqueno alquino analito anergía anfígeno anfolito anómero
  anticonmutador antidiagonal antielectrón antilogaritmo antimoniato antineutrino antineutrón antiprisma antiprotón
  antiquark antirresonancia antisimetría antraceno apoápside aquiral arcocosecante arcocoseno arcocotangente
  arcosecante arcoseno arcotangente areómetro arilamina astroide atropisómero attómetro attosegundo autocolimador
  autocorrelación autocovarianza autoespacio autoestado autofunción autoinductancia autoionización automorfismo
  autotransformador autovalor autovector axicón axión baricentro bencilo benzaldehído benzoato benzoílo betatrón
  bicuaternión bidiagonal bidiagonalización biespinor bifuntor binomial bipiramidal bipirámide birrefringente
  bisulfato bisulfito bivector biyección blazar bolómetro boruro braquistócrona bromato bromobenceno bromometano
  bromotimol bureta butanal butano butanol butanona buteno butilo butino calcógeno calutrón carbanión carbeno
  carbocatión carboxilo cartograma catenoide celóstato ceviana cicloalcano cicloalqueno ciclobutano ciclograma
  ciclohexano ciclohexeno ciclopentano ciclopropano ciclotrón circuncentro circuncírculo circunradio cisoide
  cizallamiento clorito clorobenceno cloroetano clorometano clotoide coclase codominio cofactor colisionador
  cologaritmo conductancia confórmero contradominio contravariante copolímero cosenoidal cotensor
  covariante covarianza covector criogenia criostato cromato cromatógrafo cromatograma cronógrafo cuantil cuartil
  cuasipartícula cuasipolinomio cuaternión cúbit cuboctaedro cumeno cupla curtosis dalembertiano decagonal decahidrato
  decil deltaedro deltoide desorción deuterón diac diagonalización diastereoisómero diastereómero dicloroetano
  diclorometano dicloruro dicromato difeomorfismo difractómetro dihidrato dihidrogenofosfato dihidróxido dihidruro
  dímero dimetilamina dioptría dioptrio discriminante disulfuro dodecagonal dodecágono dodecano elastómero
  electrodébil electrodeposición electroimán electrólito electrómetro electronvolt electronvoltio electrorrefinado
  enamina enantiómero endecágono endofunción endomorfismo eneagonal eneágono epicicloidal epímero epimorfismo
  epitrocoide equiprobable erlenmeyer espalación espectrofotómetro espinor estereocentro estereoisómero estireno
  estratopausa estrofoide etalón etanal etanamida eteno etilamina etilbenceno etilenglicol etino evoluta excentro
  excírculo excitón exergía exincentro extensómetro femtómetro femtosegundo fenantreno fenilo fenol fenolftaleína
  ferricianuro fisible fisionable fisisorción flexional floculante fonón formaldehído formiato fosfito fosfuro
  fotodesintegración fotodiodo fotofisión fotómetro fotorresistencia fototransistor frecuencímetro funtor furano
  galvanómetro gigaelectronvoltio gigahercio gigajulio gigámetro gigapascal gigavatio giróscopo girotrón glicerol
  gluón gravitón grupoide haluro hectopascal heliantina helicidad heliómetro heliopausa heliosfera heliostato
  hemihidrato hemióxido hemirreacción heptadecágono heptahidrato heptano heptaóxido heptóxido hexacianoferrato
  hexacloruro hexadecágono hexafluoruro hexagrama hexahidrato hexano hexanol hexeno hexilo hidrácido hidrogel
  hidrogenocarbonato hidrogenofosfato hidrogenooxalato hidrogenosulfato hidrogenosulfito hidrosol hidruro hipercarga
  hipercubo hiperesfera hipernova hiperón hiperplano hipersuperficie hipobromito hipocicloidal hipoclorito
  hipoexponencial hipotrocoide hipoyodito holomorfismo homeomorfismo homografía homomorfismo homopolímero homotecia
  icoságono icosidodecaedro idempotente iluminancia imida imidazol imina impulsión incentro incírculo infinitésimo
  inradio instantón integrodiferencial interferómetro involuta irradiancia irrotacional isobutano isobutilo isocianato
  isoclina isocora isócora isoespín isogonal isohipsa isolínea isometría isonitrilo isooctano isopentano isopropilo
  isospín isótono kaón kiloamperio kilocaloría kiloelectronvoltio kilohercio kilojulio kilomol kilonewton kilonova
  kiloohmio kilopársec kilopascal kilovoltio kitasato klistrón lantanoide libración lorentziana luxómetro magnetar
  magnón manganato mediatriz megaelectronvoltio megahercio megajulio megámetro meganewton megaohmio megapársec
  megapascal megavoltio memristor mesosfera metamaterial metanal metanamida metasuperficie metilamina metoxilo micela
  microamperio microelectrodo microgramo microhenrio microlitro micromol micronewton micropipeta microsegundo
  microtesla microvatio microvoltio miliamperio milihenrio milimol milinewton miliohmio milisegundo militesla
  milivatio milivoltio molibdato monocromador monohidrato monoide monómero monomial monomorfismo morfismo muestral
  multidimensional multinomial multivector nanoamperio nanofaradio nanogramo nanosegundo nanotesla nefroide neopentano
  nilpotente nitreno nitrilo nitrobenceno nitroderivado nitrogenoideo nitruro nonano núclido nutación octadecágono
  octonión odómetro óhmetro ohmímetro oligómero optoacoplador ortocentro ortoedro ortogonalización ortonormal
  ortonormalización osmómetro oxisal oxoácido oxoanión paraxial pársec partón pentacloruro pentadecágono pentadiagonal
  pentafluoruro pentahidrato pentano pentanol pentanona pentaóxido pentaquark penteno pentilo pentino pentóxido
  perbromato percentil perclorato periápside periastro permeancia peroxodisulfato persulfato peryodato picnómetro
  picofaradio picogramo picómetro picosegundo piezómetro piranómetro pirheliómetro piridina pirimidina pirofosfato
  pirómetro pirrol plasmón pleocroísmo pnictógeno podaria polarímetro polaritón polarón polianión polícoro
  policromador polielectrolito polifosfato polinomial politopo positrón predictor primorial propanal
  propanol propanona propeno propilenglicol propilo pseudoescalar pseudoesfera pseudofrecuencia pseudoinversa
  pseudoperiodo pseudoperíodo pseudotensor pseudovector psicrómetro púlsar purina quark quimisorción quintil quiral
  radiancia radiómetro radionucleido radionúclido reactancia reflectancia refractómetro regresor remuestreo
  renormalización reómetro retrotitulación retrovaloración rombododecaedro rotacional rotámero rotavapor rotón
  sedenión seleniato selenito semianillo semicelda semicontinuidad semidiámetro semiespacio semigrupo semilogaritmo
  semiperímetro semipila semiplano semirreacción sesquióxido seudoescalar seudoesfera seudoinversa seudoperiodo
  seudotensor seudovector siliciuro simediana sincrociclotrón sincrotrón sismógrafo sismómetro sobreamortiguamiento
  sobremuestreo sobrepotencial sobretensión sobretono sobreyección solenoidal solitón solvatación subamortiguamiento
  subanillo subcuerpo subespacio subfactorial submartingala submatriz submuestreo subnuclear subradical subtangente
  superactínido supercondensador superconjunto superelipse superfactorial superfluidez superfluido supermartingala
  supernova superóxido suprayección surfactante susceptancia suspensoide tacómetro tauón tautócrona tautómero telurato
  telururo tensioactivo terahercio teravatio tercil termistor termosfera teseracto tetraborato tetracloroaurato
  tetraclorometano tetracloruro tetradecágono tetradimensional tetrafluoruro tetrahidruro tetrámero tetraóxido
  tetraquark tetróxido tiocianato tioéster tioéter tiofeno tiol tiosulfato tiristor titanato titulante tokamak tolilo
  tolueno toroide torsional tractriz transactínido transmitancia transuránido triac triacontaedro triangularización
  triclorometano tricloruro tridecágono tridiagonal trifluoruro trihidróxido trihidruro trímero trimetilamina
  trisulfuro trivector trocoidal ultracentrífuga ultracondensador undecágono undecano vacuómetro valorante vanadato
  varistor vatímetro viscosímetro voltamperograma wolframato xileno yodato yodometano zincato zwitterión`;

/** Elements, branches of science and others that come in one form. */
const DE_UNA_FORMA = `
  absortividad americio amperometría anticonmutatividad asociatividad autocatálisis autoprotólisis berkelio
  biocatálisis biofísica bioluminiscencia biomecánica birrefringencia biyectividad bohrio calorimetría coercitividad
  colinealidad colorimetría conductimetría conmutatividad contraimagen contraimágenes
  copernicio crioscopia culombimetría darmstadtio darmstatio
  decoherencia densitometría derivabilidad diferenciabilidad difractometría dilatancia disprosio distributividad
  dosimetría dubnio ebullioscopia ebulloscopia einsteinio einstenio electrodiálisis electroluminiscencia
  electroósmosis emisividad emitancia equicontinuidad equiprobabilidad escandio espectrofotometría espectrometría
  espectroscopía espintrónica estequiometría estereoquímica europio exitancia fermio ferroelectricidad flerovio
  fonónica fotólisis fotometría fotoquímica francio gadolinio galvanostegia gauss geoquímica goniometría hafnio hasio
  hassio heliocentrismo heterocedasticidad hidrodinámica hidrofilia hidrofobicidad hiperestaticidad hipervolumen
  hipervolúmenes histéresis holmio homocedasticidad idempotencia integrabilidad interferometría inyectividad isomería
  isostaticidad katal katales kriptón laminaridad laurencio lawrencio livermorio magnetoestática magnetohidrodinámica
  magnetorresistencia magnetostática mecanoquímica meiosis meitnerio mendelevio molalidad molaridad moscovio
  multicolinealidad nanociencia negentropía nihonio nilpotencia nobelio nucleosíntesis oersted oersteds oganesón
  optoelectrónica osmolalidad osmolaridad pirólisis pirometría plasmónica poise poises polarimetría potenciometría
  preimagen preimágenes
  prometio protactinio quimioluminiscencia quiralidad radiólisis radiometría radioquímica reflectividad refractometría
  remanencia renio reología roentgenio rutherfordio seaborgio siemens sievert sieverts símplex sobreyectividad
  sonólisis sonoluminiscencia sonoquímica stokes superconductividad suprayectividad tautomería tecnecio teluro teneso
  tensoactividad termólisis termoluminiscencia termometría termoquímica tixotropía tonoscopia transmisividad
  tribología triboluminiscencia viscoelasticidad voltametría voltamperometría vorticidad zirconio`;

const NOMBRES = `
  Abel Airy Aitken Alder Amagat Ampère Apolonio Arquímedes Arrhenius Atwood Avogadro Balmer Banach Barkhausen Bartlett
  Bashforth Bayes Bernoulli Besicovitch Bessel Bézout Bhaskara Biot Bohr Boltzmann Bolzano Bonferroni Boole Born Bosch
  Bose Boyle Brackett Bragg Brahe Brayton Brewster Brönsted Brønsted Büchner Bunsen Cannizzaro Cardano Carnot Cauchy
  Cavendish Cayley Cerenkov Ceva Chadwick Chandrasekhar Châtelier Chatelier Chebyshev Cherenkov Cholesky Clapeyron
  Clausius Collatz Compton Copérnico Coriolis Crafts Cramer Crank Crout Dalton Daniell Debye Dedekind Desargues Dewar
  Diels Diofanto Dirac Dirichlet Doolittle Doppler Einstein Eratóstenes Ericsson Erlenmeyer Euclides Euler Fabry
  Faraday Fehling Fejér Fermat Fermi Ferrari Feynman Fibonacci Fischer Fisher Fizeau Fock Foucault Fourier Fraenkel
  Fraunhofer Fréchet Fresnel Friedel Frobenius Galois Galton Galvani Gateaux Gauss Geiger Gershgorin Gibbs Givens
  Gödel Goldbach Gram Grashof Grignard Gumbel Hagen Hamilton Hankel Hartree Hausdorff Haworth Heisenberg Helmholtz
  Hermite Heron Herón Hess Hessenberg Heun Higgs Hilbert Hölder Hooke Horner Householder Hubble Hückel Hund Huygens
  Jacobi Jordan Josephson Karnaugh Kekulé Kendall Kepler Kipp Kirchhoff Kitasato Kjeldahl Klein Koch Kolmogórov
  Kolmogorov Kruskal Krylov Kuiper Kutta Lagrange Laguerre Langevin Laplace Laue Lavoisier Lebesgue Leclanché Legendre
  Leibniz Lenz Levene Lewis Liebig Liouville Lipschitz Lissajous Lorentz Lowry Lussac Lyman Mach Maclaurin Madelung
  Malus Mandelbrot Mann Mariotte Markov Markóvnikov Markovnikov Meissner Mendeleiev Mendeléyev Menelao Mersenne
  Michelson Mie Millikan Minkowski Möbius Mollier Morley Moseley Moulton Müller Mulliken Navier Néel Nernst Neumann
  Newman Nicolson Noether Norton Nusselt Oersted Oort Oppenheimer Ostrogradski Ostwald Padé Pappus Parseval Paschen
  Pasteur Pauli Pauling Peano Pearson Peltier Pérot Petri Pfund Pitot Planck Poiseuille Poisson Prandtl Proust
  Ptolomeo Raman Rankine Raoult Raphson Rayleigh Richardson Riemann Romberg Röntgen Rouché Ruffini Runge Rutherford
  Rydberg Sagnac Savart Schmidt Schrödinger Schwarz Schwarzschild Seebeck Seidel Shapiro Siemens Sierpinski Simpson
  Slater Smirnov Snedecor Snell Sobolev Solvay Sommerfeld Soxhlet Spearman Stark Steffensen Steiner Stieltjes Stirling
  Stokes Student Sturm Sylvester Tafel Talbot Tartaglia Taylor Thévenin Thomson Toeplitz Tollens Torricelli Tukey
  Turing Vandermonde Venn Venturi Vieta Viète Volta Waals Weibull Weierstrass Wheatstone Whitney Wilcoxon Wilk
  Williamson Wittig Wronski Wurtz Young Yukawa Zeeman Zermelo Ørsted`;

const separa = (lista: string): string[] => lista.trim().split(/\s+/);

const SIN_TILDE: Readonly<Record<string, string>> = { á: 'a', é: 'e', í: 'i', ó: 'o', ú: 'u' };

function plural(palabra: string): string {
  if (/[aeiouáéíóúbcgkt]$/.test(palabra)) return `${palabra}s`;
  if (palabra.endsWith('z')) return `${palabra.slice(0, -1)}ces`;
  // fotón, fotones
  return `${palabra.replace(/[áéíóú](?=[ns]$)/, (v) => SIN_TILDE[v]!)}es`;
}

const conPlural = (palabra: string): string[] => [palabra, plural(palabra)];

// an adjective may be a noun too: biomecánica
const palabras = new Set([
  ...separa(DE_DOS_GENEROS).flatMap((p) => [p, p.replace(/o$/, 'a')].flatMap(conPlural)),
  ...separa(CON_PLURAL).flatMap(conPlural),
  ...separa(DE_UNA_FORMA),
  ...separa(NOMBRES),
]);

registra('VocabularioCiencias', { palabras: [...palabras] });
