#include "net/device/share_manager.h"

namespace Kelmo {

DESCRIBE(ShareManager, singleton(), constructor<T, Ref<Device>>())

void ShareManager::Share(const std::string& msg) {
    SmartLogger::GetLogger<ShareManager>().Info("shared: {0}", msg);
    device->Share(msg);
}

}  // namespace Kelmo
