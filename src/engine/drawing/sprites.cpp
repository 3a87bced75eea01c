#include "engine/drawing/sprites.h"
#include "engine/objects/console.h"

#include <cmath>
#include <fstream>
#include <optional>
#include <sstream>

namespace Engine {

// ---- by name ----

static std::string ReadFile(const std::vector<std::filesystem::path>& folders, const std::string& name) {
    for (const std::filesystem::path& folder : folders)
        for (const char* kind : {".svg", ".png", ".jpg", ".webp"}) {
            const std::ifstream file(folder / (name + kind), std::ios::binary);
            if (file) return (std::ostringstream() << file.rdbuf()).str();
        }
    throw std::invalid_argument("there is no such file");
}

// Of the middle, and from the lower edge up.
static Artwork PartOf(const Artwork& whole, const std::string& shares) {
    float width = 1, height = 1;
    char x = 'x';
    std::istringstream(shares) >> width >> x >> height;
    const float margin = (1 - width) / 2 * whole.size.x;
    return whole.Cut({{margin, 0}, {whole.size.x - margin, height * whole.size.y}});
}

static Artwork ReadArtwork(const std::vector<std::filesystem::path>& folders, const std::string& name) {
    std::istringstream words(name);
    std::string file, hidden;
    std::getline(words, file, '!');
    SvgPart part;
    while (std::getline(words, hidden, '!')) part.without.push_back(hidden);
    if (const std::size_t shares = file.find('@'); shares != std::string::npos)
        return PartOf(Artwork(ReadFile(folders, file.substr(0, shares))), file.substr(shares + 1));
    if (const std::size_t group = file.find('#'); group != std::string::npos) {
        part.id = file.substr(group + 1);
        file.resize(group);
    }
    return Artwork(ReadFile(folders, file), std::move(part));
}

static std::string Complaint(const std::string& name, const std::string& reason) {
    return "the picture " + name + " cannot be read: " + reason;
}

Ref<Sprite> Sprites::Find(const std::string& name) {
    Ref<Sprite>& sprite = known[name];
    if (sprite) return sprite;
    try {
        sprite = Make<Sprite>(ReadArtwork(folders, name));
    } catch (const std::invalid_argument& error) {
        throw std::invalid_argument(Complaint(name, error.what()));
    }
    sprite->name = name;
    return sprite;
}

static const char* const blankCard = R"(<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240">
<rect width="240" height="240" rx="44" fill="#DDE3EC"/>
<g fill="#F3F5F9"><circle cx="166" cy="82" r="20"/><path d="M36 188 L96 104 L136 156 L160 128 L204 188 Z"/></g></svg>)";

Ref<Sprite> Sprites::Blank() { return Make<Sprite>(Artwork(blankCard)); }

Ref<Sprite> Sprites::Get(const std::string& name) {
    try {
        return Find(name);
    } catch (const std::invalid_argument& error) {
        Console::Write({ConsoleKind::Error, error.what()});
        return Blank();
    }
}

void Sprites::Load(const std::string& name, std::string file, std::function<void(Ref<Sprite>)> done) {
    struct Result {
        std::optional<Artwork> artwork;
        std::string fault;
    };
    const auto read = [file = std::move(file)]() -> Result {
        try {
            return {CheckedArtwork(file), {}};
        } catch (const std::exception& error) {  // also where the memory does not suffice
            return {{}, error.what()};
        }
    };
    stage.workers.Run(read, [name, done = std::move(done)](Result result) {
        if (!result.artwork) {
            Console::Write({ConsoleKind::Error, Complaint(name, result.fault)});
            return done(nullptr);
        }
        const auto sprite = Make<Sprite>(std::move(*result.artwork));
        sprite->name = name;
        done(sprite);
    });
}

// ---- pixels ----

Sprites::Pixels Sprites::PixelsOf(Sprite& sprite, float scale, bool isMoving) {
    constexpr float smallest = 32, largest = 4096;  // pixels along the longer side
    const float length = std::max(sprite.size.x, sprite.size.y);
    scale = std::clamp(scale, smallest / length, largest / length);
    if (!sprite.artwork.isSvg) scale = std::min(scale, 1.0f);

    const auto misfit = [scale](const Sprite::Pixels& pixels) { return std::abs(std::log(pixels.scale / scale)); };
    const auto best = std::ranges::min_element(sprite.pixels, {}, misfit);
    const bool known = best != sprite.pixels.end();
    const float stretched = known ? scale / best->scale : 0;
    const bool fits = stretched > 0.5f && stretched < (isMoving ? 2 : 1.02f);
    if (!fits && sprite.artwork.file && !sprite.isBeingDrawn) Draw(sprite, scale);
    if (!known) return {};
    best->lastFrame = stage.clock.frame;
    if (best->patch) return {&best->patch->texture, best->patch->area, best->place};
    return {best->texture.get(), {{0, 1}, {1, 0}}, best->place};
}

void Sprites::Draw(const Ref<Sprite>& sprite, float scale) {
    sprite->isBeingDrawn = true;
    stage.workers.Run([artwork = sprite->artwork, scale] { return artwork.Draw(scale); },
                      [this, sprite, scale](Drawing drawing) { Keep(*sprite, scale, std::move(drawing)); });
}

void Sprites::Keep(Sprite& sprite, float scale, Drawing drawing) {
    sprite.isBeingDrawn = false;
    Sprite::Pixels pixels{.scale = scale, .place = drawing.place};
    pixels.bytes = drawing.bitmap.bytes.size();
    pixels.lastFrame = stage.clock.frame;
    if (std::max(drawing.bitmap.width, drawing.bitmap.height) <= Atlas::largest)
        pixels.patch = atlas.Add(drawing.bitmap);
    else
        pixels.texture = std::make_shared<Texture>(std::move(drawing.bitmap));

    // This one may still be listed, too, when its pixels have made room for others.
    std::erase_if(drawn, [](const Weak<Sprite>& listed) { return !listed.Get() || listed.Get()->pixels.empty(); });
    if (sprite.pixels.empty()) drawn.push_back(Ref<Sprite>(sprite));
    sprite.pixels.push_back(std::move(pixels));
    MakeRoom();
}

void Sprites::MakeRoom() {
    // A world behind pages that are gone may be as large as the window. A small picture of it stays, to be shown until
    // there is a sharp one again.
    constexpr std::size_t large = 1 << 20;
    const auto isLarge = [](const Sprite::Pixels& pixels) { return pixels.bytes > large; };
    const auto isOutOfSight = [&](const Sprite::Pixels& pixels) { return pixels.lastFrame < stage.clock.frame - 1; };
    for (const Weak<Sprite>& listed : drawn) {
        Sprite& sprite = *listed.Get();
        const bool isLeftOver = sprite.Block()->strong == 1;  // only `known` still has it
        if (!isLeftOver || !std::ranges::all_of(sprite.pixels, isOutOfSight)) continue;
        if (std::ranges::all_of(sprite.pixels, isLarge) && !sprite.pixels.empty())
            Draw(sprite, sprite.pixels.front().scale / 8);
        else
            std::erase_if(sprite.pixels, isLarge);
    }

    std::size_t bytes = 0;
    std::vector<std::pair<long, Sprite*>> byAge;  // the last frame of each set of pixels
    for (const Weak<Sprite>& sprite : drawn)
        for (const Sprite::Pixels& pixels : sprite.Get()->pixels) {
            bytes += pixels.bytes;
            byAge.emplace_back(pixels.lastFrame, sprite.Get());
        }
    std::ranges::sort(byAge);
    for (const auto& [lastFrame, sprite] : byAge) {
        if (bytes <= limit || lastFrame >= stage.clock.frame - 1) return;  // what is on the screen stays
        const auto oldest = std::ranges::min_element(sprite->pixels, {}, &Sprite::Pixels::lastFrame);
        bytes -= oldest->bytes;
        sprite->pixels.erase(oldest);
    }
}

}  // namespace Engine
