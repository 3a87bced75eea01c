#include "tools/testers/testers.h"

namespace Kelmo::TDD {

static TesterTable NetworkTesters() {
    const std::string counters = "request_metric_view", sounds = "size=0\nAudioDownloader";
    return {"network", {
        OwnClass("Test_Android_Executor", counters),
        OwnClass("Test_iOS_Executor", counters),
        OwnClass("Test_AudioRequstManger", counters, "urlDataSet=test_sounds"),
        OwnClass("Test_SpriteRequestManger", counters, "urlDataSet=test_pictures"),
        OwnClass("Test_L1ImageDownloader", "size=0", "urlDataSet=test_pictures"),
        OwnClass("Test_L2ImageDownloader", "size=0", "urlDataSet=test_pictures"),
        OwnClass("Test_L1AudioDownloder", sounds, "urlDataSet=test_sounds audioDownloader=subject"),
        OwnClass("Test_L2AudioDownloder", sounds, "urlDataSet=test_sounds audioDownloader=subject"),
    }, "scene_network_test"};
}

static TesterTable Examples() {
    return {"examples", {
        OwnClass("ux_SQLiteExample", "database_example"),
        OwnClass("ThreeWayQTestScript", "runner_test_track",
                 "kelmo=runner SwipeExample=example QActions=figure MainTimeline=subject\n"
                 "    Animator animation=runner_test_script"),
    }};
}

std::vector<TesterTable> AllTesters() {
    return {
        ButtonTesters(),
        WidgetTesters(),
        TextTesters(),
        ModalTesters(),
        AccountTesters(),
        ParentTesters(),
        HomeTesters(),
        HomeVariantTesters(),
        MissionTesters(),
        QuestionTesters(),
        ShopTesters(),
        SocialTesters(),
        CardTesters(),
        LiveBattleTesters(),
        SplashBattleTesters(),
        TrainerTesters(),
        GameTesters(),
        NetworkTesters(),
        Examples(),
    };
}

}  // namespace Kelmo::TDD
