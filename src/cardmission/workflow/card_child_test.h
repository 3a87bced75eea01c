// A child at a card mission of the real app. Shared by tests and measurements.
#pragma once

#include "cardmission/board/card_mission_screen.h"
#include "cardmission/rules/quiz_card_session_model.h"
#include "core/signals/content_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/minigames/mini_game_signals.h"
#include "testing/child.h"

namespace Kelmo::App::CardMission {

class CardChild : public Child {
public:
    CardChild(Outside& outside, const ChildOptions& options = {"nl", "sem", "raket"}) : Child(outside, options) {}

    void Wait(float seconds) { Step(int(seconds * frameRate)); }
    void WaitFor(const std::string& path) {
        Until([&] { return Sees(path); }, 30 * frameRate);
    }
    void TapWhenThere(const std::string& path) {
        Approach(path);
        Tap(path);
    }

    void Open(const std::string& deck) {
        const auto tile = Make<MissionTrainerModel>();
        tile->href = "/v3/card-missions/" + deck;
        Get<Bus>()->Publish(ContentSignals::cmd_content_root_card_mission_tapped, tile);
        Until([this] { return Sees("card_mission_screen") || Sees("card_onboarding_screen"); }, 300);
        Wait(2.5f);
    }

    void ListenToGuideUntil(const std::string& screen) {
        for (int steps = 0; steps < 10 && !Sees(screen); ++steps) {
            if (CanTap("ActionButton")) Tap("ActionButton");
            Wait(1.6f);
        }
    }

    int MeetGuide() {
        ListenToGuideUntil(player);
        const int answers = AnswerAll(true);
        Wait(1);
        ListenToGuideUntil("card_mission_screen");
        Wait(2);
        return answers;
    }

    // ---- The board

    std::vector<Ref<CardProxy>> Slots() { return Find("card_mission_screen")->GetAllBelow<CardProxy>(); }

    std::string Board() {
        std::string types;
        for (const Ref<CardProxy>& slot : Slots()) types += slot->currentCard->Model()->card_type + " ";
        return types + Find("Points")->GetBelow<Text>()->text;
    }

    Ref<CardProxy> SlotWith(std::string_view type) {
        for (const Ref<CardProxy>& slot : Slots())
            if (slot->currentCard->Model()->card_type == type) return slot;
        throw std::runtime_error("no " + std::string(type) + " lies on the board: " + Board());
    }

    void TapCard(std::string_view type) {
        const Ref<CardProxy> slot = SlotWith(type);
        Find("card_mission_screen")->Get<CardMissionScreen>()->ScrollTo(int(slot->node->Order()));
        Step(5);
        Tap(slot->currentCard->CardRect());
    }

    void WaitForNextCard(const Ref<CardProxy>& slot) {
        const Ref<BaseCardModel> played = slot->currentCard->Model();
        Until([&] { return slot->currentCard->Model() != played; }, 40 * frameRate);
        Wait(slot->currentCard->Model()->IsBoss() ? 4 : 1);
    }

    int PlayCard(std::string_view type) {
        const Ref<CardProxy> slot = SlotWith(type);
        TapCard(type);
        const int answers = slot->currentCard->Model()->IsChance() ? 0 : AnswerAll(true);
        WaitForNextCard(slot);
        return answers;
    }

    // Always the card that is worth most.
    void PlayUntilBoss() {
        const auto worth = [](const Ref<CardProxy>& slot) {
            const Ref<BaseCardModel> card = slot->currentCard->Model();
            return card->IsRunner() ? -1 : card->IsOneShotProgress() ? 20 : card->bonus_coins;
        };
        while (!Sees("boss_card")) PlayCard(std::ranges::max(Slots(), {}, worth)->currentCard->Model()->card_type);
    }

    // Into the first thing that stands in the way.
    void RunWithoutSteering() {
        Get<Bus>()->Publish(SignalsThreeWayQ::cmd_Setter_Boarding_State, false);  // hints would wait for a swipe
        Until([this] { return Find("continueContainer")->position.y == 200; }, 120 * frameRate);
    }

    // ---- Questions

    bool IsAsked() {
        const Ref<MissionPlaylist> playlist = Get<QuizCardSessionModel>()->missionPlaylist;
        return Sees(player) && !playlist->IsEnd() && !Find("blocker")->Get<Graphic>()->catchesTouches &&
               !Get<ScreenHUD>()->IsInTransaction();
    }

    // False when no question comes any more.
    bool AnswerOne(bool isRight) {
        Until([this] {
            Get<Bus>()->Publish(MissionSignals::cmd_did_you_know_next);  // saves the pause
            return IsAsked() || !Sees(player);
        }, 30 * frameRate);
        if (!IsAsked()) return false;
        Step(5);
        if (!IsAsked()) return false;
        Get<QuizCardSessionModel>()->missionPlaylist->currentItem()->context->AnswerAndNext(isRight);
        return true;
    }

    int AnswerAll(bool isRight) {
        WaitFor(player);
        int answers = 0;
        while (answers < 30 && AnswerOne(isRight)) ++answers;
        return answers;
    }

    static constexpr const char* player = "quiz_card_player_screen";
};

}  // namespace Kelmo::App::CardMission
