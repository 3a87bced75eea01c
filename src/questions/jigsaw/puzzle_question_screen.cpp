#include "questions/jigsaw/puzzle_question_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(PuzzleQuestionScreen,
    inject<&T::questionTextBuilder, &T::puzzleModelBuilder, &T::babel>(),
    child<&T::mascot>(),
    child<&T::question>(),
    child<&T::game>())

void PuzzleQuestionScreen::ApplyModel(const Payload& shown, const Ref<MissionContext>& context) {
    const Json data = shown.As<Json>();
    const Ref<ContentModel> words = questionTextBuilder->Build(data);
    const PuzzleModel puzzle = puzzleModelBuilder->Build(data);
    if (!puzzle.image_url_sprite) {
        words->text = babel->GetText("The picture got lost. Tap the arrow to go on.");
        words->audio_url_clip = nullptr;
    }
    question->ApplyModel(*words);
    game->ApplyModel(puzzle, context);
    mascot->Think();
}

}  // namespace Kelmo::App::Mission
