// Says in the loader that the login page cannot come, and lets the child try again. There is no Babel yet.
#pragma once

#include "engine/text/text.h"
#include "ui/buttons/generic_button.h"

namespace Kelmo {

class WithoutNetwork : public Component {
    DESCRIBED
public:
    Event<> TryAgain;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void PlaceChildren(Axis) override;

    Ref<Text> title, words, label;
    Ref<GenericButton> again;
};

}  // namespace Kelmo
