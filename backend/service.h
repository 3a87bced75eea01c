// Finds the answer to each request, and sees to it that only the right child gets it.
#pragma once

#include "backend/faults.h"
#include "backend/visit.h"

#include <mutex>

namespace Backend {

class Service {
public:
    Service(Settings, const std::vector<School>&);

    // Both may be called from several threads at once.
    Reply Answer(const Request&);
    void Misbehave(Fault);

private:
    Reply AnswerInTurn(const Request&);
    const School* TakeSchool(std::string_view& path) const;
    Reply Route(const Request&, std::string_view path, const School&);
    bool IsClient(const std::string& authorization) const;
    bool Recognise(Visit&);

    const Settings settings;
    const std::vector<School>& schools;
    Store store;
    Faults faults;
    std::mutex mutex;  // one visitor at a time: every answer takes a moment only
};

}  // namespace Backend
