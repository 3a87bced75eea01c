#include "questions/story/story_screen.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_model.h"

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
    const Vec2 page = node->RealSize(), drawn = picture->sprite->size;
    Node& moving = *picture->node;
    moving.size.x = page.y * drawn.x / drawn.y;
    moving.position.x = 0;
    SetImageScale(1.4f);
    sequence = Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::position, &Vec2::x>(moving, page.x - moving.size.x, questionTime, ease::OutSine))
        .Join(To<&Picture::color>(*picture, Color{1, 1, 1, 1}, 0.5f))
        .Join(To<&StoryScreen::ImageScale, &StoryScreen::SetImageScale>(*this, 1, questionTime, ease::OutExpo));
}

void StoryScreen::SetImageScale(float scale) {
    if (imageScale == 0) return;
    imageScale = scale;
    const float margin = (1 - 1 / scale) / 2;
    picture->uv = {{margin, margin}, {1 - margin, 1 - margin}};
}

void StoryScreen::FinishStory() {
    if (onFinish) onFinish();
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
}

}  // namespace Kelmo::App::Mission
