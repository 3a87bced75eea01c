// On a card that holds several sections: they come in with it, and then each has its moment, one after another.
#pragma once

#include "ui/containers/section.h"

namespace Kelmo::App::Mission {

class SectionsInTurn : public Component, public ISection {
    DESCRIBED
public:
    void Entering() override;
    void EnteringDone(std::function<void()> finishedAnimationCallback) override;

private:
    std::vector<Ref<Section>> Sections() const;
    void GoOn();

    std::vector<Ref<Section>> waiting;  // the next one last
    std::function<void()> whenDone;
};

}  // namespace Kelmo::App::Mission
