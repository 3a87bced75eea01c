// The tabs that the server grants a child, in their order.
#pragma once

#include "core/bus.h"
#include "core/signals/navigation_tabs_signals.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class StudentTabsModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OrvantaTabs";

    explicit StudentTabsModel(const Ref<Bus>& bus) : bus(bus) {}
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    void OnAllModelized() override;

    bool HasTab(std::string_view name) const { return std::ranges::find(tabs, name) != tabs.end(); }

    std::vector<std::string> tabs;

private:
    const Ref<Bus> bus;
};

}  // namespace Kelmo
