import type { FitBoundsOptions, LatLngBoundsLiteral, MapOptions, Point as Pixel } from 'leaflet'
import type { Point } from '../../records/points'
import { control, divIcon, layerGroup, map as makeMap, marker, polygon, polyline, tileLayer } from 'leaflet'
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
  /** A label stays visible beside its marker, which pulses. */
  markers: (Point & { label?: string })[]
  /** The rings of a district. */
  district: Point[][]
}

export const defaultCentre: Point = { lng: 116.39, lat: 39.9 }
export const defaultZoom = 12
const nearestZoom = 16
const fitPadding: FitBoundsOptions = { paddingTopLeft: [72, 32], paddingBottomRight: [32, 32] }
const notInteractive = { interactive: false }

/** A map in an element of the page. If its tiles can't be loaded, the drawing is shown on a plain background. */
export function plainMap(element: HTMLElement, options: MapOptions = {}) {
  const map = makeMap(element, { attributionControl: false, trackResize: false, zoomControl: false, ...options })
  control.zoom({ zoomInTitle: '放大', zoomOutTitle: '缩小' }).addTo(map)
  const tiles = tileLayer(serverInfo.tileserver, { maxZoom: 18 }).addTo(map)
  const resizeObserver = new ResizeObserver(() => map.invalidateSize())
  resizeObserver.observe(element)

  /** Stops loading. The map itself is removed with its element: removing it during a zoom would throw an error. */
  function dispose() {
    resizeObserver.disconnect()
    tiles.remove()
  }

  return { map, dispose }
}

/** A map on which lines, markers and a district are drawn. */
export function leafletMap(element: HTMLElement) {
  const { map, dispose } = plainMap(element)
  const drawing = layerGroup().addTo(map)
  let arrows = polyline([])
  let lines: Line[] = []

  /** Draws the arrow heads for the visible part of the map, at the same distance at every zoom level. */
  function drawArrows() {
    const zoom = map.getZoom()
    if (zoom === undefined)
      return
    const visibleArea = map.getPixelBounds()
    const driven = lines.filter(({ isPlanned }) => !isPlanned)
    const heads = driven.flatMap(({ points }) => arrowHeads(points.map(point => map.project(point, zoom)), pixel => visibleArea.contains(pixel)))
    arrows.setLatLngs(heads.map(head => head.map((pixel: Pixel) => map.unproject(pixel, zoom))))
  }

  map.on('moveend', drawArrows)

  return {
    dispose,

    draw({ lines: newLines, markers, district }: Drawing) {
      lines = newLines
      drawing.clearLayers()
      polygon(district, { ...notInteractive, color: '#5d6f68', weight: 2, dashArray: '6 6', fillOpacity: 0.06 }).addTo(drawing)
      for (const { points, color = '#3366FF', isPlanned } of lines) {
        polyline(points, { ...notInteractive, color: '#ffeeff', weight: 12 }).addTo(drawing)
        polyline(points, { ...notInteractive, color, weight: 6, dashArray: isPlanned ? '6 12' : undefined }).addTo(drawing)
      }
      // A new layer each time: one from an earlier call may still be waiting for the map, and would end up below the lines.
      arrows = polyline([], { ...notInteractive, stroke: false, fill: true, fillColor: 'pink', fillOpacity: 1, smoothFactor: 0 }).addTo(drawing)
      drawArrows()
      for (const { label, ...place } of markers) {
        const pin = marker(place, { ...notInteractive, keyboard: false, icon: divIcon({ className: `map-marker ${label ? 'labelled' : ''}`, iconSize: [22, 22] }) }).addTo(drawing)
        if (label)
          pin.bindTooltip(label, { permanent: true, direction: 'right', offset: [14, 0] })
      }
    },

    /** Zooms to all these places; a single one is shown close up. */
    show(places: Point[]) {
      if (places.length > 1)
        map.fitBounds(places.map(({ lat, lng }) => [lat, lng]) as LatLngBoundsLiteral, { ...fitPadding, maxZoom: nearestZoom })
      else
        map.setView(places[0] ?? defaultCentre, places.length ? nearestZoom : defaultZoom)
    },
  }
}
