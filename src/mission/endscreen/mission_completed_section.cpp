#include "mission/endscreen/mission_completed_section.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionCompletedSection,
    inject<&T::skinModel, &T::babel>(),
    property<&T::background, &T::checkmark, &T::missionImage, &T::praise, &T::missionTitle, &T::levelTitle>(),
    property<&T::raysPivotPoint, &T::qDancing, &T::confetti, &T::isAdvanced>(),
    on<&T::Praise>("model://current/user"))

namespace MissionCompletedSignals {
static constexpr std::string_view pling_one = "sfx://missioncompletedsection/plingone";
static constexpr std::string_view pling_two = "sfx://missioncompletedsection/plingtwo";
static constexpr std::string_view q_jump = "sfx://missioncompletedsection/qjump";
}  // namespace MissionCompletedSignals

void MissionCompletedSection::Praise(const Ref<BaseUser>& child) {
    if (child) praise->text = babel->GetText("Well done, {0}!", child->display_name);
}

void MissionCompletedSection::ApplyModel(const Ref<QuizModel>& quiz) {
    if (const Ref<SkinModel> skin = skinModel->Find(quiz->skin_code))
        background->color = skin->Secondary();
    else
        logger->Error("Skin empty on \"{0}\"", quiz->title);
    missionImage->ApplyModel(quiz->image_url);
    missionTitle->text = quiz->title;
    levelTitle->text = babel->GetText("{0} done!", quiz->level_title);
}

// ---- Animation

void MissionCompletedSection::Play(std::string_view sound) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(sound));
}

void MissionCompletedSection::Entering() {
    checkmark->scale = {0, 0, 1};
    raysPivotPoint->rotation = {};
    if (isAdvanced)
        qDancing->scale = {0, 0, 1};
    else
        levelTitle->node->scale = {0, 0, 1};
}

void MissionCompletedSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    Animate(EndsWhen::SwitchedOff).Append(To<&Node::rotation, &Vec3::z>(*raysPivotPoint, 180, 8, ease::Linear)).Repeat();
    Sequence& animation = Animate().Wait(0.1f);
    if (isAdvanced) animation.Call([this] { Play(MissionCompletedSignals::pling_one); }).Wait(0.6f);
    AddTick(animation);
    isAdvanced ? AddMascot(animation) : AddLevelTitle(animation);
    animation.WhenDone(std::move(finishedAnimationCallback));
}

void MissionCompletedSection::AddTick(Sequence& animation) {
    animation
        .Call([this] {
            checkmark->scale = {0.8f, 0.8f, 1};
            Play(MissionCompletedSignals::pling_two);
            for (const auto& pieces : confetti->GetAllBelow<ParticleSystem>()) pieces->Play();
        })
        .Append(ScaleTo(*checkmark, 1.03f, 0.1f, ease::OutCubic))
        .Append(ScaleTo(*checkmark, 1, 0.1f, ease::InCubic));
}

void MissionCompletedSection::AddLevelTitle(Sequence& animation) {
    animation.Wait(0.4f)
        .Call([this] { Play(MissionCompletedSignals::pling_one); })
        .Append(ScaleTo(*levelTitle->node, 1.2f, 0.1f, ease::OutCubic))
        .Append(ScaleTo(*levelTitle->node, 1, 0.1f, ease::OutCubic));
}

// It jumps up from behind the card.
void MissionCompletedSection::AddMascot(Sequence& animation) {
    const float place = qDancing->position.y;
    animation
        .Join(Tween([this, place] {
            qDancing->scale = {1, 1, 1};
            qDancing->position.y = place - 575;
        }).Delay(0.2f))
        .Join(To<&Node::position, &Vec2::y>(*qDancing, place + 160, 0.25f, ease::OutSine).Delay(0.2f))
        .Join(Tween([this] { Play(MissionCompletedSignals::q_jump); }).Delay(0.3f))
        .Join(To<&Node::position, &Vec2::y>(*qDancing, place, 0.15f, ease::InSine).Delay(0.45f));
}

}  // namespace Kelmo::App::Mission
