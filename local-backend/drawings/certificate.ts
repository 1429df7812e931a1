/*
 * Draws a certificate as SVG text: a framed sheet with an emblem and four centred lines for
 * organisation, level, holder and country.
 */
import type { Certification } from '../data/certifications';

export function drawCertificate({ org, level, country }: Certification, holder: string): string {
  // The x of 400 is the middle of the sheet, and centres the text only inside the group with
  // text-anchor="middle".
  const line = (y: number, size: number, colour: string, text: string) =>
    `<text x="400" y="${y}" font-size="${size}" fill="${colour}">${text}</text>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600">
  <rect width="800" height="600" fill="#E7ECFA"/>
  <rect x="40" y="40" width="720" height="520" rx="18" fill="#fff" stroke="#2563EB" stroke-width="8"/>
  <path d="M330 176l52-84 26 38 18-24 44 70z" fill="#1FA79F"/>
  <g text-anchor="middle" font-family="sans-serif">
    ${line(250, 54, '#1D4ED8', org)}
    ${line(330, 38, '#383E60', `Instructor ${level}`)}
    ${line(410, 34, '#383E60', holder)}
    ${line(480, 24, '#7B84A8', country)}
  </g>
</svg>`;
}
