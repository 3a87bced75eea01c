// Pairs that belong together, dealt as cards in any order.
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/question_models.h"

namespace Kelmo::App::Mission {

class MemoryItemModel : public ContentStateModel {
    DESCRIBED
public:
    void UpdateState(bool is_correct) { UserAnswered(is_correct); }

    int pairOrder = 0;  // 0 for the first half of its pair, 1 for the second
    int pair_id = 0;
    float show_time = 3;             // seconds face up at the start
    float correct_show_time = 1.5f;  // seconds that a found pair is shown
    bool isMemory = false;           // turned face down; else all of them stay in sight
};

class MemoryPair : public Object {
    DESCRIBED
public:
    int pair_id = 0;
    Ref<ContentModel> first_media, second_media;
};

class MemoryModel : public QuestionLite, public RouteType<"memory_memory"> {
    DESCRIBED
public:
    std::vector<Ref<MemoryPair>> matching_pairs;
    float show_time = 0, correct_show_time = 0;

    Ref<ContentModel> question_text;  // these are built
    std::vector<Ref<MemoryItemModel>> items;
    bool isMemory = false;

    bool CheckPair(MemoryItemModel&, MemoryItemModel&) const;
    int CorrectlyAnsweredCount() const;
    bool IsAnsweredCorrect() const { return CorrectlyAnsweredCount() == static_cast<int>(items.size()); }
};

class MemoryStandardModel : public MemoryModel, public RouteType<"memory_standard"> {
    DESCRIBED
public:
    using RouteType<"memory_standard">::Type;
    using RouteType<"memory_standard">::ProvideSpec;
};

class MemoryModelBuilder : public Object {
    DESCRIBED
public:
    Ref<MemoryModel> Build(const Ref<MemoryModel>&);  // fills it
    void SetImageUrlSpriteIfExists(ContentModel&) const;
    void SetAudioUrlClipIfExists(ContentModel&) const;

private:
    void AddCards(MemoryModel&, const MemoryPair&) const;

    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<IImageDownloader> cache;
    Ref<IAudioDownloader> audioDownloader;
};

}  // namespace Kelmo::App::Mission
