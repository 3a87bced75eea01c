// Whole live battles, by the real app against the real server.
#include "account/users/user_manager.h"
#include "battle/live/leaderboard/player_display.h"
#include "battle/live/room/live_battle_api.h"
#include "battle/parts/test_battler.h"
#include "core/audio/audio_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/wide_screen.h"
#include "testing/ear.h"

#include <gtest/gtest.h>

namespace Kelmo::App::LiveBattle {
namespace {

using namespace std::chrono_literals;
using namespace WebSocketAppSignals;

struct LivePlayer : Battler {
    explicit LivePlayer(Outside& outside, const ChildOptions& options = {"nl", "sem", "raket"})
        : Battler(outside, options), coinsAtFirst(Coins()) {}

    void OpenLobby() {
        OpenFromHome("launch_pad");
        Await("room_tile");
    }
    void Enter() {
        if (!Sees("room_tile")) OpenLobby();
        Press("room_tile");
        Await([this] { return !Sees("rooms_list_screen") && !IsWaiting(); });
    }
    void AwaitQuestion() {
        Await([this] { return Sees("live_question_screen") && !IsWaiting(); });
    }
    void Answer(bool isRight = true) {
        AwaitQuestion();
        Choose(playlistName, isRight);
        Await("room_screen");
    }
    void AnswerTheRest() {
        do Answer();
        while (Room().last_shown_question_index < 4);
    }
    void AwaitReward() {
        Await([this] { return Sees("room_screen.Coins") && Room().currentPlayer()->coins > 0; });
        Pass(1);
    }
    // What its tile says it has won is what the account has gained.
    void ExpectPaidOnce() {
        AwaitReward();
        EXPECT_EQ(Coins(), coinsAtFirst + OwnTile().coins);
    }
    void Leave() {
        Press("closeButton");
        Press("generic_modal.modal_button");
        Await([this] { return Sees("rooms_list_screen") && !IsWaiting(); });
    }
    void Restart(float downSeconds) {
        backend.Stop();
        Pass(downSeconds);
        backend.Start();
    }
    // Only that: requests are answered as before.
    void CutSocket() {
        backend.CutWebSockets(Get<IUserManager>()->LoggedinUser()->id);
        std::this_thread::sleep_for(50ms);
    }

    RoomModel& Room() { return *Get<RoomModel>(); }
    LiveBattlePlayerDisplay& OwnTile() {
        const auto tiles = stage.Root().GetAllBelow<LiveBattlePlayerDisplay>();
        return **std::ranges::find_if(tiles, [](const auto& tile) { return tile->isCurrentPlayer(); });
    }

    bool IsInSight(const LiveBattlePlayerDisplay& tile) {
        const Rect view = Find("room_screen.view")->Bounds(), row = tile.node->Bounds();
        return row.min.y > view.min.y - 1 && row.max.y < view.max.y + 1;
    }

    const int coinsAtFirst;
};

TEST(LiveBattle, AnAnswerIsSentInWordsWhereThereAreAnyEvenNone) {
    Mission::AnswerActionParameters given;
    TextMap form;
    LiveBattleAnswerActionParameters(given).UpdateDictionaryWithParams(form);
    EXPECT_EQ(form.Find("answer"), nullptr);
    given.answer = "";
    LiveBattleAnswerActionParameters(given).UpdateDictionaryWithParams(form);
    EXPECT_NE(form.Find("answer"), nullptr);
}

TEST(LiveBattle, OfEqualPointsTheQuickerAnswersComeFirst) {
    PlayerListModel players;
    for (const auto& [name, points, time] : {std::tuple("Bliep", 5, 900), {"Finn", 5, 700}, {"Ada", 3, 100}}) {
        const auto player = Make<PlayerModel>();
        player->id = player->display_name = name;
        player->points = points;
        player->answer_time_in_ms = time;
        players.TryAddPlayer(player);
    }
    EXPECT_EQ(players[0]->id + players[1]->id + players[2]->id, "FinnBliepAda");
}

TEST(LiveBattle, AChildAlonePlaysTwoRoundsWithRobotsAndLeaves) {
    Outside outside;
    LivePlayer kuba(outside, {"pl", "kuba", "rakieta"});
    kuba.OpenLobby();
    kuba.Look("live-lobby");
    kuba.Enter();
    kuba.Look("live-room");
    kuba.AwaitQuestion();
    kuba.Look("live-question");
    kuba.Answer();
    kuba.Pass(0.3f);
    kuba.SavePicture("live-points");
    kuba.Pass(1);
    kuba.SavePicture("live-moving");
    EXPECT_GE(kuba.OwnTile().points, 2);
    kuba.Answer(false);
    kuba.AnswerTheRest();
    kuba.ExpectPaidOnce();
    kuba.SavePicture("live-reward");
    EXPECT_GE(kuba.OwnTile().node->Bounds().min.y, kuba.stage.Root().Bounds().min.y) << "its own share is in sight";

    int shared = 0, lastPoints = 1000;
    for (const auto& tile : kuba.stage.Root().GetAllBelow<LiveBattlePlayerDisplay>()) {
        shared += tile->coins;
        EXPECT_LE(tile->points, std::exchange(lastPoints, tile->points));
    }
    EXPECT_EQ(shared, kuba.Room().coins);

    const std::string firstSubject = kuba.Room().subject_code;
    kuba.Await("countdown_screen");
    kuba.Pass(1);
    kuba.Look("live-countdown");
    EXPECT_NE(kuba.Room().subject_code, firstSubject);
    kuba.Answer();
    kuba.Pass(2);
    EXPECT_LE(kuba.OwnTile().points, 3);

    kuba.Leave();
    kuba.Pass(30);
    EXPECT_TRUE(kuba.Sees("rooms_list_screen"));
    kuba.Press("back");
    kuba.Await("launch_pad.updateBlock");
    kuba.Look("live-home");
}

TEST(LiveBattle, RestartsOfTheServerLeaveNobodyStuckAndPayOnce) {
    Outside outside;
    LivePlayer sem(outside);
    sem.OpenLobby();
    sem.Restart(1);
    sem.Pass(5);
    sem.Enter();
    sem.Answer();

    sem.AwaitQuestion();
    sem.Restart(1);
    sem.Await([&] { return sem.IsWaiting(); });
    sem.Answer();
    sem.Pass(2);
    EXPECT_EQ(sem.Room().last_shown_question_index, 1) << "the question has waited";
    EXPECT_GE(sem.OwnTile().points, 4);

    sem.AnswerTheRest();
    sem.Await([&] { return sem.Room().sub_state == "leader_board_last_question"; });
    sem.Restart(1);
    sem.ExpectPaidOnce();
    sem.Restart(0.5f);
    sem.Answer();
    EXPECT_EQ(sem.Room().last_shown_question_index, 0);
    const int paid = sem.Coins();
    sem.Leave();
    EXPECT_EQ(sem.Coins(), paid);
}

TEST(LiveBattle, WhoComesBackOnAnotherDeviceAsAQuestionEndsIsAskedTheNext) {
    Outside outside;
    {
        LivePlayer sem(outside);
        sem.Enter();
        sem.AwaitQuestion();
    }
    for (const auto& entry : std::filesystem::directory_iterator(outside.folder.path))
        std::filesystem::remove_all(entry);

    LivePlayer sem(outside);
    sem.OpenLobby();
    sem.network->delay = 2;
    sem.Press("room_tile");
    sem.Await("room_screen");  // the question's files are still under way
    outside.backend.Step(std::chrono::seconds(std::lround(sem.Room().seconds_left) + 1));
    sem.Answer();
    EXPECT_EQ(sem.Room().last_shown_question_index, 1);
}

TEST(LiveBattle, WhoGivesUpWaitingForTheServerGetsOutOfTheLobby) {
    Outside outside;
    LivePlayer sem(outside);
    sem.OpenLobby();
    sem.backend.Stop();
    sem.Await("generic_modal");
    sem.Pass(1);
    sem.TapText("Stoppen");
    sem.Pass(6);
    EXPECT_FALSE(sem.Sees("rooms_list_screen"));
    EXPECT_FALSE(sem.IsWaiting());
}

TEST(LiveBattle, ASocketThatIsCutLeavesNobodyStuckAndPaysOnce) {
    Outside outside;
    LivePlayer sem(outside);
    sem.OpenLobby();
    sem.Pass(1);
    sem.CutSocket();
    sem.Tap("room_tile");  // the room's state goes unheard
    sem.Answer();

    sem.AwaitQuestion();
    sem.CutSocket();
    sem.Await([&] { return sem.IsWaiting(); });
    sem.Answer();
    sem.Pass(2);
    EXPECT_EQ(sem.Room().last_shown_question_index, 1) << "the question has waited";
    EXPECT_GE(sem.OwnTile().points, 4);

    sem.AnswerTheRest();
    sem.Await([&] { return sem.Room().sub_state == "leader_board_last_question"; });
    sem.Pass(0.5f);
    sem.CutSocket();
    sem.backend.Step(std::chrono::seconds(std::lround(sem.Room().total_seconds)));  // the reward goes unheard
    sem.ExpectPaidOnce();
    const int paid = sem.Coins();
    sem.CutSocket();  // and now it is told twice
    sem.Answer();
    EXPECT_EQ(sem.Room().last_shown_question_index, 0);
    sem.Leave();
    EXPECT_EQ(sem.Coins(), paid);
}

TEST(LiveBattle, IsInTheLibraryOfAThemedHome) {
    Outside outside;
    Battler finn(outside, {"nl", "finn", "vijver"}, "student_themed_home_tab");
    finn.Pass(5);
    finn.TapText("Bieb");
    finn.OpenFromHome("launch_pad");
    finn.Await("room_tile");
    finn.Look("live-lobby-from-library");

    outside.backend.Misbehave({.path = "/v3/live-battles/*/join", .kind = Backend::Fault::Kind::Answer, .status = 400});
    finn.Press("room_tile");
    finn.Await([&] { return finn.Reads("Vol"); });
    finn.Pass(1);
    finn.Look("live-full");
}

TEST(LiveBattle, WhoLosesSeesTheWinnerAndThenItsOwnPlace) {
    Outside outside;
    LivePlayer sem(outside, {.language = "nl", .name = "sem", .password = "raket", .isOnItsSide = true});
    sem.Enter();
    do sem.Answer(false);
    while (sem.Room().last_shown_question_index < 4);
    sem.AwaitReward();
    EXPECT_TRUE(sem.IsInSight(*sem.stage.Root().GetBelow<LiveBattlePlayerDisplay>()));
    EXPECT_FALSE(sem.IsInSight(sem.OwnTile()));
    sem.Pass(3);
    EXPECT_TRUE(sem.IsInSight(sem.OwnTile()));
}

TEST(LiveBattle, WhoClimbsStillSeesItsRow) {
    Outside outside;
    LivePlayer sem(outside, {.language = "nl", .name = "sem", .password = "raket", .isOnItsSide = true});
    sem.Enter();
    sem.Answer(false);
    sem.Pass(1.5f);
    sem.Get<Bus>()->Publish(cmd_LiveBattle_Player_Answer,
                            Json{{"id", sem.Room().current_player_id}, {"is_correct", true}, {"points", 99}});
    sem.Pass(4);
    EXPECT_EQ(sem.Room().PlaceOfCurrentPlayer(), 1);
    EXPECT_TRUE(sem.IsInSight(sem.OwnTile()));
}

TEST(LiveBattle, AfterAShortTimeAwayItGoesOnAndAfterALongOneItsShareHasBeenPaid) {
    Outside outside;
    LivePlayer sem(outside, {.language = "nl", .name = "sem", .password = "raket", .isOnItsSide = true});
    sem.Enter();
    sem.Pass(1.5f);
    EXPECT_TRUE(sem.IsInSight(sem.OwnTile()));
    EXPECT_LE(sem.OwnTile().node->Bounds().max.x, sem.stage.Root().Bounds().max.x - WideScreen::strip + 1);
    sem.AwaitQuestion();
    sem.Pass(1);
    sem.Look("live-question");
    for (const Ref<Mission::ChoiceAnswer>& answer : sem.stage.Root().GetAllBelow<Mission::ChoiceAnswer>())
        EXPECT_GT(answer->node->Bounds().min.y, sem.stage.Root().Bounds().min.y - 20) << "it is not in sight";
    sem.Answer();
    sem.StayAway(25s);
    sem.Answer();
    EXPECT_GE(sem.Room().last_shown_question_index, 2);

    sem.StayAway(181s);
    sem.Await([&] { return sem.Sees("rooms_list_screen") && !sem.IsWaiting(); });
    sem.Pass(20);
    EXPECT_TRUE(sem.Sees("rooms_list_screen"));
    EXPECT_GT(sem.Coins(), sem.coinsAtFirst);
    sem.Enter();
    sem.Answer();
}

TEST(LiveBattle, WhoLetsTheTimeRunOutIsAskedAndMayStayOrLeave) {
    Outside outside;
    LivePlayer sem(outside, {"nl", "sem", "raket", true});
    sem.OpenLobby();
    sem.Turn();
    sem.Enter();
    sem.Look("live-room");
    sem.AwaitQuestion();
    sem.Look("live-question");
    const std::chrono::duration<float> toWait(sem.Room().seconds_left - 3);
    sem.Await([&] { return RunningTime() - sem.Room().answer_start_time > toWait; });
    sem.Answer();  // a second before the time is up, and sent after it, when the child has seen that it was right
    sem.Pass(1);
    EXPECT_GE(sem.OwnTile().points, 2);

    sem.AwaitQuestion();
    sem.Await([&] { return sem.Reads("De tijd is om! Ben je er nog?"); });
    sem.Pass(10);
    sem.Look("live-time-up");
    sem.TapText("Doorspelen");
    sem.Await([&] { return RunningTime() - sem.Room().answer_start_time < 5s; });  // the last seconds are too short
    sem.Answer();

    const auto speech = Make<Ear>(*sem.Get<Bus>(), AudioSignals::cmd_Clip_Play);
    sem.Type(Key::Back);
    sem.Pass(1);
    ASSERT_TRUE(speech->Last<Ref<AudioClip>>());
    EXPECT_EQ(speech->Last<Ref<AudioClip>>()->name, "app/nl/leave");
    sem.Type(Key::Back);
    sem.AwaitQuestion();
    sem.Await([&] { return sem.Reads("De tijd is om! Ben je er nog?"); });
    sem.Pass(1);
    sem.TapText("Stoppen");
    sem.Await([&] { return sem.Sees("rooms_list_screen") && !sem.IsWaiting(); });
    sem.Look("live-lobby");
    sem.Enter();
    sem.Answer();  // as whoever comes for the first time
}

TEST(LiveBattle, WhoWasSilentForTooLongReadsWhyTheRoomIsGone) {
    Outside outside;
    LivePlayer sem(outside, {"nl", "sem", "raket"});
    sem.OpenLobby();
    sem.Enter();
    sem.AwaitQuestion();
    sem.Await([&] { return sem.Reads("De tijd is om! Ben je er nog?"); });
    for (int i = 0; i < 24; ++i) {
        outside.backend.Step(10s);
        sem.Pass(1);
    }
    sem.TapText("Doorspelen");
    sem.Await([&] { return sem.Reads("Je was te lang weg, en de anderen speelden door. Kies een kamer!"); });
    sem.Look("live-seat-lost");
}

// Says again what the server has pushed.
class Echo : public Object {
    DESCRIBED
public:
    Ref<Bus> bus;

private:
    template <const auto& command>
    void Repeat(const Payload& message) {
        if ((isOwn[command] = !isOwn[command])) bus->DelayedPublish(std::string_view(command), message);
    }

    std::map<std::string_view, bool> isOwn;
};

DESCRIBE(Echo,
    on<&T::Repeat<cmd_LiveBattle_Room>>(cmd_LiveBattle_Room),
    on<&T::Repeat<cmd_LiveBattle_Room_ShowQuestion>>(cmd_LiveBattle_Room_ShowQuestion),
    on<&T::Repeat<cmd_LiveBattle_Player_Answer>>(cmd_LiveBattle_Player_Answer),
    on<&T::Repeat<cmd_LiveBattle_Room_Rewards>>(cmd_LiveBattle_Room_Rewards),
    on<&T::Repeat<cmd_LiveBattle_Room_NextRound>>(cmd_LiveBattle_Room_NextRound))

TEST(LiveBattle, PushesThatComeTwiceOrEarlyOrForStrangersDoNoHarm) {
    Outside outside;
    LivePlayer sem(outside);
    const Ref<Bus> bus = sem.Get<Bus>();
    const auto echo = Make<Echo>();
    echo->bus = bus;
    bus->Register(*echo);

    sem.OpenLobby();
    sem.network->delay = 2;  // the room's state comes before the reply to the join
    sem.Press("room_tile");
    bus->Publish(cmd_LiveBattle_Room_ShowQuestion, Json{{"id", sem.Room().id}, {"current_question_index", 0}});
    sem.network->delay = 0;
    sem.Answer();
    bus->Publish(cmd_LiveBattle_Player_Delete, "gone");
    bus->Publish(cmd_LiveBattle_Player_Update, Json{{"id", "gone"}, {"points", 99}});
    bus->Publish(cmd_LiveBattle_Player_Answer, Json{{"id", "gone"}, {"is_correct", true}, {"delta_coins", 6}});
    sem.AnswerTheRest();
    sem.ExpectPaidOnce();
    sem.Pass(1);
    EXPECT_EQ(sem.Read("coinAmountText"), std::to_string(sem.Room().coins));
    sem.Answer();
    sem.Pass(3);
    EXPECT_FALSE(sem.Sees("room_screen.Coins")) << "the last round's rewards are over";
}

TEST(LiveBattle, AChildWhoJoinsOnAnotherDeviceIsSentOutOnThisOne) {
    Outside outside;
    LivePlayer sem(outside, {.language = "nl", .name = "sem", .password = "raket"});
    sem.Enter();
    const auto isJoin = [](const HttpRequest& request) { return request.url.ends_with("/join"); };
    HttpRequest join = *std::ranges::find_if(sem.network->sent, isJoin);
    join.body = "client_socket_id=tablet";
    sem.network->Send(join, [](const HttpReply&) {});

    sem.Await("generic_modal");
    sem.Look("live-kicked-out");
    sem.TapText("Spel sluiten");
    sem.Pass(15);
    EXPECT_TRUE(sem.Sees("rooms_list_screen"));
    EXPECT_FALSE(sem.IsWaiting());
}

}  // namespace
}  // namespace Kelmo::App::LiveBattle
