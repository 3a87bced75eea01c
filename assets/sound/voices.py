#!/usr/bin/env python3
"""Speaks the lines that come with the app: voices.py   (needs espeak-ng and ffmpeg)

voices/monsters-nl.json holds the lines of each mood, and how each letter group sounds and is called; [[...]] are
espeak-ng's phonemes. Each line becomes a clip for each group: voices/monsters/nl/ei/happy-1.ogg.
voices/junior-lines.json holds Mivo's lines, each in all languages: voices/junior/nl/logoutVoiceover.ogg. Likewise
voices/app-lines.json what the rest of the app says by itself.
"""
import json
import re
import shutil
import subprocess
import sys
from pathlib import Path

VOICES = Path(__file__).resolve().parent / 'voices'
MOODS = {'happy': ('-p85', '-s160'), 'sad': ('-p45', '-s130'), 'satisfied': ('-p60', '-s135'), 'disgusted': ('-p55', '-s155')}


def check_phonemes(language, group, letter):
    for phonemes in re.findall(r'\[\[(.+?)]]', letter['sound'] + letter['name']):
        spoken = subprocess.run(['espeak-ng', '-qx', f'-v{language}', f'[[{phonemes}]]'], capture_output=True, text=True).stdout
        if not set(phonemes) - set("'") <= set(spoken):
            sys.exit(f'{language}, {group}: [[{phonemes}]] is spoken as {spoken.strip()}')


def say(voice, manner, line, target):
    wave = subprocess.run(['espeak-ng', f'-v{voice}', *manner, '--stdout', line], capture_output=True, check=True).stdout
    target.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(['ffmpeg', '-v', 'error', '-i', '-', '-c:a', 'libvorbis', '-q:a', '0', '-bitexact', target], input=wave, check=True)


def monsters():
    shutil.rmtree(VOICES / 'monsters', ignore_errors=True)
    for script in sorted(VOICES.glob('monsters-*.json')):
        language, voices = script.stem.split('-')[1], json.loads(script.read_text())
        for group, letter in voices['letters'].items():
            check_phonemes(language, group, letter)
            for mood in MOODS:
                for number, line in enumerate(voices['lines'][mood], 1):
                    say(language, (*MOODS[mood], '-z'), line.format(**letter), VOICES / 'monsters' / language / group / f'{mood}-{number}.ogg')


def lines():  # are spoken as the server speaks
    for script in sorted(VOICES.glob('*-lines.json')):
        folder = VOICES / script.stem.split('-')[0]
        shutil.rmtree(folder, ignore_errors=True)
        for name, languages in json.loads(script.read_text()).items():
            for language, line in languages.items():
                say(f'{language}+f2', ['-s125'], line, folder / language / f'{name}.ogg')


if __name__ == '__main__':
    monsters()
    lines()
