// Whether render targets get their smooth edges on this device.
#pragma once

namespace Engine {

inline bool allowsMultisampling = true;  // counts for targets that have not been drawn into yet

}  // namespace Engine
