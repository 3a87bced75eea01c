#include "mission/question/question_type.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Kelmo::App::Mission {

using enum QuestionType;

struct ApiName {
    std::string_view name;
    QuestionType type;
};

// Where a type has several, the first one is its own.
static constexpr ApiName apiNames[] = {
    {"select_image_answer", selectImageAnswer},
    {"imagequestionimageanswerselect", selectImageAnswer},
    {"textquestionimageanswerselect", selectImageAnswer},
    {"draganddrop", dragAndDrop},
    {"textquestiondraganddrop", dragAndDrop},
    {"select_text_answer", selectTextAnswer},
    {"select", selectTextAnswer},
    {"selectwithvideo", selectTextAnswer},
    {"selectwithextraimage", selectTextAnswer},
    {"multiselect_text_answer", multiselectTextAnswer},
    {"multiselect", multiselectTextAnswer},
    {"multiselectwithextraimage", multiselectTextAnswer},
    {"multiselect_image_answer", multiselectImageAnswer},
    {"imagequestionimageanswermultiselect", multiselectImageAnswer},
    {"textquestionimageanswermultiselect", multiselectImageAnswer},
    {"open", open},
    {"textorimagequestiontextansweropen", open},
    {"textorimagequestionnumberansweropen", open},
    {"imagequestionnumberansweropen", open},
    {"openwithextraimage", open},
    {"speech", speechToText},
    {"open_speech", openSpeech},
    {"openspeech", openSpeech},
    {"puzzle", puzzle},
    {"fillintheblanks", fillInTheBlanks},
    {"memory", memory},
    {"matching", memory},
    {"videoshow", videoshow},
    {"coloringpicture", coloringPicture},
    {"extrememultiselect", extremeMultiSelect},
    {"highlight", highlight},
    {"no_feedback", openNoFeedback},
    {"opennofeedback", openNoFeedback},
    {"dictation", dictation},
    {"selectreading", selectreading},
    {"multiselectreading", multiselectreading},
    {"openreading", openreading},
    {"mathgrid", mathgrid},
    {"unknown", unknown},
};

QuestionType FromApiQType(std::string_view question_type) {
    const auto* const found = std::ranges::find(apiNames, ToLower(question_type), &ApiName::name);
    return found != std::end(apiNames) ? found->type : unknown;
}

std::string_view ApiNameOf(QuestionType type) { return std::ranges::find(apiNames, type, &ApiName::type)->name; }

// Each of these types has a screen for each of these displays, or the display has one for all types.
static constexpr QuestionType migratedQuestions[] = {
    fillInTheBlanks, dictation, highlight, selectTextAnswer, multiselectTextAnswer, multiselectImageAnswer,
    dragAndDrop, selectImageAnswer, open, extremeMultiSelect, memory,
};
static constexpr std::string_view migratedDisplayType[] = {
    "connect_dots", "standard", "minigame_01",   "calculator", "no_feedback",
    "memory",       "catapult", "bubble_popper", "story",
};

std::string CheckMigratedTypes(QuestionType type, std::string_view display_type) {
    if (display_type.find("catapult") != std::string_view::npos) display_type = "catapult";
    const auto has = [](const auto& list, auto item) { return std::ranges::find(list, item) != std::end(list); };
    if (!has(migratedDisplayType, display_type)) return {};
    if (has(migratedQuestions, type)) return std::string(ApiNameOf(type)) + "_" + std::string(display_type);
    return display_type == "standard" ? "" : std::string(display_type);
}

}  // namespace Kelmo::App::Mission
