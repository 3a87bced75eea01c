// Fetches the pictures and sounds of questions ahead of time, and lets go of those that no question needs any more.
#pragma once

#include "engine/objects/json.h"
#include "net/assets/downloaders.h"

#include <set>

namespace Kelmo::App::Mission {

struct QuestionFiles {
    explicit QuestionFiles(const Json& question);

    std::vector<std::string> images, sounds;
    std::vector<std::string> soundsAfterAnswer;  // for which no question waits

private:
    void AddMedia(const Json&);
};

class QuestionAssetCacheManager : public Object {
    DESCRIBED
public:
    using Done = std::function<void()>;  // also when some of them could not be had

    // Into memory; at once when they are there. `Offline` is for pictures.
    void Prepare(const std::string& questionId, const QuestionFiles&, Offline, Done);
    void PrepareL2(const std::string& questionId, const QuestionFiles&, Done);  // onto the disk, which is near
    void Release(const std::string& questionId, const QuestionFiles&);

private:
    void Use(const std::string& questionId, const QuestionFiles&);
    bool EndUse(const std::string& questionId, const std::string& url);  // true when it was the last

    Ref<IImageDownloader> images;
    Ref<IAudioDownloader> sounds;
    Ref<IFallbackImageDownloader> imagesL2;
    Ref<IFallbackAudioDownloader> soundsL2;
    std::map<std::string, std::set<std::string>> assetUsage;  // by address: the questions that need it
};

}  // namespace Kelmo::App::Mission
