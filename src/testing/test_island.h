// A round island with the main character on it, and nothing else of the edition for younger children: no areas, no
// voice and no server.
//
//     TestIsland island;
//     const auto dog = island.Put(EElementId::Dog, 2, 0);
//     island.Drag(island.Put(EElementId::Berries, -3, 0), dog);
#pragma once

#include "core/platform/platform.h"
#include "engine/device/desktop.h"
#include "junior/audio/audio_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/world/world_reference_controller.h"
#include "testing/temp_folder.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {

class TestIsland : public TestApp {
public:
    using Element = Ref<ElementBehaviourManager>;
    static constexpr float radius = 7;

    TestIsland() : TestApp({1536, 960}) {
        GiveItAMachine();
        world = OpenText(R"(island: anchors=fill
    World
    WorldTouches
    ElementHost
    eye: place=0,16.33,-18.39 rotation=40,0,0
        WorldCamera fieldOfView=26 background=BFE6A3
    land: layer=Ground
        GroundCollider
        GroundTapHandler
)");
        world->GetBelow<GroundCollider>()->covers = [](Vec3 point) { return point.Length() < radius; };
        Use<WorldReferenceController>().Camera = camera = world->GetBelow<WorldCamera>();
        Use<WorldReferenceController>().SetAngle(40);
        Listen();
        kelmo = Put(EElementId::MainCharacter, 0, -2);
    }

    template <class T>
    T& Use() {
        return Junior::Use<T>(stage);
    }
    ElementMapperController& Elements() { return Use<ElementMapperController>(); }
    Element Put(EElementId id, float x, float z) { return Elements().CreateElementFromId(id, {x, 0, z}); }
    std::vector<Element> All(EElementId id) { return Elements().GetActiveElementsWithID(id); }

    void Wait(float seconds) { Step(static_cast<int>(std::lround(seconds * 60))); }
    void WaitFor(const std::string& completion) {  // such as "Dog Fetch"
        for (int frames = 0; std::erase(completed, completion) == 0; ++frames, Step())
            if (frames == 900) throw std::runtime_error("waited in vain for " + completion);
    }
    static std::string Doing(const Element& element) { return static_cast<const Component&>(*element).InWords(); }

    // ---- a finger ----

    Vec2 Seen(const ElementBehaviourManager& element) const {
        return camera->WorldToStage(element.Look().Bounds().Centre());
    }
    Vec2 Seen(float x, float z) const { return camera->WorldToStage({x, 0, z}); }

    void Touch(const Element& element) { Touch(Seen(*element)); }
    void Touch(Vec2 place) {
        stage.pointers.Press(0, finger = place);
        Release();
    }
    void Pull(Vec2 from, Vec2 to) {  // and stays there
        stage.pointers.Press(0, from);
        for (int i = 1; i <= 10; ++i) {
            stage.pointers.Move(0, finger = Between(from, to, static_cast<float>(i) / 10));
            Step();
        }
    }
    void Drag(const Element& element, const Element& onto) { Drag(element, Seen(*onto)); }
    void Drag(const Element& element, Vec2 to) {
        Pull(Seen(*element), to);
        Release();
    }

    Ref<Node> world;
    Ref<WorldCamera> camera;
    Element kelmo;
    std::vector<std::string> completed;  // but not interrupted
    std::vector<std::string> sounds;

private:
    // The events that it reports are taken, and go nowhere.
    struct Nowhere : Http {
        int Send(HttpRequest, std::function<void(HttpReply)>) override { return 0; }
        void Cancel(int) override {}
        void Deliver() override {}
        bool Wait(float) override { return true; }
    };

    void GiveItAMachine() {
        Platform& platform = stage.Shared<Platform>();
        platform = {.device = MakeDesktop({.dataFolder = folder.path, .needsNoNetwork = true, .opensLinks = false}),
                    .http = Make<Nowhere>(),
                    .resources = Make<Resources>(),
                    .preferences = Make<Preferences>(":memory:")};
        platform.resources->AddFolder(SOURCE_FOLDER "/assets/configuration");
    }

    void Listen() {
        Elements().OnBehaviourCompleted.Add(*listener, [this](ElementBehaviour& done, EBehaviourCompletedEvent how) {
            if (how != EBehaviourCompletedEvent::Interrupted)
                completed.push_back(FormatText("{0} {1}", done.node->name, done.behaviour_id));
        });
        Use<AudioController>().OnAudioRequested.Add(*listener, [this](const AudioEvent& sound) {
            if (sound.clip) sounds.push_back(sound.clip->name);
        });
    }

    const TempFolder folder;

public:
    const Ref<RefTarget> listener = Make<RefTarget>();  // for the events that a test wants to hear
};

}  // namespace Kelmo::Junior
