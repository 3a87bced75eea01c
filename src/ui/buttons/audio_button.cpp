#include "ui/buttons/audio_button.h"

namespace Kelmo {

DESCRIBE(KelmoAudioButton)

}  // namespace Kelmo
