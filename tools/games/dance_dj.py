"""The dance DJ. The camera never tilts, so the booth is built like a toy theatre: the deck leans towards the child.
The sleeves stand in the plane z = 0, the booth behind it."""
import random

import numpy as np

import props
from glb import Node, collider
from props import BLUE, CORAL, CREAM, LEMON, LILAC, NAVY, ORANGE, PARTY, PINK, RED, TEAL, VIOLET, WHITE
from shapes import arc_points, around, ball, blend, box, curve, disc, flat, hoop, join, lathe, puck, rod, rounded, sheet, star, tube

FLOOR = -1.55
RECORD, RECORD_SCALE = 0.201, 2.8
SLEEVES = [CORAL, BLUE, '#B58BF0', PINK]


def stroke(points, width, colour):
    return tube([(*point, 0) for point in points], width, colour, 6).sized(1, 1, 0.2)


def record(name, vinyl, shine, mark):
    """Lies in the plane z = 0, the same on both sides."""
    layers = [
        hoop(0.4, 1, vinyl, 32), *[hoop(0.5, 0.93, shine, 4, (a, a + 36)) for a in (105, 285)],
        join(hoop(radius, radius + 0.014, shine, 32) for radius in (0.62, 0.78, 0.93)), mark
    ]
    side = join(layer.at(0, 0, -0.02 - 0.004 * i) for i, layer in enumerate(layers))
    edge = lathe([(1, -0.02), (1, 0.02)], shine, 32).turned(pitch=90)
    return Node(name, bright=(side + side.turned(yaw=180) + edge).sized(RECORD))


def records():
    def label(colour, *marks):
        return join([disc(0.44, colour, 20), *[mark.at(0, 0, -0.01) for mark in marks]])

    check = stroke([(-0.22, 0), (-0.06, -0.17)], 0.065, WHITE) + stroke([(-0.06, -0.17), (0.23, 0.17)], 0.065, WHITE)
    cross = stroke([(-0.16, -0.16), (0.16, 0.16)], 0.06, WHITE).paired()
    return [
        record('record-base', '#231A45', '#4B3F86', label(LEMON, flat(star(0.3, blunt=4), ORANGE))),
        record('record-correct', '#22A84F', '#4FCB6B', label('#008839', check,
                                                             check.sized(0.95).at(0, 0.68),
                                                             check.sized(0.95).at(0, -0.68))),
        record('record-incorrect', '#77719A', '#8F8AB0', label('#E0483E', cross))
    ]


def sleeve(number):
    """The record's place holds its mesh, at RECORD_SCALE; it is tapped through the sleeve too."""
    colour = SLEEVES[number]
    face = Node(f'sleeve-picture-{number}', picture=flat(rounded(1.04, 1.04, 0.1), WHITE), picture_size=(1.04, 1.04), at=(0, 0.02, -0.085))
    return Node(
        f'sleeve-{number}', box(1.28, 1.28, 0.14, 0.07, colour), face,
        Node(f'sleeve-text-{number}', at=(0, 0.02, -0.09), extras={'text': [0.98, 0.98]}),
        Node(f'record-place-{number}', at=(0, 0.52, 0), size=RECORD_SCALE,
             extras={'tap': {
                 'box': [0.5, 0.64, 0.08],
                 'centre': [0, -0.11, 0]
             }}), bright=flat(rounded(1.1, 1.1, 0.12), WHITE).at(0, 0.02, -0.075))


def deck():
    case = box(1.95, 0.3, 1.5, 0.13, CORAL, 3).at(0, -0.15) + box(1.8, 0.06, 1.35, 0.03, CREAM, 1)
    knobs = join(puck(0.065, 0.09, colour, 10).at(x, 0.03, -0.54) for x, colour in ((-0.76, TEAL), (-0.59, RED)))
    dots = around(props.spot(0.018, WHITE, 6).at(0.595, 0.072), 18)
    platter = puck(0.635, 0.07, VIOLET, 32, 0.02) + props.spot(0.55, '#443198', 32).at(0, 0.072) + props.spot(0.2, LILAC, 16).at(
        0, 0.076) + dots + puck(0.025, 0.15, WHITE, 6)
    arm = (puck(0.12, 0.16, TEAL, 12) + tube(curve([(0, 0.19, -0.16), (0, 0.19, 0.3), (0, 0.19, 0.55),
                                                    (-0.07, 0.18, 0.74)], 6), 0.028, '#8FA6C9') + ball(0.07, NAVY, 8).at(0, 0.19, -0.15)
           + box(0.12, 0.08, 0.2, 0.035, RED, 1).turned(yaw=-25).at(-0.09, 0.17, 0.78))
    return Node('deck', case + knobs, Node('turntable', platter, at=(0.2, 0.03, 0)),
                Node('arm', arm, at=(-0.7, 0.03, 0.45), turn=(0, 180, 0)), Node('end-target', at=(0.2, 0.9, 0), turn=(90, 0, 0)),
                Node('end-target-down', at=(0.2, 0.13, 0), turn=(90, 0, 0)), at=(-0.85, -0.72, 1.2), turn=(-52, 0, 0))


def cone(radius, colour):
    profile = [(1, 0), (0.97, 0.12), (0.84, 0.14), (0.78, 0.06), (0.36, 0.01), (0.3, 0.12), (0.16, 0.2), (0, 0.22)]
    return lathe(profile, [WHITE] * 3 + ['#231A45'] + [colour] * 3, 18).turned(pitch=-90).sized(radius)


def speaker(side, x):
    return Node(
        f'speaker-{side}', Node(f'speaker-bottom-{side}',
                                box(1.4, 1.5, 0.9, 0.18, TEAL, 3).at(0, 0.75) + cone(0.56, RED).at(0, 0.75, -0.45)),
        Node(f'speaker-top-{side}',
             box(1.05, 1, 0.8, 0.16, PINK, 3).at(0, 0.5) + cone(0.37, LEMON).at(0, 0.5, -0.4), at=(0, 1.55, 0)), at=(x, FLOOR, 2.6),
        turn=(0, np.sign(x) * 8, 0))


def replay_speaker():
    """A quarter of its size, so that the cap's way down, 0.024, shows."""
    waves = join(hoop(radius, radius + 0.045, WHITE, 6, (-42, 42)) for radius in (0.12, 0.22))
    horn = flat([(-0.1, -0.07), (0.04, -0.19), (0.04, 0.19), (-0.1, 0.07)], WHITE) + flat(rounded(0.16, 0.16, 0.03, 1), WHITE).at(-0.14)
    body = box(0.66, 0.56, 0.4, 0.14, '#09A5B2', 3).at(0, 0.28)
    return Node('replay-speaker', body.sized(0.25),
                Node('replay-button',
                     puck(0.2, 0.16, LEMON, 14).at(0, 0.53).sized(0.25), extras=collider(0.2, 0.22, 0.1, (0, 0.09, 0))),
                bright=(horn + waves).sized(0.85).at(-0.02, 0.28, -0.205).sized(0.25), at=(0.42, FLOOR - 0.1, 0.65), size=4)


def disco_ball():
    chance = random.Random(4)
    tones = [WHITE, '#E7E7FF', LILAC, '#AEACF9', '#C9F8FA', '#FFBCDA', WHITE, '#8FD9F5']
    tiles = join(
        lathe(arc_points(0.5, low, low + 18, 1), chance.choice(tones), 1, (a, a + 20)) for low in range(-90, 90, 18)
        for a in range(0, 360, 20))
    return Node('disco-ball',
                tiles.faceted() + puck(0.08, 0.08, VIOLET, 8).at(0, 0.48) + rod((0, 0.5, 0), (0, 4.5, 0), 0.015, LILAC, sides=4),
                at=(0, 1.65, 2.2))


def note(colour):
    head = disc(0.16, colour, 12).sized(1.2, 0.9, 1).turned(roll=20) + flat(rounded(0.07, 0.6, 0.03, 1), colour).at(0.145, 0.3)
    return head + head.at(0.45, 0.1) + flat([(0.11, 0.48), (0.63, 0.58), (0.63, 0.74), (0.11, 0.64)], colour)


def room():
    """Rings of colour round the booth on the back wall; the stage; below it the dark wall before which the sleeves rise."""
    edges = [0, 1.5, 2.2, 2.9, 3.7, 4.7, 6, 7.6, 9.6, 20]
    tones = ['#FFB0C8', '#F587BE', '#D06FD0', '#9F5BD8', '#7A4FC9', '#5F3FB4', '#4A32A0', '#3A2A8C', '#2D2278']
    wall = join(hoop(inner, outer, tone, 40, (-25, 205)) for inner, outer, tone in zip(edges, edges[1:], tones)).at(0, -1.3, 5)
    bulbs = join(disc(0.07, '#FFE9A8', 8).at(x, y - 1.3, 4.95) for x, y in arc_points(3.3, 0, 180, 20) + arc_points(6.8, 0, 180, 34))
    chance = random.Random(3)
    glints = join(
        props.sparkle(chance.uniform(0.1, 0.22), '#F6CBFF').at(x, y - 1.3, 4.95) for radius in (4.2, 5.4, 8.4)
        for x, y in arc_points(radius, 8, 172, 9))
    stage = box(40, 0.3, 4.4, 0.12, LILAC).at(0, FLOOR - 0.25, 2.6)
    lamps = join(disc(0.055, PARTY[i % 6], 8).at(x, FLOOR - 0.25, 0.39) for i, x in enumerate(np.arange(-13.32, 13.4, 0.36)))
    front = sheet([[(x, y, 0.6) for x in (-20, 20)] for y in (-9, -4.5, FLOOR - 0.3)], WHITE).faded({
        -9: '#5B43C7',
        -4.5: '#7460EA',
        -1.8: '#6A52D8'
    })
    bars = join(
        flat(rounded(0.42, 0.16, 0.05, 2), '#8673F0').at(0.54 * i, -6 + 0.24 * j, 0.55) for i in range(-24, 25)
        for j in range(2, int(9 + 4 * np.sin((i + 14) * 1.9) + 2 * np.sin((i + 14) * 0.7))))
    stand = box(1.6, 0.75, 0.7, 0.12, VIOLET).at(-0.85, FLOOR + 0.25, 1.35)
    podium = lathe([(0.66, -0.1), (0.66, 0.1), (0.62, 0.16), (0.62, 0.3), (0.56, 0.36), (0, 0.36)], [RED, RED, WHITE, WHITE, WHITE],
                   24).at(1.15, FLOOR, 1.7)
    notes = [
        Node(f'note-{i}', bright=note(colour).turned(roll=lean).sized(size), at=(x, y, 4.5))
        for i, (x, y, lean, size, colour) in enumerate(((-1.9, 1.5, 14, 0.8, '#6CEDFB'), (1.5, 1.8, -12, 0.7, LEMON),
                                                        (-5.4, 1.2, -8, 1.2, LEMON), (5, 1, 10, 1.2, '#6CEDFB')))
    ]
    return Node('room', stage + stand + podium, *notes, bright=join([bars, lamps, front, bulbs, glints, wall]))


def light_beam(length, width, colour):
    """Shines down from its origin."""
    rows = [[(side * half, y, 0) for side in (-1, 1)] for half, y in ((width / 2, -length), (0.06, 0))]
    return sheet(rows, WHITE).faded({-length: colour + '00', 0: colour + 'B0'})


def spotlight():
    """Shines from the top left on a sleeve at its origin; mirrored, from the top right."""
    def band(*outlines):
        return sheet([[(*p, 0) for p in outline + outline[:1]] for outline in outlines], WHITE)

    def fading(x, y, z):
        return blend(np.hypot(max(abs(x) - 0.53, 0), max(abs(y) - 0.53, 0)), {0.18: '#FFF6D8C0', 0.5: '#FFF6D800'})

    frame = rounded(1.42, 1.42, 0.18)
    glow = band(rounded(2.1, 2.1, 0.52), frame).tinted(fading)
    ray = sheet([[(-0.7, -0.6, 0), (0.6, 0.7, 0)], [(-2.7, 2.5, 0), (-2.1, 3.1, 0)]], WHITE).faded({0.7: '#FFFBEA70', 2.5: '#FFFBEA00'})
    return Node('spotlight', glow=(ray + glow).at(0, 0, 0.3) + band(frame, rounded(1.26, 1.26, 0.08)).painted(props.GOLD))


def nodes():
    beams = join(
        light_beam(8.5, 2.4, colour).turned(roll=lean).at(x, 5.9)
        for x, lean, colour in ((-2.6, 17, '#6CEDFB'), (2.6, -10, '#FFF6D8'), (-6, 18, '#FFBCDA'), (6, -18, '#7BE08F')))
    booth = Node('booth', deck(), replay_speaker(), disco_ball(), speaker('left', -2.6), speaker('right', 2.6), room(),
                 Node('dancer', at=(1.15, FLOOR + 0.36, 1.7), turn=(0, 192, 0), size=1.55),
                 Node('ceiling-spotlights', glow=beams, at=(0, 0, 3.6)))
    return [booth, *map(sleeve, range(4)), *records(), spotlight()]
