// The battles in sections, one for each status that has any.
#pragma once

#include "battle/splash/data/battles_list.h"
#include "battle/splash/list/battle_item_status_set.h"
#include "core/builders/list_builder.h"
#include "social/friends/friends_add_panel.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo::App::SplashBattle {

class BattleItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BattleItemModel>&);
    void ApplyModel_StatusMessage(const BattleItemModel&);
    void WhenClicked();

    Ref<BattleItemModel> item;

private:
    void AfterAwake() override;

    Ref<IImageSetManager> imageSet;
    Ref<BattleItemStatusSet> statusSet;
    Ref<ContentImage> avatar;
    Ref<Text> name, statusText;
    Ref<XPIcon> level;
    Ref<Picture> statusIcon;
};

class BattleItemCategoryList : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::vector<Ref<BattleItemModel>>&, const BattleItemStatus&);

private:
    void WhenBattleItemUpdated(const Ref<BattleItemModel>&);

    Ref<Babel> babel;
    Ref<Text> title;
    Ref<ListBuilder> rows;
};

class BattleStatusList : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentSplashBattlesModel>&);

private:
    Ref<BattleItemStatusSet> statusSet;
    Ref<ListBuilder> sections;
    Ref<FriendsAddPanel> friendsSearchPanel;
};

}  // namespace Kelmo::App::SplashBattle
