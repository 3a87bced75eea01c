/*
 * Decodes a sound file in memory with libsndfile, which reads the bytes through the calls of
 * Memory. OpenFile holds the bytes' view, the header and the library's handle together. The handle
 * points to the Memory inside it, so an OpenFile must stay where it was built; SoundReader
 * therefore keeps it behind a pointer.
 */
#include "engine/sound/sound_reader.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace Engine {

namespace {

// A file in memory, as the library wants to read it.
struct Memory {
    std::string_view bytes;
    sf_count_t at = 0;

    static Memory& Of(void* data) { return *static_cast<Memory*>(data); }
    static sf_count_t Size(void* data) { return Of(data).bytes.size(); }
    static sf_count_t Tell(void* data) { return Of(data).at; }
    static sf_count_t Seek(sf_count_t offset, int from, void* data) {
        Memory& memory = Of(data);
        const sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? memory.at : Size(data);
        // Staying within the bytes matters to Read(), whose substr throws when it starts beyond
        // the end.
        return memory.at = std::clamp<sf_count_t>(base + offset, 0, Size(data));
    }
    static sf_count_t Read(void* target, sf_count_t count, void* data) {
        Memory& memory = Of(data);
        // Near the end substr gives fewer bytes than asked for, and none at the end itself.
        const std::string_view part = memory.bytes.substr(memory.at, count);
        std::memcpy(target, part.data(), part.size());
        memory.at += part.size();
        return part.size();
    }
};

}  // namespace

struct SoundReader::OpenFile {
    explicit OpenFile(std::string_view bytes) : memory{bytes} {
        // The null is the call for writing, which reading does not need.
        SF_VIRTUAL_IO calls{Memory::Size, Memory::Seek, Memory::Read, nullptr, Memory::Tell};
        file.reset(sf_open_virtual(&calls, SFM_READ, &info, &memory));
        // Without a handle to ask, the library tells the error of the last failed opening.
        if (!file) throw std::runtime_error(sf_strerror(nullptr));
    }

    // Declared before file and so destroyed after it: the handle is closed while the memory it
    // points to still exists.
    Memory memory;
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file{nullptr, sf_close};
};

SoundReader::SoundReader(std::string_view file) : open(std::make_unique<OpenFile>(file)) {}
SoundReader::~SoundReader() = default;

SoundFormat SoundReader::Format() const {
    return {open->info.samplerate, std::min(open->info.channels, 2), open->info.frames};
}

Samples SoundReader::Read(long wanted) {
    constexpr long blockSize = 4096;
    const int channels = open->info.channels;
    Samples samples{Format(), {}};
    // Refers to the count that is returned, which thus tells what was really decoded, whatever the
    // header says.
    long& done = samples.format.count = 0;
    std::vector<std::int16_t> block(blockSize * channels);
    // For 10000 wanted, the blocks are 4096, 4096 and 1808, and then a request for 0 ends the
    // loop. Subtracting done keeps the largest long, which Decode() passes, from overflowing.
    while (const long count = sf_readf_short(open->file.get(), block.data(), std::min(blockSize, wanted - done))) {
        for (long i = 0; i < count; ++i)
            for (int channel = 0; channel < samples.format.channels; ++channel)  // of a film's six, say, left and right
                samples.values.push_back(block[i * channels + channel]);
        done += count;
    }
    return samples;
}

void SoundReader::Seek(float seconds) {
    // In double, because a float counts single samples only up to 16777216, about 380 seconds at
    // 44100.
    const auto sample = static_cast<sf_count_t>(double{seconds} * open->info.samplerate);
    sf_seek(open->file.get(), std::clamp<sf_count_t>(sample, 0, open->info.frames), SEEK_SET);
}

}  // namespace Engine
