#include "core/utilities/answer_string.h"
#include "core/engine.h"
#include "engine/objects/unicode.h"

namespace Kelmo {

static std::string Normalised(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        const bool isQuote = character == U'\u2018' || character == U'\u2019';
        Append(plain, isQuote ? U'\'' : character == U'\u00A0' ? U' ' : character);
    }
    return plain;
}

AnswerString::AnswerString(std::string_view text) : answer(Normalised(text)) {}

bool AnswerString::Equals(std::string_view other) const { return answer == Normalised(other); }

bool AnswerString::EqualsIgnoringCase(std::string_view other) const {
    return EqualIgnoringCase(answer, Normalised(other));
}

}  // namespace Kelmo
