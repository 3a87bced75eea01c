#include "mission/playlist/question_asset_cache_manager.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionAssetCacheManager,
    singleton(),
    inject<&T::images, &T::sounds>("Questions"),
    inject<&T::imagesL2, &T::soundsL2>("_QuestionsL2"))

static void AddUrl(std::vector<std::string>& urls, const Json& owner, std::string_view key) {
    const std::string url = ValueAt<std::string>(owner, key);
    if (!url.empty()) urls.push_back(url);
}

QuestionFiles::QuestionFiles(const Json& question) {
    for (const char* key : {"image_url", "text_image_url"}) AddUrl(images, question, key);
    AddUrl(sounds, question, "audio_url");
    AddUrl(soundsAfterAnswer, question, "did_you_know_audio_url");
    for (const char* key : {"answers", "question_medias"})
        for (const Json& media : ValueAt<Json>(question, key)) AddMedia(media);
    for (const Json& pair : ValueAt<Json>(question, "matching_pairs"))
        for (const char* key : {"first_media", "second_media"}) AddMedia(ValueAt<Json>(pair, key));
}

void QuestionFiles::AddMedia(const Json& media) {
    AddUrl(sounds, media, "audio_url");
    AddUrl(sounds, ValueAt<Json>(media, "violated_spelling_rule"), "audio_url");
    const auto hasColor = [&](std::string_view key) { return !ValueAt<std::string>(media, key).empty(); };
    const bool isColorTile = hasColor("foreground_color") && hasColor("background_color");  // shows no picture
    if (!isColorTile) AddUrl(images, media, "image_url");
}

// Completes once both have. A list without addresses has completed already. Without a connection a question can be
// answered when its sounds are missing, but not without its pictures.
static void Download(auto& images, auto& sounds, const QuestionFiles& files, const std::string& questionId,
                     Offline withoutPictures, const QuestionAssetCacheManager::Done& done) {
    const auto finish = [done, left = std::make_shared<int>(2)] {
        if (--*left == 0) done();
    };
    const auto pictures = Make<Batch>(files.images, finish, questionId + "image");
    pictures->offline = withoutPictures;
    images.Download(pictures);
    const auto speech = Make<Batch>(files.sounds, finish, questionId + "audio");
    speech->offline = Offline::GiveUp;
    sounds.Download(speech);
    const auto fact = Make<Batch>(
        files.soundsAfterAnswer, [] {}, questionId + "fact");
    fact->offline = Offline::GiveUp;
    sounds.Download(fact);
}

void QuestionAssetCacheManager::Prepare(const std::string& questionId, const QuestionFiles& files, Offline offline,
                                        Done done) {
    Use(questionId, files);
    Download(*images, *sounds, files, questionId, offline, done);
}

void QuestionAssetCacheManager::PrepareL2(const std::string& questionId, const QuestionFiles& files, Done done) {
    Use(questionId, files);
    Download(*imagesL2, *soundsL2, files, questionId, Offline::GiveUp, done);
}

void QuestionAssetCacheManager::Use(const std::string& questionId, const QuestionFiles& files) {
    for (const auto& urls : {files.images, files.sounds, files.soundsAfterAnswer})
        for (const std::string& url : urls) assetUsage[url].insert(questionId);
}

bool QuestionAssetCacheManager::EndUse(const std::string& questionId, const std::string& url) {
    const auto usage = assetUsage.find(url);
    if (usage == assetUsage.end()) return false;
    usage->second.erase(questionId);
    if (!usage->second.empty()) return false;
    assetUsage.erase(usage);
    return true;
}

void QuestionAssetCacheManager::Release(const std::string& questionId, const QuestionFiles& files) {
    for (const std::string& url : files.images)
        if (EndUse(questionId, url)) images->ReleaseImageImmediate(url);
    for (const auto& urls : {files.sounds, files.soundsAfterAnswer})
        for (const std::string& url : urls)
            if (EndUse(questionId, url)) sounds->ReleaseAudio(url);
}

}  // namespace Kelmo::App::Mission
