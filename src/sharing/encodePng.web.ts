const ENCODER = `onmessage = async ({data: picture}) => {
  const canvas = new OffscreenCanvas(picture.width, picture.height);
  canvas.getContext('bitmaprenderer').transferFromImageBitmap(picture);
  postMessage(await canvas.convertToBlob({type: 'image/png'}));
};`;

/** Makes a file of a picture beside the page, which goes on answering the member's fingers. */
export async function encodePng(picture: ImageBitmap): Promise<Blob> {
  const script = URL.createObjectURL(new Blob([ENCODER], {type: 'text/javascript'}));
  const worker = new Worker(script);
  try {
    return await new Promise<Blob>((resolve, reject) => {
      worker.onmessage = ({data}) => resolve(data);
      worker.onerror = reject;
      worker.postMessage(picture, [picture]);
    });
  } finally {
    worker.terminate();
    URL.revokeObjectURL(script);
  }
}
