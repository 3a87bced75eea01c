#include "mission/session/quiz_session_manager.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/question/mission_screen.h"
#include "mission/question/preprocess.h"

namespace Kelmo::App::Mission {

DESCRIBE(GemBasedCalculator,
    json<&T::current_gem_progress, &T::total_gem_progress, &T::index, &T::days_left_to_earn_new_gems>())
DESCRIBE(AvailableBonuses, json<&T::completion_multiplier, &T::one_time_bonus>())
DESCRIBE(SuggestedMission, extends<ApiAction>(), json<&T::type>())
DESCRIBE(QuizSessionManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IModelizer>, Ref<IDataManager>, Ref<ILocaleConfiguration>,
                Named<Ref<MissionPlaylist>, "MissionPlaylist">>(),
    tells<&T::ProvideSpec>(),
    json<&T::game_session_id, &T::session, &T::bonusses, &T::available_bonusses, &T::answer_question>(),
    json<&T::coins_calculator, &T::points_calculator, &T::progress_calculator, &T::weekly_gem_calculator>(),
    json<&T::chest_reward, &T::unlocked_features, &T::dictavo_endscreen, &T::guided_demo_endscreen>(),
    json<&T::quiz_exit_modal, &T::ask_for_app_review>(),
    json<&T::current_level, &T::next_level, &T::suggested_mission, &T::current_mission, &T::next_mission>())

QuizSessionManager::QuizSessionManager(Ref<Bus> bus, Ref<IModelizer> modelizer, Ref<IDataManager> dataManager,
                                       Ref<ILocaleConfiguration> localeConfiguration,
                                       Named<Ref<MissionPlaylist>, "MissionPlaylist"> playlist)
    : playlist(std::move(playlist)), bus(std::move(bus)), modelizer(std::move(modelizer)),
      dataManager(std::move(dataManager)), localeConfiguration(std::move(localeConfiguration)) {
    Forget();
}

// Null when the link is, and when what it leads to has not been loaded or is something else.
template <class M>
Ref<M> QuizSessionManager::CacheOnly_GET(const Ref<ApiAction>& link) const {
    if (!link) return nullptr;
    try {
        return dataManager->CacheOnly_GET<M>(link->href);
    } catch (const std::invalid_argument& error) {
        return logger.Warning(error.what()), nullptr;
    }
}

Ref<ProviderMessageScreenModel> QuizSessionManager::ProviderMessage() const {
    return CacheOnly_GET<ProviderMessageScreenModel>(dictavo_endscreen);
}

// ---- Start

void QuizSessionManager::Forget() {
    session = nullptr;
    bonusses.clear();
    coins_calculator = nullptr;
    points_calculator = progress_calculator = nullptr;
    weekly_gem_calculator = nullptr;
    available_bonusses = nullptr;
    answer_question = chest_reward = unlocked_features = dictavo_endscreen = nullptr;
    guided_demo_endscreen = nullptr;
    quiz_exit_modal = nullptr;
    ask_for_app_review = isRewardGiven = false;
    current_level = next_level = suggested_mission = current_mission = next_mission = nullptr;
    UnlockedFeatures = nullptr;
    FillGaps();
}

// No reply can take away what every answer needs.
void QuizSessionManager::FillGaps() {
    const auto ensure = []<class T>(Ref<T>& part) {
        if (!part) part = Make<T>();
    };
    ensure(session);
    ensure(coins_calculator);
    ensure(points_calculator);
    ensure(progress_calculator);
    ensure(available_bonusses);
    ensure(answer_question);
}

void QuizSessionManager::TakeOver(const Json& reply) {
    modelizer->Modelize(*this, reply);
    FillGaps();
}

void QuizSessionManager::Leave() {
    if (start) start->Abort();
    start = nullptr;
    shownQuestion = nullptr;
    playlist->Flush();
}

// A mission without questions, or one whose answers nobody takes, would leave the child with nothing to do.
static bool CanBePlayed(const Json& reply) {
    const Json parcel = ValueAt<Json>(reply, "_pre_fetched_data_");
    return std::ranges::any_of(parcel, [](const Json& item) {
        const Json data = ValueAt<Json>(item, "data");
        return ValueAt<std::string>(data, "type") == "MissionSession" &&
               std::ranges::any_of(ValueAt<Json>(data, "questions"), &Json::is_object) &&
               !ValueAt<std::string>(ValueAt<Json>(data, "answer_question"), "href").empty();
    });
}

void QuizSessionManager::StartQuiz(const Ref<QuizModel>& quiz, std::function<void()> onStart) {
    Leave();
    Forget();
    CurrentQuiz = quiz;
    if (!quiz->start || quiz->start->href.empty()) {
        logger.Error("\"{0}\" says nowhere how to start it", quiz->title);
        return bus->DelayedPublish(MissionSignals::cmd_mission_aborted);  // its screen may only just be opening
    }
    playlist->PrefetchingEnabled = true;
    start = Make<POSTRequest>(quiz->start);
    start->accepts = CanBePlayed;
    start->onSuccess = [this, onStart](const Json& reply) {
        OnStartResponseReceived(reply);
        onStart();
    };
    dataManager->POST(start);
}

void QuizSessionManager::OnModelized(const Json& data) {
    FillGaps();
    monsterFeederQuestionData = ToText(data);
    Json questions = {{"questions", ValueAt<Json>(data, "questions")}};
    Preprocess::PreprocessQuestions(questions);
    playlist->Init(questions, progress_calculator);
    FindNeighbours();
}

// The missions around this one, which the server has sent along.
void QuizSessionManager::FindNeighbours() {
    currentMission = CacheOnly_GET<MissionTrainerModel>(current_mission);
    suggestMission = CacheOnly_GET<MissionTrainerModel>(next_mission);
    if (next_mission && !suggestMission) logger.Warning("Suggested mission is null");
    const auto isThisLevel = [this](const Ref<QuizItemLite>& level) {
        return current_level && level->href == current_level->href;
    };
    going_to_a_new_mission = !suggestMission || std::ranges::none_of(suggestMission->quiz_urls, isThisLevel);
}

void QuizSessionManager::OnStartResponseReceived(const Json& reply) {
    start = nullptr;
    TakeOver(reply);
    CurrentQuiz->UpdateProgress(*session);
    ChestReward = CacheOnly_GET<ChestRewardModel>(chest_reward);

    progressState = Make<MissionProgressState>();
    progressState->game_session_id = game_session_id;
    progressState->bonusses = bonusses;
    progressState->session = session;
    progressState->quiz_style = CurrentQuiz->quiz_style;
    progressState->is_new = CurrentQuiz->is_new;
    progressState->quiz_reward_coins = ChestReward ? ChestReward->coins : 0;
    for (const Ref<BonusModel>& bonus : bonusses)
        if (bonus->type == "lane_chooser_bonus") progressState->minigame_coins += bonus->coins;

    LoadUnlockedFeatures();
    AnnounceChest();
    bus->Publish(MissionSignals::cmd_mission_progress_updated, progressState);
}

void QuizSessionManager::LoadUnlockedFeatures() {
    if (!unlocked_features) return;
    const auto request = Make<GETRequest>(unlocked_features->href);
    request->background = true;
    dataManager->GET<Mission::UnlockedFeatures>(request, [this, played = session](const auto& features) {
        if (session == played) UnlockedFeatures = features;
    });
}

void QuizSessionManager::AnnounceChest() {
    if (currentMission) {
        const bool isLastLevel =
            !currentMission->quizzes.empty() && currentMission->quizzes.back()->level == CurrentQuiz->level;
        bus->Publish(MissionSignals::cmd_chest_reward_header_type, isLastLevel && currentMission->CanShowFancyChest());
    }
    bus->Publish(MissionSignals::cmd_chest_reward_header_visibility, HasReward());
}

// ---- Questions

void QuizSessionManager::ShowCurrentQuestion() {
    shownQuestion = playlist->currentItem();
    if (!shownQuestion) return;
    questionStartTime = RunningTime();
    shownQuestion->context->answerAction->is_no_feedback = shownQuestion->isNoFeedback;  // for all who hear of it
    bus->Publish(MissionSignals::SHOW_QUESTION,
                 IMissionScreenModel{shownQuestion->missionQuestionModel->data, shownQuestion->context});
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    playlist->PrefetchQuestions();
}

void QuizSessionManager::CollectMiniGameCoins() {
    ++progressState->minigame_coins;
    bus->Publish(MissionSignals::cmd_mission_progress_coins_updated, progressState);
}

}  // namespace Kelmo::App::Mission
