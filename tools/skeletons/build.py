#!/usr/bin/env python3
"""Makes assets/art/skeletons/NAME.png, .atlas and .json from drawings/NAME.svg and the poses that it names.

    build.py [NAME ...]

Needs Pillow and rsvg-convert. README.md explains drawings and poses, docs/skeletons.md the result.
"""
import io
import json
import math
import re
import subprocess
import sys
import xml.etree.ElementTree as xml
from dataclasses import dataclass, field

from PIL import Image

from player import BUILT, HOME, bones_at, inverse, moved, value_at

DENSITY = 1.25  # pixels of the texture for one unit
BORDER = 2      # empty pixels inside every region, so that a turned edge is smooth
CURVES = {"smooth": [.4, 0, .6, 1], "in": [.5, 0, .9, .6], "out": [.1, .5, .45, 1], "back": [.3, 1.5, .6, 1],
          "even": None}
SIGNS = {"@": "rotate", ">": "translate", "*": "scale", "%": "colour", "=": "attachment"}
FACE = ("eyes", "mouth", "lid")  # these change a moment before the body has reached its pose
REST = {"rotate": [0], "translate": [0, 0], "scale": [1, 1], "colour": [1, 1, 1, 1]}


def numbers(text):
    return [float(word) for word in re.split("[ ,]", text)]


# ---------------------------------------------------------------- the drawing

class Drawing:
    """The bones, slots and pictures of an SVG. Its y runs down, the skeleton's up."""

    def __init__(self, path):
        self.svg = xml.parse(path).getroot()
        self.silent = "data-silent" in self.svg.attrib
        self.bones = [{"name": "root", "x": 0, "y": 0}]
        self.pivots = {"root": (0, 0)}
        self.swings = {}    # bone: its tip, seen from its pivot, and the most degrees that it swings
        self.turns = {}     # bone: the share of a posed turn that it makes
        self.slots = []
        self.pictures = []  # slot, skin, name, group
        self.read(self.svg, "root")

    def read(self, element, bone):
        for group in element:
            if "data-bone" in group.attrib:
                if "data-pivot" in group.attrib:
                    self.add_bone(group, bone)
                self.read(group, group.get("data-bone"))
            elif "data-slot" in group.attrib:
                self.add_slot(group, bone)

    def add_bone(self, group, parent):
        name = group.get("data-bone")
        x, y = numbers(group.get("data-pivot"))
        self.pivots[name] = (x, -y)
        self.bones.append({"name": name, "parent": parent,
                           "x": x - self.pivots[parent][0], "y": -y - self.pivots[parent][1]})
        self.turns[name] = float(group.get("data-turns", 1))
        if "data-swing" in group.attrib:
            tip_x, tip_y, degrees = numbers(group.get("data-swing"))
            self.swings[name] = ((tip_x - x, y - tip_y), degrees)

    def add_slot(self, group, bone):
        slot = {"name": group.get("data-slot"), "bone": bone, "attachment": None}
        self.slots.append(slot)
        for picture in [child for child in group if "data-picture" in child.attrib] or [group]:
            name = picture.get("data-picture", slot["name"])
            self.pictures.append((slot, picture.get("data-skin", "default"), name, picture))
            if picture.get("display") != "none":
                slot["attachment"] = name

    def render(self, group):
        """One group alone, cut to what it covers, and the middle of that in the skeleton's space."""
        alone = xml.Element(self.svg.tag, self.svg.attrib)
        alone.extend(group)
        xml.register_namespace("", "http://www.w3.org/2000/svg")
        png = subprocess.run(["rsvg-convert", "--zoom", str(DENSITY)], input=xml.tostring(alone),
                             stdout=subprocess.PIPE, check=True).stdout
        image = Image.open(io.BytesIO(png)).convert("RGBA")
        left, top, right, bottom = image.getbbox()
        origin = numbers(self.svg.get("viewBox"))
        middle = (origin[0] + (left + right) / 2 / DENSITY, -origin[1] - (top + bottom) / 2 / DENSITY)
        return image.crop((left - BORDER, top - BORDER, right + BORDER, bottom + BORDER)), middle


def cut_out(drawing):
    """The skins, the images of their regions, and the bounds of the setup pose."""
    skins = {name: {} for name in ["default", *drawing.svg.get("data-skins", "").split()]}
    images, corners = {}, []
    for slot, skin, name, group in drawing.pictures:
        image, (x, y) = drawing.render(group)
        region = "/".join(word for word in dict.fromkeys([skin, slot["name"], name]) if word != "default")
        images[region] = image
        width, height = image.width / DENSITY, image.height / DENSITY
        pivot = drawing.pivots[slot["bone"]]
        skins[skin].setdefault(slot["name"], {})[name] = {
            "region": region, "x": x - pivot[0], "y": y - pivot[1], "width": width, "height": height}
        if name == slot["attachment"]:
            corners += [(x - width / 2, y - height / 2), (x + width / 2, y + height / 2)]
    xs, ys = zip(*corners)
    bounds = [round(n) for n in (min(xs), min(ys), max(xs) - min(xs), max(ys) - min(ys))]
    return [{"name": name, "attachments": parts} for name, parts in skins.items()], images, bounds


def pack(images):
    """The texture and its atlas: the images stand on shelves, the highest first."""
    width = 1024 if sum(image.width * image.height for image in images.values()) < 900_000 else 2048
    places, x, y, shelf = {}, 0, 0, 0
    for name, image in sorted(images.items(), key=lambda item: -item[1].height):
        if x + image.width > width:
            x, y, shelf = 0, y + shelf, 0
        places[name] = (x, y)
        x, shelf = x + image.width, max(shelf, image.height)
    texture = Image.new("RGBA", (width, y + shelf))
    lines = [f"size {texture.width} {texture.height}"]
    for name, image in images.items():
        texture.paste(image, places[name])
        lines.append(f"region {name} {places[name][0]} {places[name][1]} {image.width} {image.height}")
    return texture, "\n".join(lines) + "\n"


# ---------------------------------------------------------------- the poses

@dataclass
class Layer:
    """One [section] of a file of poses."""
    animation: str
    manner: str                                # "", "loop" or "over"
    steps: list = field(default_factory=list)  # time, curve, words


def read_poses(files, name):
    """The layers in the order of the files, with the names of poses written out."""
    poses, layers = {}, []

    def spelled(words):
        return [part for word in words for part in poses.get(word, [word])]

    for file in files:
        for line in (HOME / "poses" / f"{file}.txt").read_text().replace("{name}", name).splitlines():
            words = line.split("#")[0].split()
            if not words:
                continue
            if words[0].startswith("["):
                animation, _, manner = " ".join(words).strip("[]").partition(" ")
                layers.append(Layer(animation, manner))
            elif words[0].endswith(":"):
                poses[words[0][:-1]] = spelled(words[1:])
            else:
                curve = words.pop(1) if words[1:2] and words[1] in CURVES else "smooth"
                layers[-1].steps.append((float(words[0]), CURVES[curve], spelled(words[1:])))
                poses["^"] = [word for word in layers[-1].steps[-1][2] if not word.startswith("!")]
    return layers


def changes(word, drawing):
    """What a word such as arm@30 sets: ((bone or slot, timeline), value). What the drawing lacks is left out."""
    match = re.fullmatch(r"([a-z0-9-]*)([@>*%=])(.+)", word)
    if not match:
        raise ValueError(f"{word} is neither a pose nor a change")
    target, kind, text = match[1], SIGNS[match[2]], match[3]
    names = [slot["name"] for slot in drawing.slots] if kind in ("colour", "attachment") else drawing.pivots
    for name in names:
        if target not in ("", name) and name not in (f"{target}-left", f"{target}-right"):
            continue
        if kind == "attachment":
            pictures = [picture for slot, _, picture, _ in drawing.pictures if slot["name"] == name]
            if text != "none" and text not in pictures:
                raise ValueError(f"{name} has no picture {text}")
            value = None if text == "none" else text
        elif kind == "colour":
            value = ([1, 1, 1] + numbers(text))[-4:]
        else:
            value = (numbers(text) * 2)[:len(REST[kind])]
            if name == f"{target}-left" and kind != "scale":
                value[0] = -value[0]
            if kind == "rotate":
                value[0] *= drawing.turns[name]
        yield (name, kind), value


def timelines(layer, drawing):
    """Every step is a whole pose: what the layer moves elsewhere and the step does not name is at rest."""
    poses = [dict(change for word in words if not word.startswith("!") for change in changes(word, drawing))
             for _, _, words in layer.steps]
    setup = {slot["name"]: slot["attachment"] for slot in drawing.slots}
    lines = {}
    for name, kind in dict.fromkeys(line for pose in poses for line in pose):
        rest = setup[name] if kind == "attachment" else REST[kind]
        keys = [[time, pose.get((name, kind), rest)] + ([curve] if curve and kind != "attachment" else [])
                for (time, curve, _), pose in zip(layer.steps, poses)]
        if kind == "attachment" and name in FACE and layer.manner != "over":
            for key, before in zip(keys[1:], layer.steps):
                key[0] -= min(.12, (key[0] - before[0]) * .7)
        lines[name, kind] = [key for i, key in enumerate(keys) if i == 0 or key[1] != keys[i - 1][1]
                             or (kind != "attachment" and keys[i + 1:] and key[1] != keys[i + 1][1])]
    return lines


def repeated(keys, period, length):
    """Keys played again and again, stretched a little so that the last round ends with the animation."""
    rounds = max(1, round(length / period))
    return [[(turn + key[0] / period) * length / rounds, *key[1:]]
            for turn in range(rounds) for key in keys if turn == 0 or key[0] > 0]


def animate(layers, drawing):
    """The animations, and the names of those that loop. A section replaces an earlier one, or lies over it."""
    animations, loops = {}, set()
    for layer in layers:
        length = layer.steps[-1][0]
        if layer.manner != "over":
            animations[layer.animation] = {"length": length, "bones": {}, "slots": {}, "events": []}
        if layer.manner == "loop":
            loops.add(layer.animation)
        for animation in animations.values() if layer.animation == "*" else [animations[layer.animation]]:
            for (name, kind), keys in timelines(layer, drawing).items():
                lines = animation["slots" if kind in ("colour", "attachment") else "bones"].setdefault(name, {})
                if layer.animation == "*":
                    lines.setdefault(kind, repeated(keys, length, animation["length"]))
                else:
                    lines[kind] = keys
            animation["events"] += [[time, word[1:]] for time, _, words in layer.steps for word in words
                                    if word.startswith("!") and not (drawing.silent and word.startswith("!sfx:"))]
            animation["events"].sort()
    return animations, loops


# ---------------------------------------------------------------- follow-through

def swing(data, animation, bone, tip, degrees, looping):
    """The bone's turning with a weight on a spring at its tip: it lags, overshoots and settles."""
    stiffness, damping, length = 170, 7, animation["length"]
    count = max(1, round(length * 60))
    step = length / count
    matrices = [bones_at(data, animation, i * step)[bone] for i in range(count + 1)]
    place, speed = list(moved(matrices[0], *tip)), [0, 0]
    for _ in range(3 if looping else 1):
        lags = []
        for matrix in matrices:
            for axis, goal in enumerate(moved(matrix, *tip)):
                speed[axis] += (stiffness * (goal - place[axis]) - damping * speed[axis]) * step
                place[axis] += speed[axis] * step
            back = inverse(matrix)
            x, y = moved(back, *place) if back else tip
            aside = math.degrees((tip[0] * y - tip[1] * x) / (tip[0] ** 2 + tip[1] ** 2))
            lags.append(degrees * math.tanh(aside / degrees))
    posed = animation["bones"].get(bone, {}).get("rotate")
    keys = []
    for i, lag in enumerate(lags):  # animations are not mixed, so each starts and ends without lag
        fade = min(1, (count - i) * step / .25)
        keys.append([i * step, [value_at(posed, i * step, [0])[0] + (lag - lags[0] * looping) * fade]])
    return thinned(keys)


def thinned(keys, tolerance=.5):
    """The few keys between which straight lines stay near all of them."""
    first, last = keys[0], keys[-1]
    errors = [abs(value_at([first, last], time, None)[0] - value[0]) for time, value in keys]
    worst = errors.index(max(errors))
    return [first, last] if errors[worst] <= tolerance else thinned(keys[:worst + 1])[:-1] + thinned(keys[worst:])


# ---------------------------------------------------------------- the files

def as_text(value, indent=""):
    """JSON with short numbers, and on one line what holds no object."""
    if isinstance(value, float):
        return f"{round(value, 3) + 0:g}"
    if not isinstance(value, (dict, list)):
        return json.dumps(value)
    inner = indent + " "
    if isinstance(value, dict):
        parts, brackets = [f'"{key}":{as_text(each, inner)}' for key, each in value.items()], "{}"
        flat = not any(isinstance(each, dict) for each in value.values())
    else:
        parts, brackets = [as_text(each, inner) for each in value], "[]"
        flat = not any(isinstance(each, dict) for each in value)
    return brackets[0] + (",".join(parts) if flat else f"\n{inner}" + f",\n{inner}".join(parts)) + brackets[1]


def build(name):
    drawing = Drawing(HOME / "drawings" / f"{name}.svg")
    skins, images, bounds = cut_out(drawing)
    animations, loops = animate(read_poses(drawing.svg.get("data-poses").split(), name), drawing)
    events = {event: {"audio": event.removeprefix("sfx://")} if event.startswith("sfx://") else {}
              for animation in animations.values() for _, event in animation["events"]}
    data = {"format": 1, "bounds": bounds, "bones": drawing.bones, "slots": drawing.slots, "skins": skins,
            "events": events, "animations": animations}
    for title, animation in animations.items():
        for bone, (tip, degrees) in drawing.swings.items():
            keys = swing(data, animation, bone, tip, degrees, title in loops)
            animation["bones"].setdefault(bone, {})["rotate"] = keys
    texture, atlas = pack(images)
    texture.save(BUILT / f"{name}.png", optimize=True)
    (BUILT / f"{name}.atlas").write_text(atlas)
    (BUILT / f"{name}.json").write_text(as_text(data) + "\n")


if __name__ == "__main__":
    for each in sys.argv[1:] or sorted(path.stem for path in (HOME / "drawings").glob("*.svg")):
        build(each)
