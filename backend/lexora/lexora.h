// The language programme, for children who have nothing else: a first test, and after it one subject as their home.
#pragma once

#include "backend/server/feature.h"
#include "backend/server/visit.h"

namespace Backend {

Feature LexoraFeature();

// Where a parent chooses the method of a child that follows the programme. Empty once that is done, and for all others.
std::string ProviderChooserUrl(Visit&, const Account& child);

}  // namespace Backend
