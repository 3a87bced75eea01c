// The children and parents who have played on this device: each comes back with one tap.
#pragma once

#include "account/login/login_manager.h"
#include "account/screens/account_tile.h"
#include "core/builders/list_builder.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class ChooseUserScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ChooseUser";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();

    std::string headerText, addAccountText;
};

class ChooseUserScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<ChooseUserScreenModel>&);
    void ApplyUserData(const std::vector<Ref<BaseUser>>&);
    bool IsBackDisabled() const override { return true; }

private:
    void AfterAwake() override;
    void UpdateUserData() { ApplyUserData(loginManager->GetUsersByCurrentLocale()); }
    void WhenUserDeleted(const Ref<AccountTile>&);
    void WhenUserLogin(const Ref<BaseUser>&);
    void AskForPassword(const BaseUser&);

    Ref<ILoginManager> loginManager;
    Ref<ScreenHUD> screenHUD;
    Ref<Text> headerText;
    Ref<TheButton> guest, addAccount;
    Ref<Node> trash;
    Ref<ListBuilder> tiles;
    std::size_t userCount = 0;
};

}  // namespace Kelmo
