/*
 * Reference data for mechanics: four lists of formulas, each with a Spanish heading and items that
 * pair a Spanish name with its equation in LaTeX. Nothing is computed here, so an equation is
 * plain text to whoever reads the lists. The strings are ordinary literals, so each LaTeX
 * backslash is typed twice; with a single one, \f or \t would turn into a control character.
 * Products are spelled out with \cdot, and the sine is written through \operatorname because the
 * Spanish name is «sen», which standard LaTeX has no command for.
 */
import type { AreaFormulas } from '../tipos';

/**
 * The constant-acceleration entries must agree with each other: with v0 = 2, a = 3 and t = 4, v is
 * 14, the displacement is 2·4 + ½·3·16 = 32, the mean-velocity form gives (2 + 14)/2·4 = 32, and
 * v² = 4 + 2·3·32 = 196. In free fall h is measured downwards, so its term is positive, while the
 * projectile height y grows upwards and subtracts it. Flight time and range hold for a landing at
 * launch height: y = 0 gives the time, and that time multiplied by v0·cos θ gives the range. The
 * rotation entries need angles in radians.
 */
export const CINEMATICA: AreaFormulas = {
  t: 'Cinemática',
  items: [
    ['Velocidad media', 'v=\\frac{\\Delta x}{\\Delta t}'],
    ['Posición con velocidad constante', 'x=x_{0}+v\\cdot t'],
    ['Aceleración media', 'a=\\frac{v-v_{0}}{t}'],
    ['Velocidad con aceleración constante', 'v=v_{0}+a\\cdot t'],
    ['Posición con aceleración constante', 'x=x_{0}+v_{0}\\cdot t+\\frac{1}{2}\\cdot a\\cdot t^{2}'],
    ['Velocidad sin conocer el tiempo', 'v^{2}=v_{0}^{2}+2\\cdot a\\cdot\\Delta x'],
    ['Desplazamiento con las dos velocidades', '\\Delta x=\\frac{v_{0}+v}{2}\\cdot t'],
    ['Caída libre: altura', 'h=\\frac{1}{2}\\cdot g_{0}\\cdot t^{2}'],
    ['Caída libre: velocidad al llegar', 'v=\\sqrt{2\\cdot g_{0}\\cdot h}'],
    ['Caída libre: tiempo', 't=\\sqrt{\\frac{2\\cdot h}{g_{0}}}'],
    ['Tiro vertical: altura máxima', 'h_{\\text{máx}}=\\frac{v_{0}^{2}}{2\\cdot g_{0}}'],
    ['Tiro parabólico: posición horizontal', 'x=v_{0}\\cdot\\cos\\left(\\theta\\right)\\cdot t'],
    [
      'Tiro parabólico: altura',
      'y=v_{0}\\cdot\\operatorname{sen}\\left(\\theta\\right)\\cdot t-\\frac{1}{2}\\cdot g_{0}\\cdot t^{2}',
    ],
    [
      'Tiro parabólico: trayectoria',
      'y=x\\cdot\\tan\\left(\\theta\\right)-\\frac{g_{0}\\cdot x^{2}}{2\\cdot v_{0}^{2}\\cdot\\cos^{2}\\left(\\theta\\right)}',
    ],
    [
      'Tiro parabólico: tiempo de vuelo',
      't_{v}=\\frac{2\\cdot v_{0}\\cdot\\operatorname{sen}\\left(\\theta\\right)}{g_{0}}',
    ],
    [
      'Tiro parabólico: alcance',
      'x_{\\text{máx}}=\\frac{v_{0}^{2}\\cdot\\operatorname{sen}\\left(2\\cdot\\theta\\right)}{g_{0}}',
    ],
    [
      'Tiro parabólico: altura máxima',
      'y_{\\text{máx}}=\\frac{v_{0}^{2}\\cdot\\operatorname{sen}^{2}\\left(\\theta\\right)}{2\\cdot g_{0}}',
    ],
    ['Velocidad angular', '\\omega=\\frac{\\Delta\\theta}{\\Delta t}'],
    ['Velocidad en una circunferencia', 'v=\\omega\\cdot r'],
    ['Aceleración centrípeta', 'a_{c}=\\frac{v^{2}}{r}'],
    ['Periodo del movimiento circular', 'T=\\frac{2\\cdot\\pi\\cdot r}{v}'],
    ['Frecuencia', 'f=\\frac{1}{T}'],
    ['Velocidad angular con aceleración', '\\omega=\\omega_{0}+\\alpha\\cdot t'],
    ['Ángulo girado con aceleración', '\\theta=\\omega_{0}\\cdot t+\\frac{1}{2}\\cdot\\alpha\\cdot t^{2}'],
    ['Velocidad relativa', 'v_{AB}=v_{A}-v_{B}'],
  ],
};

/**
 * Signs carry the meaning here. The slope acceleration counts downhill as positive for a body
 * sliding down, and the pulley acceleration is positive when m2 is the heavier weight: with m1 = 1
 * and m2 = 3 it is g0/2 and the tension is 1.5·g0. The elastic pair must be edited together, since
 * both conserve momentum and kinetic energy: m1 = 2, m2 = 1, v1 = 3, v2 = 0 gives 1 and 4, so
 * momentum stays 6. A letter belongs to its own entry: L is the length of the bar in one and
 * angular momentum in another.
 */
export const DINAMICA: AreaFormulas = {
  t: 'Dinámica',
  items: [
    ['Segunda ley de Newton', 'F=m\\cdot a'],
    ['Peso', 'P=m\\cdot g_{0}'],
    ['Fuerza de rozamiento', 'F_{r}=\\mu\\cdot F_{N}'],
    ['Plano inclinado: fuerza que hace bajar', 'P_{x}=m\\cdot g_{0}\\cdot\\operatorname{sen}\\left(\\theta\\right)'],
    ['Plano inclinado: fuerza normal', 'F_{N}=m\\cdot g_{0}\\cdot\\cos\\left(\\theta\\right)'],
    [
      'Plano inclinado: aceleración con rozamiento',
      'a=g_{0}\\cdot\\left(\\operatorname{sen}\\left(\\theta\\right)-\\mu\\cdot\\cos\\left(\\theta\\right)\\right)',
    ],
    ['Ley de Hooke', 'F=-k\\cdot x'],
    ['Fuerza centrípeta', 'F_{cp}=\\frac{m\\cdot v^{2}}{r}'],
    ['Velocidad máxima en una curva', 'v_{\\text{máx}}=\\sqrt{\\mu\\cdot g_{0}\\cdot r}'],
    ['Ángulo del peralte', '\\theta=\\arctan\\left(\\frac{v^{2}}{r\\cdot g_{0}}\\right)'],
    ['Cantidad de movimiento', 'p=m\\cdot v'],
    ['Impulso', 'J=F\\cdot\\Delta t'],
    ['Choque en que quedan unidos', 'v=\\frac{m_{1}\\cdot v_{1}+m_{2}\\cdot v_{2}}{m_{1}+m_{2}}'],
    [
      'Choque elástico: primer cuerpo',
      'v_{1f}=\\frac{\\left(m_{1}-m_{2}\\right)\\cdot v_{1}+2\\cdot m_{2}\\cdot v_{2}}{m_{1}+m_{2}}',
    ],
    [
      'Choque elástico: segundo cuerpo',
      'v_{2f}=\\frac{\\left(m_{2}-m_{1}\\right)\\cdot v_{2}+2\\cdot m_{1}\\cdot v_{1}}{m_{1}+m_{2}}',
    ],
    ['Centro de masas de dos cuerpos', 'x_{cm}=\\frac{m_{1}\\cdot x_{1}+m_{2}\\cdot x_{2}}{m_{1}+m_{2}}'],
    ['Polea con dos pesas: aceleración', 'a=\\frac{\\left(m_{2}-m_{1}\\right)\\cdot g_{0}}{m_{1}+m_{2}}'],
    ['Polea con dos pesas: tensión', 'T=\\frac{2\\cdot m_{1}\\cdot m_{2}\\cdot g_{0}}{m_{1}+m_{2}}'],
    ['Momento de una fuerza', '\\tau=r\\cdot F\\cdot\\operatorname{sen}\\left(\\theta\\right)'],
    ['Ley de la palanca', 'F_{1}\\cdot d_{1}=F_{2}\\cdot d_{2}'],
    ['Segunda ley de Newton en el giro', '\\tau=I\\cdot\\alpha'],
    ['Momento de inercia de un punto', 'I=m\\cdot r^{2}'],
    ['Momento de inercia de un disco', 'I=\\frac{1}{2}\\cdot m\\cdot r^{2}'],
    ['Momento de inercia de una esfera', 'I=\\frac{2}{5}\\cdot m\\cdot r^{2}'],
    ['Momento de inercia de una barra por su centro', 'I=\\frac{1}{12}\\cdot m\\cdot L^{2}'],
    ['Momento angular', 'L=I\\cdot\\omega'],
  ],
};

/**
 * Work is signed: friction opposes the displacement, hence its minus, and a force at right angles
 * to the movement does no work because cos θ is 0. The work and kinetic energy entry subtracts the
 * initial state from the final one, so m = 2 going from 3 to 5 gives 25 − 9 = 16. The conservation
 * entry has no friction term and holds only when no energy is lost. P is power here, though the
 * dynamics list uses it for weight.
 */
export const ENERGIA: AreaFormulas = {
  t: 'Trabajo y energía',
  items: [
    ['Trabajo de una fuerza', 'W=F\\cdot d\\cdot\\cos\\left(\\theta\\right)'],
    ['Energía cinética', 'E_{c}=\\frac{1}{2}\\cdot m\\cdot v^{2}'],
    ['Energía potencial de la altura', 'E_{p}=m\\cdot g_{0}\\cdot h'],
    ['Energía potencial de un resorte', 'E_{e}=\\frac{1}{2}\\cdot k\\cdot x^{2}'],
    ['Energía mecánica', 'E_{m}=E_{c}+E_{p}'],
    ['Trabajo y energía cinética', 'W=\\frac{1}{2}\\cdot m\\cdot v^{2}-\\frac{1}{2}\\cdot m\\cdot v_{0}^{2}'],
    [
      'Conservación de la energía',
      '\\frac{1}{2}\\cdot m\\cdot v_{1}^{2}+m\\cdot g_{0}\\cdot h_{1}=\\frac{1}{2}\\cdot m\\cdot v_{2}^{2}+m\\cdot g_{0}\\cdot h_{2}',
    ],
    ['Trabajo del rozamiento', 'W_{r}=-F_{r}\\cdot d'],
    ['Potencia', 'P=\\frac{W}{t}'],
    ['Potencia de una fuerza', 'P=F\\cdot v'],
    ['Rendimiento', '\\eta=\\frac{E_{1}}{E_{2}}'],
    ['Energía cinética de un giro', 'E_{r}=\\frac{1}{2}\\cdot I\\cdot\\omega^{2}'],
  ],
};

/**
 * In these entries r runs from centre to centre, not from the surface. Potential energy is
 * negative because its zero lies at infinite distance; a circular orbit adds a kinetic energy of
 * half that size, which leaves the satellite total at −G·M·m/(2·r). Escape velocity is √2 times
 * the orbital one at the same r. The period follows from 2·π·r divided by the orbital velocity,
 * and the radius entry is that same equation solved for r, so the two change together. For two
 * planets, r1 = 4·r2 gives a squared ratio of 64, a period 8 times longer.
 */
export const GRAVITACION: AreaFormulas = {
  t: 'Gravitación',
  items: [
    ['Ley de gravitación universal', 'F=\\frac{G\\cdot m_{1}\\cdot m_{2}}{r^{2}}'],
    ['Gravedad de un planeta', 'g_{p}=\\frac{G\\cdot M}{r^{2}}'],
    ['Energía potencial gravitatoria', 'E_{p}=-\\frac{G\\cdot M\\cdot m}{r}'],
    ['Velocidad en la órbita', 'v=\\sqrt{\\frac{G\\cdot M}{r}}'],
    ['Velocidad de escape', 'v_{e}=\\sqrt{\\frac{2\\cdot G\\cdot M}{r}}'],
    ['Tercera ley de Kepler', 'T=2\\cdot\\pi\\cdot\\sqrt{\\frac{r^{3}}{G\\cdot M}}'],
    ['Dos planetas del mismo astro', '\\frac{T_{1}^{2}}{T_{2}^{2}}=\\frac{r_{1}^{3}}{r_{2}^{3}}'],
    ['Radio de la órbita con su periodo', 'r=\\sqrt[3]{\\frac{G\\cdot M\\cdot T^{2}}{4\\cdot\\pi^{2}}}'],
    ['Energía de un satélite', 'E=-\\frac{G\\cdot M\\cdot m}{2\\cdot r}'],
  ],
};
