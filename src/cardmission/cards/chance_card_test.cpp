/*
 * Runs a chance card's reel inside the whole app for four cards and checks that it halts with the
 * card's own view in the window. CardProxy gets the model first, then CardClicked sets the reel
 * going, and stepping the app lets it run out.
 */
#include "cardmission/cards/card_proxy.h"
#include "cardmission/cards/chance_card.h"
#include "cardmission/workflow/card_mission_workflow.h"
#include "testing/real_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::CardMission {

// Also where the server sends a reel of its own, with a card on it that has no view.
TEST(ChanceCards, StopWithTheirOwnCardInTheWindow) {
    struct Case {
        const char *card, *view;
        // How many entries the reel moves on in its last turn. It goes from entry 0 to the last
        // one and on downwards, so in the last case, where the card is the last entry, one step
        // reaches it.
        int slotWinner;
    };
    const Case cases[] = {
        {R"({"card_type": "money_card", "bonus_coins": 7})", "coinCard", 8},
        {R"({"card_type": "nasty_card", "nasty_boss_code": "unknown"})", "monsterCard", 9},
        {R"({"card_type": "runner_card"})", "runnerCard", 7},
        {R"({"card_type": "money_card", "bonus_coins": 7, "reelModels": [{"card_type": "nasty_card"},
             {"card_type": "timed"}, {"card_type": "runner_card"}, {"card_type": "money_card"}]})", "coinCard", 1}};
    Outside outside;
    RealApp app(outside, {.hasWebPage = false});
    app.Until([&] { return app.Sees("boss_module"); }, 300);
    app.Step(30);
    app.stage.Root().GetBelow<CardMissionWorkflow>()->SetEnabled(false);  // nobody is to play the card
    for (const Case& each : cases) {
        SCOPED_TRACE(each.card);
        const auto card = Make<BaseCardModel>();
        Fill(*card, Json::parse(each.card));
        const Ref<Node> slot = app.stage.templates.Instantiate("card_slot", app.stage.Root());
        slot->Get<CardProxy>()->ApplyModel(card);
        slot->GetBelow<ChanceCard>()->CardClicked();
        // Must outlast the reel's delay and turning, or the position below would be read while it
        // still moves.
        app.Step(180);
        EXPECT_EQ(slot->GetBelow<Reel>()->SlotWinner, each.slotWinner);
        EXPECT_NEAR(slot->Find(each.view)->Parent()->position.y, 0, 1);
        if (card->IsCoin()) EXPECT_EQ(slot->Find("amount")->Get<Text>()->text, "7");
        slot->DestroyNow();
    }
}

}  // namespace Kelmo::App::CardMission
