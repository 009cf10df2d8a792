import type { FitBoundsOptions, LatLngBoundsLiteral, MapOptions, Point as Pixel } from 'leaflet'
import type { Point } from '../../records/points'
import { control, divIcon, layerGroup, map as mapOn, marker, polygon, polyline, tileLayer } from 'leaflet'
import { serverInfo } from '../../shell/settings'
import { arrowHeads } from './arrows'
import 'leaflet/dist/leaflet.css'

export interface Line {
  points: Point[]
  color?: string
  /** A planned route that hasn't been driven yet. */
  isPlanned?: boolean
}

export interface Drawing {
  lines: Line[]
  /** A marker with a label is the user's own position. */
  markers: (Point & { label?: string })[]
  /** The rings of a district. */
  district: Point[][]
}

export const defaultCentre: Point = { lng: 116.39, lat: 39.9 }
export const defaultZoom = 12
const nearestZoom = 16
const besideButtons: FitBoundsOptions = { paddingTopLeft: [72, 32], paddingBottomRight: [32, 32] }
const still = { interactive: false }

/** A map in an element of the page. If its tiles can't be loaded, the drawing is shown on a plain background. */
export function plainMap(element: HTMLElement, options: MapOptions = {}) {
  const map = mapOn(element, { attributionControl: false, trackResize: false, zoomControl: false, ...options })
  control.zoom({ zoomInTitle: '放大', zoomOutTitle: '缩小' }).addTo(map)
  const tiles = tileLayer(serverInfo.tileserver, { maxZoom: 18 }).addTo(map)
  const resizing = new ResizeObserver(() => map.invalidateSize())
  resizing.observe(element)

  /** Stops loading. The map itself is removed with its element: removing it during a zoom would throw an error. */
  function dispose() {
    resizing.disconnect()
    tiles.remove()
  }

  return { map, dispose }
}

/** A map on which lines, markers and a district are drawn. */
export function leafletMap(element: HTMLElement) {
  const { map, dispose } = plainMap(element)
  const drawn = layerGroup().addTo(map)
  let arrows = polyline([])
  let lines: Line[] = []

  /** Draws the arrow heads for the visible part of the map, at the same distance at every zoom level. */
  function drawArrows() {
    const zoom = map.getZoom()
    if (zoom === undefined)
      return
    const inSight = map.getPixelBounds()
    const driven = lines.filter(({ isPlanned }) => !isPlanned)
    const heads = driven.flatMap(({ points }) => arrowHeads(points.map(point => map.project(point, zoom)), pixel => inSight.contains(pixel)))
    arrows.setLatLngs(heads.map(head => head.map((pixel: Pixel) => map.unproject(pixel, zoom))))
  }

  map.on('moveend', drawArrows)

  return {
    dispose,

    draw({ lines: newLines, markers, district }: Drawing) {
      lines = newLines
      drawn.clearLayers()
      polygon(district, { ...still, color: '#5d6f68', weight: 2, dashArray: '6 6', fillOpacity: 0.06 }).addTo(drawn)
      for (const { points, color = '#3366FF', isPlanned } of lines) {
        polyline(points, { ...still, color: '#ffeeff', weight: 12 }).addTo(drawn)
        polyline(points, { ...still, color, weight: 6, dashArray: isPlanned ? '6 12' : undefined }).addTo(drawn)
      }
      // A new layer each time: one from an earlier call may still be waiting for the map, and would end up below the lines.
      arrows = polyline([], { ...still, stroke: false, fill: true, fillColor: 'pink', fillOpacity: 1, smoothFactor: 0 }).addTo(drawn)
      drawArrows()
      for (const { label, ...place } of markers) {
        const shown = marker(place, { ...still, keyboard: false, icon: divIcon({ className: `map-marker ${label ? 'here' : ''}`, iconSize: [22, 22] }) }).addTo(drawn)
        if (label)
          shown.bindTooltip(label, { permanent: true, direction: 'right', offset: [14, 0] })
      }
    },

    /** Zooms to all these places; a single one is shown close up. */
    show(places: Point[]) {
      if (places.length > 1)
        map.fitBounds(places.map(({ lat, lng }) => [lat, lng]) as LatLngBoundsLiteral, { ...besideButtons, maxZoom: nearestZoom })
      else
        map.setView(places[0] ?? defaultCentre, places.length ? nearestZoom : defaultZoom)
    },
  }
}
