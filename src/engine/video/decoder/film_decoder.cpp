// Reads films with FFmpeg. A library of its own, which film.cpp loads.
#include "engine/video/film.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <stdexcept>
#include <utility>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace Engine {
namespace {

template <auto release>
struct Release {
    template <class T>
    void operator()(T* object) const {
        release(&object);
    }
};
void FreeScaler(SwsContext** scaler) { sws_freeContext(*scaler); }

using Container = std::unique_ptr<AVFormatContext, Release<avformat_close_input>>;
using Codec = std::unique_ptr<AVCodecContext, Release<avcodec_free_context>>;
using Frame = std::unique_ptr<AVFrame, Release<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Release<av_packet_free>>;
using Resampler = std::unique_ptr<SwrContext, Release<swr_free>>;
using Scaler = std::unique_ptr<SwsContext, Release<FreeScaler>>;

void Check(int result, const char* what) {
    if (result >= 0) return;
    char reason[AV_ERROR_MAX_STRING_SIZE] = "";
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(std::string("this film ") + what + ": " + reason);
}

Container OpenContainer(const std::string& url, std::atomic<bool>& givenUp) {
    const std::pair<const char*, const char*> settings[] = {
        {"format_whitelist", "mov,mp4,m4a,3gp,3g2,mj2,matroska,webm"},  // playlists could name any other address
        {"protocol_whitelist", url.starts_with("file:") ? "file" : "http,https,tcp,tls"},
        {"tls_verify", "1"},
        {"rw_timeout", "10000000"},  // microseconds
        {"reconnect", "1"},
        {"reconnect_delay_max", "1"},
    };
    av_log_set_level(AV_LOG_QUIET);
    AVDictionary* options = nullptr;
    for (const auto& [name, value] : settings) av_dict_set(&options, name, value, 0);
    AVFormatContext* opened = avformat_alloc_context();
    opened->interrupt_callback = {[](void* flag) -> int { return *static_cast<std::atomic<bool>*>(flag); }, &givenUp};
    const int result = avformat_open_input(&opened, url.c_str(), nullptr, &options);  // frees it where it fails
    av_dict_free(&options);
    Check(result, "cannot be opened");
    return Container(opened);
}

class StreamedFilm : public Film {
public:
    StreamedFilm(const std::string& url, GivenUp flag)
        : givenUp(std::move(flag)), container(OpenContainer(url, *givenUp)) {
        Check(avformat_find_stream_info(container.get(), nullptr), "has no content");
        picture = Open(AVMEDIA_TYPE_VIDEO);
        sound = Open(AVMEDIA_TYPE_AUDIO);
        if (!picture.codec) throw std::runtime_error("this film has no pictures");
        const AVRational rate = av_guess_frame_rate(container.get(), container->streams[picture.index], nullptr);
        format = {picture.codec->width, picture.codec->height, static_cast<float>(container->duration) / AV_TIME_BASE,
                  rate.num > 0 ? static_cast<float>(av_q2d(rate)) : 25};
        constexpr int largest = 4096;
        if (std::min(format.width, format.height) <= 0 || std::max(format.width, format.height) > largest ||
            format.seconds <= 0)
            throw std::runtime_error("this film has an impossible size or length");
        hasNext = DecodePicture();
    }

    FilmFormat Format() const override { return format; }

    std::optional<Bitmap> PictureAt(float seconds) override {
        constexpr float rounding = 0.001f;
        bool isNew = false;
        // Some films begin a little late.
        while (hasNext && (IsEmpty(*current) || TimeOf(picture, next->best_effort_timestamp) <= seconds + rounding)) {
            std::swap(current, next);
            hasNext = DecodePicture();
            isNew = true;
        }
        return isNew ? std::optional(ToBitmap(*current)) : std::nullopt;
    }

    Samples SoundUntil(float seconds) override {
        while (!isAtEnd && readUntil < seconds) ReadPacket();
        Samples all;
        const Frame part(av_frame_alloc());
        while (sound.codec && Decode(sound, *part)) Append(all, *part);
        all.format.count = std::ssize(all.values) / 2;
        return all;
    }

    void Seek(float seconds) override {
        const auto time = static_cast<std::int64_t>(seconds * AV_TIME_BASE);
        Check(av_seek_frame(container.get(), -1, time, AVSEEK_FLAG_BACKWARD), "cannot be wound");
        for (Stream* const stream : {&picture, &sound}) {
            if (stream->codec) avcodec_flush_buffers(stream->codec.get());
            stream->packets.clear();
            stream->isDrained = false;
        }
        isAtEnd = false;
        readUntil = 0;
        soundFrom = seconds;
        av_frame_unref(current.get());
        hasNext = DecodePicture();
    }

private:
    struct Stream {
        int index = -1;
        Codec codec;                 // null when there is none
        std::deque<Packet> packets;  // read, and not yet decoded
        bool isDrained = false;
    };

    Stream Open(AVMediaType type) const {
        const AVCodec* decoder = nullptr;
        Stream stream;
        stream.index = av_find_best_stream(container.get(), type, -1, -1, &decoder, 0);
        if (stream.index < 0) return stream;
        stream.codec.reset(avcodec_alloc_context3(decoder));
        avcodec_parameters_to_context(stream.codec.get(), container->streams[stream.index]->codecpar);
        Check(avcodec_open2(stream.codec.get(), decoder, nullptr), "has no known encoding");
        return stream;
    }

    void ReadPacket() {
        Packet packet(av_packet_alloc());
        const int result = av_read_frame(container.get(), packet.get());
        isAtEnd = result == AVERROR_EOF && container->pb->error >= 0;
        if (isAtEnd) return;
        Check(result, "has broken off");
        for (Stream* const stream : {&picture, &sound})
            if (packet->stream_index == stream->index) {
                readUntil = TimeOf(*stream, packet->dts != AV_NOPTS_VALUE ? packet->dts : packet->pts);
                return stream->packets.push_back(std::move(packet));
            }
    }

    // False when the packets that have been read give no more.
    bool Decode(Stream& stream, AVFrame& frame) const {
        while (avcodec_receive_frame(stream.codec.get(), &frame) < 0) {
            if (!stream.packets.empty()) {
                avcodec_send_packet(stream.codec.get(), stream.packets.front().get());
                stream.packets.pop_front();
            } else if (isAtEnd && !std::exchange(stream.isDrained, true)) {
                avcodec_send_packet(stream.codec.get(), nullptr);
            } else {
                return false;
            }
        }
        return true;
    }

    bool DecodePicture() {  // false at the end
        while (!Decode(picture, *next)) {
            if (isAtEnd) return false;
            ReadPacket();
        }
        return true;
    }

    static bool IsEmpty(const AVFrame& frame) { return !frame.data[0]; }

    float TimeOf(const Stream& stream, std::int64_t stamp) const {
        if (stamp == AV_NOPTS_VALUE) return 0;
        return static_cast<float>(stamp * av_q2d(container->streams[stream.index]->time_base));
    }

    Bitmap ToBitmap(const AVFrame& frame) {
        Bitmap bitmap(format.width, format.height);
        const auto kind = static_cast<AVPixelFormat>(frame.format);
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, kind, bitmap.width,
                                          bitmap.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!scaler) throw std::runtime_error("this film has no known colours");
        std::uint8_t* const rows[] = {bitmap.bytes.data()};
        const int rowLength[] = {4 * bitmap.width};
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, rows, rowLength);
        return bitmap;
    }

    // The resampler is set up for the first part, and refuses parts of another kind. A seek lands somewhat before its
    // goal, and the sound up to there is left out.
    void Append(Samples& all, const AVFrame& part) {
        const Frame stereo(av_frame_alloc());
        stereo->format = AV_SAMPLE_FMT_S16;
        stereo->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
        stereo->sample_rate = part.sample_rate;
        if (swr_convert_frame(resampler.get(), stereo.get(), &part) < 0) return;
        const long early = std::lround((soundFrom - TimeOf(sound, part.best_effort_timestamp)) * part.sample_rate);
        const long count = stereo->nb_samples;
        const auto* const values = reinterpret_cast<const std::int16_t*>(stereo->data[0]);
        all.values.insert(all.values.end(), values + 2 * std::clamp(early, 0L, count), values + 2 * count);
        all.format = {part.sample_rate, 2};
    }

    const GivenUp givenUp;
    const Container container;
    FilmFormat format;
    Stream picture, sound;
    float readUntil = 0, soundFrom = 0;
    bool isAtEnd = false;
    Frame current{av_frame_alloc()}, next{av_frame_alloc()};
    bool hasNext = false;
    Scaler scaler;
    const Resampler resampler{swr_alloc()};
};

}  // namespace
}  // namespace Engine

extern "C" Engine::Film* OpenStreamedFilm(const std::string& url, const Engine::GivenUp& givenUp) {
    return new Engine::StreamedFilm(url, givenUp);
}
