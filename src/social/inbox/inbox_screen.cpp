#include "social/inbox/inbox_screen.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/e_kelmo_color.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "home/inbox/inbox_manager.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/chosen_row.h"
#include "ui/buttons/contracts.h"
#include "ui/images/icon_color.h"
#include "ui/images/images_enum.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Inbox {

DESCRIBE(InboxScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(InboxMessage,
    inject<&T::imageSet, &T::messageDataSet, &T::segmentation>(),
    property<&T::colors, &T::skins, &T::chosenSkins>(),
    child<&T::icon>("kind"), child<&T::contentImage>("picture"), child<&T::subject>(),
    child<&T::deleteButton>("delete"))
DESCRIBE(InboxLetter,
    inject<&T::imageSet, &T::babel>(),
    child<&T::contentImage>("picture"), child<&T::pouch>(), child<&T::heading>(), child<&T::words>(),
    child<&T::deleteButton>("delete"), child<&T::open>(),
    on<&T::WhenCoinsCollected>(ActivitySignals::cmd_Collected))
DESCRIBE(MessageList, on<&T::WhenMessageItemUpdated>(InboxSignals::model_Messages_List_Item_Updated))
DESCRIBE(InboxScreen,
    inject<&T::manager>(), child<&T::letter>(),
    child<&T::emptyTxtContainer>("empty"), child<&T::messagesListContainer>("view"), child<&T::messageList>("rows"),
    applies<&T::ApplyModel>(),
    on<&T::UpdateMessages>(InboxSignals::model_Messages_List_Updated))

void InboxMessage::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
    deleteButton->Get<IButton>()->onClick.Add(*this, [this] { WhenClickedDeleteButton(); });
}

void InboxMessage::WhenClicked() {
    if (onChosen) return onChosen(Ref<MessageModel>(model));
    Publish(InboxSignals::cmd_Message_Open);
}

void InboxMessage::WhenClickedDeleteButton() { Publish(InboxSignals::cmd_Message_Delete); }

void InboxMessage::Publish(const Command<Ref<MessageModel>>& command) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
    bus->Publish(command, Ref<MessageModel>(model));  // the row may get another one meanwhile
}

void InboxMessage::ApplyModel(const Ref<MessageModel>& message) {
    model = message;
    subject->text = message->subject;
    SetMessageIcon();
    ApplyModel_ReadStatus();
}

void InboxMessage::SetMessageIcon() { ShowPicture(*contentImage, *model, *imageSet); }

void InboxMessage::ShowPicture(ContentImage& image, const MessageModel& message, const IImageSetManager& imageSet) {
    std::string url;
    if (const auto award = dynamic_cast<const AchievementMessageModel*>(&message); award && award->content)
        url = award->content->image_url;
    if (const auto request = dynamic_cast<const FriendRequestMessageModel*>(&message); request && request->content)
        url = request->content->other_user_avatar_url;
    if (const auto letter = dynamic_cast<const RewardMessageModel*>(&message)) url = letter->PictureUrl();
    if (!url.empty()) {
        image.DefaultSprite = nullptr;
        return image.ApplyModel(url);
    }
    const ImagesEnum letter = message.is_read ? ImagesEnum::MessageGray : ImagesEnum::Message;
    image.ApplyModel("");
    const bool isAboutAvatars = dynamic_cast<const AvatarsUnlockedMessageModel*>(&message);
    image.SetDefaultSprite(imageSet[isAboutAvatars ? ImagesEnum::Unlocked : letter]);
}

void InboxMessage::ApplyModel_ReadStatus() {
    Ref<MessageAsset> look = messageDataSet->NameToAsset(model->type);
    if (!look) look = messageDataSet->NameToAsset(MessageTypes::UnsupportedMessage);
    const bool isRead = model->is_read;
    const ImagesEnum kind = FindImage(isRead ? look->read : look->unread).value_or(ImagesEnum::NoImage);
    icon->node->Parent()->SetActive(kind != ImagesEnum::X_Open_Space_X);
    icon->sprite = (*imageSet)[kind];
    icon->color = IconColor(icon->sprite, (*colors)[EKelmoColor::MagicPinkPrimary]);
    subject->color = (*colors)[isRead ? look->read_text : look->unread_text].WithAlpha(isRead ? 0.7f : 1);
    segmentation->ApplySegmentToBevelSkinner(*node->Get<BevelSkinner>(), skins);
}

static Color Paler(Color tone) { return tone * 0.37f + Color() * 0.63f; }

void InboxMessage::ShowChosen(bool isChosen) {
    // What was read is pale, and white words need a dark row.
    BevelSkinner& skinner = *node->Get<BevelSkinner>();
    if (isChosen) segmentation->ApplySegmentToBevelSkinner(skinner, chosenSkins);
    node->Get<ChosenRow>()->Show(isChosen, model->is_read ? Paler(skinner.Skin()->panel) : Color());
    if (isChosen) subject->color = Color();
    deleteButton->SetActive(!isChosen);
}

// ---- the open letter ----

void InboxLetter::AfterAwake() {
    deleteButton->Get<IButton>()->onClick.Add(*this, [this] {
        bus->Publish(InboxSignals::cmd_Message_Delete, Ref<MessageModel>(model));
    });
}

void InboxLetter::WhenCoinsCollected() {
    if (model) ApplyModel(model);
}

static std::string WordsOf(const MessageModel& message) {
    if (const auto reward = dynamic_cast<const RewardMessageModel*>(&message); reward && reward->content)
        return reward->content->message;
    if (const auto goal = dynamic_cast<const GoalAchievedMessageModel*>(&message)) return goal->message;
    if (const auto coins = dynamic_cast<const AwardUncollectedCoinsMessageModel*>(&message)) return coins->message;
    if (const auto award = dynamic_cast<const AchievementMessageModel*>(&message))
        return award->content && !award->content->IsWaiting() ? award->content->description : award->message;
    return "";
}

void InboxLetter::ApplyModel(const Ref<MessageModel>& message) {
    model = message;
    InboxMessage::ShowPicture(*contentImage, *message, *imageSet);
    words->text = WordsOf(*message);
    const auto award = message.As<AchievementMessageModel>();
    heading->text = award && !award->title.empty() ? award->title : message->subject;
    const bool hasCoins = award && award->content && award->content->IsWaiting();
    pouch->node->SetActive(hasCoins);
    if (hasCoins) pouch->ApplyModel(award->content->reward_coins);
    contentImage->node->rotation = {0, 0, hasCoins ? 10.0f : 0};
    open->ApplyModel(ButtonFor(babel->GetText("Open"), InboxSignals::cmd_Message_Open, message));
}

// ---- the list ----

void MessageList::ApplyModel(const std::vector<Ref<MessageModel>>& messages, const Filler& fill) {
    node->Get<RowsInSight>()->Show<InboxMessage>(
        messages.size(), [messages, fill](InboxMessage& row, std::size_t i) { fill(row, messages[i]); });
}

void InboxScreen::UpdateMessages(const Ref<InboxMessagesModel>& inbox) {
    logger->Debug("{0} Message(s) received", inbox->MessageCount());
    messages = inbox;
    ShowMessages();
}

void InboxScreen::OnResized() {
    if (messages) ShowMessages();
}

// On a wide screen, the newest letter that is unread lies open at first.
void InboxScreen::ShowMessages() {
    const std::vector<Ref<MessageModel>>& list = messages->messageList;
    emptyTxtContainer->SetActive(list.empty());
    messagesListContainer->SetActive(!list.empty());
    if (!WideScreen::Is(*node) || list.empty()) {
        chosen = nullptr;
    } else if (std::ranges::count(list, chosen) == 0) {
        const auto unread = std::ranges::find_if(list, [](const auto& message) { return !message->is_read; });
        chosen = unread == list.end() ? list.front() : *unread;
    }
    letter->node->SetActive(bool(chosen));
    if (chosen) letter->ApplyModel(chosen);
    messageList->ApplyModel(
        list, [this](InboxMessage& row, const Ref<MessageModel>& message) { FillRow(row, message); });
}

void InboxScreen::FillRow(InboxMessage& row, const Ref<MessageModel>& message) {
    row.onChosen = nullptr;
    if (chosen) row.onChosen = [this](const Ref<MessageModel>& tapped) { Choose(tapped); };
    row.ApplyModel(message);
    row.ShowChosen(message == chosen);
}

void InboxScreen::Choose(const Ref<MessageModel>& message) {
    chosen = message;
    if (!message->is_read) manager->MarkMessageRead(message);
    ShowMessages();
}

}  // namespace Kelmo::App::Inbox
