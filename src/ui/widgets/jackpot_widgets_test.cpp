#include "testing/test_app.h"
#include "ui/widgets/jackpot_widgets.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(JackpotWidgets, CoinsAreCountedInAsTheyArriveAndDownInTenSteps) {
    TestApp app;
    const Ref<Node> pot = app.OpenText(R"(
pot:
    ParticleSucker pSys=coins attraction=6
    CoinAmountText
    particlehelper Parsnip=coins Parsnipamount=7
    coins: position=0,400
        ParticleSystem sprite=icons/coin lifetime=5 speed=0 gravity=0
    txtCoinAmount:
        Text
)");
    pot->Get<particlehelper>()->Kickparticles();
    app.Step(28);
    EXPECT_EQ(pot->Get<ParticleSucker>()->counter, 0);
    app.Step(10);
    EXPECT_EQ(pot->Get<ParticleSucker>()->counter, 7);

    pot->Get<CoinAmountText>()->SetCoinText(50);
    pot->Get<CoinAmountText>()->Reset();
    std::string shown;
    for (int step = 0; step < 10; ++step, app.Step(19)) shown += app.Find("txtCoinAmount")->Get<Text>()->text + " ";
    EXPECT_EQ(shown, "45 39 34 29 24 19 14 9 4 0 ");
}

}  // namespace
}  // namespace Kelmo
