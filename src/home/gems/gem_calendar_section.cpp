#include "home/gems/gem_calendar_section.h"
#include "engine/scene/setting.h"
#include "home/gems/gem_section_model.h"
#include "ui/containers/section.h"

namespace Kelmo::App::Mission {

DESCRIBE(GemCalendarSection,
    inject<&T::babel>(),
    property<&T::calenderItemGroup, &T::upperItemsGroup, &T::LowerItems, &T::textElements, &T::calendarNumberText>(),
    property<&T::imageReference>())

void GemCalendarSection::SetupCalenderSectionElements(int days) {
    daysLeft = days;
    const char* const words[] = {"Play again in", daysLeft == 1 ? "day for" : "days for", "new gems."};
    for (std::size_t i = 0; i < textElements.size(); ++i) textElements[i]->text = babel->GetText(words[i]);
    imageReference->SetImage(ImagesEnum::CalendarInverted);
    SetDaysText(displayedNumber);
}

void GemCalendarSection::SetDaysText(int days) {
    displayedNumber = days;
    calendarNumberText->text = std::to_string(days);
}

void GemCalendarSection::AnimateCalender() {
    constexpr int daysOfWeek = 7;
    const float seconds = static_cast<float>(daysOfWeek - daysLeft) * 0.15f;
    Node& calendar = *imageReference->node;
    Animate(EndsWhen::SwitchedOff)
        .Wait(0.75f)
        .Append(FromTo(displayedNumber, daysLeft, seconds, [this](int days) { SetDaysText(days); }))
        .Append(ScaleTo(calendar, 1.5f, 0.2f))
        .Append(ScaleTo(calendar, 1, 0.3f))
        .Wait(0.75f)
        .Call([this] { bus->Publish(GemSectionSignals::cmd_FinishAnimation); });
}

void GemCalendarSection::SetCalenderForTooltip() {
    imageReference->SetImage(ImagesEnum::CalendarBlue);
    node->pivot = {0, 0.5f};
    node->anchors = {{0, 0.5f}, {0, 0.5f}};
    node->position.x = 0;
    calenderItemGroup->alignment = Alignment::Left;
    upperItemsGroup->alignment = Alignment::BottomLeft;
    LowerItems->alignment = Alignment::Left;
    SetDaysText(daysLeft);
}

}  // namespace Kelmo::App::Mission
