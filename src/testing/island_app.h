// The younger children's edition with a finger for what stands in its worlds, and short cuts through them.
//
//     IslandApp app;
//     app.EnterGrown("beach", 7);
//     app.Touch(*app.Element(EElementId::Mivo));
#pragma once

#include "junior/audio/audio_controller.h"
#include "junior/building/building_block_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/progress/selection_area.h"
#include "junior/world/reference_inventory_controller.h"
#include "testing/junior_app.h"

namespace Kelmo::Junior {

class IslandApp : public JuniorApp {
public:
    explicit IslandApp(Vec2 window = {1280, 800}) : IslandApp(JuniorAppOptions{.window = window}) {}
    explicit IslandApp(const JuniorAppOptions& options) : JuniorApp(options) {
        frameRate = 20;
        Use<AudioController>().OnAudioRequested.Add(*listener, [this](const AudioEvent& sound) {
            if (sound.clip) heard.push_back({sound.clip, stage.clock.game});
        });
    }

    // With a change to what the server has sent.
    void Enter(const std::string& world, const std::function<void(WorldModel&)>& change = nullptr) {
        const Ref<RefTarget> thisTime = Make<RefTarget>();
        if (change) Use<WorldApiController>().OnWorldLoaded.Add(*thisTime, [&](const auto& sent) { change(*sent); });
        JuniorApp::Enter(world);
    }
    void EnterGrown(const std::string& world, std::size_t areas) {  // the last one is still in play
        Enter(world, [areas](WorldModel& sent) { Grow(sent, areas); });
    }
    static void Grow(WorldModel& world, std::size_t areas) {
        for (std::size_t i = 1; i < areas; ++i) {
            const HexCoord hex = i <= 6 ? HexCoord::Directions[i - 1] : HexCoord(2, static_cast<int>(i) - 9);
            world.areas.at(i)->coordinate = {hex.Q(), hex.R()};
            world.areas[i - 1]->complete_area_href = nullptr;
            world.areas[i - 1]->required_curiosity_points.reset();
        }
    }

    WorldReferenceController& Scene() { return Use<WorldReferenceController>(); }
    std::vector<Ref<ElementBehaviourManager>> All(EElementId id) {
        return Use<ElementMapperController>().GetActiveElementsWithID(id);
    }
    Ref<ElementBehaviourManager> Element(EElementId id) { return All(id).empty() ? nullptr : All(id).back(); }

    void Touch(const ElementBehaviourManager& element) { Touch(element.Look().Bounds().Centre()); }
    void Touch(HexCoord field) { Touch(field.ToWorldPosition(AreaController::HexSize)); }
    void Touch(Vec3 inWorld) {
        stage.pointers.Press(0, finger = Scene().Camera->WorldToStage(inWorld));
        Release();
    }
    void WaitUntil(const std::function<bool()>& condition, int seconds = 40) { Until(condition, seconds * frameRate); }
    void Collect(int blockId) {
        Use<ReferenceInventoryController>().Add(Use<BuildingBlockController>().GetModel(blockId));
    }

    std::vector<std::string> Posted(std::string_view ending) const {  // the bodies
        std::vector<std::string> bodies;
        for (const HttpRequest& request : network->sent)
            if (request.method == "POST" && request.url.ends_with(ending)) bodies.push_back(request.body);
        return bodies;
    }

    struct Heard {
        Ref<AudioClip> clip;
        double at;
    };
    std::vector<Heard> heard;
    const Ref<RefTarget> listener = Make<RefTarget>();  // for the events that a test wants to hear
};

}  // namespace Kelmo::Junior
