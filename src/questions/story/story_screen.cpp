#include "questions/story/story_screen.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_model.h"
#include "ui/effects/round_effect.h"

namespace Kelmo::App::Mission {

DESCRIBE(StoryScreen,
    inject<&T::skinSet>(),
    property<&T::background, &T::picture, &T::textAudio, &T::nextButton, &T::imageScale>())

void StoryScreen::AfterAwake() {
    nextButton->Get<IButton>()->onClick.Add(*this, [this] { FinishStory(); });
}

static float SecondsToRead(const TextAudioModel& page) {
    if (page.audio_model && page.audio_model->clip) return page.audio_model->clip->Seconds() + 1;
    return page.text.empty() ? 5 : 0.07f * static_cast<float>(Utf16Length(page.text));
}

void StoryScreen::ApplyModel(const StoryScreenModel& model, std::function<void()> finishAction) {
    onFinish = std::move(finishAction);
    background->color = (*skinSet->NameToSkin(model.skin_code))[ESkinColor::Secondary];
    picture->sprite = model.image;
    picture->color.a = 0;
    textAudio->ApplyModel(model.text_audio);
    textAudio->PlayAudio();
    questionTime = SecondsToRead(model.text_audio);
    Play();
}

void StoryScreen::Play() {
    SafeKill(sequence);
    if (!picture->sprite) return;
    way = 0;
    SetImageScale(1.4f);
    sequence = Animate(EndsWhen::SwitchedOff)
        .Append(To<&StoryScreen::way>(*this, 1, questionTime, ease::OutSine))
        .Join(To<&Picture::color>(*picture, Color{1, 1, 1, 1}, 0.5f))
        .Join(To<&StoryScreen::ImageScale, &StoryScreen::SetImageScale>(*this, 1, questionTime, ease::OutExpo));
}

void StoryScreen::SetImageScale(float scale) {
    if (imageScale != 0) imageScale = scale;
    ShowPart();
}

// As high as the frame, and so much of its width as that has room for.
void StoryScreen::ShowPart() {
    if (!picture->sprite) return;
    const Vec2 page = node->RealSize(), drawn = picture->sprite->size;
    const float seen = std::min(page.x / page.y * drawn.y / drawn.x, 1.0f), left = way * (1 - seen);
    const float share = imageScale == 0 ? 1 : 1 / imageScale, margin = (1 - share) / 2;
    picture->uv = {{margin + share * left, margin}, {margin + share * (left + seen), 1 - margin}};
}

void StoryScreen::SetCorners(float radius) { picture->node->Get<RoundEffect>()->SetRadius(radius); }

void StoryScreen::FinishStory() {
    if (onFinish) onFinish();
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
}

}  // namespace Kelmo::App::Mission
