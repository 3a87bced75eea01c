/*
 * Records from an OpenAL device or from plugged-in samples, both behind SoundInput, into a ring of
 * fixed length. Start() makes the ring and opens the input, Listen() moves new samples over in
 * each frame, and Stop() fetches the rest. The input is null whenever nothing is being recorded,
 * and IsRecording() goes by that.
 */
#include "engine/sound/microphone.h"
#include "engine/sound/speaker.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <cstring>

namespace Engine {

class SoundInput {
public:
    virtual ~SoundInput() = default;
    virtual std::vector<std::int16_t> Take() = 0;  // what has come since the last time
    virtual bool IsConnected() const { return true; }
};

namespace {

class CaptureDevice final : public SoundInput {
public:
    // Takes over the opened device, which the destructor closes.
    explicit CaptureDevice(ALCdevice* opened) : device(opened) { alcCaptureStart(device); }
    ~CaptureDevice() override { alcCaptureCloseDevice(device); }

    std::vector<std::int16_t> Take() override {
        // Asks first how many samples are waiting, because OpenAL refuses a request for more than
        // it has.
        std::vector<std::int16_t> values(Ask(ALC_CAPTURE_SAMPLES));
        if (!values.empty()) alcCaptureSamples(device, values.data(), static_cast<ALCsizei>(values.size()));
        return values;
    }
    bool IsConnected() const override { return Ask(ALC_CONNECTED); }

private:
    ALCint Ask(ALCenum question) const {
        // Stays 0 when the question fails, which then reads as no samples or no connection.
        ALCint answer = 0;
        alcGetIntegerv(device, question, 1, &answer);
        return answer;
    }

    ALCdevice* const device;
};

class PlayedRecording final : public SoundInput {
public:
    PlayedRecording(Samples sound, int rate, const Clock& clock)
        : sound(std::move(sound)), rate(rate), clock(clock), start(clock.real) {}

    std::vector<std::int16_t> Take() override {
        std::vector<std::int16_t> values;
        // Counts from the start instead of adding up each frame's share, so rounding errors cannot
        // gather. Half a second at a rate of 600 makes 300 due; with 290 taken, 10 follow.
        for (const long due = std::lround((clock.real - start) * rate); taken < due; ++taken) {
            // Picks a sample without smoothing: a sound at 1200 recorded at 600 gives its samples
            // 0, 2, 4. Multiplying comes first, as the quotient of the rates alone would lose its
            // fraction.
            const long at = taken * sound.format.rate / rate;
            // Takes the first channel only, and zeros after the end.
            values.push_back(at < sound.format.count ? sound.values[at * sound.format.channels] : 0);
        }
        return values;
    }

private:
    const Samples sound;
    const int rate;
    const Clock& clock;
    const double start;
    long taken = 0;
};

}  // namespace

Microphone::Microphone(Stage& stage) : stage(stage) {}

// Listen() works on this object, so it must end with it.
Microphone::~Microphone() { stage.jobs.EndAllOf(this); }

std::vector<std::string> Microphone::Devices() const {
    if (pluggedIn) return {"Recording"};
    if (stage.Shared<Speaker>().isSilent) return {};
    std::vector<std::string> names;
    const char* name = alcGetString(nullptr, ALC_CAPTURE_DEVICE_SPECIFIER);  // one after another, up to an empty one
    for (; name && *name; name += std::strlen(name) + 1) names.emplace_back(name);
    return names;
}

std::unique_ptr<SoundInput> Microphone::Open(const std::string& device, int rate) const {
    if (pluggedIn) return std::make_unique<PlayedRecording>(*pluggedIn, rate, stage.clock);
    // Holds for silent stages too, where Devices() names none, so that no real device is opened
    // there.
    if (Devices().empty()) return nullptr;
    constexpr int secondsKept = 2;  // for a frame that comes late
    ALCdevice* const opened =
        alcCaptureOpenDevice(device.empty() ? nullptr : device.c_str(), rate, AL_FORMAT_MONO16, secondsKept * rate);
    return opened ? std::make_unique<CaptureDevice>(opened) : nullptr;
}

bool Microphone::Start(const std::string& device, int seconds, int rate) {
    Stop();
    const long count = static_cast<long>(seconds) * rate;
    if (count <= 0) throw std::invalid_argument("a recording needs some time");
    // Replaced before the input is opened: after a start that returns false the old recording is
    // gone, while one that throws leaves it. The count is above 0 here, as the remainder in
    // TakeSamples() needs.
    recording = {{rate, 1, count}, std::vector<std::int16_t>(count)};
    position = 0;
    input = Open(device, rate);
    if (!input) {
        Console::Write({ConsoleKind::Warning, "There is no microphone that the app may use."});
        return false;
    }
    stage.jobs.Start(this, Listen());
    return true;
}

void Microphone::Stop() {
    // Fetches what has come since the last frame, which would go with the input.
    if (input) TakeSamples();
    input = nullptr;
    stage.jobs.EndAllOf(this);
}

// Needs an input whenever it resumes: Start() sets it beforehand, and Stop() ends the routine when
// taking it away.
Routine Microphone::Listen() {
    while (input->IsConnected()) {
        TakeSamples();
        co_await NextFrame();
    }
    input = nullptr;
    Console::Write({ConsoleKind::Warning, "The microphone has gone."});
}

void Microphone::TakeSamples() {
    for (const std::int16_t value : input->Take()) {
        recording.values[position] = value;
        position = (position + 1) % recording.format.count;
    }
}

void Microphone::Read(std::span<float> values, long from) const {
    const long count = recording.format.count;
    // Before the first start there is no ring, and the remainder below would divide by zero.
    if (count == 0) return void(std::ranges::fill(values, 0.0f));
    // A remainder keeps its sign in C++, so a negative place is lifted first: -50 in a ring of
    // 1200 becomes 1150.
    long at = (from % count + count) % count;
    // Dividing by 32768 turns -32768 into -1, and 32767 into just under 1.
    for (float& value : values) value = recording.values[at++ % count] / 32768.0f;
}

}  // namespace Engine
