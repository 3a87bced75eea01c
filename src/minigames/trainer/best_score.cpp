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

void BestScore::Offer(int score) {
    if (key.empty() || score <= preferences->Int(key)) return;
    preferences->Set(key, score);
    Show();
}

void BestScore::Show() {
    const int best = preferences->Int(key);
    tag->SetActive(best > 0);
    label->text = babel->GetText("Best score: {0}", best);
}

}  // namespace Kelmo
