// A child taps at random through the whole app for an hour, while the network comes and goes, the server restarts and
// the app is killed. WANDER_SEEDS=100-140 ./test wander tries other children than the usual ones.
#include "engine/database/database.h"
#include "mission/session/quiz_session_manager.h"
#include "testing/child.h"

#include <gtest/gtest.h>
#include <malloc.h>

#include <deque>
#include <random>
#include <set>

namespace Kelmo {
namespace {

using namespace App::Mission;

constexpr int framesPerSecond = 5;
constexpr int minute = 60 * framesPerSecond;

const ChildOptions children[] = {{"nl", "noor", "kikker"},      {"de", "hugo", "rakete", true},
                                 {"pl", "kuba", "rakieta"},     {"nl", "fenna", "panda", true, true},
                                 {"de", "amina", "frosch"},     {"nl", "sem", "raket", false, true},
                                 {"nl", "finn", "vijver"},      {"pl", "lena", "latawiec"},
                                 {"de", "sofia", "silbe", true},   {"nl", "marit", "vuurtoren"}};

struct Footprint {  // on average
    double objects = 0;
    double bytes = 0;  // none under the sanitizers, which have a memory of their own
};

class Wanderer {
public:
    explicit Wanderer(unsigned seed) : chance(seed), options(children[seed % std::size(children)]) { StartApp(); }

    Footprint Wander(int frames, bool isAppKilled) {
        Footprint sum;
        int moves = 0;
        for (const long end = Frame() + frames; Frame() < end && !testing::Test::HasFailure();) {
            Misfortune(isAppKilled);
            Move();
            Wait(1 + static_cast<int>(chance() % 8));
            EXPECT_EQ(child->TakeErrors(), "") << "after tapping " << testing::PrintToString(lastTaps);
            sum.objects += RefTarget::alive;
            sum.bytes += static_cast<double>(mallinfo2().uordblks);
            ++moves;
        }
        return {sum.objects / moves, sum.bytes / moves};
    }

    void ExpectNothingLost() {
        StartApp();
        Wait(minute);
        Engine::Database server(outside.backend.Settings().data / "backend.db");
        for (const std::string& reason : rightAnswers)
            EXPECT_EQ(server.Run("SELECT 1 FROM payment WHERE reason = ?", {reason}).size(), 1u) << reason;
        if (child->page->isShown) child->RealApp::LogIn(options.name, options.password);
        Wait(minute);
        const auto account = server.Run("SELECT coins FROM account WHERE username = ?", {options.name});
        EXPECT_EQ(child->Coins(), account.at(0).Int("coins"));
    }

private:
    bool OnceIn(unsigned times) { return chance() % times == 0; }
    long Frame() const { return framesBefore + child->stage.clock.frame; }

    void StartApp() {
        if (child) framesBefore = Frame();
        child.reset();
        child.emplace(outside, options);
        child->frameRate = framesPerSecond;
        Wait(10);
    }

    void Wait(int frames) { child->Step(frames); }

    void Misfortune(bool isAppKilled) {
        if (OnceIn(child->network->gone ? 8 : 80)) child->network->gone = !child->network->gone;
        if (OnceIn(300)) {
            outside.backend.Stop();
            child->Step(10);
            outside.backend.Start();
        }
        if (isAppKilled && OnceIn(300)) StartApp();
    }

    void Move() {
        if (child->page->isShown) {
            child->network->gone = false;
            return child->RealApp::LogIn(options.name, options.password);
        }
        if (child->Sees("question_screens") && child->Question() && !OnceIn(3)) return KnowTheAnswer();
        if (OnceIn(40)) return child->Type(Key::Back);
        if (OnceIn(20)) return child->Type(std::to_string(chance() % 100));
        OnceIn(6) ? Swipe() : Tap();
    }

    // By chance alone, it would never come to the end of a mission.
    void KnowTheAnswer() {
        const Ref<PlayItem> question = child->Question();
        const Ref<QuizSessionManager> session = child->Get<QuizSessionManager>();
        const std::string& id = question->missionQuestionModel->question_id;
        if (question->context->answered || !child->CanTap("closeButton")) return Tap();
        if (session->answer_question->href.starts_with("/v3/sessions/"))
            rightAnswers.insert("answer/" + session->game_session_id + id.substr(id.rfind('/')));
        question->context->AnswerAndNext(true);
    }

    void Tap() {
        lastTaps.push_back(child->TapAnything());
        if (lastTaps.size() > 4) lastTaps.pop_front();
    }

    void Swipe() {
        const auto anywhere = [this] {
            std::uniform_real_distribution<float> share;
            return child->stage.Root().Bounds().PointAt({share(chance), share(chance)});
        };
        const Vec2 from = anywhere(), to = anywhere();
        child->stage.pointers.Press(0, from);
        for (const float way : {0.0f, 0.5f, 1.0f}) {
            child->stage.pointers.Move(0, from + (to - from) * way);
            Wait(1);
        }
        child->stage.pointers.Release(0, to);
    }

    std::mt19937 chance;
    const ChildOptions options;
    Outside outside;
    std::optional<Child> child;
    std::deque<std::string> lastTaps;
    long framesBefore = 0;               // of the app's earlier lives
    std::set<std::string> rightAnswers;  // as the server's wallet calls them
};

std::vector<unsigned> Seeds() {
    const char* const wanted = std::getenv("WANDER_SEEDS");
    unsigned first = 0, last = 0;
    if (!wanted || std::sscanf(wanted, "%u-%u", &first, &last) != 2) return {0, 8};  // 8 found an empty screen
    std::vector<unsigned> seeds(last + 1 - first);
    std::iota(seeds.begin(), seeds.end(), first);
    return seeds;
}

class WanderTest : public testing::TestWithParam<unsigned> {};

TEST_P(WanderTest, NothingIsLostAndNobodyStuck) {
    Wanderer wanderer(GetParam());
    wanderer.Wander(30 * minute, true);
    const Footprint early = wanderer.Wander(10 * minute, false);
    wanderer.Wander(10 * minute, false);
    const Footprint late = wanderer.Wander(10 * minute, false);
    EXPECT_LE(late.objects, 2 * early.objects) << "objects pile up while the app runs";
    EXPECT_LE(late.bytes, 1.4 * early.bytes) << "memory piles up while the app runs";
    wanderer.ExpectNothingLost();
}

INSTANTIATE_TEST_SUITE_P(Seed, WanderTest, testing::ValuesIn(Seeds()), testing::PrintToStringParamName());

}  // namespace
}  // namespace Kelmo
