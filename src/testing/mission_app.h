// The app with the mission player, and missions of the real local server.
//
//     MissionApp app;
//     app.Play("sums/tafels/1");
//     app.Until([&] { return bool(app.Question()); }, 60);
//     app.Question()->context->AnswerAndNext(true);
#pragma once

#include "mission/session/quiz_session_manager.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"

namespace Kelmo {

class MissionApp : public OnlineApp {
public:
    MissionApp() { Prepare(); }
    explicit MissionApp(Outside& outside) : OnlineApp(outside) { Prepare(); }

    Ref<App::Mission::QuizModel> Quiz(const std::string& level);
    void Play(const std::string& level);  // opens the mission screen, as a tile does
    Ref<App::Mission::PlayItem> Question();  // the one on screen; null from its answer until the next one

    const Ref<TestCache> questionFiles = Make<TestCache>();

private:
    void Prepare();
};

}  // namespace Kelmo
