// The box that asks for the rating.
#pragma once

#include "core/builders/screen_contracts.h"
#include "core/i18n/babel.h"
#include "parent/rating/nps_models.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo {

class RecommendationScreen : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<NPSActionModel>&);

private:
    void AllowSubmit(bool on) { node->Get<GenericModal>()->ButtonCTA()->node->Get<IButton>()->SetInteractable(on); }
    void WhenRated() { AllowSubmit(true); }
    void WhenDeclined() { bus->Publish(NPSSignals::cmd_NoResponse); }

    Ref<Babel> babel;
    LaizyComponent scale;
};

// The same box on the older stack of screens.
class NPSScreenWrapper : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void WhenBack() override {}

private:
    void AfterAwake() override { modal->SetActive(true); }
    void WhenResponseReceived() { modal->SetActive(false); }

    Ref<Node> modal;
};

}  // namespace Kelmo
