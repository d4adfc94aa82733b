import {encodePng} from './encodePng.web';

interface Size {
  width: number;
  height: number;
}

/**
 * Draws a part of the page into a PNG picture, as a browser has no way to ask for one. It knows what the cards are made of:
 * boxes with colours, borders, round corners and glows, photos, vector pictures and texts, each where the page has it.
 */
export async function drawElement(element: HTMLElement, {width, height}: Size, scale: number): Promise<Blob> {
  const canvas = new OffscreenCanvas(width * scale, height * scale);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser cannot draw pictures.');
  const pictures = await picturesIn(element);
  const frame = element.getBoundingClientRect();
  const zoom = frame.width / width; // the page may show it smaller
  const toBox = ({x, y, width, height}: DOMRect): Box => ({
    x: (x - frame.x) / zoom,
    y: (y - frame.y) / zoom,
    width: width / zoom,
    height: height / zoom,
  });

  context.scale(scale, scale);
  draw(element);
  return encodePng(canvas.transferToImageBitmap());

  function draw(shown: Element) {
    if (!context) return;
    const style = getComputedStyle(shown);
    const box = toBox(shown.getBoundingClientRect());
    const border = px(style.borderLeftWidth);
    const radius = Math.min(px(style.borderTopLeftRadius), box.width / 2, box.height / 2);
    context.save();
    context.globalAlpha *= Number(style.opacity);

    const [, glow, blur] = /^(rgba?\(.+?\)) 0px 0px (\S+)px/.exec(style.boxShadow) ?? [];
    if (glow) Object.assign(context, {shadowColor: glow, shadowBlur: Number(blur) * scale});
    context.fillStyle = style.backgroundColor;
    context.beginPath();
    context.roundRect(box.x, box.y, box.width, box.height, radius);
    context.fill();
    context.shadowColor = 'transparent';
    if (border) {
      const [half, inner] = [border / 2, Math.max(0, radius - border / 2)];
      Object.assign(context, {lineWidth: border, strokeStyle: style.borderLeftColor});
      context.beginPath();
      context.roundRect(box.x + half, box.y + half, box.width - border, box.height - border, inner);
      context.stroke();
    } else if (px(style.borderTopWidth)) {
      context.fillStyle = style.borderTopColor;
      context.fillRect(box.x, box.y, box.width, px(style.borderTopWidth));
    }
    if (style.overflow === 'hidden') {
      const inside = [box.x + border, box.y + border, box.width - 2 * border, box.height - 2 * border] as const;
      context.beginPath();
      context.roundRect(...inside, Math.max(0, radius - border));
      context.clip();
    }

    const picture = pictures.get(shown);
    if (picture) drawCovering(context, picture, box);
    if (shown instanceof HTMLElement) {
      for (const child of inOrder(shown)) {
        if (child instanceof Text) drawText(child, context);
        else draw(child);
      }
    }
    context.restore();
  }

  function drawText(text: Text, context: OffscreenCanvasRenderingContext2D) {
    const style = getComputedStyle(text.parentElement as HTMLElement);
    const spacing = style.letterSpacing === 'normal' ? '0px' : style.letterSpacing;
    Object.assign(context, {
      font: `${style.fontSize} ${style.fontFamily}`,
      fillStyle: style.color,
      letterSpacing: spacing,
    });
    const ascent = Math.round(context.measureText('').fontBoundingBoxAscent);
    for (const line of linesOf(text, context)) {
      const {x, y} = toBox(line.place);
      context.fillText(line.text, x, y + ascent);
    }
  }
}

interface Box extends Size {
  x: number;
  y: number;
}

const px = (length: string) => Number.parseFloat(length) || 0;

/** Photos and vector pictures, ready to be drawn. */
async function picturesIn(element: HTMLElement): Promise<Map<Element, ImageBitmap | HTMLImageElement>> {
  const shown = [...element.querySelectorAll('svg, [style*="url("]')];
  return new Map(
    await Promise.all(
      shown.map(async (part): Promise<[Element, ImageBitmap | HTMLImageElement]> => {
        const address = /url\("(.+?)"\)/.exec(getComputedStyle(part).backgroundImage)?.[1];
        // Read anew: the page's own copy of a photo from elsewhere would make the canvas unreadable.
        if (address) return [part, await createImageBitmap(await (await fetch(address)).blob())];
        const picture = new Image();
        picture.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(part))}`;
        await picture.decode();
        return [part, picture];
      }),
    ),
  );
}

/** Fills the box with the middle of the picture. */
function drawCovering(context: OffscreenCanvasRenderingContext2D, picture: ImageBitmap | HTMLImageElement, box: Box) {
  const zoom = Math.max(box.width / picture.width, box.height / picture.height);
  const [width, height] = [box.width / zoom, box.height / zoom];
  const [left, top] = [(picture.width - width) / 2, (picture.height - height) / 2];
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, left, top, width, height, box.x, box.y, box.width, box.height);
}

/** What lies further back comes first. Photos load in hidden elements beside the ones that show them. */
const inOrder = (element: HTMLElement): (Element | Text)[] =>
  [...element.childNodes]
    .filter(
      (child): child is Element | Text =>
        child instanceof Text || (child instanceof Element && child.tagName !== 'IMG'),
    )
    .sort((one, other) => depthOf(one) - depthOf(other));

const depthOf = (node: Element | Text) => (node instanceof Element ? Number(getComputedStyle(node).zIndex) || 0 : 0);

/** The lines into which the page broke a text. Where it cut a text off, the last one ends with "…". */
function linesOf(text: Text, context: OffscreenCanvasRenderingContext2D): {text: string; place: DOMRect}[] {
  const lines: {text: string; place: DOMRect}[] = [];
  let frame = text.parentElement as HTMLElement;
  while (getComputedStyle(frame).display === 'inline') frame = frame.parentElement as HTMLElement;
  const isCut = frame.scrollWidth > frame.clientWidth || frame.scrollHeight > frame.clientHeight + 2;
  const {right, bottom, width} = frame.getBoundingClientRect();
  const end = right - (context.measureText('…').width * width) / frame.offsetWidth;

  const range = document.createRange();
  let start = 0;
  for (const sign of text.data) {
    range.setStart(text, start);
    start += sign.length;
    range.setEnd(text, start);
    const place = range.getClientRects()[0];
    if (!place?.width) continue; // a line's end, or a blank that the page left out
    const line = lines.at(-1);
    const isBelow = place.y + place.height / 2 > bottom;
    const isLast = place.y + 1.5 * place.height > bottom;
    if (isCut && (isBelow || (isLast && place.right > end))) {
      if (line) line.text += '…';
      break;
    }
    if (line && Math.abs(line.place.y - place.y) < place.height / 2) line.text += sign;
    else lines.push({text: sign, place});
  }
  return lines;
}
