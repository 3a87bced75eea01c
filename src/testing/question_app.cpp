#include "testing/question_app.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/timeline_manager.h"
#include "engine/drawing/sprites.h"
#include "engine/text/text.h"
#include "mission/question/mission_screen.h"
#include "navigation/screen_stack.h"

namespace Kelmo {

using namespace App::Mission;

DESCRIBE(QuestionPlayer, on<&T::Answer>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

Ref<Sprite> ArtCache::GetImage(const std::string& url) {
    if (url.empty()) return nullptr;
    const std::filesystem::path path(url);  // also as the server names it
    return stage.Shared<Sprites>().Get(path.parent_path().filename() / path.stem());
}

void QuestionPlayer::Answer(const Ref<AnswerActionParameters>& answer) {
    const char* const result = answer->is_skipped ? "skipped" : answer->is_correct ? "right" : "wrong";
    heard += FormatText("{0} \"{1}\"", result, answer->answer.value_or(""));
}

QuestionApp::QuestionApp(Vec2 canvas) {
    stage.screen.pixels = stage.screen.reference = canvas;
    graph.Provide<IImageDownloader>(questionFiles, "Questions");
    graph.Provide<IAudioDownloader>(questionFiles, "Questions");
    graph.Provide<IFallbackImageDownloader>(questionFiles, "_QuestionsL2");
    graph.Provide<IFallbackAudioDownloader>(questionFiles, "_QuestionsL2");
    graph.Provide(OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
    stage.Root().Add<TimelineManager>();
    Open("backdrop");
    Open("navigation");
    graph.Provide(OpenText("keyboard_target: anchors=fill drawOrder=1"), "go://keyboard-target");
    Open("keyboard_screen");
    Open("question_screens");
    bus->Register(*player);
}

void QuestionApp::Show(Json question) {
    player->heard.clear();
    player->mayGoOn = false;
    question.emplace("id", "1");
    const auto context = Make<MissionContext>(bus, "1", "");
    context->WhenShown(*player, [this] { player->mayGoOn = true; });
    bus->Publish(MissionSignals::SHOW_QUESTION, IMissionScreenModel{question, context});
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    Step(5);
}

std::string QuestionApp::Reports() const { return player->heard; }
bool QuestionApp::MayGoOn() const { return player->mayGoOn; }

}  // namespace Kelmo
