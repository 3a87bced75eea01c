#include "mission/endscreen/xp_section.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "ui/scroll/tween_extension.h"

namespace Kelmo::App::Mission {

DESCRIBE(XPIconSilhouette, property<&T::levelText, &T::textColor>())
DESCRIBE(XPSection,
    inject<&T::babel, &T::segmentationProvider>(),
    child<&T::progressBar>("XPBar"),
    child<&T::xpIcon>("XPIcon"),
    property<&T::skins, &T::window, &T::extraXPIcon, &T::levelText, &T::pointsText, &T::levelUpBar, &T::trophy>(),
    property<&T::bubbles, &T::bubblesLargeLevelupPopup, &T::levelupAppearSound, &T::levelupDisappearSound>(),
    property<&T::barFillsUpSound, &T::extraXPIconAppearsSound, &T::xpIconsCollideSound>())

// Only the server says that there is a new level: until then, the bar can only be full.
XPSectionModel::XPSectionModel(const PlayerDataModel& player, int points, int xpBefore)
    : points(points), current_level(player.xp_level) {
    const int after = std::max(player.total_xp, xpBefore + points), before = after - points;
    leveledUp = player.xp_level_min > before;
    const auto length = static_cast<float>(player.xp_level_max - player.xp_level_min);
    if (length <= 0) return;
    old_level_xp_percentage = static_cast<float>(before - player.xp_level_min) / length;
    new_level_xp_percentage = std::min(static_cast<float>(after - player.xp_level_min) / length, 1.0f);
}

void XPSection::ApplyModel(const XPSectionModel& model) {
    activeModel = model;
    ShowLevel(model.current_level - (model.leveledUp ? 1 : 0), false);
    pointsText->text = FormatText("+{0} XP", model.points);
    for (Node* const part : {levelUpBar->node, trophy->node, extraXPIcon->node}) part->SetActive(false);
    trophy->sprite = node->stage.Shared<Sprites>().Get(LargeBadgeOf(model.current_level));
    trophy->node->Find("number")->Get<Text>()->text = std::to_string(model.current_level);
    const ColorSegment* const look = Find(skins, segmentationProvider->GetCurrentSegmentation());
    progressBar->ApplyModel({.progress = std::clamp(model.old_level_xp_percentage, 0.0f, 1.0f), .skin = look->skin},
                            ESkinColor::Secondary, ESkinColor::Primary);
}

void XPSection::ShowLevel(int level, bool canCollect) {
    xpIcon->ApplyModel({.level = std::to_string(level), .CanCollect = canCollect});
    levelText->text = babel->GetText("Level {0}", level);
}

// ---- Animation

std::function<void()> XPSection::Playing(const Ref<AudioClip>& clip) {
    return [this, clip] { bus->Publish(AudioSignals::cmd_ClipSfx_Play, clip); };
}

std::function<void()> XPSection::Stopping(const Ref<AudioClip>& clip) {
    return [this, clip] { bus->Publish(AudioSignals::cmd_ClipSfx_Stop, clip); };
}

void XPSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    Sequence& animation = Animate(EndsWhen::SwitchedOff);
    const Color color = progressBar->Bar()->color;
    AddFirstFill(animation);
    if (activeModel->leveledUp) {
        AddNewBadge(animation);
        AddMeeting(animation);
        animation.Call([this, color] { progressBar->Bar()->color = color; });
        AddSecondFill(animation);
    } else {
        animation.Append(To<&Graphic::color>(*progressBar->Bar(), color, 0.2f, ease::InCubic));
    }
    animation.WhenDone(std::move(finishedAnimationCallback));
}

void XPSection::AddFirstFill(Sequence& animation) {
    const bool leveledUp = activeModel->leveledUp;
    animation.Wait(0.2f)
        .Call(Playing(barFillsUpSound))
        .Append(progressBar->AnimateBar(leveledUp ? 1 : activeModel->new_level_xp_percentage, 0.6f));
    if (leveledUp)
        animation.Join(ScaleTo(*window, 1.01f, 0.1f, ease::OutCubic).Delay(0.5f))
            .Join(ScaleTo(*window, 1, 0.2f, ease::InCubic).Delay(0.6f));
    animation.Call(Stopping(barFillsUpSound))
        .Append(To<&Graphic::color>(*progressBar->Bar(), {1, 1, 1, 1}, 0.45f, ease::OutCubic));
}

// It comes from the right, and the card leans back.
void XPSection::AddNewBadge(Sequence& animation) {
    Node& badge = *extraXPIcon->node;
    animation.Wait(0.2f)
        .Call([this, &badge] {
            extraXPIcon->ApplyModel({.level = std::to_string(activeModel->current_level)});
            badge.SetActive(true);
            badge.position.x = node->RealSize().x / 2 + 350;
            badge.scale = {0.5f, 0.5f, 1};
        })
        .Call(Playing(extraXPIconAppearsSound))
        .Append(To<&Node::rotation, &Vec3::z>(*window, 5, 0.1f, ease::OutCubic))
        .Join(ScaleTo(badge, 1.2f, 0.1f, ease::OutCubic))
        .Append(To<&Node::rotation, &Vec3::z>(*window, 0, 0.1f, ease::InCubic))
        .Append(ScaleTo(badge, 1, 0.1f, ease::InCubic))
        .Wait(0.05f);
}

void XPSection::AddMeeting(Sequence& animation) {
    Node& badge = *extraXPIcon->node;
    const auto meet = [this, &badge] {
        badge.SetActive(false);
        ShowLevel(activeModel->current_level, true);
        bubbles->Emit(20);
    };
    const float place = window->position.x;
    const float meeting = xpIcon->node->position.x - node->RealSize().x / 2;
    animation.Append(To<&Picture::filled>(*progressBar->Bar(), 0, 0.3f, ease::InCubic))
        .Join(To<&Node::position, &Vec2::x>(badge, meeting, 0.3f, ease::InCubic))
        .Join(Tween(meet).Delay(0.35f))
        .Join(Tween(Playing(xpIconsCollideSound)).Delay(0.35f))
        .Join(ScaleTo(*window, 1.05f, 0.1f, ease::OutCubic).Delay(0.25f))
        .Join(To<&Node::position, &Vec2::x>(*window, place - 15, 0.1f).Delay(0.25f))
        .Join(ScaleTo(*window, 1, 0.3f, ease::InCubic).Delay(0.35f))
        .Join(To<&Node::position, &Vec2::x>(*window, place, 0.3f).Delay(0.35f))
        .Join(Tween(Banner()).Delay(1));
}

// It opens from the left and closes to the right.
Sequence& XPSection::Banner() {
    const float width = levelUpBar->node->RealSize().x;
    return Animate(EndsWhen::SwitchedOff)
        .Call([this, width] {
            levelUpBar->padding = {.right = width};
            levelUpBar->node->SetActive(true);
        })
        .Call(Playing(levelupAppearSound))
        .Append(TweenExtension::TweenRightPadding(*levelUpBar, 0, 0.2f))
        .Call([this] {
            bubblesLargeLevelupPopup->Emit(25);
            trophy->node->scale = {0, 0, 1};
            trophy->node->SetActive(true);
        })
        .Append(ScaleTo(*trophy->node, 1, 0.4f, ease::OutBack))
        .Wait(0.6f)
        .Call(Playing(levelupDisappearSound))
        .Append(ScaleTo(*trophy->node, 0, 0.2f, ease::InBack))
        .Join(TweenExtension::TweenLeftPadding(*levelUpBar, width, 0.2f))
        .Call([this] {
            levelUpBar->node->SetActive(false);
            trophy->node->SetActive(false);
        });
}

void XPSection::AddSecondFill(Sequence& animation) {
    animation.Wait(0.5f)
        .Call(Playing(barFillsUpSound))
        .Append(progressBar->AnimateBar(activeModel->new_level_xp_percentage, 0.9f))
        .Call(Stopping(barFillsUpSound))
        .Wait(0.2f);
}

}  // namespace Kelmo::App::Mission
