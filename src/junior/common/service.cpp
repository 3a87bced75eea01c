#include "junior/common/service.h"

namespace Kelmo::Junior {

SmartLogger& Log() { return SmartLogger::GetLogger("Junior"); }

// The work of one may hold on to another, so all of it ends first.
Services::~Services() {
    for (const auto& [type, service] : loaded) stage.jobs.EndAllOf(service.Get());
    while (!loaded.empty()) loaded.pop_back();
}

Service* Services::Find(const std::type_info& wanted) const {
    for (const auto& [type, service] : loaded)
        if (*type == wanted) return service.Get();
    return nullptr;
}

Service& Services::Load(const std::type_info& type, const Ref<Service>& service) {
    loaded.emplace_back(&type, service);
    service->OnLoaded();
    return *service;
}

}  // namespace Kelmo::Junior
