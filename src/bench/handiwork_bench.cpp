// Jigsaw and colouring page: whole frames, from the finger to the window.
#include "bench/display.h"
#include "questions/colouring/color_carousel_panel.h"
#include "questions/colouring/coloring_signals.h"
#include "questions/jigsaw/jigsaw_test.h"
#include "testing/question_app.h"

namespace Kelmo {
namespace {

using namespace App::Mission;

struct Desk {
    Desk(const char* type, const char* picture) {
        app.stage.screen.pixels = smallWindow;
        app.Show({{"question_type", type}, {"display_type", "standard"}, {"question", "Maak de plaat af."},
                  {"image_url", picture}, {"pieces_count", 16}});
        for (int frame = 0; frame < 10; ++frame) SecondsOfFrame();  // until all pictures are there
    }
    double SecondsOfFrame() { return display.SecondsOfFrame(app); }

    // With a finger that is down and goes round, a twelfth of the way in each frame.
    void Circle(benchmark::State& state, Vec2 centre, float radius) {
        float angle = 0;
        for (auto _ : state) {
            angle += 0.52f;
            app.stage.pointers.Move(0, centre + Vec2{std::cos(angle), std::sin(angle)} * radius);
            state.SetIterationTime(SecondsOfFrame());
        }
    }

    Display display;
    QuestionApp app;
};

// A page without a picture is one area.
void FillAWholeColouringPage(benchmark::State& state) {
    Desk desk("coloringpicture", "");
    desk.app.bus->Publish(ColoringSignals::cmd_BucketTool);
    const Vec2 middle = desk.app.Find("sheet")->Bounds().Centre();
    bool isRed = false;
    for (auto _ : state) {
        isRed = !isRed;
        desk.app.Find(isRed ? "color_1" : "color_2")->Get<ColorButton>()->WhenClicked();
        desk.SecondsOfFrame();
        desk.app.stage.pointers.Press(0, middle);
        desk.app.stage.pointers.Release(0, middle);
        state.SetIterationTime(desk.SecondsOfFrame());
    }
}
BENCHMARK(FillAWholeColouringPage)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(50);

void FrameOfAQuickBrushStroke(benchmark::State& state) {
    Desk desk("coloringpicture", "colouring/whale");
    desk.app.Press("sheet");
    desk.Circle(state, desk.app.finger, 400);
}
BENCHMARK(FrameOfAQuickBrushStroke)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(300);

// Three of its four rows.
void FrameOfADraggedJigsawGroup(benchmark::State& state) {
    Desk desk("puzzle", "scenes/reef");
    const JigsawPlayer child(desk.app);
    const int group = GroupIdHelper::GenGroupId();
    for (const Ref<PuzzleItem>& piece : desk.app.Find("game")->GetAllBelow<PuzzleItem>()) {
        if (piece->node->name.starts_with("quad_3")) continue;
        piece->node->position = child.Home(*piece->node);
        piece->groupId = group;
    }
    desk.SecondsOfFrame();
    desk.app.Press("quad_2_1");
    desk.Circle(state, desk.app.finger, 100);
}
BENCHMARK(FrameOfADraggedJigsawGroup)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(300);

}  // namespace
}  // namespace Kelmo
