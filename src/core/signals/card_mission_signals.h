// The commands of card missions and their bosses.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
struct Vec3;
}
namespace Kelmo::App::CardMission {
class BaseCardModel;
class BossBattleHeaderModel;
class CardProxy;
class OnboardingCardModel;
class OnboardingMessageModel;
class OneShotHeaderModel;
class QuizCardSessionModel;
class TimedHeaderProgressModel;
}  // namespace Kelmo::App::CardMission
namespace Kelmo::App::Mission {
class ContinuousProgressHeaderModel;
class DiscreteProgressHeaderModel;
}  // namespace Kelmo::App::Mission

namespace Kelmo::CardMissionSignals {

inline constexpr Command<> cmd_card_mission_quiz_card_play_aborted{"cmd://card-mission/quiz-card/play/aborted"};
inline constexpr Command<Ref<App::CardMission::OnboardingCardModel>> cmd_card_mission_onboarding_quiz_play{
    "cmd://card-mission/onboarding-quiz/play"};
inline constexpr Command<> cmd_card_mission_onboarding_quiz_play_list_ready{
    "cmd://card-mission/onboarding-quiz/play-list/ready"};
inline constexpr Command<std::vector<Ref<App::CardMission::OnboardingMessageModel>>>
    cmd_card_mission_onboarding_quiz_play_end{"cmd://card-mission/onboarding-quiz/play/end"};
inline constexpr Command<> cmd_card_mission_quiz_card_play_end{"cmd://card-mission/quiz-card/play/end"};
inline constexpr Command<> cmd_card_mission_onboardingcard_completed{"cmd://card-mission/onboardingcard/completed"};
inline constexpr Command<Ref<App::CardMission::CardProxy>> cmd_card_mission_card_tapped{
    "cmd://card-mission/card/tapped"};
inline constexpr Command<> cmd_card_mission_runner_card_end{"cmd://card-mission/runner-card/end"};
inline constexpr Command<Ref<App::CardMission::BaseCardModel>> cmd_card_mission_boss_card_play{
    "cmd://card-mission/boss-card/play"};
inline constexpr Command<Ref<App::CardMission::BossBattleHeaderModel>> cmd_card_mission_boss_card_started{
    "cmd://card-mission/boss-card/started"};
inline constexpr Command<> cmd_card_mission_boss_card_answered{"cmd://card-mission/boss-card/answered"};
inline constexpr Command<Ref<App::CardMission::BaseCardModel>> cmd_card_mission_boss_card_lost{
    "cmd://card-mission/boss-card/lost"};
inline constexpr Command<Ref<App::CardMission::QuizCardSessionModel>> cmd_card_mission_boss_card_lost_progressBar{
    "cmd://card-mission/boss-card/lost-progressBar"};
inline constexpr Command<Ref<App::CardMission::BaseCardModel>> cmd_card_mission_boss_card_skip{
    "cmd://card-mission/boss-card/skip"};
inline constexpr Command<Ref<App::CardMission::BaseCardModel>> cmd_card_mission_boss_card_modal_skip{
    "cmd://card-mission/boss-card-modal/skip"};
inline constexpr Command<Ref<App::CardMission::BaseCardModel>> cmd_card_mission_boss_card_won{
    "cmd://card-mission/boss-card/won"};
inline constexpr Command<> cmd_card_mission_boss_card_won_continue{"cmd://card-mission/boss-card/won/continue"};
inline constexpr Command<> cmd_card_mission_boss_card_end{"cmd://card-mission/boss-card/end"};
inline constexpr Command<> cmd_card_mission_boss_card_exit{"cmd://card-mission/boss-card/exit"};
inline constexpr Command<bool> cmd_card_mission_time_card_answered{"cmd://card-mission/time-card/answered"};
inline constexpr Command<Ref<App::Mission::ContinuousProgressHeaderModel>> cmd_card_mission_continuous_progress_update{
    "cmd://card-mission/continuous-progress/update"};
inline constexpr Command<Ref<App::Mission::DiscreteProgressHeaderModel>> cmd_card_mission_discrete_progress_init{
    "cmd://card-mission/discrete-progress/init"};
inline constexpr Command<Ref<App::Mission::DiscreteProgressHeaderModel>> cmd_card_mission_discrete_progress_update{
    "cmd://card-mission/discrete-progress/update"};
inline constexpr Command<Ref<App::CardMission::OneShotHeaderModel>> cmd_card_mission_oneshot_progress_init{
    "cmd://card-mission/oneshot-progress/init"};
inline constexpr Command<Ref<App::CardMission::OneShotHeaderModel>> cmd_card_mission_oneshot_progress_update{
    "cmd://card-mission/oneshot-progress/update"};
inline constexpr Command<Ref<App::CardMission::TimedHeaderProgressModel>> cmd_card_mission_timed_card_started{
    "cmd://card-mission/timed-card/started"};
inline constexpr Command<> cmd_card_mission_timed_card_ended{"cmd://card-mission/timed-card/ended"};
inline constexpr Command<Vec3> cmd_card_mission_effects_snot_show{"cmd://card-mission/effects/snot/show"};

}  // namespace Kelmo::CardMissionSignals
