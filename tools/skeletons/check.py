#!/usr/bin/env python3
"""Finds animations that the app asks for in vain, jumps where one follows another, and sounds without a voice."""
import json
import sys

from player import BUILT, bones_at

BOSS = ["Hide", "EntryDrop Idle Idle", "Happy Idle", "Taunt Idle", "Poke Idle", "EntryDrop Sad Sad",
        "Sad Idle", "Idle ExitJump"]
# For the skeletons that match a pattern: animations as the app plays them one after the other.
CHAINS = {
    "Monster00?": BOSS, "Guide": BOSS, "default-monster": BOSS,
    "bar-icon": ["Poked Idle Idle", "Bite1 Bite1", "Chew Chew Idle"],
    "nasty-*": ["Appear-Fart", "Appear-Sneeze", "Appear-Burp"],
    "awning": ["Entry"],
    "fill-blanks": ["Onboarding"],
    "reel-eye": ["1 2 3 4 5 6 1"],
    "speech-kelmo": [*(f"stt_Listening_Entry{n} stt_Listening stt_Listening stt_HideButton stt_Looking-At-Input"
                       for n in (1, 2, 3)),
                     "stt_Looking-At-Input stt_Correct", "stt_Looking-At-Input stt_False",
                     "stt_Arms-In-Side stt_ShowButton", "Onboarding",
                     "EndQ_Entry EndQ_Buttbounce EndQ_Cartwheelglee EndQ_Dance EndQ_Handstand EndQ_High EndQ_Njeng "
                     "EndQ_Salto EndQ_Buttbounce"],
    "splash-winner": ["SmirkCarryWinJumpMirMOT", "SmirkCarry2LoopHappyEntryMOT SmirkDanceCycle SmirkDanceCycle"],
    "splash-loser": ["ShuffleEntryAnimation Shuffle2LoopDodge LoopDodge LoopDodge", "Balloonhit LoopDodge"],
}
BODY = ("all", "body", "head", "face", "arm-left", "arm-right")
ALLOWED = (.03, .03, .03, .03, 2, 2)  # for each number of a matrix


def faults(path, chains):
    data = json.loads(path.read_text())
    animations = data["animations"]
    for chain in map(str.split, chains):
        missing = [name for name in chain if name not in animations]
        yield from (f"no animation {name}" for name in missing)
        for first, second in [] if missing else zip(chain, chain[1:]):
            end = bones_at(data, animations[first], animations[first]["length"])
            start = bones_at(data, animations[second], 0)
            for bone in set(BODY) & set(end):
                if any(abs(a - b) > allowed for a, b, allowed in zip(end[bone], start[bone], ALLOWED)):
                    yield f"{bone} jumps from {first} to {second}"
    voice = path.with_name(f"{path.stem}-voice.json")
    voiced = [sound["eventname"] for sound in json.loads(voice.read_text())["sprite"]] if voice.exists() else []
    yield from (f"no voice for {event}" for event in data["events"]
                if event.startswith("sfx://boss/") and event not in voiced)


if __name__ == "__main__":
    found = [f"{path.stem}: {fault}" for pattern, chains in CHAINS.items()
             for path in sorted(BUILT.glob(f"{pattern}.atlas"))
             for fault in faults(path.with_suffix(".json"), chains)]
    print("\n".join(found) or "no faults")
    sys.exit(bool(found))
