// What is asked, and how it is dressed up. Together they name the screen that shows the question.
#pragma once

#include <string>
#include <string_view>

namespace Kelmo::App::Mission {

enum class QuestionType {
    unknown,
    selectImageAnswer, selectTextAnswer, multiselectTextAnswer, multiselectImageAnswer, open,
    dragAndDrop, fillInTheBlanks, highlight, memory, dictation,
    speechToText, openSpeech, puzzle, videoshow, coloringPicture, extremeMultiSelect, mathgrid,
    selectreading, multiselectreading, openreading,
    openNoFeedback
};

QuestionType FromApiQType(std::string_view question_type);  // the server has several names for some of them
std::string_view ApiNameOf(QuestionType);

constexpr bool isSelect(QuestionType type) {
    return type == QuestionType::selectImageAnswer || type == QuestionType::selectTextAnswer;
}
constexpr bool isMultiSelect(QuestionType type) {
    return type == QuestionType::multiselectTextAnswer || type == QuestionType::multiselectImageAnswer;
}
constexpr bool isText(QuestionType type) {
    return type == QuestionType::selectTextAnswer || type == QuestionType::multiselectTextAnswer;
}
constexpr bool isBasic(QuestionType type) {
    return isSelect(type) || isMultiSelect(type) || type == QuestionType::open;
}
constexpr bool isTextReading(QuestionType type) {
    return type == QuestionType::selectreading || type == QuestionType::multiselectreading;
}

// The values of "display_type" that screens tell apart.
namespace QuestionDisplayType {

inline constexpr std::string_view calculator = "calculator", bubble_popper = "bubble_popper", runner = "runner";
inline constexpr std::string_view no_feedback = "no_feedback", story = "story", golf = "golf", memory = "memory";
inline constexpr std::string_view dance_dj = "minigame_01", connect_the_dots = "connect_dots";

constexpr bool isCatapult(std::string_view display_type) {  // with cans, boards or panels
    return display_type == "catapult_cans" || display_type == "catapult_boards" || display_type == "catapult_panels";
}

}  // namespace QuestionDisplayType

// The type of the route to the question's screen, such as "memory_connect_dots"; empty when there can be none.
std::string CheckMigratedTypes(QuestionType, std::string_view display_type);

}  // namespace Kelmo::App::Mission
