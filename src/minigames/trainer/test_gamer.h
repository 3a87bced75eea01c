// For tests and measurements: a child that opens games from its home, and what it has reported of them.
#pragma once

#include "engine/http/url.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/layered_source.h"
#include "engine/text/text.h"
#include "testing/child.h"

namespace Kelmo {

struct Gamer : Child {
    Gamer(Outside& outside, const ChildOptions& options) : Child(outside, options) {
        if (page->isShown) LogIn();
        Until([this] { return Sees("monster_feeder_widget"); }, 900);
    }

    void Pass(float seconds) { Step(static_cast<int>(seconds * static_cast<float>(frameRate))); }
    std::string Read(const std::string& path) { return Find(path)->GetBelow<Text>()->text; }

    void Open(const std::string& tile, const std::string& screen) {
        Pass(1);
        Until([&] { return CanTap(tile) || (stage.pointers.Scroll(0, {}, {0, -1}), false); }, 300);
        Pass(1);
        Go(tile, screen);
        Pass(1);
    }

    std::vector<TextMap> Posted(std::string_view ending) const {
        std::vector<TextMap> forms;
        for (const HttpRequest& request : network->sent)
            if (request.url.ends_with(ending)) forms.push_back(ParseQuery(request.body));
        return forms;
    }

    // A clip with these words in its name, or with "band" any music in layers.
    bool Hears(const std::string& words) const {
        for (const Ref<AudioSource>& source : stage.Root().GetAllBelow<AudioSource>(false))
            if (source->IsPlaying() && source->Clip()->name.find(words) != std::string::npos) return true;
        const auto bands = stage.Root().GetAllBelow<LayeredSource>(false);
        return words == "band" && std::ranges::any_of(bands, [](const auto& band) { return band->IsPlaying(); });
    }
};

}  // namespace Kelmo
