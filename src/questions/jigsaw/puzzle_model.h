// A picture to be cut up and put together again.
#pragma once

#include "mission/question/question_builders.h"

namespace Kelmo::App::Mission {

struct PuzzleModel {
    std::string id, image_url;
    int pieces_count = 0;
    float show_time = 2.5f;        // seconds for which the finished picture stays
    Ref<Sprite> image_url_sprite;  // null when it could not be fetched
};

class PuzzleModelBuilder : public Object {
    DESCRIBED
public:
    PuzzleModel Build(const Json& question);

private:
    Ref<IModelizer> modelizer;
    Ref<IImageDownloader> images;
};

}  // namespace Kelmo::App::Mission
