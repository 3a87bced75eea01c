// Requests to the edition's server, in the name of the child. Each ends with one of its callbacks, in a later frame;
// either may be left out.
//
//     web.Get<WorldModel>(urls.UrlOf(*link), Guarded(*this, [this](const Ref<WorldModel>& world) { ... }), onError);
#pragma once

#include "engine/http/http.h"
#include "engine/objects/json.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class IWebRequestController {
public:
    template <class T>
    using OnSuccess = std::function<void(const Ref<T>&)>;
    using OnJson = std::function<void(const Json&)>;
    using OnError = std::function<void(const std::string& error)>;

    virtual ~IWebRequestController() = default;

    // Tries again after 1, 2 and 4 seconds where the server is busy or does not answer. The others try once.
    virtual void GetJson(const std::string& url, OnJson, OnError) = 0;
    virtual void PostFormForJson(const std::string& url, const TextMap& form, OnJson, OnError) = 0;
    virtual void PostJson(const std::string& url, const Json& payload, OnJson, OnError) = 0;
    virtual void Post(const std::string& url) = 0;  // without a body; a failure is logged

    template <class T>
    void Get(const std::string& url, OnSuccess<T> onSuccess, OnError onError = nullptr) {
        GetJson(url, Into<T>(std::move(onSuccess)), std::move(onError));
    }

    template <class T>
    void PostForm(const std::string& url, const TextMap& form, OnSuccess<T> onSuccess, OnError onError = nullptr) {
        PostFormForJson(url, form, Into<T>(std::move(onSuccess)), std::move(onError));
    }

    static void FillAndReport(Object&, const Json&);  // what makes no sense in it is logged

private:
    template <class T>
    static OnJson Into(OnSuccess<T> onSuccess) {
        return [onSuccess = std::move(onSuccess)](const Json& json) {
            const Ref<T> model = Make<T>();
            FillAndReport(*model, json);
            if (onSuccess) onSuccess(model);
        };
    }
};

class WebRequestController : public Service, public IWebRequestController {
public:
    using Service::Service;

    void GetJson(const std::string& url, OnJson, OnError) override;
    void PostFormForJson(const std::string& url, const TextMap& form, OnJson, OnError) override;
    void PostJson(const std::string& url, const Json& payload, OnJson, OnError) override;
    void Post(const std::string& url) override;

    // For who has to know why it did not arrive. A payload of null is no body.
    void PostOnce(const std::string& url, const Json& payload, std::function<void(const HttpReply&)> done);

private:
    enum class History { Told, NotTold };  // of the reply

    HttpRequest Request(std::string method, std::string url) const;
    Routine SendOnce(HttpRequest, History, std::function<void(const HttpReply&)> done);
    Routine GetWithRetries(HttpRequest, OnJson, OnError);
};

}  // namespace Kelmo::Junior
