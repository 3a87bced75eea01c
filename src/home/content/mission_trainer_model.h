// A mission: its quizzes are the levels that a child plays one after the other.
#pragma once

#include "core/laizy.h"
#include "core/smart_logger.h"
#include "home/content/quiz_model.h"
#include "net/data/data_manager.h"

namespace Kelmo::App::Mission {

class QuizItemLite : public Object {
    DESCRIBED
public:
    std::string href, href_type;
};

class MissionTrainerModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "MissionTrainerNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnModelized(const Json&) override;

    Ref<QuizModel> GetLastUnlockedQuiz() const;  // the level that a tile opens; null without any
    Ref<QuizModel> GetNextQuiz(const Ref<QuizModel>&) const;

    int CompletedLevels() const;

    bool IsCardMission() const { return href_type == "CardMissionNode"; }
    bool HasLevels() const { return (href_type.empty() || href_type == Type) && !quizzes.empty(); }  // not so a game
    Command<Ref<MissionTrainerModel>> command() const;  // what a tile publishes
    bool CanShowFancyChest() const { return show_chest && is_fancy_chest; }

    Ref<GETRequest> self, refresh_theme_url;
    std::string type, title, subject_title, description;
    std::string href, href_type;  // as the node that links here says
    std::string image_url, subject_image_url, preview_thumbnail_url, audio_url;
    std::string skin_code;
    std::string adaptive_score, adaptive_score_text;
    float levels_progress = 0;
    bool is_new = false, is_beta = false, is_completed = false;
    bool show_chest = false;  // behind the last level
    bool is_fancy_chest = false;
    int items_count = 0;
    bool hide_ui = false;  // no facts between the questions, and no end screen
    std::vector<Ref<QuizItemLite>> quiz_urls;
    std::vector<Ref<QuizModel>> quizzes;  // in the same order
    MissionSource source = MissionSource::unknown;

protected:
    Laizy<IDataManager> dataManager;  // a subclass lists it among its own injected fields

private:
    bool IsEmpty() const;

    SmartLogger& logger = SmartLogger::GetLogger<MissionTrainerModel>();
};

}  // namespace Kelmo::App::Mission
