// What a test orders to go wrong.
#pragma once

#include "backend/server/message.h"

#include <functional>

namespace Backend {

struct Fault {
    std::string path;  // a star stands for one name; an empty path for every one
    int count = 1;     // so many requests meet it
    std::chrono::milliseconds delay{0};
    enum class Kind {
        None,    // nothing but the delay
        Refuse,  // hangs up before anything is done
        Lose,    // does what was asked, but hangs up before the reply
        Cut,     // breaks off in the middle of the reply
        Answer,  // does nothing, and answers with the status and body below
    } kind = Kind::None;
    int status = 500;
    std::string body = "";
};

// From a form with fields of the same names: path=/v3/home&kind=answer&status=503&delay=2000 (milliseconds).
Fault ReadFault(const TextMap& form);

class Faults {
public:
    void Add(Fault fault) { faults.push_back(std::move(fault)); }

    // Answers, or spoils the answer, when a fault was ordered for this path.
    Reply Spoil(std::string_view path, const std::function<Reply()>& answer);

private:
    std::vector<Fault> faults;
};

// The names at the stars of a pattern such as "/v3/subjects/*", or nothing when the path is another one.
std::optional<std::vector<std::string>> Match(std::string_view pattern, std::string_view path);

}  // namespace Backend
