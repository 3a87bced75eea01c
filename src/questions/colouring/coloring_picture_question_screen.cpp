#include "questions/colouring/coloring_picture_question_screen.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "questions/display/question_mascot.h"
#include "ui/effects/round_effect.h"
#include "ui/layout/growing.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(ColoringPictureQuestionScreen,
    inject<&T::modelBuilder, &T::questionTextBuilder, &T::babel>(),
    child<&T::question>("Question"),
    child<&T::buttonPanel>("ActionButtonPanel"),
    child<&T::colorCarousel>("ColorCarousel"),
    child<&T::game>("ColoringGame"),
    property<&T::controls, &T::toolMenu, &T::asking, &T::mascot, &T::contentContainer>())

void ColoringPictureQuestionScreen::ApplyModel(const Payload& shown, const Ref<MissionContext>& context) {
    const Json data = shown.As<Json>();
    const Ref<ContentModel> words = questionTextBuilder->Build(data);
    const ColoringPictureModel model = modelBuilder->Build(data);
    if (!model.image_url_sprite && !model.IsFreedraw()) {
        words->text = babel->GetText("The picture got lost. Draw one of your own!");
        words->audio_url_clip = nullptr;
    }
    question->ApplyModel(*words);
    buttonPanel->ApplyModel(model);
    game->ApplyModel(model, context);
    mascot->Get<QuestionMascot>()->Think();
    colorCarousel->InitializeDefaultColor();
    Start(MakePageAfterLayout(), EndsWhen::Destroyed);
}

Routine ColoringPictureQuestionScreen::MakePageAfterLayout() {
    co_await EndOfFrame();
    Arrange();
    logger->Debug("Offset: {0}", contentContainer->preferred.y);
    game->InitializeDrawingPanel();
}

void ColoringPictureQuestionScreen::Arrange() {
    constexpr float gap = 24, controlsWidth = 1080, scaleBeside = 0.75f;
    constexpr float wholePalette = 700, oneRow = 420, lowestForWholePalette = 2100;
    const Vec2 room = node->RealSize();
    const bool isWide = room.x > room.y;
    const float header = BelowMissionHeader::Height(*node);
    const float side = WideScreen::Is(*node) ? (room.x - WideScreen::FrameWidth(*node)) / 2 : 2 * gap;
    mascot->SetActive(isWide);
    contentContainer->Get<RoundEffect>()->SetBottomLeftRound(isWide);
    contentContainer->Get<RoundEffect>()->SetBottomRightRound(isWide);
    contentContainer->preferred.y = isWide || room.y >= lowestForWholePalette ? wholePalette : oneRow;
    if (isWide) {
        PlaceControls({controlsWidth, (room.y - header - 2 * gap) / scaleBeside}, scaleBeside, {-side, 2 * gap});
        game->node->SetOffsets({{side, 2 * gap}, {-controlsWidth * scaleBeside - side - 2 * gap, -header - gap}});
    } else {
        PlaceControls({room.x, room.y - header}, 1, {0, 0});
        const float above = header + asking->rect.Size().y;
        game->node->SetOffsets({{gap, contentContainer->preferred.y + gap * 1.5f}, {-gap, -above}});
    }
}

// The menu of tools lies above the veil and the rest below it, so they are two nodes in one place.
void ColoringPictureQuestionScreen::PlaceControls(Vec2 size, float scale, Vec2 corner) {
    for (const Ref<Node>& layer : {controls, toolMenu}) {
        layer->size = size;
        layer->scale = Evenly(scale);
        layer->position = corner;
        layer->LayOut();
    }
}

}  // namespace Kelmo::App::Mission
