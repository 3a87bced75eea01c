#include "backend/speech/speech.h"

#include "backend/server/secrets.h"
#include "backend/speech/voice.h"

#include <set>

namespace Backend {

namespace {

constexpr std::string_view ending = ".ogg";

// Calmly, and with the one of the program's throats that is understood best. Whoever changes this raises the number:
// then all is spoken and fetched anew, though the server and the devices have kept the old sounds.
constexpr int manner = 2, wordsAMinute = 125;
constexpr const char* throat = "+f2";

// Where the program has its voices. For one that it must find by its name, it looks through 300 files each time.
const std::map<std::string, std::string> voiceFiles = {
    {"de", "gmw/de"}, {"en", "gmw/en"}, {"nl", "gmw/nl"}, {"pl", "zlw/pl"}};

std::string VoiceOf(const std::string& language) {
    const auto file = voiceFiles.find(language);
    return (file == voiceFiles.end() ? language : file->second) + throat;
}

// Every page names the same texts. Each is stored once, after its visit: a disk that is full takes away the voice, and
// not the page.
struct Texts {
    struct Text {
        std::string voice, text;
    };
    std::map<std::string, Text> unstored;  // by their names
    std::set<std::string> stored;

    // All at once. What cannot be stored is named again by the next page.
    void Store(Engine::Database& database) {
        const std::map<std::string, Text> texts = std::exchange(unstored, {});
        if (texts.empty()) return;
        database.Transact([&] {
            for (const auto& [name, text] : texts)
                database.Run("INSERT OR IGNORE INTO speech VALUES (?, ?, ?)", {name, text.voice, text.text});
        });
        for (const auto& [name, text] : texts) stored.insert(name);
    }
};

// A text has one name in each voice and manner.
std::string NameOf(Visit& visit, const std::string& voice, const std::string& text) {
    const std::string name = Digest(std::to_string(manner) + voice + text);
    Texts& texts = visit.Memory<Texts>();
    if (texts.stored.contains(name)) return name;
    texts.unstored.try_emplace(name, voice, text);
    visit.OnCommit([&texts, &database = visit.database] {
        try {
            texts.Store(database);
        } catch (const Engine::DatabaseError&) {  // a page without a voice is better than none
        }
    });
    return name;
}

Reply GiveSound(Visit&, const std::optional<std::string>& sound) {
    return sound ? Reply{.type = "audio/ogg", .body = *sound} : Refuse(503, "no_voice", "This cannot be said now.");
}

Reply Speech(Visit& visit) {
    const std::string &voice = visit.names[0], &file = visit.names[1];
    const std::string name = file.ends_with(ending) ? file.substr(0, file.size() - ending.size()) : "";
    const auto rows = visit.database.Run("SELECT text FROM speech WHERE name = ? AND voice = ?", {name, voice});
    if (rows.empty()) return Refuse(404, "not_found", "Nobody was to say this.");
    const std::filesystem::path keptAt = visit.settings.data / "speech" / voice / file;
    if (const auto sound = KeptSound(keptAt)) return GiveSound(visit, sound);
    const Utterance utterance{visit.settings.speechProgram, VoiceOf(voice), rows.front().Text("text"), wordsAMinute};
    return Slowly([=](const Deadline& deadline) { return Speak(utterance, keptAt, deadline); }, GiveSound);
}

}  // namespace

std::string SpeechUrl(Visit& visit, std::string text, const std::string& voice) {
    const School& school = *visit.school;
    const std::string& speaker = voice.empty() ? school.voice : voice;
    if (speaker == school.voice)
        for (const auto& [sign, word] : school.spoken.items())
            for (std::size_t at; (at = text.find(sign)) != text.npos;)
                text.replace(at, sign.size(), word.get_ref<const std::string&>());
    return visit.request.address + "/speech/" + speaker + "/" + NameOf(visit, speaker, text) + std::string(ending);
}

Feature SpeechFeature() {
    return {.name = "speech",
            .steps = {"CREATE TABLE IF NOT EXISTS speech (name TEXT PRIMARY KEY, voice TEXT, text TEXT)"},
            .addresses = {{"GET", "/speech/*/*", For::Anybody, Speech}}};
}

}  // namespace Backend
