// Stands above lists that are more fun with friends, and leads to their tab.
#pragma once

#include "core/behaviour_v2.h"
#include "core/bus.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

class FriendsAddPanel : public BehaviourV2 {
    DESCRIBED
public:
    void setText(const std::string& text) { txt->text = text; }
    void ChangeToFriendsTab();

private:
    void OnEnabled() override;

    Ref<Babel> babel;
    Ref<Text> txt;
    Ref<KelmoButtonContent> searchButton;
};

void OpenTab(Ref<Bus>, const std::string& tab);  // from any screen above the home

}  // namespace Kelmo
