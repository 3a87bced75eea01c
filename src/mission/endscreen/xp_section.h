// The child's level: the bar takes in what the mission was worth, and a full one brings the next badge.
#pragma once

#include "core/i18n/babel.h"
#include "engine/animation/particle_system.h"
#include "engine/canvas/groups.h"
#include "engine/sound/audio_clips.h"
#include "home/player/player_data_model.h"
#include "ui/containers/section.h"
#include "ui/skins/segmentation.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo::App::Mission {

struct XPSectionModel {
    // The points are those of the mission. The player has them already, unless the network has gone.
    XPSectionModel(const PlayerDataModel&, int points, int xpBefore);

    int points;
    int current_level;
    float old_level_xp_percentage = 0, new_level_xp_percentage = 0;  // of the current level; below 0 is the one before
    bool leveledUp;
};

// The badge of the new level, which flies in.
class XPIconSilhouette : public Component {
    DESCRIBED
public:
    void ApplyModel(const XPIconModel& model) {
        levelText->text = model.level;
        levelText->color = textColor;
    }

private:
    Ref<Text> levelText;
    Color textColor;
};

class XPSection : public BehaviourV2, public ISection {
    DESCRIBED
public:
    void ApplyModel(const XPSectionModel&);
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    void ShowLevel(int level, bool canCollect);
    void AddFirstFill(Sequence&);
    void AddNewBadge(Sequence&);
    void AddMeeting(Sequence&);
    void AddSecondFill(Sequence&);
    Sequence& Banner();
    std::function<void()> Playing(const Ref<AudioClip>&);
    std::function<void()> Stopping(const Ref<AudioClip>&);

    Ref<Babel> babel;
    Ref<ISegmentationProvider> segmentationProvider;
    std::vector<ColorSegment> skins;  // of the bar
    Ref<Node> window;
    Ref<TheProgressBar> progressBar;
    Ref<XPIcon> xpIcon;
    Ref<XPIconSilhouette> extraXPIcon;
    Ref<Text> levelText, pointsText;
    Ref<RectMask> levelUpBar;  // shows the banner
    Ref<Picture> trophy;       // on it
    Ref<ParticleSystem> bubbles, bubblesLargeLevelupPopup;
    Ref<AudioClip> levelupAppearSound, levelupDisappearSound;
    Ref<AudioClip> barFillsUpSound, extraXPIconAppearsSound, xpIconsCollideSound;

    std::optional<XPSectionModel> activeModel;
};

}  // namespace Kelmo::App::Mission
