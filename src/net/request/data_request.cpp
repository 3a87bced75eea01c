#include "net/request/data_request.h"
#include "core/smart_logger.h"

#include <regex>

namespace Kelmo {

std::string DataRequest::GetFileExtensionFromUrl(const std::string& url) {
    static const std::regex extension(R"(\.\w{3,4}(\?|$))");
    std::smatch found;
    return std::regex_search(url, found, extension) ? found.str() : "";
}

AudioType DataRequest::GetAudioType() const {
    std::string extension = GetFileExtensionFromUrl(url);
    if (extension.ends_with('?')) extension.pop_back();
    if (extension == ".mp3") return AudioType::Mpeg;
    if (extension == ".wav") return AudioType::Wav;
    if (extension == ".ogg") return AudioType::OggVorbis;
    SmartLogger::GetLogger<DataRequest>().Error("Audio type \"{0}\" is unknown: {1}", extension, url);
    return AudioType::Unknown;
}

}  // namespace Kelmo
