// The edition's scenes. Each takes the place of all others at the end of the frame.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class SceneController : public Service {
public:
    using Service::Service;

    void LoadScene(const std::string& sceneName) { stage.scenes.Load(sceneName); }

    void LoadKelmoJunior() { LoadScene("scene_kelmo_jr"); }  // starts the edition anew
    void LoadWorldScene() { LoadScene("scene_world"); }
    void LoadHomeHubWorld() { LoadScene("scene_home_hub"); }
    void LoadMivoHouse() { LoadScene("scene_mivo_house"); }
    void LogOut() { LoadScene("scene_app_loader"); }
};

}  // namespace Kelmo::Junior
