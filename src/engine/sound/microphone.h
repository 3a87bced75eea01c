// What the app hears: stage.Shared<Microphone>(). Whoever records asks the Device for permission first.
#pragma once

#include "engine/scene/stage.h"
#include "engine/sound/samples.h"

#include <optional>
#include <span>

namespace Engine {

class SoundInput;

class Microphone {
public:
    explicit Microphone(Stage&);
    ~Microphone();

    std::vector<std::string> Devices() const;  // their names; none on a machine that cannot listen

    // Records in one channel, and over the beginning once the seconds are full. An empty name means the usual device.
    // Returns false, with a warning, where there is none or the system keeps it from the app.
    bool Start(const std::string& device, int seconds, int rate);
    void Stop();  // what was recorded stays until the next start
    bool IsRecording() const { return input != nullptr; }  // it stops by itself when the device is pulled out

    long Position() const { return position; }              // of the next sample
    const Samples& Recording() const { return recording; }  // all the seconds; silent where nothing has come yet
    void Read(std::span<float> values, long from) const;    // from -1 to 1; goes on at the beginning

    // For tests, whose silent stages have no other device: one that hears this from each start on, and then nothing.
    void PlugIn(Samples sound) { pluggedIn = std::move(sound); }

private:
    std::unique_ptr<SoundInput> Open(const std::string& device, int rate) const;
    Routine Listen();
    void TakeSamples();

    Stage& stage;
    std::optional<Samples> pluggedIn;
    std::unique_ptr<SoundInput> input;
    Samples recording;
    long position = 0;
};

}  // namespace Engine
