#include "home/themes/play_tile_thumbnail.h"
#include "core/signals/themed_home_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "home/themes/theme_wave_component.h"
#include "ui/buttons/bevel_animator.h"
#include "ui/buttons/contracts.h"
#include "ui/buttons/selectable.h"
#include "ui/skins/painters.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(PlayTileThumbnail,
    extends<PlayTile>(),
    inject<&T::segmentation>(), inject<&T::isTablet>("isTablet"),
    property<&T::segments, &T::tabletElementSizeMin, &T::tabletElementSize>(),
    child<&T::label>("name"), child<&T::contentImage>("image"), child<&T::betaLabel>("beta"),
    child<&T::thumbnailImage>("thumbnail"), child<&T::circleImageContainer>("circle"),
    child<&T::subjectTitleText>("subject"), child<&T::words>(),
    child<&T::containerCanvasGroup>("content"), child<&T::wavesCanvasGroup>("waves"), child<&T::loadingWaves>("waves"))

static constexpr std::size_t waveCount = 3;

static float HeightOfWave(std::size_t index) { return -75 * static_cast<float>(index); }

void PlayTileThumbnail::AfterAwake() {
    PlayTile::AfterAwake();
    thumbnailImage->OnSpriteSet = Guarded(*this, [this](const Ref<Sprite>& sprite) {
        if (sprite) StopLoadingAnimation();
    });
    if (!isTablet) return;
    truncateAmount = 25;
    node->minimum = tabletElementSizeMin;
    node->preferred = tabletElementSize;
    contentImage->node->SetParent(*words);
    contentImage->node->SetOrder(0);
    circleImageContainer->node->SetActive(false);
}

void PlayTileThumbnail::OnDisabled() {
    SafeKill(loadTimer);
    if (!SafeKill(entry)) return;
    node->Get<CanvasGroup>()->alpha = 1;
    node->Parent()->ForgetPlaces();
}

void PlayTileThumbnail::SetSkeletonState() {
    segmentation->ApplySegmentToBevelSkinner(*Skinner(), segments);
    node->Get<IButton>()->SetInteractable(false);
    node->Get<BevelAnimator>()->SetState(ButtonStates::Disabled, 0, 0, ease::Linear);
    node->Get<Picture>()->color = {1, 1, 1, 0.2f};
    containerCanvasGroup->alpha = node->Get<CanvasGroup>()->alpha = 0;
}

void PlayTileThumbnail::AnimateIn(float delay, bool sendCallback) {
    SafeKill(entry);
    const Ref<CanvasGroup> group = node->Get<CanvasGroup>();
    const float startPosY = node->position.y;
    group->alpha = 0;
    node->position.y = startPosY - 50;
    entry = Animate()
        .Delay(delay)
        .Append(To<&CanvasGroup::alpha>(*group, 1, 0.25f))
        .Join(To<&Node::position, &Vec2::y>(*node, startPosY + 25, 0.3f))
        .Append(To<&Node::position, &Vec2::y>(*node, startPosY, 0.45f, ease::OutSine));
    if (sendCallback) entry->Call([this] { bus->Publish(ThemedHomeSignals::cmd_SkeletonDone); });
}

void PlayTileThumbnail::SetGraphics(const MissionTrainerModel& mission) {
    SetGraphicsThumbnail(mission);
    const SkinModel& skin = *Skinner()->Skin();
    circleImageContainer->color = skin.Primary();
    subjectTitleText->text = mission.subject_title;
    subjectTitleText->color = skin.Dark();
    LoadThumbnail(mission.preview_thumbnail_url);

    node->Get<Picture>()->color = {1, 1, 1, 1};
    node->Get<CanvasGroup>()->alpha = 1;
    node->Get<IButton>()->SetInteractable(true);
    node->Get<BevelAnimator>()->SetState(ButtonStates::Normal, 24, 1.05f, ease::OutBack);
    Animate().Append(To<&CanvasGroup::alpha>(*containerCanvasGroup, 1, 0.5f));
}

// ---- while the picture is on its way ----

void PlayTileThumbnail::LoadThumbnail(const std::string& url) {
    if (!thumbnailImage->ShouldDownloadSprite(url)) return;
    SafeKill(loadTimer);
    loadTimer = Animate().Wait(3).Call([this] { StartLoadingAnimation(); });
    thumbnailImage->ApplyModel(url);
}

void PlayTileThumbnail::StartLoadingAnimation() {
    const SkinModel& skin = *Skinner()->Skin();
    loadingAnimation = true;
    wavesCanvasGroup->alpha = 1;
    loadingWaves->Ensure(waveCount);
    for (std::size_t i = 0; i < waveCount; ++i) {
        const Ref<ThemeWaveComponent> wave = loadingWaves->Resolve<ThemeWaveComponent>(i);
        wave->InitializeThemeWave(i == 1 ? skin.Secondary() : skin.SecondaryDark());
        wave->node->position.y = HeightOfWave(i) - 300;
        Animate().Append(To<&Node::position, &Vec2::y>(*wave->node, HeightOfWave(i), 2, ease::OutSine));
    }
}

void PlayTileThumbnail::StopLoadingAnimation() {
    SafeKill(loadTimer);
    if (!std::exchange(loadingAnimation, false)) return;
    Sequence& flood = Animate();
    for (std::size_t i = 0; i < waveCount; ++i)
        flood.Insert(0, To<&Node::position, &Vec2::y>(*(*loadingWaves)[i], HeightOfWave(i) + 150, 1.2f, ease::InSine));
    flood.Append(To<&CanvasGroup::alpha>(*wavesCanvasGroup, 0, 0.25f)).Call([this] { loadingWaves->Ensure(0); });
}

}  // namespace Kelmo::App::Mission
