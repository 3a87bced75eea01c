#include "ui/widgets/xp_icon.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(XPIcon,
    property<&T::front, &T::animator, &T::levelId>(),
    part<&T::futureSet, &XPIcon::ColorSet::text>("futureText"),
    part<&T::futureSet, &XPIcon::ColorSet::foreground>("future"),
    part<&T::obtainedSet, &XPIcon::ColorSet::text>("obtainedText"),
    part<&T::obtainedSet, &XPIcon::ColorSet::foreground>("obtained"),
    part<&T::collectSet, &XPIcon::ColorSet::text>("collectText"),
    part<&T::collectSet, &XPIcon::ColorSet::foreground>("collect"))

void XPIcon::ApplyModel(const XPIconModel& model) {
    const ColorSet& set = !model.unlocked ? futureSet : model.CanCollect ? collectSet : obtainedSet;
    animator->SetOn(model.CanCollect);
    levelId->text = model.level;
    levelId->color = set.text;
    front->color = set.foreground;
}

}  // namespace Kelmo
