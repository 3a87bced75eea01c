#include "mission/screens/question_slots.h"

#include <algorithm>

namespace Kelmo::App::Mission {

struct QuestionSlot {
    QuestionType type;
    std::string_view name;
    std::string_view display_type = {};  // any, when it is empty
};

// The first that fits counts.
static constexpr QuestionSlot questionSlots[] = {
    {QuestionType::dragAndDrop, "dragnDropQuestionScreen"},
    {QuestionType::puzzle, "puzzleScreen"},
    {QuestionType::memory, "connectTheDotsScreen", QuestionDisplayType::connect_the_dots},
    {QuestionType::memory, "memoryScreen"},
    {QuestionType::mathgrid, "mathgridScreen"},
    {QuestionType::videoshow, "videoshowScreen"},
    {QuestionType::coloringPicture, "coloringPictureScreen"},
    {QuestionType::extremeMultiSelect, "bubblePopperScreen", QuestionDisplayType::bubble_popper},
    {QuestionType::extremeMultiSelect, "flashcardsScreen"},
    {QuestionType::highlight, "highlightScreen"},
    {QuestionType::speechToText, "speechToTextScreen"},
    {QuestionType::openSpeech, "speechToTextScreen"},
    {QuestionType::selectreading, "readingComprehensionScreen"},
    {QuestionType::multiselectreading, "readingComprehensionScreen"},
    {QuestionType::openreading, "readingComprehensionScreen"},
};

static std::string_view SlotOfBasic(QuestionType type, std::string_view display_type, bool isLayoutV2) {
    const bool hasTextAnswers = isText(type) || type == QuestionType::open;
    if (QuestionDisplayType::isCatapult(display_type)) return "catapultScreen";
    if (display_type == QuestionDisplayType::dance_dj) return "danceDJQTScreen";
    if (display_type == QuestionDisplayType::story) return "storyScreen";
    if (hasTextAnswers && display_type == QuestionDisplayType::no_feedback) return "openNoFeedbackScreen";
    if (isLayoutV2) return "SelectQTScreen";
    return hasTextAnswers ? "basicTextAnswerQuestionScreen" : "basicImageAnswerQuestionScreen";
}

std::string_view SlotOf(QuestionType type, std::string_view display_type, bool isLayoutV2) {
    if (display_type == QuestionDisplayType::calculator) return "calculatorQuestionScreen";
    if (isBasic(type)) return SlotOfBasic(type, display_type, isLayoutV2);
    const auto* const found = std::ranges::find_if(questionSlots, [&](const QuestionSlot& slot) {
        return slot.type == type && (slot.display_type.empty() || slot.display_type == display_type);
    });
    return found != std::end(questionSlots) ? found->name : defaultQuestionScreen;
}

}  // namespace Kelmo::App::Mission
