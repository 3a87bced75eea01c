#include "engine/sound/samples.h"

#include <sndfile.h>

#include <algorithm>
#include <cstring>
#include <memory>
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
        return memory.at = std::clamp<sf_count_t>(base + offset, 0, Size(data));
    }
    static sf_count_t Read(void* target, sf_count_t count, void* data) {
        Memory& memory = Of(data);
        const std::string_view part = memory.bytes.substr(memory.at, count);
        std::memcpy(target, part.data(), part.size());
        memory.at += part.size();
        return part.size();
    }
};

struct OpenSound {
    explicit OpenSound(std::string_view bytes) : memory{bytes} {
        SF_VIRTUAL_IO calls{Memory::Size, Memory::Seek, Memory::Read, nullptr, Memory::Tell};
        file.reset(sf_open_virtual(&calls, SFM_READ, &info, &memory));
        if (!file) throw std::runtime_error(sf_strerror(nullptr));
    }
    SoundFormat Format() const { return {info.samplerate, std::min(info.channels, 2), info.frames}; }

    Memory memory;
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file{nullptr, sf_close};
};

}  // namespace

SoundFormat ReadFormat(std::string_view bytes) { return OpenSound(bytes).Format(); }

Samples Decode(std::string_view bytes) {
    const OpenSound sound(bytes);
    const int channels = sound.info.channels;
    Samples samples{sound.Format(), {}};
    samples.format.count = 0;
    std::vector<std::int16_t> block(4096 * channels);
    // The header's count may be wrong.
    while (const sf_count_t count = sf_readf_short(sound.file.get(), block.data(), 4096)) {
        for (sf_count_t i = 0; i < count; ++i)
            for (int channel = 0; channel < samples.format.channels; ++channel)  // of a film's six, say, left and right
                samples.values.push_back(block[i * channels + channel]);
        samples.format.count += count;
    }
    return samples;
}

}  // namespace Engine
