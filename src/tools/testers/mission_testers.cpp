#include "core/signals/mission_signals.h"
#include "home/player/player_data_model.h"
#include "mission/endscreen/guided_demo_section.h"
#include "mission/endscreen/mission_completed_section.h"
#include "mission/endscreen/mission_endscreen_manager.h"
#include "mission/endscreen/next_sections.h"
#include "mission/endscreen/reward_section.h"
#include "mission/endscreen/xp_section.h"
#include "mission/instructions/instructions_manager.h"
#include "mission/player/mission_player.h"
#include "mission/preview/preview_question_player.h"
#include "mission/question/did_you_know_model.h"
#include "mission/views/card_mission_headers.h"
#include "mission/views/did_you_know.h"
#include "mission/views/mission_header.h"
#include "mission/views/stack_stagger.h"
#include "net/assets/cache_names.h"
#include "questions/instructions/instructions_screen.h"
#include "questions/tiles/audio_button_bevel.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"
#include "ui/buttons/action_button.h"

namespace Kelmo::TDD {

using namespace App::Mission;

class ux_MissionPlayer : public BehaviourV2 {
    DESCRIBED

    static constexpr Command<> cmd_Start{"cmd://mission-playlist/start"};

    void OnStarted() override { startButton->ApplyModel(ButtonOf("Start", cmd_Start)); }
    void WhenStartClicked() { missionPlayer->StartMission(Make<QuizModel>()); }
    void WhenReady() { startButton->node->SetActive(false); }

    Ref<MissionPlayer> missionPlayer;
    Ref<ActionButton> startButton;
};

DESCRIBE(ux_MissionPlayer, child<&T::missionPlayer>(), child<&T::startButton>(), on<&T::WhenStartClicked>(cmd_Start),
         on<&T::WhenReady>(MissionSignals::PLAYLIST_READY))

class ux_MissionPlaylist : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel(const Json& data) {
        std::exchange(isInitialised, true) ? playlist->AnswerResponseReceived(data) : playlist->Init(data, nullptr);
    }

    Ref<MissionPlaylist> playlist;
    bool isInitialised = false;
};

DESCRIBE(ux_MissionPlaylist, extends<ComponentTesterV2>(), inject<&T::playlist>(), action<&T::ApplyModel>())

class ux_MissionCompletedSection : public ComponentTesterV2 {
    DESCRIBED

    void ApplyModel() {}
    void OpenSimpleScreen(const Json& data) { Open(simple, advanced, data); }
    void OpenAdvancedScreen(const Json& data) { Open(advanced, simple, data); }

    void Open(LaizyComponent& shown, LaizyComponent& hidden, const Json& data) {
        hidden.Get<MissionCompletedSection>(false);
        const Ref<MissionCompletedSection> section = shown.Get<MissionCompletedSection>(true);
        section->ApplyModel(Modelize<QuizModel>(data));
        section->Entering();
        section->EnteringDone([] {});
    }

    LaizyComponent simple, advanced;
};

DESCRIBE(ux_MissionCompletedSection, extends<ComponentTesterV2>(), property<&T::simple, &T::advanced>(),
         action<&T::ApplyModel, &T::OpenSimpleScreen, &T::OpenAdvancedScreen>())

// ---- Around the questions

static Ref<MissionProgressState> ProgressOf(const Json& data) {
    const auto progress = Make<MissionProgressState>();
    progress->session = ValueAt(data, "session", Make<QuizSessionModel>());
    progress->bonusses = ValueAt<std::vector<Ref<BonusModel>>>(data, "bonusses");
    progress->xp_level = ValueAt(data, "xp_level", 0);
    progress->quiz_style = TextAt(data, "quiz_style");
    return progress;
}

static void ApplyMissionHeader(Tester& tester, const Json& data) {
    tester.Subject<MissionHeader>().ApplyModel(ProgressOf(data));
}

static void ApplyContinuousProgress(Tester& tester, const Json& data) {
    tester.Subject<ContinuousProgressHeader>().ApplyModel_Progress(
        tester.Modelize<ContinuousProgressHeaderModel>(data));
}

static void InitContinuousProgress(Tester& tester, const Json& data) {
    Applies<ContinuousProgressHeader, ContinuousProgressHeaderModel>(tester, data);
    ApplyContinuousProgress(tester, data);
}

static void ApplyDiscreteProgress(Tester& tester, const Json& data) {
    tester.Subject<DiscreteProgressHeader>().ApplyModelProgress(tester.Modelize<DiscreteProgressHeaderModel>(data));
}

static void ApplyDidYouKnow(Tester& tester, const Json& data) {
    tester.bus->Publish(MissionSignals::cmd_did_you_know_enable_next_button);
    const Ref<DidYouKnowModel> model = tester.Injected<DidYouKnowModel>();
    model->SetJsonQuestion(data.at("dykLite"));
    model->isCorrectAnswer = ValueAt(data, "isCorrectAnswer", false);
    model->isLastQuestion = ValueAt(data, "isLastQuestion", false);
    tester.Subject<DidYouKnow>().ApplyModel(model, nullptr);
    if (const auto speaker = tester.node->GetBelow<AudioButtonBevel>()) speaker->DontAnimate = true;
}

class ux_InstructionsItem : public ComponentTester<InstructionsItemModel> {
    DESCRIBED

    void ApplyModel(const Ref<InstructionsItemModel>& model) override {
        const auto apply = Guarded(*this, [this, model] { Subject<InstructionsItem>().ApplyModel(model); });
        if (model->IsText()) return apply();
        Injected<IImageDownloader>(CacheNames::Default)->Download(Make<Batch>(std::vector{model->content}, apply));
    }
};

DESCRIBE(ux_InstructionsItem, extends<ComponentTesterV2>())

class ux_InstructionsScreen : public ComponentTester<InstructionsModel> {
    DESCRIBED

    // The manager only tells the mission's button of them, so the screen is given them as a route would.
    void ApplyModel(const Ref<InstructionsModel>& model) override {
        Injected<InstructionsManager>()->SetModel(model);
        Subject<InstructionsScreen>().ApplyModel(model);
    }
};

DESCRIBE(ux_InstructionsScreen, extends<ComponentTesterV2>())

// ---- The end

static void ApplyReward(Tester& tester, const Json& data) {
    tester.Subject<RewardSection>().ApplyModel({ValueAt(data, "rewardIcon", ImagesEnum::Coin),
                                                ValueAt(data, "value", 0), ValueAt(data, "animationTime", 0.0f)});
}

static void ApplyExperience(Tester& tester, const Json& data) {
    XPSectionModel model(*tester.Injected<PlayerDataModel>(), ValueAt(data, "points", 0), 0);
    model.current_level = ValueAt(data, "current_level", 0);
    model.old_level_xp_percentage = ValueAt(data, "old_level_xp_percentage", 0.0f);
    model.new_level_xp_percentage = ValueAt(data, "new_level_xp_percentage", 0.0f);
    model.leveledUp = ValueAt(data, "leveledUp", false);
    tester.Subject<XPSection>().ApplyModel(model);
    tester.Subject<XPSection>().Entering();
}

static Ref<MissionEndscreenModel> EndscreenOf(const Json& data) {
    const auto model = Make<MissionEndscreenModel>();
    model->current_mission = ValueAt<Ref<QuizModel>>(data, "current_mission");
    model->level_title = TextAt(data, "level_title");
    model->xp_before = ValueAt(data, "xp_before", 0);
    model->progress = ProgressOf(data.value("progress", Json::object()));
    return model;
}

static void ApplyEndScreen(Tester& tester, const Json& data) {
    tester.Injected<PlayerDataModel>()->gems_enabled = true;
    const auto suggested = tester.Injected<QuizSessionManager>()->suggestMission = Make<MissionTrainerModel>();
    suggested->is_completed = suggested->show_chest = true;

    const Ref<MissionEndscreenModel> model = EndscreenOf(data);
    const auto gems = model->progress->session->weeklyGemState = Make<WeeklyGemStateModel>();
    gems->days_left_to_earn_new_gems = 1;
    gems->current_gem_progress = 10;
    gems->total_gem_progress = 15;
    gems->progressDelta = 5;
    gems->gemIndex = 2;
    tester.Subject<MissionEndscreenManager>().ApplyModel(model);
}

static void ApplyPreviewEnd(Tester& tester, const Json& data) {
    tester.Subject<QuestionPreviewEndScreen>().ApplyModel(EndscreenOf(data), nullptr);
}

TesterTable MissionTesters() {
    return {"missions", {
        {"ux_MissionHeader", "mission_header", ApplyMissionHeader},
        {"ux_ContinuousProgressHeader", "continuous_progress_header", ApplyContinuousProgress,
         {{"Init", InitContinuousProgress}}},
        {"ux_DiscreteProgressHeader", "discrete_progress_header", ApplyDiscreteProgress,
         {{"Setup", Applies<DiscreteProgressHeader, DiscreteProgressHeaderModel>}}},
        {"ux_DidYouKnow", "did_you_know", ApplyDidYouKnow},
        OwnClass("ux_InstructionsItem", InColumn("instructions_item")),
        OwnClass("ux_InstructionsScreen", "instructions_screen"),
        {"ux_StackStagger", "ux_stack_stagger", Calls<&StackStagger::ApplyModel>},
        OwnClass("ux_MissionPlaylist", "size=0"),
        OwnClass("ux_MissionCompletedSection", "size=960,900\nColumn",
                 "simple=mission_completed_section:subject advanced=mission_completed_section_advanced:subject"),
        {"ux_NextMissionSection", InColumn("next_mission_section"), Applies<NextMissionSection, QuizModel>},
        {"ux_RewardSection", InColumn("reward_section"), ApplyReward},
        {"ux_XPSection", InColumn("xp_section"), ApplyExperience},
        {"ux_GuidedDemoEndOfScreenCake", InColumn("guided_demo_section"),
         Applies<GuidedDemoEndOfScreenCake, GuidedDemoEndOfScreenCakeModel>},
        {"ux_MissionEndScreen", "mission_end_screen", ApplyEndScreen},
        {"ux_QuestionPreviewEndScreen", "preview_end_screen", ApplyPreviewEnd},
        OwnClass("ux_MissionPlayer", "anchors=fill\nmissionPlayer: mission_workflow\nstartButton: action_button"),
    }};
}

}  // namespace Kelmo::TDD
