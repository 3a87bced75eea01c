#include "app/settings/sound_settings_screen.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(SoundSettingsScreen,
    inject<&T::babel, &T::dataManager, &T::segmentationManager, &T::landscapeManager, &T::preferences>(),
    inject<&T::isTablet>("isTablet"),
    property<&T::enabledSkins, &T::disabledSkins>(),
    child<&T::audio>(), child<&T::rotation>(),
    applies<&T::ApplyModel>())

static float VolumeWhen(bool on) { return on ? 0.5f : 0.0f; }

void SoundSettingsScreen::ApplyModel(const Ref<ProfileChildModel>& model) {
    profileModel = model;
    ShowAudio();
    ShowRotation();
}

SettingsToggleModel SoundSettingsScreen::Toggle(std::string title, ImagesEnum icon, bool isOn, Switched switched) {
    const SegmentsEnum age = segmentationManager->GetCurrentSegmentation();
    return {.title = std::move(title),
            .iconImage = icon,
            .enabledSkin = SkinOfAge(enabledSkins, age),
            .disabledSkin = SkinOfAge(disabledSkins, age),
            .initialValue = isOn,
            .OnValueChanged = std::bind_front(switched, this)};
}

void SoundSettingsScreen::ShowAudio() {
    const bool hasSound = preferences->Float(AudioManager::soundVolume) > 0;
    const bool hasMusic = preferences->Float(AudioManager::musicVolume) > 0;
    std::vector toggles{
        Toggle(babel->GetText("Sound effects"), ImagesEnum::Music, hasSound, &SoundSettingsScreen::SwitchSound),
        Toggle(babel->GetText("Music"), ImagesEnum::Music, hasMusic, &SoundSettingsScreen::SwitchMusic)};
    if (profileModel->change_recite_questions) {
        toggles.push_back(Toggle(babel->GetText("Read out all questions"), ImagesEnum::SpeechBubble,
                                 profileModel->recite_questions, &SoundSettingsScreen::SwitchReadAloud));
        toggles.back().description = babel->GetText("*Lexora will always be read out loud");
    }
    audio->ApplyGroupModel({babel->GetText("Audio"), toggles});
}

void SoundSettingsScreen::ShowRotation() {
    const bool canTurn = isTablet && landscapeManager->LandscapeFeature() != LandscapeManager::NOT_APPLICABLE;
    rotation->node->Parent()->SetActive(canTurn);
    if (!canTurn) return;
    const SettingsToggleModel toggle = Toggle(babel->GetText("Use app horizontally"), ImagesEnum::Orientation,
                                              graph->Get<bool>("isLandscape"), &SoundSettingsScreen::SwitchLandscape);
    rotation->ApplyGroupModel({babel->GetText("Device rotation"), {toggle}});
}

// ---- what the switches do; the audio manager stores the volumes that it is given ----

void SoundSettingsScreen::SwitchSound(bool on, TheSwitch&) {
    bus->Publish(AudioSignals::cmd_Set_Sound_Volume, VolumeWhen(on));
}

void SoundSettingsScreen::SwitchMusic(bool on, TheSwitch&) {
    bus->Publish(AudioSignals::cmd_Set_Music_Mute, !on);
    bus->Publish(AudioSignals::cmd_Set_Music_Volume, VolumeWhen(on));
}

void SoundSettingsScreen::SwitchLandscape(bool on, TheSwitch&) {
    const std::string orientation = on ? LandscapeManager::LANDSCAPE : LandscapeManager::PORTRAIT;
    bus->Publish(ScreenStackSignals::cmd_ChangeScreenOrientation, orientation);
    if (!profileModel->change_landscape) return;
    landscapeManager->ChangeLandscapeFeature(orientation);
    const auto request = Make<POSTRequest>(profileModel->change_landscape);
    request->postParameters["landscape_feature"] = orientation;
    dataManager->POST(request);
}

void SoundSettingsScreen::SwitchReadAloud(bool on, TheSwitch& theSwitch) {
    if (on == profileModel->recite_questions) return;
    theSwitch.SetInteractable(false);
    const auto showWhatIsStored = Guarded(*this, [this] { ShowAudio(); });
    const auto request = Make<POSTRequest>(profileModel->change_recite_questions);
    request->postParameters["enable"] = on ? "true" : "false";
    request->onSuccess = [profile = profileModel, on, showWhatIsStored](const Json&) {
        profile->recite_questions = on;
        showWhatIsStored();
    };
    request->onError = [showWhatIsStored](int, const Json&) { showWhatIsStored(); };
    request->onAbort = showWhatIsStored;
    dataManager->POST(request);
}

}  // namespace Kelmo
