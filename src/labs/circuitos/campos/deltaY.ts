/*
 * Declares the tab that turns a triangle of resistors into a star, a star into a triangle, or
 * solves a bridge. The field modo8 chooses among the three, and each resistor and each row of
 * examples is tied to one mode through en. A row of examples writes the texts of an example into
 * the fields by way of CAMPO, and reads the same fields back to tell which example is now set.
 */
import { Resistencias } from '../../../math/circuito/resistencias';
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, PestanaLab } from '../../../regions/lab/tipos';

type Modo = 'd2y' | 'y2d' | 'puente';
type Lab = Pick<LabRegion, 'val'>;
/**
 * An empty mode counts as 'd2y', the default of the selector.
 */
const en =
  (...modos: Modo[]) =>
  (lab: Lab): boolean =>
    modos.includes((lab.val('modo8') || 'd2y') as Modo);

/** The field of each value of an example. */
const CAMPO: Readonly<Record<string, string>> = {
  ab: 'Rab8',
  bc: 'Rbc8',
  ca: 'Rca8',
  a: 'Ra8',
  b: 'Rb8',
  c: 'Rc8',
  R1: 'P18',
  R2: 'P28',
  R3: 'P38',
  R4: 'P48',
  R5: 'P58',
};

type Ejemplo = readonly [nombre: string, valores: Readonly<Record<string, string>>];

/**
 * The place in the list serves as the id of the button, so activo and alPulsar have to use the
 * same list in the same order.
 */
const filaDeEjemplos = <K extends string>(k: K, modo: Modo, lista: readonly Ejemplo[]) =>
  ({
    k,
    rot: 'ejemplos',
    tipo: 'botones',
    ancho: 'largo',
    opciones: lista.map(([nombre], i) => [String(i), nombre] as const),
    si: en(modo),
    // Compares texts and not values: '2 0' matches an example of '20', but '20,0' does not. The
    // first match wins, and null leaves no button marked.
    activo(lab) {
      const cual = lista.findIndex(([, valores]) =>
        Object.entries(valores).every(([k, v]) => lab.val(CAMPO[k]!).replace(/\s/g, '') === v),
      );
      return cual < 0 ? null : String(cual);
    },
    alPulsar(lab, i) {
      // An id outside the list finds no example, and nothing is written.
      const ejemplo = lista[Number(i)];
      if (!ejemplo) return null;
      // Fields that the example does not name keep their text. Each key of an example needs its
      // entry in CAMPO, which has none for the voltage Vp8.
      for (const [k, v] of Object.entries(ejemplo[1])) lab.pon(CAMPO[k]!, v);
      return `Ejemplo: ${ejemplo[0]}`;
    },
  }) as const satisfies CampoLab;

/**
 * A text field and not a numeric one, so that 4k7 or a calculation can be typed.
 */
const R = <K extends string>(k: K, rot: string, def: string, modo: Modo) =>
  ({
    k,
    rot: `${rot} (Ω)`,
    tipo: 'txt',
    def,
    ayuda: 'Vale 4k7, 4,7 kΩ, 2M2, 470R o un cálculo.',
    si: en(modo),
  }) as const;

export const deltaY = {
  id: 'deltaY',
  nombre: 'Δ-Y y puente',
  ayuda:
    'Tres resistencias en triángulo y tres en estrella que, por fuera, no se distinguen. Con ese cambio se resuelve el puente de Wheatstone, que no es ni serie ni paralelo.',
  busca:
    'triángulo-estrella delta estrella triángulo kennelly transformación puente de wheatstone galvanómetro equilibrado',
  dibujo: 'plano',
  dibujoAntes: true,
  alto: true,
  campos: [
    {
      k: 'modo8',
      rot: 'qué se hace',
      tipo: 'sel',
      def: 'd2y',
      opciones: [
        ['d2y', 'de triángulo a estrella'],
        ['y2d', 'de estrella a triángulo'],
        ['puente', 'puente de Wheatstone'],
      ],
    },
    R('Rab8', 'R_ab', '20', 'd2y'),
    R('Rbc8', 'R_bc', '30', 'd2y'),
    R('Rca8', 'R_ca', '50', 'd2y'),
    R('Ra8', 'R_a', '10', 'y2d'),
    R('Rb8', 'R_b', '6', 'y2d'),
    R('Rc8', 'R_c', '15', 'y2d'),
    R('P18', 'R₁', '100', 'puente'),
    R('P28', 'R₂', '200', 'puente'),
    R('P38', 'R₃', '300', 'puente'),
    R('P48', 'R₄', '500', 'puente'),
    R('P58', 'R₅, entre C y D', '50', 'puente'),
    { k: 'Vp8', rot: 'tensión V (V)', def: 10, si: en('puente') },
    filaDeEjemplos('ejD8', 'd2y', Resistencias.EJEMPLOS_KENNELLY.d2y),
    filaDeEjemplos('ejY8', 'y2d', Resistencias.EJEMPLOS_KENNELLY.y2d),
    filaDeEjemplos('ejP8', 'puente', Resistencias.EJEMPLOS_PUENTE),
  ],
} as const satisfies PestanaLab;
