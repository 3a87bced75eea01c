// Pairs in two shuffled columns, which the child joins with wires. Those that are wrong it may try once more.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/database/preferences.h"
#include "mission/question/mission_context.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_card.h"
#include "questions/display/question_mascot.h"
#include "questions/dots/dots_board.h"
#include "ui/widgets/font_size_calculator.h"

namespace Kelmo::App::Mission {

class ConnectTheDotsModel : public MemoryModel, public RouteType<"memory_connect_dots"> {
    DESCRIBED
public:
    using RouteType<"memory_connect_dots">::Type;
    using RouteType<"memory_connect_dots">::ProvideSpec;
};

class ConnectTheDotsScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<ConnectTheDotsModel>&);
    void CloseFirstTimeModal();

private:
    void AfterAwake() override;
    void ExplainOnce();
    void ShowAnswers();
    void EvenOutWords();
    void OnJoined();

    Routine CompareAnswers();
    Routine JudgePairs();
    Routine ReAnableWrongAnswers();
    Routine MarkWrongAnswers();

    Ref<MemoryModelBuilder> modelBuilder;
    Ref<Preferences> preferences;
    bool isTablet = false, isLandscape = false;
    Ref<MissionContextChannel> missionContextChannel;
    Ref<FontSizeCalculator> fontSizes;
    Ref<QuestionCard> question;
    Ref<QuestionMascot> mascot;
    Ref<DotsBoard> board;
    Ref<Node> portraitHolder, landscapeHolder;
    Ref<ListBuilder> left, right, top, bottom;
    Ref<AudioClip> correctSound, incorrectSound;

    Ref<MemoryModel> model;
    float largestLetters = 0;
    Ref<MissionContext> context;
    Ref<RoutineJob> check;
    bool firstAttempt = true;
};

}  // namespace Kelmo::App::Mission
