// Hands a text to the system, which lets the user send it with any app.
#pragma once

#include "core/smart_logger.h"
#include "engine/device/device.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class ShareManager : public Object {
    DESCRIBED
public:
    explicit ShareManager(Ref<Device> device) : device(std::move(device)) {}

    void Share(const std::string& msg);

private:
    const Ref<Device> device;
};

}  // namespace Kelmo
