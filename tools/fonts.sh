#!/usr/bin/env bash
# Makes assets/fonts anew from the newest release. Its packages split each face by alphabet; the app wants them whole.
# Line breaks and pictures of tests may move with it. Needs npm, python3-fonttools, python3-fontforge,
# python3-brotli and fonts-dejavu-core.
set -euo pipefail
if [ $# != 0 ]; then
    sed -n '2,/^set/ s/^# \{0,1\}//p' "$0"
    exit
fi

target=$(realpath "$(dirname "$0")/../assets/fonts")
work=$(mktemp -d)
trap 'rm -r "$work"' EXIT
(cd "$work" && npm init -y >/dev/null && npm install --loglevel=error --no-audit --no-fund @fontsource/baloo-2 @fontsource/nunito)
/usr/bin/python3 - "$work" "$target" <<'PY'
import sys
import fontforge
from fontTools.merge import Merger
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont


# Strokes that lie over each other would show notches on web pages, where each is drawn by itself.
def join_strokes(font):
    glyphs = font.getGlyphSet()
    drawing = fontforge.font()
    drawing.em, drawing.is_quadratic = font["head"].unitsPerEm, True
    for name in font.getGlyphOrder():
        if font["glyf"][name].numberOfContours < 2:
            continue
        outline = drawing.createChar(-1, name)
        glyphs[name].draw(outline.glyphPen())
        strokes = len(outline.foreground)
        outline.removeOverlap()
        if len(outline.foreground) == strokes:
            continue
        outline.round()
        pen = TTGlyphPen(None)
        outline.draw(pen)
        font["glyf"][name] = pen.glyph()


work, target = sys.argv[1:]
for package, weight, name in (("nunito", 700, "Nunito-Bold"), ("nunito", 800, "Nunito-ExtraBold"), ("baloo-2", 700, "Baloo-Bold")):
    parts = []
    for alphabet in ("latin", "latin-ext"):
        font = TTFont(f"{work}/node_modules/@fontsource/{package}/files/{package}-{alphabet}-{weight}-normal.woff2")
        font.flavor = None
        parts.append(f"{work}/{alphabet}.ttf")
        font.save(parts[-1])
    whole = Merger().merge(parts)
    if package == "baloo-2":  # leaves room for other alphabets; the app's lines are closer, and capitals in their middle
        whole["OS/2"].sTypoAscender, whole["OS/2"].sTypoDescender = 860, -260
        join_strokes(whole)
    whole.save(f"{target}/{name}.ttf")
PY

# For all that these lack: arrows, Greek, Cyrillic and the like.
cp /usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf "$target/Symbols.ttf"
