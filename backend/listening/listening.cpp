#include "backend/listening/listening.h"

#include "backend/accounts/keys.h"
#include "backend/listening/recogniser.h"
#include "backend/listening/voice_activity.h"
#include "backend/missions/questions.h"
#include "engine/crypto/crypto.h"
#include "engine/http/multipart_form.h"

#include <set>

namespace Backend {

namespace {

constexpr const char* address = "/v3/listen";
constexpr std::size_t mostHints = 20, longestHint = 200, longestQuestion = 400;
constexpr std::size_t longestRecording = 30 * samplesPerSecond;

bool IsSpoken(const Json& question) { return question.value("question_type", "").ends_with("speech"); }

void AddUpload(Visit& visit, const QuestionMade& made) {
    if (!IsSpoken(made.question)) return;
    Json hints = Json::array();
    const bool isOpen = made.question["question_type"] == "open_speech";
    Json params{{"is_open_speech_question", isOpen}};
    if (isOpen) params["question"] = made.question.value("question", "");
    for (const Json& answer : made.question["answers"]) {
        hints.push_back(answer["answer"]);
        if (answer.value("is_preferred", false)) params["preferred_answer"] = answer["answer"];
    }
    made.question["stt"] = {{"href", visit.request.address + address}, {"params", params}, {"hints", hints}};
}

// ---- What else a child may have said

std::vector<std::string> SpokenAnswersOf(const School& school) {
    std::set<std::string> phrases;
    for (const Subject& subject : school.subjects)
        for (const Mission& mission : subject.missions)
            for (const Level& level : mission.levels)
                for (const Json& question : level.questions)
                    if (IsSpoken(question))
                        phrases.insert(question.at("answers").at(0).at("answer").get<std::string>());
    return {phrases.begin(), phrases.end()};
}

// ---- The recording

std::int16_t FromMuLaw(unsigned char byte) {
    constexpr int bias = 132;
    const int bits = ~byte, magnitude = ((((bits & 0x0F) << 3) + bias) << (bits >> 4 & 7)) - bias;
    return static_cast<std::int16_t>(bits & 0x80 ? -magnitude : magnitude);
}

// Nothing unless it is a WAV file as the app writes them.
std::optional<std::vector<std::int16_t>> RecordingOf(const Engine::FormFields& form) {
    constexpr std::size_t headerSize = 58;
    const std::string file = Engine::FromBase64(form.First("audio")).value_or("");
    const bool isKnown = form.First("encoding") == "MULAW" && file.starts_with("RIFF") &&
                         form.First("sample_rate_hertz") == std::to_string(samplesPerSecond);
    if (!isKnown || file.size() < headerSize || file.size() > headerSize + longestRecording) return std::nullopt;
    std::vector<std::int16_t> samples(file.size() - headerSize);
    std::ranges::transform(file.begin() + headerSize, file.end(), samples.begin(), FromMuLaw);
    return samples;
}

Json VerdictOn(const std::optional<Recognised>& heard, const std::vector<std::string>& hints, const std::string& best) {
    if (!heard) return {{"all_responses", Json::array()}, {"interpreted_text", ""}, {"is_correct", false}};
    return {{"all_responses", Json::array({{{"transcript", heard->phrase}, {"confidence", heard->confidence}}})},
            {"interpreted_text", heard->phrase},
            {"is_correct", std::ranges::count(hints, heard->phrase) > 0},
            {"is_preferred_answer", heard->phrase == best}};
}

// The token is a field of the form.
Reply Listen(Visit& visit) {
    const Engine::FormFields form(visit.request.contentType, visit.request.body);
    const std::optional<Account> speaker = FindBearer(visit, form.First("token"));
    if (!speaker) return Refuse(401, "invalid_token", "The access token has expired or is unknown.");
    const std::vector<std::string> hints = form.All("hints[]");
    const auto isTooLong = [](const std::string& hint) { return hint.size() > longestHint; };
    if (hints.empty() || hints.size() > mostHints || std::ranges::any_of(hints, isTooLong))
        return Refuse(400, "bad_hints", "Name a few short answers.");
    const auto recording = RecordingOf(form);
    if (!recording) return Refuse(400, "bad_audio", "This is no recording of up to 30 seconds in mu-law at 16 kHz.");

    const std::string question = form.First("question").substr(0, longestQuestion);
    const Expected expected{hints, question, SpokenAnswersOf(visit.SchoolOf(*speaker))};
    const auto recognise = [model = visit.settings.speechModel, recording = *recording, expected](const Deadline&) {
        return Recognise(model, recording, expected);
    };
    return Slowly(recognise, [hints, best = form.First("preferred_answer")](Visit&, const auto& heard) {
        return Give(VerdictOn(heard, hints, best));
    });
}

}  // namespace

Feature ListeningFeature() {
    return {.name = "listening", .addresses = {{"POST", address, For::Anybody, Listen}}, .listeners = {AddUpload}};
}

}  // namespace Backend
