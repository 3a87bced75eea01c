// The text of an exercise, in which square brackets mark what the child has to find: "The [cat] sat".
#pragma once

#include <string_view>
#include <vector>

namespace Kelmo::App::Mission {

struct ExerciseSegment {
    std::string_view source;  // as it is written
    std::string_view text;    // without the brackets
    bool isMarked = false;
};

// Before each marked segment stands a plain one, which may be empty. "[]" and lone brackets are plain text.
std::vector<ExerciseSegment> SplitExercise(std::string_view exercise);

// Of a marked segment that names a pen, "the dog|yellow": its words, and the pen; that is empty where it names none.
std::pair<std::string_view, std::string_view> SplitOffPen(std::string_view text);

}  // namespace Kelmo::App::Mission
