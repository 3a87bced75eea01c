// For tests: a child, or its parent, in splash battles.
#pragma once

#include "battle/parts/test_battler.h"
#include "battle/splash/data/splash_battle_api.h"

namespace Kelmo::App::SplashBattle {

struct SplashPlayer : Battler {
    using Battler::Battler;

    void OpenList() {
        OpenFromHome("splash_tile");
        Await("battle_row");
    }
    void TapRow(const std::string& opponent) {
        const auto isReached = [&] {
            for (const Ref<Text>& text : stage.Root().GetAllBelow<Text>())
                if (text->text == opponent && CanTap(*text->node)) return true;
            return stage.pointers.Scroll(0, {}, {0, -1}), false;
        };
        Await(isReached);
        Pass(1);
        TapText(opponent);
        Await("battle_confirm_popup");
        Pass(1);
    }
    void Confirm() {
        Press("battle_confirm_popup.modal_button");
        Await([this] { return Sees("splash_battle_player") && !IsWaiting(); });
    }
    // A plus for each right answer.
    void Play(std::string_view answers) {
        for (const char answer : answers) {
            const int before = State().your_answer_stats->AnsweredCount();
            Choose(playlistName, answer == '+');
            Await([&] { return State().your_answer_stats->AnsweredCount() > before; });
            Pass(2.2f);
        }
    }
    void ThrowBalloons() {
        Await([this] {
            if (Sees("battle_end_screen.hint")) Tap("battle_end_screen");
            return Sees("nextModal");
        });
        Pass(1);
    }

    SplashBattleState& State() { return *Get<SplashBattleState>(); }
    std::vector<Ref<BattleItemModel>> Listed(std::string_view status) {
        return Get<StudentSplashBattlesModel>()->statusList(status);
    }
};

}  // namespace Kelmo::App::SplashBattle
