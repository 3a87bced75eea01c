// A picture to colour, or to trace.
#pragma once

#include "mission/question/question_builders.h"

namespace Kelmo::App::Mission {

struct ColoringPictureModel {
    std::string id, display_type, image_url;
    Ref<Sprite> image_url_sprite;  // null when it could not be fetched

    bool IsFreedraw() const { return display_type == "freedraw"; }
};

class ColoringPictureModelBuilder : public Object {
    DESCRIBED
public:
    ColoringPictureModel Build(const Json& question);

private:
    Ref<IModelizer> modelizer;
    Ref<IImageDownloader> images;
};

}  // namespace Kelmo::App::Mission
