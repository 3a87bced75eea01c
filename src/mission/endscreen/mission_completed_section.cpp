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
    property<&T::party, &T::card, &T::raysPivotPoint, &T::qDancing, &T::confetti, &T::referenceWidth>(),
    property<&T::isAdvanced, &T::rainbowParent, &T::missionProgressBar>(),
    on<&T::Praise>(UserSignals::model_CurrentUser))

namespace MissionCompletedSignals {
static constexpr std::string_view pling_one = "sfx://missioncompletedsection/plingone";
static constexpr std::string_view pling_two = "sfx://missioncompletedsection/plingtwo";
static constexpr std::string_view screen_rise = "sfx://missioncompletedsection/screenrise";
static constexpr std::string_view q_jump = "sfx://missioncompletedsection/qjump";
}  // namespace MissionCompletedSignals

static constexpr float rowOfLevels = 108, aboveHead = 136;

void MissionCompletedSection::Praise(const Ref<BaseUser>& child) {
    if (child) praise->text = babel->GetText("Well done, {0}!", child->display_name);
}

void MissionCompletedSection::CheerOn(Node& stage) {
    const bool hasPlate = WideScreen::Is(*node);  // below him, with the praise
    const float shareOfHeight = hasPlate ? 0.67f : 0.74f, aboveMiddle = hasPlate ? 0.12f : 0.03f;
    constexpr float shareOfWidth = 0.92f;
    const auto [width, height] = stage.RealSize();
    const float whole = party->size.y + aboveHead;
    const float widest = isAdvanced ? referenceWidth : praise->node->Parent()->size.x;  // the rainbow, or the plate
    party->SetParent(stage);
    party->anchors = {};
    party->pivot = {0.5f, whole / 2 / party->size.y};
    party->size.x = card->RealSize().x;
    const float middleOfColumn = (WideScreen::ColumnWidth(2 * width) + WideScreen::gap) / 2;  // from that of the screen
    party->position = {hasPlate ? width / 2 - middleOfColumn : 0, aboveMiddle * height};
    party->scale = Evenly(std::min(shareOfHeight * height / whole, shareOfWidth * width / widest));
    FitHeight();
}

void MissionCompletedSection::CheerAboveCard() {
    if (CheersAboveCard()) return;
    party->SetParent(*node);
    party->SetOrder(0);
    party->anchors = {{0, 1}, {1, 1}};
    party->pivot = {0.5f, 1};
    party->position = {};
    party->size.x = 0;
    party->scale = Evenly(1);
    FitHeight();
}

// First Kelmo becomes smaller; if that is not enough, the card goes without the levels, all of which are done.
void MissionCompletedSection::GiveUpRoom(float height) {
    constexpr float leastShare = 0.62f;
    const float whole = party->size.y;
    height += whole - RoomForParty();
    if (height > (1 - leastShare) * whole) {
        height -= rowOfLevels * static_cast<float>(Levels());
        missionProgressBar->node->SetActive(false);
    }
    party->scale = Evenly(std::clamp(1 - height / whole, leastShare, 1.0f));
    FitHeight();
}

int MissionCompletedSection::Levels() const {
    return missionProgressBar->node->IsSwitchedOn() ? missionProgressBar->RowCount() : 0;
}

void MissionCompletedSection::FitHeight() {
    constexpr float aboveLevels = 250 + 16;
    const float withoutLevels = WideScreen::Is(*node) ? 216 : 250;  // its picture is smaller there
    const float height = Levels() > 0 ? aboveLevels + rowOfLevels * static_cast<float>(Levels()) : withoutLevels;
    node->preferred.y = RoomForParty() + height;
    card->SetOffsets({{}, {0, -RoomForParty()}});
}

void MissionCompletedSection::ApplyModel(const Ref<QuizModel>& quiz) {
    quizModel = quiz;
    missionProgressBar->node->SetActive(false);
    FitHeight();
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
    FitHeight();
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
    if (Levels() > 0) {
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
    constexpr float ground = 20, top = 180;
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
