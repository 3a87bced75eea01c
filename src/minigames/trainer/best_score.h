// The best score that this child has had in a game, on a tag that shows once there is one.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/database/preferences.h"
#include "engine/text/text.h"

namespace Kelmo {

class BestScore : public BehaviourV2 {
    DESCRIBED
public:
    void Offer(int score);

private:
    void WhenUserChanged(const Ref<BaseUser>&);
    void Show();

    Ref<Babel> babel;
    Ref<Preferences> preferences;
    Ref<Node> tag;
    Ref<Text> label;
    std::string game;
    std::string key;  // among the preferences: brothers and sisters each have their own
};

}  // namespace Kelmo
