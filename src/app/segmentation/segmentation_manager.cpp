#include "app/segmentation/segmentation_manager.h"
#include "core/signals/segmentation_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(SegmentationManager,
    singletonModule(),
    inject<&T::backgroundCamera>("mainCamera"),
    property<&T::imageSetManager, &T::backgroundColors>(),
    providesSingleton<&T::ProvideSegmentation>(),
    providesSingleton<&T::ProvideImageSetManager>(),
    on<&T::CurrentUser>(UserSignals::cmd_CurrentUser, UserSignals::model_CurrentUser))

void SegmentationManager::CurrentUser(const Ref<BaseUser>& user) {
    if (!user) return;
    const std::string& name = user->segmentation;
    const std::optional<SegmentsEnum> known = FindValue<SegmentsEnum>(name);
    if (!known && !name.empty() && name != "default") logger->Error("Segment \"{0}\" is not supported", name);
    const SegmentsEnum wanted = known.value_or(SegmentsEnum::default_);
    if (wanted == segment) return logger->Info("Segment '{0}' stays the same.", NameOf(wanted));
    SwitchSegmentation(wanted, nullptr, 1);
}

void SegmentationManager::SwitchSegmentation(SegmentsEnum wanted, std::function<void()> callback,
                                             float transitionDuration) {
    logger->Info("Segmentation change to {0}", NameOf(wanted));
    ChangeBackground(wanted, transitionDuration);
    if (wanted == segment) return;
    segment = wanted;
    bus->Publish(SegmentationSignals::cmd_Switch);
    bus->Publish(SegmentationSignals::model_Current, segment);
    if (callback) callback();
}

std::string SegmentationManager::AddressOf(SegmentsEnum segment, const std::string& asset) {
    return FormatText("Segment/{0}/{1}", segment == SegmentsEnum::default_ ? "default" : NameOf(segment), asset);
}

void SegmentationManager::ChangeBackground(SegmentsEnum wanted, float seconds) {
    const ColorSegment* const background = Find(backgroundColors, wanted);
    if (!background || !backgroundCamera) return;
    Sequence& change = Animate().Append(To<&Camera::background>(*backgroundCamera, background->Color(), seconds));
    if (node->stage.clock.scale > 2) change.Complete();
}

}  // namespace Kelmo
