// Models of routes that bring along all that their screen needs.
#pragma once

#include "home/content/quiz_model.h"
#include "navigation/route.h"

namespace Kelmo::App::Mission {

class RoomListScreenModel : public Object {  // live battles to join
    DESCRIBED
public:
    static constexpr std::string_view Type = "RoomListScreen";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static Ref<Kelmo::Route> Route();
};

class ChooseProviderScreenModel : public Object {  // the parents have to choose a language programme first
    DESCRIBED
public:
    static constexpr std::string_view Type = "ChooseProviderScreenModel";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static Ref<Kelmo::Route> Route();
};

class AppReviewModalModel : public Object {  // stars for the app
    DESCRIBED
public:
    static constexpr std::string_view Type = "AppReview";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static Ref<Kelmo::Route> Route();
};

class MissionWorkflowModel : public Object {  // a level to play
    DESCRIBED
public:
    static constexpr std::string_view Type = "MissionWorkflow";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    Ref<QuizModel> missionItemModel;
};

class ProviderMessageScreenModel : public Object {  // a word of the language programme, and a button
    DESCRIBED
public:
    static constexpr std::string_view Type = "DictavoEndscreen";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    std::string background_image_url, provider_ident_image_url;
    std::string title, description, button_text;
    std::string command;  // of the button, with:
    Payload source;
};

}  // namespace Kelmo::App::Mission
