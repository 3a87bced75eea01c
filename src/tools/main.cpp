// Opens a tester in a window, or runs suites without one. `./tester --help` explains the options.

#include "engine/files/files.h"
#include "engine/window/window.h"
#include "testing/tester_app.h"
#include "tools/harness/photographs.h"
#include "tools/scene/tdd_initializer.h"
#include "tools/testers/testers.h"

#include <CLI/CLI.hpp>

#include <iostream>

using namespace Kelmo;
using namespace Kelmo::TDD;

static void List() {
    for (const TesterTable& table : AllTesters()) {
        std::cout << table.title << ":\n";
        for (const TesterRow& row : table.rows) std::cout << "    " << row.name << '\n';
    }
}

static void Open(TesterRun run, Vec2 size) {
    run.isManual = true;
    size.y *= 1 + TDDInitializer::RoomForSteppers / (run.isTablet ? 2048 : 1920);
    TesterApp app(run, AllTesters());
    Engine::Surface surface(run.name, size);
    surface.Fit();
    Engine::Window window(app.stage, std::move(surface));
    window.beforeFrame = [&](float) {
        app.network->Wait(0.005f);
        app.network->Deliver();
    };
    window.Run();
}

// Without a frame in between, in which the next case would begin.
static void SavePicture(Stage& stage, const std::string& name) {
    Painter painter;
    for (int round = 0; round < 2; ++round) {  // the first one has its pictures decoded
        stage.workers.Wait(5);
        stage.workers.Deliver();
        painter.Begin(stage.screen);
        stage.Draw(painter);
    }
    const Bitmap picture = stage.Shared<Darkroom>().develop(painter, stage.screen.pixels);
    WriteFile(SOURCE_FOLDER "/build/pictures/" + name + ".png", EncodePng(picture));
}

static std::string Run(const TesterRun& run, std::optional<Vec2> sizeOfPictures) {
    TesterApp app(run, AllTesters());
    if (!sizeOfPictures) return app.RunAll();
    app.stage.screen.pixels = *sizeOfPictures;
    app.whenCaseEnds = [&](const std::string& tester, const std::string& testCase) {
        SavePicture(app.stage, tester + "." + testCase);
    };
    return app.RunAll();
}

// What is accepted has failed first: the second run is the one that counts.
static bool RunSuites(TesterRun run, std::vector<std::string> names, std::optional<Vec2> sizeOfPictures) {
    if (names.empty())
        for (const TesterTable& table : AllTesters()) names.push_back(table.title);
    bool areGreen = true;
    for (const std::string& name : names) {
        run.name = name;
        std::string failures = Run(run, sizeOfPictures);
        if (run.acceptsLooks && !failures.empty()) failures = Run({.name = name, .isTablet = run.isTablet}, {});
        std::cout << (failures.empty() ? "ok     " : "FAILED ") << name << '\n' << failures;
        areGreen &= failures.empty();
    }
    return areGreen;
}

int main(int count, char** arguments) {
    TesterRun run;
    std::vector<std::string> names;
    bool runsByItself = false, savesPictures = false, isLandscape = false;
    CLI::App parser;
    parser.set_help_flag();
    parser.add_option("names", names);
    parser.add_flag("--run", runsByItself);
    parser.add_flag("--accept", run.acceptsLooks);
    parser.add_flag("--pictures", savesPictures);
    parser.add_flag("--tablet", run.isTablet);
    parser.add_flag("--landscape", isLandscape);
    CLI11_PARSE(parser, count, arguments);

    const float shorter = run.isTablet ? 720 : 540;
    const Vec2 size = isLandscape ? Vec2{960, shorter} : Vec2{shorter, 960};
    try {
        if (runsByItself || run.acceptsLooks || savesPictures)
            return RunSuites(run, names, savesPictures ? std::optional(size) : std::nullopt) ? 0 : 1;
        if (names.empty()) List();
        for (const std::string& name : names) Open({.name = name, .isTablet = run.isTablet}, size);
    } catch (const std::exception& error) {
        std::cerr << "tester: " << error.what() << '\n';
        return 1;
    }
}
