// The friends tab: a search, and below it groups of children.
#pragma once

#include "core/builders/list_builder.h"
#include "core/laizy.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "navigation/screen_interfaces.h"
#include "social/friends/friends_manager.h"
#include "social/friends/friends_models.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/scroll/rows_in_sight.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class FriendItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<FriendItemModel>&);
    void OnActionClick();

private:
    void AfterAwake() override;

    Ref<IImageSetManager> imageSet;
    Ref<Node> imgFriend, action, yes, no;
    Ref<Picture> imgActions;
    Ref<Text> txtName, txtGroup, txtSchool;
    Ref<ContentImage> avatarContentImage;
    void OnResized() override;
    void ShowWho();

    Ref<FriendItemModel> model;
};

class FriendItems : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const FriendGroupsModel&);

private:
    Ref<Text> txtTitle;
    Ref<RowsInSight> listBuilder;
};

// Stands above the groups when a search has found nobody.
class FriendNoSearchResultScreen : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override { text->text = babel->GetText("No Result"); }

    Ref<Babel> babel;
    Ref<Text> text;
};

class StudentFriendsTab : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<FriendsPageModel>&);
    void ApplyModel(const Ref<FriendsPageModel>&);
    void ShowNoSearchResults() { noSearchResultContainer->SetActive(true); }
    void HideNoSearchResults() { noSearchResultContainer->SetActive(false); }
    void ClearTab();

private:
    void OnDisabled() override { HideNoSearchResults(); }

    Laizy<FriendsManager> friendsManager;
    Ref<ListBuilder> invitations, friendItemsList;
    Ref<Node> noSearchResultContainer;
    Ref<LocalSpinner> spinner;
};

}  // namespace Kelmo
