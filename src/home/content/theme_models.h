// The themes of a themed home: a list of links, each to a row of missions.
#pragma once

#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

class ThemesListModel : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("ThemesList"); }
    void OnModelized(const Json&) override { isNew = true; }

    std::string header;
    std::vector<Ref<GETRequest>> themes;
    bool isNew = false;  // not shown yet
};

class HomeThemeModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("HomeTheme"); }

    std::string title;
    std::vector<Ref<GETTypedRequest>> missions;
    Ref<GETTypedRequest> week_goal;
};

}  // namespace Kelmo::App::Mission
