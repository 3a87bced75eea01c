#include "home/unlocking/feature_decorations.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/effects/round_effect.h"

namespace Kelmo::App::FeatureUnlocking {

DESCRIBE(FeatureLockedItem, child<&T::levelLabel>("level"), property<&T::buttonText>())
DESCRIBE(FeatureNewItem,
    inject<&T::babel>(), child<&T::badge>(), child<&T::bubbles>(),
    property<&T::minEmissionRate, &T::maxEmissionRate, &T::maxDiagonalReference>())

// Other ages keep the corners of the template.
static void RoundByAge(Node& node, SegmentsEnum segment, float youngest, float medior) {
    const Ref<RoundEffect> corners = node.Get<RoundEffect>();
    if (segment == SegmentsEnum::default_) corners->SetRadius(youngest);
    if (segment == SegmentsEnum::medior) corners->SetRadius(medior);
    if (segment == SegmentsEnum::senior) corners->SetRadius(0);
}

void FeatureLockedItem::ApplyFeatureLocked(int unlockLevel, SkinRef graphicSkin, SkinRef textSkin, SegmentsEnum segment,
                                           Vec3 rotation, bool shouldAdjustTransform) {
    levelLabel->text = std::to_string(unlockLevel);
    Picture& veil = *node->Get<Picture>();  // as thin as the template has it
    if (graphicSkin) veil.color = levelLabel->color = graphicSkin->button_down.WithAlpha(veil.color.a);
    if (textSkin) (buttonText ? buttonText : levelLabel)->color = textSkin->Dark();
    node->rotation = rotation;
    RoundByAge(*node, segment, 18.7f, 12);
    if (shouldAdjustTransform) node->SetOffsets({{-40, -40}, {40, 40}});
}

void FeatureNewItem::ApplyFeatureNewModel(SegmentsEnum segment, Vec3 rotation) {
    ApplyModel(babel->GetText("new"), segment, rotation);
}

void FeatureNewItem::ApplyNewChildFeatureModel(SegmentsEnum segment) { ApplyModel("", segment, {}); }

void FeatureNewItem::ApplyModel(const std::string& word, SegmentsEnum segment, Vec3 rotation) {
    badge->GetBelow<Text>()->text = word;
    badge->rotation = rotation;
    RoundByAge(*badge, segment, 30, 6);
    SizeBubbles();
    bubbles->Play();
}

void FeatureNewItem::SizeBubbles() {
    const Vec2 size = node->RealSize();
    const float range = maxDiagonalReference * maxDiagonalReference - 1;
    const float share = range == 0 ? 0 : std::clamp((size.x * size.x + size.y * size.y - 1) / range, 0.0f, 1.0f);
    bubbles->box = {std::abs(size.x) * 0.9f, std::abs(size.y) * 0.9f};
    bubbles->rate = std::lerp(minEmissionRate, maxEmissionRate, share);
}

}  // namespace Kelmo::App::FeatureUnlocking
