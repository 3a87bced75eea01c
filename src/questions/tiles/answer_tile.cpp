#include "questions/tiles/answer_tile.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(AnswerTile,
    inject<&T::segmentation>(),
    property<&T::skins, &T::text, &T::sparkles, &T::rightMark, &T::wrongMark, &T::pickMark, &T::pickPlug,
             &T::halo, &T::light>())

static constexpr float raised = 18, sunk = -15;
static constexpr Color white{1, 1, 1, 1};

void AnswerTile::AfterAwake() {
    bevelAnimator = node->Get<BevelAnimator>();
    bevelSkinner = node->Get<BevelSkinner>();
    bevelSkinner->onDown.Add(*this, [this](bool down) { text->SetColor(down ? white : OwnSkin()->VeryDark()); });
}

void AnswerTile::Reset() {
    StopAnimations();
    node->scale = {1, 1, 1};
    if (halo) halo->scale = {1, 1, 1};
    for (const Ref<Node>& extra : {rightMark, wrongMark, pickMark, pickPlug, halo, light})
        if (extra) extra->SetActive(false);
    Raise(0);
}

void AnswerTile::StopAnimations() {
    SafeKill(scaling);
    sparkles->Stop();
    sparkles->Clear();
}

void AnswerTile::Raise(float seconds) {
    bevelSkinner->ApplyModel(OwnSkin());
    text->SetColor(OwnSkin()->VeryDark());
    bevelAnimator->SetState(ButtonStates::Normal, raised, seconds, ease::OutBack);
}

void AnswerTile::Judge(const char* skin, float seconds) {
    Raise(seconds);
    bevelSkinner->ApplyModel(skin);
}

void AnswerTile::Scale(Tween tween) {
    SafeKill(scaling);
    scaling = Animate().Append(std::move(tween));
}

void AnswerTile::ShowPicked(bool on) {
    pickPlug->SetActive(on);
    if (!on) return Raise(0.2f);
    bevelAnimator->SetState(ButtonStates::Pressed, sunk, 0.1f, ease::OutBack);
}

void AnswerTile::ShowPointerOver(bool on) {
    const float scale = on ? 1.04f : 1;
    text->node->scale = {scale, scale, 1};
}

void AnswerTile::ShowUnused(float seconds) {
    bevelAnimator->SetState(ButtonStates::Disabled, 0, seconds, ease::OutBack);
    text->SetColor(OwnSkin()->Dark());
}

void AnswerTile::ShowMark(Node& mark) {
    pickMark->SetActive(false);
    mark.SetActive(true);
}

void AnswerTile::ShowRight() {
    Judge("answer_button_correct", 0.4f);
    Scale(Punch<&Node::scale>(*node, {0.05f, 0.05f, 0}, 0.4f, 0, 0, ease::InOutQuad));
    ShowMark(*rightMark);
    AnimateSparkle();
}

void AnswerTile::ShowWrong() {
    bevelAnimator->SetState(ButtonStates::Pressed, 0, 0.25f, ease::InOutQuad);
    bevelSkinner->Image()->color = OwnSkin()->SecondaryDark();
    text->SetColor(OwnSkin()->VeryDark().WithAlpha(0.8f));
    Scale(To<&Node::scale>(*node, {0.96f, 0.96f, 1}, 0.25f, ease::InOutQuad));
    ShowMark(*wrongMark);
}

void AnswerTile::ShowMissed() {
    Judge("answer_button_corrected", 0.2f);
    ShowMark(*rightMark);
    constexpr Vec3 larger{1.05f, 1.05f, 1};
    Scale(To<&Node::scale>(*node, larger, 0.6f));
    if (halo) {
        halo->SetActive(true);
        scaling->Join(To<&Node::scale>(*halo, larger, 0.6f));
    }
    scaling->Repeat(endless, Loop::BackAndForth);
}

void AnswerTile::ShowNeutral() {
    bevelAnimator->SetState(ButtonStates::Pressed, 0, 0.25f, ease::InOutQuad);
}

// The wider the tile, the more of them. They begin on its edge, so that its words stay free.
void AnswerTile::AnimateSparkle() {
    constexpr float scale = 0.96f;
    const Vec2 size = node->RealSize();
    sparkles->box = {size.x * scale * scale, size.y * scale};
    sparkles->burst = static_cast<int>(Remap(size.x, 200, 1080, 3, 11));
    sparkles->Play();
    for (Particle& sparkle : sparkles->particles) {
        const Vec2 share = sparkle.position / (sparkles->box * 0.5f);
        sparkle.position = sparkle.position * (1 / std::max({std::abs(share.x), std::abs(share.y), 0.01f}));
    }
}

}  // namespace Kelmo
