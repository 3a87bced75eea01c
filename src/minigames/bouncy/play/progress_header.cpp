#include "minigames/bouncy/play/progress_header.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsProgressBar, property<&T::bouncySumsChannel, &T::header, &T::seaSkinModel>())

void BouncySumsProgressBar::OnCreated() {
    bouncySumsChannel->Beat.Add(*this, [this](const BeatInfo&) { UpdateProgress(); });
    bouncySumsChannel->QuestionAnswered.Add(*this, [this](const BouncySumsQuestion&) { UpdateProgress(); });
    bouncySumsChannel->GameEnded.Add(*this, [this] { ResetProgressBar(); });
}

void BouncySumsProgressBar::UpdateProgress() {
    const auto model = Make<App::Mission::ContinuousProgressHeaderModel>();
    model->progress = bouncySumsChannel->PercentageCompleted();
    model->coins = static_cast<int>(std::lrint(bouncySumsChannel->BPM()));
    header->ApplyModel_Progress(model);
    if (model->progress < 1 || endTimer || !bouncySumsChannel->IsSlowedDown()) return;
    endTimer = Animate(EndsWhen::SwitchedOff).Wait(CountdownTime).Call([this] { bouncySumsChannel->OnGameEnded(); });
}

void BouncySumsProgressBar::ResetProgressBar() {
    SafeKill(endTimer);
    const auto model = Make<App::Mission::ContinuousProgressHeaderModel>();
    model->skin_code = seaSkinModel->name;
    header->ApplyModel(model);
    header->ChangeCoinAmountColor(seaSkinModel->SecondaryDark());
}

}  // namespace Kelmo::BouncySums
