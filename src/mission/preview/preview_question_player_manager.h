// Plays one question for its author, again and again. Its answers go nowhere.
#pragma once

#include "core/timeline_manager.h"
#include "mission/playlist/mission_playlist.h"
#include "mission/question/did_you_know_model.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::Mission {

class PreviewQuestionPlayerManager : public Object {
    DESCRIBED
public:
    void StartQuestion(const Json& message);  // the first of its "questions"
    void AnswerQuestionAndNext(const Ref<AnswerActionParameters>&);
    void ShowEndScreen();
    void RestartQuestion();
    void ResetState();

private:
    void InitPlaylist();
    void ShowQuestion();
    void Next();
    void EndLoading();
    void ShowDidYouKnow(const PlayItem&);
    ITimelineManager::Callback WhileOnScreen(const Ref<PlayItem>&, ITimelineManager::Callback);

    static constexpr int NEXT_QUESTION_DELAY_FRAMES = 20;

    SmartLogger& logger = SmartLogger::GetLogger<PreviewQuestionPlayerManager>();
    Ref<Bus> bus;
    Ref<ScreenHUD> screenHUD;
    Ref<MissionPlaylist> playlist;
    Ref<ITimelineManager> timeline;
    Ref<IRoutineManager> routines;
    Ref<DidYouKnowModel> dykModel;
    Json questionData;
    Ref<PlayItem> shown;
    bool isLoading = false;
};

}  // namespace Kelmo::App::Mission
