// The server's API as features see it. Which answers a feature gets depends on the service it asks for by name:
// all others open the error dialog with its "Retry".
#pragma once

#include "net/api/auth_service.h"

namespace Kelmo {

// Whether an answer of this code is the feature's business.
using ResponseCodePolicy = bool (*)(int code);
inline bool DefaultPolicy(int) { return true; }
inline bool SafePolicy(int code) { return code == 200 || code == 400; }
inline bool SafestPolicy(int code) { return code == 200; }

// Requests must have an `onSuccess`.
class IApiService {
public:
    virtual ~IApiService() = default;
    virtual void GET(const std::string& url, ApiSuccess, ApiError) = 0;
    virtual void POST(const std::string& url, std::string data, const std::string& contentType, ApiSuccess,
                      ApiError) = 0;
    virtual void GET(const Ref<GETRequest>&) = 0;
    virtual void POST(const Ref<POSTRequest>&) = 0;
};

class ApiService : public Object, public IApiService {
public:
    void GET(const std::string& url, ApiSuccess, ApiError) override;
    void POST(const std::string& url, std::string data, const std::string& contentType, ApiSuccess, ApiError) override;
    void GET(const Ref<GETRequest>&) override;
    void POST(const Ref<POSTRequest>&) override;

protected:
    ApiService(Ref<ScreenHUD>, Ref<ILocaleConfiguration>, ResponseCodePolicy);
    virtual void Send(const Ref<Request>&, const Ref<JsonRequest>&) = 0;
    void Authorize(JsonRequest&, const std::string& credentials) const;
    static bool IsAnswer(const Request&, int code, const Json& reply);
    static void Deliver(const Request&, JsonRequest&, int code, Json& reply);

    const Ref<ScreenHUD> hud;
    const Ref<ILocaleConfiguration> config;
    const ResponseCodePolicy canHandle;

private:
    void Prepare(const Ref<Request>&, const Ref<JsonRequest>&);
};

// In the name of the app.
class BasicApiService : public ApiService {
    DESCRIBED
public:
    BasicApiService(Ref<ScreenHUD>, Ref<ILocaleConfiguration>, ResponseCodePolicy);

private:
    void Send(const Ref<Request>&, const Ref<JsonRequest>&) override;
};

// In the name of the user. A request goes out under the login that it was first sent with, or not at all.
class OAuth2ApiService : public ApiService {
    DESCRIBED
public:
    OAuth2ApiService(Ref<IAuthService>, Ref<ScreenHUD>, Ref<ILocaleConfiguration>, ResponseCodePolicy);

private:
    void Send(const Ref<Request>&, const Ref<JsonRequest>&) override;
    void SendWithToken(const Ref<Request>&, const Ref<JsonRequest>&);
    bool Complete(const Ref<Request>&, const Ref<JsonRequest>&, int code, Json& reply);

    SmartLogger& logger = SmartLogger::GetLogger<OAuth2ApiService>();
    const Ref<IAuthService> authService;
};

}  // namespace Kelmo
