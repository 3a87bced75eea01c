// Counts down the days until new gems can be earned, once a child has all of the week.
#pragma once

#include "core/i18n/babel.h"
#include "engine/canvas/layout.h"
#include "engine/text/text.h"
#include "ui/images/image_reference.h"

namespace Kelmo::App::Mission {

class GemCalendarSection : public BehaviourV2 {
    DESCRIBED
public:
    void SetupCalenderSectionElements(int daysLeft);
    void AnimateCalender();
    void SetCalenderForTooltip();  // once it is set up: to the left, and without counting

private:
    void SetDaysText(int days);

    Ref<Babel> babel;
    Ref<Column> calenderItemGroup;
    Ref<Row> upperItemsGroup, LowerItems;
    std::vector<Ref<Text>> textElements;
    Ref<Text> calendarNumberText;
    Ref<ImageReference> imageReference;

    int displayedNumber = 7;
    int daysLeft = 0;
};

}  // namespace Kelmo::App::Mission
