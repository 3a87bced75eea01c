// For tests and measurements: a child with the whole app, that goes straight to the missions with games in them.
#pragma once

#include "core/signals/mission_signals.h"
#include "engine/scene/game_keys.h"
#include "minigames/hosting/game_view.h"
#include "minigames/trainer/test_gamer.h"
#include "mission/minigames/runner_manager.h"
#include "mission/player/mission_workflow.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

struct GamesApp : private Outside, Gamer {
    explicit GamesApp(bool hasTablet = false) : Gamer(*this, {"nl", "sem", "raket", hasTablet}) { Pass(1); }

    CameraStack& Stack() { return stage.Shared<CameraStack>(); }
    AudioSource& Music() { return *Find("audio_manager.music")->Get<AudioSource>(); }

    // In place of the home, without a mission.
    void ShowGamesAlone() {
        if (Sees("game_view")) return;
        Find("navigation")->SetActive(false);
        stage.templates.Instantiate("game_view", stage.Root());
    }

    void Play(const std::string& level) {
        AskFor(level);
        Until([this] { return Sees("mission_workflow") && Question(); }, 900);
        Pass(1);
    }

    // All of it rightly, and then opens the chest.
    void PlayToTheChest(const std::string& level) {
        Play(level);
        while (KnowTheAnswer()) {}
        TapWhenThere("did_you_know.ctaButton");
        Pass(3);
    }

    void Leave() {
        bus->Publish(MissionSignals::cmd_mission_aborted);
        Until([this] { return !Sees("mission_workflow"); }, 300);
        Pass(1);
    }

    void TapWhenThere(const std::string& path) {
        Pass(1);
        Until([&] { return Sees(path) && CanTap(path); }, 600);
        Pass(0.7f);
        Tap(path);
    }

    void Hit(GameKey key, int frames = 1) {
        stage.Shared<GameKeys>().Set(key, true);
        Step(frames);
        stage.Shared<GameKeys>().Set(key, false);
    }

    std::string LastPost(std::string_view address) const {
        for (const HttpRequest& request : network->sent | std::views::reverse)
            if (request.url.find(address) != std::string::npos) return request.body;
        return {};
    }

    const Ref<Bus> bus = Get<Bus>();
};

}  // namespace Kelmo
