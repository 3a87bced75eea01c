#!/usr/bin/env python3
"""Makes the films for the youngest and their posters in assets/art/films, with the lines in junior_films.json.

The recording is done by films.py, the maker of the teaching films, which also explains steps.
"""
import argparse
import functools
import json
import math
import os
import pathlib
import re
import tempfile

import films
from films import BLUE, card, come, smooth, text

HERE = pathlib.Path(__file__).resolve().parent
GROUND = 490
RED, YELLOW, GREEN, SKY, PURPLE = "#F43F54", "#FFD83D", "#5CDB5C", "#3DB9FF", "#B08CFF"


@functools.cache
def drawing(name):
    """Its ids are made its own, because many pictures use the same ones."""
    svg = next(path for folder in (films.ART, films.ART / "junior") if (path := folder / f"{name}.svg").exists()).read_text()
    view_box, body = re.search(r'<svg[^>]*viewBox="([^"]+)"[^>]*>(.*)</svg>', svg, re.S).groups()
    return view_box, re.sub(r'(\bid="|href="#|url\(#)', rf"\g<1>{name.replace('/', '-')}-", body)


def stand(name, x, feet, height, grown=1, hop=0):
    """A picture on its feet. It pops up while grown goes from 0 to 1, and hops twice while hop does."""
    view_box, body = drawing(name)
    *_, wide, high = map(float, view_box.split())
    height *= max(1 + 2.7 * (grown - 1) ** 3 + 1.7 * (grown - 1) ** 2, 0.001)
    width, top = height * wide / high, feet - height - 26 * abs(math.sin(2 * math.pi * hop))
    return f'<svg x="{x - width / 2:.1f}" y="{top:.1f}" width="{width:.2f}" height="{height:.2f}" viewBox="{view_box}">{body}</svg>'


def block(shape, colour, *place, **movement):
    shade = "#" + "".join(f"{round(int(colour[at:at + 2], 16) * 0.78):02X}" for at in (1, 3, 5))
    return stand(f"build/shape-{shape}", *place, **movement).replace("#F4F4F4", colour).replace("#BEBEBE", shade)


def scenery(theme):
    return stand(f"combination/background-{theme}", films.WIDTH / 2, films.HEIGHT, films.HEIGHT)


def in_turn(moved, index, count):
    """The share of a step's movement that falls to one of several things."""
    return min(max((moved * (count + 1) - index) / 2, 0), 1)


def kelmo(x, height, is_happy, hop=0):
    return stand("elements/main-character" + "-happy" * is_happy, x, GROUND, height, hop=hop)


def welcome(step, moved):
    frame = scenery("tutorial") + stand("elements/portal-open", 485, 350, 320, come(step, moved, 4))
    for index, (name, *place) in enumerate((("tree", 830, 400, 310), ("hut", 130, 400, 220), ("dog-happy", 115, 515, 150),
                                            ("hedgehog-happy", 850, 515, 100))):
        frame += stand(f"elements/{name}", *place, in_turn(come(step, moved, 2), index, 4))
    frame += kelmo(325 - 490 * (1 - smooth(come(step, moved, 1))), 270, step == 4, moved * (step in (1, 4)))
    look = "mivo-area-maker" if step >= 3 else "mivo"
    return frame + stand(f"elements/{look}", 650, GROUND + 10, 230, come(step, moved, 3 if step >= 3 else 0))


def counting_to_five(step, moved):
    frame = scenery("autumn")
    for index in range(5):
        x, fallen = 310 + 136 * index, come(step, moved, index + 1)
        feet = 460 * min(fallen / 0.5, 1) ** 2 - 10
        frame += stand("combination/ingredients/apple", x, feet, 130, hop=in_turn(moved, index, 5) / 2 * (step == 6))
        frame += card(x, 230, 108, 108, text(0, 0, index + 1, 88, BLUE), max(2 * fallen - 1, 0))
    return frame + stand("elements/hedgehog" + "-happy" * (step == 6), 125, GROUND, 140, hop=moved * (step in (0, 6)))


def shapes(step, moved):
    """Each shape comes, and then a thing that has it; at last they make a house together."""
    cast = (("circle", YELLOW, "elements/beach-ball"), ("square", SKY, "elements/ice-cube"),
            ("triangle", RED, "elements/winter-tree"), ("star", PURPLE, "scatter/starfish"))
    frame = scenery("beach") + kelmo(130, 270, step in (0, 9), moved * (step in (0, 9)))
    if step in (0, 9):
        house = (800, 505, 140), (560, 505, 240), (560, 322, 280), (350, 510, 120)
        for index, ((shape, colour, _), at_last) in enumerate(zip(cast, house)):
            frame += block(shape, colour, *(at_last if step else (350 + 165 * index, 430, 160)), in_turn(moved, index, 4))
        return frame
    shape, colour, thing = cast[(step - 1) // 2]
    frame += card(420, 260, 290, 290, block(shape, colour, 0, 125, 250), moved if step % 2 else 1)
    backing = '<rect x="-130" y="-130" width="260" height="260" rx="18" fill="#89BBEA"/>'
    return frame + card(760, 260, 290, 290, backing + stand(thing, 0, 100, 200), 0 if step % 2 else moved)


def colours(step, moved):
    """Every colour adds its band to a rainbow."""
    fruit = "combination/ingredients/"
    cast = ((RED, fruit + "strawberry", "things/car"), (YELLOW, fruit + "banana", "things/sun"),
            (GREEN, "elements/leaf", "combination/characters/frog-happy"), (SKY, "things/bird", "things/shoe"),
            (PURPLE, fruit + "grapes", "things/umbrella"))
    frame = scenery("tutorial")
    for index, (colour, *_) in enumerate(cast):
        radius = 370 - 36 * index
        drawn = math.pi * radius * smooth(come(step, moved, index + 1))
        frame += (f'<path d="M{480 - radius} 410a{radius} {radius} 0 0 1 {2 * radius} 0" fill="none" stroke="{colour}" '
                  f'stroke-width="37" stroke-dasharray="{drawn:.1f} 2000"/>')
    frame += stand("scatter/cloud", 175, 465, 125) + stand("scatter/cloud", 785, 465, 125)
    if step in (0, 6):
        return frame + kelmo(480, 250, True, moved)
    for index, thing in enumerate(cast[step - 1][1:]):
        frame += card(385 + 190 * index, 405, 176, 176, stand(thing, 0, 70, 140), in_turn(moved, index, 2))
    return frame


FILMS = {"welcome": welcome, "counting-to-five": counting_to_five, "shapes": shapes, "colours": colours}


def main():
    argparse.ArgumentParser(description=__doc__).parse_args()
    out = films.ART / "films"
    films.FILMS.update(FILMS)
    with tempfile.TemporaryDirectory() as temporary:
        folder = pathlib.Path(temporary)
        settings = folder / "fonts.conf"
        settings.write_text(f"<fontconfig><dir>{films.FONTS}</dir><cachedir>{folder}</cachedir></fontconfig>")
        os.environ["FONTCONFIG_FILE"] = str(settings)
        for name, script in json.loads((HERE / "junior_films.json").read_text(encoding="utf-8")).items():
            films.record(name, script, out, folder)
            last_frame = films.render(FILMS[name](len(script["nl"]) - 1, 1))
            films.ffmpeg("-i", "-", "-vf", "scale=640:360", out / f"{name}.png", data=last_frame)


if __name__ == "__main__":
    main()
