// Most testers do the same few things, so each is a row of a table, of which its template is made:
//
//     {"ux_PlayTile", "play_tile size=900,400", Applies<PlayTile, MissionTrainerModel>}
//
// Its cases are in data/comp/<title of the table>/<name>.json.
#pragma once

#include "engine/scene/stage.h"
#include "navigation/router.h"
#include "tools/harness/component_tester.h"

namespace Kelmo::TDD {

using Tester = ComponentTesterV2;
using TesterAction = void (*)(Tester&, const Json& data);

struct TesterRow {
    std::string name;
    std::string subject;  // what follows "subject:" in a template; further lines are indented under it
    TesterAction ApplyModel = nullptr;
    std::map<std::string, TesterAction> otherActions = {};
    std::string component = "RowTester";  // the tester's line in the template
    bool segmented = false;               // opened by itself, it is run for each age
    bool enabled = true;                  // else its suite leaves it out

    // Its cases are held against reference pictures. The subject needs a size of its own.
    TesterRow Photographed() &&;
    TesterRow Segmented() &&;
};

// For a tester with a life of its own: a class of that name, with these settings.
TesterRow OwnClass(std::string name, std::string subject, const std::string& settings = {});
// A subject that is as high as its content.
std::string InColumn(const std::string& subject, int width = 960);

struct TesterTable {
    std::string title;
    std::vector<TesterRow> rows;
    std::string scene = "scene_component_test";
};

// Gives the stage a template for each row, and for each table the TestSuiteDataSet "suite_<title>".
void AddTesters(Stage&, const std::vector<TesterTable>&);
const TesterRow* FindTester(Stage&, const std::string& name);  // null when there is none

class RowTester : public ComponentTesterV2 {
    DESCRIBED

    Action FindActionMethod(const std::string& name) override;
};

// ---- What most rows do

template <class View, class Model>
void Apply(View& view, const Ref<Model>& model) {
    if constexpr (requires { view.ApplyModel(model); })
        view.ApplyModel(model);
    else
        view.ApplyModel(*model);
}

template <class View, class Model>
void Applies(Tester& tester, const Json& data) {
    Apply(tester.Subject<View>(), tester.Modelize<Model>(data));
}

template <class View, class Model>
void AppliesNew(Tester& tester, const Json&) {
    Apply(tester.Subject<View>(), Make<Model>());
}

// As the router does, for a screen whose class nobody else knows.
template <class Model>
void AppliesByRoute(Tester& tester, const Json& data) {
    tester.Injected<Router>()->ApplyModel(tester.node->Find("subject"), Model::Description(),
                                          tester.Modelize<Model>(data));
}

template <auto method>
void Calls(Tester& tester, const Json&) {
    (tester.Subject<typename Engine::detail::Traits<decltype(method)>::Class>().*method)();
}

inline void AsBuilt(Tester&, const Json&) {}

inline std::string TextAt(const Json& data, std::string_view key) { return ValueAt<std::string>(data, key); }

template <class Enumeration>
Enumeration NameAt(const Json& data, const char* key) {  // throws where it has no value of that name
    const auto name = data.at(key).get<std::string>();
    if (const auto value = FindValue<Enumeration>(name)) return *value;
    throw std::invalid_argument(FormatText("there is no {0} {1}", typeName<Enumeration>, name));
}

}  // namespace Kelmo::TDD
