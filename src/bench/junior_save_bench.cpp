// What saving a full world of the younger children costs the main thread, beside writing as many bytes there.
#include "bench/compare.h"
#include "engine/files/files.h"
#include "junior/client/user_model_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/saves/save_system_manager.h"
#include "testing/junior_app.h"

namespace Kelmo::Junior {

namespace {

void SavingAFullWorld(benchmark::State& state) {
    constexpr int things = 100;  // more than any world asks a child to make
    Outside outside;
    JuniorApp app(outside);
    app.Enter("meadow");
    for (int i = 0; i < things; ++i) app.Use<ElementMapperController>().CreateElementFromId(EElementId::Branch);
    app.stage.PauseApp(true);
    const std::string folder = outside.folder.path + "/AssetCache/RuntimeTextAssetController/";
    const std::string bytes = ReadFile(folder + app.Use<UserModelController>().userModel.id + "-3").value();

    const Ref<SaveSystemManager> saves = app.stage.Root().GetBelow<SaveSystemManager>();
    Compare(
        state, [&] { return SecondsOf([&] { saves->SaveWorldData(); }); },
        [&] { return SecondsOf([&] { WriteFile(folder + "bare", bytes); }); });
}
BENCHMARK(SavingAFullWorld)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(200);

}  // namespace

}  // namespace Kelmo::Junior
