// Has the server send an e-mail to whoever has forgotten their password or nickname.
#pragma once

#include "core/config/url_configuration.h"
#include "net/api/api_service.h"

namespace Kelmo {

class RecoverCredentialsManager : public Object {
    DESCRIBED
public:
    using Answer = std::function<void(bool isSent, const std::string& reason)>;  // the server's, where it gives one

    RecoverCredentialsManager(Named<Ref<IApiService>, "SafeBasicAuth">, Ref<KelmoURLConfiguration>);

    void SendRecoveryPassword(const std::string& name, Answer);
    void SendRecoveryNickName(const std::string& address, Answer);
    static bool ValidateEmail(std::string_view);

private:
    void Send(const std::string& path, const TextMap& fields, const Answer&);

    const Ref<IApiService> apiService;
    const Ref<KelmoURLConfiguration> urlConfiguration;
};

}  // namespace Kelmo
