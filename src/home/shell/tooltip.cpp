#include "home/shell/tooltip.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::UI {

DESCRIBE(Tooltip,
    inject<&T::player, &T::preferences>(),
    property<&T::ctaButton, &T::calendarItem>(),
    child<&T::header>(), child<&T::content>(), child<&T::veil>(), child<&T::gemSection>("gems"),
    child<&T::rectMask2D>("window"), child<&T::bubble>(), child<&T::arrowTransform>("arrow"))

static constexpr float hiddenBelow = 1000;

void Tooltip::AfterAwake() {
    veil->node->Get<IButton>()->onClick.Add(*this, [this] { CloseTooltip(); });
}

void Tooltip::OnResized() {
    if (model) ExecuteInNextFrame([this] { SetArrowPosition(); });
}

// One that nobody has asked for is in nobody's way: the tap that closes it reaches what lies below, too. A tap on the
// bubble may be meant for its button.
void Tooltip::OnUpdate(float) {
    const Pointer& finger = node->stage.pointers.First();
    const bool isVisible = rectMask2D->padding.bottom < hiddenBelow;
    if (!finger.wentDown || !isVisible) return;
    const bool isOnBubble = bubble->Bounds().Contains(finger.position);
    if (isOnBubble ? !button : hasOpenedByItself) CloseTooltip();
}

void Tooltip::ApplyModel(const Ref<TooltipModel>& shown) {
    model = shown;
    hasOpenedByItself = model->auto_show_enabled;
    veil->catchesTouches = !hasOpenedByItself;
    showVeilAndCta = model->auto_show_enabled && preferences->VeilCounter() <= 0 && model->button;
    ExecuteInNextFrame([this] { SetArrowPosition(); });
    ShowTexts();
    Reveal();
    ShowGems();
    ShowButton();
}

// ---- what it shows ----

void Tooltip::SetArrowPosition() {
    constexpr float toTheRight = 12, besideArrow = 107;
    const Vec3 place = arrowTransform->Parent()->ToStage().Inverse() * target->StagePosition();
    const float arrow = place.x - arrowTransform->Parent()->rect.Centre().x + toTheRight;
    arrowTransform->position.x = arrow;
    const float reach = bubble->rect.Size().x / 2 - besideArrow;  // of an arrow below the straight part of the bubble
    bubble->position.x = arrow - std::clamp(arrow, -reach, reach);
}

void Tooltip::ShowTexts() {
    const int days = model->gem_state ? model->gem_state->days_left_to_earn_new_gems : 0;
    for (const Ref<Text>& text : {header, content}) text->node->SetActive(days <= 0);
    header->text = model->header;
    content->text = model->description;
    if (const auto calendar = calendarItem.Get<App::Mission::GemCalendarSection>(days > 0)) {
        calendar->SetupCalenderSectionElements(days);
        calendar->SetCalenderForTooltip();
    }
}

void Tooltip::ShowGems() {
    gemSection->node->SetActive(bool(model->gem_state));
    if (!model->gem_state) return;
    const float progress = model->gem_state->progress;
    const int index = model->gem_state->index;
    gemSection->ApplyModel(
        {.startPercentage = progress, .endPercentage = progress, .gemIndex = index, .isTooltip = true});
}

void Tooltip::ShowButton() {
    button = ctaButton.Get<KelmoButtonContent>(showVeilAndCta);
    if (!button) return;
    model->button->SetCommand(TooltipSignals::cmd_Close_Tooltip);
    button->ApplyModel(model->button);
}

// ---- how it comes and goes ----

Sequence& Tooltip::MoveEdge(float bottom, float delay) {
    SafeKill(maskAnimation);
    Sequence& animation = Animate().Delay(delay);
    maskAnimation = animation;
    return animation.Append(To<&RectMask::padding, &Edges::bottom>(*rectMask2D, bottom, 0.3f, ease::InOutQuad));
}

void Tooltip::Reveal() {
    const float delay = model->auto_show_enabled ? 1.5f : 0;
    rectMask2D->padding.bottom = hiddenBelow;
    MoveEdge(0, delay).Call([this] { AnimationComplete(); });
    veil->color.a = 0;
    SafeKill(veilAnimation);
    if (!showVeilAndCta) return;
    veilAnimation = Animate().Delay(delay).Append(To<&Picture::color, &Color::a>(*veil, 0.3f, 0.3f));
}

void Tooltip::CloseTooltip() {
    hasOpenedByItself = false;
    if (player->gems_tooltip) player->gems_tooltip->auto_show_enabled = false;
    MoveEdge(hiddenBelow, 0).Call([this] { bus->Publish(TooltipSignals::cmd_Close_Tooltip); });
}

void Tooltip::OnDisabled() {
    SafeKill(veilAnimation);
    SafeKill(maskAnimation);
    if (audio) {
        audio->Stop();
        bus->Publish(AudioSignals::cmd_Clip_Stop);
    }
    if (player->gems_tooltip) player->gems_tooltip->auto_show_enabled = false;
    bus->Publish(TooltipSignals::cmd_Close_Tooltip);
}

// ---- aloud ----

void Tooltip::AnimationComplete() {
    const bool isAsked = !model->auto_show_enabled || showVeilAndCta;
    if (isAsked && !model->header_audio_url.empty()) audio = Start(Speak());
}

static bool HasAllClips(const TooltipModel& model) {
    const auto isSettled = [](const std::string& url, const Ref<AudioClip>& clip) { return url.empty() || clip; };
    return isSettled(model.header_audio_url, model.HeaderAudioClip) &&
           isSettled(model.description_audio_url, model.DescriptionAudioClip) &&
           (!model.button || isSettled(model.button->audio_url, model.button->AudioClip));
}

// A clip that does not come is left out, so that it does not silence the others.
Routine Tooltip::Speak() {
    constexpr float audioDelay = 0.5f, patience = 5;
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    const Clock& clock = node->stage.clock;
    const double deadline = clock.game + patience;
    while (!HasAllClips(*model) && clock.game < deadline) co_await NextFrame();
    for (const Ref<AudioClip>& clip : {model->HeaderAudioClip, model->DescriptionAudioClip}) {
        if (!clip) continue;
        bus->Publish(AudioSignals::cmd_Clip_Play, clip);
        co_await Seconds(clip->Seconds() + audioDelay);
    }
    if (!button) co_return;
    button->HighlightButton();
    if (model->button->AudioClip) bus->Publish(AudioSignals::cmd_Clip_Play, model->button->AudioClip);
}

}  // namespace Kelmo::UI
