// The place where questions, facts and end screens appear, in missions, battles and previews.
//
// A type of question has its screen in one of two ways: as a route whose model class tells its href type (see
// CheckMigratedTypes), or as a slot of this template, a ScreenBuilder on a node with the name that question_slots.cpp
// gives to the type. What has neither is answered on the fallback screen.
//
// Other screens may cover all this. What has ended by that hears MissionSignals::cmd_question_go_on when it is in sight
// again; what only has to wait is written with core/in_sight.h.
#pragma once

#include "core/builders/screen_builder.h"
#include "core/modelizer.h"
#include "mission/question/mission_screen.h"
#include "ui/containers/route_switcher.h"

namespace Kelmo::App::Mission {

class QuestionScreensWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    // Of the panel that shows coins fly and plays sounds after an answer.
    void SetAudioFeedback(bool on);
    void SetCoinTravelAnimation(bool on);

    void RenderQuestion(const IMissionScreenModel&);
    void ShowEndScreen(const IMissionScreenModel& shown) { ShowScreen("endScreen", shown); }
    void ShowQuestionPreviewEndScreen(const IMissionScreenModel& shown) {
        ShowScreen("questionPreviewEndScreen", shown);
    }
    void ShowEndBattleScreen(const IMissionScreenModel& shown) { ShowScreen("endBattleScreen", shown); }
    void ShowHalftimeScreenScreen(const IMissionScreenModel& shown) { ShowScreen("halftimeScreen", shown); }
    void ShowLaneSwitcherScreen() { ShowScreen("runnerScreen", {}); }
    void ShowClimberScreen() { ShowScreen("climberScreen", {}); }
    void ShowDidYouKnowScreen(const IMissionScreenModel&);
    void DestroyDidYouKnowScreen() { didYouKnowScreen->DestroyScreen(); }
    void DeactiveCurrentScreen();
    void MissionPlaylistReady();

private:
    void OnEnabled() override { Start(GoOn()); }
    void OnDisabled() override;
    Routine GoOn();

    Ref<ScreenBuilder> Slot(std::string_view name) const;  // null when the template has none of this name
    bool ShowScreen(std::string_view slotName, const IMissionScreenModel&);  // false when it cannot
    void ShowInSlot(const IMissionScreenModel& question);
    void LeaveCurrent();
    Ref<Route> RouteTo(const Json& question) const;  // null when its type has no such screen
    Ref<Route> RouteTo(const std::string& hrefType, const Json& question) const;

    Ref<IDataManager> dataManager;
    Ref<IModelizer> modelizer;
    Ref<RouteSwitcher> contentContainer;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<ScreenBuilder> didYouKnowScreen, flyingCoinsScreen;
    Ref<ScreenBuilder> current;  // the slot on display
    bool wasCovered = false;     // since then

    static inline int made = 0;
    const std::string ownKey = "#" + std::to_string(++made);  // two players may show the same type, one above the other
};

}  // namespace Kelmo::App::Mission
