#include "mission/endscreen/mission_completed_section.h"
#include "core/audio/audio_signals.h"
#include "core/signals/user_signals.h"
#include "core/wide_screen.h"
#include "engine/animation/particle_system.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionCompletedSection,
    inject<&T::skinModel, &T::babel>(),
    property<&T::background, &T::checkmark, &T::missionImage, &T::praise, &T::missionTitle, &T::levelTitle>(),
    property<&T::stage, &T::raysPivotPoint, &T::qDancing, &T::confetti, &T::referenceWidth>(),
    property<&T::isAdvanced, &T::rainbowParent, &T::missionProgressBar>(),
    on<&T::Praise>(UserSignals::model_CurrentUser))

namespace MissionCompletedSignals {
static constexpr std::string_view pling_one = "sfx://missioncompletedsection/plingone";
static constexpr std::string_view pling_two = "sfx://missioncompletedsection/plingtwo";
static constexpr std::string_view screen_rise = "sfx://missioncompletedsection/screenrise";
static constexpr std::string_view q_jump = "sfx://missioncompletedsection/qjump";
}  // namespace MissionCompletedSignals

void MissionCompletedSection::Praise(const Ref<BaseUser>& child) {
    if (child) praise->text = babel->GetText("Well done, {0}!", child->display_name);
}

void MissionCompletedSection::Fill(const Node& half) {
    constexpr float shareOfHeight = 0.92f;
    const auto [width, height] = half.RealSize();
    const float column = WideScreen::ColumnWidth(2 * width), middleOfColumn = (column + WideScreen::gap) / 2;
    node->anchors = {{0.5f, 0.5f}, {0.5f, 0.5f}};
    node->size = {referenceWidth, node->PreferredLength(&Vec2::y)};
    node->position = {width / 2 - middleOfColumn, 0};
    node->scale = Evenly(std::min(column / node->size.x, shareOfHeight * height / node->size.y));
}

// First Kelmo becomes smaller; if that is not enough, the card goes without the levels, all of which are done.
void MissionCompletedSection::GiveUpRoom(float height) {
    node->preferred.y = node->PreferredLength(&Vec2::y) - std::max(height, 0.0f);
    if (node->preferred.y >= node->MinimumLength(&Vec2::y)) return;
    missionProgressBar->node->SetActive(false);
    node->preferred.y = 0;
}

void MissionCompletedSection::ApplyModel(const Ref<QuizModel>& quiz) {
    quizModel = quiz;
    missionProgressBar->node->SetActive(false);
    if (const Ref<SkinModel> skin = skinModel->Find(quiz->skin_code))
        background->color = skin->Secondary();
    else
        logger->Error("Skin empty on \"{0}\"", quiz->title);
    missionImage->ApplyModel(quiz->image_url);
    missionTitle->text = quiz->title;
    levelTitle->text = babel->GetText("{0} done!", quiz->level_title);
}

void MissionCompletedSection::SetMissionProgressBar(const Ref<MissionTrainerModel>& trainer) {
    missionProgressBar->ApplyModel(trainer, MissionProgressBar::State::LevelCompleted, quizModel);
}

// ---- Animation

void MissionCompletedSection::Play(std::string_view sound) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(sound));
}

void MissionCompletedSection::Entering() {
    constexpr float outOfSight = -1000;
    checkmark->scale = {0, 0, 1};
    raysPivotPoint->rotation = {};
    if (!isAdvanced) {
        levelTitle->node->scale = {0, 0, 1};
        return;
    }
    qDancing->position.y = outOfSight;
    for (const auto& line : rainbowParent->GetAllBelow<Picture>()) line->filled = 0;
}

void MissionCompletedSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::rotation, &Vec3::z>(*raysPivotPoint, 180, 8, ease::Linear))
        .Repeat();
    Sequence& animation = Animate(EndsWhen::SwitchedOff).Wait(0.1f);
    if (missionProgressBar->node->IsSwitchedOn()) {
        missionProgressBar->AnimateComplete();
        animation.Call([this] { Play(MissionCompletedSignals::pling_one); }).Wait(0.6f);
    }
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

// It jumps up from behind the card, and the rainbow grows over it.
void MissionCompletedSection::AddMascot(Sequence& animation) {
    constexpr float ground = -42, top = 120;
    animation.Join(To<&Node::position, &Vec2::y>(*qDancing, top, 0.25f, ease::OutSine).Delay(0.2f))
        .Join(Tween([this] { Play(MissionCompletedSignals::q_jump); }).Delay(0.3f))
        .Join(To<&Node::position, &Vec2::y>(*qDancing, ground, 0.15f, ease::InSine).Delay(0.45f))
        .Join(Tween(Rainbow()).Delay(0.8f));
}

Sequence& MissionCompletedSection::Rainbow() {
    Sequence& rainbow = Animate(EndsWhen::SwitchedOff).Call([this] {
        rainbowParent->scale.x = (node->RealSize().x / referenceWidth + 1) / 2;
        Play(MissionCompletedSignals::screen_rise);
    });
    for (const auto& line : rainbowParent->GetAllBelow<Picture>()) {
        const float seconds = static_cast<float>(5 + Random::Below(13)) / 10;
        rainbow.Join(To<&Picture::filled>(*line, 1, seconds));
    }
    return rainbow;
}

}  // namespace Kelmo::App::Mission
