// What is in the chest at the end of a mission: coins, or one game.
#pragma once

#include "core/smart_logger.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

class ChestRewardModel : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("ChestReward"); }
    void OnBeforeModelize() override;
    void OnModelized(const Json&) override;
    bool IsMinigame() const { return runner || climber; }

    int coins = 0;
    Ref<ApiAction> runner, climber;  // only whether they are there counts

private:
    SmartLogger& logger = SmartLogger::GetLogger<ChestRewardModel>();
};

}  // namespace Kelmo::App::Mission
