// Tells the server what has become of the question for a rating, which came with the parent's home.
#pragma once

#include "engine/device/device.h"
#include "net/data/data_manager.h"
#include "parent/home/parent_home_model.h"

namespace Kelmo {

class NPSManager : public Object {
    DESCRIBED
public:
    NPSManager(Ref<Bus>, Ref<IDataManager>, Ref<ParentHomeModel>, Ref<Device>);

private:
    void ReportSeen();
    void KeepRating(int);
    void Submit();
    void Decline();
    void WhenAnswered(const Json& reply);
    Ref<ApiAction> Action(Ref<ApiAction> NPSActions::*) const;  // null when the home offers none

    const Ref<Bus> bus;
    const Ref<IDataManager> dataManager;
    const Ref<ParentHomeModel> home;
    const Ref<Device> device;
};

}  // namespace Kelmo
