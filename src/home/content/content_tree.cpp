#include "home/content/content_tree.h"
#include "core/signals/content_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(ContentNavigationModel,
    json<&T::id, &T::title, &T::href, &T::href_type, &T::image_url, &T::audio_url, &T::skin_code>(),
    json<&T::is_new, &T::is_beta, &T::is_completed, &T::fun_navigation>(),
    json<&T::missions_count, &T::missions_completed>(),
    tells<&T::ProvideSpec>())
DESCRIBE(SubjectModel,
    json<&T::title, &T::image_url, &T::audio_url, &T::skin_code, &T::href_self, &T::categories>(),
    tells<&T::ProvideSpec>())
DESCRIBE(SubjectItemModel,
    json<&T::id, &T::title, &T::href, &T::href_type, &T::image_url, &T::audio_url, &T::skin_code, &T::subject_code>(),
    tells<&T::ProvideSpec>())
DESCRIBE(TabCategoryModel,
    json<&T::title, &T::skin_code, &T::image_url, &T::categories>(),
    tells<&T::ProvideSpec>(), tells<&T::ProvideLinkSpec>())
DESCRIBE(MessageModel, json<&T::text, &T::audio_url>())
DESCRIBE(CategoryModel,
    inject<&T::dataManager>(),
    json<&T::title, &T::href, &T::image_url, &T::audio_url, &T::skin_code, &T::reward_url>(),
    json<&T::is_new, &T::message, &T::trainer_urls>(),
    tells<&T::ProvideSpec>())
DESCRIBE(ContentRootModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::title, &T::ranking, &T::subjects>(),
    on<&T::Hide>(LoginSignals::cmd_Logout, UserSignals::cmd_GradeChanged),
    tells<&T::ProvideSpec>())

Command<Ref<ContentNavigationModel>> ContentNavigationModel::command() const {
    if (IsTabCategoryNode()) return ContentSignals::cmd_content_root_tab_category_item_tapped;
    return href_type == SubjectModel::Type ? ContentSignals::cmd_content_root_subject_item_tapped
                                           : ContentSignals::cmd_content_root_category_item_tapped;
}

static bool IsMission(std::string_view href_type) {
    static constexpr std::string_view missions[] = {
        MissionTrainerModel::Type, "CardMissionNode", "QuizCard", "MonsterFeederLearningGameMissionNode",
        "MultiplicationLearningGameMissionNode"};
    return std::ranges::find(missions, href_type) != std::end(missions);
}

void CategoryModel::OnModelized(const Json&) {
    const Ref<IDataManager> cache = dataManager.Create();
    trainers.clear();
    for (const Ref<MissionItemLite>& item : trainer_urls) {
        const Ref<MissionTrainerModel> trainer = IsMission(item->href_type)
                                                     ? cache->CacheOnly_GET<MissionTrainerModel>(item->href)
                                                     : Make<MissionTrainerModel>();
        if (!trainer) {
            logger.Error("\"{0}\" lacks its mission {1}", title, item->href);
            continue;
        }
        trainer->href_type = item->href_type;
        trainer->href = item->href;
        trainers.push_back(trainer);
    }
}

bool CategoryModel::isComplete() const {
    return std::ranges::all_of(trainers, [](const auto& trainer) { return trainer->is_completed; });
}

ContentRootModel::ContentRootModel(const Ref<Bus>& bus) : HomeWidgetModel(bus) { bus->Register(*this); }

void ContentRootModel::OnAllModelized() {
    bus->Publish(ContentSignals::cmd_content_root, Ref<ContentRootModel>(*this));
}

}  // namespace Kelmo::App::Mission
