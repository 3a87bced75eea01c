// Starts the edition: the child's token, what the server wants first, the intro, and then the home world.
#pragma once

#include "engine/text/text.h"
#include "junior/client/href.h"
#include "junior/video/cutscene_video_player.h"

namespace Kelmo::Junior {

class User : public Object {
    DESCRIBED
public:
    std::string id;
};

class InitModel : public Object {
    DESCRIBED
public:
    Ref<Href> home_world_href;
    std::string video_intro_url;
    int min_allowed_build_number = 0;
    Ref<User> user;
};

class BootstrapKelmoJunior : public JuniorComponent {
    DESCRIBED
public:
    void SetInitModel(const InitModel&);
    void Logout();

private:
    void OnCreated() override;
    void OnEnabled() override;

    void OnUserLoaded();
    void FetchHomeWorld();
    void TryAgainLater();
    void ShowNetworkIsGone();

    Ref<CutsceneVideoPlayer> cutsceneVideoPlayer;
    Ref<Text> versionText;
    Ref<Node> AppUpdateRequiredScreen, waiting, withoutNetwork;
    Ref<Button> update, leave;
};

}  // namespace Kelmo::Junior
