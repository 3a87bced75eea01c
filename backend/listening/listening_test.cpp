#include "backend/listening/listening_test.h"

#include <numbers>
#include <random>

namespace Backend {
namespace {

using Engine::Samples;

struct ListeningTest : SpeakingChild {
    HttpReply Upload(const Samples& sound, const std::vector<std::string>& hints, const std::string& shownToken,
                     const std::string& question = "") {
        const Json params{{"preferred_answer", hints.empty() ? "" : hints.front()}, {"question", question}};
        return Await(BeginUpload(sound, {{"hints", hints}, {"params", params}}, shownToken));
    }
    Json Verdict(const Samples& sound, const std::vector<std::string>& hints, const std::string& question = "") {
        return Json::parse(Upload(sound, hints, token, question).body);
    }
};

// Words that are none of the rivals are taken for the nearest one, which now and then is the answer.
TEST_F(ListeningTest, RightAnswersAreTakenAndFewWrongOnes) {
    int asked = 0, wrong = 0;
    for (const char* level : {"english/speak-up/2", "english/speak-up/3"}) {
        headers = {};
        Start(level);
        for (const Json& question : session["questions"]) {
            EXPECT_EQ(question["stt"]["href"], backend.Address() + "/v3/listen");
            const std::vector<std::string> hints = question["stt"]["hints"];
            const std::string text = question["stt"]["params"].value("question", "");
            const Json verdict = Verdict(Spoken(hints.front()), hints, text);
            EXPECT_TRUE(verdict["is_correct"] && verdict["is_preferred_answer"]) << hints.front() << verdict;
            ++asked;
            wrong += Verdict(Spoken(asked % 2 ? "strawberry" : "yellow house"), hints)["is_correct"].get<bool>();
        }
    }
    EXPECT_LE(wrong, asked / 5);
}

TEST_F(ListeningTest, WhatIsNotClearlyAnotherWordIsNoMistake) {
    const char* const question = "One child, two …?";
    for (const auto& [said, answer, asked, isUnclear] :
         {std::tuple("butter", "butterfly", "", true), std::tuple("strawberry", "butterfly", "", false),
          std::tuple("strawberry", "xqzzy", "", true), std::tuple("child", "children", "", true),
          std::tuple("child", "children", question, false)}) {
        const Json verdict = Verdict(Spoken(said), {answer}, asked);
        EXPECT_EQ(verdict["all_responses"].empty(), isUnclear) << said << verdict;
        EXPECT_FALSE(verdict["is_correct"]) << said << verdict;
    }
}

TEST_F(ListeningTest, AWordMayBeSaidInSeveralWays) {
    Start("english/speak-up/2");
    for (const auto& [sound, word, rival] : {std::tuple("reed", "read", "weed"), std::tuple("winned", "wind", "wand")})
        EXPECT_EQ(Verdict(Spoken(sound), {word, rival})["interpreted_text"], word);
}

TEST_F(ListeningTest, WhoIsHeardWithMoreThanTheAnswerIsNotWrong) {
    Start("english/speak-up/2");
    const Samples word = Spoken("butterfly");
    const auto often = [&](int times) {
        Samples row{{word.format.rate, 1, word.format.count * times}, {}};
        while (times--) row.values.insert(row.values.end(), word.values.begin(), word.values.end());
        return row;
    };
    Samples withOthers = Spoken("Kom je naar beneden? We gaan zo eten, en daarna gaan we naar oma.", "nl");
    for (std::int16_t& value : withOthers.values) value /= 8;
    const auto afterASecond = withOthers.values.begin() + withOthers.format.rate;
    std::transform(word.values.begin(), word.values.end(), afterASecond, afterASecond, std::plus());

    for (const auto& [name, sound, isRight] :
         {std::tuple("said three times", often(3), true), std::tuple("others in the room", withOthers, true),
          std::tuple("a long story", Spoken("I do not know what this is, but I have seen it before"), false),
          std::tuple("too long to judge", often(15), false)}) {
        const Json verdict = Verdict(sound, {"butterfly"});
        EXPECT_EQ(verdict["is_correct"], isRight) << name << verdict;
        EXPECT_EQ(verdict["all_responses"].empty(), !isRight) << name << verdict;
    }
}

TEST_F(ListeningTest, SmallChildrenAreUnderstood) {
    Start("english/speak-up/2");
    for (const char* const words : {"butterfly", "The weather is lovely"}) {
        Samples sound = Spoken(words);
        sound.format.rate = sound.format.rate * 4 / 3;  // as from a mouth of three quarters the size
        EXPECT_TRUE(Verdict(sound, {words})["is_correct"]) << words;
    }
}

TEST_F(ListeningTest, SilenceAndNoiseAreNoAnswer) {
    std::minstd_rand chance;
    const auto hiss = [&](double) { return std::uniform_real_distribution(-1.0, 1.0)(chance); };
    const auto hum = [](double second) { return std::sin(2 * std::numbers::pi * 100 * second); };
    const std::pair<const char*, std::function<double(double)>> sounds[] = {
        {"silence", [](double) { return 0; }},
        {"hiss", hiss},
        {"hum", hum},
        {"a breath", [&](double second) { return second > 0.5 && second < 1.2 ? hiss(second) : 0; }},
        {"knocking", [&](double second) { return hiss(second) * std::exp(-60 * std::fmod(second, 0.4)); }}};
    for (const auto& [name, valueAt] : sounds) {
        Samples sound{{16000, 1, 32000}, {}};
        for (int i = 0; i < sound.format.count; ++i) sound.values.push_back(8000 * valueAt(i / 16000.0));
        EXPECT_EQ(Verdict(sound, {"sheep"})["all_responses"], Json::array()) << name;
    }
}

TEST_F(ListeningTest, StrangersAndNonsenseAreRefused) {
    const Samples sound = Spoken("butterfly");
    EXPECT_EQ(Upload(sound, {"butterfly"}, "unknown").code, 401);
    EXPECT_EQ(Upload(sound, {}, token).code, 400);
    EXPECT_EQ(Upload({{16000, 1, 16000 * 31}, std::vector<std::int16_t>(16000 * 31)}, {"a"}, token).code, 400);
    EXPECT_EQ(Ask("POST", "/v3/listen", "--").code, 401);
    EXPECT_EQ(Verdict(sound, {"<VOID>; public <x> = (", "xqzzy", "Butterfly!"})["interpreted_text"], "Butterfly!");

    backend.Settings().speechModel = "/nowhere";
    Restart();
    EXPECT_EQ(Upload(sound, {"butterfly"}, token).code, 500);
}

}  // namespace
}  // namespace Backend
