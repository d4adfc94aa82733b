// The bundler turns these files into numbers that pictures, films and sounds take as their source.
declare module '*.jpg' {
  const source: number;
  export default source;
}
declare module '*.png' {
  const source: number;
  export default source;
}
declare module '*.mp4' {
  const source: number;
  export default source;
}
declare module '*.wav' {
  const source: number;
  export default source;
}
