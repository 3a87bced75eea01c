/*
 * Turns a text with tags into its bare characters and spans of equal looks. The reader goes
 * through the text once with a current look: an opening tag changes it and remembers the one
 * before, a closing tag brings back its own member from there, and every character is added with
 * the look of that moment. A table ties each tag name to the function that reads its value and the
 * one that restores its member. Setters may spoil the look when they fail, as the reader then puts
 * it back.
 */
#include "engine/text/rich_text.h"
#include "engine/objects/unicode.h"

#include <charconv>

namespace Engine {

// ---- what the tags do ----

struct Tag {
    std::string_view name;
    bool (*set)(Look&, std::string_view value);  // whether the value makes sense
    void (*restore)(Look&, const Look& before);
};

template <auto member>
static constexpr Tag TagOf(std::string_view name, bool (*set)(Look&, std::string_view)) {
    // Only the tag's own member goes back, so tags may overlap: in "<b><i>x</b>y</i>" the y is
    // still italic.
    return {name, set, [](Look& look, const Look& before) { look.*member = before.*member; }};
}

template <auto member>
static bool SwitchOn(Look& look, std::string_view value) {
    // Assigns and returns the same: true without a value. <b=1> yields false and stays text.
    return look.*member = value.empty();
}

template <auto member>
static bool SetColor(Look& look, std::string_view value) {
    look.*member = ColorFromHex(value);
    return value.starts_with('#') && look.*member;
}

template <auto member>
static bool SetName(Look& look, std::string_view value) {
    look.*member = value;
    return !value.empty();
}

static bool SetSize(Look& look, std::string_view value) {
    float number = 0;
    const auto [end, error] = std::from_chars(value.begin(), value.end(), number);
    const std::string_view unit(end, value.end());
    // What follows the number is the unit. "130%" gives a scale of 1.3 and "48" a fixed size of
    // 48; "48px" is refused below for its unit.
    look.size = unit == "%" ? Look::Size{number / 100, 0} : Look::Size{1, number};
    return error == std::errc() && number > 0 && number < 10000 && (unit.empty() || unit == "%");
}

static bool SetAlpha(Look& look, std::string_view value) {
    unsigned number = 0;
    // Exactly a # and two hexadecimal digits: "#80" is 128 / 255, about half.
    if (!value.starts_with('#') || value.size() != 3) return false;
    const auto [end, error] = std::from_chars(value.begin() + 1, value.end(), number, 16);
    look.alpha = static_cast<float>(number) / 255;
    return error == std::errc() && end == value.end();
}

static constexpr Tag tags[] = {
    TagOf<&Look::bold>("b", SwitchOn<&Look::bold>),
    TagOf<&Look::italic>("i", SwitchOn<&Look::italic>),
    TagOf<&Look::underlined>("u", SwitchOn<&Look::underlined>),
    TagOf<&Look::size>("size", SetSize),
    TagOf<&Look::color>("color", SetColor<&Look::color>),
    TagOf<&Look::mark>("mark", SetColor<&Look::mark>),
    TagOf<&Look::alpha>("alpha", SetAlpha),
    TagOf<&Look::link>("link", SetName<&Look::link>),
    TagOf<&Look::sprite>("sprite", SetName<&Look::sprite>),
};

// ---- finding them ----

namespace {

class TagReader {
public:
    RichText Read(std::string_view text) {
        while (!text.empty()) {
            // A < that begins no known tag is added alone and reading goes on right after it. In
            // "a < b <b>c" the first one is tried as the tag " b <b", fails and becomes text, and
            // the real <b> is still found.
            const std::size_t end = text[0] == '<' ? text.find('>') : std::string_view::npos;
            if (end != std::string_view::npos && Apply(text.substr(1, end - 1)))
                text.remove_prefix(end + 1);
            else
                Add(TakeCharacter(text));
        }
        return std::move(result);
    }

private:
    struct OpenTag {
        const Tag* tag;
        Look before;
    };

    void Add(char32_t character) {
        const std::size_t at = result.characters.size();
        // A new span begins only where the look differs from the last one, so spans follow each
        // other without gaps and are never empty; "<b></b>" leaves none.
        if (result.spans.empty() || result.spans.back().look != look) result.spans.push_back({at, at, look});
        ++result.spans.back().end;
        result.characters += character;
    }

    bool Apply(std::string_view inside) {
        const bool closes = inside.starts_with('/');
        if (closes) inside.remove_prefix(1);
        // Without an = the name is all there is and the value is empty; the minimum below keeps
        // substr within the text.
        const std::size_t equals = std::min(inside.find('='), inside.size());
        const auto isNamed = [&](const Tag& tag) { return EqualIgnoringCase(tag.name, inside.substr(0, equals)); };
        const auto tag = std::ranges::find_if(tags, isNamed);
        if (tag == std::end(tags)) return false;
        if (closes) return Close(*tag);
        return Open(*tag, inside.substr(std::min(equals + 1, inside.size())));
    }

    bool Open(const Tag& tag, std::string_view value) {
        if (value.size() > 1 && value.starts_with('"') && value.ends_with('"'))
            value = value.substr(1, value.size() - 2);
        const Look before = look;
        if (!tag.set(look, value)) {
            look = before;
            return false;
        }
        // A sprite's name is in the look only right after its own tag, as the look is put back
        // below. Such a tag stands for one character and is not recorded as open, so it needs no
        // closing.
        if (look.sprite.empty()) {
            open.push_back({&tag, before});
            return true;
        }
        Add(pictureCharacter);
        look = before;
        return true;
    }

    bool Close(const Tag& tag) {
        const auto isSame = [&](const OpenTag& other) { return other.tag == &tag; };
        const auto last = std::find_if(open.rbegin(), open.rend(), isSame);
        // It still counts as a tag and vanishes from the text.
        if (last == open.rend()) return true;  // closes nothing
        tag.restore(look, last->before);
        // A reverse iterator's base is one element further on, hence the step back.
        open.erase(last.base() - 1);
        return true;
    }

    RichText result;
    Look look;
    std::vector<OpenTag> open;
};

}  // namespace

RichText ReadTags(std::string_view text) { return TagReader().Read(text); }

// Cuts the spans anew, character by character, and leaves the characters as they are. Where a span
// begins a new one always does, which also ensures that there is a last one to compare with.
void ShowSprites(RichText& text, const std::function<std::string(char32_t)>& nameOf) {
    std::vector<Span> spans;
    for (const Span& span : text.spans)
        for (std::size_t i = span.begin; i < span.end; ++i) {
            Look look = span.look;
            if (const std::string name = nameOf(text.characters[i]); !name.empty()) look.sprite = name;
            if (i == span.begin || look != spans.back().look) spans.push_back({i, i, std::move(look)});
            ++spans.back().end;
        }
    text.spans = std::move(spans);
}

RichText WithoutTags(std::string_view text) {
    RichText plain{CharactersOf(text), {}};
    // An empty text gets no span, as with ReadTags.
    if (!plain.characters.empty()) plain.spans.push_back({0, plain.characters.size(), {}});
    return plain;
}

}  // namespace Engine
