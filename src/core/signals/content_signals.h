// The commands of the content tree: subjects, categories and the missions in them.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::CardMission {
class CardMissionModel;
}
namespace Kelmo::App::Mission {
class BannersModel;
class ContentNavigationModel;
class ContentRootModel;
class DictavoSettingsModel;
class FeaturedTrainers;
class MissionTrainerModel;
class QuizModel;
}  // namespace Kelmo::App::Mission

namespace Kelmo::ContentSignals {

inline constexpr Command<> model_content_tree_root{"model://content-tree/root"};
inline constexpr Command<Ref<App::Mission::FeaturedTrainers>> model_content_root_featured_trainers{
    "model://content-root/featured-trainers"};
inline constexpr Command<Ref<App::Mission::BannersModel>> cmd_content_tree_banners{"cmd://content-tree/banners"};
inline constexpr Command<Ref<App::Mission::DictavoSettingsModel>> cmd_content_tree_lexora{"cmd://content-tree/lexora"};
inline constexpr Command<> model_content_tree_featured_ui_ready{"model://content-tree/featured/ui-ready"};
inline constexpr Command<> model_content_tree_root_subject{"model://content-tree/root/subject"};
inline constexpr Command<> model_content_tree_root_subject_show_choose_provider{
    "model://content-tree/root/subject/show/choose/provider"};
inline constexpr Command<> model_content_tree_root_subject_tab{"model://content-tree/root/subject/tab"};
inline constexpr Command<> model_content_tree_root_subject_category_card_mission_trainer{
    "model://content-tree/root/subject/category/card-mission-trainer"};
inline constexpr Command<bool> model_content_tree_card_mission_onboarding_done{
    "model://content-tree/card-mission/onboarding/done"};
inline constexpr Command<> cmd_mission_item_tapped{"cmd://mission-item/tapped"};
inline constexpr Command<> cmd_tree_node_tapped{"cmd://tree-node/tapped"};
inline constexpr Command<Ref<App::Mission::ContentRootModel>> cmd_content_root{"cmd://content-root"};
inline constexpr Command<> model_content_root_subject_category{"model://content-root/subject/category"};
inline constexpr Command<> model_content_root_subject_tab_category{"model://content-root/subject/tab-category"};
inline constexpr Command<> model_content_root_category{"model://content-root/category"};
inline constexpr Command<> model_content_root_tab_category{"model://content-root/tab-category"};
inline constexpr Command<Ref<App::Mission::MissionTrainerModel>> model_content_root_trainer{
    "model://content-root/trainer"};
inline constexpr Command<Ref<App::Mission::MissionTrainerModel>> cmd_content_root_trainer_refresh{
    "cmd://content-root/trainer/refresh"};
inline constexpr Command<Ref<App::Mission::ContentNavigationModel>> cmd_content_root_subject_item_tapped{
    "cmd://content-root/subject-item/tapped"};
inline constexpr Command<Ref<App::Mission::ContentNavigationModel>> cmd_content_root_tab_category_item_tapped{
    "cmd://content-root/tab-category-item/tapped"};
inline constexpr Command<Ref<App::Mission::ContentNavigationModel>> cmd_content_root_category_item_tapped{
    "cmd://content-root/category-item/tapped"};
inline constexpr Command<Ref<App::Mission::MissionTrainerModel>> cmd_content_root_card_mission_tapped{
    "cmd://content-root/card-mission/tapped"};
inline constexpr Command<Ref<App::CardMission::CardMissionModel>> cmd_content_root_card_mission_tapped_mission_model{
    "cmd://content-root/card-mission/tapped-mission-model"};
inline constexpr Command<Ref<App::Mission::MissionTrainerModel>> cmd_content_root_trainer_item_tapped{
    "cmd://content-root/trainer-item/tapped"};
inline constexpr Command<Ref<App::Mission::MissionTrainerModel>> cmd_content_root_mission_trainer_item_tapped{
    "cmd://content-root/mission-trainer-item/tapped"};
inline constexpr Command<Ref<App::Mission::QuizModel>> cmd_content_root_quiz_item_tapped{
    "cmd://content-root/quiz-item/tapped"};
inline constexpr Command<> cmd_content_root_refresh{"cmd://content-root/refresh"};
inline constexpr Command<> cmd_content_root_subject_item_refresh{"cmd://content-root/subject-item/refresh"};
inline constexpr Command<> cmd_content_root_category_item_refresh{"cmd://content-root/category-item/refresh"};
inline constexpr Command<> cmd_content_root_trainer_item_refresh{"cmd://content-root/trainer-item/refresh"};

}  // namespace Kelmo::ContentSignals
