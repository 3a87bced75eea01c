#include "questions/numpad/numpad.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "net/assets/cache_names.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(NumpadButton,
    property<&T::text>(),
    part<&T::model, &NumpadButtonData::text>("digit"),
    part<&T::model, &NumpadButtonData::type>("type"))

DESCRIBE(NumpadManager,
    inject<&T::audioDownloader>(CacheNames::Questions),
    child<&T::checkKey>("key_check"),
    property<&T::audioButtonBevel, &T::livesImg, &T::lifeFilled, &T::lifeEmpty, &T::soundGainLife>(),
    property<&T::mathGridChecker>(),
    on<&T::Initialize>(cmd_Numpad_Initialize),
    on<&T::ApplyAudioModel>(cmd_Set_Numpad_Audio),
    on<&T::ReceivedNumpadInput>(cmd_Click_Numpad),
    on<&T::SetLives>(cmd_Numpad_Set_Lives),
    on<&T::AnimateLives>(cmd_Numpad_Animate_Lives))

void NumpadButton::AfterAwake() {
    if (text) text->text = model.text;
}

void NumpadButton::OnPointerDown(Pointer&) { bus->Publish(NumpadManager::cmd_Click_Numpad, model); }

void NumpadManager::ReceivedNumpadInput(const NumpadButtonData& key) {
    if (!mathGridChecker) return;
    switch (key.type) {
        case NumpadButtonType::Regular: return mathGridChecker->ProcessInput(key.text);
        case NumpadButtonType::Backspace: return mathGridChecker->Backspace();
        case NumpadButtonType::Check: return mathGridChecker->CheckTheAnswer(false);
    }
}

// The mission has fetched the sound into the cache of its questions.
void NumpadManager::ApplyAudioModel(const std::string& audio_url) {
    audioButtonBevel->node->SetActive(!audio_url.empty());
    if (!audio_url.empty()) audioButtonBevel->ApplyModel({.clip = audioDownloader->GetAudioClip(audio_url)});
}

// ---- lives ----

void NumpadManager::Initialize() {
    for (Ref<Sequence>& animation : animations) SafeKill(animation);
    animations.clear();
    for (const Ref<Picture>& life : livesImg) {
        life->color = {0, 0, 0, 0};
        life->node->scale = Evenly(1);
        life->node->rotation = {};
    }
}

void NumpadManager::SetLives(int lives) {
    livesLeft = lives;
    for (const Ref<Picture>& life : livesImg) {
        const bool isLeft = lives-- > 0;
        if (!isLeft && life->color == lifeFilled) AnimateLostLife(*life);
        life->color = isLeft ? lifeFilled : lifeEmpty;
    }
}

void NumpadManager::AnimateLostLife(Picture& life) {
    animations.push_back(Animate()
        .Append(To<&Node::scale>(*life.node, Evenly(1.3f), 0.1f, ease::OutSine))
        .Append(To<&Node::scale>(*life.node, Evenly(1), 0.1f, ease::InSine)));
}

void NumpadManager::AnimateLives() {
    float delay = 0.3f;
    int count = 0;
    for (const Ref<Picture>& life : livesImg) {
        Node& icon = *life->node;
        icon.scale = Evenly(0);
        animations.push_back(Animate()
            .Wait(std::exchange(delay, delay + 0.15f))
            .Call([this, life, index = count++] {
                bus->Publish(AudioSignals::cmd_Sfx_AudioEvent_Play, AudioEvent{.clip = soundGainLife});
                life->node->scale = Evenly(0.5f);
                life->node->rotation.z = 10;
                life->color = index < livesLeft ? lifeFilled : lifeEmpty;
            })
            .Append(To<&Node::scale>(icon, Evenly(1.1f), 0.15f, ease::OutSine))
            .Append(To<&Node::rotation, &Vec3::z>(icon, -10, 0.15f, ease::OutSine))
            .Append(To<&Node::scale>(icon, Evenly(1), 0.09f, ease::InSine))
            .Append(To<&Node::rotation, &Vec3::z>(icon, icon.rotation.z, 0.1f, ease::InSine)));
    }
}

}  // namespace Kelmo
