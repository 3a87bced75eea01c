#!/usr/bin/env python3
"""The reference player of docs/skeletons.md: poses a skeleton and draws it.

    player.py strips [NAME ...]   build/strips/NAME.png: a row of frames for every animation
    player.py golden              src/engine/skeleton/golden_poses.json anew

Needs Pillow.
"""
import json
import math
import sys
from pathlib import Path

from PIL import Image, ImageChops, ImageDraw

HOME = Path(__file__).resolve().parent
PROJECT = HOME.parent.parent
BUILT, STRIPS = PROJECT / "assets/art/skeletons", PROJECT / "build/strips"
IDENTITY = (1, 0, 0, 1, 0, 0)  # a b c d x y: the point (u, v) goes to (a u + c v + x, b u + d v + y)


def times(m, n):
    """The matrix that does n first and then m."""
    return (m[0] * n[0] + m[2] * n[1], m[1] * n[0] + m[3] * n[1],
            m[0] * n[2] + m[2] * n[3], m[1] * n[2] + m[3] * n[3], *moved(m, n[4], n[5]))


def moved(m, u, v):
    return m[0] * u + m[2] * v + m[4], m[1] * u + m[3] * v + m[5]


def inverse(m):
    """None for a matrix that squeezes everything flat."""
    area = m[0] * m[3] - m[1] * m[2]
    if abs(area) < 1e-6:
        return None
    a, b, c, d = m[3] / area, -m[1] / area, -m[2] / area, m[0] / area
    return a, b, c, d, -a * m[4] - c * m[5], -b * m[4] - d * m[5]


def eased(curve, share):
    """The height of the curve where its x is share."""
    def along(first, second, s):
        return 3 * (1 - s) ** 2 * s * first + 3 * (1 - s) * s * s * second + s ** 3

    x1, y1, x2, y2 = curve
    low, high = 0.0, 1.0
    for _ in range(24):
        middle = (low + high) / 2
        low, high = (middle, high) if along(x1, x2, middle) < share else (low, middle)
    return along(y1, y2, (low + high) / 2)


def value_at(keys, time, rest):
    """The numbers of a timeline at a time."""
    if not keys or time < keys[0][0]:
        return rest
    for before, after in zip(keys, keys[1:]):
        if time < after[0]:
            share = (time - before[0]) / (after[0] - before[0])
            if len(after) > 2:
                share = eased(after[2], share)
            return [a + (b - a) * share for a, b in zip(before[1], after[1])]
    return keys[-1][1]


def bones_at(data, animation, time):
    """The matrix of every bone, in the skeleton's space."""
    world = {}
    for bone in data["bones"]:
        lines = animation.get("bones", {}).get(bone["name"], {})
        angle = math.radians(value_at(lines.get("rotate"), time, [0])[0])
        x, y = value_at(lines.get("translate"), time, [0, 0])
        wide, high = value_at(lines.get("scale"), time, [1, 1])
        cos, sin = math.cos(angle), math.sin(angle)
        local = (cos * wide, sin * wide, -sin * high, cos * high, bone["x"] + x, bone["y"] + y)
        world[bone["name"]] = times(world.get(bone.get("parent"), IDENTITY), local)
    return world


def slots_at(data, animation, time, skin):
    """What is to be drawn, from back to front: (slot, attachment, colour)."""
    skins = {each["name"]: each["attachments"] for each in data["skins"]}
    for slot in data["slots"]:
        lines = animation.get("slots", {}).get(slot["name"], {})
        shown = slot["attachment"]
        for when, name in lines.get("attachment", []):
            if when <= time:
                shown = name
        choices = {**skins["default"].get(slot["name"], {}), **skins.get(skin, {}).get(slot["name"], {})}
        if shown in choices:
            colour = value_at(lines.get("colour"), time, [1, 1, 1, 1])
            yield slot, choices[shown], [min(1, max(0, part)) for part in colour]


class Skeleton:
    def __init__(self, name):
        self.data = json.loads((BUILT / f"{name}.json").read_text())
        texture = Image.open(BUILT / f"{name}.png").convert("RGBA")
        self.regions = {}
        for line in (BUILT / f"{name}.atlas").read_text().splitlines():
            word, *rest = line.split()
            if word == "region":
                x, y, width, height = map(int, rest[1:])
                self.regions[rest[0]] = texture.crop((x, y, x + width, y + height))

    def bones(self, animation, time):
        return bones_at(self.data, self.data["animations"].get(animation, {}), time)

    def draw(self, animation, time, view, zoom=1.0, skin="Boss"):
        """A picture of the part view = (left, bottom, width, height) of the skeleton's space."""
        left, bottom, width, height = view
        canvas = Image.new("RGBA", (round(width * zoom), round(height * zoom)))
        camera = (zoom, 0, 0, -zoom, -left * zoom, (bottom + height) * zoom)
        world = self.bones(animation, time)
        for slot, part, colour in slots_at(self.data, self.data["animations"].get(animation, {}), time, skin):
            picture = self.regions[part["region"]]
            if colour != [1, 1, 1, 1]:
                tint = Image.new("RGBA", picture.size, tuple(round(255 * c) for c in colour))
                picture = ImageChops.multiply(picture, tint)
            place = (part["width"] / picture.width, 0, 0, -part["height"] / picture.height,
                     part["x"] - part["width"] / 2, part["y"] + part["height"] / 2)
            back = inverse(times(camera, times(world[slot["bone"]], place)))
            if back:
                a, b, c, d, x, y = back
                canvas.alpha_composite(picture.transform(canvas.size, Image.AFFINE, (a, c, x, b, d, y), Image.BILINEAR))
        return canvas


def strips(name, frames=12, cell=128):
    skeleton = Skeleton(name)
    left, bottom, width, height = skeleton.data["bounds"]
    width = max(width, 200 - left)  # the origin is always in sight
    side = max(width * 1.25, height * 1.45)
    view = (left + width / 2 - side / 2, bottom - side * .06, side, side)
    animations = skeleton.data["animations"]
    sheet = Image.new("RGB", (frames * cell, len(animations) * (cell + 14)), "#E4EEF8")
    pen = ImageDraw.Draw(sheet)
    for row, (title, animation) in enumerate(animations.items()):
        top = row * (cell + 14)
        pen.text((4, top + 2), f"{title}  {animation['length']} s", fill="#3D2342")
        for column in range(frames):
            frame = skeleton.draw(title, animation["length"] * column / (frames - 1), view, 2 * cell / side).reduce(2)
            sheet.paste(frame, (column * cell, top + 14), frame)
    STRIPS.mkdir(parents=True, exist_ok=True)
    sheet.save(STRIPS / f"{name}.png")


# Together these use every kind of timeline, curves that overshoot, a mirrored bone, skins, and the time after the end.
GOLDEN = [("Monster003", "Boss", "", 0, ["head", "tail"]),
          ("Monster003", "Boss", "Happy", .4, ["all", "head", "arm-left", "tail"]),
          ("Monster003", "default", "EntryDrop", .05, ["all", "shadow"]),
          ("Monster003", "Boss", "Poke", .2, ["face", "wing-right"]),
          ("Monster003", "Boss", "ExitJump", 9, ["all"]),
          ("splash-winner", "default", "SmirkCarryWinJumpMirMOT", 1.5, ["avatar", "arm-right"]),
          ("bar-icon", "Monster005", "Bite1", .12, ["mouth"])]


def golden():
    cases = []
    for name, skin, title, time, bones in GOLDEN:
        skeleton = Skeleton(name)
        animation = skeleton.data["animations"].get(title, {})
        world = skeleton.bones(title, time)
        drawn = list(slots_at(skeleton.data, animation, time, skin))
        cases.append({"skeleton": name, "skin": skin, "animation": title, "time": time,
                      "bones": {bone: [round(n, 3) for n in world[bone]] for bone in bones},
                      "regions": [part["region"] for _, part, _ in drawn],
                      "alphas": [round(colour[3], 3) for _, _, colour in drawn],
                      "events": [event for when, event in animation.get("events", []) if when <= time]})
    lines = ",\n".join(json.dumps(case) for case in cases)
    (PROJECT / "src/engine/skeleton/golden_poses.json").write_text(f"[\n{lines}\n]\n")


if __name__ == "__main__":
    if sys.argv[1:2] == ["golden"]:
        golden()
    elif sys.argv[1:2] == ["strips"]:
        for each in sys.argv[2:] or sorted(path.stem for path in BUILT.glob("*.atlas")):
            strips(each)
    else:
        sys.exit(__doc__)
