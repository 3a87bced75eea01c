// Has the server judge one recording. It goes its own way, past the queues and their dialog: a child who has not been
// heard simply speaks again.
#pragma once

#include "core/behaviour_v2.h"
#include "core/config/locale_configuration.h"
#include "engine/http/http.h"
#include "engine/http/multipart_form.h"
#include "net/api/auth_service.h"
#include "questions/speech/speech_model.h"

namespace Kelmo::App::Mission {

class SpeechToTextAPIManager : public BehaviourV2 {
    DESCRIBED
public:
    // One of the two is called, unless the component is switched off or another recording is posted first.
    void PostAudio(const SpeechToTextModel&, const std::string& audio, ApiSuccess onSuccess, ApiError onError);
    void Cancel();

private:
    struct Upload : RefTarget {
        std::string url;
        MultipartForm form;
        ApiSuccess onSuccess;
        ApiError onError;
        int request = 0;
    };

    void OnDisabled() override { Cancel(); }
    void SendRequest();
    void Finish(const HttpReply&);
    void Fail(int statusCode, const Json& reply);

    Laizy<IAuthService> authService;
    Laizy<ILocaleConfiguration> configuration;
    Ref<Http> http;
    Ref<Upload> upload;  // that is under way
};

}  // namespace Kelmo::App::Mission
