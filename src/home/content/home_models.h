// The home of a child, in its variants: links to widgets, each of which is a model of its own.
#pragma once

#include "core/laizy.h"
#include "core/modelizer.h"
#include "navigation/route.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

class Extras : public Object {
    DESCRIBED
public:
    bool show_snow = false;
    std::string atlas_image_path, atlas_json_path;
};

class StudentHomeModelV3 : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OrvantaHome";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static bool IsHome(const Json& reply);  // of any variant; without one, the child has no way to go
    static Ref<StudentHomeModelV3> FromReply(IModelizer&, const Json&);  // of the variant that its "type" names

    void OnBeforeModelize() override { learning_games.clear(); }
    void OnAllModelized() override;

    Ref<RouteModel> MultiplicationRouteModel() const { return GameOf("MultiplicationLearningGameMissionNode"); }
    Ref<RouteModel> MonsterFeederRouteModel() const { return GameOf("MonsterFeederLearningGameMissionNode"); }

    std::string type, active_href_type;
    Ref<Extras> extras;
    Ref<GETRequest> subjects, featured_trainers, weekend_streak, week_goal, live_battle, splash_battle, banners, tabs;
    Ref<RouteModel> search;  // there is a search bar
    Ref<ApiAction> search_click;
    std::vector<Ref<RouteModel>> learning_games;
    bool ForceHomeReload = false;  // before it is shown again

private:
    Ref<RouteModel> GameOf(std::string_view href_type) const;

    Laizy<Bus> bus;
};

class LibraryModel : public StudentHomeModelV3 {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OrvantaLibrary";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnAllModelized() override {}
};

// Rows of missions, each about a theme.
class ThemedHomeModel : public StudentHomeModelV3 {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OrvantaThemedHome";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnModelized(const Json&) override { FetchThemesList = true; }

    Ref<GETRequest> themes_list;
    bool FetchThemesList = true;  // until all of them have been shown
};

// What the child has to play before the rest of the app opens.
class MandatoryGoalModel : public StudentHomeModelV3 {
    DESCRIBED
public:
    class TitledRouteModel : public RouteModel {
        DESCRIBED
    public:
        std::string title;
    };

    static constexpr std::string_view Type = "OrvantaMandatoryHome";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    std::string title;
    Ref<RouteModel> mandatory_content;
    bool mandatory_time_reached = false;
    Ref<TitledRouteModel> skip_goal, skip_goal_mandatory_time_reached;
};

// For children who only have the language programme.
class LexoraStandaloneHomeModel : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "LexoraStandaloneHome";

    explicit LexoraStandaloneHomeModel(const Ref<Bus>& bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnBeforeModelize() override { no_lexora_provider = false; }
    void OnModelized(const Json&) override { active = true; }

    bool no_lexora_provider = false;  // the parents have not chosen one yet
    Ref<GETTypedRequest> lexora_tabs;
    Ref<GETRequest> tabs;
    bool active = false;

private:
    void Leave() { active = false; }
};

}  // namespace Kelmo::App::Mission
