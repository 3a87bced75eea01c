#include "shop/goodies/coming_soon_item.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/time/moment.h"

namespace Kelmo {

DESCRIBE(ComingSoonItem,
    inject<&T::babel, &T::playerDataModel>(),
    child<&T::titleLabel>(), child<&T::timerLabel>(), child<&T::dayLabel>(), child<&T::image>(), child<&T::price>())

static int LocalNumber(Moment moment, const char* format) { return std::stoi(FormatLocal(moment, format)); }

void ComingSoonItem::ApplyModel(const ComingSoonItemModel& model) {
    titleLabel->text = model.title;
    image->ApplyModel(model.image_url);
    price->Show(model.cost, playerDataModel->gems_enabled);
    availableDateTime = Moment(std::chrono::seconds(static_cast<std::int64_t>(model.available_timestamp)));
    CountDown();
    SafeKill(timerSequence);
    timerSequence = Animate().Wait(1).Call([this] { CountDown(); }).Repeat();
}

void ComingSoonItem::CountDown() {
    using namespace std::chrono;
    const seconds wait = std::max(floor<seconds>(availableDateTime - Now()), seconds(0));
    const hh_mm_ss left(wait);
    timerLabel->text = wait >= days(2) ? babel->GetText("{0} more days", round<days>(wait).count())
                                       : babel->GetText("{0}h:{1}m:{2}s", left.hours().count(), left.minutes().count(),
                                                        left.seconds().count());
    dayLabel->text = GetComingSoonDay();
}

std::string ComingSoonItem::GetComingSoonDay() const {
    using namespace std::chrono;
    static constexpr const char* WeekDays[] = {"sunday",   "monday", "tuesday", "wednesday",
                                               "thursday", "friday", "saturday"};
    const Moment now = floor<seconds>(Now());
    const Moment midnight =
        now - hours(LocalNumber(now, "%H")) - minutes(LocalNumber(now, "%M")) - seconds(LocalNumber(now, "%S"));
    const auto daysAhead = floor<days>(availableDateTime - midnight).count();
    if (daysAhead <= 0) return babel->GetText("today");
    if (daysAhead == 1) return babel->GetText("tomorrow");
    if (daysAhead > 6) return babel->GetText("next week");
    return babel->GetText("Starting {0}", babel->GetText(WeekDays[LocalNumber(availableDateTime, "%w")]));
}

}  // namespace Kelmo
