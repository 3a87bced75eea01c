#include "mission/instructions/instructions_model.h"
#include "engine/objects/json.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::Mission {

DESCRIBE(InstructionsItemModel, json<&T::type, &T::content, &T::text, &T::audio_url, &T::image_url, &T::video_url>())
DESCRIBE(InstructionsModel, json<&T::type, &T::title, &T::items>(), tells<&T::ProvideSpec>())

DataSpec InstructionsModel::ProvideSpec() {
    DataSpec spec{std::string(Type)};
    spec.Nested("items").Image("image_url", std::string(CacheNames::Default));
    return spec;
}

}  // namespace Kelmo::App::Mission
