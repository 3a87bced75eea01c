// Models of screens that show the same to everybody. Publishing such a route opens its screen.
#pragma once

#include "app/navigation/route.h"
#include "net/data/data_spec.h"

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

}  // namespace Kelmo::App::Mission
