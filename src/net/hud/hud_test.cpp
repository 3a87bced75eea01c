#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct HudTest : testing::Test {
    void Send(const std::string& path, bool background = false) {
        const auto request = Make<JsonRequest>();
        request->url = app.backend.Address() + path;
        request->background = background;
        request->onComplete = [this, path](const Ref<JsonRequest>&, int, Json&) {
            said += path + " ";
            return true;
        };
        hud->Execute(request);
    }
    auto Say(const std::string& text) {
        return [this, text] { said += text + " "; };
    }

    OnlineApp app;
    const Ref<ScreenHUD> hud = app.graph.Get<ScreenHUD>();
    const Ref<SpinnerModel> spinner = app.graph.Get<SpinnerModel>();
    std::string said;
};

TEST_F(HudTest, CallbacksWaitUntilTheLastReasonForTheSpinnerHasGone) {
    hud->BeginTransaction("txn://one").OnAbort(Say("abort"));
    hud->BeginTransaction("txn://two");
    hud->EndTransaction(Say("one"), {"txn://one"});
    EXPECT_TRUE(app.hud->isSpinning);
    EXPECT_EQ(said, "");
    hud->EndTransaction(Say("two"), {"txn://two"});
    EXPECT_FALSE(app.hud->isSpinning);
    EXPECT_EQ(said, "two one ");
    app.hud->Abort();
    EXPECT_EQ(said, "two one ") << "there is nothing left to abort";

    hud->EndTransaction(Say("late"), {"txn://one"});
    EXPECT_EQ(said, "two one ");
    hud->BeginTransaction("txn://three").EndTransaction({"txn://three"});
    EXPECT_EQ(said, "two one late ");
}

TEST_F(HudTest, AKeyIsOpenOnlyOnce) {
    hud->BeginTransaction("txn://one").BeginTransaction("txn://one").BeginTransaction("txn://one", true);
    EXPECT_EQ(app.TakeErrors(), "Transaction '\"txn://one\"' is already running. Nesting is not possible.\n");
    hud->BeginTransaction("no-scheme").BeginTransaction("");
    EXPECT_EQ(hud->GetRunningTransactionList(), "no-scheme txn://one ");
    hud->EndTransactionIfContains("txn://two");
    hud->EndTransaction({"txn://one", "no-scheme"});
    EXPECT_FALSE(hud->IsInTransaction());
}

TEST_F(HudTest, ATransactionOutlastsItsTimeout) {
    hud->BeginTransaction("txn://short", false, 1, Say("short"));
    hud->BeginTransaction("txn://long", false, 2, Say("long"));
    hud->EndTransaction({"txn://short"});
    app.Step(3 * 60);
    EXPECT_EQ(said, "long ");
    EXPECT_TRUE(hud->HasRunningTransaction("txn://long"));
}

TEST_F(HudTest, OneDialogForAllThatFailsAndRetrySendsItAgain) {
    app.network->gone = true;
    Send("/v3/init", true);
    Send("/v3/init?two");
    Send("/v3/init?two");  // refused while the other one is under way
    const auto requests = app.graph.Get<ScreenHUD_RequestManager>();
    requests->BeforeRetry.Add(*requests, Say("again:"));
    requests->Completed.Add(*requests, Say("complete"));
    app.Step(10 * 60);
    EXPECT_EQ(app.hud->errors, std::vector{0});
    EXPECT_TRUE(app.hud->isSpinning);

    app.network->gone = false;
    app.hud->Retry();
    EXPECT_EQ(spinner->TransactionCount(), 2) << "now the user waits for both";
    app.Until([&] { return !app.hud->isSpinning; }, 10);
    EXPECT_EQ(said, "again: /v3/init /v3/init?two complete ");
    EXPECT_EQ(app.hud->errors.size(), 1u);
}

TEST_F(HudTest, WhoeverAnswersInPlaceOfTheServerIsNoConnection) {
    const auto request = Make<JsonRequest>();
    request->url = app.backend.Address() + "/v3/init";
    request->onComplete = [](const Ref<JsonRequest>&, int, Json& reply) { return reply.contains("type"); };
    app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = "<title>Your hotel</title>"});
    hud->Execute(request);
    app.Until([&] { return !app.hud->errors.empty(); }, 60);
    EXPECT_EQ(app.hud->errors, std::vector{0});
}

TEST_F(HudTest, AbortEndsWhatIsParkedAndWhatIsUnderWay) {
    app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 500});
    hud->BeginTransaction("txn://one").OnAbort(Say("abort"));
    Send("/v3/init");
    app.Step(2);
    EXPECT_EQ(app.hud->errors, std::vector{500});
    app.network->delay = 1;
    Send("/v3/init?late");
    app.hud->Abort();
    EXPECT_FALSE(hud->IsInTransaction());
    app.hud->Retry();
    app.Step(2 * 60);
    EXPECT_EQ(said, "abort ");

    Send("/v3/init");
    app.Until([&] { return said.ends_with("/v3/init "); }, 2 * 60);
}

TEST_F(HudTest, WhatWasSentBeforeTheUserGaveUpFailsInSilence) {
    app.network->gone = true;
    Send("/v3/init", true);
    app.hud->Abort();
    app.Step(10 * 60);
    EXPECT_TRUE(app.hud->errors.empty());
    Send("/v3/init", true);
    app.Step(10 * 60);
    EXPECT_EQ(app.hud->errors.size(), 1u);
}

TEST_F(HudTest, TheSpinnerCountsWholeSecondsAndItsReturns) {
    for (const auto& [frames, seconds] : {std::pair(150, 2), {210, 4}, {0, 0}}) {
        spinner->Begin("x");
        app.Step(frames);
        EXPECT_EQ(spinner->TransactionDuration(), seconds) << "half to even";
        spinner->End("x");
    }
    EXPECT_EQ(spinner->GetUniqueTransactionsAndReset(), 2);
}

}  // namespace
}  // namespace Kelmo
