"""What makes a question good, once forms.json has seen to it that all of its keys are there.

Each rule yields what is wrong with a question, in words for a teacher.
"""
import ast
import functools
import os
import re
from fractions import Fraction

from forms import ROOT, find_faults, near, read

SOUNDS = {key for language in read(ROOT.parent.parent / "src/questions/dictation/sound_boards.json")["sounds"].values()
          for rows in language.values() for row in rows for key in row["keys"]}
MAX_QUESTION, MAX_ANSWER, MAX_FACT = 140, 40, 220


# ---- numbers -------------------------------------------------------------------------------------------------------
def calc(text):
    """Value of an arithmetic text, exact. None when it is none."""
    text = re.sub(r"\b(\d{1,2}):(\d\d)\b", lambda m: str(int(m[1]) * 60 + int(m[2])), text)
    try:
        tree = ast.parse(text.strip(), mode="eval").body
    except SyntaxError:
        return None

    def walk(node):
        if isinstance(node, ast.Constant) and isinstance(node.value, (int, float)):
            return Fraction(ast.get_source_segment(text.strip(), node) or str(node.value))
        if isinstance(node, ast.UnaryOp) and isinstance(node.op, ast.USub):
            return -walk(node.operand)
        if isinstance(node, ast.BinOp):
            a, b = walk(node.left), walk(node.right)
            op = type(node.op)
            if op is ast.Add:
                return a + b
            if op is ast.Sub:
                return a - b
            if op is ast.Mult:
                return a * b
            if op is ast.Div and b != 0:
                return a / b
            if op is ast.FloorDiv and b != 0:
                return Fraction(a // b)
            if op is ast.Mod and b != 0:
                return a % b
        raise ValueError
    try:
        return walk(tree)
    except ValueError:
        return None


@functools.cache
def units():
    """Finds the unit of a number, before or behind it, in every language."""
    rows = [row for path in ROOT.glob("*/units.json") for row in read(path)]
    ways = [way.partition("…") for row in rows if not any(find_faults(row, {"each": "unit"})) for way in row]
    signs = [sorted({way[side].strip() for way in ways} - {""}, reverse=True) for side in (0, 2)]  # km/u before km
    before, behind = ("|".join(map(re.escape, side)) for side in signs)
    return re.compile(rf"(?:{before})\s?(?=\d)|(?<=\d)\s?(?:{behind})(?!\w)")


def plain(text):
    """An expression as a child sees it -> one that calc() reads: signs, decimal comma, blanks or points between thousands."""
    text = re.sub(r"(?<=\d)[ .\u00a0\u202f](?=\d{3}\b)", "", text)
    text = units().sub("", text)
    text = re.sub(r"(?<=\d),(?=\d)", ".", text)
    for signs, sign in (("–−", "-"), ("·×•", "*"), ("÷:", "/")):
        text = re.sub(f"[{signs}]", sign, text)
    return re.sub(r"(?<=\d) ?x ?(?=[\d_?])", "*", text)


def value(text):
    """The number that an answer names: 12, 3,50 €, 1 000 g, 7:45 Uhr, 3/4. None when it is none."""
    text = text.strip()
    time = re.search(r"(?<![\d:])(\d{1,2}):([0-5]\d)(?![\d:])", text)
    if time:
        return Fraction(int(time[1]) * 60 + int(time[2]))
    text = re.sub(r"(?<=\d)[ .\u00a0\u202f](?=\d{3}\b)", "", text).replace("−", "-").replace("–", "-")
    text = re.sub(r"(?<=\d) euro (?:en )?(?=\d\d\b)", ",", text)  # 4 euro 50
    part = re.fullmatch(r"(?:(\d+)[ \u00a0])?(\d+)\s?/\s?(\d+)", text)
    if part and int(part[3]):
        return int(part[1] or 0) + Fraction(int(part[2]), int(part[3]))
    found = re.search(r"-?\d+(?:[.,]\d+)?", text)
    return Fraction(found[0].replace(",", ".")) if found else None


GAP = r"(?:_+|\?|□|☐|…)"
TERM = r"\d(?:[ .\u00a0\u202f]?\d)*(?:,\d+)?"
EQUATION = re.compile(
    rf"[-−–]?(?:{TERM}|{GAP})(?:\s*(?:[-+–−·×•x:÷*]|{GAP}|<|>|=)\s*(?:{TERM}|{GAP}))*\s*=\s*(?:{TERM}|{GAP})"
    rf"(?:\s*[-+–−·×•x:÷*]\s*(?:{TERM}|{GAP}))*")


def holds(equation, answer):
    """Whether the equation is true with the answer in its one gap. None when that cannot be computed."""
    gaps = re.findall(GAP, equation)
    if len(gaps) != 1:
        return None
    sides = plain(re.sub(GAP, " " + answer.strip() + " ", equation)).split("=")
    if len(sides) != 2:
        return None
    left, right = calc(sides[0]), calc(sides[1])
    return None if left is None or right is None else left == right


def check_rules(q, right, wrong):
    """The question says how it is computed."""
    want, got = calc(q["check"]), [value(a) for a in right]
    if want is None:
        yield f"cannot compute {q['check']!r}"
        return
    if any(":" in a for a in right):
        if any(g is None or (g - want) % 720 for g in got):
            yield f"{q['check']} is {want} min, not {right}"
    elif all(g is None for g in got) or any(g not in (None, want) for g in got):  # words may stand beside digits
        yield f"{q['check']} = {want}, not {right}"
    yield from (f"a wrong answer has the right value: {a}" for a in wrong if value(a) == want
                and re.match(r"[\d,.: €–−-]+$", a) and not re.search(r":[6-9]\d", a))  # 8:75 is a mistake, no time


def sum_rules(q):
    answers = q.get("answers", [])
    right = [a["answer"] for a in answers if a.get("is_correct")]
    wrong = [a["answer"] for a in answers if not a.get("is_correct")]
    if not right or not q["question_type"].startswith(("select", "multiselect", "open")):
        return
    if "check" in q:
        yield from check_rules(q, right, wrong)
        return
    equation = EQUATION.search(q["question"])
    if not equation or not re.search(GAP, equation[0]) or not re.search(r"[-+–−·×•x:÷*]|_", equation[0]):
        return
    verdicts = [holds(equation[0], a) for a in right]
    if None in verdicts:
        return
    if not all(verdicts):
        yield f"{equation[0]!r} is not solved by {right}"
    yield from (f"{equation[0]!r} is solved by a wrong answer too: {a}" for a in wrong if holds(equation[0], a))


# ---- the rules of each type: they yield what is wrong. forms.json has seen to it that all keys are there -----------
def gaps_of(q):
    return re.findall(r"\[([^\]]+)\]", q["exercise"])


def blanks_rules(q):
    if {a["answer"] for a in q.get("answers", [])} & set(gaps_of(q)):
        yield "an extra answer fits a gap"


def memory_rules(q):
    pairs = q["matching_pairs"]
    halves = [(m.get("text", ""), m.get("image_url", "")) for p in pairs for m in (p["first_media"], p["second_media"])]
    if len({p["pair_id"] for p in pairs}) != len(pairs):
        yield "each pair needs a pair_id of its own"
    yield from (f"{text or image} stands there twice" for text, image in set(halves) if halves.count((text, image)) > 1)
    yield from (f"a half over {MAX_ANSWER} letters: {text}" for text, _ in halves if len(text) > MAX_ANSWER)
    if q.get("did_you_know_show_status") == "incorrect" and q["display_type"] != "connect_dots":
        yield "it ends when all pairs are found, so that no mistake ever shows this fact"


def drag_rules(q):
    cards = [(a["answer"], a.get("image_url")) for a in q["answers"]]
    gaps = [(m.get("text"), m.get("image_url")) for m in q["question_medias"] if not m["can_display"]]
    if not gaps:
        yield 'nothing is to be dragged: one of its places needs "can_display": false'
    if max(len(cards), len(q["question_medias"])) > 5:
        yield "over five cards or places: on a phone nobody can read them"
    yield from (f"no answer fits the place of {text or image}" for text, image in gaps if (text, image) not in cards)


def is_written(mistake, steps, keys=()):
    """Whether a child gets that far, who is stopped at the first wrong letter, or wrong key of the board."""
    for count in range(len(steps) + 1):
        right, due = "".join(steps[:count]), "".join(steps[count:count + 1])
        key = mistake[len(right):]
        if mistake.startswith(right) and key != due and (key in keys if keys else len(key) == 1):
            return True
    return False


def mistake_rules(q):
    word, *mistakes = [a["answer"] for a in q["answers"]]
    sounds = q.get("phonemes", []) if q.get("can_display_on_screen_keyboard") else []
    for mistake in mistakes:
        if is_written(mistake, word) or is_written(mistake, sounds, SOUNDS):
            continue
        right = len(os.path.commonprefix([word, mistake]))
        if right == len(mistake):
            yield f"the known mistake {mistake} has no wrong letter: for a child that stops there, write {mistake}^"
        else:
            yield (f"the known mistake {mistake} goes on past the wrong letter, where its rule is spoken: "
                   f"write {mistake[:right + 1]}")


def dictation_rules(q):
    yield from mistake_rules(q)
    if not q["answers"][0].get("is_correct"):
        yield "the word itself must be the first answer"
    if q.get("can_display_on_screen_keyboard"):
        sounds = q.get("phonemes", [])
        if "".join(sounds) != q["answers"][0]["answer"] or not set(sounds) <= SOUNDS:
            yield f"the phonemes must spell the word and be on the board, which lacks {sorted(set(sounds) - SOUNDS)}"


def mathgrid_rules(q):
    numbers, operation = q["numbers"], q["math_operation"]
    for key in ("question", "say"):
        if key in q and [int(number) for number in re.findall(r"\d+", plain(q[key]))] != numbers:
            yield f'"{key}" asks for another sum than "numbers": {q[key]}'
    if q.get("with_carry", True) and (operation == "-" or operation == "*" and numbers[1] > 9):
        yield 'its small boxes do not take what a child notes in such a sum: add "with_carry": false'
    if operation in "*/" and len(numbers) > 2:
        yield "only two numbers can be multiplied or divided"
    elif max(*numbers, calc(operation.join(map(str, numbers)))) >= 10 ** 8:
        yield "there are names for eight places only"
    elif operation == "-" and numbers[0] - sum(numbers[1:]) <= 0:
        yield "the difference must be above 0"
    elif operation == "/" and numbers[0] < numbers[1]:
        yield "the first number must be larger than the second"
    elif q.get("answers"):
        answer, written = q["answers"][0]["answer"], operation.join(map(str, numbers))
        whole, rest = (re.findall(r"\d+", plain(answer)) + ["0", "0"])[:2]
        if calc(written) != int(whole) + Fraction(int(rest), numbers[1]):
            yield f"{written} is not {answer}"


def calculator_rules(q):
    if not q["question"].endswith("="):
        yield "the calculator shows a sum that ends with =, and the answer behind it"


def spoken_rules(q):
    if any(a.get("language") != "en" for a in q["answers"]):
        yield 'only English is recognised: its answers need "language": "en"'
    for word in {w for a in q["answers"] for w in re.findall(r"[\w']+", a["answer"].lower())} - recognised_words():
        yield f"the recogniser does not know the word {word}"


@functools.cache
def recognised_words():
    with open("/usr/share/pocketsphinx/model/en-us/cmudict-en-us.dict") as dictionary:
        return {line.split()[0] for line in dictionary}


def speech_rules(q):
    yield from spoken_rules(q)
    if q["question_medias"][0].get("text") != q["answers"][0]["answer"]:
        yield "what is said first must be the first answer"


def open_speech_rules(q):
    yield from spoken_rules(q)
    if not any(a.get("is_preferred") for a in q["answers"]):
        yield 'one answer needs "is_preferred": true'


def jigsaw_rules(q):
    if not 0 < q.get("show_time", 2) <= 10:
        yield "a finished jigsaw is shown for up to 10 seconds"


def colouring_rules(q):
    if q["display_type"] == "standard" and not q["image_url"].startswith("colouring/"):
        yield "needs a page from colouring/: any other picture would turn black and white"


def bubble_rules(q):
    yield from (f"a bubble holds 10 letters: {a['answer']}" for a in q["answers"]
                if len(a["answer"]) > 10 and "image_url" not in a)


def game_rules(q):
    yield from (f"the game has room for 11 letters: {a['answer']}" for a in q["answers"] if len(a["answer"]) > 11)


def passage_rules(q, snippets):
    name = q["get_text_snippet"]["href"].removeprefix("snippets/")
    if name not in snippets:
        yield f"its level has no passage {name}{near(name, snippets)}"
        return
    passage = snippets[name]
    shown = re.sub(r"<figure>.*?</figure>|<.*?>", "", passage["snippet"])
    for text in [q["question"]] + [a["answer"] for a in q["answers"]]:
        for name, quotation in re.findall(r'<ref to="(\w+)" data-content="(.*?)">', text):
            places = [place for place in passage.get("indices", []) if place["ref_index"] == name]
            if quotation not in [shown[place["start_index"]:place["end_index"]] for place in places]:
                yield f"the passage does not have {quotation!r} there"


RULES = {  # by question_type, and by display_type
    "fillintheblanks": blanks_rules, "memory": memory_rules, "draganddrop": drag_rules, "dictation": dictation_rules,
    "mathgrid": mathgrid_rules, "speech": speech_rules, "open_speech": open_speech_rules, "puzzle": jigsaw_rules,
    "coloringpicture": colouring_rules, "bubble_popper": bubble_rules, "calculator": calculator_rules,
    "catapult_cans": game_rules, "catapult_boards": game_rules, "catapult_panels": game_rules,
    "minigame_01": game_rules}


# ---- questions -----------------------------------------------------------------------------------------------------
def text_rules(q):
    text = re.sub("<ref.*?>|</ref>", "x", q["question"])
    if len(text) > MAX_QUESTION:
        yield f"a question over {MAX_QUESTION} letters: {text}"
    if "_" in text and "say" not in q:
        yield f'a gap needs "say": {text}'
    for key in ("question", "say", "did_you_know"):
        if re.search(r"(?<![-=+−–·×•x:÷*<>]) [.,!?](\s|$)", q.get(key, "")):
            yield f"a blank before a full stop or the like in {key}: {q[key]}"
    if ("did_you_know" in q) != ("did_you_know_show_status" in q):
        yield "did_you_know and did_you_know_show_status belong together"
    if len(q.get("did_you_know", "")) > MAX_FACT:
        yield f"did_you_know over {MAX_FACT} letters: {q['did_you_know']}"


def answer_rules(q):
    kind, texts = q["question_type"], [a["answer"] for a in q.get("answers", [])]
    yield from (f"an answer over {MAX_ANSWER} letters: {text}" for text in texts if len(text) > MAX_ANSWER)
    seen = [text.casefold() if kind == "open" else text for text in texts]
    if len(set(seen)) != len(seen) and kind != "draganddrop":
        yield f"an answer twice: {texts}"


def question_faults(q, passages):
    own = [RULES[name] for name in dict.fromkeys((q["question_type"], q["display_type"])) if name in RULES]
    for rule in [text_rules, answer_rules, sum_rules, *own]:
        yield from rule(q)
    if "get_text_snippet" in q:
        yield from passage_rules(q, passages)
