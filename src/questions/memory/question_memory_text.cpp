#include "questions/memory/question_memory_text.h"
#include "engine/scene/setting.h"
#include "questions/memory/memory_question_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionMemoryText,
    property<&T::actionButton, &T::count>(),
    on<&T::ShowCollectionButton>(MemoryQuestionSignals::cmd_Card_Stash))

void QuestionMemoryText::ApplyModel(const ContentModel& content) {
    node->Get<QuestionCard>()->ApplyModel(content);
    node->SetActive(true);
    actionButton->SetActive(false);
    cards = 0;
}

void QuestionMemoryText::ShowCollectionButton() {
    actionButton->SetActive(true);
    count->text = std::to_string((++cards + 1) / 2);
}

}  // namespace Kelmo::App::Mission
