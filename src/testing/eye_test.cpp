#include "testing/eye.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/pointer.h"
#include "testing/child.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class EyeTile : public Component, public ClickHandler {
    DESCRIBED
    void OnClick(Pointer&) override {}
};
DESCRIBE(EyeTile)

// ---- What was found by hand, on small screens of their own

struct Sight {
    const char* name;
    const char* complaint;  // how it begins; nothing where all is well
    const char* screen;
};

constexpr Sight sights[] = {
    {"WordsOnACard", "", R"(
    card: size=800,300
        Picture color=FFFFFF
        EyeTile
        name: anchors=fill
            Text text="Elephant" font=Baloo-Bold size=90 color=002B33)"},
    {"WhiteWordsOnWhite", "pale: test.bubble.word", R"(
    bubble: size=800,300
        Picture color=FFFFFF
        word: anchors=fill
            Text text="Elephant" font=Baloo-Bold size=90 color=F4FFFF)"},
    {"KelmoOnAnAnswer", "covered: test.answers.answer: ", R"(
    answers: size=800,300
        answer: anchors=fill
            Picture color=FFFFFF
            EyeTile
    kelmo: size=300 position=350,0
        Picture sprite=kelmo/hello)"},
    {"AFactOverAnAnswer", "lost: test.answer.word: ", R"(
    answer: size=800,300
        Picture color=FFFFFF
        EyeTile
        word: anchors=fill
            Text text="Elephant" font=Baloo-Bold size=90 color=002B33
    fact: size=800,300 position=400,0
        Picture color=FFC73B)"},
    {"ATitleCutInHalf", "lost: test.header.title: ", R"(
    header: size=800,100
        RectMask
        title: size=800,100 position=0,50
            Text text="Elephant" font=Baloo-Bold size=90)"},
    {"ALabelOverAName", "overlap: test.label", R"(
    name: size=800,100
        Text text="Elephant" font=Baloo-Bold size=90
    label: size=800,100 position=10,10
        Text text="Giraffes" font=Baloo-Bold size=90 color=FFD23F)"},
    {"AWordThatStandsTwice", "twice: test.written", R"(
    typed: size=800,100
        Text text="boom" font=Baloo-Bold size=90
    written: size=800,100
        Text text="boom" font=Baloo-Bold size=90 alignment=Left)"},
    {"AKeyWithNothingOnIt", "blank: test.key", R"(
    key: the_button size=300,200)"},
    {"ALastRowOutOfSight", "edge: test.cards.card: 0 % of it are in sight", R"(
    cards: size=400
        card: size=300
            Picture color=FFFFFF
            EyeTile
        card: size=300 position=0,-1200
            Picture color=FFFFFF
            EyeTile)"},
};

class EyeSees : public testing::TestWithParam<Sight> {};

TEST_P(EyeSees, It) {
    TestApp app;
    app.OpenText(std::string("test: anchors=fill\n    Picture color=0083AC") + GetParam().screen);
    const std::string complaints = Eye(app.stage).Complaints();
    EXPECT_EQ(complaints.substr(0, std::strlen(GetParam().complaint)), GetParam().complaint) << complaints;
    EXPECT_EQ(complaints.empty(), !*GetParam().complaint) << complaints;
}

INSTANTIATE_TEST_SUITE_P(All, EyeSees, testing::ValuesIn(sights), [](const auto& one) { return one.param.name; });

// ---- Questions, in windows that are turned while somebody answers

Json Ask(const char* type, const char* display, const char* words, std::vector<Json> answers, Json more = {}) {
    more.update({{"question_type", type}, {"display_type", display}, {"question", words}, {"answers", answers},
                 {"can_display_question_text", true}, {"layout_v2", std::string_view(type) == "select"}});
    return more;
}

Json Pair(int id, const char* one, const char* other) {
    return {{"pair_id", id}, {"first_media", {{"text", one}}}, {"second_media", {{"text", other}}}};
}

struct Question {
    Json data;
    std::function<void(QuestionApp&)> answer;
};

std::vector<Question> Questions() {
    const Json right = {{"answer", "een schommelstoel"}, {"is_correct", true}};
    const std::vector<Json> answers = {{{"answer", "een vliegtuig"}}, {{"answer", "een verrekijker"}}, right,
                                       {{"answer", "een paardenstal"}}};
    const Json pairs = {{"matching_pairs", {Pair(0, "koe", "melk"), Pair(1, "kip", "ei"), Pair(2, "geit", "kaas"),
                                            Pair(3, "bij", "was")}}};
    const auto tap = [](const char* text) { return [text](QuestionApp& app) { app.TapText(text); }; };
    const auto type = [](const char* text) { return [text](QuestionApp& app) { app.Type(text); }; };
    return {{Ask("select", "standard", "Waarin zit oma graag?", answers), tap("een vliegtuig")},
            {Ask("multiselect", "standard", "Waarin zit oma graag?", answers), tap("een vliegtuig")},
            {Ask("open", "standard", "Waarin zit oma graag?", {right}), type("een schommelstoel")},
            {Ask("dictation", "standard", "", {{{"answer", "schommelstoel"}, {"is_correct", true}}}), type("schommel")},
            {Ask("memory", "memory", "Wat hoort bij elkaar?", {}, pairs), [](QuestionApp&) {}},
            {Ask("memory", "connect_dots", "Wat hoort bij elkaar?", {}, pairs), [](QuestionApp&) {}}};
}

class EyeOnQuestions : public testing::TestWithParam<std::pair<Vec2, Vec2>> {};

TEST_P(EyeOnQuestions, FindsNothing) {
    const auto& [before, after] = GetParam();
    QuestionApp app(before);
    app.frameRate = 5;
    app.graph.Get<Preferences>()->Set("connect_the_dots_onboarding", std::string("done"));
    const auto look = [&](const Json& question, const char* moment) {
        app.Step(10);
        const Eye eye(app.stage);
        EXPECT_EQ(eye.Complaints(), "") << question["question_type"] << " " << moment;
    };
    for (const auto& [data, answer] : Questions()) {
        app.stage.screen.pixels = app.stage.screen.reference = before;
        app.Show(data);
        look(data, "at first");
        answer(app);
        look(data, "after the answer");
        app.stage.screen.pixels = app.stage.screen.reference = after;
        look(data, "after the turn");
    }
}

INSTANTIATE_TEST_SUITE_P(All, EyeOnQuestions,
                         testing::Values(std::pair(Vec2{1080, 1920}, Vec2{2560, 1440}),
                                         std::pair(Vec2{2560, 1440}, Vec2{1080, 1920}),
                                         std::pair(Vec2{1920, 2560}, Vec2{2560, 1920}),
                                         std::pair(Vec2{3415, 1920}, Vec2{1920, 2160})));

// ---- Missions with films, games and spoken questions, in windows that are turned

struct Player {
    ChildOptions child;
    std::vector<const char*> levels;
};

const Player players[] = {
    {{"nl", "sem", "raket"}, {"clock/klokkenfilm/1", "animals/beestenboel/1"}},                        // a film, wires
    {{"de", "hugo", "rakete", true}, {"animals/tierisch-was-los/3", "spelling/woerter-jahrmarkt/3"}},  // a voice, discs
    {{"pl", "kuba", "rakieta", false, false, true}, {"reading/kelmo-opowiada/1", "english/english-funfair/1"}}};

class EyeOnMissions : public testing::TestWithParam<Player> {
protected:
    void LookBothWays(const std::string& moment) {
        for (const char* way : {"", "-turned"}) {
            child.Step(child.frameRate);
            child.Look(moment + way);
            child.Turn();
        }
    }

    void Leave() {  // also from below an explanation
        child.Get<Bus>()->Publish(MissionSignals::cmd_mission_aborted);
        child.Until([&] { return !child.Sees("mission_workflow"); }, 300);
    }

    Outside outside;
    Child child{outside, GetParam().child};
};

TEST_P(EyeOnMissions, FindsNothing) {
    child.LogIn();
    for (int number = 0; const char* level : GetParam().levels) {
        SCOPED_TRACE(level);
        const std::string name = FormatText("mission-{0}-", ++number);
        child.AskFor(level);
        child.AwaitQuestion();
        LookBothWays(name + "asked");
        if (!child.Sees("speech_screen")) {  // whose button goes only when it has heard a voice
            child.KnowTheAnswer(false);
            LookBothWays(name + "explained");
        }
        Leave();
    }
}

INSTANTIATE_TEST_SUITE_P(All, EyeOnMissions, testing::ValuesIn(players),
                         [](const auto& player) { return player.param.child.name; });

}  // namespace
}  // namespace Kelmo
