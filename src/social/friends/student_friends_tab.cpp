#include "social/friends/student_friends_tab.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "social/friends/friends_signal.h"
#include "ui/buttons/contracts.h"
#include "ui/images/images_enum.h"

namespace Kelmo {

DESCRIBE(FriendItem,
    inject<&T::imageSet>(),
    child<&T::imgFriend>(), child<&T::action>(), child<&T::yes>(), child<&T::no>(), child<&T::imgActions>("icon"),
    child<&T::txtName>(), child<&T::txtGroup>(), child<&T::txtSchool>(), child<&T::avatarContentImage>("portrait"))
DESCRIBE(FriendItems, child<&T::txtTitle>(), child<&T::listBuilder>())
DESCRIBE(FriendNoSearchResultScreen, inject<&T::babel>(), child<&T::text>("caption"))
DESCRIBE(StudentFriendsTab,
    child<&T::invitations>(), child<&T::friendItemsList>(), child<&T::noSearchResultContainer>("nobody"),
    child<&T::spinner>(),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::ApplyModel>(FriendsSignal::model_Friends_complete),
    on<&T::ShowNoSearchResults>(FriendsSignal::cmd_Friends_Search_NoResult_Show),
    on<&T::HideNoSearchResults>(FriendsSignal::cmd_Friends_Search_NoResult_Hide))

static ImagesEnum IconOfStatus(std::string_view status) {
    if (status == "no_friend") return ImagesEnum::Plus;
    if (status == "received") return ImagesEnum::RespondArrow;
    if (status == "requested" || status == "confirmed") return ImagesEnum::DeleteTrash;
    return ImagesEnum::AddPlus;
}

void FriendItem::AfterAwake() {
    action->Get<IButton>()->onClick.Add(*this, [this] { OnActionClick(); });
    yes->Get<IButton>()->onClick.Add(*this, [this] { OnActionClick(); });  // not without the warning
    no->Get<IButton>()->onClick.Add(*this, [this] { bus->Publish(FriendsSignal::cmd_Friends_Say_No, model); });
}

void FriendItem::ApplyModel(const Ref<FriendItemModel>& user) {
    model = user;
    node->name = user->username;
    imgFriend->SetActive(user->is_friend);
    avatarContentImage->ApplyModel(user->avatar_url);
    imgActions->sprite = (*imageSet)[IconOfStatus(user->status)];
    ShowWho();
}

void FriendItem::OnResized() {
    if (model) ShowWho();
}

// The lines end before the keys. On a wide screen, all but the name shares one line.
void FriendItem::ShowWho() {
    const bool isWide = WideScreen::Is(*node);
    const bool hasAnswers = model->status == "received";
    action->SetActive(!hasAnswers);
    yes->SetActive(hasAnswers);
    no->SetActive(hasAnswers);
    txtName->text = isWide ? model->first_name : model->first_name + " '" + model->username + "'";
    txtGroup->text = model->education_class_name;
    txtSchool->text = model->school_name;
    const float face = isWide ? 229 : 212, keys = hasAnswers ? 350 : 176;
    for (const Ref<Text>& line : {txtName, txtGroup, txtSchool}) {
        line->node->size.x = -face - keys;
        line->node->position.x = (face - keys) / 2;
    }
    if (!isWide) return;
    txtSchool->text.clear();
    txtGroup->text = model->username;
    for (const std::string& more : {model->education_class_name, model->school_name}) {
        const std::string before = txtGroup->text;
        if (!more.empty()) txtGroup->text += " · " + more;
        if (txtGroup->PreferredSize().x > node->rect.Size().x - face - keys) txtGroup->text = before;
    }
}

void FriendItem::OnActionClick() { bus->Publish(FriendsSignal::cmd_Friends_Actions_Modal, model); }

void FriendItems::ApplyModel(const FriendGroupsModel& group) {
    txtTitle->text = group.title;
    listBuilder->Show<FriendItem>(group.users.size(),
                                  [users = group.users](FriendItem& row, std::size_t i) { row.ApplyModel(users[i]); });
}

void StudentFriendsTab::PreloadModel(const Ref<FriendsPageModel>&) {
    if (friendItemsList->Ensured == 0) spinner->StartAnimation();
}

static void ShowGroups(ListBuilder& list, const FriendGroups& groups) {
    list.node->SetActive(!groups.empty());
    list.Ensure(groups.size());
    for (std::size_t i = 0; i < groups.size(); ++i) list.Resolve<FriendItems>(i)->ApplyModel(*groups[i]);
}

void StudentFriendsTab::ApplyModel(const Ref<FriendsPageModel>& page) {
    friendsManager.Prepare();
    spinner->StopAnimation();
    FriendGroups groups = page->GetAllFriendModelsAsList(), invited;
    std::erase_if(groups, [](const Ref<FriendGroupsModel>& group) { return group->users.empty(); });
    const auto isInvitation = [&](const Ref<FriendGroupsModel>& group) {
        return group == page->received_invitations || group == page->sent_invitations;
    };
    if (WideScreen::Is(*node) || !page->ContainsSearchResults()) {  // which come first in a single column
        std::ranges::copy_if(groups, std::back_inserter(invited), isInvitation);
        std::erase_if(groups, isInvitation);
    }
    ShowGroups(*invitations, invited);
    ShowGroups(*friendItemsList, groups);
}

void StudentFriendsTab::ClearTab() {
    for (const Ref<ListBuilder>& list : {invitations, friendItemsList}) ShowGroups(*list, {});
}

}  // namespace Kelmo
