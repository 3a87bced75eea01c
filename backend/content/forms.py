"""The files of teachers: how they are read, and what they may hold.

forms.json describes that. The server goes by it too (backend/school/forms.cpp), and so leaves out no mission in which
the check has found no fault.
"""
import difflib
import json
import os
import pathlib
import re

ROOT = pathlib.Path(__file__).resolve().parent
ART = ROOT.parent.parent / "assets/art"
PICTURES = {str(path.relative_to(ART).with_suffix("")) for depth in ("*/*.svg", "*/*/*.svg") for path in ART.glob(depth)}
FILMS = {str(path.relative_to(ART).with_suffix("")) for path in ART.glob("*/*.mp4")}


# ---- reading -------------------------------------------------------------------------------------------------------
def explanation(error, text):
    """What to mend, where the parser tells what it would have liked better."""
    before, here = text[:error.pos].rstrip()[-1:], text[error.pos:error.pos + 1]
    misses_comma = error.msg.startswith("Expecting ','")
    if here and here in "“”„‟‘’'´`":
        return f'{here} is no quote that counts here: write "'
    if error.msg.startswith("Illegal trailing comma") or before == "," and here in ("]", "}", ","):
        return "there is one comma too many"
    if not here:
        return "a bracket or a quote is missing at the end"
    if misses_comma and here in '"{[':
        return "a comma is missing before this"
    if misses_comma and before == '"':
        return 'a quote inside a text is written \\"'
    if error.msg.startswith(("Invalid control", "Unterminated")):
        return 'the " at the end of a text is missing'
    return "a bracket, a comma or a quote is missing or too many"


def unique(pairs):
    keys = [key for key, _ in pairs]
    for key in keys:
        if keys.count(key) > 1:
            raise ValueError(f'"{key}" stands there twice, beside "{keys[0]}": {str(pairs[0][1])[:40]}')
    return dict(pairs)


def read(path):
    """Raises ValueError, in words for a teacher."""
    where = os.path.relpath(path, ROOT)
    try:
        text = path.read_text(encoding="utf-8-sig")
        return json.loads(text, object_pairs_hook=unique)
    except UnicodeDecodeError:
        raise ValueError(f"{where}: its letters are in another encoding: save it as UTF-8") from None
    except json.JSONDecodeError as error:
        around = " ".join(text[max(error.pos - 30, 0):error.pos + 20].split())
        raise ValueError(f"{where}: line {error.lineno}: {explanation(error, text)}, near {around}") from None
    except ValueError as error:
        raise ValueError(f"{where}: {error}") from None


def tidy(value):
    """Without what word processors leave and nobody sees, which the server takes out as well."""
    if isinstance(value, str):
        return re.sub(r"(\s)\s+", r"\1", re.sub("[\u00ad\u200b-\u200f\u2060\ufeff]", "", value)).strip()
    if isinstance(value, list):
        return [tidy(item) for item in value]
    return {key: tidy(inner) for key, inner in value.items()} if isinstance(value, dict) else value


# ---- the description -----------------------------------------------------------------------------------------------
FORMS = {}


def merged(base, form):
    return {**base, **{key: merged(base[key], value) if isinstance(value, dict) and key in base else value
                       for key, value in form.items()}}


def add(name, described, base):
    """Each is kept whole: with what it shares with another, or with the form that it is a variant of."""
    if isinstance(described, dict):
        described = merged(FORMS[described["also"]] if "also" in described else base, described)
    FORMS[name] = described
    for variant, form in described.get("variants", {}).items() if isinstance(described, dict) else ():
        add(variant, form, {key: value for key, value in described.items() if key not in ("variants", "depends on")})


for form_name, described_form in read(ROOT / "forms.json").items():
    add(form_name, described_form, {})


# ---- what does not fit it ------------------------------------------------------------------------------------------
def shown(value):
    text = json.dumps(value, ensure_ascii=False)
    return text if len(text) < 80 else text[:80] + "…"


def near(word, known):
    """A picture may only have a capital, or lie in another folder."""
    name = str(word).lower()
    found = [one for one in map(str, known) if one == name]
    found = found or [one for one in map(str, known) if "/" in one and one.split("/")[-1] == name.split("/")[-1]]
    found = found or difflib.get_close_matches(name, map(str, known), 1)
    return f": perhaps {shown(found[0])}" if found else ""


KINDS = {
    "text": lambda value: isinstance(value, str) and bool(value.strip()),
    "flag": lambda value: isinstance(value, bool),
    "number": lambda value: type(value) in (int, float),
    "count": lambda value: type(value) is int and value > 0,
    "picture": lambda value: value in PICTURES,
    "film": lambda value: value in FILMS}


def is_kind(kind, value):
    if kind in KINDS:
        return isinstance(value, (str, int, float)) and KINDS[kind](value)
    return isinstance(value, str) and re.fullmatch(FORMS[kind]["like"], value) is not None


def find_faults(value, rule, name="it", around="", place=""):
    """A rule is the name of a form or of a kind of value, a choice of values, or what a list holds.

    The value has a name in the part around it; what is wrong inside has a place of its own.
    """
    where = f"{around}: {name}" if around else name
    if isinstance(rule, dict):
        yield from list_faults(value, rule, around, where)
        return
    form = FORMS[rule] if isinstance(rule, str) else rule
    if isinstance(form, list):
        if shown(value) not in map(shown, form):
            yield f"{where} must be one of {shown(form)}, and is {shown(value)}{near(value, form)}"
    elif "is" not in form:
        yield from object_faults(value, form, place, where)
    elif not is_kind(rule, value):
        yield f"{where} must be {form['is']}, and is {shown(value)}{near(value, PICTURES) if rule == 'picture' else ''}"


def inside(place, part):
    return f"{place}, {part}" if place else part


def object_faults(value, form, place, where):
    said = f"{place}: " if place else ""
    if not isinstance(value, dict):
        yield f"{where} must stand between {{ and }}"
        return
    if "variants" in form:
        written = [value[key] for key in form["depends on"] if key in value]
        variant = " ".join(map(str, written))
        for key in form["depends on"]:
            if key not in value:
                fitting = [name for name in form["variants"] if set(map(str, written)) <= set(name.split())]
                yield f'{said}"{key}" is missing: there are {", ".join(fitting or form["variants"])}'
                return
        if variant not in form["variants"]:
            known = " with ".join(f'"{key}": {shown(value[key])}' for key in form["depends on"])
            yield f"{said}there is no {known}{near(variant, form['variants'])}"
            return
        form = FORMS[variant]
    needs, known = form.get("needs", {}), {**form.get("may have", {}), **form.get("needs", {})}
    yield from (f'{said}"{key}" is missing' for key in needs if key not in value)
    if "any of" in form and not set(form["any of"]) & set(value):
        yield f"{said}one of {shown(form['any of'])} is missing"
    for key, inner in value.items():
        if key not in known:
            yield f'{said}"{key}" means nothing here{near(key, known)}'
        else:
            yield from find_faults(inner, known[key], f'"{key}"', place, inside(place, key))


def in_words(least, most=None):
    return f"at least {least}" if most is None else str(least) if least == most else f"{least} to {most}"


def list_faults(value, rule, around, where):
    if not isinstance(value, list):
        yield f"{where} must stand between [ and ]"
        return
    for number, item in enumerate(value, 1):
        place = inside(around, f"{rule['each']} {number}")
        yield from find_faults(item, rule["each"], "it", place, place)
    right = sum(isinstance(item, dict) and item.get("is_correct") is True for item in value)
    for name, count, kind in (("count", len(value), ""), ("right", right, " with \"is_correct\": true"),
                              ("wrong", len(value) - right, " without \"is_correct\": true")):
        least, *most = rule.get(name, [0])
        if count < least or most and count > most[0]:
            yield f"{where} must hold {in_words(least, *most)}{kind}, and holds {count}"


# ---- passages ------------------------------------------------------------------------------------------------------
BLOCKS = ["<p>", "<h2>", "<figure>"]
PICTURE = '<img src="'
IN_BLOCKS = ["<b>", "</b>", "<i>", "</i>", "<u>", "</u>", "</ref>", "<figcaption>", "</figcaption>"]


def markup_faults(passage):
    """The first part that nobody would see, or everybody as code."""
    block = ""  # the one that is open
    for number, text in enumerate(re.split(r"(</?[a-zA-Z][^<>]*>|&#?[a-zA-Z0-9]+;)", passage)):
        if number % 2 == 0:
            if not block and text.strip():
                return [f'"{text[:30]}" stands outside of <p> and </p>']
        elif text in BLOCKS:
            if block:
                return [f"{block} is not closed before the next {text}"]
            block = text
        elif block and text == "</" + block[1:]:
            block = ""
        elif block and text.startswith(PICTURE):
            faults = list(find_faults(text[len(PICTURE):].split('"')[0], "picture", "the picture"))
            if faults:
                return faults
        elif not block or not (text in IN_BLOCKS or text.startswith("<ref ")):
            return [f"{text} means nothing here: there are <p>, <h2> and <figure>, in them <b>, <i> and <u>, and \\n for a new line"]
    return [f"{block} is not closed"] if block else []
