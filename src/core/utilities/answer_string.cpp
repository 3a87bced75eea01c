#include "core/utilities/answer_string.h"
#include "core/engine.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Kelmo {

static char32_t AsTyped(char32_t character) {
    switch (character) {
        case U'\u2018':
        case U'\u2019': return U'\'';
        case U'\u00A0':
        case U'\u202F': return U' ';
        case U'\u2212':
        case U'\u2013': return U'-';
        default: return character;
    }
}

static bool IsDigit(char character) { return character >= '0' && character <= '9'; }

// "17 cm" is "17cm", and "1 000" is "1000", but 2 1/2 is not 21/2.
static bool IsIdle(char before, std::string_view after) {
    const std::size_t digits = std::ranges::find_if_not(after, IsDigit) - after.begin();
    return IsDigit(before) ? digits == 0 || digits == 3 : digits > 0;
}

// But "!" may be the whole answer.
static std::string WithoutFullStop(std::string text) {
    const std::size_t last = text.find_last_not_of(" .,!");
    if (last != text.npos) text.resize(last + 1);
    return text;
}

static std::string Normalised(std::string_view text) {
    std::string typed, plain;
    for (const char32_t character : CharactersOf(Tidy(text))) Append(typed, AsTyped(character));
    for (std::size_t i = 0; i < typed.size(); ++i)
        if (typed[i] != ' ' || plain.empty() || !IsIdle(plain.back(), std::string_view(typed).substr(i + 1)))
            plain += typed[i];
    return WithoutFullStop(std::move(plain));
}

AnswerString::AnswerString(std::string_view text) : answer(Normalised(text)) {}

bool AnswerString::Equals(std::string_view other) const { return answer == Normalised(other); }

bool AnswerString::EqualsIgnoringCase(std::string_view other) const {
    return EqualIgnoringCase(answer, Normalised(other));
}

}  // namespace Kelmo
