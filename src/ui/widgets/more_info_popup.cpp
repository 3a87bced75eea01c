#include "ui/widgets/more_info_popup.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(MoreInfoPopup, property<&T::explanation, &T::title, &T::image>())

void MoreInfoPopup::ApplyModel(const MoreInfoModel& model) {
    title->text = model.title;
    explanation->text = model.explanation;
    if (model.image) image->sprite = model.image;
}

}  // namespace Kelmo
