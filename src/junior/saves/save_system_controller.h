// Keeps saved worlds among the cached texts. Each is written whole or not at all, and twice: where one file turns out
// to be damaged, the other one counts.
#pragma once

#include "junior/common/service.h"
#include "junior/saves/world_saved_data.h"

namespace Kelmo::Junior {

class SaveSystemController : public Service {
public:
    using Service::Service;

    void SaveWorld(const WorldSavedData&, const std::string& filename);  // does not wait for the disk
    void Flush();                                                        // does

    // Looks on the device only. With a new name, it also keeps the world under that one.
    bool TryLoadWorld(const std::string& filename, const std::string& newFilename = {});
    Event<const WorldSavedData&> OnInstantiateWorldData;

    static bool IsNonSavedElement(EElementId);  // every scene makes these anew

private:
    std::optional<WorldSavedData> Read(const std::string& filename) const;
};

}  // namespace Kelmo::Junior
