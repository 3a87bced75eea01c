#include "questions/highlight/highlight_answers.h"
#include "engine/scene/setting.h"
#include "questions/highlight/highlight_signals.h"
#include "ui/effects/round_effect.h"
#include "ui/text/larger_lines.h"

namespace Kelmo::App::Mission {

DESCRIBE(HighlightAnswerItem, property<&T::text, &T::background, &T::genericButton, &T::animUnderline>())
DESCRIBE(HighlightAnswerItemsManager,
    child<&T::answerItemsBuilder>("AnswerItemsBuilder"),
    property<&T::paragraphCreator>())

void HighlightAnswerItem::AfterAwake() {
    const auto tell = [this](const Command<Ref<HighlightAnswerItem>>& command) {
        return [this, command] { bus->Publish(command, Ref<HighlightAnswerItem>(*this)); };
    };
    genericButton->TouchDown.Add(*this, tell(HighlightQuestionSignals::cmd_Answer_PointerDown));
    genericButton->TouchUp.Add(*this, tell(HighlightQuestionSignals::cmd_Answer_PointerUp));
    genericButton->onClick.Add(*this, [this] { AnswerPartOnClick(); });
}

void HighlightAnswerItem::AnswerPartOnClick() {
    bus->Publish(HighlightQuestionSignals::cmd_Answer_Click, Ref<HighlightAnswerItem>(*this));
}

void HighlightAnswerItem::ApplyModel(const Ref<HighlightAnswerModel>& shown) {
    model = shown;
    text->text = model->model->text;
    ClearColor();
    ClearUnderlineAnimator();
}

// A stroke reaches a little beyond its first and its last letter.
void HighlightAnswerItem::JoinNeighbours(bool left, bool right) {
    constexpr float beyond = 7, overlap = 1;
    const Ref<RoundEffect> corners = background->node->Get<RoundEffect>();
    corners->SetLeftRound(!left);
    corners->SetRightRound(!right);
    Rect offsets = background->node->Offsets();
    offsets.min.x = left ? -overlap : -beyond;
    offsets.max.x = right ? overlap : beyond;
    background->node->SetOffsets(offsets);
}

Routine HighlightAnswerItem::CallAttention(Color colorTo) {
    animUnderline->node->SetActive(true);
    animUnderline->Play("UnderlineAnimator");
    co_await Seconds(timeToUnderline);
    ClearUnderlineAnimator();
    co_await Seconds(timeToColour - timeToUnderline);
    model->is_correct ? ChangeColor(colorTo) : ClearColor();
}

void HighlightAnswerItemsManager::ApplyModel(const HighlightAnswerModels& models) {
    answerItemsBuilder->RemoveAll();
    paragraphCreator->Clean();
    answers.clear();
    for (std::size_t i = 0; i < models.size(); ++i) {
        const auto isInGroup = [&](std::size_t other) {
            return other < models.size() && models[other]->colorGroupId == models[i]->colorGroupId;
        };
        HighlightAnswerItem& item = *answers.emplace_back(answerItemsBuilder->Resolve<HighlightAnswerItem>());
        item.ApplyModel(models[i]);
        item.JoinNeighbours(i > 0 && isInGroup(i - 1), isInGroup(i + 1));
    }
    paragraphCreator->AddRangeParagraphObjectConvertable({answers.begin(), answers.end()}, false);
    node->Get<LargerLines>()->Fit();
}

}  // namespace Kelmo::App::Mission
