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
    bool Offer(int score);  // whether it is a new one

    // A game may be played in ways whose scores cannot be compared. Without a choice, the best of all counts.
    void ShowFor(const std::string& choice);

private:
    void WhenUserChanged(const Ref<BaseUser>&);
    std::string KeyOfChoice() const { return choice.empty() ? key : key + "/" + choice; }
    void Show();

    Ref<Babel> babel;
    Ref<Preferences> preferences;
    Ref<Node> tag;
    Ref<Text> label;
    std::string game, choice;
    std::string key;  // among the preferences: brothers and sisters each have their own
};

}  // namespace Kelmo
