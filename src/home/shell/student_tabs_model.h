// The tabs that the server grants a child, in their order.
#pragma once

#include "core/bus.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo {

namespace NavigationTabsSignals {

inline constexpr std::string_view cmd_tabs_refresh = "cmd://navigation/tabs/refresh";     // with a StudentTabsModel
inline constexpr std::string_view cmd_tab_selected = "cmd://navigation/tabs/selected";    // with a TabItemModel
inline constexpr std::string_view cmd_tab_select_tab = "cmd://navigation/tabs/selecTab";  // with a name
inline constexpr std::string_view mdl_student_home_model = "model://student/home/model";

}  // namespace NavigationTabsSignals

class StudentTabsModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OrvantaTabs";

    explicit StudentTabsModel(const Ref<Bus>& bus) : bus(bus) {}
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnModelized(const Json&) override;

    bool HasTab(std::string_view name) const { return std::ranges::find(tabs, name) != tabs.end(); }

    std::vector<std::string> tabs;

private:
    const Ref<Bus> bus;
};

}  // namespace Kelmo
