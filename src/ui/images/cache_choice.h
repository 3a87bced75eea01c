// The cache that a component of a template uses: cacheName=AvatarCache
#pragma once

#include "net/assets/cache_names.h"

#include <string>

namespace Engine {
struct Setting;
}

namespace Kelmo {

struct CacheChoice {
    std::string name{CacheNames::Default};
};

void Read(const Engine::Setting&, CacheChoice&);  // refuses what is not in the CacheNamesList

}  // namespace Kelmo
