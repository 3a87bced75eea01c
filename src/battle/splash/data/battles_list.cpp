#include "battle/splash/data/battles_list.h"

#include "core/signals/battle_signals.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(StudentSplashBattlesModel,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IModelizer>>(),
    json<&T::battles, &T::friends_search>(),
    tells<&T::ProvideSpec>(),
    on<&T::WhenItemFromInbox>(BattleSignals::cmd_Inbox_SplashBattleItem),
    on<&T::WhenItemFromWebSocket>(BattleSignals::cmd_WSS_SplashBattleItem),
    on<&T::WhenItemUpdated>(BattleSignals::cmd_WSS_SplashBattleItem_Update),
    on<&T::WhenItemDeleted>(BattleSignals::cmd_WSS_SplashBattleItem_Delete))

StudentSplashBattlesModel::StudentSplashBattlesModel(Ref<Bus> bus, Ref<IModelizer> modelizer)
    : bus(std::move(bus)), modelizer(std::move(modelizer)) {
    this->bus->Register(*this);
}

std::vector<Ref<BattleItemModel>> StudentSplashBattlesModel::statusList(std::string_view status) const {
    std::vector<Item> items = allBattleItems;
    std::erase_if(items, [&](const Item& item) { return item->status != status; });
    return items;
}

void StudentSplashBattlesModel::Add(const Item& item) {
    if (std::ranges::none_of(allBattleItems, [&](const Item& known) { return known->id == item->id; }))
        allBattleItems.push_back(item);
}

void StudentSplashBattlesModel::RemoveOnly(const std::string& id) {
    std::erase_if(allBattleItems, [&](const Item& item) { return item->id == id; });
}

void StudentSplashBattlesModel::Remove(const std::string& id) {
    RemoveOnly(id);
    Announce();
}

Ref<BattleItemModel> StudentSplashBattlesModel::GetModel(const Json& json) {
    RemoveOnly(ValueAt<std::string>(json, "id"));
    const Item item = modelizer->Modelize<BattleItemModel>(json);
    Add(item);
    return item;
}

Ref<BattleItemModel> StudentSplashBattlesModel::ProcessCompletedModel(const Json& json) const {
    const Item item = Make<BattleItemModel>();
    modelizer->Modelize(*item, json);
    return item;
}

// The list may have another object for the same battle.
void StudentSplashBattlesModel::SetStatus(BattleItemModel& battle, std::string_view status) {
    const auto set = [&](BattleItemModel& item) {
        item.status = status;
        item.status_message.clear();  // it was about the last one; the server will send another
    };
    set(battle);
    for (const Item& item : allBattleItems)
        if (item->id == battle.id) set(*item);
    Announce();
}

void StudentSplashBattlesModel::Clear() {
    allBattleItems.clear();
    battles.clear();
}

void StudentSplashBattlesModel::Announce() {
    bus->Publish(BattleSignals::model_Opponents_List_Updated, Ref<StudentSplashBattlesModel>(*this));
}

void StudentSplashBattlesModel::OnModelized(const Json&) {
    for (const Item& item : battles) Add(item);
}

// ---- pushes ----

static void FixAPIVersion(Json& action) {
    std::string href = ValueAt<std::string>(action, "href");
    for (std::size_t at; (at = href.find("/v2/")) != href.npos;) href.replace(at, 4, "/v3/");
    action["href"] = href;
}

static void FixActions(Json& item) {
    const Json actions = ValueAt<Json>(item, "actions");
    for (const char* name : {"start", "acknowledge_result"})
        if (const Json action = ValueAt<Json>(actions, name); action.is_object()) FixAPIVersion(item[name] = action);
}

void StudentSplashBattlesModel::Receive(Json item, bool isFromInbox) {
    if (!item.contains("id")) return;
    FixActions(item);
    GetModel(item)->IsNotificationShown = isFromInbox;
    Announce();
}

void StudentSplashBattlesModel::WhenItemUpdated(const Json& item) {
    bus->Publish(BattleSignals::model_Opponents_List_Item_Updated, GetModel(item));
}

}  // namespace Kelmo::App::SplashBattle
