import type {RegionFeature} from '@/data/regionShapes';
import type {MemberCounts} from '@/feed/communityFeed';
import {grouped} from '@/kit/grouped';
import {drawRegions, GRID, HEIGHT, type MapLabel, type MapRegion, WIDTH} from './mapDrawing';

export interface MapView {
  selectedCity: string | null;
  selectedDistrict: string | null;
  playerCounts: MemberCounts;
}

/** What the page says when a region is tapped. */
export interface MapTapMessage {
  kind: 'city' | 'district';
  name: string;
}

/** Names may come from a link: nothing in them may become a part of the page. */
const escaped = (text: string) => text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);

/** The map as a page of its own, for a web view or a frame. It moves by itself and tells of each tap. */
export function mapPage(features: RegionFeature[], {selectedCity, selectedDistrict, playerCounts}: MapView): string {
  const {regions, labels} = drawRegions(features, selectedCity, playerCounts);
  const members = playerCounts[selectedDistrict ?? selectedCity ?? 'Türkiye'] ?? 0;
  const outline = ({kind, name, path}: MapRegion) =>
    `<path d="${path}" data-kind="${kind}" data-name="${escaped(name)}"${name === selectedDistrict ? ' class="on"' : ''}/>`;
  const figure = ({x, y, count}: MapLabel) =>
    `${selectedCity ? '' : `<circle cx="${x}" cy="${y}" data-y="${y}"/>`}<text x="${x}" y="${y}" data-y="${y}">${count}</text>`;
  return `<!doctype html><html lang="tr"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1,user-scalable=no"><style>${STYLE}</style></head>
<body class="${selectedCity ? 'districts' : 'cities'}">
<svg viewBox="0 0 ${WIDTH} ${HEIGHT}"><g transform="scale(${GRID})">${regions.map(outline).join('')}</g>
<g id="labels">${labels.map(figure).join('')}</g></svg><div id="edge"></div>
<p id="total">${grouped(members)} ÜYE</p>
<nav><button aria-label="Yakınlaştır">+</button><button aria-label="Uzaklaştır">−</button
><button aria-label="Yakınlaştırmayı sıfırla">↺</button></nav><script>${SCRIPT}</script></body></html>`;
}

const STYLE = `
html,body{margin:0;height:100%;overflow:hidden;background:transparent;font-family:sans-serif;user-select:none;-webkit-user-select:none}
svg{width:100%;height:100%;touch-action:none;display:block}
path{fill:#0C1014;stroke:#5D6064;stroke-opacity:.94;stroke-width:1.3px;vector-effect:non-scaling-stroke;fill-rule:evenodd;cursor:pointer}
path.on{fill:#d8ea10;fill-opacity:.1;stroke:#d8ea10;stroke-opacity:1}
text{text-anchor:middle;pointer-events:none}
.cities text{fill:#10170d;font-weight:900}
.districts text{fill:#f7ffd0;font-weight:800;stroke:#0C1014;stroke-opacity:.78;stroke-width:2px;stroke-linejoin:round;paint-order:stroke}
circle{fill:#f7f8f0;fill-opacity:.97;stroke:#d8ea10;stroke-opacity:.9;stroke-width:1.3px;vector-effect:non-scaling-stroke}
#edge{position:absolute;inset:0;pointer-events:none;background:radial-gradient(farthest-corner,transparent 62%,#0C1014)}
#total{position:absolute;top:8px;left:0;right:0;margin:0;text-align:center;pointer-events:none;color:#d8ea10;font-weight:900;font-size:14px;text-shadow:0 0 4px #0C1014,0 0 4px #0C1014}
nav{position:absolute;top:10px;right:10px;display:flex;flex-direction:column;gap:8px}
button{width:40px;height:40px;border-radius:20px;border:1px solid rgba(255,255,255,.2);background:rgba(28,32,38,.86);color:#fff;font-size:20px;padding:0}
`;

/** Runs in the page. The view is a rectangle of the drawing that shrinks with the zoom; a drag moves it with the finger. */
const SCRIPT = `
const svg=document.querySelector('svg'),labels=[...document.querySelectorAll('#labels *')],cities=document.body.className==='cities';
let zoom=1,panX=0,panY=0,touchStart=null,suppressMapClick=false,drawn=false;
function updateView(){
  if(drawn)return;
  drawn=true;
  requestAnimationFrame(()=>{
    drawn=false;
    const width=${WIDTH}/zoom,height=${HEIGHT}/zoom;
    svg.setAttribute('viewBox',[(${WIDTH}-width)/2+panX,(${HEIGHT}-height)/2+panY,width,height].join(' '));
    scaleLabels();
  });
}
function scaleLabels(){
  const k=zoom**.6;
  for(const label of labels){
    const y=+label.dataset.y;
    if(label.tagName==='circle'){label.setAttribute('r',10/k);label.setAttribute('cy',y-3/k)}
    else{label.style.fontSize=10/k+'px';label.setAttribute('y',cities?y+.6/k:y)}
  }
}
function zoomTo(next,from){
  const to=Math.min(8,Math.max(1,next));
  const share=to===1?0:to<from.zoom?(to-1)/(from.zoom-1):to/from.zoom;
  panX=from.panX*share;panY=from.panY*share;zoom=to;
  updateView();
}
const adjustZoom=factor=>zoomTo(zoom*factor,{zoom,panX,panY});
function resetZoom(){zoom=1;panX=panY=0;updateView()}
const [closer,farther,whole]=document.querySelectorAll('button');
closer.onclick=()=>adjustZoom(1.4);
farther.onclick=()=>adjustZoom(1/1.4);
whole.onclick=resetZoom;
svg.addEventListener('wheel',event=>{event.preventDefault();adjustZoom(event.deltaY<0?1.2:1/1.2)},{passive:false});
const apart=([a,b])=>Math.hypot(a.clientX-b.clientX,a.clientY-b.clientY);
svg.addEventListener('touchstart',({touches})=>{
  const from={zoom,panX,panY};
  if(touches.length===2){touchStart={...from,distance:apart(touches)};suppressMapClick=true}
  else if(touches.length===1&&zoom>1)touchStart={...from,x:touches[0].clientX,y:touches[0].clientY};
});
svg.addEventListener('touchmove',event=>{
  event.preventDefault();
  const {touches}=event;
  if(!touchStart)return;
  if(touches.length===2&&touchStart.distance)zoomTo(touchStart.zoom*apart(touches)/touchStart.distance,touchStart);
  else if(touches.length===1&&touchStart.x!==undefined){
    const box=svg.getBoundingClientRect();
    panX=touchStart.panX-(touches[0].clientX-touchStart.x)*${WIDTH}/(box.width*zoom);
    panY=touchStart.panY-(touches[0].clientY-touchStart.y)*${HEIGHT}/(box.height*zoom);
    updateView();
  }else return;
  suppressMapClick=true;
},{passive:false});
svg.addEventListener('touchend',()=>{
  if(suppressMapClick)setTimeout(()=>{suppressMapClick=false},300);
  touchStart=null;
});
svg.addEventListener('click',({target})=>{
  if(suppressMapClick||target.tagName!=='path')return;
  const tap=JSON.stringify({kind:target.dataset.kind,name:target.dataset.name});
  if(window.ReactNativeWebView)window.ReactNativeWebView.postMessage(tap);
  else parent.postMessage(tap,'*');
});
scaleLabels();
`;

/** A tap that the page told of; null for anything else that may arrive the same way. */
export function tapOf(message: unknown): MapTapMessage | null {
  try {
    const tap = JSON.parse(String(message));
    return tap?.kind === 'city' || tap?.kind === 'district' ? tap : null;
  } catch {
    return null;
  }
}
