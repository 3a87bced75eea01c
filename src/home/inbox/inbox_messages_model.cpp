#include "home/inbox/inbox_messages_model.h"
#include "core/signals/battle_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/object.h"
#include "home/trophies/trophy_models.h"

namespace Kelmo::App::Inbox {

DESCRIBE(InboxMessagesModel, singleton(), constructor<T, Ref<IModelizer>, Ref<Bus>>())

static const ClassInfo& ClassOfMessage(std::string_view type) {
    using namespace MessageTypes;
    static constexpr std::pair<std::string_view, const ClassInfo& (*)()> classes[] = {
        {RewardMessage, RewardMessageModel::Description},
        {CustomerIo, RewardMessageModel::Description},
        {AvatarsUnlockedMessage, AvatarsUnlockedMessageModel::Description},
        {AwardUncollectedCoins, AwardUncollectedCoinsMessageModel::Description},
        {GoalAchievedMessage, GoalAchievedMessageModel::Description},
        {AchievementEarned, AchievementMessageModel::Description},
        {FriendsRequestMessage, FriendRequestMessageModel::Description},
        {FriendsRequestAcceptedMessage, FriendRequestMessageModel::Description},
        {SplashBattleChallengedMessage, SplashBattleMessageModel::Description},
        {SplashBattleResultMessage, SplashBattleMessageModel::Description},
    };
    for (const auto& [name, describe] : classes)
        if (name == type) return describe();
    return UnsupportedMessageModel::Description();
}

Ref<MessageModel> InboxMessagesModel::AddOfType(const Json& json, std::string_view type, bool atBeginning) {
    const auto message = modelizer->Modelize(ClassOfMessage(type), json).As<MessageModel>();
    const auto content = ValueAt<Json>(json, "content");
    if (message.As<SplashBattleMessageModel>()) bus->Publish(BattleSignals::cmd_Inbox_SplashBattleItem, content);
    if (const auto award = message.As<AchievementMessageModel>(); award && content.is_object())
        award->content = modelizer->Modelize<TrophyModel>(content);
    Add(message, atBeginning);
    return message;
}

void InboxMessagesModel::Add(const Ref<MessageModel>& message, bool atBeginning) {
    if (allMessages.try_emplace(message->id, message).second)
        messageList.insert(atBeginning ? messageList.begin() : messageList.end(), message);
}

void InboxMessagesModel::GetModel(const Json& json, bool atBeginning) {
    const auto id = ValueAt<std::string>(json, "id");
    const Ref<MessageModel> old = GetByMessageId(id);
    Remove(id);
    const Ref<MessageModel> message = AddOfType(json, ValueAt<std::string>(json, "type"), atBeginning);
    message->IsNotificationShown = old && old->IsNotificationShown;
}

void InboxMessagesModel::Remove(const std::string& messageId) {
    if (const auto removed = allMessages.extract(messageId)) std::erase(messageList, removed.mapped());
}

void InboxMessagesModel::Clear() {
    allMessages.clear();
    messageList.clear();
}

Ref<MessageModel> InboxMessagesModel::GetByMessageId(const std::string& messageId) const {
    return messageId.empty() ? nullptr : GetValueOrDefault(allMessages, messageId);
}

bool InboxMessagesModel::NewMessages() const {
    return std::ranges::any_of(messageList, [](const Ref<MessageModel>& message) { return !message->is_read; });
}

}  // namespace Kelmo::App::Inbox
