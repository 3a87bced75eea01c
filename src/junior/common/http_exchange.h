// One request, for a routine to wait for: co_await Exchange(stage, request, reply).
#pragma once

#include "core/engine.h"
#include "engine/http/http.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

Routine Exchange(Stage&, HttpRequest, HttpReply& reply);  // which has to belong to the routine that waits

inline bool IsSuccess(const HttpReply& reply) { return reply.error.empty() && reply.code / 100 == 2; }
std::string ErrorOf(const HttpReply&);

}  // namespace Kelmo::Junior
