/*
 * Fills three texts that read together as one line, such as "Choose 2 answers.", and switches its
 * node off when no more than one answer is asked for.
 */
#include "questions/answers/multiselect_hint_panel.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MultiselectHintPanel,
    inject<&T::babel>(), child<&T::leftText>(), child<&T::middleText>(), child<&T::rightText>())

void MultiselectHintPanel::ApplyModel(const ChoiceQuestionModel& model) {
    node->SetActive(model.choiceCount() > 1);
    leftText->text = babel->GetText("Choose");
    middleText->text = std::to_string(model.choiceCount());
    rightText->text = babel->GetText("answers.");
}

}  // namespace Kelmo::App::Mission
