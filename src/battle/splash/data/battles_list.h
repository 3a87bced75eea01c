// All battles of the user by their status, kept up to date from replies, the inbox and the websocket.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "core/i18n/babel.h"
#include "social/friends/friends_models.h"

namespace Kelmo::App::SplashBattle {

class StudentSplashBattlesModel : public Object, public IDataModel {
    DESCRIBED
public:
    using Item = Ref<BattleItemModel>;

    StudentSplashBattlesModel(Ref<Bus>, Ref<IModelizer>);
    static DataSpec ProvideSpec() { return DataSpec("SplashBattles"); }

    std::string header() const { return Babel::GetTextStatic("Splash battle!"); }
    std::vector<Item> statusList(std::string_view status) const;  // in the order in which they came

    void Add(const Item&);  // unless its id is known
    void RemoveOnly(const std::string& id);
    void Remove(const std::string& id);  // and says so
    Item GetModel(const Json&);          // in place of the one with its id
    Item ProcessCompletedModel(const Json&) const;  // outside the list
    void SetStatus(BattleItemModel&, std::string_view status);
    void Clear();
    void Announce();

    Ref<FriendsAddModel> friends_search = Make<FriendsAddModel>();

private:
    void OnBeforeModelize() override { Clear(); }
    void OnModelized(const Json&) override;
    void OnAllModelized() override { Announce(); }
    void WhenItemFromInbox(Json item) { Receive(std::move(item), true); }
    void WhenItemFromWebSocket(Json item) { Receive(std::move(item), false); }
    void Receive(Json item, bool isFromInbox);
    void WhenItemUpdated(const Json&);
    void WhenItemDeleted(const Json& item) { Remove(ValueAt<std::string>(item, "id")); }

    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    std::vector<Item> battles;  // as a reply brings them
    std::vector<Item> allBattleItems;
};

}  // namespace Kelmo::App::SplashBattle
