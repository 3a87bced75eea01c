/*
 * Drives toasts, push messages and signals through an app that the fixture builds, stepping its
 * frames by hand. Tell publishes a message on the bus, while Push writes a file for the device to
 * take, so both ways into the app are covered. Results are read from the text of the visible toast
 * and from the words that the listener has gathered. Counts such as 2 * 60 stand for seconds of
 * sixty steps each.
 */
#include "account/login/login_manager.h"
#include "core/signals/notification_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/device/keystore.h"
#include "engine/files/files.h"
#include "engine/text/text.h"
#include "home/notifications/notification_message_manager.h"
#include "home/notifications/push_notification_workflow.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Turns each signal into a word in one string, so that a test checks both which signals came and
// in what order. Take empties the string, so each check covers only what has come since the one
// before.
class NotificationListener : public Object {
    DESCRIBED
public:
    void OnInbox() { heard += "inbox "; }
    void OnMessage(const std::string& id) { heard += "message:" + id + " "; }
    void OnReward() { heard += "reward "; }
    void OnChange(const Ref<BaseUser>& user) { heard += "change:" + user->username + " "; }
    void OnEvent(const TextMap& event) { heard += *event.Find("push_type") + " "; }
    std::string Take() { return std::exchange(heard, {}); }
    std::string heard;
};
DESCRIBE(NotificationListener,
    on<&T::OnInbox>(WorkflowSignals::cmd_Header_InboxClicked),
    on<&T::OnMessage>(WorkflowSignals::cmd_TheApp_InboxToasterMessage_Tapped),
    on<&T::OnReward>("cmd://activity/weekend-bonus-reward-modal/show"),
    on<&T::OnChange>(WorkflowSignals::cmd_User_Change_By_PushNotification),
    on<&T::OnEvent>("cmd://analytics/log-event"))

struct NotificationsTest : testing::Test {
    NotificationsTest() {
        const std::filesystem::path folder = app.graph.Get<Device>()->facts.dataFolder;
        inbox = folder / "inbox";
        app.graph.Provide(Make<Engine::Keystore>(folder / "keys"));
        app.graph.Provide(Ref<Node>(app.stage.Root()), "go://notifications-target");
        app.OpenText("data:\n    DataSetsProvider dataSets=notification_styles,message_assets");
        for (const char* module : {"downloader_module", "users_module", "notifications_module"}) app.Open(module);
        // Registered before the manager is fetched and anybody logs in, so that it hears all that
        // follows.
        app.bus->Register(*ear);
        manager = app.graph.Get<NotificationMessageManager>();
        noor = LogIn("noor", "kikker");
    }

    std::string LogIn(const std::string& name, const std::string& password) {
        const Ref<IUserManager> users = app.graph.Get<IUserManager>();
        app.graph.Get<ILoginManager>()->LoginUser(name, password);
        // The name is compared too, since a user alone proves nothing: when sem logs in, noor is
        // still there.
        app.Until([&] { return users->LoggedinUser() && users->LoggedinUser()->username == name; }, 300);
        app.Step(3);  // until everybody knows
        return users->LoggedinUser()->id;
    }
    void Tell(const std::string& type, const std::string& text) {
        app.bus->Publish(NotificationSignals::cmd_WSS_UserNotification,
                         Json{{"type", type}, {"for_user_id", noor}, {"notification_text", text}});
    }
    // The running number gives each push a file of its own, so that none replaces one that has not
    // been taken yet.
    void Push(const Json& payload) {
        Engine::WriteFile(inbox / (std::to_string(++pushes) + ".push"), ToText(payload));
    }
    // A hidden toast counts as none, whatever text its node still holds.
    std::string Toast() {
        const Ref<Node> toast = app.stage.Root().Find("pushMessage");
        return toast->IsActive() ? toast->Find("message")->Get<Text>()->text : "";
    }

    OnlineApp app;
    std::filesystem::path inbox;
    const Ref<NotificationListener> ear = Make<NotificationListener>();
    Ref<NotificationMessageManager> manager;
    std::string noor;
    int pushes = 0;
};

TEST_F(NotificationsTest, AToastLeavesByItselfAndOneStandsForAllThatCameMeanwhile) {
    Tell("WeekGoalWSS_Created", "A new goal");
    app.Step(60);
    EXPECT_EQ(Toast(), "A new goal");
    // None of the message managers accepts this type, so the tap has nothing to open.
    app.Tap("pushMessage");
    EXPECT_EQ(ear->Take(), "") << "it leads nowhere";
    // These two come while the first toast is still about. They wait for it to leave and then
    // share one toast, whose tap leads to the inbox and not to either message.
    Tell("Achievement_Award", "A trophy");
    Tell("UserNotification", "Hello");
    app.Step(6 * 60);
    EXPECT_EQ(Toast(), app.graph.Get<Babel>()->GetText("There are multiple new messages in your inbox."));
    EXPECT_NE(app.Find("pushMessage.icon")->Get<Picture>()->color, Color()) << "white on white";
    app.Tap("pushMessage");
    EXPECT_EQ(ear->Take(), "inbox ");
    app.Step(60);
    EXPECT_EQ(Toast(), "");
}

TEST_F(NotificationsTest, MessagesOfTheInboxAreToldOfOnce) {
    app.graph.Get<App::Inbox::InboxManager>()->GetMessageList();
    app.Step(30);
    const auto receive = [this](const char* id) {
        app.bus->Publish("cmd://inbox/message/wss/received",
                         Json{{"type", "Message_Reward"}, {"for_user_id", noor}, {"notification_text", "A present"},
                              {"message_id", id}, {"inbox_message", {{"id", id}, {"type", "Message_Reward"}}}});
        app.Step(60);
    };
    receive("7");
    EXPECT_EQ(Toast(), "A present");
    app.Tap("pushMessage");
    app.Step(60);
    EXPECT_EQ(ear->Take(), "message:7 ");
    Json again{
        {"type", "Message_Reward"}, {"for_user_id", noor}, {"notification_text", "A present"}, {"message_id", "7"}};
    // The same id again, this time by the general signal: ProcessModel finds it handled and
    // returns null.
    app.bus->Publish(NotificationSignals::cmd_WSS_UserNotification, again);
    app.Step(60);
    EXPECT_EQ(Toast(), "");

    // Whoever tapped the system's notification is led to the message without a toast.
    again.erase("notification_text");
    Push({{"type", "BackgroundNotification"}, {"data", ToText(again)}});
    // Id 7 has long been handled, yet the message opens once more, because ProcessModel looks at
    // isReceivedByOS before it asks the inbox. No step comes between Push and this call, or the
    // polling for pushes could take the file first and treat it as not tapped.
    manager->OnGainFocus();
    app.Step(60);
    EXPECT_EQ(ear->Take(), "message:7 ");
    EXPECT_EQ(Toast(), "");
}

TEST_F(NotificationsTest, NothingDisturbsAQuestion) {
    app.bus->Publish("cmd://mission-playlist/question/show");
    Tell("WeekendStreak_Achieved", "Bonus!");
    app.Step(10);
    EXPECT_EQ(Toast(), "");
    app.bus->Publish(NotificationSignals::cmd_Resume);
    // WayBack lasts 2.5 seconds. After 120 steps, or two seconds, the toast is still held back; 60
    // more make three seconds, and it is there.
    app.Step(2 * 60);
    EXPECT_EQ(Toast(), "") << "it would cover the way back";
    app.Step(60);
    EXPECT_EQ(Toast(), "Bonus!");

    // The next question has come before the tap.
    app.bus->Publish("cmd://mission-playlist/question/show");
    app.Tap("pushMessage");
    app.Step(60);
    // The toast goes away at the tap, but the reward it leads to is held until the question is
    // over.
    EXPECT_EQ(ear->Take() + Toast(), "");
    app.bus->Publish(NotificationSignals::cmd_Resume);
    // Two steps are enough here, since End lets CatchUp run in the next frame. What a tap opens
    // waits for the end of the game only, not for the 2.5 seconds that a toast waits.
    app.Step(2);
    EXPECT_EQ(ear->Take(), "reward ");
}

TEST_F(NotificationsTest, AToastCanBePushedAway) {
    Tell("ChildReport", "A report");
    app.Step(60);
    app.Press("card");
    // Ten moves of 12, with a step after each, make a drag of 120 in y. After the release the
    // whole card has to lie beyond the upper y bound of the root.
    for (int i = 0; i < 10; ++i) {
        app.stage.pointers.Move(0, app.finger = app.finger + Vec2{0, 12});
        app.Step();
    }
    app.Release();
    app.Step(30);
    EXPECT_GT(app.Find("card")->Bounds().min.y, app.stage.Root().Bounds().max.y);
    app.Step(3 * 60);
    EXPECT_EQ(Toast(), "");
    // The next toast uses the same card, so its place must have been restored after the drag.
    Tell("ChildReport", "Another one");
    app.Step(60);
    EXPECT_LT(app.Find("card")->Bounds().max.y, app.stage.Root().Bounds().max.y) << "back in its place";
}

TEST_F(NotificationsTest, WhatNobodyIsToSeeHoldsNothingUp) {
    // Three messages that lead to no toast go ahead of one that does: one for another user, one
    // already tapped outside the app, and one of a type that no manager accepts. Had any of them
    // blocked the queue or been counted as waiting, the toast would not read "Hello".
    app.bus->Publish(NotificationSignals::cmd_WSS_UserNotification,
                     Json{{"type", "UserNotification"}, {"for_user_id", "other"}});
    app.bus->Publish(NotificationSignals::cmd_WSS_UserNotification,
                     Json{{"type", "UserNotification"}, {"isReceivedByOS", true}});
    Tell("Unheard_Of", "?");
    Tell("UserNotification", "Hello");
    app.Step(60);
    EXPECT_EQ(Toast(), "Hello");
}

TEST_F(NotificationsTest, NobodyIsToldBeforeTheLoginWhoWasThereLast) {
    const Json data = {{"type", "ChildReport"}, {"for_user_id", noor}};
    app.bus->Publish("cmd://user/logout");
    app.graph.Get<Preferences>()->Set("current_user_id", noor);  // as when the app was closed without logging out
    // ReceiveWhileInUse takes no pushes while nobody is logged in, so this one stays with the
    // device and is shown after the login. Its data has no notification_text, so the body "Look!"
    // becomes the text.
    Push({{"type", "ForegroundNotification"}, {"data", ToText(data)}, {"body", "Look!"}});
    Tell("ChildReport", "A report");
    app.Step(120);
    EXPECT_EQ(Toast(), "");
    LogIn("noor", "kikker");
    app.Step(120);
    EXPECT_EQ(Toast(), "Look!");
}

TEST_F(NotificationsTest, PushMessagesReachTheirAccount) {
    // Now sem is the current user, and noor is an account that the app has seen before.
    const std::string sem = LogIn("sem", "raket");
    const auto message = [](const std::string& user, const std::string& kind) {
        const Json data = {{"type", "ChildReport"}, {"for_user_id", user}, {"push_type", kind}};
        return Json{{"type", "BackgroundNotification"}, {"data", ToText(data)}, {"body", "Look!"}};
    };
    // Its data does not parse to an object, so Read gives nothing and Queue goes on to the next
    // message.
    Push({{"type", "BackgroundNotification"}, {"data", "no object"}});
    Push(message(sem, "report"));
    Push(message(sem, "second"));
    // As no step follows the pushes, they are still with the device when OnGainFocus asks for
    // them, and all count as tapped.
    ear->Take();
    manager->OnGainFocus();
    EXPECT_EQ(ear->Take(), "report ") << "only the first one counts as tapped";
    Push(message(noor, "battle"));
    manager->OnGainFocus();
    // A message for another account only announces the change. It stays in the queue, so its
    // "battle" is not heard yet.
    EXPECT_EQ(ear->Take(), "change:noor ");
    // Stands in for the second check that the new user's workflow makes. There is no new push and
    // so no account to change to, and the queued message goes out.
    manager->OnGainFocus();
    EXPECT_EQ(ear->Take(), "battle ");
}

TEST_F(NotificationsTest, APushMessageIsAToastWhileTheAppIsInUse) {
    const Json data = {{"type", "ChildReport"}, {"for_user_id", noor}};
    const Json message = {{"type", "ForegroundNotification"}, {"data", ToText(data)}, {"body", "Look!"}};
    app.stage.PauseApp(true);
    Push(message);
    // Two seconds, in which the poll that runs each second comes round and has to leave the push
    // alone.
    app.Step(120);
    EXPECT_EQ(Toast(), "") << "the system shows it";
    app.stage.PauseApp(false);
    app.Step(120);
    EXPECT_EQ(Toast(), "Look!");
}

TEST_F(NotificationsTest, TheServerLearnsWhereMessagesGo) {
    const Ref<PushNotificationWorkflow> workflow =
        app.OpenText("workflow:\n    PushNotificationWorkflow")->Get<PushNotificationWorkflow>();
    // The data of this type is a plain string, which Read publishes as it is instead of parsing
    // it.
    Push({{"type", "FCMToken"}, {"data", "address-of-this-device"}});
    manager->PrepareToProcess();
    app.Step(10);
    const auto isIt = [](const HttpRequest& request) {
        return request.body.find("device_token=address-of-this-device") != std::string::npos;
    };
    EXPECT_EQ(std::ranges::count_if(app.network->sent, isIt), 1);
    workflow->RegisterForPushNotification();
    app.Step(10);
    // The count covers all that was sent since the start, so 2 means that registering has sent the
    // address exactly once more.
    EXPECT_EQ(std::ranges::count_if(app.network->sent, isIt), 2);
    app.bus->Publish(PushNotificationSignals::cmd_PushNotificationsChoice, std::string("NO"));
    EXPECT_EQ(app.graph.Get<PlayerPrefManager>()->GetKeyStringValue(PlayerPrefManager::KEY_PUSH_NOTIFICATION), "NO");
}

}  // namespace
}  // namespace Kelmo
