#include "ui/skins/backdrop.h"
#include "core/signals/segmentation_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Backdrop,
    inject<&T::segmentation>(), property<&T::junior, &T::medior, &T::senior>(),
    property<&T::quietJunior, &T::quietMedior, &T::quietSenior, &T::flowers>(),
    on<&T::OnSegmentationSwitched>(SegmentationSignals::cmd_Switch))

void Backdrop::OnSegmentationSwitched() {
    const SegmentsEnum age = segmentation->GetCurrentSegmentation();
    const bool isQuiet = quietJunior && WideScreen::Is(*node);
    constexpr float enoughHeight = 1900;
    if (flowers)
        flowers->SetActive(isQuiet && age == SegmentsEnum::junior &&
                           node->stage.screen.CanvasSize().y >= enoughHeight);
    const auto choose = [&](const Ref<Sprite>& lively, const Ref<Sprite>& quiet) { return isQuiet ? quiet : lively; };
    node->Get<Picture>()->sprite = age == SegmentsEnum::senior   ? choose(senior, quietSenior)
                                   : age == SegmentsEnum::medior ? choose(medior, quietMedior)
                                                                 : choose(junior, quietJunior);
}

}  // namespace Kelmo
