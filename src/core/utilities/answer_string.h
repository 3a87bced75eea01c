// An answer as a child types it, and as it counts: keyboards write apostrophes, spaces and minus signs in several ways,
// a blank beside a number or a full stop at the end means nothing, and nobody sees what a word processor has left in the
// right answer.
#pragma once

#include <string>
#include <string_view>

namespace Kelmo {

class AnswerString {
public:
    AnswerString(std::string_view text);

    bool Equals(std::string_view other) const;
    bool EqualsIgnoringCase(std::string_view other) const;

private:
    std::string answer;
};

}  // namespace Kelmo
