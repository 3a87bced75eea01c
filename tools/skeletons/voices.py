#!/usr/bin/env python3
"""Makes the audio sprite of every boss, assets/art/skeletons/NAME-voice.ogg and .json, from its three sounds.

    voices.py SOUNDS    the folder that synth.py writes, with boss/NAME/taunt.ogg and so on

Needs oggdec and oggenc.
"""
import json
import subprocess
import sys
import tempfile
import wave
from pathlib import Path

from player import BUILT

PAUSE = .2  # seconds between two sounds, so that compression smears none into the next


def decoded(path):
    with tempfile.NamedTemporaryFile(suffix=".wav") as plain:
        subprocess.run(["oggdec", "--quiet", "--output", plain.name, path], check=True)
        with wave.open(plain.name) as sound:
            return sound.getparams(), sound.readframes(sound.getnframes())


def join(folder):
    samples, sprite = b"", []
    for path in sorted(folder.glob("*.ogg")):
        form, sound = decoded(path)
        frame = form.nchannels * form.sampwidth
        start, length = (round(1000 * len(part) / frame / form.framerate) for part in (samples, sound))
        # The app reads "end" as the length of the sound.
        sprite.append({"eventname": f"sfx://boss/{folder.name}/{path.stem}", "time": {"start": start, "end": length}})
        samples += sound + bytes(frame * round(PAUSE * form.framerate))
    subprocess.run(["oggenc", "--quiet", "--raw", f"--raw-chan={form.nchannels}", f"--raw-rate={form.framerate}",
                    "--serial=1", "--output", BUILT / f"{folder.name}-voice.ogg", "-"], input=samples, check=True)
    (BUILT / f"{folder.name}-voice.json").write_text(json.dumps({"sprite": sprite}) + "\n")


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    for each in sorted(Path(sys.argv[1], "boss").iterdir()):
        join(each)
