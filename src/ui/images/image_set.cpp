/*
 * Maps image keys to sprite names. The asset's JSON holds the keys as text, and OnLoaded turns
 * them into enum values once, so that later lookups need no text.
 */
#include "ui/images/image_set.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(ImageSet, json<&T::defaultSprite, &T::images>())

void ImageSet::OnLoaded(Assets&) {
    for (const auto& [name, sprite] : images) {
        const std::optional<ImagesEnum> key = FindValue<ImagesEnum>(name);
        // A misspelt key stops the loading here and does not silently end up as the default
        // sprite.
        if (!key) throw std::invalid_argument("there is no image key " + name);
        Add(*key, sprite);
    }
}

const std::string& ImageSet::operator[](ImagesEnum key) const {
    const auto found = imagesDictionary.find(key);
    // The reference points into the set, so it must not be used after Remove for that key.
    return found == imagesDictionary.end() ? defaultSprite : found->second;
}

void ImageSet::Add(ImagesEnum key, std::string sprite) {
    // emplace leaves an existing entry untouched, so the first picture stays when this throws.
    if (!imagesDictionary.emplace(key, std::move(sprite)).second)
        throw std::invalid_argument("the set has a picture for " + std::string(NameOf(key)));
}

void Read(const JsonValue& value, ImagesEnum& target) {
    // NoImage is the only negative key, and it is dealt with before the engine's reader is called.
    if (value.json.is_null() || value.json == -1)
        target = ImagesEnum::NoImage;
    else
        Engine::Read<ImagesEnum>(value, target);
}

std::optional<ImagesEnum> FindImage(std::string_view name) {
    if (EqualIgnoringCase(name, "NoImage")) return ImagesEnum::NoImage;
    return FindValueIgnoringCase<ImagesEnum>(name);
}

}  // namespace Kelmo
