#include "mission/question/exercise.h"

#include <algorithm>

namespace Kelmo::App::Mission {

// With its brackets; empty, and at the end of the text, when there is none.
static std::string_view FirstMarked(std::string_view text) {
    for (std::size_t open = text.find('['); open != text.npos; open = text.find('[', open + 1)) {
        const std::size_t close = text.find(']', open);
        if (close != text.npos && close > open + 1) return text.substr(open, close + 1 - open);
    }
    return text.substr(text.size());
}

std::vector<ExerciseSegment> SplitExercise(std::string_view exercise) {
    std::vector<ExerciseSegment> segments;
    while (!exercise.empty()) {
        const std::string_view marked = FirstMarked(exercise), plain(exercise.begin(), marked.begin());
        segments.push_back({plain, plain});
        exercise.remove_prefix(plain.size() + marked.size());
        if (marked.empty()) continue;
        std::string_view inside = marked.substr(marked.find_first_not_of('['));
        inside.remove_suffix(1);
        segments.push_back({marked, inside, true});
    }
    return segments;
}

std::pair<std::string_view, std::string_view> SplitOffPen(std::string_view text) {
    const std::string_view words = text.substr(0, text.find('|'));
    const std::string_view rest = text.substr(std::min(words.size() + 1, text.size()));
    return {words, rest.substr(0, rest.find('|'))};
}

}  // namespace Kelmo::App::Mission
