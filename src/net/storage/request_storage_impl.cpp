#include "net/storage/request_storage_impl.h"
#include "core/signals/workflow_signals.h"
#include "engine/objects/parse_json.h"

namespace Kelmo {

DESCRIBE(IRequestStorage_Impl, constructor<T, Ref<Database>, Ref<Bus>>())

int IRequestStorage_Impl::Add(const std::string& userId, const POSTRequest& request) try {
    const Json data = {{"id", request.id},
                       {"action", {{"href", request.action->href}, {"params", request.action->params}}},
                       {"postParameters", request.postParameters}};
    connection->Run("INSERT INTO RequestLite (user_id, data) VALUES (?, ?)", {userId, ToText(data)});
    logger.Debug("requestlite add '{0}'", connection->LastId());
    return connection->LastId();
} catch (const DatabaseError& error) {
    logger.Error("requestlite add: {0}", error.what());
    bus->Publish(WorkflowSignals::cmd_TheApp_StorageWarning);
    return 0;
}

void IRequestStorage_Impl::Remove(int id) try {
    logger.Debug("requestlite remove '{0}'", id);
    connection->Run("DELETE FROM RequestLite WHERE id = ?", {id});
} catch (const DatabaseError& error) {
    logger.Error("requestlite remove '{0}': {1}", id, error.what());
}

std::vector<StoredRequest> IRequestStorage_Impl::GetAll(const std::string& userId) try {
    std::vector<StoredRequest> all;
    for (const Database::Row& row :
         connection->Run("SELECT id, data FROM RequestLite WHERE user_id = ? ORDER BY id", {userId})) {
        const Json data = Engine::ParseJson(row.Text("data"));
        const auto request = Make<POSTRequest>();
        if (!Fill(*request, data).empty() || !request->action)
            logger.Error("requestlite '{0}' cannot be read", row.Int("id"));  // and must not hold up the others
        else
            all.push_back({row.Int("id"), request});
    }
    return all;
} catch (const DatabaseError& error) {
    logger.Error("requestlite of {0}: {1}", userId, error.what());
    return {};
}

}  // namespace Kelmo
