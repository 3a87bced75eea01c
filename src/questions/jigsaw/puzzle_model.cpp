#include "questions/jigsaw/puzzle_model.h"
#include "questions/extreme/backend_timings.h"

namespace Kelmo::App::Mission {

DESCRIBE(PuzzleModelBuilder, singleton(), inject<&T::modelizer>(), inject<&T::images>("Questions"))

PuzzleModel PuzzleModelBuilder::Build(const Json& question) {
    const Ref<QuestionLite> lite = modelizer->Modelize<QuestionLite>(question);
    return {.id = lite->id,
            .image_url = lite->image_url,
            .pieces_count = lite->pieces_count,
            .show_time = modelizer->Modelize<Timings::BackendTimings>(question)->show_time,
            .image_url_sprite = images->GetImage(lite->image_url)};
}

}  // namespace Kelmo::App::Mission
