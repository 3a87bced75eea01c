/*
 * Reads a sound file's format or all its samples through a SoundReader that lasts for one call.
 */
#include "engine/sound/samples.h"
#include "engine/sound/sound_reader.h"

#include <limits>

namespace Engine {

SoundFormat ReadFormat(std::string_view file) { return SoundReader(file).Format(); }

Samples Decode(std::string_view file) { return SoundReader(file).Read(std::numeric_limits<long>::max()); }

}  // namespace Engine
