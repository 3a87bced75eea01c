#include "backend/speech/voice.h"

#include "engine/files/files.h"

#include <sndfile.h>
#include <spawn.h>
#include <sys/wait.h>

#include <array>
#include <csignal>
#include <memory>

extern char** environ;

namespace Backend {

namespace fs = std::filesystem;
using SoundFile = std::unique_ptr<SNDFILE, int (*)(SNDFILE*)>;

static bool EndsWell(pid_t process, const Deadline& deadline) {
    int result = 1;
    while (waitpid(process, &result, WNOHANG) == 0) {
        if (deadline.HasPassed()) kill(process, SIGKILL);
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return result == 0;
}

// The text goes through a file, never through a shell or into the options.
static bool SpeakInto(const fs::path& wave, const Utterance& utterance, const Deadline& deadline) {
    const fs::path text = wave.parent_path() / "text";
    Engine::WriteFile(text, utterance.text);
    std::string program = utterance.program, voice = "-v" + utterance.voice,
                speed = "-s" + std::to_string(utterance.wordsAMinute), from = "-f" + text.string(),
                into = "-w" + wave.string();
    char* arguments[] = {program.data(), voice.data(), speed.data(), from.data(), into.data(), nullptr};
    pid_t process = 0;
    return posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ) == 0 &&
           EndsWell(process, deadline);
}

static bool Compress(const fs::path& wave, const fs::path& ogg) {
    SF_INFO info{};
    const SoundFile in(sf_open(wave.c_str(), SFM_READ, &info), sf_close);
    if (!in) return false;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    const SoundFile out(sf_open(ogg.c_str(), SFM_WRITE, &info), sf_close);
    if (!out) return false;
    std::array<float, 4096> samples;  // the encoder's stack bears no more at a time
    for (sf_count_t count; (count = sf_read_float(in.get(), samples.data(), samples.size())) > 0;)
        if (sf_write_float(out.get(), samples.data(), count) != count) return false;
    return true;
}

std::optional<std::string> KeptSound(const fs::path& keptAt) {
    auto sound = Engine::ReadFile(keptAt);
    const bool wasLost = sound && sound->empty();  // in a power cut right after it was spoken
    return wasLost ? std::nullopt : sound;
}

std::optional<std::string> Speak(const Utterance& utterance, const fs::path& keptAt, const Deadline& deadline) {
    if (auto sound = KeptSound(keptAt)) return sound;
    // Two visitors may want the same text at once: each works in files of their own.
    std::string folder = keptAt.string() + "-XXXXXX";
    fs::create_directories(keptAt.parent_path());
    if (!mkdtemp(folder.data())) return std::nullopt;
    const fs::path wave = folder + "/wave", ogg = folder + "/ogg";
    if (SpeakInto(wave, utterance, deadline) && Compress(wave, ogg)) fs::rename(ogg, keptAt);
    fs::remove_all(folder);
    return KeptSound(keptAt);
}

}  // namespace Backend
