// What the memory levels for pictures and for sounds have in common: a cache, and one request for all who want the same
// address at a time.
#pragma once

#include "net/assets/batch.h"
#include "net/assets/lru_cache.h"

#include <functional>

namespace Kelmo {

template <class Asset>
class MemoryLevel : public RefTarget {
public:
    using Answer = std::function<void(const std::string& url, const Ref<Asset>&)>;

    void Get(const std::string& url, const Ref<Node>& go, Answer, Offline = Offline::AskUser);
    void Get(const Ref<Batch>&);
    void WhenStopped() {
        ++stops;
        runningJobs.clear();  // they give up in silence: whoever asks from now on starts anew
    }

protected:
    explicit MemoryLevel(int cacheSize) : cache(cacheSize) {}
    virtual ~MemoryLevel() = default;

    LRUCache<Asset> cache;

private:
    // Those who wait for one address. The next level holds them together with its request: if it drops that one, they
    // go as well, and whoever asks afterwards starts anew.
    struct Waiting : RefTarget {
        explicit Waiting(Offline offline) : offline(offline) {}
        const Offline offline;
        std::vector<Answer> answers;
    };

    virtual void AskNextLevel(const std::string& url, Answer, Offline) = 0;
    void Join(const std::string& url, Answer, Offline);
    Answer OrAsk(Answer);
    void OnReady(const std::string& url, const Ref<Asset>&, const std::vector<Answer>&);

    std::map<std::string, Weak<Waiting>> runningJobs;
    int stops = 0;  // how often the user has said "Stop"
};

template <class Asset>
void MemoryLevel<Asset>::Get(const std::string& url, const Ref<Node>& go, Answer answer, Offline offline) {
    if (url.empty()) return;
    const auto answerIfOn = [go = Weak<Node>(go), answer](const std::string& url, const Ref<Asset>& asset) {
        if (go.Get() && go.Get()->IsSwitchedOn()) answer(url, asset);
    };
    if (const Ref<Asset> known = cache.GetItem(url)) return answerIfOn(url, known);
    Join(url, answerIfOn, offline);
}

template <class Asset>
void MemoryLevel<Asset>::Get(const Ref<Batch>& batch) {
    const Answer finish = [batch](const auto&, const Ref<Asset>& asset) { batch->OnItemFinished(bool(asset)); };
    for (const std::string& url : batch->urls) {
        if (cache.GetItem(url))
            batch->OnItemFinished(true);
        else
            Join(url, finish, batch->offline);
    }
}

template <class Asset>
void MemoryLevel<Asset>::Join(const std::string& url, Answer answer, Offline offline) {
    if (const Ref<Waiting> waiting = runningJobs[url].Lock()) {
        const bool givesUpSooner = waiting->offline == Offline::GiveUp && offline == Offline::AskUser;
        return waiting->answers.push_back(givesUpSooner ? OrAsk(std::move(answer)) : std::move(answer));
    }
    const auto waiting = Make<Waiting>(offline);
    waiting->answers.push_back(std::move(answer));
    runningJobs[url] = waiting;
    const auto tellAll = Guarded(*this, [this, waiting](const std::string& url, const Ref<Asset>& asset) {
        OnReady(url, asset, waiting->answers);
    });
    AskNextLevel(url, tellAll, offline);
}

// Whoever fetches ahead does without what does not come. Whoever needs it asks again, and so the user is asked, too,
// unless he has said "Stop" meanwhile.
template <class Asset>
MemoryLevel<Asset>::Answer MemoryLevel<Asset>::OrAsk(Answer answer) {
    return [this, answer = std::move(answer), before = stops](const std::string& url, const Ref<Asset>& asset) {
        asset || stops != before ? answer(url, asset) : Join(url, answer, Offline::AskUser);
    };
}

template <class Asset>
void MemoryLevel<Asset>::OnReady(const std::string& url, const Ref<Asset>& asset, const std::vector<Answer>& answers) {
    runningJobs.erase(url);
    if (asset) cache.Insert(url, asset);
    for (const Answer& answer : answers) answer(url, asset);
}

}  // namespace Kelmo
