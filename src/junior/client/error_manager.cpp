/*
 * Collects the errors written to the console in a queue of limited length, copies them to a file
 * with one JSON object a line, and sends them oldest first once there is a user model. A new error
 * is appended to the file, while a batch that ends or an overflow rewrites it. Entries leave the
 * queue when they have been sent or when newer ones push them out. An exception that ends the app
 * bypasses the queue and is found in the file at the next start.
 */
#include "junior/client/error_manager.h"
#include "core/platform/platform.h"
#include "core/thrown.h"
#include "engine/files/files.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "engine/time/moment.h"
#include "junior/client/user_model_controller.h"

#include <fstream>
#include <mutex>

namespace Kelmo::Junior {

DESCRIBE(ErrorManager, property<&T::maxQueueItems, &T::flushIntervalSeconds, &T::batchSize>())

namespace {

constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

std::string Timestamp() { return FormatUtc(Now(), "%Y-%m-%dT%H:%M:%S.%f") + "0000Z"; }

std::string LineOf(const ClientLog& log) {
    const Json json{{"timestampUtc", log.timestampUtc},
                    {"type", log.type},
                    {"message", log.message},
                    {"stackTrace", log.stackTrace}};
    return ToText(json) + '\n';
}

void AppendLastToDiskSafely(const std::filesystem::path& file, const ClientLog& log) {
    std::error_code ignored;
    // Asked before the file is opened, since opening it to append creates it. The mark belongs at
    // the very start only.
    const bool isNew = !std::filesystem::exists(file, ignored);
    std::ofstream(file, std::ios::app | std::ios::binary) << (isNew ? byteOrderMark : "") << LineOf(log);
}

// An exception that nobody catches ends the app, on whichever thread. It goes straight into the file, for the next run.
class LastWords {
public:
    static void WriteTo(const std::filesystem::path& queueFile) {  // nowhere, when it is empty
        const std::scoped_lock held(lock);
        // The handler changes only when the path goes from empty to set or back. Installing it
        // twice would make it its own former handler, and it would then call itself without end.
        if (file.empty() != queueFile.empty())
            former = std::set_terminate(queueFile.empty() ? former : HandleUnhandledException);
        file = queueFile;
    }

private:
    static ClientLog Describe() try {
        // Throws the current exception again so that the clauses below can tell its type. Without
        // a current one, a bare throw would itself terminate, hence the test.
        if (std::current_exception()) throw;
        return {Timestamp(), "NonException", "null", ""};
    } catch (const std::exception& error) {
        return {Timestamp(), "Exception", error.what(), FormatText("{0}: {1}", typeid(error).name(), error.what())};
    } catch (...) {
        return {Timestamp(), "NonException", "an object that is no exception", ""};
    }

    [[noreturn]] static void HandleUnhandledException() {
        const std::scoped_lock held(lock);
        AppendLastToDiskSafely(file, Describe());
        former();
        std::abort();
    }

    static inline std::mutex lock;
    static inline std::filesystem::path file;
    static inline std::terminate_handler former = nullptr;
};

}  // namespace

void ErrorManager::OnCreated() {
    filePath = node->stage.Shared<Platform>().device->facts.dataFolder / "jr_error_queue.jsonl";
    // Comes before any new error is queued; otherwise the first full save would wipe out what the
    // last run left.
    LoadFromDiskToMemory();
    nextFlushAt = node->stage.clock.real + flushIntervalSeconds;
}

void ErrorManager::OnEnabled() {
    Console::written.Add(*this, [this](const ConsoleLine& line) { HandleEngineLog(line); });
    LastWords::WriteTo(filePath);
}

void ErrorManager::OnDisabled() {
    Console::written.Remove(*this);
    LastWords::WriteTo({});
    SaveAllMemoryToDisk();
}

void ErrorManager::OnUpdate(float) {
    // The time is not moved on while there is no user model, so an overdue batch starts at the
    // first update after one appears.
    if (node->stage.clock.real < nextFlushAt || !Use<UserModelController>().HasUserModel()) return;
    nextFlushAt = node->stage.clock.real + flushIntervalSeconds;
    TryFlushAsync();
}

void ErrorManager::OnAppPaused(bool on) {
    if (!Use<UserModelController>().HasUserModel()) return;
    // During a batch the file still lists what has already been sent, so it is brought up to date
    // before the app may be stopped.
    if (on) SaveAllMemoryToDisk();
    TryFlushAsync();
}

void ErrorManager::HandleEngineLog(const ConsoleLine& line) {
    if (line.kind != ConsoleKind::Error && line.kind != ConsoleKind::Exception) return;
    Enqueue({Timestamp(), WasThrown(line) ? "Exception" : "Error", std::string(line.text), std::string(line.origin)});
}

void ErrorManager::Enqueue(ClientLog log) {
    // Appending cannot take the oldest line out of the file, so an overflow needs the whole of it
    // written anew.
    if (Add(std::move(log)))
        SaveAllMemoryToDisk();
    else
        AppendLastToDiskSafely(filePath, inMemoryQueue.back());
}

bool ErrorManager::Add(ClientLog log) {
    inMemoryQueue.push_back(std::move(log));
    if (std::ssize(inMemoryQueue) <= maxQueueItems) return false;
    inMemoryQueue.pop_front();
    // Tells a batch under way that the front of the queue has changed.
    ++dropped;
    return true;
}

void ErrorManager::LoadFromDiskToMemory() {
    std::string text = ReadFile(filePath).value_or("");
    if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        const Json json = ParseJson(line);
        const auto member = [&](std::string_view name) { return ValueAt<std::string>(json, name); };
        // An empty or broken line has no time either and is passed over. Where the file has more
        // than the queue holds, the newest stay.
        if (!member("timestampUtc").empty())
            Add({member("timestampUtc"), member("type"), member("message"), member("stackTrace")});
    }
}

void ErrorManager::SaveAllMemoryToDisk() const {
    std::string text(byteOrderMark);
    for (const ClientLog& log : inMemoryQueue) text += LineOf(log);
    WriteFile(filePath, text);
}

void ErrorManager::TryFlushAsync() {
    if (flushing || inMemoryQueue.empty()) return;
    flushing = true;
    // Errors that come in during the batch do not lengthen it.
    SendBatchAsync(std::min(batchSize, static_cast<int>(inMemoryQueue.size())));
}

// The first one that fails ends the batch.
void ErrorManager::SendBatchAsync(int mostLeft) {
    if (mostLeft == 0 || inMemoryQueue.empty()) {
        flushing = false;
        return SaveAllMemoryToDisk();
    }
    const auto goOn = Guarded(*this, [this, mostLeft, droppedBefore = dropped](bool isSent) {
        // If the queue overflowed meanwhile, the entry just sent was the oldest and has already
        // gone. With A sent and pushed out, B is in front, and removing it here would lose it
        // unsent.
        if (isSent && dropped == droppedBefore) inMemoryQueue.pop_front();
        SendBatchAsync(isSent ? mostLeft - 1 : 0);
    });
    Use<EventLoggerController>().LogClientErrorAsync(inMemoryQueue.front(), goOn);
}

}  // namespace Kelmo::Junior
