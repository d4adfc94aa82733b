interface Size {
  width: number;
  height: number;
}

/**
 * Draws a part of the page into a PNG picture, with the browser's own text and layout: a copy of it stands in an SVG
 * picture, which may not load anything and therefore brings its styles, fonts and photos along.
 */
export async function drawElement(element: HTMLElement, {width, height}: Size, scale: number): Promise<Blob> {
  const copy = element.cloneNode(true) as HTMLElement;
  for (const hidden of copy.querySelectorAll('img')) hidden.remove(); // they only load what the grounds beside them show
  const markup = await withPhotos(new XMLSerializer().serializeToString(copy));

  const rules = [...document.styleSheets].flatMap(sheet => [...sheet.cssRules]);
  const styles = rules.filter(rule => rule instanceof CSSStyleRule && touches(rule, element)).map(rule => rule.cssText);
  const used = markup + styles.join();
  const faces = rules.filter(rule => rule instanceof CSSFontFaceRule && used.includes(familyOf(rule)));
  const fonts = await Promise.all(faces.map(({cssText}) => embeddedFont(cssText)));

  const svg = `
    <svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${height * scale}" viewBox="0 0 ${width} ${height}">
      <style><![CDATA[${[...fonts, ...styles].join('\n')}]]></style>
      <foreignObject width="${width}" height="${height}">${markup}</foreignObject>
    </svg>`;
  const picture = new Image();
  // A picture from a blob's address would make the canvas unreadable.
  picture.src = await dataUri(new Blob([svg], {type: 'image/svg+xml'}));
  await picture.decode();

  const canvas = Object.assign(document.createElement('canvas'), {width: width * scale, height: height * scale});
  canvas.getContext('2d')?.drawImage(picture, 0, 0);
  const file = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/png'));
  if (!file) throw new Error('This browser cannot write PNG pictures.');
  return file;
}

const touches = ({selectorText}: CSSStyleRule, element: Element) =>
  element.matches(selectorText) || element.querySelector(selectorText) !== null;

const ADDRESS = /url\(["']?(.+?)["']?\)/;

/** In a serialized style the quotes around an address are escaped, and so is what it contains. */
async function withPhotos(markup: string): Promise<string> {
  const addresses = [
    ...new Set(Array.from(markup.matchAll(/url\(&quot;(.+?)&quot;\)/g), ([, address = '']) => address)),
  ];
  const photos = await Promise.all(addresses.map(address => embedded(address.replaceAll('&amp;', '&'))));
  return addresses.reduce((text, address, place) => text.replaceAll(address, photos[place] ?? ''), markup);
}

const familyOf = (rule: CSSRule) =>
  (rule as CSSFontFaceRule).style.getPropertyValue('font-family').replace(/["']/g, '');

const fontFaces = new Map<string, string>();

async function embeddedFont(face: string): Promise<string> {
  const address = ADDRESS.exec(face)?.[1];
  const known = fontFaces.get(face) ?? (address ? face.replace(address, await embedded(address)) : face);
  fontFaces.set(face, known);
  return known;
}

async function embedded(address: string): Promise<string> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`${address} could not be read.`);
  return dataUri(await answer.blob());
}

const dataUri = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
