// Shows the table of stored accounts, fills it with samples, and adds or removes one with a button.
#pragma once

#include "account/users/user_lite_manager.h"
#include "core/behaviour_v2.h"
#include "engine/text/text.h"

namespace Kelmo::TDD {

class ux_SQLiteExample : public BehaviourV2 {
    DESCRIBED

    void OnStarted() override { UpdateView(); }
    void OnAddRemoveClicked();

    void UpdateView();
    std::string Listing() const;
    void Populate();
    void AddUser();
    void RemoveUser();

    Ref<UserLiteManager> userLiteManager;
    Ref<Text> savedEntriesText, addRemoveLabel;
};

}  // namespace Kelmo::TDD
