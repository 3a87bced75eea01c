#include "social/inbox/inbox_screen.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/e_kelmo_color.h"
#include "engine/scene/setting.h"
#include "home/inbox/inbox_manager.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"
#include "ui/images/icon_color.h"
#include "ui/images/images_enum.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo::App::Inbox {

DESCRIBE(InboxScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(InboxMessage,
    inject<&T::imageSet, &T::messageDataSet>(),
    property<&T::colors, &T::unreadSkin, &T::readSkin>(),
    child<&T::icon>("kind"), child<&T::contentImage>("picture"), child<&T::subject>(),
    child<&T::deleteButton>("delete"))
DESCRIBE(MessageList, on<&T::WhenMessageItemUpdated>(InboxSignals::model_Messages_List_Item_Updated))
DESCRIBE(InboxScreen,
    child<&T::emptyTxtContainer>("empty"), child<&T::messagesListContainer>("view"), child<&T::messageList>("rows"),
    applies<&T::ApplyModel>(),
    on<&T::UpdateMessages>(InboxSignals::model_Messages_List_Updated))

void InboxMessage::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
    deleteButton->Get<IButton>()->onClick.Add(*this, [this] { WhenClickedDeleteButton(); });
}

void InboxMessage::WhenClicked() { Publish(InboxSignals::cmd_Message_Open); }

void InboxMessage::WhenClickedDeleteButton() { Publish(InboxSignals::cmd_Message_Delete); }

void InboxMessage::Publish(std::string_view command) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
    bus->Publish(command, Ref<MessageModel>(model));  // the row may get another one meanwhile
}

void InboxMessage::ApplyModel(const Ref<MessageModel>& message) {
    model = message;
    subject->text = message->subject;
    SetMessageIcon();
    ApplyModel_ReadStatus();
}

void InboxMessage::SetMessageIcon() {
    std::string url;
    if (const auto award = model.As<AchievementMessageModel>(); award && award->content)
        url = award->content->image_url;
    if (const auto request = model.As<FriendRequestMessageModel>(); request && request->content)
        url = request->content->other_user_avatar_url;
    if (!url.empty()) {
        contentImage->DefaultSprite = nullptr;
        return contentImage->ApplyModel(url);
    }
    const ImagesEnum letter = model->is_read ? ImagesEnum::MessageGray : ImagesEnum::Message;
    contentImage->ApplyModel("");
    const bool isAboutAvatars = bool(model.As<AvatarsUnlockedMessageModel>());
    contentImage->SetDefaultSprite((*imageSet)[isAboutAvatars ? ImagesEnum::Unlocked : letter]);
}

void InboxMessage::ApplyModel_ReadStatus() {
    Ref<MessageAsset> look = messageDataSet->NameToAsset(model->type);
    if (!look) look = messageDataSet->NameToAsset(MessageTypes::UnsupportedMessage);
    const bool isRead = model->is_read;
    icon->sprite = (*imageSet)[FindImage(isRead ? look->read : look->unread).value_or(ImagesEnum::NoImage)];
    icon->color = IconColor(icon->sprite, (*colors)[EKelmoColor::MagicPinkPrimary]);
    subject->color = (*colors)[isRead ? look->read_text : look->unread_text];
    node->Get<BevelSkinner>()->ApplyModel(isRead ? readSkin : unreadSkin);
}

void MessageList::ApplyModel(const std::vector<Ref<MessageModel>>& messages) {
    node->Get<RowsInSight>()->Show<InboxMessage>(
        messages.size(), [messages](InboxMessage& row, std::size_t i) { row.ApplyModel(messages[i]); });
}

void InboxScreen::UpdateMessages(const Ref<InboxMessagesModel>& inbox) {
    logger->Debug("{0} Message(s) received", inbox->MessageCount());
    emptyTxtContainer->SetActive(inbox->MessageCount() == 0);
    messagesListContainer->SetActive(inbox->MessageCount() > 0);
    messageList->ApplyModel(inbox->messageList);
}

}  // namespace Kelmo::App::Inbox
