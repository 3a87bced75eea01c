// Keeps what has to reach the server even if the app ends first.
#pragma once

#include "net/request/requests.h"

namespace Kelmo {

struct StoredRequest {
    int id = 0;
    Ref<POSTRequest> request;  // its id, action and postParameters
};

class IRequestStorage {
public:
    virtual ~IRequestStorage() = default;

    // Returns a number that no other request ever gets, or 0 when there is no room, which it tells the user itself.
    virtual int Add(const std::string& userId, const POSTRequest&) = 0;
    virtual void Remove(int id) = 0;
    virtual std::vector<StoredRequest> GetAll(const std::string& userId) = 0;  // the oldest first; they stay
};

}  // namespace Kelmo
