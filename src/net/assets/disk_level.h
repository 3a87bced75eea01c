// What the disk levels for pictures and for sounds have in common: a folder of files that are loaded one by one, and
// the next level for what is not there.
#pragma once

#include "core/bus.h"
#include "core/signals/workflow_signals.h"
#include "net/assets/lru_file_system.h"
#include "net/assets/queued_executor.h"

namespace Kelmo {

template <class Asset>
class DiskLevel : public RefTarget {
public:
    using Answer = std::function<void(const std::string& url, const Ref<Asset>&)>;

    void Get(const std::string& url, Answer, Offline);
    void Get(const Ref<Batch>&);  // without loading what is on the disk

protected:
    DiskLevel(int cacheSize, std::filesystem::path folder, Workers& workers, Ref<IRoutineManager> routines,
              Ref<Bus> bus)
        : taskExecutor(Make<QueuedExecutor>(std::move(routines))), cache(cacheSize, std::move(folder), workers),
          bus(std::move(bus)) {}
    virtual ~DiskLevel() = default;

    const Ref<QueuedExecutor> taskExecutor;
    LRUFileSystem cache;

private:
    virtual void AskNextLevel(const std::string& url, Answer, Offline) = 0;
    virtual std::string FileOf(const Asset&) const = 0;
    virtual Routine Load(const std::string& url, Answer) = 0;
    Routine LoadInTurn(std::string url, Answer, Offline);
    void Fetch(const std::string& url, Answer, Offline);
    void Store(const std::string& url, const Asset&);

    const Ref<Bus> bus;
};

template <class Asset>
void DiskLevel<Asset>::Get(const std::string& url, Answer answer, Offline offline) {
    if (!cache.HasItem(url)) return Fetch(url, std::move(answer), offline);
    taskExecutor->AddToQueue([this, url, answer, offline] { return LoadInTurn(url, answer, offline); });
}

template <class Asset>
Routine DiskLevel<Asset>::LoadInTurn(std::string url, Answer answer, Offline offline) {
    if (cache.HasItem(url))
        co_await Load(url, answer);
    else
        Fetch(url, answer, offline);  // it has gone while others were loaded
}

template <class Asset>
void DiskLevel<Asset>::Get(const Ref<Batch>& batch) {
    const Answer finish = [batch](const auto&, const Ref<Asset>& asset) { batch->OnItemFinished(bool(asset)); };
    for (const std::string& url : batch->urls) {
        if (cache.HasItem(url))
            batch->OnItemFinished(true);
        else
            Fetch(url, finish, batch->offline);
    }
}

template <class Asset>
void DiskLevel<Asset>::Fetch(const std::string& url, Answer answer, Offline offline) {
    const auto store = [self = Weak<DiskLevel>(*this), answer](const std::string& url, const Ref<Asset>& asset) {
        if (asset && self.Get()) self.Get()->Store(url, *asset);
        answer(url, asset);
    };
    AskNextLevel(url, store, offline);
}

template <class Asset>
void DiskLevel<Asset>::Store(const std::string& url, const Asset& asset) {
    if (cache.Insert(url, FileOf(asset)) != Engine::Saved::Yes)
        bus->Publish(WorkflowSignals::cmd_TheApp_StorageWarning);
}

}  // namespace Kelmo
