/*
 * Looks for questions that would leave the child stuck, and names the first fault found. Blanks
 * and highlighting are judged by the segments of their exercise; for other types it depends on the
 * type and its settings whether an empty list of answers is a fault.
 */
#include "mission/question/question_fault.h"
#include "engine/objects/unicode.h"
#include "mission/question/exercise.h"
#include "mission/question/question_type.h"

#include <algorithm>

namespace Kelmo::App::Mission {

// The screen would wait for a right answer for ever, unless it is the one that then has a button to go on.
static bool NeedsAnswers(QuestionType type, const Json& question) {
    // These types need answers whatever their display or feedback settings.
    if (isTextReading(type) || type == QuestionType::openreading || type == QuestionType::dictation) return true;
    const bool canBeRead = type == QuestionType::selectTextAnswer && ValueAt<bool>(question, "layout_v2");
    // The rest need them only in the standard display and with feedback.
    return (isBasic(type) || type == QuestionType::dragAndDrop) && !canBeRead &&
           ValueAt<std::string>(question, "display_type") == "standard" && !ValueAt<bool>(question, "no_feedback");
}

static bool CannotBeMarked(const ExerciseSegment& segment) {
    const auto [words, pen] = SplitOffPen(segment.text);
    // Unmarked segments pass. A marked one needs words that are not blank and one of these three
    // pens.
    return segment.isMarked && (Trim(words).empty() || (pen != "yellow" && pen != "pink" && pen != "orange"));
}

static std::string_view FaultOfExercise(QuestionType type, const std::string& exercise) {
    const std::vector<ExerciseSegment> segments = SplitExercise(exercise);
    // An empty exercise has no marked segment either, so it ends here.
    if (std::ranges::none_of(segments, &ExerciseSegment::isMarked)) return "its exercise marks nothing";
    // Pens matter only for highlighting; for blanks a single marked segment is enough.
    const bool lacksPen = type == QuestionType::highlight && std::ranges::any_of(segments, CannotBeMarked);
    return lacksPen ? "its exercise needs a pen that there is not" : "";
}

// The words returned are literals, so the view stays valid after the question is gone.
std::string_view FaultOf(const Json& question) {
    const QuestionType type = FromApiQType(ValueAt<std::string>(question, "question_type"));
    if (type == QuestionType::fillInTheBlanks || type == QuestionType::highlight)
        return FaultOfExercise(type, ValueAt<std::string>(question, "exercise"));
    return NeedsAnswers(type, question) && ValueAt<Json>(question, "answers").empty() ? "it has no answers" : "";
}

}  // namespace Kelmo::App::Mission
