/** Everyday units, the most used first: they stand before the others that begin alike. */
const CORRIENTES =
  'm cm kg s km g mm h min L mL N J W V A ohm Pa kPa Hz mol K degC deg rad kW kWh kJ cal kcal kN kohm mA uF mH C T cd atm bar mmHg t ms d eV km/h in ft lb kHz MHz MPa hPa mV kV MW uC nC um nm nF pF uA lm lx rpm percent ha yr dB'.split(
    ' ',
  );

export const RANGO: ReadonlyMap<string, number> = new Map(CORRIENTES.map((sym, i) => [sym, i]));
