#include "backend/backend_test.h"
#include "backend/speech/voice.h"
#include "engine/crypto/crypto.h"
#include "engine/http/multipart_form.h"
#include "questions/speech/mu_law.h"

#include <numbers>
#include <random>

namespace Backend {
namespace {

using Engine::Samples;

struct ListeningTest : PlayTest {
    Samples Spoken(const std::string& words) {
        const Deadline patience(std::chrono::steady_clock::now() + 60s, {});
        const auto keptAt = backend.Settings().data / "speech/en-us" / words;
        const auto file = Speak({"espeak-ng", "en-us", words}, keptAt, patience);
        return Engine::Decode(std::string_view(file.value()));
    }
    HttpReply Upload(const Samples& sound, const std::vector<std::string>& hints, const std::string& shownToken) {
        Engine::MultipartForm form;
        form.AddText("encoding", "MULAW");
        form.AddText("sample_rate_hertz", "16000");
        const auto clip = Engine::Make<Engine::AudioClip>("", sound);
        form.AddText("audio", Engine::ToBase64(Kelmo::MuLaw::ConvertToByteArray(*clip)));
        for (const std::string& hint : hints) form.AddText("hints[]", hint);
        form.AddText("preferred_answer", hints.empty() ? "" : hints.front());
        form.AddText("token", shownToken);
        headers["Content-Type"] = form.ContentType();
        return Ask("POST", "/v3/listen", form.Body());
    }
    Json Verdict(const Samples& sound, const std::vector<std::string>& hints) {
        return Json::parse(Upload(sound, hints, token).body);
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
            const Json verdict = Verdict(Spoken(hints.front()), hints);
            EXPECT_TRUE(verdict["is_correct"] && verdict["is_preferred_answer"]) << hints.front() << verdict;
            ++asked;
            wrong += Verdict(Spoken(asked % 2 ? "strawberry" : "yellow house"), hints)["is_correct"].get<bool>();
        }
    }
    EXPECT_LE(wrong, asked / 5);
}

TEST_F(ListeningTest, AWordMayBeSaidInSeveralWays) {
    Start("english/speak-up/2");
    for (const auto& [sound, word, rival] : {std::tuple("reed", "read", "weed"), std::tuple("winned", "wind", "wand")})
        EXPECT_EQ(Verdict(Spoken(sound), {word, rival})["interpreted_text"], word);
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
