import type { Marker } from 'leaflet'
import type { Point } from '../../records/points'
import { control, divIcon, layerGroup, marker } from 'leaflet'
import { defaultCentre, defaultZoom, plainMap } from './leafletMap'

/** To a tenth of a metre. */
const rounded = (degrees: number) => Math.round(degrees * 1e6) / 1e6

/** A map with one marker, which a tap moves. A mouse can drag the map; in a picker it can also drag the marker, and the marker follows the centre of the map. */
export function positionMap(element: HTMLElement, { isPicker, onMove }: { isPicker: boolean, onMove: (place: Point) => void }) {
  const { map, dispose } = plainMap(element, { inertia: false, dragging: false, scrollWheelZoom: false })
  const searchResults = layerGroup().addTo(map)
  let pin: Marker | undefined
  // One finger scrolls the form around the map, even if it touches the marker; two fingers move the map.
  element.addEventListener('pointerdown', ({ pointerType }) => {
    const method = pointerType === 'mouse' ? 'enable' : 'disable'
    map.dragging[method]()
    if (isPicker)
      pin?.dragging?.[method]()
  }, true)

  function mark(place: Point) {
    pin ??= marker(place, { draggable: isPicker, icon: divIcon({ className: 'map-pin', html: '<i></i>', iconSize: [34, 34], iconAnchor: [17, 41] }), alt: '位置', zIndexOffset: 1000 })
      .on('dragend', () => move(pin!.getLatLng()))
      .addTo(map)
    pin.setLatLng(place)
  }

  /** Moves the marker there, and centres the map on it. */
  function show(place: Point) {
    mark(place)
    map.setView(place, defaultZoom)
  }

  function move({ lat, lng }: Point) {
    const place = { lat: rounded(lat), lng: rounded(lng) }
    if (isPicker)
      show(place)
    else
      mark(place)
    onMove(place)
  }

  map.setView(defaultCentre, defaultZoom)
  map.on('click', ({ latlng }) => move(latlng))
  if (isPicker) {
    control.scale({ imperial: false }).addTo(map)
    map.on('dragend', () => move(map.getCenter()))
  }

  return {
    dispose,
    show,
    move,
    /** Marks the results of a search; a tap chooses one. */
    showFound(places: (Point & { name: string })[]) {
      searchResults.clearLayers()
      for (const place of places) {
        marker(place, { icon: divIcon({ className: 'map-marker', iconSize: [26, 26] }), alt: place.name })
          .on('click', () => move(place))
          .addTo(searchResults)
      }
    },
  }
}
