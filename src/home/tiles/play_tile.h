// A mission, and how far the child has come with it.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/text/text.h"
#include "home/content/mission_trainer_model.h"
#include "ui/images/content_audio.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Mission {

class PlayTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<MissionTrainerModel>&);
    void WhenClicked();
    const Ref<BevelSkinner>& Skinner() const { return bevelSkinner; }

    std::function<void(const Ref<MissionTrainerModel>&)> onChosen;  // where a tap does not leave the page

protected:
    void AfterAwake() override;
    virtual void SetGraphics(const MissionTrainerModel&);
    void SetGraphicsThumbnail(const MissionTrainerModel&);  // for tiles that show the subject, not the mission
    void ShowTitle(const std::string&, std::size_t longest);
    void ShowProgress(const MissionTrainerModel&);
    void ShowBar(const MissionTrainerModel&);  // while it is under way

    static constexpr std::size_t longestTitle = 50;
    Ref<Text> label;
    Ref<ContentImage> contentImage;
    Ref<Node> betaLabel;
    int truncateAmount = 20;  // of a thumbnail's title
    LaizyComponent progressBarComponent;

private:
    Ref<ContentAudio> contentAudio;
    Ref<BevelSkinner> bevelSkinner;
    LaizyComponent icon, newIcon;

    Ref<MissionTrainerModel> currentModel;
};

}  // namespace Kelmo::App::Mission
