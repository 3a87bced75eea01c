#include "social/friends/student_friends_tab.h"
#include "engine/scene/setting.h"
#include "social/friends/friends_signal.h"
#include "ui/buttons/contracts.h"
#include "ui/images/images_enum.h"

namespace Kelmo {

DESCRIBE(FriendItem,
    inject<&T::imageSet>(),
    child<&T::imgFriend>(), child<&T::action>(), child<&T::imgActions>("icon"), child<&T::txtName>(),
    child<&T::txtGroup>(), child<&T::txtSchool>(), child<&T::avatarContentImage>("portrait"))
DESCRIBE(FriendItems, child<&T::txtTitle>(), child<&T::listBuilder>())
DESCRIBE(FriendNoSearchResultScreen, inject<&T::babel>(), child<&T::text>("caption"))
DESCRIBE(StudentFriendsTab,
    child<&T::friendItemsList>(), child<&T::noSearchResultContainer>("nobody"), child<&T::spinner>(),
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
}

void FriendItem::ApplyModel(const Ref<FriendItemModel>& user) {
    model = user;
    node->name = user->username;
    imgFriend->SetActive(user->is_friend);
    avatarContentImage->ApplyModel(user->avatar_url);
    imgActions->sprite = (*imageSet)[IconOfStatus(user->status)];
    txtName->text = user->first_name + " '" + user->username + "'";
    txtGroup->text = user->education_class_name;
    txtSchool->text = user->school_name;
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

void StudentFriendsTab::ApplyModel(const Ref<FriendsPageModel>& page) {
    friendsManager.Prepare();
    spinner->StopAnimation();
    FriendGroups groups = page->GetAllFriendModelsAsList();
    std::erase_if(groups, [](const Ref<FriendGroupsModel>& group) { return group->users.empty(); });
    friendItemsList->Ensure(groups.size());
    for (std::size_t i = 0; i < groups.size(); ++i) friendItemsList->Resolve<FriendItems>(i)->ApplyModel(*groups[i]);
}

}  // namespace Kelmo
