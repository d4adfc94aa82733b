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
  const figure = ({x, y, count}: MapLabel) => `<b style="--x:${x}px;--y:${y}px">${count}</b>`;
  return `<!doctype html><html lang="tr"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1,user-scalable=no"><style>${STYLE}</style></head>
<body class="${selectedCity ? 'districts' : 'cities'}">
<main><svg viewBox="0 0 ${WIDTH} ${HEIGHT}"><g transform="scale(${GRID})">${regions.map(outline).join('')}</g></svg>
<div>${labels.map(figure).join('')}</div></main><div id="edge"></div>
<p id="total">${grouped(members)} ÜYE</p>
<nav><button aria-label="Yakınlaştır">+</button><button aria-label="Uzaklaştır">−</button
><button aria-label="Yakınlaştırmayı sıfırla">↺</button></nav><script>${SCRIPT}</script></body></html>`;
}

const STYLE = `
html,body{margin:0;height:100%;overflow:hidden;background:transparent;font-family:sans-serif;user-select:none;-webkit-user-select:none}
main{position:absolute;inset:0;overflow:hidden;touch-action:none}
main>*{position:absolute;left:calc(50% - ${WIDTH / 2}px);top:calc(50% - ${HEIGHT / 2}px);width:${WIDTH}px;height:${HEIGHT}px;overflow:visible}
main>div{pointer-events:none}
path{fill:#0C1014;stroke:#5D6064;stroke-opacity:.94;fill-rule:evenodd;cursor:pointer}
path.on{fill:#d8ea10;fill-opacity:.1;stroke:#d8ea10;stroke-opacity:1}
b{position:absolute;width:20px;margin:-13px -10px;text-align:center;font:900 10px/20px sans-serif;text-size-adjust:none;transform:translate(var(--x),var(--y)) scale(var(--size));transform-origin:50% 13px}
.cities b{color:#10170d;background:#f7f8f0f7;border-radius:50%;box-shadow:0 0 0 var(--ring) #d8ea10e6,inset 0 0 0 var(--ring) #d8ea10e6;pointer-events:auto}
.districts b{color:#f7ffd0;text-shadow:1px 0 #0C1014c7,-1px 0 #0C1014c7,0 1px #0C1014c7,0 -1px #0C1014c7}
#edge{position:absolute;inset:0;pointer-events:none;background:radial-gradient(farthest-corner,transparent 62%,#0C1014)}
#total{position:absolute;top:8px;left:0;right:0;margin:0;text-align:center;pointer-events:none;color:#d8ea10;font-weight:900;font-size:14px;text-shadow:0 0 4px #0C1014,0 0 4px #0C1014}
nav{position:absolute;top:10px;right:10px;display:flex;flex-direction:column;gap:8px}
button{width:40px;height:40px;border-radius:20px;border:1px solid rgba(255,255,255,.2);background:rgba(28,32,38,.86);color:#fff;font-size:20px;padding:0}
`;

/**
 * Runs in the page. While the map moves, its outlines are one picture that the display shifts and scales. They are drawn anew
 * when it rests, and on the way whenever the picture has become twice as coarse or fine. The few figures are drawn each time.
 */
const SCRIPT = `
const map=document.querySelector('main'),[outlines,figures]=map.children;
let zoom=1,panX=0,panY=0,drawnZoom=0,frame=0,rest=0,touchStart=null,suppressMapClick=false;
const pixelsPerUnit=()=>zoom*Math.min(innerWidth/${WIDTH},innerHeight/${HEIGHT});
function updateView(){
  clearTimeout(rest);
  rest=setTimeout(drawSharp,150);
  frame=frame||requestAnimationFrame(draw);
}
function drawSharp(){drawnZoom=0;draw()}
function draw(){
  frame=0;
  const scale=pixelsPerUnit(),size=zoom**-.6,sharp=zoom>drawnZoom*2||zoom<drawnZoom/2;
  outlines.style.transform=figures.style.transform='scale('+scale+') translate('+-panX+'px,'+-panY+'px)';
  figures.style.setProperty('--size',size);
  outlines.style.willChange=sharp?'':'transform';
  if(!sharp)return;
  drawnZoom=zoom;
  outlines.style.strokeWidth=1.3/${GRID}/scale;
  figures.style.setProperty('--ring',.65/scale/size+'px');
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
map.addEventListener('wheel',event=>{event.preventDefault();adjustZoom(event.deltaY<0?1.2:1/1.2)},{passive:false});
const apart=([a,b])=>Math.hypot(a.clientX-b.clientX,a.clientY-b.clientY);
map.addEventListener('touchstart',({touches})=>{
  const from={zoom,panX,panY};
  if(touches.length===2){touchStart={...from,distance:apart(touches)};suppressMapClick=true}
  else if(touches.length===1&&zoom>1)touchStart={...from,x:touches[0].clientX,y:touches[0].clientY};
});
map.addEventListener('touchmove',event=>{
  event.preventDefault();
  const {touches}=event;
  if(!touchStart)return;
  if(touches.length===2&&touchStart.distance)zoomTo(touchStart.zoom*apart(touches)/touchStart.distance,touchStart);
  else if(touches.length===1&&touchStart.x!==undefined){
    const right=touches[0].clientX-touchStart.x,down=touches[0].clientY-touchStart.y;
    if(!touchStart.drags&&Math.hypot(right,down)<8)return; // a tap trembles
    touchStart.drags=true;
    panX=touchStart.panX-right/pixelsPerUnit();
    panY=touchStart.panY-down/pixelsPerUnit();
    updateView();
  }else return;
  suppressMapClick=true;
},{passive:false});
for(const end of ['touchend','touchcancel'])map.addEventListener(end,()=>{
  if(suppressMapClick)setTimeout(()=>{suppressMapClick=false},300);
  touchStart=null;
});
map.addEventListener('click',({target})=>{
  if(suppressMapClick||target.tagName!=='path')return;
  const tap=JSON.stringify({kind:target.dataset.kind,name:target.dataset.name});
  if(window.ReactNativeWebView)window.ReactNativeWebView.postMessage(tap);
  else parent.postMessage(tap,'*');
});
new ResizeObserver(drawSharp).observe(map); // a frame's page may begin without a size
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
