#include "home/gems/gem_section.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(GemSection,
    inject<&T::babel>(),
    property<&T::gemStateComponents, &T::gemCalendarSection, &T::line, &T::won, &T::todaysShare>(),
    on<&T::InvokePostAnimation>(GemSectionSignals::cmd_InvokePostAnimation),
    on<&T::FinishAnimation>(GemSectionSignals::cmd_FinishAnimation))

// What is said of the next gem waits until today's is full.
void GemSection::ApplyModel(const GemSectionModel& shown) {
    model = shown;
    model.gemIndex = std::clamp(model.gemIndex, 0, GemSectionModel::lastOfWeek);
    const bool waits = model.WaitsForNewWeek() && !model.isTooltip;
    gemCalendarSection->node->SetActive(waits);
    if (waits) gemCalendarSection->SetupCalenderSectionElements(model.days_left_to_earn_new_gems);
    line->text = Line();
    line->node->SetActive(!waits && !line->text.empty());
    won->SetActive(model.BecomesFull());
    for (const Ref<Node>& part : {Ref<Node>(*line->node), won}) part->scale = Evenly(model.BecomesFull() ? 0 : 1);
    ShareRow();
    for (int i = 0; i < static_cast<int>(gemStateComponents.size()); ++i) gemStateComponents[i]->ApplyModel({model, i});
}

std::string GemSection::Line() const {
    const int left = model.questionsLeft;
    if (left == 1) return babel->GetText("{0} more question until your gem", left);
    if (left > 1) return babel->GetText("{0} more questions until your gem", left);
    if (!model.HasMessage()) return "";
    return babel->GetText(model.gemIndex == GemSectionModel::lastOfWeek ? "Next week you can earn new gems!"
                                                                        : "Tomorrow you can earn your next gem!");
}

void GemSection::ShareRow() {
    float left = 0;
    for (int i = 0; i <= GemSectionModel::lastOfWeek; ++i) {
        const float share = i == model.gemIndex ? todaysShare : (1 - todaysShare) / GemSectionModel::lastOfWeek;
        gemStateComponents[i]->node->anchors = {{left, 0}, {left + share, 1}};
        left += share;
    }
}

// ---- Animation

void GemSection::EnteringDone(std::function<void()> callback) {
    finishedAnimationCallback = std::move(callback);
    gemStateComponents[model.gemIndex]->AnimateProgressBar();
    if (gemCalendarSection->node->IsSwitchedOn()) gemCalendarSection->AnimateCalender();
}

void GemSection::InvokePostAnimation() {
    Animate(EndsWhen::SwitchedOff)
        .Append(ScaleTo(*line->node, 1, 0.5f, ease::OutBack))
        .Join(ScaleTo(*won, 1, 0.5f, ease::OutBack))
        .Wait(0.6f)
        .Call([this] { FinishAnimation(); });
}

void GemSection::FinishAnimation() {
    if (const auto callback = std::exchange(finishedAnimationCallback, nullptr)) callback();
}

}  // namespace Kelmo::App::Mission
