#include "home/content/mission_trainer_model.h"
#include "core/signals/content_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuizItemLite, json<&T::href, &T::href_type>())
DESCRIBE(MissionTrainerModel,
    inject<&T::dataManager>(),
    json<&T::self, &T::refresh_theme_url, &T::type, &T::title, &T::subject_title, &T::description>(),
    json<&T::href, &T::href_type>(),
    json<&T::image_url, &T::subject_image_url, &T::preview_thumbnail_url, &T::audio_url, &T::skin_code>(),
    json<&T::adaptive_score, &T::adaptive_score_text, &T::levels_progress>(),
    json<&T::is_new, &T::is_beta, &T::is_completed, &T::show_chest, &T::is_fancy_chest, &T::items_count, &T::hide_ui>(),
    json<&T::quiz_urls>(),
    tells<&T::ProvideSpec>())

void MissionTrainerModel::OnModelized(const Json&) {
    const Ref<IDataManager> cache = dataManager.Create();
    quizzes.clear();
    for (const Ref<QuizItemLite>& item : std::exchange(quiz_urls, {})) {
        const Ref<QuizModel> quiz = cache->CacheOnly_GET<QuizModel>(item->href);
        if (!quiz) {
            logger.Warning("\"{0}\" lacks its quiz {1}: {2}", title, item->href, href);
            continue;
        }
        quiz_urls.push_back(item);
        quizzes.push_back(quiz);
    }
}

Command<Ref<MissionTrainerModel>> MissionTrainerModel::command() const {
    return IsCardMission() ? ContentSignals::cmd_content_root_card_mission_tapped
                           : ContentSignals::cmd_content_root_trainer_item_tapped;
}

bool MissionTrainerModel::IsEmpty() const {
    if (quizzes.empty()) logger.Error("\"{0}\" has no quizzes: {1}", title, href);
    return quizzes.empty();
}

Ref<QuizModel> MissionTrainerModel::GetLastUnlockedQuiz() const {
    if (IsEmpty()) return nullptr;
    for (std::size_t i = quizzes.size(); i-- > 0;)
        if (!quizzes[i]->is_locked()) return quizzes[i];
    return quizzes.front();
}

int MissionTrainerModel::CompletedLevels() const {
    const auto isCompleted = [](const Ref<QuizModel>& quiz) { return quiz->is_completed(); };
    return static_cast<int>(std::ranges::count_if(quizzes, isCompleted));
}

Ref<QuizModel> MissionTrainerModel::GetNextQuiz(const Ref<QuizModel>& quiz) const {
    if (IsEmpty() || !quiz) return nullptr;
    const auto found = std::ranges::find(quizzes, quiz);
    if (found == quizzes.end()) return logger.Error("Quiz not found in this mission"), nullptr;
    return found + 1 == quizzes.end() ? nullptr : found[1];
}

}  // namespace Kelmo::App::Mission
