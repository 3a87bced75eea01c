#include "ui/widgets/navigation_header.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "ui/widgets/ui_helper.h"

namespace Kelmo {

DESCRIBE(NavigationHeader, property<&T::title, &T::icon, &T::shimmer, &T::backGround, &T::graphic>())
DESCRIBE(NavigationHeaderModel, json<&T::title, &T::imageEnum, &T::isShimmer>())
DESCRIBE(NewLabel, inject<&T::babel, &T::skinSet, &T::colors>(), property<&T::label>())
DESCRIBE(SkinableMissionHeader, property<&T::skin, &T::img>())

void NavigationHeader::ApplyModel(const std::string& words, ImagesEnum image, Color color, bool isShimmer) {
    ApplyModel(words, color, isShimmer);
    icon->node->SetActive(true);
    icon->SetImage(image);
    icon->Graphic()->color = color;
}

void NavigationHeader::ApplyModel(const std::string& words, Color color, bool isShimmer) {
    title->text = words;
    title->color = color;
    icon->node->SetActive(false);
    ToggleShimmer(isShimmer);
    SetGraphicColor(color);
}

void NavigationHeader::ToggleShimmer(bool isShimmer) {
    shimmer->SetActive(isShimmer);
    backGround->SetActive(isShimmer);
}

void NavigationHeader::SetGraphicColor(Color color) {
    if (graphic) graphic->color = color;
}

void NewLabel::AfterAwake() {
    KelmoUIHelper::LazyLoad(label, *node);
    label->style.alignment = TextAlignment::Centre;
    label->style.smallestSize = 10;
}

void NewLabel::ApplyModel(const std::string& skinCode, bool isQuiz) {
    label->color = skinSet->NameToSkin(skinCode)->VeryDark();
    label->text = babel->GetText(isQuiz ? "New Quiz" : "New Quizzes");
}

void NewLabel::OverWriteColor(EKelmoColor color) { label->color = (*colors)[color]; }

void SkinableMissionHeader::ApplySkin(const Ref<SkinModel>& model, bool) {
    img->color = (model ? model : skin)->panel;
}

}  // namespace Kelmo
