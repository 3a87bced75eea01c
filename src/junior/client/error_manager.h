// Reports the edition's errors to its server, a batch at a time and once the child has a token. Until then they wait
// in a file, one to a line, which outlives the app.
#pragma once

#include "junior/client/event_logger_controller.h"

#include <deque>
#include <filesystem>

namespace Kelmo::Junior {

class ErrorManager : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnAppPaused(bool on) override;
    void OnDisabled() override;

    void HandleEngineLog(const ConsoleLine&);
    void Enqueue(ClientLog);
    bool Add(ClientLog);  // returns whether older ones had to go
    void LoadFromDiskToMemory();
    void SaveAllMemoryToDisk() const;
    void TryFlushAsync();
    void SendBatchAsync(int mostLeft);

    int maxQueueItems = 200;
    float flushIntervalSeconds = 10;
    int batchSize = 20;

    std::deque<ClientLog> inMemoryQueue;  // the oldest first; a record stays until the server has it
    long dropped = 0;                     // so far, for want of room
    std::filesystem::path filePath;
    double nextFlushAt = 0;
    bool flushing = false;
};

}  // namespace Kelmo::Junior
