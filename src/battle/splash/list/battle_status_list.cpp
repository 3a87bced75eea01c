#include "battle/splash/list/battle_status_list.h"

#include "core/audio/audio_signals.h"
#include "core/signals/battle_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/bevel_animator.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleItem,
    inject<&T::imageSet>(), property<&T::statusSet>(),
    child<&T::avatar>("face"), child<&T::name>(), child<&T::statusText>(), child<&T::level>(), child<&T::statusIcon>())
DESCRIBE(BattleItemCategoryList,
    inject<&T::babel>(),
    child<&T::title>(), child<&T::rows>("BattleItems"),
    on<&T::WhenBattleItemUpdated>(BattleSignals::model_Opponents_List_Item_Updated))
DESCRIBE(BattleStatusList,
    property<&T::statusSet>(),
    child<&T::sections>("BattleItemsCategories"), child<&T::friendsSearchPanel>(),
    on<&T::ApplyModel>(BattleSignals::model_Opponents_List_Updated))

// ---- a row ----

void BattleItem::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void BattleItem::ApplyModel(const Ref<BattleItemModel>& shown) {
    item = shown;
    avatar->ApplyModel(item->avatar_url);
    name->text = item->display_name;
    statusText->text = item->status_message;
    statusText->node->SetActive(item->status != Status::ResultAvailable);  // it would give the result away
    level->ApplyModel({.level = std::to_string(item->xp_level)});
    statusIcon->sprite = (*imageSet)[statusSet->NameToSprite(item->status)];
}

void BattleItem::ApplyModel_StatusMessage(const BattleItemModel& updated) {
    statusText->text = updated.status_message;
    node->Get<BevelAnimator>()->CallAttentionAnimation();
}

void BattleItem::WhenClicked() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, ButtonModel::FORWARD_AUDIO);
    bus->Publish(BattleSignals::cmd_BattleTile_Clicked, item);
}

// ---- a section ----

void BattleItemCategoryList::ApplyModel(const std::vector<Ref<BattleItemModel>>& items,
                                        const BattleItemStatus& status) {
    title->text = babel->GetText(status.list_title);
    rows->Ensure(items.size());
    for (std::size_t i = 0; i < items.size(); ++i) rows->Resolve<BattleItem>(i)->ApplyModel(items[i]);
}

void BattleItemCategoryList::WhenBattleItemUpdated(const Ref<BattleItemModel>& updated) {
    for (const Ref<BattleItem>& row : node->GetAllBelow<BattleItem>())
        if (row->item->id == updated->id) row->ApplyModel_StatusMessage(*updated);
}

// ---- all of them ----

void BattleStatusList::ApplyModel(const Ref<StudentSplashBattlesModel>& list) {
    std::size_t count = 0;
    for (const Ref<BattleItemStatus>& status : statusSet->statuses) {
        const std::vector<Ref<BattleItemModel>> items = list->statusList(status->name);
        if (items.empty()) continue;
        sections->Ensure(++count);
        sections->Resolve<BattleItemCategoryList>(count - 1)->ApplyModel(items, *status);
    }
    sections->Ensure(count);

    const Ref<FriendsAddModel>& search = list->friends_search;
    friendsSearchPanel->node->SetActive(search && search->show);
    if (search) friendsSearchPanel->setText(search->text);
}

}  // namespace Kelmo::App::SplashBattle
