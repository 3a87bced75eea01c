"""What elements do to each other and what Mivo says about it, without space and time: enough to try a world out."""
import dataclasses
import functools
import itertools

from replies import ELEMENTS, HERE, read

MODELS = read("kinds", HERE)["models"]
SETTINGS = read("settings", HERE)
RECEIVERS = {"IGrabber", "IEater", "IMergeable", "IElementWearer"}
HANDED_ON = {"IGrabbable", "IWearable", "IMergeable"}


@functools.cache
def chain(kind):
    return (kind, *chain(ELEMENTS[kind]["parent"])) if kind else ()


def inherited(model, key):
    return {*MODELS[model][key], *inherited(MODELS[model]["base"], key)} if model else set()


@functools.cache
def traits(kind):
    return inherited(ELEMENTS[kind]["model"], "is")


@functools.cache
def behaviours(kind):
    return {behaviour["id"]: behaviour for behaviour in ELEMENTS[kind].get("behaviours", [])}


def field(kind, name):
    return ELEMENTS[kind]["fields"].get(name)


def lasts(kind):
    """Whether nothing can eat, wear, break or change it."""
    return not (traits(kind) & {"IEatable", "IWearable"} or behaviours(kind).keys() & {"Break", "Merge", "Transform"})


@dataclasses.dataclass(eq=False)
class Thing:
    kind: str
    since: int = 0
    data: object = None           # a door's link, a sign's element, a sphere's output, a block's number
    keeper: "Thing" = None        # what holds, hides or seats it
    absorbed_by: "Thing" = None   # the music or the attraction that it performs for
    follows_since: int = 0
    is_on: bool = False


class Scene:
    def __init__(self, reactions, kinds=()):
        self.reactions = reactions
        self.clock = itertools.count(1)
        self.kelmo = Thing("MainCharacter")
        self.things = [self.kelmo, *map(Thing, kinds)]
        self.newcomers = []
        self.tried = set()        # every pair of element and behaviour that can earn a point, counted or not
        self.spent, self.cooling = set(), set()
        self.line = None          # the reaction and the output that were not talked over

    # ---- the voice
    def react(self, phase, thing, behaviour, target=None):
        for reaction in self.reactions:
            if (reaction["behaviour_id"] == behaviour and reaction.get("timing", "on_end") == phase
                    and self.is_meant(reaction, "source", thing) and self.is_meant(reaction, "target", target)):
                self.answer(reaction)

    @staticmethod
    def is_meant(reaction, role, thing):
        kind, reference = reaction.get(f"{role}_element_id"), reaction.get(f"{role}_element_reference_id")
        return not kind or bool(thing) and kind in chain(thing.kind) and reference in (None, thing.data)

    def answer(self, reaction):
        """Takes the unlucky side of every chance, and lets no cooldown end before the next area."""
        for output in reaction["reaction_outputs"]:
            is_resting = output["id"] in self.spent or output["id"] in self.cooling
            if is_resting or output.get("chance", 1) < 1 or self.line and output["type"] < self.line[1]["type"]:
                continue
            if output["type"]:
                self.line = reaction, output
            if output["repeat_mode"] == "once":
                self.spent.add(output["id"])
            elif output.get("cooldown_seconds"):
                self.cooling.add(output["id"])
            for key, sphere in (("learning_experience_data", "GameSphere"), ("video_data", "VideoSphere")):
                if key in output:
                    self.add(sphere, output[key])
            return

    def settle(self):
        """New things are greeted a frame after they came."""
        while self.newcomers:
            self.react("on_end", self.newcomers.pop(0), "Spawn")

    # ---- what happens
    def discover(self, kind, behaviour):
        self.tried.add((kind, behaviour))

    def begin(self, thing, behaviour, target=None):
        thing.follows_since, thing.absorbed_by = 0, None
        self.react("on_start", thing, behaviour, target)
        if behaviour in SETTINGS["startCuriosityBehaviours"]:
            self.discover(thing.kind, behaviour)

    def end(self, thing, behaviour, target=None):
        self.react("on_end", thing, behaviour, target)
        if behaviour not in ("MoveOnTap", *SETTINGS["nonCuriosityBehaviours"], *SETTINGS["startCuriosityBehaviours"]):
            self.discover(thing.kind, behaviour)
        own = behaviours(thing.kind)
        if "CreateElementFromElement" in own and field(thing.kind, "listenedToBehaviour") == behaviour:
            self.add(field(thing.kind, "elementToCreate"))
            self.do(thing, "CreateElementFromElement")
        if "Transform" in own and own["Transform"]["triggeringBehaviourId"] == behaviour:
            kind = own["Transform"]["targetElementId"]
            if kind not in SETTINGS["uniqueElements"] or not self.free(kind):
                self.add(kind)
            self.use_up(thing, "Transform")

    def do(self, thing, behaviour, target=None):
        self.begin(thing, behaviour, target)
        self.end(thing, behaviour, target)

    def use_up(self, thing, behaviour):
        self.do(thing, behaviour)
        self.things.remove(thing)

    def add(self, kind, data=None):
        thing = Thing(kind, next(self.clock), data)
        self.things.append(thing)
        self.newcomers.append(thing)
        for magnet in self.things:
            if magnet.is_on:
                self.draw(thing, magnet)
        return thing

    def draw(self, thing, magnet):
        behaviour = "MoveToMusicAndDance" if "PlayMusic" in behaviours(magnet.kind) else "MoveToAndPlayEmotion"
        if behaviour in behaviours(thing.kind) and not thing.keeper and not thing.absorbed_by:
            self.begin(thing, behaviour, magnet)
            thing.absorbed_by = magnet

    def switch(self, magnet, behaviour):
        magnet.is_on = not magnet.is_on
        (self.begin if magnet.is_on else self.end)(magnet, behaviour)
        for thing in list(self.things):
            if magnet.is_on:
                self.draw(thing, magnet)
            elif thing.absorbed_by is magnet:
                thing.absorbed_by = None

    def free(self, kind):
        return [thing for thing in self.things if kind in chain(thing.kind) and not thing.keeper]

    def kept_by(self, keeper):
        return [thing for thing in self.things if thing.keeper is keeper]

    def followers(self, since=0):
        return sorted((thing for thing in self.things if thing.follows_since > since), key=lambda thing: thing.follows_since)

    def receive(self, receiver, thing):
        can, is_ = behaviours(receiver.kind), traits(thing.kind)
        if "Eat" in can and "IEatable" in is_ and set(field(receiver.kind, "eatables")) <= set(chain(thing.kind)):
            self.things.remove(thing)
            self.do(receiver, "Eat", thing)
        elif "Wear" in can and "IWearable" in is_:
            self.things.remove(thing)
            self.do(receiver, "Wear", thing)
        elif "Grab" in can and "IGrabbable" in is_:
            for held in self.kept_by(receiver):
                held.keeper = None
            thing.keeper = receiver
            self.do(receiver, "Grab", thing)
        elif "Merge" in can and thing.kind == receiver.kind:
            self.things.remove(thing)
            self.add(field(thing.kind, "elementToMergeInto"))
            self.use_up(receiver, "Merge")

    def visit(self, thing):
        self.do(self.kelmo, "MoveOnTap", thing)
        for behaviour in behaviours(thing.kind):
            if behaviour in ("Fountain", "PlayVideo", "PlayGame", "LoadWorld"):
                self.do(thing, behaviour)
            if behaviour == "PlayGame":
                self.add(thing.data["trigger_on_result"]["reaction"]["target_element_id"])
            elif behaviour in ("Attract", "PlayMusic"):
                self.switch(thing, behaviour)
            elif behaviour == "BoardingSpot" and self.followers(thing.since):
                sailor = self.followers(thing.since)[-1]  # a ship only knows of those who began to follow in its time
                self.discover(thing.kind, behaviour)
                self.begin(sailor, "BoardAndShowEmotion")
                sailor.keeper = thing
        if "IShelter" in traits(thing.kind) and self.followers():
            lodger = self.followers()[0]
            self.do(lodger, "EnterHome", thing)
            lodger.keeper = thing
        if thing in self.things:
            self.receive(self.kelmo, thing)

    # ---- what a child does
    def tap(self, thing):
        can, kept = behaviours(thing.kind), self.kept_by(thing)
        if kept and "BoardingSpot" not in can:
            kept[0].keeper = None
            if "IShelter" in traits(thing.kind):
                self.newcomers.append(kept[0])
        elif thing.follows_since:
            thing.follows_since = 0
        elif "Follow" in can:
            self.begin(thing, "Follow", self.kelmo)
            thing.follows_since = next(self.clock)
        elif thing.is_on and "PlayMusic" in can:
            self.switch(thing, "PlayMusic")
        else:
            self.visit(thing)

    def drag(self, thing, onto):
        if "UserDrag" not in behaviours(thing.kind):
            return
        self.do(thing, "UserDrag")
        if traits(thing.kind) & HANDED_ON and traits(onto.kind) & RECEIVERS:
            self.receive(onto, thing)
            if "IBreaker" in traits(onto.kind) and "Break" in behaviours(thing.kind):
                self.use_up(thing, "Break")

    def throw(self):
        for thing in self.kept_by(self.kelmo):
            if "IThrowable" not in traits(thing.kind):
                continue
            thing.keeper = None
            self.do(self.kelmo, "Throw", thing)
            fetchers = [other for other in self.free("Creature") if "Fetch" in behaviours(other.kind)]
            if "IBrittle" in traits(thing.kind) and "Break" in behaviours(thing.kind):
                self.use_up(thing, "Break")
            elif fetchers:
                self.do(fetchers[0], "Fetch", thing)


def everything_possible(reactions, kinds):
    """Tries every tap, throw and drag with these kinds and with all that comes of them; gives the kinds and discoveries."""
    kinds, discoveries, known = set(kinds), set(), None
    while known != kinds:
        known = set(kinds)
        for first, second, way in itertools.product(sorted(known), sorted(known), ("tap", "twice", "throw", "drag")):
            if way in ("twice", "throw") and first != second:
                continue
            scene = Scene(reactions, [first, second, *sorted(known)])
            one, other = scene.things[1:3]
            if way == "drag":
                scene.drag(one, other)
            else:
                scene.tap(one)
                next_one = one if way == "twice" else other
                if way == "throw":
                    scene.throw()
                elif next_one in scene.things and not next_one.keeper:
                    scene.tap(next_one)
            scene.settle()
            for sphere in scene.free("SpherePower"):
                scene.tap(sphere)
            discoveries |= scene.tried
            kinds |= {thing.kind for thing in scene.things[1:] if "Power" not in chain(thing.kind)}
    return kinds, discoveries
