// Banners as they are shown.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "home/content/home_widgets.h"
#include "home/content/mission_trainer_model.h"
#include "home/content/quiz_model.h"
#include "home/player/banner_tile_model.h"
#include "ui/images/content_image.h"

namespace Kelmo {

// Tells when it is first seen, and when it is tapped.
class BannerTile : public BehaviourV2, public IVisibility {
    DESCRIBED
public:
    using Banner = const Ref<BannerTileModel>&;

    void ApplyModelUrlBanner(Banner);
    void ApplyModelQuizBanner(Banner, const Ref<App::Mission::QuizModel>&);
    void ApplyModelCategoryBanner(Banner, const Ref<App::Mission::ContentNavigationModel>&);
    void ApplyModelSubjectBanner(Banner, const Ref<App::Mission::ContentNavigationModel>&);
    void ApplyCardMissionBanner(Banner, const Ref<App::Mission::MissionTrainerModel>&);
    void OnVisibleChange(bool) override;
    void WhenClicked();

private:
    void AfterAwake() override;
    void OnDisabled() override { viewedFlag = false; }
    void ApplyModel(Banner, std::string_view command, Payload source, const std::string& pictureOfMission = {});

    Ref<ContentImage> image, mission;
    Ref<BannerTileModel> model;
    std::string command;
    Payload source;
    bool viewedFlag = false;
};

// Of all kinds of banners, it shows only one that leads to a web page.
class BannersGroup : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BannerTileModel>&);
};

class CampaignCountdownBanner : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::CampaignCountdown&);
    void SetCountdownData() { ApplyModel(*campaign); }

private:
    Ref<App::Mission::CampaignCountdown> campaign;
    Ref<ContentImage> image;
    Ref<Text> title;
};

}  // namespace Kelmo
