// The list of a child's messages.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/inbox/inbox_messages_model.h"
#include "home/inbox/message_asset_set.h"
#include "home/inbox/message_models.h"
#include "navigation/route.h"
#include "navigation/route_to.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/images/content_image.h"
#include "ui/images/image_set.h"
#include "ui/scroll/rows_in_sight.h"
#include "ui/skins/skin_model.h"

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
    const Ref<MessageModel>& Model() const { return model; }

private:
    void AfterAwake() override;
    void SetMessageIcon();
    void ApplyModel_ReadStatus();
    void Publish(std::string_view command);

    Ref<IImageSetManager> imageSet;
    Ref<MessageAssetSet> messageDataSet;
    Ref<KelmoColors> colors;
    Ref<SkinModel> unreadSkin, readSkin;
    Ref<Picture> icon;  // tells whether it has been read
    Ref<ContentImage> contentImage;
    Ref<Text> subject;
    Ref<Node> deleteButton;
    Ref<MessageModel> model;
};

class MessageList : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::vector<Ref<MessageModel>>&);

private:
    void WhenMessageItemUpdated() { node->Get<RowsInSight>()->Refresh(); }
};

class InboxScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<InboxScreenModel>&) {}  // the messages come over the bus
    void UpdateMessages(const Ref<InboxMessagesModel>&);

private:
    Ref<Node> emptyTxtContainer, messagesListContainer;
    Ref<MessageList> messageList;
};

}  // namespace Kelmo::App::Inbox
