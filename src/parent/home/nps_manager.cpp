#include "parent/home/nps_manager.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(NPSManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IDataManager>, Ref<ParentHomeModel>, Ref<Device>>(),
    on<&T::ReportSeen>(NPSSignals::cmd_DisplayModal),
    on<&T::KeepRating>(NPSSignals::cmd_ButtonClicked),
    on<&T::Submit>(NPSSignals::cmd_Submit),
    on<&T::Decline>(NPSSignals::cmd_NoResponse))

NPSManager::NPSManager(Ref<Bus> bus, Ref<IDataManager> dataManager, Ref<ParentHomeModel> home, Ref<Device> device)
    : bus(std::move(bus)), dataManager(std::move(dataManager)), home(std::move(home)), device(std::move(device)) {
    this->bus->Register(*this);
}

Ref<ApiAction> NPSManager::Action(Ref<ApiAction> NPSActions::*which) const {
    return home->nps && home->nps->actions ? (*home->nps->actions).*which : nullptr;
}

void NPSManager::ReportSeen() {
    const auto request = Make<POSTRequest>(Action(&NPSActions::modal_seen));
    request->background = true;
    if (request->action) dataManager->POST(request);
}

void NPSManager::KeepRating(int rating) {
    if (const Ref<ApiAction> response = Action(&NPSActions::response))
        response->params["rating"] = std::to_string(rating);
}

void NPSManager::Submit() {
    const auto request = Make<POSTRequest>(Action(&NPSActions::response));
    request->transactionID = "txn://NPS/post-rating";
    request->onSuccess = Guarded(*this, [this](const Json& reply) { WhenAnswered(reply); });
    if (request->action) dataManager->POST(request);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void NPSManager::Decline() {
    const auto request = Make<POSTRequest>(Action(&NPSActions::no_response));
    request->transactionID = "txn://NPS/no-response";
    if (request->action) dataManager->POST(request);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void NPSManager::WhenAnswered(const Json& reply) {
    NPSResponseModel response;
    Fill(response, reply);
    bus->Publish(NPSSignals::cmd_ResponseReceived);
    if (response.next_step) device->OpenUrl(response.next_step->href);
}

}  // namespace Kelmo
