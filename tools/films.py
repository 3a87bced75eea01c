#!/usr/bin/env python3
"""Makes the teaching films, one for each name and language in films.json.

    films.py [NAME ...]     writes assets/art/films/NAME-LANGUAGE.mp4; all of them when no name is given

A film is a row of steps, one for each spoken line. Its function below draws one frame from the number of the step and
how far that step's movement has come (0 to 1). The pictures hold no words, so all languages share them.
Needs rsvg-convert, espeak-ng and ffmpeg.
"""
import argparse
import functools
import json
import math
import os
import pathlib
import re
import subprocess
import tempfile
import wave

WIDTH, HEIGHT, FRAMES_A_SECOND = 960, 540, 25
MOVE_SECONDS, PAUSE_SECONDS = 1.2, 0.8
SILENT_SECONDS = 0.5  # at the start, which speakers without a cable swallow while they wake up
INK, RED, BLUE = "#002847", "#F4456B", "#047AC6"
ROOT = pathlib.Path(__file__).resolve().parent.parent
ART, FONTS = ROOT / "assets/art", ROOT / "assets/fonts"


# ---- drawing -------------------------------------------------------------------------------------------------------
@functools.cache
def read_picture(name):
    path = ART / f"{name}.svg"
    view_box, body = re.fullmatch(r'<svg[^>]*viewBox="([^"]+)"[^>]*>(.*)</svg>\s*', path.read_text(), re.S).groups()
    return view_box, body


def picture(name, x, y, size):
    view_box, body = read_picture(name)
    return f'<svg x="{x:.1f}" y="{y:.1f}" width="{size}" height="{size}" viewBox="{view_box}">{body}</svg>'


def text(x, y, words, size, colour=INK):
    return (f'<text x="{x:.1f}" y="{y + size * 0.32:.1f}" font-family="\'Baloo 2\'" font-weight="700" '
            f'font-size="{size}" fill="{colour}" text-anchor="middle">{words}</text>')


def card(x, y, width, height, content, grown=1):
    """A white card around x, y that pops up while grown goes from 0 to 1; content is drawn around 0, 0."""
    scale = 1 + 2.7 * (grown - 1) ** 3 + 1.7 * (grown - 1) ** 2
    shape = f'x="{-width / 2}" width="{width}" height="{height}" rx="28"'
    return (f'<g transform="translate({x} {y}) scale({max(scale, 0.001):.3f})">'
            f'<rect {shape} y="{7 - height / 2}" fill="#0B2545" opacity=".14"/>'
            f'<rect {shape} y="{-height / 2}" fill="#fff"/>{content}</g>')


def fraction(x, top, bottom):
    bar = f'<rect x="{x - 30}" y="-4" width="60" height="8" rx="4" fill="{INK}"/>'
    return text(x, -38, top, 72) + bar + text(x, 42, bottom, 72)


def come(step, moved, wanted):
    """How far the movement of step `wanted` has come: 0 before it, 1 after it."""
    return min(max(step + moved - wanted, 0), 1)


def smooth(part):
    return part * part * (3 - 2 * part)


# ---- the films -----------------------------------------------------------------------------------------------------
def counting(step, moved):
    frame = picture("backgrounds/meadow", 0, -250, WIDTH)
    frame += '<path d="M150 540C130 380 400 356 960 366V540Z" fill="#58C3F0" stroke="#2FA3DC" stroke-width="10"/>'
    frame += picture("kelmo/cheers" if step == 7 else "kelmo/hello", -14, 200, 280)
    swims_in, is_counted = (1, 2, 3, 4, 4), (1, 2, 3, 5, 6)
    for index in range(5):
        first_three = index < 3
        place = 216 + index * 140 + (0 if first_three else 30)
        x = place + (1 - smooth(come(step, moved, swims_in[index]))) * 800
        frame += picture("bubbles/duck-plain" if first_three else "bubbles/duck-cap", x, 340, 144)
        number = text(0, 0, index + 1, 72, BLUE if first_three else RED)
        frame += card(place + 68, 292, 92, 92, number, come(step, moved, is_counted[index]))
    total = text(-150, 0, 3, 110, BLUE) + text(-78, 0, "+", 110) + text(-6, 0, 2, 110, RED) + text(112, 0, "= 5", 110)
    return frame + card(580, 130, 440, 150, total, come(step, moved, 7))


def clock(step, moved):
    def hand(degrees, length, width, colour, lit):
        line = f'<path d="M0 14V{-length}" transform="rotate({degrees:.1f})" stroke-linecap="round"'
        light = f'{line} stroke="#FFC73B" stroke-width="{width + 24}" opacity="{0.6 * lit:.2f}"/>'
        return f'{light}{line} stroke="{colour}" stroke-width="{width}"/>'

    minutes = 30 * (smooth(come(step, moved, 2)) + smooth(come(step, moved, 4)))
    passed = (f'<circle r="96" fill="none" stroke="#D9ECFE" stroke-width="192" transform="rotate(-90)" '
              f'stroke-dasharray="{minutes / 60 * 2 * math.pi * 96:.1f} 999"/>')
    face = '<circle cy="10" r="232" fill="#D9523F"/><circle r="232" fill="#FF7F66"/><circle r="204" fill="#fff"/>'
    face += passed
    for hour in range(1, 13):
        face += text(166 * math.sin(hour * math.pi / 6), -166 * math.cos(hour * math.pi / 6), hour, 50)
    face += hand(minutes * 6, 132, 14, BLUE, moved * (step in (1, 2, 4)))
    face += hand(90 + minutes / 2, 88, 22, RED, moved * (step in (0, 3)))
    frame = picture("backgrounds/sea", 0, -380, WIDTH) + picture("kelmo/points", 610, 216, 320)
    frame += f'<g transform="translate(310 264)">{face}<circle r="17" fill="{INK}"/></g>'
    time = {1: "3:00", 3: "3:30", 5: "4:00"}.get(step)
    return frame + (card(760, 120, 280, 140, text(0, 0, time, 104), moved) if time else "")


def fractions(step, moved):
    quarter = ('<path d="M0 0V-170A170 170 0 0 1 170 0Z" fill="#EDBB8A"/>'
               '<path d="M0 0V-154A154 154 0 0 1 154 0Z" fill="#FF9EC7"/>'
               '<path d="M34-126A130 130 0 0 1 126-34" fill="none" stroke="#FFF1E0" stroke-width="26" '
               'stroke-linecap="round" stroke-dasharray="0 33.8"/>'
               '<circle cx="58" cy="-58" r="21" fill="#C22A4E"/><circle cx="52" cy="-65" r="6" fill="#fff"/>')
    closed = 1 - smooth(come(step, moved, 5))
    gap_x, gap_y = 8 * come(step, moved, 1) - 0.4, 8 * come(step, moved, 2) * closed - 0.4
    frame = picture("backgrounds/space", 0, -330, WIDTH)
    frame += '<circle cx="270" cy="280" r="216" fill="#AEACF9"/><circle cx="270" cy="270" r="216" fill="#fff"/>'
    frame += picture("kelmo/cheers" if step == 5 else "kelmo/hello", 470, 240, 290)
    frame += picture("mivo/hello", 730, 320, 180)
    taken = {0: (3, 600, 258), 1: (4, 290, 176)}  # quarter: in which step it leaves the plate, and where it goes
    for index, (right, down) in enumerate(((1, -1), (1, 1), (-1, 1), (-1, -1))):
        when, to_x, to_y = taken.get(index, (99, 0, 0))
        gone = smooth(come(step, moved, when))
        x, y = 270 + right * gap_x + gone * to_x, 270 + down * gap_y + gone * to_y
        place = f"translate({x:.1f} {y:.1f}) rotate({index * 90}) scale({1 - gone * 0.6:.3f})"
        frame += f'<g transform="{place}">{quarter}</g>'
    written = (text(0, 0, 1, 130), fraction(0, 1, 2), fraction(0, 1, 4), fraction(0, 3, 4), fraction(0, 2, 4),
               fraction(-90, 2, 4) + text(0, 0, "=", 90) + fraction(90, 1, 2))
    return frame + card(720, 130, 320 if step == 5 else 170, 190, written[step], moved)


FILMS = {"counting": counting, "clock": clock, "fractions": fractions}


# ---- recording -----------------------------------------------------------------------------------------------------
def speak(line, language, folder):
    """The spoken line as 16-bit samples, and how many of them make a second."""
    path = str(folder / "line.wav")
    subprocess.run(["espeak-ng", "-v", f"{language}+f2", "-s", "125", "-a", "80", "-w", path, line], check=True)
    with wave.open(path) as sound:
        return sound.readframes(sound.getnframes()), sound.getframerate()


def ffmpeg(*arguments, data=None):
    subprocess.run(["ffmpeg", "-y", "-loglevel", "error", *map(str, arguments)], input=data, check=True)


@functools.lru_cache(maxsize=1)  # most frames equal the one before
def render(frame):
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}">{frame}</svg>'
    return subprocess.check_output(["rsvg-convert", "-b", "white"], input=svg.encode())


def record(name, script, out, folder):
    spoken = {language: [speak(line, language, folder) for line in lines] for language, lines in script.items()}
    for lines in spoken.values():
        samples, rate = lines[0]
        lines[0] = bytes(2 * round(SILENT_SECONDS * rate)) + samples, rate
    longest = [max(len(samples) / 2 / rate for samples, rate in line) for line in zip(*spoken.values())]
    lengths = [round((max(seconds, MOVE_SECONDS) + PAUSE_SECONDS) * FRAMES_A_SECOND) for seconds in longest]
    frames = b"".join(render(FILMS[name](step, min(frame / FRAMES_A_SECOND / MOVE_SECONDS, 1)))
                      for step, length in enumerate(lengths) for frame in range(length))
    silent = folder / "silent.mp4"
    ffmpeg("-f", "image2pipe", "-framerate", FRAMES_A_SECOND, "-i", "-", "-c:v", "libx264", "-threads", 2, "-crf", 30,
           "-preset", "slow", "-tune", "animation", "-g", 10 * FRAMES_A_SECOND, "-pix_fmt", "yuv420p",
           silent, data=frames)
    for language, lines in spoken.items():
        rate = lines[0][1]
        voice = b"".join(samples.ljust(2 * (length * rate // FRAMES_A_SECOND), b"\0")
                         for (samples, _), length in zip(lines, lengths))
        ffmpeg("-i", silent, "-f", "s16le", "-ar", rate, "-i", "-", "-c:v", "copy", "-c:a", "aac", "-b:a", "26k",
               "-movflags", "+faststart", "-fflags", "+bitexact", out / f"{name}-{language}.mp4", data=voice)


def main():
    scripts = json.loads(pathlib.Path(__file__).with_suffix(".json").read_text(encoding="utf-8"))
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("names", metavar="NAME", nargs="*", help=", ".join(scripts))
    names = parser.parse_args().names
    if set(names) - set(scripts):
        parser.error(f"there are {', '.join(scripts)}")
    with tempfile.TemporaryDirectory() as temporary:
        folder = pathlib.Path(temporary)
        settings = folder / "fonts.conf"
        settings.write_text(f"<fontconfig><dir>{FONTS}</dir><cachedir>{folder}</cachedir></fontconfig>")
        os.environ["FONTCONFIG_FILE"] = str(settings)
        for name in names or scripts:
            record(name, scripts[name], ART / "films", folder)


if __name__ == "__main__":
    main()
