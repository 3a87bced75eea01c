// Where the edition's server is, and what it knows this build by: assets/configuration/JuniorConfiguration.json.
#pragma once

#include "junior/client/href.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class URLConfigController : public Service {
public:
    using Service::Service;

    std::string GetTokenUrl() const { return loginUrl + "/" + tokenUrl; }
    std::string GetInitUrl() const { return baseUrl + "/" + initPath; }
    std::string GetElementsUrl() const { return baseUrl + "/" + elementsPath; }
    const std::string& GetLoginUrl() const { return loginUrl; }
    const std::string& GetBaseUrl() const { return baseUrl; }
    const std::string& GetEventUrl() const { return eventUrl; }
    const std::string& GetErrorUrl() const { return errorUrl; }
    std::string UrlOf(const Href& link) const { return baseUrl + link.href; }

    std::string client_id, client_secret;  // never to be shown or logged

private:
    void OnLoaded() override;

    std::string loginUrl, tokenUrl;
    std::string baseUrl, elementsPath, worldPath, initPath;
    std::string eventUrl, errorUrl;
};

}  // namespace Kelmo::Junior
