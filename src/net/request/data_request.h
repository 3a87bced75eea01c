#pragma once

#include "core/engine.h"
#include "engine/objects/ref.h"
#include "engine/objects/text_map.h"

#include <functional>
#include <optional>

namespace Kelmo {

enum class RequestStatus { Initial, NullAsset, Downloading, Queued, Ready, FileNotFound, Errored, Aborted };

struct DataResponse {
    int ResponseCode = 0;  // 0 when no answer came
    std::string ResponseText;
};

enum class AudioType { Unknown, Mpeg, Wav, OggVorbis };

// One exchange with a server, with all its attempts.
struct DataRequest {
    enum class RequestType { Json, Image, Audio };
    using OnComplete = std::function<void(DataRequest&, DataResponse&)>;

    std::string url;
    RequestType requestType = RequestType::Json;
    TextMap headers;
    std::optional<std::string> formData;  // makes it a POST
    OnComplete onComplete;                // at once without an address, and not at all once the request is aborted
    int tryCounter = 0;
    RequestStatus Status = RequestStatus::Initial;

    std::string_view Method() const { return formData ? "POST" : "GET"; }

    // Changes nothing when the answer is there already.
    void Abort() {
        if (Status == RequestStatus::Initial || Status == RequestStatus::Downloading || Status == RequestStatus::Queued)
            Status = RequestStatus::Aborted;
    }
    void Release() { *this = {}; }  // for its next use from a pool

    static std::string GetFileExtensionFromUrl(const std::string& url);  // ".mp3", or ".mp3?" before a query
    AudioType GetAudioType() const;                                      // by the extension of its address
};

}  // namespace Kelmo
