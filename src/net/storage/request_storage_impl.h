#pragma once

#include "core/bus.h"
#include "engine/database/database.h"
#include "net/request/request_storage.h"

namespace Kelmo {

class IRequestStorage_Impl : public Object, public IRequestStorage {
    DESCRIBED
public:
    IRequestStorage_Impl(Ref<Database> connection, Ref<Bus> bus)
        : connection(std::move(connection)), bus(std::move(bus)) {}

    int Add(const std::string& userId, const POSTRequest&) override;
    void Remove(int id) override;
    std::vector<StoredRequest> GetAll(const std::string& userId) override;

private:
    SmartLogger& logger = SmartLogger::GetLogger<IRequestStorage_Impl>();
    const Ref<Database> connection;
    const Ref<Bus> bus;
};

}  // namespace Kelmo
