#include "account/login/recover_credentials_manager.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(RecoverCredentialsManager,
    singleton(),
    constructor<T, Named<Ref<IApiService>, "SafeBasicAuth">, Ref<KelmoURLConfiguration>>())

RecoverCredentialsManager::RecoverCredentialsManager(Named<Ref<IApiService>, "SafeBasicAuth"> api,
                                                     Ref<KelmoURLConfiguration> urls)
    : apiService(api), urlConfiguration(std::move(urls)) {}

void RecoverCredentialsManager::SendRecoveryPassword(const std::string& name, Answer answer) {
    Send(urlConfiguration->recoverPassword, {{"username", name}}, answer);
}

void RecoverCredentialsManager::SendRecoveryNickName(const std::string& address, Answer answer) {
    Send(urlConfiguration->recoverUsername, {{"email_address", address}}, answer);
}

void RecoverCredentialsManager::Send(const std::string& path, const TextMap& fields, const Answer& answer) {
    const auto request = Make<POSTRequest>(Make<ApiAction>(path));
    request->postParameters = fields;
    request->onSuccess = [answer](const Json&) { answer(true, ""); };
    request->onError = [answer](int, const Json& reply) {
        ErrorResponse refusal;
        Engine::Fill(refusal, reply);
        answer(false, refusal.error ? refusal.error->message : "");
    };
    apiService->POST(request);
}

// Letters, digits and some marks, then "@", then a domain whose last part has two letters or more.
bool RecoverCredentialsManager::ValidateEmail(std::string_view text) {
    const std::size_t at = text.find('@'), dot = text.rfind('.');
    if (at == text.npos || dot == text.npos || at == 0 || dot <= at + 1) return false;
    const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
    const auto consistsOf = [&](std::string_view part, std::string_view marks) {
        return std::ranges::all_of(part, [&](char c) { return isLetter(c) || marks.find(c) != marks.npos; });
    };
    const std::string_view name = text.substr(0, at), ending = text.substr(dot + 1);
    const std::string_view domain = text.substr(at + 1, dot - at - 1);
    return consistsOf(name, "0123456789._%+-") && consistsOf(domain, "0123456789.-") && consistsOf(ending, "") &&
           ending.size() >= 2;
}

}  // namespace Kelmo
