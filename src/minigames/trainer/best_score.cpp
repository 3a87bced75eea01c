#include "minigames/trainer/best_score.h"

#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(BestScore,
    inject<&T::babel, &T::preferences>(),
    child<&T::tag>(),
    child<&T::label>(),
    property<&T::game>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUser))

void BestScore::WhenUserChanged(const Ref<BaseUser>& user) {
    key = user ? FormatText("best_score/{0}/{1}", game, user->id) : "";
    Show();
}

bool BestScore::Offer(int score) {
    if (key.empty()) return false;
    const bool isRecord = score > preferences->Int(KeyOfChoice());
    for (const std::string& each : {key, KeyOfChoice()})
        preferences->Set(each, std::max(score, preferences->Int(each)));
    Show();
    return isRecord;
}

void BestScore::ShowFor(const std::string& value) {
    choice = value;
    Show();
}

void BestScore::Show() {
    const int best = preferences->Int(KeyOfChoice());
    tag->SetActive(best > 0);
    label->text = babel->GetText("Best score: {0}", best);
}

}  // namespace Kelmo
