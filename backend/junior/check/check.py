#!/usr/bin/env python3
"""Finds broken references and wrong answers, proves that every world can be completed, and holds play-through.json.

    python3 check.py            one line a mistake; exit code 1 when there is one
    python3 check.py --write    also writes play-through.json anew
"""
import itertools
import json
import random
import re
import sys

from child import PlayfulVisit, Stuck, cells, count_blocks, lies_on, play_through
from replies import BEHAVIOURS, CONTENT, ELEMENTS, HERE, LANGUAGES, ROOT, Server, in_language, on_the_wire, read
from rules import SETTINGS, behaviours, chain, everything_possible, field, inherited, lasts, traits

MOST_AREAS, MOST_PATTERNS, MOST_SAVED_BLOCKS, MOST_SPOTS, MOST_SLOTS, MOST_FILM_BYTES = 10, 5, 21, 12, 9, 400_000
NUMBER_WORDS = {"nl": "één twee drie vier vijf zes zeven acht negen tien".split(),
                "de": "ein(?:e|en)? zwei drei vier fünf sechs sieben acht neun zehn".split(),
                "pl": "jedn\\w+ dwa|dwie trzy cztery pięć sześć siedem osiem dziewięć dziesięć".split()}
# From the stressed vowel on: the last but one in Polish, else the last that is not a mute e.
RHYME = {"nl": r"[aeiou]+[^aeiou]*$", "de": r"[aeiouäöü]+[^aeiouäöü]*(e|el|en|er)?$",
         "pl": r"([aeiouyąę]+[^aeiouyąę]+)?[aeiouyąę]+[^aeiouyąę]*$"}
mistakes = []


def expect(is_so, where, mistake):
    if not is_so:
        mistakes.append(f"{where}: {mistake}")


def names(folder):
    return sorted(path.stem for path in (CONTENT / folder).glob("*.json"))


def walk(value, key=""):
    yield key, value
    for inner_key, inner in (value.items() if isinstance(value, dict) else
                             zip(itertools.repeat(key), value) if isinstance(value, list) else ()):
        yield from walk(inner, inner_key)


def check_media():
    art_folder, film_folder = ROOT / "assets/art", ROOT / "assets/art/films"
    art = {str(path.relative_to(art_folder).with_suffix("")) for path in art_folder.rglob("*.svg")}
    sounds = set(re.findall(r"^[\w/-]+", (ROOT / "assets/sound/names.txt").read_text(), re.M))
    for file in ["start", *(f"{kind}/{name}" for kind in ("worlds", "reactions", "games") for name in names(kind))]:
        for _, value in walk(read(file)):
            if isinstance(value, dict) and value.keys() & set(LANGUAGES):
                expect(value.keys() == set(LANGUAGES), file, f"a language is missing in {value}")
            kind, _, name = value.partition(":") if isinstance(value, str) else ("", "", "")
            films = [film_folder / f"{name}-{language}.mp4" for language in LANGUAGES]
            spelled = kind == "say" and re.search(r"\b[^\W\daeiouyáéëóäöüąę]{2,}\b", re.sub(r"\[\[.*?]]", "", name.lower()))
            expect(not spelled, file, f'the voice spells words without a vowel: "{name}"')
            expect(kind != "art" or name in art, file, f"no picture {name}")
            expect(kind != "sound" or name in sounds, file, f"no sound {name}")
            expect(kind != "poster" or (film_folder / f"{name}.png").exists(), file, f"no poster {name}")
            expect(kind != "film" or all(film.exists() and film.stat().st_size < MOST_FILM_BYTES for film in films),
                   file, f"film {name} is missing or too large")
    for key, value in walk(ELEMENTS):
        if isinstance(value, str) and "/" in value and key != "href":
            expect(value in art or value in sounds, "elements", f"no picture or sound {value}")


def check_elements():
    numbers = {"elements": {kind: element["id"] for kind, element in ELEMENTS.items()},
               "behaviours": {name: behaviour["id"] for name, behaviour in BEHAVIOURS.items()}}
    expect(read("numbers") == numbers, "numbers", "they are not those of the app's catalogue")
    for kind, element in ELEMENTS.items():
        expect(chain(kind)[-1] == "BaseElement", kind, "does not descend from BaseElement")
        if "behaviours" not in element:
            continue
        own = behaviours(kind)
        for name in element["fields"].keys() - inherited(element["model"], "fields"):
            expect(False, kind, f"{element['model']} has no field {name}")
        for name in own:
            expect(BEHAVIOURS[name]["needs"] in traits(kind), kind, f"its model cannot {name}")
        for key, value in walk(element):
            if key in ("elementToCreate", "elementToMergeInto", "targetElementId", "particleElementID"):
                expect("behaviours" in ELEMENTS.get(value, {}), kind, f"{value} cannot be made")
            if key in ("listenedToBehaviour", "triggeringBehaviourId"):
                expect(value in own, kind, f"waits for {value}, which it never does")
        expect("Eat" not in own or len(field(kind, "eatables")) == 1, kind, "food must be all that is listed: list one group")
        expect("Attract" not in own or not field(kind, "isInfinite"), kind, "would never let the animals go")
    for name, behaviour in BEHAVIOURS.items():
        expect("needs" not in behaviour or any(name in behaviours(kind) for kind in ELEMENTS), name, "no element has it")


def check_reactions(name, reactions):
    ids = [output["id"] for reaction in reactions for output in reaction["reaction_outputs"]]
    expect(len(ids) == len(set(ids)), name, "two outputs have the same id")
    for reaction in reactions:
        where, behaviour, outputs = f"reaction {reaction['id']}", reaction["behaviour_id"], reaction["reaction_outputs"]
        doers = [kind for kind in ELEMENTS if reaction["source_element_id"] in chain(kind) and behaviour in behaviours(kind)]
        expect(doers or "needs" not in BEHAVIOURS[behaviour], where, f"no such element can {behaviour}")
        for output in outputs:
            is_once = output["repeat_mode"] == "once"
            expect(not is_once or len(outputs) == 1, where, "a played once-output silences the others at the next visit")
            if is_once and output.keys() & {"learning_experience_data", "video_data"}:
                expect(doers and all(map(lasts, doers)), where, "its sphere comes back only beside an element that lasts")
            if game := output.get("learning_experience_data"):
                data = Server("nl").get(game["data_href"]["href"])
                expect(("matches" in data) == (game["feature_type"] == "matching_game"), where, "wrong kind of game")


def check_patterns(where, world):
    areas = [area for area in world["areas"] if "pattern" in area]
    blocks = {block["id"]: block for block in world.get("build_blocks", [])}
    expect(len(world["areas"]) <= MOST_AREAS and len(areas) <= MOST_PATTERNS, where, "too many areas or patterns")
    expect(count_blocks(*areas).keys() == blocks.keys(), where, "blocks and patterns do not use the same ids")
    expect(count_blocks(*areas).total() <= MOST_SAVED_BLOCKS, where, "a full backpack would not be saved")
    for area in areas:
        grid, kind = cells(area["pattern"]), area["element_id"]
        width, height = SETTINGS["minBoundsShapes" if world["build_type"] == "shapes" else "maxBoundsGraphemes"]
        expect(all(0 <= x < width and 0 <= y < height for x, y, _ in grid), where, f"{kind} does not fit the grid")
        for other in areas:
            expect(other is area or not lies_on(other["pattern"], grid), where, f"building {kind} gives {other['element_id']}")
        if world["build_type"] == "graphemes":
            word = "".join(blocks[block]["text"] for _, _, block in sorted(grid))
            expect(area["pattern"]["audio_url"].lower() == f"say:{word.lower()}", where, f"{word} is read out as another word")


def check_combination(where, game, language):
    shelf = {item["id"]: item for item in game["ingredients"] if {"ingredient_id": item["id"]} in game["sources"]}
    for request in game["combination_requests"]:
        asked, orders = request["request_audio_url"], request["ingredients"]
        expect(any(one["id"] == request["character_id"] for one in game["characters"]), where, f"nobody asks {asked}")
        expect(all(order["ingredient_id"] in shelf for order in orders), where, f"not on the shelf: {asked}")
        if game["content_type"] == "Counting":
            amounts = [order["amount"] for order in orders]
            spoken = [amount for word in re.findall(r"\w+", asked)
                      for amount, number in enumerate(NUMBER_WORDS[language], 1) if re.fullmatch(number, word)]
            expect(spoken == amounts and sum(amounts) <= MOST_SLOTS, where, f"{asked} is not {amounts}")
        else:
            def ending(word):
                return re.search(RHYME[language], word.lower().replace("ó", "u"))[0]
            rhymes = [number for number, item in shelf.items() if ending(item["name"]) == ending(request["request_text"])]
            expect(rhymes == [orders[0]["ingredient_id"]], where, f"{request['request_text']} needs exactly one rhyme")


def check_matching(where, game):
    items = {item["id"]: item for item in game["matching_items"]}
    groups = [match["items"] for match in game["matches"]]
    expect(sorted(number for group in groups for number in set(group)) == sorted(items), where, "each item belongs to one group")
    expect(all(len(group) > 1 for group in groups), where, "a group of one is never found")
    expect(sum(len(match["items"]) * match["match_count"] for match in game["matches"]) <= MOST_SPOTS, where, "too many spots")
    expect(game["matching_logic"] != "memory" or not any("text" in item for item in items.values()), where, "texts show face down")


def prove_goals(href, visit):
    """Whatever a child discovered earlier, what the voice asks in an area is enough for its goal, and can be done again."""
    kinds, before, goal, told = set(), set(), 0, []
    for area in read(href[1:])["areas"][1:]:
        where, kind = f"{href} area {area['id']}", area["element_id"]
        expect("pattern" in area or lasts(kind), where, f"{kind} can be used up, and cannot be built again")
        kinds, possible = everything_possible(visit.reactions, kinds | {kind})
        if any("pattern" in earlier for earlier in visit.placed if earlier["id"] <= area["id"]):
            possible.add(("MainCharacter", "CreateElement"))
        new = visit.tried_in[area["id"]] - before
        expect(len(new) >= area["discoveries"] > 0, where, f"the voice leads to {len(new)} new discoveries: {sorted(new)}")
        goal, before = goal + area["discoveries"], possible
        expect(len(possible) >= goal, where, f"{goal} points are asked, {len(possible)} exist")
        told.append(f"{kind} {goal}/{len(possible)}")
    print(f"{href:17}", ", ".join(told))


def let_play(href):
    """Nor does any order of play lead to a task that cannot be done."""
    for seed in range(50):
        try:
            PlayfulVisit(Server(LANGUAGES[0]), href, random.Random(seed)).reach_all_goals()
        except Stuck as reason:
            return expect(False, href, reason)


def hold_play_through(visits):
    def lines(visit):
        return ",\n".join(f"  {json.dumps(step)}" for step in visit.steps)
    text = ",\n".join(f' {{"world": "{href}", "steps": [\n{lines(visit)}\n ]}}' for href, visit in visits)
    file, text = HERE / "play-through.json", f'{{"language": "{LANGUAGES[0]}", "visits": [\n{text}\n]}}\n'
    if "--write" in sys.argv:
        file.write_text(text)
    expect(file.read_text() == text, file.name, "it is out of date: run check.py --write")


def main():
    check_media()
    check_elements()
    for name in names("worlds"):
        check_reactions(name, Server("nl").get(f"/worlds/{name}/reactions")["data"])
    for language in LANGUAGES:
        for name in names("worlds"):
            check_patterns(f"{language} {name}", Server(language).world(name))
            for href in ("/init", f"/worlds/{name}", f"/worlds/{name}/reactions"):
                on_the_wire(Server(language).get(href), language)  # fails on a name that has no number
        for name in names("games"):
            game, where = in_language(read(f"games/{name}"), language), f"{language} {name}"
            check_matching(where, game) if "matches" in game else check_combination(where, game, language)
    try:
        visits, *_ = [play_through(language) for language in LANGUAGES]
    except Stuck as reason:
        mistakes.append(str(reason))
    else:
        print("Points asked / points to be found, by area:")
        for href, visit in dict(reversed(visits[:-1])).items():
            if visit.world["type"] in ("tutorial", "regular"):
                prove_goals(href, visit)
                let_play(href)
        games = {step.get("game") for _, visit in visits for step in visit.steps}
        for name in names("games"):
            expect(f"/games/{name}" in games, name, "no sphere leads to this game")
        if not mistakes:
            hold_play_through(visits)
    print("\n".join(dict.fromkeys(mistakes)) or "All is well.")
    return bool(mistakes)


if __name__ == "__main__":
    sys.exit(main())
