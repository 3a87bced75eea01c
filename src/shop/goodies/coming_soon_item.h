// A goodie that is yet to come, and how long that will take.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "engine/time/moment.h"
#include "home/player/player_data_model.h"
#include "shop/goodies/goodie_modals.h"
#include "shop/goodies/goodie_models.h"
#include "ui/images/content_image.h"

namespace Kelmo {

class ComingSoonItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ComingSoonItemModel&);
    std::string GetComingSoonDay() const;

private:
    void CountDown();

    Ref<Babel> babel;
    Ref<PlayerDataModel> playerDataModel;
    Ref<Text> titleLabel, timerLabel, dayLabel;
    Ref<ContentImage> image;
    Ref<GoodiePrice> price;

    Moment availableDateTime;
    Ref<Sequence> timerSequence;
};

}  // namespace Kelmo
