#include "account/screens/account_tile.h"
#include "core/signals/login_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(AccountTile,
    inject<&T::babel>(),
    property<&T::punchValue, &T::vibration, &T::hideDelayTime, &T::ease, &T::command>(),
    child<&T::avatar>(), child<&T::displayName>(), child<&T::grade>(), child<&T::Warning>(), child<&T::deleteButton>(),
    on<&T::WhenAvatarComes>(UserSignals::cmd_UpdateLoginTileAvatar),
    on<&T::AllowTap>(ScreenHUDSignals::SpinnerAbort))  // whoever has given up may try again

void AccountTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenTapped(); });
    deleteButton->Get<IButton>()->onClick.Add(*this, [this] {
        bus->Publish(LoginSignals::cmd_UserDeleted, Ref<AccountTile>(*this));
    });
}

void AccountTile::OnDisabled() {
    LeaveDeleteMode();
    userChosen = false;
}

// A child that taps the trash twice forgets one account, not also the one that takes its place.
void AccountTile::ApplyModel(const Ref<BaseUser>& user) {
    LeaveDeleteMode();
    model = user;
    avatar->ApplyModel(user->avatar_url);
    displayName->text = user->display_name;
    grade->text = user->IsParent() ? babel->GetText("Parent") : user->grade;
    Warning->SetActive(!user->http401_error_code.empty());
}

void AccountTile::ApplySkin(const std::string& skin_code) {
    const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>();
    skinner->ApplyModel(skin_code);
    displayName->color = skinner->Skin()->VeryDark();
    grade->color = skinner->Skin()->Dark();
}

void AccountTile::WhenAvatarComes(const Ref<BaseUser>& user) {
    if (model && user->id == model->id) avatar->ApplyModel(user->avatar_url);
}

void AccountTile::WhenTapped() {
    if (!std::exchange(userChosen, true)) bus->Publish(command, model);
}

void AccountTile::LeaveDeleteMode() {
    if (deleteMode) deleteMode->Complete();
}

void AccountTile::SetDeleteMode() {
    LeaveDeleteMode();
    deleteButton->SetActive(true);
    const auto swings = static_cast<float>(vibration);
    deleteMode = Animate()
                     .Append(Punch<&Node::rotation, &Vec3::z>(*node, punchValue, hideDelayTime, swings, 1, ease))
                     .Call([this] { deleteButton->SetActive(false); });
}

}  // namespace Kelmo
