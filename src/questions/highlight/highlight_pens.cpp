#include "questions/highlight/highlight_pens.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "questions/highlight/highlight_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(HighlightPen, property<&T::background, &T::selectionIndicator>())
DESCRIBE(HighlightPensManager, child<&T::pensBuilder>("PensBuilder"), child<&T::checkButton>("CheckButton"))

static constexpr std::string_view colorSorter[] = {"orange", "yellow"};  // all others come after these

void HighlightPen::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void HighlightPen::ApplyModel(const Ref<PenModel>& pen) {
    model = pen;
    background->color = pen->color;
}

void HighlightPen::WhenClicked() { bus->Publish(HighlightQuestionSignals::cmd_Pen_Click, model); }

// The one in use is pulled half out of its holder.
void HighlightPen::SetSelected(bool selected) {
    selectionIndicator->SetActive(selected);
    SafeKill(lift);
    lift = Animate().Append(To<&Node::position, &Vec2::y>(*background->node, selected ? 0 : -44, 0.2f, ease::OutBack));
}

void HighlightPensManager::ApplyModel(const PenModels& models, const HighlightAnswerModels& answers) {
    pensBuilder->RemoveAll();
    pens.clear();
    for (const Ref<PenModel>& model : FilterPens(models, answers))
        pens.emplace_back(pensBuilder->Resolve<HighlightPen>(model->color_name))->ApplyModel(model);
    checkButton->ApplyModel(ButtonFor("", HighlightQuestionSignals::cmd_Check));
    SetCheckable(true);
}

void HighlightPensManager::SetCheckable(bool on) { checkButton->node->Get<IButton>()->SetInteractable(on); }

PenModels HighlightPensManager::FilterPens(PenModels models, const HighlightAnswerModels& answers) {
    std::erase_if(models, [&](const Ref<PenModel>& pen) {
        return std::ranges::count(answers, pen->color_name, &HighlightAnswerModel::color) == 0;
    });
    std::ranges::sort(models, PenColorSorter);
    return models;
}

bool HighlightPensManager::PenColorSorter(const Ref<PenModel>& first, const Ref<PenModel>& second) {
    return std::ranges::find(colorSorter, first->color_name) < std::ranges::find(colorSorter, second->color_name);
}

}  // namespace Kelmo::App::Mission
