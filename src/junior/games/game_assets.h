// Fetches the pictures and sounds of a game into the fields of its model. What cannot be had stays null.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/sound/audio_clip.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class GameAssets : public RefTarget {
public:
    GameAssets(Stage& stage, Ref<Object> model) : stage(stage), model(std::move(model)) {}

    void Add(const std::string& url, Ref<AudioClip>& field);
    void Add(const std::string& url, Ref<Sprite>& field);
    Routine Download();  // one at a time, in the order in which they were added

private:
    template <class Controller, class T>
    void AddFor(const std::string& url, Ref<T>& field);
    void LoadNext();

    Stage& stage;
    const Ref<Object> model;  // which the fields belong to
    std::vector<std::function<void()>> loads;
    std::size_t loaded = 0;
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
