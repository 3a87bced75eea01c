/*
 * Passes the stages of an entrance on to an ISection on the same node; where there is none,
 * Entering does nothing and EnteringDone calls back at once.
 */
#include "ui/containers/section.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::App::Mission {

DESCRIBE(Section)

void Section::Visibility(bool visible) { UIExtension::SetVisible(*node->Get<CanvasGroup>(), visible); }

void Section::Entering() {
    if (const Ref<ISection> own = node->Get<ISection>()) own->Entering();
}

void Section::EnteringDone(std::function<void()> finishedAnimationCallback) {
    const Ref<ISection> own = node->Get<ISection>();
    own ? own->EnteringDone(std::move(finishedAnimationCallback)) : finishedAnimationCallback();
}

}  // namespace Kelmo::App::Mission
