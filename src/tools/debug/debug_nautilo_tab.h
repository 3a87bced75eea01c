// Opens any screen that a route leads to, with an example of its model.
#pragma once

#include "navigation/router.h"
#include "ui/dropdown/the_dropdown.h"

namespace Kelmo::Debug {

class DebugNautiloTab : public BehaviourV2 {
    DESCRIBED

public:
    void LoadScreen();

private:
    static constexpr const char* selectScreenText = "Select Screen";

    void OnStarted() override;

    Routine FetchExample(std::string hrefType);
    Routine Load(std::string hrefType);
    Ref<Route> RouteToExample(const std::string& hrefType) const;  // null when the example cannot be read
    Routine FetchAssets(Ref<Object> model) const;
    Json Example() const;

    Ref<Router> router;
    Ref<Text> modelJSONInputField;
    Ref<Picture> modelFrame;
    Ref<ComponentRefMapper> screenRefMapper;
    Ref<TheDropdown> dropdown;
    Ref<Node> debugWindow;
    std::string loadedScreenHref;
};

}  // namespace Kelmo::Debug
