// For tests and measurements: a child at the DJ's booth.
#pragma once

#include "minigames/dancedj/game/sleeves.h"
#include "minigames/hosting/game_view.h"
#include "testing/stage_tester.h"

namespace Kelmo::App::DanceDJ {

inline VinylAnswer& SleeveOf(StageTester& app, bool isRight) {
    const auto sleeves = app.Find("booth_root")->GetAllBelow<VinylAnswer>();
    return **std::ranges::find(sleeves, isRight, [](const Ref<VinylAnswer>& sleeve) { return sleeve->IsCorrect(); });
}

inline Vec2 PlaceOf(const Node& inBooth) {
    return inBooth.stage.Shared<CameraStack>().Cameras().at(0)->WorldToStage(inBooth.StagePosition());
}

// Presses there, moves by so much in each of some frames, and lets go.
void Stroke(std::derived_from<StageTester> auto& app, Vec2 place, Vec2 perFrame = {}, int frames = 0) {
    app.stage.pointers.Press(0, place);
    for (app.Step(); frames > 0; --frames) {
        app.stage.pointers.Move(0, place = place + perFrame);
        app.Step();
    }
    app.stage.pointers.Release(0, place);
    app.Step();
}

}  // namespace Kelmo::App::DanceDJ
