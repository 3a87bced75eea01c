#include "home/gems/gem_section.h"
#include "engine/scene/setting.h"
#include "ui/scroll/tween_extension.h"

namespace Kelmo::App::Mission {

DESCRIBE(GemSection,
    inject<&T::babel>(),
    property<&T::gems, &T::gemStateComponents, &T::gemCalendarSection, &T::textElement, &T::height>(),
    property<&T::aim, &T::todaysShare, &T::hasShortAim>(),
    on<&T::InvokePostAnimation>(GemSectionSignals::cmd_InvokePostAnimation),
    on<&T::FinishAnimation>(GemSectionSignals::cmd_FinishAnimation))

static constexpr float heightWithCalendar = 444;
static constexpr float gemsBelowCalendar = -188;
static constexpr float messageTop = -48;  // from where it comes out behind the gems

void GemSection::ApplyModel(const GemSectionModel& shown) {
    model = shown;
    model.gemIndex = std::clamp(model.gemIndex, 0, GemSectionModel::lastOfWeek);
    const bool waits = model.WaitsForNewWeek() && !model.isTooltip;
    ShowCalendar(waits);
    ShowMessage(!waits && model.HasMessage());
    ShowAim();
    ShareRow();
    for (int i = 0; i < static_cast<int>(gemStateComponents.size()); ++i) gemStateComponents[i]->ApplyModel({model, i});
}

void GemSection::ShowCalendar(bool on) {
    gemCalendarSection->node->SetActive(on);
    gems->position.y = on ? gemsBelowCalendar : 0;
    node->preferred.y = on ? heightWithCalendar : height;
    if (on) gemCalendarSection->SetupCalenderSectionElements(model.days_left_to_earn_new_gems);
}

void GemSection::ShowAim() {
    constexpr float room = 76;
    const bool on = model.questionsLeft > 0;
    aim->node->SetActive(on);
    if (!on) return;
    gems->position.y = -room;
    node->preferred.y += room;
    SayAim();
}

void GemSection::SayAim() {
    const int left = model.questionsLeft;
    if (hasShortAim)
        aim->text = left == 1 ? babel->GetText("{0} more question", left) : babel->GetText("{0} more questions", left);
    else
        aim->text = left == 1 ? babel->GetText("{0} more question until your gem", left)
                              : babel->GetText("{0} more questions until your gem", left);
}

void GemSection::ShareRow() {
    float left = 0;
    for (int i = 0; i <= GemSectionModel::lastOfWeek; ++i) {
        const float share = i == model.gemIndex ? todaysShare : (1 - todaysShare) / GemSectionModel::lastOfWeek;
        gemStateComponents[i]->node->anchors = {{left, 0}, {left + share, 1}};
        left += share;
    }
}

// At once if the gem was full before; else it waits for the gem.
void GemSection::ShowMessage(bool on) {
    textElement->text = babel->GetText(model.gemIndex == GemSectionModel::lastOfWeek
                                           ? "Next week you can earn new gems!"
                                           : "Tomorrow you can earn your next gem!");
    textElement->node->SetActive(on);
    growth = 0;
    if (!on) return;
    node->Parent()->LayOut();  // which says how wide the lines may be
    textElement->node->SetOffsets({{0, 0}, {0, messageTop}});
    if (model.IsFull()) {
        node->preferred.y = HeightWithMessage();
    } else {
        growth = HeightWithMessage() - node->preferred.y;
        textElement->node->SetActive(false);
    }
}

float GemSection::HeightWithMessage() const {
    constexpr float lineHeight = 60, below = 24;
    return static_cast<float>(textElement->LineCount()) * lineHeight + height + below;
}

// ---- Animation

void GemSection::EnteringDone(std::function<void()> callback) {
    finishedAnimationCallback = std::move(callback);
    gemStateComponents[model.gemIndex]->AnimateProgressBar();
    if (gemCalendarSection->node->IsSwitchedOn()) gemCalendarSection->AnimateCalender();
}

void GemSection::InvokePostAnimation() {
    Node& message = *textElement->node;
    message.SetActive(true);
    message.SetOffsets({});
    node->LayOut();
    Animate(EndsWhen::SwitchedOff)
        .Append(TweenExtension::TweenTop(message, messageTop, 0.5f))
        .Join(TweenExtension::TweenPreferredHeight(*node, HeightWithMessage(), 0.5f))
        .Wait(0.6f)
        .Call([this] { FinishAnimation(); });
}

void GemSection::FinishAnimation() {
    if (const auto callback = std::exchange(finishedAnimationCallback, nullptr)) callback();
}

}  // namespace Kelmo::App::Mission
