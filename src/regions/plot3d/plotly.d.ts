declare module 'plotly.js-gl3d-dist-min' {
  const motor: unknown;
  export default motor;
}
