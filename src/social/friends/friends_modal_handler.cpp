#include "social/friends/friends_modal_handler.h"
#include "navigation/screen_stack_signals.h"
#include "social/friends/friends_signal.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/button_model.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::FriendsModalHandler {

using namespace FriendsSignal;

static Ref<GenericModalModel> BoxAbout(const FriendItemModel& user, std::string header, std::string content,
                                       std::vector<Ref<ButtonModel>> buttons) {
    const auto modal = Make<GenericModalModel>();
    modal->header = std::move(header);
    modal->content = std::move(content);
    modal->image_url = user.avatar_url;
    modal->buttons = std::move(buttons);
    modal->avatarItemModel = user.AvatarItemModel();
    return modal;
}

// Parting is nothing to be proud of: it has no gold button.
static Ref<GenericModalModel> BoxToPart(const Ref<FriendItemModel>& user, Babel& babel, std::string header,
                                        const Command<Ref<FriendItemModel>>& command) {
    const auto remove = ButtonFor(babel.GetText("Delete"), command, user);
    remove->skin_code = SkinModel::SKIN_CTA_SECONDARY;
    return BoxAbout(*user, std::move(header), babel.GetText("You can always add them as a friend again"),
                    {remove, ButtonFor(babel.GetText("Cancel"), ScreenStackSignals::cmd_Back)});
}

Ref<GenericModalModel> PrepareModalModel(const Ref<FriendItemModel>& user, Babel& babel) {
    const std::string name = WithoutMarkup(user->username);
    if (user->status == "no_friend")
        return BoxAbout(*user, babel.GetText("Invite {0} as a friend", name),
                        babel.GetText("Only invite someone if you really know them in real life"),
                        {ButtonFor(babel.GetText("Invite"), cmd_Friends_Actions_Invitation_Send, user),
                         ButtonFor(babel.GetText("Cancel"), ScreenStackSignals::cmd_Back)});
    if (user->status == "received")
        return BoxAbout(*user, babel.GetText("{0} wants to be friends", name),
                        babel.GetText("Only add someone if you really know them in real life"),
                        {ButtonFor(babel.GetText("Accept"), cmd_Friends_Actions_Execute_Accept, user),
                         ButtonFor(babel.GetText("Deny"), cmd_Friends_Actions_Execute_Deny, user)});
    if (user->status == "requested")
        return BoxToPart(user, babel,
                         babel.GetText("Are you sure you want to cancel your friend request to {0}?", name),
                         cmd_Friends_Actions_Invitation_Revoke);
    if (user->status == "confirmed")
        return BoxToPart(user, babel, babel.GetText("Are you sure you want to delete {0} as a friend?", name),
                         cmd_Friends_Actions_Execute_Remove);
    return nullptr;
}

Ref<GenericModalModel> InvitationSent(const FriendItemModel& user, Babel& babel) {
    const std::string name = WithoutMarkup(user.username);
    return BoxAbout(user, babel.GetText("You've invited {0}", name),
                    babel.GetText("You'll be friends as soon as {0} accepts your request", name),
                    {ButtonFor(babel.GetText("Ok"), ScreenStackSignals::cmd_Back)});
}

Ref<GenericModalModel> InvitationGone(const FriendItemModel& user, Babel& babel) {
    return BoxAbout(user, babel.GetText("The invitation from {0} is gone", WithoutMarkup(user.username)),
                    babel.GetText("You can always add them as a friend again"),
                    {ButtonFor(babel.GetText("Ok"), ScreenStackSignals::cmd_Back)});
}

Ref<GenericModalModel> NowFriends(const FriendItemModel& user, Babel& babel, bool canBattle) {
    return BoxAbout(user, babel.GetText("You are now friends with {0}", WithoutMarkup(user.username)),
                    canBattle ? babel.GetText("You are now friends! Go to the app to play Splash battle!") : "",
                    {ButtonFor(babel.GetText("Close"), ScreenStackSignals::cmd_Back)});
}

Ref<GenericModalModel> RequestAccepted(const FriendItemModel& user, Babel& babel, bool canBattle) {
    const Ref<GenericModalModel> modal = NowFriends(user, babel, canBattle);
    if (!canBattle) return modal;
    modal->header = "";
    modal->content = babel.GetText("Jullie zijn vrienden! Ga naar de app om een Watergevecht te spelen!");
    return modal;
}

}  // namespace Kelmo::FriendsModalHandler
