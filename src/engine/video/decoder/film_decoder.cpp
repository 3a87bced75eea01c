// Reads films with FFmpeg. A library of its own, which film.cpp loads.
#include "engine/video/film.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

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
void FreeIO(AVIOContext** io) {
    av_freep(&(*io)->buffer);
    avio_context_free(io);
}
void FreeScaler(SwsContext** scaler) { sws_freeContext(*scaler); }

using IO = std::unique_ptr<AVIOContext, Release<FreeIO>>;
using Format = std::unique_ptr<AVFormatContext, Release<avformat_close_input>>;
using Codec = std::unique_ptr<AVCodecContext, Release<avcodec_free_context>>;
using Frame = std::unique_ptr<AVFrame, Release<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Release<av_packet_free>>;
using Resampler = std::unique_ptr<SwrContext, Release<swr_free>>;
using Scaler = std::unique_ptr<SwsContext, Release<FreeScaler>>;

void Check(int result, const char* what) {
    if (result < 0) throw std::runtime_error(std::string("this film has no ") + what);
}

// ---- a file that lies in memory ----

struct Reader {
    std::string bytes;
    std::int64_t at = 0;

    static int Read(void* self, std::uint8_t* to, int most) {
        auto& [bytes, at] = *static_cast<Reader*>(self);
        const auto count = std::min<std::int64_t>(most, std::ssize(bytes) - at);
        if (count <= 0) return AVERROR_EOF;
        std::memcpy(to, bytes.data() + at, count);
        at += count;
        return static_cast<int>(count);
    }
    static std::int64_t Seek(void* self, std::int64_t offset, int whence) {
        auto& [bytes, at] = *static_cast<Reader*>(self);
        if (whence == AVSEEK_SIZE) return std::ssize(bytes);
        const std::int64_t from = whence == SEEK_CUR ? at : whence == SEEK_END ? std::ssize(bytes) : 0;
        return at = std::clamp<std::int64_t>(from + offset, 0, std::ssize(bytes));
    }
};

// ---- the film ----

class FilmFile : public Film {
public:
    explicit FilmFile(const std::string& file) : reader{file} {
        constexpr int bufferSize = 1 << 16;
        auto* const buffer = static_cast<std::uint8_t*>(av_malloc(bufferSize));
        io.reset(avio_alloc_context(buffer, bufferSize, 0, &reader, Reader::Read, nullptr, Reader::Seek));
        AVFormatContext* opened = avformat_alloc_context();
        opened->pb = io.get();
        opened->format_whitelist = av_strdup("mov,mp4,m4a,3gp,3g2,mj2,matroska,webm");
        Check(avformat_open_input(&opened, nullptr, nullptr, nullptr), "known format");  // frees it where it fails
        format.reset(opened);
        Check(avformat_find_stream_info(opened, nullptr), "content");
        picture = Open(AVMEDIA_TYPE_VIDEO);
        sound = Open(AVMEDIA_TYPE_AUDIO);
        if (!picture.codec) throw std::runtime_error("this film has no pictures");
        hasNext = Decode(picture, *next);
    }

    float Seconds() const override { return static_cast<float>(format->duration) / AV_TIME_BASE; }

    std::optional<Bitmap> PictureAt(float seconds) override {
        if (seconds < TimeOf(*current)) Rewind(seconds);
        bool isNew = false;
        while (hasNext && (IsEmpty(*current) || TimeOf(*next) <= seconds)) {  // some films begin a little late
            std::swap(current, next);
            hasNext = Decode(picture, *next);
            isNew = true;
        }
        return isNew ? std::optional(ToBitmap(*current)) : std::nullopt;
    }

    Samples Sound() override {
        Samples all;
        if (!sound.codec) return all;
        Rewind(0);
        const Resampler resampler(swr_alloc());
        const Frame part(av_frame_alloc());
        while (Decode(sound, *part)) Append(all, *resampler, *part);
        all.format.count = std::ssize(all.values) / 2;
        Rewind(0);
        return all;
    }

private:
    struct Stream {
        int index = -1;
        Codec codec;  // null when there is none
        bool isDrained = false;
    };

    Stream Open(AVMediaType type) const {
        const AVCodec* decoder = nullptr;
        Stream stream;
        stream.index = av_find_best_stream(format.get(), type, -1, -1, &decoder, 0);
        if (stream.index < 0) return stream;
        stream.codec.reset(avcodec_alloc_context3(decoder));
        avcodec_parameters_to_context(stream.codec.get(), format->streams[stream.index]->codecpar);
        Check(avcodec_open2(stream.codec.get(), decoder, nullptr), "known encoding");
        return stream;
    }

    bool Decode(Stream& stream, AVFrame& frame) {  // false at the end
        while (avcodec_receive_frame(stream.codec.get(), &frame) < 0) {
            if (stream.isDrained) return false;
            stream.isDrained = av_read_frame(format.get(), packet.get()) < 0;
            if (stream.isDrained || packet->stream_index == stream.index)
                avcodec_send_packet(stream.codec.get(), stream.isDrained ? nullptr : packet.get());
            av_packet_unref(packet.get());
        }
        return true;
    }

    void Rewind(float seconds) {
        av_seek_frame(format.get(), -1, static_cast<std::int64_t>(seconds * AV_TIME_BASE), AVSEEK_FLAG_BACKWARD);
        for (Stream* const stream : {&picture, &sound}) {
            if (stream->codec) avcodec_flush_buffers(stream->codec.get());
            stream->isDrained = false;
        }
        av_frame_unref(current.get());
        hasNext = Decode(picture, *next);
    }

    static bool IsEmpty(const AVFrame& frame) { return !frame.data[0]; }

    float TimeOf(const AVFrame& frame) const {
        if (frame.best_effort_timestamp == AV_NOPTS_VALUE) return 0;
        return static_cast<float>(frame.best_effort_timestamp * av_q2d(format->streams[picture.index]->time_base));
    }

    Bitmap ToBitmap(const AVFrame& frame) {
        Bitmap bitmap(frame.width, frame.height);
        const auto format = static_cast<AVPixelFormat>(frame.format);
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, format, frame.width,
                                          frame.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        std::uint8_t* const rows[] = {bitmap.bytes.data()};
        const int rowLength[] = {4 * frame.width};
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, rows, rowLength);
        return bitmap;
    }

    // The resampler is set up for the first part, and refuses parts of another kind.
    static void Append(Samples& all, SwrContext& resampler, const AVFrame& part) {
        const Frame stereo(av_frame_alloc());
        stereo->format = AV_SAMPLE_FMT_S16;
        stereo->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
        stereo->sample_rate = part.sample_rate;
        if (swr_convert_frame(&resampler, stereo.get(), &part) < 0) return;
        const auto* const values = reinterpret_cast<const std::int16_t*>(stereo->data[0]);
        all.values.insert(all.values.end(), values, values + std::ptrdiff_t(2) * stereo->nb_samples);
        all.format = {part.sample_rate, 2};
    }

    Reader reader;
    IO io;
    Format format;
    Stream picture, sound;
    Packet packet{av_packet_alloc()};
    Frame current{av_frame_alloc()}, next{av_frame_alloc()};
    bool hasNext = false;
    Scaler scaler;
};

}  // namespace
}  // namespace Engine

extern "C" Engine::Film* OpenFilmFile(const std::string& file) { return new Engine::FilmFile(file); }
