#include "social/friends/friends_manager.h"
#include "engine/http/url.h"
#include "navigation/screen_stack_signals.h"
#include "net/request/requests.h"
#include "social/friends/friends_modal_handler.h"
#include "social/friends/friends_signal.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

DESCRIBE(FriendsManager,
    singleton(), constructor<T, Ref<Bus>>(),
    inject<&T::urlConfiguration, &T::dataManager, &T::babel, &T::model, &T::tabs, &T::unlocking,
           &T::languageHome>(),
    on<&T::PullData>(FriendsSignal::cmd_Friends_Update),
    on<&T::OnFriendsDataReceived>(FriendsSignal::model_Friends),
    on<&T::SearchFriends>(FriendsSignal::cmd_Friends_Search_Search),
    on<&T::OnFriendItemClicked>(FriendsSignal::cmd_Friends_Actions_Modal),
    on<&T::SendFriendRequest>(FriendsSignal::cmd_Friends_Actions_Invitation_Send),
    on<&T::RevokeFriendRequest>(FriendsSignal::cmd_Friends_Actions_Invitation_Revoke),
    on<&T::ExecuteUserAcceptAction>(FriendsSignal::cmd_Friends_Actions_Execute_Accept),
    on<&T::ExecuteUserDenyAction>(FriendsSignal::cmd_Friends_Actions_Execute_Deny),
    on<&T::SayNo>(FriendsSignal::cmd_Friends_Say_No),
    on<&T::RemoveFriendRequest>(FriendsSignal::cmd_Friends_Actions_Execute_Remove))

static Ref<GETRequest> FreshRequest(std::string href, const char* transaction) {
    const auto request = Make<GETRequest>(std::move(href));
    request->transactionID = transaction;
    request->no_cache = true;
    return request;
}

void FriendsManager::PullData() {
    if (!tabs->HasTab("friends")) return;
    const auto request = FreshRequest(urlConfiguration->friends, "txn://friends/prepare");
    request->background = true;  // a message has come, and the child may be anywhere
    dataManager->GET(request, Guarded(*this, [this](const Json&) { OnFriendsDataReceived(); }));
}

void FriendsManager::OnFriendsDataReceived() {
    const bool foundNobody = std::exchange(search_primed, false) && !model->ContainsSearchResults();
    bus->Publish(foundNobody ? FriendsSignal::cmd_Friends_Search_NoResult_Show
                             : FriendsSignal::cmd_Friends_Search_NoResult_Hide);
    bus->Publish(FriendsSignal::model_Friends_complete, model);
}

void FriendsManager::SearchFriends(const std::string& text) {
    if (!model->search_friends) return;
    const auto request =
        FreshRequest(model->search_friends->href + "?q=" + PercentEncode(text), "txn://friends/search");
    request->onError = [bus = bus](int, const Json& reply) {
        bus->Publish(FriendsSignal::cmd_Friends_Search_Error_Message,
                     ValueAt<std::string>(ValueAt<Json>(reply, "error"), "message"));
    };
    dataManager->GET(request, Guarded(*this, [this](const Json&) {
        search_primed = true;
        OnFriendsDataReceived();
        if (model->ContainsSearchResults())  // a name that nobody has can still be put right
            bus->Publish(FriendsSignal::cmd_Friends_Search_Clear);
    }));
}

bool FriendsManager::CanBattle() const {
    using namespace App::FeatureUnlocking;
    if (languageHome->active) return false;  // which has no battles
    const Ref<UnlockModel> battle = unlocking->GetFeatureUnlockModel(UnlockableFeature::SplashBattle);
    return !battle || battle->lockState != FeatureLockState::Locked;
}

// ---- actions ----

void FriendsManager::OnFriendItemClicked(const Friend& user) {
    const Ref<GenericModalModel> question = FriendsModalHandler::PrepareModalModel(user, *babel);
    if (!question) return logger.Error("No such friend status handling exists");
    bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, question->AsRoute("friends_action_modal"));
}

void FriendsManager::SayNo(const Friend& user) {
    hasAsked = false;
    ExecuteUserDenyAction(user);
    hasAsked = true;
}

void FriendsManager::Act(const Friend& user, std::size_t action, const char* transaction) {
    if (action >= user->actions.size() || !user->actions[action] || std::exchange(isActing, true)) return;
    const auto request = Make<POSTRequest>(user->actions[action]);
    request->postParameters[FriendPostParameterName] = std::to_string(user->id);
    request->transactionID = transaction;
    request->onAbort = Guarded(*this, [this] { isActing = false; });
    request->onSuccess = Guarded(*this, [this, user, action, hasBox = hasAsked](const Json& reply) {
        isActing = false;
        if (hasBox) bus->Publish(ScreenStackSignals::cmd_Back);
        if (const Ref<Route> outcome = OutcomeFor(*user, action))
            bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, outcome);
        bus->Publish(FriendsSignal::model_Friends, reply);
    });
    dataManager->POST(request);
}

// The page that came with the answer knows what the other has done meanwhile: two who invite each other are friends.
Ref<Route> FriendsManager::OutcomeFor(const FriendItemModel& user, std::size_t action) const {
    const auto isAmong = [&](const Ref<FriendGroupsModel>& group) {
        return group && std::ranges::any_of(group->users, [&](const Friend& one) { return one->id == user.id; });
    };
    if (isAmong(model->confirmed_friends))
        return FriendsModalHandler::NowFriends(user, *babel, CanBattle())->AsRoute("friend_request_accepted_modal");
    if (isAmong(model->sent_invitations))
        return FriendsModalHandler::InvitationSent(user, *babel)->AsRoute("friend_request_sent_modal");
    const bool hasAccepted = user.status == "received" && action == 0;
    if (hasAccepted) return FriendsModalHandler::InvitationGone(user, *babel)->AsRoute("friend_request_gone_modal");
    return nullptr;
}

}  // namespace Kelmo
