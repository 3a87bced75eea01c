// The list of a child's messages.
#pragma once

#include "core/i18n/babel.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/inbox/inbox_manager.h"
#include "home/inbox/inbox_messages_model.h"
#include "home/inbox/message_asset_set.h"
#include "home/inbox/message_models.h"
#include "home/trophies/trophy_item.h"
#include "navigation/route.h"
#include "navigation/route_to.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/scroll/rows_in_sight.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::App::Inbox {

class InboxScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "InboxScreenModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route() { return RouteTo(Type, Make<InboxScreenModel>()); }
};

class InboxMessage : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<MessageModel>&);
    void WhenClicked();
    void WhenClickedDeleteButton();
    void ShowChosen(bool);
    const Ref<MessageModel>& Model() const { return model; }

    static void ShowPicture(ContentImage&, const MessageModel&, const IImageSetManager&);

    std::function<void(const Ref<MessageModel>&)> onChosen;  // where letters open beside the list

private:
    void AfterAwake() override;
    void SetMessageIcon();
    void ApplyModel_ReadStatus();
    void Publish(const Command<Ref<MessageModel>>&);

    Ref<IImageSetManager> imageSet;
    Ref<MessageAssetSet> messageDataSet;
    Ref<KelmoColors> colors;
    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> skins, chosenSkins;
    Ref<Picture> icon;  // tells whether it has been read
    Ref<ContentImage> contentImage;
    Ref<Text> subject;
    Ref<Node> deleteButton;
    Ref<MessageModel> model;
};

// A letter that lies open beside the list.
class InboxLetter : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<MessageModel>&);

private:
    void AfterAwake() override;
    void WhenCoinsCollected();

    Ref<IImageSetManager> imageSet;
    Ref<Babel> babel;
    Ref<ContentImage> contentImage;
    Ref<TrophyReward> pouch;  // beside a trophy whose coins wait
    Ref<Text> heading, words;
    Ref<Node> deleteButton;
    Ref<KelmoButtonContent> open;
    Ref<MessageModel> model;
};

class MessageList : public BehaviourV2 {
    DESCRIBED
public:
    using Filler = std::function<void(InboxMessage&, const Ref<MessageModel>&)>;
    void ApplyModel(const std::vector<Ref<MessageModel>>&, const Filler&);

private:
    void WhenMessageItemUpdated() { node->Get<RowsInSight>()->Refresh(); }
};

class InboxScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<InboxScreenModel>&) {}  // the messages come over the bus
    void UpdateMessages(const Ref<InboxMessagesModel>&);

private:
    void OnResized() override;
    void ShowMessages();
    void Choose(const Ref<MessageModel>&);
    void FillRow(InboxMessage&, const Ref<MessageModel>&);

    Ref<InboxManager> manager;
    Ref<InboxMessagesModel> messages;
    Ref<MessageModel> chosen;  // null where letters open on a box
    Ref<InboxLetter> letter;
    Ref<Node> emptyTxtContainer, messagesListContainer;
    Ref<MessageList> messageList;
};

}  // namespace Kelmo::App::Inbox
