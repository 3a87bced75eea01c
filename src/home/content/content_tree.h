// What there is to learn, as the server tells it page by page: subjects hold categories, categories hold missions.
#pragma once

#include "home/content/home_widget_model.h"
#include "home/content/mission_trainer_model.h"

namespace Kelmo::App::Mission {

// A tile that leads to a subject or a category.
class ContentNavigationModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "ContentNavigationModel";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    bool IsTabCategoryNode() const { return href_type == "ContentNavigationNode"; }
    Command<Ref<ContentNavigationModel>> command() const;  // what the tile publishes

    std::string id, title, href, href_type, image_url, audio_url, skin_code;
    bool is_new = false, is_beta = false, is_completed = false;
    bool fun_navigation = true;
    int missions_count = 0, missions_completed = 0;  // none where the server does not say
};

class SubjectModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "SubjectNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    bool ContainsTabCategoryNode() const { return !categories.empty() && categories.front()->IsTabCategoryNode(); }

    std::string title, image_url, audio_url, skin_code, href_self;
    std::vector<Ref<ContentNavigationModel>> categories;
    bool hideBackButton = false;  // it is the home of its child
};

class SubjectItemModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "SubjectItemModel";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    std::string id, title, href, href_type, image_url, audio_url, skin_code, subject_code;
};

class TabCategoryModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "TabCategoryNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static DataSpec ProvideLinkSpec() { return DataSpec("ContentNavigationNode"); }  // what links to it call it

    std::string title, skin_code, image_url;
    std::vector<Ref<ContentNavigationModel>> categories;
};

class MessageModel : public Object {
    DESCRIBED
public:
    std::string text, audio_url;
};

using MissionItemLite = QuizItemLite;

class CategoryModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "CategoryNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnBeforeModelize() override { is_new = false; }
    void OnModelized(const Json&) override;

    bool IsAdventure() const { return !reward_url.empty(); }
    bool isComplete() const;  // each of its missions is

    std::string title, href, image_url, audio_url, skin_code, reward_url;
    bool is_new = false;
    Ref<MessageModel> message;
    std::vector<Ref<MissionItemLite>> trainer_urls;
    std::vector<Ref<MissionTrainerModel>> trainers;  // those of them that came along

private:
    SmartLogger& logger = SmartLogger::GetLogger<CategoryModel>();
    Laizy<IDataManager> dataManager;
};

// All subjects: a widget of the home.
class ContentRootModel : public HomeWidgetModel {
    DESCRIBED
public:
    explicit ContentRootModel(const Ref<Bus>&);
    static DataSpec ProvideSpec() { return DataSpec("ContentRoot"); }
    void OnAllModelized() override;

    bool IsSingle() const { return subjects.size() == 1; }
    int Count() const { return static_cast<int>(subjects.size()); }

    std::string title;
    std::vector<Ref<ContentNavigationModel>> subjects;
};

}  // namespace Kelmo::App::Mission
