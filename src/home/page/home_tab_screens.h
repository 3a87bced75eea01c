// The first two tabs of a child: its home, and the library.
#pragma once

#include "core/signals/home_signals.h"
#include "home/page/home_widgets_list.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo::App::Mission {

class StudentHomeTabScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentHomeModelV3>& home) { widgets->ApplyModel(home); }

private:
    Ref<HomeWidgetsList> widgets;
};

class LibraryScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<LibraryModel>& library) { widgets->ApplyModel(library); }
    void StartSearch() { bus->Publish(HomeSignals::cmd_search_start); }

private:
    void AfterAwake() override;

    Ref<HomeWidgetsList> widgets;
};

}  // namespace Kelmo::App::Mission
