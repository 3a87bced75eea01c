#include "net/assets/plain_downloaders.h"
#include "engine/drawing/sprites.h"
#include "engine/objects/console.h"

namespace Kelmo {

DESCRIBE(ImageDownloader, inject<&T::http>())
DESCRIBE(AudioDownloader, inject<&T::http>())

static void Report(const std::string& text) { Console::Write({ConsoleKind::Error, text}); }

[[noreturn]] static void Refuse() { throw std::logic_error("not implemented: nothing is kept here"); }

void ImageDownloader::GetImage(const std::string& url, const Ref<Node>&, OnSprite answer) {
    http->Send({.url = url}, Guarded(*this, [this, url, answer](HttpReply reply) {
        if (reply.code == 200)
            return node->stage.Shared<Sprites>().Load(
                url, std::move(reply.body), [url, answer](const Ref<Sprite>& sprite) { answer(url, sprite); });
        Report(FormatText("GetTexture unsuccessful: \"{0}: ({1}) {2}\"", reply.code, url, reply.error));
        answer(url, nullptr);
    }));
}

Ref<Sprite> ImageDownloader::GetImage(const std::string&) { Refuse(); }
void ImageDownloader::Download(const Ref<Batch>&) { Refuse(); }
void ImageDownloader::ReleaseImage(const std::string&) { Refuse(); }
void ImageDownloader::ReleaseImageImmediate(const std::string&) { Refuse(); }
void ImageDownloader::Flush() { Refuse(); }

void AudioDownloader::GetAudioClip(const std::string& url, const Ref<Node>&, OnAudioClip answer) {
    http->Send({.url = url}, Guarded(*this, [url, answer](HttpReply reply) {
        if (reply.code == 200) return answer(url, Make<AudioClip>(url, std::move(reply.body)));
        Report(FormatText("GetAudioClip unsuccessful: \"{0}: {1}\"", reply.code, reply.error));
        answer(url, nullptr);
    }));
}

Ref<AudioClip> AudioDownloader::GetAudioClip(const std::string&) { Refuse(); }
void AudioDownloader::Download(const Ref<Batch>&) { Refuse(); }
void AudioDownloader::ReleaseAudio(const std::string&) { Refuse(); }
void AudioDownloader::Flush() { Refuse(); }

}  // namespace Kelmo
