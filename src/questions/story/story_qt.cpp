#include "questions/story/story_qt.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(StoryQT,
    inject<&T::questionTextBuilder, &T::questionImageBuilder>(),
    property<&T::missionContextChannel, &T::storyScreen, &T::words, &T::nextButton>(),
    applies<&T::ApplyModel>())

void StoryQT::ApplyModel(const Ref<StoryQuestionModel>& model) {
    context = missionContextChannel->CurrentContext;
    questionModel = questionImageBuilder->Build(model);
    SafeKill(buttonTween);
    PlaceNextButton();
    const AudioModel spoken{.clip = questionTextBuilder->Build(model)->audio_url_clip};
    storyScreen->ApplyModel({.text_audio = {questionModel->text, spoken}, .image = questionModel->image_url_sprite},
                            [this] { EndQuestion(); });
    ShowHeaderAndCoins(false);
}

static float InBackByTwo(float time) { return time * time * (3 * time - 2); }

void StoryQT::EndQuestion() {
    buttonTween = Animate().Append(To<&Node::position, &Vec2::x>(*nextButton, 200, 0.35f, InBackByTwo));
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    context->AnswerAndNext(true);
}

void StoryQT::ShowHeaderAndCoins(bool on) {
    bus->Publish(on ? MissionSignals::cmd_mission_header_show : MissionSignals::cmd_mission_header_hide);
    bus->Publish(MissionSignals::cmd_coins_set_visible, on);
    bus->Publish(MissionSignals::cmd_coins_set_audio, on);
}

void StoryQT::OnEnabled() {
    if (context && !context->answered) ExecuteInNextFrame([this] { ShowHeaderAndCoins(false); });
}

void StoryQT::OnDisabled() {
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    ShowHeaderAndCoins(true);
}

// In a very wide window the page stands in the middle, so that its lines stay short enough to read.
float StoryQT::Beside() const {
    const float canvas = node->stage.screen.CanvasSize().x, page = WideScreen::widest + 2 * WideScreen::strip;
    return std::max(1 - page / canvas, 0.0f) / 2 * node->RealSize().x;
}

void StoryQT::PlaceNextButton() { nextButton->position = initialNextButtonPosition - Vec2{Beside(), 0}; }

// The picture is a little higher than wide, so that a square one has some way to go. Where that would leave the words
// too little room, as on a tablet, it is smaller and has a margin.
void StoryQT::OnResized() {
    constexpr float margin = 64, forWordsAndButton = 740, corners = 56;
    const float side = Beside();
    const Vec2 room = node->RealSize() - Vec2{2 * side, 0};
    if (room.x > room.y) {
        const float height = WideScreen::IsTablet(*node) ? room.y - 3 * margin : room.y;
        const float width = std::min(height * 0.9f, room.x * 0.55f);
        const float above = (room.y - width / 0.9f) / 2, left = std::min(above, margin);
        storyScreen->node->SetOffsets({{side + left, above}, {left + width - room.x - side, -above}});
        words->SetOffsets({{side + left + width + margin, 280}, {-side - margin, -room.y * 0.2f}});
        storyScreen->SetCorners(std::min(above, corners));
    } else {
        const float height = std::min(std::clamp(room.y * 0.6f, room.x, room.x * 1.15f), room.y - forWordsAndButton);
        const float beside = std::max(room.x - height, 0.0f) / 2, above = std::min(beside, margin);
        storyScreen->node->SetOffsets({{beside + above / 2, room.y - height}, {-beside - above / 2, -above}});
        words->SetOffsets({{48, 250}, {-48, -height - 70}});
        storyScreen->SetCorners(std::min(above, corners));
    }
    if (context && !context->answered) PlaceNextButton();
}

}  // namespace Kelmo::App::Mission
