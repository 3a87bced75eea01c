// Fetches the pictures and sounds of a game into the fields of its model. What cannot be had stays null.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/sound/audio_clip.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

// All are under way at once: one after the other, the child would look at a black screen for seconds.
class GameAssets : public RefTarget {
public:
    GameAssets(Stage& stage, Ref<Object> model) : stage(stage), model(std::move(model)) {}

    void Load(const std::string& url, Ref<AudioClip>& field);
    void Load(const std::string& url, Ref<Sprite>& field);
    bool AreThere() const { return missing == 0; }

private:
    template <class Controller, class T>
    void LoadWith(const std::string& url, Ref<T>& field);

    Stage& stage;
    const Ref<Object> model;  // which the fields belong to
    int missing = 0;
};

void ShowSprite(Picture&, const Ref<Sprite>&);  // without one, it shows nothing
float SecondsOf(const Ref<AudioClip>&);         // 0 without one

// The first of these references with that id; null when there is none.
template <class T>
Ref<T> FindById(const std::vector<Ref<T>>& all, int id) {
    const auto found = std::ranges::find(all, id, [](const Ref<T>& one) { return one->ReferenceID(); });
    return found == all.end() ? nullptr : *found;
}

}  // namespace Kelmo::Junior
