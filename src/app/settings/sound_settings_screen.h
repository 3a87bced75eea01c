// A child's settings. Sound and music stay on the device; the server keeps whether questions are read aloud, and which
// way up a tablet is held.
#pragma once

#include "app/services/landscape_manager.h"
#include "core/i18n/babel.h"
#include "home/profile/profile_child_model.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "parent/settings/settings_widgets.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

class SoundSettingsScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<ProfileChildModel>&);

private:
    using Switched = void (SoundSettingsScreen::*)(bool on, TheSwitch&);

    SettingsToggleModel Toggle(std::string title, ImagesEnum icon, bool isOn, Switched);
    void ShowAudio();
    void ShowRotation();
    void SwitchSound(bool on, TheSwitch&);
    void SwitchMusic(bool on, TheSwitch&);
    void SwitchLandscape(bool on, TheSwitch&);
    void SwitchReadAloud(bool on, TheSwitch&);

    Ref<Babel> babel;
    Ref<IDataManager> dataManager;
    Ref<ISegmentationProvider> segmentationManager;
    Ref<LandscapeManager> landscapeManager;
    Ref<Preferences> preferences;
    bool isTablet = false;

    std::vector<ColorSegment> enabledSkins, disabledSkins;
    Ref<SettingsGroup> audio, rotation;
    Ref<ProfileChildModel> profileModel;
};

}  // namespace Kelmo
