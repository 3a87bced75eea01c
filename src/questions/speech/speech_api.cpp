#include "questions/speech/speech_api.h"
#include "engine/crypto/crypto.h"
#include "engine/objects/parse_json.h"
#include "net/api/request_processor.h"
#include "questions/speech/mu_law.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeechToTextAPIManager, inject<&T::authService, &T::configuration, &T::http>())

static constexpr float uploadTimeout = 30;

static MultipartForm FormOf(const SpeechToTextModel& model, const std::string& audio) {
    MultipartForm form;
    form.AddText("encoding", MuLaw::ENCODING_CODE);
    form.AddText("sample_rate_hertz", std::to_string(MuLaw::DEFAULT_HZ));
    form.AddText("audio", ToBase64(audio));
    for (const Ref<OpenAnswerModel>& accepted : model.answers) form.AddText("hints[]", accepted->answer);
    for (const auto& [name, value] : model.stt->params)
        form.AddText(name, name != "is_open_speech_question" ? value : value == "True" ? "1" : "0");
    return form;
}

void SpeechToTextAPIManager::PostAudio(const SpeechToTextModel& model, const std::string& audio, ApiSuccess onSuccess,
                                       ApiError onError) {
    Cancel();
    // The address comes with the question.
    if (!model.stt || !RequestProcessor::IsOwnServer(*configuration.Get(), model.stt->href)) {
        logger->Warning("Question {0} names no safe address for its recordings", model.id);
        return onError(0, nullptr);
    }
    upload = Make<Upload>();
    upload->url = model.stt->href;
    upload->form = FormOf(model, audio);
    upload->onSuccess = std::move(onSuccess);
    upload->onError = std::move(onError);

    const auto send = [this](const Ref<OAuth2Token>& token) {
        upload->form.AddText("token", token->access_token);
        SendRequest();
    };
    const auto fail = [this](int statusCode, const Json& reply) {
        logger->Debug("GetAccessToken Error: {0}:{1}", statusCode, ToText(reply));
        Fail(statusCode, reply);
    };
    authService->GetAccessToken(Guarded(*upload, send), Guarded(*upload, fail));
}

void SpeechToTextAPIManager::SendRequest() {
    const HttpRequest request{.method = "POST",
                              .url = upload->url,
                              .headers = {{"Content-Type", upload->form.ContentType()}},
                              .body = upload->form.Body(),
                              .timeout = uploadTimeout};
    upload->request = http->Send(request, Guarded(*upload, [this](const HttpReply& reply) { Finish(reply); }));
}

void SpeechToTextAPIManager::Finish(const HttpReply& reply) {
    Json verdict = ParseJson(reply.body);
    if (reply.error.empty() && reply.code < 400 && verdict.is_object())
        return std::exchange(upload, nullptr)->onSuccess(verdict);
    logger->Debug("The recording was not judged: {0} {1}", reply.code, reply.error);
    Fail(reply.code, verdict);
}

void SpeechToTextAPIManager::Fail(int statusCode, const Json& reply) {
    std::exchange(upload, nullptr)->onError(statusCode, reply);
}

void SpeechToTextAPIManager::Cancel() {
    if (upload && upload->request) http->Cancel(upload->request);
    upload = nullptr;
}

}  // namespace Kelmo::App::Mission
