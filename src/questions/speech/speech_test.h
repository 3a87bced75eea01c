// A child that speaks into the microphone, with the server's voice.
#pragma once

#include "backend/speech/voice.h"
#include "engine/sound/microphone.h"
#include "testing/question_app.h"

namespace Kelmo {

inline Samples VoiceOf(QuestionApp& app, const std::string& words, const std::string& voice = "en-us") {
    const Backend::Deadline patience(std::chrono::steady_clock::now() + std::chrono::minutes(1), {});
    const auto path = app.backend.Settings().data / "speech" / voice / words;
    const auto file = Backend::Speak({"espeak-ng", voice, words}, path, patience);
    return Decode(std::string_view(file.value()));
}

inline void BeginRecording(QuestionApp& app, Samples sound, float seconds) {
    app.stage.Shared<Microphone>().PlugIn(std::move(sound));
    app.Until([&] { return app.CanTap("record"); }, 200);
    app.Tap(app.Sees("tryAgain") ? "tryAgain" : "record");  // after a mistake, the bubble is a button, too
    app.Until([&] { return app.stage.Shared<Microphone>().IsRecording(); }, 30);
    app.Step(static_cast<int>(seconds * app.frameRate));
}

inline void RecordSound(QuestionApp& app, Samples sound, float seconds) {
    BeginRecording(app, std::move(sound), seconds);
    app.Tap("record");
    app.Until([&] { return !app.stage.Shared<Microphone>().IsRecording(); }, 30);
}

inline void Say(QuestionApp& app, const std::string& words, const std::string& voice = "en-us") {
    const Samples sound = VoiceOf(app, words, voice);
    RecordSound(app, sound, sound.format.Seconds());
}

}  // namespace Kelmo
