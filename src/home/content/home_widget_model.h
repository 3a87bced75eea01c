// Base of the widgets of the home, of which there is one each. The server ranks them: the lowest comes first, and 0 is
// not shown.
#pragma once

#include "core/bus.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

class HomeWidgetModel : public Object, public IDataModel {
public:
    int ranking = 0;
    void Hide() { ranking = 0; }

protected:
    explicit HomeWidgetModel(const Ref<Bus>& bus) : bus(bus) {}

    const Ref<Bus> bus;
};

}  // namespace Kelmo::App::Mission
