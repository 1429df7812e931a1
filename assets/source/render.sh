#!/bin/sh
# Draws the app's pictures from their sources. Needs rsvg-convert, ImageMagick and cwebp.
set -e
cd "$(dirname "$0")"
draw() {
  rsvg-convert --width "$2" "$1" | convert - -strip -define png:compression-level=9 "$3"
}
draw icon.svg 1024 ../icon.png
draw icon-background.svg 1024 ../icon-background.png
draw mark.svg 1024 ../mark.png
draw notification-icon.svg 96 ../notification-icon.png
for avatar in avatars/*.svg; do
  draw "$avatar" 400 "../avatars/$(basename "$avatar" .svg).png"
done
for scene in scenes/*.svg; do
  rsvg-convert --width 1200 "$scene" | cwebp -quiet -q 86 -o "../scenes/$(basename "$scene" .svg).webp" -- -
done
