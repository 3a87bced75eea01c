// Plays a long file while it decodes it, a little ahead: whole, a minute of music would take 10 MB.
#pragma once

#include "engine/sound/sound_reader.h"
#include "engine/sound/speaker.h"

namespace Engine {

class FileVoice final : public SoundStream {
public:
    FileVoice(std::shared_ptr<const SoundDevice>, Jobs&, std::string file);
    ~FileVoice() override { Stop(); }

    void Play(float from) override;
    void Stop() override;
    bool IsPlaying() const override;
    float Position() const override;
    void SetPosition(float seconds) override { Play(seconds); }
    void SetLoops(bool on) override { loops = on; }

private:
    Routine KeepFilled();
    void Fill();

    Jobs& jobs;
    Ref<RoutineJob> filling;
    const std::string file;
    SoundReader reader{file};
    float start = 0;  // where in the file the stream began
    bool loops = false;
    bool hasMore = false;  // to decode
};

}  // namespace Engine
