// For tests: ready-made children begin below the level at which splash battles open.
#pragma once

#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/server/feature.h"
#include "testing/local_backend.h"

namespace Backend {

// From now on, whoever asks who it is has played enough.
inline void GrantExperience(Kelmo::LocalBackend& backend) {
    const auto grant = +[](Visit& visit, const MeAsked&) { Pay(visit, visit.account.id, "experience", {.xp = 30}); };
    backend.Add({.name = "experience", .listeners = {grant}});
    backend.Stop();
    backend.Start();
}

}  // namespace Backend
