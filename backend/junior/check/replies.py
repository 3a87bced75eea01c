#!/usr/bin/env python3
"""The server's rules once more, for the child that the check plays. To see a reply, as a new child gets it:

    python3 replies.py nl /worlds/meadow
"""
import hashlib
import json
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
CONTENT, ROOT = HERE.parent / "content", HERE.parents[2]
LANGUAGES = ("nl", "de", "pl")


def read(name, folder=CONTENT):
    return json.loads((folder / f"{name}.json").read_text(encoding="utf-8"))


ELEMENTS = read("src/junior/catalogue/element_catalogue", ROOT)["elements"]
BEHAVIOURS = read("kinds", HERE)["behaviours"]


def in_language(value, language):
    if isinstance(value, list):
        return [in_language(item, language) for item in value]
    if not isinstance(value, dict):
        return value
    if set(value) == set(LANGUAGES):
        return in_language(value[language], language)
    return {key: in_language(item, language) for key, item in value.items()}


def address(text, language):
    """The app keeps what it downloads under its file name alone, so every name is unique without its folder."""
    kind, _, name = text.partition(":")
    flat = name.replace("/", "--")
    return {"say": f"/speech/{language}/{hashlib.sha1(f'{language} {name}'.encode()).hexdigest()[:16]}.ogg",
            "art": f"/pictures/{flat}.png",
            "sound": f"/sounds/{flat}.ogg",
            "film": f"/films/{name}-{language}.mp4",
            "poster": f"/films/{name}.png"}.get(kind, text)


def elements_asked(asks):
    return [ELEMENTS["Signpost" if verb == "read" else kind]["id"]
            for verb, *kinds in map(str.split, asks) if verb != "build" for kind in kinds]


def on_the_wire(value, language, key=""):
    """Names become numbers and addresses, and of what is asked only the things that it takes are told."""
    if isinstance(value, list):
        return [on_the_wire(item, language) for item in value]
    if isinstance(value, dict):
        named = {key: on_the_wire(item, language, key) for key, item in value.items() if key != "asks"}
        return named | ({"asked_element_ids": elements_asked(value["asks"])} if "asks" in value else {})
    if not isinstance(value, str):
        return value
    if key == "behaviour_id":
        return BEHAVIOURS[value]["id"]
    if key.endswith(("element_id", "reference_id")):
        return ELEMENTS[value]["id"]
    return address(value, language)


def link(href, method="GET", data_type=""):
    return {"href": href, "method": method, "data_type": data_type}


class Server:
    """The worlds of one child. All that it has to remember is where areas were placed, and which are completed."""

    def __init__(self, language):
        self.language = language
        self.coordinates = {}
        self.completed = set()

    def get(self, href):
        match href.strip("/").split("/"):
            case ["init"]:
                return {**read("start"), "user": {"id": "1"}} | ({} if self.is_new() else {"video_intro_url": ""})
            case ["worlds", name]:
                return self.world(name)
            case ["worlds", name, "reactions"]:
                world = read(f"worlds/{name}")
                files = world["reactions"] + (world.get("first_visit_reactions", []) if self.is_new() else [])
                return {"data": [reaction for file in files for reaction in self.read(f"reactions/{file}")["data"]]}
            case ["games", name]:
                return {**self.read(f"games/{name}"), "end_href": link(f"{href}/end", "POST")}
        raise KeyError(href)

    def post(self, href, body=None):
        match href.strip("/").split("/"):
            case ["areas", number, "unlock"]:
                self.coordinates[int(number)] = body["coordinate"]
            case ["areas", number, "complete"]:
                self.completed.add(int(number))
        return {}

    def read(self, name):
        return in_language(read(name), self.language)

    def is_new(self):
        return not self.completed

    def coordinate(self, area):
        return self.coordinates.get(area["id"], area.get("coordinate"))

    def world(self, name):
        written = self.read(f"worlds/{name}")
        reply = {key: value for key, value in written.items()
                 if key not in ("door", "view", "leads_to", "reactions", "first_visit_reactions")}
        reply["reactions_href"] = link(f"/worlds/{name}/reactions")
        reply["first_time_visit_home"] = written["type"] == "home" and self.is_new()
        if "leads_to" in written:
            reply["world_portal"] = self.door("BaseDoor", written["leads_to"])
        reply["areas"], goal = [], 0
        for area in written["areas"]:
            goal += area.get("discoveries", 0)
            reply["areas"].append(self.area(area, goal))
        return reply

    def area(self, written, goal):
        reply = {key: value for key, value in written.items() if key in ("id", "element_id", "pattern")}
        element, href = written["element_id"], f"/areas/{written['id']}"
        is_door = "leads_to" in written
        reply["element"] = self.door(element, written["leads_to"]) if is_door else {"id": ELEMENTS[element]["id"]}
        if self.coordinate(written):
            reply["coordinate"] = self.coordinate(written)
        else:
            reply["unlock_area_href"] = link(f"{href}/unlock", "POST")
        is_completed = written["id"] in self.completed
        if not is_completed and (is_door or "discoveries" in written):
            reply["complete_area_href"] = link(f"{href}/complete", "POST")
        # The app compares a goal with all points of the world, and starts a visit at the sum of the completed goals.
        if "discoveries" in written:
            reply["required_curiosity_points"] = written["discoveries"] if is_completed else goal
        return reply

    def door(self, element, name):
        world = read(f"worlds/{name}")
        is_room = "leads_to" in world
        areas = [] if world["type"] == "home" else world["areas"]
        completed = sum(area["id"] in self.completed for area in areas)
        return {"id": ELEMENTS[element]["id"],
                "next_world_href": link(f"/worlds/{name}", data_type="Cinema" if is_room else ""),
                "theme": world["door"],
                "theme_image_url": f"art:junior/portals/{world.get('view', world['door']).replace('_', '-')}",
                "total_areas": len(areas),
                "completed_areas": completed,
                "unlocked_areas": sum(bool(self.coordinate(area)) for area in areas),
                "is_completed": world["type"] == "house" or 0 < completed == len(areas)}


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    print(json.dumps(on_the_wire(Server(sys.argv[1]).get(sys.argv[2]), sys.argv[1]), indent=1, ensure_ascii=False))
