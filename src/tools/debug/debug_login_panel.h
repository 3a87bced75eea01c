// A list of accounts to try the app with. Choosing one writes its name into the login form.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/dropdown/the_dropdown.h"

namespace Kelmo::Debug {

class DebugUserData : public Object {
    DESCRIBED

public:
    std::string username, type, description;
};

class DebugLoginPanel : public BehaviourV2 {
    DESCRIBED

public:
    bool UsersLoaded() const { return usersLoaded; }
    void SetUsersLoaded(bool);
    void Fetch(std::string environment, std::string country);

private:
    void OnEnabled() override;
    void OnDisabled() override { dropdown->selectedItem.Remove(*this); }

    Routine GetUsers(TextMap query);
    void Show(const Json& accounts);
    void WhenChosen(const TheDropdown::OptionData&);

    Ref<TheDropdown> dropdown;
    bool usersLoaded = false;
};

}  // namespace Kelmo::Debug
