// The sprites of a stage and their pixels on the graphics processor: stage.Shared<Sprites>().
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/scene/stage.h"

#include <filesystem>
#include <unordered_map>

namespace Engine {

class Sprites {
public:
    explicit Sprites(Stage& stage) : stage(stage), atlas(stage.Shared<Atlas>()) {}

    std::vector<std::filesystem::path> folders;  // of the pictures that have names

    // "things/apple" is the file apple.svg, .png, .jpg or .webp in a folder called things.
    // "kelmo/hello#head" is the group with that id of an SVG; "kelmo/hello#head!eyes!ears" lacks two of its parts.
    // "backgrounds/sea@0.6x0.8" is the middle, with that share of the width, and of the height from the lower edge up.
    Ref<Sprite> Find(const std::string& name);  // throws std::invalid_argument where there is none
    Ref<Sprite> Get(const std::string& name);   // reports it and returns a blank card instead
    static Ref<Sprite> Blank();

    // Of a file from elsewhere. Calls in a later frame; reports one that nobody can read, and calls with null.
    void Load(const std::string& name, std::string file, std::function<void(Ref<Sprite>)> done);

    struct Pixels {
        const Texture* texture;  // null as long as there are none
        Rect area;               // of the texture
        Rect place;              // within the sprite
    };
    // The best there are for this many pixels to a unit. Better ones may come in a later frame, though not
    // for each small step while the picture grows.
    Pixels PixelsOf(Sprite&, float scale, bool isMoving);

    std::size_t limit = 64 << 20;  // in bytes; beyond it go the pixels that have not been drawn for longest

private:
    void Draw(const Ref<Sprite>&, float scale);
    void Keep(Sprite&, float scale, Drawing);
    void MakeRoom();

    Stage& stage;
    Atlas& atlas;
    std::unordered_map<std::string, Ref<Sprite>> known;
    std::vector<Weak<Sprite>> drawn;  // those with pixels
};

void Read(const Setting&, Ref<Sprite>&);  // its name

}  // namespace Engine
