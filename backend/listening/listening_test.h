// A child that answers aloud, in a voice of the server's.
#pragma once

#include "backend/backend_test.h"
#include "backend/speech/voice.h"
#include "engine/crypto/crypto.h"
#include "engine/http/multipart_form.h"
#include "questions/speech/mu_law.h"

namespace Backend {

struct SpeakingChild : PlayTest {
    Engine::Samples Spoken(const std::string& words, const std::string& voice = "en-us") {
        const Deadline patience(std::chrono::steady_clock::now() + 60s, {});
        const auto file = Speak({"espeak-ng", voice, words}, spoken / voice / words, patience);
        return Engine::Decode(std::string_view(file.value()));
    }

    // As the app does, which finds in `stt` what the question says of its recordings.
    Pending BeginUpload(const Engine::Samples& sound, const Json& stt, const std::string& shownToken) {
        Engine::MultipartForm form;
        form.AddText("encoding", "MULAW");
        form.AddText("sample_rate_hertz", "16000");
        const auto clip = Engine::Make<Engine::AudioClip>("", sound);
        form.AddText("audio", Engine::ToBase64(Kelmo::MuLaw::ConvertToByteArray(*clip)));
        for (const std::string hint : stt["hints"]) form.AddText("hints[]", hint);
        for (const auto& [name, value] : stt["params"].items())
            form.AddText(name, value.is_string() ? value.get<std::string>() : value ? "1" : "0");
        form.AddText("token", shownToken);
        headers["Content-Type"] = form.ContentType();
        return Begin("POST", "/v3/listen", form.Body());
    }

    std::filesystem::path spoken = backend.Settings().data / "speech";  // what has been spoken once is kept there
};

}  // namespace Backend
