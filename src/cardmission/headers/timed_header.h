// Above the questions of a timed card: the time that is left, the right answers, and their coins.
#pragma once

#include "cardmission/rules/decaying_progress.h"
#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "core/i18n/locale_manager.h"
#include "engine/animation/particle_system.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/skins/skin_set_data.h"

namespace Kelmo::App::CardMission {

class TimedHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<TimedHeaderProgressModel>&);
    void QuestionAnswered(bool isCorrect);

private:
    static constexpr int coinsInFlight = 5;

    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void WhenFactShown() { progressModel->StopDecay(); }  // reading it takes no time; the next question goes on
    void OnTick();
    void SayThatTimeIsUp();
    void Flash();
    void UpdateFlashThreshold();
    Sequence& FlightOf(int coin);

    Ref<TimedHeaderProgressModel> progressModel;
    Ref<SkinSetData> skinSet;
    Ref<Babel> babel;
    Ref<ILocaleManager> localeManager;
    Ref<Node> correctContainer, coinIcon;
    Ref<Text> correctCountLabel, coinAmount;
    Ref<ListBuilder> flyingCoins;
    Ref<ParticleSystem> coinsParticle;
    Ref<Picture> timerBar, timerBarBG, backgroundImage;
    Ease progressCurve = ease::Linear;

    Rect fullBar;  // the offsets of the timer bar
    Ref<SkinModel> skin;
    Color startColor;
    float startFlash = 0;  // the share of the time at which it flashes next
    int coins = 0;
    Ref<Sequence> flashing, answerAnimation;
};

}  // namespace Kelmo::App::CardMission
