/*
 * Decodes a file in quarter-second pieces and keeps about two seconds queued in the stream it
 * derives from. Play() fills the queue at once and starts a routine that tops it up at the end of
 * each frame, until the file ends or Stop() is called.
 */
#include "engine/sound/file_voice.h"

#include <cmath>

namespace Engine {

FileVoice::FileVoice(std::shared_ptr<const SoundDevice> on, Jobs& jobs, std::string file)
    : SoundStream(std::move(on)), jobs(jobs), file(std::move(file)) {}

void FileVoice::Play(float from) {
    Stop();
    reader.Seek(start = from);
    hasMore = true;
    Fill();
    filling = jobs.Start(this, KeepFilled());
}

void FileVoice::Stop() {
    if (filling) filling->Stop();
    hasMore = false;
    Clear();
}

// Also while a long frame has let the stream run dry.
bool FileVoice::IsPlaying() const { return hasMore || SoundStream::IsPlaying(); }

// The time played runs on through the loops: begun at 50 in a file of 60 seconds, it is at 5 after
// 15.
float FileVoice::Position() const { return std::fmod(start + SecondsPlayed(), reader.Format().Seconds()); }

Routine FileVoice::KeepFilled() {
    while (hasMore) {
        co_await EndOfFrame();
        Fill();
    }
}

void FileVoice::Fill() {
    constexpr float secondsAhead = 2;
    const long piece = reader.Format().rate / 4;
    while (hasMore && SecondsLeft() < secondsAhead) {
        Samples samples = reader.Read(piece);
        // An empty piece marks the end. If the second read is empty too, the file holds nothing,
        // and hasMore ends what would otherwise be an endless loop.
        if (samples.values.empty() && loops) {
            reader.Seek(0);
            samples = reader.Read(piece);
        }
        hasMore = !samples.values.empty();
        if (hasMore) Append(samples);
    }
    Resume();
}

}  // namespace Engine
