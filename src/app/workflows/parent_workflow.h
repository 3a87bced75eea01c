// The app while a parent is logged in. There are no pages for parents yet: it says so, and leads back.
#pragma once

#include "account/users/base_user.h"
#include "app/workflows/workflow_manager.h"
#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"

namespace Kelmo {

class ParentWorkflow : public BehaviourV2, public IWorkflowManager {
    DESCRIBED
public:
    void OnWorkflowStart() override;

private:
    void WhenCurrentUserChanged(const Ref<BaseUser>&);

    Ref<Babel> babel;
};

}  // namespace Kelmo
