#include "backend/backend_test.h"
#include "backend/speech/speech.h"
#include "engine/files/files.h"

namespace Backend {
namespace {

TEST_F(PlayTest, EveryTextCanBeHeardInItsLanguage) {
    std::set<std::string> voices;
    for (const std::string level : {"sums/tafels/1", "english/hello/3"}) {
        Start(level);
        for (const Json& question : {session["questions"][0], session["questions"][1]}) {
            std::vector<std::string> sounds{question["audio_url"]};
            for (const Json& answer : question["answers"]) sounds.push_back(answer["audio_url"]);
            for (const std::string& sound : sounds) {
                const std::string path = sound.substr(backend.Address().size());
                voices.insert(path.substr(0, path.rfind('/')));
                const HttpReply reply = Ask("GET", path);
                EXPECT_TRUE(reply.body.starts_with("OggS")) << sound << ' ' << reply.code;
            }
        }
    }
    EXPECT_EQ(voices, (std::set<std::string>{"/speech/en", "/speech/nl"}));
    EXPECT_EQ(Ask("GET", "/speech/nl/unknown.ogg").code, 404);
}

Reply NameText(Visit& visit) {
    const std::string url = SpeechUrl(visit, "Een nieuw woord");
    return visit.form["fails"] == "1" ? Refuse(503, "unavailable", "Not now.") : Give({{"audio_url", url}});
}

TEST_F(PlayTest, ATextOfAVisitThatFailedIsHeardAfterTheNext) {
    backend.Add({.name = "news", .addresses = {{"GET", "/news", For::User, NameText}}});
    Restart();
    EXPECT_EQ(Ask("GET", "/news?fails=1").code, 503);
    const std::string sound = Get("/news")["audio_url"];
    EXPECT_EQ(Ask("GET", sound.substr(backend.Address().size())).code, 200);
}

struct SpeechTest : PlayTest {
    SpeechTest() {
        std::filesystem::remove(backend.Settings().data / "speech");  // nobody else speaks for this server
        Start("sums/tafels/1");
        for (const Json& question : session["questions"])
            sounds.push_back(std::string(question["audio_url"]).substr(backend.Address().size()));
    }

    void SpeakWith(const std::string& script) {
        const std::filesystem::path program = backend.Settings().data / "voice";
        Engine::WriteFile(program, "#!/bin/sh\necho >> " + starts.string() + "\n" + script);
        std::filesystem::permissions(program, std::filesystem::perms::owner_all);
        backend.Settings().speechProgram = program;
        Restart();
    }
    std::size_t CountStarts() const { return Engine::ReadFile(starts).value_or("").size(); }

    const std::filesystem::path starts = backend.Settings().data / "starts";
    std::vector<std::string> sounds;
};

TEST_F(SpeechTest, ATextIsSpokenOnceWhateverEndingIsAskedFor) {
    SpeakWith("exec espeak-ng \"$@\"");
    const std::string stem = sounds[0].substr(0, sounds[0].rfind('.'));
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Ask("GET", sounds[0]).code, 200);
    for (const char* ending : {"", ".", ".1", ".mp3", ".ogg.ogg"}) EXPECT_EQ(Ask("GET", stem + ending).code, 404);
    EXPECT_EQ(CountStarts(), 1u);
}

TEST_F(SpeechTest, ATextWhoseSoundAPowerCutHasEmptiedIsSpokenAnew) {
    EXPECT_EQ(Ask("GET", sounds[0]).code, 200);
    Engine::WriteFile(backend.Settings().data / sounds[0].substr(1), "");
    EXPECT_TRUE(Ask("GET", sounds[0]).body.starts_with("OggS"));
}

TEST_F(SpeechTest, VoicesThatHangHoldNobodyElseAndAreEnded) {
    EXPECT_EQ(Ask("GET", sounds[9]).code, 200);
    backend.Settings().slowWorkLimit = 4s;
    SpeakWith("exec sleep 1000");
    std::vector<Pending> hanging;
    for (int i = 0; i < 5; ++i) hanging.push_back(Begin("GET", sounds[i]));
    while (CountStarts() < 4 && !*hanging[0]) {
        http->Wait(0.01f);
        http->Deliver();
    }

    LogIn("sem", "raket");
    EXPECT_EQ(Ask("GET", "/v3/home").code, 200);
    EXPECT_EQ(Ask("GET", sounds[9]).code, 200) << "which was spoken before";
    for (const Pending& pending : hanging) EXPECT_FALSE(*pending);
    for (const Pending& pending : hanging) EXPECT_EQ(Await(pending).code, 503);
}

}  // namespace
}  // namespace Backend
