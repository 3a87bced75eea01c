// Finds subjects and missions by a few words, whatever their capitals and accents.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature SearchFeature();

struct Findable {
    std::string contentType = "Trainer";  // a mission; or "TrainerGroup" and "TrainerCategory"
    std::string href, type;
    std::string name, description, picture;
    const Subject* subject = nullptr;
    bool suitsAge = true;
};

// Event: the visit's account searches. Features add what else there is to find.
struct SearchAsked {
    std::vector<Findable>& all;
};

}  // namespace Backend
