#include "questions/colouring/coloring_picture_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(ColoringPictureModelBuilder, singleton(), inject<&T::modelizer>(), inject<&T::images>("Questions"))

ColoringPictureModel ColoringPictureModelBuilder::Build(const Json& question) {
    const Ref<QuestionLite> lite = modelizer->Modelize<QuestionLite>(question);
    return {lite->id, lite->display_type, lite->image_url, images->GetImage(lite->image_url)};
}

}  // namespace Kelmo::App::Mission
